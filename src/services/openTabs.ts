import { reportFault } from './faults'

/* Each tab that shows the shop holds a lock of this name, which ends with the tab, however that is closed. */
const name = 'openTabs'

/** Gives the lock up when the page is left: browsers don't keep a page with a lock for their "back" button. */
const untilLeft = () =>
  new Promise<void>((leave) => window.addEventListener('pagehide', () => leave(), { once: true }))

/** Lets other tabs know that this one is open. Resolves with whether another one was open before. */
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
