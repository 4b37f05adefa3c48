/*
 * Runs the employee discount service against a test store and a fake server that answers from a
 * map of calls. Each test opens a store with one prepared answer, calls the service, which returns
 * nothing, and waits until the outcome shows in the store or in the sent requests.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../../tests/testStore'

beforeEach(forgetVisits)

const path = 'put /employee-token-request/abc'
const texts = 'shopComponents.gt2.shoppingCart.orderDiscount'

async function open(answer: unknown) {
  const { store, requests } = await openTestStore({ server: { [path]: answer } })
  const { employeeDiscountTokenService: service } = await import('./employeeDiscountTokenService')
  const sent = () => requests.filter(({ call }) => call.includes('employee-token'))
  return { store, service, sent }
}

// A last name alone gives no name, because the service builds one from a first name. Without
// customer data customerId is undefined, which toEqual treats like a missing key.
it.each([
  [{ userId: '7', firstName: 'Ella', lastName: 'Ek', email: 'e@k.dk', phone: '1' }, 'Ella Ek'],
  [{ userId: '7', firstName: 'Ella' }, 'Ella'],
  [{ userId: '7', lastName: 'Ek' }, undefined],
  [undefined, undefined],
])('activates the discount and fills in who %j is', async (customerData, name) => {
  const { store, service } = await open({ expiresAt: 'later', customerData })
  service.activateEmployeeDiscountToken('abc')
  await vi.waitFor(() => expect(store.getters.employeeDiscountToken).toBeTruthy())
  expect(store.getters.employeeDiscountToken).toEqual({
    token: 'abc',
    expiresAt: 'later',
    customerId: customerData?.userId,
  })
  // The service commits this message before the token, so it needs no wait of its own. The name
  // follows after an awaited dispatch, hence the wait below.
  expect(store.getters.showEmployeeDiscountSuccessMessage).toBe(true)
  await vi.waitFor(() => expect(store.getters.getUserData.name).toBe(name))
})

it.each([
  ['token-already-activated', 'tokenAlreadyActivated'],
  ['other', 'generalTokenError'],
])('tells why a token is refused: %s', async (message, text) => {
  const { store, service } = await open(refuse(400, { message }))
  service.activateEmployeeDiscountToken('abc')
  await vi.waitFor(() => expect(store.getters.globalInfoDialog).toBe(`${texts}.${text}`))
  expect(store.getters.employeeDiscountToken).toBeFalsy()
})

it('reports the use of a token once, and keeps a token from a link in its place in the path', async () => {
  const { store, service, sent } = await open({})
  // No token is stored yet, so this call sends nothing. Of the two calls after the commit, the
  // first clears the token and the second finds none, which leaves one request.
  service.updateEmployeeDiscountToken('use')
  store.commit('SET_EMPLOYEE_DISCOUNT_TOKEN', { token: '../orders/1' })
  service.updateEmployeeDiscountToken('use')
  service.updateEmployeeDiscountToken('use')
  expect(store.getters.employeeDiscountToken).toBeFalsy()
  await vi.waitFor(() => expect(sent()).toHaveLength(1))
  expect(sent()[0]?.call).toBe('put /employee-token-request/..%2Forders%2F1')
  expect(JSON.parse(sent()[0]?.config.data as string)).toMatchObject({ action: 'use', tenantId: 100 })
})
