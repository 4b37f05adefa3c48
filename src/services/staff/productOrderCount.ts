/*
 * Fetches order counts per product and per interval for staff, returning the `data` of replies
 * that `answered` has let through. Only the interval request sends the configured tenant.
 */
import appconfig from '@/config/appconfig'
import { apiClient } from '@/services/http'
import { answered } from './answered'

export interface ProductOrderCount {
  productName: string
  count: number
}

interface IntervalQuery {
  productIds: string[]
  intervals: unknown
}

type Token = string | null

/** Counts how often each product has been ordered. */
export const productOrderCountService = Object.freeze({
  async findProductOrderCount(token: Token, shopId = ''): Promise<ProductOrderCount[]> {
    // Adds `params` only for a truthy shop id. Spreading a falsy one adds no key, so the request
    // then names no shop.
    const query = { headers: { Authorization: token }, ...(shopId && { params: { shopId } }) }
    return (await answered(apiClient.get<ProductOrderCount[]>('/product-order-count', query))).data
  },
  async findProductIntervalCount(token: Token, { productIds, intervals }: IntervalQuery): Promise<unknown> {
    const params = { productIds, intervals, tenantId: appconfig.tenantId }
    const query = { headers: { Authorization: token }, params }
    return (await answered(apiClient.get<unknown>('/product-monitoring', query))).data
  },
})
