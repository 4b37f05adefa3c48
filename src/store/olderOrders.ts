/*
 * Turns order data from former storage formats into entries for the one list of sent orders. Three
 * readers each look in a different former place and return an empty list if nothing usable is
 * there. `takeOlderOrders` joins their results and then removes the sources, both from the object
 * it is given and from the browser storages, so a second run finds those places empty.
 */
import { localStore, sessionStore } from '@/config/browserStorage'
import type { OrderRecord } from './modules/cart/orderRecord'
import type { SentOrder } from './modules/cart/sentOrders'
import type { CartBasket, CartPersistedData } from './modules/cart/state'
import { listOf } from './repairBaskets'

/* Older builds kept what became of an order in several places; a customer may be at the payment while we change. */

type OlderOrderToPay = Pick<SentOrder, 'id' | 'orderNumber' | 'record' | 'dishes'> & { sentAt?: number }

type OlderData = CartPersistedData & {
  ordersToPay?: unknown
  zeroPaymentOrderNumber?: string | null
  newCartData: CartBasket & { lastOrder?: OrderRecord & { id?: string; telephone?: string } }
}

/**
 * Orders whose id is already an `extId` in `sentOrders` are left out, so none is listed twice.
 * Checking that `orderNumber` exists keeps two missing numbers from counting as equal and making
 * an order free.
 */
const ordersToPay = ({ ordersToPay: orders, zeroPaymentOrderNumber, sentOrders }: OlderData): SentOrder[] =>
  listOf<OlderOrderToPay>(orders)
    .filter(({ id }) => typeof id === 'string' && !sentOrders.some(({ extId }) => extId === id))
    .map(({ sentAt, ...order }) => ({
      ...order,
      extId: order.id,
      fate: order.orderNumber && order.orderNumber === zeroPaymentOrderNumber ? 'free' : 'toPay',
      since: Number(sentAt) || Date.now(),
    }))

function lastOrder({ newCartData: basket }: OlderData): SentOrder[] {
  if (!basket.lastOrder || !basket.lastOrderNumber) return []
  const { id: _token, telephone, ...record } = basket.lastOrder
  const { lastOrderNumber: orderNumber, lastOrderTenantSpecificData: options = {} } = basket
  const bill = {
    price: basket.lastOrderPrice,
    total: basket.lastOrderPriceWithReturnableItems,
    productIds: basket.lastOrderProductIds ?? [],
    receiptLines: basket.lastOrderReceiptLines ?? [],
    isHeated: basket.lastOrderIsHeated ?? false,
    options,
  }
  const contents = { dishes: basket.productCategory, record, bill }
  // Spreading undefined adds nothing, so the telephone number is kept only for drive-in delivery.
  const checkIn = options.driveInDelivery && { telephone }
  return [{ id: orderNumber, orderNumber, fate: 'placed', since: Date.now(), ...contents, ...checkIn }]
}

function unclearOrder({ newCartData }: OlderData): SentOrder[] {
  const sent = sessionStore.read('unclearOrder')?.split(' ') ?? []
  // With 'a b' stored, the dishes a and b are looked up, and the order's id becomes 'a,b'.
  const dishes = newCartData.productSelections.filter(({ productSelectionId: id }) => id && sent.includes(id))
  return dishes.length ? [{ id: sent.join(), fate: 'sending', since: Date.now(), dishes }] : []
}

/** Takes them out of their former places. */
export function takeOlderOrders(stored: OlderData): SentOrder[] {
  // All three must be read before the lines below delete what they read.
  const orders = [unclearOrder, ordersToPay, lastOrder].flatMap((read) => read(stored))
  delete stored.ordersToPay
  delete stored.zeroPaymentOrderNumber
  delete stored.newCartData.lastOrder
  sessionStore.remove('unclearOrder')
  localStore.remove('takenPayments')
  return orders
}
