import { isSame, parseEntry, valueAt, withChanges, withValueAt, type Tree } from './stateTree'
import { createWriteLog, type Change } from './writeLog'

/**
 * What another page's record is to the one of this page. same: both work on one thing, field by field. other: they are
 * two things, of which the latest is stored. done: theirs tells that ours is finished.
 */
export type Kinship = 'same' | 'other' | 'done'

/** A record that makes sense only as a whole, and together with another module. */
export interface WholeRecord {
  path: string
  module: string
  /** Asked with what other pages have stored of the two modules. */
  kinship: (saved: Tree) => Kinship
}

interface EntryOptions {
  modules: readonly string[]
  /** What this page would store of a module. */
  textOf: (module: string) => string
  whole?: WholeRecord
}

const logName = 'writes'
/** Of the entry's form. Whoever changes that raises it, and turns entries of a lower version into the new form. */
const version = 1

/** The stored entry, which all open pages write: each puts in the fields that it has changed. */
export function createSharedEntry({ modules, textOf, whole }: EntryOptions) {
  const [leader = '', ...inLeader] = whole?.path.split('.') ?? []
  const log = createWriteLog()
  /** Each module as the storage holds it. */
  const texts = new Map<string, string>()
  /** Each module as this page had it when it last took part in the entry. */
  const agreed = new Map<string, string>()

  const agree = (module: string, text = textOf(module)): void => void agreed.set(module, text)

  const saved = (names: readonly string[] = modules): Tree =>
    Object.fromEntries(
      names.filter((name) => texts.has(name)).map((name) => [name, parseEntry(texts.get(name))]),
    )

  /** The whole record as it is to be stored, when both this page and another one have changed its module. */
  function mergeWhole({ module, kinship }: WholeRecord, versions: (Tree | null)[]): unknown {
    const [before, ours, theirs] = versions.map((version) => valueAt(version, inLeader))
    const relation = kinship(saved([leader, module]))
    if (relation === 'done' || isSame(before, ours)) return theirs
    if (relation === 'same') return withChanges(before, ours, theirs, 1)
    texts.set(module, textOf(module))
    agree(module)
    return ours
  }

  /** Puts a change of this page into the module as the storage holds it. */
  function put({ module, before, after }: Change): void {
    const theirs = texts.get(module)
    if (theirs === undefined || theirs === before) return void texts.set(module, after)
    const versions = [before, after, theirs].map(parseEntry)
    const [old, own, other] = versions
    let merged = withChanges(old, own, other)
    if (whole && module === leader) merged = withValueAt(merged, inLeader, mergeWhole(whole, versions))
    texts.set(module, JSON.stringify(merged))
  }

  /** Undefined: the storage holds it like this already. */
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
     * Takes note of the entry as the storage holds it. True: it has to be written once more. Two pages may write at the
     * same moment, and the later one has not seen what the earlier one wrote.
     */
    read(entry: string | null | undefined): boolean {
      const tree = parseEntry(entry) ?? {}
      for (const module of modules) {
        if (Object.hasOwn(tree, module)) texts.set(module, JSON.stringify(tree[module]))
      }
      const lost = log.takeLost(tree[logName])
      lost.forEach((change) => attempt(change.module, () => put(change)))
      return lost.length > 0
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
      return `{"version":${version},${members.map(([name, text]) => `${JSON.stringify(name)}:${text}`).join()}}`
    },
  }
}
