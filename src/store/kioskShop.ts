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
    // Nobody is there to start it anew.
    clearTimeout(retry)
    retry = setTimeout(selectKioskShop, retryAfterMs)
    return
  }
  const shop = shops.find(({ shopNumber }) => String(shopNumber) === String(number))
  if (shop) await dispatch('setGlobalSelectedShop', shop)
}

let selecting: Promise<void> | undefined

/** A kiosk sells for the shop that it stands in; its start address names that shop. */
export const selectKioskShop = (): Promise<void> =>
  (selecting ??= select().finally(() => (selecting = undefined)))
