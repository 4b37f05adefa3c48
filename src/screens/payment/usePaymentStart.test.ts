/*
 * Presses the order button through `sendOrder` and checks which requests go out, what the customer
 * is shown, and whether a payment opens. `openCheckout` starts a store from a saved basket, fakes
 * the server with a table of replies by method and path, and mounts a component that holds the
 * payment start; `openFreeOrder` builds on it for gifts. The saved cart has an earlier order that
 * is still to be paid, so a press first has to settle that one. Many tests change something while
 * a reply is under way, expect the press to stop, and then press again. Mocks and stubbed globals
 * have to be in place before `openCheckout` is called.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { patience } from '@/services/waits'
import type { AppStore } from '@/store/types'
import { forgetVisits, openTestStore, refuse, testCatalog } from '../../../tests/testStore'
import type { openInAppPayment } from './inAppPayment'

beforeEach(forgetVisits)
// Some tests put in `Dibs`, `Capacitor` or `fetch`. If these stayed, a later test would run as if
// in the phone app, or with the card form loaded.
afterEach(() => vi.unstubAllGlobals())

const dish = { productSelectionId: 's', productId: 'burger', quantity: 1, groups: [], configurations: [] }

/** The last press before the payment, in a brand whose orders are not followed. */
async function openCheckout(
  server: Record<string, unknown>,
  basket: object = {},
  options: object = {},
  tenantId = 2,
) {
  // The earlier order is asked for by its `extId`, hence 'get /orders/earlier' in the tables of
  // replies. It is dated now, so that it doesn't count as old: while nobody can say whether it is
  // paid, the press ends there. `basket` is spread last and so replaces the defaults, such as the
  // single dish.
  const { store, calls, requests } = await openTestStore({
    tenantId,
    saved: {
      cart: {
        persistedData: {
          sentOrders: [{ id: 'e', extId: 'earlier', orderNumber: 'CO7', status: 'toPay', since: Date.now() }],
          newCartData: {
            cartOrderId: null,
            productSelections: [dish],
            shopData: { id: 'a-b-c-d-1' },
            ...basket,
          },
        },
      },
    },
    server,
  })
  // Imported here and not at the top, because `vi.doMock` is not hoisted: it reaches only imports
  // that run after it, and the tests register their mocks before they call `openCheckout`.
  const { usePaymentStart } = await import('./usePaymentStart')
  const screen = { template: '<i />' }
  // The tests read nothing but the path of the current route, so one empty component serves all
  // three. A path that matches none of them still becomes the current one, as '/pending-order'
  // does for the free orders.
  const routes = ['/', '/checkout/step/:stepNumber', '/payment/zero'].map((path) => ({
    path,
    component: screen,
  }))
  const router = createRouter({ history: createMemoryHistory(), routes })
  await router.push('/checkout/step/3')
  // The composable has to run inside the `setup` of a mounted component to get the router and the
  // lifecycle hooks, so its result is handed out through this variable. `mount` runs `setup`
  // synchronously, and it is filled by the time the function returns.
  let payment!: ReturnType<typeof usePaymentStart>
  const setup = () => {
    payment = usePaymentStart({ pageLocations: () => [], inApp: { look: '' }, ...options })
    return () => null
  }
  const page = mount({ setup }, { global: { plugins: [router] } })
  return { store, calls, requests, payment, router, close: () => page.unmount() }
}

it('tells of an earlier order that turns out to be paid, and lets the customer send the next one', async () => {
  const earlier = { id: 'earlier', orderNumber: 'CO7', status: 'confirmed', totalAmountCents: 5000 }
  const { store, calls, payment, router, close } = await openCheckout({ 'get /orders/earlier': earlier })
  await payment.sendOrder()
  expect(store.getters.globalInfoDialog).toMatch(/earlierOrder$/)
  expect([store.getters.ordersToPay, store.getters.cartProducts]).toEqual([[], [dish]])
  expect([payment.isSending.value, router.currentRoute.value.path]).toEqual([false, '/checkout/step/3'])
  // The first press ends with the news about the earlier order. With that one gone from
  // `ordersToPay`, the second press gets as far as sending; the table has no reply for it, since
  // only the request matters here.
  expect(calls()).not.toContain('post /orders')
  await payment.sendOrder()
  await vi.waitFor(() => expect(calls()).toContain('post /orders'))
  close()
})

