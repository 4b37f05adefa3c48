/*
 * Answers the questions that screens ask about a product: which label, badges and discount text it
 * shows, and whether it is a favourite. The helpers take just the product fields they need and
 * read the rest from the store at the moment of the call, so a result is as fresh as the store and
 * nothing is remembered here. The label helpers form a chain: the shop's override goes before the
 * product's own label, the tenant's design must exist for the result, and style and discount
 * labels are decided from that. Further down are the icons for going from a single product to a
 * menu, and the catalog of the version that staff have selected.
 */
import appconfig from '@/config/appconfig'
import { sessionStore } from '@/config/browserStorage'
import { appClock } from '@/domains2/libraries/appClock'
import { dateInZone, getUserTimeZone } from '@/domains2/libraries/localDate'
import { copyObject } from '@/domains2/libraries/Utils'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { isNoThanksProduct } from '@/domains2/orders/catalog/upsellGroups'
import type { Product, ProductLabel, ProductOverride } from '@/domains2/orders/types'
import { translate } from '@/i18n'
import { routeNames } from '@/router/routeNames'
import { routerInstance } from '@/router/routerInstance'
import type { LabelStyle, ProductBadgeSetting, ProductLabelSetting } from '@/services/contracts'
import { ADD_FAVORITE_PRODUCT, REMOVE_FAVORITE_PRODUCT } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** Labels, badges, favourites and nutrition pages of products, for all screens. */

type Labelled = Pick<Product, 'options' | 'overrides'>
type Discounted = Labelled & Pick<Product, 'discount'>

/**
 * An empty string counts as no text, so a label field that was cleared is treated like one that
 * was never set.
 */
const isText = (value: unknown): boolean => typeof value === 'string' && value !== ''

export const productHasShortLabel = ({ options }: Labelled): boolean => isText(options?.productLabelShortText)
export const productHasLongLabel = ({ options }: Labelled): boolean => isText(options?.productLabelLongText)

/* ---------- Labels ---------- */

/** The selected shop's own label, which replaces the product's. */
export const findLabelOverride = ({ overrides }: Labelled): ProductOverride | undefined => {
  // Without a selected shop no override can apply, and the caller falls back to the product's own
  // label. If several overrides name the shop, the first in the list wins.
  const shopId = store().getters.globalSelectedShop?.id
  if (!shopId) return undefined
  return overrides?.find(({ type, shopIds }) => type === 'labelOverride' && shopIds?.includes(shopId))
}

/** The label to show, or undefined if the tenant has no design for it. */
export const findLabel = (
  product: Labelled,
): (ProductLabel & { design: ProductLabelSetting }) | undefined => {
  // An override is taken as it is, while the product's own label counts only if it is active. A
  // product with an inactive label and no override therefore ends up without a label.
  const override = findLabelOverride(product)?.valuesToOverride as ProductLabel | undefined
  const own = product.options?.label
  const label = override ?? (own?.active ? own : undefined)
  const design = store().getters.tenantSettings?.labels?.find(({ key }) => key === label?.labelRef)
  // The design comes last in the spread, so it wins over a field of the same name in the label.
  // Without a design the whole result is undefined, which the helpers below read as "no custom
  // label".
  return design && { ...label, design }
}

/**
 * A design can hold several styles. The first one that lists the current channel is used, and a
 * style without channels matches nowhere.
 */
export const findLabelStyle = (product: Labelled): LabelStyle | undefined =>
  findLabel(product)?.design.styles?.find(({ channels }) => channels?.includes(appconfig.channelAlias()))

export const productHasCustomLabel = (product: Labelled): boolean => Boolean(findLabel(product))
export const hasFocusProducts = (product: Labelled): boolean => findLabelStyle(product)?.type === 'bow'

/* ---------- "No thanks" ---------- */

export const isNoThanksProductId = (id: string): boolean => {
  // Before the catalog is loaded, or for an unknown id, the lookup gives undefined and the answer
  // is false.
  const product = store().getters.productCatalog?.productMap[id]
  return product !== undefined && isNoThanksProduct(product)
}

/* ---------- Discount labels and badges ---------- */

export const productHasNewLabel = (product: Discounted): boolean =>
  Boolean(product.discount?.options?.productLabel) && !productHasCustomLabel(product)

/**
 * Goes through `productHasNewLabel`, so a custom label also hides the text of a family discount.
 */
export const productHasFamilyDiscountLabel = (product: Discounted): boolean =>
  product.discount?.discountType === 'familyDiscount' && productHasNewLabel(product)

/** The text for a family discount. Empty if the product has another label. */
export const familyLabelOf = (product: Discounted & Pick<Product, 'id'>): string =>
  productHasFamilyDiscountLabel(product)
    ? translate(
        product.discount?.options?.productLabel ?? '',
        `product.${product.id}.discount.options.productLabel`,
      )
    : ''

/**
 * Keeps the order of the product's own list and drops ids that the tenant has not defined. With
 * `['a', 'x', 'b']` and just `a` and `b` known, the result is the badges `a` and `b`.
 */
