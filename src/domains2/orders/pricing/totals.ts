/*
 * Turns a basket into prices with or without discounts, as one total or by line, and counts its
 * units. Selections are first mapped to order lines of the requested generation, while ready lines
 * go straight on. The arithmetic then depends on the generation detected from the lines
 * themselves, not on the one in the settings. The savings compare both kinds of total on the same
 * lines, so that nothing but the discounts makes the difference. No state is kept between calls.
 */
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail as types } from '@/domains2/libraries/assertions'
import { roundToCents, toCents, withoutNoise } from '@/domains2/libraries/money'
import { centsWithoutDiscount, totalsPerLineG1 } from './otherBrandsG1/discounts'
import { ObjectGenerations } from './generations'
import { OrderLineType } from './otherBrandsG1/OrderLine'
import { getOrderLinesTotal } from './tree'
import { mapToOrderLinesGen } from './orderLines'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type {
  AnyOrderLine,
  OrderLine,
  OrderLineG5,
  OrderLineMappingOptions,
  OrderTag,
  ProductSelection as Selection,
} from '@/domains2/orders/types'

type Lines = readonly AnyOrderLine[]
/**
 * Generations below 3 share the line shape of generation 1, and the check narrows the type
 * accordingly.
 */
const isG1 = (lines: Lines): lines is readonly OrderLine[] =>
  ObjectGenerations.detectObjectGeneration(lines) < 3

/**
 * Lines of later generations without a price from before the discount count with their current
 * total. The deposit setting only matters for the first generations.
 */
export const getTotalPriceWithoutDiscount = (lines: Lines, includeReturnableItems = false): number => {
  // The helper returns cents, the other branch full currency units.
  if (isG1(lines)) return centsWithoutDiscount(lines, includeReturnableItems) / 100
  return withoutNoise(
    (lines as readonly OrderLineG5[]).reduce(
      (sum, line) => sum + (line.totalPriceBeforeAccum ?? line.totalPriceAccum ?? 0),
      0,
    ),
  )
}

interface WithDiscountOptions {
  includeReturnableItems?: boolean
  vouchers?: readonly string[]
}

const sum = (amounts: readonly number[]): number =>
  withoutNoise(amounts.reduce((total, amount) => total + amount, 0))

/**
 * The overloads tie the return type to perLine: a list for true, a number for false or nothing,
 * and either one if the value is only known at run time.
 */
export function getTotalPriceWithDiscount(
  lines: Lines,
  catalog: ProductCatalog | null | undefined,
  options: WithDiscountOptions & { perLine: true },
): number[]
export function getTotalPriceWithDiscount(
  lines: Lines,
  catalog?: ProductCatalog | null,
  options?: WithDiscountOptions & { perLine?: false },
): number
export function getTotalPriceWithDiscount(
  lines: Lines,
  catalog?: ProductCatalog | null,
  options?: WithDiscountOptions & { perLine?: boolean },
): number | number[]
export function getTotalPriceWithDiscount(
  lines: Lines,
  catalog?: ProductCatalog | null,
  {
    includeReturnableItems = false,
    perLine = false,
    vouchers = [],
  }: WithDiscountOptions & { perLine?: boolean } = {},
): number | number[] {
  const generation = ObjectGenerations.detectObjectGeneration(lines)
  if (generation >= 4) return getOrderLinesTotal(lines as readonly OrderLineG5[])
  if (generation === 3) {
    // The empty array makes flatMap drop a missing or zero total, so undefined never gets into the
    // sum.
    const totals = (lines as readonly OrderLineG5[]).flatMap((line) => line.totalPriceAccum || [])
    return perLine ? totals : sum(totals)
  }
  const linesG1 = lines as readonly OrderLine[]
  const totals = totalsPerLineG1(linesG1, includeReturnableItems, { catalog, vouchers })
  if (perLine) return totals
  // Order discounts have 0 in the totals, so their price is added here. It is negative: 100 + 0 −
  // 25 = 75.
  const orderDiscounts = linesG1.map((line) => (line.type === OrderLineType.Discount ? (line.price ?? 0) : 0))
  return sum([...totals, ...orderDiscounts])
}

/* ---------- Totals of a basket of any generation ---------- */

