import appconfig from '@/config/appconfig'
import type { ProductSelection } from '@/domains2/orders/types'
import { isSame } from '@/store/stateTree'
import type { Getters } from '@/store/types'
import type { OrderContents, OrderRecord } from './orderRecord'
import type { CartBasket, CartPersistedData, CartReceiptLine, CartState, TenantSpecificData } from './state'

/*
 * The orders that this browser has sent, in one list that all tabs share. They are kept apart from the basket, because
 * the customer may change or empty the basket while an order is being paid or cooked.
 */

/**
 * - sending: sent without a payment first, and not answered yet. Without an answer, the kitchen may have it or not.
 * - toPay: the platform has it and waits for the payment.
 * - free: the platform has it, and there is nothing to pay.
 * - unknown: it was to be paid more than a day ago, and the platform can't say whether it was.
 * - placed: the shop has it.
 * - gone: it was refused, or can't be paid any more. `recordSentOrder` takes it off the list.
 */
export type SentOrderStatus = 'sending' | 'toPay' | 'free' | 'unknown' | 'placed' | 'gone'

/** The contents are missing in old orders, and where this browser knows only the order's id or number. */
export interface SentOrder extends Partial<OrderContents> {
  /** Made by this browser, a new one each time it sends the basket. */
  id: string
  status: SentOrderStatus
  /** When it was sent or, once the shop has it, when this browser learned that; in milliseconds. */
  since: number
  /** The shop that it was sent to */
  shopId?: string | null
  /** The platform's id of the order */
  extId?: string
  orderNumber?: string
  /** The `extId` of the earlier order that this one is to replace, until the platform has answered. */
  replaces?: string
  /** The provider's id of its payment. Customers may open the payment's return address again. */
  payment?: string
  isPrepaid?: boolean
  /** The platform charged another price than the basket showed. */
  isChanged?: boolean
  /** Catering: the customer has seen the order's number. Until then, each page leads to the confirmation. */
  isNumberSeen?: boolean
  /** Chains: the page "/pending-order" shows the order. False once the customer has closed it. */
  isFollowed?: boolean
  /** The number that the restaurant's till gave it, which is called out at the counter. */
  foreignOrderNumber?: string
  /** The purchase was reported to the analytics services. */
  isReported?: boolean
}

export type OrderToPay = SentOrder & { extId: string }

const hourMs = 60 * 60 * 1000
const dayMs = 24 * hourMs
const longestList = 20

/** The customer may still be on the payment page, or the answer on its way. */
export const isRecent = ({ since }: SentOrder): boolean => Date.now() - since < hourMs
/** Too old to be paid. */
export const isOld = ({ since }: SentOrder): boolean => Date.now() - since >= dayMs

const shares = ({ dishes = [] }: SentOrder, others: ProductSelection[], key: keyof ProductSelection) =>
  dishes.some((dish) => others.some((other) => other[key] === dish[key]))

export const hasDishOf = (order: SentOrder, dishes: ProductSelection[]): boolean =>
  shares(order, dishes, 'productSelectionId')

/** The basket was sent as this order. Sending it again changes the order instead of making a new one. */
export const isOrderOfBasket = ({ extId }: SentOrder, { cartOrderId }: CartBasket): boolean =>
  Boolean(extId) && extId === cartOrderId

export const concernsBasket = (order: SentOrder, basket: CartBasket): boolean =>
  isOrderOfBasket(order, basket) || hasDishOf(order, basket.productSelections)

/**
 * Whether the customer has written the basket's note after they had sent this order, for example on their way back to its
 * payment. The kitchen doesn't read it.
 */
export function hasLateNote(order: SentOrder, basket: CartBasket): boolean {
  const note = basket.specialNotes?.trim()
  return Boolean(note) && order.notes !== undefined && note !== order.notes && concernsBasket(order, basket)
}

const texts = 'shopComponents.defaultGlobalTemplate.orderSending'
/** Said of an order that lacks the customer's note. */
export const lateNoteText = `${texts}.lateNote`
const lateChangeText = `${texts}.lateChange`
export const isLateText = (text: string | null): boolean => text === lateNoteText || text === lateChangeText

/**
 * What catering customers are told of an order that lacks something, because they wrote or changed it in one tab while they
 * were at the payment in another.
 */
