import appconfig from '@/config/appconfig'
import { toSelectedShop } from '@/domains2/orders/shops/shop'
import type { Product, ProductSelection } from '@/domains2/orders/types'
import { dishesNotSoldIn } from '@/screens/shops/lostDishes'
import type { Shop } from '@/services/contracts'
import {
  CART_SET_SHOP_DATA,
  MUST_BE_HEATED,
  REMOVE_FROM_CART,
  REMOVE_FROM_TENANT_SPECIFIC_DATA,
  SET_TENANT_SPECIFIC_DATA,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { basketWith, DRIVE_IN, IN_STORE } from './basket'
import { recheckCode } from './discountCode'
import { keepPossiblePickup } from './possiblePickup'

export const notSoldIn = (shopId: string | undefined, added?: ProductSelection): Product[] =>
  dishesNotSoldIn(shopId, basketWith(added), store().getters.productCatalog)

/** Whether the food can be brought to the car; of a shop that isn't chosen yet, only the brand is asked. */
export function hasDriveIn(shop: Pick<Shop, 'shopOptions'> | undefined): boolean {
  const { featureToggles, tenantSettings } = store().getters
  if (!featureToggles.driveInEnabled || !featureToggles.prepaidOrdersEnabled) return false
  if (!tenantSettings?.driveInDelivery) return false
  if (!shop) return true
  const { driveInDeliveryEnabled, paymentOptions } = shop.shopOptions ?? {}
  const takesCards = !paymentOptions?.shopPaymentOptionBypass || !!paymentOptions.prepaidOrdersEnabled
  return driveInDeliveryEnabled === true && takesCards
}

/** Stores whether the food is collected at the counter or brought to the car, which has a price of its own. */
export function setHandover(choice: number) {
  const { getters, commit } = store()
  commit(SET_TENANT_SPECIFIC_DATA, { key: 'deliveryChoice', value: choice })
  if (choice !== DRIVE_IN) return commit(REMOVE_FROM_TENANT_SPECIFIC_DATA, 'driveInDelivery')
  const { name = 'Drive-in delivery', price = 0 } = getters.tenantSettings?.driveInDelivery ?? {}
  commit(SET_TENANT_SPECIFIC_DATA, { key: 'driveInDelivery', value: { name, price } })
}

/** The order goes to this shop from now on; whatever held for the one before is asked for again. */
export async function changeShop(shop: Shop, handover: number | undefined): Promise<void> {
  const { getters, dispatch } = store()
  const choice = handover === DRIVE_IN && hasDriveIn(shop) ? DRIVE_IN : IN_STORE
  const isOtherHandover = (getters.tenantSpecificData.deliveryChoice ?? IN_STORE) !== choice
  if (isOtherHandover) setHandover(choice)

  const isOtherShop = getters.getShopData.id !== shop.id
  if (isOtherShop) {
    const lost = notSoldIn(shop.id).map(({ id }) => id)
    if (lost.length) await dispatch(REMOVE_FROM_CART, lost)
    if (appconfig.tenantConfig.shopSelectionEnabled) await dispatch('setGlobalSelectedShop', shop)
    await dispatch(CART_SET_SHOP_DATA, { ...toSelectedShop(shop), submitted: true })
    if (!shop.offersHeatableFood) await dispatch(MUST_BE_HEATED, false)
  }
  if (isOtherShop || isOtherHandover) await Promise.all([keepPossiblePickup(), isOtherShop && recheckCode()])
}
