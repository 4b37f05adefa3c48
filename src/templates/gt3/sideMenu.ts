import { readonly, ref, watch } from 'vue'
import { useRoute } from 'vue-router'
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

/** Back to what the menu shows first. */
export function leaveSubFlows(): void {
  for (const flow of subFlows) store().commit(flow, false)
  store().commit(FEEDBACK_LEFT, false)
}

/** The menu opens with its list, or with the part of it that another screen asks for. */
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

  // The payment provider's card page comes back to the membership that it was opened from.
  const { authorization, paymentid } = route.query
  if (route.name === routeNames.Home && authorization && paymentid) open(SHOW_SUBSCRIPTION_SUB_FLOW)
  watch(
    () => getters.feedbackInitiator,
    (initiator) => initiator && open(SHOW_FEEDBACK_SUB_FLOW),
  )
  watch(
    () => getters.redirectPath,
    (path) => path === null && close(),
  )
  return { isOpen: readonly(isOpen), open: () => open(), close }
}
