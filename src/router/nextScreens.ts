import { loadRouteLocation, type RouteLocationNormalized, type Router } from 'vue-router'
import { loadHttpClient } from '@/services/http'
import { routeNames as names } from './routeNames'

/** Maps a route to the ones that customers usually open next when they order. */
const nextScreens: Readonly<Record<string, string[] | undefined>> = {
  [names.Home]: [names.shopSelection],
  [names.shopSelection]: [names.DeliveryMethod, names.productCatalog],
  [names.DeliveryMethod]: [names.productCatalog],
  [names.productCatalog]: [names.checkoutCart],
  [names.checkoutCart]: [names.checkoutCartInformation, names.payment, names.pendingOrder],
}

/** How long the current screen may load without competing requests. */
export const headStartMs = 700

export const savesData = (): boolean =>
  Boolean((navigator as Navigator & { connection?: { saveData?: boolean } }).connection?.saveData)

/** Loads the code of the next screens while the customer looks at the current one. */
export function prefetchNextScreens(router: Router): void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const fetchAfter = (to: RouteLocationNormalized) => {
    const next = nextScreens[String(to.name)] ?? []
    const matched = router.getRoutes().filter((route) => next.includes(String(route.name)))
    // Resolved through the router, which keeps the components: a tap then opens them without any wait. A screen that couldn't
    // be loaded is requested again, and reported, when it is opened.
    for (const route of matched) loadRouteLocation({ ...to, matched: [route] }).catch(() => undefined)
    // The front page works without the HTTP client, but the next page's first request would have to wait for it.
    loadHttpClient().catch(() => undefined)
  }
  router.afterEach((to, _from, failure) => {
    clearTimeout(timer)
    if (!failure && !savesData()) timer = setTimeout(fetchAfter, headStartMs, to)
  })
}
