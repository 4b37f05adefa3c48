import type { RouteLocationNormalized, Router } from 'vue-router'
import { routeNames as names } from './routeNames'

/** Where customers usually go next on their way to a meal. */
const nextScreens: Readonly<Record<string, string[] | undefined>> = {
  [names.Home]: [names.shopSelection],
  [names.shopSelection]: [names.DeliveryMethod, names.productCatalog],
  [names.DeliveryMethod]: [names.productCatalog],
  [names.productCatalog]: [names.checkoutCart],
  [names.checkoutCart]: [names.checkoutCartInformation, names.payment, names.pendingOrder],
}

/** So long the screen on show has the line for itself. */
export const headStartMs = 700

export const savesData = (): boolean =>
  Boolean((navigator as Navigator & { connection?: { saveData?: boolean } }).connection?.saveData)

/** Fetches the next screens' code while the customer looks at this one. */
export function prefetchNextScreens(router: Router): void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const fetchAfter = ({ name }: Pick<RouteLocationNormalized, 'name'>) => {
    const next = nextScreens[String(name)] ?? []
    for (const { name: routeName, components } of router.getRoutes()) {
      const load = next.includes(String(routeName)) ? components?.default : undefined
      // Whoever opens the screen asks again, and reports.
      if (typeof load === 'function') (load as () => Promise<unknown>)().catch(() => undefined)
    }
  }
  router.afterEach((to, _from, failure) => {
    clearTimeout(timer)
    if (!failure && !savesData()) timer = setTimeout(fetchAfter, headStartMs, to)
  })
}
