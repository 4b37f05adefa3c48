import type { PickupDateTimeRule } from '@/domains2/orders/types'

/** How many orders a shop takes; the filters say on which days and for what. */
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
  /** For one. */
  price?: number
  totalPrice?: number
}

/** The bill of a catering order, as it was when it was written. */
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
