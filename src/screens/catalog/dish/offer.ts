/*
 * Gives the dish dialog the groups as the customer may see them. The computed value is itself a
 * function, which callers apply to one group at a time. It reads the store's getters before
 * returning that function, so a change in the catalog, pickup rules or shop yields a new function
 * with an empty cache.
 */
import { computed, type ComputedRef } from 'vue'
import appconfig from '@/config/appconfig'
import type { CatalogProductGroup } from '@/domains2/orders/types'
import type { Offer } from '@/domains2/orders/selection/questions'
import { removeUnavailableProducts, withoutInactive } from '@/services/appUtils'
import { store } from '@/store/storeInstance'

/** Returns a function that removes unavailable products from groups. Results are cached. */
export function useOffer(): ComputedRef<Offer> {
  const { getters } = store()
  return computed(() => {
    const { productCatalog: catalog, cachedPickupRules, getShopData, tenantSpecificData } = getters
    const deliveryChoice = tenantSpecificData?.deliveryChoice as number | undefined
    const offerOf = (group: CatalogProductGroup) =>
      appconfig.tenantConfig.allowUnavailableProductsInGroup || !catalog
        ? withoutInactive(group)
        : removeUnavailableProducts(
            group,
            catalog,
            cachedPickupRules,
            getShopData?.id ?? null,
            deliveryChoice,
          )
    // Keyed by the group object, not its id: an equal copy of a group is worked out again.
    const known = new Map<CatalogProductGroup, CatalogProductGroup>()
    return (group) => {
      const offered = known.get(group) ?? offerOf(group)
      known.set(group, offered)
      return offered
    }
  })
}
