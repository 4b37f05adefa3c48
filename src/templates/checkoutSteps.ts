import { defineAsyncComponent, type Component } from 'vue'
import appconfig from '@/config/appconfig'
import StepFailed from '@/screens/checkout/StepFailed.vue'
import StepLoading from '@/screens/checkout/StepLoading.vue'
import type { CheckoutScreens } from '@/templates/context'

/** A screen that comes with its step. */
export const stepScreen = (loader: () => Promise<{ default: Component }>): Component =>
  defineAsyncComponent({
    loader,
    loadingComponent: StepLoading,
    errorComponent: StepFailed,
    delay: 100,
    suspensible: false,
  })

/** What burgers and restaurants show at each step; the steps themselves stand in store/modules/cart/steps.ts. */
export const checkoutScreens: CheckoutScreens = {
  stepCheckoutInit: stepScreen(
    () => import('@/screens/checkout/basket/ShoppingCartStepCheckoutInit-gt2.vue'),
  ),
  stepUserDataWrapper: stepScreen(
    () => import('@/screens/checkout/contact/ShoppingCartStepUserData-gt2.vue'),
  ),
  stepShop: stepScreen(() => import('@/screens/shops/picker/ShoppingCartStepShop-gt2.vue')),
  stepPickupData: stepScreen(
    appconfig.isBM100()
      ? () => import('@/screens/checkout/pickup/ShoppingCartStepPickupTime-gt2.vue')
      : () => import('@/screens/checkout/pickup/ShoppingCartStepPickupData-gt2.vue'),
  ),
  stepCompleted: stepScreen(() => import('@/screens/checkout/ShoppingCartStepCompleted-gt2.vue')),
}
