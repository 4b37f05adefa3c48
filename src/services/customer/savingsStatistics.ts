import { apiClient, type Reply } from '@/services/http'
import { customer } from '@/services/repositories/headers'

export const savingsStatisticsRepository = Object.freeze({
  /** How much a member has saved. A time span of -1 days means since the membership began. */
  findUserStatistics: (
    idpToken: string | null,
    tenantId: number,
    subscriptionId: string | undefined,
    timeSpan = -1,
  ): Promise<Reply<{ sum: number }>> =>
    apiClient.get('/savings-statistics/', {
      params: { tenantId, subscriptionId, ...(timeSpan >= 0 && { timeSpan }) },
      ...customer(idpToken),
    }),
})
