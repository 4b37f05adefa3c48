import { isDateBeforeToday, monthsDayMapper } from '@/services/appUtils'

/** A date of birth as typed. Parts that aren't filled in are empty. */
export interface BirthDate {
  day: string
  month: string
  year: string
}

const leapYear = 2000

export const noBirthDate = (): BirthDate => ({ day: '', month: '', year: '' })

/** Rejects digits that can't lead to a date in the past, and corrects a day that its month doesn't have. */
export function acceptBirthDate(before: BirthDate, typed: BirthDate): BirthDate {
  const { day, month, year } = typed
  const digits = [day, month, year].every((part) => /^\d*$/.test(part))
  const isPossible =
    digits &&
    Number(day) <= 31 &&
    Number(month) <= 12 &&
    Number(year) <= new Date().getFullYear() &&
    !/^0+$/.test(year) &&
    isDateBeforeToday(year, month, day)
  if (!isPossible) return before
  // Until the year is typed, 29 February must be accepted.
  const length = monthsDayMapper(month, year || leapYear)
  const isComplete = year.length === 0 || year.length === 4
  return length && isComplete && Number(day) > length ? { ...typed, day: String(length) } : typed
}

export function isBirthdateValid({ day, month, year }: BirthDate, canBeEmpty = false): boolean {
  if (canBeEmpty && !day && !month && !year) return true
  const [d, m, y] = [day, month, year].map(Number) as [number, number, number]
  return d >= 1 && d <= 31 && m >= 1 && m <= 12 && y > 1900 && y <= new Date().getFullYear()
}
