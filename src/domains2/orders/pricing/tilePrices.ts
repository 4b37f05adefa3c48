import { isNumber, readDecimal } from '@/domains2/libraries/money'
import { mapToOrderLinesGen } from './orderLines'
import type {
  CatalogProductGroup,
  NestedSelection,
  OrderLineG5,
  PricePair,
  Product,
  ProductCatalog,
  ProductDiscount,
} from '@/domains2/orders/types'

/** How much a discount saves on an amount. */
const discountOf = (discount: ProductDiscount | null | undefined, amount: number): number => {
  const value = readDecimal(discount?.discountValue)
  if (!isNumber(value)) return 0
  if (discount?.discountType === 'simpleDiscountFixedAmount') return value
  return discount?.discountType === 'percentDiscount' ? (amount * value) / 100 : 0
}

const priceOfSelection = (product: Product, lines: readonly OrderLineG5[]): PricePair => {
  const line = lines.find(({ productId }) => productId === product.id)
  if (!line) throw new Error(`No selection gives a price for product ${product.id}`)
  const discountPrice = line.totalPriceAccum ?? 0
  return { basePrice: line.totalPriceBeforeAccum ?? discountPrice, discountPrice }
}

/** Regular price and price after discount by product id; menus take theirs from the given selections. */
export const getProductPriceMap = (
  products: readonly Product[],
  selections: readonly NestedSelection[],
  catalog: ProductCatalog,
  excludedFamilyDiscountTypes: readonly string[] = ['familyDiscount'],
): Record<string, PricePair> => {
  const toLines = mapToOrderLinesGen(5)
  const hasPrices = products.every(({ price }) => price)
  const lines = hasPrices
    ? []
    : (toLines(catalog, selections, false, {}, [], true, excludedFamilyDiscountTypes) as OrderLineG5[])
  return Object.fromEntries(
    products.map((product) => {
      const { id, price, discount } = product
      if (!price) return [id, priceOfSelection(product, lines)]
      const reduction = discount?.options?.discountScope === 'group' ? 0 : discountOf(discount, price)
      return [id, { basePrice: price, discountPrice: reduction > price ? price : price - reduction }]
    }),
  )
}

/** Whether a conditional group counts for the given option, or by default. */
const isGroupCounted = (
  { options }: CatalogProductGroup,
  { configurations }: Product,
  optionIndex: number,
): boolean => {
  const condition = options?.showIfConfigurationOptionSelected
  if (!condition) return true
  if (optionIndex !== -1) return optionIndex === condition.optionIndex
  const parent = configurations?.find(({ id }) => id === condition.configurationId)
  return !parent || parent.options?.defaultSelected === condition.optionIndex
}

/** The regular and the discounted price of a product with its default choices. */
export const getProductBasePrices = (
  product: Product,
  catalog: ProductCatalog,
  optionIndex = -1,
): PricePair => {
  const priceOfDefault = (selected: string | null | undefined): number =>
    selected && catalog.activeProductMap[selected]
      ? (catalog.getProduct(selected, true).getPriceInGroup({ applyDiscount: false }) ?? 0)
      : 0
  const basePrice =
    product.price ||
    (product.groups ?? [])
      .filter((group) => isGroupCounted(group, product, optionIndex))
      .reduce((sum, { options }) => sum + priceOfDefault(options?.defaultSelected), 0)
  return { basePrice, discountPrice: basePrice - discountOf(product.discount, basePrice) }
}

export type Discounted = Pick<Product, 'discount' | 'options'>

/** Whether all customers get the discount. Some need a voucher, and prizes of the game cost nothing anyway. */
export const isReducedForAll = ({ discount, options }: Discounted) =>
  !discount?.voucherPattern?.length && !options?.isPrize?.fromGame

/** What the customer pays without a voucher. A menu without a discount of its own may hold a dish that has one. */
export const priceNow = (product: Discounted, { basePrice, discountPrice }: PricePair): number =>
  isReducedForAll(product) ? discountPrice : basePrice
