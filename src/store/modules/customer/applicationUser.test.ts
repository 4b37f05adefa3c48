import { beforeEach, describe, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../../../tests/testStore'

const login = vi.fn(async () => {})

beforeEach(() => {
  forgetVisits()
  login.mockClear()
})

interface TokenAnswer {
  id_token?: string
  refresh_token?: string
  error?: string
}

async function signedIn(answer: (refreshToken: string) => Promise<TokenAnswer>) {
  const refreshIdpToken = vi.fn(answer)
  const { store } = await openTestStore({ idp: { refreshIdpToken, redirectToIdentityProviderLogin: login } })
  store.commit('SET_USER_IDP_TOKEN', 'old')
  store.commit('SET_USER_REFRESH_TOKEN', 'refresh')
  const refresh = () => store.dispatch('RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN')
  return { store, refresh, refreshIdpToken }
}

describe('refreshing the session', () => {
  it('asks once for all who wait, and keeps the refresh token when no new one comes', async () => {
    const { store, refresh, refreshIdpToken } = await signedIn(async () => ({ id_token: 'new' }))
    await Promise.all([refresh(), refresh(), refresh()])
    expect(refreshIdpToken).toHaveBeenCalledOnce()
    expect([store.getters.applicationUserIdpToken, store.getters.isRefreshing]).toEqual(['new', false])
    await refresh()
    expect(refreshIdpToken).toHaveBeenLastCalledWith('refresh', {})
  })

  it.each([
    ['a refusal', { error: 'invalid_grant' }],
    ['an answer without identity', { refresh_token: 'next' }],
  ])(
    'signs out, takes back all that was the member’s and opens the login after %s',
    async (_name, answer) => {
      const { store, refresh } = await signedIn(async () => answer)
      store.commit('SET_CART_ORDER_TAGS', ['(Membership, Plus)', '(Delivery, 39)'])
      store.commit('SET_CORVANE_POINTS', { totalPoints: 100 })
      store.commit('SET_DISCOUNT_CODE', { promoCode: '2931123456789' })
      await refresh()
      const { cartOrderTags, corvanePoints, discount } = store.getters
      expect([cartOrderTags, corvanePoints, discount.promoCode]).toEqual([['(Delivery, 39)'], null, ''])
      expect([store.getters.applicationUserLoggedIn, store.getters.isRefreshing]).toEqual([false, false])
      await vi.waitFor(() => expect(login).toHaveBeenCalledOnce())
    },
  )

  it.each([
    ['productCatalog', []],
    ['Home', [{ path: '/check-email', state: { email: 'ane@b.dk' } }]],
  ])('keeps an order’s points for the next login of their owner: on %s', async (name, opened) => {
    const { store, refresh } = await signedIn(async () => ({ error: 'invalid_grant' }))
    const { setRouterInstance } = await import('@/router/routerInstance')
    const push = vi.fn()
    setRouterInstance({ push, currentRoute: { value: { name, path: '/' } } } as never)
    const token = `x.${btoa(JSON.stringify({ sub: 'ane' }))}.x`
    const dish = { productId: 'burger', productSelectionId: 'a', quantity: 1, groups: [], configurations: [] }
    store.commit('SET_USER_IDP_TOKEN', token)
    store.commit('PERSON_DATA_SET', { email: 'ane@b.dk' })
    store.commit('ADD_TO_CART_BULK', { productSelections: [dish] })
    store.commit('SET_CORVANE_POINTS', { totalPoints: 100 })
    await refresh()
    await Promise.resolve()
    expect([store.getters.corvanePoints, push.mock.calls.flat()]).toEqual([null, opened])
    expect(login).not.toHaveBeenCalled()
    store.commit('SET_USER_IDP_TOKEN', token)
    expect(store.getters.corvanePoints).toEqual({ totalPoints: 100 })
  })

  it.each([
    ['SubscriptionPlanCancel', '/subscription-plan-cancel', '/subscription-plan-cancel'],
    ['Home', '/', null],
  ])('leads back after the login to what was not done: on %s', async (name, path, back) => {
    const { refresh } = await signedIn(async () => ({ error: 'invalid_grant' }))
    const { setRouterInstance } = await import('@/router/routerInstance')
    setRouterInstance({ currentRoute: { value: { name, path, fullPath: path } } } as never)
    // From a login that was given up.
    localStorage.setItem('redirect', '/checkout')
    await refresh()
    await vi.waitFor(() => expect(login).toHaveBeenCalledOnce())
    expect(localStorage.getItem('redirect')).toBe(back)
  })

  it('leaves whoever has gone on meanwhile where they are', async () => {
    const { store, refresh } = await signedIn(async () => ({ error: 'invalid_grant' }))
    const { setRouterInstance } = await import('@/router/routerInstance')
    const currentRoute = { value: { path: '/' } }
    setRouterInstance({ currentRoute } as never)
    const refreshed = refresh()
    currentRoute.value = { path: '/shop-selection' }
    await refreshed
    expect(store.getters.applicationUserLoggedIn).toBe(false)
    expect(login).not.toHaveBeenCalled()
  })

  it('can be tried again after a network failure', async () => {
    let isOffline = true
    const { store, refresh } = await signedIn(async () => {
      if (isOffline) throw new Error('offline')
      return { id_token: 'new' }
    })
    const { onFault } = await import('@/services/faults')
    // Customers are offered a new version where only the code of the renewal is gone.
    const listener = vi.fn()
    onFault(listener)
    await expect(refresh()).rejects.toThrow('offline')
    expect(listener).toHaveBeenCalledOnce()
    isOffline = false
    await refresh()
    expect(store.getters.applicationUserIdpToken).toBe('new')
  })

  it('does not sign a customer in again who signed out meanwhile', async () => {
    const { store, refresh } = await signedIn(async () => ({ id_token: 'new' }))
    const refreshed = refresh()
    store.commit('REMOVE_USER_IDP_TOKEN')
    await refreshed
    expect(store.getters.applicationUserLoggedIn).toBe(false)
  })
})

describe('the account record', () => {
  const details = {
    email: 'a@b.dk',
    fullName: 'A B',
    phone: '1',
    meta: { favoriteProducts: [{ productId: 'p' }] },
  }
  const active = { status: 1, statusText: 'active', subscriptionPlanName: 'ZuzovovOROD Basic' }

  it.each([
    [
      'a member',
      { userIsSubscriptionCustomer: true },
      { ...details, subscriptionDetails: active },
      [true, false, true],
    ],
    [
      'a member of whom nothing more is stored',
      { userIsSubscriptionCustomer: true },
      { email: 'a@b.dk', subscriptionDetails: active },
      [true, false, true],
    ],
    [
      'a member whose plan has ended',
      { userIsSubscriptionCustomer: true },
      { ...details, subscriptionDetails: { ...active, statusText: 'expired' } },
      [false, false, true],
    ],
    ['an employee', { isEmployee: true }, refuse(500), [false, true, true]],
    ['an answer that says nothing', {}, details, [false, false, false]],
    ['a failing server', { userIsSubscriptionCustomer: true }, refuse(500), [false, false, false]],
  ])('tells %s', async (_name, exists, answer, expected) => {
    const { store } = await openTestStore({
      server: { 'get /subscriptions/exists': exists, 'get /subscriptions/details': answer },
    })
    store.commit('SET_USER_IDP_TOKEN', 'token')
    store.commit('SET_CART_ORDER_TAGS', ['(Membership, Premium)'])
    await store.dispatch('GATHER_USER_DATA', { page: 'home' })
    const { isSubscribed, isEmployee, customerFetchingSuccess, customerEvaluationData, cartOrderTags } =
      store.getters
    expect([isSubscribed, isEmployee, customerFetchingSuccess]).toEqual(expected)
    // Only members and employees get member prices.
    expect(cartOrderTags.length > 0).toBe(isSubscribed || isEmployee)
    expect(customerEvaluationData?.currentPage).toBe('home')
  })
})

it.each([
  ['Home', ['/accept-corvanepoints-terms']],
  ['pendingOrder', []],
])('asks about the points terms on the front page, and nowhere else: %s', async (name, opened) => {
  for (const account of [{ isCorvanePointsMember: false }, { isCorvanePointsMember: true }]) {
    const { store } = await openTestStore({
      toggles: { enableCorvanePoints: true },
      server: {
        'get /subscriptions/exists': account,
        'get /subscriptions/details': { meta: {}, consents: {} },
      },
    })
    const push = vi.fn()
    const { setRouterInstance } = await import('@/router/routerInstance')
    setRouterInstance({ push, currentRoute: { value: { name } } } as never)
    store.commit('SET_USER_IDP_TOKEN', 'token')
    await store.dispatch('GATHER_USER_DATA')
    expect(push.mock.calls.flat()).toEqual(opened)
  }
})

describe('a slow answer', () => {
  const tokenOf = (sub: string, exp = 0) => `x.${btoa(JSON.stringify({ sub, exp }))}.x`
  const emils = { email: 'emil@b.dk', meta: { favoriteRestaurants: [{}], favoriteProducts: [{}] } }

  /** Emil sends a request. `owner` is signed in when the answer arrives. */
  async function answerTo(owner: string, type: string, payload: unknown, call: string, answer: unknown) {
    let arrive!: () => void
    const slow = vi.fn(() => new Promise((resolve) => (arrive = () => resolve(answer))))
    const server = { 'get /subscriptions/exists': { userIsSubscriptionCustomer: true }, [call]: slow }
    const { store } = await openTestStore({ server })
    store.commit('SET_USER_IDP_TOKEN', tokenOf('emil'))
    const asked = (store.dispatch as (type: string, payload: unknown) => Promise<unknown>)(type, payload)
    await vi.waitFor(() => expect(slow).toHaveBeenCalled())
    if (owner !== 'emil') await store.dispatch('SIGN_OUT')
    store.commit('SET_USER_IDP_TOKEN', tokenOf(owner, 1))
    arrive()
    await asked
    const { customerDetails, userOrders, userLastOrder, favoriteProducts, favoriteRestaurants } =
      store.getters
    const { personData, getUserData } = store.getters
    return [
      customerDetails?.email,
      userLastOrder,
      personData?.firstName,
      getUserData.email,
      ...userOrders,
      ...favoriteProducts,
      ...favoriteRestaurants,
    ].filter(Boolean)
  }

  it.each<[type: string, payload: object, call: string, answer: unknown]>([
    ['GATHER_USER_DATA', {}, 'get /subscriptions/details', emils],
    ['GET_USER_ORDERS', {}, 'get /orders/getUserOrders', [{ id: 'order' }]],
    ['GET_LAST_ORDER', {}, 'get /orders/last-order', { id: 'order' }],
    ['ADD_FAVORITE_PRODUCT', { productId: 'burger' }, 'post /favorite-products', emils],
    ['ADD_FAVORITE_RESTAURANT', { shopId: 'a' }, 'post /favoriteRestaurant', emils],
    ['PERSON_DATA_UPDATE', { firstName: 'Emil' }, `put /person/${encodeURIComponent(tokenOf('emil'))}`, {}],
  ])('belongs to whoever asked, and nobody else gets it: %s', async (...question) => {
    expect(await answerTo('bo', ...question)).toEqual([])
    expect(await answerTo('emil', ...question)).not.toEqual([])
  })
})

it.each([
  ['no account', { isEmployee: false }],
  ['an account without a record', { userIsSubscriptionCustomer: true }],
])('takes back the prices of a former employee, and no favourites: %s', async (_, today) => {
  const exists = vi.fn(() => ({ isEmployee: true }) as object)
  const { store } = await openTestStore({
    server: { 'get /subscriptions/exists': exists, 'get /subscriptions/details': { status: 404 } },
  })
  store.commit('SET_USER_IDP_TOKEN', 'token')
  await store.dispatch('GATHER_USER_DATA')
  store.commit('SET_FAVORITE_PRODUCTS', [{ productId: 'burger' }])
  expect(store.getters.cartOrderTags).toContain('(Membership, Employee)')
  exists.mockReturnValue(today)
  await store.dispatch('GATHER_USER_DATA')
  const { isEmployee, cartOrderTags, favoriteProducts } = store.getters
  expect([isEmployee, cartOrderTags, favoriteProducts.length]).toEqual([false, [], 1])
})

it('lets a guest keep two favourite restaurants on this device', async () => {
  const { store } = await openTestStore()
  for (const shopId of ['a', 'b', 'c']) await store.dispatch('ADD_FAVORITE_RESTAURANT', { shopId })
  expect(store.getters.favoriteRestaurants.map(({ shopId }) => shopId)).toEqual(['a', 'b'])
  expect(store.getters.globalInfoDialog).toContain('maximumAllowedCountExceeded')
  await store.dispatch('DELETE_FAVORITE_RESTAURANT', { shopId: 'a' })
  expect(store.getters.favoriteRestaurants.map(({ shopId }) => shopId)).toEqual(['b'])
})

it.each([
  ['ADD_FAVORITE_PRODUCT', 'post /favorite-products', 'favoriteProducts', { productId: 'burger' }],
  ['ADD_FAVORITE_RESTAURANT', 'post /favoriteRestaurant', 'favoriteRestaurants', { shopId: 'a' }],
] as const)(
  'marks a favourite at the tap, once, and not after a refusal: %s',
  async (type, call, list, entry) => {
    let give = (_reply: unknown): void => {}
    const answer = vi.fn((): Promise<unknown> => new Promise((resolve) => (give = resolve)))
    const { store } = await openTestStore({ server: { [call]: answer } })
    store.commit('SET_USER_IDP_TOKEN', 'token')
    const tap = () => store.dispatch(type, entry as never)
    const taps = [tap(), tap()]
    await vi.waitFor(() => expect(answer).toHaveBeenCalled())
    expect(store.getters[list]).toMatchObject([entry])
    give({ meta: { [list]: [entry] } })
    await Promise.all(taps)
    expect(answer).toHaveBeenCalledOnce()
    expect(store.getters[list]).toEqual([entry])

    store.commit(list === 'favoriteProducts' ? 'SET_FAVORITE_PRODUCTS' : 'SET_FAVORITE_RESTAURANTS', [])
    answer.mockResolvedValue(refuse(500))
    await expect(tap()).rejects.toThrow()
    expect(store.getters[list]).toEqual([])
  },
)

it.each([
  [404, undefined],
  [500, 'shopComponents.defaultGlobalTemplate.userOrders.error.userOrdersLoadingError'],
])(
  'tells of a fault only when the last order fails to load, not when there is none: %s',
  async (status, text) => {
    const { store } = await openTestStore({
      server: { 'get /orders/last-order': refuse(status, { code: status }) },
    })
    store.commit('SET_USER_IDP_TOKEN', 'token')
    await store.dispatch('GET_LAST_ORDER')
    expect(store.getters.globalInfoDialog || undefined).toBe(text)
  },
)

it('keeps a customer signed in whose account could not be asked for, and says that it is missing', async () => {
  const { store } = await openTestStore()
  vi.doMock('./accountActions', () => {
    throw new Error('offline')
  })
  store.commit('SET_USER_IDP_TOKEN', 'token')
  await store.dispatch('GATHER_USER_DATA')
  vi.doUnmock('./accountActions')
  const { applicationUserLoggedIn, customerFetchingSuccess } = store.getters
  expect([applicationUserLoggedIn, customerFetchingSuccess]).toEqual([true, false])
})
