/*
 * Opens stores for tenant 2 on saved data and checks whether the customer's name is still there. A
 * new visit clears it, unless the customer wants to be remembered or has a recent order that isn't
 * placed yet.
 */
import { beforeEach, expect, it } from 'vitest'
import { forgetVisits, openTestStore } from '../../../tests/testStore'

beforeEach(forgetVisits)

const minutesAgo = (minutes: number) => Date.now() - minutes * 60_000
/**
 * One sent order of the given age. At 5 minutes it still counts as recent, at 90 it no longer
 * does.
 */
const atPayment = (minutes: number, status = 'toPay') => [
  { id: 'o', extId: 'o', status, since: minutesAgo(minutes), dishes: [] },
]

it.each([
  ['forgets who left', {}, [], undefined],
  ['remembers who wants that', { isPersisted: true }, [], 'Ane'],
  ['waits for who is at the payment', {}, atPayment(5), 'Ane'],
  ['waits for who does not know what became of their order', {}, atPayment(5, 'sending'), 'Ane'],
  ['waits no longer than a payment takes', {}, atPayment(90), undefined],
])('%s when the next visit begins', async (_, userData, sentOrders, name) => {
  const newCartData = { customerDetails: { name: 'Ane', email: 'ane@mail.example', telephone: '20304050' } }
  const saved = { cart: { persistedData: { newCartData, sentOrders } }, userData }
  const { store } = await openTestStore({ tenantId: 2, saved })
  expect(store.getters.cartCustomerDetails.name).toBe(name)
})

it('keeps them while the visit lasts, also over a reload', async () => {
  // This store begins the visit, so the second one finds it already under way, as after a reload,
  // and must keep the name.
  await openTestStore({ tenantId: 2 })
  const newCartData = { customerDetails: { name: 'Ane' } }
  const { store } = await openTestStore({ tenantId: 2, saved: { cart: { persistedData: { newCartData } } } })
  expect(store.getters.cartCustomerDetails.name).toBe('Ane')
})
