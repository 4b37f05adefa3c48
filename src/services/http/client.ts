import axios, { AxiosError, type AxiosResponseTransformer } from 'axios'
import { serializeParams } from './addresses'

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
