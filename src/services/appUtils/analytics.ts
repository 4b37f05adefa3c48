/*
 * Pushes page views and shop events to the tag manager's data layer, and advertising events to the
 * pixel. Both e-commerce reporters go through pushECommerce, which flattens the elements, resets
 * the previous ecommerce object and builds the items with a function that the reporter passes in.
 * Receipt lines take a longer path: remapGTMReceiptLines writes them as JSON enriched with order
 * data, and prepareGTMeCommerceData reads JSON of that shape from browser storage and returns
 * elements and a value that fit the reporters.
 */
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import type { PricePair } from '@/domains2/orders/types'
import { getPantValue, type LineWithDeposit } from './configurationSteps'

const RECEIPT_LINES_KEY = 'gtmReceiptLines'
/**
 * The share of a price that already includes VAT, not a rate on the net price: of 100, 20 is VAT
 * and 80 is net.
 */
const VAT_SHARE = 0.2

const inCents = (value: number): number => Math.round(value * 100) / 100
const removeVatFromPrice = (price: number): number => price - inCents(price * VAT_SHARE)

/**
 * Only undefined fields are dropped. Null passes, which pushECommerce needs when it pushes a null
 * ecommerce object as a reset.
 */
const push = (entry: Record<string, unknown>): void => {
  appconfig.googleTagManagerDataLayer.push(given(entry))
}

/** The record without undefined fields. */
const given = (record: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined))

export const pushGTMInternal = (
  event?: string,
  pathName?: string,
  pageLocation?: string | number,
  pageType?: string,
): void => push({ event, path_name: pathName, page_location: pageLocation, page_type: pageType })

export const pushGTMExternal = (event?: string, pathName?: string, url?: string): void =>
  push({ event, path_name: pathName, url })

// E-commerce events

export interface AnalyticsProduct {
  id?: string
  name?: string
  price?: number | null
  quantity?: number
  index?: number
  discount?: { discountType?: string; discountValue?: number } | null
}

/** A product as a screen reports it. */
export interface ProductElement {
  product?: AnalyticsProduct | null
  productPrice?: Partial<PricePair> | null
  quantity?: number
  category?: string | null
}

type ProductElements = readonly (
  ProductElement | readonly (ProductElement | null | undefined)[] | null | undefined
)[]
type Reported = ProductElement & { product: AnalyticsProduct }

export interface ECommerceEvent {
  eventName: string
  products: ProductElements
  category?: { name?: string } | null
  value?: number
  currency?: string
  order?: { orderNumber?: string | number } | null
}

/** A product with its category. */
export interface CategorisedProduct {
  productId: string
  category: readonly { category?: { name?: string } | null }[]
}

export interface ECommerceEventUV extends Omit<ECommerceEvent, 'category'> {
  /**
   * With 'findByProductId', categoryNameOf looks up each product in listOfCategories, unless the
   * element brings its own category.
   */
  category?: { name?: string } | 'findByProductId' | null
  list?: string
  listOfCategories?: readonly CategorisedProduct[]
  isVatIncluded?: boolean
}

/**
 * If there is a productPrice, it decides alone: with both of its prices missing the result is 0,
 * not product.price. A discountPrice of 0 counts as a real price, because ?? skips only null and
 * undefined.
 */
const priceOf = ({ product, productPrice }: Reported): number =>
  (productPrice ? (productPrice.discountPrice ?? productPrice.basePrice) : product.price) ?? 0

const quantityOf = ({ product, quantity }: Reported): number => quantity ?? product.quantity ?? 1

const pushECommerce = (
  { eventName, products, currency, order }: ECommerceEvent | ECommerceEventUV,
  value: number,
  tax: number,
  fields: Record<string, unknown>,
  item: (element: Reported, currency: string) => Record<string, unknown>,
): void => {
  const elements = (products ?? []).flat() as (ProductElement | null | undefined)[]
  // Without a single element nothing is pushed, not even the reset. An element that has no product
  // passes this check but is dropped below, so an event can go out with an empty items list.
  if (!elements.some(Boolean)) return
  // The tag manager merges events, so clear the last one first.
  push({ ecommerce: null })
  try {
    const reported = elements.filter((element): element is Reported => Boolean(element?.product))
    const usedCurrency = currency ?? appconfig.tenantConfig.currency
    // Tax is set only if there is an order. The caller's fields are spread after currency, tax and
    // value, so they would override them.
    const ecommerce = given({
      transaction_id: order?.orderNumber,
      currency: usedCurrency,
      tax: order ? inCents(tax) : undefined,
      value: inCents(value),
      ...fields,
      items: reported.map((element) => given(item(element, usedCurrency))),
    })
    // Reached only when the whole object has been built. If an item throws, the reset has gone
    // out, but no half-filled event follows.
    push({ event: eventName, ecommerce })
  } catch {
    // An error in the statistics must not disturb the customer.
  }
}

/** Reports a step of an order on the screens with prices that include VAT. */
export const pushGTMeCommerceData = (event: ECommerceEvent): void => {
  const { category, value = 0 } = event
  pushECommerce(event, value, value * VAT_SHARE, { affiliation: 'Online Store' }, (element, currency) => ({
    item_id: element.product.id,
    item_name: element.product.name,
    currency,
    item_category: element.category || (category ? category.name : 'Unclassified'),
    price: priceOf(element),
    quantity: quantityOf(element),
    discount: element.product.discount?.discountValue ?? 0,
    coupon: element.product.discount?.discountType,
  }))
}

