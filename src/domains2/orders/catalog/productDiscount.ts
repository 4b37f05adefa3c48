import { isNumber } from '@/domains2/libraries/money'
import type { DiscountScopeValue, OrderLineG5, ProductDiscount } from '@/domains2/orders/types'

export const DISCOUNT_TYPE = Object.freeze({
  simpleDiscountFixedAmount: 'simpleDiscountFixedAmount',
  percentDiscount: 'percentDiscount',
  twoForOne: 'twoForOne',
  familyDiscount: 'familyDiscount',
  bulkDiscount: 'bulkDiscount',
} as const)

/** Whether a discount applies to menus, to other products, or to both. */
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

/** The unit price after the discount. A discount that would make it negative is ignored, except on a menu's parts. */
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
      // The price of a menu's part may be negative: it then reduces what the other parts cost.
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
