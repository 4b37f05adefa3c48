/*
 * Computes a function that callers apply to a product group to get the group without unavailable
 * products, judged by the store's catalog, pickup rules, shop and delivery choice.
 */
import { computed, type ComputedRef } from 'vue'
import appconfig from '@/config/appconfig'
import type { CatalogProductGroup } from '@/domains2/orders/types'
import type { Offer } from '@/domains2/orders/units'
import { removeUnavailableProducts } from '@/services/appUtils'
import { store } from '@/store/storeInstance'

/** The groups of a product as the shop can serve them now; each is worked out once. */
export function useOffer(): ComputedRef<Offer> {
  const { getters } = store()
  return computed(() => {
    const { productCatalog: catalog, cachedPickupRules, getShopData, tenantSpecificData } = getters
    // Without a catalog nothing can be checked, so groups come back unchanged, as they do for
    // tenants that allow unavailable products.
    if (appconfig.tenantConfig.allowUnavailableProductsInGroup || !catalog) return (group) => group
    // Keyed by the group object itself, so a copy is worked out again. Each run of the computed
    // starts with an empty map.
    const known = new Map<CatalogProductGroup, CatalogProductGroup>()
    return (group) => {
      const found =
        known.get(group) ??
        removeUnavailableProducts(
          group,
          catalog,
          cachedPickupRules,
          getShopData?.id ?? null,
          tenantSpecificData?.deliveryChoice as number | undefined,
        )
      known.set(group, found)
      return found
    }
  })
}
