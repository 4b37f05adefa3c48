/*
 * Sells products together at one price where a family discount allows it. The discounts are
 * gathered from the lines and applied from the highest priority down, each to the lines that the
 * one before left over. Lines with several units are first split into single units, so that units
 * of one line can go into different combinations; leftover units are merged again if no other
 * discount names their product. The work is done on copies, and the lines passed in keep their
 * prices.
 */
import { passesVoucherGate } from '@/domains2/orders/catalog/productDiscount'
import { applyFreeQuantitiesG5 } from './discounts'
import { vatOfGrossAmount } from './mapping'
import { accumulatePricesG5 } from './accumulate'
import { priorityOf } from '@/domains2/orders/pricing/priceRules'
import type { OrderLineG5, PriceRule, PricingContext, ProductDiscount } from '@/domains2/orders/types'

/** The family discounts of the products on the lines, in order of priority. */
export const collectFamilyDiscounts = (
  lines: readonly OrderLineG5[],
  firstGlobalRule: PriceRule | undefined,
  { options, excludedFamilyDiscountTypes }: Pick<PricingContext, 'options' | 'excludedFamilyDiscountTypes'>,
): ProductDiscount[] => {
  // There is one discount for each label. A later line with the same label replaces the earlier
  // discount, and discounts without a label share one entry.
  const byLabel = new Map<string | undefined, ProductDiscount>()
  // Without a global rule, -Infinity lets any priority through.
  const leastPriority = firstGlobalRule ? priorityOf(firstGlobalRule) : -Infinity
  const collect = ({ type, discount, subLines }: OrderLineG5): void => {
    const contributes =
      type === 'Product' &&
      discount?.discountType === 'familyDiscount' &&
      !excludedFamilyDiscountTypes.includes(discount.discountType) &&
      priorityOf(discount) >= leastPriority &&
      passesVoucherGate(discount, options.vouchers)
    // A product that contributes isn't searched further. Other lines pass the search on, which is
    // how products inside groups are found.
    if (contributes) byLabel.set(discount.options?.label, discount)
    else subLines.forEach(collect)
  }
  lines.forEach(collect)
  // The sort is stable, so discounts of equal priority keep the order in which their labels were
  // first seen.
  return [...byLabel.values()].sort((a, b) => priorityOf(b) - priorityOf(a))
}

/**
 * Lines are copied, but options and discounts are still shared with the original. Fields of a
 * copied line may be written, the objects they point to may not.
 */
const copyTree = (line: OrderLineG5): OrderLineG5 => ({ ...line, subLines: line.subLines.map(copyTree) })

/** The surcharges for choices that the combined price doesn't include. */
const surchargeOf = (member: OrderLineG5): number => {
  // Free units and totals are worked out on a copy, so that the member itself stays as it is for
  // the later steps.
  const priced = copyTree(member)
  applyFreeQuantitiesG5([priced])
  accumulatePricesG5([priced])
  let surcharge = 0
  for (const { type, totalPriceAccum, options } of priced.subLines) {
    // Only groups count here; answers and point-of-sale amounts are passed over. A group that
    // totals 15 with an included price of 10 adds 5.
    if (type !== 'Aggregation' || totalPriceAccum === undefined) continue
    surcharge += totalPriceAccum - Number(options?.includedInMenuPrice || 0)
  }
  return surcharge
}

const combine = (members: readonly OrderLineG5[], discount: ProductDiscount): OrderLineG5 => {
  const ownMembers = members.map(copyTree)
  accumulatePricesG5(ownMembers)
  const combinedPrice = Number(discount.options?.newCombinedPrice ?? 0)
  // With a combined price of 100 and one surcharge of 5, totalPrice is 100 and totalPriceAccum
  // 105. The original total is what the members would cost separately, before vouchers and free
  // units.
  return {
    name: ownMembers.map(({ name }) => name).join(' & '),
    type: 'CombinatorLine',
    options: {},
    subLines: ownMembers,
    productIds: ownMembers.map(({ productId }) => productId as string),
    quantity: 1,
    totalPrice: combinedPrice,
    totalPriceAccum: members.reduce((sum, member) => sum + surchargeOf(member), combinedPrice),
    originalTotalPriceAccum: ownMembers.reduce((sum, { totalPriceAccum }) => sum + (totalPriceAccum ?? 0), 0),
    generation: ownMembers[0]?.generation ?? 5,
  }
}

