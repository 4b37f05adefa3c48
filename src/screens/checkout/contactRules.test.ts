/*
 * Checks the phone rule with the settings of four tenants, then the display mask and the splitting
 * of names.
 */
import { describe, expect, it } from 'vitest'
import { tenantDataProvider } from '@/config/tenants'
import { createValidationRulesBM100, maskPhoneNumber, splitName } from './contactRules'

describe.each([
  [100, ['12 34 56 78', '+45 12 34 56 78', '+4512345678', '12345678'], ['12345', '12 34 5', 'phone']],
  [101, ['+123456789', '123456', '12 34 56'], ['12345']],
  [102, ['212345', '21 23 45', '+298 212345'], ['21234']],
  [103, ['412 34 567', '+47 412 34 567'], ['412 34']],
])('a phone number of tenant %i', (tenantId, good, bad) => {
  // The translator returns the key itself, so a refusal is a text and only `true` means valid.
  const rules = createValidationRulesBM100((key) => key, {}, tenantDataProvider(tenantId).getTenantData())
  const isPhone = (text: string) => rules.phone(text) === true

  it('is recognised', () => {
    expect(good.filter(isPhone)).toEqual(good)
    expect(bad.filter(isPhone)).toEqual([])
  })
  it('is refused at once when it is long', () => {
    const start = performance.now()
    // These 61 characters exceed the limit of 25, so they are refused before a pattern is tried.
    expect(isPhone(`${'1'.repeat(60)}x`)).toBe(false)
    expect(performance.now() - start).toBeLessThan(100)
  })
})

// With nine digits, "01 51 23 456" begins with the masked form of its first eight, "01 51 23 45",
// so its blanks are removed. "0151 23456789" doesn't, so it stays as typed.
it.each([
  ['12345678', '12 34 56 78'],
  ['12 3', '12 3'],
  ['12-34-56', '12 34 56'],
  ['+4512345678', '+4512345678'],
  ['004512345678', '004512345678'],
  ['4512345678', '4512345678'],
  ['01 51 23 456', '015123456'],
  ['0151 23456789', '0151 23456789'],
])('%s is shown as %s', (typed, shown) => {
  expect(maskPhoneNumber(typed, '## ## ## ##')).toBe(shown)
})

it.each([
  ['Anna Maria Jensen', { firstName: 'Anna', lastName: 'Maria Jensen' }],
  ['Anna', { firstName: 'Anna', lastName: '' }],
  [' Anna  Jensen ', { firstName: 'Anna', lastName: 'Jensen' }],
])('%s is split at the first blank', (name, parts) => {
  expect(splitName(name)).toEqual(parts)
})
