/*
 * Checks how order tags are read and when a price rule counts for a customer. The predicates are
 * called directly with small literal rules, so no catalog, basket or fake clock is needed; the
 * employee check is handed its moment as an argument.
 */
import { describe, expect, it } from 'vitest'
import { priceRulePredicates } from './priceRules'
import { readOrderTag, readVoucher } from './orderTags'

const { isEmployeePlusRule, isMembershipRuleValid, stripMembershipPercent } = priceRulePredicates

it('reads order tags', () => {
  const tags = ['(Membership, Premium 50%)', '(Voucher, KODE, v1, Navn, 0, 77)']
  expect(readOrderTag('Membership', tags)).toBe('Premium 50%')
  expect(readOrderTag('Nps', tags)).toBe('')
  expect(readVoucher(tags)).toEqual({
    code: 'KODE',
    voucherId: 'v1',
    voucherName: 'Navn',
    usesPerTransaction: 0,
    onlinePosProductId: 77,
  })
  // An empty field must not turn into 0, because 0 uses stands for a voucher without limit.
  expect(readVoucher(['(Voucher, KODE, v1, Navn, , )'])?.usesPerTransaction).toBeNaN()
})

it.each([
  ['Premium 50 %', 'Premium'],
  ['Premium 50%', 'Premium'],
  ['Premium', 'Premium'],
])('knows the plan behind %s', (label, plan) => {
  expect(stripMembershipPercent(label)).toBe(plan)
})

describe('membership rules', () => {
  const window = { validFrom: '2026-01-01', validUntil: '2026-02-01' }
  const rule = (options = {}) => ({ options: { label: 'ZuzovovOrodPremium', ...options } })

  // "Premium" without a window passes although its date is unreadable, since neither bound is
  // compared. A switch date wins over the creation date. For "Premium 50%" the compared day is
  // 2026-01-31, inside the window whatever the creation date.
  it.each<[string, object, string | null, string | null, boolean]>([
    ['Premium', {}, null, null, true],
    ['Basic', {}, null, null, false],
    ['', {}, null, null, false],
    ['Premium', window, '2026-01-15', null, true],
    ['Premium', window, '2026-01-15', '2026-02-15', false],
    ['Premium', window, 'snart', null, false],
    // For a discounted plan the day before the rule ends is compared, not the day on which it began.
    ['Premium 50%', window, '2020-01-01', null, true],
    ['Premium 50%', { validFrom: '2026-01-01' }, '2026-01-15', null, false],
  ])('%s within %o, from %s or %s: %s', (membership, options, created, switched, expected) => {
    expect(isMembershipRuleValid(membership, rule(options), created, switched)).toBe(expected)
  })
})

it('ends the employee discount with its token', () => {
  const rule = { options: { label: 'ZuzovovOrodForEmployees' } }
  // Expiry is exclusive, and an empty token fails even an hour before it.
  const at = (iso: string, token = 't') =>
    isEmployeePlusRule(
      rule,
      { employeeDiscountToken: { token, expiresAt: '2026-03-10T12:00:00Z' } },
      Date.parse(iso),
    )
  expect([at('2026-03-10T11:59:59Z'), at('2026-03-10T12:00:00Z'), at('2026-03-10T11:00:00Z', '')]).toEqual([
    true,
    false,
    false,
  ])
})
