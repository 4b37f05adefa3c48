/*
 * Calculates product discounts in two places: as totals for order lines, and as changed copies of
 * stored receipt lines. Both go through the lines in order and count the selections of each root
 * product, since a two-for-one offer depends on which selection comes second. The receipt part
 * also carries a menu's fixed discount from its section to the products after it. Reordering the
 * lines can therefore change the result.
 */
import { getProductBaseAndDiscountPrice } from '@/domains2/libraries/Utils'
import { isNumber, readDecimal, toCents, withoutNoise } from '@/domains2/libraries/money'
import { DISCOUNT_TYPE, passesVoucherGate } from '@/domains2/orders/catalog/productDiscount'
import { OrderLineType, configModifierCents } from './OrderLine'
import type {
  NestedSelection,
  OrderLine,
  ProductCatalog,
  ProductDiscount,
  ReceiptLineG1,
} from '@/domains2/orders/types'

/** Discounts on single products: deals, two for one, and lower prices for larger quantities. */

/* ---------- On order lines ---------- */

export const centsWithoutDiscount = (
  lines: readonly OrderLine[],
  includeReturnableItems: boolean,
): number => {
  // Included lines are removed before the surcharges are added up, so their sub lines and options
  // don't count either.
  const counted = lines.filter((line) => !line.includedInMainPrice && line.type !== OrderLineType.Discount)
  // The sum starts with the surcharges of configuration lines at this level. A product at 50 with
  // quantity 2 and an option of 5 below it gives 10000 + 500 cents.
  return counted.reduce((cents, line) => {
    const own = toCents(line.price) * (line.quantity ?? 0)
    if (line.type === OrderLineType.ReturnableItem) return cents + (includeReturnableItems ? own : 0)
    // Nested returnable items count whatever the caller chose; the flag concerns only the lines
    // passed in directly.
    return cents + own + centsWithoutDiscount(line.subLines, true)
  }, configModifierCents(counted))
}

interface DiscountContext {
  catalog?: ProductCatalog | null
  vouchers: readonly string[]
}

/** Gift discounts only apply to prizes that the game has put into the basket. */
const passesGiftTest = (
  line: OrderLine,
  discount: ProductDiscount,
  { catalog }: DiscountContext,
): boolean => {
  // A discount without options does not apply, even if it has a value.
  if (!discount.options) return false
  const { giftDiscount } = discount.options
  // No gift setting means an ordinary discount, open to lines that the game did not add.
  if (giftDiscount === undefined || giftDiscount === null) return true
  // From here on the discount is tied to gifts. Without a catalog the prize can't be confirmed, so
  // the discount is refused.
  if (giftDiscount !== true || !catalog || !line.addedByGame || !line.rootProductId) return false
  return Boolean(catalog.getProduct(line.rootProductId, true).options?.isPrize?.fromGame)
}

const applicableDiscount = (line: OrderLine, context: DiscountContext): ProductDiscount | undefined => {
  const { discount } = line
  const applies =
    discount && passesVoucherGate(discount, context.vouchers) && passesGiftTest(line, discount, context)
  return applies ? discount : undefined
}

/** The price without paid choices. Some discounts are calculated from this price only. */
const basePriceOf = (line: OrderLine, total: number, { catalog }: DiscountContext): number => {
  // A total of 0 falls back to price times quantity.
  if (line.type === OrderLineType.Product) return total || (line.price ?? 0) * (line.quantity ?? 1)
  if (line.type !== OrderLineType.Aggregation) return 0
  // An aggregation made from a selection has no productId of its own, so its root product is
  // looked up instead.
  const product = catalog?.productMap[line.productId ?? line.rootProductId ?? '']
  if (catalog && product) {
    return getProductBaseAndDiscountPrice(product, catalog).basePrice * (line.quantity ?? 1)
  }
  // Without a catalog entry, the base price is read from the sub line that stands for the root
  // product itself. If there is none, the base is 0.
  const main = line.subLines.find(
    ({ type, productId, rootProductId }) => type === OrderLineType.Product && productId === rootProductId,
  )
  return main?.price === undefined || main.quantity === undefined ? 0 : main.price * (main.quantity || 1)
}

interface DiscountedEntry {
  line: OrderLine
  discount: ProductDiscount
  total: number
  /** How many selections of the product have come up since the last free one. */
  selectionsSoFar: number
  /**
   * A function, so that the catalog price is worked out only for the discounts that use it.
   */
  basePrice: () => number
}

/**
 * The value comes off each unit: a total of 200 for 2 units with a value of 15 becomes 170. If
 * products can be selected several times, it comes off once per line. A deduction larger than the
 * total is not made at all.
 */
