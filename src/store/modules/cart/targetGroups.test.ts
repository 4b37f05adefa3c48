/*
 * Checks how expressions of target groups are answered or refused, and which group's card a
 * customer gets. The tests share one set of flags: a signed-in kiosk customer with a premium plan
 * on the product catalog page. Logging is replaced, so that the report of a bad expression can be
 * observed.
 */
import { describe, expect, it, vi } from 'vitest'
import { logEvent } from '@/providers/LoggerProvider'
import type { TargetGroup } from '@/services/contracts'
import { buildCustomerEvaluationFlags, chooseMarketingCard, evaluateExpression } from './targetGroups'

// The mock has to return a promise, because the code under test calls catch on the result.
vi.mock('@/providers/LoggerProvider', () => ({ logEvent: vi.fn().mockResolvedValue(undefined) }))

const flags = buildCustomerEvaluationFlags({
  channel: 'kiosk',
  userData: { token: 'idp' },
  subscriptionPlanName: 'ZuzovovOROD Premium 50%',
  page: 'ProductCatalog',
})

// Without `return` the answer is false. showCorvanePointsInfo wasn't given to the flags and counts
// as false.
it.each([
  ['return kiosk && !guest;', true],
  ['kiosk', false],
  ['return guest || subscribedPremium', true],
  ['return guest && kiosk || true', true],
  ['return guest && (kiosk || true)', false],
  ['return !(home == guest)', false],
  ['return productCatalog !== false', true],
  ['return showCorvanePointsInfo', false],
])('answers "%s" with %s', (expression, expected) => {
  expect(evaluateExpression(expression, flags)).toBe(expected)
})

// isEmployee is among the flags, but not among the names that expressions may use. In the last
// case, a semicolon is dropped just at the end, so the one in the middle is refused.
it.each([
  'return isEmployee',
  'return kiosk &&',
  'return (kiosk',
  'return kiosk guest',
  'return alert(1)',
  'return kiosk; home',
])('refuses "%s"', (expression) => {
  expect(() => evaluateExpression(expression, flags)).toThrow()
})

describe('the marketing card', () => {
  const group = (id: string, fields: Partial<TargetGroup> = {}): TargetGroup => ({
    id,
    expressions: ['return kiosk'],
    options: { grid: [{ rows: [{ productId: id }] }] },
    ...fields,
  })
  const choose = (
    targetGroups: TargetGroup[],
    more: Partial<Parameters<typeof chooseMarketingCard>[0]> = {},
  ) => chooseMarketingCard({ targetGroups, flags, shopId: 'mine', ...more })

  it('is that of the most important group, headed by what is offered ad hoc', () => {
    // Both groups with priority 9 drop out, one for its shop and one for its expression. The two
    // with 5 keep their order, so the first wins.
    const groups = [
      group('low', { priority: 1 }),
      group('first', { priority: 5 }),
      group('second', { priority: 5 }),
      group('elsewhere', { priority: 9, options: { shops: ['other'] } }),
      group('guests', { priority: 9, expressions: ['return guest'] }),
      group('extra', { name: 'Ad Hoc Target Group' }),
    ]
    const card = choose(groups)
    expect([card?.id, card?.options?.grid?.map(({ rows }) => rows[0]?.productId)]).toEqual([
      'first',
      ['extra', 'first'],
    ])
    // The ad hoc rows went into a copy, not into the group itself.
    expect(groups[1]?.options?.grid).toHaveLength(1)
  })

  it('suits the page, or is a preview that staff opened', () => {
    const groups = [
      group('any'),
      group('page', { expressions: ['return productCatalog'] }),
      group('hidden', { expressions: [] }),
    ]
    // Both groups qualify, but just the second names the page in its expression.
    expect(choose(groups, { flags: { ...flags, currentPage: 'ProductCatalog' } })?.id).toBe('page')
    expect(choose(groups, { previewedGroup: 'hidden', flags: null })).toMatchObject({
      id: 'hidden',
      isPreview: true,
    })
    expect(choose(groups, { previewedGroup: 'nobody', flags: null })).toBeUndefined()
  })

  it('does not fail with one bad expression, which is reported', () => {
    expect(choose([group('a', { expressions: ['return isEmployee', 'return kiosk'] })])?.id).toBe('a')
    expect(logEvent).toHaveBeenCalledWith(
      expect.objectContaining({ eventName: 'TargetingGroupExpressionFailed' }),
    )
  })
})
