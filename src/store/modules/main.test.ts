/*
 * Checks the store's error messages, its product catalog and its cached server data. Each test
 * opens a store with scripted server answers and reads getters after commits or dispatches. The
 * catalog tests often compare with toBe, since getting the same object back shows that the catalog
 * came from the cache and wasn't built again. Where timing matters, a test holds back an answer or
 * moves the clock itself.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse, testCatalog } from '../../../tests/testStore'
import type { AppStore } from '../types'

beforeEach(forgetVisits)

const shop = { id: '1-2-3-4-5', shopName: 'City' }

describe('an error for the customer', () => {
  // Each row has a name, the error, the expected general message and the expected custom message.
  // The unknown code is called constructor because every plain object inherits a property of that
  // name, which a careless lookup would find.
  it.each([
    ['a known code', { errorCode: 'OrderEmptyError' }, 'Ordren må ikke være tom', null],
    [
      'the first message of each refused field',
      {
        errorCode: 'InvalidDataError',
        data: { validationResult: { name: ['first', 'second'], email: ['third'] } },
      },
      'first; third',
      null,
    ],
    ['a friendly text', { friendlyMessage: 'Sorry', skipLogging: true }, 'Sorry', null],
    [
      'a text of its own',
      { errorCode: 'OrderEmptyError', errorTextUserFriendly: 'Empty!' },
      'Ordren må ikke være tom',
      'Empty!',
    ],
    ['nothing for an unknown code', { errorCode: 'constructor', friendlyMessage: 'Sorry' }, null, null],
    ['nothing for a plain message', { message: 'x is undefined' }, null, null],
  ])('shows %s', async (_name, error, text, customText) => {
    const { store } = await openTestStore()
    store.commit('ADD_GLOBAL_ERROR', error)
    const { globalErrorMessage, customGlobalErrorMessage } = store.getters
    expect([globalErrorMessage, customGlobalErrorMessage]).toEqual([text, customText])
  })

  it('does not wait for the report of it', async () => {
    // This promise never settles, so an action that waited for the report before showing the
    // message would time out here.
    const silence = () => new Promise(() => {})
    const { store, calls } = await openTestStore({ server: { 'post /clientlogging': silence } })
    void store.dispatch('ADD_GLOBAL_ERROR', { friendlyMessage: 'Sorry' })
    await vi.waitFor(() => expect(store.getters.globalErrorMessage).toBe('Sorry'))
    await vi.waitFor(() => expect(calls()).toContain('post /clientlogging'))
  })

  it('replaces the one before it, with its own text, and keeps where to go afterwards', async () => {
    const { store } = await openTestStore()
    // The custom message goes in front of the text for the code, and the two are joined with a
    // space.
    store.commit('ADD_GLOBAL_ERROR', { errorCode: 'OrderEmptyError', customMessage: 'Burger' })
    expect(store.getters.customGlobalErrorMessage).toBe('Burger Ordren må ikke være tom')
    store.commit('ADD_GLOBAL_ERROR', { friendlyMessage: 'Sorry', redirectPath: '/checkout' })
    // This error brings no text and no path. Both therefore stay from the error before it, and
    // only the redirect to the login is added.
    store.commit('ADD_GLOBAL_ERROR', { code: 401 })
    const { globalErrorMessage, customGlobalErrorMessage, redirectPath, redirectToLogin } = store.getters
    // The custom text of the first error must be gone, or it would appear beside a message that it
    // doesn't belong to.
    expect([globalErrorMessage, customGlobalErrorMessage]).toEqual(['Sorry', null])
    expect([redirectPath, redirectToLogin]).toEqual(['/checkout', true])
  })

  it.each([
    ['names the products that are gone', testCatalog, 'Old burger kan ikke længere købes'],
    ['is a sentence also when the catalog does not come', refuse(500), 'Føres ikke'],
  ])('for a product that cannot be bought any more %s', async (_name, catalog, text) => {
    // The store opens with a good catalog. The answer is switched afterwards, so that only the
    // request made for the error can fail.
    let answer: unknown = testCatalog
    const { store } = await openTestStore({ server: { 'get /product-catalog': () => answer } })
    const { translator } = await import('@/i18n')
    translator.setMessages('da', { knownErrors: { orderAssortmentRuleBrokenError: 'Føres ikke' } })
    answer = catalog
    const item = { quantity: 1, configurations: [] }
    // The old product is only a part inside both basket items, so the search has to go into the
    // groups. Its name is still expected once.
    const part = { ...item, productId: 'old', groups: [] }
    store.commit('ADD_TO_CART', {
      productSelection: ['burger', 'unknown'].map((productId) => ({
        ...item,
        groups: [{ groupId: 'sides', selectedProducts: [part] }],
        productId,
        productSelectionId: productId,
      })),
    })
    void store.dispatch('ADD_GLOBAL_ERROR', { errorCode: 'ProductIsInactive' })
    // The action isn't awaited, so the test waits for the general message before it reads the
    // custom one.
    await vi.waitFor(() => expect(store.getters.globalErrorMessage).toBe('kan ikke længere købes'))
    expect(store.getters.customGlobalErrorMessage).toBe(text)
  })
})

describe('the catalog', () => {
  // With this rule the price depends on the pickup date, which gives the catalog a reason to
  // differ between dates.
  const forPickupIn2026 = { dateRule: 'pickupDate', orderingDatePattern: ['2026-01-01', '2026-12-31'] }

  it('is kept per shop and pickup date, and built anew only when it is invalidated', async () => {
    const { store } = await openTestStore({
      tenantId: 6,
      server: { 'get /price-rules': { data: [forPickupIn2026] } },
    })
    store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
    const first = store.getters.productCatalog
    store.commit('SET_GLOBAL_SELECTED_SHOP', { ...shop, id: '1-2-3-4-6' })
    expect(store.getters.productCatalog).not.toBe(first)
    store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
    // Without invalidateCache, a refresh must leave the cached object in use.
    await store.dispatch('refreshProductCatalog')
    expect(store.getters.productCatalog).toBe(first)
    store.commit('CART_SET_PICKUP_DATA', { pickupDate: '2026-03-11' })
    const ofOtherDate = store.getters.productCatalog
    expect(ofOtherDate).not.toBe(first)
    // Removing the date leads back to the catalog without one, which the invalidation below then
    // replaces.
    store.commit('CART_SET_PICKUP_DATA', {})
    await store.dispatch('refreshProductCatalog', { invalidateCache: true })
    expect(store.getters.productCatalog).not.toBe(first)
    store.commit('CART_SET_PICKUP_DATA', { pickupDate: '2026-03-11' })
    // The invalidation has to reach the catalogs of all dates, not just the one that was showing.
    expect(store.getters.productCatalog).not.toBe(ofOtherDate)
  })

  it('waits for a shop at the restaurant chain', async () => {
    const { store } = await openTestStore({ tenantId: 100 })
    expect(store.getters.productCatalog).toBeUndefined()
  })

  // Tenant 6 has no rule that depends on the date. Tenant 100 has one, yet its catalog is expected
  // to stay the same object.
  it.each([
    [6, []],
    [100, [forPickupIn2026]],
  ])('of tenant %i stays when the customer chooses a time that changes no price', async (tenantId, data) => {
    const { store } = await openTestStore({ tenantId, server: { 'get /price-rules': { data } } })
    store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
    const first = store.getters.productCatalog
    store.commit('CART_SET_PICKUP_DATA', { pickupDate: '2026-03-11' })
    expect(store.getters.productCatalog).toBe(first)
  })

  // Each function runs while the late answer is still on its way, and makes that answer out of
  // date in a different manner.
  it.each([
    [
      'for a restaurant that the customer has left',
      (store: AppStore) => store.commit('SET_GLOBAL_SELECTED_SHOP', { ...shop, id: '1-2-3-4-6' }),
    ],
    ['older than one that is here', (store: AppStore) => store.dispatch('refreshProductCatalog')],
    ['for a page that the customer has left', (_store: AppStore, leave: () => void) => leave()],
  ])('is not replaced by an answer that is %s', async (_name, goOn) => {
    // A queue of held-back answers. While it is empty, the server answers with the test catalog at
    // once.
    const slow: Promise<unknown>[] = []
    const { store } = await openTestStore({
      server: { 'get /product-catalog': () => slow.shift() ?? testCatalog },
    })
    store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
    let arrive!: (catalog: unknown) => void
    // The executor runs immediately, so arrive is set before anything can call it.
    slow.push(new Promise((resolve) => (arrive = resolve)))
    let isLeft = false
    const late = store.dispatch('refreshProductCatalog', { invalidateCache: true, isWanted: () => !isLeft })
    // An empty queue shows that the late request has taken the held-back answer. Going on earlier
    // could let the second refresh take it instead.
    await vi.waitFor(() => expect(slow).toEqual([]))
    await goOn(store, () => (isLeft = true))
    // The late catalog has no products, so finding the burger at 50 below proves that it was
    // discarded.
    arrive({ ...testCatalog, products: [] })
    await late
    expect(store.getters.productCatalog?.getProduct('burger').price).toBe(50)
  })

  it('is that of the day, on a page that stays open overnight', async () => {
    // Only Date and setInterval are faked, so timeouts keep running normally. Months count from
    // zero, so 2 is March.
    vi.useFakeTimers({ now: new Date(2026, 2, 10, 12), toFake: ['Date', 'setInterval'] })
    try {
      const { store } = await openTestStore()
      store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
      expect(store.getters.productCatalog?.currentDate).toBe('2026-03-10')
      vi.setSystemTime(new Date(2026, 2, 11, 12))
      // Moving the clock alone triggers nothing. The interval has to fire before the getter can
      // notice the new day.
      vi.advanceTimersByTime(10_000)
      expect(store.getters.productCatalog?.currentDate).toBe('2026-03-11')
    } finally {
      // Done in finally, so that a failed expectation doesn't leave the fake clock to the tests
      // that follow.
      vi.useRealTimers()
    }
  })

  it('is none while it has not arrived, so that no basket is judged by it', async () => {
    const { store } = await openTestStore({ server: { 'get /product-catalog': refuse(500) } })
    store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
    // Undefined and not an empty catalog, in which every product in the basket would look
    // unavailable.
    expect(store.getters.productCatalog).toBeUndefined()
  })

  it("never shows customers the prices of the order that staff edit, nor a basket's old price", async () => {
    const { store } = await openTestStore()
    const { flowSetting } = await import('@/services/appUtils')
    store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
    // The basket says 1 and the catalog 50, so the price shows which of them was used.
    const productSelection = [
      { productSelectionId: '1', productId: 'burger', price: 1, quantity: 1, configurations: [], groups: [] },
    ]
    store.commit('ADD_TO_CART', { productSelection })
    // A function, because the price has to be read again after each change of flow.
    const price = () => store.getters.productCatalog?.getProduct('burger').price
    expect(price()).toBe(50)
    flowSetting.set('admin')
    expect(price()).toBe(1)
    // Going back must give 50 again, so the catalog built with the order's prices mustn't be
    // reused for customers.
    flowSetting.set('shop')
    expect(price()).toBe(50)
  })
})

it('keeps the last good server data when a refresh fails', async () => {
  // Read at each request, so the store opens with good data and only the later refresh fails.
  let isDown = false
  const { store } = await openTestStore({
    toggles: { qel: true },
    server: { 'get /monitoring': () => (isDown ? refuse(500) : { loadedEnvironment: 'p-env' }) },
  })
  isDown = true
  await store.dispatch('cacheServerData', { forceRefresh: true })
  // The prefix p comes from p-env in the first answer. It and the toggles must survive the failed
  // refresh, even a forced one.
  expect([store.getters.envPrefix, store.getters.featureToggles]).toEqual(['p', { qel: true }])
})
