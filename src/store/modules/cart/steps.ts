import appconfig from '@/config/appconfig'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import type { Getters } from '@/store/types'
import type { CartBasket } from './state'

/*
 * The steps of all checkouts. The basket stores the name of its last step, from which the current index is calculated. The
 * templates decide which screen belongs to a step (templates/checkoutSteps.ts).
 */

interface StepRule {
  /** Whether the customer can go on. If it is missing, they always can. */
  isDone?: (basket: CartBasket) => boolean
  /** Opens the step for changes when the customer comes back to it. */
  reopen?: (basket: CartBasket) => void
  /** The step is shown in numbered steppers. */
  showInStepper?: boolean
}

/** All steps in their order. Each checkout only has some of them. */
const names = [
  'shoppingCartStepCheckoutInit',
  'orderSent',
  'stepCheckoutInit',
  'stepUserDataWrapper',
  'stepShop',
  'stepPickupData',
  'stepFinishWrapper',
  'awaitingConfirmation',
  'orderConfirmation',
  'paymentReceipt',
  'invoice',
  'stepCompleted',
] as const

export type CheckoutStepName = (typeof names)[number]

const rules: Record<CheckoutStepName, StepRule> = {
  shoppingCartStepCheckoutInit: {},
  orderSent: { showInStepper: true },
  stepCheckoutInit: { isDone: ({ productSelections }) => productSelections.length > 0 },
  stepUserDataWrapper: {
    isDone: (basket) =>
      basket.cartUserDataSubmitted && (!!basket.cartSmsVerified || !needsSmsVerification(basket)),
    reopen: (basket) => void (basket.cartUserDataSubmitted = false),
    showInStepper: true,
  },
  stepShop: {
    isDone: ({ shopData }) => !!shopData.submitted,
    reopen: ({ shopData }) => void (shopData.submitted = false),
    showInStepper: true,
  },
  stepPickupData: {
    isDone: ({ pickupData }) => !!pickupData.submitted,
    reopen: ({ pickupData }) => void (pickupData.submitted = false),
    showInStepper: true,
  },
  stepFinishWrapper: { showInStepper: true },
  awaitingConfirmation: { showInStepper: true },
  orderConfirmation: { showInStepper: true },
  paymentReceipt: { showInStepper: true },
  invoice: { showInStepper: true },
  stepCompleted: {},
}

export interface CheckoutStep {
  name: CheckoutStepName
  showInStepper: boolean
}

const ways = {
  /** For the chains and the demo. */
  shop: ['stepCheckoutInit', 'stepUserDataWrapper', 'stepShop', 'stepPickupData', 'stepCompleted'],
  /** For catering, if the checkout goes step by step. */
  catering: [
    'stepCheckoutInit',
    'stepUserDataWrapper',
    'stepPickupData',
    'stepFinishWrapper',
    'stepCompleted',
  ],
  /** For catering, if the checkout is one page. The later steps show the state of the sent order. */
  cateringOnOnePage: [
    'shoppingCartStepCheckoutInit',
    'orderSent',
    'awaitingConfirmation',
    'orderConfirmation',
    'paymentReceipt',
    'invoice',
    'stepCompleted',
  ],
  /** For staff who edit an order. They can also move it to another shop. */
  editing: [
    'stepCheckoutInit',
    'stepUserDataWrapper',
    'stepShop',
    'stepPickupData',
    'stepFinishWrapper',
    'stepCompleted',
  ],
} satisfies Record<string, CheckoutStepName[]>

function wayOf({ orderEditMode, featureToggles }: Getters): CheckoutStepName[] {
  if (orderEditMode) return ways.editing
  if (appconfig.globalTemplateName !== 'defaultGlobalTemplate') return ways.shop
  return featureToggles.newCheckoutFlow ? ways.cateringOnOnePage : ways.catering
}

/** The steps for this customer. Leaves out the shop if one is already selected. */
export function checkoutSteps(getters: Getters): CheckoutStep[] {
  const { orderEditMode, globalSelectedShop } = getters
  const hasShop = !orderEditMode && !!appconfig.tenantConfig.shopSelectionEnabled && !!globalSelectedShop
  return wayOf(getters)
    .filter((name) => name !== 'stepShop' || !hasShop)
    .map((name) => ({ name, showInStepper: !!rules[name].showInStepper }))
}

/** The index of the step that thanks for the order. */
export const confirmationStep = (steps: CheckoutStep[]): number =>
  steps.findIndex(({ name }) => name === 'awaitingConfirmation' || name === 'stepCompleted')

/** The step's position in `names`, or -1 if the basket hasn't completed any step. */
const orderOf = (step: CheckoutStepName | null): number => (step ? names.indexOf(step) : -1)

export const isBehind = (step: CheckoutStepName, other: CheckoutStepName): boolean =>
  orderOf(step) > orderOf(other)

/** The index of the basket's current step. */
export function currentStepIndex(steps: CheckoutStep[], basket: CartBasket, hasShop: boolean): number {
  const isUnsent = basket.productSelections.length > 0 && !basket.orderSent
  // In the checkout on one page, all steps but the first are for sent orders. The stored step may be from another checkout.
  if (isUnsent && steps[0]?.name === 'shoppingCartStepCheckoutInit') return 0
  const reached = steps.findIndex(({ name }) => orderOf(name) >= orderOf(basket.checkoutStep))
  // Customers who return after an order see its confirmation.
  const isOver = basket.orderSent && !basket.productSelections.length
  if (isOver && steps.at(-2)?.name === 'stepPickupData') return steps.length - 1
  const shopStep = steps.findIndex(({ name }) => name === 'stepShop')
  // If no shop is selected any more, return to the step for choosing one.
  if (shopStep >= 0 && reached > shopStep && !hasShop) return shopStep
  // The last step thanks for the order, so it needs a sent one.
  return steps[reached]?.name === 'stepCompleted' && !basket.orderSent ? reached - 1 : reached
}

function needsSmsVerification({ productSelections }: CartBasket) {
  const { vat, smsVerificationLimit = 99999999 } = appconfig.tenantConfig
  const vatPercent = (typeof vat === 'object' ? vat?.value : vat) ?? 0
  const value = productSelections.reduce((sum, item) => sum + (item.quantity ?? 0) * (item.price ?? 0), 0)
  // Compare whole cents, because of rounding errors at exactly the limit.
  const gross = Math.round(value * (100 + Number(vatPercent)))
  return gross >= Math.round(smsVerificationLimit * 100)
}

/** Checks names from stored baskets and addresses, which may be anything. */
export const isCheckoutStep = (name: unknown): name is CheckoutStepName =>
  typeof name === 'string' && Object.hasOwn(rules, name)

function requireStep(step: CheckoutStepName) {
  if (!isCheckoutStep(step)) throw AppErrors.CodingError(`Unknown checkout step ${String(step)}`)
}

/** Goes on from a step if its data are complete. Does nothing if the basket has already passed it, as after a double tap. */
export function passStep(basket: CartBasket, step: CheckoutStepName) {
  requireStep(step)
  const isPast = orderOf(basket.checkoutStep) > orderOf(step)
  if (isPast || rules[step].isDone?.(basket) === false) return
  if (step === 'stepShop' && !basket.shopData.offersHeatableFood) basket.mustBeHeated = false
  basket.checkoutStep = names[orderOf(step) + 1] ?? step
}

/** Goes back to a step and opens it for changes. */
export function reopenStep(basket: CartBasket, step: CheckoutStepName) {
  requireStep(step)
  rules[step].reopen?.(basket)
  basket.checkoutStep = step
}
