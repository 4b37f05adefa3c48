import appconfig from '@/config/appconfig'
import type { ProductSelection } from '@/domains2/orders/types'
import type { Getters } from '@/store/types'
import type { OrderContents, OrderRecord } from './orderRecord'
import type { CartBasket, CartPersistedData, CartReceiptLine, CartState, TenantSpecificData } from './state'

/*
 * What has become of the orders that have left this device: one list, which all tabs share. It stands apart from the
 * basket, which may be changed or emptied meanwhile.
 */

/**
 * sending: on its way to the kitchen with no payment between; if it stays so, nobody knows whether it has arrived.
 * toPay: the platform has it, and waits for its payment. free: the platform has it, and there is nothing to pay.
 * unknown: it went to its payment long ago, and the platform cannot say what became of it.
 * placed: the shop has it. gone: it was refused, or can't be paid any more; such an order leaves the list.
 */
export type Fate = 'sending' | 'toPay' | 'free' | 'unknown' | 'placed' | 'gone'

/** Its contents are missing once nobody needs them, or when only its id is known. */
export interface SentOrder extends Partial<OrderContents> {
  /** Made by this device, anew each time it sends the basket. */
  id: string
  fate: Fate
  /** When it was sent, or placed; in milliseconds. */
  since: number
  /** The platform's external id */
  extId?: string
  orderNumber?: string
  /** The `extId` of the earlier order that this one is to replace, until the platform has answered. */
  replaces?: string
  /** The payment that was handed in for it. */
  payment?: string
  isPrepaid?: boolean
  /** What was charged is not what the basket had promised. */
  isChanged?: boolean
  /** Its number has been on the screen. */
  isTold?: boolean
  /** The chains have a page that shows an order until its customer closes it. */
  isFollowed?: boolean
  /** What the restaurant's till calls it. */
  foreignOrderNumber?: string
  /** The statistics know of the purchase. */
  isReported?: boolean
}

export type OrderToPay = SentOrder & { extId: string }

const hourMs = 60 * 60 * 1000
const dayMs = 24 * hourMs
const longestList = 20

/** So long may a payment page still be open, or its answer be on the way. */
export const isRecent = ({ since }: SentOrder): boolean => Date.now() - since < hourMs
/** After a day nobody pays any more. */
export const isOld = ({ since }: SentOrder): boolean => Date.now() - since >= dayMs

const shares = ({ dishes = [] }: SentOrder, others: ProductSelection[], key: keyof ProductSelection) =>
  dishes.some((dish) => others.some((other) => other[key] === dish[key]))

export const hasDishOf = (order: SentOrder, dishes: ProductSelection[]): boolean =>
  shares(order, dishes, 'productSelectionId')

/** Sending the basket again would change this order instead of making a new one. */
export const isBasketsOwn = ({ extId }: SentOrder, { cartOrderId }: CartBasket): boolean =>
  Boolean(extId) && extId === cartOrderId

export const concernsBasket = (order: SentOrder, basket: CartBasket): boolean =>
  isBasketsOwn(order, basket) || hasDishOf(order, basket.productSelections)

/**
 * The kitchen may have these dishes already. Customers who have lost their basket pick the same products again, under
 * new selection ids.
 */
export const mayBeCooked = (order: SentOrder, dishes: ProductSelection[]): boolean =>
  (order.fate === 'sending' || order.fate === 'unknown') &&
  (hasDishOf(order, dishes) || (isRecent(order) && shares(order, dishes, 'productId')))

const awaitsPayment = (order: SentOrder): order is OrderToPay =>
  order.fate === 'toPay' || order.fate === 'free' || order.fate === 'unknown'

/** Adds the order that the basket names, in case the list lacks it. */
function withBasketsOwn({ sentOrders, newCartData: basket }: CartPersistedData): SentOrder[] {
  const extId = basket.cartOrderId
  if (!extId || sentOrders.some((order) => isBasketsOwn(order, basket))) return sentOrders
  return [{ id: extId, extId, fate: 'toPay', since: Date.now() }, ...sentOrders]
}

