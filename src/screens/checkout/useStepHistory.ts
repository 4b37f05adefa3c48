import { onBeforeUnmount, onMounted } from 'vue'
import { useRouter } from 'vue-router'
import { store } from '@/store/storeInstance'

interface StepEntry {
  /** The router's own count of its entries. */
  position?: number
  checkoutStep?: number
}

const entry = (): StepEntry => history.state ?? {}
const stepOfEntry = (): number => entry().checkoutStep ?? 0

/**
 * The browser's back button goes one step back in the checkout; leaving it is left to the first step.
 * `onForward` runs when the customer comes from the step before, not when they come back.
 */
export function useStepHistory(decreaseStep: () => void, onForward?: () => void): void {
  const { getters } = store()
  const router = useRouter()
  let { position } = entry()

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
    const checkoutStep = getters.getCurrentStep
    if (stepOfEntry() >= checkoutStep) return
    // An entry of its own for the same page, which the router has to count.
    router.options.history.push(router.currentRoute.value.fullPath, { checkoutStep })
    position = entry().position
    onForward?.()
  })
}
