import type { FunFact, MonitoringAlarm, PointsQuestion } from '@/services/contracts'
import { apiClient, apiV2Client, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'

/** The number that the restaurant's own till gives an order. */
export const foreignOrderNumberService = Object.freeze({
  /** The body is empty while the till has none. */
  findForeignOrderNumber: ({
    queryData,
  }: {
    queryData: { orderNumber: string; tenantId: number }
  }): Promise<Reply<string | number>> => apiClient.get('/foreignOrderNumber', { params: queryData }),
})

/** Something to smile about while the food is made. */
export const funFactService = Object.freeze({
  getRandomOne: async (): Promise<FunFact | undefined> =>
    (await apiV2Client.get<FunFact>('/fun-facts/random-message'))?.data,
})

/** What an order would be worth to a member. */
export const loyaltyEstimateService = Object.freeze({
  getEstimatedPoints: async (question: PointsQuestion): Promise<number | undefined> =>
    (await apiV2Client.post<{ expectedPoints?: number }>('/loyalty/points/_estimate', question))?.data
      ?.expectedPoints,
})

/** Whether a sale has reached the restaurant's till. */
export const monitoringAlarmService = Object.freeze({
  findByOrderNumber: async ({ orderNumber }: { orderNumber: string }): Promise<MonitoringAlarm | undefined> =>
    (await apiClient.get<MonitoringAlarm>(`/appmonitoring-alarms/${segment(orderNumber)}`))?.data,
})
