import type { CheckoutScreens } from '@/templates/context'
import { stepScreen as screen } from '@/templates/stepScreen'

/** The demo's screen for each checkout step. */
export const demoScreens: CheckoutScreens = {
  stepCheckoutInit: screen(() => import('@/screens/checkout/demo/ShoppingCartCheckoutInit-gtDemo.vue')),
  stepUserDataWrapper: screen(() => import('@/screens/checkout/demo/ShoppingCartStepUserData-gtDemo.vue')),
  stepShop: screen(() => import('@/screens/shops/demoPicker/ShoppingCartStepShop-gtDemo.vue')),
  stepPickupData: screen(() => import('@/screens/checkout/demo/ShoppingCartStepPickupTime-gtDemo.vue')),
  stepCompleted: screen(() => import('@/screens/checkout/demo/ShoppingCartStepCompleted-gtDemo.vue')),
}
