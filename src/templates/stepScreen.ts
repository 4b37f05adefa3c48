import { defineAsyncComponent, type Component } from 'vue'
import StepFailed from '@/screens/checkout/StepFailed.vue'
import StepLoading from '@/screens/checkout/StepLoading.vue'

/** The screen of a checkout step, fetched when the step is reached. */
export const stepScreen = (loader: () => Promise<{ default: Component }>): Component =>
  defineAsyncComponent({
    loader,
    loadingComponent: StepLoading,
    errorComponent: StepFailed,
    delay: 100,
    suspensible: false,
  })
