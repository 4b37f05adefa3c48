import appconfig from '@/config/appconfig'
import { load404Page } from '@/services/appUtils/head'
import { FETCH_AND_CACHE_SHOPS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** A kiosk sells for the shop that it stands in; its start address names that shop. */
export async function selectKioskShop(): Promise<void> {
  const number = appconfig.preselectedShopNumber()
  if (!number) return load404Page()
  const { dispatch } = store()
  const shops = await dispatch(FETCH_AND_CACHE_SHOPS)
  const shop = shops.find(({ shopNumber }) => String(shopNumber) === String(number))
  if (shop) await dispatch('setGlobalSelectedShop', shop)
}
