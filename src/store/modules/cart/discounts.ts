import { isOrderDiscount } from '@/domains2/libraries/lineNames'
import { buildMembershipOrderTags } from '@/domains2/orders/pricing/orderTags'
import type { Getters } from '@/store/types'
import type { CartOrderLine } from './state'

/** The discount that was already used, by date. Only needed if there is a daily limit. */
export const usedDailyDiscount = (
  featureToggles: Getters['featureToggles'] | undefined,
  customer: Getters['applicationUserData'] | undefined,
): Record<string, number> => (featureToggles?.discountDailyLimit ? (customer?.meta?.dailySpending ?? {}) : {})

/**
 * The tags that give a member their prices: none after the membership has ended, nor in group orders, because friends pay for
 * their own dishes.
 */
export const tagsOfMember = (getters: Getters): string[] =>
  buildMembershipOrderTags(
    (getters.isSubscribed || getters.isEmployee) && !getters.groupOrderId
      ? getters.subscriptionDetails
      : null,
    getters.customerFetchingSuccess,
  )

/** The number of points used for the order's discount, or 0 if the discount has another reason. */
export function pointsUsedBy(orderLines: CartOrderLine[]): number {
  const discount = orderLines.find(isOrderDiscount)
  if (!discount || !('totalPrice' in discount)) return 0
  const { label, pointsCoefficient } = discount.options?.appliedPriceRule?.options ?? {}
  if (label !== 'CorvanePoints') return 0
  return Math.round(-(discount.totalPrice ?? 0) / (pointsCoefficient || 1)) || 0
}
