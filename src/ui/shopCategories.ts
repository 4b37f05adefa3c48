import { computed, type ComputedRef } from 'vue'
import appconfig from '@/config/appconfig'
import { categoriesOfShop, orderableCategories } from '@/domains2/orders/catalog/menu'
import type { Category } from '@/domains2/orders/types'
import { canBePickedUp, filterCurrentUserFavoriteProductListByShopId } from '@/services/appUtils'
import { store } from '@/store/storeInstance'

/** The signed-in customer's favourites that the selected shop can serve now: what the favourites page lists. */
export function useFavoriteProductIds(): ComputedRef<string[]> {
  const { getters } = store()
  return computed(() => {
    if (!getters.applicationUserLoggedIn || !getters.featureToggles.favoriteProducts) return []
    // Check the shop first: reading `productCatalog` builds the catalog, which needs a shop.
    const { globalSelectedShop: shop } = getters
    const catalog = shop && getters.productCatalog
    if (!catalog || !shop) return []
    return filterCurrentUserFavoriteProductListByShopId(
      getters.favoriteProducts,
      catalog,
      shop.id,
      getters.cachedPickupRules,
    ).map(({ productId }) => productId)
  })
}

/** The catalog pages from which the customer can order right now, in menu order. */
export function useOrderableCategories(): ComputedRef<Category[]> {
  const { getters } = store()
  const favorites = useFavoriteProductIds()
  return computed(() => {
    const { globalSelectedShop: shop, cachedPickupRules } = getters
    const catalog = shop && getters.productCatalog
    if (!catalog || !shop) return []
    const ofShop = categoriesOfShop(catalog.getCategories(), {
      shopId: shop.id,
      channel: appconfig.channelAlias(),
    })
    return orderableCategories(ofShop, {
      favorites: favorites.value,
      isOrderable(productId) {
        const product = catalog.productMap[productId]
        return Boolean(product && canBePickedUp(product, catalog, cachedPickupRules, shop.id))
      },
    })
  })
}
