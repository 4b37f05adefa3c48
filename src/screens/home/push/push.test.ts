/*
 * Checks which topics the device joins and leaves, how long the permission dialog pauses, and when
 * a tapped offer may empty the basket. The functions under test run against a fake store and a
 * fake Capacitor bridge, whose FCM plugin records its calls in `changes`. Time is faked too, so
 * waits of hours or months pass at once. Topic changes run one after another on promises, so a
 * test has to let these settle before it reads `changes`.
 */
import type { Router } from 'vue-router'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { appClock } from '@/domains2/libraries/appClock'
import { fakeStore } from '../../../../tests/fakeStore'
import { openMessage } from './messages'
import { neverAskAgain, shouldShowPermissionDialog } from './permissionGate'
import {
  addTopic,
  endReceivedReminder,
  subscribeCorvaneUserOnTopic,
  type PunchCardReminder,
} from '@/screens/home/topics'

/**
 * Topic changes in the order in which they reached the plugin: '+' for subscribing, '-' for
 * unsubscribing.
 */
const changes: string[] = []

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'info').mockImplementation(() => {})
  localStorage.clear()
  changes.length = 0
  const answer = (sign: string) => async (change: { topic: string }) => {
    changes.push(sign + change.topic)
    return { message: '' }
  }
  window.Capacitor = {
    isNativePlatform: () => true,
    getPlatform: () => 'ios',
    Plugins: { FCM: { subscribeTo: answer('+'), unsubscribeFrom: answer('-') } },
  } as never
})
afterEach(() => {
  vi.useRealTimers()
  delete window.Capacitor
  appClock.resetDateWithoutCache()
})

/**
 * Moves no time, but lets timers that are due and waiting promises run, and with them the queued
 * topic changes.
 */
const settle = () => vi.advanceTimersByTimeAsync(0)
/**
 * In the order of the loop in `subscribeCorvaneUserOnTopic`. Each customer leaves these first, and
 * then joins their own.
 */
const unsubscribed = [
  '-members',
  '-zuzovovorod-basic-members',
  '-zuzovovorod-premium-members',
  '-zuzovovorod-exclusive-members',
  '-corvanepoints',
]

// The last column holds only what follows the common part. A paused member gets the same as a
// guest, because being subscribed isn't enough: the status must also map to 'activated'.
it.each<[string, object, string[]]>([
  ['a guest', {}, []],
  [
    'a member',
    {
      isSubscribed: true,
      subscriptionDetails: { statusText: 'grace', subscriptionPlanName: 'ZuzovovOROD Premium' },
    },
    ['-non-members', '+members', '+zuzovovorod-premium-members'],
  ],
  ['a member on pause', { isSubscribed: true, subscriptionDetails: { statusText: 'paused' } }, []],
  ['who collects points', { isCorvanePointsMember: true }, ['-non-members', '+members', '+corvanepoints']],
])('gives %s their topics, one after the other', async (_, getters, own) => {
  subscribeCorvaneUserOnTopic(fakeStore(getters).store)
  await settle()
  expect(changes).toEqual(['+ios', '+non-members', ...unsubscribed, ...own])
})

// 2030-06-05 is a Wednesday, 2030-06-08 a Saturday.
it.each<[PunchCardReminder, string, number, string]>([
  ['punchCardComplete', '2030-06-05T11:00:00', 3_630_000, 'OddDay'],
  ['punchCardComplete', '2030-06-05T12:00:01', 0, 'EvenDay'],
  ['punchCardIncomplete', '2030-06-08T12:15:00', 930_000, 'EvenDay'],
  ['punchCardIncomplete', '2030-06-08T13:00:00', 0, 'EvenDay'],
])('reminds of a card: %s at %s', async (kind, now, wait, day) => {
  // From 11:00 to 12:00 is 3,600,000 ms, and 30,000 ms of grace make 3,630,000. For the incomplete
  // card the reminder is at 12:30, so 12:15 gives 900,000 + 30,000. One second past noon on
  // Wednesday (3) is too late, so the topic of Thursday (4, even) is joined at once.
  appClock.setDateWithoutCache(new Date(now))
  const { store, commit } = fakeStore({ firebaseNotificationSubscriptions: {} })
  addTopic(kind, store)
  // The store is told at once, even if the topic itself is joined only after the wait.
  expect(commit).toHaveBeenCalledWith('ADD_FIREBASE_SUBSCRIPTION', kind)
  if (wait) {
    // One millisecond before the end nothing may have happened. The next step then passes the
    // exact moment.
    await vi.advanceTimersByTimeAsync(wait - 1)
    expect(changes).toEqual([])
  }
  await vi.advanceTimersByTimeAsync(1)
  expect(changes).toEqual([`+${kind}${day}`])

  // A kind that the store already lists is left alone, even after more than a day.
  addTopic(kind, fakeStore({ firebaseNotificationSubscriptions: { [kind]: true } }).store)
  await vi.advanceTimersByTimeAsync(100_000_000)
  expect(changes).toHaveLength(1)
})

