import type { RouteRecordRaw } from 'vue-router'
import { routeNames as names } from '@/router/routeNames'

/** The staff's pages, at the addresses to which the client's menus lead. A new page is a line here. */
export const staffRoutes: RouteRecordRaw[] = [
  { path: '/admin/login', name: names.adminLogin, component: () => import('./LoginPage.vue') },
  { path: '/admin', name: names.adminOperations, component: () => import('./HomePage.vue') },
  {
    path: '/admin/orders',
    name: names.adminOrders,
    component: () => import('./OrdersPage.vue'),
    meta: { pagePermission: 'ordersPagePermission' },
  },
  {
    path: '/admin/catalogPagesUi',
    name: names.adminCatalogPagesUI,
    component: () => import('./PageEditorPage.vue'),
    meta: { pagePermission: 'catalogPagesUIPagePermission' },
  },
  {
    path: '/admin/orders/:extId',
    name: names.adminSingleOrder,
    component: () => import('./OrderPage.vue'),
    meta: { pagePermission: 'singleOrderPagePermission' },
  },
  {
    path: '/admin/newOrder',
    name: names.adminNewOrder,
    component: () => import('./OrderFormPage.vue'),
    meta: { pagePermission: 'newOrderPagePermission' },
  },
  // Everything else that the menus name stands in the back office only.
  {
    path: '/admin/:page(.*)*',
    name: names.adminSettings,
    component: () => import('./ElsewherePage.vue'),
  },
]
