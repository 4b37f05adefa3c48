import type { LocationQuery } from 'vue-router'
import appconfig from '@/config/appconfig'
import { logEvent } from '@/providers/LoggerProvider'
import { routeNames } from '@/router/routeNames'
import type { PaymentSaveReply } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { paymentsService } from '@/services/repositories'
import type { PaymentReturn } from '@/store/modules/cart/payment'
import type { OrderToPay, SentOrder } from '@/store/modules/cart/sentOrders'
import { CART_ORDER_PAID, CART_SAVE_PAYMENT, PAYMENT_HANDED_IN } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { endGiftsOrderedElsewhere } from '@/store/waitingGifts'
import { findPaidOrder, hasBegunAnotherOrder } from './paidOrder'

/**
 * - paid: a page of this browser shows the order.
 * - failed: the payment could not be confirmed, and the basket is as it was.
 * - elsewhere: paid, but no page shows the order, because it is a catering order of another browser or long over.
 * - nothing: the address confirms no payment.
 */
export type PaymentOutcome = 'paid' | 'failed' | 'elsewhere' | 'nothing'

export interface PaymentResult {
  outcome: PaymentOutcome
  /** Number and price of an order that no page here shows. */
  receipt?: PaymentSaveReply
}

interface SavedPayment {
  eventName?: string
  orderId?: string
  productSelection?: unknown[]
  success?: boolean
}

function logSavePayment({
  eventName = '',
  orderId = '',
  productSelection = [],
  success = true,
}: SavedPayment): void {
  logEvent({
    message: `The basket has ${success ? '' : 'not'} been cleared`,
    eventName,
    eventCategory: 'PaymentSaved',
    eventDomain: 'PaymentTracking',
    data: { orderId, productSelection },
  }).catch(() => undefined)
}

const text = (value: LocationQuery[string] | undefined) => [value].flat()[0] ?? undefined

/** What the payment page hands back, in its present form or in the older one. */
function paymentOf(query: LocationQuery): PaymentReturn | undefined {
  const paymentId = text(query.paymentid)
  if (paymentId) {
    const data = {
      order: { reference: text(query.orderId) },
      paymentId,
      authorization: text(query.authorization),
    }
    return { data, method: 'post' }
  }
  return query.txnid ? { ...query } : undefined
}

/** For a payment that names an order of this device. */
async function saveOwnPayment(
  paymentData: PaymentReturn,
  order: OrderToPay,
): Promise<PaymentSaveReply | undefined> {
  const { getters, dispatch } = store()
  const log = (success: boolean) =>
    appconfig.isBM6() &&
    logSavePayment({
      eventName: routeNames.payment,
      orderId: order.extId,
      productSelection: getters.newOrder.productSelections,
      success,
    })
  try {
    const reply = await dispatch(CART_SAVE_PAYMENT, { paymentData, order })
    log(true)
    return reply
  } catch (failure) {
    log(false)
    void reportFault(failure)
    return undefined
  }
}

/** For a payment that names no order of this browser. The server says which order was paid. */
async function handIn({ method, ...payment }: PaymentReturn): Promise<PaymentSaveReply | undefined> {
  const { getters, dispatch } = store()
  const reply = await paymentsService.savePayment(payment, method).catch(reportFault)
  if (!reply?.orderNumber) return undefined
  const order = getters.ordersToPay.find(({ orderNumber }) => orderNumber === reply.orderNumber)
  if (order) await dispatch(CART_ORDER_PAID, { ...reply, order })
  return reply
}

/** Called when the server has not confirmed the payment. Asks it whether the order is paid all the same. */
async function findOwnOrder(id: string | undefined): Promise<PaymentSaveReply | undefined> {
  const { getters } = store()
  const isNamed = ({ extId }: SentOrder) => !id || extId === id
  const isPaid = (await findPaidOrder(getters.ordersToPay.filter(isNamed))) === 'paid'
  const order = getters.sentOrders.find((sent) => sent.status === 'placed' && isNamed(sent))
  return order?.orderNumber && (isPaid || id) ? { orderNumber: order.orderNumber } : undefined
}

/** Catering has no page that follows an order: if the basket holds another one, the customer gets a receipt instead. */
function resultOf(receipt: PaymentSaveReply): PaymentResult {
  const { hasPendingOrder, followedOrders, lastOrder } = store().getters
  const shown = hasPendingOrder !== undefined ? followedOrders : hasBegunAnotherOrder() ? [] : [lastOrder]
  const isShown = shown.some((order) => order?.orderNumber === receipt.orderNumber)
  return isShown ? { outcome: 'paid' } : { outcome: 'elsewhere', receipt }
}

/** The chains' page also shows an order that was sent from another browser. `useServerRecord` fetches its data. */
function followedFrom({ totalAmountCents }: PaymentSaveReply, extId: string | undefined) {
  if (store().getters.hasPendingOrder === undefined) return undefined
  return { extId, isFollowed: true, record: { price: totalAmountCents && totalAmountCents / 100 } }
}

async function takePayment(query: LocationQuery): Promise<PaymentResult> {
  const { getters, commit } = store()
  const { ordersToPay, sentOrders } = getters
  const payment = text(query.paymentid) || text(query.txnid)
  const paymentData = paymentOf(query)
  if (!payment || !paymentData) return { outcome: 'nothing' }
  const takenBefore = sentOrders.find((order) => order.payment === payment)?.orderNumber
  if (takenBefore) return resultOf({ orderNumber: takenBefore })

  const id = query.paymentid ? text(query.orderId) : undefined
  const own = ordersToPay.find(({ extId }) => extId === id)
  const saved = await (own ? saveOwnPayment(paymentData, own) : handIn(paymentData))
  if (saved) {
    commit(PAYMENT_HANDED_IN, { payment, orderNumber: saved.orderNumber, ...followedFrom(saved, id) })
    endGiftsOrderedElsewhere().catch(reportFault)
  }
  const receipt = saved ?? (await findOwnOrder(id))
  return receipt ? resultOf(receipt) : { outcome: 'failed' }
}

async function takeFreeOrder(query: LocationQuery): Promise<PaymentResult> {
  const { getters, dispatch } = store()
  const orderNumber = text(query.orderNumber)
  const order = getters.ordersToPay.find((entry) => entry.orderNumber === orderNumber)
  if (!order || orderNumber !== getters.zeroPaymentOrderNumber) return { outcome: 'nothing' }
  await dispatch(CART_ORDER_PAID, { order, orderNumber })
  return resultOf({ orderNumber })
}

export async function takePaymentReturn(action: string, query: LocationQuery): Promise<PaymentResult> {
  if (action === 'zero') return takeFreeOrder(query)
  return action === 'accept' ? takePayment(query) : { outcome: 'nothing' }
}
