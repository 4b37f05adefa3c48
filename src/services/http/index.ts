import appconfig from '@/config/appconfig'
import { flowSetting } from '@/services/appUtils/session'
import { createClient, type HttpClient } from './client'
import { installInterceptors, sameOriginApiBaseUrl } from './interceptors'

export type { HttpClient, Reply } from './client'
export { installInterceptors, sameOriginApiBaseUrl }

const tenantId = Number(appconfig.tenantId)

export const commonHeaders = {
  'Content-Type': 'application/json',
  'X-Browser-Name': appconfig.browserInfo.name,
  'X-Browser-Version': appconfig.browserInfo.version,
  'X-Client-TraceId': appconfig.clientTraceId(),
  'X-Client-Platform': appconfig.platform.platformId,
  'X-Client-PlatformVersion': appconfig.platform.platformVersion,
  'X-Tenant-Id': Number.isFinite(tenantId) ? tenantId : 0,
}

const build = (baseUrl: string, cachedRoutePrefix?: string): HttpClient => {
  const client = createClient(baseUrl, commonHeaders)
  installInterceptors(client, cachedRoutePrefix)
  return client as unknown as HttpClient
}

/** The primary API. */
export const apiClient = build(appconfig.getBaseApiFeathersUrl(), '/api/')
/** The v2 API. */
export const apiV2Client = build(appconfig.getBaseApiNestUrl(), '/api/v2/')
/** The same two through the caching front on the page's own origin. */
export const cdnApiClient = build(sameOriginApiBaseUrl('/api/'))
export const cdnApiV2Client = build(sameOriginApiBaseUrl('/api/v2/'))

/** Staff always see fresh data, so their pages never use the cached route. */
export const selectApiClient = (useV2 = false, useCachedRoute = false): HttpClient => {
  if (useCachedRoute && !flowSetting.isFlow('admin')) return useV2 ? cdnApiV2Client : cdnApiClient
  return useV2 ? apiV2Client : apiClient
}
