/*
 * Presses the chains' back button inside a small app and checks where it leads. pressBack builds a
 * fake store and an in-memory router whose page at /here bears the name under test, and returns
 * either 'step back' or the path that was reached. The table supplies the page name, getters and
 * query for each case.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { provideTemplateContext } from '@/templates/context'
import { fakeStore } from '../../tests/fakeStore'
import { getQelRedirectPath } from './backOffice'
import { useChainBackButton } from './chainBackButton'

// vi.hoisted runs before the imports, so modules that read these values while loading already find
// them.
vi.hoisted(() => {
  window.TENANT_ID = 100
  window.CHANNEL_ALIAS = 'mobileBrowser'
})

const screen = { template: '<p />' }

async function pressBack(name: string, getters: object = {}, query: Record<string, string> = {}) {
  // The caller's getters are spread last and replace the defaults; passing productCatalog:
  // undefined therefore takes the catalog away.
  fakeStore({
    tenantSpecificData: {},
    getCurrentStep: 0,
    productCatalog: { getCategories: () => [{ extId: 7 }, { extId: 8 }] },
    ...getters,
  })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/here', name, component: screen },
      { path: '/:any(.*)*', component: screen },
    ],
  })
  await router.push({ path: '/here', query })
  const decreaseStep = vi.fn()
  const Bar = {
    setup: () => ({ press: useChainBackButton().goBack }),
    template: '<button @click="press" />',
  }
  // Bar has to be a child of the component that provides the context, because inject reads from
  // ancestors and not from the component's own provide.
  const wrapper = mount(
    { components: { Bar }, setup: () => void provideTemplateContext({ decreaseStep }), template: '<Bar />' },
    { global: { plugins: [router] } },
  )
  await wrapper.find('button').trigger('click')
  // goBack doesn't hand out the navigation's promise, so wait for either visible effect. If
  // neither comes, waitFor runs out of time and the case fails.
  await vi.waitFor(() =>
    expect(decreaseStep.mock.calls.length || router.currentRoute.value.path !== '/here').toBeTruthy(),
  )
  return decreaseStep.mock.calls.length ? 'step back' : router.currentRoute.value.path
}

it.each([
  ['productCatalog', { tenantSpecificData: { deliveryChoice: 3 } }, {}, '/delivery-address'],
  ['productCatalog', { tenantSpecificData: { deliveryChoice: 0 } }, {}, '/delivery-method'],
  ['deliveryMethod', {}, {}, '/shop-selection'],
  ['shopSelection', {}, {}, '/'],
  ['shopSelection', {}, { selectedShopId: 's1' }, '/checkout'],
  ['checkoutCart', {}, {}, '/category/7'],
  ['checkoutCart', { getCurrentStep: 2 }, {}, 'step back'],
  ['checkoutCart', { productCatalog: undefined }, {}, '/'],
  // Opened by a link, so there is no page to go back to.
  ['TradingConditions', {}, {}, '/'],
])('back from %s with %j %j leads to %s', async (name, getters, query, place) => {
  expect(await pressBack(name, getters, query)).toBe(place)
})

it('finds the back office beside a local page', () => {
  expect(getQelRedirectPath()).toBe('http://localhost:3003/?tenantId=100')
})
