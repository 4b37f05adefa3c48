/*
 * Mounts the page that thanks for an order on a fake store and checks what it reports, promises
 * and clears away. openPage sets up one store and one router, and its open function can mount the
 * page several times on them, as a customer would who returns to it.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createVuetify } from 'vuetify'
import { translator } from '@/i18n'
import { fakeStore } from '../../../../tests/fakeStore'
import CompletedStep from './CompletedStep.vue'

/**
 * Hoisted above the imports, so the tenant and the pixel function are on window before any
 * imported module is loaded.
 */
const toPixel = vi.hoisted(() => {
  window.TENANT_ID = 2
  return (window.fbq = vi.fn<() => void>())
})
// Takes back the kiosk channel, which would otherwise stay set for a test that follows.
afterEach(() => vi.unstubAllGlobals())

function openPage(more = {}) {
  const { getters, dispatch } = fakeStore({
    pixelPurchaseFired: false,
    lastOrderPrice: 1428,
    lastOrderPriceWithReturnableItems: 1628,
    lastOrderProductIds: ['roast'],
    lastOrder: { orderNumber: 'TO0001001' },
    tenantSpecificData: {},
    newOrder: { productSelections: [] },
    serverData: { isProductionEnvironment: true },
    ...more,
  })
  // Sets the flag that marks the purchase as reported. Without it the second mount would find the
  // order still new and report it again.
  dispatch.mockImplementation(async (type) => {
    if (type === 'FACEBOOK_PIXEL_PURCHASE') getters.pixelPurchaseFired = true
  })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:page*', component: CompletedStep }],
  })
  const open = () => mount(CompletedStep, { global: { plugins: [createVuetify(), router] } })
  return { open, dispatch }
}

it('reports a purchase once, however often the page is opened', () => {
  const toAds = vi.fn()
  window.invokeConversionScript = toAds
  const { open } = openPage()
  const page = open()
  expect(page.text()).toContain('TO0001001')
  open()
  const purchase = { currency: 'DKK', value: 1628, content_ids: ['roast'], content_type: 'product' }
  // The pixel gets 1628, the price with the returnable items, and the conversion script 1428, the
  // price without them. Nothing here clears toPixel, so a test that reports a purchase must not be
  // put before this one.
  expect(toPixel.mock.calls).toEqual([['track', 'Purchase', purchase]])
  expect(toAds.mock.calls).toEqual([[1428]])
})

// The clock is not set here, so the days lie far to either side of the present. The order number
// has to appear in both cases.
it.each([
  ['2099-01-01', true],
  ['2020-01-01', false],
])('promises the confirmation of an order for %s: %s', (pickupDate, isPromised) => {
  const texts = { shoppingCartStepCompleted: { smsConfirmText: 'Inden for 24 timer' } }
  translator.setMessages('da', {
    shopComponents: { defaultGlobalTemplate: { shoppingCart_steps: texts } },
  })
  translator.setLocale('da')
  const record = { pickupDate, pickupTime: '12:00', shopTimeZone: 'Europe/Copenhagen' }
  const text = openPage({ lastOrder: { orderNumber: 'TO0001001', record } })
    .open()
    .text()
  expect([text.includes('TO0001001'), text.includes('24 timer')]).toEqual([true, isPromised])
})

it('leaves nothing of a customer on a kiosk', () => {
  vi.stubGlobal('CHANNEL_ALIAS', 'kiosk')
  const { open, dispatch } = openPage()
  const page = open()
  expect(page.text()).not.toContain('TO0001001')
  // Forgets what was dispatched while the page was open, so that only the calls made by unmounting
  // are compared, in their order.
  dispatch.mockClear()
  page.unmount()
  expect(dispatch.mock.calls.map(([type]) => type)).toEqual(['PURGE_CART', 'REMOVE_USER_DATA'])
})
