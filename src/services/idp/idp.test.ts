/*
 * Runs the sign-in flow from the provider's address to the signed-in store, with a fake router,
 * canned server replies and a stubbed fetch in place of the token endpoint. Most tests open a
 * store with `openLogin`, build a login address with `start` and play the return with `come`. The
 * two share browser storage: `start` leaves the state, nonce or code verifier there, and `come` is
 * checked against it. So a test that wants its code accepted has to call `start` first and hand
 * the state from that address to `come`. Tests about slow replies hold back the fetch and move
 * fake time by hand.
 */
import { createHash, createHmac } from 'node:crypto'
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import type { IdpServiceSettings } from '@/services/contracts'
import { followedOrder, forgetVisits, openTestStore, refuse } from '../../../tests/testStore'

/**
 * Each `authUrl` ends with "?" because the builder appends its pairs directly. The path segment
 * `alpha` is there to be read back as `tenant_alias`. `satisfies` checks the settings but keeps
 * the three keys, so `keyof typeof idp` accepts just these providers.
 */
const idp = {
  TavrinIdp: {
    provider: 'TavrinIdp',
    clientId: 'client',
    authUrl: 'https://login.example/alpha/authorize?',
    authServer: 'https://login.example/token',
    managementApi: { hookUrl: '/hook', signAlg: 'HS256', signSecret: 'key' },
  },
  Auth0: {
    provider: 'Auth0',
    clientId: 'client',
    authUrl: 'https://login.example/authorize?',
    authServer: 'https://login.example/token',
    managementApi: { domain: 'login.example' },
  },
  Gigya: { provider: 'Gigya', authUrl: 'https://login.example/start?' },
} satisfies Record<string, IdpServiceSettings>

/**
 * Makes a token in the three-part form of a JWT. Only the middle part, JSON in base64url, carries
 * data; the header and the signature are the letter x.
 */
const tokenOf = (claims: object) => `x.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.x`
const home = 'https://shop.example'

