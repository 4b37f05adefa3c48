/*
 * Gathers what the first screen needs from the landing-page route of both API versions. The two
 * methods are independent and differ in their parameters: the first sends the device's time zone
 * for the shops, the second a date range for some tenants.
 */
import appconfig from '@/config/appconfig'
import { appClock } from '@/domains2/libraries/appClock'
import { localDate } from '@/domains2/libraries/localDate'
import type { LandingPageDataV1, LandingPageDataV2 } from '@/services/contracts'
import { apiClient, apiV2Client, cdnApiClient, cdnApiV2Client } from '@/services/http'
import { tenantQuery } from './headers'

/** The catering brands' first screen also shows the holidays of the week. */
function holidayWindow() {
  // Both conditions have to hold; otherwise the empty object adds no dates to the query.
  if (!appconfig.tenantConfig.isUVTenant || appconfig.getBusinessModelId() !== 'bm2') return {}
  // One clock reading serves both dates, so midnight can't pass between them.
  const today = appClock.getDate()
  return { startDate: localDate(today), endDate: localDate(today, 6) }
}

/** All data for the first screen, in one request to each API. */
export const landingPageDataService = Object.freeze({
  async getCombinedDataApiV1(useCachedRoute = false): Promise<LandingPageDataV1 | undefined> {
    const { timeZone } = Intl.DateTimeFormat().resolvedOptions()
    const params = { ...tenantQuery(), shopParams: { onlyActive: true, timeZone } }
    const client = useCachedRoute ? cdnApiClient : apiClient
    return (await client.get<LandingPageDataV1>('/landingpagedata', { params }))?.data
  },

  async getCombinedDataApiV2(useCachedRoute = false): Promise<LandingPageDataV2 | undefined> {
    const params = { ...tenantQuery(), ...holidayWindow() }
    const client = useCachedRoute ? cdnApiV2Client : apiV2Client
    return (await client.get<LandingPageDataV2>('/landingpagedata', { params }))?.data
  },
})
