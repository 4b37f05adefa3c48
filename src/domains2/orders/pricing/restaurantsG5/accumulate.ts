import { isMenuSize } from '@/domains2/libraries/lineNames'
import { withoutNoise } from '@/domains2/libraries/money'
import type { OrderLineG5 } from '@/domains2/orders/types'

const isFinite = (value: number | undefined): value is number => Number.isFinite(value)

export const hasMenuSizeLine = (line: Pick<OrderLineG5, 'subLines'>): boolean =>
  line.subLines.some(isMenuSize)

/** Lines of products sold together are skipped: `family.ts` has set their totals already. */
const accumulateLine = (line: OrderLineG5, isRoot: boolean): void => {
  if (line.type === 'CombinatorLine') return
  let ofSubLines = 0
  let beforeOfSubLines = 0
  let hasTotal = false
  let hasBefore = line.totalPriceBefore !== undefined
  for (const subLine of line.subLines) {
    accumulateLine(subLine, false)
    const { totalPriceAccum, totalPriceBeforeAccum } = subLine
    if (isFinite(totalPriceAccum)) {
      ofSubLines += totalPriceAccum
      hasTotal = true
    }
    if (isFinite(totalPriceBeforeAccum)) hasBefore = true
    beforeOfSubLines += totalPriceBeforeAccum ?? totalPriceAccum ?? 0
  }

  const quantity = line.quantity ?? 1
  const own = line.type === 'Product' || line.type === 'Discount' ? line.totalPrice : undefined
  if (hasTotal || isFinite(own)) line.totalPriceAccum = quantity * ofSubLines + (own ?? 0)
  if (hasBefore) {
    line.totalPriceBeforeAccum =
      quantity * beforeOfSubLines + (line.totalPriceBefore ?? (line.totalPrice || 0))
  }
  // A voucher that is worth more than the whole menu is ignored.
  if (isRoot && withoutNoise(line.totalPriceAccum ?? 0) < 0 && hasMenuSizeLine(line)) {
    line.totalPriceAccum = line.totalPriceBeforeAccum
  }
}

/** Sets on each line the total of the line and everything below it. */
export const accumulatePricesG5 = (lines: readonly OrderLineG5[]): void => {
  for (const line of lines) accumulateLine(line, true)
}

/** Sets on each line with a quantity the product of its ancestors' quantities. */
export const setAggregatedQuantities = (lines: readonly OrderLineG5[], ofAncestors = 1): void => {
  for (const line of lines) {
    if (line.quantity !== undefined) line.aggregatedQuantity = ofAncestors
    setAggregatedQuantities(line.subLines, ofAncestors * (line.quantity ?? 1))
  }
}
