import { firebaseTopicsEnum as topics } from '@/config/appconfig'
import { useTexts } from '@/i18n'
import { pushNotificationSubscription, retry } from '@/services/appUtils'
import { subscriptionService } from '@/services/customer/subscriptions'
import { clientErrorLogger } from '@/services/logger'
import { reportFault } from '@/services/faults'
import { ADD_GLOBAL_ERROR, CUSTOMER_FETCHING_SUCCESS, GATHER_USER_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { planTopics } from '../planTopics'

// Nothing that anybody has to mend.
const signedOut = Object.assign(new Error('The customer was signed out'), { isLogged: true })

/**
 * Pauses or cancels. Both resolve only when it is so: an answer may have been lost on its way, and then the account
 * tells. Otherwise the member reads that nothing has changed, and the call rejects.
 */
export function useStateChange() {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()

  async function hasBecome(...states: string[]): Promise<boolean | undefined> {
    commit(CUSTOMER_FETCHING_SUCCESS, true)
    await dispatch(GATHER_USER_DATA)
    if (!getters.customerFetchingSuccess) return undefined
    return states.includes(getters.subscriptionDetails?.statusText ?? '')
  }

  async function makeSure(failure: unknown, ...states: string[]): Promise<void> {
    void reportFault(failure)
    const outcome = await hasBecome(...states)
    if (outcome) return
    const key =
      outcome === undefined
        ? 'shopComponents.gt2.subscriptionPlansWrapper.statusUnclear'
        : 'common.errorWithTryAgainLater'
    void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: t(key), skipLogging: true })
    throw failure
  }

  async function pause(): Promise<void> {
    const { applicationUserIdpToken: token, globalSelectedShop: shop } = getters
    try {
      const reply = await subscriptionService.changeSubscriptionState(token, shop?.id, 'pause')
      if (!reply) throw signedOut
      await dispatch(GATHER_USER_DATA)
    } catch (failure) {
      await makeSure(failure, 'paused')
    }
  }

  function leaveMemberTopics() {
    for (const topic of [topics.allMembers, ...Object.values(planTopics)])
      void pushNotificationSubscription({ topic, unsubscribe: true })
    void pushNotificationSubscription({ topic: topics.allNonMembers })
  }

  async function cancel(): Promise<void> {
    const { applicationUserIdpToken: token, globalSelectedShop: shop } = getters
    try {
      const account = await retry(subscriptionService.cancelSubscription)(token, shop?.id)
      if (!account) throw signedOut
      commit(GATHER_USER_DATA, account)
    } catch (failure) {
      void clientErrorLogger.postErrorToServer({ msg: 'User cancelation failed after multiple retry.' })
      await makeSure(failure, 'pendingEnding', 'cancelled', 'ended')
    }
    leaveMemberTopics()
  }

  return { pause, cancel }
}
