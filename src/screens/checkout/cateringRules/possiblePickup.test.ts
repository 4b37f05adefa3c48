/*
 * Runs keepPossiblePickup on a test store, with one server answer for each case, and compares both
 * its result and the pickup data left in the store.
 */
import { expect, it } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../../../tests/testStore'

const noon = [{ hour: 12, minute: 0 }]
const day = '2030-06-03'

it.each([
  ['keeps day and time that the kitchen still offers', noon, '12:00', [day, '12:00']],
  ['takes back a time that it no longer offers', noon, '11:45', [day, null]],
  ['takes back a day without any time', [], '12:00', [null, null]],
  ['keeps both without an answer', refuse(500), '11:45', [day, '11:45']],
])('%s', async (_name, offers, pickupTime, kept) => {
  forgetVisits()
  const { store } = await openTestStore({ tenantId: 2, server: { 'get /available-pickup-time': offers } })
  store.commit('CART_SET_SHOP_DATA', { id: 'shop' })
  await store.dispatch('CART_SET_PICKUP_DATA', { pickupDate: day, pickupTime })
  const { keepPossiblePickup } = await import('./possiblePickup')
  // Losing the day also loses the time, so a missing time alone tells that something was taken
  // back.
  expect(await keepPossiblePickup()).toBe(kept[1] !== null)
  const { pickupDate, pickupTime: time } = store.getters.getPickupData
  expect([pickupDate, time]).toEqual(kept)
})
