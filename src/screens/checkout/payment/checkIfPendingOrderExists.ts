import type { Router } from 'vue-router'
import { createComponentShop } from '@/domains2/orders/componentShop'
import { orderRepository, shopRepository } from '@/services/repositories'
import {
  BusinessModelStoreTypes as types,
  CHECKOUT_ORDER_SENT,
  UNSET_GLOBAL_SELECTED_SHOP,
} from '@/store/mutation-types'
import type { PendingOrderRecord } from '@/store/pendingOrder'
import { store } from '@/store/storeInstance'

const orNothing = async <T>(answer: Promise<{ data: T } | undefined>): Promise<T | undefined> => {
  try {
    return (await answer)?.data
  } catch {
    return undefined
  }
}

/** A customer may close the payment page after paying, before it has come back: the server knows. */
export async function checkIfPendingOrderExists(router: Router): Promise<void> {
  const { getters, commit } = store()
  const { cartOrderId } = getters
  if (!cartOrderId) return
  const order = await orNothing(orderRepository.findOne(cartOrderId, false, false, undefined, true))
  if (order?.status !== 'confirmed' || !order.orderNumber) return
  const shop = await orNothing(shopRepository.findOne(order.shopId ?? ''))
  // The return page may have recorded the order meanwhile.
  if (!shop || getters.cartOrderId !== cartOrderId) return

  const record = {
    orderNumber: order.orderNumber,
    pickupDate: order.pickupDate,
    pickupTime: order.pickupTime,
    receiptLines: order.receiptLines,
    orderLines: order.orderLines,
    shopName: shop.shopName,
    shopAddress: createComponentShop(shop).shopAddress,
    shopCoordinates: shop.shopCoordinates,
    shopTimeZone: shop.shopTimeZone,
    shopCountryCode: shop.shopAddress?.country,
    shopPhone: shop.shopTelephoneNumber,
    discount: getters.discount.promoCode || null,
  } as PendingOrderRecord
  commit(CHECKOUT_ORDER_SENT, {
    orderNumber: order.orderNumber,
    orderIsPrepaid: true,
    totalAmountCents: Number(order.totalAmountCents ?? 0),
    productCatalog: getters.productCatalog,
    featureToggles: getters.featureToggles,
    applicationUserData: getters.applicationUserData,
  })
  commit(types.SET_PENDING_ORDER, record)
  commit(UNSET_GLOBAL_SELECTED_SHOP)
  await router.push('/pending-order')
}
