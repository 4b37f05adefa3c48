import { toRaw } from 'vue'
import { localStore } from '@/config/browserStorage'
import { setPersistedStateWriter } from '@/store/storeInstance'
import { isUndisturbed, setOtherTabsReader } from './otherTabsPause'
import { createSharedEntry, type WholeRecord } from './sharedEntry'
import { groupByModule, mergeSaved, valueAt, withValueAt, type Tree } from './stateTree'
import { readEntry } from './storedVersions'
import { keepTabState, withoutTabState, withTabState } from './tabState'

// The part of the store that survives a reload: one entry that mirrors the module tree, but only for these paths.

export const stateKey = 'persistedState'
/** The texts of the last visit, which can be fetched again. */
export const textsKey = 'persistedTexts'
/** Whose basket the entry holds. */
const tenantKey = 'persistedTenant'
const writeIntervalMs = 250

interface PersistableModule {
  state?: unknown
  mutations?: object
}

export interface PersistableStore {
  state: unknown
  subscribe(listener: (mutation: { type: string }) => void): () => void
}

/** What was stored; null when there is nothing or it cannot be read. */
export const readPersistedState = (): Tree | null => withTabState(readEntry(localStore.read(stateKey)))

export function removePersistedState(): void {
  localStore.remove(stateKey)
  localStore.remove(textsKey)
}

/** Tenants that share an address, as in tests, share neither basket nor orders: the other's shops are not theirs. */
export function leaveOtherTenantsBasket(tenantId: number): void {
  const left = localStore.read(tenantKey)
  if (left === String(tenantId)) return
  localStore.write(tenantKey, String(tenantId))
  const saved = readEntry(localStore.read(stateKey))
  if (!saved || left === undefined) return
  const paths = ['cart.persistedData.newCartData', 'cart.persistedData.sentOrders', 'shop.persistedData']
  const rest = paths.reduce<unknown>((tree, path) => withValueAt(tree, path.split('.'), undefined), saved)
  localStore.write(stateKey, JSON.stringify(rest))
}

/** The modules with what was saved of them in their initial state; a repair makes a module's state usable again. */
export function restoreModules<M extends PersistableModule>(
  modules: Record<string, M>,
  paths: readonly string[],
  repairs: Record<string, (state: never) => void> = {},
): Record<string, M> {
  const saved = readPersistedState()
  if (!saved) return modules
  const restored = { ...modules }
  for (const [key, modulePaths] of groupByModule(paths)) {
    const module = modules[key]
    if (!module) continue
    let state: unknown = typeof module.state === 'function' ? module.state() : module.state
    for (const path of modulePaths) {
      const value = valueAt(saved, [key, ...path])
      if (value !== undefined) state = withValueAt(state, path, mergeSaved(valueAt(state, path), value))
    }
    repairs[key]?.(state as never)
    restored[key] = { ...module, state }
  }
  return restored
}

let stopCurrent = (): void => {}

/** Nothing more is written from here on: for code that empties the storage and leaves the page. */
export const stopPersistence = (): void => stopCurrent()

interface Persistence {
  paths: readonly string[]
  whole?: WholeRecord
  /** Takes over what other tabs have stored; all that this page has changed is in it already. */
  follow?: (saved: Tree) => void
  /** Keeps what must not be lost of an entry that was overwritten before this page could see it. */
  rescue?: (overwritten: Tree) => void
}

/**
 * Keeps the entry up to date: at most every 250 ms, and at once when the page is hidden or left. Fields that this page
 * has not changed stay as other tabs have stored them.
 */
