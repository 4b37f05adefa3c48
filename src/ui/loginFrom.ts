import type { RouteLocationNormalizedLoaded, RouteLocationRaw } from 'vue-router'
import { routeNames } from '@/router/routeNames'

const comesBack: unknown[] = [routeNames.productCatalog, routeNames.checkoutCart]

/** Returns the route to the login. Customers who sign in from the menu or the basket are led back there. */
export const loginFrom = ({
  name,
  path,
}: Pick<RouteLocationNormalizedLoaded, 'name' | 'path'>): RouteLocationRaw => ({
  path: '/check-email',
  state: { returnTo: comesBack.includes(name) ? path : undefined },
})
