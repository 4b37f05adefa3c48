import { readonly, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { routeNames } from '@/router/routeNames'
import {
  FEEDBACK_LEFT,
  SHOW_FEEDBACK_SUB_FLOW,
  SHOW_SUBSCRIPTION_SUB_FLOW,
  SHOW_USER_DATA_SUB_FLOW,
  SHOW_USER_ORDERS_SUB_FLOW,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const subFlows = [
  SHOW_SUBSCRIPTION_SUB_FLOW,
  SHOW_USER_ORDERS_SUB_FLOW,
  SHOW_FEEDBACK_SUB_FLOW,
  SHOW_USER_DATA_SUB_FLOW,
] as const

const ownPages: unknown[] = [
  routeNames.subscriptionPlans,
  routeNames.SetMembership,
  routeNames.SwitchPaymentMethod,
  routeNames.SubscriptionFinished,
  routeNames.payment,
]

/** Returns to the menu's first page. */
export function leaveSubFlows(): void {
  for (const flow of subFlows) store().commit(flow, false)
  store().commit(FEEDBACK_LEFT, false)
}

/** The state of the side menu. Other screens can open it at one of its pages. */
export function useSideMenu() {
  const { getters, commit } = store()
  const route = useRoute()
  const isOpen = ref(false)

  function open(subFlow?: (typeof subFlows)[number]) {
    leaveSubFlows()
    if (subFlow) commit(subFlow, true)
    isOpen.value = true
  }
  function close() {
    isOpen.value = false
    leaveSubFlows()
  }

  /**
   * Continues a change of payment card after the provider's page has returned, if it was begun in this menu. The
   * membership's own pages handle their returns themselves.
   */
  async function takeUpPaymentChange() {
    const { paymentid, paymentMethod } = route.query
    if ((!paymentid && !paymentMethod) || ownPages.includes(route.name)) return
    const { isPaymentChangeReturn } = await import('@/screens/membership/paymentChange')
    if (isPaymentChangeReturn(route.query)) open(SHOW_SUBSCRIPTION_SUB_FLOW)
  }
  void takeUpPaymentChange()
  // On other channels the feedback form is a page.
  const holdsFeedback = appconfig.channelAlias() === channelEnum.desktopBrowser
  watch(
    () => getters.feedbackInitiator,
    (initiator) => initiator && holdsFeedback && open(SHOW_FEEDBACK_SUB_FLOW),
  )
  // Somebody whose login is refused while the menu is open is led to the login page.
  watch(
    () => route.name,
    (name) => name === routeNames.CheckEmail && close(),
  )
  watch(
    () => getters.redirectPath,
    (path) => path === null && close(),
  )
  return { isOpen: readonly(isOpen), open: () => open(), close }
}
