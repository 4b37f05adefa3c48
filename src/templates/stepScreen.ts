import { defineAsyncComponent, type Component } from 'vue'
import StepFailed from '@/screens/checkout/StepFailed.vue'
import StepLoading from '@/screens/checkout/StepLoading.vue'

type Loader = () => Promise<{ default: Component }>

const loaders = new WeakMap<Component, Loader>()

/** The screen of a checkout step, fetched when the step is reached, unless `fetchScreen` has done so before. */
export function stepScreen(loader: Loader): Component {
  const screen = defineAsyncComponent({
    loader,
    loadingComponent: StepLoading,
    errorComponent: StepFailed,
    delay: 100,
    suspensible: false,
  })
  loaders.set(screen, loader)
  return screen
}

/** Whoever opens the step asks again, and reports. */
export const fetchScreen = (screen: Component): void => {
  loaders
    .get(screen)?.()
    .catch(() => undefined)
}
