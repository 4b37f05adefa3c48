/*
 * Drives the list of sent orders through a test store and the payment screens, as a customer
 * would: a page fills a basket and sends it, the clock is moved, and another page opens on what
 * the first one stored. The `server` option maps a request to its answer, which is either a value
 * or a function that runs when the request comes in. The cases then read the getters, the requests
 * made and the text in `localStorage`. Pages of one test share browser storage, the clock and
 * `leaveLastPage`, so the order in which they are opened matters.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { Router } from 'vue-router'
import type { AppStore } from '@/store/types'
import { followedOrder, forgetVisits, openTestStore, refuse, testCatalog } from '../../../../tests/testStore'

const noon = Date.parse('2027-03-10T12:00:00+01:00')
/**
 * Counts from `noon`, not from the current time, so calls don't add up: 10 and then 12 means the
 * twelfth day. Fractions work too: 3 / 24 is three hours after noon.
 */
const daysLater = (days: number) => vi.setSystemTime(noon + days * 24 * 60 * 60 * 1000)
beforeEach(() => {
  forgetVisits()
  // Only `Date` is faked here. Real timeouts keep running, which `vi.waitFor` needs. Cases that
  // have to let timers run out fake those themselves.
  vi.useFakeTimers({ now: noon, toFake: ['Date'] })
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Two pieces at 50 make the price of 100 that later cases expect. The selection id tells one pick
 * from another, while the product id stays the same when the same food is picked again;
 * `mayBeCooked` compares both.
 */
const dish = (productSelectionId: string, productId = 'burger', quantity = 2) => ({
  productSelectionId,
  productId,
  quantity,
  price: 50,
  groups: [],
  configurations: [],
})
const toPay = { extId: 'x1', orderNumber: 'TO1', payment: { redirectUrl: 'https://pay.example' } }
const stored = (status: string, more = {}) => ({ extId: 'x1', orderNumber: 'TO1', status, ...more })
/**
 * 10000 cents are the 100 of the basket's two burgers, so the platform's amount agrees with the
 * bill that was stored at sending.
 */
const paid = stored('confirmed', { paymentStatus: 'paymentAuthorized', totalAmountCents: 10000 })
/**
 * The raw text of what is stored, so that a case can show that a phone number or an id is nowhere
 * in it. It is an empty string before anything was written.
 */
const entry = () => localStorage.getItem('persistedState') ?? ''

type Options = Parameters<typeof openTestStore>[0]
/**
 * The way the last opened page ends. It normally writes that page's pending changes; a case can
 * replace it to let a page end without writing.
 */
let leaveLastPage = () => {}

/** Opens a catering brand's page in the same browser after the last one was closed. */
async function openPage(options: Options = {}) {
  // Has to come before the new store is opened, which otherwise would start from an entry that
  // lacks the last page's changes.
  leaveLastPage()
  const { store, module, calls } = await openTestStore({ tenantId: 2, ...options })
  leaveLastPage = module.flushPersistedState
  const { findPaidOrder } = await import('@/screens/payment/paidOrder')
  // Keeps only requests that send or change an order. Questions such as "get /orders/x1" are left
  // out, so the result shows whether an order was made anew (post) or changed (patch).
  const orders = () => calls().filter((call) => /^(post|patch) \/orders/.test(call))
  return { ...store, getters: store.getters, store, findPaidOrder, orders, flush: module.flushPersistedState }
}

/**
 * The pickup on 20 March is ten days after `noon`. Cases about how long contents are kept rely on
 * that distance.
 */
async function fillBasket(options: Options) {
  const page = await openPage(options)
  page.commit('CART_SET_SHOP_DATA', { id: 'ishoej', shopName: 'Ishøj' })
  page.commit('CART_SET_PICKUP_DATA', { pickupDate: '2027-03-20', pickupTime: '12:00' })
  page.commit('CART_USER_DATA_SET', { tel: '20304050' })
  page.commit('ADD_TO_CART', { productSelection: dish('first') })
  return page
}

const payNow = ({ dispatch }: Pick<AppStore, 'dispatch'>) => dispatch('CART_INITIALIZE_PAYMENT', {})
const payAtPickup = ({ dispatch }: Pick<AppStore, 'dispatch'>) => dispatch('CART_SUBMIT_ORDER', {})

describe('an order that went to its payment two months ago', () => {
  // Sends the basket as x1 and returns 60 days later. The entry is past the 30 days of `tidy`, but
  // stays because the basket still names x1 in `cartOrderId`. The second page can answer both a
  // post and a patch, so the request it makes is decided by the stored state and not by the
  // server.
  async function comeBack(answer: unknown, tenantId = 2) {
    await payNow(await fillBasket({ tenantId, server: { 'post /orders': toPay } }))
    daysLater(60)
    const next = { ...toPay, extId: 'x2' }
    const server = { 'get /orders/x1': answer, 'post /orders': next, 'patch /orders/x1': toPay }
    return openPage({ tenantId, server })
  }

  it.each([2, 6, 100, 1])('is found paid and told in tenant %i, and the next is a new one', async (id) => {
    const page = await comeBack(paid, id)
    expect(await page.findPaidOrder()).toBe('paid')
    // `hasPendingOrder` may be undefined as well as false, and `orderToShow` depends on that
    // difference. Here both count as no pending order.
    const { lastOrderNumber, hasPendingOrder, selections } = page.getters
    // An old order isn't shown any more, and doesn't prevent the next one.
    expect([lastOrderNumber, hasPendingOrder || false, selections]).toEqual(['TO1', false, []])
    const { openPaidOrder } = await import('@/screens/payment/paidOrder')
    const push = vi.fn()
    await openPaidOrder({ push } as unknown as Router)
    const told = [page.getters.globalInfoDialog, push.mock.calls]
    // Tenant 2 is led to the confirmation without a dialog. The other tenants get a dialog and
    // stay on their page.
    expect(told).toEqual(
      id === 2 ? [null, [['/checkout/step/4']]] : ['shopComponents.gt2.payment.pastOrder', []],
    )
    page.commit('CART_SET_SHOP_DATA', { id: 'ishoej' })
    await payNow(page)
    // The list holds this page's requests only, so the post that made x1 isn't in it. A patch here
    // would mean that the basket still named the paid order.
    expect(page.orders()).toEqual(['post /orders'])
  })

  it('is told by its number while the customer follows another order', async () => {
    const page = await comeBack(paid, 100)
    page.commit('RECORD_SENT_ORDER', followedOrder('CO9', { since: Date.now() - 1000 }))
    await page.findPaidOrder()
    const { openPaidOrder } = await import('@/screens/payment/paidOrder')
    await openPaidOrder({ push: vi.fn() } as unknown as Router)
    const { pendingOrder, lastOrderNumber, globalInfoDialog } = page.getters
    // The two getters answer different questions: `pendingOrder` is the order to fetch, and
    // `lastOrderNumber` belongs to the latest placed order that has a record. Finding TO1 paid
    // must not push CO9 off its page.
    expect([pendingOrder?.orderNumber, lastOrderNumber]).toEqual(['CO9', 'TO1'])
    expect(globalInfoDialog).toContain('pastOrder')
  })

  it.each([
    ['is changed by the next try while it is unpaid', 'pending', 'patch /orders/x1'],
    ['is over once the shop has rejected it, and the next try is a new one', 'rejected', 'post /orders'],
  ])('%s', async (_, status, call) => {
    // "pending" leaves `cartOrderId` at x1, so the next try is a patch. "rejected" makes the order
    // "gone", and `recordSentOrder` then clears `cartOrderId`, so the next try is a post.
    const page = await comeBack(stored(status))
    expect(await page.findPaidOrder()).toBe('unpaid')
    await payNow(page)
    expect(page.orders()).toEqual([call])
  })

  it('warns once where the platform can’t tell, and then stands in nobody’s way', async () => {
    const page = await comeBack(refuse(500))
    const { settleEarlierOrder } = await import('@/screens/payment/settleEarlierOrder')
    // The array is evaluated from left to right, so the getter is read after the first call has
    // ended. The order is then "unknown" and shares the dish "first" with the basket, which makes
    // it unclear. It is also no longer the basket's order, hence the post below.
    expect([await settleEarlierOrder({} as Router), page.getters.isOrderUnclear]).toEqual([false, true])
    expect(await settleEarlierOrder({} as Router)).toBe(true)
    await payNow(page)
    expect(page.orders()).toEqual(['post /orders'])
  })

  it('leaves alone what came into the basket after that was emptied', async () => {
    const page = await comeBack(paid)
    // Emptying the basket doesn't take x1 off the list of sent orders, so its payment can still be
    // found. What must survive that is the new dish and its note.
    await page.dispatch('CART_EMPTY')
    page.commit('ADD_TO_CART', { productSelection: dish('next') })
    page.commit('UPDATE_SPECIAL_NOTES', 'No nuts')
    expect(await page.findPaidOrder()).toBe('paid')
    expect(page.getters.lastOrder?.orderNumber).toBe('TO1')
    expect(page.getters.newOrder).toMatchObject({ orderSent: false, specialNotes: 'No nuts' })
  })

  it.each([2, 100])('is what tenant %i reports, though another basket was begun meanwhile', async (id) => {
    const page = await comeBack(paid, id)
    const { getters, dispatch, commit } = page
    await dispatch('CART_EMPTY')
    commit('ADD_TO_CART', { productSelection: dish('next') })
    await page.findPaidOrder()
    const { lastOrderNumber, lastOrderPrice, lastOrderProductIds } = getters
    expect([lastOrderNumber, lastOrderPrice, lastOrderProductIds]).toEqual(['TO1', 100, ['burger']])
    await dispatch('FACEBOOK_PIXEL_PURCHASE')
    expect(getters.pixelPurchaseFired).toBe(true)
    // `isReported` belongs to an order and not to the page. The order placed here becomes the last
    // one and has not been reported, so the getter turns false again.
    await payAtPickup(page)
    expect(getters.pixelPurchaseFired).toBe(false)
  })
})

it('tells what was sent, whatever happens to the basket before the answer and the payment', async () => {
  // Runs as the server's answer, thus after the basket was sent and before the order is known to
  // be placed. It may use `page`, which is declared below, because filling the basket sends no
  // order.
  const changeEverything = () => {
    page.commit('CART_SET_SHOP_DATA', { id: 'lyngby', shopName: 'Lyngby' })
    page.commit('MUST_BE_HEATED', false)
    page.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 2 })
    page.commit('UPDATE_CART_QUANTITY', { id: 'burger', quantity: 1 })
    return toPay
  }
  const page = await fillBasket({ server: { 'post /orders': changeEverything, 'get /orders/x1': paid } })
  page.commit('MUST_BE_HEATED', true)
  await payNow(page)
  await page.findPaidOrder()
  const { record, bill, dishes } = page.getters.lastOrder!
  // The confirmation has to come from the copy made at sending: the shop Ishøj, no delivery choice
  // and 2 burgers, although the basket by now says Lyngby, 2 and 1.
  expect([record?.shopName, record?.deliveryChoice, dishes?.[0]?.quantity]).toEqual(['Ishøj', undefined, 2])
  expect(bill?.receiptLines.at(-1)).toMatchObject({ type: 'ReturnableItem' })
  expect([page.getters.lastOrderIsHeated, page.getters.lastOrderPrice]).toEqual([true, 100])
})

