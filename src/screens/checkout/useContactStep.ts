import { onMounted } from 'vue'
import { logPageLoaded } from '@/providers/LoggerProvider'
import { pushGTMInternal } from '@/services/appUtils'
import { USER_DATA_PERSIST_TOGGLE } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useStepHistory } from './useStepHistory'

/** What the step with the contact data does, whatever it asks for. To be called before its form is made. */
export function useContactStep(decreaseStep: () => void, onForward?: () => void): void {
  const { getters, dispatch } = store()
  useStepHistory(decreaseStep, onForward)
  // Before the forms read it: what is typed here is there again on the next visit.
  if (!getters.getUserDataIsPersisted) void dispatch(USER_DATA_PERSIST_TOGGLE, true)

  onMounted(() => {
    pushGTMInternal('Checkout', 'visit', 'Personlig information')
    logPageLoaded('cartUserData', 'cart user data')
  })
}
