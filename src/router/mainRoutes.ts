import type { RouteRecordRaw } from 'vue-router'
import { createCommonRouteGuard, recomputeProductCatalog } from './guards'
import { asRoutes, mainRoutesToCome } from './notHereYet'
import { routeNames as names } from './routeNames'

/** The routes of every brand but the catering ones. */
export const mainRoutes: RouteRecordRaw[] = [
  {
    path: '/obsolete-version',
    name: names.obsoleteVersion,
    component: () => import('@/templates/gt2/VersionUpdatePage-gt2.vue'),
  },
  {
    path: '/reordering-mode',
    name: names.previousOrdersReordering,
    component: () => import('@/screens/account/reorder/UserReorderList.vue'),
  },
  {
    path: '/shop-selection',
    name: names.shopSelection,
    component: () => import('@/screens/shops/GlobalShopSelection-gt2.vue'),
    beforeEnter: createCommonRouteGuard({ successCallback: recomputeProductCatalog }),
  },
  {
    path: '/category/:categoryId',
    name: names.productCatalog,
    component: () => import('@/screens/catalog/ProductCatalogWrapper-gt2.vue'),
    beforeEnter: createCommonRouteGuard(),
    props: true,
  },
  {
    path: '/checkout',
    name: names.checkoutCart,
    component: () => import('@/screens/checkout/ShoppingCartWrapper-gt2.vue'),
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/terms-conditions',
    name: names.TradingConditions,
    component: () => import('@/content/legal/TradingConditionsTid6-gt2.vue'),
  },
  ...asRoutes(mainRoutesToCome),
  { path: '/:unknown(.*)*', name: 'notFound', component: () => import('@/shell/NotHereYet.vue') },
]
