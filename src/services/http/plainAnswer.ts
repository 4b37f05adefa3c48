import { patience } from '@/services/waits'
import { serializeParams } from './addresses'
import { refreshMark } from './refreshMark'
import { cachePolicy, commonHeaders, stamps } from './requestHeaders'
import type { Options } from './types'

/** Of two that differ in their letters' case only, the later one is sent, as the client does. */
function headersOf(values: object): Headers {
  const headers = new Headers()
  for (const [name, value] of Object.entries(values)) if (value != null) headers.set(name, String(value))
  return headers
}

/** Asks without the client; nothing comes back when the answer is not just as it should be. */
export async function plainAnswer(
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
