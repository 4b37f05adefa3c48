/*
 * Turns selections into a tree of generation 4 lines and prices it in passes. The tree is built
 * first, with configurations and groups below their product. Amounts charged on top then go into
 * the unit prices, and a membership discount may be appended as a line of its own. The last
 * passes, from olderG4Totals, apply the discounts per line and write accumulated totals. The
 * passes change lines in place or rely on fields set earlier, so their order matters.
 */
import { ORDER_DISCOUNT } from '@/domains2/libraries/lineNames'
import {
  _accumulatePrices,
  _applyDiscountsForOrderLines,
  _fixPricesForProductsWithFreeAdditions,
} from './olderG4Totals'
import { withoutNoise } from '@/domains2/libraries/money'
import {
  fallbackName,
  groupNameOf,
  lineOptionsOf,
  posInclRule,
  splitOptions,
  unitPriceOf,
} from './restaurantsG5/mapping'
import { reduceOrderLinesBottomUp } from './tree'
import { globalRulesOfShopAndDate } from './priceRules'
import { isFirstMeal, readOrderTag } from './orderTags'
import { readPricingClock } from './pricingClock'
import type { Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type {
  ConfigurationSelection,
  GroupSelection,
  NestedSelection,
  OrderLineG5,
  OrderLineOptionsG5,
  OrderTag,
  PriceRule,
  ProductConfiguration,
} from '@/domains2/orders/types'

const FREE_MEAL = 100

/**
 * A product without a price gets a total of 0 but keeps its price undefined, which discountBase
 * checks for root lines. A missing quantity counts as one in the total and stays undefined on the
 * line.
 */
const createProductLineG4 = (
  product: Product,
  rootProductId: string,
  quantity: number | undefined,
  depth: number,
): OrderLineG5 => {
  const price = unitPriceOf(product, depth)
  return {
    type: 'Product',
    productId: product.id,
    name: product.name || fallbackName('product', product.id),
    rootProductId,
    productSelectionId: '',
    quantity,
    price,
    totalPrice: price ? price * (quantity ?? 1) : 0,
    totalPriceAccum: 0,
    options: lineOptionsOf(product),
    unitType: product.unit,
    discount: product.discount ?? undefined,
    applicableDiscounts: product.applicableDiscounts,
    subLines: [],
    generation: 4,
  }
}

const createConfigLineG4 = (question: ProductConfiguration, answer: ConfigurationSelection): OrderLineG5 => ({
  type: 'Config',
  name: question.name || fallbackName('config', question.id),
  options: (question.options ?? undefined) as OrderLineOptionsG5 | undefined,
  ...splitOptions(question, answer),
  subLines: [],
  generation: 4,
})

const createGroupLineG4 = (product: Product, { groupId }: GroupSelection): OrderLineG5 => {
  const group = product.getGroup(groupId)
  return {
    type: 'Aggregation',
    name: groupNameOf(group),
    options: group.options ?? undefined,
    subLines: [],
    generation: 4,
  }
}

/**
 * Appends the line to the list it is given, so a nested product lands in the subLines of its
 * group. The root id is handed down unchanged, while the depth grows by one per level and goes
 * into the choice of the unit price.
 */
const mapSelectionToLinesG4 = (
  catalog: ProductCatalog,
  out: OrderLineG5[],
  selection: NestedSelection,
  depth: number,
  rootId: string,
): void => {
  const product = catalog.getProduct(selection.productId, true)
  const line = createProductLineG4(product, rootId, selection.quantity, depth)
  for (const answer of selection.configurations ?? []) {
    line.subLines.push(createConfigLineG4(product.getConfig(answer.configurationId), answer))
  }
  for (const chosen of selection.groups ?? []) {
    const group = createGroupLineG4(product, chosen)
    for (const entry of chosen.selectedProducts ?? []) {
      // A bare id becomes a selection without quantity, configurations or groups.
      const nested = typeof entry === 'string' ? { productId: entry } : entry
      mapSelectionToLinesG4(catalog, group.subLines, nested, depth + 1, rootId)
    }
    line.subLines.push(group)
  }
  out.push(line)
}

/** Adds the amounts that the tills charge on top, such as deposits, to the prices. Returns their sum. */
const includePosPrices = (lines: readonly OrderLineG5[]): number =>
  reduceOrderLinesBottomUp(
    lines,
    (sum, line, parent) => {
      const included = line.type === 'Product' ? Number(posInclRule(line)?.inclPrice ?? 0) : 0
      if (!included) return sum
      // Raises the unit price but leaves totalPrice as it was, so discountBase, which runs later,
      // still sums amounts without these extras. That is why their sum is returned separately. Two
      // units with 3 included raise the price by 3 and the sum by 6.
      line.price = (line.price ?? 0) + included
      return sum + included * (line.quantity ?? (parent ? 1 : 0))
    },
    0,
  )

const discountBase = (lines: readonly OrderLineG5[]): number =>
  reduceOrderLinesBottomUp(
    lines,
    (sum, { type, price, totalPrice }, parent) =>
      type === 'Product' && (parent || price !== undefined) ? sum + (totalPrice ?? 0) : sum,
    0,
  )

/**
 * Rules don't add up: a later one replaces the result only if its amount exceeds the total kept so
 * far. A first meal takes 100 off in full and applies the percentage to the rest. With a base of
 * 1000, a maximum of 500 and 0.1, the cap is 600 and the amount (600 - 100) x 0.1 + 100 = 150.
 */
const membershipDiscountLine = (
  rules: readonly PriceRule[],
  base: number,
  includedAmount: number,
  firstMeal: boolean,
): OrderLineG5[] => {
  const free = firstMeal ? FREE_MEAL : 0
  let total = 0
  let tags: string[] = []
  for (const { options } of rules) {
    const { label = '', discountMax = NaN, discountPct = 0 } = options ?? {}
    const cap = Math.min(base, discountMax + free)
    const amount = (cap - free) * discountPct + free
    // Written as a negation so that NaN is skipped too: a rule without discountMax makes the cap
    // and the amount NaN.
    if (!(amount > total)) continue
    // Keeps the discount within the price of the order. With a base of 60, a first meal at 0.1
    // gives 96, which is cut to 60 plus the included amounts.
    total = Math.min(amount, base + includedAmount)
    tags = [label, ...(cap === base ? [] : ['DiscountCapped']), ...(firstMeal ? ['FreeMeal'] : [])]
  }
  if (!total) return []
  return [
    {
      name: ORDER_DISCOUNT,
      type: 'Discount',
      subLines: [],
      tags,
      totalPrice: -withoutNoise(total),
      generation: 4,
    },
  ]
}

/** The older pricing of plain lines; no business model uses it by itself. */
export const mapToOrderLinesG4 = (
  catalog: ProductCatalog,
  selections: readonly NestedSelection[],
  orderTags: readonly OrderTag[] | null = [],
): OrderLineG5[] => {
  // The default covers only undefined; null is allowed as well and has to be replaced here.
  const tags = orderTags ?? []
  const membership = readOrderTag('Membership', tags)
  const membershipRules = membership
    ? globalRulesOfShopAndDate({ catalog, clock: readPricingClock() }).filter(({ options }) =>
        options?.label?.includes(membership),
      )
    : []

  const lines: OrderLineG5[] = []
  for (const selection of selections) mapSelectionToLinesG4(catalog, lines, selection, 0, selection.productId)
  const includedAmount = includePosPrices(lines)
  lines.push(
    ...membershipDiscountLine(membershipRules, discountBase(lines), includedAmount, isFirstMeal(tags)),
  )

  // This returns new lines, so the two steps below must work on the result. The free additions
  // come last because they overwrite accumulated totals.
  const discounted = _applyDiscountsForOrderLines(lines)
  _accumulatePrices(discounted)
  _fixPricesForProductsWithFreeAdditions(discounted)
  return discounted
}
