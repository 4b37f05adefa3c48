import { store } from '@/store/storeInstance'
import { isDriveInOrder } from './basket'

/** A shop may take another kind of payment than the brand does. */
function takes(kind: 'prepaidOrdersEnabled' | 'postpaidOrdersEnabled'): boolean {
  const { featureToggles, getShopData } = store().getters
  const { shopPaymentOptionBypass, ...ofShop } = getShopData.shopOptions?.paymentOptions ?? {}
  return Boolean(shopPaymentOptionBypass ? ofShop[kind] : featureToggles[kind])
}

export const canPayNow = (): boolean => takes('prepaidOrdersEnabled')

/** Nobody takes money at the car. */
export const canPayAtPickup = (): boolean => !isDriveInOrder() && takes('postpaidOrdersEnabled')
