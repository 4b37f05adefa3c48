/*
 * Tests of the HTTP client that run the real client and interceptors against a function in place
 * of the network. `clientOf` swaps the axios adapter and records each request that reaches it,
 * while `useStore` and `showPage` install a store and a router that the interceptors look up when
 * an answer fails. A test sets up the page, the store and the server's answers, sends a call, and
 * then compares what the caller gets with the recorded requests, the store's log and the router's
 * `push`. Store, router and browser storage are shared between tests, so they are reset before
 * each one.
 */
import { AxiosError, type AxiosInstance, type InternalAxiosRequestConfig } from 'axios'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { flowSetting } from '@/services/appUtils/session'
import { patience } from '@/services/waits'
import { setRouterInstance } from '@/router/routerInstance'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { sameOriginApiBaseUrl, serializeParams } from './addresses'
import { createClient, installInterceptors } from './interceptors'
import { segment } from './path'
import { isRefusal } from './refusal'

/**
 * What a test's server answers. A string in `data` still goes through the client's own body
 * parsing, while an object reaches the caller as it is.
 */
interface Answer {
  status: number
  data?: unknown
}
type Server = (request: InternalAxiosRequestConfig) => Answer | Promise<Answer>

/** A client whose requests end in a function instead of a network. */
function clientOf(server: Server, cachedRoutePrefix?: string) {
  const client = createClient('https://api.test/api', { 'Content-Type': 'application/json' })
  const requests: InternalAxiosRequestConfig[] = []
  // Only the sending is replaced. Interceptors and body transforms still run, so a recorded
  // request has its final headers, address and time limit, and its body is already a JSON string.
  client.defaults.adapter = async (config) => {
    requests.push(config)
    const { status, data } = await server(config)
    const response = { status, data, statusText: '', headers: {}, config }
    // In axios the adapter decides which statuses are failures, so this one has to do it itself.
    if (status >= 200 && status < 300) return response
    // The failure handler takes the status and message from `response`, and the path, token and
    // flags such as `isOrder` from `config`, so the error must carry both.
    throw new AxiosError(`Status ${status}`, undefined, config, undefined, response)
  }
  installInterceptors(client, cachedRoutePrefix)
  return { client, requests }
}

/**
 * Axios looks up header names without regard to case, so this also finds a token that was sent as
 * `AuthorizationIdp`.
 */
const tokenOf = (request?: InternalAxiosRequestConfig) => request?.headers.get('Authorizationidp')
const asCustomer = (token: string, header = 'Authorizationidp') => ({ headers: { [header]: token } })

interface StoreOptions {
  /**
   * Null makes a guest. Leaving it out gives 'old-token', because defaults only replace undefined.
   */
  token?: string | null
  /**
   * The token after a refresh. Null plays a refused refresh, and 'old-token' one that brings
   * nothing new.
   */
  renewed?: string | null
  /** What the login service does when it is asked to renew the session. */
  renewal?: () => Promise<void>
  getters?: Record<string, unknown>
}

/** A store whose refresh takes a while and is shared by all who ask for it meanwhile. */
function useStore({ token = 'old-token', renewed = 'new-token', renewal, getters = {} }: StoreOptions = {}) {
  // This object is also the store's `getters`, so a changed token is visible to the interceptors
  // at once. The given getters are spread last and win over the defaults.
  const state: Record<string, unknown> = { featureToggles: {}, applicationUserIdpToken: token, ...getters }
  let refreshing: Promise<void> | undefined
  // Counts the refreshes that were begun, not how often one was asked for. Three calls that share
  // one refresh count as 1.
  let refreshes = 0
  // Commits and dispatches in the order they came, by type only. Payloads of actions can be read
  // from the `dispatch` mock.
  const log: string[] = []
  const store = {
    getters: state,
    commit: (type: string) => void log.push(type),
    dispatch: vi.fn(async (type: string, _payload?: unknown) => {
      log.push(type)
      // Runs before `dispatch` returns its promise, so the customer is a guest even for code that
      // doesn't await the sign-out.
      if (type === 'SIGN_OUT') state.applicationUserIdpToken = null
      if (type !== 'RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN') return
      // A custom renewal neither changes the token nor counts as a refresh.
      if (renewal) return renewal()
      refreshing ??= new Promise<void>((resolve) => {
        refreshes++
        // Longer than the 1 ms that `acceptsOnly` takes to answer, so that calls refused together
        // find the refresh still running and join it.
        setTimeout(() => {
          state.applicationUserIdpToken = renewed
          refreshing = undefined
          resolve()
        }, 5)
      })
      await refreshing
    }),
  }
  setStoreInstance(store as unknown as AppStore)
  // `refreshes` is a function because tests destructure the result: a plain number would stay at
  // 0.
  return { store, state, log, refreshes: () => refreshes }
}

