/*
 * Runs the real routes and guards against a test store and checks at which address a navigation
 * ends. `openRouter` creates the store first, then loads the router and swaps its screens for
 * empty ones; its `go` pushes addresses and returns where the router came to rest. Tests change
 * the store between navigations to bring about the next decision. Within a test the router keeps
 * its place, so each expectation starts from the page that the one before it reached.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { followedOrder, forgetVisits, openTestStore } from '../../tests/testStore'
import type { AppStore } from '@/store/types'

/**
 * Puts a native iOS app of the given version in place of the browser. It has to be called before
 * `openRouter`, so that the application already finds it while it starts.
 */
const nativeApp = (version = '2.0.0') =>
  vi.stubGlobal('Capacitor', {
    isNativePlatform: () => true,
    getPlatform: () => 'ios',
    Plugins: { App: { getInfo: async () => ({ version }) } },
  })

beforeEach(() => {
  forgetVisits()
  vi.unstubAllGlobals()
  vi.unstubAllEnvs()
  window.history.replaceState(null, '', '/')
  // The catering test tells a missing page by a refresh tag in the head; one left over from an
  // earlier test would make a valid address look missing.
  document.head.innerHTML = ''
})

const emptyScreen = { render: () => null }

/** Opens a page in a new application with the real routes and guards, but without the screens' components. */
async function openRouter(options: Parameters<typeof openTestStore>[0] = {}) {
  const opened = await openTestStore(options)
  // Imported here and not at the top of the file, so that the test's stubs and store are in place
  // before the router is asked for.
  const { loadRoutes, router } = await import('@/router')
  await loadRoutes()
  // Replaces the lazy imports in the router's own records. The guards remain, and no navigation
  // has to load a screen. Routes that a test adds later must bring an empty screen themselves.
  for (const route of router.getRoutes()) route.components = { default: emptyScreen }
  // Waits for each push before the next one begins, since a newer navigation would cancel one
  // still under way. The result is read from the router because a redirect or a refusal doesn't
  // make `push` throw.
  const go = async (...addresses: string[]) => {
    for (const address of addresses) await router.push(address)
    return router.currentRoute.value.fullPath
  }
  return { ...opened, router, go }
}

const pendingOrder = (store: AppStore) => store.commit('RECORD_SENT_ORDER', followedOrder('7'))

it('sends a customer with a pending order to it, and lets them see the membership plans from there', async () => {
  const { store, go } = await openRouter()
  expect(await go('/sign-up')).toBe('/sign-up')
  expect(await go('/pending-order')).toBe('/')
  pendingOrder(store)
  expect(await go('/sign-up')).toBe('/pending-order')
  expect(await go('/subscription-plans')).toBe('/subscription-plans')
  // The same address as in the line above, but asked for after `/user-profile`: this time it leads
  // back to the order.
  expect(await go('/user-profile', '/subscription-plans')).toBe('/pending-order')
})

it.each(['authorization=a&paymentid=p', 'paymentMethod=mobilepay'])(
  'lets a member who follows an order hand in their new card: %s',
  async (answer) => {
    const { store, go } = await openRouter()
    pendingOrder(store)
    const address = `/subscription-plans?${answer}`
    // Here the plans are entered from `/switch-payment-method` with an answer in the query, and
    // the pending order doesn't get in the way.
    expect(await go('/switch-payment-method', address)).toBe(address)
  },
)

it.each([
  ['the points of the order', ['SET_RETROACTIVE_POINTS_ASSIGNMENT_PENDING_ORDER_ID', '7'], ['/check-email']],
  ['a membership', ['SET_SUBSCRIPTION_FLOW', true], ['/check-email?flow=subscription', '/terms-conditions']],
  ['an account', undefined, ['/check-email']],
] as const)('lets who follows an order sign up for %s, and come back to it', async (_, begun, pages) => {
  const { store, go } = await openRouter()
  pendingOrder(store)
  // The last case commits nothing: an account needs no flow that was begun in the store.
  if (begun) store.commit(begun[0], begun[1])
  expect(await go(...pages, '/sign-up')).toBe('/sign-up')
  expect(await go('/pending-order')).toBe('/pending-order')
  expect(await go('/shop-selection')).toBe('/pending-order')
  expect(await go('/?code=answer')).toBe('/?code=answer')
})

it('opens the booth entry for drive-in orders only', async () => {
  const { store, go } = await openRouter()
  expect(await go('/booth-number')).toBe('/')
  store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 4 })
  expect(await go('/booth-number')).toBe('/booth-number')
})

