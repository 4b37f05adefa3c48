/*
 * Checks when a request takes over the answer to the same request sent ahead through `prefetch`.
 * Under fake timers, an axios adapter gets its status from `sent` and answers with the number of
 * requests so far, so the data tells whether a second one was sent.
 */
import axios from 'axios'
import { beforeEach, expect, it, vi } from 'vitest'
import { setStoreInstance } from '@/store/storeInstance'

const dispatch = vi.fn()
const sent = vi.fn<() => Promise<number>>()

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  setStoreInstance({ getters: {}, dispatch } as never)
  axios.defaults.adapter = async (config) => {
    const status = await sent()
    if (status !== 200) throw new axios.AxiosError('refused', undefined, config)
    return { status, data: sent.mock.calls.length, statusText: '', headers: {}, config }
  }
  return () => void vi.useRealTimers()
})

const after = (ms: number, status: number) => () =>
  new Promise<number>((resolve) => setTimeout(resolve, ms, status))

// In the slow case, the second call comes at 100 ms and the answer at 9000 ms, within the 10,000
// ms that the test advances afterwards. Data of 1 proves that both calls shared one request.
it.each([
  ['takes the answer', after(0, 200), 100, 1],
  ['waits for the one that is under way', after(9000, 200), 100, 1],
  ['asks again after a silent failure', after(0, 500), 100, 2],
  ['asks again after a minute', after(0, 200), 61_000, 2],
])('whoever asks what was asked ahead %s', async (_what, first, lookMs, expected) => {
  window.TENANT_ID = 6
  const { apiClient, prefetch, loadHttpClient } = await import('.')
  await loadHttpClient()
  sent.mockImplementationOnce(first).mockResolvedValue(200)
  const ask = () => apiClient.get('/shops', { params: { tenantId: 6 } })

  prefetch(() => void ask())
  await vi.advanceTimersByTimeAsync(lookMs)
  const answer = ask()
  await vi.advanceTimersByTimeAsync(10_000)
  expect((await answer)?.data).toBe(expected)
  expect(dispatch).not.toHaveBeenCalled()

  // An answer is used once. Later requests must see changes.
  expect((await ask())?.data).toBe(expected + 1)
})
