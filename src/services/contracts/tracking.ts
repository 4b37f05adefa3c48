export interface FunFact {
  id: string | number
  message: string
}

/** What points would be reckoned for. */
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

/** What the platform's monitoring knows of a sale on its way to the restaurant's till. */
export interface MonitoringAlarm {
  event?: {
    status?: { drummelSalesRegistrationSent?: { error?: unknown } }
    fatal?: { drummelSalesRegistrationSent?: number }
  }
}