const push = vi.fn()
const showPage = (name: string) =>
  setRouterInstance({
    push,
    currentRoute: { value: { name, path: `/${name}`, fullPath: `/${name}` } },
  } as never)

// `window.CHANNEL_ALIAS` is not reset here, so a test that sets it has to put it back itself.
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  flowSetting.remove()
  push.mockReset()
  // Without a store, the failure handler passes errors on untouched. Tests of the session or of
  // reporting must call `useStore` first.
  setStoreInstance(null)
  showPage('Home')
})

const acceptsOnly =
  (token: string): Server =>
  async (request) => {
    // Lets parallel calls all set off with the old token before the first of them is refused.
    await new Promise((resolve) => setTimeout(resolve, 1))
    // The answer repeats the address, which shows the test how the replay was addressed.
    return tokenOf(request) === token
      ? { status: 200, data: request.url }
      : { status: 401, data: { message: 'expired' } }
  }

describe('an expired customer session', () => {
  it('is refreshed once for parallel calls, each sent once more with its body, and nobody is signed out', async () => {
    const { log, refreshes } = useStore()
    const { client, requests } = clientOf(acceptsOnly('new-token'))
    const answers = await Promise.all([
      client.get('/a', asCustomer('old-token')),
      client.post('/b', { dish: 'Burger' }, asCustomer('old-token', 'AuthorizationIdp')),
      client.get('/person/old-token', asCustomer('old-token')),
    ])
    // The third address contains the token itself, so the replay must replace it there as well as
    // in the header.
    expect(answers.map(({ data }) => data)).toEqual(['/a', '/b', '/person/new-token'])
    expect(refreshes()).toBe(1)
    // Three calls, each refused once and then replayed: 3 × 2 = 6.
    expect(requests).toHaveLength(6)
    // The body is already a string when the call is replayed. Encoding it a second time would wrap
    // it in quotes, so both bodies must be identical.
    expect(requests.filter(({ url }) => url === '/b').map(({ data }) => data)).toEqual(
      Array(2).fill('{"dish":"Burger"}'),
    )
    expect(log).not.toContain('SIGN_OUT')
    expect(localStorage.getItem('refreshTokenStatus')).toBeNull()
  })

  it('does not sign out a customer whose call set off with an older token than the store has', async () => {
    const { refreshes, log } = useStore({ token: 'new-token' })
    // The mark of a refresh under way must not be taken as proof that this call has already had
    // its second chance.
    localStorage.setItem('refreshTokenStatus', 'initiated')
    const { client } = clientOf(acceptsOnly('new-token'))
    expect((await client.get('/late', asCustomer('old-token'))).data).toBe('/late')
    // The store's token is already newer than the refused one, so the call is repeated with it and
    // no refresh is needed.
    expect(refreshes()).toBe(0)
    expect(log).toEqual([])
  })

  it.each([
    ['expired', 'bo'],
    ['user-logged-out', 'bo'],
    ['user-logged-out', null],
  ])('says nothing of who has this device by the time of the answer: %s, %s', async (message, owner) => {
    // Has the shape of a JWT, with the customer's id as `sub` in the middle part. Here the ids
    // must differ, since they tell a changed customer from a renewed token.
    const tokenOf = (sub: string) => `x.${btoa(JSON.stringify({ sub }))}.x`
    // `&&` hands on null for a guest. Undefined would bring back the default 'old-token'.
    const { log } = useStore({ token: owner && tokenOf(owner) })
    const { client, requests } = clientOf(() => ({ status: 401, data: { message } }))
    expect(await client.post('/subscriptions/cancel', {}, asCustomer(tokenOf('emil')))).toBeUndefined()
    // No replay, refresh, sign-out or dialog: the refusal concerns emil, while the device now
    // belongs to bo or to nobody.
    expect([requests.length, log]).toEqual([1, []])
  })

  it.each([
    ['another request has ended the login first', { token: null }, 401, '/UserData'],
    ['the platform doesn’t know the customer', { getters: { isSubscribeFlow: true } }, 404, undefined],
  ])('says that what was pressed is not done: %s', async (_name, options, status, returnTo) => {
    showPage('UserData')
    const { log } = useStore(options)
    const { client } = clientOf(() => ({ status, data: { message: 'user-not-found' } }))
    const sent = client.post('/subscriptions/cancel', {}, { ...asCustomer('old-token'), isPress: true })
    expect(await sent).toBeUndefined()
    // SIGN_OUT is left out of the comparison. What counts is that the dialog appears exactly once.
    expect(log.filter((type) => type !== 'SIGN_OUT')).toEqual(['SET_GLOBAL_INFO_DIALOG'])
    // `toEqual` treats an undefined property like a missing one, so the second row also passes if
    // `returnTo` is not set at all.
    expect(push.mock.calls).toEqual([[{ path: '/check-email', state: { email: undefined, returnTo } }]])
  })

  it('says that a membership was not begun, though its page only reads the account', async () => {
    showPage('InitializeSubscription')
    useStore()
    const { client } = clientOf(() => ({ status: 401, data: { message: 'user-logged-out' } }))
    // A read without `isPress`, so the way back to this page must come from the page's name and
    // not from the request.
    expect(await client.get('/subscriptions/exists', asCustomer('old-token'))).toBeUndefined()
    const state = { email: undefined, returnTo: '/InitializeSubscription' }
    expect(push.mock.calls).toEqual([[{ path: '/check-email', state }]])
  })

  it('ends after one replay when the resource refuses for ever, even while other calls succeed', async () => {
    const { log, refreshes } = useStore()
    const { client, requests } = clientOf(async ({ url }) => {
      // The successful poll clears the refresh mark while '/refused' is still waiting. The limit
      // of one replay therefore can't rest on that mark alone, or the call would go round for
      // ever.
      if (url === '/refused') await client.get('/poll')
      return { status: url === '/poll' ? 200 : 401 }
    })
    expect(await client.get('/refused', asCustomer('old-token'))).toBeUndefined()
    expect(requests.filter(({ url }) => url === '/refused')).toHaveLength(2)
    expect(refreshes()).toBe(1)
    expect(log).toContain('SIGN_OUT')
    expect(push).toHaveBeenCalledWith('/check-email')
  })

  it.each([
    ['productCatalog', 'expired', false, []],
    ['productCatalog', 'user-logged-out', true, []],
    ['SubscriptionFinished', 'user-logged-out', true, []],
    ['SubscriptionFinished', 'expired', true, []],
    ['UserOrdersList', 'expired', true, ['/check-email']],
  ])(
    'takes nobody from their dishes, or from the word that their payment has arrived: on %s, after "%s"',
    async (page, message, isSignedOut, opened) => {
      showPage(page)
      const assign = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
      // The refresh succeeds but yields the same token, so the replay would be refused again.
      const { log } = useStore({ renewed: 'old-token' })
      const { client } = clientOf(() => ({ status: 401, data: { message } }))
      // Some rows may reject and others resolve with undefined. This test looks only at the side
      // effects.
      await client.get('/user-punch-cards', asCustomer('old-token')).catch(() => undefined)
      expect([log.includes('SIGN_OUT'), push.mock.calls.flat()]).toEqual([isSignedOut, opened])
      expect(assign).not.toHaveBeenCalled()
    },
  )

  it.each([
    ['expired', { renewed: 'old-token' }],
    ['expired', { renewed: null }],
    ['user-logged-out', {}],
  ])(
    'asks who sends an order to sign in first, and leads them back to it: %s, %j',
    async (message, options) => {
      showPage('checkoutCart')
      const { log } = useStore(options)
      const { client } = clientOf(() => ({ status: 401, data: { message } }))
      // `isOrder` makes the refusal reach the caller as an error. Undefined would leave open
      // whether the order was placed.
      const sent = client.post('/orders', {}, { ...asCustomer('old-token'), isOrder: true })
      expect(isRefusal(await sent.catch((failure: unknown) => failure))).toBe(true)
      expect(log).toEqual(expect.arrayContaining(['SIGN_OUT', 'SET_GLOBAL_INFO_DIALOG']))
      // The way back is '/checkout', although the page shown here has the path '/checkoutCart'.
      expect(push.mock.calls).toEqual([[{ path: '/check-email', state: { returnTo: '/checkout' } }]])
    },
  )

  it.each([
    ['silent', () => new Promise<void>(() => {})],
    ['in trouble', () => Promise.reject(new Error('The provider answers 500'))],
  ])('stays refused while the login service is %s: the order was not placed', async (_name, renewal) => {
    vi.useFakeTimers()
    const { log } = useStore({ renewal })
    const { client, requests } = clientOf(() => ({ status: 401 }))
    // The handler is attached before the clock moves, as the call may reject while the timers run.
    const sent = client.post('/orders', {}, asCustomer('old-token')).catch((failure: unknown) => failure)
    await vi.advanceTimersByTimeAsync(20_000)
    vi.useRealTimers()
    // If the call is still pending, the race yields 'nothing' and the test fails at once instead
    // of hanging. `sent` comes first so that it wins when it has settled.
    expect(isRefusal(await Promise.race([sent, 'nothing']))).toBe(true)
    expect(requests).toHaveLength(1)
    expect(log).not.toContain('SIGN_OUT')
  })

  it('sends no order as a guest when the refresh was refused', async () => {
    useStore({ renewed: null })
    const { client, requests } = clientOf(() => ({ status: 401 }))
    expect(await client.post('/orders', {}, asCustomer('old-token'))).toBeUndefined()
    // After the refused refresh the store has no token. A replay would go out without a customer,
    // so the single request must remain the only one.
    expect(requests).toHaveLength(1)
  })

  it.each([
    ['signed out elsewhere', 'desktopBrowser', 'user-logged-out'],
    ['on a kiosk', 'kiosk', 'expired'],
  ] as const)('%s: clears the customer and starts anew', async (_name, channel, message) => {
    const assign = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
    const { log, refreshes } = useStore()
    window.CHANNEL_ALIAS = channel
    const { client, requests } = clientOf(() => ({ status: 401, data: { message } }))
    expect(await client.get('/a', asCustomer('old-token'))).toBeUndefined()
    // Put back before the assertions, since later tests expect no channel.
    window.CHANNEL_ALIAS = undefined
    expect(log).toContain('SIGN_OUT')
    expect(assign).toHaveBeenCalledWith('/')
    expect([requests.length, refreshes()]).toEqual([1, 0])
  })
})

