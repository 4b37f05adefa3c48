import type { Router } from 'vue-router'
import { isOrderOfBasket, isOld } from '@/store/modules/cart/sentOrders'
import { CHECKOUT_RESET, CLEAR_GLOBAL_ERRORS, RECORD_SENT_ORDER } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { findPaidOrder, findPaidOrderForSure, openPaidOrder } from './paidOrder'
import { isUnclear, refusalOf, reportUncertainPayment, reportUnclearOrder } from './refusals'

/**
 * For customers who have pressed to order all that the basket shows. What is left in it after a paid order is not ordered
 * yet: without the reset, they would be thanked for the former order, and take the rest for ordered, too.
 */
async function findPaidBasket(find: typeof findPaidOrderForSure): ReturnType<typeof findPaidOrder> {
  const found = await find()
  const { getters, commit } = store()
  if (found === 'paid' && getters.newOrder.productSelections.length) commit(CHECKOUT_RESET)
  return found
}

/**
 * Finds out, before the basket is sent, whether the customer has paid for it already. False: they can't go on, and have
 * been told why.
 */
export async function settleEarlierOrder(router: Router): Promise<boolean> {
  const earlier = await findPaidBasket(findPaidOrderForSure)
  if (earlier === 'paid') await openPaidOrder(router)
  if (earlier !== 'unknown') return earlier === 'unpaid'

  const { getters, commit } = store()
  const basket = getters.newOrder
  const old = getters.ordersToPay.find((order) => isOrderOfBasket(order, basket) && isOld(order))
  if (!old) {
    reportUncertainPayment()
    return false
  }
  // After a day, the platform may never be able to say. The customer is warned, and can then send the basket again.
  commit(RECORD_SENT_ORDER, { dishes: [...basket.productSelections], ...old, status: 'unknown' })
  if (!getters.isOrderUnclear) return settleEarlierOrder(router)
  reportUnclearOrder()
  return false
}

/** After a failure: whether the shop has the order all the same, paid meanwhile or accepted without our hearing it. */
export async function isPlacedAfterAll(failure: unknown): Promise<boolean> {
  if (!refusalOf(failure) && !isUnclear(failure)) return false
  const { getters, commit } = store()
  const mayBePlaced = Boolean(getters.newOrder.cartOrderId || getters.isOrderUnclear)
  if (!mayBePlaced || (await findPaidBasket(findPaidOrder)) !== 'paid') return false
  // The request layer has shown the refusal, which would contradict the confirmation.
  commit(CLEAR_GLOBAL_ERRORS)
  return true
}
