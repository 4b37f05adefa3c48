/*
 * Mounts the real front page with a test store, a router in memory and prepared server answers,
 * and checks what customers see and where a click leads them. Each test goes through
 * `openFrontPage`, whose options set the feature toggles, the state saved by an earlier visit and
 * the replies of the server. Some replies are held back on purpose, to look at the page while it
 * waits. What arrives later is polled for or flushed before it is checked.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createVuetify } from 'vuetify'
import { forgetVisits, openTestStore, testCatalog } from '../../../tests/testStore'

beforeEach(forgetVisits)

/**
 * The marketing cards are stubbed by default. Tests that read or click a card pass an empty list
 * to get the real ones. `address` may carry a query, as a link would.
 */
async function openFrontPage(
  options?: Parameters<typeof openTestStore>[0],
  stubs = ['MarketingCards'],
  address = '/',
) {
  const { store, orderDomain } = await openTestStore(options)
  const Welcome = (await import('./RestaurantWelcome.vue')).default
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', component: Welcome },
      { path: '/:other', component: {} },
    ],
  })
  // Awaited before mounting, so that the page finds the route and its query from the start.
  await router.push(address)
  const page = mount(Welcome, { global: { plugins: [router, createVuetify()], stubs } })
  await flushPromises()
  return { store, orderDomain, router, page }
}

// The account is loaded once with the page named and once with no payload. Neither may take away
// the card that is already there.
it.each([{ page: 'Home' }, undefined])('keeps its card when the account is loaded with %o', async (asked) => {
  const server = { 'get target-groups': [{ id: 'front', expressions: ['return home'] }] }
  const { store } = await openFrontPage({ toggles: { marketingCards: true }, server })
  await expect.poll(() => store.getters.marketingCard?.id).toBe('front')
  await store.dispatch('GATHER_USER_DATA', asked)
  await flushPromises()
  expect(store.getters.marketingCard?.id).toBe('front')
})

// In both cases an object comes where a list belongs, once from the server and once from saved
// state. The getter must then give null, and ordering must still be possible.
it.each([
  ['served now', { server: { 'get target-groups': { message: 'Maintenance' } } }],
  ['stored on an earlier visit', { saved: { cart: { persistedData: { targetGroupData: {} } } } }],
])('opens without a card when its groups are no list: %s', async (_name, options) => {
  const { store, page } = await openFrontPage({ toggles: { marketingCards: true }, ...options })
  await store.dispatch('GATHER_TARGET_GROUP_DATA')
  await flushPromises()
  expect(store.getters.targetGroupData).toBeNull()
  expect(page.find('[data-testid=order]').exists()).toBe(true)
})

it('shows that a tapped message is on its way, until nothing comes of it', async () => {
  let answer = () => {}
  // The promise runs its function at once, so `answer` is replaced before anyone can call it. The
  // shops then stay pending until the test calls it.
  const shops = new Promise((resolve) => (answer = () => resolve([])))
  const { store, router, page } = await openFrontPage({ server: { 'get /shops': () => shops } })
  const { openMessage } = await import('./push/messages')
  const offer = { shopId: 'closed', deliveryChoice: 3, productId: 'burger', voucherCode: 'CODE' }
  const tap = { notification: { id: '1', data: { postOrderDiscount: JSON.stringify(offer) } } }
  // Lists which of the two parts are on the page, so one comparison checks both that the one is
  // there and that the other is gone.
  const shown = () => ['.passing', '[data-testid=order]'].filter((part) => page.find(part).exists())

  // Not awaited yet: it can't finish before the shops have been answered, and awaiting it here
  // would hang the test.
  const opened = openMessage(tap, store, router)
  await flushPromises()
  expect(shown()).toEqual(['.passing'])
  // The list of shops is empty, so there is no shop for the offer and the message opens nothing.
  // The button to order has to come back.
  answer()
  await opened
  await flushPromises()
  expect(shown()).toEqual(['[data-testid=order]'])
})