describe('a failed call', () => {
  it.each([
    ['a staff call that is refused', { status: 401, data: { message: 'no' } }, { message: 'no' }],
    ['an answer without a body', { status: 500 }, expect.any(AxiosError)],
    ['a file that is refused', { status: 404, data: new Blob(['{"errorCode":"x"}']) }, { errorCode: 'x' }],
  ])('%s reaches the caller and the global error action', async (_name, answer, reported) => {
    const { store } = useStore()
    const { client } = clientOf(() => answer)
    // 'Authorization' is not the customer's header, so even a 401 is reported here instead of
    // starting a renewal.
    await expect(client.get('/orders', { headers: { Authorization: 'staff' } })).rejects.toBeInstanceOf(
      AxiosError,
    )
    // The action gets the body if there is one, otherwise the error itself. A body that arrived as
    // a file is read as JSON first.
    expect(store.dispatch.mock.calls).toEqual([['ADD_GLOBAL_ERROR', reported]])
  })

  it('of the client log is never reported, whether it was sent or not', async () => {
    const { store } = useStore()
    const { client, requests } = clientOf(() => ({ status: 500 }))
    await expect(client.post('/clientlogging', '{}')).rejects.toThrow()
    // With this channel the request fails while it is being prepared. Such an error holds no
    // request, so its path must be remembered separately to recognise the client log.
    window.CHANNEL_ALIAS = 'tv'
    await expect(client.post('/clientlogging', '{}')).rejects.toThrow('InvalidChannel')
    expect(store.dispatch).not.toHaveBeenCalled()
    // The same failure on another path is reported, which shows that the silence above depends on
    // the path.
    await expect(client.get('/orders')).rejects.toThrow('InvalidChannel')
    window.CHANNEL_ALIAS = undefined
    expect(store.dispatch).toHaveBeenCalledOnce()
    expect(requests).toHaveLength(1)
  })
})

