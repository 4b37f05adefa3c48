/*
 * Lowers the prices of order lines by product discounts, a redeemed voucher and free units. The
 * discount pass walks each tree from the choices up and writes new prices and VAT into the lines;
 * the free-unit pass runs later on the same trees and takes off what a group gives away. One count
 * of voucher uses is shared by a whole discount pass, so the order of the lines decides which of
 * them get the voucher. Free units may be taken off a tree once, since a second pass would
 * subtract them again.
 */
import {
  DiscountCalculator,
  discountedUnitPrice,
  isScopeAllowed,
  passesVoucherGate,
} from '@/domains2/orders/catalog/productDiscount'
import { vatOfGrossAmount } from './mapping'
import { hasMenuSizeLine } from './accumulate'
import { readVoucher } from '@/domains2/orders/pricing/orderTags'
import type {
  OrderLineG5,
  OrderLineMappingOptions,
  PricingContext,
  ProductDiscount,
  Voucher,
} from '@/domains2/orders/types'

/** A voucher and how many units it may still discount. The products' own discounts have no such limit. */
interface VoucherUse {
  voucher?: Voucher
  /**
   * 0 means that there is no limit. Without a voucher this is 1, and nothing lowers the count.
   */
  uses: number
  usesLeft: number
}

const canBeUsed = ({ uses, usesLeft }: VoucherUse): boolean => uses === 0 || usesLeft > 0

/** The discount that saves most on a line, of those that the redeemed voucher allows. */
export const pickBestApplicableDiscount = (
  applicable: readonly ProductDiscount[] | undefined,
  { vouchers }: Pick<OrderLineMappingOptions, 'vouchers'>,
  { price = 0, isPartOfMenu = false }: { price?: number; isPartOfMenu?: boolean },
  isMenu: boolean,
): ProductDiscount | undefined => {
  let best: ProductDiscount | undefined
  let bestPrice = price
  for (const discount of applicable ?? []) {
    // A discount with no voucherPattern is skipped, so it can't win here even if it would save
    // more.
    const isOpen = discount.voucherPattern?.length && passesVoucherGate(discount, vouchers)
    if (!isOpen || !isScopeAllowed(discount, isMenu)) continue
    const reduced = discountedUnitPrice(price, discount, isPartOfMenu)
    // The comparison is strict, so the first of equal discounts is kept and one that saves nothing
    // is never picked. At a price of 100, candidates that give 80, 75 and 75 end with the second.
    if (reduced < bestPrice) {
      best = discount
      bestPrice = reduced
    }
  }
  return best
}

/**
 * A sub-line without a productId adds nothing, and neither does anything under it.
 */
const totalWithProductsBelow = ({ totalPrice = 0, subLines }: OrderLineG5): number =>
  subLines.reduce((sum, line) => sum + (line.productId ? totalWithProductsBelow(line) : 0), totalPrice)

const voucherLine = ({
  code,
  voucherId,
  voucherName,
  usesPerTransaction,
  onlinePosProductId,
}: Voucher): OrderLineG5 => ({
  name: 'VOUCHER',
  type: 'Voucher',
  subLines: [],
  tags: [`Voucher.${code}.${voucherId}.${voucherName}`],
  generation: 5,
  values: [
    { type: 'Voucher', voucherId, voucherName, voucherCode: code, usesPerTransaction, onlinePosProductId },
  ],
})

/** Uses the voucher for up to `quantity` units. Returns how many it covers. */
const spendVoucher = (use: VoucherUse, quantity: number): number => {
  if (use.uses === 0) return quantity
  // With 3 uses left and 5 units, 3 are covered and the count falls to -2, which canBeUsed treats
  // like 0.
  const covered = Math.min(quantity, use.usesLeft)
  use.usesLeft -= quantity
  return covered
}

/** A line counts as part of a menu if the menu's size line comes before it. The size line precedes all choices. */
interface Place {
  isRoot: boolean
  isInMenu: boolean
}

