import {
  isAxiosError,
  isCancel,
  type AxiosError,
  type AxiosInstance,
  type InternalAxiosRequestConfig,
} from 'axios'
import { flowSetting } from '@/services/appUtils/session'
import type { ErrorReply } from '@/services/contracts'
import { ADD_GLOBAL_ERROR } from '@/store/mutation-types'
import { storeInstance } from '@/store/storeInstance'
import { sameOriginApiBaseUrl } from './addresses'
import { cachePolicy, stamps } from './requestHeaders'
import { refreshMark } from './refreshMark'
import {
  customerTokenOf,
  isOfAnotherCustomer,
  placeOfPress,
  renewSession,
  startAnew,
  takeRefusal,
} from './session'

export { createClient } from './client'

type Config = InternalAxiosRequestConfig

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

function setCachePolicy(config: Config): Config {
  config.headers.set(cachePolicy())
  return config
}

async function stamp(config: Config): Promise<Config> {
  config.headers.set(await stamps())
  return config
}

function notePress(config: Config): Config {
  const store = storeInstance()
  if (config.isPress && store) config.pressedAt ??= placeOfPress(store)
  return config
}

const mayUseCachedRoute = ({ method = 'get', url }: Config): boolean => {
  if (!url || method.toLowerCase() !== 'get' || flowSetting.isFlow('admin')) return false
  if (!storeInstance()?.getters.featureToggles?.useApiCdnCaching) return false
  const path = url.startsWith('/') ? url : `/${url}`
  return CDN_CACHED_PATHS.some((cached) => path.startsWith(cached))
}

const rewrite =
  (prefix: string) =>
  (config: Config): Config =>
    mayUseCachedRoute(config) ? { ...config, baseURL: sameOriginApiBaseUrl(prefix) } : config

/** Paths of requests that failed before they were sent. Such errors don't contain the request. */
const unsentPaths = new WeakMap<object, string>()

const preparing =
  (step: (config: Config) => Config | Promise<Config>) =>
  async (config: Config): Promise<Config> => {
    try {
      return await step(config)
    } catch (failure) {
      if (typeof failure === 'object' && failure !== null) unsentPaths.set(failure, config.url ?? '')
      throw failure
    }
  }

const pathOf = (failure: Partial<AxiosError>): string =>
  failure.config?.url ?? failure.response?.config?.url ?? unsentPaths.get(failure) ?? ''

const isEmpty = (body: unknown): boolean =>
  !body || (typeof body === 'object' && Object.keys(body).length === 0)

/** When a file was requested, the error message also arrives as a file. */
async function readRefusal(body: unknown): Promise<unknown> {
  if (!(body instanceof Blob || body instanceof ArrayBuffer)) return body
  try {
    return JSON.parse(await new Response(body).text())
  } catch {
    return undefined
  }
}

const handleFailure = (client: AxiosInstance) => async (failure: unknown) => {
  const store = storeInstance()
  const { config, response } = isAxiosError<ErrorReply>(failure) ? failure : {}
  if (!store || isCancel(failure) || config?.isPrefetch) throw failure

  if (response) response.data = (await readRefusal(response.data)) as ErrorReply
  const message = response?.data?.message
  const token = customerTokenOf(config)
  const isRefused = response?.status === 401 && token !== null

  if (isRefused && isOfAnotherCustomer(store, token)) {
    // For an order, the caller must learn that it was refused: undefined would leave it unclear whether it was sent.
    if (config?.isOrder) throw failure
    // Another request or tab may have ended the login first.
    const isGuest = !store.getters.applicationUserIdpToken
    return config?.isPress && isGuest ? takeRefusal(store, failure as AxiosError) : undefined
  }
  if (isRefused && message === 'user-logged-out')
    return config?.isOrder || config?.isPress ? takeRefusal(store, failure as AxiosError) : startAnew(store)

  const endsSubscribeFlow = message === 'user-not-found' && Boolean(store.getters.isSubscribeFlow)
  if (isRefused || endsSubscribeFlow)
    return renewSession(store, client, failure as AxiosError, endsSubscribeFlow)

  // Reported here, so `reportFault` must skip it.
  if (failure instanceof Error) Object.assign(failure, { isLogged: true })
  // A failing client log must never report itself.
  if (!pathOf(failure as Partial<AxiosError>).includes(LOG_PATH)) {
    void store.dispatch(ADD_GLOBAL_ERROR, isEmpty(response?.data) ? failure : response?.data)
  }
  throw failure
}

/** Axios runs request interceptors in reverse order: cache policy, headers, then the choice of the route. */
export function installInterceptors(client: AxiosInstance, cachedRoutePrefix?: string): void {
  if (cachedRoutePrefix) client.interceptors.request.use(preparing(rewrite(cachedRoutePrefix)))
  client.interceptors.request.use(preparing(stamp))
  client.interceptors.request.use(notePress)
  client.interceptors.request.use(preparing(setCachePolicy))
  client.interceptors.response.use((response) => {
    refreshMark.clear()
    return response
  }, handleFailure(client))
}
