import { v4 as randomUuid } from 'uuid'
import appconfig from '@/config/appconfig'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import type { ProductSelection } from '@/domains2/orders/types'
import type { ErrorReply, Order, OrderReply, PaymentSaveReply, StoredOrder } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { isFailedCall } from '@/services/http/failedCall'
import { isRefusal } from '@/services/http/refusal'
import { oneTabAtATime } from '@/services/oneTabAtATime'
import { groupOrderRepository, orderRepository, paymentsService } from '@/services/repositories'
import { groupOrderRefusal } from '@/services/repositories/groupOrderRefusal'
import { patience, within } from '@/services/waits'
import { isSameOrder, latestOrders } from '@/store/latestOrders'
import { catalogArrival } from '@/store/orderDomain'
import { readOtherTabs } from '@/store/otherTabsPause'
import { singleFlight } from '@/store/singleFlight'
import { flushPersistedState } from '@/store/storeInstance'
import type { ActionContext } from '@/store/types'
import { endOrderedGifts } from '@/store/waitingGifts'
import {
  buildChangedOrder,
  buildOrderPaidAtPickup,
  buildPrepaidOrder,
  buildTerminalOrder,
  type OrderChange,
  type OrderSource,
  type PaymentRequest,
} from './orderRequest'
import { contentsOf, holdOrder, type OrderContents } from './orderRecord'
import { areOtherTerms, isOtherOrder, termsOfBasket, termsOfSent, type OrderTerms } from './orderTerms'
import {
  concernsBasket,
  hasDishOf,
  isOrderOfBasket,
  lateTextFor,
  mayBeCooked,
  type SentOrder,
} from './sentOrders'
import type { CartState, DiscountCode } from './state'

type Context = ActionContext<CartState>

async function send(order: Order): Promise<OrderReply> {
  const reply = (await within(patience.order, orderRepository.sendOrder(order)))?.data
  checkTypesOrFail.object.orFail(reply, 'orderReply')
  return reply as OrderReply
}

/** The customer is led to the page that follows the order, and begins the next one with the choice of a shop. */
function leaveShop({ commit, getters }: Context): void {
  if (getters.purchaseCounter !== undefined) commit('INCREMENT_PURCHASE_COUNTER')
  // Dishes that are left in the basket are for another order, from the same shop.
  if (!getters.newOrder.productSelections.length) commit('UNSET_GLOBAL_SELECTED_SHOP')
  else if (getters.newOrder.orderSent) commit('CHECKOUT_RESET')
}

const hasContents = (order: SentOrder): order is SentOrder & OrderContents => order.bill !== undefined

/** Adds the basket's contents to an order that has none. */
function withContents({ getters }: Context, order: SentOrder): SentOrder & OrderContents {
  if (hasContents(order)) return order
  const basket = getters.newOrder
  const productSelections = order.dishes ?? (isOrderOfBasket(order, basket) ? basket.productSelections : [])
  return { ...order, ...contentsOf(holdOrder(getters), { productSelections }) }
}

/** Records, once, that the shop has the order: a customer may come back from one payment in several ways. */
async function placeOrder(
  context: Context,
  sent: SentOrder,
  reply: PaymentSaveReply,
  orderIsPrepaid = true,
): Promise<void> {
  const { commit, getters } = context
  // Its prices are still to be worked out.
  if (!hasContents(sent)) await catalogArrival()
  const isPlaced = getters.sentOrders.some(
    ({ id, extId, status }) => status === 'placed' && (id === sent.id || (extId && extId === sent.extId)),
  )
  if (isPlaced && !isOrderOfBasket(sent, getters.newOrder)) return
  const order = withContents(context, sent)
  const { orderNumber, totalAmountCents } = reply
  // Catering has no page that follows an order.
  const canBeFollowed = getters.hasPendingOrder !== undefined
  const lateText = canBeFollowed ? undefined : lateTextFor(order, getters.newOrder)
  if (lateText) commit('SET_GLOBAL_INFO_DIALOG', lateText)
  const isNew = !getters.sentOrders.some(
    (known) => known.status === 'placed' && known.orderNumber === orderNumber,
  )
  commit('CHECKOUT_ORDER_SENT', {
    order,
    orderNumber,
    totalAmountCents,
    orderIsPrepaid,
    canBeFollowed,
  })
  if (canBeFollowed && isNew) leaveShop(context)
  flushPersistedState()
  // A failure here doesn't affect the order.
  endOrderedGifts(order.dishes).catch(reportFault)
}

