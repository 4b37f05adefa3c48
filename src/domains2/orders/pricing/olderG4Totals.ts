/*
 * Works out totals on a tree of lines in three steps that are meant to run in the order they stand
 * in. The first copies the tree with the discounts applied. The second adds the totals up from the
 * leaves, and the third replaces them where a group has free units. The last two write into the
 * lines they are given.
 */
import { DiscountCalculator } from '@/domains2/orders/catalog/productDiscount'
import type { OrderLineG5 } from '@/domains2/orders/types'

/** Discounts and accumulations on a tree of lines, as the older pricing works them out. */

export const _applyDiscountsForOrderLines = (lines: readonly OrderLineG5[]): OrderLineG5[] =>
  lines.map((line) => ({
    ...line,
    ...DiscountCalculator.compute(line),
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
    // A subline without an amount before discounts counts with its total, so both sums cover the
    // same sublines. Sublines of 80 (before: 100) and 20 give a total of 100 and 120 before.
    before += received.hasBefore ? received.before : received.total
  }
  const hasBefore = line.subLines.length ? before !== total : before !== 0
  if (total > 0) line.totalPriceAccum = total
  if (hasBefore) line.totalPriceBeforeAccum = before
  // A negative total is passed on as zero, so it can't lower the parent's total.
  return { total: Math.max(total, 0), before, hasBefore }
}

/** Writes the accumulated totals into the lines. */
export const _accumulatePrices = (lines: readonly OrderLineG5[]): void => {
  lines.forEach(accumulateLine)
  for (const line of lines) {
    if (!line.options || line.options.noMainProduct || line.discount) continue
    const before = line.totalPriceBeforeAccum || 0
    const quantity = line.quantity ?? 1
    // The line's own total already covers its quantity, but the sublines were added once. For two
    // units at 50 with a subline of 10, the total is 110 and before is 10, so one more 10 makes
    // 120.
    line.totalPriceAccum = (line.totalPriceAccum ?? 0) + before * (quantity - 1)
    line.totalPriceBeforeAccum = before * quantity
  }
}

export const findTotalCostForAddition = (subLines: readonly OrderLineG5[]) => {
  // Builds a new array, so the sort below leaves the order of the sublines alone.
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
    // Once nothing is left, further units add zero. With one unit at 30, two at 20 and two free
    // units, the value is 30 + 20 = 50.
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
    // Starts again from the line's own price, because the groups are added anew below and would
    // otherwise count twice. Two units at 100 with a group that costs 70, of which 20 is paid,
    // come to 240, and 340 before.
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
