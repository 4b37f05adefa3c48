/*
 * Turns a basket and the store's getters into the order for the server, in one variant for each
 * way of paying and one for changes by staff. The builders spread the results of small helpers
 * into one object, so where two have a field of the same name, the later one wins. Nothing is
 * committed here, but the clock is read for "as soon as possible", so building twice can give two
 * pickup times. A missing shop makes the customers' variants throw, whereas the staff's variant
 * passes on the basket's shop id unchecked.
 */
import appconfig from '@/config/appconfig'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { Formats } from '@/domains2/libraries/timeBox'
import type { ProductSelection } from '@/domains2/orders/types'
import { getSessionKey, shouldApplyCustomAsapTime } from '@/services/appUtils'
import type { Order } from '@/services/contracts'
import type { Getters } from '@/store/types'
import type { CartBasket, DiscountCode } from './state'

/** The data from which an order is built. */
export interface OrderSource {
  /**
   * Can be a held copy or the order that staff are editing, so the helpers must read it from here
   * and not from `getters.newOrder`.
   */
  basket: CartBasket
  getters: Getters
}

export interface PaymentRequest {
  urlAccept?: string
  urlCancel?: string
  urlCheckout?: string
  integrationType?: 'embedded' | 'hosted'
  /**
   * Reaches the server with a prepaid order only; a change by staff doesn't pass it on.
   */
  meta?: { inPreparation?: boolean }
}

export interface OrderChange extends PaymentRequest {
  changedBy?: string
  comment?: string
}

interface PickupMoment {
  pickupDate: string | null | undefined
  pickupTime: string | null | undefined
}

/** The time for "as soon as possible": now plus the waiting time, which is shorter just before the shop closes. */
export function asapPickup(getters: Getters, { withSeconds }: { withSeconds: boolean }): PickupMoment {
  const { asapWaitingTime, customAsapTime } = getters.tenantSettings ?? {}
  // Missing settings count as zero, which makes the pickup time now.
  const wait = {
    minutes: Number(asapWaitingTime?.minutes ?? 0),
    seconds: Number(asapWaitingTime?.seconds ?? 0),
  }
  // Both the feature and the check must agree before the custom minutes replace the normal ones.
  // With a wait of 20 and a custom time of 10, an order at 12:00 then gets 12:10, otherwise 12:20.
  const closesSoon =
    !!getters.featureToggles.useCustomClosingTimeOffset && shouldApplyCustomAsapTime(getters, wait)
  const minutes = closesSoon ? Number(customAsapTime ?? wait.minutes) : wait.minutes
  // Date and time come from this one moment, so that they fit together past midnight: 23:50 plus
  // 20 minutes gives 00:10 with the next day's date.
  const moment = getters.ShopTimeBoxHelper.nowInTimeZone().add({ minutes })
  // The setting's seconds replace those of the clock and aren't added: 12:00:45 with a wait of 10
  // minutes and 30 seconds gives 12:10:30.
  return {
    pickupDate: moment.format(Formats.YYYY_MM_DD).exec(),
    pickupTime: withSeconds
      ? moment.set({ second: wait.seconds }).format(Formats.HH_mm_ss).exec()
      : moment.format(Formats.HH_mm).exec(),
  }
}

/**
 * Goes by the text in the time field, not by the basket's `asapPickup`.
 */
export const isAsap = (basket: CartBasket): boolean => basket.pickupTime === 'ASAP'

/**
 * Whoever records the order must take the moment from the built order, because working it out
 * again later gives another time.
 */
const pickupMoment = ({ basket, getters }: OrderSource): PickupMoment =>
  isAsap(basket)
    ? asapPickup(getters, { withSeconds: true })
    : { pickupDate: basket.pickupDate, pickupTime: basket.pickupTime }

function chosenShopId({ basket, getters }: OrderSource): string {
  // With `||`, an empty id in the basket also falls back to the globally selected shop.
  const shopId = basket.shopData.id || getters.globalSelectedShop?.id
  if (!shopId) throw AppErrors.createNewError('ShopDataNotFound')
  return shopId
}

