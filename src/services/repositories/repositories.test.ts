/*
 * Checks what the repositories send and what they make of the answers, by spying on the real HTTP
 * clients. Before each test the five verbs of three clients are set to note their request in
 * `calls` and to resolve with what `answer` returns. A test therefore sets `answer` and the
 * store's getters first, then calls a repository and reads `calls`. The tests of the feature
 * toggles go another way: they load fresh modules and spy on the client of those.
 */
import { AxiosError, type AxiosResponse } from 'axios'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import appconfig from '@/config/appconfig'
import { flowSetting } from '@/services/appUtils/session'
import { scannerCodeRepository } from '@/services/customer/scannerCodes'
import { subscriptionService } from '@/services/customer/subscriptions'
import { userFeedbackService } from '@/services/customer/userFeedback'
import type { Order } from '@/services/contracts'
import { apiClient, apiV2Client, cdnApiClient, type HttpClient } from '@/services/http'
import { patience } from '@/services/waits'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import {
  appUserRepository,
  fileStaticRepository,
  groupOrderRepository,
  orderRepository,
  paymentsService,
  personRepository,
  priceRulesService,
  productCatalogService,
  productStatisticsRepository,
  serverDataService,
  recommendationEngineService,
  shopOptionsRepository,
  shopRepository,
} from '.'

const methods = ['get', 'post', 'put', 'patch', 'delete'] as const
type Method = (typeof methods)[number]

/**
 * One request in a form that toEqual can compare. Fields that are undefined count as absent there,
 * so the expectations below leave them out.
 */
interface Call {
  api: string
  method: Method
  path: string
  body: unknown
  params: Record<string, unknown> | undefined
  headers: Record<string, unknown> | undefined
  timeout?: number
}

/**
 * Replaced before each test, so index 0 is the first request of the test at hand.
 */
let calls: Call[]
/** Returns or throws the answer to a request. */
let answer: (call: Call) => unknown

const record = (client: HttpClient, api: string) => {
  for (const method of methods) {
    // get and delete take (path, options), the others (path, body, options). The options are thus
    // at index 0 or 1 of what follows the path.
    const hasBody = !['get', 'delete'].includes(method)
    vi.spyOn(client, method).mockImplementation(async (path: string, ...rest: unknown[]) => {
      const options = rest[hasBody ? 1 : 0] as Partial<Call> | undefined
      const body = hasBody ? rest[0] : undefined
      const { params, headers, timeout } = options ?? {}
      const call = { api, method, path, body, params, headers, ...(timeout && { timeout }) }
      // Noted before the answer is made, so a request that is refused is in the list as well.
      calls.push(call)
      // If `answer` throws, this async function rejects, just as a client does for a refused
      // request.
      return { data: answer(call) } as never
    })
  }
}

/**
 * The store keeps this one object for all tests. It is emptied key by key below, and tests can
 * change it after the store is set.
 */
const getters: Record<string, unknown> = {}
const commit = vi.fn()

beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  flowSetting.remove()
  commit.mockReset()
  calls = []
  answer = () => 'body'
  // Recording is set anew each time, which also replaces what a test gave a spy, such as the patch
  // that resolves with undefined.
  record(apiClient, 'v1')
  record(apiV2Client, 'v2')
  record(cdnApiClient, 'cdn')
  for (const name of Object.keys(getters)) delete getters[name]
  Object.assign(getters, { featureToggles: {}, lastLocale: 'da' })
  setStoreInstance({ getters, commit } as unknown as AppStore)
})

/**
 * An error with a response, so the server did answer. A plain `new AxiosError('lost')` has none,
 * and the order tests rely on that difference.
 */
const refused = (status: number, data: unknown) =>
  new AxiosError('refused', undefined, undefined, undefined, { status, data } as AxiosResponse)
const basket = { products: [], channel: 'kiosk', experimentType: 'CrossSell' as const }
const sent = () => calls.map(({ api, method, path }) => `${api} ${method} ${path}`)

