import type { LocationQuery } from 'vue-router'
import appconfig from '@/config/appconfig'
import { logEvent } from '@/providers/LoggerProvider'
import { routeNames } from '@/router/routeNames'
import { paymentsService } from '@/services/repositories'
import {
  BusinessModelStoreTypes as types,
  CART_INCREASE_STEP,
  CART_SAVE_PAYMENT,
  mainTid6MutationTypes,
  UNSET_GLOBAL_SELECTED_SHOP,
} from '@/store/mutation-types'
import type { PaymentReturn } from '@/store/modules/cart/payment'
import type { PendingOrderRecord } from '@/store/pendingOrder'
import { store } from '@/store/storeInstance'
import { closeBasket, orderInBasket, recordPaidOrder } from './paidOrder'

/**
 * paid: the order can be followed. failed: the payment could not be confirmed, and the basket is as it was.
 * elsewhere: paid, but not for the basket of this device. nothing: the address asks for nothing.
 */
export type PaymentOutcome = 'paid' | 'failed' | 'elsewhere' | 'nothing'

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

function followOrder(record: PendingOrderRecord): void {
  const { getters, commit } = store()
  commit(types.SET_PENDING_ORDER, record)
  if (getters.purchaseCounter !== undefined) commit(mainTid6MutationTypes.INCREMENT_PURCHASE_COUNTER)
  commit(UNSET_GLOBAL_SELECTED_SHOP)
  commit(CART_INCREASE_STEP, { currentStep: 'stepPickupData' })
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

/** The payment names our order: the store saves it and empties the basket. */
async function saveOwnPayment(paymentData: PaymentReturn, orderId: string): Promise<boolean> {
  const { getters, dispatch } = store()
  const order = orderInBasket()
  const log = (success: boolean) =>
    appconfig.isBM6() &&
    logSavePayment({
      eventName: routeNames.payment,
      orderId,
      productSelection: getters.newOrder.productSelections,
      success,
    })
  try {
    const { orderNumber } = await dispatch(CART_SAVE_PAYMENT, { paymentData })
    log(true)
    followOrder({ ...order, orderNumber })
    return true
  } catch {
    log(false)
    return false
  }
}

/** Hands a payment to the server without touching the basket; gives the number of the order that it paid. */
async function handIn({ method, ...payment }: PaymentReturn): Promise<string | undefined> {
  try {
    return (await paymentsService.savePayment(payment, method))?.orderNumber
  } catch {
    return undefined
  }
}

async function findPaidOrder(paidNumber?: string): Promise<boolean> {
  const isPaid = await recordPaidOrder(paidNumber)
  if (isPaid) store().commit(UNSET_GLOBAL_SELECTED_SHOP)
  return isPaid
}

/** Anybody can write such an address: only the order that this device sent to its payment is recorded. */
async function takePayment(query: LocationQuery): Promise<PaymentOutcome> {
  const { newOrder, hasPendingOrder } = store().getters
  const { cartOrderId } = newOrder
  const payment = paymentOf(query)
  if (!payment || (hasPendingOrder && !cartOrderId)) return 'nothing'
  if (!cartOrderId) return (await handIn(payment)) ? 'elsewhere' : 'nothing'
  if (query.paymentid && text(query.orderId) === cartOrderId) {
    const isSaved = (await saveOwnPayment(payment, cartOrderId)) || (await findPaidOrder())
    return isSaved ? 'paid' : 'failed'
  }
  // Which order was paid, only the server can tell.
  return (await findPaidOrder(await handIn(payment))) ? 'paid' : 'failed'
}

function takeFreeOrder(query: LocationQuery): PaymentOutcome {
  const orderNumber = text(query.orderNumber)
  if (!orderNumber || orderNumber !== store().getters.zeroPaymentOrderNumber) return 'nothing'
  const order = orderInBasket()
  closeBasket(orderNumber)
  followOrder({ ...order, orderNumber })
  return 'paid'
}

export async function takePaymentReturn(action: string, query: LocationQuery): Promise<PaymentOutcome> {
  if (action === 'accept') return takePayment(query)
  return action === 'zero' ? takeFreeOrder(query) : 'nothing'
}
