/*
 * Lists routes that mainRoutes spreads into its own list. Each screen is a dynamic import, which
 * the router calls once the guards have let the customer through. Routes without `beforeEnter`
 * still pass the router's global guard, but a pending order doesn't lead away from them.
 */
import type { RouteRecordRaw } from 'vue-router'
import { createCommonRouteGuard, recomputeProductCatalog } from './guards'
import { routeNames as names } from './routeNames'

/** The customer's account, and pages of information. */
export const accountRoutes: RouteRecordRaw[] = [
  {
    path: '/user-profile',
    name: names.userProfile,
    component: () => import('@/screens/account/profile/UserProfilePage-gt2.vue'),
  },
  {
    path: '/profile',
    name: names.Profile,
    component: () => import('@/screens/account/profile/ProfilePage-gt2.vue'),
  },
  {
    path: '/user-data',
    name: names.userData,
    component: () => import('@/screens/account/profile/UserDataPage-gt2.vue'),
  },
  {
    path: '/user-orders-list',
    name: names.UserOrdersList,
    // With the guard's defaults, a customer with a pending order lands on `/pending-order`
    // instead, unless the address has `code` or `id_token` in its query.
    component: () => import('@/screens/account/orders/UserOrdersList-gt2.vue'),
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/user-order-details/:orderId',
    name: names.UserOrderDetails,
    component: () => import('@/screens/account/orders/UserOrderDetails.vue'),
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/notifications',
    name: names.notifications,
    component: () => import('@/screens/account/notifications/UserNotificationsListPage.vue'),
  },
  {
    path: '/notifications/:id',
    name: names.notificationDetails,
    component: () => import('@/screens/account/notifications/UserNotificationDetailsPage.vue'),
    // The function replaces the passing of params: `/notifications/7?a=1` gives the page `{ query:
    // { a: '1' } }`, and the 7 is only in the route's params.
    props: ({ query }) => ({ query }),
  },
  {
    path: '/friend-invite',
    name: names.friendInvite,
    component: () => import('@/screens/account/friends/FriendInvite-gt2.vue'),
  },
  {
    path: '/feedback',
    name: names.feedback,
    component: () => import('@/screens/account/feedback/UserFeedback.vue'),
  },
  {
    path: '/feedback-completed',
    name: names.feedbackCompleted,
    component: () => import('@/screens/account/feedback/UserFeedbackCompleted.vue'),
  },
  {
    path: '/game',
    name: names.GamePage,
    // The guard returns nothing, which lets the customer through after the commit.
    component: () => import('@/screens/account/game/GamePage-gt2.vue'),
    beforeEnter: recomputeProductCatalog,
  },
  {
    path: '/about-corvane-to-go',
    name: names.AboutCorvaneToGo,
    component: () => import('@/content/AboutCorvaneToGo.vue'),
  },
]
