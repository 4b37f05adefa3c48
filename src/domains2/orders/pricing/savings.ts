import { roundToCents, withoutNoise } from '@/domains2/libraries/money'
import { getTotalPrice } from './totals'
import type { PriceRule, ProductCatalog, ProductSelection } from '@/domains2/orders/types'

/** How much vouchers, points and memberships save, compared with the rounded total. Leaves out the delivery fee. */
export function savedAmount(
  total: number,
  selections: readonly ProductSelection[],
  catalog: ProductCatalog,
  { generation, orderTags }: { generation: number; orderTags: readonly string[] },
): number {
  const before = getTotalPrice(selections, catalog, {
    generation,
    orderTags: orderTags.filter((tag) => tag.startsWith('(Delivery')),
  })
  return Math.max(0, roundToCents(before - roundToCents(total)))
}

/* ---------- Paying with points ---------- */

export interface PointsOffer {
  /** Points that aren't used in this order yet. */
  unused: number
  /** Their value in the tenant's currency. */
  value: number
  /** The member has at least as many points as one order can use. They are used without asking. */
  isOverLimit: boolean
}

/** Returns undefined if the shop doesn't accept points or the customer has none. */
export function pointsOffer(
  rules: readonly PriceRule[],
  { shopId, points = 0, used = 0 }: { shopId?: string; points?: number; used?: number },
): PointsOffer | undefined {
  const rule = rules.find(
    ({ options, shopPattern }) =>
      options?.label === 'CorvanePoints' &&
      shopId !== undefined &&
      Array.isArray(shopPattern) &&
      shopPattern.includes(shopId),
  )
  if (!rule || points <= 0) return undefined
  const { discountMax = 0, pointsCoefficient = 0 } = rule.options ?? {}
  const unused = points - used
  return {
    unused,
    value: withoutNoise(unused * pointsCoefficient),
    isOverLimit: points >= Math.round(discountMax / pointsCoefficient),
  }
}
