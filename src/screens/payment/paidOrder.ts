import type { Router } from 'vue-router'
import { delay } from '@/services/appUtils'
import { reportFault } from '@/services/faults'
import { isAnyTabAt } from '@/services/oneTabAtATime'
import { orderRepository } from '@/services/repositories'
import { patience, within } from '@/services/waits'
import { isSameOrder, latestOrders } from '@/store/latestOrders'
import {
  concernsBasket,
  isOrderOfBasket,
  isOld,
  isRecent,
  lateNoteText,
  type OrderToPay,
} from '@/store/modules/cart/sentOrders'
import { confirmationStep } from '@/store/modules/cart/steps'
import {
  CART_INCREASE_STEP,
  CART_ORDER_PAID,
  ORDER_NUMBER_SEEN,
  SET_GLOBAL_INFO_DIALOG,
  RECORD_SENT_ORDER,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { closeGroupOrder } from './closeGroupOrder'

const tries = 3
const nextTryMs = 1500

/**
 * The order as the customer sent it last. For an order that the shop has without a payment: the customer may have
 * changed it so that there was nothing to pay, and got no answer.
 */
function lastTryOf(order: OrderToPay): OrderToPay {
  const unanswered = store().getters.sentOrders.find(({ replaces }) => replaces === order.extId)
  return unanswered ? { ...unanswered, extId: order.extId, replaces: undefined } : order
}

/**
 * An order that was sent without a payment, and never answered, has no id here by which to ask for it. If the platform has it,
 * it is among those of the signed-in customer.
 */
async function identifyUnansweredOrders(): Promise<void> {
  const { getters, commit } = store()
  const unanswered = getters.sentOrders.filter(
    ({ status, replaces, dishes }) => status === 'sending' && !replaces && dishes?.length,
  )
  // Another tab may still be waiting for its answer.
  if (!unanswered.length || !getters.applicationUserLoggedIn || (await isAnyTabAt('order'))) return
  const known = await within(patience.answer, latestOrders().catch(reportFault))
  for (const sent of unanswered) {
    const order = known?.find((other) => isSameOrder(other, sent))
    if (!order) continue
    const { id, extId = id, orderNumber } = order
    commit(RECORD_SENT_ORDER, { ...sent, extId, orderNumber, status: 'toPay' })
  }
}

/**
 * Asks the server whether one of the orders was paid, although the customer never came back from the payment page, or is
 * being cooked, although no answer came. Records the first one. "unknown": one of them may be paid.
 */
export async function findPaidOrder(orders?: OrderToPay[]): Promise<'paid' | 'unpaid' | 'unknown'> {
  const { getters, commit, dispatch } = store()
  if (!orders) await identifyUnansweredOrders()
  let isClear = true
  // All at once, so that several silent requests take no longer than one.
  const questions = (orders ?? getters.ordersToPay).map((order) => ({
    order,
    answer: orderRepository.findPaymentState(order.extId),
  }))
  for (const { order, answer } of questions) {
    const state = await answer
    if (state.is === 'paid') {
      const sent = state.isUncharged ? lastTryOf(order) : order
      // After a lost answer, friends could still add dishes that nobody would cook.
      if (concernsBasket(sent, getters.newOrder)) await closeGroupOrder(state.id, sent.dishes)
      await dispatch(CART_ORDER_PAID, { ...state, order: sent })
      return 'paid'
    }
    const isOwn = isOrderOfBasket(order, getters.newOrder)
    if (state.is === 'gone' || (state.is === 'unpaid' && !isOwn && isOld(order)))
      commit(RECORD_SENT_ORDER, { ...order, status: 'gone' })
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

/** Whether the basket holds another order. Dishes that were left over from the last one don't count. */
export const hasBegunAnotherOrder = (): boolean => {
  const { productSelections, orderSent } = store().getters.newOrder
  return productSelections.length > 0 && !orderSent
}

/**
 * Opens the page of the order that has turned out to be paid: "/pending-order" of the chains, the confirmation of
 * catering. Where that isn't possible, a message names the order's number, and the customer stays on their page.
 */
export async function openPaidOrder(router: Router, isReplacing = false): Promise<void> {
  const go = isReplacing ? router.replace : router.push
  const { getters, commit } = store()
  const { pendingOrder, lastOrder, followedOrders } = getters
  const isFollowed = followedOrders.some(({ orderNumber }) => orderNumber === lastOrder?.orderNumber)
  if (pendingOrder && (isReplacing || isFollowed)) return void (await go('/pending-order'))
  // The chains' page doesn't show an order whose pickup was long ago.
  const isPast = pendingOrder !== undefined
  if (isPast || hasBegunAnotherOrder()) {
    const text = hasBegunAnotherOrder() ? 'earlierOrder' : 'pastOrder'
    // That the order lacks a note, perhaps about an allergy, is more important. That message names the order, too.
    if (getters.globalInfoDialog !== lateNoteText)
      commit(SET_GLOBAL_INFO_DIALOG, `shopComponents.gt2.payment.${text}`)
    commit(ORDER_NUMBER_SEEN, lastOrder?.orderNumber)
    if (isReplacing) await go(isPast ? '/' : `/checkout/step/${getters.getCurrentStep}`)
    return
  }
  commit(CART_INCREASE_STEP, { currentStep: 'stepFinishWrapper' })
  await go(`/checkout/step/${confirmationStep(getters.checkoutSteps)}`)
}
