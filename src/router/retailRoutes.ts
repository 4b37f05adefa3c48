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
  {
    path: '/handelsbetingelser',
    name: 'handelsbetingelser',
    component: () => import('@/content/catering/HandelsbetingelserWrapper.vue'),
  },
  {
    path: '/cookies/',
    component: () => import('@/content/catering/CookiesWrapper.vue'),
    children: [
      {
        path: '',
        name: names.cookiesWrapper,
        component: () => import('@/content/catering/CookiesDescription.vue'),
      },
      {
        path: 'configuration',
        name: names.cookiesConfiguration,
        component: () => import('@/content/catering/CookiesConfiguration.vue'),
      },
    ],
  },
  ...asRoutes(retailRoutesToCome),
]
