import { onBeforeUnmount, onMounted } from 'vue'
import { store } from '@/store/storeInstance'

const stepOf = (state: unknown): number =>
  Number((state as { checkoutStep?: number } | null)?.checkoutStep ?? 0)

/**
 * The browser's back button goes one step back in the checkout; leaving it is left to the first step.
 * `onForward` runs when the customer comes from the step before, not when they come back.
 */
export function useStepHistory(decreaseStep: () => void, onForward?: () => void): void {
  const { getters } = store()

  function onBack() {
    if (stepOf(history.state) < getters.getCurrentStep) decreaseStep()
    // The customer went back within the page before: this entry has nothing to show.
    else history.back()
  }
  onMounted(() => {
    const checkoutStep = getters.getCurrentStep
    window.addEventListener('popstate', onBack)
    if (stepOf(history.state) >= checkoutStep) return
    history.pushState({ ...history.state, checkoutStep }, '')
    onForward?.()
  })
  onBeforeUnmount(() => window.removeEventListener('popstate', onBack))
}