// Cleaning up before a test rather than at its end also covers a previous test that failed halfway
// with fake timers or a stubbed `fetch` still in place.
beforeEach(() => {
  forgetVisits()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

async function openLogin(options: Parameters<typeof openTestStore>[0] = {}) {
  // The registration succeeds by default. `options.server` is spread last, so a test can replace
  // that reply with a refusal or with one that hangs.
  const opened = await openTestStore({
    ...options,
    server: { 'post /app-users': { success: true }, ...options.server },
  })
  const { setRouterInstance } = await import('@/router/routerInstance')
  // `push` and `replace` only record their calls and leave `currentRoute` alone. A test in which
  // the customer moves on has to set `currentRoute.value` itself.
  const router = {
    options: { history: { location: '/' } },
    push: vi.fn(),
    replace: vi.fn(),
    currentRoute: { value: { path: '/', query: {}, hash: '' } },
  }
  // Code that reaches for the router through `routerInstance()` gets the same fake as code that is
  // handed one, so the calls land on the same mocks.
  setRouterInstance(router as never)
  const { buildIdentityProviderLoginUrl } = await import('./loginPage')
  const { handleIdentityProviderCallback } = await import('./callback')
  const { handleLogoutClick } = await import('./logout')
  const { store } = opened
  // Puts the customer on the page of return before the callback runs, so that the route passed in
  // and the router's current route agree at first. A test can then change the current route while
  // the returned promise is pending.
  const come = (provider: keyof typeof idp, query: Record<string, string>, path = '/') => {
    router.currentRoute.value = { path, query, hash: '' }
    return handleIdentityProviderCallback({
      route: { path, query },
      store,
      idpService: idp[provider],
      router: router as never,
    })
  }
  const leave = (provider: keyof typeof idp) => handleLogoutClick(null, idp[provider], router as never, store)
  // `page` is spread last and may replace the service, the base or the flags. The plus sign in the
  // address shows whether values are encoded, as a bare "+" in a query is read back as a space.
  const start = async (provider: keyof typeof idp, page: object = {}) => {
    const form = { value: 'ane+1@example.com' }
    const address = await buildIdentityProviderLoginUrl({
      idpService: idp[provider],
      redirectBase: home,
      form,
      ...page,
    })
    // The builder returns undefined for a provider it doesn't know; `new URL` then throws, and the
    // test stops here.
    return new URL(address!)
  }
  return { ...opened, router, come, leave, start }
}

/**
 * Makes a new `Response` for each call, since a body can be read only once. The mock is returned
 * so that a test can read what was sent; its unused parameters are there to give `mock.calls` a
 * type.
 */
const tokenEndpoint = (answer: object) => {
  const ask = vi.fn(async (_url: string, _request: { body: string }) => new Response(JSON.stringify(answer)))
  vi.stubGlobal('fetch', ask)
  return ask
}

it('opens the login page of each provider with what its return is checked against', async () => {
  const { start } = await openLogin()
  const own = await start('TavrinIdp', { redirectTarget: `${home}/check-email/`, isLogin: true })
  const verifier = localStorage.getItem('appUserCodeVerifier')!
  // PKCE asks for a verifier of at least 43 characters, which is also what 32 bytes take in
  // base64url without padding.
  expect(verifier).toHaveLength(43)
  // The challenge is recomputed here from the stored verifier, so the two must belong together.
  // The target `/check-email/` loses its slash, and the hook is joined to the base, not to the
  // target. `searchParams` has already decoded the values.
  expect(Object.fromEntries(own.searchParams)).toMatchObject({
    code_challenge: createHash('sha256').update(verifier).digest('base64url'),
    redirect_uri: `${home}/check-email`,
    tenant_alias: 'alpha',
    start_screen: 'login',
    hook_uri: `${home}/hook`,
    prompt: 'login consent',
  })
  // The state has three parts, and the signature covers the first two with the dot between them,
  // under the `signSecret` of the settings above.
  const [header, payload, signature] = own.searchParams.get('state')!.split('.')
  expect(signature).toBe(createHmac('sha256', 'key').update(`${header}.${payload}`).digest('base64url'))
  // `personData` was undefined, and JSON leaves such keys out, so the e-mail address is all that
  // remains.
  expect(JSON.parse(Buffer.from(payload!, 'base64url').toString())).toEqual({ email: 'ane+1@example.com' })

  // Here the closing slash of the target stays, unlike with TavrinIdp above.
  const auth0 = await start('Auth0', { redirectTarget: `${home}/` })
  expect(auth0.searchParams.get('redirect_uri')).toBe(`${home}/`)
  expect(auth0.searchParams.get('login_hint')).toBe('ane+1@example.com')
  expect(auth0.searchParams.get('screen_hint')).toBe('signup')
  // A second start must not reuse the first state, or the return of one login would pass for that
  // of another.
  const other = await start('Auth0')
  expect(other.searchParams.get('state')).not.toBe(auth0.searchParams.get('state'))
  expect((await start('Gigya')).searchParams.get('emailOrPhone')).toBe('ane+1@example.com')
})

it('keeps customers who block cookies from a login page whose return would find neither login nor basket', async () => {
  const { store } = await openLogin()
  // `importActual` gets the real module even where a mock is registered for it; the function under
  // test lives there.
  const { redirectToIdentityProviderLogin } = await vi.importActual<typeof import('.')>('.')
  const links = await import('@/services/links')
  // Stands in for leaving the page, so that the test can count departures.
  const leave = vi.spyOn(links, 'loadAddress').mockReturnValue(true)
  const open = () =>
    redirectToIdentityProviderLogin(null, idp.TavrinIdp, false, home, { value: 'a@b.dk' }, true, home, store)
  // Reading the property itself throws, as in a browser that blocks site data, so code that merely
  // mentions `localStorage` fails too.
  const blocked = vi.spyOn(window, 'localStorage', 'get').mockImplementation(() => {
    throw new DOMException('Access is denied', 'SecurityError')
  })
  await open()
  blocked.mockRestore()
  expect(leave).not.toHaveBeenCalled()
  expect(store.getters.globalInfoDialog).toBe('common.loginNeedsCookies')
  // The same call goes through once storage works again, which shows that blocked storage alone
  // held the customer back.
  await open()
  expect(leave).toHaveBeenCalledOnce()
})

// Pins the precedence of the flags: password before e-mail, e-mail before login, and `register`
// when none is set. In the first two rows a lower flag is set as well and must lose.
it.each([
  [{ isUpdatePassword: true, isChangeEmail: true }, 'update-password'],
  [{ isChangeEmail: true, isLogin: true }, 'change-email'],
  [{}, 'register'],
])('starts on the screen that is asked for: %j', async (page, screen) => {
  const { start } = await openLogin()
  expect((await start('TavrinIdp', page)).searchParams.get('start_screen')).toBe(screen)
})

it.each([
  ['hook', `${home}/`],
  ['/hook', home],
])('joins the hook %s and the base %s with one slash', async (hookUrl, redirectBase) => {
  const { start } = await openLogin()
  // Copies the settings at both levels, because `idp` is shared and a changed hook would leak into
  // later tests.
  const idpService = { ...idp.TavrinIdp, managementApi: { ...idp.TavrinIdp.managementApi, hookUrl } }
  const page = await start('TavrinIdp', { idpService, redirectBase })
  expect(page.searchParams.get('hook_uri')).toBe(`${home}/hook`)
})

it('signs in with a code, and goes on where the customer was', async () => {
  const person = { person: { success: true, data: { data: { firstname: 'Ane' } } } }
  // The reply is keyed by `abc`, the part of `sub` after the bar, so the record is found only if
  // the prefix is cut off.
  const { start, come, store, router, calls } = await openLogin({ server: { 'get /person/abc': person } })
  // `exp` counts seconds while `Date.now()` counts milliseconds. Two hours ahead is far from the
  // point at which a sign-in is renewed.
  const idToken = tokenOf({ sub: 'auth0|abc', exp: Date.now() / 1000 + 7200 })
  const ask = tokenEndpoint({ id_token: idToken, refresh_token: 'again' })
  const state = (await start('Auth0')).searchParams.get('state')!
  // Has to be read before the return, which removes the verifier from storage.
  const verifier = localStorage.getItem('appUserCodeVerifier')
  localStorage.setItem('redirect', '/checkout')

  await come('Auth0', { code: 'c', state, flow: 'subscription' }, '/initialize-subscription')
  // The body is form-encoded. The page's own `flow` stays in `redirect_uri`, while `code` and
  // `state`, which the provider added, are taken out.
  expect(Object.fromEntries(new URLSearchParams(ask.mock.calls[0]![1].body))).toMatchObject({
    grant_type: 'authorization_code',
    code: 'c',
    code_verifier: verifier,
    redirect_uri: `${window.location.origin}/initialize-subscription?flow=subscription`,
  })
  expect(store.getters.applicationUserIdpToken).toBe(idToken)
  expect(store.getters.personData).toMatchObject({ firstName: 'Ane' })
  expect(calls()).toContain('post /app-users')
  // The code and state leave the address by `replace`, not `push`, so the back button doesn't lead
  // to a used code.
  expect(router.replace).toHaveBeenCalledWith({
    path: '/initialize-subscription',
    query: { flow: 'subscription' },
    hash: '',
  })
  expect(router.push).toHaveBeenLastCalledWith('/checkout')
  // Verifier and target serve one login; left behind, they would affect the next.
  expect(localStorage.getItem('appUserCodeVerifier')).toBeNull()
  expect(localStorage.getItem('redirect')).toBeNull()
})

it('finishes the logins that were begun in two tabs', async () => {
  const { start, come, store } = await openLogin()
  const ask = tokenEndpoint({ id_token: tokenOf({ sub: 'auth0|abc' }) })
  // An emptied `sessionStorage` plays a new tab, while `localStorage` is shared between tabs. What
  // the login wrote is copied so that the tab can be brought back later.
  const openInTab = async () => {
    sessionStorage.clear()
    const state = (await start('Auth0')).searchParams.get('state')!
    return { state, storage: { ...sessionStorage }, verifier: localStorage.getItem('appUserCodeVerifier') }
  }
  // Both logins are begun before the loop starts, as the array is built first. When the first
  // returns, the second has already stored its own verifier.
  for (const { state, storage, verifier } of [await openInTab(), await openInTab()]) {
    sessionStorage.clear()
    Object.assign(sessionStorage, storage)
    // Signs out between the rounds; otherwise the second could pass on the login of the first.
    store.commit('SET_USER_IDP_TOKEN', null)
    await come('Auth0', { code: 'c', state })
    // The first tab must send its own verifier, not the latest one, or the provider would refuse
    // its code.
    expect(new URLSearchParams(ask.mock.lastCall![1].body).get('code_verifier')).toBe(verifier)
    expect(store.getters.applicationUserLoggedIn).toBe(true)
  }
})

// The two delays lie on either side of 15 seconds, the longest that the way back to the checkout
// may be held up.
it.each([
  ['once the login has told its prices', 10_000],
  ['without them when the login service stays silent', 20_000],
])('leads customers who signed in at the checkout back there %s', async (_, answeredAfterMs) => {
  const { start, come, store, router } = await openLogin()
  // `answer` is set when the code under test calls `fetch`. The reply stays open until the test
  // calls it, which lets the test choose the moment.
  let answer!: (reply: Response) => void
  vi.stubGlobal('fetch', () => new Promise((resolve) => (answer = resolve)))
  const state = (await start('Auth0')).searchParams.get('state')!
  localStorage.setItem('redirect', '/checkout')
  vi.useFakeTimers()
  // Notes at the moment of each push whether the customer was signed in; looking afterwards
  // couldn't tell the two cases apart.
  const wasSignedIn: boolean[] = []
  // Moves the route as a real router would, so that code which compares the current page sees the
  // customer at the checkout.
  router.push.mockImplementation((path) => {
    wasSignedIn.push(store.getters.applicationUserLoggedIn)
    router.currentRoute.value = { path, query: {}, hash: '' }
  })
  // Not awaited, because the promise may depend on timers that move only when the test advances
  // them.
  void come('Auth0', { code: 'c', state })
  await vi.advanceTimersByTimeAsync(answeredAfterMs)
  answer(Response.json({ id_token: tokenOf({ sub: 'auth0|abc' }) }))
  await vi.advanceTimersByTimeAsync(5000)
  expect(router.push.mock.calls).toEqual([['/checkout']])
  // With 10,000 ms the push finds a signed-in customer, giving `[true]`. With 20,000 ms it has
  // gone ahead without the login, giving `[false]`. The late reply still signs the customer in.
  expect([wasSignedIn, store.getters.applicationUserLoggedIn]).toEqual([[answeredAfterMs < 15_000], true])
})

it('waits for the customer who joins while an order is followed: without a login they were led back to the order', async () => {
  const { start, come, store } = await openLogin()
  let answer!: (reply: Response) => void
  vi.stubGlobal('fetch', () => new Promise((resolve) => (answer = resolve)))
  const state = (await start('Auth0')).searchParams.get('state')!
  store.commit('RECORD_SENT_ORDER', followedOrder('7'))
  vi.useFakeTimers()
  // Reads the state in the `then` of the callback itself, so a login that came through only after
  // the callback had ended would count as false.
  const isSignedIn = come('Auth0', { code: 'c', state }, '/initialize-subscription').then(
    () => store.getters.applicationUserLoggedIn,
  )
  // Eight seconds is twice the time within which the next test wants the callback finished. The
  // followed order is the same; the page is another.
  await vi.advanceTimersByTimeAsync(8000)
  answer(Response.json({ id_token: tokenOf({ sub: 'auth0|abc' }) }))
  await vi.advanceTimersByTimeAsync(5000)
  expect(await isSignedIn).toBe(true)
})

it('keeps nobody who waits for their food from its number while the login service is silent', async () => {
  const { start, come, store, requests } = await openLogin()
  let answer!: (reply: Response) => void
  vi.stubGlobal('fetch', () => new Promise((resolve) => (answer = resolve)))
  const state = (await start('Auth0')).searchParams.get('state')!
  store.commit('RECORD_SENT_ORDER', followedOrder('7'))
  // Marks order 7 as still waiting for its points, which the registration has to pass on.
  store.commit('SET_RETROACTIVE_POINTS_ASSIGNMENT_PENDING_ORDER_ID', '7')
  vi.useFakeTimers()
  const done = vi.fn()
  void come('Auth0', { code: 'c', state }).then(done)
  await vi.advanceTimersByTimeAsync(4000)
  // The login has no reply yet, but the callback must have let go within four seconds.
  expect(done).toHaveBeenCalled()
  // The page with the number does this when it opens. The order still brings its points.
  store.commit('SET_RETROACTIVE_POINTS_ASSIGNMENT_PENDING_ORDER_ID')
  answer(Response.json({ id_token: tokenOf({ sub: 'auth0|abc' }) }))
  await vi.advanceTimersByTimeAsync(100)
  // The pending number was cleared before the reply came. A registration that looked it up only
  // now would go out without the 7.
  const registration = requests.find(({ call }) => call === 'post /app-users')
  expect(JSON.parse(registration?.config.data)).toMatchObject({ orderNumber: '7' })
})

it('leads nobody back to the checkout who has turned back at the login page', async () => {
  const { come, store, router } = await openLogin()
  localStorage.setItem('redirect', '/checkout')
  // A return with neither code nor state, as after the back button. The stored target must be
  // dropped too, or a later login would jump to the checkout.
  await come('Auth0', {})
  expect(router.push).not.toHaveBeenCalled()
  expect(store.getters.cartUserDataSubmitted).toBe(false)
  expect(localStorage.getItem('redirect')).toBeNull()
})

it('leads back after the next login whose login has run out on the way to a payment', async () => {
  const askToSignIn = vi.fn()
  // The refresh is refused for good with `invalid_grant`, so the customer can stay signed in only
  // by logging in again.
  const { come, store, router } = await openLogin({
    idp: {
      refreshIdpToken: async () => ({ error: 'invalid_grant' }),
      redirectToIdentityProviderLogin: askToSignIn,
    },
  })
  // Expires this very second, so the return to the page has to try a renewal, which fails.
  store.commit('SET_USER_IDP_TOKEN', tokenOf({ exp: Date.now() / 1000 }))
  store.commit('SET_USER_REFRESH_TOKEN', 'again')
  const login = come('Auth0', {}, '/initialize-subscription')
  // `come` has just put a new route object in place, without `fullPath`. It has to be added after
  // that call and before the first await lets the callback go on.
  Object.assign(router.currentRoute.value, { fullPath: '/initialize-subscription' })
  await login
  // The request to sign in may follow after the callback has ended, hence the wait.
  await vi.waitFor(() => expect(askToSignIn).toHaveBeenCalled())
  expect(localStorage.getItem('redirect')).toBe('/initialize-subscription')
})

// The step depends on what the guest has already given: without contact data it is asked for, with
// name, e-mail and phone the checkout moves on to the pickup.
it.each([
  ['guest who gave none', {}, 'stepUserDataWrapper'],
  ['guest who gave them', { name: 'Ane', email: 'ane@example.com', tel: '20304050' }, 'stepPickupData'],
])('asks for contact data after a login that failed: a %s', async (_, contact, step) => {
  const { start, come, store } = await openLogin()
  // A product, a shop and a checkout already begun come first, so that the contact data is what
  // decides the step.
  store.commit('ADD_TO_CART', {
    productSelection: [
      { productId: 'burger', productSelectionId: 'a', quantity: 1, groups: [], configurations: [] },
    ],
  })
  store.commit('SET_GLOBAL_SELECTED_SHOP', { id: 'a-b-c-d' })
  store.commit('CART_INCREASE_STEP', { currentStep: 'stepCheckoutInit' })
  store.commit('USER_DATA_SET', contact)
  // The token request fails, so the customer comes back to the checkout as a guest.
  vi.stubGlobal('fetch', async () => Response.json({ error: 'server_error' }, { status: 500 }))
  const state = (await start('Auth0')).searchParams.get('state')!
  localStorage.setItem('redirect', '/checkout')
  await come('Auth0', { code: 'c', state })
  expect(store.getters.currentStepName).toBe(step)
  // What was given goes with its customer, and is asked for again.
  await store.dispatch('SIGN_OUT')
  expect(store.getters.currentStepName).toBe('stepUserDataWrapper')
})

it('brings the food to the address of the profile, unless the customer has chosen another for this order', async () => {
  const { store } = await openTestStore()
  const { addProfileAddressToDelivery } = await import('./person')
  store.commit('SET_USER_IDP_TOKEN', 'mine')
  store.commit('PERSON_DATA_SET', { address: { address: 'Home 1', doorFloor: '2' } })
  store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 3 })
  // No delivery address has been chosen yet, so the one from the profile is taken over.
  await addProfileAddressToDelivery(store)
  expect(store.getters.deliveryDetails).toEqual({ address: 'Home 1', doorFloor: '2' })
  const office = { address: 'Office 7', doorFloor: '', price: 39 }
  store.commit('ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS', office)
  // The second call must leave the chosen address whole, including its price, although the profile
  // still holds another one.
  await addProfileAddressToDelivery(store)
  expect(store.getters.deliveryDetails).toEqual(office)
})

