/*
 * Presses payNow and payAtPickup in a mounted component and checks what reaches a fake server and
 * what the store holds afterwards. openPage puts two burgers into the basket and accepts server
 * answers that replace the usual ones. Some of these answers are functions that change the basket
 * while the sending waits for them, which is how the tests place a change between the press and
 * the order.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { forgetVisits, openTestStore, refuse, testCatalog } from '../../../../tests/testStore'

beforeEach(forgetVisits)

const dish = { productSelectionId: 's', productId: 'burger', quantity: 2, groups: [], configurations: [] }

async function openPage(server: object) {
  const { store, calls, requests } = await openTestStore({
    tenantId: 3,
    server: { 'post /orders': { extId: 'x1', orderNumber: 'PI1' }, ...server },
  })
  store.commit('ADD_TO_CART', { productSelection: dish })
  const { useOrderSending } = await import('./useOrderSending')
  // A single route that matches every path, so the router finds a page wherever the sending leads.
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:page*', component: { render: () => null } }],
  })
  let sending!: ReturnType<typeof useOrderSending>
  // useOrderSending calls useRouter, which needs a component's setup. The comma expression keeps
  // the result for the test and returns a render function that draws nothing.
  mount({ setup: () => ((sending = useOrderSending()), () => null) }, { global: { plugins: [router] } })
  return { store, calls, requests, sending }
}

it.each([
  ['payNow', true],
  ['payNow', false],
  ['payAtPickup', true],
  ['payAtPickup', false],
] as const)('%s asks for warm food only in a shop that can heat it: %s', async (pay, offersHeatableFood) => {
  const products = testCatalog.products.map((product) => ({ ...product, heatable: true }))
  const { store, requests, sending } = await openPage({
    'get /product-catalog': { ...testCatalog, products },
  })
  // The customer's wish is the same in every row, so only offersHeatableFood can make the sent
  // value differ.
  store.commit('MUST_BE_HEATED', true)
  store.commit('CART_SET_SHOP_DATA', { id: 'a', offersHeatableFood })
  await sending[pay]()
  const sent = requests.find(({ call }) => call === 'post /orders')
  expect(JSON.parse(sent?.config.data).orderOptions.mustBeHeated).toBe(offersHeatableFood)
})

it.each(['payNow', 'payAtPickup'] as const)(
  '%s sends no order whose time is taken back while an earlier one is looked up',
  async (pay) => {
    const pickup = { pickupDate: '2027-03-20', pickupTime: '12:00' }
    // Runs as the answer to the lookup of the earlier order, so the time disappears after the
    // press but before a new order could be posted.
    const takeBack = () => {
      store.commit('CART_SET_PICKUP_DATA', { ...pickup, pickupTime: null })
      return { id: 'earlier', status: 'pending' }
    }
    const { store, calls, sending } = await openPage({ 'get /orders/earlier': takeBack })
    store.commit('CART_SET_SHOP_DATA', { id: 'a' })
    store.commit('CART_SET_PICKUP_DATA', pickup)
    // The extId is the last part of the path that the fake server answers, which ties this record
    // to the takeBack function.
    const earlier = { id: 'e', extId: 'earlier', since: Date.now() }
    store.commit('RECORD_SENT_ORDER', { ...earlier, status: 'toPay' })
    await sending[pay]()
    expect(calls()).not.toContain('post /orders')
  },
)

it.each(['payNow', 'payAtPickup'] as const)(
  '%s sends no order that has changed since the press',
  async (pay) => {
    // Changes the basket after send has taken its terms: two burgers were agreed to, three are in
    // the basket when the lookup returns.
    const addGuests = () => {
      store.commit('UPDATE_CART_QUANTITY', { id: 'burger', quantity: 3 })
      return { id: 'earlier', status: 'pending' }
    }
    const { store, calls, sending } = await openPage({ 'get /orders/earlier': addGuests })
    store.commit('CART_SET_SHOP_DATA', { id: 'a' })
    const earlier = { id: 'e', extId: 'earlier', since: Date.now() }
    store.commit('RECORD_SENT_ORDER', { ...earlier, status: 'toPay' })
    await sending[pay]()
    expect(calls()).not.toContain('post /orders')
    const { sumBeforeChange } = await import('@/screens/payment/refusals')
    // A burger costs 50, so the sum goes from 2 × 50 = 100 to 3 × 50 = 150. The former sum is kept
    // so that the difference can be shown.
    expect([sumBeforeChange.value, store.getters.sumToPay]).toEqual([100, 150])
    // The second press takes new terms, with three burgers. Setting the quantity to 3 again would
    // change nothing, so this order goes out.
    await sending[pay]()
    expect(calls()).toContain('post /orders')
  },
)

it.each(['payNow', 'payAtPickup'] as const)(
  '%s tells also on the next page that the only dish was refused',
  async (pay) => {
    const refusal = { errorCode: 'ProductIsUndefinedError', data: { productId: 'burger' } }
    const { store, sending } = await openPage({ 'post /orders': refuse(400, refusal) })
    store.commit('CART_SET_SHOP_DATA', { id: 'a' })
    await sending[pay]()
    expect(store.getters.cartProducts).toEqual([])
    // The message is dispatched without being awaited, so it may reach the store after the press
    // has ended.
    await vi.waitFor(() => expect(store.getters.globalErrorMessage).toMatch(/^Burger: /))
  },
)
