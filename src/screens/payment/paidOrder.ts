import type { Router } from 'vue-router'
import { delay } from '@/services/appUtils'
import { orderRepository } from '@/services/repositories'
import { patience } from '@/services/waits'
import { isBasketsOwn, isOld, isRecent, type OrderToPay } from '@/store/modules/cart/sentOrders'
import { confirmationStep } from '@/store/modules/cart/steps'
import {
  CART_INCREASE_STEP,
  CART_ORDER_PAID,
  ORDER_TOLD,
  SET_GLOBAL_INFO_DIALOG,
  SET_ORDER_FATE,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const tries = 3
const nextTryMs = 1500

/**
 * For an order that the shop has though nothing was charged. The customer may have changed it, down to nothing to pay,
 * and got no answer: then the shop has the changed order.
 */
function lastTryOf(order: OrderToPay): OrderToPay {
  const unanswered = store().getters.sentOrders.find(({ replaces }) => replaces === order.extId)
  return unanswered ? { ...unanswered, extId: order.extId, replaces: undefined } : order
}

/**
 * Asks the server whether an order was paid whose customer never came back from the payment page, and records it if so.
 * "unknown" means that one of them may be paid.
 */
export async function findPaidOrder(
  orders = store().getters.ordersToPay,
): Promise<'paid' | 'unpaid' | 'unknown'> {
  const { getters, commit, dispatch } = store()
  let isClear = true
  // All at once, so that several silent requests take no longer than one.
  const questions = orders.map((order) => ({ order, answer: orderRepository.findPaymentState(order.extId) }))
  for (const { order, answer } of questions) {
    const state = await answer
    if (state.is === 'paid') {
      await dispatch(CART_ORDER_PAID, { ...state, order: state.isUncharged ? lastTryOf(order) : order })
      return 'paid'
    }
    const isOwn = isBasketsOwn(order, getters.newOrder)
    if (state.is === 'gone' || (state.is === 'unpaid' && !isOwn && isOld(order)))
      commit(SET_ORDER_FATE, { ...order, fate: 'gone' })
    if (state.is === 'unknown' && (isOwn || isRecent(order))) isClear = false
  }
  return isClear ? 'unpaid' : 'unknown'
}

/**
 * Asks several times, so that one lost answer does not keep the customer from ordering. If the server is silent for the
 * whole first try, it is the last one: the customer waits for the result.
 */
export async function findPaidOrderForSure(): ReturnType<typeof findPaidOrder> {
  const latestTry = Date.now() + patience.answer
  let found = await findPaidOrder()
  for (let left = tries - 1; left > 0 && found === 'unknown' && Date.now() < latestTry; left -= 1) {
    await delay(nextTryMs)
    found = await findPaidOrder()
  }
  return found
}

/** Whether the basket holds another order; what was left over when the last one was sent does not count. */
export const hasBegunAnotherOrder = (): boolean => {
  const { productSelections, orderSent } = store().getters.newOrder
  return productSelections.length > 0 && !orderSent
}

/** The page that follows the order; catering customers read there that it awaits the shop's confirmation. */
export async function openPaidOrder(router: Router, isReplacing = false): Promise<void> {
  const go = isReplacing ? router.replace : router.push
  const { getters, commit } = store()
  if (getters.hasPendingOrder) return void (await go('/pending-order'))
  // Found when it was over: the chains have no page for it any more.
  const isOver = getters.hasPendingOrder === false
  if (isOver || hasBegunAnotherOrder()) {
    // The customer stays where they are, perhaps with the order that they have begun since, and is told the number.
    const text = hasBegunAnotherOrder() ? 'earlierOrder' : 'pastOrder'
    commit(SET_GLOBAL_INFO_DIALOG, `shopComponents.gt2.payment.${text}`)
    commit(ORDER_TOLD, getters.lastOrder?.orderNumber)
    if (isReplacing) await go(isOver ? '/' : `/checkout/step/${getters.getCurrentStep}`)
    return
  }
  commit(CART_INCREASE_STEP, { currentStep: 'stepFinishWrapper' })
  await go(`/checkout/step/${confirmationStep(getters.checkoutSteps)}`)
}