const discountLine = (
  line: OrderLineG5,
  options: OrderLineMappingOptions,
  use: VoucherUse,
  { isRoot, isInMenu }: Place,
): void => {
  const { price, quantity } = line
  const isPartOfMenu = isInMenu && !isRoot
  const isOwnDiscountOpen =
    line.discount &&
    canBeUsed(use) &&
    isScopeAllowed(line.discount, isPartOfMenu) &&
    passesVoucherGate(line.discount, options.vouchers)
  let discount = isOwnDiscountOpen ? line.discount : undefined
  let discountQuantity = 0

  const below = { isRoot: false, isInMenu }
  // Sub-lines come first, so choices use up the voucher before the product that they belong to.
  for (const subLine of line.subLines) discountLine(subLine, options, use, below)

  // A voucher discount that lowers the price replaces the product's own discount; the two don't
  // add up. If there is none, an open own discount stays, with a discountQuantity of 0.
  const best =
    use.voucher && canBeUsed(use)
      ? pickBestApplicableDiscount(line.applicableDiscounts, options, { price, isPartOfMenu }, isInMenu)
      : undefined
  if (use.voucher && best) {
    discount = best
    discountQuantity = spendVoucher(use, quantity ?? 1)
    const isCovered =
      best.discountType === 'simpleDiscountFixedAmount' &&
      totalWithProductsBelow(line) >= (best.discountValue ?? 0)
    // Outside a menu, the voucher line is added only for a fixed amount that the total can bear:
    // with a discountValue of 50, a total of 60 gets the line and 40 doesn't. The total must be
    // read before the discount is written below.
    if (isInMenu || isCovered) line.subLines.push(voucherLine(use.voucher))
  }

  if (!discount) return
  Object.assign(
    line,
    DiscountCalculator.compute({ price, quantity, discount, discountQuantity, isMenu: isPartOfMenu }),
  )
  // The total has just changed, so the VAT inside it has to be worked out again.
  line.totalVat = vatOfGrossAmount(line.vatRatePerMille, line.totalPrice ?? 0)
}

/** Writes the products' own discounts and the voucher's into the lines. */
export const applyVouchersAndDiscounts = (
  lines: readonly OrderLineG5[],
  { options, orderTags }: Pick<PricingContext, 'options' | 'orderTags'>,
): void => {
  const voucher = readVoucher(orderTags)
  const uses = voucher?.usesPerTransaction ?? 1
  const use: VoucherUse = { voucher, uses, usesLeft: uses }
  for (const line of lines) {
    // The menu check is made once at the root, and its result is handed down to the whole tree.
    discountLine(line, options, use, { isRoot: true, isInMenu: hasMenuSizeLine(line) })
  }
}

const makeUnitsFree = (line: OrderLineG5, units: number): void => {
  const totalPrice = (line.totalPrice ?? 0) - units * (line.price ?? 0)
  // A line with nothing left to pay loses its totalPrice instead of holding 0.
  if (totalPrice) line.totalPrice = totalPrice
  else delete line.totalPrice
  if (line.totalVat) line.totalVat = vatOfGrossAmount(line.vatRatePerMille, totalPrice)
  line.tags2 = { freeQuantity: true }
}

/** Makes the cheapest units of each group free, as many as the group allows; reorders them cheapest first. */
export const applyFreeQuantitiesG5 = (lines: OrderLineG5[], freeQuantity = 0): void => {
  if (freeQuantity > 0) {
    lines.sort((a, b) => (a.price ?? 0) - (b.price ?? 0))
    // With 3 free units, a line of 2 units at 5 becomes free, and the next one, 4 units at 8,
    // drops from 32 to 24.
    let left = freeQuantity
    for (const line of lines) {
      if (left <= 0) break
      const units = Math.min(line.quantity ?? 1, left)
      makeUnitsFree(line, units)
      left -= units
    }
  }
  // The allowance sits on the parent: a line's freeQuantity frees units among its direct
  // sub-lines, not on the line itself.
  for (const line of lines) applyFreeQuantitiesG5(line.subLines, Number(line.options?.freeQuantity ?? 0))
}
