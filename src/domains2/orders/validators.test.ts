/*
 * Checks the single validators with valid and invalid samples, then how rules are combined into
 * messages by key, and last which error an incomplete customer raises.
 */
import { expect, it } from 'vitest'
import { inputValidators, validateCustomerData, validateInputs } from './validators'

const name = (value: string) => value as keyof typeof inputValidators

// Each row holds a validator's name, the values it must accept and those it must reject.
it.each<[string, unknown[], unknown[]]>([
  ['required', [0, 'a', [1]], [' ', NaN, [], {}, null]],
  ['number', ['12', 3.5], ['12abc', '', Infinity]],
  ['integer', [3], ['3', 3.5]],
  ['email', ['a.b@c-d.dk', '"a b"@c.dk', 'a@[10.0.0.1]'], ['a..b@c.dk', 'a@c', 'a b@c.dk', '@c.dk']],
  [
    'phone',
    ['12345678', '12 34 56 78', '+4512345678', '(0045) 12-34-56-78', '+299 123456 78'],
    ['1234567', '12 34 56 7', '12 34 567', '123-456-789', `${'1'.repeat(60)}x`],
  ],
  [
    'url',
    ['https://corvane.dk/a?b=1', 'http://localhost:8080'],
    ['corvane.dk', 'mailto:a@b.dk', 'http://a b.dk'],
  ],
  ['uuid', ['7D444840-9dc0-11d1-b245-5ffdce74fad2'], ['7d444840-9dc0-61d1-b245-5ffdce74fad2']],
  ['ean', ['2000000000008'], ['2000000000007', '200000000000']],
  ['employeeDiscountNumber', ['2931123456789'], ['293112345678', '2932123456789']],
  [
    'dateFilter',
    ['*-*-*', '2024,2026-12-24,31'],
    ['26-12-24', '*-*,12-01', '2026-01,01-01', '2026-13-01', 5],
  ],
  ['weekFilter', ['1,7'], ['0', '1,2,2', '1, 2']],
  [
    'startBeforeEnd',
    [
      { from: '10:00:00', to: '10:00:00' },
      { from: '9', to: '08:00:00' },
    ],
    [{ from: '10:00:00', to: '09:59:59' }],
  ],
])('%s tells valid from invalid', (validator, valid, invalid) => {
  // A failing validator returns its message, which is truthy, so only a comparison with true tells
  // a pass.
  const passes = (value: unknown) => inputValidators[name(validator)](value, 'field') === true
  // Comparing the filtered lists with an empty one makes a failure show the offending values.
  expect(valid.filter((value) => !passes(value))).toEqual([])
  expect(invalid.filter(passes)).toEqual([])
})

it('collects messages by key, skipping blank values and unmet conditions', () => {
  const rules = {
    email: ['required', 'email'],
    phone: ['phone', 'noSuchRule'],
    age: [
      {
        name: 'min',
        options: { minValue: 18 },
        // This returns the value itself: 1 does not switch the rule on, only true does.
        condition: ({ buysWine }: Record<string, unknown>) => buysWine,
      },
    ],
    code: [{ name: 'custom', customValidator: (value: unknown) => value === 'x' || 'Wrong code' }],
  }
  // Three spaces are not blank, so both e-mail rules run and both fail. The empty phone is
  // skipped, and the custom rule runs although code is missing.
  expect(validateInputs({ email: '   ', phone: '', age: 12, buysWine: 1 }, rules)).toEqual({
    email: ["'email' is missing.", "'email' must be valid email."],
    code: ['Wrong code'],
  })
  expect(validateInputs({ email: 'a@b.dk', age: 12, buysWine: true, code: 'x' }, rules)).toEqual({
    age: ["'age' must be equal or greater to 18."],
  })
})

// Where several details are wrong, the first error in the order name, e-mail, telephone is
// expected.
it.each<[boolean, Record<string, string>, string | null]>([
  [false, {}, 'OrderCustomerNameUndefinedError'],
  [false, { name: 'Ada', telephone: '12345678' }, 'OrderCustomerEmailUndefinedError'],
  [false, { name: 'Ada', email: 'a@b.dk', telephone: '123' }, 'OrderCustomerTelUndefinedError'],
  [false, { name: 'Ada', email: 'a@b.dk', telephone: '12345678' }, null],
  [true, {}, 'OrderCustomerDataUndefinedError'],
  [true, { name: 'Ada' }, null],
  [true, { name: 'Ada', telephone: '123' }, 'OrderCustomerTelUndefinedError'],
])('checks who ordered (by staff: %s, %j)', (isAdmin, customerDetails, errorCode) => {
  // The call is wrapped in a function so that expect can catch what it throws.
  const check = () => validateCustomerData({ customerDetails }, isAdmin)
  if (errorCode) expect(check).toThrow(expect.objectContaining({ errorCode }))
  else expect(check).not.toThrow()
})
