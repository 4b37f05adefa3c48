/*
 * Selects the shop a kiosk belongs to and answers the program around its browser. The shops are
 * fetched anew, and the one with the configured number is handed to the store. If the fetch fails,
 * the promise still resolves, and another attempt follows after ten seconds. Without a configured
 * number the shop selection page opens instead.
 */
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { routerInstance } from '@/router/routerInstance'
import type { Shop } from '@/services/contracts'
import {
  BusinessModelStoreTypes,
  FETCH_AND_CACHE_SHOPS,
  SET_GLOBAL_SELECTED_SHOP_REFRESH_TOKEN,
  UNSET_GLOBAL_SELECTED_SHOP,
} from '@/store/mutation-types'
import type { AppStore } from '@/store/types'

const refreshTokenKey = 'globalSelectedShopRefreshToken'
const shopIdKey = 'globalSelectedShopId'
const retryAfterMs = 10_000

/** Tells the program that runs the kiosk's browser whether it may restart the page now. */
export function answerKioskWrapper(store: AppStore): void {
  window.addEventListener('message', ({ source, data }) => {
    if (source !== window.parent || data?.type !== 'KIOSK_UPDATE_REQUEST') return
    void store.dispatch(BusinessModelStoreTypes.KIOSK_UPDATE_REQUESTED, true)
  })
}

/**
 * Follows a path with dots: "a.b" reads record.a.b. A missing step gives undefined and doesn't
 * throw.
 */
const valueAt = (record: unknown, path: string): unknown =>
  path.split('.').reduce((value, key) => (value as Record<string, unknown> | undefined)?.[key], record)

async function selectShop(store: AppStore, shops: readonly Shop[]): Promise<void> {
  const number = appconfig.preselectedShopNumber()
  if (!number) {
    await routerInstance()?.push('/shop-selection')
    return
  }
  const { shopNumberPath = 'shopNumber' } = appconfig.tenantConfig
  // Both sides are compared as text, so the number 12 matches "12".
  const shop = shops.find((candidate) => String(valueAt(candidate, shopNumberPath)) === String(number))
  if (!shop) {
    const selected = store.getters.globalSelectedShop
    // The id must be stored before the commit below clears the selection.
    if (selected) localStore.write(shopIdKey, selected.id)
    store.commit(UNSET_GLOBAL_SELECTED_SHOP)
    return
  }
  const token = localStore.read(refreshTokenKey)
  // The stored token goes to the store before its key is removed and the shop is selected.
  if (token) store.commit(SET_GLOBAL_SELECTED_SHOP_REFRESH_TOKEN, token)
  localStore.remove(refreshTokenKey)
  localStore.remove(shopIdKey)
  await store.dispatch('setGlobalSelectedShop', shop)
}

/** Selects the kiosk's own shop. Tries again until the network is there. */
export async function loadKioskShop(store: AppStore): Promise<void> {
  // This key is written when a refresh command is accepted, see kioskRefresh.ts.
  if (localStore.read('sseRefreshApplicationUUID')) store.commit(UNSET_GLOBAL_SELECTED_SHOP)
  let shops: Shop[]
  try {
    // The start-up data don't include hidden shops.
    const query = { onlyActive: false, showSecretRestaurants: true, forceRefresh: true }
    shops = await store.dispatch(FETCH_AND_CACHE_SHOPS, query)
  } catch {
    // The store is passed on as the argument of the next attempt.
    setTimeout(loadKioskShop, retryAfterMs, store)
    return
  }
  await selectShop(store, shops)
}
