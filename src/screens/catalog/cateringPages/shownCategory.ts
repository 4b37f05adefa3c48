import type { RouteLocationNormalizedLoaded } from 'vue-router'
import type { Category, ProductCatalog } from '@/domains2/orders/types'
import { findRouteCategory } from '@/router/retailGuards'

interface Place {
  channel: string
  shopId?: string | null
}

/** The page that an address names: "missing" where there is none, "elsewhere" where this customer may not see it. */
export function categoryOfRoute(
  route: Pick<RouteLocationNormalizedLoaded, 'path' | 'params'>,
  catalog: Pick<ProductCatalog, 'getCategories'>,
  { channel, shopId }: Place,
): Category | 'missing' | 'elsewhere' {
  const category = findRouteCategory(route, catalog.getCategories())
  if (!category) return 'missing'
  const { isSpecificForChannels: channels, isSpecificForShops: shops } = category
  const isForChannel = !Array.isArray(channels) || channels.includes(channel)
  const isForShop = !Array.isArray(shops) || shops.includes(shopId ?? '')
  return isForChannel && isForShop ? category : 'elsewhere'
}
