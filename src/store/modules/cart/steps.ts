import appconfig from '@/config/appconfig'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import type { Getters } from '@/store/types'
import type { CartBasket } from './state'

/*
 * Every step of every checkout, by name. The basket keeps the name of the step that it has come to; its place on the
 * way follows from that. Which screen stands at a step is the template's business (templates/checkoutSteps.ts).
 */

interface StepRule {
  /** Whether the customer can go on; absent: always. */
  isDone?: (basket: CartBasket) => boolean
  /** Opens the step for changes when the customer comes back to it. */
  reopen?: (basket: CartBasket) => void
  /** Counted by the numbered steppers. */
  showInStepper?: boolean
}

/** In the order in which customers meet them. No checkout has them all: after a step comes the next one that it has. */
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
  /** Burgers, restaurants and the demo. */
  shop: ['stepCheckoutInit', 'stepUserDataWrapper', 'stepShop', 'stepPickupData', 'stepCompleted'],
  /** Catering, step by step. */
  catering: [
    'stepCheckoutInit',
    'stepUserDataWrapper',
    'stepPickupData',
    'stepFinishWrapper',
    'stepCompleted',
  ],
  /** Catering, where one page asks for everything: the steps follow the order that was sent. */
  cateringOnOnePage: [
    'shoppingCartStepCheckoutInit',
    'orderSent',
    'awaitingConfirmation',
    'orderConfirmation',
    'paymentReceipt',
    'invoice',
    'stepCompleted',
  ],
  /** Staff change an order, and may move it to another shop. */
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

/** The steps that this customer goes through; whoever chose a shop before is not asked for one. */
export function checkoutSteps(getters: Getters): CheckoutStep[] {
  const { orderEditMode, globalSelectedShop } = getters
  const hasShop = !orderEditMode && !!appconfig.tenantConfig.shopSelectionEnabled && !!globalSelectedShop
  return wayOf(getters)
    .filter((name) => name !== 'stepShop' || !hasShop)
    .map((name) => ({ name, showInStepper: !!rules[name].showInStepper }))
}

/** The place of the step that thanks for the order. */
export const confirmationStep = (steps: CheckoutStep[]): number =>
  steps.findIndex(({ name }) => name === 'awaitingConfirmation' || name === 'stepCompleted')

/** A basket that has passed no step stands before the first one. */
const orderOf = (step: CheckoutStepName | null): number => (step ? names.indexOf(step) : -1)

export const isBehind = (step: CheckoutStepName, other: CheckoutStepName): boolean =>
  orderOf(step) > orderOf(other)

/** Where among these steps the basket stands. */
export function currentStepIndex(steps: CheckoutStep[], basket: CartBasket, hasShop: boolean): number {
  const isUnsent = basket.productSelections.length > 0 && !basket.orderSent
  // Here all steps but the first are for sent orders, wherever the basket stood in the brand's former checkout.
  if (isUnsent && steps[0]?.name === 'shoppingCartStepCheckoutInit') return 0
  const reached = steps.findIndex(({ name }) => orderOf(name) >= orderOf(basket.checkoutStep))
  // Customers who come back after an order see the page that thanks them.
  const isOver = basket.orderSent && !basket.productSelections.length
  if (isOver && steps.at(-2)?.name === 'stepPickupData') return steps.length - 1
  const shopStep = steps.findIndex(({ name }) => name === 'stepShop')
  // The customer has left the shop that they had chosen.
  if (shopStep >= 0 && reached > shopStep && !hasShop) return shopStep
  // The last step thanks for an order: it is only for those who have sent one.
  return steps[reached]?.name === 'stepCompleted' && !basket.orderSent ? reached - 1 : reached
}

function needsSmsVerification({ productSelections }: CartBasket) {
  const { vat, smsVerificationLimit = 99999999 } = appconfig.tenantConfig
  const vatPercent = (typeof vat === 'object' ? vat?.value : vat) ?? 0
  const value = productSelections.reduce((sum, item) => sum + (item.quantity ?? 0) * (item.price ?? 0), 0)
  // In whole cents, so that a basket of exactly the limit is not missed by a rounding error.
  const gross = Math.round(value * (100 + Number(vatPercent)))
  return gross >= Math.round(smsVerificationLimit * 100)
}

/** Stored baskets and addresses may hold any name. */
export const isCheckoutStep = (name: unknown): name is CheckoutStepName =>
  typeof name === 'string' && Object.hasOwn(rules, name)

function requireStep(step: CheckoutStepName) {
  if (!isCheckoutStep(step)) throw AppErrors.CodingError(`Unknown checkout step ${String(step)}`)
}

/** Moves on from a step once its data is complete; a second tap, when the basket is past it already, does nothing. */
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
