import { readonly, shallowRef } from 'vue'
import {
  isNavigationFailure,
  NavigationFailureType,
  type RouteLocationNormalized,
  type Router,
} from 'vue-router'
import { routerInstance } from './routerInstance'

const loadingPage = shallowRef<RouteLocationNormalized>()
/** The page that is being loaded, while the customer still sees the one before. */
export const nextPage = readonly(loadingPage)

let arrival = Promise.resolve()
let arrive = (): void => undefined

/** Must be called before other guards are added: they run in this order, and some of them ask for the next page. */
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
    // A cancelled navigation means that another page is being loaded instead, which ends the wait later.
    if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) end()
  })
  // The page may be one that the customer has given up for the next.
  router.onError((_error, to) => {
    if (to === loadingPage.value) end()
  })
}

/** The page that the customer is on the way to, or else the one that they are on. */
export const pageAhead = () => loadingPage.value ?? routerInstance()?.currentRoute.value

export const shownPath = (): string | undefined => routerInstance()?.currentRoute.value.path

export const whereabouts = (): string | undefined => pageAhead()?.path

/**
 * Decides whether a late answer may still change the page at `path`: not if the customer has left it. While another page is
 * being loaded, this waits for the result, because the customer stays if it can't be loaded. Never await this in a guard: the
 * navigation would wait for itself.
 */
export async function staysAt(path: string | undefined): Promise<boolean> {
  await arrival
  return whereabouts() === path
}
