/*
 * Pins down which texts the form rules accept, and that a refusal returns a message key instead of
 * false. One set of rules, built on a fake screen, serves the tests of single fields and of whole
 * forms.
 */
import { describe, expect, it, test, vi } from 'vitest'
import { createValidationRules, validateForm, validateNumberInputEvent } from './validation'

/**
 * The fake translation returns its key, so the tests can compare refusals without any language's
 * texts.
 */
const rules = createValidationRules({ t: (key) => key, userEmailForm: { value: 'a@b.dk' } })

describe('phone numbers', () => {
  it.each(['12345678', '12 34 56 78', '12-34-56-78', '+45 12 34 56 78', '0045-12345678', '(0045)12345678'])(
    'accepts %s',
    (text) => expect(rules.phone(text)).toBe(true),
  )
  it.each(['1234567', '1 2345678', '+45 1234567', '12345678 ', '12  345678', ''])('refuses "%s"', (text) =>
    expect(rules.phone(text)).toBe('libraries.utils.invalidPhone'),
  )
})

test('e-mail addresses', () => {
  // The last address shows that numbers in brackets aren't limited to 255.
  const accepted = ['a.b@c-d.dk', '"a b"@c.dk', 'bjørn@c.dk', 'a@[999.1.1.1]']
  const refused = ['a..b@c.dk', 'a@c', 'a@c.d', 'a@c_d.dk', 'a@c.dk.', '']
  // A refusal is a non-empty text and therefore truthy, so only a comparison with true tells the
  // results apart.
  expect(accepted.filter((address) => rules.email(address) !== true)).toEqual([])
  expect(refused.filter((address) => rules.email(address) === true)).toEqual([])
  expect(rules.repeatEmailForGuestsSignup('a@b.dk')).toBe(true)
  expect(rules.repeatEmailForGuestsSignup('A@b.dk')).toBe('libraries.utils.invalidRepeatEmail2')
})

test('a form passes when every field does', () => {
  // An empty field without rules doesn't block the form.
  expect(validateForm({ free: { value: '' }, name: { value: 'x', rules: [rules.required] } })).toBe(true)
  expect(validateForm({ name: { value: '', rules: [rules.required] } })).toBe(false)
})

test('number inputs take digits, phone signs and editing keys', () => {
  const event = (key: string) => ({ key, preventDefault: vi.fn() }) as unknown as KeyboardEvent
  expect(['5', ' ', '(', 'Backspace'].every((key) => validateNumberInputEvent(event(key)))).toBe(true)
  const letter = event('a')
  expect(validateNumberInputEvent(letter)).toBe(false)
  expect(letter.preventDefault).toHaveBeenCalled()
})
