import type { ShopOptions } from '@/services/contracts'
import { apiClient } from '@/services/http'
import { staff, tenantQuery, type Token } from './headers'

/** What a shop does differently from its brand, as it stands now. */
export const shopOptionsRepository = Object.freeze({
  async findOne<K extends keyof ShopOptions>(
    key: K,
    shopId: string | undefined,
    token?: Token,
  ): Promise<ShopOptions[K]> {
    const params = { allShops: 0, shopId, ...tenantQuery() }
    const reply = await apiClient.get<Pick<ShopOptions, K> | null>(`/shop-options/${key}`, {
      params,
      ...staff(token),
    })
    return reply?.data?.[key]
  },
})
