/*
 * Builds a list of vue-router records that tie a path to a name from `routeNames` and to a screen
 * that is imported when it is first needed. The records lead from the plans over the terms to the
 * payment pages, and then to the pages on which members manage what they have. The plans and the
 * QR code page each get a guard from `createCommonRouteGuard`, while `returnFromSubscription`
 * decides where the way back into the joining flow ends.
 */
import type { RouteRecordRaw } from 'vue-router'
import { createCommonRouteGuard, returnFromSubscription } from './guards'
import { routeNames as names } from './routeNames'

/**
 * Two records share this loader. As both paths yield the same component, Vue can keep its instance
 * when a customer goes from one to the other, and code that runs only on creation is not repeated
 * then.
 */
const plans = () => import('@/screens/membership/SubscriptionPlans.vue')
/**
 * Used for the first choice of a method and for a later switch; the two cases differ in path and
 * route name.
 */
const paymentMethod = () => import('@/screens/membership/payment/SubscriptionPaymentMethod.vue')

/** The restaurant chain's paid membership and its points, in the order in which a customer meets them. */
export const membershipRoutes: RouteRecordRaw[] = [
  {
    path: '/subscription-plans',
    name: names.subscriptionPlans,
    component: plans,
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/subscribe/:membership',
    name: names.SetMembership,
    component: plans,
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/accept-corvanepoints-terms',
    name: names.AcceptCorvanePointsTerms,
    component: () => import('@/screens/membership/join/AcceptCorvanePointsTerms-gt2.vue'),
  },
  {
    path: '/accept-subscription-terms',
    name: names.AcceptSubscriptionTerms,
    component: () => import('@/screens/membership/join/AcceptSubscriptionTerms-gt2.vue'),
  },
  {
    path: '/initialize-subscription',
    name: names.InitializeSubscription,
    // The router runs `beforeEnter` before it resolves a lazy component, so a customer whom the
    // guard sends elsewhere doesn't download this screen.
    component: () => import('@/screens/membership/join/InitializeSubscription-gt2.vue'),
    beforeEnter: returnFromSubscription,
  },
  { path: '/subscription-payment-method', name: names.SubscriptionPaymentMethod, component: paymentMethod },
  { path: '/switch-payment-method', name: names.SwitchPaymentMethod, component: paymentMethod },
  {
    path: '/subscription-payment-done',
    name: names.SubscriptionPaymentDone,
    component: () => import('@/screens/membership/payment/SubscriptionPaymentDone.vue'),
  },
  {
    path: '/subscription-finished',
    name: names.SubscriptionFinished,
    component: () => import('@/screens/membership/payment/SubscriptionFinished-gt2.vue'),
  },
  {
    path: '/subscription-payment-failed',
    name: names.SubscriptionPaymentFailed,
    component: () => import('@/screens/membership/payment/SubscriptionPaymentFailed-gt2.vue'),
  },
  {
    path: '/subscription-qr-code',
    name: names.SubscriptionScannerCode,
    component: () => import('@/screens/membership/card/SubscriptionScannerCode.vue'),
    beforeEnter: createCommonRouteGuard(),
  },
  {
    path: '/subscription-plan-pause',
    name: names.SubscriptionPlanPause,
    component: () => import('@/screens/membership/manage/SubscriptionPause.vue'),
  },
  {
    path: '/subscription-plan-cancel',
    name: names.SubscriptionPlanCancel,
    component: () => import('@/screens/membership/manage/SubscriptionCancel.vue'),
  },
  {
    path: '/subscription-cancel-feedback',
    name: names.SubscriptionCancelFeedback,
    component: () => import('@/screens/membership/manage/SubscriptionCancelFeedback.vue'),
  },
  {
    path: '/subscription-invoices',
    name: names.SubscriptionInvoices,
    component: () => import('@/screens/membership/manage/SubscriptionInvoices.vue'),
  },
]
