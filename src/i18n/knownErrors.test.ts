/*
 * Checks how error codes become texts, using the shared translator. The first test sets its texts
 * and language; the second depends on neither.
 */
import { expect, it } from 'vitest'
import { translator } from './index'
import { knownErrorText } from './knownErrors'

it('words known error codes in the current language, else by default, and stays silent on others', () => {
  translator.setMessages('da', { knownErrors: { orderEmptyError: 'Kurven er tom', shopUndefined: '' } })
  translator.setLocale('da')
  expect(knownErrorText('OrderEmptyError')).toBe('Kurven er tom')
  // The Danish text for this name is set but empty, which counts as missing.
  expect(knownErrorText('ShopUndefinedError')).toBe('Du mangler at vælge udleveringsbutik.')
  translator.setLocale('en')
  // No English texts were set, so the default appears, whatever its language.
  expect(knownErrorText('OrderEmptyError')).toBe('Ordren må ikke være tom')
  // `toString` is inherited by plain objects and must not pass for a known code.
  expect([knownErrorText('SomethingElse'), knownErrorText('toString')]).toEqual([undefined, undefined])
})

it('tells the first complaint about each field of invalid data', () => {
  const validationResult = { name: ['first', 'second'], email: ['third'] }
  expect(knownErrorText('InvalidDataError', { validationResult })).toBe('first; third')
  expect(knownErrorText('InvalidDataError', {})).toBe('Invalid data submitted')
})
