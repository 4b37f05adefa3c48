/*
 * Runs the group order service against a test store and a scripted server, with the answers held
 * back so that each test decides when they arrive. The owner's tests start polling, change
 * something while a request is under way, then release the answer and look at the basket and the
 * friends' list. The last test takes the friend's side and sends dishes.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore } from '../../tests/testStore'

const dish = (productSelectionId: string) => ({
  productSelectionId,
  productId: 'burger',
  quantity: 1,
  groups: [],
  configurations: [],
})
/** Cy's phone shows a dish that has left the menu. */
const part = (name: string) => ({
  id: name,
  productSelections: [{ ...dish(`${name}-dish`), productId: name === 'Cy' ? 'gone' : 'burger' }],
  userData: { name },
})

/** The owner's phone; each look at the group order is answered by hand. */
async function openOwner() {
  // Holds one resolver for each request, in the order asked: `answers[1]` settles the second look,
  // with one part for each name given.
  const answers: ((friends: string[]) => void)[] = []
  const { store, requests } = await openTestStore({
    server: {
      'get /group-orders/g1': () =>
        new Promise((resolve) =>
          answers.push((friends) => resolve({ id: 'g1', orderItems: friends.map(part) })),
        ),
      'put /group-orders/g1/remove-items/Ane': { id: 'g1', orderItems: [part('Bo')] },
    },
  })
  await store.dispatch('setGlobalSelectedShop', { id: 'a-b-c-d-open', shopName: 'Shop' })
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('own')] })
  store.commit('SET_GROUP_ORDER', 'g1')
  store.commit('GROUP_ORDER_IS_USER_OWNER', true)
  const { groupOrderService } = await import('./groupOrderService')
  const basket = () => store.getters.selections.map(({ productSelectionId }) => productSelectionId)
  const friends = () => store.getters.groupOrderFriendsOrderData.map(({ id }) => id)
  return { store, requests, answers, service: groupOrderService, basket, friends }
}
/**
 * Waits for one timer turn, so that a released answer has been worked through before a test
 * asserts that nothing changed. `waitFor` would pass at once there.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))

beforeEach(() => {
  forgetVisits()
  // Vitest runs a function returned from `beforeEach` after the test, so real timers come back
  // even if the test fails.
  return () => vi.useRealTimers()
})

it('fetches friends’ dishes at once and every five seconds, each dish once', async () => {
  const { answers, service, basket, friends } = await openOwner()
  // Must come before polling starts: an interval made with the real `setInterval` would not follow
  // the advanced clock.
  vi.useFakeTimers()
  const handle = service.startGroupOrderPolling()
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  answers[0]!(['Ane'])
  await vi.waitFor(() => expect(basket()).toEqual(['own', 'Ane-dish']))
  await vi.advanceTimersByTimeAsync(5000)
  answers[1]!(['Ane', 'Cy', 'Bo'])
  // Ane's dish is already held and isn't added twice. Cy's product isn't in the catalog, so it
  // stays out of the basket, though Cy still appears among the friends.
  await vi.waitFor(() => expect(basket()).toEqual(['own', 'Ane-dish', 'Bo-dish']))
  expect(friends()).toEqual(['Ane', 'Cy', 'Bo'])
  service.stopGroupOrderPolling(handle)
  // Time enough for four more requests, had the interval survived.
  await vi.advanceTimersByTimeAsync(20_000)
  expect(answers).toHaveLength(2)
})

// Typing the handle as `never` lets a row pass it on without naming the service's handle type. In
// the last row the id stays 'g1', so only the cleared owner flag can turn the answer away.
it.each<[string, (owner: Awaited<ReturnType<typeof openOwner>>, handle: never) => unknown]>([
  ['the basket has been left', ({ service }, handle) => service.stopGroupOrderPolling(handle)],
  ['the order has been sent', ({ store }) => store.commit('RESET_GROUP_ORDER_STATE')],
  ['the next group order has begun', ({ store }) => store.commit('SET_GROUP_ORDER', 'g2')],
  ['the owner has joined a friend', ({ service }) => service.joinGroupOrder('g1')],
])('takes no late answer once %s', async (_, moveOn) => {
  const owner = await openOwner()
  const handle = owner.service.startGroupOrderPolling()
  await vi.waitFor(() => expect(owner.answers).toHaveLength(1))
  moveOn(owner, handle as never)
  // Taken after `moveOn`, which may change the basket itself; only the late answer's effect is
  // compared.
  const before = owner.basket()
  owner.answers[0]!(['Ane'])
  await settled()
  expect(owner.basket()).toEqual(before)
  expect(owner.friends()).toEqual([])
  // Ends the interval in the rows that didn't stop it; in the first row this second stop does no
  // harm.
  owner.service.stopGroupOrderPolling(handle)
})

it('does not bring back a removed friend with an answer from before', async () => {
  const { answers, service, basket, friends } = await openOwner()
  let handle = service.startGroupOrderPolling()
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  answers[0]!(['Ane', 'Bo'])
  await vi.waitFor(() => expect(friends()).toEqual(['Ane', 'Bo']))
  service.stopGroupOrderPolling(handle)
  // Starting again asks at once, which gives a second open request without a wait of five seconds.
  handle = service.startGroupOrderPolling()
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  // Removal marks all requests asked so far as outdated. If the open request is number 2, the
  // newest known state becomes 2 as well, and its answer is dropped because 2 is not greater than
  // 2.
  await service.removeFriendOrder('Ane')
  answers[1]!(['Ane', 'Bo'])
  await settled()
  service.stopGroupOrderPolling(handle)
  expect(friends()).toEqual(['Bo'])
  expect(basket()).toEqual(['own', 'Bo-dish'])
})

it('sends a friend’s dishes once, and keeps what was added meanwhile', async () => {
  let answer!: (reply: object) => void
  const { store, calls } = await openTestStore({
    server: { 'put /group-orders/g1': () => new Promise((resolve) => (answer = resolve)) },
  })
  const { groupOrderService } = await import('./groupOrderService')
  groupOrderService.joinGroupOrder('g1')
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('first')] })
  // Not awaited, so the first sending is still under way when the second is tried and refused.
  const sent = groupOrderService.sendProductSelections(store.getters.selections)
  expect(await groupOrderService.sendProductSelections(store.getters.selections)).toBe(false)
  // `answer` is assigned only when the server handler runs, so the test must wait for it before
  // calling it.
  await vi.waitFor(() => expect(answer).toBeDefined())
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('second')] })
  answer({ success: true })
  expect(await sent).toBe(true)
  // The service removes the copy it made before sending, so the dish added in between stays.
  expect(store.getters.selections).toEqual([dish('second')])
  expect(calls().filter((call) => call === 'put /group-orders/g1')).toHaveLength(1)
})
