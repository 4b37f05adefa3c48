import { isSame, parseEntry, valueAt, withChanges, withValueAt, type Tree } from './stateTree'
import { entryVersion, readEntry } from './storedVersions'
import { createWriteLog, type Change } from './writeLog'

/**
 * How the stored record of another tab relates to this tab's. same: both are the same basket, so single fields are merged.
 * other: they are different baskets, and the last one that was changed is stored. done: the other tab has ordered this one.
 */
export type Kinship = 'same' | 'other' | 'done'

/** A record that can only be stored as a whole, together with another module. */
export interface WholeRecord {
  path: string
  module: string
  /** Called with the state of both modules that other tabs have stored. */
  kinship: (saved: Tree) => Kinship
}

interface EntryOptions {
  modules: readonly string[]
  /** This tab's state of a module, as it would be stored. */
  textOf: (module: string) => string
  whole?: WholeRecord
}

const logName = 'writes'

/** The stored entry. All tabs write it, each only the fields that it has changed. */
export function createSharedEntry({ modules, textOf, whole }: EntryOptions) {
  const [leader = '', ...inLeader] = whole?.path.split('.') ?? []
  const log = createWriteLog()
  /** The stored state of each module. */
  const texts = new Map<string, string>()
  /** The state of each module in this tab when it was last written or read. */
  const agreed = new Map<string, string>()

  const agree = (module: string, text = textOf(module)): void => void agreed.set(module, text)

  const saved = (names: readonly string[] = modules): Tree =>
    Object.fromEntries(
      names.filter((name) => texts.has(name)).map((name) => [name, parseEntry(texts.get(name))]),
    )

  /** Merges the record if both this tab and another one have changed its module. */
  function mergeWhole({ module, kinship }: WholeRecord, versions: (Tree | null)[]): unknown {
    const [before, ours, theirs] = versions.map((version) => valueAt(version, inLeader))
    const relation = kinship(saved([leader, module]))
    if (relation === 'done' || isSame(before, ours)) return theirs
    if (relation === 'same') return withChanges(before, ours, theirs, 1)
    texts.set(module, textOf(module))
    agree(module)
    return ours
  }

  /** Adds this tab's change to the stored state of the module. */
  function put({ module, before, after }: Change): void {
    const theirs = texts.get(module)
    if (theirs === undefined || theirs === before) return void texts.set(module, after)
    const versions = [before, after, theirs].map(parseEntry)
    const [old, own, other] = versions
    let merged = withChanges(old, own, other)
    if (whole && module === leader) merged = withValueAt(merged, inLeader, mergeWhole(whole, versions))
    texts.set(module, JSON.stringify(merged))
  }

  /** Returns undefined if the stored state is already the same. */
  function storeModule(module: string): Change | undefined {
    const [stored, before, after] = [texts.get(module), agreed.get(module), textOf(module)]
    if (before === undefined) texts.set(module, after)
    else put({ module, before, after })
    agree(module, after)
    return texts.get(module) === stored || before === undefined ? undefined : { module, before, after }
  }

  function attempt<T>(module: string, step: () => T): T | undefined {
    try {
      return step()
    } catch (error) {
      console.warn(`The state of "${module}" cannot be stored`, error)
      return undefined
    }
  }

  return {
    agree: (module: string) => attempt(module, () => agree(module)),
    saved: (): Tree => saved(),
    /**
     * Reads the stored entry. Returns true if it must be written again, because another tab has overwritten it without having
     * seen this tab's last change.
     */
    read(entry: string | null | undefined): boolean {
      const tree = readEntry(entry) ?? {}
      for (const module of modules) {
        if (Object.hasOwn(tree, module)) texts.set(module, JSON.stringify(tree[module]))
        // Another tab has emptied the storage: what the last customer had there must not return.
        else texts.delete(module)
      }
      const lost = log.takeLost(tree[logName])
      lost.forEach((change) => attempt(change.module, () => put(change)))
      return lost.length > 0
    },
    /** What another tab has stored, if it was overwritten before this tab could see it. */
    unseen(entry: string | null): Tree | undefined {
      const tree = readEntry(entry)
      if (!tree || !log.isUnseen(tree[logName])) return undefined
      // The other tab did not know this tab's latest changes: what was removed here must not return.
      for (const { module, before, after } of log.latest())
        tree[module] = withChanges(parseEntry(before), parseEntry(after), tree[module])
      return tree
    },
    update(changed: ReadonlySet<string>): void {
      const changes = modules
        .filter((module) => changed.has(module) || !texts.has(module))
        .map((module) => attempt(module, () => storeModule(module)))
        .filter((change) => change !== undefined)
      if (changes.length) log.add(changes)
    },
    text: (): string => {
      const members = [...texts, [logName, JSON.stringify(log.entries())]]
      return `{"version":${entryVersion},${members.map(([name, text]) => `${JSON.stringify(name)}:${text}`).join()}}`
    },
  }
}