/**
 * The total is rebuilt from the unit price, so this has to run before free units are taken off, or
 * that reduction would be lost.
 */
const withQuantity = (line: OrderLineG5, quantity: number): OrderLineG5 => {
  const totalPrice = (line.price ?? 0) * quantity
  return { ...line, quantity, totalPrice, totalVat: vatOfGrossAmount(line.vatRatePerMille, totalPrice) }
}

const isSplit = ({ type, quantity = 1 }: OrderLineG5): boolean => type === 'Product' && quantity > 1

/** Splits a line into one line for each unit, each with its own sub-lines. */
const intoUnits = (line: OrderLineG5): OrderLineG5[] =>
  isSplit(line) ? Array.from({ length: line.quantity ?? 1 }, () => withQuantity(copyTree(line), 1)) : [line]

type Combination = [combined: OrderLineG5[], remaining: OrderLineG5[]]

const applyOneDiscount = (
  lines: readonly OrderLineG5[],
  discount: ProductDiscount,
  canBeMerged: (line: OrderLineG5) => boolean,
): Combination => {
  const isMatched = (line: OrderLineG5) =>
    line.type === 'Product' && Boolean(discount.productPattern?.includes(line.productId as string))
  const matched = lines.filter(isMatched)
  const size = Number(discount.options?.applyQuantity)
  // Only full sets are combined: 5 matched units and a size of 2 give 5 - 1 = 4 taken, so two
  // combinations and one unit left. A size that is missing or 0 takes none; with a step of 0 the
  // loop below would never end.
  const taken = size >= 1 ? matched.length - (matched.length % size) : 0

  const combined: OrderLineG5[] = []
  for (let start = 0; start < taken; start += size) {
    combined.push(combine(matched.slice(start, start + size), discount))
  }

  // Leftover matched lines move ahead of the others, so the order of the lines can change.
  const remaining: OrderLineG5[] = []
  for (const line of [...matched.slice(taken), ...lines.filter((other) => !isMatched(other))]) {
    // Only units of the same original line are merged: other items of the product may have other choices.
    const index = canBeMerged(line)
      ? remaining.findIndex(({ virtualId }) => virtualId === line.virtualId)
      : -1
    // An index of -1 reads undefined, and the line is then added as it is.
    const standing = remaining[index]
    if (standing) remaining[index] = withQuantity(standing, (standing.quantity ?? 1) + 1)
    else remaining.push(line)
  }
  return [combined, remaining]
}

/** Combines products of a family discount into lines with its price. Returns those lines and the remaining ones. */
export const applyCombinatorDiscounts = (
  lines: readonly OrderLineG5[],
  familyDiscounts: readonly ProductDiscount[],
): Combination => {
  // Units keep the virtualId of the line they come from. The ids must be noted before the split,
  // since afterwards no product line shows that it had several units.
  const splitIds = new Set(lines.filter(isSplit).map(({ virtualId }) => virtualId))
  const combined: OrderLineG5[] = []
  let remaining = lines.flatMap((line) => {
    // Sub-lines are handled before the line is copied for each unit, so products within a group
    // can combine there, and each unit gets the result.
    const subLines = line.subLines.length
      ? applyCombinatorDiscounts(line.subLines, familyDiscounts).flat()
      : line.subLines
    return intoUnits({ ...line, subLines })
  })
  for (const discount of familyDiscounts) {
    const isNamedByAnother = ({ productId }: OrderLineG5) =>
      familyDiscounts.some(
        (other) =>
          other.discountId !== discount.discountId && other.productPattern?.includes(productId as string),
      )
    // Units that another discount also names stay separate, because a merged line would count as a
    // single item for that discount.
    const canBeMerged = (line: OrderLineG5) => splitIds.has(line.virtualId) && !isNamedByAnother(line)
    const [newlyCombined, left] = applyOneDiscount(remaining, discount, canBeMerged)
    combined.push(...newlyCombined)
    remaining = left
  }
  return [combined, remaining]
}
