/*
 * Plays through group orders from both sides: the owner, whose basket takes in what friends send,
 * and the friend who sends dishes. The tests open a store with a scripted server, import the
 * service after that, and compare the basket, the list of friends and the dialog. Many owner tests
 * hold the server's answers back, so that something can happen between a request and its answer.
 * Others change what the server says from one request to the next, to play lost answers, refusals
 * and a group order that ends elsewhere.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../../tests/testStore'

/**
 * Dishes are told apart by `productSelectionId` alone, so two calls with the same id stand for one
 * dish that was sent twice.
 */
const dish = (productSelectionId: string) => ({
  productSelectionId,
  productId: 'burger',
  quantity: 1,
  groups: [],
  configurations: [],
})
/** One of Cy's dishes is no longer on the menu. */
const part = (name: string) => ({
  id: name,
  productSelections: [
    { ...dish(`${name.split(' ')[0]}-dish`), productId: name === 'Cy' ? 'gone' : 'burger' },
  ],
  userData: { name },
})

/** Opens the owner's phone. The test answers each request for the group order itself. */
async function openOwner(server = {}) {
  // Holds one function per request, in the order of the requests. A test may answer late, out of
  // order or not at all. Calling one with undefined gives an empty body, which counts as a failed
  // look because it has no `orderItems`.
  const answers: ((friends: string[]) => void)[] = []
  const { store, calls } = await openTestStore({
    server: {
      'get /group-orders/g1': () =>
        new Promise((resolve) =>
          answers.push((friends) => resolve(friends ? { id: 'g1', orderItems: friends.map(part) } : '')),
        ),
      'put /group-orders/g1/remove-items/Ane': { id: 'g1', orderItems: [part('Ane again'), part('Bo')] },
      'put /group-orders/g1/remove-items/Ane%20again': { id: 'g1', orderItems: [part('Bo')] },
      ...server,
    },
    // The provider renews no login.
    idp: { refreshIdpToken: async () => ({ error: 'invalid_grant' }) },
  })
  store.commit('SET_USER_IDP_TOKEN', 'token')
  store.commit('SET_USER_REFRESH_TOKEN', 'refresh')
  await store.dispatch('setGlobalSelectedShop', { id: 'a-b-c-d-open', shopName: 'Shop' })
  // The owner's own dish is there from the start, so it must outlive whatever happens to the
  // friends' dishes.
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('own')] })
  store.commit('SET_GROUP_ORDER', 'g1')
  store.commit('GROUP_ORDER_IS_USER_OWNER', true)
  const { groupOrderService } = await import('./groupOrderService')
  const basket = () => store.getters.selections.map(({ productSelectionId }) => productSelectionId)
  const friends = () => store.getters.groupOrderFriendsOrderData.map(({ id }) => id)
  return { store, calls, answers, service: groupOrderService, basket, friends }
}
/**
 * Tells the service that the owner is still at the basket. With false, an answer would be ignored.
 */
const stays = async () => true
/**
 * Lets waiting promise callbacks run where a test expects that nothing happens, and so has no
 * change to wait for. It needs real timers: with fake ones it would never resolve.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))

/**
 * The unused parameter gives the recorded calls their type, so that tests can read `method` and
 * `url` from them.
 */
const fetched = vi.fn(async (_request: Request) => new Response('{}'))

beforeEach(() => {
  forgetVisits()
  // Requests that must continue after leaving the page use `fetch`.
  fetched.mockClear()
  vi.stubGlobal('fetch', fetched)
  // Vitest runs the returned function after each test, also after a failed one, so fake timers and
  // the stub don't leak into the next.
  return () => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
  }
})

it('fetches friends’ dishes at once and every five seconds, each dish once', async () => {
  const { answers, service, basket, friends } = await openOwner()
  // Must come before the polling starts, or its interval would run on the real clock.
  vi.useFakeTimers()
  const handle = service.startGroupOrderPolling()
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  answers[0]!(['Ane'])
  await vi.waitFor(() => expect(basket()).toEqual(['own', 'Ane-dish']))
  await vi.advanceTimersByTimeAsync(5000)
  // A friend who got no answer sends the same dishes again.
  answers[1]!(['Ane', 'Cy', 'Bo', 'Bo again'])
  // Three of the four parts add nothing new: Ane's dish is already held, Cy's product isn't in the
  // catalog, and "Bo again" repeats the dish of "Bo". Cy still counts as a friend below, although
  // his dish stays out of the basket.
  await vi.waitFor(() => expect(basket()).toEqual(['own', 'Ane-dish', 'Bo-dish']))
  expect(friends()).toEqual(['Ane', 'Cy', 'Bo'])
  service.stopGroupOrderPolling(handle)
  // An interval that was still running would ask four more times in these 20 seconds.
  await vi.advanceTimersByTimeAsync(20_000)
  expect(answers).toHaveLength(2)
})

