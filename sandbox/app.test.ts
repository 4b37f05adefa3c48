// @vitest-environment node
import { createHash } from 'node:crypto'
import { afterEach, expect, test, vi } from 'vitest'
import { tenantDataProvider } from '@/config/tenants'
import { TimeBox } from '@/domains2/libraries/timeBox'
import { canBePickedUpAtTime } from '@/domains2/orders/pickup/rules'
import { allowedPickupTimes, slotWindow } from '@/domains2/orders/pickup/slots'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { createFromProduct } from '@/domains2/orders/selection/create'
import type { OrderReply, Shop } from '@/services/contracts'
import { app } from './app'
import { seedFor } from './seed'
import { servedTexts } from './seed/texts'
import { staffToken } from './staffTokens'
import { worldNamed } from './world'

// The test of the opening hours freezes `Date`. Without this, its last moment would also be the
// present for the tests that follow.
afterEach(() => vi.useRealTimers())

const origin = 'http://localhost'
/**
 * Counts up with each unnamed caller, so that no test finds the orders, faults or clock that
 * another one left behind.
 */
let lastWorld = 0

/**
 * Acts as a browser whose cookie names its world. Entering with the name of an existing caller
 * gives a second browser in the same world, without the first one's login.
 */
function enter(name = `test-${(lastWorld += 1)}`) {
  // Strings are sent as they are, which the forms need, and other bodies as JSON. A test's own
  // headers come last and can replace the tenant or the cookie.
  const call = (method: string, path: string, body?: unknown, headers: Record<string, string> = {}) =>
    app.request(origin + path, {
      method,
      headers: { 'x-tenant-id': '100', cookie: `sandbox-world=${name}`, ...headers },
      body: body === undefined ? undefined : typeof body === 'string' ? body : JSON.stringify(body),
    })
  const json = async (method: string, path: string, body?: unknown, headers?: Record<string, string>) => {
    const response = await call(method, path, body, headers)
    return { status: response.status, body: await response.json() }
  }
  return { name, call, json }
}
type Caller = ReturnType<typeof enter>

/**
 * Sets the clock of a new world before anything else is asked of it, so that pickup times and
 * prices don't depend on the day on which the tests run.
 */
async function enterAt(clock: string): Promise<Caller> {
  const caller = enter()
  await caller.call('POST', '/sandbox/control', { clock })
  return caller
}

const form = (values: Record<string, string>) => new URLSearchParams(values).toString()
const asForm = { 'content-type': 'application/x-www-form-urlencoded' }

/**
 * Goes through the login as a browser would: it posts the address to the login page, takes the
 * code from the redirect and prepares its exchange for tokens. `sent` is the verifier that the
 * exchange shows. The default fits the challenge, another value plays somebody who has caught the
 * code.
 */
async function signIn({ call, json }: Caller, email: string, sent = 'v'.repeat(43)) {
  // The challenge is the SHA-256 hash of the verifier, as PKCE's `S256` method demands. 43
  // characters are the shortest verifier that the standard allows.
  const challenge = createHash('sha256').update('v'.repeat(43)).digest('base64url')
  const asked = { client_id: 'order-client', redirect_uri: origin, code_challenge: challenge, state: 's' }
  const page = `/corvane/oauth/authorize?${form({ ...asked, code_challenge_method: 'S256' })}`
  const back = new URL((await call('POST', page, form({ email }), asForm)).headers.get('location') ?? '')
  const exchange = form({
    grant_type: 'authorization_code',
    client_id: 'order-client',
    code: back.searchParams.get('code') ?? '',
    code_verifier: sent,
    redirect_uri: `${origin}/`,
  })
  // A function and not a result, so that a test can try to exchange the same code twice.
  const token = () => json('POST', '/corvane/oauth/token', exchange, asForm)
  return { state: back.searchParams.get('state'), token }
}

const shopId = seedFor(100).shops[0]!.id
/**
 * The dish of the default basket is one that this voucher rule covers. Otherwise the test that
 * redeems the voucher would see no lower price.
 */
