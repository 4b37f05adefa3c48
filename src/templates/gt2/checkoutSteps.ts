/*
 * Puts the checkout's steps in order and gives each a screen that is loaded when it is first
 * shown. The screens are created once, when the module loads, and checkoutStepsFor only arranges
 * them.
 */
import { defineAsyncComponent, type Component } from 'vue'
import appconfig from '@/config/appconfig'
import type { CheckoutStep } from '@/templates/context'

/**
 * Vite resolves these patterns at build time, so they must be literal strings. The result maps
 * each path to a function that loads the file.
 */
const screens = import.meta.glob<{ default: Component }>([
  '/src/screens/checkout/ShoppingCartStep*-gt2.vue',
  '/src/screens/shops/ShoppingCartStepShop-gt2.vue',
])

const screen = (file: string): Component =>
  defineAsyncComponent(
    screens[`/src/screens/${file}.vue`] ??
      (() => import('@/screens/checkout/completed/ShoppingCartStepCompleted-gt2.vue')),
  )

/**
 * Created outside checkoutStepsFor on purpose: a new async component for each call would be a
 * different component to Vue, which would mount the screen anew.
 */
const checkoutInit = screen('checkout/ShoppingCartStepCheckoutInit-gt2')
const userData = screen('checkout/ShoppingCartStepUserData-gt2')
const shop = screen('shops/ShoppingCartStepShop-gt2')
/**
 * Chosen once when the module loads, not for each checkout.
 */
const pickup = screen(
  appconfig.isBM100() ? 'checkout/ShoppingCartStepPickupTime-gt2' : 'checkout/ShoppingCartStepPickupData-gt2',
)
const completed = defineAsyncComponent(
  () => import('@/screens/checkout/completed/ShoppingCartStepCompleted-gt2.vue'),
)

/** The way through the checkout; whoever chose a shop before is not asked for one. */
export const checkoutStepsFor = (isShopChosen: boolean): CheckoutStep[] => [
  { name: 'stepCheckoutInit', component: checkoutInit, showInStepper: false },
  { name: 'stepUserData', component: userData, showInStepper: true },
  ...(isShopChosen ? [] : [{ name: 'stepShop', component: shop, showInStepper: true }]),
  { name: 'stepPickupData', component: pickup, showInStepper: true },
  { name: 'stepCompleted', component: completed, showInStepper: false },
]
