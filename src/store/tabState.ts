import { sessionStore } from '@/config/browserStorage'
import { parseEntry, valueAt, withValueAt, type Tree } from './stateTree'

/**
 * State that belongs to one tab. It survives a reload, but isn't shared: staff may edit different orders in several tabs,
 * which must not be mixed.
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

/** The shared state with this tab's own parts. */
export function withTabState(shared: Tree | null): Tree | null {
  const own = parseEntry(sessionStore.read(key))
  return shared || own ? (replaced(shared, (path) => valueAt(own, path)) as Tree) : null
}

/** The state of a module without the parts that belong to this tab. */
export const withoutTabState = (module: string, state: unknown): unknown =>
  paths
    .filter(([name]) => name === module)
    .reduce((rest, [, ...path]) => withValueAt(rest, path, undefined), state)

/** Only stores something while staff edit an order. */
export function keepTabState(state: unknown): void {
  const isInUse = [paths[0]!, paths.at(-1)!].some((path) => valueAt(state, path))
  if (isInUse) sessionStore.write(key, JSON.stringify(replaced({}, (path) => valueAt(state, path))))
  else sessionStore.remove(key)
}