export function startPersistence(
  store: PersistableStore,
  modules: Record<string, PersistableModule>,
  { paths, whole, follow, rescue }: Persistence,
): void {
  stopCurrent()
  const pathsByModule = groupByModule(paths)
  const changed = new Set<string>()
  const followed = new Set<string>()
  let timer: ReturnType<typeof setTimeout> | undefined
  let isFollowing = false

  const modulesByMutation = new Map<string, string[]>()
  for (const key of pathsByModule.keys()) {
    for (const type of Object.keys(modules[key]?.mutations ?? {})) {
      modulesByMutation.set(type, [...(modulesByMutation.get(type) ?? []), key])
    }
  }

  const textOf = (key: string): string => {
    const state = valueAt(toRaw(store.state), [key])
    let kept: unknown = {}
    for (const path of pathsByModule.get(key) ?? []) kept = withValueAt(kept, path, valueAt(state, path))
    return JSON.stringify(withoutTabState(key, kept))
  }
  const entry = createSharedEntry({ modules: [...pathsByModule.keys()], textOf, whole })
  for (const key of pathsByModule.keys()) entry.agree(key)

  /** What the storage holds as far as this page knows. */
  let stored = localStore.read(stateKey)
  /** The entry is long: it is taken apart when there is something to write. */
  let isRead = false
  /** Other tabs have stored what this page has not taken over yet. */
  let isBehind = false
  /** Another tab has overwritten what this page had stored. */
  let isOverwritten = false
  const read = (text: string | undefined): void => {
    isOverwritten = entry.read(text) || isOverwritten
    isRead = true
  }
  /** False when the storage is full. */
  const keep = (text: string): boolean => {
    if (text !== stored && !localStore.write(stateKey, text)) return false
    stored = text
    return true
  }

  function storeChanges(): void {
    clearTimeout(timer)
    timer = undefined
    if (!isRead) read(stored)
    keepTabState(toRaw(store.state))
    entry.update(changed)
    changed.clear()
    isOverwritten = false
    const text = entry.text()
    if (keep(text)) return
    localStore.remove(textsKey)
    if (!keep(text)) console.warn('The state could not be stored')
  }

  /** Never starts the page anew: two tabs that did so would make each other start for ever. */
  function followOthers(): void {
    if (!isBehind) return
    isBehind = false
    isFollowing = true
    try {
      follow?.(entry.saved())
    } finally {
      isFollowing = false
      followed.forEach(entry.agree)
      followed.clear()
    }
  }

  /** Stores what has changed here on top of what other tabs have stored, and takes that over. */
  function meetOtherTabs(): void {
    const latest = localStore.read(stateKey)
    if (latest !== stored) {
      if (!isRead) read(stored)
      read(latest)
      stored = latest
      isBehind = true
    }
    if (changed.size || isOverwritten) storeChanges()
    if (!isUndisturbed()) followOthers()
  }

  const write = (): void => {
    if (changed.size) meetOtherTabs()
  }

  /** The browser shows the page as it was left: an order may have been paid since, which it must not undo. */
  const startAnewWhenOutdated = ({ persisted }: PageTransitionEvent): void => {
    if (persisted && localStore.read(stateKey) !== stored) window.location.reload()
  }

  const lookAtOtherTabs = ({ key, newValue }: StorageEvent): void => {
    if (key !== stateKey) return
    meetOtherTabs()
    // A tab that is still open stores its changes again. One that has left for a payment can't.
    const overwritten = newValue === stored ? undefined : entry.unseen(newValue)
    if (!overwritten) return
    rescue?.(overwritten)
    write()
  }

  const writeWhenHidden = (): void => {
    if (document.visibilityState === 'hidden') write()
  }

  const unsubscribe = store.subscribe(({ type }) => {
    const keys = modulesByMutation.get(type)
    keys?.forEach((key) => (isFollowing ? followed : changed).add(key))
    if (!keys || isFollowing) return
    timer ??= setTimeout(write, writeIntervalMs)
  })
  window.addEventListener('pagehide', write)
  window.addEventListener('pageshow', startAnewWhenOutdated)
  window.addEventListener('storage', lookAtOtherTabs)
  document.addEventListener('visibilitychange', writeWhenHidden)
  setPersistedStateWriter(write)
  setOtherTabsReader(() => {
    meetOtherTabs()
    followOthers()
  })

  stopCurrent = () => {
    stopCurrent = () => {}
    clearTimeout(timer)
    changed.clear()
    unsubscribe()
    window.removeEventListener('pagehide', write)
    window.removeEventListener('pageshow', startAnewWhenOutdated)
    window.removeEventListener('storage', lookAtOtherTabs)
    document.removeEventListener('visibilitychange', writeWhenHidden)
    setPersistedStateWriter(() => {})
    setOtherTabsReader(() => {})
  }
}
