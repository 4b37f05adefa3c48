import { patience } from '@/services/waits'
import { serializeParams } from './addresses'
import { refreshMark } from './refreshMark'
import { cachePolicy, commonHeaders, stamps } from './requestHeaders'
import type { Options } from './types'

/** If two names differ only in upper and lower case, the later one is sent, as the HTTP client does. */
function headersOf(values: object): Headers {
  const headers = new Headers()
  for (const [name, value] of Object.entries(values)) if (value != null) headers.set(name, String(value))
  return headers
}

/** Sends a request without the HTTP client. Returns undefined if it fails or the answer isn't as expected. */
export async function plainFetch(
  baseURL: string,
  path: string,
  { params, headers, timeout = patience.answer }: Options = {},
): Promise<{ data: unknown } | undefined> {
  const end = AbortSignal.timeout(timeout)
  try {
    const query = serializeParams((params ?? {}) as Record<string, unknown>)
    const address = `${baseURL.replace(/\/$/, '')}/${path.replace(/^\//, '')}`
    const answer = await fetch(query ? `${address}${address.includes('?') ? '&' : '?'}${query}` : address, {
      headers: headersOf({ ...commonHeaders, ...headers, ...cachePolicy(), ...(await stamps()) }),
      signal: end,
    })
    if (!answer.ok) return undefined
    const data: unknown = await answer.json()
    refreshMark.clear()
    return { data }
  } catch (failure) {
    // After a timeout, don't ask once more through the client.
    if (end.aborted) throw failure
    return undefined
  }
}
