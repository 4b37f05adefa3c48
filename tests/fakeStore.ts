import { reactive } from 'vue'
import { vi } from 'vitest'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore, Getters } from '@/store/types'

/** The few getters that a test needs, and a record of what was committed and dispatched. */
export function fakeStore(getters: Partial<Record<keyof Getters, unknown>> = {}) {
  const known = reactive({ featureToggles: {} as Record<string, unknown>, ...getters })
  const commit = vi.fn<(type: string, payload?: unknown) => void>()
  const dispatch = vi.fn<(type: string, payload?: unknown) => Promise<unknown>>(async () => undefined)
  const store = { getters: known, commit, dispatch } as unknown as AppStore
  setStoreInstance(store)
  return { store, getters: known as Record<string, unknown>, commit, dispatch }
}
