import appconfig from '@/config/appconfig'
import type { Shop } from '@/services/contracts'
import type { Getters } from '@/store/types'
import { toSelectableShop } from './shop'
import { openingContext, withOpeningState } from './opening'

/** Whether a shop can take the basket's order now, by its pickup rules. */
export function shopTakesOrders(shop: Shop, getters: Getters): boolean {
  const { featureToggles, tenantSettings } = getters
  const context = openingContext({
    products: getters.cartProducts,
    tenantData: appconfig.tenantConfig,
    pickupRules: getters.cachedPickupRules,
    productCatalog: getters.productCatalog,
    closingOffset: featureToggles.useCustomClosingTimeOffset
      ? tenantSettings?.customClosingOffsetTimeMinutes
      : undefined,
  })
  const { enabled, temporarilyClosed } = withOpeningState(toSelectableShop(shop), context)
  return enabled && !temporarilyClosed
}
