import { defineAsyncComponent, type Component } from 'vue'
import appconfig from '@/config/appconfig'
import StepFailed from '@/screens/checkout/StepFailed.vue'
import StepLoading from '@/screens/checkout/StepLoading.vue'
import type { CheckoutScreens } from '@/templates/context'

const screen = (loader: () => Promise<{ default: Component }>): Component =>
  defineAsyncComponent({
    loader,
    loadingComponent: StepLoading,
    errorComponent: StepFailed,
    delay: 100,
    suspensible: false,
  })

/** What burgers and restaurants show at each step; the steps themselves stand in store/modules/cart/steps.ts. */
export const checkoutScreens: CheckoutScreens = {
  stepCheckoutInit: screen(() => import('@/screens/checkout/basket/ShoppingCartStepCheckoutInit-gt2.vue')),
  stepUserDataWrapper: screen(() => import('@/screens/checkout/contact/ShoppingCartStepUserData-gt2.vue')),
  stepShop: screen(() => import('@/screens/shops/picker/ShoppingCartStepShop-gt2.vue')),
  stepPickupData: screen(
    appconfig.isBM100()
      ? () => import('@/screens/checkout/pickup/ShoppingCartStepPickupTime-gt2.vue')
      : () => import('@/screens/checkout/pickup/ShoppingCartStepPickupData-gt2.vue'),
  ),
  stepCompleted: screen(() => import('@/screens/checkout/ShoppingCartStepCompleted-gt2.vue')),
}
