/*
 * Decides what a shop offers at this moment and trims menu groups and catalog pages to match.
 * canBePickedUp is the central check: it combines the product's own flags, the delivery choice in
 * the store, the channel, the shop's assortment and the pickup schedule. The last two come from
 * orderRules, so these must be provided before the first call. The group helpers filter products
 * and pass the result through withProducts, which keeps the default selection valid and leaves the
 * source group unchanged.
 */
import appconfig from '@/config/appconfig'
import type { CatalogProductGroup, Category, Product, ProductCatalog } from '@/domains2/orders/types'
import type { PickupDateTimeRule } from '@/domains2/orders/types'
import { storeInstance } from '@/store/storeInstance'
import { orderRules } from './orderRules'

type DeliveryChoiceValue = number | null | undefined
type Restricted = Pick<Product, 'options'>

/**
 * Only an explicit false disables a product; a missing isActive counts as active. A product
 * without an id is disabled.
 */
export const isProductDisabled = (product: Partial<Pick<Product, 'id' | 'isActive'>>): boolean =>
  !product.id || product.isActive === false

const chosenDelivery = (): DeliveryChoiceValue =>
  storeInstance()?.getters.tenantSpecificData?.deliveryChoice as DeliveryChoiceValue

/** Products without a list are offered for every choice. */
const isOfferedFor = ({ options }: Restricted, choice: DeliveryChoiceValue): boolean =>
  !options?.deliveryMethodIndex || options.deliveryMethodIndex.includes(choice as number)

const isProductDisabledForDeliveryChoice = (product: Restricted): boolean => {
  const choice = chosenDelivery()
  // While the choice is undefined, nothing is ruled out. Null does count as a choice, so a product
  // with a list is then disabled unless the list contains null.
  return choice !== undefined && !isOfferedFor(product, choice)
}

/**
 * A product without a list is available on every channel, one with an empty list on none.
 */
export const isProductAvailableForChannel = ({ options }: Restricted): boolean =>
  !options?.channelTogglesState || options.channelTogglesState.includes(appconfig.channelAlias())

/** Whether the product can be ordered at the shop right now. */
export const canBePickedUp = (
  product: Product,
  productCatalog: ProductCatalog,
  pickupDateTimeRules: PickupDateTimeRule[],
  shopId: string | null,
): boolean => {
  if (isProductDisabled(product)) return false
  if (isProductDisabledForDeliveryChoice(product) || !isProductAvailableForChannel(product)) return false
  const rules = orderRules()
  // The assortment check stands outside the try, so an error in it reaches the caller. Errors from
  // the schedule or from the catalog lookup below only make this product unavailable.
  if (!rules.isSoldIn(product, shopId)) return false
  try {
    return rules.canBePickedUp({
      boxDate: rules.now(),
      productSelections: [rules.createFromProduct(productCatalog.getProduct(product.id, true))],
      tenantData: appconfig.tenantConfig,
      pickupDateTimeRules,
      shopId,
      productCatalog,
    })
  } catch (error) {
    // If a rule is malformed, only its products are unavailable.
    console.warn(`Nobody can tell when product ${product.id} is sold`, error)
    return false
  }
}

/** Whether every group still offers a product for the chosen delivery. */
export const isProductAllowedToProceed = ({
  product,
}: {
  product: Pick<Product, 'isActive' | 'groups'>
}): boolean => {
  // Stricter than isProductDisabled: here a missing isActive also stops the product.
  if (!product.isActive) return false
  const choice = chosenDelivery()
  // A group without products fails, while a product without groups passes. With an undefined
  // choice, parts that have a delivery list don't count, so each group needs at least one
  // unrestricted part.
  return (product.groups ?? []).every(({ products }) =>
    products.some((part) => isOfferedFor(part, choice) && isProductAvailableForChannel(part)),
  )
}

/**
 * The tenant setting offersNoThanks decides in removeUnavailableProducts whether such a product
 * stays in the group.
 */
const isNoThanks = (product: Product): boolean =>
  !isProductDisabled(product) && Boolean(product.options?.isNoThanks)

/** A copy of the group without unavailable products. If the default is among them, another product becomes the default. */
export const removeUnavailableProducts = (
  group: CatalogProductGroup,
  productCatalog: ProductCatalog,
  pickupRules: PickupDateTimeRule[],
  shopId: string | null,
  deliveryChoice?: DeliveryChoiceValue,
): CatalogProductGroup =>
  withProducts(
    group,
    group.products.filter(
      (product) =>
        canBePickedUp(product, productCatalog, pickupRules, shopId) &&
        isOfferedFor(product, deliveryChoice) &&
        isProductAvailableForChannel(product) &&
        (!isNoThanks(product) || appconfig.tenantConfig.offersNoThanks),
    ),
  )