it('asks the membership service for an activation, the ways to pay and a scanner code', async () => {
  const { tenantId } = appconfig
  const headers = { Authorizationidp: 'token' }
  // The calls are awaited one after the other, so the order of `calls` is certain.
  const answers = [
    await subscriptionService.activateSubscriptionPlan('token', { paymentId: 'p' }),
    await subscriptionService.getPaymentMethodStatus('token', 'shop'),
    await scannerCodeRepository.get('a/b', 101),
    await scannerCodeRepository.get('c', 101, true),
  ]
  // The services unwrap the reply: "body" arrives, not { data: "body" }.
  expect(answers).toEqual(Array(4).fill('body'))
  // The slash in "a/b" must be encoded, or it would split the path. The last argument of the
  // fourth call moves it to the v2 API.
  expect(calls).toEqual([
    {
      api: 'v1',
      method: 'post',
      path: '/subscriptions/activate-plan',
      body: { tenantId, paymentId: 'p' },
      headers,
    },
    {
      api: 'v1',
      method: 'get',
      path: '/subscriptions/payment-methods',
      params: { tenantId, shopId: 'shop' },
      headers,
    },
    { api: 'v1', method: 'get', path: '/generate-qr-code/a%2Fb', params: { tenantId: 101 } },
    { api: 'v2', method: 'get', path: '/generate-qr-code/c', params: { tenantId: 101 } },
  ])
})

it('reads and writes for the staff with their token alone', async () => {
  await fileStaticRepository.listFiles({ tenantId: 2 })
  await productStatisticsRepository.findProductStatistics('staff')
  await shopOptionsRepository.find('staff', true)
  await shopOptionsRepository.set({ paymentOptions: {} }, { shopId: 'a' }, 'staff')
  const headers = { Authorization: 'staff' }
  expect(calls).toEqual([
    { api: 'v1', method: 'get', path: '/file-static', params: { tenantId: 2 } },
    { api: 'v1', method: 'get', path: '/product-statistics', headers },
    { api: 'v1', method: 'get', path: '/shop-options', params: { allShops: 1 }, headers },
    {
      api: 'v1',
      method: 'post',
      path: '/shop-options',
      body: { paymentOptions: {} },
      params: { shopId: 'a' },
      headers,
    },
  ])
})