it('signs in whoever has gone to another page meanwhile, and leaves them there', async () => {
  const person = { person: { success: true, data: { data: { firstname: 'Ane' } } } }
  const { start, come, store, router } = await openLogin({ server: { 'get /person/abc': person } })
  tokenEndpoint({ id_token: tokenOf({ sub: 'auth0|abc' }) })
  const state = (await start('Auth0')).searchParams.get('state')!
  localStorage.setItem('redirect', '/checkout')
  // Left running on purpose, so that the route can change before the login is complete.
  const login = come('Auth0', { code: 'c', state })
  router.currentRoute.value = { path: '/subscription-plans', query: {}, hash: '' }
  await login
  expect(store.getters.applicationUserLoggedIn).toBe(true)
  // The address with the code is no longer the current one; replacing it would pull the customer
  // off the page they chose.
  expect(router.replace).not.toHaveBeenCalled()
  expect(router.push).not.toHaveBeenCalled()
  expect(localStorage.getItem('redirect')).toBeNull()
})

// The first two rows fail at the token request, the third only at the registration, after a valid
// token has arrived. An empty `server` keeps the successful default.
it.each([
  ['the provider is in trouble', 500, { error: 'server_error' }, {}],
  ['the provider takes the code no more', 400, { error: 'invalid_grant' }, {}],
  [
    'the account cannot be opened',
    200,
    { id_token: tokenOf({ sub: 'auth0|abc' }) },
    { 'post /app-users': refuse(500) },
  ],
])('tells a customer who has logged in that it came to nothing: %s', async (_, status, answer, server) => {
  const { start, come, store } = await openLogin({ server })
  vi.stubGlobal('fetch', async () => Response.json(answer, { status }))
  const state = (await start('Auth0')).searchParams.get('state')!
  await come('Auth0', { code: 'c', state })
  // In the third row a token had been received, so this also shows that it doesn't outlast a
  // failed registration.
  expect(store.getters.applicationUserLoggedIn).toBe(false)
  expect(store.getters.globalInfoDialog).toBe('common.errorWithTryAgainLater')
})

