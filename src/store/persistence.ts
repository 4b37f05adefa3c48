import { toRaw } from 'vue'
import { localStore } from '@/config/browserStorage'
import { setPersistedStateWriter } from '@/store/storeInstance'

// The part of the store that survives a reload: one entry that mirrors the module tree, but only for these paths.

const storageKey = 'persistedState'
const writeIntervalMs = 250

type Tree = Record<string, unknown>

interface PersistableModule {
  state?: unknown
  mutations?: object
}

export interface PersistableStore {
  state: unknown
  subscribe(listener: (mutation: { type: string }) => void): () => void
}

const isRecord = (value: unknown): value is Tree =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

function parseEntry(entry: string | null | undefined): Tree | null {
  try {
    const saved: unknown = JSON.parse(entry ?? 'null')
    return isRecord(saved) ? saved : null
  } catch {
    return null
  }
}

/** The stored entry; null when there is none or it cannot be read. */
export const readPersistedState = (): Tree | null => parseEntry(localStore.read(storageKey))

export const removePersistedState = (): void => localStore.remove(storageKey)

/**
 * Lays saved values over the initial ones. Members that the saved state lacks stay as they are, and so does
 * everything whose saved form could not be worked with: an entry may be old, or damaged.
 */
function mergeSaved(initial: unknown, saved: unknown): unknown {
  if (initial === null || initial === undefined) return saved
  if (Array.isArray(initial)) return Array.isArray(saved) ? saved.filter((entry) => entry !== null) : initial
  if (!isRecord(initial)) return isRecord(saved) || Array.isArray(saved) || saved === null ? initial : saved
  if (!isRecord(saved)) return initial
  const merged: Tree = { ...initial }
  for (const [key, value] of Object.entries(saved)) {
    if (key === '__proto__') continue
    merged[key] = mergeSaved(Object.hasOwn(initial, key) ? initial[key] : undefined, value)
  }
  return merged
}

const valueAt = (tree: unknown, path: readonly string[]): unknown =>
  path.reduce<unknown>(
    (value, key) => (isRecord(value) && Object.hasOwn(value, key) ? value[key] : undefined),
    tree,
  )

/** A copy of the tree's records along the path, with another value at its end. */
function withValueAt(tree: unknown, [key, ...rest]: readonly string[], value: unknown): unknown {
  if (key === undefined) return value
  const record = isRecord(tree) ? tree : {}
  return { ...record, [key]: withValueAt(record[key], rest, value) }
}

/** The paths below each module, by the module's key. */
function groupByModule(paths: readonly string[]): Map<string, string[][]> {
  const grouped = new Map<string, string[][]>()
  for (const path of paths) {
    const [key = '', ...rest] = path.split('.')
    grouped.set(key, [...(grouped.get(key) ?? []), rest])
  }
  return grouped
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

/** Keeps the entry up to date: at most every 250 ms, and at once when the page is hidden or left. */
export function startPersistence(
  store: PersistableStore,
  modules: Record<string, PersistableModule>,
  paths: readonly string[],
  sharedPaths: readonly string[] = [],
): void {
  stopCurrent()
  const pathsByModule = groupByModule(paths)
  const texts = new Map<string, string>()
  const changed = new Set(pathsByModule.keys())
  let timer: ReturnType<typeof setTimeout> | undefined

  const modulesByMutation = new Map<string, string[]>()
  for (const key of pathsByModule.keys()) {
    for (const type of Object.keys(modules[key]?.mutations ?? {})) {
      modulesByMutation.set(type, [...(modulesByMutation.get(type) ?? []), key])
    }
  }

  const writeModule = (key: string): void => {
    const state = valueAt(toRaw(store.state), [key])
    let kept: unknown = {}
    for (const path of pathsByModule.get(key) ?? []) kept = withValueAt(kept, path, valueAt(state, path))
    try {
      texts.set(key, JSON.stringify(kept))
    } catch (error) {
      console.warn(`The state of "${key}" cannot be stored`, error)
    }
  }

  /** What the storage holds as far as this page knows. */
  let stored = localStore.read(storageKey)
  const keep = (entry: string): void => {
    localStorage.setItem(storageKey, entry)
    stored = entry
  }

  /** In another tab, an order was sent, paid or closed: what this page remembers would undo that. */
  const startAnewWhenOvertaken = (): boolean => {
    const latest = localStore.read(storageKey)
    if (latest === stored) return false
    const [theirs, ours] = [latest, stored].map((entry) => sharedValues(entry, sharedPaths))
    if (theirs === undefined || ours === undefined || theirs === ours) return false
    window.location.reload()
    return true
  }

  const write = (): void => {
    if (timer === undefined || startAnewWhenOvertaken()) return
    clearTimeout(timer)
    timer = undefined
    changed.forEach(writeModule)
    changed.clear()
    const entryWithout = (left?: string) =>
      `{${[...texts].flatMap(([key, text]) => (key === left ? [] : `${JSON.stringify(key)}:${text}`)).join()}}`
    try {
      keep(entryWithout())
    } catch {
      // The storage is full: the texts are by far the largest part, and can be fetched again.
      try {
        keep(entryWithout('localization'))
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
    if (key === storageKey) startAnewWhenOvertaken()
  }

  const writeWhenHidden = (): void => {
    if (document.visibilityState === 'hidden') write()
  }

  const unsubscribe = store.subscribe(({ type }) => {
    const keys = modulesByMutation.get(type)
    if (!keys) return
    keys.forEach((key) => changed.add(key))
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