export function lateTextFor(order: SentOrder, basket: CartBasket): string | undefined {
  if (hasLateNote(order, basket)) return lateNoteText
  const { dishes, record, bill } = order
  const { productSelections, pickupDate, pickupTime, mustBeHeated } = basket
  if (!dishes || !record || !bill || !productSelections.length || !concernsBasket(order, basket)) return
  const inBasket = new Map(productSelections.map((dish) => [dish.productSelectionId, dish]))
  const isChanged =
    // A time that was taken back is no wish.
    (pickupDate && pickupDate !== record.pickupDate) ||
    (pickupTime && pickupTime !== record.pickupTime) ||
    mustBeHeated !== bill.isHeated ||
    dishes.some((dish) => !isSame(dish, inBasket.get(dish.productSelectionId)))
  return isChanged ? lateChangeText : undefined
}

/**
 * The kitchen may have these dishes already. Customers who have lost their basket pick the same products again, under
 * new selection ids.
 */
export const mayBeCooked = (order: SentOrder, dishes: ProductSelection[]): boolean =>
  (order.status === 'sending' || order.status === 'unknown') &&
  (hasDishOf(order, dishes) || (isRecent(order) && shares(order, dishes, 'productId')))

const awaitsPayment = (order: SentOrder): order is OrderToPay =>
  order.status === 'toPay' || order.status === 'free' || order.status === 'unknown'

/** Adds the order that the basket names, in case the list lacks it. */
function withOrderOfBasket({ sentOrders, newCartData: basket }: CartPersistedData): SentOrder[] {
  const extId = basket.cartOrderId
  if (!extId || sentOrders.some((order) => isOrderOfBasket(order, basket))) return sentOrders
  return [{ id: extId, extId, status: 'toPay', since: Date.now() }, ...sentOrders]
}

const hasConfirmation = ({ status, record }: SentOrder) => status === 'placed' && record !== undefined

/** Not simply the first one: when two tabs change the list at the same time, its order may change. */
const latest = (orders: SentOrder[]): SentOrder | undefined =>
  orders.reduce<SentOrder | undefined>(
    (found, order) => (found && found.since >= order.since ? found : order),
    undefined,
  )

/**
 * In milliseconds. Reads the pickup in the device's time zone, because the first screen doesn't load the shops' time zones.
 * Without a pickup time, it is when the order was placed.
 */
function pickupOf({ record, since }: SentOrder): number {
  const pickup = Date.parse(`${record?.pickupDate}T${record?.pickupTime}`)
  return Number.isNaN(pickup) ? since : pickup
}

/** Removes personal data, and keeps what `takePaymentReturn` needs when a return address is opened again. */
const withoutContents = ({ id, status, since, orderNumber, payment }: SentOrder): SentOrder => ({
  id,
  status,
  since,
  orderNumber,
  payment,
})

/**
 * Removes old orders. Of those that shops have, only the latest one and those that the customer follows keep their
 * contents, until the day after the pickup.
 */
function tidy(persistedData: CartPersistedData, orders: SentOrder[]): void {
  const basket = persistedData.newCartData
  const last = latest(orders.filter(hasConfirmation))
  const isNeeded = (order: SentOrder) =>
    (order.status !== 'placed' && hasDishOf(order, basket.productSelections)) ||
    Date.now() - order.since < (order.status === 'sending' ? 1 : 30) * dayMs
  const isKept = (order: SentOrder, place: number) =>
    isOrderOfBasket(order, basket) || (place < longestList && isNeeded(order))
  const isShown = (order: SentOrder) =>
    (order === last || (order.isFollowed && order.status === 'placed')) &&
    (!isOld(order) || Date.now() - Date.parse(order.record?.pickupDate ?? '') < 2 * dayMs)
  persistedData.sentOrders = orders
    .filter((order, place) => isShown(order) || isKept(order, place))
    .map((order) => (order.status !== 'placed' || isShown(order) ? order : withoutContents(order)))
}

