/*
 * Plays a customer's return from the payment page against a test store with saved state and a
 * faked server. `comeBack` seeds the basket, the sent order and the answers, calls
 * `takePaymentReturn`, and gives back the outcome with what is left in the store. The tests
 * compare these, and some go on with `findPaidOrder` or a second return in the same store. The
 * gift test opens a store of its own, because it needs a server that remembers what it was sent.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { followedOrder, forgetVisits, openTestStore, refuse } from '../../../tests/testStore'

beforeEach(forgetVisits)

const zone = 'Europe/Copenhagen'
const shop = {
  id: 'a-b-c-d-1',
  shopName: 'Aarhus',
  shopTimeZone: zone,
  shopAddress: 'Storgade 1, 8000 Aarhus',
}
const burgers = {
  productSelectionId: 's',
  productId: 'burger',
  price: 50,
  quantity: 2,
  groups: [],
  configurations: [],
}
/**
 * The order as the server has it. Its `status` and `paymentStatus` decide what `findPaymentState`
 * makes of it when saving the payment gave no answer.
 */
const storedOrder = (status: string, paymentStatus?: string) => ({
  id: 'ours',
  orderNumber: 'CO7',
  status,
  paymentStatus,
  shopId: shop.id,
  totalAmountCents: 10000,
  orderLines: [],
  receiptLines: [],
})
/**
 * `extId` is the id that the server and the return address use; `id` differs on purpose, so a
 * mix-up of the two would show. The fresh `since` keeps the order from counting as old.
 */
const sent = {
  id: 'try',
  extId: 'ours',
  since: Date.now(),
  bill: { price: 100, productIds: [], receiptLines: [], isHeated: false, options: {} },
  record: {
    pickupDate: '2030-06-03',
    pickupTime: '12:30',
    shopName: 'Aarhus',
    shopTimeZone: zone,
    receiptLines: [{ name: '2 x Burger' }],
  },
}
/**
 * Names the sent order through `orderId`, so by default the payment takes the path of
 * `saveOwnPayment`, not that of `handIn`.
 */
const ourReturn = { paymentid: 'pay', orderId: 'ours', authorization: 'yes' }

interface Visit {
  tenantId?: number
  action?: string
  query?: Record<string, string>
  save?: unknown
  status?: string
  paymentStatus?: string
  /** Of the basket; null: it holds another order, which was not sent. */
  cartOrderId?: string | null
  /** Of the order that waits for its payment; null: none does. */
  sentNumber?: string | null
  items?: object[]
  pendingNumber?: string
}

/**
 * Defaults replace undefined but not null. A case can therefore pass null for `cartOrderId` or
 * `sentNumber` to say that there is none, while leaving them out gives the basket and the order of
 * "ours".
 */
async function comeBack({
  tenantId,
  action = 'accept',
  query = ourReturn,
  save = { orderNumber: 'CO7', totalAmountCents: 10000 },
  status = 'pending',
  paymentStatus,
  cartOrderId = 'ours',
  sentNumber = 'CO7',
  items = [burgers],
  pendingNumber,
}: Visit) {
  // The number CO8 stands for an order that cost nothing; another number makes an order that waits
  // for its payment.
  const sentStatus = sentNumber === 'CO8' ? 'free' : 'toPay'
  // Has an effect only together with `sentNumber: null`, since `sentOrders` below holds either the
  // sent order or the followed one, not both.
  const followed = pendingNumber ? [followedOrder(pendingNumber, { since: Date.now() - 1000 })] : []
  const { store, calls, requests } = await openTestStore({
    tenantId,
    saved: {
      cart: {
        persistedData: {
          sentOrders: sentNumber
            ? [{ ...sent, orderNumber: sentNumber, status: sentStatus, dishes: cartOrderId ? items : [] }]
            : followed,
          newCartData: {
            cartOrderId,
            productSelections: items,
            lastOrderNumber: 'CO1',
            pickupDate: '2030-06-03',
            // The clock has gone on behind the payment page.
            pickupTime: '12:45',
          },
        },
      },
      shop: { persistedData: { globalSelectedShop: shop } },
    },
    server: {
      'post /payments/save': save,
      'get /payments/save': save,
      'get /orders/ours': storedOrder(status, paymentStatus),
      [`get /shops/${shop.id}`]: {
        ...shop,
        shopAddress: { street: 'Storgade 1', zip: '8000', city: 'Aarhus' },
      },
    },
  })
  // Imported only now, because a static import would load the payment modules before the store has
  // been opened for this tenant.
  const { takePaymentReturn } = await import('./paymentReturn')
  const { outcome, receipt } = await takePaymentReturn(action, query)
  const { getters } = store
  return {
    outcome,
    receipt,
    number: getters.followedOrders.at(-1)?.orderNumber,
    items: getters.cartProducts.length,
    store,
    saved: requests.filter(({ call }) => call.endsWith('/payments/save')),
    calls: calls(),
    requests,
  }
}

