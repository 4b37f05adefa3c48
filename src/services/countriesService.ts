import appconfig from '@/config/appconfig'
import { apiClient, commonHeaders, loadHttpClient, type Reply } from '@/services/http'
import type { CountryInfo } from '@/store/tenants/restaurants'

export const countriesService = Object.freeze({
  /** The countries of the tenant group that the channel serves. */
  findCountriesInfo: (): Promise<Reply<CountryInfo[]>> =>
    apiClient.get<CountryInfo[]>('/countries-provider/', {
      params: {
        tenantGroup: appconfig.tenantConfig.tenantGroupSystemName,
        channelAlias: appconfig.channelAlias(),
      },
    }),
  /**
   * Where the customer is, in the answer's header "CloudFront-Viewer-Country". Only a suggestion hangs on it, so
   * a failure is not shown to the customer.
   */
  async detectUserCountry(): Promise<NonNullable<Reply<unknown>>> {
    const { createClient } = await loadHttpClient()
    return createClient(appconfig.getBaseApiNestUrl(), commonHeaders).get('/detect-country')
  },
})
