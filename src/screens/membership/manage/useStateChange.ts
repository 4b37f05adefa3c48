/*
 * Sends a pause, a resume or a cancellation, and leaves it to the account to judge the outcome.
 * Each change pairs a request with a test of the membership, and the shared account object runs
 * the two. A send that returns true means that the reply itself has shown the change, while false
 * leaves the question to the account. A known failure ends in a global error message.
 */
import { firebaseTopicsEnum as topics } from '@/config/appconfig'
import { useTexts } from '@/i18n'
import { pushNotificationSubscription, retry } from '@/services/appUtils'
import type { SubscriptionDetails, SubscriptionStateChange } from '@/services/contracts'
import { mapSubscriptionStatusText } from '@/services/customer/subscriptionHelpers'
import { subscriptionService } from '@/services/customer/subscriptions'
import { clientErrorLogger } from '@/services/logger'
import { sameAsNow } from '@/services/waits'
import { ADD_GLOBAL_ERROR, GATHER_USER_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { planTopics } from '../planTopics'
import type { Change, Outcome, TodaysAccount } from '../useTodaysAccount'

type Membership = SubscriptionDetails | undefined

export const isPaused = (membership: Membership): boolean => membership?.statusText === 'paused'
/** Whether the membership is cancelled, so that nothing more is charged. */
export const isCancelled = (membership: Membership): boolean =>
  ['pendingEnding', 'cancelled', 'ended', 'expired'].includes(membership?.statusText ?? '')
/**
 * Goes by the mapped status rather than the raw text, so other texts that map to the same status
 * count too.
 */
const isRunning = (membership: Membership) =>
  mapSubscriptionStatusText(membership?.statusText) === 'activated'

/**
 * Nobody waits for these calls, so a slow push service can't hold up the cancellation.
 */
function leaveMemberTopics() {
  for (const topic of [topics.allMembers, ...Object.values(planTopics)])
    void pushNotificationSubscription({ topic, unsubscribe: true })
  void pushNotificationSubscription({ topic: topics.allNonMembers })
}

/** Pauses, resumes or cancels. Repeating a request does no harm, so customers can stop waiting for a silent server. */
export function useStateChange(account: TodaysAccount) {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()

  async function make(change: Change): Promise<Outcome> {
    const outcome = await account.make(change)
    if (outcome === 'failed') {
      const friendlyMessage = t('common.errorWithTryAgainLater')
      void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage, skipLogging: true })
    }
    return outcome
  }

  // Returns false even after an answer, because the reply isn't looked at and so proves nothing
  // about the new state.
  async function sendState(type: SubscriptionStateChange): Promise<boolean> {
    const { applicationUserIdpToken: token, globalSelectedShop: shop } = getters
    await subscriptionService.changeSubscriptionState(token, shop?.id, type)
    return false
  }

  async function sendCancel(): Promise<boolean> {
    const { applicationUserIdpToken: token, globalSelectedShop: shop } = getters
    // Taken before the request, so that the customer afterwards can be compared with the one who
    // asked.
    const isSameCustomer = sameAsNow(() => getters.signedInCustomer)
    try {
      const reply = await retry(subscriptionService.cancelSubscription)(token, shop?.id)
      // An answer without a cancelled membership is no proof, so the account has to be asked.
      if (!reply || !isCancelled(reply.subscriptionDetails)) return false
      // Don't store the answer if the member has signed out meanwhile.
      if (isSameCustomer()) commit(GATHER_USER_DATA, reply)
      // The cancellation is true for whoever asked for it, even if the answer wasn't stored.
      return true
    } catch (failure) {
      void clientErrorLogger.postErrorToServer({ msg: 'User cancelation failed after multiple retry.' })
      // Thrown on after logging, so that the account object learns that the request has failed.
      throw failure
    }
  }

  return {
    pause: () => make({ send: () => sendState('pause'), isShown: isPaused }),
    resume: () => make({ send: () => sendState('resume'), isShown: isRunning }),
    // The topics are left only once the cancellation shows, so a member whose request failed keeps
    // their messages.
    cancel: () => make({ send: sendCancel, isShown: isCancelled, onShown: leaveMemberTopics }),
  }
}