const isConfirmable = ({ fate, record }: SentOrder) => fate === 'placed' && record !== undefined

/** Tabs change the list at the same time: its first order is not always the latest one. */
const latest = (orders: SentOrder[]): SentOrder | undefined =>
  orders.reduce<SentOrder | undefined>(
    (found, order) => (found && found.since >= order.since ? found : order),
    undefined,
  )

/**
 * Whether an order's pickup lies so far back. It is read on the device's calendar, since the first screen loads no time
 * zones; an order without a time counts from when it was placed.
 */
function isPast({ record, since }: SentOrder, ageMs: number, now: number): boolean {
  const pickup = Date.parse(`${record?.pickupDate}T${record?.pickupTime}`)
  return now - (Number.isNaN(pickup) ? since : pickup) >= ageMs
}

/** Keeps no personal data, and enough to know the payment when its return address is opened again. */
const withoutContents = ({ id, fate, since, orderNumber, payment }: SentOrder): SentOrder => ({
  id,
  fate,
  since,
  orderNumber,
  payment,
})

/**
 * Drops old orders. Of those that shops have, only the last one and those that are followed keep their contents, until
 * the day after their pickup.
 */
function tidy(persistedData: CartPersistedData, orders: SentOrder[]): void {
  const basket = persistedData.newCartData
  const last = latest(orders.filter(isConfirmable))
  const isNeeded = (order: SentOrder) =>
    (order.fate !== 'placed' && hasDishOf(order, basket.productSelections)) ||
    Date.now() - order.since < (order.fate === 'sending' ? 1 : 30) * dayMs
  const isKept = (order: SentOrder, place: number) =>
    isBasketsOwn(order, basket) || (place < longestList && isNeeded(order))
  const isShown = (order: SentOrder) =>
    (order === last || (order.isFollowed && order.fate === 'placed')) &&
    (!isOld(order) || Date.now() - Date.parse(order.record?.pickupDate ?? '') < 2 * dayMs)
  persistedData.sentOrders = orders
    .filter((order, place) => isShown(order) || isKept(order, place))
    .map((order) => (order.fate !== 'placed' || isShown(order) ? order : withoutContents(order)))
}

/** Puts the order at the head of the list, and removes the earlier entries that it replaces. */
export function setFate({ persistedData }: CartState, order: SentOrder): void {
  const { sentOrders, newCartData: basket } = persistedData
  const { id, extId, fate, dishes = [] } = order
  const isAnswered = fate !== 'unknown' && fate !== 'gone'
  const isSuperseded = (other: SentOrder) =>
    other.id === id ||
    (extId !== undefined && (other.extId === extId || (isAnswered && other.replaces === extId))) ||
    (fate === 'placed' && mayBeCooked(other, dishes))
  // The basket must not change this order any more: it becomes a new one when it is sent.
  if (fate !== 'toPay' && fate !== 'free' && isBasketsOwn(order, basket)) basket.cartOrderId = null
  const others = sentOrders.filter((other) => !isSuperseded(other))
  tidy(persistedData, fate === 'gone' ? others : [order, ...others])
}

export const sentOrderGetters = {
  sentOrders: ({ persistedData }: CartState): SentOrder[] => persistedData.sentOrders,
  /** Those that the customer may have paid by now, with the one that the basket names. */
  ordersToPay: ({ persistedData }: CartState): OrderToPay[] =>
    withBasketsOwn(persistedData).filter(
      (order): order is OrderToPay => awaitsPayment(order) || isBasketsOwn(order, persistedData.newCartData),
    ),
  /** The only order number that the page for "nothing to pay" may confirm. */
  zeroPaymentOrderNumber: ({ persistedData }: CartState): string | null =>
    persistedData.sentOrders.find(({ fate }) => fate === 'free')?.orderNumber ?? null,
  /** The kitchen may have the basket's dishes already: sending them might cook them twice. */
  isOrderUnclear: ({ persistedData: { sentOrders, newCartData } }: CartState): boolean =>
    sentOrders.some((order) => mayBeCooked(order, newCartData.productSelections)),
}

