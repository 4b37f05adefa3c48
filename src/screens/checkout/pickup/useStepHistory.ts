import { onBeforeUnmount, onMounted } from 'vue'
import { store } from '@/store/storeInstance'

const stepOf = (state: unknown): number =>
  Number((state as { checkoutStep?: number } | null)?.checkoutStep ?? 0)

/** The browser's back button goes one step back in the checkout; leaving it is left to the first step. */
export function useStepHistory(decreaseStep: () => void): void {
  const { getters } = store()

  function onBack() {
    if (stepOf(history.state) < getters.getCurrentStep) decreaseStep()
    // The customer went back within the page before: this entry has nothing to show.
    else history.back()
  }
  onMounted(() => {
    const checkoutStep = getters.getCurrentStep
    if (stepOf(history.state) < checkoutStep) history.pushState({ ...history.state, checkoutStep }, '')
    window.addEventListener('popstate', onBack)
  })
  onBeforeUnmount(() => window.removeEventListener('popstate', onBack))
}
