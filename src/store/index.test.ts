/*
 * Starts the store against a simulated server and checks what it holds afterwards. Each test
 * passes `openTestStore` a record of answers keyed by method and path, such as 'get /price-rules',
 * and can also give a tenant or an entry of saved state. An answer may be a function, which lets a
 * test change the server's behaviour between two requests. Address, storage entries and stubbed
 * globals are shared by the tests, so they are put back around each one, and the order within a
 * test matters: whatever the start reads has to be there before the store opens.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { followedOrder, forgetVisits, openTestStore, refuse, testCatalog } from '../../tests/testStore'

beforeEach(forgetVisits)
// The start reads the address to tell staff from customers and to clear choices, so a path left
// behind would change the next test.
afterEach(() => {
  vi.unstubAllGlobals()
  window.history.replaceState(null, '', '/')
})

const shop = { id: '1-2-3-4-5', shopName: 'City' }

describe('the start', () => {
  it('reads everything once more when one request fails, then without the cached route', async () => {
    localStorage.setItem('useApiCdnCaching', 'true')
    // The counter is compared before it goes down: the first request sees 1 and is refused, the
    // second sees 0 and gets the rule.
    let refusals = 1
    const { store, requests } = await openTestStore({
      server: { 'get /price-rules': () => (refusals-- > 0 ? refuse(500) : { data: [{ id: 'rule' }] }) },
    })
    expect(store.getters.priceRules).toEqual([{ id: 'rule' }])
    const bases = requests
      .filter(({ call }) => call === 'get /monitoring')
      .map(({ config }) => config.baseURL)
    // Two different base URLs prove that the second round took another route. A plain repeat of
    // the first route would leave one entry in the set.
    expect(new Set(bases).size).toBe(2)
  })

  // Both wrong answers arrive as successful responses, a text and a list where a record is
  // expected, so the start has to look at the content and not only at the status.
  it.each([
    ['get /monitoring', 'Welcome to the hotel network'],
    ['get /feature-toggles', []],
  ])('reads everything once more when %s answers what is no data', async (call, wrong) => {
    const right = call === 'get /monitoring' ? { imageCDNRoot: 'https://pictures.test' } : {}
    let isWrong = true
    const { calls } = await openTestStore({
      server: {
        [call]: () => {
          const answer = isWrong ? wrong : right
          isWrong = false
          return answer
        },
      },
    })
    // Exactly two requests: the round with the wrong answer and one repeat.
    expect(calls().filter((made) => made === call)).toHaveLength(2)
  })

  it.each(['get /global-versions', 'get /landingpagedata'])(
    'waits for no versions, and knows the active one as soon as they are there (%s)',
    async (call) => {
      const isCombined = call === 'get /landingpagedata'
      if (isCombined) localStorage.setItem('useLandingpageEndpoint', 'true')
      // The promise runs its function at once, so `arrive` is already the real resolver when the
      // store opens. The test then decides when the late answer comes.
      let arrive = (_answer: unknown) => {}
      const late = new Promise((resolve) => (arrive = resolve))
      const first = { monitoring: {}, featureToggles: {}, priceRules: { data: [] }, shops: [] }
      // Requests whose base URL contains 'v2' stay open, while the others are answered
      // immediately.
      const answer = ({ baseURL }: { baseURL?: string }) => (baseURL?.includes('v2') ? late : first)
      const { store } = await openTestStore({ server: { [call]: answer } })
      // The store has opened although the late answer is still pending. Until it arrives, version
      // 1 counts as active.
      expect(store.getters.activeVersion).toBe(1)
      const globalVersions = { data: [{ id: 1 }, { id: 7, isActive: true }] }
      // The combined route wraps the versions in a record with other data, while the separate
      // route answers with the list's own record.
      arrive(isCombined ? { globalVersions } : globalVersions)
      await vi.waitFor(() => expect(store.getters.activeVersion).toBe(7))
    },
  )

  it.each([refuse(504), { data: 'none' }, '<!doctype html>'])(
    'does without lists that are answered by %j',
    async (answer) => {
      const { store, calls } = await openTestStore({
        server: { 'get /global-versions': answer, 'get /upsale-rules': answer },
      })
      await vi.waitFor(() => expect(calls()).toContain('get /upsale-rules'))
      expect([store.getters.activeVersion, store.getters.upsellRulesData]).toEqual([1, []])
      // A single request for monitoring shows that a missing list doesn't cause a second round,
      // unlike the refused price rules above.
      expect(calls().filter((made) => made === 'get /monitoring')).toHaveLength(1)
    },
  )

  it('can be tried again after it has failed', async () => {
    let isDown = true
    // The flag is read at each request, so the same server recovers as soon as `isDown` changes.
    const server = { 'get /price-rules': () => (isDown ? refuse(500) : { data: [] }) }
    await expect(openTestStore({ server })).rejects.toThrow()
    isDown = false
    const { getStore } = await import('./index')
    // Both calls are made before the start has finished, so they must share it instead of building
    // two stores.
    const [first, second] = await Promise.all([getStore(), getStore()])
    expect(first).toBe(second)
  })

  it.each([
    [
      'takes shops and holidays from the landing page',
      false,
      [shop],
      [{ date: '2030-01-01', name: 'New year' }],
    ],
    ['starts without them when the landing page fails', true, [], []],
  ])('%s', async (_name, isDown, shops, holidays) => {
    localStorage.setItem('useLandingpageEndpoint', 'true')
    // The landing page is asked for in two parts: this one brings the shops, and the one under
    // 'v2' brings the holidays.
    const landing = { monitoring: {}, featureToggles: {}, priceRules: { data: [] }, shops: [shop] }
    const second = { holidays: [{ date: '2030-01-01', name: 'New year' }] }
    const { store } = await openTestStore({
      tenantId: 2,
      server: {
        'get /landingpagedata': ({ baseURL }: { baseURL?: string }) =>
          isDown ? refuse(500) : baseURL?.includes('v2') ? second : landing,
      },
    })
    expect([store.getters.cachedShops, store.getters.ulvaneHolidays]).toEqual([shops, holidays])
  })

  it('does without a storage that the browser refuses', async () => {
    const refused = () => {
      throw new DOMException('refused', 'SecurityError')
    }
    const storage = { getItem: refused, setItem: refused, removeItem: refused, clear: refused }
    // This first store opens while storage still works. The one under test is created below, after
    // the stubs are in place.
    await openTestStore()
    vi.stubGlobal('localStorage', storage)
    vi.stubGlobal('sessionStorage', storage)
    // Without fresh modules, `getStore` would find the store that is already open and never meet
    // the refusing storage.
    vi.resetModules()
    const { getStore } = await import('./index')
    const store = await getStore()
    store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
    expect(store.getters.globalSelectedShop).toEqual(shop)
  })

  // Either reason is enough for the staff's texts: an admin path, or a customer's page while an
  // order is being changed.
  it.each([
    ['/admin/orders', false, true],
    ['/product/burger', true, true],
    ['/product/burger', false, false],
  ])(
    'loads the staff’s texts at %s, if an order is being changed: %s',
    async (path, orderEditMode, expected) => {
      // Path and tab state are set before the store opens, because `createStore` reads both only
      // once, at its end.
      window.history.replaceState(null, '', path)
      sessionStorage.setItem('tabState', JSON.stringify({ cart: { persistedData: { orderEditMode } } }))
      const { store } = await openTestStore()
      const { bootstrapLanguageForSure } = await import('@/i18n/loader')
      expect(bootstrapLanguageForSure).toHaveBeenCalledWith(store, expected, false)
    },
  )

  it('hands the same store out again, with the choices undone that the page is about to ask for', async () => {
    const { store, open } = await openTestStore()
    const choose = () => {
      store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
      store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 2 })
    }
    const left = []
    for (const path of ['/shop-selection', '/delivery-method', '/checkout']) {
      // The choices are made anew in each round, since the round before may have cleared them.
      choose()
      window.history.replaceState(null, '', path)
      expect(await open()).toBe(store)
      left.push([Boolean(store.getters.globalSelectedShop), store.getters.tenantSpecificData?.deliveryChoice])
    }
    // Choosing the shop clears both choices, choosing the delivery method clears only that one,
    // and the checkout keeps both.
    expect(left).toEqual([
      [false, undefined],
      [true, undefined],
      [true, 2],
    ])
  })
})

describe('the state of an earlier visit', () => {
  const burger = {
    productSelectionId: 's1',
    productId: 'burger',
    quantity: 2,
    configurations: [],
    groups: [],
  }

  it('comes back, with initial values for what the entry lacks', async () => {
    const { store } = await openTestStore({
      saved: {
        // Earlier versions stored the index of the step instead of its name.
        cart: { persistedData: { newCartData: { productSelections: [burger], checkoutStep: 3 } } },
        shop: { persistedData: { globalSelectedShop: shop } },
        applicationUser: { persistedData: { userIdpToken: 'token' } },
        localization: { persistedData: { lastLocaleUsed: 'en' } },
        orderControlPanel: { orderControlPanel: { refundPassword: 'secret', orderSearch: 'A1' } },
      },
    })
    const { getters } = store
    expect([getters.cartProducts, getters.currentStepName]).toEqual([[burger], 'stepCheckoutInit'])
    expect([getters.globalSelectedShop?.id, getters.lastLocale]).toEqual([shop.id, 'en'])
    // Nothing but the token was saved, so being logged in follows from the token alone.
    expect([getters.applicationUserLoggedIn, getters.customerFetchingSuccess]).toEqual([true, true])
    // The saved entry contains a refund password on purpose. Its path isn't among the persisted
    // ones, so it is ignored while the search beside it comes back.
    expect([getters.orderControlPanelSearch, getters.orderControlPanelRefundPassword]).toEqual(['A1', ''])
    expect(getters.getPickupDate).toBeNull()
  })

  it.each([
    ['no JSON', '{"cart":'],
    ['another kind of value', '[1]'],
    ['a module that is no record', { cart: 5, shop: null }],
    [
      'lists and records that are none',
      { cart: { persistedData: { newCartData: null, editModeData: 'x' } } },
    ],
    [
      'items that name no product',
      {
        cart: {
          persistedData: {
            newCartData: {
              cartOrderTags: 'Delivery',
              productSelections: [null, 1, {}, { productId: 'burger' }],
            },
          },
        },
      },
    ],
  ])('never stops the start: %s', async (_name, saved) => {
    const { store } = await openTestStore({ saved })
    store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
    const { cartProducts, cartProductsCount, totalPrice, orderLines } = store.getters
    // Whether the one named product is kept is left open, because `every` also holds for an empty
    // basket. Entries without a product must be gone.
    expect(cartProducts.every(({ productId }) => productId === 'burger')).toBe(true)
    // An item without a quantity must not turn the sums into NaN.
    expect([cartProductsCount, totalPrice, orderLines.length].every(Number.isFinite)).toBe(true)
    store.commit('ADD_TO_CART', { productSelection: burger })
    expect(store.getters.cartProducts.at(-1)?.productId).toBe('burger')
  })

  // The columns are the stored time of the last removal, the time the server asks for, and whether
  // the state goes. For example, 1000 is before 2000, so it goes, but 3000 is after it, so it
  // stays.
  it.each([
    ['the first start', null, undefined, true],
    ['a newer request of the server', '1000', 2000, true],
    ['a request that has been met', '3000', 2000, false],
    ['a request that is no number', '1000', 'soon', false],
  ])('is removed only when due: %s', async (_name, lastRemoval, requestedAt, isRemoved) => {
    await openTestStore()
    const { createStore, stopPersistence } = await import('./index')
    // The store just opened must stop writing, or it could overwrite the entry prepared below.
    stopPersistence()
    localStorage.clear()
    localStorage.setItem(
      'persistedState',
      JSON.stringify({ shop: { persistedData: { globalSelectedShop: shop } } }),
    )
    if (lastRemoval) localStorage.setItem('lastLocalStorageRemoval', lastRemoval)
    // `createStore` is called directly, because `getStore` would hand out the store that is
    // already open.
    const store = await createStore({
      enrichedProductCatalogData: testCatalog,
      serverData: { tenantSettings: { removeLocalStorageDataAfterTimestamp: requestedAt as number } },
      featureToggles: {},
      priceRules: [],
    })
    expect(store.getters.globalSelectedShop === null).toBe(isRemoved)
    // A removal stores the current time, which is far above 3000. Without one, the old value
    // stays, and the highest in the table is 3000 itself.
    expect(Number(localStorage.getItem('lastLocalStorageRemoval')) > 3000).toBe(isRemoved)
  })
})

it('keeps a copy of the identity token in the burger chain, and gives other tenants none of its getters', async () => {
  const burgers = (await openTestStore({ tenantId: 86 })).store
  burgers.commit('SET_USER_IDP_TOKEN', 'token')
  expect([burgers.getters.applicationUserIdpToken, burgers.getters.userIdpToken]).toEqual(['token', 'token'])
  burgers.commit('REMOVE_USER_IDP_TOKEN')
  expect([burgers.getters.applicationUserIdpToken, burgers.getters.userIdpToken]).toEqual([null, null])

  const catering = (await openTestStore({ tenantId: 3 })).store
  // An order is recorded first, so that undefined can only mean that this tenant lacks the getter.
  // An existing getter without an order gives null, as for the tenant below.
  catering.commit('RECORD_SENT_ORDER', followedOrder('1'))
  expect([catering.getters.pendingOrder, catering.getters.userIdpToken]).toEqual([undefined, undefined])

  const demo = (await openTestStore({ tenantId: 1 })).store
  expect([demo.getters.pendingOrder, demo.getters.userIdpToken]).toEqual([null, undefined])
})
