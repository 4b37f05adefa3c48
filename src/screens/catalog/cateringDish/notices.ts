/*
 * Turns a dish's catalog data into texts for display. Each `of...` function returns one notice or
 * undefined, `noticesOf` joins them in a fixed order, and `detailLines` separately prepares the
 * description.
 */
import appconfig from '@/config/appconfig'
import type { Product } from '@/domains2/orders/types'
import { t } from '@/i18n'
import { translateUnit } from '@/services/appUtils'

export interface Notice {
  text: string
  /** Why it is so. */
  reason?: string
}

const texts = 'shopComponents.defaultGlobalTemplate.productDetails'

const ofColdFood = ({ heatable, options }: Product): Notice | undefined => {
  if (!heatable || appconfig.tenantConfig.offerHeatedOffers) return undefined
  if (options?.customColdFoodMessage) return { text: options.customColdFoodMessage }
  return { text: t(`${texts}.coldFoodDelivery`), reason: t(`${texts}.coldFoodReason`) }
}

/**
 * A missing `minQuantity` counts as 1 and gives no notice; an empty custom message falls back to
 * the built text.
 */
const ofMinimum = ({ minQuantity = 1, unit = '', options }: Product): Notice | undefined => {
  if (minQuantity <= 1) return undefined
  const minimum = `${t(`${texts}.minOrder`)} ${minQuantity} ${translateUnit(unit, minQuantity)}`
  return { text: options?.customMinQuantityMessage || minimum }
}

const ofLeadTime = ({ options }: Product): Notice | undefined =>
  options?.customLeadTimeMessage && !options.advertisement
    ? { text: options.customLeadTimeMessage }
    : undefined

/** What to know before ordering the dish. */
export function noticesOf(product: Product, isActive: boolean): Notice[] {
  // `extraInfoBoxes` may be one text or a list: 'a' and ['a'] both become ['a'], and empty texts
  // drop out.
  const extra = [product.options?.extraInfoBoxes ?? []].flat().filter(Boolean)
  return [
    ofColdFood(product),
    isActive && ofMinimum(product),
    isActive && ofLeadTime(product),
    ...extra.map((text) => ({ text })),
  ].filter((notice) => notice !== undefined && notice !== false)
}

export interface DetailLine {
  text: string
  isListEntry: boolean
}

/**
 * `detailsArray` wins even when empty, and its entries aren't split; `details` of 'Ham\n- Bread'
 * gives two lines, the second a list entry.
 */
export const detailLines = ({ detailsArray, details }: Product): DetailLine[] =>
  (detailsArray ?? [details ?? []].flat().flatMap((text) => text.split('\n')))
    .filter((text) => text.trim())
    .map((text) => ({ text, isListEntry: text.trim().startsWith('-') }))
