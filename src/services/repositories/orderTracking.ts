import type { FunFact, MonitoringAlarm, PointsQuestion } from '@/services/contracts'
import { apiClient, apiV2Client, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { patience } from '@/services/waits'

/** The order's number in the restaurant's till. */
export const foreignOrderNumberService = Object.freeze({
  /** The answer has no body until there is a number. */
  findForeignOrderNumber: ({
    queryData,
  }: {
    queryData: { orderNumber: string; tenantId: number }
  }): Promise<Reply<string | number>> => apiClient.get('/foreignOrderNumber', { params: queryData }),
})

/** Fun facts, shown while customers wait for their food. */
export const funFactService = Object.freeze({
  getRandomOne: async (): Promise<FunFact | undefined> =>
    (await apiV2Client.get<FunFact>('/fun-facts/random-message'))?.data,
})

/** The points that a member would get for an order. */
export const loyaltyEstimateService = Object.freeze({
  getEstimatedPoints: async (question: PointsQuestion): Promise<number | undefined> =>
    (
      await apiV2Client.post<{ expectedPoints?: number }>('/loyalty/points/_estimate', question, {
        timeout: patience.answer,
      })
    )?.data?.expectedPoints,
})

/** Says whether a sale has reached the restaurant's till. */
export const monitoringAlarmService = Object.freeze({
  findByOrderNumber: async ({ orderNumber }: { orderNumber: string }): Promise<MonitoringAlarm | undefined> =>
    (await apiClient.get<MonitoringAlarm>(`/appmonitoring-alarms/${segment(orderNumber)}`))?.data,
})