it('turns the paid basket into an order to follow', async () => {
  const { outcome, items, store, saved } = await comeBack({})
  expect([outcome, items]).toEqual(['paid', 0])
  // The body is sent under `data`, the way `paymentOf` builds it. `method` is not part of it.
  expect(JSON.parse(saved[0]!.config.data)).toEqual({
    data: { order: { reference: 'ours' }, paymentId: 'pay', authorization: 'yes' },
  })
  const { getters } = store
  // The pickup time is 12:30 from the record made at sending, not the 12:45 to which the basket
  // has moved since.
  expect(getters.pendingOrder).toMatchObject({
    orderNumber: 'CO7',
    pickupTime: '12:30',
    shopName: 'Aarhus',
    shopTimeZone: zone,
    receiptLines: [{ name: '2 x Burger' }],
  })
  expect([getters.cartOrderId, getters.globalSelectedShop, getters.lastOrderPrice]).toEqual([null, null, 100])
})

const gone = refuse(500)
/**
 * What a return leaves behind when it settles nothing: no followed order, and the burgers still in
 * the basket as one entry.
 */
const unpaid = { number: undefined, items: 1 }

// The rows differ in who knows the order. With `orderId: 'theirs'`, no sent order matches, so
// `handIn` asks the server; its CO99 is not among the orders to pay either, and the basket keeps
// its one entry. If that request fails too, `findOwnOrder` looks for "theirs" alone, so that the
// paid order "ours" can't pass for it. With `txnid` the address names no order, and the CO7 in the
// reply leads to the sent one. A free order has to match both an order to pay and
// `zeroPaymentOrderNumber`, so neither CO66 nor the unpaid CO7 gets through.
it.each<[string, Visit, { outcome: string; number?: string; items: number }]>([
  [
    'a lost answer, paid after all',
    { save: gone, status: 'confirmed' },
    { outcome: 'paid', number: 'CO7', items: 0 },
  ],
  [
    'the paid order of a brand whose orders are not followed',
    { tenantId: 3, save: gone, status: 'confirmed' },
    { outcome: 'paid', items: 0 },
  ],
  [
    'a paid order that a catering shop has yet to accept',
    { tenantId: 3, save: gone, paymentStatus: 'paymentAuthorized' },
    { outcome: 'paid', items: 0 },
  ],
  ['a payment that nobody confirms', { save: gone }, { outcome: 'failed', ...unpaid }],
  [
    'a payment of which the restaurant has not heard yet',
    { save: gone, paymentStatus: 'paymentAuthorized' },
    { outcome: 'failed', ...unpaid },
  ],
  [
    'an older payment page, which does not name the order',
    { query: { txnid: 't' }, status: 'confirmed' },
    { outcome: 'paid', number: 'CO7', items: 0 },
  ],
  [
    'the payment of a basket that was emptied meanwhile',
    { cartOrderId: null, items: [] },
    { outcome: 'paid', number: 'CO7', items: 0 },
  ],
  [
    'the payment of an earlier order, while the next one is in the basket',
    { cartOrderId: null },
    { outcome: 'paid', number: 'CO7', items: 1 },
  ],
  [
    'an order that only the basket names',
    { sentNumber: null, status: 'confirmed' },
    { outcome: 'paid', number: 'CO7', items: 0 },
  ],
  [
    'a payment for the order of somebody else',
    { query: { ...ourReturn, orderId: 'theirs' }, save: { orderNumber: 'CO99' } },
    { outcome: 'paid', number: 'CO99', items: 1 },
  ],
  [
    'a payment that this device knows nothing of',
    { cartOrderId: null, sentNumber: null, save: { orderNumber: 'CO99' } },
    { outcome: 'paid', number: 'CO99', items: 1 },
  ],
  [
    'a catering payment that this device knows nothing of',
    { tenantId: 3, cartOrderId: null, sentNumber: null, save: { orderNumber: 'CO99' } },
    { outcome: 'elsewhere', ...unpaid },
  ],
  [
    'a payment of another browser, while an older order is followed',
    { cartOrderId: null, sentNumber: null, save: { orderNumber: 'CO99' }, pendingNumber: 'CO1' },
    { outcome: 'paid', number: 'CO99', items: 1 },
  ],
  [
    'the payment of an order that is followed already',
    { cartOrderId: null, sentNumber: null, pendingNumber: 'CO7' },
    { outcome: 'paid', number: 'CO7', items: 1 },
  ],
  [
    'a lost answer in a browser that sent no order',
    { cartOrderId: null, sentNumber: null, save: gone, items: [] },
    { outcome: 'failed', number: undefined, items: 0 },
  ],
  [
    'a lost answer about another browser’s order, while one of its own is paid',
    { query: { ...ourReturn, orderId: 'theirs' }, save: gone, status: 'confirmed' },
    { outcome: 'failed', ...unpaid },
  ],
  [
    'a made-up free order',
    { action: 'zero', query: { orderNumber: 'CO66' } },
    { outcome: 'nothing', ...unpaid },
  ],
  [
    'the free order of this device',
    { action: 'zero', query: { orderNumber: 'CO8' }, sentNumber: 'CO8' },
    { outcome: 'paid', number: 'CO8', items: 0 },
  ],
  [
    'the number of its own order, which is not free',
    { action: 'zero', query: { orderNumber: 'CO7' } },
    { outcome: 'nothing', ...unpaid },
  ],
  ['a cancelled payment', { action: 'cancel', query: {} }, { outcome: 'nothing', ...unpaid }],
  ['an address without a payment', { query: {} }, { outcome: 'nothing', ...unpaid }],
])('comes back with %s', async (_, visit, expected) => {
  const { outcome, number, items } = await comeBack(visit)
  // `toEqual` treats a missing key like undefined, so a row without `number` expects that no order
  // is followed.
  expect({ outcome, number, items }).toEqual(expected)
})

