import appconfig from '@/config/appconfig'

/** "12345678" reads "12 34 56 78"; a country code that was typed along is the field's own business. */
export function pairDigits(typed: string, callingCode = ''): string {
  const local = callingCode
    ? typed.trim().replace(new RegExp(`^(?:\\+|00)\\s*${callingCode.replace(/\D/g, '')}`), '')
    : typed
  return (local.replace(/\D/g, '').match(/\d{1,2}/g) ?? []).join(' ')
}

/** Shortest and longest number of a country as the field shows it, blanks included; where none is set, any number will do. */
export function phoneBounds(country: string): { min: number; max: number } {
  const lengths = appconfig.tenantGroup?.phoneNumber
  return { min: lengths?.minLengthMap[country] ?? 1, max: lengths?.maxLengthMap[country] ?? Infinity }
}
