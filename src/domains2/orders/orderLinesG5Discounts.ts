import { DiscountCalculator, discountedUnitPrice, isScopeAllowed, passesVoucherGate } from './discountsPerLine'
import { vatOfGrossAmount } from './orderLinesG5Mapping'
import { hasMenuSizeLine } from './orderLinesG5Totals'
import { readVoucher } from './priceRules'
import type { OrderLineG5, OrderLineMappingOptions, OrderTag, ProductDiscount, Voucher } from './types'

/** A voucher and how many units it may still discount; without one, own discounts are never used up. */
interface VoucherUse {
  voucher?: Voucher
  uses: number
  usesLeft: number
}

const canBeUsed = ({ uses, usesLeft }: VoucherUse): boolean => uses === 0 || usesLeft > 0

/** Of the discounts that a redeemed voucher opens for a line, the one that saves most; none when none saves. */
export const pickBestApplicableDiscount = (
  applicable: readonly ProductDiscount[] | undefined,
  { vouchers }: Pick<OrderLineMappingOptions, 'vouchers'>,
  { price = 0, isPartOfMenu = false }: { price?: number; isPartOfMenu?: boolean },
  isMenu: boolean,
): ProductDiscount | undefined => {
  let best: ProductDiscount | undefined
  let bestPrice = price
  for (const discount of applicable ?? []) {
    const isOpen = discount.voucherPattern?.length && passesVoucherGate(discount, vouchers)
    if (!isOpen || !isScopeAllowed(discount, isMenu)) continue
    const reduced = discountedUnitPrice(price, discount, isPartOfMenu)
    if (reduced < bestPrice) {
      best = discount
      bestPrice = reduced
    }
  }
  return best
}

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

/** Takes units of the line off the voucher; the result is how many of them it covers. */
const spendVoucher = (use: VoucherUse, quantity: number): number => {
  if (use.uses === 0) return quantity
  const covered = Math.min(quantity, use.usesLeft)
  use.usesLeft -= quantity
  return covered
}

const discountLine = (
  line: OrderLineG5,
  options: OrderLineMappingOptions,
  use: VoucherUse,
  rootCopy?: OrderLineG5,
): OrderLineG5 => {
  const copy: OrderLineG5 = { ...line, subLines: [] }
  const root = rootCopy ?? copy
  // Known once the size has been copied, which stands before all choices of a menu.
  const isPartOfMenu = hasMenuSizeLine(root)
  const { price, quantity } = line
  const isOwnDiscountOpen =
    line.discount &&
    canBeUsed(use) &&
    isScopeAllowed(line.discount, isPartOfMenu) &&
    passesVoucherGate(line.discount, options.vouchers)
  let discount = isOwnDiscountOpen ? line.discount : undefined
  let discountQuantity = 0

  for (const subLine of line.subLines) copy.subLines.push(discountLine(subLine, options, use, root))

  if (use.voucher && canBeUsed(use)) {
    const isMenu = hasMenuSizeLine(root)
    const best = pickBestApplicableDiscount(
      line.applicableDiscounts,
      options,
      { price, isPartOfMenu },
      isMenu,
    )
    if (best) {
      discount = best
      discountQuantity = spendVoucher(use, quantity ?? 1)
      const isCovered =
        best.discountType === 'simpleDiscountFixedAmount' &&
        totalWithProductsBelow(copy) >= (best.discountValue ?? 0)
      if (isMenu || isCovered) copy.subLines.push(voucherLine(use.voucher))
    }
  }

  if (line.type !== 'Product') return copy
  Object.assign(
    copy,
    DiscountCalculator.compute({ price, quantity, discount, discountQuantity, isMenu: isPartOfMenu }),
  )
  if (copy.totalPrice !== line.totalPrice)
    copy.totalVat = vatOfGrossAmount(line.vatRatePerMille, copy.totalPrice ?? 0)
  return copy
}

/** New lines with the products' own discounts and the voucher's. */
export const applyVouchersAndDiscounts = (
  lines: readonly OrderLineG5[],
  options: OrderLineMappingOptions,
  orderTags: readonly OrderTag[],
): OrderLineG5[] => {
  const voucher = readVoucher(orderTags)
  const uses = voucher?.usesPerTransaction ?? 1
  const use: VoucherUse = { voucher, uses, usesLeft: uses }
  return lines.map((line) => discountLine(line, options, use))
}

const makeUnitsFree = (line: OrderLineG5, units: number): void => {
  const totalPrice = (line.totalPrice ?? 0) - units * (line.price ?? 0)
  if (totalPrice) line.totalPrice = totalPrice
  else delete line.totalPrice
  if (line.totalVat) line.totalVat = vatOfGrossAmount(line.vatRatePerMille, totalPrice)
  line.tags2 = { freeQuantity: true }
}

/** Makes the cheapest units of each group free, as many as the group allows; reorders them cheapest first. */
export const applyFreeQuantitiesG5 = (lines: OrderLineG5[], freeQuantity = 0): void => {
  if (freeQuantity > 0) {
    lines.sort((a, b) => (a.price ?? 0) - (b.price ?? 0))
    let left = freeQuantity
    for (const line of lines) {
      if (left <= 0) break
      const units = Math.min(line.quantity ?? 1, left)
      makeUnitsFree(line, units)
      left -= units
    }
  }
  for (const line of lines) applyFreeQuantitiesG5(line.subLines, Number(line.options?.freeQuantity ?? 0))
}