// Each row makes the pending request outdated in its own way. Stopping, for example, means that
// its handle is no longer the current one, while "g2" differs from the id that was asked for.
it.each<[string, (owner: Awaited<ReturnType<typeof openOwner>>, handle: never) => unknown]>([
  ['the basket has been left', ({ service }, handle) => service.stopGroupOrderPolling(handle)],
  ['the order has been sent', ({ store }) => store.commit('RESET_GROUP_ORDER_STATE')],
  ['the next group order has begun', ({ store }) => store.commit('SET_GROUP_ORDER', 'g2')],
  ['the owner has joined a friend', ({ service }) => service.joinGroupOrder('g2')],
])('takes no late answer once %s', async (_, moveOn) => {
  const owner = await openOwner()
  const handle = owner.service.startGroupOrderPolling()
  await vi.waitFor(() => expect(owner.answers).toHaveLength(1))
  moveOn(owner, handle as never)
  // Read after moving on, which may change the basket itself. Only the effect of the late answer
  // is measured.
  const before = owner.basket()
  owner.answers[0]!(['Ane'])
  await settled()
  expect(owner.basket()).toEqual(before)
  expect(owner.friends()).toEqual([])
  // In the rows that don't stop the polling themselves, the interval may still run. A second stop
  // does no harm.
  owner.service.stopGroupOrderPolling(handle)
})

it('does not bring back a removed friend with an answer from before', async () => {
  const { answers, service, basket, friends } = await openOwner()
  let handle = service.startGroupOrderPolling()
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  answers[0]!(['Ane', 'Ane again', 'Bo'])
  await vi.waitFor(() => expect(friends()).toEqual(['Ane', 'Bo']))
  service.stopGroupOrderPolling(handle)
  // Starting again asks at once, so this request is on its way before the removal begins.
  handle = service.startGroupOrderPolling()
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  // Takes two requests: the answer to the first still has "Ane again" with the same dish, so that
  // part is removed too. Then all requests made so far count as outdated: if the pending one is
  // number 2, `newestKnown` becomes 2, and its answer is dropped because 2 <= 2.
  await service.removeFriendOrder('Ane')
  answers[1]!(['Ane', 'Bo'])
  await settled()
  service.stopGroupOrderPolling(handle)
  expect(friends()).toEqual(['Bo'])
  expect(basket()).toEqual(['own', 'Bo-dish'])
})

it.each([
  ['changed the number of a dish', { fries: 3, cola: 1 }],
  ['took a dish out', { fries: 1 }],
  ['took a dish out and added one', { fries: 1, salad: 1 }],
])('orders what a friend sent last who got no answer and %s', async (_, last) => {
  // The name of a dish serves as its selection id, so "fries" in two parts is the same dish with
  // maybe another quantity.
  const sent = (id: string, dishes: Record<string, number>) => ({
    id,
    productSelections: Object.entries(dishes).map(([name, quantity]) => ({ ...dish(name), quantity })),
    userData: { name: 'Ane' },
  })
  // Ane's second helping has other dishes.
  const orderItems = [sent('first', { fries: 1, cola: 1 }), sent('more', { ice: 1 })]
  // The server reads `orderItems` at each request, so a part that is pushed later appears in the
  // next answer.
  const { service, store, friends } = await openOwner({ 'get /group-orders/g1': () => ({ orderItems }) })
  expect(await service.areFriendsDishesIn(stays)).toBe(false)
  orderItems.push(sent('again', last))
  // The result isn't checked because it depends on the row: a salad is new to the basket, but a
  // dish taken out adds nothing.
  await service.areFriendsDishesIn(stays)
  expect(await service.areFriendsDishesIn(stays)).toBe(true)
  const basket = store.getters.selections.map(({ productSelectionId, quantity }) => [
    productSelectionId,
    quantity,
  ])
  expect(Object.fromEntries(basket)).toEqual({ own: 1, ice: 1, ...last })
  // The part "again" isn't listed as a third one: its dishes take the place of those in "first",
  // while "more" stays because it has other dishes.
  expect(friends()).toEqual(['first', 'more'])
})

