import type { SelectedShop } from '@/domains2/orders/shops/shop'
import type { Shop } from '@/services/contracts'
import { sameAsNow } from '@/services/waits'
import { openForShopChange } from './orderDomain'
import { fetchShopCatalog } from './shopCatalog'
import type { AppStore } from './types'

const CLOSED_SHOP_TEXT = 'shopComponents.gt2.shoppingCart_steps.shoppingCartStepPickupTime.shopClosed'
const LINE_START = '\n\t\t\t\t'

/** Older servers don't say whether a shop is open, so it is calculated. */
const isTakingOrders = async (shop: Shop, store: AppStore): Promise<boolean> =>
  shop.enabled ?? (await import('@/domains2/orders/shops/takesOrders')).shopTakesOrders(shop, store.getters)

/**
 * Fetches what selecting a shop needs. The function that it returns selects the shop without waiting: call it right after
 * asking whether the customer still wants that.
 */
export async function fetchForShop(
  shop: Shop | SelectedShop,
  deliveryChoice: number,
  { getters, commit, dispatch }: AppStore,
): Promise<() => Promise<void>> {
  const catalog = await fetchShopCatalog(getters, shop.id, deliveryChoice)
  await openForShopChange(getters)
  return async () => {
    await dispatch('setGlobalSelectedShop', shop)
    commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: deliveryChoice })
    if (catalog) await dispatch('refreshProductCatalog', { catalog, invalidateCache: true })
    await dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
  }
}

/**
 * Fetches all that is needed to select a shop and a delivery method, which takes long on a slow line. Returns the function that
 * selects them, or undefined if the shop is closed, or the customer has chosen another one or doesn't want it any more.
 */
export async function prepareShop(
  shopId: string,
  deliveryChoice: number,
  store: AppStore,
  isWanted: () => boolean | Promise<boolean> = () => true,
): Promise<(() => Promise<void>) | undefined> {
  const isSameShop = sameAsNow(() => store.getters.globalSelectedShop?.id)
  const [shops] = await Promise.all([
    store.dispatch('FETCH_AND_CACHE_SHOPS', { forceRefresh: true }),
    store.getters.featureToggles?.useNewShopsData ? null : store.dispatch('FETCH_AND_CACHE_PICKUP_RULES', {}),
  ])

  const shop = shops.find(({ id }) => id === shopId)
  const isOpen = shop && (await isTakingOrders(shop, store))
  const isStillWanted = async () => (await isWanted()) && isSameShop()
  if (!(await isStillWanted())) return undefined
  if (!isOpen) {
    store.commit('SET_GLOBAL_INFO_DIALOG', CLOSED_SHOP_TEXT)
    return undefined
  }

  const { street = '', zip = '', city = '' } = shop.shopAddress ?? {}
  const selected = {
    ...shop,
    enabled: true,
    submitted: true,
    shopAddress: `${LINE_START}${street},${LINE_START}${zip}${LINE_START}${city}`,
    shopStreet: street,
    shopCityAndZip: `${LINE_START}${zip}${LINE_START}${city}\n\t\t`,
  }
  const select = await fetchForShop(selected, deliveryChoice, store)
  return (await isStillWanted()) ? select : undefined
}

/** Selects a shop and a delivery method. Returns false if nothing has changed, for the reasons that `prepareShop` names. */
export async function selectShopForDeliveryChoice(
  ...request: Parameters<typeof prepareShop>
): Promise<boolean> {
  const select = await prepareShop(...request)
  await select?.()
  return Boolean(select)
}
