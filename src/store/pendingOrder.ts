import type { PaidReceiptLine } from '@/domains2/orders/receipt/burgerReceipt'
import type { OrderLine, OrderLineG5, ReceiptLineG1, ReceiptLineView } from '@/domains2/orders/types'
import appconfig from '@/config/appconfig'
import type { Getters } from './types'

/** The confirmed order that this device follows until pickup. */
export interface PendingOrderRecord {
  orderNumber: string
  pickupDate?: string | null
  pickupTime?: string | null
  /** The customer asked for no time: the restaurant makes it at once. */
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
  /** What was charged; missing where nobody has told this device. */
  price?: number
  /** The promotion code that was used. */
  discount?: string | null
}

export interface PendingOrderState {
  persistedData: { pendingOrder: PendingOrderRecord | null }
  showPendingReceipt: boolean
  termsAgreementShown: boolean
  infoPageShown: boolean
}

/**
 * Paid food is handed out for its number: the order stays on the device until its customer closes it, or it is over.
 * Whatever else would take it away asks here first: a sign-out, another country, a kiosk that starts anew.
 */
export function keepsOrder(
  { hasPendingOrder, lastOrderCreatedTime, tenantSettings }: Getters,
  lifetimeMs = tenantSettings?.timers?.resetOrderStateAfterMs ??
    appconfig.tenantConfig.timers?.resetOrderStateAfterMs,
): boolean {
  // Not a number while the time of the order is unknown.
  const ageMs = Date.now() - Date.parse(lastOrderCreatedTime ?? '')
  return Boolean(hasPendingOrder) && !(lifetimeMs !== undefined && ageMs >= lifetimeMs)
}

// Shared by the modules of every tenant that lets customers follow their order.

export const pendingOrderViews = () => ({
  showPendingReceipt: false,
  termsAgreementShown: false,
  infoPageShown: false,
})

export const pendingOrderGetters = {
  pendingOrder: (state: PendingOrderState): PendingOrderRecord | null => state.persistedData.pendingOrder,
  hasPendingOrder: (state: PendingOrderState): boolean => {
    const { pendingOrder } = state.persistedData
    return typeof pendingOrder === 'object' && pendingOrder !== null
  },
  showPendingReceipt: (state: PendingOrderState): boolean => state.showPendingReceipt,
  termsAgreementShown: (state: PendingOrderState): boolean => state.termsAgreementShown,
  infoPageShown: (state: PendingOrderState): boolean => state.infoPageShown,
}

export const pendingOrderMutations = {
  SET_PENDING_ORDER(state: PendingOrderState, order: PendingOrderRecord | null): void {
    state.persistedData.pendingOrder = order
    // The next order starts with its number, not with its receipt.
    if (!order) state.showPendingReceipt = false
  },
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
