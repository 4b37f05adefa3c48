import { routerInstance } from './routerInstance'
import { nextPage } from './whereabouts'

/**
 * Removes parameters from the address once they have been dealt with, so that neither a reload nor the browser's history
 * brings them back. Doesn't stop a customer who is on the way to another page.
 */
export async function dropFromAddress(...names: string[]): Promise<void> {
  const router = routerInstance()
  if (!router) return
  const { path, query, hash, fullPath } = router.currentRoute.value
  if (!names.some((name) => name in query)) return
  const others = Object.fromEntries(Object.entries(query).filter(([name]) => !names.includes(name)))
  const clean = { path, query: others, hash }
  // After the browser's back or forward button, the address is another page's already.
  if (router.options.history.location === fullPath) {
    // `current` as well, because the router writes it back into the history when the page is left.
    const { fullPath: current, href } = router.resolve(clean)
    window.history.replaceState({ ...window.history.state, current }, '', href)
  }
  if (!nextPage.value) await router.replace(clean)
}