it('is known to be paid while the catalog is late, and leaves no rest that is too small to order', async () => {
  const products = testCatalog.products.map((product) => ({ ...product, minQuantity: 2 }))
  const catalog = { ...testCatalog, products }
  const page = await fillBasket({ server: { 'get /product-catalog': catalog, 'post /orders': toPay } })
  await payNow(page)
  // The payment covers 2 of these 3 burgers. The 1 that is left is below the minimum of 2, so the
  // basket is expected to end up empty.
  page.commit('UPDATE_CART_QUANTITY', { id: 'burger', quantity: 3 })
  const server = {
    'get /product-catalog': () => new Promise(() => {}),
    'get /payments/save': { orderNumber: 'TO1', totalAmountCents: 10000 },
  }
  const { getters, dispatch } = await openPage({ server, hasOrderDomain: false })
  await dispatch('CART_SAVE_PAYMENT', { paymentData: { txnid: '5' }, order: getters.ordersToPay[0]! })
  expect([getters.productCatalog, getters.lastOrder?.bill?.price]).toEqual([undefined, 100])
  expect([getters.lastOrderNumber, getters.selections]).toEqual(['TO1', []])
})

describe('an order without an answer', () => {
  const free = ({ dispatch }: Pick<AppStore, 'dispatch'>) =>
    dispatch('CART_INITIALIZE_PAYMENT', { isFree: true })

  // The kitchen may already have an order that needs no payment first, so silence makes it
  // unclear. One that is to be paid first isn't cooked unpaid, and the customer may simply try
  // again.
  it.each([
    ['to be paid at pickup', payAtPickup, 2, true],
    ['free', free, 100, true],
    ['to be paid first', payNow, 100, false],
  ])('that is %s is known to the next page at once', async (_, send, tenantId, isUnclear) => {
    const page = await fillBasket({ tenantId, server: { 'post /orders': () => new Promise(() => {}) } })
    // The promise never settles, so awaiting it would hang the test. The next line waits until the
    // request has gone out instead.
    void send(page)
    await vi.waitFor(() => expect(page.orders()).toHaveLength(1))
    // The browser was closed and can't store anything.
    leaveLastPage = () => sessionStorage.clear()
    // Only what was stored by the time of the request can be known here, because the last page had
    // no chance to write on its way out.
    expect((await openPage({ tenantId })).getters.isOrderUnclear).toBe(isUnclear)
  })

  // An error 500 or a page of HTML doesn't tell whether the order arrived, so it stays unclear. A
  // 400 is a clear no. Without a connection, the order is not treated as sent, whatever the server
  // would answer.
  it.each([
    ['an error of the server', refuse(500), true, true],
    ['the page of a proxy', '<html>', true, true],
    ['a refusal', refuse(400), true, false],
    ['no connection to begin with', refuse(500), false, false],
  ])('after %s', async (_, answer, isOnline, isUnclear) => {
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline)
    const page = await fillBasket({ server: { 'post /orders': answer } })
    const failure = await payAtPickup(page).catch((error: { errorCode?: string }) => error.errorCode)
    expect([failure === 'OrderUnclear', page.getters.isOrderUnclear]).toEqual([isUnclear, isUnclear])
  })

  it('holds the customer for a minute at most', async () => {
    const page = await fillBasket({ server: { 'post /orders': () => new Promise(() => {}) } })
    // Fakes the timers after the basket is filled and before the order is sent, so that the time
    // limit of the request runs on the fake clock.
    vi.useFakeTimers()
    // The `catch` is attached at once, because the promise is rejected while the clock is being
    // advanced, before anything awaits it.
    const silent = payAtPickup(page).catch((error: { errorCode?: string }) => error.errorCode)
    await vi.advanceTimersByTimeAsync(59_000)
    expect(page.getters.isOrderOnItsWay).toBe(true)
    await vi.advanceTimersByTimeAsync(1000)
    expect([await silent, page.getters.isOrderOnItsWay]).toEqual(['OrderUnclear', false])
  })

  it('stays unclear through a refused try, and ends with the try that is placed', async () => {
    // One answer for each try, in this order. The refusal removes only the second try; the first
    // may still have reached the kitchen. The third is placed with the same dishes, and
    // `recordSentOrder` then drops the unclear entry through `mayBeCooked`.
    const answers = [refuse(500), refuse(400), toPay]
    const page = await fillBasket({ server: { 'post /orders': () => answers.shift() } })
    for (const _try of ['unclear', 'refused']) await payAtPickup(page).catch(() => undefined)
    expect(page.getters.isOrderUnclear).toBe(true)
    await payAtPickup(page)
    expect(page.getters.sentOrders.map(({ status }) => status)).toEqual(['placed'])
  })

  // A dish with the same selection id counts at any age, and also keeps a "sending" entry on the
  // list beyond its one day. The same product under a new id counts only within an hour of
  // sending: at once it matches, after a day it doesn't. Fries share neither id with the burger.
  it.each([
    ['its very dish, days later', dish('first'), 5, true],
    ['the same food, picked anew at once', dish('again'), 0, true],
    ['the same food, the next day', dish('again'), 1, false],
    ['other food', dish('again', 'fries'), 0, false],
  ])('and a basket with %s', async (_, productSelection, days, isUnclear) => {
    const page = await fillBasket({ server: { 'post /orders': refuse(500) } })
    await payAtPickup(page).catch(() => undefined)
    page.commit('PURGE_CART')
    page.commit('ADD_TO_CART', { productSelection })
    daysLater(days)
    expect((await openPage()).getters.isOrderUnclear).toBe(isUnclear)
  })

  // The patch of x1 ends in an error, so x1 may hold the first contents (2 burgers, to be paid by
  // card) or the second (5, paid at pickup). The server's payment status decides which copy is
  // kept, and a single entry must remain.
  it.each([
    ['the later try, which is paid at pickup', stored('pending', { paymentStatus: 'notPrepaid' }), 5],
    ['the earlier one, which was paid by card', paid, 2],
  ])('that changed an earlier one turns out to be %s', async (_, answer, quantity) => {
    const server = { 'post /orders': toPay, 'patch /orders/x1': refuse(500), 'get /orders/x1': answer }
    const page = await fillBasket({ server })
    await payNow(page)
    page.commit('UPDATE_CART_QUANTITY', { id: 'burger', quantity: 5 })
    await payAtPickup(page).catch(() => undefined)
    await page.findPaidOrder()
    expect(page.getters.sentOrders).toMatchObject([{ status: 'placed', dishes: [{ quantity }] }])
  })
})