const onceRule = seedFor(100).priceRules.find((rule) => rule.id === 'rule-voucher-once')!
const productId = onceRule.productPattern![0]!
/**
 * The seed has prices in whole kroner, the orders' totals are in cents: 80 would become 8000.
 */
const priceCents = 100 * seedFor(100).products.find((product) => product.id === productId)!.price!
const restaurantDishes = new ProductCatalog(seedFor(100))
const burger = (quantity = 1) => ({
  ...createFromProduct(restaurantDishes.getProduct(productId)),
  quantity,
})
/**
 * For dishes without choices, and for ids that no catalog has, which `createFromProduct` could not
 * be given.
 */
const simple = (id: string, quantity = 1) => ({ productId: id, quantity, groups: [], configurations: [] })
/**
 * A Monday. The offset belongs to it, since the shops' hours and the default pickup at 12:30 are
 * in local time.
 */
const noon = '2030-06-03T12:00:00+02:00'
/**
 * An order that is accepted at `noon`, so a test names just what differs. The merge is shallow: a
 * test that passes `orderOptions` also loses the `deliveryChoice` from here.
 */
const basket = (more: object = {}) => ({
  tenantId: 100,
  shopId,
  pickupDate: '2030-06-03',
  pickupTime: '12:30',
  customerDetails: { name: 'Ida Holm', email: 'ida@sandbox.example', telephone: '20 30 40 50' },
  isPrepaid: true,
  prepaidUrlAccept: `${origin}/payment/accept`,
  prepaidUrlCancel: `${origin}/payment/cancel`,
  orderOptions: { deliveryChoice: 2 },
  productSelections: [burger()],
  ...more,
})

/**
 * Presses a button on the payment page and returns the address to which the browser is sent. When
 * the page doesn't redirect, as after a declined card, the path is `/nowhere`.
 */
async function pay({ call }: Caller, order: OrderReply, action = 'pay'): Promise<URL> {
  const page = order.payment?.redirectUrl?.replace(origin, '') ?? ''
  const response = await call('POST', page, form({ action }), asForm)
  return new URL(response.headers.get('location') ?? `${origin}/nowhere`)
}

test('worlds live apart, and callers who name the same one meet', async () => {
  const [mine, other] = [enter(), enter()]
  // The fault is spent after one request, so the second one below succeeds. Both are in the log of
  // this world, which has two entries where the other has one.
  await mine.json('POST', '/sandbox/control', {
    toggles: { deliveryEnabled: false },
    faults: [{ path: '/api/shops', status: 500, times: 1 }],
  })
  expect((await other.json('GET', '/api/feature-toggles')).body.deliveryEnabled.value).toBe(true)
  expect((await other.call('GET', '/api/shops')).status).toBe(200)
  expect((await mine.json('GET', '/api/feature-toggles')).body.deliveryEnabled.value).toBe(false)
  expect((await mine.call('GET', '/api/shops')).status).toBe(500)
  expect((await mine.call('GET', '/api/shops')).status).toBe(200)
  expect((await mine.json('GET', '/sandbox/requests?path=/api/shops')).body).toHaveLength(2)
  expect((await other.json('GET', '/sandbox/requests?path=/api/shops')).body).toHaveLength(1)

  const { body: tokens } = await (await signIn(mine, 'bo.basic@sandbox.example')).token()
  const owner = { authorizationidp: tokens.id_token }
  const { body: group } = await mine.json(
    'POST',
    '/api/v2/group-orders',
    { shopId, deliveryMethod: 2 },
    owner,
  )
  // Joins without a token: the group order's id is enough for a friend, but only within the world
  // where it was made.
  const friend = { productSelections: [burger()], userData: { name: 'Ida', email: 'ida@sandbox.example' } }
  expect((await other.json('PUT', `/api/v2/group-orders/${group.id}`, friend)).body.message).toBe(
    'order_not_found',
  )
  // A second browser with the same cookie finds the group order that the other world didn't know.
  await enter(mine.name).call('PUT', `/api/v2/group-orders/${group.id}`, friend)
  const { body: seen } = await mine.json('GET', `/api/v2/group-orders/${group.id}`, undefined, owner)
  expect(seen.orderItems).toMatchObject([friend])
  // The id of an order closes the group order, and from then on its validation reports it as
  // finished.
  await mine.call('PATCH', `/api/v2/group-orders/${group.id}`, { orderId: 'x' }, owner)
  expect((await mine.json('GET', `/api/v2/group-orders/${group.id}/validate`)).body.message).toBe(
    'order_finished',
  )
})

