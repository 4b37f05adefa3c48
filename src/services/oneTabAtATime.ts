import { localStore } from '@/config/browserStorage'
import { lastingEntries } from '@/config/lastingEntries'
import { delay } from '@/services/appUtils/asynchronous'

/** After this long, what the last tab stored was probably deleted: the work begins without it. */
const longestWaitMs = 5000
const lookMs = 25

const keyOf = (name: string) => `${lastingEntries.lastTurn}.${name}`

/** Whether this tab can read what was stored during that turn. The entry is written after all the others. */
const hasEnded = (name: string, turn: string): boolean =>
  Boolean(localStore.read(keyOf(name))?.includes(turn))

/** Names the last turn. A change to the cache storage is seen by all tabs at once, one to the local storage is not. */
const shared = {
  async read(name: string): Promise<string | undefined> {
    const turns = await caches.open('turns')
    return (await turns.match(`/${name}`))?.text()
  },
  async write(name: string, id: string): Promise<void> {
    const turns = await caches.open('turns')
    await turns.put(`/${name}`, new Response(id))
  },
}
const unlessForbidden = (step: Promise<string | undefined | void>) => step.catch(() => undefined)

async function takeTurn<T>(name: string, work: () => Promise<T>): Promise<T> {
  const last = await unlessForbidden(shared.read(name))
  for (let waited = 0; last && !hasEnded(name, last) && waited < longestWaitMs; waited += lookMs) {
    await delay(lookMs)
  }
  const id = crypto.randomUUID()
  try {
    return await work()
  } finally {
    localStore.write(keyOf(name), JSON.stringify({ id }))
    await unlessForbidden(shared.write(name, id))
  }
}

/**
 * Runs the work while no other tab of this browser runs work of that name. Waits first until this tab can read what the
 * previous one has stored, which can take a moment. Without locks, the work runs at once: in old browsers, and in those that
 * block cookies, whose tabs share nothing.
 */
export async function oneTabAtATime<T>(name: string, work: () => Promise<T>): Promise<T> {
  let hasBegun = false
  try {
    return await navigator.locks.request(name, () => {
      hasBegun = true
      return takeTurn(name, work)
    })
  } catch (failure) {
    // The work itself has failed: running it again might send an order twice.
    if (hasBegun) throw failure
    return work()
  }
}

/** Whether this tab or another one runs work of that name now. False where the browser has no locks. */
export async function isAnyTabAt(name: string): Promise<boolean> {
  try {
    const { held = [] } = await navigator.locks.query()
    return held.some((lock) => lock.name === name)
  } catch {
    return false
  }
}
