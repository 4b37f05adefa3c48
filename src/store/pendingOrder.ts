import type { PaidReceiptLine } from '@/domains2/orders/receipt/burgerReceipt'
import type { OrderLine, OrderLineG5, ReceiptLineG1, ReceiptLineView } from '@/domains2/orders/types'
import type { Getters } from './types'

/** An order that the chains' page "/pending-order" shows. */
export interface PendingOrderRecord {
  orderNumber: string
  pickupDate?: string | null
  pickupTime?: string | null
  /** The customer ordered for "as soon as possible". */
  isAsap?: boolean
  /** A `DeliveryChoice` */
  deliveryChoice?: number
  shopName?: string
  /** Street, postal code and city, parted by commas. */
  shopAddress?: string
  /** Longitude first. */
  shopCoordinates?: number[]
  shopPhone?: string
  shopCountryCode?: string
  shopTimeZone?: string
  receiptLines?: (ReceiptLineG1 | ReceiptLineView | PaidReceiptLine)[]
  orderLines?: (OrderLine | OrderLineG5)[]
  /** The amount that was charged. Undefined if this device doesn't know it. */
  price?: number
  /** The promotion code that was used. */
  discount?: string | null
}

export interface PendingOrderState {
  showPendingReceipt: boolean
  termsAgreementShown: boolean
  infoPageShown: boolean
}

// Shared by the modules of every tenant that lets customers follow their order.

export const pendingOrderViews = () => ({
  showPendingReceipt: false,
  termsAgreementShown: false,
  infoPageShown: false,
})

export const pendingOrderGetters = {
  pendingOrder(_state: PendingOrderState, getters: Getters): PendingOrderRecord | null {
    const order = getters.followedOrder
    return order ? { ...order.record, orderNumber: order.orderNumber ?? '' } : null
  },
  /**
   * The customer needs the order's number to get their food. Ask this before you remove stored state, for example when
   * the customer changes country.
   */
  hasPendingOrder: (_state: PendingOrderState, getters: Getters): boolean => Boolean(getters.followedOrder),
  showPendingReceipt: (state: PendingOrderState): boolean => state.showPendingReceipt,
  termsAgreementShown: (state: PendingOrderState): boolean => state.termsAgreementShown,
  infoPageShown: (state: PendingOrderState): boolean => state.infoPageShown,
}

export const pendingOrderMutations = {
  TOGGLE_SHOW_PENDING_RECEIPT(state: PendingOrderState): void {
    state.showPendingReceipt = !state.showPendingReceipt
  },
  TOGGLE_SHOW_TERMS_AND_CONDITIONS(state: PendingOrderState): void {
    state.termsAgreementShown = !state.termsAgreementShown
  },
  TOGGLE_SHOW_INFO_PAGE(state: PendingOrderState): void {
    state.infoPageShown = !state.infoPageShown
  },
}
