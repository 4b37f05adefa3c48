import { delay } from '@/services/appUtils'

/** What another tab has stored takes a moment to arrive. */
const storageDelayMs = 300

/**
 * Runs the work while no other tab of this browser runs work of that name, and knows what the one before has stored.
 * Browsers without locks just run it.
 */
export async function oneTabAtATime<T>(name: string, work: () => Promise<T>): Promise<T> {
  const locks = navigator.locks as LockManager | null | undefined
  if (!locks) return work()
  const alone = await locks.request(name, { ifAvailable: true }, async (lock) =>
    lock ? { result: await work() } : undefined,
  )
  if (alone) return alone.result
  return locks.request(name, async () => {
    await delay(storageDelayMs)
    return work()
  })
}
