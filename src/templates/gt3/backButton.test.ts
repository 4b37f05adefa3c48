/*
 * Puts a button around `useBackButton`, clicks it and compares the outcome with the table. A row
 * gives the route's name, the store's fields, the expected outcome and, if it isn't the desktop
 * browser, the channel. The outcome is a path, a mutation, a step back or a hidden button.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { provideTemplateContext } from '@/templates/context'
import { fakeStore } from '../../../tests/fakeStore'
import { useBackButton } from './backButton'

vi.hoisted(() => {
  window.TENANT_ID = 100
  window.CHANNEL_ALIAS = 'desktopBrowser'
})

const screen = { template: '<p />' }

it.each([
  ['productCatalog', {}, '/delivery-method'],
  ['userProfile', {}, '/'],
  ['checkoutCart', { getCurrentStep: 0 }, '/category/7'],
  ['checkoutCart', { getCurrentStep: 2 }, 'step back'],
  ['TradingConditions', {}, 'hidden'],
  ['deliveryMethod', {}, 'hidden'],
  ['pendingOrder', { showPendingReceipt: false }, 'hidden'],
  ['userProfile', { termsAgreementShown: true }, 'TOGGLE_SHOW_TERMS_AND_CONDITIONS'],
  ['deliveryAddressPicker', {}, 'hidden'],
  ['deliveryAddressPicker', {}, '/delivery-method', 'kiosk'],
  ['productCatalog', {}, 'hidden', 'kiosk'],
])('back from %s with %j: %s', async (name, getters, expected, channel = 'desktopBrowser') => {
  // Must be set before mounting, because `useBackButton` reads the channel once, during setup.
  window.CHANNEL_ALIAS = channel
  const { commit } = fakeStore({
    productCatalog: { getCategories: () => [{ extId: 7 }] },
    tenantSpecificData: {},
    ...getters,
  })
  // The route under test is at `/here` whatever its name is. The second route matches any other
  // path, so each target of the button can be read back from the router.
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/here', name, component: screen },
      { path: '/:any(.*)*', component: screen },
    ],
  })
  await router.push('/here')
  const decreaseStep = vi.fn()
  const Bar = { setup: useBackButton, template: '<button v-if="!hideBackButton" @click="goBack" />' }
  const wrapper = mount(
    { components: { Bar }, setup: () => void provideTemplateContext({ decreaseStep }), template: '<Bar />' },
    { global: { plugins: [router] } },
  )
  const button = wrapper.find('button')
  // Without a button the row passes only if it expects `hidden`; a row that expects a path fails
  // here.
  if (!button.exists()) return expect('hidden').toBe(expected)
  await button.trigger('click')
  // Navigation is asynchronous, so this is asked repeatedly. As long as nothing has happened it
  // gives `/here`, which no row expects.
  const outcome = () =>
    decreaseStep.mock.calls.length
      ? 'step back'
      : (commit.mock.calls[0]?.[0] ?? router.currentRoute.value.path)
  await vi.waitFor(() => expect(outcome()).toBe(expected))
})
