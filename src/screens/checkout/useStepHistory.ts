import { onBeforeUnmount, onMounted } from 'vue'
import { useRouter } from 'vue-router'
import type { CheckoutStepName } from '@/store/modules/cart/steps'
import { store } from '@/store/storeInstance'

interface StepEntry {
  /** The router's own count of its entries. */
  position?: number
  checkoutStep?: CheckoutStepName
}

const entry = (): StepEntry => history.state ?? {}

/**
 * The browser's back button goes one step back in the checkout; leaving it is left to the first step.
 * `onForward` runs when the customer comes from the step before, not when they come back.
 */
export function useStepHistory(decreaseStep: () => void, onForward?: () => void): void {
  const { getters } = store()
  const router = useRouter()
  let { position } = entry()
  /** An entry without a step, or with one that is left out by now, belongs to the basket. */
  const stepOfEntry = () =>
    Math.max(
      0,
      getters.checkoutSteps.findIndex(({ name }) => name === entry().checkoutStep),
    )

  const stopWatching = router.afterEach((to, from, failure) => {
    // An open dialog takes the button for itself, and the router returns to this entry.
    if (failure || entry().position === position) return
    position = entry().position
    if (to.path !== from.path) return
    if (stepOfEntry() < getters.getCurrentStep) decreaseStep()
    // The customer has gone back within the page already: this entry has nothing to show.
    else history.back()
  })
  onBeforeUnmount(stopWatching)

  onMounted(() => {
    if (stepOfEntry() >= getters.getCurrentStep) return
    // An entry of its own for the same page, which the router has to count.
    router.options.history.push(router.currentRoute.value.fullPath, { checkoutStep: getters.currentStepName })
    position = entry().position
    onForward?.()
  })
}