it('does not thank for an earlier order as if it had what came into the basket since', async () => {
  const earlier = { id: 'earlier', orderNumber: 'CO7', status: 'confirmed', totalAmountCents: 5000 }
  const fries = { ...dish, productSelectionId: 'f', productId: 'fries' }
  const { store, payment, router, close } = await openCheckout(
    { 'get /orders/earlier': earlier },
    { productSelections: [dish, fries], cartOrderId: 'earlier' },
  )
  const order = { id: 'e', extId: 'earlier', since: Date.now(), dishes: [dish] }
  // The saved entry doesn't say which dishes it was sent with, and this record does. Only those
  // leave the basket once the order is found paid: [dish, fries] becomes [fries], although
  // `cartOrderId` still names the paid order.
  store.commit('RECORD_SENT_ORDER', { ...order, status: 'toPay' })
  await payment.sendOrder()
  expect(store.getters.cartProducts).toEqual([fries])
  expect(store.getters.globalInfoDialog).toMatch(/earlierOrder$/)
  expect(router.currentRoute.value.path).toBe('/checkout/step/3')
  close()
})

it('takes dishes that friends send while the order is on its way into it, before anybody pays', async () => {
  const friends: object[] = []
  const part = { id: 'Ane', productSelections: [{ ...dish, productSelectionId: 'late' }], userData: {} }
  const reply = { id: 'o1', extId: 'x1', orderNumber: 'CO8', payment: { paymentType: 'zeroPayment' } }
  const toPay = { ...reply, payment: { redirectUrl: 'about:blank' } }
  // A reply given as a function is worked out when its request comes. The friend's dish is added
  // while 'post /orders' is being answered, so a look at the group order before that finds
  // nothing, and a look after it finds 'late'.
  const { store, calls, payment, close } = await openCheckout(
    {
      'get /orders/earlier': { id: 'earlier', status: 'pending' },
      'get /orders/x1': { id: 'x1', status: 'pending' },
      'get /group-orders/g1': () => ({ id: 'g1', orderItems: [...friends] }),
      'post /orders': () => (friends.push(part), toPay),
      'patch /orders/x1': reply,
    },
    { groupOrderId: 'g1', isUserGroupOrderOwner: true },
  )
  await payment.sendOrder()
  expect(store.getters.globalInfoDialog).toMatch(/friendsAddedDishes$/)
  expect(store.getters.cartProducts).toHaveLength(2)
  expect([payment.isSending.value, store.getters.isGroupOrderOpen]).toEqual([false, true])
  // The platform has the order already, so the second press changes x1 instead of sending a second
  // one. The new reply asks for no payment, which completes the order, and the group order is then
  // to be closed under the `id` 'o1', not the `extId` 'x1'.
  await payment.sendOrder()
  expect(calls()).toContain('patch /orders/x1')
  expect(store.getters.groupOrderToClose).toEqual({ groupOrderId: 'g1', orderId: 'o1' })
  close()
})

