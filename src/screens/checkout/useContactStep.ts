import { onMounted } from 'vue'
import { logPageLoaded } from '@/providers/LoggerProvider'
import { pushGTMInternal } from '@/services/appUtils'
import { USER_DATA_PERSIST_TOGGLE } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useStepHistory } from './useStepHistory'

/** The common part of all contact forms in the checkout. Call it before creating the form. */
export function useContactStep(decreaseStep: () => void, onForward?: () => void): void {
  const { getters, dispatch } = store()
  useStepHistory(decreaseStep, onForward)
  // Store the contact data for the next visit. This must happen before the form reads them.
  if (!getters.getUserDataIsPersisted) void dispatch(USER_DATA_PERSIST_TOGGLE, true)

  onMounted(() => {
    pushGTMInternal('Checkout', 'visit', 'Personlig information')
    logPageLoaded('cartUserData', 'cart user data')
  })
}