/** The groups without products that aren't available for the delivery choice, as a list and by id. */
export const remapProductGroupDefaultSelectedProduct = (
  groups: readonly CatalogProductGroup[],
  deliveryChoice?: DeliveryChoiceValue,
): { remappedGroups: CatalogProductGroup[]; remappedGroupMap: Record<string, CatalogProductGroup> } => {
  // Looks only at the delivery choice and the channel, not at the shop or the schedule. If
  // deliveryChoice is left out, products with a delivery list are removed.
  const remappedGroups = groups.map((group) =>
    withProducts(
      group,
      group.products.filter(
        (product) => isOfferedFor(product, deliveryChoice) && isProductAvailableForChannel(product),
      ),
    ),
  )
  // If two groups share an id, the map holds the later one, while the list keeps both.
  return {
    remappedGroups,
    remappedGroupMap: Object.fromEntries(remappedGroups.map((group) => [group.id, group])),
  }
}

/** Removes inactive products, which can't be priced. Needed even where unavailable products are shown. */
export const withoutInactive = (group: CatalogProductGroup): CatalogProductGroup =>
  group.products.every(({ isActive }) => isActive !== false)
    ? group
    : withProducts(
        group,
        group.products.filter(({ isActive }) => isActive !== false),
      )

/**
 * Copies the group before the default is adjusted, because groups from the catalog must not change
 * for other readers.
 */
const withProducts = (group: CatalogProductGroup, products: Product[]): CatalogProductGroup =>
  remapDefaultSelectedProduct({ ...group, products } as CatalogProductGroup)

const remapDefaultSelectedProduct = (group: CatalogProductGroup): CatalogProductGroup => {
  const selected = group.options?.defaultSelected
  // A group without a default doesn't get one, and a default that is still present stays.
  // Otherwise the first remaining product takes over: if "a" is gone from a, b, c, the default
  // becomes "b". In an emptied group it becomes undefined.
  if (!selected || group.products.some(({ id }) => id === selected)) return group
  const options = { ...group.options, defaultSelected: group.products[0]?.id }
  return { ...group, options } as CatalogProductGroup
}

/**
 * Accepts numbers and numeric text, so "10" sorts after 9. A position that can't be read puts the
 * page at the end of the menu.
 */
const menuPositionOf = ({ menuPosition }: Category): number => {
  const position = parseInt(String(menuPosition), 10)
  return Number.isNaN(position) ? Number.MAX_SAFE_INTEGER : position
}

/** A shop's catalog pages on this channel, in the order of the menu. */
export const getCategoriesByShopId = (
  shopId: string | null | undefined,
  productCatalog: ProductCatalog,
): Category[] => {
  const channel = appconfig.channelAlias()
  // The filter returns a new array, so the sort doesn't reorder the catalog's own list. A page
  // needs isActive to be exactly true and must name the channel. For shops, a list must contain
  // the shop, true stands for every shop, and a missing value hides the page.
  return productCatalog
    .getCategories()
    .filter(
      ({ isSpecificForShops: shops, channels, isActive }) =>
        isActive === true &&
        channels?.includes(channel) &&
        (Array.isArray(shops) ? shops.includes(shopId ?? '') : shops),
    )
    .sort((a, b) => menuPositionOf(a) - menuPositionOf(b))
}

/** The favourites that the shop can serve. */
export const filterCurrentUserFavoriteProductListByShopId = <F extends { productId: string }>(
  favorites: readonly F[],
  productCatalog: ProductCatalog,
  shopId: string | null,
  pickupRules: PickupDateTimeRule[],
): F[] => {
  const channel = appconfig.channelAlias()
  return favorites.filter(({ productId }) => {
    try {
      // Differs from getCategoriesByShopId: a page open to every shop doesn't count, and a page
      // without channels is accepted. The shop and the channel may be matched by two different
      // pages of the product.
      const pages = productCatalog.getAllCategoriesOfProduct(productId)
      return (
        pages.some(
          ({ isSpecificForShops: shops }) => Array.isArray(shops) && shops.includes(shopId as string),
        ) &&
        pages.some(({ channels }) => !channels || channels.includes(channel)) &&
        canBePickedUp(productCatalog.getProduct(productId), productCatalog, pickupRules, shopId)
      )
    } catch {
      // Leave out favourites that are no longer in the catalog.
      return false
    }
  })
}
