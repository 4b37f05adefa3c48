/** When the courier collects the food, and the delivery time that customers see. */
export interface DeliveryTimePair {
  /** "HH:mm" */
  pickup: string
  delivery: string
}

/** Price and times of a delivery to an address. */
export interface DeliveryQuote {
  /** The shop delivers to the address. */
  valid: boolean
  price: number
  /** "HH:mm": when deliveries start today. */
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
