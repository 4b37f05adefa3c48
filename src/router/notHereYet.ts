import type { NavigationGuardWithThis, RouteRecordRaw } from 'vue-router'
import { routeNames as names } from './routeNames'

/*
 * The routes whose screens nobody has built yet. All of them show one friendly page, shell/NotHereYet.vue.
 *
 * You have built one? Move its line to `retailRoutes.ts` and turn `screen: 'x.vue'` into
 * `component: () => import('@/x.vue')`. The rest of the line stays as it is. Another file name is fine.
 */

interface RouteToCome {
  path: string
  name: string
  /** Where the screen is expected, below src/. */
  screen: string
  beforeEnter?: NavigationGuardWithThis<undefined>
  props?: RouteRecordRaw['props']
}

// prettier-ignore
export const retailRoutesToCome: RouteToCome[] = [
  { path: '/invoices/:invoiceId', name: names.invoices, screen: 'screens/account/InvoicesWrapper.vue' },
  { path: '/order-messages/:orderId', name: names.orderMessages, screen: 'screens/account/OrderMessagesWrapper.vue' },
]

const component = () => import('@/shell/NotHereYet.vue')

export const asRoutes = (routes: RouteToCome[]): RouteRecordRaw[] =>
  routes.map(({ path, name, beforeEnter }) => ({
    path,
    name,
    beforeEnter,
    component,
    meta: { isNotHereYet: true },
  }))
