import { localStore, type BrowserStorage } from '@/config/browserStorage'

export function memoryStorage(): BrowserStorage {
  const entries = new Map<string, string>()
  return {
    read: (key) => entries.get(key),
    write: (key, value) => Boolean(entries.set(key, value)),
    remove: (key) => void entries.delete(key),
    clear: () => entries.clear(),
  }
}

/** The local storage if it accepts a test entry, or else memory that is lost with the page. */
export const choosePageStorage = (local: BrowserStorage = localStore): BrowserStorage =>
  local.write('testingLocalStorage', '1') ? local : memoryStorage()
