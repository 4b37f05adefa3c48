import type { ComponentShop } from '@/domains2/orders/shops/shop'
import type {
  AnyOrderLine,
  CustomerEvaluationFlags,
  EmployeeDiscountToken,
  PickupDateTimeRule,
  ProductSelection,
  ReceiptLineG1,
  ReceiptLineView,
} from '@/domains2/orders/types'
import type { OrderOptions, RecommendationEntry, Shop, TargetGroup } from '@/services/contracts'
import type { LeftBehind } from './belongings'
import type { SentOrder } from './sentOrders'
import type { CheckoutStepName } from './steps'

export type CartOrderLine = AnyOrderLine
export type { EmployeeDiscountToken }
export type CartReceiptLine = ReceiptLineG1 | ReceiptLineView

export interface CartCustomerDetails {
  name?: string
  email?: string
  telephone?: string
}

/** The shop that was chosen in the checkout. It has no `id` until one is chosen. */
export type CartShopData = Partial<ComponentShop> & {
  shopTimeZone?: string
  submitted?: boolean
}

export interface CartPickupData {
  pickupDate?: string | null
  pickupTime?: string | null
  submitted?: boolean
}

/** Options that only some tenants and channels have. They are sent in the order's `orderOptions`. */
export interface TenantSpecificData {
  deliveryChoice?: number
  driveInDelivery?: { name?: string; price?: number }
  driveInBoothNumberConfig?: { onlinePosId: number; boothNumber: number | string }
  employeeDiscount?: { active?: boolean; percent?: number }
  promoCode?: string
  tableNumber?: number | string
  /** Channel id of the point of sale. */
  type?: number
}

/** An option and its value. Without a value, the option is cleared. */
export type TenantSpecificEntry = {
  [K in keyof TenantSpecificData]-?: { key: K; value?: TenantSpecificData[K] }
}[keyof TenantSpecificData]

export interface GroupOrderFriendOrder {
  id: string | number
  productSelections: ProductSelection[]
  userData?: { name?: string; email?: string }
}

/** A group order that has been sent. The server may not know yet that it is closed. */
export interface GroupOrderToClose {
  groupOrderId: string
  orderId: string
}

export interface QrCodeTableServingData {
  tableNumber?: number | string
  isQrCodeTableServing?: boolean
}

export interface CorvanePoints {
  customerId?: string | number
  totalPoints?: number
}

export interface DeliveryDetails {
  address?: string
  doorFloor?: string
  comments?: string
  price?: number
  deliveryTime?: unknown
}

export interface DiscountCode {
  promoCode?: string
  isRemoved?: boolean
}

/** A basket: the customer's own, or an existing order that staff edit. */
export interface CartBasket {
  customerDetails?: CartCustomerDetails
  cartOrderId: string | null
  cartOrderTags?: string[]
  specialNotes?: string
  userConsent?: boolean
  productSelections: ProductSelection[]
  leftBehind?: LeftBehind
  /** Gifts that came back with a login, until the server has said whether they still wait. */
  restoredGifts?: ProductSelection[]
  /** The last step that was completed, or null while the basket is at the first one. */
  checkoutStep: CheckoutStepName | null
  checkoutStepGt3: number
  cartUserDataSubmitted: boolean
  /** Kept for the platform: no screen sets it. */
  cartSmsVerified?: boolean
  shopData: CartShopData
  pickupDate?: string | null
  pickupTime?: string | null
  pickupData: CartPickupData
  orderSent?: boolean
  /** Only set while staff edit an order */
  orderIsPrepaid?: boolean
  mustBeHeated: boolean
  asapPickup?: boolean
  tenantSpecificData: TenantSpecificData
  vouchersRedeemed?: string[]
  groupOrderId?: string
  /** The restaurant that all friends order from */
  groupOrderShopId?: string
  /** The owner's invitation for friends. Stored, because the server returns it only once. */
  groupOrderInvitation?: { url: string; deliveryMethod: number }
  isUserGroupOrderOwner?: boolean | ''
  /** The order has been sent, so friends can't add dishes any more. */
  isGroupOrderClosed?: boolean
  groupOrderFriendsOrderData?: GroupOrderFriendOrder[]
  /** The customer whose group order this is, while they are signed out. `groupOrder`: what has left the basket until their return. */
  ownerSignedOut?: { customer: string; groupOrder?: Partial<CartBasket> }
  /** The ids of a friend's dishes that may have reached the owner: they were sent, and no clear answer came. */
  groupOrderUnclearDishes?: string[]
  qrCodeTableServingData?: QrCodeTableServingData
  paymentLinkThroughEmail?: boolean
}

export type CustomerEvaluationData = CustomerEvaluationFlags & { currentPage?: string }

/** The order that staff are editing, as it was loaded. */
export interface EditedOrder {
  extId: string
  shopId?: string
  specialNotes?: string
  productSelections: ProductSelection[]
  pickupDate?: string
  pickupTime?: string
  paymentStatus?: string
  totalPrice?: number
  customerDetails?: CartCustomerDetails
  orderTags?: string[]
  orderOptions?: Pick<OrderOptions, 'promoCode' | 'employeeDiscount'> & {
    mustBeHeated?: boolean
    paymentLinkThroughEmail?: boolean
    deliveryChoice?: number
    driveInDelivery?: { name?: string; price?: number } | null
  }
}

