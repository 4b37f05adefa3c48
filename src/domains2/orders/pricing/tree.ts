import { withoutNoise } from '@/domains2/libraries/money'
import type { OrderLineG5 } from '@/domains2/orders/types'

/** From the last top-level line to the first; inside a line its sub-lines first to last, then the line itself. */
export const reduceOrderLinesBottomUp = <A>(
  lines: readonly OrderLineG5[],
  reducer: (accumulator: A, line: OrderLineG5, parent: OrderLineG5 | null) => A,
  initial: A,
  parent: OrderLineG5 | null = null,
): A => {
  const visit = (accumulator: A, line: OrderLineG5, above: OrderLineG5 | null): A => {
    let inner = accumulator
    for (const subLine of line.subLines) inner = visit(inner, subLine, line)
    return reducer(inner, line, above)
  }
  return lines.reduceRight((accumulator, line) => visit(accumulator, line, parent), initial)
}

const flatten = (lines: readonly OrderLineG5[], out: OrderLineG5[] = []): OrderLineG5[] => {
  for (const line of lines) {
    out.push(line)
    flatten(line.subLines, out)
  }
  return out
}

/** Visits each line before its sub-lines, in reverse order. */
export const reduceOrderLinesTopDown = <A>(
  lines: readonly OrderLineG5[],
  reducer: (accumulator: A, line: OrderLineG5) => A,
  initial: A,
): A => flatten(lines).reduceRight(reducer, initial)

const isOnlyPartlyDiscounted = ({ discountQuantity = 0, quantity = 1 }: OrderLineG5): boolean =>
  discountQuantity > 0 && quantity > discountQuantity

interface Sums {
  /** The sum of the sub-lines. */
  total: number
  /** The same before discounts, as the last priced sub-line left it. */
  before: number
  /** `before` of the line and of everything below it. */
  allBefore: number
}

/** All units of a product line with what belongs to them. */
const productTotal = (line: OrderLineG5, ofSubLines: number): number => {
  const { price, quantity = 1, totalPrice = 0 } = line
  return isOnlyPartlyDiscounted(line)
    ? totalPrice + ofSubLines * quantity
    : ((price || 0) + ofSubLines) * quantity
}

const sumSubLines = (parent: OrderLineG5): Sums => {
  const sums: Sums = { total: 0, before: 0, allBefore: 0 }
  if (parent.type === 'CombinatorLine') return sums
  for (const line of parent.subLines) {
    const own = sumSubLines(line)
    sums.allBefore += own.allBefore
    if (line.type !== 'Product') {
      const isCombined = line.type === 'CombinatorLine'
      sums.total += isCombined ? (line.totalPriceAccum ?? 0) : own.total
      sums.before = isCombined ? (line.totalPriceBeforeAccum ?? 0) : 0
    } else if (parent.options?.freeQuantity) {
      // The accumulated total already leaves out free units.
      sums.total = parent.totalPriceAccum ?? 0
    } else {
      sums.total += productTotal(line, own.total)
      sums.before = (line.totalPriceBeforeAccum ?? line.totalPrice ?? 0) * (line.quantity ?? 1)
    }
  }
  sums.allBefore += sums.before
  return sums
}

const topLevelTotal = (line: OrderLineG5, ofSubLines: number): number => {
  switch (line.type) {
    case 'Discount':
    case 'FreeMeal':
    case 'Delivery':
      return line.totalPrice ?? 0
    case 'CombinatorLine':
      return line.totalPriceAccum ?? 0
    case 'Product': {
      const total = withoutNoise(productTotal(line, ofSubLines))
      // A menu without its own price costs what its parts cost. A voucher that is worth more is ignored.
      return !line.price && total < 0 ? (line.totalPriceBeforeAccum ?? 0) : total
    }
    default:
      return ofSubLines
  }
}

/** What a basket of generation-4 or generation-5 lines costs. */
export const getOrderLinesTotal = (lines: readonly OrderLineG5[]): number => {
  let total = 0
  let before = 0
  for (const line of lines) {
    const sums = sumSubLines(line)
    before += sums.allBefore
    total += topLevelTotal(line, sums.total)
  }
  // Rounding errors must not give a free order a price.
  const charged = withoutNoise(total)
  return charged < 0 ? withoutNoise(before) : charged
}

/** In stored orders, the lines of the customer survey have their own type. */
export const retypeNpsLinesAsMeta = (lines: readonly OrderLineG5[]): OrderLineG5[] =>
  lines.map((line) => (line.type === 'Nps' ? { ...line, type: 'Meta' } : line))

export const orderLineTreeWalkers = Object.freeze({
  reduceOrderLinesBottomUp,
  reduceOrderLinesTopDown,
  getOrderLinesTotal,
  retypeNpsLinesAsMeta,
})
