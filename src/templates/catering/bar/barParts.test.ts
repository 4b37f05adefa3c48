import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { routeNames as names } from '@/router/routeNames'
import { fakeStore } from '../../../../tests/fakeStore'
import { useBarParts } from './useBarParts'

vi.hoisted(() => {
  window.TENANT_ID = 5
})

const usual = {
  getShopData: { shopName: 'Nelvo Østerbro' },
  getPickupData: { pickupDate: '2027-03-12' },
  getCurrentStep: 0,
  orderEditMode: false,
  globalSelectedShop: { id: 'shop-7' },
}
const needsShop = { hideMenuForGlobalShopSelection: true }

it.each<[string, string, object, string]>([
  ['on a page', names.productCatalog, {}, 'browsing categories basket order'],
  ['in the basket', names.checkoutCart, {}, 'browsing basket order'],
  ['while the order is finished', names.checkoutCartInformation, {}, ''],
  ['in a step of the checkout', names.checkoutStep, {}, ''],
  ['once the order was sent', names.checkoutStep, { getOrderSent: true }, 'browsing'],
  ['before a shop is chosen', names.Home, { globalSelectedShop: null, featureToggles: needsShop }, ''],
  ['at the start of a change', names.Home, { orderEditMode: true }, 'browsing categories basket'],
  ['in the middle of a change', names.Home, { orderEditMode: true, getCurrentStep: 2 }, ''],
])('shows the right parts %s', async (_when, name, getters, expected) => {
  fakeStore({ ...usual, ...getters })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', name, component: {} }],
  })
  await router.push('/')
  let parts!: ReturnType<typeof useBarParts>
  mount({ setup: () => void (parts = useBarParts()), template: '<i />' }, { global: { plugins: [router] } })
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
  expect(parts.pickupDate.value).toBe('12-03-2027')
})
