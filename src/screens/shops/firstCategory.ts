import type { RouteLocationRaw } from 'vue-router'
import { menuOrder } from '@/domains2/orders/catalog/menu'
import type { Category } from '@/domains2/orders/types'
import { routeNames } from '@/router/routeNames'
import { getCategoriesByShopId } from '@/services/appUtils'
import { store } from '@/store/storeInstance'

/** Without a catalog, its page offers to fetch it again. */
const pageOf = (category?: Pick<Category, 'extId'>): RouteLocationRaw => ({
  name: routeNames.productCatalog,
  params: { categoryId: String(category?.extId ?? 'menu') },
})

/** Where the menu begins once the catalog has been fetched anew. */
export const startOfFreshMenu = (): RouteLocationRaw => {
  const categories = store().getters.getNonCachedProductCatalog()?.getCategories() ?? []
  return pageOf([...categories].sort((a, b) => menuOrder(a) - menuOrder(b))[0])
}

/** Where the selected restaurant's own menu begins. */
export const startOfShopMenu = (): RouteLocationRaw => {
  const { globalSelectedShop, productCatalog } = store().getters
  return pageOf(productCatalog ? getCategoriesByShopId(globalSelectedShop?.id, productCatalog)[0] : undefined)
}

/** Where the catalog at hand begins, in its own order. */
export const startOfCatalog = (): RouteLocationRaw =>
  pageOf(store().getters.productCatalog?.getCategories()[0])
