import appconfig from '@/config/appconfig'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import type { Getters } from '@/store/types'
import type { CartBasket } from './state'

const alwaysOpen = () => true

const guards: Record<string, (basket: CartBasket) => boolean> = {
  stepCheckoutInit: (basket) => basket.productSelections.length > 0,
  stepUserDataWrapper: (basket) =>
    basket.cartUserDataSubmitted && (!!basket.cartSmsVerified || !needsSmsVerification(basket)),
  stepShop: (basket) => !!basket.shopData.submitted,
  stepPickupData: (basket) => !!basket.pickupData.submitted,
  stepFinishWrapper: alwaysOpen,
  stepConfirm: alwaysOpen,
  shoppingCartStepCheckoutInit: alwaysOpen,
  awaitingConfirmation: alwaysOpen,
  orderSent: alwaysOpen,
}

const reopeners: Record<string, (basket: CartBasket) => void> = {
  stepUserData: reopenUserData,
  stepUserDataWrapper: reopenUserData,
  stepShop: (basket) => void (basket.shopData.submitted = false),
  stepPickupData: (basket) => void (basket.pickupData.submitted = false),
  stepCheckoutInit: () => undefined,
  stepFinishWrapper: () => undefined,
  shoppingCartStepCheckoutInit: () => undefined,
  awaitingConfirmation: () => undefined,
  orderSent: () => undefined,
}

function reopenUserData(basket: CartBasket) {
  basket.cartUserDataSubmitted = false
}

function needsSmsVerification({ productSelections }: CartBasket) {
  const { vat, smsVerificationLimit = 99999999 } = appconfig.tenantConfig
  const vatPercent = (typeof vat === 'object' ? vat?.value : vat) ?? 0
  const value = productSelections.reduce((sum, item) => sum + (item.quantity ?? 0) * (item.price ?? 0), 0)
  // In whole cents, so that a basket of exactly the limit is not missed by a rounding error.
  const gross = Math.round(value * (100 + Number(vatPercent)))
  return gross >= Math.round(smsVerificationLimit * 100)
}

const unknownStep = (step: string) => AppErrors.CodingError(`Unknown checkout step ${step}`)

/** Moves on from a step once its data is complete; otherwise nothing changes. */
export function passStep(basket: CartBasket, step: string) {
  const guard = Object.hasOwn(guards, step) ? guards[step] : undefined
  if (!guard) throw unknownStep(step)
  if (!guard(basket)) return
  if (step === 'stepShop' && !basket.shopData.offersHeatableFood) basket.mustBeHeated = false
  basket.checkoutStep = step === 'stepFinishWrapper' ? 2 : basket.checkoutStep + 1
}

/** Goes one step back and opens the step there for changes. */
export function reopenStep(basket: CartBasket, step: string) {
  const reopen = Object.hasOwn(reopeners, step) ? reopeners[step] : undefined
  if (!reopen) throw unknownStep(step)
  reopen(basket)
  basket.checkoutStep = Math.max(0, basket.checkoutStep - 1)
}

export interface CheckoutStep {
  name: string
  showInStepper: boolean
}

const steps = (...entries: [name: string, showInStepper: boolean][]): CheckoutStep[] =>
  entries.map(([name, showInStepper]) => ({ name, showInStepper }))

const checkoutFlow = steps(
  ['stepCheckoutInit', false],
  ['stepUserDataWrapper', true],
  ['stepPickupData', true],
  ['stepFinishWrapper', true],
  ['stepCompleted', false],
)

const newCheckoutFlow = steps(
  ['shoppingCartStepCheckoutInit', false],
  ['orderSent', true],
  ['awaitingConfirmation', true],
  ['orderConfirmation', true],
  ['paymentReceipt', true],
  ['invoice', true],
  ['stepCompleted', false],
  ['stepCheckoutInit', false],
  ['stepUserDataWrapper', false],
  ['stepPickupData', false],
)

export const checkoutSteps = (featureToggles: Getters['featureToggles']): CheckoutStep[] =>
  featureToggles.newCheckoutFlow ? newCheckoutFlow : checkoutFlow
