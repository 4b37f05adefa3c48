import { formatPrice } from '@/domains2/libraries/Utils'
import { isNumber, readDecimal, withoutNoise } from '@/domains2/libraries/money'
import { OrderLine } from '@/domains2/orders/pricing/otherBrandsG1/OrderLine'
import type { OrderLineFields, ReceiptLineG1 } from '@/domains2/orders/types'

/** One line for everything that is sold by itself; the choices of a product stand in its description. */
export function mapToReceiptLinesG1(lines: readonly (OrderLine | OrderLineFields)[]): ReceiptLineG1[] {
  return lines.flatMap((top, orderIndex) => {
    const shown: ReceiptLineG1[] = []
    const visit = (line: OrderLine | OrderLineFields, isInAggregation: boolean, groupStart: boolean) => {
      if (line.type === 'Config' || line.type === 'Discount') return
      const subLines = line.subLines ?? []
      const isAggregation = line.type === 'Aggregation'
      const isChoiceOfProduct = isAggregation && !isInAggregation
      const isHidden =
        isChoiceOfProduct ||
        (isAggregation && line.name === subLines[0]?.name) ||
        (line.type === 'Product' && line.includedInMainPrice)
      if (!isHidden) {
        const orderLine = line instanceof OrderLine ? line : new OrderLine(line)
        shown.push(
          orderLine.getReceiptLine({ groupStart, orderIndex, absoluteRootProductId: top.rootProductId }),
        )
      }
      if (isChoiceOfProduct) return
      for (const subLine of subLines) visit(subLine, isAggregation, groupStart && !!isHidden)
    }
    visit(top, true, true)
    return shown
  })
}

/** Stored receipt lines with the discounts of their products taken off, in order and one for one. */
export function calculateDiscountsForReceiptLines(
  lines: readonly ReceiptLineG1[],
  vouchers: readonly string[] = [],
  halveTwoForOne = false,
): ReceiptLineG1[] {
  /** Selections so far, by root product: every second one of a two-for-one offer is free. */
  const counted = new Map<string | undefined, number>()
  /** What is left of a menu's fixed discount for the products inside it. */
  const remainders = new Map<string | undefined, number>()

  return lines.map((line) => {
    const { rootProductId, absoluteRootProductId: root } = line
    const allowsSeveral = !!line.options?.canHaveMultipleProductSelections
    if (allowsSeveral) counted.set(rootProductId, (counted.get(rootProductId) ?? 0) + 1)

    if (!isDiscountApplicable(line, vouchers)) {
      const remainder = remainders.get(root) ?? 0
      if (line.type !== 'Product' || remainder <= 0) return line
      const absorbed = Math.min(line.price ?? 0, remainder)
      remainders.set(root, remainder - absorbed)
      const price = withoutNoise((line.price ?? 0) - absorbed)
      return changed(line, { price, totalPrice: withoutNoise((line.quantity ?? 1) * price) })
    }
    const { discountType, discountValue, options } = line.discount!
    const { price = 0, totalPrice = 0, quantity = 1 } = line

    switch (discountType) {
      case 'simpleDiscountFixedAmount': {
        if (line.type === 'Section') {
          remainders.set(root, discountValue ?? 0)
          return line
        }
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
        if (!allowsSeveral)
          return changed(line, { totalPrice: totalPrice / 2, price: totalPrice / 2 / quantity })
        if (halveTwoForOne) return changed(line, { price: price / 2, totalPrice: price / 2 })
        if (counted.get(rootProductId) !== 2) return line
        counted.set(rootProductId, 0)
        return changed(line, { price: 0, totalPrice: 0 })
      }
      default:
        return line
    }
  })
}

const changed = (line: ReceiptLineG1, changes: Partial<ReceiptLineG1>): ReceiptLineG1 => ({
  ...line,
  ...changes,
})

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
  const hasVoucher = !voucherPattern?.length || voucherPattern.some((code) => vouchers.includes(code))
  const isGiftRight = options.giftDiscount == null || (options.giftDiscount === true && !!addedByGame)
  return hasVoucher && isGiftRight
}

const NAME_COLUMN = 5
const AMOUNT_COLUMN = 55
const blanks = (count: number) => ' '.repeat(Math.max(0, Math.min(count, 45)))

/** The receipt as text of fixed width. */
export function printReceipt(lines: readonly ReceiptLineG1[]): string {
  const indent = blanks(NAME_COLUMN)
  const printed = lines.map((line) => {
    const { type, name = '', price, totalPrice, unitType, quantity, description } = line
    if (type === 'Section') return `${indent}${name}\n`
    if (price === undefined || totalPrice === undefined || unitType === undefined) return ''
    const amount = String(quantity ?? '')
    const unitPrice = `${indent}á ${formatPrice(price)} pr. ${unitType}`
    const details = (description || []).map(({ depth, text }) => `\n${indent}${blanks(2 * depth)}${text}`)
    return [
      `${amount}${blanks(NAME_COLUMN - amount.length)}${name}\n`,
      `${unitPrice}${blanks(AMOUNT_COLUMN - unitPrice.length)}${formatPrice(totalPrice)}\n`,
      ...(details.length ? [...details, '\n\n'] : []),
    ].join('')
  })
  const total = withoutNoise(lines.reduce((sum, line) => sum + (line.totalPrice ?? 0), 0))
  return `${printed.join('')}${indent}i alt${blanks(45)}${formatPrice(total)}\n`
}
