let readOthers = (): void => {}

/** Called by the store's persistence when it starts and when it ends. */
export const setOtherTabsReader = (read: () => void): void => {
  readOthers = read
}

/** Takes over at once what other tabs have stored: for work that must not begin without knowing it. */
export const readOtherTabs = (): void => readOthers()

let underWay = 0
export const isUndisturbed = (): boolean => underWay > 0

/**
 * Runs the work without taking over changes from other tabs. Use it when customers return from a payment, a login or a change
 * of their card. The other tabs' changes are taken over afterwards.
 */
export async function undisturbed<T>(work: () => Promise<T>): Promise<T> {
  underWay += 1
  try {
    return await work()
  } finally {
    underWay -= 1
    if (!underWay) readOthers()
  }
}
