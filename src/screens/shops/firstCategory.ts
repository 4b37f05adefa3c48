import type { RouteLocationRaw } from 'vue-router'
import { menuOrder } from '@/domains2/orders/catalog/menu'
import type { Category } from '@/domains2/orders/types'
import { routeNames } from '@/router/routeNames'
import { getCategoriesByShopId } from '@/services/appUtils'
import { store } from '@/store/storeInstance'

/** Without a category, the catalog's page opens, which offers to load the catalog again. */
const pageOf = (category?: Pick<Category, 'extId'>): RouteLocationRaw => ({
  name: routeNames.productCatalog,
  params: { categoryId: String(category?.extId ?? 'menu') },
})

/** The first page of a catalog that has just been loaded again. */
export const startOfFreshMenu = (): RouteLocationRaw => {
  const categories = store().getters.getNonCachedProductCatalog()?.getCategories() ?? []
  return pageOf([...categories].sort((a, b) => menuOrder(a) - menuOrder(b))[0])
}

/** The first page of the selected restaurant's menu. */
export const startOfShopMenu = (): RouteLocationRaw => {
  const { globalSelectedShop, productCatalog } = store().getters
  return pageOf(productCatalog ? getCategoriesByShopId(globalSelectedShop?.id, productCatalog)[0] : undefined)
}

/** The first page of the current catalog, in the catalog's own order. */
export const startOfCatalog = (): RouteLocationRaw =>
  pageOf(store().getters.productCatalog?.getCategories()[0])
