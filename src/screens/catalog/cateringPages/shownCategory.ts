import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { isFooter, isPageFor, type Visitor } from '@/domains2/orders/catalog/menu'
import type { Category, ProductCatalog } from '@/domains2/orders/types'
import { findRouteCategory } from '@/router/retailGuards'

/** The page for an address. "missing" if there is none, "elsewhere" if it isn't meant for this customer. */
export function categoryOfRoute(
  route: Pick<RouteLocationNormalizedLoaded, 'path' | 'params'>,
  catalog: Pick<ProductCatalog, 'getCategories'>,
  visitor: Visitor,
): Category | 'missing' | 'elsewhere' {
  const category = findRouteCategory(route, catalog.getCategories())
  if (!category) return 'missing'
  // Menus and the footer have no content of their own as pages.
  if (category.objType === 'DropdownMenu' || isFooter(category)) return 'elsewhere'
  return isPageFor(category, visitor) ? category : 'elsewhere'
}
