import { defineAsyncComponent, type Component } from 'vue'
import appconfig from '@/config/appconfig'
import StepFailed from '@/screens/checkout/StepFailed.vue'
import StepLoading from '@/screens/checkout/StepLoading.vue'
import type { CheckoutStep } from '@/templates/context'

const screen = (loader: () => Promise<{ default: Component }>): Component =>
  defineAsyncComponent({
    loader,
    loadingComponent: StepLoading,
    errorComponent: StepFailed,
    delay: 100,
    suspensible: false,
  })

const checkoutInit = screen(() => import('@/screens/checkout/basket/ShoppingCartStepCheckoutInit-gt2.vue'))
const userData = screen(() => import('@/screens/checkout/contact/ShoppingCartStepUserData-gt2.vue'))
const shop = screen(() => import('@/screens/shops/picker/ShoppingCartStepShop-gt2.vue'))
const pickup = screen(
  appconfig.isBM100()
    ? () => import('@/screens/checkout/pickup/ShoppingCartStepPickupTime-gt2.vue')
    : () => import('@/screens/checkout/pickup/ShoppingCartStepPickupData-gt2.vue'),
)
const completed = screen(() => import('@/screens/checkout/ShoppingCartStepCompleted-gt2.vue'))

/** The way through the checkout; whoever chose a shop before is not asked for one. */
export const checkoutStepsFor = (isShopChosen: boolean): CheckoutStep[] => [
  { name: 'stepCheckoutInit', component: checkoutInit, showInStepper: false },
  { name: 'stepUserData', component: userData, showInStepper: true },
  ...(isShopChosen ? [] : [{ name: 'stepShop', component: shop, showInStepper: true }]),
  { name: 'stepPickupData', component: pickup, showInStepper: true },
  { name: 'stepCompleted', component: completed, showInStepper: false },
]
