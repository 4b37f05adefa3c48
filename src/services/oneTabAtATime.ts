import { localStore } from '@/config/browserStorage'
import { delay } from '@/services/appUtils/asynchronous'

/** The storage may have been emptied since; then nothing more arrives. */
const longestWaitMs = 5000
const lookMs = 25

/** What was done last under a name, for whoever does it next. */
export interface Turn<Note = unknown> {
  id: string
  note?: Note
}

const keyOf = (name: string) => `lastTurn.${name}`

/** As far as this tab has heard. */
export function lastTurn<Note>(name: string): Turn<Note> | undefined {
  try {
    return (JSON.parse(localStore.read(keyOf(name)) ?? 'null') as Turn<Note> | null) ?? undefined
  } catch {
    return undefined
  }
}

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
 * that the one before has stored: on a busy machine that takes its time. The work may leave a note for the next one.
 * Browsers without locks just run it.
 */
export async function oneTabAtATime<T>(
  name: string,
  work: (leaveNote: (note: unknown) => void) => Promise<T>,
): Promise<T> {
  const locks = navigator.locks as LockManager | null | undefined
  if (!locks) return work(() => undefined)
  return locks.request(name, async () => {
    const last = await unlessForbidden(shared.read(name))
    for (let waited = 0; last && lastTurn(name)?.id !== last && waited < longestWaitMs; waited += lookMs) {
      await delay(lookMs)
    }
    const turn: Turn = { id: crypto.randomUUID() }
    try {
      return await work((note) => (turn.note = note))
    } finally {
      localStore.write(keyOf(name), JSON.stringify(turn))
      await unlessForbidden(shared.write(name, turn.id))
    }
  })
}
