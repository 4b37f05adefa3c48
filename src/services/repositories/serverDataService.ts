/*
 * Reads the tenant's start-up record from `/monitoring` and writes one setting at a time. Both
 * methods unwrap `data` and let a failed call reject.
 */
import appconfig from '@/config/appconfig'
import type { ServerData, TenantSettingWrite } from '@/services/contracts'
import { apiClient, apiV2Client, cdnApiClient } from '@/services/http'
import { staff, tenantQuery, type Token } from './headers'

interface SettingChange {
  settingName: string
  settingValue: unknown
  /**
   * True patches the tenant on the v2 API; false or missing posts to `/monitoring`.
   */
  useOrluneNest?: boolean
  jwtToken: Token
}

/** Loads the start-up record, and changes settings of the tenant. */
export const serverDataService = Object.freeze({
  async getServerData(useCachedRoute = false): Promise<ServerData | undefined> {
    const client = useCachedRoute ? cdnApiClient : apiClient
    return (await client.get<ServerData>('/monitoring', { params: tenantQuery() }))?.data
  },

  async setServerData({
    settingName,
    settingValue,
    useOrluneNest,
    jwtToken,
  }: SettingChange): Promise<unknown> {
    // Both routes get this same body, so a change to its shape affects the two APIs alike.
    const body: TenantSettingWrite = {
      tenantSetting: 1,
      tenantSettingName: settingName,
      tenantSettingValue: settingValue,
    }
    const answer = useOrluneNest
      ? await apiV2Client.patch(`/tenants/${appconfig.tenantId}`, body, staff(jwtToken))
      : await apiClient.post('/monitoring', body, staff(jwtToken))
    return answer?.data
  },
})