// The last column lists the order number of each registration expected. Without an order one
// attempt is enough; with order 7 a second follows, as it isn't known whether the first brought
// the points.
it.each([
  ['who has ordered nothing', undefined, [null]],
  ['and asks for the points of their order again', '7', ['7', '7']],
])('signs in a customer on a listed device, though the answer was lost, %s', async (_, order, asked) => {
  const activeSessions = { 'this-phone': { device: 'unknown' } }
  // The registration answers 502 with HTML, as a gateway does, which leaves open whether it took
  // effect. The query then tells which devices are listed.
  const { start, come, store, requests } = await openLogin({
    server: { 'post /app-users': refuse(502, '<html>'), 'post /app-users/query': [{ activeSessions }] },
  })
  // The same name as the key in `activeSessions`: this is how the device is recognized as
  // registered.
  localStorage.setItem('clientTraceId', 'this-phone')
  store.commit('SET_RETROACTIVE_POINTS_ASSIGNMENT_PENDING_ORDER_ID', order)
  tokenEndpoint({ id_token: tokenOf({ sub: 'auth0|abc' }) })
  const state = (await start('Auth0')).searchParams.get('state')!
  await come('Auth0', { code: 'c', state })
  expect([store.getters.applicationUserLoggedIn, store.getters.globalInfoDialog]).toEqual([true, null])
  const registrations = requests.filter(({ call }) => call === 'post /app-users')
  // JSON leaves out an undefined number; `?? null` turns the gap into something that can be
  // compared.
  expect(registrations.map(({ config }) => JSON.parse(config.data).orderNumber ?? null)).toEqual(asked)
})

