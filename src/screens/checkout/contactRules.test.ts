import { describe, expect, it } from 'vitest'
import { tenantDataProvider } from '@/config/tenants'
import { createValidationRulesBM100, maskPhoneNumber, splitName } from './contactRules'

describe.each([
  [100, ['12 34 56 78', '+45 12 34 56 78', '+4512345678', '12345678'], ['12345', '12 34 5', 'phone']],
  [101, ['+123456789', '123456'], ['12345']],
])('a phone number of tenant %i', (tenantId, good, bad) => {
  const rules = createValidationRulesBM100((key) => key, {}, tenantDataProvider(tenantId).getTenantData())
  const isPhone = (text: string) => rules.phone(text) === true

  it('is recognised', () => {
    expect(good.filter(isPhone)).toEqual(good)
    expect(bad.filter(isPhone)).toEqual([])
  })
  it('is refused at once when it is long', () => {
    const start = performance.now()
    expect(isPhone(`${'1'.repeat(60)}x`)).toBe(false)
    expect(performance.now() - start).toBeLessThan(100)
  })
})

it.each([
  ['12345678', '12 34 56 78'],
  ['12 3', '12 3'],
  ['12-34-56', '12 34 56'],
  ['+4512345678', '+4512345678'],
  ['004512345678', '004512345678'],
  ['4512345678', '4512345678'],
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
