import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail as types } from '@/domains2/libraries/assertions'
import { getProductBaseAndDiscountPrice } from '@/domains2/libraries/Utils'
import { DISCOUNT_TYPE, passesVoucherGate } from './discountsPerLine'
import { isNumber, readDecimal, roundToCents, toCents, withoutNoise } from '@/domains2/libraries/money'
import { ObjectGenerations, OrderLineType, configModifierCents } from './otherBrandsG1/OrderLine'
import { getOrderLinesTotal } from './tree'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { chosenIn } from '@/domains2/orders/selection/quantity'
import type {
  AnyOrderLine,
  NestedSelection,
  OrderLine,
  OrderLineG5,
  OrderLineMappingOptions,
  OrderTag,
  ProductDiscount,
  ProductSelection as Selection,
} from '@/domains2/orders/types'

export { getTotalProductSelectionsQuantity } from '@/domains2/orders/selection/quantity'
export {
  DiscountCalculator,
  DiscountScope,
  _accumulatePrices,
  _applyDiscountsForOrderLines,
  _fixPricesForProductsWithFreeAdditions,
  findTotalCostForAddition,
} from './discountsPerLine'

type Lines = readonly AnyOrderLine[]
const isG1 = (lines: Lines): lines is readonly OrderLine[] =>
  ObjectGenerations.detectObjectGeneration(lines) < 3

/* ---------- Totals of generation 1: summed in whole cents ---------- */

const centsWithoutDiscount = (lines: readonly OrderLine[], includeReturnableItems: boolean): number => {
  const counted = lines.filter((line) => !line.includedInMainPrice && line.type !== OrderLineType.Discount)
  return counted.reduce((cents, line) => {
    const own = toCents(line.price) * (line.quantity ?? 0)
    if (line.type === OrderLineType.ReturnableItem) return cents + (includeReturnableItems ? own : 0)
    return cents + own + centsWithoutDiscount(line.subLines, true)
  }, configModifierCents(counted))
}

export const getTotalPriceWithoutDiscount = (lines: Lines, includeReturnableItems = false): number => {
  if (isG1(lines)) return centsWithoutDiscount(lines, includeReturnableItems) / 100
  return withoutNoise(
    (lines as readonly OrderLineG5[]).reduce(
      (sum, line) => sum + (line.totalPriceBeforeAccum ?? line.totalPriceAccum ?? 0),
      0,
    ),
  )
}

interface DiscountContext {
  catalog?: ProductCatalog | null
  vouchers: readonly string[]
}

/** A gift discount counts only for a prize that the game itself put into the basket. */
const passesGiftTest = (
  line: OrderLine,
  discount: ProductDiscount,
  { catalog }: DiscountContext,
): boolean => {
  if (!discount.options) return false
  const { giftDiscount } = discount.options
  if (giftDiscount === undefined || giftDiscount === null) return true
  if (giftDiscount !== true || !catalog || !line.addedByGame || !line.rootProductId) return false
  return Boolean(catalog.getProduct(line.rootProductId, true).options?.isPrize?.fromGame)
}

const applicableDiscount = (line: OrderLine, context: DiscountContext): ProductDiscount | undefined => {
  const { discount } = line
  const applies =
    discount && passesVoucherGate(discount, context.vouchers) && passesGiftTest(line, discount, context)
  return applies ? discount : undefined
}

/** The price without paid choices, which some discounts are taken from alone. */
const basePriceOf = (line: OrderLine, total: number, { catalog }: DiscountContext): number => {
  if (line.type === OrderLineType.Product) return total || (line.price ?? 0) * (line.quantity ?? 1)
  if (line.type !== OrderLineType.Aggregation) return 0
  const product = catalog?.productMap[line.productId ?? line.rootProductId ?? '']
  if (catalog && product) {
    return getProductBaseAndDiscountPrice(product, catalog).basePrice * (line.quantity ?? 1)
  }
  const main = line.subLines.find(
    ({ type, productId, rootProductId }) => type === OrderLineType.Product && productId === rootProductId,
  )
  return main?.price === undefined || main.quantity === undefined ? 0 : main.price * (main.quantity || 1)
}

interface DiscountedEntry {
  line: OrderLine
  discount: ProductDiscount
  total: number
  /** How many selections of the product have come up since the last free one. */
  selectionsSoFar: number
  basePrice: () => number
}

const fixedAmountTotal = ({ line, discount, total }: DiscountedEntry): number => {
  if (!isNumber(discount.discountValue)) return total
  const quantity = line.options?.canHaveMultipleProductSelections ? 1 : Number(line.quantity)
  const reduced = 100 * total - quantity * discount.discountValue * 100
  return reduced >= 0 ? reduced / 100 : total
}

const percentTotal = ({ discount, total, basePrice }: DiscountedEntry): number => {
  if (!isNumber(discount.discountValue)) return total
  const base = discount.options?.discountBasePriceOnly ? basePrice() : total
  return (100 * total - base * Math.min(100, discount.discountValue)) / 100
}

/** Every second selection is free; a line that holds all units at once costs half. */
const twoForOneTotal = ({ line, discount, total, selectionsSoFar, basePrice }: DiscountedEntry): number => {
  if (!line.options?.canHaveMultipleProductSelections) return total / 2
  if (selectionsSoFar !== 2) return total
  const free = isNumber(discount.discountValue) ? discount.discountValue : basePrice()
  const reduced = 100 * total - 100 * free
  return reduced >= 0 ? reduced / 100 : total
}