/** Records a payment by its order number; when no sent order has that number, the payment was for the basket. */
async function placeBasket(context: Context, reply: PaymentSaveReply): Promise<void> {
  const { ordersToPay, sentOrders, newOrder: basket } = context.getters
  const order = ordersToPay.find(({ orderNumber }) => orderNumber === reply.orderNumber)
  if (order) return placeOrder(context, order, reply)
  if (sentOrders.some(({ orderNumber }) => orderNumber === reply.orderNumber)) return
  const own = ordersToPay.find((other) => isOrderOfBasket(other, basket))
  const dishes = basket.productSelections
  await placeOrder(context, own ?? { id: randomUuid(), status: 'toPay', since: Date.now(), dishes }, reply)
}

/**
 * Tells the server that friends can't add to a group order any more, since it was sent. If the customer leaves for the
 * payment before the server has answered, the next start of the application tells it again.
 */
async function closeGroupOrder({ commit, getters }: Context): Promise<void> {
  const { groupOrderToClose, applicationUserIdpToken } = getters
  if (!groupOrderToClose || !applicationUserIdpToken) return
  const { groupOrderId, orderId } = groupOrderToClose
  const isHeard = await groupOrderRepository
    .updateOrderId(applicationUserIdpToken, groupOrderId, appconfig.tenantId, orderId)
    // Don't try again after a clear refusal.
    .catch((failure: unknown) => Boolean(groupOrderRefusal(failure)))
  if (isHeard) commit('GROUP_ORDER_IS_CLOSED', groupOrderToClose)
}

/** Clocks of phones may be wrong by some minutes. */
const clockErrorMs = 5 * 60_000

/**
 * Browsers repeat a request by themselves when the connection breaks. The platform then refuses the second one, though the
 * kitchen has the order. Finds it among those of the signed-in customer; one that is older has been ordered elsewhere.
 */
async function findFirstSending(
  { getters }: Context,
  tries: SentOrder[],
  dishes: ProductSelection[],
): Promise<StoredOrder | 'unknown' | undefined> {
  if (!getters.applicationUserLoggedIn) return 'unknown'
  const known = await within(patience.answer, latestOrders().catch(reportFault))
  if (!known) return 'unknown'
  const since = Math.min(...tries.map((order) => order.since))
  return known.find(
    (order) =>
      tries.some(({ shopId }) => isSameOrder(order, { dishes, shopId })) &&
      Date.parse(order.createdAt ?? '') > since - clockErrorMs,
  )
}

const saysGiftIsUsed = (failure: unknown): boolean =>
  isFailedCall<ErrorReply>(failure) && failure.response?.data?.errorCode === 'ProductSelectionExpiredError'

interface Sending {
  build: (source: OrderSource) => Order
  /** Throws if the answer isn't that of an accepted order. */
  check: (reply: OrderReply) => void
  /** The kitchen begins without waiting for a payment. */
  isCookedAtOnce?: boolean
}

