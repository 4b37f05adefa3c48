import { apiClient, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { staff, tenantQuery, type Token } from './headers'

interface DishAsked {
  productId: string
  fromDate: Date
  /** If it is missing, all of the brand's shops count. */
  shopId?: string
}

export const productStatisticsRepository = Object.freeze({
  /** The first day on which a dish can be ready, as a date or a date-time, or null if there is none. */
  getEarliestPickupDate: async ({ productId, fromDate, shopId }: DishAsked): Promise<string | null> => {
    const params = { ...tenantQuery(), fromDate: fromDate.toISOString(), shopId }
    const path = `/product/earliest-pickup-date/${segment(productId)}`
    return (await apiClient.get<string | null>(path, { params }))?.data ?? null
  },
  findProductStatistics: (token: Token): Promise<Reply<unknown>> =>
    apiClient.get('/product-statistics', staff(token)),
})