it('marks the place of “Log ind” while a registration has no answer', async () => {
  // Starts as an empty function for the type checker. The promise runs its callback at once, so
  // the real resolver is in place by the next line.
  let answer = (_reply: unknown) => {}
  const registration = new Promise((resolve) => (answer = resolve))
  const { start, come } = await openLogin({ server: { 'post /app-users': () => registration } })
  tokenEndpoint({ id_token: tokenOf({ sub: 'auth0|abc' }) })
  const { default: CustomerButton } = await import('@/templates/CustomerButton.vue')
  const button = mount(CustomerButton, { props: { loginLabel: 'Log ind' } })
  const isBusy = () => button.find('[aria-busy=true]').exists()
  expect(isBusy()).toBe(false)
  const state = (await start('Auth0')).searchParams.get('state')!
  const login = come('Auth0', { code: 'c', state })
  // Several asynchronous steps precede the registration, so the mark doesn't appear at once.
  await vi.waitFor(() => expect(isBusy()).toBe(true))
  // A refusal, not a success: the mark must go away after a failure as well, and the label come
  // back.
  answer(refuse(400))
  await login
  expect([isBusy(), button.text()]).toEqual([false, 'Log ind'])
})

it('ignores a code that nobody here asked for, whoever is signed in', async () => {
  const { start, come, store } = await openLogin()
  const ask = tokenEndpoint({ id_token: tokenOf({ sub: 'auth0|evil' }) })
  store.commit('SET_USER_IDP_TOKEN', 'mine')
  // Nothing has been remembered yet, so an empty state must not count as equal to a missing one.
  await come('Auth0', { code: 'c', state: '' })
  await start('Auth0')
  // Now a state is remembered, but a different one. The code must not be exchanged, and the
  // present sign-in stays.
  await come('Auth0', { code: 'c', state: 'forged' })
  expect(ask).not.toHaveBeenCalled()
  expect(store.getters.applicationUserIdpToken).toBe('mine')
})

