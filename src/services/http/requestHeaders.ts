/*
 * Supplies request headers in groups that differ in how long they hold. The common ones are fixed
 * when the module loads, while the cache policy is read from storage and the stamps are gathered
 * at each call. `plainFetch` spreads them in that order, so overrides beat common headers, and
 * stamps beat both.
 */
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { createTraceId } from '@/domains2/libraries/Utils'

const tenantId = Number(appconfig.tenantId)

/** Headers that are the same for all requests. */
export const commonHeaders = {
  'Content-Type': 'application/json',
  'X-Browser-Name': appconfig.browserInfo.name,
  'X-Browser-Version': appconfig.browserInfo.version,
  'X-Client-TraceId': appconfig.clientTraceId(),
  'X-Client-Platform': appconfig.platform.platformId,
  'X-Client-PlatformVersion': appconfig.platform.platformVersion,
  'X-Tenant-Id': Number.isFinite(tenantId) ? tenantId : 0,
}

/** Headers that support staff have set on this device. */
function overrideHeaders(): Record<string, string> | undefined {
  const overrides = localStore.read('overrideHeaders')
  if (overrides === undefined) return undefined
  try {
    return Object.fromEntries(new Headers(JSON.parse(overrides) ?? {}))
  } catch {
    console.warn('The stored "overrideHeaders" cannot be read, and are ignored')
    return undefined
  }
}

/**
 * Overrides take the place of the cache header: with only "x-tenant-id" stored, no `cache-control`
 * comes from here.
 */
export const cachePolicy = (): Record<string, string> =>
  overrideHeaders() ?? {
    'cache-control': localStore.read('admin-user') === undefined ? 'max-age=60' : 'no-cache',
  }

/** Headers that differ for each request. */
export const stamps = async (): Promise<Record<string, string>> => ({
  'X-Request-TraceId': createTraceId('RT'),
  'X-App-Version': (await appconfig.getAppInfo()).version,
  'X-App-Channel': appconfig.channelAlias(),
})
