/*
 * Watches the basket and the checkout step and, after a delay, lets `fetchScreen` load the screens
 * that are due. The names are joined to a string, so a change of the basket that leaves the steps
 * the same doesn't start the delay again.
 */
import { onBeforeUnmount, watch } from 'vue'
import { headStartMs, savesData } from '@/router/nextScreens'
import { store } from '@/store/storeInstance'
import type { CheckoutScreens } from './context'
import { fetchScreen } from './stepScreen'

/** Loads the current and the next checkout step while a customer with a filled basket is still browsing. */
export function fetchStepsAhead(screens: CheckoutScreens): void {
  const { getters } = store()
  let timer: ReturnType<typeof setTimeout> | undefined

  const stepsAhead = () => {
    const { selections, checkoutSteps, getCurrentStep } = getters
    // The end of `slice` may lie past the last step: then only that one is left.
    return selections.length ? checkoutSteps.slice(getCurrentStep, getCurrentStep + 2) : []
  }
  const fetchThem = () => {
    for (const { name } of stepsAhead()) if (screens[name]) fetchScreen(screens[name])
  }
  watch(
    () =>
      stepsAhead()
        .map(({ name }) => name)
        .join(),
    () => {
      clearTimeout(timer)
      if (!savesData()) timer = setTimeout(fetchThem, headStartMs)
    },
    { immediate: true },
  )
  onBeforeUnmount(() => clearTimeout(timer))
}