export interface CartPersistedData {
  employeeDiscountToken: EmployeeDiscountToken | false | null
  retroactivePointsAssignmentPendingOrderId: string | number | null
  orderEditMode: boolean
  customerEvaluationData: CustomerEvaluationData | null
  targetGroupData: TargetGroup[] | null
  orderEditType: string | null
  orderEditOriginalOrder: EditedOrder | null
  newCartData: CartBasket
  editModeData: CartBasket
  discount: DiscountCode
  deliveryDetails: DeliveryDetails | null
  temporaryDeliveryAddress: DeliveryDetails | null
  lastUpdateTime?: string
  corvanePoints: CorvanePoints | null
  friendInviteCode?: string
  isReorder: boolean
  originalProductSelectionsFromPreviousOrder: ProductSelection[]
  originalPreviousOrderTotal: number
  productCategoryId?: string | number | null
  productIndexes?: unknown
  /** Usually sorted, the latest first. */
  sentOrders: SentOrder[]
  groupOrderToClose: GroupOrderToClose | null
}

export interface CartState {
  persistedData: CartPersistedData
  cachedShops: Shop[]
  cachedPickupRules: PickupDateTimeRule[]
  /** Distinguishes "no rules" from "not loaded yet". */
  arePickupRulesKnown: boolean
  isUpsellModalOpened: boolean
  showEmployeeDiscountSuccessMessage: boolean
  recommendedProducts: RecommendationEntry[]
  pickedRecommendedProducts: RecommendationEntry[]
  experimentId: string | null
  estimatedPoints: number
  /** The time in milliseconds, set anew each minute, because getters don't notice that time passes. */
  now: number
  /** Ids of orders that other tabs have sent. Emptied when the customer sends an order here, and is told of them. */
  newOrdersOfOtherTabs: string[]
  /** This tab or another one is sending the order and has no answer yet. The basket can't be changed meanwhile. */
  isOrderOnItsWay: boolean
  /** Id of the latest order that this tab has placed or found at its start. Other tabs show their own orders. */
  lastOrderOfThisTab?: string
}

const newOrderBasket = (): CartBasket => ({
  customerDetails: {},
  cartOrderId: null,
  specialNotes: '',
  userConsent: false,
  productSelections: [],
  checkoutStep: null,
  checkoutStepGt3: 0,
  cartUserDataSubmitted: false,
  cartSmsVerified: false,
  shopData: { submitted: false },
  pickupDate: null,
  pickupTime: null,
  pickupData: { submitted: false },
  orderSent: false,
  mustBeHeated: false,
  asapPickup: false,
  tenantSpecificData: {},
  vouchersRedeemed: [],
  groupOrderId: '',
  isUserGroupOrderOwner: '',
  groupOrderFriendsOrderData: [],
  qrCodeTableServingData: { tableNumber: undefined, isQrCodeTableServing: undefined },
})

const editedOrderBasket = (): CartBasket => {
  const {
    customerDetails: _customer,
    userConsent: _consent,
    cartSmsVerified: _sms,
    orderSent: _sent,
    vouchersRedeemed: _vouchers,
    groupOrderId: _groupOrder,
    isUserGroupOrderOwner: _owner,
    groupOrderFriendsOrderData: _friends,
    qrCodeTableServingData: _table,
    ...shared
  } = newOrderBasket()
  return shared
}

/** The state of a basket after purging. Unlike a new one, it lacks customer, pickup time and vouchers. */
export const purgedBasket = (): CartBasket => {
  const {
    customerDetails: _customer,
    pickupDate: _date,
    pickupTime: _time,
    vouchersRedeemed: _vouchers,
    groupOrderId: _groupOrder,
    isUserGroupOrderOwner: _owner,
    ...kept
  } = newOrderBasket()
  return kept
}

/** The state of the staff's basket after editing has ended. */
export const closedEditBasket = (): CartBasket => ({
  cartOrderId: null,
  checkoutStep: null,
  checkoutStepGt3: 0,
  specialNotes: '',
  userConsent: false,
  cartUserDataSubmitted: false,
  productSelections: [],
  shopData: { submitted: false },
  pickupData: { submitted: false },
  orderIsPrepaid: false,
  mustBeHeated: false,
  tenantSpecificData: {},
})

export const initialCartState = (): CartState => ({
  persistedData: {
    employeeDiscountToken: null,
    retroactivePointsAssignmentPendingOrderId: null,
    orderEditMode: false,
    customerEvaluationData: null,
    targetGroupData: null,
    orderEditType: null,
    orderEditOriginalOrder: null,
    newCartData: newOrderBasket(),
    editModeData: editedOrderBasket(),
    discount: { promoCode: '' },
    deliveryDetails: null,
    temporaryDeliveryAddress: null,
    corvanePoints: null,
    isReorder: false,
    originalProductSelectionsFromPreviousOrder: [],
    originalPreviousOrderTotal: 0,
    sentOrders: [],
    groupOrderToClose: null,
  },
  cachedShops: [],
  cachedPickupRules: [],
  arePickupRulesKnown: false,
  isUpsellModalOpened: false,
  showEmployeeDiscountSuccessMessage: false,
  recommendedProducts: [],
  pickedRecommendedProducts: [],
  experimentId: null,
  estimatedPoints: 0,
  now: Date.now(),
  newOrdersOfOtherTabs: [],
  isOrderOnItsWay: false,
})

export const currentBasket = ({ persistedData }: CartState): CartBasket =>
  persistedData.orderEditMode ? persistedData.editModeData : persistedData.newCartData
