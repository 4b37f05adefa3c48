import appconfig from '@/config/appconfig'
import type { Shop } from '@/services/contracts'
import type { Getters } from '@/store/types'
import { toSelectableShop, type SelectableShop } from './shop'
import { createShopTimesCache, openingContext, withOpeningState } from './opening'

function withCalculatedHours(shop: Shop, getters: Getters): SelectableShop {
  const { featureToggles, tenantSettings } = getters
  const context = openingContext({
    products: getters.cartProducts,
    tenantData: appconfig.tenantConfig,
    pickupRules: getters.cachedPickupRules,
    productCatalog: getters.productCatalog,
    closingOffset: featureToggles.useCustomClosingTimeOffset
      ? tenantSettings?.customClosingOffsetTimeMinutes
      : undefined,
    // The shared cache may hold hours from before the shop was fetched again.
    cache: createShopTimesCache(),
  })
  return withOpeningState(toSelectableShop(shop), context)
}

/** Whether a shop can take the basket's order now, by its pickup rules. */
export function shopTakesOrders(shop: Shop, getters: Getters): boolean {
  const { enabled, temporarilyClosed } = withCalculatedHours(shop, getters)
  return enabled && !temporarilyClosed
}

/** Today's hours of a shop. Older servers don't send them, so they are calculated. */
export function hoursOfToday(
  shop: Shop,
  getters: Getters,
): Pick<SelectableShop, 'openingTime' | 'closingTime'> {
  const isSent = shop.openingTime !== undefined
  const timed = isSent ? toSelectableShop(shop, { knowsTimes: true }) : withCalculatedHours(shop, getters)
  return { openingTime: timed.openingTime, closingTime: timed.closingTime }
}