describe('the order that customers of the chains follow', () => {
  const pickedUp = { record: { pickupDate: '2027-03-10', pickupTime: '12:30' } }
  const followed = ({ getters }: Pick<AppStore, 'getters'>) => getters.pendingOrder?.orderNumber
  const follow = async (...orders: ReturnType<typeof followedOrder>[]) => {
    const page = await openPage({ tenantId: 100 })
    // Each order is put first in the list, so they are stored in reverse. The sequence that the
    // getter returns comes from its sorting.
    orders.forEach((order) => page.commit('RECORD_SENT_ORDER', order))
    page.flush()
    return page
  }

  it('is the next one to fetch, and then another', async () => {
    const tonight = { record: { pickupDate: '2027-03-10', pickupTime: '21:40' } }
    const page = await follow(
      followedOrder('CO1', pickedUp),
      followedOrder('CO2', tonight),
      followedOrder('CO3', { extId: 'x3' }),
    )
    const all = () => page.getters.followedOrders.map(({ orderNumber }) => orderNumber)
    // CO1 at 12:30 comes before CO2 at 21:40. CO3 has no known pickup and stands behind both,
    // until a record with 12:20 moves it to the front.
    expect([followed(page), all()]).toEqual(['CO1', ['CO1', 'CO2', 'CO3']])
    const record = { pickupDate: '2027-03-10', pickupTime: '12:20' }
    page.commit('SET_ORDER_RECORD', { orderNumber: 'CO3', record })
    expect(all()).toEqual(['CO3', 'CO1', 'CO2'])
    page.commit('CLOSE_ORDER', 'CO3')
    expect(all()).toEqual(['CO1', 'CO2'])
    // A customer who has fetched an order may not have closed it.
    daysLater(3 / 24)
    // `followedOrders` measures against `now` in the state and not against the clock, so moving
    // the clock alone would change nothing.
    page.commit('SET_NOW')
    // At 15:00, the pickup of CO1 is two and a half hours ago. More than an hour puts it last, but
    // doesn't remove it.
    expect(all()).toEqual(['CO2', 'CO1'])
    // `all()` is read once, before the first order is closed, so the loop isn't disturbed by the
    // shrinking list.
    for (const number of all()) page.commit('CLOSE_ORDER', number)
    expect(page.getters.hasPendingOrder).toBe(false)
  })

  // The age counts from the pickup: 0.9 days after noon is 21.1 hours after 12:30, and 1.1 days is
  // 25.9 hours, which is too long. A pickup still to come keeps the order however long ago it was
  // sent. Without a pickup time, `pickupOf` falls back to the time of placing.
  it.each([
    ['the next morning', 0.9, pickedUp, 'CO1'],
    ['the day after its pickup', 1.1, pickedUp, undefined],
    [
      'days after it was sent, and before its pickup',
      5,
      { record: { pickupDate: '2027-03-16', pickupTime: '12:30' } },
      'CO1',
    ],
    ['a day after it was sent, without a known pickup', 1.1, {}, undefined],
  ])('%s', async (_, days, more, number) => {
    await follow(followedOrder('CO1', more))
    daysLater(days)
    expect(followed(await openPage({ tenantId: 100 }))).toBe(number)
  })

  it('is left alone by its page, open since yesterday, once it is over', async () => {
    const page = await follow(followedOrder('CO1', pickedUp))
    const { setRouterInstance } = await import('@/router/routerInstance')
    const push = vi.fn()
    setRouterInstance({ push, currentRoute: { value: { name: 'pendingOrder' } } } as unknown as Router)
    const { startFollowedOrderCheck } = await import('@/store/basketChecks')
    // Has to precede the start of the check, whose timer would otherwise be a real one that the
    // steps below don't advance.
    vi.useFakeTimers({ now: noon })
    startFollowedOrderCheck(page.store)
    vi.advanceTimersByTime(24 * 3_600_000)
    // After 24 hours, the pickup at 12:30 is 23.5 hours ago and the order still shows. Two hours
    // later it is 25.5 hours ago: the order is over and the page leads to the start.
    expect([followed(page), push.mock.calls]).toEqual(['CO1', []])
    vi.advanceTimersByTime(2 * 3_600_000)
    expect([followed(page), push.mock.calls]).toEqual([undefined, [['/']]])
  })

  it('stays with a customer who signs out, and says nothing of them', async () => {
    const page = await follow(followedOrder('CO1', { extId: 'x1', telephone: '20304050' }))
    await page.dispatch('SIGN_OUT')
    page.flush()
    // A followed order keeps its number and record at sign-out, while its telephone and `extId`
    // become undefined, which JSON leaves out of the stored text.
    expect([followed(page), /20304050|"x1"/.test(entry())]).toEqual(['CO1', false])
  })

  it.each([
    ['is read where former versions kept it', {}, 'CO1'],
    ['was closed since, though a tab of a former version still has it', { isFollowed: false }, undefined],
  ])('%s', async (_, more, number) => {
    // This entry has `fate` where `SentOrder` has `status`. Without `isFollowed`, the separate
    // `pendingOrder` makes it followed; an explicit false wins over that, so a closed order
    // doesn't come back.
    const known = { id: 'a', orderNumber: 'CO1', fate: 'placed', since: noon, ...more }
    const saved = {
      version: 1,
      cart: { persistedData: { sentOrders: [known] } },
      mainBM100: { persistedData: { pendingOrder: { orderNumber: 'CO1', shopName: 'Aarhus' } } },
    }
    const page = await openPage({ tenantId: 100, saved })
    expect(followed(page)).toBe(number)
    page.flush()
    expect(entry()).not.toContain('pendingOrder')
  })
})

