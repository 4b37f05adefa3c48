import { send, type Answer, type Call } from './send'

/**
 * What a call resolves with. Nothing comes back when the customer was signed out meanwhile:
 * the page is changing, and the caller has to stop.
 */
export type Reply<T> = Answer<T> | undefined

/** False, and what has no value, takes a header of the client away. */
type HeaderValues = Record<string, string | number | boolean | null | undefined>

export interface Options extends Partial<Omit<Call, 'headers' | 'data'>> {
  headers?: HeaderValues
  /** Records and lists are sent as JSON. */
  data?: unknown
}

/** What a client does with each of its calls besides sending it. */
export interface Steps {
  prepare?: (call: Call) => Promise<Call>
  onAnswer?: () => void
  /** Finds another answer, or fails as well. */
  onFailure?: (failure: unknown, call: Call) => Promise<unknown>
}

export interface HttpClient {
  steps: Steps
  get<T = unknown>(path: string, options?: Options): Promise<Reply<T>>
  delete<T = unknown>(path: string, options?: Options): Promise<Reply<T>>
  post<T = unknown>(path: string, body?: unknown, options?: Options): Promise<Reply<T>>
  put<T = unknown>(path: string, body?: unknown, options?: Options): Promise<Reply<T>>
  patch<T = unknown>(path: string, body?: unknown, options?: Options): Promise<Reply<T>>
  request<T = unknown>(options: Options): Promise<Reply<T>>
}

const longestAnswerMs = 300_000

function mergeHeaders(...sources: HeaderValues[]): Record<string, string> {
  const merged = new Map<string, string>()
  for (const [name, value] of sources.flatMap((source) => Object.entries(source))) {
    if (value == null || value === false) merged.delete(name.toLowerCase())
    else merged.set(name.toLowerCase(), String(value))
  }
  return Object.fromEntries(merged)
}

function bodyOf(data: unknown): Call['data'] {
  if (data === undefined || typeof data === 'string' || data instanceof FormData) return data
  return JSON.stringify(data)
}

export function createClient(baseURL: string, clientHeaders: HeaderValues = {}): HttpClient {
  const accepted = { accept: 'application/json, text/plain, */*' }

  const callOf = ({ data, headers, ...options }: Options): Call => ({
    ...options,
    method: options.method ?? 'get',
    url: options.url ?? '',
    baseURL: options.baseURL ?? baseURL,
    timeout: options.timeout ?? longestAnswerMs,
    headers: mergeHeaders(accepted, clientHeaders, headers ?? {}, {
      // Without a body there is no type; that of a form is known to the browser only.
      ...((data === undefined || data instanceof FormData) && { 'content-type': null }),
    }),
    data: bodyOf(data),
  })

  async function request<T>(options: Options): Promise<Reply<T>> {
    const call = callOf(options)
    const { prepare, onAnswer, onFailure } = client.steps
    try {
      const answer = await send<T>(prepare ? await prepare(call) : call)
      onAnswer?.()
      return answer
    } catch (failure) {
      if (!onFailure) throw failure
      return (await onFailure(failure, call)) as Reply<T>
    }
  }

  const client: HttpClient = {
    steps: {},
    request,
    get: (url, options) => request({ ...options, method: 'get', url }),
    delete: (url, options) => request({ ...options, method: 'delete', url }),
    post: (url, data, options) => request({ ...options, method: 'post', url, data }),
    put: (url, data, options) => request({ ...options, method: 'put', url, data }),
    patch: (url, data, options) => request({ ...options, method: 'patch', url, data }),
  }
  return client
}
