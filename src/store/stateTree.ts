// The store's state as a tree of records, and the paths that lead into it.

export type Tree = Record<string, unknown>

export const isRecord = (value: unknown): value is Tree =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

export function parseEntry(entry: string | null | undefined): Tree | null {
  try {
    const saved: unknown = JSON.parse(entry ?? 'null')
    return isRecord(saved) ? saved : null
  } catch {
    return null
  }
}

/**
 * Merges saved values into the initial ones. Keeps initial values if the saved ones are missing or have another type, because
 * the entry may be old or damaged.
 */
export function mergeSaved(initial: unknown, saved: unknown): unknown {
  if (initial === null || initial === undefined) return saved
  if (Array.isArray(initial)) return Array.isArray(saved) ? saved.filter((entry) => entry !== null) : initial
  if (!isRecord(initial)) return isRecord(saved) || Array.isArray(saved) || saved === null ? initial : saved
  if (!isRecord(saved)) return initial
  const merged: Tree = { ...initial }
  for (const [key, value] of Object.entries(saved)) {
    if (key === '__proto__' || value === undefined) continue
    merged[key] = mergeSaved(Object.hasOwn(initial, key) ? initial[key] : undefined, value)
  }
  return merged
}

export const valueAt = (tree: unknown, path: readonly string[]): unknown =>
  path.reduce<unknown>(
    (value, key) => (isRecord(value) && Object.hasOwn(value, key) ? value[key] : undefined),
    tree,
  )

/** A copy of the tree's records along the path, with another value at its end. */
export function withValueAt(tree: unknown, [key, ...rest]: readonly string[], value: unknown): unknown {
  if (key === undefined) return value
  const record = isRecord(tree) ? tree : {}
  return { ...record, [key]: withValueAt(record[key], rest, value) }
}

/** The paths below each module, by the module's key. */
export function groupByModule(paths: readonly string[]): Map<string, string[][]> {
  const grouped = new Map<string, string[][]>()
  for (const path of paths) {
    const [key = '', ...rest] = path.split('.')
    grouped.set(key, [...(grouped.get(key) ?? []), rest])
  }
  return grouped
}

export const isSame = (a: unknown, b: unknown): boolean => JSON.stringify(a) === JSON.stringify(b)

type Entries = { id: string }[]
const isEntries = (value: unknown): value is Entries =>
  Array.isArray(value) && value.every((entry) => isRecord(entry) && typeof entry.id === 'string')

/** The other tab's list with this tab's additions, changes and removals. */
function withOwnEntries(before: Entries, ours: Entries, theirs: Entries): Entries {
  const find = (list: Entries, id: string) => list.find((entry) => entry.id === id)
  const own = ours.filter((entry) => !isSame(entry, find(before, entry.id)))
  const isLeft = ({ id }: { id: string }) => !find(own, id) && (!find(before, id) || find(ours, id))
  return [...own, ...theirs.filter(isLeft)]
}

/** Merges the changes of two tabs since `before`: the other tab's state with the fields that this tab has changed. */
export function withChanges(before: unknown, ours: unknown, theirs: unknown, depth = 2): unknown {
  if (isSame(before, ours)) return theirs
  if (isEntries(before) && isEntries(ours) && isEntries(theirs)) return withOwnEntries(before, ours, theirs)
  if (depth === 0 || !isRecord(before) || !isRecord(ours) || !isRecord(theirs)) return ours
  const names = new Set([...Object.keys(theirs), ...Object.keys(ours)])
  return Object.fromEntries(
    [...names].map((name) => [name, withChanges(before[name], ours[name], theirs[name], depth - 1)]),
  )
}
