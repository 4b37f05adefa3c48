import { describe, expect, it, test, vi } from 'vitest'
import {
  createValidationRules,
  isPhoneNumber,
  matchesRecordPattern,
  validateForm,
  validateNumberInputEvent,
} from './validation'

const rules = createValidationRules({ t: (key) => key, userEmailForm: { value: 'a@b.dk' } })

describe('phone numbers', () => {
  it.each(['12345678', '12 34 56 78', '12-34-56-78', '+45 12 34 56 78', '0045-12345678', '(0045)12345678'])(
    'accepts %s',
    (text) => expect(rules.phone(text)).toBe(true),
  )
  it.each(['1234567', '1 2345678', '+45 1234567', '12345678 ', '12  345678', ''])('refuses "%s"', (text) =>
    expect(rules.phone(text)).toBe('libraries.utils.invalidPhone'),
  )

  it('reads every short text as the pattern that it replaces', () => {
    // This pattern takes exponential time, so it is only used for short texts.
    const pattern = /^(((\+|00)\d{1,3})|(\((\+|00)\d{1,3})\))?[\s-]?(\d{2,}[\s-]?){3,}\d{2}$/
    const pieces = ['0', '00', '1', '12', '123', '4567', ' ', '-', '+', '(', ')', '(+4)', '0045']
    let seed = 1
    const next = (limit: number) => (seed = (seed * 48271) % 2147483647) % limit
    let accepted = 0
    for (let round = 0; round < 40_000; round++) {
      const text = Array.from({ length: 1 + next(9) }, () => pieces[next(pieces.length)]).join('')
      if (text.length > 20) continue
      const expected = pattern.test(text)
      if (expected) accepted++
      if (isPhoneNumber(text) !== expected) expect.fail(`"${text}" should be ${expected}`)
    }
    expect(accepted).toBeGreaterThan(400)
  })

  it('answers about a long pasted text at once', () => {
    const text = `${'1'.repeat(5000)}+`
    const start = performance.now()
    expect(isPhoneNumber(text)).toBe(false)
    expect(matchesRecordPattern(text, '^(%5Cd{2,}){3,}%5Cd{2}$')).toBe(false)
    expect(performance.now() - start).toBeLessThan(500)
    expect(matchesRecordPattern('12345678', '^(%5Cd{2,}){3,}%5Cd{2}$')).toBe(true)
  })
})

test('e-mail addresses', () => {
  const accepted = ['a.b@c-d.dk', '"a b"@c.dk', 'bjørn@c.dk', 'a@[999.1.1.1]']
  const refused = ['a..b@c.dk', 'a@c', 'a@c.d', 'a@c_d.dk', 'a@c.dk.', '']
  expect(accepted.filter((address) => rules.email(address) !== true)).toEqual([])
  expect(refused.filter((address) => rules.email(address) === true)).toEqual([])
  expect(rules.repeatEmailForGuestsSignup('a@b.dk')).toBe(true)
  expect(rules.repeatEmailForGuestsSignup('A@b.dk')).toBe('libraries.utils.invalidRepeatEmail2')
})

test('a form passes when every field does', () => {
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
