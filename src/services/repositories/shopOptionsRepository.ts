/*
 * Reads and stores shop options under `/shop-options`, either a single option by key or the whole
 * set.
 */
import type { ShopOptions } from '@/services/contracts'
import { apiClient, type Reply } from '@/services/http'
import { staff, tenantQuery, type Token } from './headers'

const path = '/shop-options'

/** A shop's own options, which replace the brand's. */
export const shopOptionsRepository = Object.freeze({
  async findOne<K extends keyof ShopOptions>(
    key: K,
    shopId: string | undefined,
    token?: Token,
  ): Promise<ShopOptions[K]> {
    // `allShops` is sent as a number, so 0 here matches the false that `find` turns into 0.
    const params = { allShops: 0, shopId, ...tenantQuery() }
    const reply = await apiClient.get<Pick<ShopOptions, K> | null>(`${path}/${key}`, {
      params,
      ...staff(token),
    })
    // The reply is an object holding the key, or null; null gives undefined.
    return reply?.data?.[key]
  },
  find: (token: Token, allShops = false): Promise<Reply<unknown>> =>
    apiClient.get(path, { params: { allShops: Number(allShops) }, ...staff(token) }),
  set: (options: object, params: Record<string, unknown>, token: Token): Promise<Reply<unknown>> =>
    apiClient.post(path, options, { params, ...staff(token) }),
})