it('sends no order without the login that shows friends’ dishes, however often its owner presses', async () => {
  const { service, store } = await openOwner({ 'get /group-orders/g1': refuse(401) })
  // Pressing twice matters: after other failures the second press sends the order, but a missing
  // login must hold it back each time.
  for (const _press of ['first', 'second']) {
    expect(await service.areFriendsDishesIn(stays)).toBe(false)
    expect(store.getters.globalInfoDialog).toMatch(/signInAgain$/)
  }
})

it('lets the owner decide when nobody knows what friends have sent, and shows what has just come in', async () => {
  const { answers, service, store, basket } = await openOwner()
  const ask = async (answer: (reply: (friends: string[]) => void) => void) => {
    const before = answers.length
    const result = service.areFriendsDishesIn(stays)
    // The request must have arrived first, or `answers.at(-1)` would be the function of an earlier
    // one.
    await vi.waitFor(() => expect(answers).toHaveLength(before + 1))
    answer(answers.at(-1)!)
    return [await result, store.getters.globalInfoDialog?.split('.').at(-1)]
  }
  // An answer without content, such as a proxy's page
  const silence = (reply: (friends: string[]) => void) => reply(undefined as never)
  expect(await ask(silence)).toEqual([false, 'friendsUnknown'])
  // The second silence lets the order through. It opens no dialog, so the text is still the one
  // from the first press.
  expect(await ask(silence)).toEqual([true, 'friendsUnknown'])
  // A real answer also ends the allowance for silence, so a later failure would be told again.
  expect(await ask((reply) => reply(['Ane']))).toEqual([false, 'friendsAddedDishes'])
  expect(basket()).toEqual(['own', 'Ane-dish'])
  expect((await ask((reply) => reply(['Ane'])))[0]).toBe(true)
})

// `left` is what the server still has after the attempt. Both rows get the same 502, so only the
// second look can tell them apart.
it.each([
  ['may have been made', [], null, ['own']],
  ['has not been made', [part('Ane')], 'common.changeUnclear', ['own', 'Ane-dish']],
])('looks whether a friend was removed when no answer came: it %s', async (_, left, message, expected) => {
  let orderItems = [part('Ane')]
  const { service, store, basket } = await openOwner({
    'get /group-orders/g1': () => ({ orderItems }),
    'put /group-orders/g1/remove-items/Ane': () => ((orderItems = left), refuse(502, '<html>')),
  })
  await service.areFriendsDishesIn(stays)
  // The look before has reported Ane's dish as new. Without this reset, that text would hide
  // whether the removal itself opens a dialog.
  store.commit('SET_GLOBAL_INFO_DIALOG', null)
  await service.removeFriendOrder('Ane')
  expect([store.getters.globalInfoDialog, basket()]).toEqual([message, expected])
})

it('removes a friend who is no longer wanted after the owner has come back from the payment', async () => {
  const { answers, service, store, basket, friends } = await openOwner()
  // Not awaited here, because it can't finish before the test has answered its request.
  const look = service.areFriendsDishesIn(stays)
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  answers[0]!(['Ane', 'Bo'])
  await look
  // Once the group order is closed, the removal only changes the owner's own state and sends no
  // request.
  store.commit('CLOSE_GROUP_ORDER', 'order')
  await service.removeFriendOrder('Ane')
  expect([basket(), friends()]).toEqual([['own', 'Bo-dish'], ['Bo']])
})

it('tells of a lost connection without a dialog, and of a group order that was ended elsewhere once', async () => {
  const { store, calls, service } = await openOwner({
    'get /group-orders/g1': () =>
      isOnline ? refuse(400, { message: 'order_finished' }) : refuse(502, '<html>'),
  })
  // The server's function reads this only when a request comes, so it's enough to set it before
  // the polling starts.
  let isOnline = false
  vi.useFakeTimers()
  const known: boolean[] = []
  service.startGroupOrderPolling((isKnown) => known.push(isKnown))
  // Covers the requests at 0 and 5 seconds, both of which fail. A lost connection is only passed
  // on to the callback, and the polling goes on.
  await vi.advanceTimersByTimeAsync(9000)
  expect([known, store.getters.globalInfoDialog]).toEqual([[false, false], null])
  isOnline = true
  await vi.advanceTimersByTimeAsync(20_000)
  // The request at 10 seconds learns that the group order is over, which counts as a known state.
  // The polling then stops itself, so there are three requests in all, where a running interval
  // would have made six.
  expect(known).toEqual([false, false, true])
  expect(store.getters.globalInfoDialog).toMatch(/orderFinished$/)
  expect(calls().filter((call) => call === 'get /group-orders/g1')).toHaveLength(3)
})

