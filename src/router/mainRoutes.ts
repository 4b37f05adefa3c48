import type { RouteRecordRaw } from 'vue-router'
import { asRoutes, mainRoutesToCome } from './notHereYet'

/** The routes of every brand but the catering ones. */
export const mainRoutes: RouteRecordRaw[] = [
  ...asRoutes(mainRoutesToCome),
  { path: '/:unknown(.*)*', name: 'notFound', component: () => import('@/shell/NotHereYet.vue') },
]
