/*
 * Mounts the checkout host on an in-memory router with a faked store and checks when a sent order
 * gets its thanks and its stepper. Both tests go through openStep, which builds the steps with the
 * real checkoutSteps, moves the router to the step and then mounts the host. The store reports the
 * order as sent in every case, so only the step, the flow and the edit mode can make the
 * difference.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { routeNames } from '@/router/routeNames'
import { checkoutSteps } from '@/store/modules/cart/steps'
import type { Getters } from '@/store/types'
import { checkoutScreens } from '@/templates/catering/checkoutScreens'
import { fakeStore } from '../../../../tests/fakeStore'
import CheckoutHost from './CheckoutHost.vue'

// Hoisted above the imports, so that a module reading the tenant while it loads already finds it.
vi.hoisted(() => {
  window.TENANT_ID = 2
})
// The other steps' screens need a whole store.
const { orderConfirmation, paymentReceipt, invoice } = checkoutScreens
vi.mock('@/templates/context', () => ({
  useTemplateContext: () => ({ checkoutScreens: { orderConfirmation, paymentReceipt, invoice } }),
}))

async function openStep(step: number, { newCheckoutFlow = true, orderEditMode = false } = {}) {
  const steps = checkoutSteps({ featureToggles: { newCheckoutFlow }, orderEditMode } as unknown as Getters)
  fakeStore({
    checkoutSteps: steps,
    getCurrentStep: step,
    currentStepName: step > 2 ? steps[step]?.name : undefined,
    getOrderSent: true,
    cartProducts: [],
  })
  const routes = [
    { path: '/', name: routeNames.checkoutCart, component: CheckoutHost },
    { path: '/:stepNumber', name: routeNames.checkoutStep, component: CheckoutHost },
  ]
  const router = createRouter({ history: createMemoryHistory(), routes })
  // Step 0 becomes "/", the cart's route, and step 3 becomes "/3". The push is awaited because the
  // host must not be mounted on the router's start location.
  await router.push(`/${step || ''}`)
  const page = mount(CheckoutHost, { global: { plugins: [router] } })
  await vi.dynamicImportSettled()
  return page
}

it.each([
  [3, 'Order confirmation', 'order confirmation'],
  [4, 'Payment receipt', 'payment receipt'],
  [5, 'Invoice', 'Invoice'],
])('shows stage %i of a sent order below the stepper', async (step, title, text) => {
  const page = await openStep(step)
  expect(page.text()).toContain('TAK FOR DIN BESTILLING')
  expect(page.findAll('li')).toHaveLength(5)
  // The completed stages include the current one: at step 3 three of five are complete, at step 5
  // all five.
  expect(page.findAll('.stage--complete')).toHaveLength(step)
  await vi.waitFor(() => expect(page.get('h1').text()).toBe(text))
  expect(document.title).toContain(title)
})

it.each([
  ['in the basket', 0, {}],
  ['on the steps that lead to the order', 2, { newCheckoutFlow: false }],
  ['while staff change an order', 2, { orderEditMode: true }],
])('thanks for nothing %s', async (_, step, way) => {
  expect((await openStep(step, way)).find('.stages').exists()).toBe(false)
})
