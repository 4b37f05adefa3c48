import { delay } from '@/services/appUtils/asynchronous'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import { GATHER_USER_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'

const pauseMs = 5000
/** Each failure is told, so a server that is down is asked less often. */
const pauseAfterFailureMs = 30_000

/** Reads the account again and again while the bank has a new member's payment: the prices change with its answer. */
export function useAwaitedMembership() {
  const { getters, dispatch } = store()
  const isLeft = useLeft()
  const isAwaited = () =>
    getters.applicationUserLoggedIn && !getters.isSubscribed && awaitedPayment.stage() !== undefined

  async function follow() {
    let isRead = true
    while (isAwaited()) {
      await delay(isRead ? pauseMs : pauseAfterFailureMs)
      if (isLeft() || !isAwaited()) return
      if (!document.hidden) isRead = await dispatch(GATHER_USER_DATA)
    }
  }

  return { isAwaited, follow }
}
