import appconfig from '@/config/appconfig'
import type { CheckoutScreens } from '@/templates/context'
import { stepScreen } from './stepScreen'

/** The chains' screen for each checkout step. The steps are defined in store/modules/cart/steps.ts. */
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
