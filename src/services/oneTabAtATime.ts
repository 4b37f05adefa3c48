import { localStore } from '@/config/browserStorage'
import { delay } from '@/services/appUtils/asynchronous'

/** The storage may have been emptied since; then nothing more arrives. */
const longestWaitMs = 5000
const lookMs = 25

const keyOf = (name: string) => `lastTurn.${name}`

/** As far as this tab has heard. */
const hasEnded = (name: string, turn: string): boolean =>
  Boolean(localStore.read(keyOf(name))?.includes(turn))

/** A store that all tabs see alike at any moment, unlike the local storage; some private windows have none. */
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

/**
 * Runs the work while no other tab of this browser runs work of that name, and only when everything has arrived here
 * that the one before has stored: on a busy machine that takes its time.
 * Browsers without locks just run it.
 */
export async function oneTabAtATime<T>(name: string, work: () => Promise<T>): Promise<T> {
  const locks = navigator.locks as LockManager | null | undefined
  if (!locks) return work()
  return locks.request(name, async () => {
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
  })
}
