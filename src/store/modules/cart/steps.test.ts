/*
 * Checks the order of the checkout steps and the moves between them, on real baskets and for two
 * tenants. checkoutOf loads the step functions for one tenant and ties them to a fresh basket,
 * which the tests then change directly. The step list and the current step are worked out anew on
 * every call, so a change to the basket or the getters shows at the next look.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { Getters } from '@/store/types'
import { initialCartState, type CartBasket } from './state'
import type { CheckoutStepName } from './steps'

const burgers = 6
const catering = 3

/** Loads the checkout steps for a tenant. */
async function checkoutOf(tenantId: number, known: Partial<Record<keyof Getters, unknown>> = {}) {
  // The step functions read the tenant's settings from a module that they import. The cache is
  // emptied and the tenant id set before the import, or a later test could get the settings of an
  // earlier one.
  vi.resetModules()
  window.TENANT_ID = tenantId
  const { checkoutSteps, currentStepIndex, passStep, reopenStep } = await import('./steps')
  const basket: CartBasket = initialCartState().persistedData.newCartData
  const getters = { featureToggles: {}, globalSelectedShop: null, ...known } as unknown as Getters
  const steps = () => checkoutSteps(getters)
  const hasShop = () => Boolean(getters.globalSelectedShop ?? basket.shopData.id)
  // `known` is the very object that the step functions receive as getters, so a test can select or
  // give up a shop midway.
  return {
    basket,
    known: getters as { globalSelectedShop: unknown },
    names: () => steps().map(({ name }) => name),
    current: () => steps()[currentStepIndex(steps(), basket, hasShop())]?.name,
    pass: (step: CheckoutStepName) => passStep(basket, step),
    reopen: (step: CheckoutStepName) => reopenStep(basket, step),
  }
}

/**
 * Completes the data of the steps, but neither passes one nor sends the order. The dish has no
 * price or quantity and so counts as 0 in the check whether an SMS verification is needed.
 */
const fill = (basket: CartBasket) =>
  Object.assign(basket, {
    productSelections: [{ productId: 'burger' }],
    cartUserDataSubmitted: true,
    shopData: { id: 'shop', submitted: true },
    pickupData: { submitted: true },
  })

beforeEach(() => {
  window.CHANNEL_ALIAS = 'mobileBrowser'
})

it.each<[string, number, Partial<Record<keyof Getters, unknown>>, CheckoutStepName[]]>([
  ['burgers', burgers, {}, ['stepCheckoutInit', 'stepUserDataWrapper', 'stepShop', 'stepPickupData']],
  [
    'burgers whose shop is known',
    burgers,
    { globalSelectedShop: { id: 's' } },
    ['stepCheckoutInit', 'stepUserDataWrapper', 'stepPickupData'],
  ],
  [
    'catering',
    catering,
    {},
    ['stepCheckoutInit', 'stepUserDataWrapper', 'stepPickupData', 'stepFinishWrapper'],
  ],
  [
    'an order that staff change',
    catering,
    { orderEditMode: true, globalSelectedShop: { id: 's' }, featureToggles: { newCheckoutFlow: true } },
    ['stepCheckoutInit', 'stepUserDataWrapper', 'stepShop', 'stepPickupData', 'stepFinishWrapper'],
  ],
])('leads through the checkout of %s', async (_, tenantId, known, way) => {
  // In catering, passing stepUserDataWrapper stores stepShop, the next of all names. That checkout
  // lacks it, so the first later step it has, stepPickupData, is current.
  const { basket, names, current, pass } = await checkoutOf(tenantId, known)
  expect(names()).toEqual([...way, 'stepCompleted'])
  fill(basket)
  for (const step of way) {
    expect(current()).toBe(step)
    pass(step)
    // A second tap
    pass(step)
  }
  // The last step thanks for the order, so it needs a sent one.
  expect(current()).toBe(way.at(-1))
  basket.orderSent = true
  expect(current()).toBe('stepCompleted')
})

it('shows a catering order that was sent from one page as awaiting its confirmation', async () => {
  const { basket, current, pass } = await checkoutOf(catering, { featureToggles: { newCheckoutFlow: true } })
  // The steps that the basket had passed before the brand changed its checkout
  fill(basket)
  // This stores stepFinishWrapper, which the one-page checkout doesn't have. As the order is
  // unsent, its first step is shown all the same.
  pass('stepPickupData')
  expect(current()).toBe('shoppingCartStepCheckoutInit')
  Object.assign(basket, { orderSent: true, productSelections: [] })
  pass('stepFinishWrapper')
  expect(current()).toBe('awaitingConfirmation')
})

it('stays at a step whose data is missing, and opens the one that the customer goes back to', async () => {
  const { basket, current, pass, reopen } = await checkoutOf(burgers)
  pass('stepCheckoutInit')
  expect(current()).toBe('stepCheckoutInit')
  fill(basket)
  basket.mustBeHeated = true
  // The filled shop doesn't offer heatable food, so passing its step also clears mustBeHeated.
  pass('stepShop')
  expect([current(), basket.mustBeHeated]).toEqual(['stepPickupData', false])
  reopen('stepShop')
  expect([current(), basket.shopData.submitted]).toEqual(['stepShop', false])
  // Every object inherits toString, so a check with `in` would accept it as a step.
  expect(() => pass('toString' as never)).toThrow('Unknown checkout step toString')
})

it('keeps the step when a shop is chosen meanwhile, and asks for one that was given up', async () => {
  const { basket, known, current, pass } = await checkoutOf(burgers, { globalSelectedShop: { id: 's' } })
  fill(basket)
  basket.shopData = { submitted: false }
  pass('stepUserDataWrapper')
  expect(current()).toBe('stepPickupData')
  // Has no effect, because shopData.submitted is false. The stored step is still stepShop from the
  // pass before, and it becomes current once the selected shop is gone.
  pass('stepShop')
  known.globalSelectedShop = null
  expect(current()).toBe('stepShop')
})

it('thanks for the order when a customer comes back with an empty basket', async () => {
  const { basket, current, pass } = await checkoutOf(burgers)
  fill(basket)
  for (const step of ['stepCheckoutInit', 'stepUserDataWrapper', 'stepShop'] as const) pass(step)
  // The basket has no shop any more, which would otherwise lead back to stepShop. The sent order
  // and the empty basket are looked at first.
  Object.assign(basket, { orderSent: true, productSelections: [], shopData: { submitted: false } })
  expect(current()).toBe('stepCompleted')
})
