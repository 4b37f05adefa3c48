import { defineAsyncComponent, defineComponent, h, markRaw, type Component } from 'vue'
import StepFailed from '@/screens/checkout/StepFailed.vue'
import StepLoading from '@/screens/checkout/StepLoading.vue'

type Loader = () => Promise<{ default: Component }>

const fetchers = new WeakMap<Component, () => Promise<Component>>()

/** The screen of a checkout step, fetched when the step is reached, unless `fetchScreen` has done so before. */
export function stepScreen(loader: Loader): Component {
  let fetched: Component | undefined
  const fetch = async () => (fetched = markRaw((await loader()).default))
  const late = defineAsyncComponent({
    loader: fetch,
    loadingComponent: StepLoading,
    errorComponent: StepFailed,
    delay: 100,
    suspensible: false,
  })
  const screen = defineComponent({
    name: 'StepScreen',
    setup() {
      // An async component shows nothing at first, even when its file is here.
      const shown = fetched ?? late
      return () => h(shown)
    },
  })
  fetchers.set(screen, fetch)
  return screen
}

/** Whoever opens the step asks again, and reports. */
export const fetchScreen = (screen: Component): void => {
  fetchers
    .get(screen)?.()
    .catch(() => undefined)
}