/** Puts the order first in the list, and removes its earlier entries and the orders that it replaces. */
export function recordSentOrder({ persistedData }: CartState, order: SentOrder): void {
  const { sentOrders, newCartData: basket } = persistedData
  const { id, extId, status, dishes = [] } = order
  const isAnswered = status !== 'unknown' && status !== 'gone'
  const isSuperseded = (other: SentOrder) =>
    other.id === id ||
    (extId !== undefined && (other.extId === extId || (isAnswered && other.replaces === extId))) ||
    (status === 'placed' && mayBeCooked(other, dishes))
  // This order can't be changed any more, so the basket becomes a new one when it is sent.
  if (status !== 'toPay' && status !== 'free' && isOrderOfBasket(order, basket)) basket.cartOrderId = null
  const others = sentOrders.filter((other) => !isSuperseded(other))
  // Earlier orders stay the earlier ones when the device's clock is set back.
  if (status === 'placed') for (const other of others) other.since = Math.min(other.since, order.since)
  tidy(persistedData, status === 'gone' ? others : [order, ...others])
}

export const sentOrderGetters = {
  sentOrders: ({ persistedData }: CartState): SentOrder[] => persistedData.sentOrders,
  /** Orders that may have been paid without this browser knowing. Includes the order that the basket was sent as. */
  ordersToPay: ({ persistedData }: CartState): OrderToPay[] =>
    withOrderOfBasket(persistedData).filter(
      (order): order is OrderToPay =>
        awaitsPayment(order) || isOrderOfBasket(order, persistedData.newCartData),
    ),
  /** "/payment/zero" confirms this order number and no other. */
  zeroPaymentOrderNumber: ({ persistedData }: CartState): string | null =>
    persistedData.sentOrders.find(({ status }) => status === 'free')?.orderNumber ?? null,
  /** The kitchen may have the basket's dishes already, so sending them could cook them twice. */
  isOrderUnclear: ({ persistedData: { sentOrders, newCartData } }: CartState): boolean =>
    sentOrders.some((order) => mayBeCooked(order, newCartData.productSelections)),
}

interface PaidOrder extends Pick<SentOrder, 'extId' | 'record' | 'isFollowed'> {
  payment: string
  orderNumber: string
}

const lastOrder = ({ persistedData }: CartState): SentOrder | undefined =>
  latest(persistedData.sentOrders.filter(hasConfirmation))

export const lastOrderGetters = {
  /** The order that catering's confirmation and the purchase reports are about. */
  lastOrder,
  /**
   * The orders on the chains' page "/pending-order": those that their customer has not closed and whose pickup is not too
   * long ago. The next one to fetch comes first. Behind the others stand orders of which only the number is known, until the
   * server has told their pickup, and last those whose pickup was over an hour ago.
   */
  followedOrders: ({ persistedData, now }: CartState, getters: Getters): SentOrder[] => {
    const lifetimeMs =
      getters.tenantSettings?.timers?.resetOrderStateAfterMs ??
      appconfig.tenantConfig.timers?.resetOrderStateAfterMs ??
      dayMs
    const isOver = (order: SentOrder, ageMs: number) => now - pickupOf(order) >= ageMs
    const rank = (order: SentOrder) => (isOver(order, hourMs) ? 2 : order.record?.pickupTime ? 0 : 1)
    return persistedData.sentOrders
      .filter((order) => order.status === 'placed' && order.isFollowed && !isOver(order, lifetimeMs))
      .sort((one, other) => rank(one) - rank(other) || pickupOf(one) - pickupOf(other))
  },
  /** The order whose number the page shows large. After it is closed, that is the next one. */
  followedOrder: (_state: CartState, getters: Getters): SentOrder | undefined => getters.followedOrders[0],
  /** A catering order whose customer has not seen its number yet: the next page leads to its confirmation. */
  orderToShow: (state: CartState, getters: Getters): SentOrder | undefined => {
    const order = lastOrder(state)
    const isToShow = order?.id === state.lastOrderOfThisTab && !order?.isNumberSeen
    return getters.hasPendingOrder === undefined && isToShow ? order : undefined
  },
  lastOrderNumber: (state: CartState): string | false => lastOrder(state)?.orderNumber ?? false,
  lastOrderPrice: (state: CartState): number => lastOrder(state)?.bill?.price ?? 0,
  lastOrderPriceWithReturnableItems: (state: CartState): number => lastOrder(state)?.bill?.total ?? 0,
  lastOrderProductIds: (state: CartState): string[] => lastOrder(state)?.bill?.productIds ?? [],
  lastOrderReceiptLines: (state: CartState): CartReceiptLine[] => lastOrder(state)?.bill?.receiptLines ?? [],
  lastOrderIsHeated: (state: CartState): boolean => lastOrder(state)?.bill?.isHeated ?? false,
  lastOrderTenantSpecificData: (state: CartState): TenantSpecificData =>
    lastOrder(state)?.bill?.options ?? {},
  productCategory: (state: CartState): ProductSelection[] => lastOrder(state)?.dishes ?? [],
  isOrderChanged: (state: CartState): boolean => lastOrder(state)?.isChanged ?? false,
  pixelPurchaseFired: (state: CartState): boolean => lastOrder(state)?.isReported ?? false,
  getOrderIsPrepaid: (state: CartState): boolean => {
    const { orderEditMode, editModeData } = state.persistedData
    return Boolean(orderEditMode ? editModeData.orderIsPrepaid : lastOrder(state)?.isPrepaid)
  },
}

