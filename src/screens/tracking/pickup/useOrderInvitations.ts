/*
 * Decides which offers a customer sees after an order, and estimates the points for it. A change
 * of the pending order, or a call of `estimatePoints`, first settles whether the customer is
 * invited to register, and only then asks the service. The estimate goes to the store, not to the
 * caller.
 */
import { computed, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { MEMBERSHIP_UPSELL_PRICE_THRESHOLD } from '@/domains2/orders/orderTracking'
import { logEvent } from '@/providers/LoggerProvider'
import { loyaltyEstimateService } from '@/services/repositories'
import {
  SET_RETROACTIVE_POINTS_ASSIGNMENT_PENDING_ORDER_ID,
  SET_ESTIMATED_POINTS,
} from '@/store/mutation-types'
import type { PendingOrderRecord } from '@/store/pendingOrder'
import { store } from '@/store/storeInstance'
import { isOn } from '@/store/toggles'

/** Offers after an order: points for guests, and the membership for customers with points. */
export function useOrderInvitations() {
  const { getters, commit } = store()
  const router = useRouter()

  const shouldShowRegisterPrompt = ref(false)
  const shouldShowUpgradeToPlus = computed(
    () =>
      Boolean(getters.isCorvanePointsMember) &&
      isOn('zuzovovOrodUpsellForPointsUsersFeature') &&
      getters.lastOrderPrice >= MEMBERSHIP_UPSELL_PRICE_THRESHOLD,
  )

  async function getEstimatedPoints(order: PendingOrderRecord | null | undefined) {
    const lines = order?.receiptLines as { name?: string; totalPriceAccum?: number }[] | undefined
    if (!order || !lines) {
      await logEvent({
        message: `Unexpected pending order value: ${JSON.stringify(order)}`,
        eventName: 'PendingOrderEventName',
        eventCategory: 'PendingOrderCategory',
        eventDomain: 'EstimatedPoints',
        data: { ...order },
      })
      return
    }
    // Set before the request, so that a failed estimate doesn't hide the prompt. Everyone who
    // isn't invited is spared the request below.
    shouldShowRegisterPrompt.value =
      !getters.retroactivePointsAssignmentPendingOrderId &&
      !getters.applicationUserLoggedIn &&
      appconfig.isBM100() &&
      isOn('corvanePointsUpsellForGuestsFeature')
    if (!shouldShowRegisterPrompt.value) return
    // A line without a price counts as 0. The sum is rounded to whole cents because decimal
    // fractions aren't exact: 0.1 + 0.2 gives slightly more than 0.3, but is sent as 30.
    const total = lines.reduce((sum, { totalPriceAccum = 0 }) => sum + totalPriceAccum, 0)
    const points = await loyaltyEstimateService.getEstimatedPoints({
      tenantId: appconfig.tenantId,
      channel: appconfig.channelAlias(),
      pickupDate: order.pickupDate,
      pickupTime: order.pickupTime,
      totalAmountCents: Math.round(100 * total),
      products: lines.map(({ name = '' }) => name),
      eventName: 'order',
      pickupTimeZone: 'Europe/Copenhagen',
    })
    // An answer of 0 or nothing isn't stored, so the last number stays then, too.
    if (points) commit(SET_ESTIMATED_POINTS, points)
  }
  /** After a failure, the last number of points stays. */
  const estimatePoints = () => void getEstimatedPoints(getters.pendingOrder).catch(() => undefined)
  // Reacts only to changes. For an order that is already pending when the page opens, the caller
  // must run `estimatePoints`.
  watch(
    () => getters.pendingOrder,
    (order) => order && estimatePoints(),
  )

  async function registerUser() {
    commit(SET_RETROACTIVE_POINTS_ASSIGNMENT_PENDING_ORDER_ID, getters.pendingOrder?.orderNumber)
    await router.push('/check-email')
  }

  // The login is checked again here, so the prompt disappears as soon as the guest logs in,
  // without a new estimate.
  return {
    shouldShowRegisterPrompt: computed(
      () => shouldShowRegisterPrompt.value && !getters.applicationUserLoggedIn,
    ),
    shouldShowUpgradeToPlus,
    estimatePoints,
    registerUser,
    goToSubscriptionPlans: () => router.push('/subscription-plans'),
  }
}