// The same authorized payment counts as paid for tenant 3 but is still in doubt for tenant 100.
it.each([
  [100, 'pending', 'paymentInitiated', 'unpaid'],
  [100, 'pending', 'paymentAuthorized', 'unknown'],
  [100, 'basket', 'paymentCaptured', 'unknown'],
  [3, 'pending', 'paymentInitiated', 'unpaid'],
  [3, 'pending', 'paymentAuthorized', 'paid'],
])('takes an order of tenant %i that is %s and %s as %s', async (tenantId, status, paymentStatus, found) => {
  // A cancelled return asks the server nothing about the payment and leaves the sent order
  // waiting, ready for the question below.
  await comeBack({ tenantId, action: 'cancel', status, paymentStatus })
  // Only "unpaid" opens another payment.
  expect(await (await import('./paidOrder')).findPaidOrder()).toBe(found)
})

// A return may be repeated, for example by reloading the page. The second call finds the payment's
// id among the sent orders and answers from there, without saving it again.
it.each([
  ['its own order', { tenantId: 3 }, 'paid'],
  ['that of another browser', { cartOrderId: null, sentNumber: null }, 'paid'],
  ['that of another catering browser', { tenantId: 3, cartOrderId: null, sentNumber: null }, 'elsewhere'],
])('hands in the payment of %s once', async (_, visit, outcome) => {
  const { requests } = await comeBack(visit)
  // Same query as before, so the same payment id "pay". The outcome has to be that of the first
  // time, also where no page shows the order.
  const again = await (await import('./paymentReturn')).takePaymentReturn('accept', ourReturn)
  expect(again.outcome).toBe(outcome)
  expect(requests.filter(({ call }) => call.endsWith('/payments/save'))).toHaveLength(1)
})

