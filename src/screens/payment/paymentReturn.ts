import type { LocationQuery } from 'vue-router'
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { logEvent } from '@/providers/LoggerProvider'
import { routeNames } from '@/router/routeNames'
import type { PaymentSaveReply } from '@/services/contracts'
import { paymentsService } from '@/services/repositories'
import type { OrderToPay } from '@/store/modules/cart/ordersToPay'
import type { PaymentReturn } from '@/store/modules/cart/payment'
import { CART_SAVE_PAYMENT } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { findPaidOrder, followOrder, hasBegunAnotherOrder, recordOf, recordPaidOrder } from './paidOrder'

/**
 * paid: the order can be followed. failed: the payment could not be confirmed, and the basket is as it was.
 * elsewhere: paid, but for an order that this browser does not know. nothing: the address asks for nothing.
 */
export type PaymentOutcome = 'paid' | 'failed' | 'elsewhere' | 'nothing'

export interface PaymentResult {
  outcome: PaymentOutcome
  /** All that is known of an order that was sent from elsewhere. */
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

/** The payment names an order of this device: the store saves it and empties its basket. */
async function saveOwnPayment(paymentData: PaymentReturn, order: OrderToPay): Promise<boolean> {
  const { getters, dispatch } = store()
  const record = await recordOf(order)
  const log = (success: boolean) =>
    appconfig.isBM6() &&
    logSavePayment({
      eventName: routeNames.payment,
      orderId: order.id,
      productSelection: getters.newOrder.productSelections,
      success,
    })
  try {
    const reply = await dispatch(CART_SAVE_PAYMENT, { paymentData, orderId: order.id })
    log(true)
    followOrder(record, reply)
    return true
  } catch {
    log(false)
    return false
  }
}

/** Hands a payment to the server without touching the basket; tells which order it paid. */
async function handIn({ method, ...payment }: PaymentReturn): Promise<PaymentSaveReply | undefined> {
  try {
    const reply = await paymentsService.savePayment(payment, method)
    return reply?.orderNumber ? reply : undefined
  } catch {
    return undefined
  }
}

const findOwnOrder = async (): Promise<PaymentResult> => ({
  outcome: (await findPaidOrder()) === 'paid' ? 'paid' : 'failed',
})

/** Anybody can write such an address: only an order that this device sent to its payment is recorded. */
async function takePayment(query: LocationQuery): Promise<PaymentResult> {
  const { ordersToPay, hasPendingOrder } = store().getters
  const payment = paymentOf(query)
  if (!payment || (hasPendingOrder && !ordersToPay.length)) return { outcome: 'nothing' }
  const own = query.paymentid && ordersToPay.find(({ id }) => id === text(query.orderId))
  if (own) return (await saveOwnPayment(payment, own)) ? { outcome: 'paid' } : findOwnOrder()

  // Which order was paid, only the server can tell.
  const reply = await handIn(payment)
  const paid = reply && ordersToPay.find(({ orderNumber }) => orderNumber === reply.orderNumber)
  if (paid) {
    await recordPaidOrder(paid, reply)
    return { outcome: 'paid' }
  }
  // The payment page may have been left, and the order found paid without it.
  if (reply && isLastOrderShown() && store().getters.lastOrderNumber === reply.orderNumber) {
    return { outcome: 'paid' }
  }
  if (reply) return { outcome: 'elsewhere', receipt: reply }
  return ordersToPay.length ? findOwnOrder() : { outcome: 'nothing' }
}

async function takeFreeOrder(query: LocationQuery): Promise<PaymentResult> {
  const { ordersToPay, zeroPaymentOrderNumber } = store().getters
  const orderNumber = text(query.orderNumber)
  const order = ordersToPay.find((entry) => entry.orderNumber === orderNumber)
  if (!orderNumber || !order || orderNumber !== zeroPaymentOrderNumber) return { outcome: 'nothing' }
  await recordPaidOrder(order, { orderNumber })
  return { outcome: 'paid' }
}

/** Where orders are not followed, the screen that thanks for the last one stays. */
const isLastOrderShown = () => {
  const { hasPendingOrder, newOrder } = store().getters
  return hasPendingOrder === undefined && !hasBegunAnotherOrder() && !!newOrder.lastOrderNumber
}

const takenKey = 'takenPayments'
const takenPayments = () => localStore.read(takenKey)?.split(' ') ?? []

/** Such an address can be opened again: its payment is handed in once. */
function rememberTaken(payment: string, { outcome, receipt }: PaymentResult) {
  if (!payment || (outcome !== 'paid' && outcome !== 'elsewhere')) return
  const taken = [payment, receipt?.orderNumber ?? ''].map(encodeURIComponent).join('/')
  localStore.write(takenKey, [taken, ...takenPayments()].slice(0, 20).join(' '))
}

function takenBefore(payment: string): PaymentResult | undefined {
  const taken = takenPayments().find((entry) => entry.split('/')[0] === encodeURIComponent(payment))
  if (!payment || !taken) return undefined
  const [, orderNumber] = taken.split('/').map(decodeURIComponent)
  if (orderNumber) return { outcome: 'elsewhere', receipt: { orderNumber } }
  return { outcome: isLastOrderShown() ? 'paid' : 'nothing' }
}

/** Where orders are not followed, a basket that was begun meanwhile hides the paid one: then its number is told. */
function besideNewBasket(result: PaymentResult, before: OrderToPay[]): PaymentResult {
  const { hasPendingOrder, ordersToPay } = store().getters
  const paid = before.find(({ id }) => !ordersToPay.some((order) => order.id === id))
  if (
    result.outcome !== 'paid' ||
    hasPendingOrder !== undefined ||
    !hasBegunAnotherOrder() ||
    !paid?.orderNumber
  )
    return result
  return { outcome: 'elsewhere', receipt: { orderNumber: paid.orderNumber } }
}

export async function takePaymentReturn(action: string, query: LocationQuery): Promise<PaymentResult> {
  if (action === 'zero') return takeFreeOrder(query)
  if (action !== 'accept') return { outcome: 'nothing' }
  const payment = text(query.paymentid) ?? text(query.txnid) ?? ''
  const taken = takenBefore(payment)
  if (taken) return taken
  const { ordersToPay } = store().getters
  const result = besideNewBasket(await takePayment(query), ordersToPay)
  rememberTaken(payment, result)
  return result
}
