import type { AppStore } from '@/store/types'

let instance: AppStore | null = null

/** Called once by the store factory. */
export const setStoreInstance = (store: AppStore | null): void => {
  instance = store
}

/** The live store, or null until the factory has made it. */
export const storeInstance = (): AppStore | null => instance

/** The live store, for code that can only run after the start. */
export const store = (): AppStore => {
  if (!instance) throw new Error('The store is not ready yet')
  return instance
}

let writePersistedState = (): void => {}

/** Called by the store's persistence when it starts and when it ends. */
export const setPersistedStateWriter = (write: () => void): void => {
  writePersistedState = write
}

/** Writes the state to the storage at once. Call this before leaving the page for a login or a payment. */
export const flushPersistedState = (): void => writePersistedState()
