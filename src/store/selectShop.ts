import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { Shop } from '@/services/contracts'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import { sameAsNow } from '@/services/waits'
import type { AppStore } from './types'

const CLOSED_SHOP_TEXT = 'shopComponents.gt2.shoppingCart_steps.shoppingCartStepPickupTime.shopClosed'
const LINE_START = '\n\t\t\t\t'

/** Older servers don't say whether a shop is open, so it is calculated. */
const isTakingOrders = async (shop: Shop, store: AppStore): Promise<boolean> =>
  shop.enabled ?? (await import('@/domains2/orders/shops/takesOrders')).shopTakesOrders(shop, store.getters)

/**
 * Selects a shop and a delivery method. Returns false if the shop is closed, or the customer has chosen another one or doesn't
 * want it any more. Until everything has arrived, nothing changes: on a slow line that takes long.
 */
export const selectShopForDeliveryChoice = async (
  shopId: string,
  deliveryChoice: number,
  store: AppStore,
  isWanted = () => true,
): Promise<boolean> => {
  const { useNewShopsData, useNewProductCatalog, useApiCdnCaching } = store.getters.featureToggles ?? {}
  const isSameShop = sameAsNow(() => store.getters.globalSelectedShop?.id)
  const [shops] = await Promise.all([
    store.dispatch('FETCH_AND_CACHE_SHOPS', { forceRefresh: true }),
    useNewShopsData ? null : store.dispatch('FETCH_AND_CACHE_PICKUP_RULES', {}),
  ])

  const shop = shops.find(({ id }) => id === shopId)
  const isOpen = shop && (await isTakingOrders(shop, store))
  const isStillWanted = () => isSameShop() && isWanted()
  if (!isStillWanted()) return false
  if (!isOpen) {
    store.commit('SET_GLOBAL_INFO_DIALOG', CLOSED_SHOP_TEXT)
    return false
  }

  const catalog = useNewProductCatalog
    ? await productCatalogService.getProductCatalogData(
        null,
        true,
        Boolean(useApiCdnCaching),
        shopId,
        getDeliveryChoiceKey(deliveryChoice),
      )
    : undefined
  if (!isStillWanted()) return false
  if (useNewProductCatalog && !catalog) throw new Error("The shop's catalog did not arrive")

  const { street = '', zip = '', city = '' } = shop.shopAddress ?? {}
  const selected = {
    ...shop,
    enabled: true,
    submitted: true,
    shopAddress: `${LINE_START}${street},${LINE_START}${zip}${LINE_START}${city}`,
    shopStreet: street,
    shopCityAndZip: `${LINE_START}${zip}${LINE_START}${city}\n\t\t`,
  }
  await store.dispatch('setGlobalSelectedShop', selected)
  store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: deliveryChoice })
  if (catalog) await store.dispatch('refreshProductCatalog', { catalog, invalidateCache: true })
  await store.dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
  return true
}
