/**
 * Wraps the browser's local and session storage so that callers need no error handling. Each call
 * opens the store again, and an error turns into undefined, false or an empty list.
 */
export interface BrowserStorage {
  read(key: string): string | undefined
  /** False when the browser refused. */
  write(key: string, value: string): boolean
  remove(key: string): void
  clear(): void
}

interface GuardedStorage extends BrowserStorage {
  keys(): string[]
}

/** A browser store that never throws: where the browser refuses it, nothing is stored. */
export function guarded(open: () => Storage): GuardedStorage {
  // Opening belongs inside the `try`, because reading `window.localStorage` can itself throw when
  // storage is blocked.
  const attempt = <T>(action: (store: Storage) => T): T | undefined => {
    try {
      return action(open())
    } catch {
      return undefined
    }
  }
  return {
    read: (key) => attempt((store) => store.getItem(key)) ?? undefined,
    // `setItem` returns nothing, so the comma expression supplies true.
    write: (key, value) => attempt((store) => (store.setItem(key, value), true)) ?? false,
    remove: (key) => attempt((store) => store.removeItem(key)),
    clear: () => attempt((store) => store.clear()),
    keys: () => attempt((store) => Object.keys(store)) ?? [],
  }
}

export const localStore = guarded(() => window.localStorage)
export const sessionStore = guarded(() => window.sessionStorage)