// The subscription request is never answered, so the page is checked while the account is still
// loading.
it('calls nothing busy while a member’s account is slow, since they can order', async () => {
  const { page } = await openFrontPage({
    toggles: { enableSubscription: true },
    saved: { applicationUser: { persistedData: { userIdpToken: 'token' } } },
    server: { 'get /subscriptions/exists': () => new Promise(() => {}) },
  })
  expect(page.find('[data-testid=order]').exists()).toBe(true)
  expect(page.find('[aria-busy=true]').exists()).toBe(false)
})

it.each([
  ['an empty basket', [], '/shop-selection'],
  ['a filled basket', [{ productId: 'burger', quantity: 1 }], '/checkout'],
])('leads on with %s', async (_name, productSelections, path) => {
  const saved = { cart: { persistedData: { newCartData: { productSelections } } } }
  const { router, page } = await openFrontPage({ toggles: { enableProtectOrderingFlow: true }, saved })
  await page.find('[data-testid=order]').trigger('click')
  await expect.poll(() => router.currentRoute.value.path).toBe(path)
})

// The restaurant comes with an answer that may be late. If the customer has left the page by then,
// the restaurant they had chosen must stay.
it.each([
  ['who waits for it', false, 'a-b-c-d-hidden'],
  ['but not who has gone on with their order elsewhere', true, 'a-b-c-d-own'],
])('leads to the hidden restaurant of a link, %s', async (_name, isLeft, expected) => {
  let answer = () => {}
  const hidden = { id: 'a-b-c-d-hidden', shopOptions: { isSecretRestaurant: true } }
  const shops = new Promise((resolve) => (answer = () => resolve([hidden])))
  const { store, page } = await openFrontPage(
    {
      server: { 'get /shops': () => shops },
      saved: { shop: { persistedData: { globalSelectedShop: { id: 'a-b-c-d-own' } } } },
    },
    undefined,
    `/?secretShopId=${hidden.id}`,
  )
  // Has to come before the answer, since the case is about leaving while the request is under way.
  if (isLeft) page.unmount()
  answer()
  await shops
  await flushPromises()
  expect(store.getters.globalSelectedShop?.id).toBe(expected)
})

const card = { template: 'Burger', productId: 'burger' }
const promotion = {
  'get target-groups': [{ id: 'front', expressions: ['return home'], options: { grid: [{ rows: [card] }] } }],
}

// No restaurant is saved here, so the dish can't be sold yet. Its id travels in the query instead.
it('leads a customer without a restaurant to the list of them, and names the promoted dish there', async () => {
  const { page, router } = await openFrontPage({ toggles: { marketingCards: true }, server: promotion }, [])
  await expect.poll(() => page.text()).toContain('Burger')
  await page.find('.cell').trigger('click')
  await expect.poll(() => router.currentRoute.value.fullPath).toBe('/shop-selection?productId=burger')
})

// The order domain is held back with `hasOrderDomain`, so that the test can open the catalog first
// and load the rest afterwards.
it('sells the promoted dish to a customer who returns, also when the catalog comes before its rules', async () => {
  const server = {
    ...promotion,
    'get /product-catalog': {
      ...testCatalog,
      categories: [
        {
          objType: 'Category',
          isActive: true,
          isSpecificForShops: ['shop'],
          elements: [{ objType: 'ProductCatalogList', props: { products: ['burger'] } }],
        },
      ],
    },
  }
  // The same id as in `isSpecificForShops` above, so the category with the burger belongs to the
  // customer's restaurant.
  const saved = { shop: { persistedData: { globalSelectedShop: { id: 'shop' } } } }
  const options = { toggles: { marketingCards: true }, server, saved, hasOrderDomain: false }
  const { store, orderDomain, page } = await openFrontPage(options, [])
  await orderDomain.openCatalog()
  await expect.poll(() => page.text()).toContain('Burger')
  await orderDomain.loadOrderDomain()
  await flushPromises()
  // Clicked only after the order domain has loaded. The card itself was already visible before
  // that.
  await page.find('.cell').trigger('click')
  await expect.poll(() => store.getters.selections.map(({ productId }) => productId)).toEqual(['burger'])
})