describe('an order', () => {
  /** The server won't change the order; asked for it, it answers `state`. */
  const failPatch = (failure: unknown, state: unknown) => {
    answer = ({ method }) => {
      // A patch gets the failure and a get the state. A post is in neither entry, so it falls
      // through to "new", which tells a new order from the old one.
      const reply = { patch: failure, get: state }[method as string] ?? 'new'
      if (reply instanceof AxiosError) throw reply
      return reply
    }
  }
  // The extId has to match the cartOrderId that is sent: stateOf takes an order with another id
  // for an unknown one, not for an unpaid one.
  const unpaid = { extId: 'x/1', status: 'pending' }

  // In each case the refusal is clear, and the state that is read next confirms it: the old order
  // is unpaid or gone, so a new one can't be a second purchase.
  it.each([
    ['was given up at its payment', refused(410, {}), unpaid],
    ['is past its time', refused(400, {}), unpaid],
    ['is gone', refused(404, { code: 404 }), refused(404, { code: 404 })],
  ])(
    'that cannot replace one that %s is a new one, with the same body and identity',
    async (_, no, state) => {
      // With both tokens present, the customer's own must win over the shared one, in the first
      // request and in the last.
      getters.applicationUserIdpToken = 'shared'
      getters.userIdpToken = 'own'
      failPatch(no, state)
      expect((await orderRepository.sendOrder({ cartOrderId: 'x/1' }))?.data).toBe('new')
      // The read stands between the two writes: a new order may go out only once the state of the
      // old one is known.
      expect(sent()).toEqual(['v1 patch /orders/x%2F1', 'v1 get /orders/x%2F1', 'v1 post /orders'])
      expect(calls[2]!.body).toEqual(calls[0]!.body)
      expect([calls[0], calls[2]].map((call) => call!.headers)).toEqual(
        Array(2).fill({ Authorizationidp: 'own' }),
      )
    },
  )

  it('that staff edit is never sent as a new one', async () => {
    getters.jwtToken = 'staff'
    failPatch(refused(410, {}), unpaid)
    await expect(
      orderRepository.sendOrder({ cartOrderId: 'x/1', isEditMode: true, isAdmin: true }),
    ).rejects.toThrow()
    // Not even the state is read: for staff the refusal itself is the end.
    expect(sent()).toEqual(['v1 patch /orders/x%2F1'])
    expect(calls[0]!.headers).toEqual({ Authorization: 'staff' })
  })

  // In these cases the first order may still count. After a lost answer or a 500 the state
  // "unpaid" is not enough, since the change may yet take effect. After the 409 the state says
  // paid. The last 404 carries a page instead of the server's own code, so it proves nothing.
  it.each([
    ['whose answer was lost', new AxiosError('lost'), unpaid],
    ['that the server stumbled over', refused(500, '<html>'), unpaid],
    ['that is paid by now', refused(409, {}), { ...unpaid, status: 'confirmed', orderNumber: 'TO1' }],
    ['of which only a proxy says that it is gone', refused(404, '<html>'), refused(404, '<html>')],
  ])('%s is not sent a second time beside the first', async (_, failure, state) => {
    failPatch(failure, state)
    // toBe asks for the same error object, so the caller can still look at the response of the
    // first failure.
    await expect(orderRepository.sendOrder({ cartOrderId: 'x/1' })).rejects.toBe(failure)
    expect(sent()).not.toContain('v1 post /orders')
  })

  it('ends where the session ended: that is neither success nor a reason for a new order', async () => {
    // Replaces the recording for patch, so the empty list below means that neither a read nor a
    // new order followed.
    vi.spyOn(apiClient, 'patch').mockResolvedValue(undefined)
    expect(await orderRepository.sendOrder({ cartOrderId: '1' })).toBeUndefined()
    expect(sent()).toEqual([])
  })

  // The stored text is parsed as JSON and then checked by type and value: the number 3 and true
  // are carried, but the string "3", the number 5 and text that can't be parsed are not.
  it.each([
    ['3', 3],
    ['true', true],
    ['"3"', undefined],
    ['5', undefined],
    ['not JSON', undefined],
  ])('with the stored test mode %s carries %s, and leaves its draft untouched', async (stored, dryRun) => {
    vi.spyOn(console, 'error').mockImplementation(() => {})
    localStorage.setItem('dryRun', stored)
    getters.featureToggles = { useNestOrderPaymentFlow: true }
    // Frozen on both levels, since a write to a frozen object throws in a module. A change to the
    // draft or to its nested options would fail the test.
    const draft = Object.freeze({
      orderOptions: Object.freeze({ mustBeHeated: true }),
      paymentType: 'terminalPayment',
    })
    await orderRepository.sendOrder(draft)
    expect(calls[0]).toMatchObject({
      api: 'v2',
      body: {
        paymentType: 'terminalPayment',
        isPrepaid: false,
        extendedData: null,
      },
    })
    // Compared as a whole, so an unexpected option fails the test. Where dryRun is undefined,
    // toEqual accepts that the key is missing.
    const orderOptions = { mustBeHeated: true, languageCode: 'da', useNestOrderPaymentFlow: true, dryRun }
    expect((calls[0]!.body as { orderOptions: object }).orderOptions).toEqual(orderOptions)
    // toMatchObject overlooks additional keys, so the absence of this one needs a check of its
    // own.
    expect(calls[0]!.body).not.toHaveProperty('subscriptionEnabled')
  })
})

