import type { Router } from 'vue-router'
import { routeNames } from '@/router/routeNames'
import type { PaymentSaveReply } from '@/services/contracts'
import { delay } from '@/services/appUtils'
import {
  BusinessModelStoreTypes as types,
  CART_INCREASE_STEP,
  CART_ORDER_PAID,
  CHECKOUT_RESET,
  FORGET_ORDER_TO_PAY,
  mainTid6MutationTypes,
  SET_GLOBAL_INFO_DIALOG,
  UNSET_GLOBAL_SELECTED_SHOP,
} from '@/store/mutation-types'
import { loadOrderDomain } from '@/store/orderDomain'
import type { OrderToPay } from '@/store/modules/cart/ordersToPay'
import type { OrderRecord } from '@/store/modules/cart/orderRecord'
import { store } from '@/store/storeInstance'
import { paymentStateOf } from './paymentState'

/** So long may a payment page still be open, or its answer be on the way. */
const payableMs = 60 * 60 * 1000
const tries = 3
const nextTryMs = 1500

/** What the customer will be told of an order. To be asked before the order is recorded, which empties the basket. */
export async function recordOf({ record }: OrderToPay): Promise<OrderRecord> {
  const { recordOfOrder } = await loadOrderDomain()
  const { getters } = store()
  return record ?? recordOfOrder(getters, getters.newOrder)
}

/** From here on the device shows the order until it is collected. */
export function followOrder(record: OrderRecord, { orderNumber, totalAmountCents }: PaymentSaveReply): void {
  const { getters, commit } = store()
  // Not every brand's customers can. Two ways may lead back from one payment.
  if (getters.hasPendingOrder === undefined || getters.pendingOrder?.orderNumber === orderNumber) return
  commit(types.SET_PENDING_ORDER, {
    ...record,
    orderNumber,
    price: totalAmountCents ? totalAmountCents / 100 : undefined,
  })
  if (getters.purchaseCounter !== undefined) commit(mainTid6MutationTypes.INCREMENT_PURCHASE_COUNTER)
  // Whoever has dishes for another order keeps the shop for it.
  if (!getters.newOrder.productSelections.length) commit(UNSET_GLOBAL_SELECTED_SHOP)
  else if (!hasBegunAnotherOrder()) commit(CHECKOUT_RESET)
}

export async function recordPaidOrder(order: OrderToPay, reply: PaymentSaveReply): Promise<void> {
  const record = await recordOf(order)
  const { getters, dispatch } = store()
  // Another part of the application may have recorded it meanwhile.
  if (!getters.ordersToPay.some(({ id }) => id === order.id)) return
  const { orderNumber, totalAmountCents = 0 } = reply
  await dispatch(CART_ORDER_PAID, { orderId: order.id, orderNumber, totalAmountCents })
  followOrder(record, reply)
}

/**
 * Customers pay, and never come back from the payment page: it was closed, or the connection was lost. The server
 * knows. A paid order is recorded and followed; "unknown" means that one of them may be paid.
 */
export async function findPaidOrder(): Promise<'paid' | 'unpaid' | 'unknown'> {
  const { getters, commit } = store()
  const mayBePaid = ({ id, sentAt }: OrderToPay) =>
    id === getters.newOrder.cartOrderId || Date.now() - sentAt < payableMs
  let isClear = true
  for (const order of getters.ordersToPay) {
    const state = await paymentStateOf(order.id)
    if (state.is === 'paid') {
      await recordPaidOrder(order, state)
      return 'paid'
    }
    if (state.is === 'gone') commit(FORGET_ORDER_TO_PAY, order.id)
    if (state.is === 'unknown' && mayBePaid(order)) isClear = false
  }
  return isClear ? 'unpaid' : 'unknown'
}

/** Asks again before it gives up: nobody pays twice because of one lost answer. */
export async function findPaidOrderForSure(): ReturnType<typeof findPaidOrder> {
  let found = await findPaidOrder()
  for (let left = tries - 1; left > 0 && found === 'unknown'; left -= 1) {
    await delay(nextTryMs)
    found = await findPaidOrder()
  }
  return found
}

/** What was only left over from an order that has just been sent is none yet. */
export const hasBegunAnotherOrder = (): boolean => {
  const { productSelections, orderSent } = store().getters.newOrder
  return productSelections.length > 0 && !orderSent
}

/** The page that follows the order; catering customers read there that it awaits the shop's confirmation. */
export async function openPaidOrder(router: Router, isReplacing = false): Promise<void> {
  const go = isReplacing ? router.replace : router.push
  if (router.hasRoute(routeNames.pendingOrder)) return void (await go('/pending-order'))
  const { getters, commit } = store()
  if (hasBegunAnotherOrder()) {
    // Whoever has begun another order since goes on with that, and knows that it is another one.
    commit(SET_GLOBAL_INFO_DIALOG, 'shopComponents.gt2.payment.earlierPaid')
    if (!isReplacing) return
  } else commit(CART_INCREASE_STEP, { currentStep: 'stepFinishWrapper' })
  await go(`/checkout/step/${getters.getCurrentStep}`)
}
