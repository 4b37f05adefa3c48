import appconfig from '@/config/appconfig'
import { DEPOSIT } from '@/domains2/libraries/lineNames'
import { formatPrice, formatPriceZero } from '@/services/appUtils'
import {
  getProductBasePrices,
  getProductPriceMap,
  isReducedForAll,
  priceNow,
  type Discounted,
} from '@/domains2/orders/pricing/tilePrices'
import { createFromProduct } from '@/domains2/orders/selection/create'
import type { OnlinePosCartRule, PricePair, Product, ProductCatalog } from '@/domains2/orders/types'
import { t } from '@/i18n'

/** Formats a price like the tenant does: "45" or "45,00". */
export const priceText = (value: number): string =>
  appconfig.tenantConfig.precisionTwoWithZeros ? formatPriceZero(value) : formatPrice(value)

/** The text for a surcharge. Empty if there is none. */
export const surchargeText = (value: number): string => (value > 0 ? `+${priceText(value)}` : '')

const depositRule = ({ foreignIds }: Pick<Product, 'foreignIds'>): OnlinePosCartRule | undefined =>
  foreignIds?.onlinePosRules?.cart?.find(({ inclPrice }) => Number(inclPrice))

/** The text for a deposit, such as "+1,00 (Pant)". */
export function depositText(product: Pick<Product, 'foreignIds'>): string {
  const rule = depositRule(product)
  if (!rule) return ''
  const name = rule.name === DEPOSIT ? t('common.pant') : rule.name
  return `+${formatPriceZero(Number(rule.inclPrice))}${name ? ` (${name})` : ''}`
}

const dealTexts: Record<string, string> = {
  twoForOne: '2 for 1',
  simpleDiscountFixedAmount: 'deal',
  percentDiscount: 'deal',
  bulkDiscount: '2 for 20',
}

export const dealText = (product: Discounted, texts: Record<string, string> = {}): string =>
  (isReducedForAll(product) && { ...dealTexts, ...texts }[product.discount?.discountType ?? '']) || ''

/** The price on a tile, for one unit with its default choices. */
export function priceOf(product: Product, catalog: ProductCatalog): PricePair {
  if (!appconfig.isBM100()) return getProductBasePrices(product, catalog)
  // Products without their own price cost what their default choices cost.
  const units = product.price ? [] : [{ ...createFromProduct(product), quantity: 1 }]
  return getProductPriceMap([product], units, catalog)[product.id]!
}

export interface ShownPrice {
  price: string
  /** The regular price, if it is different and the tenant shows it. */
  before?: string
}

export function shownPrice(product: Discounted, { basePrice, discountPrice }: PricePair): ShownPrice {
  const price = priceText(priceNow(product, { basePrice, discountPrice }))
  const before = priceText(basePrice)
  const isShown = appconfig.tenantConfig.productDetails?.discountedPrice.showBasePrice && before !== price
  return { price, before: isShown ? before : undefined }
}