/** Sends the basket as it is at this moment, and answers with the order that it has become. */
async function sendBasket(context: Context, { build, check, isCookedAtOnce }: Sending) {
  const { commit, getters } = context
  const held = holdOrder(getters)
  const order = build({ basket: held.basket, getters })
  const moment = { pickupDate: order.pickupDate, pickupTime: order.pickupTime }
  const { shopId } = order
  const attempt: SentOrder = { id: randomUuid(), status: 'sending', since: Date.now(), shopId }
  const wasOffline = !navigator.onLine
  if (isCookedAtOnce) {
    // Stored first: the customer may close the page before the answer comes.
    const replaces = order.cartOrderId ?? undefined
    commit('RECORD_SENT_ORDER', { ...attempt, replaces, ...contentsOf(held, moment) })
    flushPersistedState()
  }
  let reply: OrderReply
  try {
    reply = await send(order)
    check(reply)
  } catch (failure) {
    if (!isCookedAtOnce) throw failure
    if (!wasOffline && !isRefusal(failure)) throw AppErrors.createNewError('OrderUnclear', failure)
    const contents = contentsOf(held, moment)
    const isGiftUsed = saysGiftIsUsed(failure)
    const isEarlierTry = (order: SentOrder) =>
      order.status === 'sending' && order.id !== attempt.id && hasDishOf(order, contents.dishes)
    // A gift can only be in one order, so that the same answer counts for all tries with it.
    const tries = [attempt, ...(isGiftUsed ? getters.sentOrders.filter(isEarlierTry) : [])]
    const first = wasOffline ? undefined : await findFirstSending(context, tries, contents.dishes)
    // Perhaps this very order has used it: that stays unclear until somebody can say.
    if (first === 'unknown' && isGiftUsed) throw failure
    if (first && first !== 'unknown') {
      // `isPlacedAfterAll` asks the platform what has become of it.
      const { id, extId = id, orderNumber } = first
      commit('RECORD_SENT_ORDER', { ...attempt, ...contents, extId, orderNumber, status: 'toPay' })
      commit('SET_CART_ORDER_ID', extId)
    } else for (const { id } of tries) commit('RECORD_SENT_ORDER', { ...attempt, id, status: 'gone' })
    flushPersistedState()
    throw failure
  }
  const { extId, orderNumber, orderTags } = reply
  commit('ORDER_TAKEN', { ...moment, orderTags })
  const contents = contentsOf(held, { ...moment, ...(orderTags && { cartOrderTags: orderTags }) })
  return { reply, sent: { ...attempt, extId, orderNumber, ...contents } }
}

/** `agreed`: what the customer saw when they pressed. Without it, the basket counts as it is when the action begins. */
interface Press {
  agreed?: OrderTerms
}
/** `isFree`: the basket expects that there is nothing to pay. */
type PaymentStart = PaymentRequest & Press & { isFree?: boolean }

const hasNothingToPay = ({ payment }: OrderReply) => payment?.paymentType === 'zeroPayment'

function awaitPayment({ commit }: Context, sent: SentOrder, reply: OrderReply): void {
  commit('RECORD_SENT_ORDER', { ...sent, status: hasNothingToPay(reply) ? 'free' : 'toPay' })
  commit('SET_CART_ORDER_ID', reply.extId)
}

async function initializePayment(
  context: Context,
  { isFree, ...request }: PaymentStart,
): Promise<OrderReply> {
  const { reply, sent } = await sendBasket(context, {
    build: (source) => buildPrepaidOrder(source, request),
    check(answer) {
      if (!hasNothingToPay(answer)) checkTypesOrFail.string.orFail(answer.payment?.redirectUrl, 'redirectUrl')
      checkTypesOrFail.string.orFail(answer.extId, 'extId')
    },
    isCookedAtOnce: isFree,
  })
  awaitPayment(context, sent, reply)
  if (!reply.orderTags) context.commit('SET_CART_ORDER_TAGS', [])
  if (reply.customerDetails) {
    const { email, name, telephone, emailNewsletter } = reply.customerDetails
    context.commit('USER_DATA_SET', { email, name, tel: telephone, emailNewsletter })
  }
  // The customer leaves the page for the payment now.
  flushPersistedState()
  return reply
}

