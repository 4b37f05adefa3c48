/*
 * Checks the rules for typing a date of birth and for a complete one, with the clock fixed at 10
 * March 2026. Rows read as day, month and year, separated by dots: the fields before, what was
 * typed and what is accepted.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { acceptBirthDate, isBirthdateValid } from './birthDate'

// Vitest calls the returned function after each test.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-10T12:00:00') })
  return () => vi.useRealTimers()
})

/**
 * Missing parts become empty strings: `3.` has the day 3 and neither month nor year.
 */
const date = (text: string) => {
  const [day = '', month = '', year = ''] = text.split('.')
  return { day, month, year }
}

it.each([
  ['..', '..2', '..2'],
  ['..202', '..2027', '..202'],
  ['3.', '32.', '3.'],
  ['1.1', '1.13', '1.1'],
  ['1.3.2026', '11.3.2026', '1.3.2026'],
  ['..', '..0', '..'],
  ['30.2.202', '30.2.2023', '28.2.2023'],
  ['30.2.202', '30.2.2024', '29.2.2024'],
  ['29.', '29.2', '29.2'],
  ['31.4', '31.4.1', '31.4.1'],
  ['3.', '3x.', '3.'],
])('%s and then %s makes %s', (before, typed, expected) => {
  expect(acceptBirthDate(date(before), date(typed))).toEqual(date(expected))
})

it('is complete with all three parts, or with none where it may be left out', () => {
  // 1900 fails because the year must be greater than that.
  expect(
    ['3.5.1990', '3.5.1900', '3.13.1990', '3.5', '..'].map((text) => isBirthdateValid(date(text))),
  ).toEqual([true, false, false, false, false])
  expect([isBirthdateValid(date('..'), true), isBirthdateValid(date('3..'), true)]).toEqual([true, false])
})
