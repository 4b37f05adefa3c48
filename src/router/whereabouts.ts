import { readonly, shallowRef } from 'vue'
import {
  isNavigationFailure,
  NavigationFailureType,
  type RouteLocationNormalized,
  type Router,
} from 'vue-router'
import { routerInstance } from './routerInstance'

const loadingPage = shallowRef<RouteLocationNormalized>()
/** The page that the customer is on the way to. The one that they leave stays on show while this one is loading. */
export const nextPage = readonly(loadingPage)

let arrival = Promise.resolve()
let arrive = (): void => undefined

/** Guards run in turn: this one has to be the first. */
export function watchNextPage(router: Router): void {
  const end = () => {
    loadingPage.value = undefined
    arrive()
  }
  router.beforeEach((to) => {
    if (!loadingPage.value) arrival = new Promise((resolve) => (arrive = resolve))
    loadingPage.value = to
  })
  router.afterEach((_to, _from, failure) => {
    // Another page is on its way instead.
    if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) end()
  })
  router.onError(end)
}

/** The page that the customer is on the way to, or else the one that they are on. */
export const pageAhead = () => loadingPage.value ?? routerInstance()?.currentRoute.value

export const shownPath = (): string | undefined => routerInstance()?.currentRoute.value.path

export const whereabouts = (): string | undefined => pageAhead()?.path

/**
 * Decides whether a late answer may change the page: not when the customer has gone from the one at `path`. Customers
 * who are on their way elsewhere may still come back, as when that page can't be loaded: the decision waits for that.
 * A guard must not wait for it.
 */
export async function staysAt(path: string | undefined): Promise<boolean> {
  await arrival
  return whereabouts() === path
}
