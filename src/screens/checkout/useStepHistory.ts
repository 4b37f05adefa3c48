import { onBeforeUnmount, onMounted } from 'vue'
import { useRouter } from 'vue-router'
import type { CheckoutStepName } from '@/store/modules/cart/steps'
import { store } from '@/store/storeInstance'

interface StepEntry {
  /** The router's number of the entry. */
  position?: number
  checkoutStep?: CheckoutStepName
}

const entry = (): StepEntry => history.state ?? {}

/**
 * Lets the browser's back button go to the previous checkout step. Only at the first step, it leaves the checkout.
 * `onForward` is called when the customer arrives from the previous step, but not when they go back.
 */
export function useStepHistory(decreaseStep: () => void, onForward?: () => void): void {
  const { getters } = store()
  const router = useRouter()
  let { position } = entry()
  /** The index of the entry's step. Entries without a known step belong to the basket. */
  const stepOfEntry = () =>
    Math.max(
      0,
      getters.checkoutSteps.findIndex(({ name }) => name === entry().checkoutStep),
    )

  const stopWatching = router.afterEach((to, from, failure) => {
    // If a dialog was open, the back button has closed it, and the router has returned to this entry.
    if (failure || entry().position === position) return
    position = entry().position
    if (to.path !== from.path) return
    if (stepOfEntry() < getters.getCurrentStep) decreaseStep()
    // The customer has already gone back with the page's own button, so skip this entry.
    else history.back()
  })
  onBeforeUnmount(stopWatching)

  onMounted(() => {
    if (stepOfEntry() >= getters.getCurrentStep) return
    // Add an entry for the same page through the router, so that it is numbered.
    router.options.history.push(router.currentRoute.value.fullPath, { checkoutStep: getters.currentStepName })
    position = entry().position
    onForward?.()
  })
}
