import type { RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import { decoded } from '@/boot/address'
import { slugify } from '@/domains2/libraries/Utils'
import type { CategoryFields } from '@/domains2/orders/types'
import { load404Page } from '@/services/appUtils/head'
import { store } from '@/store/storeInstance'
import { isAppVersionObsolete } from './appVersion'

type Target = Pick<RouteLocationNormalized, 'path' | 'params' | 'query'>
type Decision = true | RouteLocationRaw

const obsoleteUrl = '/obsolete-version'
const aliasOf = ({ aliasPath }: CategoryFields): string => (typeof aliasPath === 'string' ? aliasPath : '')

/** The category that an address names by its id, or by its own path at the end. */
export function findRouteCategory<C extends CategoryFields>(
  { path, params }: Pick<Target, 'path' | 'params'>,
  categories: readonly C[],
): C | undefined {
  const { categoryId } = params
  if (categoryId) return categories.find(({ extId }) => String(extId) === categoryId)
  const segment = path.replace(/\/$/, '').split('/').pop()
  if (!segment) return undefined
  const spellings = [segment, encodeURIComponent(segment), decoded(segment)]
  return categories.find((category) => aliasOf(category) && spellings.includes(aliasOf(category)))
}

export const onlyCurrentVersions = async (): Promise<Decision> =>
  (await isAppVersionObsolete(store())) ? obsoleteUrl : true

/** The checkout for changed orders is only open while staff change one. */
export const onlyChangedOrders = (): Decision => store().getters.orderEditMode || '/checkout'
/** While staff change an order, the basket's screens show that one; the checkout would send the device's own. */
export const onlyOwnOrders = (): Decision => !store().getters.orderEditMode || '/checkout-admin'

/** Replaces an id in the address with the category's own path. Shows "not found" for a path that no category has. */
export async function checkCategory(to: Target): Promise<Decision> {
  if (await isAppVersionObsolete(store())) return obsoleteUrl
  const categories = store().getters.productCatalog?.getCategories() ?? []
  const category = findRouteCategory(to, categories)
  if (!to.params.categoryId) {
    // If there are no categories at all, the catalog couldn't be loaded, and the address may be right.
    if (!category && categories.length > 0) load404Page()
    return true
  }
  if (category?.customRoutes) return category.customRoutes as RouteLocationRaw
  const alias = category && aliasOf(category)
  return alias ? { path: `/${alias}/`, query: to.query } : true
}

const isCanonical = (productId: string): boolean =>
  String(parseInt(productId, 10)) === productId || slugify(productId) === productId

export async function checkProduct({ path, params, query }: Target): Promise<Decision> {
  if (await isAppVersionObsolete(store())) return obsoleteUrl
  if (!store().getters.featureToggles.useSeoOptimizedProductNameForRoutes) return true
  const endsProperly = path.endsWith('/') || Object.keys(query).length > 0
  if (!endsProperly || !isCanonical(String(params.productId))) load404Page()
  return true
}
