/*
 * Ties the catering paths to lazily imported pages and to the guards that may redirect before a
 * page loads. `checkCategory` and `checkProduct` judge the address itself, while `onlyOwnOrders`
 * and `onlyChangedOrders` choose between the two checkouts by the store's `orderEditMode`. These
 * two are exact opposites, so the target of one's redirect is open in the same mode and no loop
 * can arise.
 */
import type { RouteRecordRaw } from 'vue-router'
import {
  checkCategory,
  checkProduct,
  onlyChangedOrders,
  onlyCurrentVersions,
  onlyOwnOrders,
} from './retailGuards'
import { routeNames as names } from './routeNames'

/**
 * Serves both the id address and the catch-all. `checkCategory` turns `/category/12` into a path
 * such as `/buffet/`, which the catch-all matches; the guard then runs a second time, finds the
 * category by its path and lets it through.
 */
const categoryPage = () => import('@/screens/catalog/cateringPages/ProductCatalogWrapper.vue')

/**
 * Shared by `/checkout` and its numbered steps, so a change of step stays within one component.
 */
const checkoutHost = () => import('@/screens/checkout/catering/CheckoutHost.vue')

/** The routes of the catering brands. */
export const routes: RouteRecordRaw[] = [
  {
    path: '/',
    name: names.Home,
    component: () => import('@/screens/catalog/cateringPages/HomeWrapper.vue'),
    beforeEnter: onlyCurrentVersions,
  },
  {
    path: '/category/:categoryId?',
    name: names.productCatalog,
    component: categoryPage,
    beforeEnter: checkCategory,
  },
  {
    path: '/product/:productId',
    name: names.productDetails,
    component: () => import('@/screens/catalog/cateringDish/ProductDetailsWrapper.vue'),
    beforeEnter: checkProduct,
  },
  // All other paths may belong to a category.
  {
    path: '/:aliasPath(.*)*',
    name: names.defaultProductCatalog,
    component: categoryPage,
    beforeEnter: checkCategory,
  },
  {
    path: '/catalogPagePreview',
    name: names.catalogPagePreview,
    // Reached although the catch-all stands further up: vue-router ranks records by how specific
    // their paths are, not by their place in the list.
    component: () => import('@/templates/catering/CatalogPagePreview.vue'),
  },
  {
    path: '/obsolete-version',
    name: names.obsoleteVersion,
    component: () => import('@/templates/gt2/VersionUpdatePage-gt2.vue'),
  },
  {
    path: '/shop-selection',
    name: names.shopSelection,
    component: () => import('@/screens/shops/cateringPicker/ShopSelection.vue'),
  },
  { path: '/shops', name: names.shops, component: () => import('@/screens/shops/ShopList.vue') },
  { path: '/checkout', name: names.checkoutCart, component: checkoutHost, beforeEnter: onlyOwnOrders },
  {
    path: '/checkout/step/:stepNumber',
    name: names.checkoutStep,
    component: checkoutHost,
    beforeEnter: onlyOwnOrders,
  },
  {
    path: '/checkout/information',
    name: names.checkoutCartInformation,
    component: () => import('@/screens/checkout/catering/information/InformationPage.vue'),
    beforeEnter: onlyOwnOrders,
  },
  {
    path: '/payment/:action',
    name: names.payment,
    component: () => import('@/screens/payment/Payment-gt2.vue'),
  },
  {
    path: '/order-messages/:orderId',
    name: names.orderMessages,
    component: () => import('@/screens/account/cateringOrder/OrderMessages.vue'),
  },
  {
    path: '/invoices/:invoiceId',
    name: names.invoices,
    component: () => import('@/screens/account/cateringOrder/InvoicePage.vue'),
  },
  {
    path: '/handelsbetingelser',
    name: 'handelsbetingelser',
    component: () => import('@/content/catering/HandelsbetingelserWrapper.vue'),
  },
  {
    path: '/cookies/',
    // The parent has no name because the child with the empty path is what `/cookies/` opens;
    // navigation by name goes to one of the children.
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
  {
    path: '/checkout-admin',
    name: names.checkoutCartAdmin,
    component: () => import('@/admin/checkout/StaffCart.vue'),
    beforeEnter: onlyChangedOrders,
  },
]
