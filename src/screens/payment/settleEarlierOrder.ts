import type { Router } from 'vue-router'
import { isBasketsOwn, isOld } from '@/store/modules/cart/sentOrders'
import { SET_ORDER_FATE } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { findPaidOrder, findPaidOrderForSure, openPaidOrder } from './paidOrder'
import { isUnclear, refusalOf, reportUncertainPayment, reportUnclearOrder } from './refusals'

/**
 * Before an order is sent: an earlier try may have been paid after all, and nobody pays twice. False: the customer
 * can't go on, and has been told why.
 */
export async function settleEarlierOrder(router: Router): Promise<boolean> {
  const earlier = await findPaidOrderForSure()
  if (earlier === 'paid') await openPaidOrder(router)
  if (earlier !== 'unknown') return earlier === 'unpaid'

  const { getters, commit } = store()
  const basket = getters.newOrder
  const old = getters.ordersToPay.find((order) => isBasketsOwn(order, basket) && isOld(order))
  if (!old) {
    reportUncertainPayment()
    return false
  }
  // The platform may never tell again: the customer, who knows whether they paid, decides from here on.
  commit(SET_ORDER_FATE, { dishes: [...basket.productSelections], ...old, fate: 'unknown' })
  if (!getters.isOrderUnclear) return settleEarlierOrder(router)
  reportUnclearOrder()
  return false
}

/** An order that can't be changed any more was paid while the button was pressed; one without an answer may be there. */
export const isPlacedAfterAll = async (failure: unknown): Promise<boolean> =>
  Boolean((refusalOf(failure) || isUnclear(failure)) && store().getters.newOrder.cartOrderId) &&
  (await findPaidOrder()) === 'paid'
