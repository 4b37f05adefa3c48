/*
 * Maps the staff's addresses to pages, which sandbox/staff/main.ts adds to the client's router
 * before it starts the client. Each page is imported on its first visit, and most name the
 * permission they need in meta.
 */
import type { RouteRecordRaw } from 'vue-router'
import { routeNames as names } from '@/router/routeNames'

/** The staff's pages. The client's menus link to these addresses. */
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
  // All other pages in the menus exist only in the real back office.
  {
    path: '/admin/:page(.*)*',
    name: names.adminSettings,
    // The pattern also matches deeper paths: /admin/a/b gives page as ['a', 'b']. Vue Router ranks
    // routes by how specific they are, so this one doesn't hide those above.
    component: () => import('./ElsewherePage.vue'),
  },
]