/**
 * Signs in, chooses the payment provider and starts a membership, up to the page where the
 * customer would pay. `ask` speaks for the signed-in customer. `press` posts a button of the
 * payment page, without the token, as that page is visited by address alone.
 */
async function startMembership(caller: Caller, providerName: string) {
  const { body: tokens } = await (await signIn(caller, 'finn.failed@sandbox.example')).token()
  const ask = async (method: string, path: string, body?: object) =>
    (await caller.json(method, `/api/subscriptions/${path}`, body, { authorizationidp: tokens.id_token }))
      .body
  await ask('POST', 'set-provider', { tenantId: 101, countryCode: 'no', providerName })
  const addresses = { urlAccept: origin, urlCancel: origin, urlCheckout: origin }
  const { paymentDetails } = await ask('POST', 'initialize', {
    tenantId: 101,
    planId: 'plan-basic',
    ...addresses,
  })
  const { pathname } = new URL(paymentDetails.hostedPaymentPageUrl)
  return { ask, press: (action: string) => caller.call('POST', pathname, form({ action }), asForm) }
}

// The caller's tenant header still says 100, so the 101 in the address has to come from the
// membership that was started.
test('the card page leads back to the country that sent its customer', async () => {
  const { press } = await startMembership(enter(), 'upodiWithNets')
  const back = new URL((await press('pay')).headers.get('location') ?? '')
  expect(back.searchParams.get('tenantId')).toBe('101')
})

test('the browser hands in a card payment by its authorization, which is no staff token', async () => {
  const caller = enter()
  const { ask, press } = await startMembership(caller, 'upodiWithNets')
  const back = new URL((await press('pay-slowly')).headers.get('location') ?? '').searchParams
  const authorization = back.get('authorization') ?? ''
  // The query holds the right authorization in both attempts. Just the header differs, so the 402
  // shows that the header is what counts.
  const handIn = async (headers: Record<string, string>) => {
    const body = { paymentId: back.get('paymentid') }
    return (await caller.call('POST', `/api/subscriptions/webhooks/nets?${back}`, body, headers)).status
  }
  // The attempts run one after the other, so this also shows that a refused one doesn't spoil the
  // payment for the real one.
  expect([await handIn({ authorization: 'made-up' }), await handIn({ authorization })]).toEqual([402, 200])
  // After `pay-slowly` the payment is accepted, but the membership is not active yet.
  expect((await ask('GET', 'details')).subscriptionDetails.statusText).toBe('draft')
  // The payment's authorization travels in the header that staff tokens use as well. It must not
  // open anything there.
  expect((await caller.call('GET', '/api/shops', undefined, { authorization })).status).toBe(401)
})

// The agreement is pending until the customer cancels it or its time runs out, here after 15 * 60
// = 900 seconds of the world's clock.
test.each(['cancelled', 'old'])('a MobilePay agreement ends when it is %s', async (end) => {
  const caller = enter()
  const { ask, press } = await startMembership(caller, 'upodiWithMobilePay')
  expect((await ask('GET', 'exists')).pending).toBe(true)
  if (end === 'cancelled') await press('cancel')
  else await caller.call('POST', '/sandbox/control', { advance: 15 * 60 })
  expect((await ask('GET', 'exists')).pending).toBe(false)
})

