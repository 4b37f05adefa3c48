/*
 * Divides the products of a group into upsell products and the others, and offers a tile to
 * decline them. The walk starts at a product, goes through its groups and steps into a nested menu
 * instead of dividing the group that holds it. The division is written onto the group as
 * `differentiatedGroup`, while its own product list stays whole.
 */
import { productHasSingleAppearanceGroup } from '@/domains2/libraries/Utils'
import type { CatalogProductGroup, Product, ProductCatalog } from './ProductCatalog'

/** The last entry of add-on lists. */
export const NO_THANKS_PRODUCT = Object.freeze({
  id: '999999',
  name: 'No thanks',
  imageLinks: ['123T144/nej-tak-v1-cropped.png', '123T144/nej-tak-v1-cropped_thumb.png'],
})

export const isNoThanksProduct = ({
  id,
  isActive,
  options,
}: Pick<Partial<Product>, 'id' | 'isActive' | 'options'>): boolean =>
  Boolean(id && isActive !== false && options?.isNoThanks)

export const findNoThanksProduct = ({
  products,
}: Pick<CatalogProductGroup, 'products'>): Product | undefined => products.find(isNoThanksProduct)

/* ---------- Upsell products of a group ---------- */

export interface UpsellPlace {
  catalog: ProductCatalog
  canBePickedUp: (product: Product) => boolean
  /** The newer design of add-ons needs no "No thanks" tile. */
  hasNewAddonsDesign: boolean
}

/**
 * A group without a productId is not a nested menu, and the catalog is not asked about it.
 */
const isNestedMenu = ({ productId }: CatalogProductGroup, { catalog }: UpsellPlace): boolean =>
  Boolean(productId) && productHasSingleAppearanceGroup(catalog, productId as string)

const differentiateGroup = (
  group: CatalogProductGroup,
  { canBePickedUp: isPickable, hasNewAddonsDesign }: UpsellPlace,
): void => {
  // The mark belongs to the product's place in this group, so the same product can be upsell in
  // one group and ordinary in another.
  const isUpsell = ({ productGroupDetails }: Product) =>
    Boolean(productGroupDetails?.[group.id]?.additionalDetails?.upsellProduct)
  // This looks at all products, before those that cannot be offered are dropped: a group whose
  // upsell products are all unavailable is still divided, with an empty upsell list.
  if (group.options?.groupType === 'addons' || !group.products.some(isUpsell)) return

  const offered = group.products.filter(
    (product) => product.isActive && isPickable(product) && !isNoThanksProduct(product),
  )
  const upsell = offered.filter(isUpsell)
  const others = offered.filter((product) => !isUpsell(product))
  // `list` is one of the two arrays and not a copy, so the push below adds the tile to the list it
  // stands for: to the upsell products, or to the others when no upsell product is on offer. With
  // nothing on offer there is no tile either.
  const list = upsell.length ? upsell : others
  if (list.length && !hasNewAddonsDesign) list.push(NO_THANKS_PRODUCT as unknown as Product)
  group.differentiatedGroup = { ...group, products: { upsell, default: others } }
}

/** Splits the groups of a product that hold upsell products; the result is `differentiatedGroup` on each. */
export const differentiateUpsellGroups = (product: Pick<Product, 'groups'>, place: UpsellPlace): void => {
  for (const group of product.groups ?? []) {
    // A nested menu is followed only when it is the sole product of its group; with none or
    // several the group is left as it is.
    if (!isNestedMenu(group, place)) differentiateGroup(group, place)
    else if (group.products.length === 1) differentiateUpsellGroups(group.products[0] as Product, place)
  }
}
