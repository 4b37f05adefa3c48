import type { RouteLocationNormalizedLoaded, RouteLocationRaw } from 'vue-router'
import { routeNames } from '@/router/routeNames'

type Place = Pick<RouteLocationNormalizedLoaded, 'name' | 'path' | 'fullPath'>

const comesBack: unknown[] = [
  routeNames.productCatalog,
  routeNames.checkoutCart,
  routeNames.SubscriptionFinished,
]

/** The payment for a new membership stays in the address until the backend has it. */
export const wayBackTo = ({ name, path, fullPath }: Place): string =>
  name === routeNames.SubscriptionFinished ? fullPath : path

/** Returns the route to the login. Customers who sign in from the menu, the basket or their payment are led back there. */
export const loginFrom = (page: Place): RouteLocationRaw => ({
  path: '/check-email',
  state: { returnTo: comesBack.includes(page.name) ? wayBackTo(page) : undefined },
})
