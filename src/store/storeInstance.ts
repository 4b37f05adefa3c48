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
