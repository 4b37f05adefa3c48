/*
 * Runs the discount code rules against a test store whose server answers are set per case. A code
 * is first applied, then checked again, and afterwards the code and the redeemed vouchers must
 * agree.
 */
import { expect, it } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../../../tests/testStore'

it('leaves a code away that the customer removes while it is checked again', async () => {
  forgetVisits()
  const { store } = await openTestStore({
    tenantId: 2,
    server: { 'get /vouchers-verify': { voucherId: 'ten' } },
  })
  const { applyCode, codeInOrder, recheckCode, removeCode } = await import('./discountCode')
  await applyCode('TEN')
  expect(store.getters.vouchersRedeemed).toEqual(['ten'])
  // Not awaited, so that the code is removed while the request is still open. The late acceptance
  // then finds another code than it started with and puts nothing back.
  const rechecked = recheckCode()
  removeCode()
  expect(await rechecked).toBe(true)
  expect([codeInOrder(), store.getters.vouchersRedeemed]).toEqual(['', []])
})

it.each([
  ['a text of a server under maintenance', 'Back soon', 'TEN'],
  ['a record of it', { message: 'Back soon' }, 'TEN'],
  ['a server in trouble', refuse(500), 'TEN'],
  ['a refusal', refuse(400, { message: 'voucher-expired' }), ''],
])('takes an accepted code away only at a clear no: %s', async (_name, answer, kept) => {
  forgetVisits()
  // Read at each request: the first answer accepts the code, the replaced one meets the recheck.
  let current: unknown = { voucherId: 'ten' }
  const { store } = await openTestStore({ tenantId: 2, server: { 'get /vouchers-verify': () => current } })
  const { applyCode, codeInOrder, recheckCode } = await import('./discountCode')
  await applyCode('TEN')
  current = answer
  expect(await recheckCode()).toBe(Boolean(kept))
  expect([codeInOrder(), store.getters.vouchersRedeemed]).toEqual([kept, kept ? ['ten'] : []])
})
