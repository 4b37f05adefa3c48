import appconfig from '@/config/appconfig'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import type { ProductCatalog } from '@/domains2/orders/types'
import type { Order, OrderReply, PaymentSaveReply } from '@/services/contracts'
import { lastTurn, oneTabAtATime } from '@/services/oneTabAtATime'
import { groupOrderRepository, orderRepository, paymentsService } from '@/services/repositories'
import { groupOrderRefusal } from '@/services/repositories/groupOrderRefusal'
import { readOtherTabs } from '@/store/otherTabsPause'
import { singleFlight } from '@/store/singleFlight'
import { flushPersistedState } from '@/store/storeInstance'
import type { ActionContext, Getters } from '@/store/types'
import { endOrderedGifts } from '@/store/waitingGifts'
import { deepCopy } from './contents'
import {
  buildChangedOrder,
  buildOrderPaidAtPickup,
  buildPrepaidOrder,
  buildTerminalOrder,
  type OrderChange,
  type OrderSource,
  type PaymentRequest,
} from './orderRequest'
import { recordOfOrder } from './orderRecord'
import type { SentOrder } from './sentOrder'
import type { CartState, DiscountCode } from './state'

type Context = ActionContext<CartState>

const newOrder = ({ state, getters }: Context): OrderSource => ({
  basket: state.persistedData.newCartData,
  getters,
})

async function send(order: Order): Promise<OrderReply> {
  const reply = (await orderRepository.sendOrder(order))?.data
  checkTypesOrFail.object.orFail(reply, 'orderReply')
  return reply as OrderReply
}

/** A catalog that can't be built any more must not keep a paid order from being recorded. */
function catalogIfAny(getters: Getters): ProductCatalog | null {
  try {
    return getters.productCatalog ?? null
  } catch {
    return null
  }
}

type RecordedOrder = Pick<
  SentOrder,
  'orderId' | 'record' | 'dishes' | 'orderNumber' | 'orderIsPrepaid' | 'totalAmountCents'
>

function recordSentOrder({ state, commit, getters }: Context, order: RecordedOrder) {
  const { productSelections } = state.persistedData.newCartData
  commit('CHECKOUT_ORDER_SENT', {
    ...order,
    productCatalog: catalogIfAny(getters),
    featureToggles: getters.featureToggles,
    applicationUserData: getters.applicationUserData,
  })
  const left = state.persistedData.newCartData.productSelections.map((dish) => dish.productSelectionId)
  const ordered = productSelections.filter((dish) => !left.includes(dish.productSelectionId))
  // The order stands, whatever becomes of the record of its gifts.
  endOrderedGifts(ordered).catch(() => undefined)
}

/**
 * Friends cannot add to an order that was sent. The page may be left for the payment before the server has heard of it:
 * then the next start tells it again.
 */
async function closeGroupOrder({ commit, getters }: Context): Promise<void> {
  const { groupOrderToClose, applicationUserIdpToken } = getters
  if (!groupOrderToClose || !applicationUserIdpToken) return
  const { groupOrderId, orderId } = groupOrderToClose
  const isHeard = await groupOrderRepository
    .updateOrderId(applicationUserIdpToken, groupOrderId, appconfig.tenantId, orderId)
    // A clear "no" is an end, too.
    .catch((failure: unknown) => Boolean(groupOrderRefusal(failure)))
  if (isHeard) commit('GROUP_ORDER_IS_CLOSED', groupOrderToClose)
}

async function initializePayment(context: Context, request: PaymentRequest): Promise<OrderReply> {
  const { commit, getters } = context
  const source = newOrder(context)
  const order = buildPrepaidOrder(source, request)
  const dishes = deepCopy(order.productSelections)
  const reply = await send(order)

  const hasNothingToPay = reply.payment?.paymentType === 'zeroPayment'
  if (!hasNothingToPay) checkTypesOrFail.string.orFail(reply.payment?.redirectUrl, 'redirectUrl')
  checkTypesOrFail.string.orFail(reply.extId, 'extId')

  const { pickupDate, pickupTime } = order
  commit('ORDER_TAKEN', {
    cartOrderId: reply.extId,
    orderTags: reply.orderTags ?? [],
    // From here on the basket holds the clock time that the server was told.
    pickupDate,
    pickupTime,
  })
  commit('REMEMBER_ORDER_TO_PAY', {
    id: reply.extId,
    orderNumber: reply.orderNumber,
    sentAt: Date.now(),
    record: recordOfOrder(getters, order),
    dishes,
  })
  commit('SET_ZERO_PAYMENT_ORDER_NUMBER', hasNothingToPay ? reply.orderNumber : null)
  if (reply.customerDetails) {
    const { email, name, telephone, emailNewsletter } = reply.customerDetails
    commit('USER_DATA_SET', { email, name, tel: telephone, emailNewsletter })
  }
  // The customer leaves the page for the payment now.
  flushPersistedState()
  return reply
}

async function initializeTerminalPayment(context: Context): Promise<OrderReply> {
  const order = buildTerminalOrder(newOrder(context))
  const reply = await send(order)
  checkTypesOrFail.string.orFail(reply.extId, 'extId')

  const { pickupDate, pickupTime } = order
  context.commit('ORDER_TAKEN', { cartOrderId: reply.extId, pickupDate, pickupTime })
  if (reply.customerDetails) {
    const { email, name, telephone } = reply.customerDetails
    context.commit('USER_DATA_SET', { email, name, tel: telephone })
  }
  return reply
}