it('knows the orders that a former version has stored', async () => {
  const sending = { id: 'a', fate: 'sending', since: noon, dishes: [dish('first')] }
  // The record may be empty but has to exist, because `lastOrder` passes over placed orders
  // without one. `isTold` has to arrive as `isNumberSeen`, or `orderToShow` would lead to the
  // confirmation again.
  const told = { id: 'b', fate: 'placed', isTold: true, orderNumber: 'TO1', since: noon, record: {} }
  const newCartData = { productSelections: [dish('first')] }
  const saved = { version: 1, cart: { persistedData: { sentOrders: [sending, told], newCartData } } }
  const { getters } = await openPage({ saved })
  expect([getters.isOrderUnclear, getters.lastOrderNumber, getters.orderToShow]).toEqual([
    true,
    'TO1',
    undefined,
  ])
})

// A note that differs from the one sent is told as missing. It is kept only if dishes are left to
// send it with; an empty basket loses it. The same note as in the order is no news, and is removed
// even though a dish is left.
it.each([
  ['is told to be missing', 'Nor eggs', [], 'lateNote', ''],
  [
    'is told to be missing, and kept for the dishes that are left',
    'Nor eggs',
    [dish('next')],
    'lateNote',
    'Nor eggs',
  ],
  ['is no news if the order has it', 'No nuts', [dish('next')], 'earlierOrder', ''],
])(
  'a note that is in the basket when its order turns out to be paid %s',
  async (_, note, added, told, kept) => {
    const page = await fillBasket({ server: { 'post /orders': toPay, 'get /orders/x1': paid } })
    page.commit('UPDATE_SPECIAL_NOTES', 'No nuts')
    await payNow(page)
    page.commit('ADD_TO_CART_BULK', { productSelections: added })
    page.commit('UPDATE_SPECIAL_NOTES', note)
    const { settleEarlierOrder } = await import('@/screens/payment/settleEarlierOrder')
    await settleEarlierOrder({ push: vi.fn() } as unknown as Router)
    const { globalInfoDialog, getSpecialNotes } = page.getters
    expect([globalInfoDialog?.split('.').at(-1), getSpecialNotes]).toEqual([told, kept])
    page.flush()
    expect(entry()).not.toContain('No nuts')
  },
)