const contact = ({ getUserData }: Getters) => ({
  name: getUserData.name,
  email: getUserData.email,
  telephone: getUserData.tel,
})

/**
 * A token without its expiry, or the reverse, is left out entirely.
 */
const employeeToken = ({ employeeDiscountToken }: Getters) =>
  employeeDiscountToken && employeeDiscountToken.token && employeeDiscountToken.expiresAt
    ? employeeDiscountToken
    : undefined

/** Whether the order must contain the employee's card. The burger chain pays the discount out with the salary. */
const isEmployeeCardWanted = ({ tenantSpecificData }: CartBasket): boolean =>
  appconfig.isBM6() || 'employeeDiscount' in tenantSpecificData

function customerDetails({ basket, getters }: OrderSource) {
  const { deliveryDetails, discount, getUserData } = getters
  const { deliveryChoice } = basket.tenantSpecificData
  // Spreading `false` adds nothing, so fields whose condition fails are absent. An address that is
  // still in the store therefore doesn't go along with an order for pickup.
  return {
    ...contact(getters),
    ...(deliveryChoice === DeliveryChoice.DELIVERY &&
      deliveryDetails && {
        address: deliveryDetails.address,
        doorFloor: deliveryDetails.doorFloor,
        comments: deliveryDetails.comments,
      }),
    emailNewsletter: getUserData.emailNewsletter,
    ...(getUserData.userTimeZone && { userTimeZone: getUserData.userTimeZone }),
    ...(isEmployeeCardWanted(basket) &&
      discount?.promoCode && { employeeDiscountNumber: discount.promoCode }),
    employeeDiscountToken: employeeToken(getters),
  }
}

/**
 * Unlike `customerDetails`, this passes the discount code on for every brand. The discount is a
 * parameter because one caller takes it from the store and the other from its own argument.
 */
const customerDetailsAtShop = (getters: Getters, discount?: DiscountCode | null) => ({
  ...contact(getters),
  employeeDiscountNumber: discount?.promoCode,
  employeeDiscountToken: employeeToken(getters),
})

/**
 * One product can stand in several selections: 2 and 1 of it count as 3.
 */
function sumQuantitiesByProductId(selections: ProductSelection[]) {
  const quantities = new Map<string, number>()
  for (const { productId, quantity = 0 } of selections) {
    quantities.set(productId, (quantities.get(productId) ?? 0) + quantity)
  }
  return quantities
}

/** How a repeated order differs from the original one, for the statistics. */
function reorderDifferences({ basket, getters }: OrderSource) {
  if (!getters.isReorderState) return {}
  const before = sumQuantitiesByProductId(getters.originalProductSelectionsFromPreviousOrder)
  // Only additions count, so that a removed dish doesn't cancel an added one: from 2 A and 1 B to
  // 3 A and no B is a difference of 1.
  const added = [...sumQuantitiesByProductId(basket.productSelections)].map(([productId, quantity]) =>
    Math.max(0, quantity - (before.get(productId) ?? 0)),
  )
  // The value, unlike the quantity, can be negative. Rounding removes floating-point remainders,
  // so 25.10 - 19.90 gives 5.2.
  return {
    isReorder: true,
    reorderQuantityDifference: added.reduce((sum, quantity) => sum + quantity, 0),
    reorderValueDifference: Math.round((getters.totalPrice - getters.originalPreviousOrderTotal) * 100) / 100,
  }
}

function groupOrderOptions({ groupOrderId, groupOrderFriendsOrderData = [] }: CartBasket) {
  // The 1 is for the customer who orders: two friends make three participants.
  return groupOrderId
    ? { numberOfParticipants: 1 + groupOrderFriendsOrderData.length, isGroupOrder: true }
    : {}
}

function tableServingOptions({ qrCodeTableServingData }: CartBasket) {
  const { tableNumber, isQrCodeTableServing } = qrCodeTableServingData ?? {}
  // A table number without the flag is not sent.
  return isQrCodeTableServing ? { tableNumber, isQrCodeTableServing } : {}
}

/**
 * A `mustBeHeated` in the tenant's data would override the basket's, whereas `corvanePoints` comes
 * last and so is the getter's value.
 */