/** Reports a step of an order on the catering sites: with list names, positions and prices without VAT. */
export const pushGTMeCommerceDataUV = (event: ECommerceEventUV): void => {
  const { eventName, value = 0, list, isVatIncluded = true } = event
  // Only these two events report a position. Product indexes count from 0 and positions from 1, so
  // index 0 is sent as 1.
  const isList = eventName === 'view_item_list' || eventName === 'select_item'
  // If isVatIncluded is false, a value of 100 is reported as 80. The tax is still computed from
  // the value as passed in, here 20.
  const shown = (price: number) => (isVatIncluded ? price : removeVatFromPrice(price))
  pushECommerce(event, shown(value), value * VAT_SHARE, { item_list_name: list }, (element) => ({
    item_id: element.product.id,
    item_name: element.product.name,
    affiliation: 'Online Store',
    index: isList && element.product.index !== undefined ? element.product.index + 1 : undefined,
    item_category: element.category || categoryNameOf(element, event),
    price: shown(priceOf(element)),
    quantity: quantityOf(element),
    discount: discountText(element),
    coupon: element.product.discount?.discountType,
  }))
}

const categoryNameOf = ({ product }: Reported, { category, listOfCategories }: ECommerceEventUV): string => {
  if (category !== 'findByProductId') return category?.name ?? ''
  const found = listOfCategories?.find(({ productId }) => productId === product.id)
  return found?.category[0]?.category?.name ?? ''
}

const discountText = (element: Reported): string => {
  const { discountType, discountValue = 0 } = element.product.discount ?? {}
  if (discountType === 'simpleDiscountFixedAmount') return discountValue.toFixed(2)
  if (discountType !== 'percentDiscount') return '0.00'
  // The discount is rounded per unit before it is multiplied: 10 percent on a price of 50 is 4.00
  // of the net 40, so three units give "12.00".
  const perUnit = inCents((removeVatFromPrice(priceOf(element)) * discountValue) / 100)
  return (perUnit * quantityOf(element)).toFixed(2)
}

/** "category > menu > burgers" */
export const generateGTMList = (
  first: string,
  middle: readonly (string | null | undefined)[] = [],
  page?: string | null,
  last?: string | null,
): string => {
  const plain = (text?: string | null) => (text ?? '').toLowerCase().replace(/\s+/g, '_')
  // If the page equals the first level, the middle parts and the page are left out: first
  // "Burgers", page "burgers" and last "Cola Zero" give "burgers > cola_zero".
  const parts = plain(first) === plain(page) ? [first, last] : [first, ...middle, page, last]
  return parts.map(plain).filter(Boolean).join(' > ')
}

/** The first category whose page lists the product. */
export const getProductCategory = <C extends { elements?: readonly unknown[] }>(
  categories: readonly C[],
  element: ProductElement,
): C | undefined =>
  categories.find(({ elements }) => {
    // Only the first element of a category page is examined. A page whose first element has no
    // list of product ids doesn't match.
    const page = elements?.[0] as { props?: { products?: readonly string[] } } | undefined
    return page?.props?.products?.includes(element.product?.id ?? '')
  })

// Receipt lines, kept in the browser until the order is paid

/** The fields of a receipt line that the reports use. */
export interface ReportedReceiptLine {
  productId?: string
  name?: string
  text?: string
  category?: string
  quantity?: number
  price?: number
  discount?: unknown
  totalPriceAccum?: number | string
  totalPrice?: number | string
  description?: unknown
}

export const prepareGTMeCommerceData = (
  receiptLines?: readonly ReportedReceiptLine[],
): { items: ProductElement[]; value: number } => {
  try {
    // Stored text that can't be parsed, or that parses to null, throws inside the try and so ends
    // in the empty result.
    const lines = receiptLines ?? (JSON.parse(localStore.read(RECEIPT_LINES_KEY)!) as ReportedReceiptLine[])
    let value = 0
    const items = lines.map((line): ProductElement => {
      // A quantity of 0 counts as 1, so the division for basePrice below never divides by zero.
      const quantity = line.quantity || 1
      // The deposit is taken off the line total: 53 for two units with a deposit of 1.5 each
      // leaves 50, so basePrice becomes 25. If totalPriceAccum is missing or 0, totalPrice is
      // used.
      const total =
        (Number(line.totalPriceAccum) || Number(line.totalPrice)) -
        getPantValue(line as LineWithDeposit, quantity)
      value += total
      return {
        product: {
          id: line.productId,
          name: line.name || line.text,
          quantity,
          discount: line.discount as AnalyticsProduct['discount'],
          price: line.price,
        },
        productPrice: { basePrice: total / quantity },
        category: line.category ?? '',
      }
    })
    return { items, value }
  } catch {
    return { items: [], value: 0 }
  }
}

interface ReportedOrderLine {
  name?: string
  productId?: string
  category?: unknown
}

/** The receipt lines as JSON, each with the product and category of its order line. */
export const remapGTMReceiptLines = (
  receiptLines: readonly ReportedReceiptLine[],
  orderLines: readonly ReportedOrderLine[],
): string =>
  JSON.stringify(
    receiptLines.map((line) => {
      // All order lines are tried for the exact name before a partial match counts, so "Cola Zero"
      // finds its own order line even if "Cola" comes first. Empty names are skipped because every
      // text includes the empty string.
      const order =
        orderLines.find(({ name }) => name && name === line.name) ??
        orderLines.find(({ name }) => name && line.name?.includes(name))
      // Without a matching order line, productId and category become undefined and replace the
      // values of the receipt line. JSON.stringify then leaves them out.
      return {
        ...line,
        productId: order?.productId,
        name: order?.name || line.name,
        category: (order?.category as { name?: string } | null | undefined)?.name,
      }
    }),
  )

/** One event of the advertising pixel. */
export const sendFbPixel = (event: string, value: number, productIds: readonly string[]): void => {
  const { currency } = appconfig.tenantConfig
  appconfig.fbPixel('track', event, { currency, value, content_ids: productIds, content_type: 'product' })
}