it('ends a reminder that has come, and no other topic', async () => {
  const { store, commit } = fakeStore()
  endReceivedReminder('/topics/members', store)
  endReceivedReminder('/topics/punchCardIncompleteOddDay', store)
  await settle()
  expect(changes).toEqual(['-punchCardIncompleteOddDay'])
  expect(commit.mock.calls).toEqual([['REMOVE_FIREBASE_SUBSCRIPTION', 'punchCardIncomplete']])
})

it('asks for permission after ever longer pauses, until the customer has answered', () => {
  const day = 86_400_000
  const asks = () => shouldShowPermissionDialog('fibonacci_weekly', 'notifications')
  const shownOn: number[] = []
  for (let today = 0; today <= 140; today++) {
    vi.setSystemTime(today * day + day)
    if (asks()) shownOn.push(today)
  }
  // The gaps are 7, 14, 21, 35 and 56 days, which is 7 times 1, 2, 3, 5 and 8.
  expect(shownOn).toEqual([0, 7, 21, 42, 77, 133])
  neverAskAgain('notifications')
  // After six showings the pause is 7 * 13 = 91 days. It is long over by now, so only the
  // customer's answer can cause the refusal.
  vi.setSystemTime(9999 * day)
  expect(asks()).toBe(false)
})

const offer = { shopId: 's', deliveryChoice: 3, productId: 'burger', voucherCode: 'CODE' }
// The columns are the offer, whether its shop is open, the expected actions from the purge
// onwards, and what changes in the store while the shops are being fetched.
it.each<[string, object, boolean, string[], object?]>([
  ['an offer that lacks its code', { ...offer, voucherCode: '' }, true, []],
  ['a closed shop', offer, false, []],
  ['a dish that is gone', { ...offer, productId: 'gone' }, true, []],
  ['an offer after the next step', offer, true, [], { currentStepName: 'stepUserDataWrapper' }],
  ['an offer during the payment', offer, true, [], { cartOrderId: 'sent' }],
  [
    'a whole offer',
    offer,
    true,
    [
      'PURGE_CART',
      'RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS',
      'ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION',
      'ADD_PRODUCT_SELECTION_TO_CART',
    ],
  ],
])('empties the basket only for what can take its place: %s', async (_, data, isOpen, expected, later) => {
  const { store, dispatch, getters } = fakeStore({
    globalSelectedShop: { id: 'own' },
    tenantSpecificData: {},
    selections: [],
    cartProducts: [],
    productCatalog: { productMap: { burger: { id: 'burger', groups: [], configurations: [] } } },
    productCatalogPure: { products: [{}] },
    featureToggles: {},
  })
  dispatch.mockImplementation(async (type, payload) => {
    if (type === 'setGlobalSelectedShop') getters.globalSelectedShop = payload
    if (type !== 'FETCH_AND_CACHE_SHOPS') return undefined
    // The customer moves on between the tap and the answer of the server, which is when
    // `makeRoomForOffer` must notice it.
    Object.assign(getters, later)
    return [{ id: 's', enabled: isOpen }]
  })
  const tap = { notification: { id: '1', data: { postOrderDiscount: JSON.stringify(data) } } }
  const router = { push: async () => undefined, currentRoute: { value: {} } } as unknown as Router
  await openMessage(tap, store, router)
  const basketChanges = dispatch.mock.calls.map(([type]) => type)
  // Without a purge `indexOf` gives -1, and slice(-1) would return the last action. `>>> 0` turns
  // -1 into 4294967295, so the slice is empty instead. Other numbers stay as they are.
  expect(basketChanges.slice(basketChanges.indexOf('PURGE_CART') >>> 0)).toEqual(expected)
  // If the basket stays, its shop stays selected.
  expect(getters.globalSelectedShop).toMatchObject({ id: expected.length ? 's' : 'own' })
})

it('opens the offer that was tapped last once the customer has closed the order that they follow: before, every way to the basket leads back', async () => {
  const { store, dispatch, getters } = fakeStore({
    hasPendingOrder: true,
    selections: [],
    tenantSpecificData: {},
    productCatalogPure: { products: [{}] },
  })
  const taps = ['1', '2'].map((id) => ({
    notification: { id, data: { postOrderDiscount: JSON.stringify(offer) } },
  }))
  // Both taps are opened before the order ends, so the second replaces the first as `latestOffer`.
  // How the opening ends doesn't matter here, and the router is empty, so failures are swallowed.
  const opening = taps.map((tap) => openMessage(tap, store, {} as Router).catch(() => undefined))
  await settle()
  expect(dispatch).not.toHaveBeenCalled()
  getters.hasPendingOrder = false
  await Promise.all(opening)
  // Both waits end together, but the first tap finds that it is no longer the latest and stops
  // before it fetches any shops.
  expect(dispatch.mock.calls.filter(([type]) => type === 'FETCH_AND_CACHE_SHOPS')).toHaveLength(1)
})