// The address is the same in all cases, so what the store knows of the person decides: nothing
// leads home, a first name to the sign-up, an email address to the check of it.
it.each([
  [undefined, '/'],
  [{ firstName: 'Ane' }, '/sign-up'],
  [{ email: 'ane@example.com' }, '/check-email?flow=subscription'],
])('leads a failed start of a membership on: %j to %s', async (person, expected) => {
  const { store, go } = await openRouter()
  if (person) store.commit('PERSON_DATA_SET', person)
  expect(await go('/initialize-subscription?error=1')).toBe(expected)
})

it('asks a new app for its country, an old one to update, and stops nobody when it cannot tell', async () => {
  // Compared as text, 1.9.0 would come after 1.10.0 and pass as new enough. Only a comparison
  // number by number, 9 against 10, finds it obsolete.
  nativeApp('1.9.0')
  const toggles = { enableCountryLanguageSelection: true }
  const settings = { minimumMobileVersion: { ios: '1.10.0' } }
  // Both reasons to stop apply here, so this also shows that the update goes before the choice of
  // a country.
  expect(await (await openRouter({ toggles, settings })).go('/sign-up')).toBe('/obsolete-version')
  expect(await (await openRouter({ toggles })).go('/sign-up')).toBe('/country-language-selection')

  // Rules out the question for the country, so that only the version could still stop this
  // customer.
  localStorage.setItem('hasAppDownloaded', '1')
  const monitoring = vi
    .fn()
    .mockResolvedValueOnce({ tenantSettings: settings })
    .mockRejectedValue(new Error('offline'))
  // The server names the minimum version once and fails from the second request on; the old app is
  // let through all the same.
  const { go } = await openRouter({ toggles, server: { 'get /monitoring': monitoring } })
  expect(await go('/sign-up')).toBe('/sign-up')
})

it('keeps staff pages for staff and remembers where they wanted to go', async () => {
  const { store, router, go } = await openRouter()
  // The names are the ones listed in `adminPrivateRoutes` and `adminPublicRoutes`.
  router.addRoute({ path: '/admin/orders', name: 'adminOrders', component: emptyScreen })
  router.addRoute({ path: '/admin/login', name: 'adminLogin', component: emptyScreen })
  expect(await go('/admin/orders?day=1')).toBe('/admin/login')
  expect(store.getters.redirectUrl).toBe('/admin/orders?day=1')
  expect(sessionStorage.getItem('routesFlow')).toBe('admin')
  store.commit('ADMIN_SET_JWT_TOKEN', 'token')
  expect(await go('/admin/orders')).toBe('/admin/orders')
  expect(await go('/admin/login')).toBe('/admin')
})

/**
 * One category for each way through `checkCategory`: a path of its own, a path that is encoded in
 * the address, no path at all, and a custom route.
 */
const categories = [
  { extId: 12, name: 'Buffet', aliasPath: 'buffet', elements: [] },
  { extId: 13, name: 'Café', aliasPath: 'café', elements: [] },
  { extId: 14, name: 'Drinks', elements: [] },
  { extId: 15, name: 'Old', customRoutes: '/shops', elements: [] },
]

// An id is replaced by the category's path with the query kept; without an id, the last segment
// alone is compared, so `/menu/buffet` finds `buffet`. The unknown id 99 stays where it is,
// because `checkCategory` reports a missing page only for addresses without an id.
it.each([
  ['/category/12?section=cakes', '/buffet/?section=cakes', false],
  ['/buffet/', '/buffet/', false],
  ['/menu/buffet?section=2', '/menu/buffet?section=2', false],
  ['/caf%C3%A9', '/caf%C3%A9', false],
  ['/category/14', '/category/14', false],
  ['/category/15', '/shops', false],
  ['/category/99', '/category/99', false],
  ['/nowhere', '/nowhere', true],
])('leads the catering address %s to %s', async (address, expected, isMissing) => {
  const catalog = { products: [{ id: 'bun', name: 'Bun', price: 5 }], categories, departments: [] }
  const { go } = await openRouter({ tenantId: 2, server: { 'get /product-catalog': catalog } })
  expect(await go(address)).toBe(expected)
  expect(document.querySelector('meta[http-equiv=refresh]') !== null).toBe(isMissing)
})

it.each([
  ['/checkout', '/checkout', '/checkout-admin'],
  ['/checkout/step/1', '/checkout/step/1', '/checkout-admin'],
  ['/checkout/information', '/checkout/information', '/checkout-admin'],
  ['/checkout-admin', '/checkout', '/checkout-admin'],
])(
  'opens for %s the checkout of the order at hand: %s, or %s while staff change one',
  async (address, own, staff) => {
    const { store, go } = await openRouter({ tenantId: 2 })
    expect(await go(address)).toBe(own)
    store.commit('ENABLE_ORDER_EDIT_MODE', {
      order: { extId: 'x1', productSelections: [] },
      shop: { id: 'a' },
    } as never)
    // The detour by `/` is needed: the router drops a push to the address it already shows, and
    // the guards wouldn't run again.
    expect(await go('/', address)).toBe(staff)
  },
)

