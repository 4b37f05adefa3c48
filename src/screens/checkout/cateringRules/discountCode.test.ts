import { expect, it } from 'vitest'
import { forgetVisits, openTestStore } from '../../../../tests/testStore'

it('leaves a code away that the customer removes while it is checked again', async () => {
  forgetVisits()
  const { store } = await openTestStore({
    tenantId: 2,
    server: { 'get /vouchers-verify': { voucherId: 'ten' } },
  })
  const { applyCode, codeInOrder, recheckCode, removeCode } = await import('./discountCode')
  await applyCode('TEN')
  expect(store.getters.vouchersRedeemed).toEqual(['ten'])
  const rechecked = recheckCode()
  removeCode()
  expect(await rechecked).toBe(true)
  expect([codeInOrder(), store.getters.vouchersRedeemed]).toEqual(['', []])
})
