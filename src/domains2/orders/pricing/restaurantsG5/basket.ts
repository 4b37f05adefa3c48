/*
 * Turns nested selections into a priced list of order lines. Each selection becomes a tree of
 * lines built from the catalog, then family and order discounts compete by priority, and vouchers,
 * free quantities, meta lines and accumulated totals follow. Later steps write into the line
 * objects they receive, so they see the prices that earlier steps left and their order matters.
 * One context object, built for each call, carries the catalog, options, tags and clock through
 * the steps. Between calls, only the excluded product types are kept, for each catalog.
 */
import { tenantDataProvider } from '@/config/tenants'
import { ApmSpanType, apmDecorator } from '@/services/monitoring'
import { applyFreeQuantitiesG5, applyVouchersAndDiscounts } from './discounts'
import { applyCombinatorDiscounts, collectFamilyDiscounts } from './family'
import { computeGlobalDiscountLines } from './wholeOrder'
import { mapSelectionToLinesG5, withPosInclPrices } from './mapping'
import { accumulatePricesG5, setAggregatedQuantities } from './accumulate'
import {
  globalRulesOfShopAndDate,
  keepMetRules,
  openRules,
  priorityOf,
} from '@/domains2/orders/pricing/priceRules'
import { readOrderTag } from '@/domains2/orders/pricing/orderTags'
import { readPricingClock } from '@/domains2/orders/pricing/pricingClock'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type {
  NestedSelection,
  OrderLineG5,
  OrderLineMappingOptions,
  OrderLineValue,
  OrderTag,
  PriceRule,
  PricingContext,
} from '@/domains2/orders/types'

export { priceRulePredicates } from '@/domains2/orders/pricing/priceRules'

/**
 * Weak keys let an entry go together with its catalog once nothing else refers to that catalog.
 */
const excludedTypes = new WeakMap<ProductCatalog, readonly string[]>()

/** Cached for each catalog. The tenant is read from the first product. */
const excludedDiscountProductTypes = (catalog: ProductCatalog): readonly string[] => {
  let names = excludedTypes.get(catalog)
  if (!names) {
    const tenantId = catalog.products[0]?.tenantId
    const tenant = tenantId === undefined ? undefined : tenantDataProvider(tenantId).getTenantData()
    // An empty catalog has no tenant and gets an empty list. That list is cached too: an empty
    // array is truthy, so the next call counts it as found.
    names = tenant?.excludedDiscountProductTypes ?? []
    excludedTypes.set(catalog, names)
  }
  return names
}

const metaLine = (name: string, value: OrderLineValue): OrderLineG5 => ({
  name,
  type: 'Meta',
  subLines: [],
  tags: [],
  generation: 5,
  values: [value],
})

/** Lines that carry data to the kitchen and the point of sale, and the delivery fee. */
const metaLines = ({ options, orderTags }: PricingContext): OrderLineG5[] => {
  // These two lines are in each basket. A missing table number, or 0, becomes -1.
  const lines = [
    metaLine('NPS', { type: 'Nps', npsHash: readOrderTag('Nps', orderTags) }),
    metaLine('TABLE_SERVING', { type: 'TableServing', tableNumber: options.tableNumber || -1 }),
  ]
  // The fee joins the basket after the order discount was computed, so it isn't part of the
  // discount base.
  const deliveryPrice = readOrderTag('Delivery', orderTags)
  if (deliveryPrice) {
    lines.push({
      name: 'Delivery',
      type: 'Delivery',
      subLines: [],
      tags: ['Delivery'],
      generation: 5,
      totalPrice: Number(deliveryPrice),
    })
  }
  // -1 stands for a missing number. The line needs both numbers, so a booth number without an
  // onlinePosId adds nothing.
  const onlinePosId = Number(options.driveInBoothNumberConfig?.onlinePosId ?? -1)
  const boothNumber = Number(options.driveInBoothNumberConfig?.boothNumber ?? -1)
  if (onlinePosId !== -1 && boothNumber !== -1) {
    lines.push(metaLine('DRIVE_IN_DETAILS', { type: 'DriveInDetails', onlinePosId, boothNumber }))
  }
  return lines
}

interface PricedLines {
  lines: OrderLineG5[]
  /** The lines that the order discount is calculated from. */
  discountBase: OrderLineG5[]
}

/** Products sold at a family price don't count for the order discount. The discount with the higher priority wins. */
const chooseFamilyOrGlobalDiscount = (
  lines: OrderLineG5[],
  rules: readonly PriceRule[],
  keptRules: readonly PriceRule[],
  context: PricingContext,
): PricedLines => {
  const familyDiscounts = collectFamilyDiscounts(lines, rules[0], context)
  // On equal priority the order discount wins: 5 against 5 takes this branch, 5 against 6 goes on
  // to the family lines. Without family discounts, both ways give the same lines and the same
  // base.
  if (keptRules.length && priorityOf(keptRules[0]) >= priorityOf(familyDiscounts[0])) {
    applyVouchersAndDiscounts(lines, context)
    return { lines, discountBase: lines }
  }
  const [combined, remaining] = familyDiscounts.length
    ? applyCombinatorDiscounts(lines, familyDiscounts)
    : [[], lines]
  // Both calls start with all uses of the voucher.
  applyVouchersAndDiscounts(combined, context)
  applyVouchersAndDiscounts(remaining, context)
  return { lines: [...combined, ...remaining], discountBase: remaining }
}

/** The steps of pricing, in their order. */
const priceBasket = (selections: readonly NestedSelection[], context: PricingContext): OrderLineG5[] => {
  const rules = openRules(globalRulesOfShopAndDate(context), context)
  const keptRules = keepMetRules(rules, context)

  const mapped = selections.flatMap((selection) => mapSelectionToLinesG5(selection, context.catalog))
  // The amounts must be in the trees before family discounts split lines into units, so that each
  // unit's copy carries its own.
  const selected = context.skipPosInclPrice ? mapped : withPosInclPrices(mapped)
  const { lines, discountBase } = chooseFamilyOrGlobalDiscount(selected, rules, keptRules, context)
  // This must come after the family discounts. They take free units off copies to find surcharges,
  // and units that were already free would be subtracted twice.
  applyFreeQuantitiesG5(lines)
  // The base shares its line objects with `lines`, so free units are already taken off here.
  const discountLines = computeGlobalDiscountLines(discountBase, keptRules, context)

  const basket = [...lines, ...metaLines(context), ...discountLines]
  // Accumulating waits until the list is complete, so that meta, delivery and discount lines go
  // through it as well.
  accumulatePricesG5(basket)
  setAggregatedQuantities(basket)
  return basket
}

/** Prices a basket of business model `bm100`: a tree of lines for each item, then meta and discount lines. */
export const OrderLineMappingsG5 = apmDecorator(
  (
    catalog: ProductCatalog,
    selections: readonly NestedSelection[],
    options: OrderLineMappingOptions = {},
    orderTags: readonly OrderTag[] | null = [],
    skipPosInclPrice: boolean = false,
    excludedFamilyDiscountTypes: readonly string[] = [],
  ): OrderLineG5[] =>
    priceBasket(selections, {
      catalog,
      options,
      orderTags: orderTags ?? [],
      skipPosInclPrice,
      excludedFamilyDiscountTypes,
      excludedDiscountProductTypes: excludedDiscountProductTypes(catalog),
      clock: readPricingClock(),
    }),
  { apmLabel: 'OrderLineMappingsG5', apmType: ApmSpanType.PURE_FUNCTION },
)
