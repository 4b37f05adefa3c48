import type { RouteRecordRaw } from 'vue-router'
import { asRoutes, retailRoutesToCome } from './notHereYet'

/** The routes of the catering brands. */
export const retailRoutes: RouteRecordRaw[] = [...asRoutes(retailRoutesToCome)]
