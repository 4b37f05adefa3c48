import { FailedCall } from './failedCall'

export interface Call {
  method: string
  url: string
  baseURL: string
  /** By their names in small letters. */
  headers: Record<string, string>
  params?: object
  data?: string | FormData
  timeout: number
  /** How a successful answer is read; as JSON, if nothing is said. */
  responseType?: 'arraybuffer' | 'blob'
  /** Arrives although the page is left. */
  keepalive?: boolean
  /** The request was refused once and is sent again after a session refresh. */
  isReplay?: boolean
}

export interface Answer<T = unknown> {
  data: T
  status: number
  statusText: string
  headers: Record<string, string>
  config: Call
}

const textOf = (value: unknown): string =>
  typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value)

/** Lists are written as "name[]=a&name[]=b", records as JSON text; what has no value is left out. */
export const serializeParams = (params: object): string => {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(params)) {
    if (Array.isArray(value)) for (const entry of value) query.append(`${name}[]`, textOf(entry))
    else if (value != null) query.append(name, value instanceof Date ? value.toISOString() : textOf(value))
  }
  return query.toString()
}

export function addressOf({ baseURL, url, params = {} }: Pick<Call, 'baseURL' | 'url' | 'params'>): string {
  const isWhole = !baseURL || /^([a-z][a-z\d+.-]*:)?\/\//i.test(url)
  const path = isWhole ? url : `${baseURL.replace(/\/+$/, '')}/${url.replace(/^\/+/, '')}`
  const query = serializeParams(params)
  return query ? `${path}${path.includes('?') ? '&' : '?'}${query}` : path
}

/** A plain text may be an answer; the page of somebody on the way, and half an answer, are failures. */
function readText(text: string, call: Call, isRefused: boolean): unknown {
  if (text === '') return text
  try {
    return JSON.parse(text)
  } catch {
    if (isRefused || !/^\s*[<{[]/.test(text)) return text
    throw new FailedCall('The answer is no JSON', call)
  }
}

/** Whoever asks for a file gets its refusal as a record all the same. */
async function readBody(response: Response, { responseType }: Call): Promise<unknown> {
  if (!response.ok || !responseType) return response.text()
  return responseType === 'blob' ? response.blob() : response.arrayBuffer()
}

/** Sends one request. Rejects with a `FailedCall` unless the server has said yes. */
export async function send<T>(call: Call): Promise<Answer<T>> {
  const patience = new AbortController()
  const limit = setTimeout(() => patience.abort(), call.timeout)
  const attempt = async () => {
    const { method, headers, data: body, keepalive } = call
    const response = await fetch(addressOf(call), {
      method: method.toUpperCase(),
      headers,
      body,
      keepalive,
      signal: patience.signal,
    })
    return { response, body: await readBody(response, call) }
  }
  const { response, body } = await attempt()
    .catch(({ message }: Error) => {
      const reason = patience.signal.aborted ? `no answer within ${call.timeout} ms` : message
      throw new FailedCall(`Network Error: ${reason}`, call)
    })
    .finally(() => clearTimeout(limit))

  const { ok, status, statusText } = response
  const answer = {
    data: (typeof body === 'string' ? readText(body, call, !ok) : body) as T,
    status,
    statusText,
    headers: Object.fromEntries(response.headers),
    config: call,
  }
  if (!ok) throw new FailedCall(`Request failed with status code ${status}`, call, answer)
  return answer
}