it.each([
  ['shows the owner dishes that arrive while the group order is being closed', 'Ane', 2],
  ['opens the payment though nobody can say whether dishes arrived while the group order was closed', '', 1],
])('%s', async (_, name, presses) => {
  const friend = { id: 'Ane', productSelections: [{ ...dish, productSelectionId: 'late' }], userData: {} }
  const reply = { id: 'o1', extId: 'x1', orderNumber: 'CO8', payment: { redirectUrl: 'about:blank' } }
  const openPayment = vi.fn()
  // Counts the looks at the group order. The first two find nothing, so neither stops the press;
  // the third comes while the group order is being closed, and brings Ane's dish in one row and a
  // refusal in the other.
  let looks = 0
  const page = await openCheckout(
    {
      'get /orders/earlier': { id: 'earlier', status: 'pending' },
      'get /orders/x1': { id: 'x1', status: 'pending' },
      // The first look comes before the order, the second one after it.
      'get /group-orders/g1': () => {
        if (++looks < 3) return { orderItems: [] }
        return name ? { orderItems: [friend] } : refuse(400, { message: 'order_finished' })
      },
      'post /orders': reply,
      'patch /orders/x1': reply,
    },
    { groupOrderId: 'g1', isUserGroupOrderOwner: true },
    { onAccepted: openPayment },
  )
  const { store, payment, close } = page
  await payment.sendOrder()
  expect(store.getters.groupOrderToClose).toEqual({ groupOrderId: 'g1', orderId: 'o1' })
  // For the row with two presses this is 2 - 2 = 0: the first press stops to show the new dish.
  // For the other it is 2 - 1 = 1: the payment is open already. The basket happens to hold as many
  // dishes as the row has presses, two with Ane's and one without.
  expect(openPayment).toHaveBeenCalledTimes(2 - presses)
  expect(store.getters.cartProducts).toHaveLength(presses)
  if (presses > 1) {
    expect(store.getters.globalInfoDialog).toMatch(/friendsAddedDishes$/)
    await payment.sendOrder()
  }
  // Both rows end with one opened payment, whether it took one press or two.
  expect(openPayment).toHaveBeenCalledOnce()
  close()
})

it('leads to the provider’s own page where its form could not be loaded', async () => {
  const show = vi.fn()
  const reply = { id: 'o1', extId: 'x1', orderNumber: 'CO8' }
  const payment = { redirectUrl: 'about:blank', paymentProviderName: 'nets', token: 't' }
  const {
    requests,
    payment: start,
    close,
  } = await openCheckout(
    { 'get /orders/earlier': { id: 'earlier', status: 'pending' }, 'post /orders': { ...reply, payment } },
    {},
    { embedded: { isPossible: () => true, show } },
  )
  // `isPossible` says yes and the reply names the provider and a token, as in the tests that do
  // show the form. What differs is that no `Dibs` global is stubbed here, so the order is sent as
  // 'hosted' from the start.
  await start.sendOrder()
  const sent = requests.find(({ call }) => call === 'post /orders')
  expect(JSON.parse(sent!.config.data)).toMatchObject({ integrationType: 'hosted' })
  expect(show).not.toHaveBeenCalled()
  close()
})

/**
 * The time that the order is first sent with. Two of the rows below replace one half of it and
 * keep the other, so that a single difference has to be noticed.
 */
const pickup = { pickupDate: '2027-03-20', pickupTime: '12:00' }