test('a login code is worth something once, to whoever holds its verifier', async () => {
  const caller = enter()
  // The challenge was made from the letter v and the verifier from w, so the hashes differ and the
  // code is worth nothing.
  const stolen = await signIn(caller, 'bo.basic@sandbox.example', 'w'.repeat(43))
  expect(await stolen.token()).toMatchObject({ status: 400, body: { error: 'invalid_grant' } })

  const login = await signIn(caller, 'bo.basic@sandbox.example')
  expect(login.state).toBe('s')
  const { body: tokens } = await login.token()
  // The first exchange has used up the code. The same request, with the right verifier, now fails
  // like the stolen one.
  expect((await login.token()).body).toEqual({ error: 'invalid_grant' })
  const headers = { authorizationidp: tokens.id_token }
  const { body: details } = await caller.json('GET', '/api/subscriptions/details', undefined, headers)
  expect(details.subscriptionDetails.subscriptionPlanName).toBe('ZuzovovOROD Basic')

  // One second more than an hour, after which the id token is refused. The refresh token still
  // works and brings a new one.
  await caller.call('POST', '/sandbox/control', { advance: 3601 })
  expect((await caller.call('GET', '/api/subscriptions/details', undefined, headers)).status).toBe(401)
  const refresh = form({ grant_type: 'refresh_token', refresh_token: tokens.refresh_token })
  const { body: renewed } = await caller.json('POST', '/corvane/oauth/token', refresh, asForm)
  const again = { authorizationidp: renewed.id_token }
  expect((await caller.call('GET', '/api/subscriptions/details', undefined, again)).status).toBe(200)
})

// Orders use up the allowance when they are paid, not when they are placed. Hence three orders:
// two before a payment and one after it.
test('a member’s paid orders use up the day’s discount', async () => {
  const caller = await enterAt(noon)
  const { body: tokens } = await (await signIn(caller, 'bo.basic@sandbox.example')).token()
  const member = { authorizationidp: tokens.id_token }
  const order = async () => {
    const { body } = await caller.json(
      'POST',
      '/api/orders',
      basket({ productSelections: [burger(5)] }),
      member,
    )
    // The application runs in the same process, so the test can read the stored order from the
    // world. The discount is its last line.
    const { orderLines } = worldNamed(caller.name).orders.get(body.extId)!
    return { reply: body as OrderReply, discount: orderLines.at(-1) }
  }
  // Stays unpaid, so the next order still gets the full discount.
  await order()
  const { reply, discount } = await order()
  // 30 % of the first 150
  expect(discount).toMatchObject({ totalPrice: -45, tags: ['ZuzovovOrodBasic', 'DiscountCapped'] })
  await pay(caller, reply)
  const { body: account } = await caller.json('GET', '/api/subscriptions/details', undefined, member)
  // Counts the 150 to which the discount applied, not the price of the five burgers. Nothing is
  // left for the third order, whose discount line stays, at 0.
  expect(account.meta.dailySpending).toEqual({ '2030-06-03': 150 })
  expect((await order()).discount).toMatchObject({ totalPrice: 0, options: { hasReachedDailyLimit: true } })
})

// Each order is paid before the next, so an allowance that it used up would make the second one
// dearer. The comparison with the full price proves that there is a discount at all.
test('an employee’s second order of the day costs what the first did', async () => {
  const caller = await enterAt(noon)
  const { body: tokens } = await (await signIn(caller, 'ella.employee@sandbox.example')).token()
  const order = async () => {
    const sent = basket({ productSelections: [burger(10)] })
    const { body } = await caller.json('POST', '/api/orders', sent, { authorizationidp: tokens.id_token })
    await pay(caller, body)
    return worldNamed(caller.name).orders.get(body.extId)!.totalAmountCents
  }
  const first = await order()
  expect(first).toBeLessThan(10 * priceCents)
  expect(await order()).toBe(first)
})

