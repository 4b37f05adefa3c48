import type { NavigationGuardWithThis, RouteRecordRaw } from 'vue-router'
import { createCommonRouteGuard } from './guards'
import { routeNames as names } from './routeNames'

/*
 * The routes whose screens nobody has built yet. All of them show one friendly page, shell/NotHereYet.vue.
 *
 * You have built one? Move its line to `mainRoutes.ts` (or `retailRoutes.ts`) and turn `screen: 'x.vue'` into
 * `component: () => import('@/x.vue')`. The rest of the line stays as it is. Another file name is fine.
 */

interface RouteToCome {
  path: string
  name: string
  /** Where the screen is expected, below src/. */
  screen: string
  beforeEnter?: NavigationGuardWithThis<undefined>
  props?: RouteRecordRaw['props']
}

const commonGuard = createCommonRouteGuard()

// prettier-ignore
export const mainRoutesToCome: RouteToCome[] = [
  { path: '/user-profile', name: names.userProfile, screen: 'screens/account/UserProfilePage-gt2.vue' },
  { path: '/profile', name: names.Profile, screen: 'screens/account/ProfilePage-gt2.vue' },
  { path: '/user-data', name: names.userData, screen: 'screens/account/UserDataPage-gt2.vue' },
  { path: '/user-orders-list', name: names.UserOrdersList, screen: 'screens/account/UserOrdersList-gt2.vue', beforeEnter: commonGuard },
  { path: '/user-order-details/:orderId', name: names.UserOrderDetails, screen: 'screens/account/UserOrderDetails.vue', beforeEnter: commonGuard },
  { path: '/notifications', name: names.notifications, screen: 'screens/account/UserNotificationsListPage.vue' },
  { path: '/notifications/:id', name: names.notificationDetails, screen: 'screens/account/UserNotificationDetailsPage.vue', props: ({ query }) => ({ query }) },
  { path: '/friend-invite', name: names.friendInvite, screen: 'screens/account/FriendInvite-gt2.vue' },

  { path: '/feedback', name: names.feedback, screen: 'screens/membership/UserFeedback.vue' },
  { path: '/feedback-completed', name: names.feedbackCompleted, screen: 'screens/membership/UserFeedbackCompleted.vue' },
  { path: '/game', name: names.GamePage, screen: 'screens/membership/GamePage-gt2.vue' },

  { path: '/about-corvane-to-go', name: names.AboutCorvaneToGo, screen: 'content/AboutCorvaneToGo.vue' },
]

// prettier-ignore
export const retailRoutesToCome: RouteToCome[] = [
  { path: '/checkout', name: names.checkoutCart, screen: 'screens/checkout/ShoppingCart.vue' },
  { path: '/checkout/step/:stepNumber', name: names.checkoutStep, screen: 'screens/checkout/ShoppingCart.vue' },
  { path: '/checkout/information', name: names.checkoutCartInformation, screen: 'screens/checkout/ShopppingCartInformation.vue' },
  { path: '/checkout-admin', name: names.checkoutCartAdmin, screen: 'screens/checkout/ShoppingCartOld.vue' },
  { path: '/payment/:action', name: names.payment, screen: 'screens/checkout/Payment.vue', props: { checkoutWithStep: true, increaseStep: false, confirmationStep: 'stepFinishWrapper' } },

  { path: '/invoices/:invoiceId', name: names.invoices, screen: 'screens/account/InvoicesWrapper.vue' },
  { path: '/order-messages/:orderId', name: names.orderMessages, screen: 'screens/account/OrderMessagesWrapper.vue' },
]

const component = () => import('@/shell/NotHereYet.vue')

export const asRoutes = (routes: RouteToCome[]): RouteRecordRaw[] =>
  routes.map(({ path, name, beforeEnter }) => ({
    path,
    name,
    beforeEnter,
    component,
    meta: { isNotHereYet: true },
  }))
