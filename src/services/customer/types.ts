/** Records of the signed-in customer, as the backend sends them. */
import type { ActiveSessions } from '@/services/contracts'
import type { OrderLine, OrderLineG5, ProductSelection, ReceiptLineView } from '@/domains2/orders/types'

export interface DeviceData {
  manufacturer?: string
  platform?: string
  version?: string
  model?: string
  serial?: string
  uuid?: string
  isVirtual?: boolean
  shellVersion?: string
  isMobileApp?: boolean
  browser?: string
  clientTraceId?: string
}

export interface FavoriteRestaurant {
  tenantId: number
  shopId: string
}

export interface FavoriteProduct {
  productId: string
  tenantId?: number
  productTenantId?: number
}

export interface MembershipMeta {
  planSwitchDate?: string
  /** If this has any key, there is a problem with the payment card. */
  errors?: Record<string, unknown>
  selectedSubscriptionProviderConfig?: { providerName?: string }
}

export interface AppUserMeta {
  favoriteRestaurants?: FavoriteRestaurant[]
  favoriteProducts?: FavoriteProduct[]
  friendInviteCode?: string
  /** Discount already used, by date "yyyy-MM-dd". */
  dailySpending?: Record<string, number>
  subscription?: MembershipMeta
}

export interface SubscriptionDetails {
  id?: string
  subscriptionPlanName?: string
  /** "active", "draft", "ended", "cancelled", "expired" and others. */
  statusText?: string
  /** 1 means active. */
  status?: number
  productPlanID?: string
  switchToPlanID?: string
  subscriptionPrice?: number
  nextChargeDate?: string
  activationDate?: string
  endDate?: string
  createdDate?: string
  cardDetails?: { cardNumber?: string; expiryDate?: string }
  reference?: { freeMeal?: boolean }
  meta?: AppUserMeta
}

export interface CustomerConsents {
  acceptCorvanePointsTerms?: boolean
  acceptSubscriptionTerms?: boolean
  acceptForbiddenWithdrawal?: boolean
  emailNewsletter?: boolean
}

export interface CustomerAccountDetails {
  /** 404 when the customer has no account record. */
  status?: number
  id?: string | number
  customerId?: string | number
  tenantId?: number
  email?: string
  fullName?: string
  phone?: string
  subscriptionDetails?: SubscriptionDetails
  meta?: AppUserMeta
  consents?: CustomerConsents
  corvanePoints?: {
    totalPoints?: number
    friendInvite?: { pointsToGrant?: number }
  }
}

export interface SubscriptionExistsResult {
  isEmployee?: boolean
  userIsSubscriptionCustomer?: boolean
  isCorvanePointsMember?: boolean
  /** A payment agreement was begun and isn't complete yet. */
  pending?: boolean
  redirectUrl?: string
}

export interface UserNotification {
  id: string
  title: string
  message: string
  isRead: boolean
}

export interface AppUserRecord {
  activeSessions?: ActiveSessions
  meta?: AppUserMeta
}

/** One of the customer's earlier orders. */
export interface UserOrder {
  id: string
  orderNumber?: string
  /** Empty if the order has never reached the restaurant's own system. */
  foreignOrderNumber?: string
  pickupDate?: string | null
  pickupTime?: string | null
  shopId?: string
  shopName?: string
  shopAddress?: { street?: string; zip?: string; city?: string; country?: string }
  /** Longitude first. */
  shopCoordinates?: [number, number]
  deliveryMethod?: string
  orderOptions?: { deliveryChoice?: number }
  receiptLines?: ReceiptLineView[]
  orderLines?: (OrderLine | OrderLineG5)[]
  productSelections?: ProductSelection[]
  totalAmountCents?: number
  /** Set if the employee discount is paid out with the salary. */
  discount?: unknown
}
