/*
 * Mounts the shop's root with a saved cart and checks what becomes of orders that were sent in an
 * earlier visit. The tests start from `sentOrders` in the stored data, open a router in memory,
 * and then watch the route, the dialog and the followed orders. Because the component acts on its
 * own after mounting, results are awaited with `vi.waitFor`.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { followedOrder, forgetVisits, openTestStore, refuse } from '../../tests/testStore'

// A bare router view stands in for the template's root, so no real template is needed.
vi.mock('./templateRoots', () => ({ loadedTemplateRoot: () => ({ template: '<router-view />' }) }))
beforeEach(forgetVisits)

const dish = { productSelectionId: 's', productId: 'burger', quantity: 1, groups: [], configurations: [] }
const bill = { price: 50, total: 50, productIds: [], receiptLines: [], isHeated: false, options: {} }
const contents = { dishes: [dish], record: { pickupDate: '2030-06-03' }, bill }
const placed = { id: 'try', orderNumber: 'TO7', status: 'placed', since: Date.now(), ...contents }

/** A customer of a catering brand returns, who sent an order but left before any page had shown its number. */
async function comeBack(productSelections: object[]) {
  const { store } = await openTestStore({
    tenantId: 2,
    toggles: { newCheckoutFlow: true },
    saved: { cart: { persistedData: { sentOrders: [placed], newCartData: { productSelections } } } },
  })
  const page = (path: string, name: string) => ({ path, name, component: { template: '<i />' } })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [page('/', 'Home'), page('/shops', 'shops'), page('/checkout/step/:stepNumber', 'checkoutStep')],
  })
  // Loaded only after `openTestStore`; a static import would run the component's module before any
  // store is open.
  const { default: ShopRoot } = await import('./ShopRoot.vue')
  await router.push('/')
  mount(ShopRoot, { global: { plugins: [router] } })
  return { store, router }
}

it('shows an order at the next start, and at each page, until its number was on the screen', async () => {
  const { store, router } = await comeBack([])
  const path = () => router.currentRoute.value.path
  // The order must be shown again after the customer has moved on to another page, not only at the
  // start.
  for (const page of ['/', '/shops']) {
    await router.push(page)
    await vi.waitFor(() => expect(path()).toBe('/checkout/step/2'))
  }
  store.commit('ORDER_NUMBER_SEEN', placed.orderNumber)
  await router.push('/shops')
  // The path is already "/shops", so `vi.waitFor` would pass at once. The pause gives an unwanted
  // redirect time to happen.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(path()).toBe('/shops')
})

it('finds an order that was paid while its customer follows an earlier one, though the first answer is lost', async () => {
  const toPay = {
    id: 'try',
    extId: 'x2',
    orderNumber: 'CO2',
    status: 'toPay',
    since: Date.now(),
    ...contents,
  }
  // Each request takes the next entry: the first fails with 502, so the order is confirmed only if
  // the component asks again.
  const answers = [refuse(502), { id: 'x2', orderNumber: 'CO2', status: 'confirmed' }]
  const { store } = await openTestStore({
    saved: { cart: { persistedData: { sentOrders: [toPay, followedOrder('CO1')] } } },
    server: { 'get /orders/x2': () => answers.shift() },
  })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:page*', component: { template: '<i />' } }],
  })
  const { default: ShopRoot } = await import('./ShopRoot.vue')
  await router.push('/')
  mount(ShopRoot, { global: { plugins: [router] } })
  const followed = () => store.getters.followedOrders.map(({ orderNumber }) => orderNumber)
  // Allows more than the usual second of `vi.waitFor`, since the second request has to follow the
  // failed one.
  await vi.waitFor(() => expect(followed()).toEqual(['CO1', 'CO2']), 5000)
})

it('tells whoever picks the same food again that the first order stands', async () => {
  // Only the selection's id differs from the dish in the sent order, so the same food must be
  // recognised without it.
  const { store, router } = await comeBack([{ ...dish, productSelectionId: 'again' }])
  await vi.waitFor(() => expect(store.getters.globalInfoDialog).toBeTruthy())
  store.commit('SET_GLOBAL_INFO_DIALOG', null)
  await router.push('/shops')
  await new Promise((resolve) => setTimeout(resolve, 50))
  // Once the dialog is closed, it must not come back, and the customer isn't led to the checkout
  // either.
  expect([store.getters.globalInfoDialog, router.currentRoute.value.path]).toEqual([null, '/shops'])
})