describe('what is kept of placed orders', () => {
  async function placeOrder({ isDriveIn = true, newCheckoutFlow = true } = {}) {
    // Numbers the answers, so that the first order is x1 with TO1, the next x2 with TO2, and so
    // on.
    let count = 0
    const answer = () => ({ extId: `x${(count += 1)}`, orderNumber: `TO${count}` })
    const page = await fillBasket({ toggles: { newCheckoutFlow }, server: { 'post /orders': answer } })
    if (isDriveIn) page.commit('SET_TENANT_SPECIFIC_DATA', { key: 'driveInDelivery', value: { price: 29 } })
    await payAtPickup(page)
    // Empties the customer's data in the basket. A phone number found in the stored text
    // afterwards can only come from the order.
    page.commit('CART_USER_DATA_SET', {})
    page.flush()
    return page
  }

  it.each([
    [{}, true],
    [{ isDriveIn: false }, false],
    [{ newCheckoutFlow: false }, false],
  ])('is the mobile number only where the confirmation shows it: %j', async (how, isKept) => {
    await placeOrder(how)
    expect(entry().includes('20304050')).toBe(isKept)
  })

  it('is nothing personal after the pickup, and nothing at all after a month', async () => {
    await placeOrder()
    const keptAfter = async (days: number) => {
      daysLater(days)
      const { getters, flush } = await openPage()
      flush()
      return [/20304050|"x1"/.test(entry()), getters.sentOrders.length]
    }
    // Day 10 is the pickup date, so the contents stay. On day 12, more than two days have passed
    // since the start of that date in UTC: `tidy` strips the order to its number and a few other
    // fields. On day 31 it is past the 30 days for which the rest is kept.
    expect(await keptAfter(10)).toEqual([true, 1])
    expect(await keptAfter(12)).toEqual([false, 1])
    expect(await keptAfter(31)).toEqual([false, 0])
  })

  it('is nothing personal after a sign-out', async () => {
    const page = await placeOrder()
    await page.dispatch('SIGN_OUT')
    page.flush()
    expect(entry()).not.toMatch(/20304050|"x1"/)
  })

  it('is the one that was placed last, although the clock was set back before it', async () => {
    const page = await placeOrder()
    // TO2 is placed an hour "before" TO1. `recordSentOrder` lowers TO1's time to that of TO2, and
    // `latest` takes the first of two equal entries, which is the newly added TO2.
    vi.setSystemTime(noon - 3_600_000)
    page.commit('ADD_TO_CART', { productSelection: dish('next') })
    await payAtPickup(page)
    const { lastOrderNumber, orderToShow } = page.getters
    expect([lastOrderNumber, orderToShow?.orderNumber]).toEqual(['TO2', 'TO2'])
  })

  it('is the last one, and the numbers of a few before it', async () => {
    const page = await placeOrder()
    for (let more = 0; more < 25; more += 1) {
      page.commit('ADD_TO_CART', { productSelection: dish(`dish${more}`) })
      await payAtPickup(page)
    }
    const { sentOrders } = page.getters
    // With the first one, 26 orders were placed, and the list is cut to 20. Only the latest still
    // has its dishes; matching an array also checks its length, so a second order with contents
    // would fail here.
    expect(sentOrders).toHaveLength(20)
    expect(sentOrders.filter(({ dishes }) => dishes)).toMatchObject([{ orderNumber: 'TO26' }])
  })
})
