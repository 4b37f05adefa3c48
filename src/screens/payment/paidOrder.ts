import { isAxiosError } from 'axios'
import appconfig from '@/config/appconfig'
import { copyObject } from '@/domains2/libraries/Utils'
import { toSelectedShop, type SelectedShop } from '@/domains2/orders/shops/shop'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import { paidReceiptLines } from '@/domains2/orders/receipt/burgerReceipt'
import type { OrderLine } from '@/domains2/orders/types'
import { translator } from '@/i18n'
import type { Shop, StoredOrder } from '@/services/contracts'
import { orderRepository, shopRepository } from '@/services/repositories'
import {
  BusinessModelStoreTypes as types,
  CHECKOUT_ORDER_SENT,
  SET_TENANT_SPECIFIC_DATA,
} from '@/store/mutation-types'
import { loadOrderDomain } from '@/store/orderDomain'
import type { PendingOrderRecord } from '@/store/pendingOrder'
import { store } from '@/store/storeInstance'
import { endOrderedGifts } from '@/store/waitingGifts'

type Lines = PendingOrderRecord['orderLines']

/** The catalog may have changed since the customer went to pay; a paid order is kept all the same. */
function whereKnown<T>(read: () => T, otherwise: T): T {
  try {
    return read()
  } catch (failure) {
    console.warn('Something about the paid order is not known any more', failure)
    return otherwise
  }
}

const catalogIfAny = () => whereKnown(() => store().getters.productCatalog ?? null, null)

/** The texts in the form that receipts are made with. */
export const receiptTexts = () => {
  const locale = translator.locale.value
  return { locale, messages: { [locale]: translator.getMessages(locale) } }
}

const receiptLinesOf = (lines: Lines): PendingOrderRecord['receiptLines'] =>
  whereKnown(
    () =>
      appconfig.isBM100()
        ? OrderHelperObject.mapToReceiptLines(lines, receiptTexts())
        : paidReceiptLines(lines as OrderLine[], catalogIfAny(), [...store().getters.vouchersRedeemed]),
    [],
  )

function shopFields(anyShop: Partial<Shop> | Partial<SelectedShop>) {
  const shop = toSelectedShop(anyShop)
  return {
    shopName: shop.shopName,
    shopAddress: shop.shopAddress,
    shopCoordinates: shop.shopCoordinates,
    shopPhone: shop.shopTelephoneNumber ?? shop.shopPhone,
    shopCountryCode: shop.shopCountryCode,
    shopTimeZone: shop.shopTimeZone,
  }
}

const promoCode = () => store().getters.discount.promoCode || null

/** The order in the basket, ready to be followed. To be taken before the payment is saved, which empties the basket. */
export function orderInBasket(): Omit<PendingOrderRecord, 'orderNumber'> {
  const { getters } = store()
  const orderLines = whereKnown(() => copyObject(getters.orderLines), []) as Lines
  const { pickupDate, pickupTime } = getters.getPickupData
  return {
    pickupDate,
    pickupTime,
    ...shopFields(getters.chosenShop),
    receiptLines: receiptLinesOf(orderLines),
    discount: promoCode(),
    orderLines,
  }
}

/** Empties the basket of an order that is paid; a payment that was saved through the store has done so already. */
export function closeBasket(orderNumber: string, totalAmountCents?: number): void {
  const { getters, commit } = store()
  const ordered = getters.newOrder.productSelections
  commit(CHECKOUT_ORDER_SENT, {
    orderNumber,
    orderIsPrepaid: true,
    totalAmountCents,
    productCatalog: catalogIfAny(),
    featureToggles: getters.featureToggles,
    applicationUserData: getters.applicationUserData,
  })
  endOrderedGifts(ordered).catch(() => undefined)
}

const orNothing = async <T>(answer: Promise<{ data: T } | undefined>): Promise<T | undefined> => {
  try {
    return (await answer)?.data
  } catch {
    return undefined
  }
}

function failWithoutConnection(failure: unknown): void {
  if (isAxiosError(failure) && !failure.response) throw failure
}

function followStoredOrder(
  order: StoredOrder & { orderNumber: string },
  shop: Partial<Shop> | Partial<SelectedShop>,
) {
  const { getters, commit } = store()
  const orderLines = (order.orderLines ?? []) as Lines
  const record = {
    orderNumber: order.orderNumber,
    pickupDate: order.pickupDate,
    pickupTime: order.pickupTime,
    ...shopFields(shop),
    receiptLines: appconfig.isBM100()
      ? (order.receiptLines as PendingOrderRecord['receiptLines'])
      : receiptLinesOf(orderLines),
    discount: promoCode(),
    orderLines,
  }
  closeBasket(order.orderNumber, Number(order.totalAmountCents ?? 0))
  // A start on the front page forgets how the food is handed over.
  const value = order.orderOptions?.deliveryChoice
  if (getters.tenantSpecificData.deliveryChoice === undefined && value !== undefined) {
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'deliveryChoice', value })
  }
  commit(types.SET_PENDING_ORDER, record)
}

/**
 * Customers pay, and never come back from the payment page: it was closed, or the connection was lost. The server
 * knows. Tells whether the order of the basket is paid; then it is recorded, and the basket empty. Fails only when the
 * answer must be certain and the server cannot be reached.
 */
export async function recordPaidOrder(paidNumber?: string, mustBeCertain = false): Promise<boolean> {
  const { getters } = store()
  const { cartOrderId } = getters.newOrder
  if (!cartOrderId) return false
  const answer = orderRepository.findOne(cartOrderId, false, false, undefined, true)
  const order = await orNothing(answer)
  if (!order && mustBeCertain) await answer.catch(failWithoutConnection)
  const { orderNumber, shopId = '' } = order ?? {}
  if (!order || !orderNumber) return false
  if (order.status !== 'confirmed' && orderNumber !== paidNumber) return false
  const shop = (await orNothing(shopRepository.findOne(shopId))) ?? getters.globalSelectedShop ?? {}
  // The front page does without the order domain.
  await loadOrderDomain()
  // Another part of the application may have recorded the order meanwhile.
  if (getters.newOrder.cartOrderId === cartOrderId) followStoredOrder({ ...order, orderNumber }, shop)
  // Not every brand lets its customers follow an order, but every basket knows its last one.
  return getters.newOrder.lastOrderNumber === orderNumber
}
