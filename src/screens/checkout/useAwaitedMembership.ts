import { delay } from '@/services/appUtils/asynchronous'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import { reportFault } from '@/services/faults'
import { GATHER_USER_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'

const pauseMs = 5000
/** Each failure is told, so a server that is down is asked less often. */
const pauseAfterFailureMs = 30_000

/** The bank has a new member's payment, and has yet to answer. */
export const isMembershipAwaited = (): boolean => {
  const { applicationUserLoggedIn, isSubscribed } = store().getters
  return applicationUserLoggedIn && !isSubscribed && awaitedPayment.stage() !== undefined
}

/**
 * Reads the account again and again until the membership is there: the prices change with it, at whatever step of the
 * checkout the customer is by then.
 */
export function useAwaitedMembership(): void {
  const { getters, dispatch } = store()
  const isLeft = useLeft()

  async function follow() {
    // The first step reads the account itself.
    let pause = getters.getCurrentStep === 0 ? pauseMs : 0
    while (isMembershipAwaited()) {
      await delay(pause)
      if (isLeft() || !isMembershipAwaited()) return
      const isRead = document.hidden || (await dispatch(GATHER_USER_DATA))
      pause = isRead ? pauseMs : pauseAfterFailureMs
    }
  }
  follow().catch(reportFault)
}