// The columns are the flow, the method, the time limit named by the caller and the one expected. A
// named limit wins: a post with `patience.answer` keeps it instead of getting `patience.order`.
it.each([
  ['shop', 'get', undefined, patience.answer],
  ['shop', 'post', undefined, patience.order],
  ['shop', 'delete', undefined, patience.order],
  ['shop', 'post', patience.answer, patience.answer],
  ['admin', 'get', undefined, patience.longest],
  ['admin', 'put', patience.list, patience.list],
] as const)(
  'a request on a page of the %s to %s, which names %s ms, ends after %s',
  async (flow, method, timeout, expected) => {
    flowSetting.set(flow)
    const { client, requests } = clientOf(() => ({ status: 200 }))
    await client.request({ url: '/orders', method, timeout })
    expect(requests[0]!.timeout).toBe(expected)
  },
)

describe('the body of an answer', () => {
  it.each([['<!doctype html><title>Sign in to the hotel network</title>'], ['{"data": [{"id": 1, "na']])(
    'that is not ours fails the call: %s',
    async (data) => {
      const { store } = useStore()
      // The status is 200, so it is the parsing of the body that has to turn this into a failure.
      // The first text begins with "<", the second is JSON that was cut off.
      const { client } = clientOf(() => ({ status: 200, data }))
      await expect(client.get('/orders')).rejects.toBeInstanceOf(AxiosError)
      expect(store.dispatch).toHaveBeenCalledWith('ADD_GLOBAL_ERROR', expect.any(AxiosError))
    },
  )

  it('may be plain text or nothing, and a refusal may be a page', async () => {
    const { client } = clientOf(({ url }) =>
      url === '/refused'
        ? { status: 502, data: '<html>' }
        : { status: 200, data: url === '/text' ? 'A12' : '' },
    )
    // 'A12' is no JSON, but doesn't begin like a page, an object or a list, so it is passed on as
    // text. An empty body is not parsed at all.
    expect([(await client.get('/text')).data, (await client.get('/nothing')).data]).toEqual(['A12', ''])
    // From status 300 on, an unreadable body is left alone. Otherwise a parsing error would take
    // the place of the 502.
    await expect(client.get('/refused')).rejects.toMatchObject({ response: { status: 502 } })
  })
})