it('leads a customer who taps every two seconds to the basket, though the pickup rules are silent', async () => {
  // This request never settles, so the navigation can only finish if the guards stop waiting for
  // it.
  const { router } = await openRouter({
    server: { 'get /pickup-date-time-rules': () => new Promise(() => {}) },
  })
  vi.useFakeTimers()
  // Three taps make 6000 ms in all, but only 2000 ms pass after the last one. A time limit that
  // began anew with each tap might not have run out by then.
  for (let tap = 0; tap < 3; tap += 1) {
    void router.push('/checkout')
    await vi.advanceTimersByTimeAsync(2000)
  }
  vi.useRealTimers()
  expect(router.currentRoute.value.path).toBe('/checkout')
})

it.each([
  ['leads the first customer of a kiosk on when its shop comes late', true, '/delivery-method'],
  ['offers them no other shop when it does not come, and says so', false, '/'],
])('%s', async (_, comes, expected) => {
  // Stubbed before `openRouter`, so that the application starts as a kiosk; `beforeEach` removes
  // the values again.
  vi.stubGlobal('CHANNEL_ALIAS', 'kiosk')
  vi.stubGlobal('SHOP_NUMBER', '10001')
  const { store, router, go } = await openRouter()
  // Reloaded on the list of shops: the application selects the shop once it has a page.
  expect(await go('/shop-selection')).toBe('/')
  vi.useFakeTimers()
  // They tap again while nothing happens, which must not begin the wait anew.
  for (let tap = 0; tap < 4; tap += 1) {
    void router.push('/shop-selection')
    await vi.advanceTimersByTimeAsync(4000)
    // The shop arrives after three waits of 4000 ms, that is after 12,000 ms, and one more tap
    // follows. Without it, the full 16,000 ms pass.
    if (tap === 2 && comes) store.commit('SET_GLOBAL_SELECTED_SHOP', { id: 'a-b-c-d-1', shopName: 'Own' })
  }
  vi.useRealTimers()
  // The pushes weren't awaited, so the last navigation may still be finishing.
  await vi.waitFor(() => expect(router.currentRoute.value.path).toBe(expected))
  expect(store.getters.globalInfoDialog).toBe(comes ? null : 'common.kioskNotReady')
})

it('asks for a table only when there are dishes and a shop', async () => {
  const { store, go } = await openRouter()
  expect(await go('/table-serving')).toBe('/checkout')
  store.commit('ADD_TO_CART', {
    productSelection: { productId: 'burger', productSelectionId: 'a', groups: [], configurations: [] },
  })
  // A dish without a shop gets the same answer as the empty basket.
  expect(await go('/table-serving')).toBe('/checkout')
  await store.dispatch('setGlobalSelectedShop', { id: 'a-b-c-d-open', shopName: 'Open' })
  expect(await go('/table-serving')).toBe('/table-serving')
})

it('starts the monitoring agent also when no first screen comes', async () => {
  vi.stubEnv('VITE_MONITORING_HOST', 'monitoring.example')
  const startMonitoring = vi.fn()
  // `doMock` isn't hoisted and affects later imports only, so it has to come before `openRouter`.
  vi.doMock('./monitoring', () => ({ startMonitoring }))
  const { router } = await openRouter()
  // Looks for this test's router among the calls, because the window is shared and a router from
  // an earlier test might react to the event too.
  const isStarted = () => startMonitoring.mock.calls.some(([, watched]) => watched === router)
  // Lets imports under way finish first, so that a start which was merely late can't pass for
  // none.
  await vi.dynamicImportSettled()
  expect(isStarted()).toBe(false)
  window.dispatchEvent(new Event('unhandledrejection'))
  await vi.waitUntil(isStarted, 10_000)
})

it('asks for the shop first where the brand wants it so, and remembers the page', async () => {
  const { store, go } = await openRouter({ tenantId: 5 })
  expect(await go('/checkout?a=1')).toBe('/shop-selection')
  expect(store.getters.shopRedirectUrl).toBe('/checkout?a=1')
})

it('asks for no shop on the pages of an order that was sent, nor of staff', async () => {
  const { store, go } = await openRouter({ tenantId: 5 })
  const links = ['/payment/accept?paymentid=1', '/order-messages/x1', '/invoices/x1', '/catalogPagePreview']
  for (const address of links) expect(await go(address)).toBe(address)
  store.commit('ADMIN_SET_JWT_TOKEN', 'token')
  // With the staff token, the same brand opens a catalog page although no shop was chosen.
  expect(await go('/category/14')).toBe('/category/14')
})
