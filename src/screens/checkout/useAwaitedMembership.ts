import { delay } from '@/services/appUtils/asynchronous'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import { reportFault } from '@/services/faults'
import { GATHER_USER_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'

const pauseMs = 5000
/** Longer than usual, because each failure shows a message. */
const pauseAfterFailureMs = 30_000

/** Whether the customer has paid for a membership that the bank hasn't confirmed yet. */
export const isMembershipAwaited = (): boolean => {
  const { applicationUserLoggedIn, isSubscribed } = store().getters
  return applicationUserLoggedIn && !isSubscribed && awaitedPayment.stage() !== undefined
}

/**
 * Loads the account at intervals until the new membership is confirmed, because it changes the prices. This continues
 * during all steps of the checkout.
 */
export function useAwaitedMembership(): void {
  const { getters, dispatch } = store()
  const isLeft = useLeft()

  async function follow() {
    // The first step has just loaded the account itself.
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