// A row holds the end of the title, the commit that changes the order, and the part of the next
// request that must show the change. `toMatchObject` ignores the other fields of that request.
it.each<[string, (store: AppStore) => void, object]>([
  [
    'is collected in another way',
    ({ commit }) => commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 2 }),
    { orderOptions: { deliveryChoice: 2 } },
  ],
  [
    'is for another day',
    ({ commit }) => commit('CART_SET_PICKUP_DATA', { ...pickup, pickupDate: '2027-03-21' }),
    { pickupDate: '2027-03-21' },
  ],
  [
    'has lost its time',
    ({ commit }) => commit('CART_SET_PICKUP_DATA', { ...pickup, pickupTime: null }),
    { pickupTime: null },
  ],
  [
    'names an allergy',
    ({ commit }) => commit('UPDATE_SPECIAL_NOTES', 'No nuts'),
    { specialNotes: 'No nuts' },
  ],
])('opens no form below an order that %s since it was sent', async (_, change, sentNext) => {
  vi.stubGlobal('Dibs', {})
  const show = vi.fn()
  const payment = { redirectUrl: 'about:blank', paymentProviderName: 'nets', token: 't' }
  const reply = { id: 'o1', extId: 'x1', orderNumber: 'CO8', payment }
  // Runs while the server answers the first sending, so the platform's order still has the old
  // details when the reply arrives. `page` is declared further down, which works because this is
  // not called before the first press.
  const changeOrder = () => {
    change(page.store)
    return reply
  }
  const page = await openCheckout(
    {
      'get /orders/earlier': { id: 'earlier', status: 'pending' },
      'get /orders/x1': { id: 'x1', status: 'pending' },
      'post /orders': changeOrder,
      'patch /orders/x1': reply,
    },
    pickup,
    { embedded: { isPossible: () => true, show } },
  )
  await page.payment.sendOrder()
  expect(show).not.toHaveBeenCalled()
  // The second press sends the changed details with a patch, and only then does the form open,
  // below an order that agrees with the basket.
  await page.payment.sendOrder()
  expect(show).toHaveBeenCalledOnce()
  const next = page.requests.find(({ call }) => call === 'patch /orders/x1')
  expect(JSON.parse(next!.config.data)).toMatchObject(sentNext)
  page.close()
})

it.each(['while an earlier one is looked up', 'by the platform’s answer', 'while the card form is open'])(
  'takes no other sum than the button said for an order whose price changes %s',
  async (when) => {
    vi.stubGlobal('Dibs', {})
    const show = vi.fn()
    // The dish costs 50 and this tag adds 29, so the sum goes from 50 to 79.
    const fee = ['(Delivery, 29)']
    const change = () => page.store.commit('SET_CART_ORDER_TAGS', fee)
    const pending = { id: 'earlier', status: 'pending' }
    const payment = { redirectUrl: 'about:blank', paymentProviderName: 'nets', token: 't' }
    const reply = { id: 'o1', extId: 'x1', orderNumber: 'CO8', orderTags: [] as string[], payment }
    const server = {
      'get /orders/earlier': () => (when.includes('earlier') && change(), pending),
      'get /orders/x1': { id: 'x1', status: 'pending' },
      'post /orders': () => ({ ...reply, orderTags: when.includes('form') ? [] : fee }),
      'patch /orders/x1': { ...reply, orderTags: fee },
    }
    const page = await openCheckout(server, {}, { embedded: { isPossible: () => true, show } }, 100)
    // Loaded after `openCheckout`, like the code under test, so that both hold the same ref: it
    // lives at module level, and another instance of the module would have its own.
    const { sumBeforeChange } = await import('./refusals')
    await page.payment.sendOrder()
    if (when.includes('form')) {
      expect(show).toHaveBeenCalledOnce()
      change()
      // Lets Vue run the watchers that the commit has set off. The call that opened the form is
      // then cleared away, so that the checks below count only what happens after the change.
      await nextTick()
      show.mockClear()
    }
    // Where the fee arrives with the answer about the earlier order, the press stops before
    // anything is sent.
    expect(page.calls().includes('post /orders')).toBe(!when.includes('earlier'))
    expect([show.mock.calls, page.payment.isAtPayment.value]).toEqual([[], false])
    // 50 is what the button said when it was pressed, and 79 what it says now. The customer agrees
    // to the 79 by pressing again, which opens the form and empties `sumBeforeChange`.
    expect([sumBeforeChange.value, page.store.getters.sumToPay]).toEqual([50, 79])

    await page.payment.sendOrder()
    expect([show.mock.calls.length, sumBeforeChange.value]).toEqual([1, undefined])
    page.close()
  },
)

