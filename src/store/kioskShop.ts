import appconfig from '@/config/appconfig'
import { load404Page } from '@/services/appUtils/head'
import type { Shop } from '@/services/contracts'
import { FETCH_AND_CACHE_SHOPS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const retryAfterMs = 10_000
let retry: ReturnType<typeof setTimeout> | undefined

async function select(): Promise<void> {
  const number = appconfig.preselectedShopNumber()
  if (!number) return load404Page()
  const { dispatch } = store()
  let shops: Shop[]
  try {
    shops = await dispatch(FETCH_AND_CACHE_SHOPS)
  } catch {
    // Try again, because no one is there to restart the kiosk.
    clearTimeout(retry)
    retry = setTimeout(selectKioskShop, retryAfterMs)
    return
  }
  const shop = shops.find(({ shopNumber }) => String(shopNumber) === String(number))
  if (shop) await dispatch('setGlobalSelectedShop', shop)
}

let selecting: Promise<void> | undefined

/** Selects the kiosk's own shop, which its start address names. */
export const selectKioskShop = (): Promise<void> =>
  (selecting ??= select().finally(() => (selecting = undefined)))