describe('headers of a request', () => {
  const headersOf = async (send: (client: AxiosInstance) => Promise<unknown>) => {
    const { client, requests } = clientOf(() => ({ status: 200 }))
    await send(client)
    return requests[0]!.headers
  }

  it('name the request, the app and the channel, which stored overrides cannot change', async () => {
    localStorage.setItem('overrideHeaders', '{"X-Request-TraceId":"mine","X-Support":"yes"}')
    const headers = await headersOf((client) => client.get('/a'))
    expect(headers.get('X-Request-TraceId')).toMatch(/^RT-[0-9A-F]{12}$/)
    expect(headers.get('X-App-Version')).toBe('Browser')
    expect(headers.get('X-Support')).toBe('yes')
    // Readable overrides leave the request without a cache policy, whereas the damaged ones in the
    // next test leave the usual policy in place.
    expect(headers.has('cache-control')).toBe(false)
  })

  it('ignore overrides that are damaged, and say so', async () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    localStorage.setItem('overrideHeaders', 'not JSON')
    expect((await headersOf((client) => client.get('/a'))).get('cache-control')).toBe('max-age=60')
    expect(warn).toHaveBeenCalledWith(expect.stringContaining('overrideHeaders'))
  })

  it.each([
    [null, 'max-age=60'],
    ['1', 'no-cache'],
  ])('ask staff devices (%s) and others for their cache policy', async (adminUser, policy) => {
    // Null must not be stored: `setItem` would turn it into the text 'null', and the key would
    // exist.
    if (adminUser) localStorage.setItem('admin-user', adminUser)
    expect((await headersOf((client) => client.get('/a'))).get('cache-control')).toBe(policy)
  })
})

describe('the cached route', () => {
  it.each([
    ['get', '/shops?onlyActive=true', true],
    ['get', 'target-groups', true],
    ['get', '/intusr/shops', true],
    ['get', '/orders', false],
    ['post', '/shops', false],
  ] as const)('%s %s: %s', async (method, url, isCached) => {
    // Without this toggle no request takes the cached route, whatever its path.
    useStore({ getters: { featureToggles: { useApiCdnCaching: true } } })
    const { client, requests } = clientOf(() => ({ status: 200 }), '/api/')
    await client.request({ method, url })
    // The same request is sent again as staff. It must go directly in each row, even where the
    // first one was cached.
    flowSetting.set('admin')
    await client.request({ method, url })
    const direct = 'https://api.test/api'
    expect(requests.map(({ baseURL }) => baseURL)).toEqual([
      isCached ? sameOriginApiBaseUrl('/api/') : direct,
      direct,
    ])
  })
})

describe('addresses', () => {
  it('write lists and records so that the backend reads them as such', () => {
    const params = {
      'status[$in]': ['pending'],
      shopParams: { onlyActive: true },
      deleted: undefined,
      deliveryMethod: 0,
    }
    // '[]' is added to the name of a list, even one that already ends in a bracket. Undefined is
    // dropped, but 0 is a value and stays.
    expect(decodeURIComponent(serializeParams(params))).toBe(
      'status[$in][]=pending&shopParams={"onlyActive":true}&deliveryMethod=0',
    )
  })

  it('keep an id in its place', () => {
    // A slash in an id must not open a new path segment. For '..' a single encoding is not enough,
    // because URL parsers also read '%2E%2E' as the parent folder, so the percent sign is encoded
    // too.
    expect(['a1-b2', 'x/../orders', '..', 'auth0|1'].map(segment)).toEqual([
      'a1-b2',
      'x%2F..%2Forders',
      '%252E%252E',
      'auth0%7C1',
    ])
  })
})