it('brings friends’ dishes back from the menu, also when nobody can add to the order any more', async () => {
  const { answers, service, store, basket } = await openOwner()
  const { flushPersistedState } = await import('@/store/storeInstance')
  const handle = service.startGroupOrderPolling()
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  answers[0]!(['Ane'])
  await vi.waitFor(() => expect(basket()).toEqual(['own', 'Ane-dish']))
  service.stopGroupOrderPolling(handle)
  // Moves the checkout on from its first step, so that the 0 expected below shows a real return to
  // the start.
  store.commit('CART_INCREASE_STEP', { currentStep: 'stepCheckoutInit' })
  store.commit('CLOSE_GROUP_ORDER')

  store.commit('FILTER_ONLY_OWNERS_PRODUCT_SELECTIONS')
  expect(basket()).toEqual(['own'])
  // The checkout begins at the basket again, which adds the friends' dishes.
  expect(store.getters.getCurrentStep).toBe(0)
  // A closed group order needs no interval, hence undefined, but the dishes that were already
  // loaded are put back at once.
  expect(service.startGroupOrderPolling()).toBeUndefined()
  expect(basket()).toEqual(['own', 'Ane-dish'])

  // Another tab has opened the menu, which this tab only notices when it sends the order
  flushPersistedState()
  const stored = JSON.parse(localStorage.getItem('persistedState')!)
  // Takes out the last dish, which is Ane's, in the storage only. This store still has both until
  // it reads the storage, then misses the dish, adds it again and reports it as new.
  stored.cart.persistedData.newCartData.productSelections.pop()
  localStorage.setItem('persistedState', JSON.stringify(stored))
  expect(await service.areFriendsDishesIn(stays)).toBe(false)
  expect(basket()).toEqual(['own', 'Ane-dish'])
  expect(await service.areFriendsDishesIn(stays)).toBe(true)
})

it('puts nothing into the basket of an owner who has just left for the menu', async () => {
  const { answers, service, basket, friends } = await openOwner()
  let isBasketOpen = true
  const handle = service.startGroupOrderPolling(undefined, () => isBasketOpen)
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  // The polling still runs and the group order is the same, so only the callback can keep this
  // answer out.
  isBasketOpen = false
  answers[0]!(['Ane'])
  await settled()
  expect([basket(), friends()]).toEqual([['own'], []])
  service.stopGroupOrderPolling(handle)
})

it('ends the group order of an owner who enters another restaurant', async () => {
  const { answers, service, store, basket } = await openOwner()
  store.commit('SET_GROUP_ORDER_SHOP', 'a-b-c-d-open')
  const handle = service.startGroupOrderPolling()
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  answers[0]!(['Ane'])
  await vi.waitFor(() => expect(basket()).toHaveLength(2))
  service.stopGroupOrderPolling(handle)
  await store.dispatch('setGlobalSelectedShop', { id: 'a-b-c-d-other', shopName: 'Other' })
  expect([store.getters.groupOrderId, basket()]).toEqual(['', ['own']])
  // Waits because the request may go out after the dispatch has finished.
  await vi.waitFor(() => expect(fetched).toHaveBeenCalled())
  const { method, url } = fetched.mock.lastCall![0]
  expect([method, new URL(url).pathname]).toEqual(['DELETE', '/api/v2/group-orders/g1'])
})

it('ends the group order of an owner who begins anew', async () => {
  const { store } = await openOwner()
  await store.dispatch('PURGE_CART')
  await vi.waitFor(() => expect(fetched).toHaveBeenCalled())
  expect(fetched.mock.lastCall![0].method).toBe('DELETE')
  // Unlike a change of restaurant, beginning anew also drops the owner's own dish.
  expect([store.getters.groupOrderId, store.getters.selections]).toEqual(['', []])
})

