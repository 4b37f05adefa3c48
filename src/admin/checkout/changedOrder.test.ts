/*
 * Checks what happens to prices, catalog, saved data and page when staff change a customer's order
 * on a device that has a basket of its own. Each test calls open(), which fills a test store from
 * a fake server, redeems a voucher for the device and only then switches to edit mode. The tests
 * then read the store's getters, the checkout's sum or the recorded requests. The last one also
 * mounts the staff page with a router of its own.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createVuetify } from 'vuetify'
import type { EditedOrder } from '@/store/modules/cart/state'
import type { CheckoutStepName } from '@/store/modules/cart/steps'
import { forgetVisits, openTestStore, testCatalog } from '../../../tests/testStore'

beforeEach(forgetVisits)

/**
 * The quantity is 2, and the totals expected below are for both pieces: a plain order of burgers
 * comes to 100.
 */
const dish = (productId: string) => ({
  productId,
  productSelectionId: productId,
  quantity: 2,
  groups: [],
  configurations: [],
})
/**
 * The rule's id is also its voucher code. The discount is a fraction: 0.1 turns 100 into 90.
 */
const voucherRule = (id: string, discountPct: number) => ({
  id,
  discountType: 'globalDiscountWithMax',
  voucherPattern: [id],
  options: { discountPct },
})

/** Opens an order as staff. The device's own basket has a voucher for half the price, which must not apply. */
async function open(order: Partial<EditedOrder>, step: CheckoutStepName = 'stepCheckoutInit') {
  const { store, requests } = await openTestStore({
    tenantId: 3,
    server: {
      'get /product-catalog': {
        ...testCatalog,
        products: testCatalog.products.map((product) => ({ ...product, unit: 'stk.', heatable: true })),
      },
      'get /price-rules': { data: [voucherRule('half', 0.5), voucherRule('ten', 0.1)] },
      'get /shops': [
        { id: 'a', shopName: 'Ovnen', offersHeatableFood: true },
        { id: 'b', shopName: 'Køleren' },
      ],
      'patch /orders/order-1': { orderNumber: '7' },
    },
  })
  // Redeemed before edit mode begins, so it belongs to the device's basket. If it leaked into the
  // order, the plain order would cost 50 instead of 100.
  store.commit('ADD_VOUCHER_TO_ORDER', 'half')
  store.commit('ENABLE_ORDER_EDIT_MODE', {
    order: { extId: 'order-1', productSelections: [dish('burger')], ...order },
    shop: { id: 'shop-1' },
    editType: step,
    checkoutStep: step,
  })
  const { useOrderSum } = await import('@/screens/checkout/cateringRules/orderSum')
  return { store, requests, sum: useOrderSum() }
}

// The discounts come from the order itself: the tag with TEN takes 10 % off 100, the employee's
// card 15 %. The last row adds two pieces of a dish that the catalog no longer sells, and they
// must still be counted.
it.each<[string, Partial<EditedOrder>, number]>([
  ['no code', {}, 100],
  ['a voucher', { orderTags: ['(Voucher, TEN, ten, 10 %, 0, )'] }, 90],
  [
    'an employee’s card',
    { orderOptions: { promoCode: '2931000000001', employeeDiscount: { active: true, percent: 15 } } },
    85,
  ],
  ['a dish that is no longer sold', { productSelections: [dish('burger'), dish('old')] }, 200],
])('an order with %s costs what it did, whatever the device’s basket has', async (_, order, total) => {
  const { store, sum } = await open(order)
  // The checkout's sum and the store's getter are compared separately, so that the two can't drift
  // apart.
  expect([sum.value.total, store.getters.totalPrice]).toEqual([total, total])
})

it('sells a dish that is gone to nobody else', async () => {
  const { store } = await open({ productSelections: [dish('old')] })
  expect(store.getters.productCatalog?.productMap.old?.isActive).toBe(true)
  await store.dispatch('CANCEL_ORDER_CHANGE')
  store.commit('CART_SET_SHOP_DATA', { id: 'shop-1' })
  // The dish keeps its entry in the map after the change is cancelled. If the entry were missing,
  // the result would be undefined and the test would fail.
  expect(store.getters.productCatalog?.productMap.old?.isActive).toBe(false)
})

it('names the device that has changed it, and none of its vouchers', async () => {
  const { store, requests } = await open({})
  store.commit('SET_DEVICE_DATA', { uuid: 'device-7' })
  await store.dispatch('SAVE_ORDER_CHANGE', { changedBy: 'Stine' })
  const saved = requests.find(({ call }) => call === 'patch /orders/order-1')
  // The request body is JSON text and has to be parsed first. The vouchers must be null although
  // the device has redeemed one.
  expect(JSON.parse(saved?.config.data)).toMatchObject({ orderRef: 'device-7', redeemedVouchers: null })
})

it('tells which shops hand it out warm, and leaves a kiosk to its next customer', async () => {
  // Set before the store and the page are loaded, so that code which reads the channel while
  // loading sees the kiosk too.
  vi.stubGlobal('CHANNEL_ALIAS', 'kiosk')
  const { store } = await open({ orderOptions: { mustBeHeated: true } }, 'stepShop')
  const { default: StaffCart } = await import('./StaffCart.vue')
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:page?', component: StaffCart }],
  })
  await router.push('/checkout-admin')
  const page = mount(StaffCart, { global: { plugins: [router, createVuetify()] } })
  // Counts the tags in each shop's row. Just one of the two shops offers heatable food, so the
  // rows differ by one tag.
  const labels = () => page.findAll('.shop-row').map((row) => row.findAll('.shop-row__tag').length)
  await expect.poll(labels, { timeout: 30_000 }).toEqual([1, 2])

  await page.get('.clear').trigger('click')
  await expect.poll(() => router.currentRoute.value.path).toBe('/')
  // The device's own voucher has to be gone as well, not just the order's data, because the next
  // person at a kiosk is someone else.
  expect([store.getters.orderEditMode, store.getters.vouchersRedeemed]).toEqual([false, []])
  vi.unstubAllGlobals()
})