const fixedAmountTotal = ({ line, discount, total }: DiscountedEntry): number => {
  if (!isNumber(discount.discountValue)) return total
  const quantity = line.options?.canHaveMultipleProductSelections ? 1 : Number(line.quantity)
  const reduced = 100 * total - quantity * discount.discountValue * 100
  return reduced >= 0 ? reduced / 100 : total
}

/**
 * The percentage is capped at 100, so the total can't fall below zero through it. With a total of
 * 120, a base price of 100 and 20 percent on the base only, 20 is deducted and 100 remains.
 */
const percentTotal = ({ discount, total, basePrice }: DiscountedEntry): number => {
  if (!isNumber(discount.discountValue)) return total
  const base = discount.options?.discountBasePriceOnly ? basePrice() : total
  return (100 * total - base * Math.min(100, discount.discountValue)) / 100
}

/** Every second selection is free; a line that holds all units at once costs half. */
const twoForOneTotal = ({ line, discount, total, selectionsSoFar, basePrice }: DiscountedEntry): number => {
  if (!line.options?.canHaveMultipleProductSelections) return total / 2
  if (selectionsSoFar !== 2) return total
  // A numeric discount value is the amount taken off the second selection; otherwise it is the
  // base price. Paid choices of an aggregation are still charged then: a total of 110 with a base
  // price of 100 leaves 10.
  const free = isNumber(discount.discountValue) ? discount.discountValue : basePrice()
  const reduced = 100 * total - 100 * free
  return reduced >= 0 ? reduced / 100 : total
}

/**
 * Compares the quantity of one line with the minimum. With a minimum of 10 and a new unit price of
 * 45, a quantity of 12 costs 540, while 9 keeps the old total.
 */
const bulkTotal = ({ line, discount, total }: DiscountedEntry): number => {
  if (line.options?.canHaveMultipleProductSelections) return total
  const minimum = readDecimal(discount.options?.minQuantityToApply)
  const unitPrice = readDecimal(discount.options?.newUnitPrice)
  const { quantity = 0 } = line
  return isNumber(unitPrice) && quantity >= minimum ? unitPrice * quantity : total
}

/**
 * Types without a case leave the total alone. An order-wide discount is a separate line in the
 * basket, not a lower total here.
 */
const discountedTotal = (entry: DiscountedEntry): number => {
  switch (entry.discount.discountType) {
    case DISCOUNT_TYPE.simpleDiscountFixedAmount:
      return fixedAmountTotal(entry)
    case DISCOUNT_TYPE.percentDiscount:
      return percentTotal(entry)
    case DISCOUNT_TYPE.twoForOne:
      return twoForOneTotal(entry)
    case DISCOUNT_TYPE.bulkDiscount:
      return bulkTotal(entry)
    default:
      return entry.total
  }
}

/**
 * Returns one total per line, in the same positions as the lines. Discounts are read from the
 * lines passed in, not from their sub lines.
 */
export const totalsPerLineG1 = (
  lines: readonly OrderLine[],
  includeReturnableItems: boolean,
  context: DiscountContext,
): number[] => {
  const selections = new Map<string | undefined, number>()
  return lines.map((line) => {
    const total = centsWithoutDiscount([line], includeReturnableItems) / 100
    // The current line is counted before its discount is calculated, so the second selection sees
    // 2.
    const selectionsSoFar =
      (selections.get(line.rootProductId) ?? 0) + (line.options?.canHaveMultipleProductSelections ? 1 : 0)
    selections.set(line.rootProductId, selectionsSoFar)

    const discount = applicableDiscount(line, context)
    if (!discount) return total
    // Starting again at 0 makes the count run 1, 2, 1, 2. Without this the fourth selection would
    // see 4 and not be free.
    if (discount.discountType === DISCOUNT_TYPE.twoForOne && selectionsSoFar === 2) {
      selections.set(line.rootProductId, 0)
    }
    const basePrice = () => basePriceOf(line, total, context)
    return withoutNoise(discountedTotal({ line, discount, total, selectionsSoFar, basePrice }))
  })
}

/** Two-for-one dishes are sold in pairs: the platform refuses an order that lacks the second unit of one. */
export function lacksSecondUnit(
  selections: readonly NestedSelection[],
  catalog: ProductCatalog,
  includeInactive = false,
): boolean {
  // Quantities are added up across selections, so two separate selections of one unit make a pair,
  // while three units leave one over.
  const units = new Map<string, number>()
  for (const { productId, quantity = 0 } of selections) {
    units.set(productId, (units.get(productId) ?? 0) + quantity)
  }
  return [...units].some(
    ([id, count]) =>
      count % 2 === 1 &&
      catalog.getProduct(id, includeInactive).discount?.discountType === DISCOUNT_TYPE.twoForOne,
  )
}

/* ---------- On receipt lines ---------- */