test('an order is confirmed by its own payment only, and its number follows', async () => {
  const caller = await enterAt(noon)
  const { body: order } = await caller.json('POST', '/api/orders', basket())
  // A change before the payment keeps the order's id but has a new amount, which the payment has
  // to follow.
  const { body: changed } = await caller.json(
    'PATCH',
    `/api/orders/${order.extId}`,
    basket({ productSelections: [burger(2)] }),
  )
  expect(changed.extId).toBe(order.extId)
  // Neither button pays, so the order can still be paid afterwards.
  expect((await pay(caller, changed, 'cancel')).pathname).toBe('/payment/cancel')
  expect((await pay(caller, changed, 'decline')).pathname).toBe('/nowhere')

  // Everything here is known to the customer before paying. What is missing is the authorization,
  // which the payment page adds to the address after a payment.
  const forged = { data: { order: { reference: order.extId }, paymentId: changed.payment.token } }
  expect((await caller.json('POST', '/api/payments/save', forged)).status).toBe(402)
  expect((await caller.json('GET', `/api/orders/${order.extId}`)).body.status).toBe('pending')

  const { searchParams } = await pay(caller, changed)
  const data = {
    order: { reference: searchParams.get('orderId') },
    paymentId: searchParams.get('paymentid'),
    authorization: searchParams.get('authorization'),
  }
  // The number is that of the first reply and the amount that of the change, two burgers in place
  // of one.
  const saved = { orderNumber: order.orderNumber, totalAmountCents: 2 * priceCents }
  expect((await caller.json('POST', '/api/payments/save', { data })).body).toEqual(saved)
  // A paid order can't be changed any more: the answer is a conflict.
  expect((await caller.json('PATCH', `/api/orders/${order.extId}`, basket())).status).toBe(409)

  const number = async () =>
    (await caller.call('GET', `/api/foreignOrderNumber?orderNumber=${order.orderNumber}`)).text()
  // The number follows some time after the payment. Until then the answer is an empty text and not
  // an error.
  expect(await number()).toBe('')
  await caller.call('POST', '/sandbox/control', { advance: 10 })
  expect(await number()).toMatch(/^\d+$/)
})

const cateringId = '00000000-0000-0000-0000-000000002101'
/**
 * Nine days after `noon`, as the kitchen needs time in advance, and six pieces, as five are
 * refused. Passed to `basket`, it replaces the tenant, the shop, the day and the dishes, and keeps
 * the customer and the time.
 */
const catering = (more: object = {}) => ({
  tenantId: 2,
  shopId: seedFor(2).shops[0]!.id,
  pickupDate: '2030-06-12',
  productSelections: [simple(cateringId, 6)],
  ...more,
})
/**
 * Keeps the day of `basket`, because the burger chain takes orders for the same day only.
 */
const burgers = (more: object = {}) => ({
  tenantId: 6,
  shopId: seedFor(6).shops[0]!.id,
  productSelections: [simple('fries')],
  ...more,
})

// Each row has what is wrong, the fields that make it so, and the answer. The rows with 200 are
// the controls: they show that the order of each business model is fine by itself, so that a
// refusal comes from the one field that differs.
test.each([
  ['nothing', {}, 200],
  ['a day that has passed', { pickupDate: '2030-06-02' }, 'OrderPickupDateInvalidErrorForBM100'],
  ['a minute that has passed', { pickupTime: '11:30' }, 'OrderPickupTimeInvalidError'],
  ['a time after closing', { pickupTime: '22:30' }, 'OrderPickupTimeInvalidError'],
  ['a closed shop', { shopId: seedFor(100).shops[2]!.id }, 'OrderPickupTimeInvalidError'],
  ['no shop', { shopId: null }, 'ShopUndefinedError'],
  ['no dishes', { productSelections: [] }, 'OrderEmptyError'],
  ['no quantity', { productSelections: [burger(0)] }, 'OrderInvalidProductSelection'],
  ['half a dish', { productSelections: [burger(1.5)] }, 'OrderInvalidProductSelection'],
  [
    'a gift that nobody gave',
    burgers({ productSelections: [simple('gift-burger')] }),
    'OrderInvalidProductSelection',
  ],
  ['a dish that nobody knows', { productSelections: [simple('gone')] }, 'ProductIsUndefinedError'],
  [
    'a dish of other shops',
    burgers({ productSelections: [simple('beer')] }),
    'OrderAssortmentRuleBrokenError',
  ],
  ['an expired voucher', { redeemedVouchers: ['voucher-expired'] }, 'expired-voucher'],
  [
    'points of nobody',
    { orderOptions: { corvanePoints: { totalPoints: 1 } } },
    'InsufficientCorvanePointsError',
  ],
  ['a delivery to nowhere', { orderOptions: { deliveryChoice: 3 } }, 'DeliveryAddressMissing'],
  ['nothing in a burger order', burgers(), 200],
  [
    'another day than today, for burgers',
    burgers({ pickupDate: '2030-06-04' }),
    'OrderPickupTimeInvalidError',
  ],
  ['nothing in a catering order', catering(), 200],
  [
    'a day that the kitchen cannot reach',
    catering({ pickupDate: '2030-06-04' }),
    'OrderPickupDateInvalidError',
  ],
  ['as soon as possible, for catering', catering({ pickupTime: 'ASAP' }), 'OrderPickupTimeInvalidError'],
  [
    'fewer than are made',
    catering({ productSelections: [simple(cateringId, 5)] }),
    'OrderInvalidProductSelection',
  ],
  [
    'no telephone, for catering',
    catering({ customerDetails: { name: 'A', email: 'a@b.dk' } }),
    'OrderCustomerTelUndefinedError',
  ],
])('an order is refused for %s', async (_, more, answer) => {
  const caller = await enterAt(noon)
  const { status, body } = await caller.json('POST', '/api/orders', basket(more))
  // Some refusals have an `errorCode` and others just a `message`, which the table doesn't tell
  // apart.
  expect(status === 200 ? 200 : (body.errorCode ?? body.message)).toBe(answer)
})

