import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { store } from '@/store/storeInstance'

const wholeNumber = (value: unknown) => Number.parseInt(String(value), 10)

const tenantIdHere = () =>
  wholeNumber(localStore.read('tenant') || store().getters.customerDetails?.tenantId || appconfig.tenantId)

/** Shops in different countries may have the same id, so the country is compared too. */
export const isFavoriteShop = (id: string): boolean =>
  store().getters.favoriteRestaurants.some(
    ({ shopId, tenantId }) => shopId === id && wholeNumber(tenantId) === tenantIdHere(),
  )
