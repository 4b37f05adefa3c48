/*
 * Posts a batch of orders in one request with the staff token and returns the reply's `data`
 * unchecked, as `unknown`.
 */
import { apiClient } from '@/services/http'
import { answered } from './answered'

/** Creates many orders at once. */
export const ordersGenerateService = Object.freeze({
  async generateOrders(body: { data: object[]; options?: unknown }, token: string | null): Promise<unknown> {
    return (
      await answered(apiClient.post<unknown>('/orders-generate', body, { headers: { Authorization: token } }))
    ).data
  },
})
