import { sessionStore } from '@/config/browserStorage'
import { parseEntry, valueAt, withValueAt, type Tree } from './stateTree'

/**
 * What survives a reload of its own tab only. Staff change one order here and another one in the next tab: parts of
 * both must never come together.
 */
const paths = [
  'cart.persistedData.orderEditMode',
  'cart.persistedData.orderEditType',
  'cart.persistedData.orderEditOriginalOrder',
  'cart.persistedData.editModeData',
  'userData.editModeData',
].map((path) => path.split('.'))

const key = 'tabState'

const replaced = (tree: unknown, valueOf: (path: string[]) => unknown): unknown =>
  paths.reduce((rest, path) => withValueAt(rest, path, valueOf(path)), tree)

/** What the tabs share, with what this one has kept for itself. */
export function withTabState(shared: Tree | null): Tree | null {
  const own = parseEntry(sessionStore.read(key))
  return shared || own ? (replaced(shared, (path) => valueAt(own, path)) as Tree) : null
}

/** Leaves out of a module what is no matter of other tabs. */
export const withoutTabState = (module: string, state: unknown): unknown =>
  paths
    .filter(([name]) => name === module)
    .reduce((rest, [, ...path]) => withValueAt(rest, path, undefined), state)

/** Customers have nothing of their own here. */
export function keepTabState(state: unknown): void {
  const isInUse = [paths[0]!, paths.at(-1)!].some((path) => valueAt(state, path))
  if (isInUse) sessionStore.write(key, JSON.stringify(replaced({}, (path) => valueAt(state, path))))
  else sessionStore.remove(key)
}
