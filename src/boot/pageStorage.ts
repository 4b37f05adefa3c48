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

/** Local storage when it takes a test entry; else memory that lives as long as the page. */
export const choosePageStorage = (local: BrowserStorage = localStore): BrowserStorage =>
  local.write('testingLocalStorage', '1') ? local : memoryStorage()
