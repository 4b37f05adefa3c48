/** When the courier collects the food, and what the customer is told about it. */
export interface DeliveryTimePair {
  /** "HH:mm" */
  pickup: string
  delivery: string
}

/** What it takes to bring an order to an address. */
export interface DeliveryQuote {
  /** The shop delivers to the address. */
  valid: boolean
  price: number
  /** "HH:mm": deliveries start then today. */
  startTime: string
  times: DeliveryTimePair[]
}

export type DeliveryStatusKey = 'orderConfirmed' | 'preparingFood' | 'deliveringFood' | 'deliveredFood'

export interface DeliveryOrderData {
  status: DeliveryStatusKey
  deliveryTime?: string
  /** ISO date-time at which the courier collects the order. */
  pickupTime?: string
}