const basketOptions = ({ basket, getters }: OrderSource) => ({
  mustBeHeated: basket.mustBeHeated,
  ...basket.tenantSpecificData,
  corvanePoints: getters.corvanePoints,
})

const contents = (source: OrderSource) => ({
  cartOrderId: source.basket.cartOrderId,
  productSelections: source.basket.productSelections,
  specialNotes: source.basket.specialNotes,
  orderRef: getSessionKey(appconfig.clientTraceId(), source.getters.deviceData),
})

/**
 * Changes by staff bypass this: they send no vouchers and set the consent themselves.
 */
const fromCustomer = (source: OrderSource) => ({
  ...contents(source),
  userConsent: source.basket.userConsent ?? false,
  redeemedVouchers: source.basket.vouchersRedeemed ?? [],
})

const membershipBenefits = ({ getters }: OrderSource) => ({
  subscriptionEnabled: getters.applicationUserLoggedIn && !!getters.featureToggles.enableSubscription,
})

const paymentAddresses = ({ integrationType, urlAccept, urlCancel, urlCheckout }: PaymentRequest) => ({
  integrationType,
  prepaidUrlAccept: urlAccept,
  prepaidUrlCancel: urlCancel,
  prepaidUrlCheckout: urlCheckout,
})

/** An order that the customer pays now, through a payment provider. */
export function buildPrepaidOrder(source: OrderSource, request: PaymentRequest): Order {
  const { basket, getters } = source
  return {
    ...fromCustomer(source),
    ...membershipBenefits(source),
    ...paymentAddresses(request),
    ...pickupMoment(source),
    shopId: chosenShopId(source),
    customerDetails: customerDetails(source),
    orderOptions: {
      paymentLinkThroughEmail: !!getters.featureToggles.paymentLinkThroughEmail,
      ...basketOptions(source),
      ...groupOrderOptions(basket),
      ...tableServingOptions(basket),
      ...(getters.friendInviteCode && { friendInviteCode: getters.friendInviteCode }),
      ...reorderDifferences(source),
    },
    isPrepaid: true,
    inPreparation: request.meta?.inPreparation,
    extendedData: { fcmToken: getters.fcmToken },
  }
}

/** An order that the customer pays now, at a kiosk's card terminal. */
export function buildTerminalOrder(source: OrderSource): Order {
  const { getters } = source
  // A pickup time in the basket is ignored here: the order is for as soon as possible, to the
  // minute.
  return {
    ...fromCustomer(source),
    ...membershipBenefits(source),
    ...asapPickup(getters, { withSeconds: false }),
    shopId: chosenShopId(source),
    customerDetails: customerDetailsAtShop(getters, getters.discount),
    orderOptions: { ...basketOptions(source), ...reorderDifferences(source) },
    isPrepaid: true,
    paymentType: 'terminalPayment',
  }
}

/** An order that the customer pays at pickup. */
export function buildOrderPaidAtPickup(source: OrderSource, discount?: DiscountCode): Order {
  const { getters } = source
  // `isPrepaid` is left out here, not set to false.
  return {
    ...fromCustomer(source),
    ...pickupMoment(source),
    shopId: chosenShopId(source),
    customerDetails: customerDetailsAtShop(getters, discount),
    orderOptions: basketOptions(source),
  }
}

/** An existing order as staff have changed it. */
export function buildChangedOrder(source: OrderSource, change: OrderChange): Order {
  const { basket, getters } = source
  // Date and time are taken as they stand, without `pickupMoment`, so that saving a change doesn't
  // move the pickup to a time counted from now.
  return {
    ...contents(source),
    ...paymentAddresses(change),
    shopId: basket.shopData.id,
    pickupDate: basket.pickupDate,
    pickupTime: basket.pickupTime,
    customerDetails: contact(getters),
    orderOptions: { paymentLinkThroughEmail: basket.paymentLinkThroughEmail, ...basketOptions(source) },
    userConsent: false,
    isPrepaid: basket.orderIsPrepaid,
    isEditMode: true,
    isAdmin: true,
    orderChangedBy: change.changedBy,
    orderChangedDescription: change.comment,
  }
}
