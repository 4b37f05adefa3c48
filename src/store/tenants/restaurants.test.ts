/*
 * Runs the restaurant chain's startup checks and kiosk actions on a test store with saved data.
 * The first two groups compare the age of a saved basket with a limit of two hours; the others
 * watch what the kiosk actions do to the storage, the address and the parent window.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore } from '../../../tests/testStore'

beforeEach(forgetVisits)
// Some tests replace timers and `fetch`, which would otherwise stay replaced in the next test.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it.each([
  ['empties a basket of yesterday before a page of the checkout can renew it', 3, 0],
  ['keeps a basket of an hour ago', 1, 1],
])('%s', async (_name, hours, expected) => {
  const dish = { productSelectionId: 'a', productId: 'burger', quantity: 1, groups: [], configurations: [] }
  // With 3 hours the age is 10,800,000 ms, above the limit of 7,200,000 ms; with 1 hour it is
  // 3,600,000 ms, below it.
  const lastUpdateTime = new Date(Date.now() - hours * 3_600_000).toISOString()
  // The page opens before the first repeated check.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const { store } = await openTestStore({
    settings: { timers: { clearBasketAfterNoUpdateForMs: 2 * 3_600_000 } },
    saved: { cart: { persistedData: { newCartData: { productSelections: [dish] }, lastUpdateTime } } },
  })
  // Stands for a checkout page that changes the basket early. An old basket must be empty by then,
  // or this change would make it look recent.
  await store.dispatch('CART_SET_PICKUP_DATA', { pickupDate: '2030-06-03', pickupTime: '12:15' })
  expect(store.getters.cartProducts).toHaveLength(expected)
})

// Three hours is past the basket limit, yet the friend stays in the group, so membership must not
// end by that limit alone. For the owner, even a day changes nothing.
it.each([
  ['lets a friend order alone on the day after a group order', 24, false, ''],
  ['keeps a friend in the group order to which they were invited in the morning', 3, false, 'g1'],
  ['shows the owner what friends have sent also on the day after', 24, true, 'g1'],
])('%s', async (_name, hours, isUserGroupOrderOwner, groupOrderId) => {
  const lastUpdateTime = new Date(Date.now() - hours * 3_600_000).toISOString()
  const newCartData = { groupOrderId: 'g1', isUserGroupOrderOwner, productSelections: [] }
  const { store } = await openTestStore({
    settings: { timers: { clearBasketAfterNoUpdateForMs: 2 * 3_600_000 } },
    saved: { cart: { persistedData: { newCartData, lastUpdateTime } } },
  })
  expect(store.getters.groupOrderId).toBe(groupOrderId)
})

it('leaves nothing of a customer behind on a kiosk but what its next start needs', async () => {
  const { store } = await openTestStore()
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  // The first request fails and later ones succeed, so the page may only be left after a second
  // try.
  const ask = vi.fn().mockRejectedValueOnce(new TypeError('offline')).mockResolvedValue({ ok: true })
  vi.stubGlobal('fetch', ask)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  window.INITIAL_URL = '/start'
  localStorage.setItem('kioskUsage', '7')
  localStorage.setItem('sseRefreshApplicationUUID', 'event')
  store.commit('SET_GLOBAL_SELECTED_SHOP_REFRESH_TOKEN', 'shop-token')
  store.commit('SET_USER_IDP_TOKEN', 'token')
  await store.dispatch('RESET_STORE_FOR_NEW_CUSTOMER')
  // Leaving the page is a moment when state could be written. The storage must stay cleared even
  // then.
  window.dispatchEvent(new Event('pagehide'))
  // Without a connection, the browser would show an error page for good.
  expect(leave).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(5000)
  expect(leave).toHaveBeenCalledWith('/start')
  // Compares the whole storage, so a single key left over from the customer fails the test.
  expect({ ...localStorage }).toEqual({
    kioskUsage: '7',
    shouldReloadSse: 'false',
    globalSelectedShopRefreshToken: 'shop-token',
  })
})

// The sign of the setting is dropped, a missing one gives 60 seconds, and a withdrawn request
// sends no message at all.
it.each([
  [true, '-30', 30],
  [true, undefined, 60],
  [false, 30, undefined],
])(
  'answers a kiosk update request (%s) with a setting of %s: %s seconds',
  async (requested, setting, seconds) => {
    const { store } = await openTestStore({ settings: { kioskRestartDelaySeconds: setting } })
    const post = vi.spyOn(window.parent, 'postMessage').mockImplementation(() => {})
    await store.dispatch('KIOSK_UPDATE_REQUESTED', requested)
    const [message] = (post.mock.calls[0] ?? []) as unknown as [{ payload: object }?]
    // Without expected seconds this is undefined, which matches the missing message.
    expect(message?.payload).toEqual(seconds && { command: 'delay', delayTimeSeconds: seconds })
  },
)