it('signs in anew who logs in once more, and nobody out elsewhere', async () => {
  const person = { person: { success: true, data: { data: { firstname: 'Ane' } } } }
  const { start, come, store, calls } = await openLogin({ server: { 'get /person/ane': person } })
  store.commit('SET_USER_IDP_TOKEN', 'mine')
  // Data of the previous customer, which must not pass to the one who logs in now.
  store.commit('GATHER_USER_DATA', { email: 'bo@example.com' })
  const idToken = tokenOf({ sub: 'auth0|ane' })
  tokenEndpoint({ id_token: idToken })
  const state = (await start('Auth0', { isLogin: true })).searchParams.get('state')!
  await come('Auth0', { code: 'c', state })
  expect(store.getters.applicationUserIdpToken).toBe(idToken)
  expect(store.getters.customerDetails?.email).not.toBe('bo@example.com')
  // Taking over this browser is no reason to end the sessions on other devices.
  expect(calls()).not.toContain('get /app-users/logOutAllDevices')
})

it('leaves the order as it is when its customer logs in once more', async () => {
  const { start, come, store } = await openLogin()
  const idToken = tokenOf({ sub: 'auth0|ane' })
  // The same token that the endpoint returns below, so the customer before and after is the same
  // one, and what belongs to the order may stay.
  store.commit('SET_USER_IDP_TOKEN', idToken)
  store.commit('SET_CORVANE_POINTS', { totalPoints: 40 })
  tokenEndpoint({ id_token: idToken })
  const state = (await start('Auth0')).searchParams.get('state')!
  await come('Auth0', { code: 'c', state })
  expect(store.getters.corvanePoints).toEqual({ totalPoints: 40 })
})

