import type { AxiosRequestConfig, AxiosResponse } from 'axios'

/** Where the customer has pressed the button that sends a request. */
export interface PlaceOfPress {
  page?: string
  /** Where a login leads them back to, so that they can press it again. */
  returnTo?: string
}

declare module 'axios' {
  interface AxiosRequestConfig {
    /** The request was refused once and is sent again after a session refresh. */
    isReplay?: boolean
    /** The request sends a customer's order. If their login has run out, they are asked to sign in, and come back to it. */
    isOrder?: boolean
    /** The request makes a change that the customer has asked for. If their login has run out, they read that it was not made. */
    isPress?: boolean
    /** Noted when such a request is sent. */
    pressedAt?: PlaceOfPress
    /** The request was sent early. If it fails, no message is shown, because the next screen sends it again. */
    isPrefetch?: boolean
  }
}

/**
 * The result of a request. It is undefined if the customer has been signed out meanwhile. Callers must then stop, because
 * another page is opening.
 */
export type Reply<T> = AxiosResponse<T> | undefined

export type Options = AxiosRequestConfig

export interface HttpClient {
  get<T = unknown>(path: string, options?: Options): Promise<Reply<T>>
  delete<T = unknown>(path: string, options?: Options): Promise<Reply<T>>
  post<T = unknown>(path: string, body?: unknown, options?: Options): Promise<Reply<T>>
  put<T = unknown>(path: string, body?: unknown, options?: Options): Promise<Reply<T>>
  patch<T = unknown>(path: string, body?: unknown, options?: Options): Promise<Reply<T>>
  request<T = unknown>(options: Options): Promise<Reply<T>>
}