it('reports a fault of its own, and opens no other payment', async () => {
  await comeBack({ action: 'cancel' })
  const { apiClient } = await import('@/services/http')
  const [fault, reported] = [new TypeError('ours'), vi.fn()]
  // Replaced only after the return, so that the store has opened normally and the order still
  // waits for its payment.
  vi.spyOn(apiClient, 'get').mockRejectedValue(fault)
  const { onFault } = await import('@/services/faults')
  onFault(reported)
  // A fault says nothing about the payment. Taking it for "unpaid" would let the customer pay
  // twice.
  expect(await (await import('./paidOrder')).findPaidOrder()).toBe('unknown')
  expect(reported).toHaveBeenCalledWith(fault)
})

it('remembers what was paid, whatever the next basket costs', async () => {
  const { store } = await comeBack({ cartOrderId: null })
  expect(store.getters.pendingOrder?.price).toBe(100)
})

// Catering has no order to follow, and the basket holds another one, so `resultOf` finds nothing
// that shows CO99 and passes on the receipt, price included.
it('tells what it knows of a catering order that another browser has sent', async () => {
  const receipt = { orderNumber: 'CO99', totalAmountCents: 12500 }
  expect(await comeBack({ tenantId: 3, cartOrderId: null, sentNumber: null, save: receipt })).toMatchObject({
    receipt,
  })
})

it('counts a purchase once, though the app asks for the order while its payment is being confirmed', async () => {
  // Runs while the payment is being saved. The server already calls the order confirmed, so this
  // question records it as paid first, and the reply to the saving then reports the same order
  // again.
  const save = async () => {
    await (await import('./paidOrder')).findPaidOrder()
    return { orderNumber: 'CO7', totalAmountCents: 10000 }
  }
  const { outcome, number, store } = await comeBack({ tenantId: 6, save, status: 'confirmed' })
  expect([outcome, number, store.getters.purchaseCounter]).toEqual(['paid', 'CO7', 1])
})

// Each row gives the failures that the server returns before it answers with the order. An empty
// list means that the first question is answered.
it.each([
  ['at once', []],
  ['when gifts are offered again, if nobody answers before', [refuse(500)]],
])('ends the gift of an order that another browser has sent %s', async (_, failures) => {
  // Read before the server takes the failure out of the list, after which the length would be 0 in
  // both rows.
  const isLate = failures.length > 0
  const expiration = { expirationTime: Date.now() + 9e6, expirationReason: '' }
  const gift = { ...burgers, quantity: 1, expiration }
  // The server's copy of the gifts. Posting replaces it and getting returns it, so the test sees
  // whether the gift was ended there as well as in the basket.
  let auxiliaryProductSelection = [gift]
  const order = { ...storedOrder('confirmed'), productSelections: [gift] }
  const { store } = await openTestStore({
    tenantId: 6,
    server: {
      'post /payments/save': { orderNumber: 'CO7' },
      'get /orders/ours': () => failures.pop() ?? order,
      'get /temp-orders': () => ({ auxiliaryProductSelection }),
      'post /temp-orders': ({ data }: { data?: string }) =>
        ({ auxiliaryProductSelection } = JSON.parse(data!)),
    },
  })
  store.commit('SET_USER_IDP_TOKEN', 'token')
  // The store has sent no order, so the gift in this basket can be matched only through the order
  // that the server returns.
  await store.dispatch('ADD_PRODUCT_SELECTION_TO_CART', gift)
  await (await import('./paymentReturn')).takePaymentReturn('accept', ourReturn)
  // The first question has used up the failure, so this round gets the order.
  if (isLate) await (await import('@/store/waitingGifts')).collectWaitingGifts()
  // `takePayment` starts the ending of gifts without awaiting it, so the return may be over before
  // both lists are empty.
  await vi.waitFor(() => expect([store.getters.selections, auxiliaryProductSelection]).toEqual([[], []]))
})
