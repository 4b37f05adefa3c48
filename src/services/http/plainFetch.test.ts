/*
 * Checks that a request wrapped in `withPlainFetch` goes out through `fetch` while the HTTP client
 * is still loading, and which outcomes hand it on to the client. The stubbed `fetch` stands for
 * the plain way, and an axios adapter shows what the client sends. Both tests reset the modules
 * and set the tenant before the import, because `commonHeaders` is built once, when its module
 * loads.
 */
import axios from 'axios'
import { afterEach, expect, it, vi } from 'vitest'

afterEach(() => vi.unstubAllGlobals())

const html = () => new Response('<html>', { headers: { 'content-type': 'text/html' } })

// The last column lists what the client must send afterwards. The HTML page has status 200, so it
// fails only when `plainFetch` parses it as JSON.
it.each<[string, () => Promise<Response>, string[]]>([
  ['a whole answer', async () => Response.json({ a: 1 }), []],
  ['a refusal', async () => Response.json({ a: 2 }, { status: 500 }), ['/monitoring']],
  ['the page of somebody on the way', async () => html(), ['/monitoring']],
  ['no answer', () => Promise.reject(new TypeError('offline')), ['/monitoring']],
])('asks plainly while the client is on its way, and leaves %s to it', async (_name, answer, askedAgain) => {
  vi.resetModules()
  window.TENANT_ID = 100
  localStorage.setItem('refreshTokenStatus', 'initiated')
  // Beats tenant 100 because `plainFetch` spreads overrides after the common headers, and
  // `Headers` ignores the case of names.
  localStorage.setItem('overrideHeaders', '{"x-tenant-id":"101"}')
  const fetched = vi.fn(answer)
  vi.stubGlobal('fetch', fetched)
  const sent: unknown[] = []
  axios.defaults.adapter = async (config) => {
    sent.push(config.url)
    return { status: 200, data: { a: 1 }, statusText: '', headers: {}, config }
  }
  const { apiClient, withPlainFetch } = await import('.')
  const ask = () => apiClient.get('/monitoring', { params: { tenantId: 100, none: undefined } })

  expect((await withPlainFetch(ask))?.data).toEqual({ a: 1 })
  const [address, { headers }] = fetched.mock.calls[0] as unknown as [string, RequestInit]
  expect(address).toMatch(/\/api\/monitoring\?tenantId=100$/)
  // Support staff can override headers, for example to see another tenant's shop.
  const sentHeaders = new Headers(headers)
  const names = ['X-Tenant-Id', 'X-App-Version', 'Content-Type']
  expect(names.map((name) => sentHeaders.get(name))).toEqual(['101', 'Browser', 'application/json'])
  expect(sent).toEqual(askedAgain)
  expect(localStorage.getItem('refreshTokenStatus')).toBeNull()

  // Later requests may carry a login, so they must use the HTTP client.
  await ask()
  expect(fetched).toHaveBeenCalledOnce()
})

it('keeps nobody waiting for the client after an answer that was waited for in vain', async () => {
  vi.resetModules()
  window.TENANT_ID = 2
  // A real `fetch` rejects when its signal aborts. The stub must do the same, or the request would
  // never end.
  const answerUntil = (signal?: AbortSignal | null) =>
    new Promise((_, reject) => signal?.addEventListener('abort', () => reject(new Error('too late'))))
  vi.stubGlobal('fetch', (_address: string, { signal }: RequestInit) => answerUntil(signal))
  const sent = vi.fn()
  axios.defaults.adapter = sent
  const { apiV2Client, withPlainFetch } = await import('.')
  await expect(withPlainFetch(() => apiV2Client.get('/localization', { timeout: 20 }))).rejects.toThrow(
    'too late',
  )
  expect(sent).not.toHaveBeenCalled()
})