it('reports the order, and ends the reminders of a prize, before its payment page opens', async () => {
  const happened: string[] = []
  // This mock, the next one and `onAccepted` write to the same list, so the order of calls can be
  // compared across modules. Separate spies would show that each was called, but not which came
  // first.
  vi.doMock('./punchCardTopics', () => ({ unsubscribeFromPushNotifications: () => happened.push('topics') }))
  vi.doMock('./inAppPayment', () => ({ openInAppPayment: () => happened.push('payment') }))
  const Plugins = { App: { getInfo: async () => ({ version: '1.0.0' }) } }
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => 'android', Plugins })
  const reply = { extId: 'x1', payment: { redirectUrl: 'https://pay.example' } }
  const server = { 'get /orders/earlier': { id: 'earlier', status: 'pending' }, 'post /orders': reply }
  const { payment, close } = await openCheckout(server, {}, { onAccepted: () => happened.push('pixel') }, 6)
  await payment.sendOrder()
  expect(happened).toEqual(['pixel', 'topics', 'payment'])
  close()
})

it.each([
  ['the order was on its way', 'post /orders'],
  ['friends’ dishes were looked for', 'get /group-orders/g1'],
])('takes nobody to the payment who has left while %s', async (_, awaited) => {
  const reply = { id: 'o1', extId: 'x1', orderNumber: 'CO8', payment: { redirectUrl: 'https://pay.example' } }
  const part = { id: 'Ane', productSelections: [{ ...dish, productSelectionId: 'late' }], userData: {} }
  // Set once the awaited request is held back; calling it lets the reply through. The test can
  // thus close the page at exactly the moment between request and answer.
  let answer: (() => void) | undefined
  /** The first look for friends' dishes comes before the order, and is answered at once. */
  const answering = (call: string, reply: object) => () =>
    call === awaited && page.calls().includes('post /orders')
      ? new Promise((resolve) => (answer = () => resolve(reply)))
      : { ...reply, orderItems: [] }
  const page = await openCheckout(
    {
      'get /orders/earlier': { id: 'earlier', status: 'pending' },
      'get /group-orders/g1': answering('get /group-orders/g1', { orderItems: [part] }),
      'post /orders': answering('post /orders', reply),
    },
    { groupOrderId: 'g1', isUserGroupOrderOwner: true },
  )
  const { store, payment } = page
  const sending = payment.sendOrder()
  // Closing the page earlier would end the press before the request that the row is about. The
  // order of the next steps matters too: first the page goes, then the answer comes.
  await vi.waitFor(() => expect(answer).toBeDefined())
  page.close()
  answer!()
  await sending
  // It is known, and the next press goes on with it.
  expect([payment.isAtPayment.value, store.getters.cartOrderId]).toEqual([false, 'x1'])
  // The menu shows only the owner's own dishes.
  expect([store.getters.isGroupOrderOpen, store.getters.cartProducts]).toEqual([true, [dish]])
})

it('tells the owner of a free order whose dishes came too late for it, and goes on', async () => {
  const part = (name: string) => ({
    id: name,
    productSelections: [{ ...dish, productSelectionId: name }],
    userData: { name },
  })
  // Ane's dish is in the group order and in the basket from the beginning, so it is part of what
  // is sent. Bo's is pushed while the order is being answered, and is the one that comes too late.
  const orderItems = [part('Ane')]
  const reply = { id: 'o1', extId: 'x1', orderNumber: 'CO8', payment: { paymentType: 'zeroPayment' } }
  const { store, payment, router, close } = await openCheckout(
    {
      'get /orders/earlier': { id: 'earlier', status: 'pending' },
      'get /group-orders/g1': () => ({ orderItems: [...orderItems] }),
      'post /orders': () => (orderItems.push(part('Bo')), reply),
    },
    {
      groupOrderId: 'g1',
      isUserGroupOrderOwner: true,
      productSelections: [dish, ...part('Ane').productSelections],
    },
  )
  const { translator } = await import('@/i18n')
  const groupOrder = { friendsTooLate: 'Too late: {names}' }
  translator.setMessages('da', { shopComponents: { gt2: { shoppingCart: { groupOrder } } } })
  // An order with something to pay would stop here and show the new dish. This one is complete
  // with the reply, so the press goes on to '/payment/zero', closes the group order, and names
  // only Bo.
  await payment.sendOrder()
  expect(store.getters.globalErrorMessage).toBe('Too late: Bo')
  expect([router.currentRoute.value.path, store.getters.isGroupOrderOpen]).toEqual(['/payment/zero', false])
  close()
})