describe('a refused group-order call', () => {
  // Without a message the error has no response at all, as when the server can't be reached.
  const refusal = (message?: string) =>
    new AxiosError(
      '',
      undefined,
      undefined,
      undefined,
      message ? ({ status: 400, data: { message } } as never) : undefined,
    )

  // Two messages have texts of their own. An unknown message and a missing response share the
  // general one.
  it.each([
    [refusal('order_finished'), 'orderFinished'],
    [refusal('order_not_found'), 'orderNotFound'],
    [refusal('other'), 'generalGroupOrderError'],
    [refusal(), 'generalGroupOrderError'],
  ])('tells the customer why and resolves with nothing (%#)', async (failure, text) => {
    answer = () => {
      throw failure
    }
    // The call resolves with undefined instead of rejecting, so the dialog is the sign of what
    // went wrong.
    expect(await groupOrderRepository.validateGroupOrderInvitation('g', 100, { commit })).toBeUndefined()
    expect(commit).toHaveBeenCalledWith(
      'SET_GLOBAL_INFO_DIALOG',
      `shopComponents.gt2.shoppingCart.groupOrder.${text}`,
    )
  })
})

describe('the catalog', () => {
  it('is asked for by version, shop and serving option on the v2 API', async () => {
    const productCatalog = { products: [], categories: [], departments: [] }
    // The v2 answer wraps the catalog. The toBe below proves that the inner object is handed on,
    // not a copy.
    answer = () => ({ productCatalog })
    sessionStorage.setItem('version', 'next')
    flowSetting.set('admin')
    // The 0 is a delivery choice and must reach the parameters, though it is falsy. The cached
    // route is asked for as well, yet the admin flow gets the plain v2 client.
    expect(await productCatalogService.getProductCatalogData(null, true, true, 'shop', 0)).toBe(
      productCatalog,
    )
    expect(calls[0]).toMatchObject({
      api: 'v2',
      path: '/intusr/productCatalog/v-next',
      params: { shopId: 'shop', deliveryMethod: 0, includeDeactivatedProducts: true },
    })
  })

  it('is none when its answer was cut off', async () => {
    // JSON that was cut off stays a string. A string has no `products`, so wholeCatalog finds no
    // array and gives undefined.
    answer = () => '{"products":[{"id":'
    expect(await productCatalogService.getProductCatalogData()).toBeUndefined()
  })

  it.each([
    ['shop', 'cdn', false],
    ['admin', 'v1', true],
  ] as const)('is fresh for staff: in the %s flow it comes from %s', async (flow, api, forceRefresh) => {
    flowSetting.set(flow)
    // The cached route is asked for in both flows, so the difference in client and flags comes
    // from the flow alone.
    await productCatalogService.getProductCatalogData(null, false, true)
    expect(calls[0]).toMatchObject({ api, params: { forceRefresh, clearRedisCache: !forceRefresh } })
  })
})

// The third entry of a row is a key of `patience`, so the test follows if a length is changed
// there.
it.each([
  ['recommended dishes', () => recommendationEngineService.getRecommendations(basket, 100), 'page'],
  ['dishes', () => productCatalogService.getProductCatalogData(), 'list'],
  ['dishes of a shop', () => productCatalogService.getProductCatalogData(null, true), 'list'],
  ['earlier orders', () => appUserRepository.getOrdersOfLastYear('token', 3), 'list'],
  ['an invitation code', () => appUserRepository.update('bo', { updateFriendInviteCode: true }), 'answer'],
  ['an order', () => orderRepository.sendOrder({} as Order), 'order'],
  ['a change of an order', () => orderRepository.sendOrder({ cartOrderId: 'a' } as Order), 'order'],
  ['a payment', () => paymentsService.savePayment({}, 'post'), 'order'],
  ['a file', () => fileStaticRepository.downloadFile('menu.pdf', 2), 'longest'],
  ['pictures', () => userFeedbackService.uploadImages({ formData: new FormData() }), 'longest'],
] as const)('gives %s a time of their own', async (_, ask, length) => {
  // "body" need not be an answer that the service can use. What becomes of it is ignored, since
  // the request has been noted by then.
  await ask().catch(() => undefined)
  // The arrays must be equally long, so this also says that one request was sent.
  expect(calls).toMatchObject([{ timeout: patience[length] }])
})

