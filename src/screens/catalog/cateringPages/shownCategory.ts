import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { isFooter, isPageFor, type Visitor } from '@/domains2/orders/catalog/menu'
import type { Category, ProductCatalog } from '@/domains2/orders/types'
import { findRouteCategory } from '@/router/retailGuards'

/** The page that an address names: "missing" where there is none, "elsewhere" where it is none for this customer. */
export function categoryOfRoute(
  route: Pick<RouteLocationNormalizedLoaded, 'path' | 'params'>,
  catalog: Pick<ProductCatalog, 'getCategories'>,
  visitor: Visitor,
): Category | 'missing' | 'elsewhere' {
  const category = findRouteCategory(route, catalog.getCategories())
  if (!category) return 'missing'
  // These are parts of the frame: as pages they would be empty.
  if (category.objType === 'DropdownMenu' || isFooter(category)) return 'elsewhere'
  return isPageFor(category, visitor) ? category : 'elsewhere'
}
