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
   * The answer's header "CloudFront-Viewer-Country" says where the customer is. It is only used for a suggestion, so
   * failures aren't shown.
   */
  async detectUserCountry(): Promise<NonNullable<Reply<unknown>>> {
    const { createClient } = await loadHttpClient()
    return createClient(appconfig.getBaseApiNestUrl(), commonHeaders).get('/detect-country')
  },
})
