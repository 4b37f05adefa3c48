import axios, { type AxiosRequestConfig, type AxiosResponse } from 'axios'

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

export const createClient = (baseURL: string, headers: Record<string, string | number | undefined>) =>
  axios.create({ baseURL, headers, timeout: 300_000, paramsSerializer: { serialize: serializeParams } })