export const placedOrder = (
  { persistedData }: CartState,
  number: string | undefined,
): SentOrder | undefined =>
  persistedData.sentOrders.find(({ status, orderNumber }) => status === 'placed' && orderNumber === number)

export const sentOrderMutations = {
  RECORD_SENT_ORDER: recordSentOrder,
  /**
   * The server has confirmed a payment. If the order was sent from another browser, it gets an entry here. The customer
   * may open the payment's return address again, which must not count as another payment.
   */
  PAYMENT_HANDED_IN(state: CartState, { payment, orderNumber, ...order }: PaidOrder): void {
    const own = placedOrder(state, orderNumber)
    if (own) own.payment = payment
    else
      recordSentOrder(state, {
        id: payment,
        status: 'placed',
        since: Date.now(),
        payment,
        orderNumber,
        ...order,
      })
  },
  /** The server's data of an order that was sent from another browser. */
  SET_ORDER_RECORD(
    state: CartState,
    { orderNumber, record }: { orderNumber: string; record: OrderRecord },
  ): void {
    const order = placedOrder(state, orderNumber)
    if (order) order.record = record
  },
  SET_FOREIGN_ORDER_NUMBER(
    state: CartState,
    { orderNumber, foreignOrderNumber }: { orderNumber: string; foreignOrderNumber: string },
  ): void {
    const order = placedOrder(state, orderNumber)
    if (order) order.foreignOrderNumber = foreignOrderNumber
  },
  /** The customer has closed the order on its page. */
  CLOSE_ORDER(state: CartState, orderNumber: string | undefined): void {
    const order = placedOrder(state, orderNumber)
    if (order) order.isFollowed = false
  },
  SET_NOW(state: CartState): void {
    state.now = Date.now()
  },
  ORDER_NUMBER_SEEN(state: CartState, orderNumber: string | undefined): void {
    const order = placedOrder(state, orderNumber)
    if (order) order.isNumberSeen = true
  },
  FACEBOOK_PIXEL_PURCHASE(state: CartState): void {
    const order = lastOrder(state)
    if (order) order.isReported = true
  },
  /** Each time the application starts. */
  TIDY_SENT_ORDERS(state: CartState): void {
    const { persistedData } = state
    tidy(persistedData, withOrderOfBasket(persistedData))
    state.lastOrderOfThisTab = lastOrder(state)?.id
  },
  /** Removes personal data. Orders that may still be paid, cooked or collected stay in the list. */
  REMOVE_USER_DATA({ persistedData }: CartState): void {
    persistedData.sentOrders = persistedData.sentOrders.map((order) =>
      order.status !== 'placed'
        ? { ...order, telephone: undefined, notes: undefined }
        : order.isFollowed
          ? { ...order, telephone: undefined, extId: undefined }
          : withoutContents(order),
    )
  },
  TAKE_OVER_SENT_ORDERS(state: CartState, theirs: SentOrder[]): void {
    const isNews = ({ id, status }: SentOrder) =>
      !state.persistedData.sentOrders.some((own) => own.id === id && own.status === status)
    state.newOrdersOfOtherTabs.push(...theirs.filter(isNews).map(({ id }) => id))
    state.persistedData.sentOrders = theirs
  },
  ORDERS_OF_OTHER_TABS_SEEN(state: CartState): void {
    state.newOrdersOfOtherTabs = []
  },
}
