import type { Category } from '@/domains2/orders/types'

/** The page's position in menus. Pages without one come last. */
export const menuOrder = ({ menuPosition }: { menuPosition?: number | string }): number => {
  const position = parseInt(String(menuPosition), 10)
  return Number.isNaN(position) ? Number.MAX_SAFE_INTEGER : position
}

export const categoryProductIds = (category: Pick<Category, 'elements'>): string[] =>
  category.elements.flatMap((element) => {
    const { props, items } = element as { props?: { products?: unknown[] }; items?: { id?: unknown }[] }
    // On kiosk pages the products are already arranged in rows.
    const ids = props?.products ?? items?.map(({ id }) => id) ?? []
    return ids.filter((id) => typeof id === 'string')
  })

/** The catalog pages of a shop in menu order; with a channel, only those that it shows. */
export const categoriesOfShop = <
  C extends Pick<Category, 'isSpecificForShops' | 'channels' | 'menuPosition'>,
>(
  categories: readonly C[],
  { shopId, channel }: { shopId: string; channel?: string },
): C[] =>
  categories
    .filter(
      ({ isSpecificForShops, channels }) =>
        (!Array.isArray(isSpecificForShops) || isSpecificForShops.includes(shopId)) &&
        (!channel || Boolean(channels?.includes(channel))),
    )
    .sort((a, b) => menuOrder(a) - menuOrder(b))

/**
 * Leaves out the pages that offer nothing right now. The favourites page lists the customer's own products
 * instead of the catalog's; without any there is no such page.
 */
export const orderableCategories = <C extends Pick<Category, 'elements' | 'isFavoriteProductsCategory'>>(
  categories: readonly C[],
  { favorites, isOrderable }: { favorites: readonly string[]; isOrderable: (productId: string) => boolean },
): C[] =>
  categories.filter((category) =>
    isFavoritesCategory(category) ? favorites.length > 0 : categoryProductIds(category).some(isOrderable),
  )

export const isFavoritesCategory = ({
  isFavoriteProductsCategory,
}: Pick<Category, 'isFavoriteProductsCategory'>): boolean => Boolean(isFavoriteProductsCategory)

export const isFooter = ({ elements }: Pick<Category, 'elements'>): boolean =>
  elements.length === 1 && elements[0]?.objType === 'FooterDefinition'

export interface Visitor {
  channel: string
  shopId?: string | null
}

/** Some pages are shown only in certain channels or for certain shops. */
export const isPageFor = (
  page: Pick<Category, 'isSpecificForChannels' | 'isSpecificForShops'>,
  { channel, shopId }: Visitor,
): boolean =>
  (!Array.isArray(page.isSpecificForChannels) || page.isSpecificForChannels.includes(channel)) &&
  (!Array.isArray(page.isSpecificForShops) || page.isSpecificForShops.includes(shopId ?? ''))