const bulkTotal = ({ line, discount, total }: DiscountedEntry): number => {
  if (line.options?.canHaveMultipleProductSelections) return total
  const minimum = readDecimal(discount.options?.minQuantityToApply)
  const unitPrice = readDecimal(discount.options?.newUnitPrice)
  const { quantity = 0 } = line
  return isNumber(unitPrice) && quantity >= minimum ? unitPrice * quantity : total
}

const discountedTotal = (entry: DiscountedEntry): number => {
  switch (entry.discount.discountType) {
    case DISCOUNT_TYPE.simpleDiscountFixedAmount:
      return fixedAmountTotal(entry)
    case DISCOUNT_TYPE.percentDiscount:
      return percentTotal(entry)
    case DISCOUNT_TYPE.twoForOne:
      return twoForOneTotal(entry)
    case DISCOUNT_TYPE.bulkDiscount:
      return bulkTotal(entry)
    default:
      return entry.total
  }
}

const totalsPerLineG1 = (
  lines: readonly OrderLine[],
  includeReturnableItems: boolean,
  context: DiscountContext,
): number[] => {
  const selections = new Map<string | undefined, number>()
  return lines.map((line) => {
    const total = centsWithoutDiscount([line], includeReturnableItems) / 100
    const selectionsSoFar =
      (selections.get(line.rootProductId) ?? 0) + (line.options?.canHaveMultipleProductSelections ? 1 : 0)
    selections.set(line.rootProductId, selectionsSoFar)

    const discount = applicableDiscount(line, context)
    if (!discount) return total
    if (discount.discountType === DISCOUNT_TYPE.twoForOne && selectionsSoFar === 2) {
      selections.set(line.rootProductId, 0)
    }
    const basePrice = () => basePriceOf(line, total, context)
    return withoutNoise(discountedTotal({ line, discount, total, selectionsSoFar, basePrice }))
  })
}

interface WithDiscountOptions {
  includeReturnableItems?: boolean
  vouchers?: readonly string[]
}

const sum = (amounts: readonly number[]): number =>
  withoutNoise(amounts.reduce((total, amount) => total + amount, 0))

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
    const totals = (lines as readonly OrderLineG5[]).flatMap((line) => line.totalPriceAccum || [])
    return perLine ? totals : sum(totals)
  }
  const linesG1 = lines as readonly OrderLine[]
  const totals = totalsPerLineG1(linesG1, includeReturnableItems, { catalog, vouchers })
  if (perLine) return totals
  const orderDiscounts = linesG1.map((line) => (line.type === OrderLineType.Discount ? (line.price ?? 0) : 0))
  return sum([...totals, ...orderDiscounts])
}

/* ---------- Totals of a basket of any generation ---------- */

export interface TotalPriceOptions {
  /** The first argument holds order lines, not selections. */
  isOrderLines?: boolean
  includeReturnableItems?: boolean
  options?: OrderLineMappingOptions
  applyPriceRules?: boolean
  perLine?: boolean
  orderTags?: readonly OrderTag[] | null
  generation?: number
}
type Basket = readonly Selection[] | Lines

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
  const toLines = ProductSelection.mapToOrderLinesGen(generation)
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
  const {
    generation = 1,
    includeReturnableItems = false,
    options = {},
    applyPriceRules = true,
    perLine,
  } = settings
  const lines = linesOf(basket, catalog, { ...settings, generation })
  if (applyPriceRules) {
    const { vouchers } = options
    return getTotalPriceWithDiscount(lines, catalog, { vouchers, includeReturnableItems, perLine })
  }
  return perLine
    ? lines.map((line) => getTotalPriceWithoutDiscount([line], includeReturnableItems))
    : getTotalPriceWithoutDiscount(lines, includeReturnableItems)
}

/** What all discounts together take off a basket. */
export const getTotalGlobalDiscount = (
  basket: Basket,
  catalog?: ProductCatalog | null,
  settings: Omit<TotalPriceOptions, 'perLine' | 'applyPriceRules'> = {},
): number => {
  const { generation = 0, includeReturnableItems = false, options = {} } = settings
  const lines = linesOf(basket, catalog, { ...settings, generation })
  const { vouchers } = options
  const discounted = getTotalPriceWithDiscount(lines, catalog, { vouchers, includeReturnableItems })
  return roundToCents(withoutNoise(getTotalPriceWithoutDiscount(lines, includeReturnableItems) - discounted))
}

export const getTotalPriceCents = (
  basket: Basket,
  catalog?: ProductCatalog | null,
  settings: Omit<TotalPriceOptions, 'perLine'> = {},
): number => toCents(getTotalPrice(basket, catalog, { generation: 0, ...settings, perLine: false }))

/* ---------- Quantities and product ids ---------- */

type CountedLine = { type?: string; quantity?: number; subLines?: readonly CountedLine[] }

export const getTotalQuantityForOneOrderLine = (line: CountedLine): number =>
  line.type === OrderLineType.Config ? 0 : (line.quantity ?? 0) + getTotalQuantity(line.subLines)

export const getTotalQuantity = (lines?: readonly CountedLine[] | null): number =>
  (lines ?? []).reduce((total, line) => total + getTotalQuantityForOneOrderLine(line), 0)

export const getProductIdsFromProductSelections = (
  selections: readonly NestedSelection[],
  includeGroupProducts = false,
): string[] =>
  selections.flatMap(({ productId, groups }) => [
    productId,
    ...(includeGroupProducts
      ? chosenIn(groups).flatMap((chosen) =>
          typeof chosen === 'string' ? chosen : getProductIdsFromProductSelections([chosen], true),
        )
      : []),
  ])
