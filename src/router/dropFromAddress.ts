import { routerInstance } from './routerInstance'
import { nextPage } from './whereabouts'

/**
 * Takes parts of the query out of the address once they have been dealt with: neither a reload nor the history may
 * bring them back. A customer who is on the way to another page goes on.
 */
export async function dropFromAddress(...names: string[]): Promise<void> {
  const router = routerInstance()
  if (!router) return
  const { path, query, hash, fullPath } = router.currentRoute.value
  if (!names.some((name) => name in query)) return
  const others = Object.fromEntries(Object.entries(query).filter(([name]) => !names.includes(name)))
  const clean = { path, query: others, hash }
  if (!nextPage.value) return void (await router.replace(clean))
  // The browser's own buttons have changed the address already.
  if (router.options.history.location !== fullPath) return
  // When it leaves a page, the router writes the page's address into the history once more, as its state has it.
  const { fullPath: current, href } = router.resolve(clean)
  window.history.replaceState({ ...window.history.state, current }, '', href)
}