test('nobody sets their own prices, changes an order from another country, or has a gift twice', async () => {
  const caller = await enterAt(noon)
  const send = async (order: object) => (await caller.json('POST', '/api/orders', order)).body
  // The customer claims a drive-in that costs less than nothing. The total has to rise all the
  // same, so the price can't be taken from the request.
  const driveIn = catering({ orderOptions: { deliveryChoice: 2, driveInDelivery: { price: -500 } } })
  const priceOf = async (order: object) =>
    (await caller.json('GET', `/api/orders/${(await send(basket(order))).extId}`)).body.totalAmountCents
  expect(await priceOf(driveIn)).toBeGreaterThan(await priceOf(catering()))

  const { extId } = await send(basket())
  // The id is right but the tenant is not. The answer is the same as for an order that doesn't
  // exist.
  expect((await caller.json('PATCH', `/api/orders/${extId}`, basket({ tenantId: 103 }))).status).toBe(404)

  // The gift claims to be valid until 2031, long after the world's present, so the refusal of the
  // second order can't come from the date.
  const line = { productSelectionId: 'gift', expiration: { expirationTime: Date.parse('2031-01-01') } }
  const gift = basket(burgers({ productSelections: [{ ...simple('gift-burger'), ...line }] }))
  expect((await send(gift)).payment.paymentType).toBe('zeroPayment')
  // The line has the same `productSelectionId` as before, and counts as spent.
  expect((await send(gift)).errorCode).toBe('ProductSelectionExpiredError')
})

test.each([
  ['voucher', { redeemedVouchers: ['voucher-ten'] }],
  [
    'employee’s discount',
    { orderOptions: { promoCode: '2931000000001', employeeDiscount: { active: true } } },
  ],
])('an order that staff change keeps its %s', async (_, code) => {
  const caller = await enterAt(noon)
  // Switches the employee's discount on for this world. The voucher's row gets it too, but without
  // a promo code it changes nothing there.
  await caller.call('POST', '/sandbox/control', {
    tenantSettings: { employeeDiscount: { active: true, percent: 15 } },
  })
  const order = basket(catering({ isPrepaid: false, orderOptions: {} }))
  const priceOf = async (extId: string) =>
    (await caller.json('GET', `/api/orders/${extId}`)).body.totalAmountCents
  // The same order without a code. It gives the full price, without which an equal price before
  // and after the change would prove little.
  const { body: plain } = await caller.json('POST', '/api/orders', order)
  const { extId } = (await caller.json('POST', '/api/orders', { ...order, ...code })).body
  const price = await priceOf(extId)
  expect(price).toBeLessThan(await priceOf(plain.extId))

  // What staff send has neither the voucher nor the promo code. The price can stay the same only
  // if the code is taken from the stored order.
  const change = {
    ...order,
    redeemedVouchers: null,
    isAdmin: true,
    isEditMode: true,
    orderChangedBy: 'Stine',
  }
  // The token is for the order's own tenant and shop, and the tenant header has to be changed
  // along with it.
  const authorization = staffToken({ tenantId: 2, shopId: order.shopId, shopName: '', permissionGroups: [] })
  const headers = { authorization, 'x-tenant-id': '2' }
  expect((await caller.call('PATCH', `/api/orders/${extId}`, change, headers)).status).toBe(200)
  expect(await priceOf(extId)).toBe(price)
})

