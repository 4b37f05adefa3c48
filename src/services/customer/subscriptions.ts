import appconfig from '@/config/appconfig'
import { apiClient } from '@/services/http'
import type { CustomerAccountDetails, SubscriptionExistsResult } from './types'

const customerQuery = (idpToken: string) => ({
  params: { tenantId: appconfig.tenantId },
  headers: { Authorizationidp: idpToken },
})

export const subscriptionService = {
  async subscriptionExists(idpToken: string): Promise<SubscriptionExistsResult | undefined> {
    const answer = await apiClient.get<SubscriptionExistsResult>(
      '/subscriptions/exists',
      customerQuery(idpToken),
    )
    return answer?.data
  },
}

export const subscriptionDetailsRepository = Object.freeze({
  /** The customer's account record; its `status` is 404 when there is none. */
  async getDetails(idpToken: string): Promise<CustomerAccountDetails | undefined> {
    const answer = await apiClient.get<CustomerAccountDetails>(
      '/subscriptions/details',
      customerQuery(idpToken),
    )
    return answer?.data
  },
})