export interface TotalPriceOptions {
  /** The first argument holds order lines, not selections. */
  isOrderLines?: boolean
  includeReturnableItems?: boolean
  options?: OrderLineMappingOptions
  /**
   * On by default; false gives the prices before discounts.
   */
  applyPriceRules?: boolean
  perLine?: boolean
  orderTags?: readonly OrderTag[] | null
  generation?: number
}
/**
 * Nothing checks at run time which of the two a basket is, so callers with order lines must set
 * isOrderLines.
 */
type Basket = readonly Selection[] | Lines

/**
 * Ready lines are returned before the checks, as they need neither a generation nor a catalog.
 */
const linesOf = (
  basket: Basket,
  catalog: ProductCatalog | null | undefined,
  {
    isOrderLines,
    includeReturnableItems = false,
    options = {},
    orderTags,
    generation,
  }: TotalPriceOptions & { generation: number },
): Lines => {
  if (isOrderLines) return basket as Lines
  types.number.orFail(generation, 'generation')
  if (!catalog) throw AppErrors.ProductCatalogInvalid()
  const toLines = mapToOrderLinesGen(generation)
  return toLines(catalog, basket as readonly Selection[], includeReturnableItems, options, orderTags ?? [])
}

export function getTotalPrice(
  basket: Basket,
  catalog: ProductCatalog | null | undefined,
  settings: TotalPriceOptions & { perLine: true },
): number[]
export function getTotalPrice(
  basket: Basket,
  catalog?: ProductCatalog | null,
  settings?: TotalPriceOptions & { perLine?: false },
): number
export function getTotalPrice(
  basket: Basket,
  catalog?: ProductCatalog | null,
  settings: TotalPriceOptions = {},
): number | number[] {
  // The generation is 1 by default here, but 0 in getTotalGlobalDiscount and getTotalPriceCents.
  const {
    generation = 1,
    includeReturnableItems = false,
    options = {},
    applyPriceRules = true,
    perLine,
  } = settings
  // The generation stands after the spread, so the default also replaces an undefined one in the
  // settings.
  const lines = linesOf(basket, catalog, { ...settings, generation })
  if (applyPriceRules) {
    const { vouchers } = options
    return getTotalPriceWithDiscount(lines, catalog, { vouchers, includeReturnableItems, perLine })
  }
  // Each line is wrapped in a list of its own to get its amount from the same function as the
  // total.
  return perLine
    ? lines.map((line) => getTotalPriceWithoutDiscount([line], includeReturnableItems))
    : getTotalPriceWithoutDiscount(lines, includeReturnableItems)
}

/** How much all discounts together save on a basket. */
export const getTotalGlobalDiscount = (
  basket: Basket,
  catalog?: ProductCatalog | null,
  settings: Omit<TotalPriceOptions, 'perLine' | 'applyPriceRules'> = {},
): number => {
  const { generation = 0, includeReturnableItems = false, options = {} } = settings
  const lines = linesOf(basket, catalog, { ...settings, generation })
  const { vouchers } = options
  const discounted = getTotalPriceWithDiscount(lines, catalog, { vouchers, includeReturnableItems })
  // Rounded only after subtracting: 0.25 − 0.125 = 0.125 becomes 0.13.
  return roundToCents(withoutNoise(getTotalPriceWithoutDiscount(lines, includeReturnableItems) - discounted))
}

/**
 * Settings may replace the generation, but perLine comes last and stays false, because toCents
 * needs a single number.
 */
export const getTotalPriceCents = (
  basket: Basket,
  catalog?: ProductCatalog | null,
  settings: Omit<TotalPriceOptions, 'perLine'> = {},
): number => toCents(getTotalPrice(basket, catalog, { generation: 0, ...settings, perLine: false }))

/* ---------- Quantities ---------- */

type CountedLine = { type?: string; quantity?: number; subLines?: readonly CountedLine[] }

/**
 * A Config line is skipped together with everything below it. Sub-lines are added, not multiplied
 * by their parent: 2 with a sub-line of 3 counts as 5.
 */
export const getTotalQuantityForOneOrderLine = (line: CountedLine): number =>
  line.type === OrderLineType.Config ? 0 : (line.quantity ?? 0) + getTotalQuantity(line.subLines)

/**
 * Calls itself through the function above, down to lines without sub-lines, which add 0.
 */
export const getTotalQuantity = (lines?: readonly CountedLine[] | null): number =>
  (lines ?? []).reduce((total, line) => total + getTotalQuantityForOneOrderLine(line), 0)
