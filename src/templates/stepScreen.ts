import { defineAsyncComponent, defineComponent, h, markRaw, type Component } from 'vue'
import StepFailed from '@/screens/checkout/StepFailed.vue'
import StepLoading from '@/screens/checkout/StepLoading.vue'

type Loader = () => Promise<{ default: Component }>

const fetchers = new WeakMap<Component, () => Promise<Component>>()

/** The screen of a checkout step. It is loaded when the step is opened, or earlier by `fetchScreen`. */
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
      // Use the component directly once it has loaded: an async component would be empty for a moment.
      const shown = fetched ?? late
      return () => h(shown)
    },
  })
  fetchers.set(screen, fetch)
  return screen
}

/** Loads a step's screen early. If that fails, opening the step loads it again and reports the error. */
export const fetchScreen = (screen: Component): void => {
  fetchers
    .get(screen)?.()
    .catch(() => undefined)
}
