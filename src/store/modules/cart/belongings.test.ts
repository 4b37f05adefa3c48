/*
 * Signs customers in and out of a store from openTestStore and checks what leaves the basket, what
 * is announced as missing and what the next login brings back. SIGN_OUT takes the customer's
 * belongings out, and SET_USER_IDP_TOKEN returns or drops them, depending on whose token it gets.
 * One login uses up what was left behind, so whatever happens in between has to come before it.
 * The first table continues in a second store, so there the belongings must also survive being
 * persisted.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../../../tests/testStore'

/**
 * Only the payload in the middle is filled in, as the login takes the customer from its `sub`.
 */
const tokenOf = (sub: string) => `x.${btoa(JSON.stringify({ sub }))}.x`
const dish = (productSelectionId: string, more = {}) => ({
  productId: 'burger',
  productSelectionId,
  quantity: 1,
  configurations: [],
  groups: [],
  forceNewInCart: true,
  ...more,
})
/**
 * An `expiration` is what makes a dish a gift to REMOVE_BELONGINGS. Negative hours give one that
 * has already run out: gift(-1) expired an hour ago.
 */
const gift = (hours: number) => ({
  expiration: { expirationTime: Date.now() + hours * 3_600_000, expirationReason: 'gift' },
})

type Opened = Awaited<ReturnType<typeof openTestStore>>['store']
const idsIn = ({ getters }: Opened) => getters.selections.map(({ productSelectionId }) => productSelectionId)

beforeEach(forgetVisits)

/** A customer of the burger chain, with a dish and a gift in the basket. */
async function order(hoursLeft = 1, server = {}) {
  const { store } = await openTestStore({ tenantId: 6, server })
  store.commit('SET_USER_IDP_TOKEN', tokenOf('ane'))
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('own'), dish('gift', gift(hoursLeft))] })
  store.commit('SET_DISCOUNT_CODE', { promoCode: '2712345' })
  return store
}

interface Course {
  login?: string
  isForced?: boolean
  hoursLeft?: number
  meanwhile?: (store: Opened) => unknown
}
/**
 * Has the same id as the gift left behind, so the login must skip its own copy, or the basket
 * would hold 'gift' twice.
 */
const keepAnotherTabsGift = (store: Opened) =>
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('gift', gift(1))] })
const empty = (store: Opened) => store.dispatch('CART_EMPTY')
const pay = (store: Opened) =>
  store.dispatch('CART_ORDER_PAID', {
    order: { id: '1', status: 'toPay', since: Date.now(), dishes: [dish('own')] },
    orderNumber: '1001',
  })

// Each row ends with the dish ids and the card number expected after the login. The card has no
// expiry, so it returns even where the gift has run out.
it.each<[string, Course, string[], string]>([
  ['the same customer', {}, ['own', 'gift'], '2712345'],
  ['the same customer, but no gift that has run out', { hoursLeft: -1 }, ['own'], '2712345'],
  [
    'the same customer, whose gift is there already',
    { meanwhile: keepAnotherTabsGift },
    ['own', 'gift'],
    '2712345',
  ],
  ['nobody else', { login: 'bo' }, ['own'], ''],
  ['nobody who had logged out', { isForced: false }, ['own'], ''],
  ['nobody with an empty basket', { meanwhile: empty }, [], ''],
  ['nobody who has ordered since', { meanwhile: pay }, [], ''],
])('gives what a refused login took out of the order back to %s', async (_, course, dishes, card) => {
  const { login = 'ane', isForced = true, hoursLeft = 1, meanwhile } = course
  const before = await order(hoursLeft)
  await before.dispatch('SIGN_OUT', { isForced })
  // Gift and card leave at either kind of sign-out; `isForced` only decides whether they are kept
  // for the next login.
  expect([idsIn(before), before.getters.discount.promoCode]).toEqual([['own'], ''])
  // What has run out is told, and not promised.
  const { selectionExpiredMessage, missingBelongings } = before.getters
  const promised = isForced && hoursLeft > 0 ? ['Burger'] : []
  expect([selectionExpiredMessage, missingBelongings?.gifts ?? []]).toEqual([hoursLeft < 0, promised])
  // The login page is on another site.
  const { flushPersistedState } = await import('@/store/storeInstance')
  // The second store knows the basket only from what was persisted, so the state is written out
  // first.
  flushPersistedState()
  const { store } = await openTestStore({ tenantId: 6 })
  // Must run before the login, which clears `leftBehind` whoever signs in.
  await meanwhile?.(store)
  store.commit('SET_USER_IDP_TOKEN', tokenOf(login))
  expect(idsIn(store)).toEqual(dishes)
  expect(store.getters.discount.promoCode).toBe(card)
  // Whoever comes next finds nothing of it.
  await store.dispatch('SIGN_OUT')
  store.commit('SET_USER_IDP_TOKEN', tokenOf('ane'))
  // The voluntary sign-out kept no copy of the gift: ['own', 'gift'] shrinks to ['own'], and an
  // empty basket stays empty.
  expect(idsIn(store)).toEqual(dishes.slice(0, 1))
})

