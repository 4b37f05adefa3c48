import { onBeforeUnmount, ref } from 'vue'
import { useRoute } from 'vue-router'
import { firebaseTopicsEnum as topics } from '@/config/appconfig'
import { ATTRIBUTION_EVENT_TOKENS } from '@/config/env'
import { dropFromAddress } from '@/router/dropFromAddress'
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
/** How many answers without a membership are accepted before the wait ends. */
const patience = 5
/** How many requests are sent if some get no answer. */
const patienceWithSilence = 11

/**
 * working: still asking. confirmed: the membership is active. awaited: paid, but the bank still has to confirm it.
 * signedOut: the bank returned to a browser in which the customer isn't signed in.
 * unknown: no membership was found in time.
 */
export type Activation = 'working' | 'confirmed' | 'awaited' | 'unknown' | 'signedOut'

/** Waits for the membership that has just been paid for. */
export function useActivation() {
  const { getters, dispatch } = store()
  const route = useRoute()
  const state = ref<Activation>('working')
  let timer: ReturnType<typeof setInterval> | undefined
  let misses = 0
  let silences = 0
  const answer = Object.keys(route.query)
  let isSaved = !route.query.paymentid
  const isPaid = !isSaved || awaitedPayment.stage() === 'paid'

  const stop = () => clearInterval(timer)
  onBeforeUnmount(stop)

  function end(outcome: Activation) {
    stop()
    state.value = outcome
  }

  /** Tells the backend about the payment. The provider does so, too, but later. */
  async function savePayment() {
    if (isSaved) return
    isSaved = true
    try {
      if (await subscriptionService.saveNetsPayment(route.query)) awaitedPayment.remember('paid')
      // Removes the payment's data from the address: they are saved now.
      await dropFromAddress(...answer)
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
    if (!token) return void (state.value = 'signedOut')
    if (state.value === 'signedOut') state.value = 'working'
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
    // The answer to an earlier request may have ended the wait meanwhile.
    if (state.value === 'confirmed' || state.value === 'unknown') return
    const { statusText, subscriptionPlanName } = details?.subscriptionDetails ?? {}
    const group = account?.userIsSubscriptionCustomer ? mapSubscriptionStatusText(statusText) : 'failed'
    // The native app already asks while the customer may still be approving the payment in MobilePay.
    const stage = awaitedPayment.stage()
    const isPaid = stage === 'paid' || (stage === 'approving' && !account?.pending)
    if (group === 'activated') {
      end('confirmed')
      awaitedPayment.forget()
      await dispatch(GATHER_USER_DATA)
      // Reported only once: the customer may open this page again later.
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
    state.value = getters.applicationUserIdpToken ? 'working' : 'signedOut'
    misses = silences = 0
    timer = setInterval(() => {
      // While this page is hidden, the customer may still be approving the payment in another app, so the wait doesn't end.
      if (document.hidden) return
      void savePayment()
      void ask()
    }, intervalTime)
    void savePayment()
  }
  start()

  return { state, start, isPaid }
}
