/*
 * Checks which parts of the bar appear on which page, and how the pickup day is shown. Each test
 * fills a fake store first and then mounts a component with a router that already stands on the
 * wanted route, because useBarParts is read right after mounting. Settings that a test changes on
 * globals or on the shared appconfig are undone afterwards, so the order of the tests doesn't
 * matter.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { routeNames as names } from '@/router/routeNames'
import { fakeStore } from '../../../../tests/fakeStore'
import OrderData from './OrderData.vue'
import { useBarParts } from './useBarParts'

// Runs before the imports above, so the tenant is already set when appconfig and the modules that
// use it are loaded.
vi.hoisted(() => {
  window.TENANT_ID = 5
})

// Without this, the kiosk channel stubbed below would leak into later tests.
afterEach(() => {
  vi.unstubAllGlobals()
})

/**
 * The getters of an ordinary visit with a chosen shop and day. Each case overrides only what it is
 * about.
 */
const usual = {
  getShopData: { shopName: 'Nelvo Østerbro' },
  getPickupData: { pickupDate: '2027-03-12' },
  getCurrentStep: 0,
  checkoutSteps: [{ name: 'stepCheckoutInit' }, { name: 'stepFinishWrapper' }, { name: 'stepCompleted' }],
  orderEditMode: false,
  globalSelectedShop: { id: 'shop-7' },
}
const needsShop = { hideMenuForGlobalShopSelection: true }

/**
 * The only route takes the name under test, and its path carries the step, so step 2 leads to
 * '/2'. The push is awaited, as the route would otherwise still be empty when the component is set
 * up.
 */
async function routerAt(name: string, step = 1) {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:stepNumber', name, component: {} }],
  })
  await router.push(`/${step}`)
  return router
}
/**
 * A composable that uses the router has to run inside a component's setup. Mounting runs setup
 * synchronously, so parts is assigned before it is returned.
 */
async function partsOn(name: string, step?: number) {
  let parts!: ReturnType<typeof useBarParts>
  mount(
    { setup: () => void (parts = useBarParts()), template: '<i />' },
    { global: { plugins: [await routerAt(name, step)] } },
  )
  return parts
}

// The fourth value lists the visible parts in the order of the object shown below, and an empty
// string means none. The fifth is the step in the address, 1 if left out.
it.each<[string, string, object, string, number?]>([
  ['on a page', names.productCatalog, {}, 'browsing categories basket order'],
  ['in the basket', names.checkoutCart, {}, 'browsing basket order'],
  ['while the order is finished', names.checkoutCartInformation, {}, ''],
  ['in a step of the checkout', names.checkoutStep, {}, ''],
  ['once the order was sent', names.checkoutStep, {}, 'browsing', 2],
  ['before a shop is chosen', names.Home, { globalSelectedShop: null, featureToggles: needsShop }, ''],
  ['at the start of a change', names.Home, { orderEditMode: true }, 'browsing categories basket'],
  ['in the middle of a change', names.Home, { orderEditMode: true, getCurrentStep: 2 }, ''],
])('shows the right parts %s', async (_when, name, getters, expected, step) => {
  fakeStore({ ...usual, ...getters })
  const parts = await partsOn(name, step)
  const shown = {
    browsing: parts.isBrowsing,
    categories: parts.areCategoriesShown,
    basket: parts.isBasketShown,
    order: parts.isOrderDataShown,
  }
  expect(
    Object.entries(shown)
      .filter(([, part]) => part.value)
      .map(([part]) => part)
      .join(' '),
  ).toBe(expected)
  // The day is formatted in every case, even where no part is visible.
  expect(parts.pickupDate.value).toBe('12-03-2027')
})

it.each([true, false])(
  'shows shop and day on a kiosk where the brand asks for them: %s',
  async (hasOrderData) => {
    vi.stubGlobal('CHANNEL_ALIAS', 'kiosk')
    const frame = appconfig.tenantConfig.cateringFrame!
    frame.hasOrderData = hasOrderData
    // The config object outlives this test, so the setting is removed even if the expectation
    // fails.
    onTestFinished(() => void delete frame.hasOrderData)
    fakeStore(usual)
    expect((await partsOn(names.Home)).isOrderDataShown.value).toBe(hasOrderData)
  },
)

// Without a pickupDate there is no day to show, so the invitation to select one appears in the
// menu and is missing elsewhere.
it.each([true, false])('offers to choose a day in the menu only: %s', async (isInMenu) => {
  fakeStore({ ...usual, getPickupData: {} })
  const global = { plugins: [await routerAt(names.Home)] }
  expect(mount(OrderData, { props: { isInMenu }, global }).text().includes('Select a date')).toBe(isInMenu)
})
