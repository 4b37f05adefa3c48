import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { createTraceId } from '@/domains2/libraries/Utils'
import { flowSetting } from '@/services/appUtils/session'
import type { ErrorReply } from '@/services/contracts'
import { ADD_GLOBAL_ERROR } from '@/store/mutation-types'
import { storeInstance } from '@/store/storeInstance'
import type { HttpClient } from './client'
import { isFailedCall } from './failedCall'
import type { Call } from './send'
import { customerTokenOf, REFRESH_STATUS_KEY, renewSession, startAnew } from './session'

/** Reads that the caching front on the page's own origin may answer. */
export const CDN_CACHED_PATHS = Object.freeze([
  '/pickup-date-time-rules',
  '/countries-provider',
  '/shops',
  '/upsale-rules/results/upsell',
  '/localization',
  '/target-groups',
  '/intusr/shops',
  '/drummel-api/holidays',
])

const LOG_PATH = '/clientlogging'

/** Base address of the cached route. */
export const sameOriginApiBaseUrl = (prefix = ''): string => {
  const hasNoFront = appconfig.loadedEnvironment() === 'a-env' || appconfig.mobile.isMobileApp()
  return (hasNoFront ? appconfig.getBaseUrl() : window.location.origin) + prefix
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

const cachePolicy = () => ({
  'cache-control': localStore.read('admin-user') === undefined ? 'max-age=60' : 'no-cache',
})

const stamps = async () => ({
  'x-request-traceid': createTraceId('RT'),
  'x-app-version': (await appconfig.getAppInfo()).version,
  'x-app-channel': appconfig.channelAlias(),
})

const mayUseCachedRoute = ({ method, url }: Call): boolean => {
  if (!url || method.toLowerCase() !== 'get' || flowSetting.isFlow('admin')) return false
  if (!storeInstance()?.getters.featureToggles?.useApiCdnCaching) return false
  const path = url.startsWith('/') ? url : `/${url}`
  return CDN_CACHED_PATHS.some((cached) => path.startsWith(cached))
}

/** What support staff have set can't change the stamps. */
const prepare =
  (cachedRoutePrefix?: string) =>
  async (call: Call): Promise<Call> => ({
    ...call,
    headers: { ...call.headers, ...(overrideHeaders() ?? cachePolicy()), ...(await stamps()) },
    ...(cachedRoutePrefix && mayUseCachedRoute(call) && { baseURL: sameOriginApiBaseUrl(cachedRoutePrefix) }),
  })

const isEmpty = (body: unknown): boolean =>
  !body || (typeof body === 'object' && Object.keys(body).length === 0)

const handleFailure = (client: HttpClient) => async (failure: unknown, call: Call) => {
  const store = storeInstance()
  if (!store) throw failure
  const response = isFailedCall<ErrorReply>(failure) ? failure.response : undefined
  const message = response?.data?.message
  const isRefused = response?.status === 401 && customerTokenOf(call) !== null
  if (isRefused && message === 'user-logged-out') return startAnew(store)
  const endsSubscribeFlow = message === 'user-not-found' && Boolean(store.getters.isSubscribeFlow)
  if (isRefused || endsSubscribeFlow) return renewSession(store, client, call, endsSubscribeFlow)

  // Told here, once: `reportFault` lets it pass wherever it is caught.
  if (failure instanceof Error) Object.assign(failure, { isLogged: true })
  // A failing client log must never report itself.
  if (!call.url.includes(LOG_PATH)) {
    void store.dispatch(ADD_GLOBAL_ERROR, isEmpty(response?.data) ? failure : response?.data)
  }
  throw failure
}

/** What each call to the platform passes on its way there and back. */
export function installInterceptors(client: HttpClient, cachedRoutePrefix?: string): void {
  client.steps = {
    prepare: prepare(cachedRoutePrefix),
    onAnswer: () => localStore.remove(REFRESH_STATUS_KEY),
    onFailure: handleFailure(client),
  }
}
