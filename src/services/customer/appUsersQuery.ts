/*
 * Posts a query for user records: the tenant, the client's trace id, the caller's filters and the
 * wanted attributes go in the body, the login token in a header.
 */
import appconfig from '@/config/appconfig'
import { apiClient, apiV2Client } from '@/services/http'
import { patience } from '@/services/waits'
import { storeInstance } from '@/store/storeInstance'
import type { AppUserRecord } from './types'

interface AppUsersQuery {
  idpToken: string
  filters?: Record<string, unknown>
  attributes: string[]
}

export const AppUsersQueryService = Object.freeze({
  query({ idpToken, filters, attributes }: AppUsersQuery) {
    // Chosen anew at each call; while there is no store, it is `apiClient`.
    const client = storeInstance()?.getters.featureToggles.useNestAppUsersEndpoint ? apiV2Client : apiClient
    const body = {
      tenantId: appconfig.tenantConfig.tenantId,
      clientTraceId: appconfig.clientTraceId(),
      filters,
      attributes,
    }
    return client.post<AppUserRecord[]>('/app-users/query', body, {
      headers: { Authorizationidp: idpToken },
      timeout: patience.answer,
    })
  },
})
