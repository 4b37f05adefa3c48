/*
 * Maps the names of checkout steps to screens, which stepScreen makes from dynamic imports, so
 * that a screen's code can be loaded apart from the main bundle.
 */
import type { CheckoutScreens } from '@/templates/context'
import { stepScreen } from '@/templates/stepScreen'

/**
 * A constant, because two steps share it: both then get the identical object instead of one from a
 * separate stepScreen call for each.
 */
const orderSent = stepScreen(() => import('@/screens/checkout/catering/sent/OrderSent.vue'))
/**
 * Shared in the same way by the three steps from orderConfirmation to invoice.
 */
const laterStage = stepScreen(() => import('@/screens/checkout/catering/sent/LaterStage.vue'))

/** The catering brands' screen for each checkout step. The steps are defined in store/modules/cart/steps.ts. */
export const checkoutScreens: CheckoutScreens = {
  shoppingCartStepCheckoutInit: stepScreen(() => import('@/screens/checkout/catering/basket/BasketStep.vue')),
  orderSent,
  awaitingConfirmation: orderSent,
  orderConfirmation: laterStage,
  paymentReceipt: laterStage,
  invoice: laterStage,
  stepCheckoutInit: stepScreen(() => import('@/screens/checkout/cateringSteps/BasketStep.vue')),
  stepUserDataWrapper: stepScreen(() => import('@/screens/checkout/cateringSteps/ContactStep.vue')),
  stepPickupData: stepScreen(() => import('@/screens/checkout/cateringSteps/PickupStep.vue')),
  stepFinishWrapper: stepScreen(() => import('@/screens/checkout/cateringSteps/ConfirmStep.vue')),
  stepCompleted: stepScreen(() => import('@/screens/checkout/cateringSteps/CompletedStep.vue')),
}
