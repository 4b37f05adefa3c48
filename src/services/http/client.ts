import axios, { AxiosError, type AxiosResponseTransformer } from 'axios'
import { flowSetting } from '@/services/appUtils/session'
import { patience } from '@/services/waits'
import { serializeParams } from './addresses'

/** Accepts plain text as an answer. A proxy's HTML page and an incomplete answer are failures. */
const readBody: AxiosResponseTransformer = function (body: unknown, _headers, status = 200) {
  if (typeof body !== 'string' || body === '') return body
  try {
    return JSON.parse(body)
  } catch {
    if (status >= 300 || !/^\s*[<{[]/.test(body)) return body
    throw new AxiosError('The answer is no JSON', AxiosError.ERR_BAD_RESPONSE, this)
  }
}

/**
 * The time limit of requests without a `timeout`. The server may have carried out a change even if no answer comes, so we give
 * up late, as with orders. Staff pages load long lists and change many dishes at once.
 */
function usualPatience(method = 'get'): number {
  if (flowSetting.isFlow('admin')) return patience.longest
  return method.toLowerCase() === 'get' ? patience.answer : patience.order
}

export function createClient(baseURL: string, headers: Record<string, string | number | undefined>) {
  const client = axios.create({
    baseURL,
    headers,
    paramsSerializer: { serialize: serializeParams },
    transformResponse: readBody,
    // Our servers set no such cookie, and looking for one would delay every request.
    xsrfCookieName: '',
  })
  client.interceptors.request.use((config) => {
    config.timeout ||= usualPatience(config.method)
    return config
  })
  return client
}
