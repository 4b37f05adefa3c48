import type { RouteRecordRaw } from 'vue-router'
import { asRoutes, retailRoutesToCome } from './notHereYet'
import { routeNames as names } from './routeNames'

/** The routes of the catering brands. */
export const retailRoutes: RouteRecordRaw[] = [
  {
    path: '/obsolete-version',
    name: names.obsoleteVersion,
    component: () => import('@/templates/gt2/VersionUpdatePage-gt2.vue'),
  },
  { path: '/shops', name: names.shops, component: () => import('@/screens/shops/ShopList.vue') },
  ...asRoutes(retailRoutesToCome),
]
