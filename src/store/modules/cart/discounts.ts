import { isOrderDiscount } from '@/domains2/libraries/lineNames'
import type { Getters } from '@/store/types'
import type { CartOrderLine } from './state'

/** The discount that was already used, by date. Only needed if there is a daily limit. */
export const usedDailyDiscount = (
  featureToggles: Getters['featureToggles'] | undefined,
  customer: Getters['applicationUserData'] | undefined,
): Record<string, number> => (featureToggles?.discountDailyLimit ? (customer?.meta?.dailySpending ?? {}) : {})

/** The number of points used for the order's discount, or 0 if the discount has another reason. */
export function pointsUsedBy(orderLines: CartOrderLine[]): number {
  const discount = orderLines.find(isOrderDiscount)
  if (!discount || !('totalPrice' in discount)) return 0
  const { label, pointsCoefficient } = discount.options?.appliedPriceRule?.options ?? {}
  if (label !== 'CorvanePoints') return 0
  return Math.round(-(discount.totalPrice ?? 0) / (pointsCoefficient || 1)) || 0
}
