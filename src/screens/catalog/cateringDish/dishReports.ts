import appconfig from '@/config/appconfig'
import { ObjectGenerations } from '@/domains2/orders/pricing/generations'
import { mapToOrderLinesGen } from '@/domains2/orders/pricing/orderLines'
import { mapToReceiptLines } from '@/domains2/orders/receipt/lines'
import type { Category, NestedSelection, Product, ProductSelection } from '@/domains2/orders/types'
import {
  pushGTMeCommerceDataUV,
  pushGTMInternal,
  sendFbPixel,
  type ProductElement,
} from '@/services/appUtils'
import { store } from '@/store/storeInstance'

/* What customers look at and put into the basket, for the brand's statistics. */

/** The first page of the catalog that shows the dish. */
export const getCategoryInfo = ({ id }: Pick<Product, 'id'>): Category | undefined =>
  store().getters.productCatalog?.getAllCategoriesOfProduct(id)[0]

const itemOf = ({ id, name, price, discount }: Product, quantity?: number): ProductElement => ({
  product: { id, name, price, discount, quantity },
})

function report(eventName: string, product: Product, items: ProductElement[], value: number): void {
  const category = getCategoryInfo(product) ?? null
  pushGTMeCommerceDataUV({ eventName, products: items, value, category, list: 'pdp', isVatIncluded: false })
}

export function reportDishPage(product: Product, path: string, quantity: number): void {
  pushGTMInternal('page_view', product.name, path, 'product_page')
  report('view_item', product, [itemOf(product, quantity)], product.price ?? 0)
  if (product.isActive) sendFbPixel('ViewContent', product.price ?? 0, [product.id])
}

/** The choices that the receipt prices one by one. */
function pricedChoices(selection: ProductSelection): Set<string> {
  const { productCatalog } = store().getters
  if (!productCatalog) return new Set()
  const toLines = mapToOrderLinesGen(ObjectGenerations.getGenerationByBMId(appconfig.getBusinessModelId()))
  const lines = toLines(productCatalog, [selection], false, { includeDisabledProducts: true })
  const { description } = mapToReceiptLines(lines)[0] ?? {}
  const entries = Array.isArray(description) ? description : []
  return new Set(
    entries.flatMap((entry) =>
      'pricePerSubline' in entry && entry.pricePerSubline && entry.productId ? entry.productId : [],
    ),
  )
}

/** The dish and what was chosen for it, each with its quantity. */
export function basketItems(
  product: Product,
  selection: ProductSelection,
  quantity: number,
): ProductElement[] {
  const priced = pricedChoices(selection)
  const counted = selection.groups.flatMap(({ selectedProducts, options }) => {
    const chosen = selectedProducts.map((entry): NestedSelection =>
      typeof entry === 'string' ? { productId: entry } : entry,
    )
    const ofReceipt = chosen.filter(({ productId }) => priced.has(productId))
    if (ofReceipt.length > 0) return ofReceipt
    return !options?.groupPrice && options?.maxQuantity ? [] : chosen
  })
  const items = counted.flatMap((choice) => {
    const found = store().getters.productCatalog?.productMap[choice.productId]
    return found ? { found, amount: choice.quantity ?? quantity } : []
  })
  return [{ found: product, amount: quantity }, ...items]
    .filter(({ found }) => !found.options?.noMainProduct)
    .map(({ found, amount }) => itemOf(found, amount || quantity))
}

export function reportAdded(product: Product, items: ProductElement[], value: number): void {
  report('add_to_cart', product, items, value)
}

export const reportToPixel = ({ id }: Product, value: number): void => sendFbPixel('AddToCart', value, [id])

/** Reports a changed quantity. The first unit is reported with the whole minimum order, and so is the last one. */
export function reportQuantity(
  product: Product,
  items: ProductElement[],
  { before, after }: { before: number; after: number },
): void {
  const minimum = product.minQuantity || 1
  const isMore = after > before
  const step = before === (isMore ? 0 : minimum) ? minimum : Math.abs(after - before)
  const changed = items.map(({ product: item }) => ({ product: { ...item, quantity: step } }))
  report(isMore ? 'add_to_cart' : 'remove_from_cart', product, changed, (product.price ?? 0) * step)
}

/** One more or one less of a choice, with the value of as many as there are now. */
export function reportChoice(choice: Product, step: 1 | -1, amount: number): void {
  pushGTMeCommerceDataUV({
    eventName: step > 0 ? 'add_to_cart' : 'remove_from_cart',
    products: [itemOf(choice, 1)],
    value: (choice.price ?? 0) * amount,
    isVatIncluded: false,
  })
}
