/*
 * Checks how the choice of a shop affects the checkout, the basket and the orders that are sent.
 * The tests run against a whole store with prepared server answers, because the selected shop, the
 * basket and the payment influence one another. What reached the server is read from the recorded
 * requests.
 */
import { beforeEach, expect, it } from 'vitest'
import { forgetVisits, openTestStore } from '../../../tests/testStore'

beforeEach(forgetVisits)

const aarhus = { id: 'a-b-c-d-aarhus', shopName: 'Aarhus', shopTimeZone: 'Europe/Copenhagen' }
const odense = { id: 'a-b-c-d-odense', shopName: 'Odense', shopTimeZone: 'Europe/Copenhagen' }

it('sends the order to the shop that was chosen last, wherever that was', async () => {
  const { store, requests } = await openTestStore({
    tenantId: 6,
    server: { 'post /orders': { extId: 'order', payment: { redirectUrl: 'https://pay.example' } } },
  })
  const { getters, dispatch } = store
  // Starts a payment and reads the shop from the latest posted order. The order id is cleared
  // afterwards, so that the next call doesn't continue with the same order.
  const orderedFrom = async () => {
    await dispatch('CART_INITIALIZE_PAYMENT', {})
    store.commit('SET_CART_ORDER_ID', null)
    return JSON.parse(requests.findLast(({ call }) => call === 'post /orders')!.config.data).shopId
  }
  // Chosen in the checkout, then on the front page, then cleared.
  await dispatch('CART_SET_SHOP_DATA', { ...aarhus, submitted: true })
  expect([getters.chosenShop.shopName, await orderedFrom()]).toEqual(['Aarhus', aarhus.id])
  await dispatch('setGlobalSelectedShop', odense)
  expect([getters.chosenShop.shopName, await orderedFrom()]).toEqual(['Odense', odense.id])
  await dispatch('resetGlobalSelectedShop')
  expect(getters.chosenShop.id).toBeUndefined()
})

// The checkout has already chosen Aarhus. Selecting Odense changes the shop, so the checkout
// returns to its first step; selecting Aarhus matches chosenShop, so the step stays.
it.each([
  ['another shop', odense, 'stepCheckoutInit'],
  ['the shop that the checkout has just asked for', aarhus, 'stepPickupData'],
])('goes to %s, and keeps the dishes and the order that is at its payment', async (_, shop, step) => {
  const { store } = await openTestStore({
    tenantId: 6,
    server: { 'post /orders': { extId: 'order', payment: { redirectUrl: 'https://pay.example' } } },
  })
  const { getters, commit, dispatch } = store
  await dispatch('ADD_PRODUCT_SELECTION_TO_CART', {
    productId: 'burger',
    productSelectionId: 'a',
    quantity: 1,
    groups: [],
    configurations: [],
  })
  commit('CART_INCREASE_STEP', { currentStep: 'stepCheckoutInit' })
  await dispatch('USER_DATA_SET', { name: 'Ane', email: 'ane@example.com', tel: '20304050' })
  await dispatch('CART_SUBMIT_USER_DATA')
  await dispatch('CART_SET_SHOP_DATA', { ...aarhus, submitted: true })
  await dispatch('CART_INITIALIZE_PAYMENT', {})
  expect(getters.currentStepName).toBe('stepPickupData')

  await dispatch('setGlobalSelectedShop', shop)
  expect(getters.currentStepName).toBe(step)
  expect(getters.selections).toHaveLength(1)
  // The unpaid order survives in both places, even when the shop changes.
  expect([getters.newOrder.cartOrderId, getters.ordersToPay[0]?.extId]).toEqual(['order', 'order'])
})
