/*
 * Starts a change of card or way to pay: either by going to the page where the method is chosen,
 * or by opening the provider's page directly. Failures of the direct way are reported and shown in
 * a dialog, so callers needn't catch them.
 */
import { ref } from 'vue'
import { reportFault } from '@/services/faults'
import { SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { usePaymentChange } from './paymentChange'

/** Changes the card or the way to pay, depending on what the shop offers. */
export function useCardUpdate(goTo: (path: string) => unknown, onReturn: () => unknown) {
  const { getters, commit } = store()
  const startPaymentChange = usePaymentChange()
  const isOpeningCard = ref(false)

  async function updateCard() {
    if (getters.featureToggles.enableSwitchSubscriptionPaymentMethod) return goTo('/switch-payment-method')
    // A second press while the first is still opening the page would begin another change.
    if (isOpeningCard.value) return undefined
    isOpeningCard.value = true
    try {
      // Null means that no method was chosen, so the card is changed.
      await startPaymentChange(null, onReturn)
    } catch (failure) {
      void reportFault(failure)
      commit(SET_GLOBAL_INFO_DIALOG, 'common.errorWithTryAgainLater')
    } finally {
      isOpeningCard.value = false
    }
  }
  return { isOpeningCard, updateCard }
}