interface PaidOrder extends Pick<SentOrder, 'extId' | 'record' | 'isFollowed'> {
  payment: string
  orderNumber: string
}

const lastOrder = ({ persistedData }: CartState): SentOrder | undefined =>
  latest(persistedData.sentOrders.filter(isConfirmable))

export const lastOrderGetters = {
  /** The order that the confirmation shows. */
  lastOrder,
  /** The order that the chains' page shows: the latest that its customer has not closed, and that is not over. */
  followedOrder: ({ persistedData, now }: CartState, getters: Getters): SentOrder | undefined => {
    const lifetimeMs =
      getters.tenantSettings?.timers?.resetOrderStateAfterMs ??
      appconfig.tenantConfig.timers?.resetOrderStateAfterMs ??
      dayMs
    const isShown = (order: SentOrder) =>
      order.fate === 'placed' && order.isFollowed && !isPast(order, lifetimeMs, now)
    return latest(persistedData.sentOrders.filter(isShown))
  },
  /** A catering order whose customer has not seen its number yet. The chains have a page that follows an order. */
  orderToTell: (state: CartState, getters: Getters): SentOrder | undefined => {
    const order = lastOrder(state)
    const isToTell = order?.id === state.orderToTell && !order?.isTold
    return getters.hasPendingOrder === undefined && isToTell ? order : undefined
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
  persistedData.sentOrders.find(({ fate, orderNumber }) => fate === 'placed' && orderNumber === number)

export const sentOrderMutations = {
  SET_ORDER_FATE: setFate,
  /**
   * Remembers a payment that the server has: customers may open its return address again. They may also have sent the
   * order from another browser, and follow it here from now on.
   */
  PAYMENT_HANDED_IN(state: CartState, { payment, orderNumber, ...order }: PaidOrder): void {
    const own = placedOrder(state, orderNumber)
    if (own) own.payment = payment
    else setFate(state, { id: payment, fate: 'placed', since: Date.now(), payment, orderNumber, ...order })
  },
  /** What the server tells of an order that was sent from another browser. */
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
  /** Its page shows the order no longer. */
  CLOSE_ORDER(state: CartState, orderNumber: string | undefined): void {
    const order = placedOrder(state, orderNumber)
    if (order) order.isFollowed = false
  },
  SET_NOW(state: CartState): void {
    state.now = Date.now()
  },
  ORDER_TOLD(state: CartState, orderNumber: string | undefined): void {
    const order = placedOrder(state, orderNumber)
    if (order) order.isTold = true
  },
  FACEBOOK_PIXEL_PURCHASE(state: CartState): void {
    const order = lastOrder(state)
    if (order) order.isReported = true
  },
  /** Each time the application starts. */
  TIDY_SENT_ORDERS(state: CartState): void {
    const { persistedData } = state
    tidy(persistedData, withBasketsOwn(persistedData))
    state.orderToTell = lastOrder(state)?.id
  },
  /** For the next customer on this device. Orders that may still be paid, cooked or collected stay known. */
  REMOVE_USER_DATA({ persistedData }: CartState): void {
    persistedData.sentOrders = persistedData.sentOrders.map((order) =>
      order.fate !== 'placed'
        ? { ...order, telephone: undefined }
        : order.isFollowed
          ? { ...order, telephone: undefined, extId: undefined }
          : withoutContents(order),
    )
  },
  TAKE_OVER_SENT_ORDERS(state: CartState, theirs: SentOrder[]): void {
    const isNews = ({ id, fate }: SentOrder) =>
      !state.persistedData.sentOrders.some((own) => own.id === id && own.fate === fate)
    state.untoldOrders.push(...theirs.filter(isNews).map(({ id }) => id))
    state.persistedData.sentOrders = theirs
  },
  ORDERS_OF_OTHER_TABS_TOLD(state: CartState): void {
    state.untoldOrders = []
  },
}