it('signs out everywhere after a change of password, also when the server does not answer', async () => {
  const { start, come, store, router } = await openLogin({
    server: { 'get /app-users/logOutAllDevices': refuse(500) },
  })
  store.commit('SET_USER_IDP_TOKEN', 'mine')
  // Marks the coming return as the end of a password change, which leads to signing out instead of
  // in.
  store.commit('SET_IDP_ACTION', 'ChangePassword')
  const state = (await start('TavrinIdp', { isUpdatePassword: true })).searchParams.get('state')!
  await come('TavrinIdp', { code: 'c', state })
  // The server refused to sign out the other devices, yet this browser must forget its token all
  // the same.
  expect(store.getters.applicationUserLoggedIn).toBe(false)
  expect(router.push).toHaveBeenCalledWith({ name: 'Home' })
})

it('takes a token from the address only for the login that this browser started, and cleans the address', async () => {
  const { start, come, store, router } = await openLogin({ tenantId: 6 })
  // No login was started and the token has no nonce: two missing values must not be taken for a
  // match.
  await come('Gigya', { id_token: tokenOf({ sub: 'evil' }) })
  expect(store.getters.applicationUserIdpToken).toBeNull()

  const nonce = (await start('Gigya')).searchParams.get('nonce')!
  // The nonce belongs to another login, so the token is refused. It still has to leave the
  // address, while the unrelated `from` stays.
  await come('Gigya', { from: 'mail', id_token: tokenOf({ sub: 'a', nonce: 'other' }) })
  expect(store.getters.applicationUserIdpToken).toBeNull()
  expect(router.replace).toHaveBeenLastCalledWith({ path: '/', query: { from: 'mail' }, hash: '' })

  // Each start makes a new nonce, and the token that carries this one is accepted.
  const second = (await start('Gigya')).searchParams.get('nonce')!
  expect(second).not.toBe(nonce)
  const token = tokenOf({ sub: 'a', nonce: second })
  await come('Gigya', { id_token: token })
  expect(store.getters.applicationUserIdpToken).toBe(token)
})

it('keeps a customer signed out who has too many devices, and shows why', async () => {
  const activeSessions = { one: { device: {} } }
  // A refusal with a reason of its own: the reply lists the sessions, which the customer is to see
  // instead of a general error.
  const refusal = refuse(403, {
    errorCode: 'MaximumNumberOfAllowedDevicesExceeded',
    data: { activeSessions },
  })
  const { start, come, store, calls } = await openLogin({ server: { 'post /app-users': refusal } })
  tokenEndpoint({ id_token: tokenOf({ sub: 'auth0|abc' }), refresh_token: 'again' })
  const state = (await start('Auth0')).searchParams.get('state')!
  await come('Auth0', { code: 'c', state })
  expect(store.getters.applicationUserLoggedIn).toBe(false)
  expect(store.getters.fraudProtection).toMatchObject({ modalVisible: true, activeSessions })
  // Without a registration there is no signed-in customer, so the record must not be asked for.
  expect(calls()).not.toContain('get /person/abc')
})

// The limit lies at 900 seconds. 899 is just below it and renews; 905 leaves five seconds of
// slack, as the clock runs on between making the token and checking it.
it.each([
  [899, 1],
  [905, 0],
])('renews a sign-in with %i seconds left: %i time(s)', async (secondsLeft, times) => {
  const { come, store } = await openLogin({ idp: { refreshIdpToken: async () => ({ id_token: 'new' }) } })
  const token = tokenOf({ exp: Date.now() / 1000 + secondsLeft })
  store.commit('SET_USER_IDP_TOKEN', token)
  store.commit('SET_USER_REFRESH_TOKEN', 'again')
  // A plain visit without a code is enough to trigger the renewal.
  await come('TavrinIdp', {})
  expect(store.getters.applicationUserIdpToken).toBe(times ? 'new' : token)
})

it('keeps nobody waiting for a record that takes its time', async () => {
  const { start, come, store, calls } = await openLogin({ server: { 'get /person/abc': refuse(500) } })
  tokenEndpoint({ id_token: tokenOf({ sub: 'auth0|abc' }) })
  const state = (await start('Auth0')).searchParams.get('state')!
  vi.useFakeTimers()
  let isDone = false
  void come('Auth0', { code: 'c', state }).then(() => (isDone = true))
  await vi.advanceTimersByTimeAsync(4000)
  // The record keeps failing, yet the callback has ended, and the question about subscriptions
  // wasn't held up by it.
  expect([isDone, calls().includes('get /subscriptions/exists')]).toEqual([true, true])
  // Signing out ends the repeated requests, and the two seconds let the last one run out, so
  // nothing reaches into the next test.
  store.commit('REMOVE_USER_IDP_TOKEN')
  await vi.advanceTimersByTimeAsync(2000)
})

