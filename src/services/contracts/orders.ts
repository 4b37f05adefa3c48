import type {
  EmployeeDiscountToken,
  OrderLineMappingOptions,
  OrderTag,
  ProductSelection,
} from '@/domains2/orders/types'

export type OrderStatus = 'pending' | 'confirmed' | 'rejected' | 'basket' | 'pending_additional_payment'

export type OrderPaymentStatus =
  | 'notPrepaid'
  | 'paymentInitiated'
  | 'paymentAuthorized'
  | 'paymentCaptured'
  | 'paymentFailed'
  | 'paymentRefunded'
  | 'paymentCancelled'
  | 'paymentNotFound'
  | 'error'

/** "embedded": the payment form is part of the checkout. "hosted": it is on the provider's page. */
export type PaymentIntegration = 'embedded' | 'hosted'

export interface OrderCustomerDetails {
  name?: string
  email?: string
  telephone?: string
  address?: string
  doorFloor?: string
  comments?: string
  emailNewsletter?: boolean
  userTimeZone?: string
  employeeDiscountNumber?: string | number | null
  employeeDiscountToken?: EmployeeDiscountToken | null
}

/** What prices depend on is sent with the order, so that the server calculates the same prices. */
type PricedOptions = Pick<
  OrderLineMappingOptions,
  | 'corvanePoints'
  | 'driveInBoothNumberConfig'
  | 'driveInDelivery'
  | 'employeeDiscount'
  | 'promoCode'
  | 'tableNumber'
>

export interface OrderOptions extends PricedOptions {
  mustBeHeated?: boolean
  paymentLinkThroughEmail?: boolean
  deliveryChoice?: number
  /** Channel id of the point of sale. */
  type?: number
  isQrCodeTableServing?: boolean
  friendInviteCode?: string
  isGroupOrder?: boolean
  numberOfParticipants?: number
  isReorder?: boolean
  reorderValueDifference?: number
  languageCode?: string
  useNestOrderPaymentFlow?: unknown
  /** Test mode of the server. */
  dryRun?: true | 1 | 2 | 3 | 4
}

interface OrderFields {
  shopId?: string | null
  /** "yyyy-MM-dd" */
  pickupDate?: string | null
  /** "HH:mm" or "HH:mm:ss" */
  pickupTime?: string | null
  productSelections?: ProductSelection[]
  customerDetails?: OrderCustomerDetails
  specialNotes?: string
  userConsent?: boolean
  integrationType?: PaymentIntegration
  isPrepaid?: boolean
  prepaidUrlAccept?: string | null
  prepaidUrlCancel?: string | null
  prepaidUrlCheckout?: string | null
  isEditMode?: boolean
  orderChangedBy?: string
  orderChangedDescription?: string
  isAdmin?: boolean
  subscriptionEnabled?: boolean
  inPreparation?: boolean
  paymentType?: string | null
  redeemedVouchers?: string[] | null
  channel?: string
  orderRef?: string
  extendedData?: unknown
}

/** An order from the basket or from the staff's form, before it is sent. */
export interface Order extends OrderFields {
  orderOptions?: OrderOptions
  /** The order that this one replaces: the basket's earlier draft, or the one that staff edit. */
  cartOrderId?: string | null
}

/** The body of an order submission. */
export interface OrderSubmission extends OrderFields {
  tenantId: number
  orderOptions: OrderOptions
}

export interface OrderPayment {
  /** "zeroPayment" if there is nothing to pay. Then there is no payment page. */
  paymentType?: string
  redirectUrl?: string
  /** Opens the embedded payment form. */
  token?: string
  paymentProviderName?: string
  paymentExternalId?: string
}

/** The answer to a submission: the stored order. */
export interface OrderReply {
  id: string
  extId: string
  orderNumber: string
  orderTags?: OrderTag[]
  customerDetails?: OrderCustomerDetails
  payment?: OrderPayment
}

export interface OrderMessage {
  message: string
  sentBy: 'customer' | 'manager'
  createdAt: string
  userConsent?: boolean
}

/** An order as the server returns it later. */
export interface StoredOrder extends Partial<OrderReply> {
  id: string
  tenantId?: number
  shopId?: string
  status?: OrderStatus
  paymentStatus?: OrderPaymentStatus
  pickupDate?: string
  pickupTime?: string
  productSelections?: ProductSelection[]
  orderOptions?: OrderOptions
  receiptLines?: unknown[]
  orderLines?: unknown[]
  specialNotes?: string
  totalAmountCents?: number
  newOrderMessageFlag?: boolean
  createdAt?: string
  updatedAt?: string
}

/** An entry of the staff's list of orders with new messages from customers. */
export type OrderWithNewMessages = Required<
  Pick<StoredOrder, 'id' | 'orderNumber' | 'shopId' | 'extId' | 'newOrderMessageFlag' | 'pickupDate'>
>

export interface TempOrder {
  tenantId: number
  productSelections: ProductSelection[]
  /** Selections that are stored outside the basket, such as a gift. */
  auxiliaryProductSelection: ProductSelection[]
  tempOrderOptions: { languageCode?: string }
}

export interface TempOrderReply extends Partial<Omit<TempOrder, 'auxiliaryProductSelection'>> {
  auxiliaryProductSelection?: ProductSelection[] | ProductSelection | null
}

/** The answer after a payment has been saved. */
export interface PaymentSaveReply {
  orderNumber: string
  totalAmountCents?: number
}

export interface GroupOrderUser {
  name?: string
  email?: string
}

export interface GroupOrderItem {
  id: string
  productSelections: ProductSelection[]
  userData?: GroupOrderUser
}

export interface GroupOrder {
  id: string
  /** The link that invites friends. */
  url?: string
  shopId?: string
  deliveryMethod?: number
  orderItems?: GroupOrderItem[]
}

export interface GroupOrderInvitation {
  shopId: string
  deliveryMethod: number | string
}

/** The reasons for refusing a voucher. The answer has one of them in its `message`. */
export type VoucherRefusal =
  | 'voucher-redemption-rules-model-missing'
  | 'expired-voucher'
  | 'exceeded-max-usages'
  | 'missing-price-rule'
  | 'voucher-model-missing'
  | 'invalid-shop'

export interface VoucherVerification {
  voucherId?: string
  /** Tags "(Voucher, code, id, name, uses per transaction, point-of-sale product)". */
  tags?: OrderTag[]
  isFriendInviteCodeValid?: boolean
  pleaseLoginToUseFriendInviteCode?: boolean
  itIsNotUsersFirstOrder?: boolean
}
