import { reportFault } from './faults'

/* Each tab that shows the shop holds a lock of this name, which ends with the tab, however that is closed. */
const name = 'openTabs'

/** A browser that keeps the page for the way back could not do so with a lock. */
const untilLeft = () =>
  new Promise<void>((leave) => window.addEventListener('pagehide', () => leave(), { once: true }))

/** From now on, other tabs can tell that this one is open. Tells whether another one was. */
export async function joinOpenTabs(): Promise<boolean> {
  const locks = navigator.locks as LockManager | undefined
  if (!locks) return false
  try {
    const { held = [] } = await locks.query()
    const hold = () => void locks.request(name, { mode: 'shared' }, untilLeft).catch(reportFault)
    hold()
    window.addEventListener('pageshow', ({ persisted }) => persisted && hold())
    return held.some((lock) => lock.name === name)
  } catch {
    // Browsers that refuse all storage refuse locks as well.
    return false
  }
}
