/*
 * Taps a push notification against a test store, a stubbed server and a fake router, and checks
 * what the customer ends up with. `tap` does the whole run and returns the basket, the page that
 * was opened, any state handed over early and the message sent to the server. A valid discount
 * fills the basket, a broken one does nothing, and other messages are kept and shown in the inbox.
 */
import type { Router } from 'vue-router'
import { beforeEach, expect, it, vi } from 'vitest'
import type { AppStore } from '@/store/types'
import { forgetVisits, openTestStore } from '../../tests/testStore'

beforeEach(forgetVisits)

const discount = { shopId: 'shop', deliveryChoice: 3, productId: 'burger', voucherCode: 'CODE' }

/** `meanwhile`: what happens until the platform has stored the message. */
async function tap(data: object, path = '/', meanwhile = (_page: { path: string }, _store: AppStore) => {}) {
  // Both routers share this one object, so a change that `meanwhile` makes to it looks to the
  // handler like the customer moving on.
  const page = { path, name: path === '/checkout' ? 'checkoutCart' : undefined }
  // The server's answer runs `meanwhile` first and then returns an empty object. It uses `store`
  // before that is assigned, which works only because the request comes after the store has
  // opened.
  const { store, requests } = await openTestStore({
    toggles: { notificationsEnabled: true },
    server: { 'post /user-notifications': () => (meanwhile(page, store), {}) },
  })
  const { setRouterInstance } = await import('@/router/routerInstance')
  setRouterInstance({ currentRoute: { value: page } } as Router)
  const { PushNotificationHandlers } = await import('./pushNotifications')
  store.commit('SET_GLOBAL_SELECTED_SHOP', { id: '1-2-3-4-5', shopName: 'City' })
  store.commit('SET_USER_IDP_TOKEN', 'token')
  const push = vi.fn(async (_target: unknown) => {})
  let early: object | undefined
  // Notes how many dishes the basket holds at the moment of the call, which reveals whether the
  // code or the dish came first.
  const replace = async ({ state }: { state: object }) =>
    void (early = { ...state, dishes: store.getters.cartProducts.length })
  const router = { push, replace, currentRoute: { value: page } } as unknown as Router
  // The slash in the id shows whether it is encoded for the inbox's address.
  const event = { notification: { id: 'a/b', data: { ...data } } }
  await PushNotificationHandlers.handlePushNotificationTap(router, store, event)
  const kept = requests.find(({ call }) => call === 'post /user-notifications')?.config.data as
    string | undefined
  return {
    basket: store.getters.cartProducts,
    target: push.mock.calls[0]?.[0],
    early,
    kept: kept && JSON.parse(kept),
  }
}

it('puts the product of a discount into the basket and hands its code over', async () => {
  const { basket, target } = await tap({ postOrderDiscount: JSON.stringify(discount) })
  expect(basket).toMatchObject([{ productId: 'burger', quantity: 1 }])
  expect(target).toEqual({ name: 'checkoutCart', state: { voucherCode: 'CODE' } })
})

it('hands the code over before the dish where the basket is open: its field reads it when it appears', async () => {
  const { early } = await tap({ postOrderDiscount: JSON.stringify(discount) }, '/checkout')
  // Zero dishes means that `replace` ran before the product was added.
  expect(early).toEqual({ voucherCode: 'CODE', dishes: 0 })
})

it.each([
  ['an unknown delivery choice', JSON.stringify({ ...discount, deliveryChoice: 7 })],
  ['a missing code', JSON.stringify({ ...discount, voucherCode: '' })],
  ['a product that is not sold', JSON.stringify({ ...discount, productId: 'gone' })],
  ['no JSON', '{'],
])('ignores a discount with %s', async (_name, postOrderDiscount) => {
  // A broken discount isn't treated as an ordinary message either: nothing is sent to the server
  // and no page opens.
  expect(await tap({ postOrderDiscount })).toEqual({ basket: [], target: undefined, kept: undefined })
})

it('keeps any other message as read and opens the inbox on it', async () => {
  const { kept, target } = await tap({ _title: 'Hi', _body: 'There' })
  // The request carries the id as it is, and only the link turns "a/b" into "a%2Fb".
  expect(kept).toEqual({ id: 'a/b', title: 'Hi', message: 'There', isRead: true })
  expect(target).toBe('/notifications?id=a%2Fb')
})

it.each<[string, string, (page: { path: string }, store: AppStore) => void, boolean]>([
  ['is led from the front page to their order', '/', (page) => (page.path = '/pending-order'), true],
  ['has gone on to the restaurants', '/', (page) => (page.path = '/shop-selection'), false],
  [
    'has turned to another step of the checkout',
    '/checkout',
    (_, { commit }) => commit('CART_DECREASE_STEP', { destinationStep: 'stepUserDataWrapper' }),
    false,
  ],
])('opens the inbox late only for a customer who still waits: who %s', async (_, path, meanwhile, opens) => {
  const { kept, target } = await tap({ _title: 'Hi', _body: 'There' }, path, meanwhile)
  // The message is kept in all three cases; only the opening of the inbox depends on where the
  // customer is by then.
  expect([Boolean(kept), Boolean(target)]).toEqual([true, opens])
})
