import { isSame, parseEntry, valueAt, withChanges, type Tree } from './stateTree'

interface EntryOptions {
  modules: readonly string[]
  /** What this page would store of a module. */
  textOf: (module: string) => string
  /** Too long to be compared field by field; a page stores all of it, or none. */
  longModule: string
  /** When the value at this path changes here, the other module is stored as it is here too. */
  together?: readonly [path: string, module: string]
}

/** The stored entry, which all open pages write: each puts in the fields that it has changed. */
export function createSharedEntry({ modules, textOf, longModule, together }: EntryOptions) {
  const [path = '', companion = ''] = together ?? []
  const [leader = '', ...inLeader] = path.split('.')
  /** Each module as the storage holds it. */
  const texts = new Map<string, string>()
  /** Each module as this page had it when it last took part in the entry. */
  const agreed = new Map<string, string>()

  function agree(module: string, text = module === longModule ? '' : textOf(module)): void {
    if (module !== longModule) agreed.set(module, text)
  }

  function storeOwn(module: string): void {
    const text = textOf(module)
    texts.set(module, text)
    agree(module, text)
  }

  function storeChanges(module: string): void {
    const [before, theirs] = [agreed.get(module), texts.get(module)]
    if (theirs === undefined || before === undefined || theirs === before) return storeOwn(module)
    const [old, own, other] = [before, textOf(module), theirs].map(parseEntry)
    texts.set(module, JSON.stringify(withChanges(old, own, other)))
    agree(module)
    if (module === leader && !isSame(valueAt(old, inLeader), valueAt(own, inLeader))) storeOwn(companion)
  }

  const attempt = (step: (module: string) => void) => (module: string) => {
    try {
      step(module)
    } catch (error) {
      console.warn(`The state of "${module}" cannot be stored`, error)
    }
  }

  return {
    agree: attempt((module) => agree(module)),
    /** Takes note of the entry as the storage holds it. */
    read(entry: string | null | undefined): Tree {
      const tree = parseEntry(entry) ?? {}
      for (const module of modules) {
        if (Object.hasOwn(tree, module)) texts.set(module, JSON.stringify(tree[module]))
      }
      return tree
    },
    update: (changed: ReadonlySet<string>): void =>
      modules.filter((module) => changed.has(module) || !texts.has(module)).forEach(attempt(storeChanges)),
    textWithout: (left?: string): string => {
      const parts = [...texts].filter(([module]) => module !== left)
      return `{${parts.map(([module, text]) => `${JSON.stringify(module)}:${text}`).join()}}`
    },
  }
}
