import { getCountryCallingCode, type CountryCode } from 'libphonenumber-js/min'
import appconfig from '@/config/appconfig'

/**
 * "12345678" reads "12 34 56 78". The country code of the field's own country is the field's business; a number from
 * another country keeps its "+".
 */
export function pairDigits(typed: string, callingCode = ''): string {
  const code = callingCode.replace(/\D/g, '')
  const local = code ? typed.trim().replace(new RegExp(`^(?:\\+|00)\\s*${code}`), '') : typed.trim()
  const pairs = (local.replace(/\D/g, '').match(/\d{1,2}/g) ?? []).join(' ')
  return local.startsWith('+') ? `+${pairs}` : pairs
}

/** Shortest and longest number of a country as the field shows it, blanks included; where none is set, any number will do. */
export function phoneBounds(country: string): { min: number; max: number } {
  const lengths = appconfig.tenantGroup?.phoneNumber
  return { min: lengths?.minLengthMap[country] ?? 1, max: lengths?.maxLengthMap[country] ?? Infinity }
}

/**
 * The field after a keystroke or a paste: in pairs again, with the caret behind the same digit. Digits that the
 * country's numbers have no room for are not taken.
 */
export function editedPhone(typed: string, caret: number, country: string): { text: string; caret: number } {
  const number = pairDigits(typed, callingCodeOf(country)).replaceAll(' ', '')
  const longest = number.startsWith('+') ? Infinity : phoneBounds(country).max
  const digitsBehind = typed.slice(caret).replace(/[^\d+]/g, '').length
  let head = number.slice(0, Math.max(0, number.length - digitsBehind))
  const tail = number.slice(head.length)
  while (head && pairDigits(head + tail).length > longest) head = head.slice(0, -1)
  return {
    text: pairDigits(head + tail)
      .slice(0, longest)
      .trimEnd(),
    caret: pairDigits(head).length,
  }
}

/** Whether a number in pairs has the length that its country asks for. */
export function isPhoneComplete(shown: string, country: string): boolean {
  const { min, max } = phoneBounds(country)
  if (Number.isFinite(max) && shown.startsWith('+')) return false
  return shown.length >= min && shown.length <= max
}

/** The countries that a phone number may be from. */
export function phoneCountries(): readonly string[] {
  const { phoneNumberCountryCodes, countryIsoCode } = appconfig.tenantConfig
  return phoneNumberCountryCodes?.allowed ?? [countryIsoCode]
}

/** The country that a form starts with: the customer's own where the brand knows it. */
export function phoneCountryOf(code: string | undefined): string {
  const own = code?.toUpperCase() ?? ''
  const allowed = phoneCountries()
  const usual = appconfig.tenantConfig.phoneNumberCountryCodes?.default ?? allowed[0] ?? 'DK'
  return allowed.includes(own) ? own : usual
}

/** "45" for DK; empty for what is no country. */
export function callingCodeOf(country: string): string {
  try {
    return getCountryCallingCode(country as CountryCode)
  } catch {
    return ''
  }
}
