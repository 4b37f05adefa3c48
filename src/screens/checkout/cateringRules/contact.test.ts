/*
 * Checks that fitPhoneNumber shortens Danish numbers to a field's length, and leaves them as typed
 * without a limit.
 */
import { expect, it } from 'vitest'
import { isPhoneNumber } from '@/domains2/libraries/contactFormats'
import { fitPhoneNumber } from './contact'

it.each([
  '20304050',
  '20 30 40 50',
  '+4520304050',
  '+45 20 30 40 50',
  '0045 20304050',
  '4520304050',
  '203040509',
])('fits %s into a field for eight digits', (typed) => {
  expect(fitPhoneNumber(typed, 8)).toBe('20304050')
  expect(fitPhoneNumber(typed)).toBe(typed)
})

// The plus keeps the number from being reduced to digits; the cut leaves "+46 70 1", which is
// invalid.
it('makes no Danish number of a foreign one', () => {
  expect(isPhoneNumber(fitPhoneNumber('+46 70 123 45 67', 8))).toBe(false)
})
