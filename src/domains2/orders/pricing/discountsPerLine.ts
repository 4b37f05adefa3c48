import { isNumber } from '@/domains2/libraries/money'
import type { DiscountScopeValue, OrderLineG5, ProductDiscount } from '@/domains2/orders/types'

export const DISCOUNT_TYPE = Object.freeze({
  simpleDiscountFixedAmount: 'simpleDiscountFixedAmount',
  percentDiscount: 'percentDiscount',
  twoForOne: 'twoForOne',
  familyDiscount: 'familyDiscount',
  bulkDiscount: 'bulkDiscount',
} as const)

/** On which lines a discount counts: of menus, of other products, or of both. */
export const DiscountScope = Object.freeze({ All: 'all', Single: 'single', Group: 'group' } as const)

export const isScopeAllowed = (discount: ProductDiscount, isMenu: boolean): boolean => {
  const scope: DiscountScopeValue = discount.options?.discountScope ?? DiscountScope.All
  return scope === DiscountScope.All || scope === (isMenu ? DiscountScope.Group : DiscountScope.Single)
}

/** True when the discount needs no voucher, or one that has been redeemed. */
export const passesVoucherGate = (
  { voucherPattern }: { voucherPattern?: readonly string[] | null },
  vouchers: readonly string[] | null | undefined,
): boolean => !voucherPattern?.length || voucherPattern.some((code) => vouchers?.includes(code))

/** The unit price that a discount leaves. What a discount can't lower keeps its price. */
export const discountedUnitPrice = (
  price: number,
  discount: ProductDiscount | null | undefined,
  isMenu = false,
): number => {
  const value = discount?.discountValue
  switch (discount?.discountType) {
    case undefined:
    case DISCOUNT_TYPE.familyDiscount:
    case DISCOUNT_TYPE.twoForOne:
      return price
    case DISCOUNT_TYPE.simpleDiscountFixedAmount: {
      if (!isNumber(value)) return price
      const reduced = (100 * price - 100 * value) / 100
      // Below zero a part of a menu lowers the price of the other parts.
      return reduced < 0 && !isMenu ? price : reduced
    }
    case DISCOUNT_TYPE.percentDiscount: {
      if (!isNumber(value)) return price
      const reduced = (price * (100 - Math.min(100, value))) / 100
      return reduced < 0 ? price : reduced
    }
    default:
      throw new Error('NotImplementedYet')
  }
}

export interface DiscountInput {
  price?: number
  quantity?: number
  discount?: ProductDiscount | null
  /** Number of units that the discount covers; 0: all. */
  discountQuantity?: number
  /** The line is a part of a menu. */
  isMenu?: boolean
}
export type DiscountResult = Pick<
  OrderLineG5,
  'price' | 'priceBefore' | 'totalPrice' | 'totalPriceBefore' | 'quantity' | 'discountQuantity'
>

/** The price fields of one line; the caller lays them over the line. */
const compute = ({
  price,
  quantity,
  discount,
  discountQuantity = 0,
  isMenu = false,
}: DiscountInput): DiscountResult => {
  // Even without a price, a discount type that isn't known is refused.
  const reduced = discountedUnitPrice(price ?? 0, discount, isMenu)
  if (price === undefined || reduced === price) {
    return {
      ...(price !== undefined && { price, totalPrice: price * (quantity ?? 1) }),
      ...(quantity !== undefined && { quantity }),
    }
  }
  const units = quantity ?? 1
  const covered = discountQuantity > 0 ? Math.min(units, discountQuantity) : units
  return {
    price: reduced,
    priceBefore: price,
    totalPrice: reduced * covered + price * (units - covered),
    totalPriceBefore: price * units,
    discountQuantity,
  }
}

export const DiscountCalculator = Object.freeze({ DISCOUNT_TYPE, compute })

/* ---------- Generation 4: discounts and accumulations on a tree of lines ---------- */

export const _applyDiscountsForOrderLines = (lines: readonly OrderLineG5[]): OrderLineG5[] =>
  lines.map((line) => ({
    ...line,
    ...compute(line),
    subLines: _applyDiscountsForOrderLines(line.subLines),
  }))

interface Accumulation {
  total: number
  before: number
  /** The line has received an amount before discounts. */
  hasBefore: boolean
}

const accumulateLine = (line: OrderLineG5): Accumulation => {
  let total = line.totalPrice || 0
  let before = line.totalPriceBefore || 0
  for (const subLine of line.subLines) {
    const received = accumulateLine(subLine)
    total += received.total
    before += received.hasBefore ? received.before : received.total
  }
  const hasBefore = line.subLines.length ? before !== total : before !== 0
  if (total > 0) line.totalPriceAccum = total
  if (hasBefore) line.totalPriceBeforeAccum = before
  return { total: Math.max(total, 0), before, hasBefore }
}

/** Writes the accumulated totals into the lines. */
export const _accumulatePrices = (lines: readonly OrderLineG5[]): void => {
  lines.forEach(accumulateLine)
  for (const line of lines) {
    if (!line.options || line.options.noMainProduct || line.discount) continue
    const before = line.totalPriceBeforeAccum || 0
    const quantity = line.quantity ?? 1
    line.totalPriceAccum = (line.totalPriceAccum ?? 0) + before * (quantity - 1)
    line.totalPriceBeforeAccum = before * quantity
  }
}

export const findTotalCostForAddition = (subLines: readonly OrderLineG5[]) => {
  const priced = subLines.flatMap(({ price, quantity }) => (price && quantity ? [{ price, quantity }] : []))
  return {
    totalCostForAdditions: priced.reduce((sum, { price, quantity }) => sum + price * quantity, 0),
    sortedPricesWithQuantitiesForAdditions: priced.sort((a, b) => b.price - a.price),
  }
}

/** What the free units of a group are worth: the most expensive ones go first. */
const valueOfFreeUnits = (units: readonly { price: number; quantity: number }[], freeQuantity: number) => {
  let left = freeQuantity
  let value = 0
  for (const { price, quantity } of units) {
    const free = Math.min(quantity, left)
    value += free * price
    left -= free
  }
  return value
}

/** Rewrites the accumulated totals of lines with groups of which some units are free. */
export const _fixPricesForProductsWithFreeAdditions = (lines: readonly OrderLineG5[]): void => {
  for (const line of lines) {
    const groups = line.subLines.filter(({ options }) => options?.freeQuantity)
    if (!groups.length) continue
    const quantity = line.quantity ?? 1
    const own = (line.price ?? 0) * quantity || 0
    line.totalPriceAccum = own
    line.totalPriceBeforeAccum = own
    for (const group of groups) {
      const { totalCostForAdditions: cost, sortedPricesWithQuantitiesForAdditions: units } =
        findTotalCostForAddition(group.subLines)
      const paid = cost - valueOfFreeUnits(units, Number(group.options?.freeQuantity))
      group.totalPriceAccum = paid
      group.totalPriceBeforeAccum = cost
      line.totalPriceAccum += paid * quantity
      line.totalPriceBeforeAccum += cost * quantity
    }
  }
}