it('asks for the person until the record is there, and no longer than the customer stays signed in', async () => {
  const found = { person: { success: true, data: { data: { firstname: 'Ane' } } } }
  // First an error, then a reply without a person, then the record: both kinds of miss must lead
  // to another attempt, three calls in all.
  const answer = vi.fn().mockReturnValueOnce(refuse(500)).mockReturnValueOnce({}).mockReturnValue(found)
  const { store } = await openLogin({ server: { 'get /person/abc': answer } })
  const { fetchPersonDataWithRetry } = await import('./person')
  store.commit('SET_USER_IDP_TOKEN', 'token')
  vi.useFakeTimers()
  const done = fetchPersonDataWithRetry(store, 'abc', 'token')
  await vi.advanceTimersByTimeAsync(3000)
  await done
  expect(answer).toHaveBeenCalledTimes(3)

  answer.mockReturnValue({})
  // The expectation is attached before time moves on. Otherwise the promise would be rejected with
  // nobody listening, and the run would report an unhandled rejection.
  const given = expect(fetchPersonDataWithRetry(store, 'abc', 'token')).rejects.toThrow('signed out')
  await vi.advanceTimersByTimeAsync(2000)
  store.commit('REMOVE_USER_IDP_TOKEN')
  await vi.advanceTimersByTimeAsync(2000)
  await given
  // The mock counts on from the three calls above, so fewer than seven means at most three more
  // before signing out stopped them.
  expect(answer.mock.calls.length).toBeLessThan(7)
})

it('brings nobody the record of whoever was signed in before', async () => {
  const found = { person: { success: true, data: { data: { firstname: 'Bo' } } } }
  // The first reply is empty, which forces a second attempt, and that leaves a gap in which the
  // customer can change.
  const answer = vi.fn().mockReturnValueOnce({}).mockReturnValue(found)
  const { store } = await openLogin({ server: { 'get /person/bo': answer } })
  const { fetchPersonDataWithRetry } = await import('./person')
  store.commit('SET_USER_IDP_TOKEN', tokenOf({ sub: 'bo' }))
  vi.useFakeTimers()
  const given = expect(fetchPersonDataWithRetry(store, 'bo', tokenOf({ sub: 'bo' }))).rejects.toThrow()
  // Long enough for the first request to go out, short enough that the next is still waiting.
  await vi.advanceTimersByTimeAsync(100)
  store.commit('SET_USER_IDP_TOKEN', tokenOf({ sub: 'ane' }))
  await vi.advanceTimersByTimeAsync(2000)
  // Somebody is signed in, so checking for a token alone wouldn't do: it has to be the token the
  // request began with.
  expect(store.getters.personData?.firstName).toBeUndefined()
  await given
})

it.each(['TavrinIdp', 'Auth0', 'Gigya'] as const)(
  'signs out of %s here even when the server fails',
  async (provider) => {
    const { leave, store } = await openLogin({ server: { 'get /app-users/logOut': refuse(500) } })
    // Signing out may lead to the provider's page. The copy of `location` has an `assign` that
    // does nothing, so the test page stays.
    vi.stubGlobal('location', { ...window.location, assign: vi.fn() })
    store.commit('SET_USER_IDP_TOKEN', 'mine')
    store.commit('PERSON_DATA_SET', { email: 'ane@example.com' })
    leave(provider)
    // `leave` isn't awaited, so the cleared record is the sign that the work is done.
    await vi.waitFor(() => expect(store.getters.personData).toBeUndefined())
    expect(store.getters.applicationUserLoggedIn).toBe(false)
  },
)

it.each([500, 503, 429])('keeps a customer signed in whose provider answers %i', async (status) => {
  // Puts in the real token module, because the subject here is how it reads the provider's status.
  const { store } = await openLogin({ idp: await vi.importActual('./tokens') })
  const trouble = { error: 'temporarily_unavailable' }
  vi.stubGlobal('fetch', async () => Response.json(trouble, { status }))
  store.commit('SET_USER_IDP_TOKEN', 'token')
  store.commit('SET_USER_REFRESH_TOKEN', 'again')
  // Whether the action rejects is left open; what counts is that the token survives trouble that
  // may pass.
  await store.dispatch('RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN').catch(() => undefined)
  expect(store.getters.applicationUserIdpToken).toBe('token')
})