// The first day is a Monday and the second a Tuesday: 55 kroner with the deal and 75 without.
test.each([
  ['2030-06-03', 5500],
  ['2030-06-04', 7500],
])('the deal of Mondays costs on %s of the world %i', async (pickupDate, cents) => {
  // The clock moves together with the pickup day, as burgers can't be ordered for another day.
  const caller = await enterAt(`${pickupDate}T12:00:00+02:00`)
  const deal = createFromProduct(new ProductCatalog(seedFor(6)).getProduct('zeffan'))
  const order = basket(burgers({ pickupDate, productSelections: [{ ...deal, quantity: 1 }] }))
  const { extId } = (await caller.json('POST', '/api/orders', order)).body
  expect((await caller.json('GET', `/api/orders/${extId}`)).body.totalAmountCents).toBe(cents)
})

test('an employee’s discount counts from its activation on, for one order', async () => {
  const caller = await enterAt(noon)
  const employeeDiscountToken = { token: 'employee', expiresAt: '2099-01-01' }
  // Takes the customer out of the basket, so that the token can be added to the name, address and
  // telephone instead of replacing them.
  const { customerDetails, ...order } = basket({ isPrepaid: false })
  const price = async () => {
    const sent = { ...order, customerDetails: { ...customerDetails, employeeDiscountToken } }
    const { extId } = (await caller.json('POST', '/api/orders', sent)).body
    return (await caller.json('GET', `/api/orders/${extId}`)).body.totalAmountCents
  }
  // The token alone gives nothing before its activation.
  expect(await price()).toBe(priceCents)
  const activate = { action: 'activate' }
  expect((await caller.json('PUT', '/api/v2/employee-token-request/employee', activate)).status).toBe(200)
  // The two orders are placed one after the other: the first takes the half price, and the second
  // pays in full again.
  expect([await price(), await price()]).toEqual([priceCents / 2, priceCents])
})

test('points that pay for an order leave the account, and earn none', async () => {
  const caller = await enterAt(noon)
  const { body: tokens } = await (await signIn(caller, 'poul.points@sandbox.example')).token()
  const headers = { authorizationidp: tokens.id_token }
  // Reads the balance afresh each time, as the server books the points and the order's reply is
  // not used here.
  const points = async () =>
    (await caller.json('GET', '/api/subscriptions/details', undefined, headers)).body.corvanePoints
      .totalPoints
  // Listing earlier orders must not book points again.
  await caller.json('GET', '/api/v2/orders/getUserOrders', undefined, headers)
  expect(await points()).toBe(640)
  // Not prepaid, so the points are booked with the order itself and no payment page is needed.
  const order = basket({ isPrepaid: false, orderOptions: { corvanePoints: { totalPoints: 100 } } })
  await caller.json('POST', '/api/orders', order, headers)
  // 100 points are worth 50 kroner; each krone that is paid earns a point.
  expect(await points()).toBe(640 - 100 + (priceCents / 100 - 50))
})

// Codes are compared without regard to case and surrounding spaces. The other rows each fail for a
// reason of their own, which the application turns into a text, so the exact words matter.
test.each([
  ['TEN', 200],
  [' ten ', 200],
  ['EXPIRED', 'expired-voucher'],
  ['USEDUP', 'exceeded-max-usages'],
  ['NORULE', 'missing-price-rule'],
  ['NOMODEL', 'voucher-redemption-rules-model-missing'],
  ['OTHERSHOP', 'invalid-shop'],
  ['NOSUCHCODE', 'voucher-model-missing'],
])('voucher code "%s" answers %s', async (code, answer) => {
  // The shop is sent along because one of the codes is valid in other shops only.
  const { status, body } = await enter().json(
    'GET',
    `/api/vouchers-verify?${form({ voucherCode: code, shopId })}`,
  )
  expect(status === 200 ? 200 : body.message).toBe(answer)
})

