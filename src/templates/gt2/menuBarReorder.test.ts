/*
 * Tests "order again" in the menu bar while an answer from the server is still on its way.
 * orderAgain opens a real store against a fake server, presses the button and hands back control
 * as soon as the slow call has been made. Each test then lets the customer do something, calls end
 * to release the answer, and compares shop, page and basket. The last order may replace the
 * current one only if the customer has kept waiting.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter, type Router } from 'vue-router'
import type { AppStore } from '@/store/types'
import { forgetVisits, openTestStore, testCatalog } from '../../../tests/testStore'

beforeEach(() => {
  forgetVisits()
  window.CHANNEL_ALIAS = 'mobileBrowser'
})

/**
 * The customer starts at `own`, the last order was made at `former`, and `third` is neither, so
 * the selected shop shows who won.
 */
const [own, former, third] = ['a-b-c-d-1', 'a-b-c-d-2', 'a-b-c-d-3'].map((id) => ({
  id,
  shopName: id,
  enabled: true,
}))
const dish = (productId: string) => ({
  productId,
  productSelectionId: productId,
  quantity: 1,
  groups: [],
  configurations: [],
})
const lastOrder = {
  id: 'o1',
  shopId: former!.id,
  orderOptions: { deliveryChoice: 2 },
  productSelections: [dish('burger')],
}
const texts = { shopComponents: { gt2: { menuBar: { reorder: 'Bestil igen' } } } }
/**
 * Only the middle part of the token is filled, with the encoded payload; the parts around the two
 * dots stay empty.
 */
const token = `.${btoa(JSON.stringify({ sub: 'bo' }))}.`

/**
 * Set when the router begins to load /shop-selection. Until it is called with a component, that
 * navigation stays unfinished.
 */
let openLatePage: (page: object) => void

/**
 * The menu bar on the front page, after "order again" was pressed there. The answer to `slowCall` doesn't come yet.
 * `onTheWay`: the next page had been chosen before, and is still being loaded.
 */
async function orderAgain(slowCall: string, onTheWay = false) {
  // Empty during the setup, so that calls made then are answered without delay. The promise added
  // just before the press holds back only later calls.
  const waits: Promise<void>[] = []
  const isAsked = vi.fn()
  const answers: Record<string, unknown> = {
    'get /shops': [own, former, third],
    'get /orders/last-order': lastOrder,
    'get /intusr/productCatalog/v-current': { productCatalog: testCatalog },
  }
  // Notes that it was asked before it waits, which lets the test act while the answer is
  // outstanding.
  const slow = async () => {
    isAsked()
    await Promise.all(waits)
    return answers[slowCall]
  }
  const { store } = await openTestStore({
    toggles: { enableReorderFeature: true, useNewProductCatalog: true },
    saved: { applicationUser: { persistedData: { userIdpToken: token } } },
    server: { ...answers, [slowCall]: slow },
  })
  await store.dispatch('setGlobalSelectedShop', own!)
  // These modules are loaded only after the test store has been opened and the shop chosen, unlike
  // the imports at the top.
  const [{ watchNextPage }, { setRouterInstance }, { routeNames }, { translator }, { default: MenuBar }] =
    await Promise.all([
      import('@/router/whereabouts'),
      import('@/router/routerInstance'),
      import('@/router/routeNames'),
      import('@/i18n'),
      import('./MenuBar-gt2.vue'),
    ])
  translator.setMessages('da', texts)
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', component: {} },
      { path: '/checkout', name: routeNames.checkoutCart, component: {} },
      {
        path: '/shop-selection',
        component: () => new Promise<object>((resolve) => (openLatePage = resolve)),
      },
    ],
  })
  watchNextPage(router)
  setRouterInstance(router)
  await router.push('/')
  const bar = mount(MenuBar, { global: { plugins: [router] } })
  // Not awaited, because this navigation can't end before openLatePage is called.
  if (onTheWay) void router.push('/shop-selection')
  await flushPromises()
  let arrive!: () => void
  waits.push(new Promise((resolve) => (arrive = resolve)))
  // Forgets the calls made while the bar was mounted, so that the wait below sees only the one
  // caused by the press.
  isAsked.mockClear()
  await bar
    .findAll('button')
    .find((button) => button.text() === 'Bestil igen')!
    .trigger('click')
  await vi.waitFor(() => expect(isAsked).toHaveBeenCalled())
  // Releases the answer, waits until the bar is no longer busy and then lets remaining promises
  // settle, so that the checks see the final state.
  const end = async () => {
    arrive()
    await vi.waitFor(() => expect(bar.find('.is-busy').exists()).toBe(false))
    await flushPromises()
  }
  return { store, router, end }
}

type During = (store: AppStore, router: Router) => unknown
const nothing: During = () => undefined
const chooseAnother: During = (store) => store.dispatch('setGlobalSelectedShop', third!)
const addFries: During = (store) => store.commit('ADD_TO_CART', { productSelection: dish('fries') })
const signOut: During = (store) => store.dispatch('SIGN_OUT')
/**
 * The push is not awaited, since its page never finishes loading here. The path therefore still
 * reads '/' at the end, as the table expects.
 */
const leave: During = (_, router) => void router.push('/shop-selection')
/**
 * Ends on the page where it began, so comparing paths alone would not reveal that the customer had
 * left.
 */
const lookElsewhere: During = (_, router) => router.push('/checkout').then(() => router.push('/'))

it.each([
  ['who waits for it', nothing, [former!.id, '/checkout', 'burger']],
  ['who has begun another one elsewhere', chooseAnother, [third!.id, '/']],
  ['who has put something into the basket', addFries, [own!.id, '/', 'fries']],
  ['who has signed out', signOut, [own!.id, '/']],
  ['who is on the way to the restaurants', leave, [own!.id, '/']],
  ['who has been on another page since', lookElsewhere, [own!.id, '/']],
])('brings the last order back to a customer only while they wait: %s', async (_, during, expected) => {
  // Each customer is tried twice: with the last order held back, and with the catalog held back.
  for (const slowCall of ['get /orders/last-order', 'get /intusr/productCatalog/v-current']) {
    const { store, router, end } = await orderAgain(slowCall)
    // Until everything has arrived, the customer's own order stays.
    expect(store.getters.globalSelectedShop?.id).toBe(own!.id)
    // This happens between the press and the answer, the time in which the customer can change
    // their mind.
    await during(store, router)
    await end()
    const { globalSelectedShop, selections, globalInfoDialog } = store.getters
    const dishes = selections.map(({ productId }) => productId)
    // The dishes follow shop and path in one flat list, so an empty basket leaves just two
    // entries. For the customer who waits it reads former's id, '/checkout' and 'burger'.
    expect([globalSelectedShop?.id, router.currentRoute.value.path, ...dishes]).toEqual(expected)
    expect(globalInfoDialog).toBeNull()
  }
})

it('brings it back also to a customer who pressed while the next page was being loaded', async () => {
  const { store, router, end } = await orderAgain('get /orders/last-order', true)
  // The page chosen before the press arrives first. This change of route must not count as
  // leaving, so the order still comes back and leads on to the checkout.
  openLatePage({})
  await vi.waitFor(() => expect(router.currentRoute.value.path).toBe('/shop-selection'))
  await end()
  expect(store.getters.globalSelectedShop?.id).toBe(former!.id)
  expect(router.currentRoute.value.path).toBe('/checkout')
})