export const getProductBadges = ({ options }: Labelled): ProductBadgeSetting[] => {
  const known = store().getters.tenantSettings?.productBadges ?? []
  // The empty array makes `flatMap` skip an unknown id instead of leaving a gap.
  return (options?.productBadges ?? []).flatMap((id) => known.find((badge) => badge.id === id) ?? [])
}

/* ---------- Nutrition and favourites ---------- */

export const hasNutritionalInformation = ({ additionalInformation }: Partial<Product>): boolean =>
  Boolean(
    additionalInformation?.longDescription ||
    additionalInformation?.allergens ||
    additionalInformation?.nutritional,
  )

/**
 * Resolves without navigating if there is no router instance yet.
 */
export const nutritionalInformation = async ({ id }: Pick<Product, 'id'>): Promise<void> => {
  await routerInstance()?.push({ name: routeNames.nutritionalInformation, params: { productId: id } })
}

export const checkIsProductFavorite = ({ id }: Pick<Product, 'id'>): boolean =>
  store().getters.favoriteProducts.some(({ productId }) => productId === id)

/** Adds the product to the signed-in customer's favourites, or removes it. */
export const addProductToFavourite = async (product: Pick<Product, 'id' | 'tenantId'>): Promise<void> => {
  // The direction is decided from the favourites as they stand at the call, so the same function
  // serves as a switch for both.
  const action = checkIsProductFavorite(product) ? REMOVE_FAVORITE_PRODUCT : ADD_FAVORITE_PRODUCT
  await store().dispatch(action, { productId: product.id, productTenantId: product.tenantId })
}

/* ---------- From a single product to a menu ---------- */

interface UpgradeIcons {
  name: string
  /**
   * Keyed by `default` or `EAT_IN`. Single products have just `default`, so code that picks an
   * icon needs that key as its fallback.
   */
  active: Readonly<Record<string, string>>
  inactive: Readonly<Record<string, string>>
}

const single = (name: string, picture: string): UpgradeIcons => ({
  name,
  active: { default: `single-${picture}-active.svg` },
  inactive: { default: `single-${picture}-inactive.svg` },
})
const menu = (name: string, picture: string): UpgradeIcons => ({
  name,
  active: { default: `menu-${picture}-active.svg`, EAT_IN: `menu-${picture}-active-eat-in.svg` },
  inactive: { default: `menu-${picture}-inactive.svg`, EAT_IN: `menu-${picture}-inactive-eat-in.svg` },
})

/**
 * The outer key of the table below. The inner key is a department number, and a number that is not
 * listed gives undefined at run time although the type does not say so.
 */
export type UpgradeKind = 'SINGLE' | 'MENU'

/** By kind and department of the product. */
export const SINGLE_TO_MENU_ICONS: Readonly<Record<UpgradeKind, Readonly<Record<number, UpgradeIcons>>>> =
  Object.freeze({
    SINGLE: Object.freeze({
      1: single('Burgere', 'burger'),
      3: single('Sandwich', 'sandwich'),
      4: single('Salat & veggie', 'sandwich'),
      5: single('Side Orders', 'side-order'),
    }),
    MENU: Object.freeze({
      1: menu('Burgere', 'burger'),
      3: menu('Sandwich', 'sandwich'),
      4: menu('Salat & veggie', 'sandwich'),
      5: menu('Side Orders', 'side-order'),
    }),
  })

/* ---------- Catalog versions for staff ---------- */

/** The version of the catalog that staff have selected, or undefined while it is loading. */
export const getSelectedVersionCatalog = (): ProductCatalog | undefined => {
  const {
    selectedVersion,
    activeVersion,
    productCatalogByVersions,
    productCatalog,
    priceRules,
    pickupTimeZone,
  } = store().getters
  // The active version is already in the store as a finished catalog, so nothing is built for it.
  if (!selectedVersion || selectedVersion === activeVersion) return productCatalog
  const data = productCatalogByVersions[selectedVersion]
  // The data of another version may not have arrived yet. Callers must handle undefined as "not
  // ready".
  if (!data) return undefined
  // A new catalog is built at each call that gets this far, so two results for the same version
  // are different objects. The date is taken in the time zone of the pickup place and not in that
  // of the user.
  return new ProductCatalog({
    // Building the catalog changes its input, so use a copy.
    ...copyObject({ products: data.products, categories: data.categories, departments: data.departments }),
    priceRules,
    selectedShopId: null,
    pickupTimeZone,
    userTimeZone: getUserTimeZone(),
    currentDate: dateInZone(appClock.getDate(), pickupTimeZone),
  })
}

export const readVersionChoice = (): 'current' | 'next' | undefined => {
  // The stored text can be missing or hold something else. Both cases give undefined, so callers
  // have just two values to handle.
  const choice = sessionStore.read('version')
  return choice === 'current' || choice === 'next' ? choice : undefined
}
