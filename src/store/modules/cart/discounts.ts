import { isOrderDiscount } from '@/domains2/libraries/lineNames'
import type { Getters } from '@/store/types'
import type { CartOrderLine } from './state'

/** Discount already used, by date; it counts only where a daily limit is in force. */
export const usedDailyDiscount = (
  featureToggles: Getters['featureToggles'] | undefined,
  customer: Getters['applicationUserData'] | undefined,
): Record<string, number> => (featureToggles?.discountDailyLimit ? (customer?.meta?.dailySpending ?? {}) : {})

/** The points that pay for the order's discount line; 0 when something else does. */
export function pointsUsedBy(orderLines: CartOrderLine[]): number {
  const discount = orderLines.find(isOrderDiscount)
  if (!discount || !('totalPrice' in discount)) return 0
  const { label, pointsCoefficient } = discount.options?.appliedPriceRule?.options ?? {}
  if (label !== 'CorvanePoints') return 0
  return Math.round(-(discount.totalPrice ?? 0) / (pointsCoefficient || 1)) || 0
}