async function initializeTerminalPayment(context: Context): Promise<OrderReply> {
  const { reply, sent } = await sendBasket(context, {
    build: buildTerminalOrder,
    check: ({ extId }) => checkTypesOrFail.string.orFail(extId, 'extId'),
  })
  awaitPayment(context, sent, reply)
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
  const { reply, sent } = await sendBasket(context, {
    build: (source) => buildOrderPaidAtPickup(source, discount),
    check: ({ orderNumber }) => checkTypesOrFail.string.orFail(orderNumber, 'orderNumber'),
    isCookedAtOnce: true,
  })
  await placeOrder(context, sent, { orderNumber: reply.orderNumber }, false)
  return reply.orderNumber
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
    order,
  }: { paymentData: PaymentReturn; order?: SentOrder },
): Promise<PaymentSaveReply> {
  const reply = confirmed(await paymentsService.savePayment(paymentData, method))
  await (order ? placeOrder(context, order, reply) : placeBasket(context, reply))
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

/**
 * Whether the customer has agreed to another order than the one that another tab has sent to its payment. Paying there
 * would bring them that one, at its price, so it must not be proposed.
 */
const isChangedSince = (sent: SentOrder, agreed: OrderTerms): boolean =>
  sent.status === 'toPay' && areOtherTerms(termsOfSent(sent), agreed)

/**
 * Sends the basket unless another tab has sent it. A customer who presses in a tab that does not show that yet is told
 * so, and nothing is sent; their next press goes on with the other tab's order. Nor is anything sent if the basket has
 * become another order, or costs another sum, while the customer was waiting.
 */
function sendAlone<T>(
  { state, commit, getters }: Context,
  agreed = termsOfBasket(getters),
  send: () => Promise<T>,
): Promise<T> {
  const pressed = { ...getters.newOrder, productSelections: agreed.dishes }
  // Orders that the shop had before the press: the dishes that are still in the basket are for a new one.
  const placedBefore = getters.sentOrders.filter(({ status }) => status === 'placed').map(({ id }) => id)

  commit('SET_ORDER_ON_ITS_WAY', true)
  return oneTabAtATime('order', async () => {
    readOtherTabs()
    const { sentOrders, newOrder: basket } = getters
    const news = sentOrders.filter(
      ({ id }) => state.newOrdersOfOtherTabs.includes(id) && !placedBefore.includes(id),
    )
    commit('ORDERS_OF_OTHER_TABS_SEEN')
    if (news.some((order) => mayBeCooked(order, basket.productSelections)))
      throw AppErrors.createNewError('OrderUnclear')
    const sent = news.find((order) => concernsBasket(order, pressed))
    if (sent?.status === 'toPay' && !basket.cartOrderId) commit('SET_CART_ORDER_ID', sent.extId ?? null)
    const isEmptied = pressed.productSelections.length > 0 && basket.productSelections.length === 0
    if ((sent && !isChangedSince(sent, agreed)) || isEmptied)
      throw AppErrors.createNewError('OrderSentElsewhere')
    if (isOtherOrder(agreed, getters))
      throw AppErrors.createNewError('OrderChanged').addData('shownSum', agreed.sum)
    return send()
  }).finally(() => commit('SET_ORDER_ON_ITS_WAY', false))
}

export const cartPayment = {
  /** Sends the order and answers with the payment that the server has prepared for it. */
  CART_INITIALIZE_PAYMENT: singleFlight((context: Context, request: PaymentStart) =>
    sendAlone(context, request.agreed, () => initializePayment(context, request)),
  ),
  /** The server says that an order is paid, though its payment never came back to this device. */
  CART_ORDER_PAID(context: Context, { order, ...reply }: PaymentSaveReply & { order: SentOrder }) {
    return placeOrder(context, order, reply)
  },
  SEND_GROUP_ORDER_END: closeGroupOrder,
  /** At a kiosk's card terminal. Kept for the platform: no screen starts it. */
  CART_INITIALIZE_TERMINAL_PAYMENT: singleFlight(initializeTerminalPayment),
  CART_SUBMIT_ORDER: singleFlight((context: Context, options?: Press & { discount?: DiscountCode }) =>
    sendAlone(context, options?.agreed, () => submitOrder(context, options)),
  ),
  /** Can be repeated when no answer came: the order is recorded once. */
  CART_SAVE_PAYMENT: savePayment,
  async CART_GET_ORDER_NUMBER_BY_PAYMENT(
    context: Context,
    { txnId }: { txnId: string },
  ): Promise<PaymentSaveReply> {
    const reply = confirmed(await paymentsService.getOrderNumberByPayment(txnId))
    await placeBasket(context, { orderNumber: reply.orderNumber })
    return reply
  },
  SAVE_ORDER_CHANGE: singleFlight(saveOrderChange),
}