it('sends a friend’s dishes once, and keeps what was added meanwhile', async () => {
  // Stays undefined until the request reaches the server, which the test uses below to wait for
  // it.
  let answer!: (reply: object) => void
  const { store, calls } = await openTestStore({
    server: { 'put /group-orders/g1': () => new Promise((resolve) => (answer = resolve)) },
  })
  const { groupOrderService } = await import('./groupOrderService')
  groupOrderService.joinGroupOrder('g1')
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('first')] })
  const sent = groupOrderService.sendProductSelections(store.getters.selections)
  // The first sending is still open, so this one returns false without a request of its own, as
  // the count at the end confirms.
  expect(await groupOrderService.sendProductSelections(store.getters.selections)).toBe(false)
  await vi.waitFor(() => expect(answer).toBeDefined())
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('second')] })
  answer({ success: true })
  expect(await sent).toBe(true)
  // Only the dish that was part of the request leaves the basket.
  expect(store.getters.selections).toEqual([dish('second')])
  expect(calls().filter((call) => call === 'put /group-orders/g1')).toHaveLength(1)
})

it.each([
  ['comes too late', []],
  ['comes too late after a clear refusal', [refuse(400, { message: 'other' })]],
])('lets a friend who %s order the same dishes alone', async (_, refusals) => {
  const { store } = await openTestStore({
    server: { 'put /group-orders/g1': () => refusals.shift() ?? refuse(400, { message: 'order_finished' }) },
  })
  const { groupOrderService } = await import('./groupOrderService')
  store.commit('GATHER_USER_DATA', {
    subscriptionDetails: { subscriptionPlanName: 'ZuzovovOROD Basic', statusText: 'active' },
  })
  store.commit('CUSTOMER_INITIALIZATION_REQUIRED', true)
  groupOrderService.joinGroupOrder('g1')
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('mine')] })
  // Sends until the service gives up the group order: once in the first row, twice in the second,
  // where a refusal for another reason comes first.
  while (store.getters.groupOrderId)
    expect(await groupOrderService.sendProductSelections(store.getters.selections)).toBe(false)
  expect(store.getters.selections).toEqual([dish('mine')])
  // Members have their own prices again.
  expect(store.getters.cartOrderTags).toContain('(Membership, Basic)')
  // A clear refusal means that nothing has arrived, so the text may say "too late" without a
  // doubt, even after two attempts.
  expect(store.getters.globalInfoDialog).toMatch(/tooLate$/)
})

it('never tells a friend to order what may have arrived, though the answer was lost and the page reloaded', async () => {
  const answers = [refuse(502, '<html>'), refuse(400, { message: 'order_finished' })]
  // Both stores share this server, so the second answer is left for the time after the reload.
  const server = { 'put /group-orders/g1': () => answers.shift() }
  let { store } = await openTestStore({ server })
  const send = async () => {
    const { groupOrderService } = await import('./groupOrderService')
    const isSent = await groupOrderService.sendProductSelections(store.getters.selections)
    return [isSent, store.getters.globalInfoDialog?.split('.').at(-1)]
  }
  store.commit('SET_GROUP_ORDER', 'g1')
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('mine')] })
  expect(await send()).toEqual([false, 'dishesUnclear'])
  ;({ store } = await openTestStore({ server }))
  // The new store is given neither the group order nor the dish: both come from what the first one
  // saved. So does the knowledge that an earlier attempt ended without a clear answer, which
  // changes the text from `tooLate` to `tooLateOrSent`.
  expect(await send()).toEqual([false, 'tooLateOrSent'])
  expect(store.getters.selections).toEqual([dish('mine')])
})

it('shows the invitation again while friends can add dishes, and makes a new one when they cannot', async () => {
  const ids = ['g1', 'g2']
  let isOver = false
  const { store, calls } = await openTestStore({
    server: {
      'post /group-orders': () => ({ id: ids[0], url: `https://join.example/${ids.shift()}` }),
      'get /group-orders/g1': () =>
        isOver ? refuse(400, { message: 'order_finished' }) : { orderItems: [] },
    },
  })
  const { groupOrderService } = await import('./groupOrderService')
  await store.dispatch('setGlobalSelectedShop', { id: 'a-b-c-d-open', shopName: 'Shop' })
  store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 2 })
  const open = async () => (await groupOrderService.createGroupOrder('a-b-c-d-open', 2))?.url
  // The calls run one after the other. The second finds a group order that is still open and
  // returns its link, so only one is created.
  expect([await open(), await open()]).toEqual(Array(2).fill('https://join.example/g1'))
  expect(calls().filter((call) => call === 'post /group-orders')).toHaveLength(1)
  isOver = true
  // The refusal shows that g1 is over, so the service creates another one and stores its id.
  expect([await open(), store.getters.groupOrderId]).toEqual(['https://join.example/g2', 'g2'])
})
