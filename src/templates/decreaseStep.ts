import { CART_DECREASE_STEP } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** One step back in the checkout; at the first step nothing happens. */
export function decreaseStep(): void {
  const { getters, commit } = store()
  const destination = getters.checkoutSteps[getters.getCurrentStep - 1]
  if (destination) commit(CART_DECREASE_STEP, { destinationStep: destination.name })
}
