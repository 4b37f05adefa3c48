/*
 * Merges the differing field names of person data into one shape, where the first non-empty
 * spelling wins and only the e-mail falls back to the current record.
 */
import type { PersonConsents, PersonData, RawPerson } from '@/services/contracts'

const twoDigits = (value: string | number): string => String(value).padStart(2, '0')

function birthDateFromParts({ year, month, day }: RawPerson): string | undefined {
  if (!year || !month || !day) return undefined
  // The Z fixes midnight in UTC, so the day doesn't shift with the device's time zone: 1990, 1 and
  // 5 give 1990-01-05T00:00:00.000Z.
  const date = new Date(`${year}-${twoDigits(month)}-${twoDigits(day)}T00:00:00.000Z`)
  return Number.isNaN(date.getTime()) ? undefined : date.toISOString()
}

const consentNames = [
  'emailNewsletter',
  'acceptSubscriptionTerms',
  'acceptForbiddenWithdrawal',
  'acceptCorvanePointsTerms',
] as const

/** Converts data from the person service and from forms to the format that screens use. */
export function mapPersonData(current: PersonData | undefined, raw: RawPerson): PersonData {
  const consents: PersonConsents = {}
  for (const name of consentNames) {
    // Testing for the key and not for a truthy value lets a false on the record override a true in
    // consents.
    consents[name] = Object.hasOwn(raw, name) ? raw[name] : raw.consents?.[name]
  }
  return {
    firstName: raw.firstname || raw.firstName,
    lastName: raw.lastname || raw.lastName,
    phone: raw.phoneNumber || raw.phone,
    countryCode: (raw.countryCode ?? '').toLowerCase(),
    email: (raw.email || current?.email)?.toLowerCase(),
    middleName: raw.middleName,
    dateOfBirth: raw.dateOfBirth || raw.birthDate || birthDateFromParts(raw),
    address: raw.address,
    consents,
  }
}