it('writes each request as the backend expects it', async () => {
  getters.retroactivePointsAssignmentPendingOrderId = null
  await appUserRepository.registerUser({ idpToken: 't', payload: { tenantId: 7 } })
  // Switched on after the registration, which therefore goes to v1, while the two calls that
  // follow go to v2.
  getters.featureToggles = { useNestAppUsersEndpoint: true }
  await appUserRepository.logOutUser('t', 6)
  await appUserRepository.getOrdersOfLastYear('t', 3, [1, 2])
  await personRepository.verifyPersonExistsByEmail(100, 'a@b.dk')
  // The 99 is replaced by the configured tenant, as the parameters of the fifth call show.
  await priceRulesService.findAll({ tenantId: 99 })
  await serverDataService.setServerData({
    settingName: 'a',
    settingValue: 1,
    useOrluneNest: true,
    jwtToken: 's',
  })
  await shopRepository.update('1', { id: '1', shopName: 'A' }, { authToken: null, jwtToken: 's' })
  expect(sent()).toEqual([
    'v1 post /app-users',
    'v2 get /app-users/logOut',
    'v2 get /orders/getUserOrders?limit=3&deliveryMethods=1,2',
    'v1 get /person',
    'v1 get /price-rules',
    'v2 patch /tenants/2',
    'v1 put /shops/1',
  ])
  expect(calls[0]!.body).toEqual({ tenantId: 7, clientTraceId: '', orderNumber: null })
  // Encoded once at this point. The client encodes the percent sign again when it writes the
  // query, which makes the two rounds that the backend expects.
  expect(calls[3]!.params).toEqual({ tenantId: 100, email: 'a%40b.dk' })
  expect(calls[4]!.params).toEqual({ $limit: '10000', tenantId: 2 })
  // An authToken of null is not made up for by the jwtToken: the request goes without headers.
  expect(calls[6]!.headers).toBeUndefined()
})

describe('the feature toggles', () => {
  const load = async () => {
    // The service keeps its record in its module, so each test needs a new one. The client is
    // imported again too, because the one at the top of the file belongs to the old modules and a
    // spy on it would see nothing.
    vi.resetModules()
    const { apiClient: client } = await import('@/services/http')
    const get = vi.spyOn(client, 'get')
    return { get, service: (await import('./featureToggleService')).featureToggleService }
  }

  it('are loaded once for all who ask, and again only when forced', async () => {
    const { get, service } = await load()
    get.mockResolvedValue({ data: { a: { value: 1 } } } as never)
    // The getter that doesn't wait throws until a record has been loaded.
    expect(() => service.getFeatureToggles()).toThrow('This must be a programming error. ')
    // With the third argument true it resolves with an empty record and sends nothing, as the
    // count of one request below confirms.
    expect(await service.getFeatureTogglesAsPromise(false, false, true)).toEqual({})
    // The second caller joins the request that the first has under way, so two calls cost one
    // request.
    await Promise.all([service.getFeatureTogglesAsPromise(true), service.getFeatureTogglesAsPromise()])
    expect(get).toHaveBeenCalledOnce()
    expect(service.getFeatureToggles()).toEqual({ a: { value: 1 } })
  })

  it('keep a failure until forced, and the last good record beside it', async () => {
    const { get, service } = await load()
    // Answers are used up in order: the first load succeeds and the forced one fails.
    get
      .mockResolvedValueOnce({ data: { a: { value: 1 } } } as never)
      .mockRejectedValueOnce(new Error('offline'))
    await service.getFeatureTogglesAsPromise()
    await expect(service.getFeatureTogglesAsPromise(true)).rejects.toThrow('offline')
    // Rejects with the kept failure, without asking the server again: the two requests counted
    // below are the first load and the forced one.
    await expect(service.getFeatureTogglesAsPromise()).rejects.toThrow('offline')
    expect(service.getFeatureToggles()).toEqual({ a: { value: 1 } })
    expect(get).toHaveBeenCalledTimes(2)
  })
})