async function submitOrder(
  context: Context,
  { discount }: { discount?: DiscountCode } = {},
): Promise<string> {
  const order = buildOrderPaidAtPickup(newOrder(context), discount)
  const record = recordOfOrder(context.getters, order)
  const dishes = deepCopy(order.productSelections)
  const { extId, orderNumber, orderTags } = await send(order)
  checkTypesOrFail.string.orFail(orderNumber, 'orderNumber')
  const { pickupDate, pickupTime } = order
  recordSentOrder(context, { orderNumber, record: { ...record, id: extId }, dishes })
  context.commit('ORDER_TAKEN', { cartOrderId: null, orderTags, pickupDate, pickupTime })
  flushPersistedState()
  return orderNumber
}

/** An answer without an order number confirms no payment. */
function confirmed(reply: PaymentSaveReply | undefined): PaymentSaveReply {
  checkTypesOrFail.string.orFail(reply?.orderNumber, 'orderNumber')
  return reply as PaymentSaveReply
}

/** What the payment page sends back; the server alone reads it. */
export interface PaymentReturn {
  method?: 'get' | 'post'
  [field: string]: unknown
}

async function savePayment(
  context: Context,
  {
    paymentData: { method = 'get', ...paymentData },
    orderId,
  }: { paymentData: PaymentReturn; orderId?: string },
): Promise<PaymentSaveReply> {
  const reply = confirmed(await paymentsService.savePayment(paymentData, method))
  const { orderNumber, totalAmountCents } = reply
  recordSentOrder(context, { orderId, orderNumber, totalAmountCents, orderIsPrepaid: true })
  return reply
}

async function saveOrderChange(context: Context, change: OrderChange): Promise<string> {
  const { state, commit, getters } = context
  const { editModeData, orderEditType } = state.persistedData
  const route = orderEditType === 'stepShop' ? '/admin/orders' : `/admin/orders/${editModeData.cartOrderId}`
  const reply = await send(buildChangedOrder({ basket: editModeData, getters }, change))
  checkTypesOrFail.string.orFail(reply.orderNumber, 'orderNumber')
  commit('DISABLE_ORDER_EDIT_MODE')
  commit('DISABLE_USER_EDIT_MODE')
  return route
}

/** What a tab tells the next one that sends an order. */
interface SentBasket {
  dishes: string[]
  /** Null: it is paid in the shop, and nothing more is to be done. */
  orderId: string | null
}

/**
 * A basket becomes one order, however many tabs send it. Whoever does not know yet that another tab has sent it is told
 * so, and changes nothing unasked; the next press goes on with that order here.
 */
function sendAlone<T>({ state, commit }: Context, send: () => Promise<T>): Promise<T> {
  const basket = () => state.persistedData.newCartData
  const dishesOf = () => basket().productSelections.map((dish) => dish.productSelectionId)
  const [dishes, turn, orderNumber] = [dishesOf(), lastTurn('order')?.id, basket().lastOrderNumber]

  /** The order that another tab has made of these dishes since the press. */
  function sentMeanwhile(): SentBasket | undefined {
    const last = lastTurn<SentBasket>('order')
    const isSame = dishes.length > 0 && dishes.every((id) => last?.note?.dishes.includes(id))
    return last?.id !== turn && isSame ? last?.note : undefined
  }
  return oneTabAtATime('order', async (leaveNote) => {
    readOtherTabs()
    const sent = sentMeanwhile()
    if (sent?.orderId && !basket().cartOrderId) commit('SET_CART_ORDER_ID', sent.orderId)
    // Dishes that were not paid for there are left.
    const isOrdered =
      dishes.length > 0 && (dishesOf().length === 0 || basket().lastOrderNumber !== orderNumber)
    if (sent || isOrdered || state.orderOfOtherTab !== null) {
      // A third tab may wait for its turn.
      leaveNote(sent)
      commit('ORDER_OF_OTHER_TAB_TOLD')
      throw AppErrors.createNewError('OrderSentElsewhere')
    }
    const reply = await send()
    leaveNote({ dishes, orderId: basket().cartOrderId } satisfies SentBasket)
    return reply
  })
}

export const cartPayment = {
  /** Sends the order and answers with the payment that the server has prepared for it. */
  CART_INITIALIZE_PAYMENT: singleFlight((context: Context, request: PaymentRequest) =>
    sendAlone(context, () => initializePayment(context, request)),
  ),
  /** The server says that an order is paid, though its payment never came back to this device. */
  CART_ORDER_PAID(context: Context, order: RecordedOrder): void {
    recordSentOrder(context, { ...order, orderIsPrepaid: true })
  },
  SEND_GROUP_ORDER_END: closeGroupOrder,
  CART_INITIALIZE_TERMINAL_PAYMENT: singleFlight(initializeTerminalPayment),
  CART_SUBMIT_ORDER: singleFlight((context: Context, options?: { discount?: DiscountCode }) =>
    sendAlone(context, () => submitOrder(context, options)),
  ),
  CART_SAVE_PAYMENT: singleFlight(savePayment),
  async CART_GET_ORDER_NUMBER_BY_PAYMENT(
    context: Context,
    { txnId }: { txnId: string },
  ): Promise<PaymentSaveReply> {
    const reply = confirmed(await paymentsService.getOrderNumberByPayment(txnId))
    recordSentOrder(context, { orderNumber: reply.orderNumber, orderIsPrepaid: true })
    return reply
  },
  SAVE_ORDER_CHANGE: singleFlight(saveOrderChange),
}
