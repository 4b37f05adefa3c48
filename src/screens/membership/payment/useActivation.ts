import { onBeforeUnmount, ref } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { firebaseTopicsEnum as topics } from '@/config/appconfig'
import { ATTRIBUTION_EVENT_TOKENS } from '@/config/env'
import { pushNotificationSubscription } from '@/services/appUtils'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import { mapSubscriptionStatusText } from '@/services/customer/subscriptionHelpers'
import { subscriptionDetailsRepository, subscriptionService } from '@/services/customer/subscriptions'
import { nativeShell } from '@/services/native'
import { reportFault } from '@/services/faults'
import { GATHER_USER_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { planTopics } from '../planTopics'

export const intervalTime = 5000
/** Asks that may find no membership before the next one ends the wait. */
const patience = 5
/** Questions that nobody answers end it too, though later. */
const patienceWithSilence = 11

/**
 * working: nobody knows yet. confirmed: a member from now on. awaited: paid, and the bank has the last word.
 * unknown: no membership was found in time.
 */
export type Activation = 'working' | 'confirmed' | 'awaited' | 'unknown'

/** Waits for the membership that has just been paid for. */
export function useActivation() {
  const { getters, dispatch } = store()
  const route = useRoute()
  const router = useRouter()
  const state = ref<Activation>('working')
  let timer: ReturnType<typeof setInterval> | undefined
  let misses = 0
  let silences = 0
  let isSaved = !route.query.paymentid

  const stop = () => clearInterval(timer)
  onBeforeUnmount(stop)

  function end(outcome: Activation) {
    stop()
    state.value = outcome
  }

  /** The backend hears of the payment from the provider too; from here it is faster. */
  async function savePayment() {
    if (isSaved) return
    isSaved = true
    try {
      if (await subscriptionService.saveNetsPayment(route.query)) awaitedPayment.remember('paid')
      // Neither a reload nor the history needs it any more.
      await router.replace({ path: route.path })
    } catch (failure) {
      void reportFault(failure)
      isSaved = false
    }
  }

  function changeTopics(planName = '') {
    if (nativeShell.isNative())
      void nativeShell.attribution.trackEvent(ATTRIBUTION_EVENT_TOKENS.MEMBERSHIP_CONFIRMED)
    if (!getters.pushNotificationsGranted) return
    void pushNotificationSubscription({ topic: topics.allNonMembers, unsubscribe: true })
    void pushNotificationSubscription({ topic: topics.corvanePoints, unsubscribe: true })
    void pushNotificationSubscription({ topic: topics.allMembers })
    const planTopic = planTopics[planName]
    if (planTopic) void pushNotificationSubscription({ topic: planTopic })
  }

  async function ask() {
    const token = getters.applicationUserIdpToken
    if (!token) return end('unknown')
    let account
    let details
    try {
      ;[account, details] = await Promise.all([
        subscriptionService.subscriptionExists(token),
        subscriptionDetailsRepository.getDetails(token),
      ])
    } catch (failure) {
      void reportFault(failure)
      silences += 1
      if (silences > patienceWithSilence && state.value === 'working') end('unknown')
      return
    }
    // An earlier question may have been answered meanwhile.
    if (state.value === 'confirmed' || state.value === 'unknown') return
    const { statusText, subscriptionPlanName } = details?.subscriptionDetails ?? {}
    const group = account?.userIsSubscriptionCustomer ? mapSubscriptionStatusText(statusText) : 'failed'
    // The app looks for the payment while its customer may still be in MobilePay.
    const stage = awaitedPayment.stage()
    const isPaid = stage === 'paid' || (stage === 'approving' && !account?.pending)
    if (group === 'activated') {
      end('confirmed')
      awaitedPayment.forget()
      await dispatch(GATHER_USER_DATA)
      // Whoever comes back to this page later joins no second time.
      if (stage) changeTopics(subscriptionPlanName)
    } else if (group === 'pending' && isPaid) {
      state.value = 'awaited'
      if (stage !== 'paid') awaitedPayment.remember('paid')
    } else {
      misses += 1
      if (misses > patience) end('unknown')
    }
  }

  function start() {
    stop()
    state.value = 'working'
    misses = silences = 0
    timer = setInterval(() => {
      // A customer who is still approving elsewhere has all the time they need.
      if (document.hidden) return
      void savePayment()
      void ask()
    }, intervalTime)
    void savePayment()
  }
  start()

  return { state, start }
}
