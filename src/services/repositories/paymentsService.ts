/*
 * Sends payment requests and unwraps the answers, giving undefined where the client resolves with
 * nothing. Starting, capturing and refunding carry the staff token from the store, while the
 * lookup and the saving of the provider's data add no token. Saving also asks the store's feature
 * toggles which API to use.
 */
import type { PaymentSaveReply } from '@/services/contracts'
import { apiClient, apiV2Client } from '@/services/http'
import { patience } from '@/services/waits'
import { store } from '@/store/storeInstance'
import { staff } from './headers'

type Fields = Record<string, unknown>

/**
 * Read at each call, so a token that changes after this module has loaded is picked up.
 */
const byStaff = () => staff(store().getters.jwtToken)

/** Requests about payments. Each resolves with the answer's body. */
export const paymentsService = Object.freeze({
  initPayment: async (amount: number, urlAccept: string, urlCancel: string): Promise<unknown> =>
    (await apiClient.post('/payments/init', { amount, urlAccept, urlCancel }, byStaff()))?.data,
  getOrderNumberByPayment: async (txnId: string): Promise<PaymentSaveReply | undefined> =>
    // The API spells it "tnxId".
    (await apiClient.get<PaymentSaveReply>('/payments/get', { params: { tnxId: txnId } }))?.data,
  /** Sends the payment provider's return data, as a body or, for the older API, as a query. */
  async savePayment(paymentData: Fields, method?: string): Promise<PaymentSaveReply | undefined> {
    const isNewFlow = store().getters.featureToggles.useNestOrderPaymentFlow
    // Client and path must change together. The verb is chosen apart from them: with the toggle on
    // and no method given, the data goes to /payments/authorise as the query of a GET.
    const [client, path] = isNewFlow ? [apiV2Client, '/payments/authorise'] : [apiClient, '/payments/save']
    const timeout = patience.order
    const answer =
      method === 'post'
        ? await client.post<PaymentSaveReply>(path, { ...paymentData }, { timeout })
        : await client.get<PaymentSaveReply>(path, { params: paymentData, timeout })
    return answer?.data
  },
  capturePayment: async (txnId: string, amount: number): Promise<unknown> =>
    (await apiClient.post('/payments/capture', { txnId, amount }, byStaff()))?.data,
  async refundPayment({
    txnId,
    amountCents,
    refundSecretCode,
  }: {
    txnId: string
    amountCents: number
    refundSecretCode: string
  }): Promise<unknown> {
    // The code travels as a header beside the staff token, not in the body with the amount.
    const headers = { ...byStaff().headers, refundSecretCode }
    return (await apiClient.post('/payment-api/refund', { txnId, amountCents }, { headers }))?.data
  },
})