it('asks a silent server for an earlier order only once before it frees the button', async () => {
  // Only the clock is faked: promises and timers go on as usual. Each lookup moves the clock on by
  // `patience.answer`, so the code takes it that the whole wait has passed, without the test
  // having to sit through it.
  vi.useFakeTimers({ toFake: ['Date'] })
  // As long as a request without an answer takes.
  const beSilent = () => {
    vi.setSystemTime(Date.now() + patience.answer)
    return refuse(504)
  }
  const { calls, payment, close } = await openCheckout({ 'get /orders/earlier': beSilent })
  await payment.sendOrder()
  vi.useRealTimers()
  expect(calls().filter((call) => call === 'get /orders/earlier')).toHaveLength(1)
  expect(calls()).not.toContain('post /orders')
  expect(payment.isSending.value).toBe(false)
  close()
})

it('frees the button of the phone app although the server is silent about the closed payment', async () => {
  let exit = () => {}
  // Takes `onExit` from the options in the fourth argument and keeps it, so that the test can
  // close the payment itself. Until then the button stays busy.
  vi.doMock('./inAppPayment', () => ({
    openInAppPayment: (...[, , , { onExit }]: Parameters<typeof openInAppPayment>) => ((exit = onExit), true),
  }))
  const Plugins = { App: { getInfo: async () => ({ version: '1.0.0' }) } }
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => 'android', Plugins })
  const reply = { extId: 'x1', payment: { redirectUrl: 'https://pay.example' } }
  const server = {
    'get /orders/earlier': { id: 'earlier', status: 'pending' },
    'get /orders/x1': () => new Promise(() => {}),
    'post /orders': reply,
  }
  const { payment, close } = await openCheckout(server, {}, {}, 6)
  await payment.sendOrder()
  expect(payment.isSending.value).toBe(true)
  exit()
  // The lookup of x1 never ends, so the button can be freed only by a limit on the waiting. That
  // takes longer than the second for which `waitFor` tries by default.
  await vi.waitFor(() => expect(payment.isSending.value).toBe(false), { timeout: 6000 })
  close()
})

/**
 * The reply to a basket whose dishes an order has used already, which is what a second sending of
 * the same request meets.
 */
const isUsed = refuse(400, { errorCode: 'ProductSelectionExpiredError' })

/**
 * A signed-in customer of the burger chain orders something free; `failures`: of the list of their orders. `shopId`: where the
 * order on that list is made.
 */
async function openFreeOrder(answer: object, failures: object[] = [], ageMs = 0, shopId = 'a-b-c-d-1') {
  const createdAt = new Date(Date.now() - ageMs).toISOString()
  const productSelections = [dish]
  // The listed order has the same dish as the basket. What can make it somebody else's meal, or an
  // earlier one, is its age and its restaurant, which the tests vary.
  const order = { id: 'free', orderNumber: 'CO8', status: 'confirmed', createdAt, productSelections, shopId }
  const products = testCatalog.products.map((product) => ({ ...product, price: 0 }))
  // `failures` is used up from its end, one entry for each request of the list, and after that the
  // list holds the free order. An entry may also be an empty list: `??` replaces only null and
  // undefined, so [] counts as an answer.
  const server = {
    'get /product-catalog': { ...testCatalog, products },
    'get /orders/earlier': { id: 'earlier', status: 'rejected' },
    'post /orders': answer,
    'get /orders/getUserOrders': () => failures.pop() ?? [order],
    'get /orders/free': { ...order, totalAmountCents: 0 },
    'get /group-orders/g1': { orderItems: [] },
  }
  // The server hears of the group order's end with the next start, as if the customer had left.
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  const groupOrder = { groupOrderId: 'g1', isUserGroupOrderOwner: true }
  const page = await openCheckout(server, groupOrder, {}, 6)
  page.store.commit('SET_USER_IDP_TOKEN', 'token')
  return page
}

