import { v1 as timeBasedUuid } from 'uuid'
import type { CatalogProductGroup, Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { PricePair } from '@/domains2/orders/types'

export { describeGroupSelections } from './groupSelectionTexts'
export {
  formatIntPrice,
  formatPrice,
  formatPriceZero,
  formatPriceZeroWithTotalPriceAndQuantity,
} from './priceTexts'

// Prices

/** The price of a product as configured by default, before and after its fixed discount. */
export const getProductBaseAndDiscountPrice = (
  product: Product,
  catalog: ProductCatalog,
  optionIndex = -1,
): PricePair => {
  const discount =
    product.discount?.discountType === 'simpleDiscountFixedAmount' ? (product.discount.discountValue ?? 0) : 0
  const basePrice = product.price || defaultGroupPrices(product, catalog, optionIndex)
  return { basePrice, discountPrice: basePrice - discount }
}

const defaultGroupPrices = (product: Product, catalog: ProductCatalog, optionIndex: number): number => {
  let sum = 0
  for (const { options } of product.groups ?? []) {
    if (!options?.defaultSelected) continue
    const condition = options.showIfConfigurationOptionSelected
    if (condition) {
      const configuration = product.configurations?.find(({ id }) => id === condition.configurationId)
      const selected = optionIndex === -1 ? configuration?.options?.defaultSelected : optionIndex
      if (selected !== condition.optionIndex) continue
    }
    sum += catalog.getProduct(options.defaultSelected, true).getPriceInGroup() ?? 0
  }
  return sum
}

// Groups

export const hasSingleAppearanceGroup = (product: Pick<Product, 'groups'>): boolean =>
  product.groups?.some(({ appearance, products }) => appearance === 'single' && products.length > 0) ?? false

export const productHasSingleAppearanceGroup = (catalog: ProductCatalog, productId: string): boolean =>
  hasSingleAppearanceGroup(catalog.getProduct(productId, true))

export const isGroupOfType = (
  group: Pick<CatalogProductGroup, 'options'> | null | undefined,
  type: string,
): boolean => group?.options?.groupType === type

// Identifiers

/** "ERR-" and hexadecimal digits of a time-based id. */
export const createTraceId = (prefix = 'ERR', length = 12): string =>
  `${prefix}-${timeBasedUuid().replaceAll('-', '').slice(0, length).toUpperCase()}`

const danishLetters: readonly (readonly [string, string])[] = [
  ['Æ', 'AE'],
  ['Ø', 'OE'],
  ['Å', 'AA'],
  ['æ', 'ae'],
  ['ø', 'oe'],
  ['å', 'aa'],
]

/** A product name as it stands in an address; anything but a text comes back as it is. */
export const slugify = <T>(text: T): T extends string ? string : T => {
  type Result = T extends string ? string : T
  if (typeof text !== 'string') return text as Result
  let slug = text.trim()
  for (const [letter, plain] of danishLetters) slug = slug.replaceAll(letter, plain)
  return slug.replace(/\s+/g, '-').toLowerCase() as Result
}

/** The customer's id inside the subject of an identity token. */
export const getIdpSubjectId = (subject: string, provider: string): string => {
  if (provider === 'Gigya' || provider === 'TavrinIdp') return subject
  if (provider !== 'Auth0') throw new Error('provider not supported')
  const [realm, id] = subject.split('|')
  if (realm !== 'auth0' || id === undefined) throw new Error('Sub is not in correct format!')
  return id
}

// Copies

/** A deep copy made through JSON: functions and undefined values are lost, dates become texts. */
export const copyObject = <T>(value: T): T =>
  value === undefined ? value : (JSON.parse(JSON.stringify(value)) as T)

/** As `copyObject`, but empty values come back as they are. */
export const deepClone = <T>(value: T): T => (value ? copyObject(value) : value)

export const cloneWithTenantId = <T extends object>(
  record: T,
  tenantId: number,
): T & { tenantId: number } => ({
  ...deepClone(record),
  tenantId,
})

// Times

export const millisecondsToMinutes = (milliseconds: number): number => Math.floor(milliseconds / 60_000)
export const millisecondsToHours = (milliseconds: number): number => Math.floor(milliseconds / 3_600_000)

/** Reference letters of the VAT categories on a receipt. */
export const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ'