test('a voucher lowers the price, and is used up by the order that was paid with it', async () => {
  const caller = await enterAt(noon)
  const { body: voucher } = await caller.json('GET', '/api/vouchers-verify?voucherCode=ONCE')
  // Orders name a voucher by its id, which the check of the code returns. As this order isn't
  // prepaid, placing it is enough to use the voucher up.
  const order = basket({ redeemedVouchers: [voucher.voucherId], isPrepaid: false })
  const { body: reply } = await caller.json('POST', '/api/orders', order)
  expect(reply.orderTags).toEqual(voucher.tags)
  const { body: stored } = await caller.json('GET', `/api/orders/${reply.extId}`)
  // The rule's value is a percentage: 25 would leave 6000 of 8000 cents.
  expect(stored.totalAmountCents).toBe(Math.round(priceCents * (1 - Number(onceRule.discountValue) / 100)))
  expect((await caller.json('GET', '/api/vouchers-verify?voucherCode=ONCE')).body.message).toBe(
    'exceeded-max-usages',
  )
})

// The hours around midnight and closing time are the hard ones. The sandbox has to be usable
// whenever a developer starts it, so its shops can't have fixed hours that leave all of them
// closed.
test.each(['00:00', '03:10', '12:00', '21:40', '22:40', '23:35', '23:58'])(
  'at %s there is a shop that can be ordered from, and one that is closed',
  async (time) => {
    const moment = `2030-06-03T${time}:00+02:00`
    // Fakes `Date` for the whole process and not just one world's clock, because the test computes
    // pickup times itself. Timers stay real, so that nothing that waits for one gets stuck.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(moment) })
    const caller = enter()
    for (const tenantId of [6, 100]) {
      const tenantData = tenantDataProvider(tenantId).getTenantData()
      const { body } = await caller.json('GET', `/api/shops?tenantId=${tenantId}`)
      const shops = body as Shop[]
      // The third shop is the closed one at any hour. The refusal for a closed shop further up
      // relies on the same position.
      expect(shops[2]?.enabled).toBe(false)

      // Asks the application's own rule, with no dishes and no special rules, so that just the
      // shop's hours and the tenant's settings decide. Of the catalog, the time zone is all that
      // is given.
      const canCollect = (shop: Shop, boxDate: TimeBox) =>
        canBePickedUpAtTime({
          boxDate,
          shopData: shop,
          tenantData,
          productSelections: [],
          pickupDateTimeRules: [],
          productCatalog: { pickupTimeZone: shop.shopTimeZone } as ProductCatalog,
        })
      // Tells whether today still has a clock time that a customer could choose.
      const hasTimes = (shop: Shop) => {
        // Day and time have to be the shop's own: near midnight, another zone may already have the
        // next date.
        const there = TimeBox.now().convertTimezones(shop.shopTimeZone).exec()
        // Each slot is checked at its time less the given minutes. With 30 minutes, a slot at
        // 12:30 would be checked at 12:00.
        return (
          allowedPickupTimes(slotWindow(tenantData, there), (slot, minutes) =>
            canCollect(
              shop,
              TimeBox.fromDateTimeString(there.toISODate()!, slot, shop.shopTimeZone).subtract({ minutes }),
            ),
          ).length > 0
        )
      }
      // One open shop with a free slot is enough for the burger chain, so not each of them needs
      // to have one.
      const open = shops.filter((shop) => shop.enabled)
      // The burger chain has only clock times. The restaurant chain's first shop also offers "as soon as possible".
      if (tenantId === 6) expect(open.some(hasTimes)).toBe(true)
      else
        expect([5, 15].every((minutes) => canCollect(shops[0]!, TimeBox.now().add({ minutes })))).toBe(true)
    }
  },
)

// Checks two texts deep in the tree for each language. Just their presence and type count, so the
// wording can change freely.
test('texts that the application lacks are served in each language', () => {
  for (const language of ['da', 'en', 'no', 'de', 'fo']) {
    expect(servedTexts(language, false)).toMatchObject({
      admin: { orderForm: { orderFormMain: { fee: expect.any(String) } } },
      shopComponents: { gt2: { loginPage: { next: { tid104: expect.any(String) } } } },
    })
  }
})
