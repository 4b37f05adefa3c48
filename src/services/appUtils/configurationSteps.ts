/*
 * Derives the steps of a product's configuration and supplies texts, totals and deposits for tiles
 * and receipt lines. generateProductConfigSteps leaves out the first and the hidden groups and
 * lets getFilteredProductGroupSteps decide how many extra steps remain. The other helpers are
 * independent of each other and tolerate missing prices, categories and descriptions.
 */
import appconfig from '@/config/appconfig'
import { DEPOSIT } from '@/domains2/libraries/lineNames'
import type { CatalogProductGroup, Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { PricePair } from '@/domains2/orders/types'

export type ConfigurationStep = 'GROUPS_CONFIGS' | 'EXTRAS'

/** Labels of the checkout stepper. */
export const ORDER_STEPS = Object.freeze({ 1: 'USER_DATA', 2: 'PICKUP_TIME', 3: 'PENDING_ORDER' } as const)
/** Labels of the sign-in stepper. */
export const LOGIN_STEPS = Object.freeze({ 1: 'LOGIN', 2: 'SIGNUP' } as const)

type ConfiguredProduct = Pick<Product, 'groups' | 'options'>

/** The steps of a product's configuration. Empty if it has nothing to configure. */
export const generateProductConfigSteps = (
  item: ConfiguredProduct | { product: ConfiguredProduct },
): ConfigurationStep[] => {
  // Accepts a product or an object that wraps one; the wrapped product wins.
  const product = (item as { product?: ConfiguredProduct }).product ?? (item as ConfiguredProduct)
  // The first group never gets a step of its own among the extras. Other groups are hidden only by
  // an explicit false.
  const shown = (product.groups ?? []).slice(1).filter(({ options }) => options?.showToCustomer !== false)
  const extras = getFilteredProductGroupSteps(shown, product)
  // The flag alone decides about the first step, whether or not there are groups.
  return product.options?.showGroupConfigs === false ? extras : ['GROUPS_CONFIGS', ...extras]
}

const getFilteredProductGroupSteps = (
  groups: readonly CatalogProductGroup[],
  product: ConfiguredProduct,
): ConfigurationStep[] => {
  const has = (type: string) => groups.some(({ options }) => options?.groupType === type)
  // Fries and dips share one step, but only if both are among the shown groups. Fries, dips and
  // drinks then give two steps instead of three, while dips and drinks without fries keep one
  // each. As all steps are equal, it doesn't matter which group the slice drops.
  const dipsStandWithFries = product.options?.mergeDipsWithFries && has('dips') && has('fries')
  return groups.slice(dipsStandWithFries ? 1 : 0).map(() => 'EXTRAS')
}

/**
 * Keyed by business model and then by the static text in lower case. A text without an entry is
 * shown as it stands.
 */
const staticTileTexts: Record<string, Record<string, string>> = {
  bm100: { dip: 'common.sideOrdersBm100' },
}

/** The text of a group's tile: its own text or translation key, or else the chosen product's name. */
export const getListTileText = (
  catalog: ProductCatalog,
  _selection: unknown,
  group: Pick<CatalogProductGroup, 'options'>,
  field: keyof Product,
  selectedId?: string | null,
): string | { id: string; text: unknown } | undefined => {
  const staticText = group.options?.staticText
  if (staticText) {
    return staticTileTexts[appconfig.tenantConfig.businessModelId]?.[staticText.toLowerCase()] ?? staticText
  }
  // Without a static text and a selected product the tile has no text, and the catalog isn't
  // asked.
  if (!selectedId) return undefined
  const product = catalog.getProduct(selectedId)
  return { id: product.id, text: product[field] }
}

export const getIdAndNameFromCategory = <I, N>(
  category?: { id?: I; name?: N } | null,
): { id?: I; name?: N } | undefined => (category ? { id: category.id, name: category.name } : undefined)

interface PricedTile {
  productPrice?: Partial<PricePair> | null
}

/** The total price of a list of catalog tiles. */
export const calculateCategoryTotal = (items: readonly (PricedTile | readonly PricedTile[])[]): number =>
  (items.flat() as PricedTile[]).reduce(
    (sum, { productPrice }) => sum + (productPrice?.discountPrice || productPrice?.basePrice || 0),
    0,
  )

export interface LineWithDeposit {
  /**
   * The description may be an empty text instead of a list, which getPantValue treats as no
   * deposit. Only the first entry whose textRaw equals DEPOSIT counts, and its price is per unit.
   */
  description?: readonly { textRaw?: string; price?: number | null }[] | '' | null
}

/** The deposit in a receipt line. */
export const getPantValue = ({ description }: LineWithDeposit, quantity: number): number =>
  ((description || []).find(({ textRaw }) => textRaw === DEPOSIT)?.price ?? 0) * quantity
