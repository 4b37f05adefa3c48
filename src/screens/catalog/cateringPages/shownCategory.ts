import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { isPageFor, type Visitor } from '@/domains2/orders/catalog/menu'
import type { Category, ProductCatalog } from '@/domains2/orders/types'
import { findRouteCategory } from '@/router/retailGuards'

/** The page that an address names: "missing" where there is none, "elsewhere" where this customer may not see it. */
export function categoryOfRoute(
  route: Pick<RouteLocationNormalizedLoaded, 'path' | 'params'>,
  catalog: Pick<ProductCatalog, 'getCategories'>,
  visitor: Visitor,
): Category | 'missing' | 'elsewhere' {
  const category = findRouteCategory(route, catalog.getCategories())
  if (!category) return 'missing'
  return isPageFor(category, visitor) ? category : 'elsewhere'
}
