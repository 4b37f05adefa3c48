import type { ShopPaymentOptions } from '@/services/contracts'
import { store } from '@/store/storeInstance'
import { isDriveInOrder } from './basket'

export const paymentOptionsOfShop = (): ShopPaymentOptions =>
  store().getters.getShopData.shopOptions?.paymentOptions ?? {}

/** A shop may take another kind of payment than the brand does. */
function takes(kind: 'prepaidOrdersEnabled' | 'postpaidOrdersEnabled', ofShop: ShopPaymentOptions): boolean {
  const { featureToggles } = store().getters
  return Boolean(ofShop.shopPaymentOptionBypass ? ofShop[kind] : featureToggles[kind])
}

export const canPayNow = (): boolean => takes('prepaidOrdersEnabled', paymentOptionsOfShop())

/** Orders that are brought to the car must be paid in advance. */
export const canPayAtPickup = (ofShop = paymentOptionsOfShop()): boolean =>
  !isDriveInOrder() && takes('postpaidOrdersEnabled', ofShop)