it('tells at the next visit that a promised gift has run out', async () => {
  const store = await order()
  await store.dispatch('SIGN_OUT', { isForced: true })
  // Two hours later the one-hour gift has expired. Only Date is faked, so real timers keep running
  // for the import below.
  vi.useFakeTimers({ now: Date.now() + 7_200_000, toFake: ['Date'] })
  const { dropExpiredGifts } = await import('./belongings')
  // The basket holds just 'own' by now; it is the gift waiting in `leftBehind` that makes this
  // act. The record itself stays, with an empty gift list.
  dropExpiredGifts(store)
  vi.useRealTimers()
  const { selectionExpiredMessage, missingBelongings } = store.getters
  expect([selectionExpiredMessage, missingBelongings?.gifts]).toEqual([true, []])
})

const listed = { auxiliaryProductSelection: [dish('gift', gift(1))] }
// An answer without the gift means that it was eaten, so it goes. A refusal proves nothing, so it
// stays. 'won' was not restored by the login and is left alone in each row.
it.each([
  ['has ordered it on another device', {}, ['own', 'won']],
  ['has not ordered it', listed, ['own', 'gift', 'won']],
  ['may have ordered it, as nobody can say', refuse(500), ['own', 'gift', 'won']],
])('keeps a restored gift of a customer who %s', async (_, answer, dishes) => {
  const store = await order(1, { 'get /temp-orders': answer })
  await store.dispatch('SIGN_OUT', { isForced: true })
  store.commit('SET_USER_IDP_TOKEN', tokenOf('ane'))
  // Its way to the server's list takes a moment.
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('won', gift(1))] })
  const { checkRestoredGifts } = await import('@/store/waitingGifts')
  await checkRestoredGifts().catch(() => undefined)
  expect(idsIn(store)).toEqual(dishes)
})

const always = {
  tenantId: 100,
  productSpecific: false,
  shopPattern: ['*'],
  orderingDatePattern: ['*-*-*'],
  dateRule: 'creationDate',
  discountType: 'globalDiscountWithMax',
}
const discount = (label: string, discountPct: number, more = {}) => ({
  ...always,
  id: label,
  options: { label, priority: 10, discountPct, discountMax: 300, ...more },
})
/**
 * A member pays 30 % less, so 50 becomes 35. Forty points at 0.5 each take off 20, which leaves
 * 30.
 */
const priceRules = [
  discount('ZuzovovOrodBasic', 0.3),
  discount('CorvanePoints', 1, { pointsCoefficient: 0.5 }),
]