it.each([
  ['whose answer was lost at once', refuse(500), []],
  [
    'whose answer was lost at the next press, which sends nothing, if nobody can say before',
    refuse(500),
    [refuse(500)],
  ],
  ['that the browser has sent twice, though the second one was refused', isUsed, []],
  ['that the browser has sent twice, though nobody can say so at first', isUsed, [refuse(500)]],
])('tells the number of a free order %s', async (_, answer, failures) => {
  // Counted before the presses, because the server takes entries out of this same array and its
  // length shrinks. A row with one failure needs two presses: the first can't learn what became of
  // the order, the second finds it on the list.
  const presses = 1 + failures.length
  const { store, calls, payment, router, close } = await openFreeOrder(answer, failures)
  for (let press = 0; press < presses; press += 1) await payment.sendOrder()
  expect(store.getters.pendingOrder?.orderNumber).toBe('CO8')
  expect([store.getters.cartProducts, router.currentRoute.value.path]).toEqual([[], '/pending-order'])
  // However many presses it took, the order went out once; a second sending might have been cooked
  // as well.
  expect(calls().filter((call) => call === 'post /orders')).toHaveLength(1)
  // Nobody would cook what friends add from now on.
  expect(store.getters.groupOrderToClose).toEqual({ groupOrderId: 'g1', orderId: 'free' })
  expect(store.getters.globalErrorMessage).toBeNull()
  close()
})

it('tells where a gift is made whose first order was lost, when its customer then tries another restaurant', async () => {
  const { store, payment, close } = await openFreeOrder(isUsed, [refuse(500)], 0, 'first')
  const bill = { productIds: [], receiptLines: [], isHeated: false, options: {} }
  const contents = { dishes: [dish], record: { shopName: 'First' }, bill }
  // The platform's order gives only the id 'first' for its restaurant. The name that the customer
  // is told comes from this record of the attempt whose answer was lost, while the basket itself
  // is at another shop by now.
  const sent = { id: 'lost', since: Date.now(), shopId: 'first', ...contents }
  store.commit('RECORD_SENT_ORDER', { ...sent, status: 'sending' })
  await payment.sendOrder()
  expect(store.getters.pendingOrder).toMatchObject({ orderNumber: 'CO8', shopName: 'First' })
  close()
})

// A row holds the end of the title, the number of presses, the answers for the list, the age of
// the listed order in milliseconds, and its shop if that is not the basket's. 86_400_000 is 24
// hours.
it.each<[string, number, object[], number, string?]>([
  ['was eaten yesterday', 1, [], 86_400_000],
  ['is made elsewhere, for another device', 1, [], 0, 'elsewhere'],
  ['is made elsewhere, though nobody can say so at first', 2, [refuse(500)], 0, 'elsewhere'],
  // The last answer comes first.
  ['nobody has ordered, once the platform can say so', 2, [[], [], [], refuse(500), refuse(500)], 0],
])(
  'takes a gift for no order of today that %s, and keeps its dishes free',
  async (_, presses, answers, age, shopId) => {
    // No attempt at 'elsewhere' is recorded on this device, unlike in the test before, so an order
    // there is not taken for the one that this basket became.
    const { store, payment, close } = await openFreeOrder(isUsed, answers, age, shopId)
    for (let press = 0; press < presses; press += 1) await payment.sendOrder()
    const { pendingOrder, cartProducts, isOrderUnclear } = store.getters
    // There is no confirmation, the dish is still in the basket, and the order doesn't count as
    // unclear, so no doubt about it is left to hold up the customer.
    expect([pendingOrder, cartProducts.length, isOrderUnclear]).toEqual([null, 1, false])
    close()
  },
)
