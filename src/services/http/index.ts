import appconfig from '@/config/appconfig'
import { flowSetting } from '@/services/appUtils/session'
import { sameOriginApiBaseUrl } from './addresses'
import { plainFetch } from './plainFetch'
import { commonHeaders } from './requestHeaders'
import type { HttpClient, Reply } from './types'

export type { HttpClient, Reply } from './types'
export { commonHeaders }

let parts: typeof import('./interceptors') | undefined

/** Loads the code that sends requests and deals with failures. */
export const loadHttpClient = async (): Promise<typeof import('./interceptors')> =>
  (parts ??= await import('./interceptors'))

/** Set while `withPlainFetch` or `prefetch` runs its function: `get` then sends its request in that way. */
let mode: 'plainFetch' | 'prefetch' | undefined

function runIn<T>(chosen: typeof mode, ask: () => T): T {
  mode = chosen
  try {
    return ask()
  } finally {
    mode = undefined
  }
}

/**
 * Requests that `ask` sends before its first `await` use the browser's own `fetch` while the HTTP client's code is still being
 * loaded. They carry no login, so this is only for data that are the same for all customers. The client repeats failed ones.
 */
export const withPlainFetch = <T>(ask: () => T): T => runIn('plainFetch', ask)

/**
 * Keeps the answers to requests that `ask` sends before its first `await` for the next screen. That screen sends the same
 * requests again, and gets these answers, or sends those that have failed once more.
 */
export const prefetch = (ask: () => void): void => runIn('prefetch', ask)

const prefetchLastsMs = 60_000
/** By request. Each answer is used once. */
const prefetched = new Map<string, { askedAt: number; answer: Promise<Reply<unknown>> }>()

function build(baseUrl: string, cachedRoutePrefix?: string): HttpClient {
  let client: HttpClient | undefined
  const make = ({ createClient, installInterceptors }: NonNullable<typeof parts>): HttpClient => {
    if (client) return client
    const made = createClient(baseUrl, commonHeaders)
    installInterceptors(made, cachedRoutePrefix)
    return (client = made as unknown as HttpClient)
  }
  // Sent at once if the client is loaded: a request that is sent while the page closes can't wait.
  const send = <T>(call: (client: HttpClient) => Promise<T>): Promise<T> =>
    parts ? call(make(parts)) : loadHttpClient().then(make).then(call)

  return {
    async get<T>(...[path, options]: Parameters<HttpClient['get']>) {
      const question = JSON.stringify([baseUrl, path, options])
      if (mode === 'prefetch') {
        const answer = send((client) => client.get<T>(path, { ...options, isPrefetch: true }))
        prefetched.set(question, { askedAt: Date.now(), answer })
        answer.catch(() => prefetched.delete(question))
        return undefined
      }
      const early = prefetched.get(question)
      prefetched.delete(question)
      if (early && Date.now() - early.askedAt < prefetchLastsMs) return early.answer as Promise<Reply<T>>
      const answer = mode === 'plainFetch' && !parts ? await plainFetch(baseUrl, path, options) : undefined
      return (answer as Reply<T>) ?? send((client) => client.get<T>(path, options))
    },
    delete: (path, options) => send((client) => client.delete(path, options)),
    post: (path, body, options) => send((client) => client.post(path, body, options)),
    put: (path, body, options) => send((client) => client.put(path, body, options)),
    patch: (path, body, options) => send((client) => client.patch(path, body, options)),
    request: (options) => send((client) => client.request(options)),
  }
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
