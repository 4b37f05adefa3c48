/*
 * Tests the order of turns with an imitated cache storage, which all tabs see at once, and the
 * test environment's local storage, which may lag behind it. The imitated lock runs its work
 * immediately, so the tests cover waiting, failures and fallbacks, not the exclusion itself.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { oneTabAtATime } from './oneTabAtATime'

/** What every tab of the browser sees at once. */
let turns: Map<string, string>
/**
 * Keeps plain text and builds a new Response for each match, because a body can be read only once.
 */
const cache = {
  match: async (key: string) => (turns.has(key) ? new Response(turns.get(key)) : undefined),
  put: async (key: string, answer: Response) => void turns.set(key, await answer.text()),
}

beforeEach(() => {
  turns = new Map()
  localStorage.clear()
  vi.stubGlobal('caches', { open: async () => cache })
  vi.stubGlobal('navigator', { locks: { request: (_name: string, work: () => unknown) => work() } })
})
afterEach(() => vi.unstubAllGlobals())

it('begins only when all that the tab before has stored is here', async () => {
  // Another tab's turn is already named in the cache, but its entry hasn't reached this tab's
  // local storage.
  turns.set('/order', 'theirs')
  const work = vi.fn(async () => 'sent')
  const done = oneTabAtATime('order', work)
  // Long enough for several looks at 25 ms each, yet far below the limit of 5000 ms after which
  // the work would begin anyway.
  await new Promise((resolve) => setTimeout(resolve, 100))
  expect(work).not.toHaveBeenCalled()

  localStorage.setItem('lastTurn.order', JSON.stringify({ id: 'theirs' }))
  expect(await done).toBe('sent')
  // After the turn both stores name the same new id, which the next tab will wait for.
  expect(JSON.parse(localStorage.getItem('lastTurn.order')!)).toEqual({ id: turns.get('/order') })
})

it('runs the work once where cookies are blocked, whatever becomes of it', async () => {
  const refused = new DOMException('The request was denied.', 'SecurityError')
  const request = vi.fn(() => Promise.reject(refused))
  // The lock is refused without its callback being called, so the work hasn't begun and may still
  // run.
  vi.stubGlobal('navigator', { locks: { request } })
  expect(await oneTabAtATime('order', async () => 'sent')).toBe('sent')

  // Now the callback runs and the work itself fails with the same error. Only the fact that it has
  // begun prevents a second run.
  request.mockImplementation(((_name: string, work: () => unknown) => work()) as never)
  const failing = vi.fn(() => Promise.reject(refused))
  await expect(oneTabAtATime('order', failing)).rejects.toBe(refused)
  expect(failing).toHaveBeenCalledOnce()
})

it('leaves its turn to the next tab when the work fails, and needs no shared store', async () => {
  vi.stubGlobal('caches', { open: () => Promise.reject(new DOMException('private', 'SecurityError')) })
  await expect(oneTabAtATime('order', () => Promise.reject(new Error('offline')))).rejects.toThrow('offline')
  expect(await oneTabAtATime('order', async () => 'sent')).toBe('sent')
})
