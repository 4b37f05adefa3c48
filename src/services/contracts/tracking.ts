export interface FunFact {
  id: string | number
  message: string
}

/** The order for which points are estimated. */
export interface PointsQuestion {
  tenantId: number
  channel: string
  pickupDate?: string | null
  pickupTime?: string | null
  pickupTimeZone: string
  totalAmountCents: number
  products: string[]
  eventName: 'order'
}

/** The platform's monitoring data about a sale that is being sent to the restaurant's till. */
export interface MonitoringAlarm {
  event?: {
    status?: { drummelSalesRegistrationSent?: { error?: unknown } }
    fatal?: { drummelSalesRegistrationSent?: number }
  }
}
