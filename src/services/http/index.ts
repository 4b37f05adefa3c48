import appconfig from '@/config/appconfig'
import { flowSetting } from '@/services/appUtils/session'
import { sameOriginApiBaseUrl } from './addresses'
import { plainAnswer } from './plainAnswer'
import { commonHeaders } from './requestHeaders'
import type { HttpClient, Reply } from './types'

export type { HttpClient, Reply } from './types'
export { commonHeaders }

let parts: typeof import('./interceptors') | undefined

/** The package that sends requests, with everything that looks after them. */
export const loadHttpClient = async (): Promise<typeof import('./interceptors')> =>
  (parts ??= await import('./interceptors'))

/** How `get` asks while `askingIn` runs. */
let way: 'plainly' | 'ahead' | undefined

function askingIn<T>(chosen: typeof way, ask: () => T): T {
  way = chosen
  try {
    return ask()
  } finally {
    way = undefined
  }
}

/**
 * What `ask` reads at once is asked before that package is here, which sees to all failures. Only for what tells
 * nothing of the customer.
 */
export const askPlainly = <T>(ask: () => T): T => askingIn('plainly', ask)

/** What `ask` reads at once is kept for the next screen, which asks again if it has failed by then. */
export const askAhead = (ask: () => void): void => askingIn('ahead', ask)

const aheadLastsMs = 60_000
/** What the next screen will ask, for the first who does: the answer, or the wait for it. */
const ahead = new Map<string, { askedAt: number; answer: Promise<Reply<unknown>> }>()

function build(baseUrl: string, cachedRoutePrefix?: string): HttpClient {
  let client: HttpClient | undefined
  const make = ({ createClient, installInterceptors }: NonNullable<typeof parts>): HttpClient => {
    if (client) return client
    const made = createClient(baseUrl, commonHeaders)
    installInterceptors(made, cachedRoutePrefix)
    return (client = made as unknown as HttpClient)
  }
  // What is sent while the page closes must not wait.
  const send = <T>(call: (client: HttpClient) => Promise<T>): Promise<T> =>
    parts ? call(make(parts)) : loadHttpClient().then(make).then(call)

  return {
    async get<T>(...[path, options]: Parameters<HttpClient['get']>) {
      const question = JSON.stringify([baseUrl, path, options])
      if (way === 'ahead') {
        const answer = send((client) => client.get<T>(path, { ...options, isAhead: true }))
        ahead.set(question, { askedAt: Date.now(), answer })
        answer.catch(() => ahead.delete(question))
        return undefined
      }
      const early = ahead.get(question)
      ahead.delete(question)
      if (early && Date.now() - early.askedAt < aheadLastsMs) return early.answer as Promise<Reply<T>>
      const answer = way === 'plainly' && !parts ? await plainAnswer(baseUrl, path, options) : undefined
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
