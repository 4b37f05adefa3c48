import axios, {
  AxiosError,
  type AxiosRequestConfig,
  type AxiosResponse,
  type AxiosResponseTransformer,
} from 'axios'

declare module 'axios' {
  interface AxiosRequestConfig {
    /** The request was refused once and is sent again after a session refresh. */
    isReplay?: boolean
  }
}

/**
 * What a call resolves with. Nothing comes back when the customer was signed out meanwhile:
 * the page is changing, and the caller has to stop.
 */
export type Reply<T> = AxiosResponse<T> | undefined

type Options = AxiosRequestConfig

export interface HttpClient {
  get<T = unknown>(path: string, options?: Options): Promise<Reply<T>>
  delete<T = unknown>(path: string, options?: Options): Promise<Reply<T>>
  post<T = unknown>(path: string, body?: unknown, options?: Options): Promise<Reply<T>>
  put<T = unknown>(path: string, body?: unknown, options?: Options): Promise<Reply<T>>
  patch<T = unknown>(path: string, body?: unknown, options?: Options): Promise<Reply<T>>
  request<T = unknown>(options: Options): Promise<Reply<T>>
}

const textOf = (value: unknown): string =>
  typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value)

/** Lists are written as "name[]=a&name[]=b", records as JSON text; what has no value is left out. */
export const serializeParams = (params: Record<string, unknown>): string => {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(params)) {
    if (Array.isArray(value)) for (const entry of value) query.append(`${name}[]`, textOf(entry))
    else if (value != null) query.append(name, value instanceof Date ? value.toISOString() : textOf(value))
  }
  return query.toString()
}

/** A plain text may be an answer; the page of somebody on the way, and half an answer, are failures. */
const readBody: AxiosResponseTransformer = function (body: unknown, _headers, status = 200) {
  if (typeof body !== 'string' || body === '') return body
  try {
    return JSON.parse(body)
  } catch {
    if (status >= 300 || !/^\s*[<{[]/.test(body)) return body
    throw new AxiosError('The answer is no JSON', AxiosError.ERR_BAD_RESPONSE, this)
  }
}

export const createClient = (baseURL: string, headers: Record<string, string | number | undefined>) =>
  axios.create({
    baseURL,
    headers,
    timeout: 300_000,
    paramsSerializer: { serialize: serializeParams },
    transformResponse: readBody,
    // Looking for it would hold every request up; our servers set none.
    xsrfCookieName: '',
  })
