/*
 * Lists the routes that the router adds once this file is loaded. On entering a route, the global
 * guard runs first, then the route's own `beforeEnter`, and only then is the screen's import
 * called, so a redirect doesn't wait for a screen that isn't shown. A guard that returns true or
 * nothing lets the customer through; an address or a named route sends them elsewhere.
 */
import type { RouteRecordRaw } from 'vue-router'
import { accountRoutes } from './accountRoutes'
import {
  createCommonRouteGuard,
  onlyDriveIn,
  onlyWithOrder,
  recomputeProductCatalog,
  stayInKioskShop,
} from './guards'
import { membershipRoutes } from './membershipRoutes'
import { routeNames as names } from './routeNames'

/** The routes of every brand but the catering ones. */
export const routes: RouteRecordRaw[] = [
  {
    path: '/',
    name: names.Home,
    // The module exports a function, so the loader calls it and hands its result to the router as
    // the component.
    component: async () => (await import('@/screens/home/homeScreen')).homeScreen(),
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/check-email',
    name: names.CheckEmail,
    component: () => import('@/screens/account/signIn/CheckEmail-gt2.vue'),
  },
  {
    path: '/sign-up',
    name: names.SignUp,
    // A pending order leads away from here unless the customer comes from `/check-email`, is in
    // the subscribe flow, has an order waiting for points, or returns from the login with `code`
    // or `id_token`.
    component: () => import('@/screens/account/signIn/SignUp-gt2.vue'),
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/country-language-selection',
    name: names.countryLanguageSelectionScreen,
    component: () => import('@/screens/account/CountryLanguageSelectionScreen-gt2.vue'),
  },
  {
    path: '/obsolete-version',
    name: names.obsoleteVersion,
    // Must stay without the common guard, which sends customers of an obsolete app here and would
    // do so again on arrival.
    component: () => import('@/templates/gt2/VersionUpdatePage-gt2.vue'),
  },
  {
    path: '/reordering-mode',
    name: names.previousOrdersReordering,
    component: () => import('@/screens/account/orders/UserReorderList.vue'),
  },
  {
    path: '/shop-selection',
    name: names.shopSelection,
    // The order of the guards matters: when the kiosk's guard redirects or stops the customer, the
    // second one doesn't run. The catalog is recomputed only if the second finds no reason to
    // redirect.
    component: () => import('@/screens/shops/picker/GlobalShopSelection-gt2.vue'),
    beforeEnter: [stayInKioskShop, createCommonRouteGuard({ successCallback: recomputeProductCatalog })],
  },
  {
    path: '/delivery-method',
    name: names.DeliveryMethod,
    component: () => import('@/screens/shops/delivery/ShoppingCartStepDeliveryMethod-gt2.vue'),
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/address-selection',
    name: names.DeliveryAddressPicker,
    component: () => import('@/screens/shops/delivery/DeliveryAddressPicker.vue'),
  },
  {
    path: '/delivery-address',
    name: names.deliveryAddress,
    component: () => import('@/screens/shops/delivery/AddressDeliveryWrapper.vue'),
  },
  {
    path: '/booth-number',
    name: names.boothNumber,
    component: () => import('@/screens/shops/serving/ShoppingCartDriveInBoothNumber-gt2.vue'),
    beforeEnter: onlyDriveIn,
  },
  {
    path: '/drive-in-details-via-qr-code',
    name: names.driveInDetailsViaQrCode,
    component: () => import('@/screens/shops/serving/ShoppingCartDriveInDetailsViaQrCode-gt2.vue'),
  },
  {
    path: '/eat-in-details-via-qr-code',
    name: names.eatInDetailsViaQrCode,
    component: () => import('@/screens/shops/serving/ShoppingCartEatInDetailsViaQrCode-gt2.vue'),
  },
  {
    path: '/table-serving',
    name: names.tableServing,
    // Without products in the cart, a chosen shop and a loaded catalog, the customer lands on
    // `/checkout`.
    component: () => import('@/screens/shops/serving/TableServing-gt2.vue'),
    beforeEnter: onlyWithOrder,
  },
  {
    path: '/group-order',
    name: names.groupOrder,
    component: () => import('@/screens/shops/group-order/GroupOrderLandingPage.vue'),
  },
  {
    path: '/category/:categoryId',
    name: names.productCatalog,
    // `categoryId` reaches the screen as a prop. A change from one category to another keeps the
    // route, so `beforeEnter` doesn't run again.
    component: () => import('@/screens/catalog/menu/ProductCatalogWrapper-gt2.vue'),
    beforeEnter: createCommonRouteGuard(),
    props: true,
  },
  {
    path: '/catalogPagePreview',
    name: names.catalogPagePreview,
    component: () => import('@/screens/catalog/CatalogPagePreview-gt2.vue'),
    beforeEnter: recomputeProductCatalog,
  },
  {
    path: '/nutritional-information/:productId',
    name: names.nutritionalInformation,
    component: () => import('@/screens/catalog/NutritionalInformation.vue'),
    props: true,
  },
  {
    path: '/checkout',
    name: names.checkoutCart,
    // The guard waits for the pickup rules here, as it does for the catalog, and also when a
    // guarded page is entered from either of them.
    component: () => import('@/screens/checkout/ShoppingCartWrapper-gt2.vue'),
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/payment/:action',
    name: names.payment,
    component: () => import('@/screens/payment/Payment-gt2.vue'),
    beforeEnter: recomputeProductCatalog,
  },
  {
    path: '/pending-order',
    name: names.pendingOrder,
    // With `pendingUrl: null`, a pending order keeps the customer here; the default would redirect
    // the page to itself. Without such an order they go to `/`, or to `/obsolete-version` if the
    // app is too old.
    component: () => import('@/screens/tracking/PendingOrderWrapper-gt2.vue'),
    beforeEnter: createCommonRouteGuard({ successUrl: '/', pendingUrl: null }),
  },
  {
    path: '/terms-conditions',
    name: names.TradingConditions,
    component: () => import('@/content/legal/TradingConditionsTid6-gt2.vue'),
  },
  { path: '/devSupport', name: names.DevSupport, component: () => import('@/admin/DevSupport.vue') },
  { path: '/map', name: names.Map, component: () => import('@/admin/map/MapPage.vue') },
  ...accountRoutes,
  ...membershipRoutes,
  { path: '/:unknown(.*)*', name: 'notFound', component: () => import('@/shell/NotFound.vue') },
]
