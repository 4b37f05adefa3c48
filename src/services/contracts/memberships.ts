import type { CustomerAccountDetails, DeviceData } from './customers'

/** The backend's names for the payment providers. */
export type PaymentProviderName = 'upodiWithNets' | 'upodiWithMobilePay'

export interface SubscriptionPlan {
  id: string
  /** "ZuzovovOROD " and the name of the plan. */
  fullName: string
  /** The first price of the first charge is the monthly price without VAT. Some lists of plans leave it out. */
  productPlanCharges?: { productPlanChargePricing?: { price: number }[] }[]
}

export interface ProviderChoice {
  tenantId: number
  countryCode: string
  providerName: PaymentProviderName
}

interface HostedPageRequest {
  tenantId: number
  urlAccept: string
  urlCancel: string
  /** The backend requires this address, but never uses it. */
  urlCheckout: string
  planId: string | undefined
  additionalPaymentDetails: { languageCode?: string; title?: string; description?: string }
}

export interface SubscriptionStart extends HostedPageRequest {
  countryCode: string | undefined
  clientTraceId: string
  deviceData: DeviceData
}

export interface PaymentChange extends HostedPageRequest {
  /** null: only the card changes, not the provider. */
  paymentMethod: 'nets' | 'mobilepay' | null
}

export interface SubscriptionInitResult {
  /** The membership is already paid and is being activated. */
  activationRetry?: boolean
  /** The customer is already a member and has nothing to pay. */
  subscriptionExists?: boolean
  paymentDetails?: { hostedPaymentPageUrl?: string }
}

export interface PaymentConfirmation {
  authorization: string
  paymentId: string
}

export type SubscriptionStateChange = 'pause' | 'resume'

export interface PlanSwitch {
  toPlanId: string
  type: 'UPGRADE' | 'DOWNGRADE'
  prorate: true
}

export interface SwitchPlanInvoice {
  ID?: string
  /** Charged now for an upgrade, in currency units. */
  TotalAmount?: number
  /** The line with the invoice's own id has the name of the new plan. */
  InvoiceLines?: { InvoiceID: string; Title: string }[]
}

export interface SwitchPlanReply {
  switchPlanInvoice?: SwitchPlanInvoice
}

export interface SubscriptionInvoice {
  id: string
  invoiceDate: string
}

/** The account as it is after a cancellation. */
export type CancelReply = CustomerAccountDetails

export interface CancelFeedback {
  tenantId: number
  /** Keyed by the text that the customer has read. */
  reasons: Record<string, boolean>
  emailAddress: string
  feedbackMessage: string
  subscriptionPlanName: string
  subscriptionNumber: string
  activationDate: string
  endDate: string
  type: string
  languageCode: string
}
