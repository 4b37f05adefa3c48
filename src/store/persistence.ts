import { toRaw } from 'vue'
import { localStore } from '@/config/browserStorage'
import { setPersistedStateWriter } from '@/store/storeInstance'
import { createSharedEntry } from './sharedEntry'
import { groupByModule, mergeSaved, parseEntry, valueAt, withValueAt, type Tree } from './stateTree'

// The part of the store that survives a reload: one entry that mirrors the module tree, but only for these paths.

const storageKey = 'persistedState'
const writeIntervalMs = 250
/** By far the largest part; it can be fetched again. */
const longModule = 'localization'

interface PersistableModule {
  state?: unknown
  mutations?: object
}

export interface PersistableStore {
  state: unknown
  subscribe(listener: (mutation: { type: string }) => void): () => void
}

/** The stored entry; null when there is none or it cannot be read. */
export const readPersistedState = (): Tree | null => parseEntry(localStore.read(storageKey))

/** What the storage holds at a path: another tab may know more than this one. */
export const storedValue = (path: string): unknown => valueAt(readPersistedState(), path.split('.'))

export const removePersistedState = (): void => localStore.remove(storageKey)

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

/** The values at paths that several pages of one shop must agree on; undefined in an entry of another brand. */
function sharedValues(entry: string | null | undefined, paths: readonly string[]): string | undefined {
  const tree = parseEntry(entry)
  const values = paths.map((path) => path.split('.'))
  if (!tree || values.some(([module = '']) => !Object.hasOwn(tree, module))) return undefined
  return JSON.stringify(values.map((path) => valueAt(tree, path) ?? null))
}

let stopCurrent = (): void => {}

/** Nothing more is written from here on: for code that empties the storage and leaves the page. */
export const stopPersistence = (): void => stopCurrent()

interface Persistence {
  paths: readonly string[]
  /** What other tabs may change only together with a new start of this page. */
  sharedPaths?: readonly string[]
  /** When the value at this path changes here, the module is stored as it is here too. */
  together?: readonly [path: string, module: string]
  /** Takes over what another tab has stored of the modules that this one has not changed. */
  follow?: (saved: Tree) => void
}

/**
 * Keeps the entry up to date: at most every 250 ms, and at once when the page is hidden or left. Fields that this page
 * has not changed stay as other tabs have stored them.
 */
export function startPersistence(
  store: PersistableStore,
  modules: Record<string, PersistableModule>,
  { paths, sharedPaths = [], together, follow }: Persistence,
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
    return JSON.stringify(kept)
  }
  const entry = createSharedEntry({ modules: [...pathsByModule.keys()], textOf, longModule, together })
  for (const key of pathsByModule.keys()) entry.agree(key)

  /** What the storage holds as far as this page knows. */
  let stored = localStore.read(storageKey)
  /** The entry is long: it is taken apart when there is something to write. */
  let isRead = false
  const keep = (text: string): void => {
    localStorage.setItem(storageKey, text)
    stored = text
  }

  /** False when the page starts anew: in another tab, an order was sent, paid or closed, which this one would undo. */
  const meetOtherTabs = (): boolean => {
    const latest = localStore.read(storageKey)
    if (latest === stored) return true
    const [theirs, ours] = [latest, stored].map((text) => sharedValues(text, sharedPaths))
    if (theirs !== undefined && ours !== undefined && theirs !== ours) {
      window.location.reload()
      return false
    }
    if (!isRead) entry.read(stored)
    const tree = entry.read(latest)
    isRead = true
    stored = latest
    isFollowing = true
    try {
      follow?.(Object.fromEntries(Object.entries(tree).filter(([key]) => !changed.has(key))))
    } finally {
      isFollowing = false
      followed.forEach((key) => changed.has(key) || entry.agree(key))
      followed.clear()
    }
    return true
  }

  const write = (): void => {
    if (timer === undefined || !meetOtherTabs()) return
    clearTimeout(timer)
    timer = undefined
    if (!isRead) entry.read(stored)
    isRead = true
    entry.update(changed)
    changed.clear()
    try {
      keep(entry.textWithout())
    } catch {
      // The storage is full.
      try {
        keep(entry.textWithout(longModule))
      } catch (error) {
        console.warn('The state could not be stored', error)
      }
    }
  }

  /** The browser shows the page as it was left: an order may have been paid since, which it must not undo. */
  const startAnewWhenOutdated = ({ persisted }: PageTransitionEvent): void => {
    if (persisted && localStore.read(storageKey) !== stored) window.location.reload()
  }

  const lookAtOtherTabs = ({ key }: StorageEvent): void => {
    if (key === storageKey) meetOtherTabs()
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

  stopCurrent = () => {
    stopCurrent = () => {}
    clearTimeout(timer)
    timer = undefined
    unsubscribe()
    window.removeEventListener('pagehide', write)
    window.removeEventListener('pageshow', startAnewWhenOutdated)
    window.removeEventListener('storage', lookAtOtherTabs)
    document.removeEventListener('visibilitychange', writeWhenHidden)
    setPersistedStateWriter(() => {})
  }
}
