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
  ...asRoutes(retailRoutesToCome),
]