/** Applies the products' discounts to stored receipt lines. The result has the same lines in the same order. */
export function calculateDiscountsForReceiptLines(
  lines: readonly ReceiptLineG1[],
  vouchers: readonly string[] = [],
  halveTwoForOne = false,
): ReceiptLineG1[] {
  /** Selections so far, by root product: every second one of a two-for-one offer is free. */
  const counted = new Map<string | undefined, number>()
  /** What is left of a menu's fixed discount for the products inside it. */
  const remainders = new Map<string | undefined, number>()

  // A section must come before its products, because it stores the remainder that they use up.
  return lines.map((line) => {
    const { rootProductId, absoluteRootProductId: root } = line
    const allowsSeveral = !!line.options?.canHaveMultipleProductSelections
    if (allowsSeveral) counted.set(rootProductId, (counted.get(rootProductId) ?? 0) + 1)

    if (!isDiscountApplicable(line, vouchers)) {
      // A line without an applicable discount of its own can still use up its menu's discount.
      // With 50 to give and products at 30 and 40, the first drops to 0 and the second to 20.
      const remainder = remainders.get(root) ?? 0
      if (line.type !== 'Product' || remainder <= 0) return line
      const absorbed = Math.min(line.price ?? 0, remainder)
      remainders.set(root, remainder - absorbed)
      const price = withoutNoise((line.price ?? 0) - absorbed)
      return changed(line, { price, totalPrice: withoutNoise((line.quantity ?? 1) * price) })
    }
    // The assertion holds because isDiscountApplicable is false for a line without a discount.
    const { discountType, discountValue, options } = line.discount!
    const { price = 0, totalPrice = 0, quantity = 1 } = line

    switch (discountType) {
      case 'simpleDiscountFixedAmount': {
        // The section itself stays unchanged. Its value is stored under the absolute root product
        // and replaces any remainder left there by an earlier section, so the two don't add up.
        if (line.type === 'Section') {
          remainders.set(root, discountValue ?? 0)
          return line
        }
        // If the value exceeds the price, the old price is kept, as for order lines.
        const reduced = isNumber(discountValue) ? withoutNoise(price - discountValue) : price
        return line.type === 'Product' ? repriced(line, reduced < 0 ? price : reduced) : line
      }
      case 'percentDiscount':
        return line.type === 'Product' && isNumber(discountValue)
          ? repriced(line, withoutNoise((100 * price - price * discountValue) / 100))
          : line
      case 'bulkDiscount': {
        const minimum = readDecimal(options?.minQuantityToApply)
        const newUnitPrice = readDecimal(options?.newUnitPrice)
        return !allowsSeveral && quantity >= minimum && isNumber(newUnitPrice)
          ? repriced(line, newUnitPrice)
          : line
      }
      case 'twoForOne': {
        // The unit price is derived from the halved total: 2 units for 210 become 105 in total and
        // 52.50 each.
        if (!allowsSeveral)
          return changed(line, { totalPrice: totalPrice / 2, price: totalPrice / 2 / quantity })
        // In this mode each selection costs half, instead of every second one being free. It
        // returns before the count is used.
        if (halveTwoForOne) return changed(line, { price: price / 2, totalPrice: price / 2 })
        // The first selection passes unchanged. The second becomes free and resets the count, so
        // that the next one is a first again.
        if (counted.get(rootProductId) !== 2) return line
        counted.set(rootProductId, 0)
        return changed(line, { price: 0, totalPrice: 0 })
      }
      default:
        return line
    }
  })
}

/**
 * Makes a plain copy, so the stored line that was passed in keeps its values.
 */
const changed = (line: ReceiptLineG1, changes: Partial<ReceiptLineG1>): ReceiptLineG1 => ({
  ...line,
  ...changes,
})

/**
 * Keeps the earlier unit price and a total based on it, so both can be shown next to the new ones.
 */
const repriced = (line: ReceiptLineG1, price: number): ReceiptLineG1 => {
  const { price: oldPrice = 0, quantity = 1 } = line
  return changed(line, {
    price,
    oldPrice,
    totalPrice: withoutNoise(quantity * price),
    oldTotalPrice: withoutNoise(quantity * oldPrice),
  })
}

function isDiscountApplicable(
  { discount, addedByGame }: ReceiptLineG1,
  vouchers: readonly string[],
): boolean {
  if (!discount?.options) return false
  const { voucherPattern, options } = discount
  // A discount without voucher codes is open to everybody. Otherwise one exact match is enough.
  const hasVoucher = !voucherPattern?.length || voucherPattern.some((code) => vouchers.includes(code))
  // The loose comparison covers both null and undefined. For receipt lines the mark from the game
  // is enough; the catalog isn't asked, unlike for order lines.
  const isGiftRight = options.giftDiscount == null || (options.giftDiscount === true && !!addedByGame)
  return hasVoucher && isGiftRight
}
