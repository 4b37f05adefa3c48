/*
 * Resumes a paused membership and lets the account, not the reply, decide whether that has worked.
 */
import { ref } from 'vue'
import { subscriptionService } from '@/services/customer/subscriptions'
import { reportFault } from '@/services/faults'
import { GATHER_USER_DATA, SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** A paused membership starts again, and so do its payments. */
export function useResume() {
  const { getters, commit, dispatch } = store()
  const isResuming = ref(false)

  async function resume() {
    // A second press while the first is under way sends nothing.
    if (isResuming.value) return
    isResuming.value = true
    try {
      const shopId = getters.globalSelectedShop?.id
      const change = subscriptionService.changeSubscriptionState
      // A failed request is reported but doesn't stop here, because the server may have resumed
      // the membership all the same.
      await change(getters.applicationUserIdpToken, shopId, 'resume').catch(reportFault)
      // Only the account tells what has become of it.
      await dispatch(GATHER_USER_DATA)
      if (getters.subscriptionDetails?.statusText === 'paused')
        commit(SET_GLOBAL_INFO_DIALOG, 'common.errorWithTryAgainLater')
    } finally {
      // The button is freed even if reading the account throws.
      isResuming.value = false
    }
  }
  return { isResuming, resume }
}
