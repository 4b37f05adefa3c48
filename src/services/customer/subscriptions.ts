/*
 * Sends the requests for a customer's paid membership and shapes their answers. The small helpers
 * at the top build what the methods share: the tenant, the customer's headers and an optional
 * shop. Most methods pass the pending reply through `bodyOf`, so the caller gets the bare data;
 * those that return the client's promise directly give the whole reply. The invoice download reads
 * a header as well as the body, and the card payment takes its tenant and customer from the return
 * address instead of the configuration and a token.
 */
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import type {
  CancelFeedback,
  PaymentChange,
  PaymentConfirmation,
  PaymentProviderName,
  PlanSwitch,
  SubscriptionInitResult,
  SubscriptionInvoice,
  SubscriptionPlan,
  SubscriptionStart,
  SubscriptionStateChange,
  SwitchPlanReply,
} from '@/services/contracts'
import { apiClient, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { customer } from '@/services/repositories/headers'
import { patience } from '@/services/waits'
import type { CustomerAccountDetails, SubscriptionExistsResult } from './types'

/*
 * Requests for the paid membership. They resolve with undefined if the customer has been signed out meanwhile. Callers
 * must then stop, because another page is opening.
 */

type Token = string | null
/** Fields that are added to each request here. */
type Own = 'tenantId' | 'clientTraceId'

/**
 * A function rather than a constant, so the tenant is read anew for each request and not fixed
 * when the module loads.
 */
const tenant = () => ({ tenantId: appconfig.tenantId })
const query = (token: Token) => ({ params: tenant(), ...customer(token) })
/**
 * A null, undefined or empty `shopId` is left out of the query altogether. `more` is spread last,
 * so a key in it wins over the tenant and the shop.
 */
const inShop = (token: Token, shopId: string | null | undefined, more: object = {}) => ({
  params: { ...tenant(), ...(shopId && { shopId }), ...more },
  ...customer(token),
})
/**
 * Only a missing reply turns into undefined; a request that rejects still rejects here, and
 * callers have to handle that separately.
 */
const bodyOf = async <T>(reply: Promise<Reply<T>>): Promise<T | undefined> => (await reply)?.data

export interface SubscriptionInvoicePdf {
  pdfData: ArrayBuffer
  /** The name from the server, including its quotes. */
  fileName: string
}

export const subscriptionService = Object.freeze({
  setSubscriptionProvider: (token: Token, providerName: PaymentProviderName, countryCode = 'dk') =>
    apiClient.post(
      '/subscriptions/set-provider',
      { ...tenant(), countryCode, providerName },
      customer(token),
    ),

  subscriptionExists: (token: Token): Promise<SubscriptionExistsResult | undefined> =>
    bodyOf(apiClient.get('/subscriptions/exists', query(token))),

  // The trace id is spread after `start`, so the stored one wins. If nothing is stored, an empty
  // string is sent and the field is still present.
  initializeSubscription: (
    token: Token,
    start: Omit<SubscriptionStart, Own>,
  ): Promise<SubscriptionInitResult | undefined> =>
    bodyOf(
      apiClient.post(
        '/subscriptions/initialize',
        { ...tenant(), ...start, clientTraceId: localStore.read('clientTraceId') ?? '' },
        customer(token),
      ),
    ),

  initializeUpdateSubscription: (
    token: Token,
    change: Omit<PaymentChange, Own>,
  ): Promise<SubscriptionInitResult | undefined> =>
    bodyOf(
      apiClient.put(
        '/subscriptions/initialize/update',
        { ...tenant(), ...change },
        { ...customer(token), isPress: true },
      ),
    ),

  // `fields` is an open record spread after the tenant, so a `tenantId` key in it would replace
  // the configured one.
  activateSubscriptionPlan: (token: Token, fields: Readonly<Record<string, unknown>>): Promise<unknown> =>
    bodyOf(apiClient.post('/subscriptions/activate-plan', { ...tenant(), ...fields }, customer(token))),

  updateSubscriptionPlan: (token: Token, payment: PaymentConfirmation) =>
    apiClient.post(
      '/subscriptions/update-plan',
      { ...tenant(), ...payment },
      { ...customer(token), isPress: true },
    ),

  // Needs no token. A missing reply becomes an empty list here, whereas the invoice list below
  // passes undefined on.
  listSubscriptionPlans: async (): Promise<SubscriptionPlan[]> =>
    (await bodyOf<SubscriptionPlan[]>(apiClient.get('/subscriptions/plans', { params: tenant() }))) ?? [],

  getSubscriptionPlanById: (planId: string): Promise<SubscriptionPlan | undefined> =>
    bodyOf(apiClient.get(`/subscriptions/plans/${segment(planId)}`, { params: tenant() })),

  listInvoicesByCustomer: (token: Token): Promise<SubscriptionInvoice[] | undefined> =>
    bodyOf(apiClient.get('/subscriptions/invoices', query(token))),

  // Resolves with undefined when there is no reply, but throws when a reply has no file name, so
  // callers meet two different kinds of failure.
  async getInvoicePdfById(token: Token, invoiceId: string): Promise<SubscriptionInvoicePdf | undefined> {
    const path = `/subscriptions/Invoices/${segment(invoiceId)}`
    // A PDF is binary, and decoding it as text would damage it. `as const` keeps the literal type
    // 'arraybuffer', which a plain object would widen to string.
    const file = { responseType: 'arraybuffer', timeout: patience.longest } as const
    const reply = await apiClient.get<ArrayBuffer>(path, { ...query(token), ...file })
    if (!reply) return undefined
    const disposition = String(reply.headers['content-disposition'] ?? '')
    // Takes everything after `filename=` up to the next semicolon: `attachment; filename="a.pdf"`
    // gives `"a.pdf"`. Without the header the text is empty, nothing matches, and the `[]` leaves
    // `fileName` undefined for the check below.
    const [, fileName] = /filename=([^;]*)/.exec(disposition) ?? []
    if (fileName === undefined) throw new Error('The invoice came without a file name')
    return { pdfData: reply.data, fileName }
  },

  // The new state travels in the query as `type`; the body holds the tenant alone.
  changeSubscriptionState: (token: Token, shopId: string | null | undefined, type: SubscriptionStateChange) =>
    apiClient.post('/subscriptions/state', tenant(), { ...inShop(token, shopId, { type }), isPress: true }),

  // Tenant and shop go into the query, because the body is a fixed configuration.
  cancelSubscription: (token: Token, shopId?: string | null): Promise<CustomerAccountDetails | undefined> =>
    bodyOf(
      apiClient.post(
        '/subscriptions/cancel',
        { subscriptionConfig: { canceloption: 2 } },
        { ...inShop(token, shopId), isPress: true },
      ),
    ),

  switchSubscriptionPlan: (
    token: Token,
    shopId: string | null | undefined,
    config: PlanSwitch,
  ): Promise<SwitchPlanReply | undefined> =>
    bodyOf(
      apiClient.post('/subscriptions/switch-plan', { config }, { ...inShop(token, shopId), isPress: true }),
    ),

  getPaymentMethodStatus: (token: Token, shopId?: string | null): Promise<unknown> =>
    bodyOf(apiClient.get('/subscriptions/payment-methods', inShop(token, shopId))),

  /** Hands a card payment on to the backend, with what the provider wrote into the return address. False: there is none. */
  async saveNetsPayment(returnQuery: Readonly<Record<string, unknown>>): Promise<boolean> {
    // The query spells `paymentid` in lower case, while the request body below needs `paymentId`.
    const { authorization, tenantId, customerId, planId, paymentid } = returnQuery
    // All five values are required; if one is missing or empty, nothing is sent.
    if (!authorization || !tenantId || !customerId || !planId || !paymentid) return false
    await apiClient.post(
      '/subscriptions/webhooks/nets',
      { paymentId: paymentid },
      {
        params: { tenantId, customerId, planId },
        headers: { authorization: String(authorization) },
      },
    )
    // Reached once the request has resolved, whatever the reply holds. A failed request rejects
    // instead of giving false.
    return true
  },
})

export const subscriptionDetailsRepository = Object.freeze({
  /** The customer's account record; its `status` is 404 when there is none. */
  getDetails: (token: Token): Promise<CustomerAccountDetails | undefined> =>
    bodyOf(apiClient.get('/subscriptions/details', query(token))),
})

export const subscriptionCancelFeedbackService = Object.freeze({
  // 'job' is used only when `type` is left out. No customer headers are sent with the feedback.
  send: ({ type = 'job', ...feedback }: Omit<CancelFeedback, 'tenantId' | 'type'> & { type?: string }) =>
    apiClient.post('/subscription-cancel-feedback', { ...tenant(), ...feedback, type }),
})
