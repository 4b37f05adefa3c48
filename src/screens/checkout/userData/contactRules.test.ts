/*
 * Checks the phone rule, the phone mask and the name split. The phone tests load the module for
 * their tenant through `load`, while the name tests use what those left in `rules`.
 */
import { beforeAll, describe, expect, it, vi } from 'vitest'

let rules: typeof import('./contactRules')
const load = async (tenantId: number) => {
  // Without the reset, the import would return the cached module, which was evaluated under the
  // previous tenant id.
  vi.resetModules()
  window.TENANT_ID = tenantId
  rules = await import('./contactRules')
}

describe.each([
  [100, ['12 34 56 78', '+45 12 34 56 78', '+4512345678', '12345678'], ['12345', '12 34 5', 'phone']],
  [101, ['+123456789', '123456'], ['12345']],
])('a phone number of tenant %i', (tenantId, good, bad) => {
  beforeAll(() => load(tenantId))
  const isPhone = (text: string) => rules.createValidationRulesBM100((key) => key, {}).phone(text) === true

  it('is recognised', () => {
    expect(good.filter(isPhone)).toEqual(good)
    expect(bad.filter(isPhone)).toEqual([])
  })
  it('is refused at once when it is long', () => {
    const start = performance.now()
    // A pattern with nested repetitions could backtrack for ages over sixty digits and a wrong
    // ending.
    expect(isPhone(`${'1'.repeat(60)}x`)).toBe(false)
    expect(performance.now() - start).toBeLessThan(100)
  })
})

// Up to eight digits are regrouped in pairs; longer numbers come back as typed.
it.each([
  ['12345678', '12 34 56 78'],
  ['12 3', '12 3'],
  ['12-34-56', '12 34 56'],
  ['+4512345678', '+4512345678'],
  ['004512345678', '004512345678'],
  ['4512345678', '4512345678'],
])('%s is shown as %s', async (typed, shown) => {
  await load(100)
  expect(rules.maskPhoneNumber(typed, '## ## ## ##')).toBe(shown)
})

it.each([
  ['Anna Maria Jensen', { firstName: 'Anna', lastName: 'Maria Jensen' }],
  ['Anna', { firstName: 'Anna', lastName: '' }],
  [' Anna  Jensen ', { firstName: 'Anna', lastName: 'Jensen' }],
])('%s is split at the first blank', (name, parts) => {
  expect(rules.splitName(name)).toEqual(parts)
})
