import type { CustomerAccountDetails, DeviceData } from './customers'

/** What the backend knows the payment providers by. */
export type PaymentProviderName = 'upodiWithNets' | 'upodiWithMobilePay'

export interface SubscriptionPlan {
  id: string
  /** "ZuzovovOROD " and the tier's word. */
  fullName: string
  /** The first price of the first charge is the monthly one, without VAT. A list of plans may come without. */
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
  /** Demanded by the backend; nothing returns there. */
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
  /** Null keeps the provider and only replaces the card. */
  paymentMethod: 'nets' | 'mobilepay' | null
}

export interface SubscriptionInitResult {
  /** Paid already; its activation is under way. */
  activationRetry?: boolean
  /** The customer is a member; there is nothing to pay. */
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
  /** The line of the invoice's own ID names the new plan. */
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
  /** By the text that the customer read. */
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
