import { getCountryCallingCode, type CountryCode } from 'libphonenumber-js/min'
import appconfig from '@/config/appconfig'

/**
 * Formats "12345678" as "12 34 56 78". Removes the field's own country code, which is shown beside the field. Numbers from
 * other countries keep theirs.
 */
export function pairDigits(typed: string, callingCode = ''): string {
  const code = callingCode.replace(/\D/g, '')
  const local = code ? typed.trim().replace(new RegExp(`^(?:\\+|00)\\s*${code}`), '') : typed.trim()
  const pairs = (local.replace(/\D/g, '').match(/\d{1,2}/g) ?? []).join(' ')
  return local.startsWith('+') ? `+${pairs}` : pairs
}

/** The shortest and longest phone number of a country, including blanks. Any length is allowed if none is set. */
export function phoneBounds(country: string): { min: number; max: number } {
  const lengths = appconfig.tenantGroup?.phoneNumber
  return { min: lengths?.minLengthMap[country] ?? 1, max: lengths?.maxLengthMap[country] ?? Infinity }
}

/**
 * Formats the field after typing or pasting, and keeps the caret after the same digit. Digits beyond the country's longest
 * number are rejected.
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

/** Whether a formatted number has a valid length for its country. */
export function isPhoneComplete(shown: string, country: string): boolean {
  const { min, max } = phoneBounds(country)
  if (Number.isFinite(max) && shown.startsWith('+')) return false
  return shown.length >= min && shown.length <= max
}

/** The countries whose phone numbers are accepted. */
export function phoneCountries(): readonly string[] {
  const { phoneNumberCountryCodes, countryIsoCode } = appconfig.tenantConfig
  return phoneNumberCountryCodes?.allowed ?? [countryIsoCode]
}

/** The preselected country: the customer's own, if its phone numbers are accepted. */
export function phoneCountryOf(code: string | undefined): string {
  const own = code?.toUpperCase() ?? ''
  const allowed = phoneCountries()
  const usual = appconfig.tenantConfig.phoneNumberCountryCodes?.default ?? allowed[0] ?? 'DK'
  return allowed.includes(own) ? own : usual
}

/** Returns "45" for "DK", and an empty text for an unknown country. */
export function callingCodeOf(country: string): string {
  try {
    return getCountryCallingCode(country as CountryCode)
  } catch {
    return ''
  }
}