// The sums are the price before the sign-out, the price after it and the discount told as missing.
it.each([
  ['a member', ['(Membership, Basic)'], null, [35, 50, 15]],
  ['a customer with points', [], { totalPoints: 40 }, [30, 50, 20]],
  ['a customer without a discount', ['(Membership, Other)'], null, [50, 50, undefined]],
])('tells %s what the order costs less with them', async (_, orderTags, points, sums) => {
  const { store } = await openTestStore({ server: { 'get /price-rules': { data: priceRules } } })
  const { getters } = store
  store.commit('SET_GLOBAL_SELECTED_SHOP', { id: 'a-b-c-d' })
  store.commit('SET_USER_IDP_TOKEN', tokenOf('ane'))
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('own')] })
  // The delivery tag belongs to no membership, so it stays in the basket and must not count as
  // something lost.
  store.commit('SET_CART_ORDER_TAGS', [...orderTags, '(Delivery, 0)'])
  store.commit('SET_CORVANE_POINTS', points)
  const before = getters.totalPrice
  await store.dispatch('SIGN_OUT', { isForced: true })
  expect([before, getters.totalPrice, getters.missingBelongings?.discount]).toEqual(sums)
  // This only silences the message. The points stay in `leftBehind`, and the login below still
  // returns them.
  store.commit('BELONGINGS_TOLD')
  expect(getters.missingBelongings).toBeUndefined()
  store.commit('SET_USER_IDP_TOKEN', tokenOf('ane'))
  expect(getters.corvanePoints).toEqual(points)
})

it('tells a member whose login ends before their first look into the basket that its price lacks their discount', async () => {
  const { store } = await openTestStore({ server: { 'get /price-rules': { data: priceRules } } })
  const { getters } = store
  store.commit('SET_GLOBAL_SELECTED_SHOP', { id: 'a-b-c-d' })
  store.commit('SET_USER_IDP_TOKEN', tokenOf('ane'))
  // The basket gets no order tags here, so the lost membership can only be known from the
  // account's data.
  const subscriptionDetails = { subscriptionPlanName: 'ZuzovovOROD Basic', statusText: 'active' }
  store.commit('GATHER_USER_DATA', { subscriptionDetails })
  store.commit('CUSTOMER_INITIALIZATION_REQUIRED', true)
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('own')] })
  await store.dispatch('SIGN_OUT', { isForced: true })
  expect([getters.totalPrice, getters.missingBelongings?.discount]).toEqual([50, 15])
})

const friends = [{ id: 'part', productSelections: [dish('friend')], userData: { name: 'Frida' } }]
const selectShop = (id: string) => (store: Opened) => store.commit('SET_GLOBAL_SELECTED_SHOP', { id })
it.each<[string, Course, string, string]>([
  ['leaves the basket with its owner, and comes back with them', {}, '', 'g1'],
  ['is not the next customer’s', { login: 'bo' }, '', ''],
  ['does not go to another restaurant', { meanwhile: selectShop('other') }, '', ''],
  ['stays there when the platform ends the login', { isForced: true }, 'g1', 'g1'],
  ['is not the next customer’s then, either', { isForced: true, login: 'bo' }, 'g1', ''],
])('a group order %s', async (_, { login = 'ane', isForced = false, meanwhile }, left, found) => {
  const { store } = await openTestStore()
  selectShop('here')(store)
  store.commit('SET_USER_IDP_TOKEN', tokenOf('ane'))
  store.commit('SET_GROUP_ORDER', 'g1')
  store.commit('SET_GROUP_ORDER_SHOP', 'here')
  store.commit('GROUP_ORDER_IS_USER_OWNER', true)
  store.commit('UPDATE_GROUP_ORDER_FRIENDS_ORDERS', friends)
  store.commit('ADD_TO_CART_BULK', { productSelections: [dish('own'), dish('friend')] })
  const held = () => [store.getters.groupOrderId, store.getters.isGroupOrderOpen, idsIn(store).length]
  const inBasket = (id: string, dishes: number) => [id, Boolean(id), dishes]
  await store.dispatch('SIGN_OUT', { isForced })
  // Other tabs sign out as well.
  await store.dispatch('SIGN_OUT')
  // While the group order stays, so does the friend's dish; when it leaves with its owner, only
  // 'own' remains.
  expect(held()).toEqual(inBasket(left, left ? 2 : 1))
  meanwhile?.(store)
  store.commit('SET_USER_IDP_TOKEN', tokenOf(login))
  // Friends' dishes that are missing come back when the basket is opened.
  expect(held()).toEqual(inBasket(found, left && found ? 2 : 1))
  expect(store.getters.groupOrderFriendsOrderData).toEqual(found ? friends : [])
})
