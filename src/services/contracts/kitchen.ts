import type { PickupDateTimeRule } from '@/domains2/orders/types'

/** The most orders that a shop takes on certain days, for certain products. */
export interface CapacityRule extends Pick<
  PickupDateTimeRule,
  'dateFilter' | 'weekDayFilter' | 'departmentFilter' | 'productFilter' | 'shopFilter'
> {
  id?: string
  name: string
  tenantId: number
  capacityLimit: number
  capacityType?: string
  createdByName?: string
  createdById?: string
}

/** Whether a shop can take one more basket. */
export interface CapacityAnswer {
  shopId: string
  isLimitReached: boolean
}

/** A time of day that the kitchen offers. */
export interface PickupTimeOffer {
  hour: number
  minute: number
}

export interface InvoiceLine {
  type: string
  name?: string
  description?: { depth?: number; text?: string }[] | ''
  quantity?: number
  /** The price of one unit. */
  price?: number
  totalPrice?: number
}

/** The bill of a catering order. It doesn't change when the order is changed later. */
export interface OrderInvoice {
  extId: string
  snapshot: {
    invoiceData: { invoiceNumber: string; invoiceDate: string }
    orderData: {
      orderNumber: string
      drummelOrderNumber: string
      pickupDateTime: string
      receiptLines: InvoiceLine[]
      customerNotes: string
      temperatureInfo: string
    }
    shopData: { name: string; address: { street: string; zip: string; city: string } }
    customerData: { name: string; email: string; telephone: string }
    paymentData: { paymentStatus: string; paymentInfo: string }
    /** Rich text. */
    footerText: string
  }
}
