import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore } from '../../tests/testStore'

beforeEach(forgetVisits)

it('does without a catalog on the front page, and tells whoever asked for it there once it has come', async () => {
  const basket = { productSelections: [{ productId: 'burger', quantity: 2 }] }
  const saved = { cart: { persistedData: { newCartData: basket } } }
  const { store, orderDomain } = await openTestStore({ tenantId: 6, saved, hasOrderDomain: false })
  const { getters } = store
  // Some pages show dishes before a shop is chosen.
  store.commit('RECOMPUTE_PRODUCT_CATALOG_CACHE', true)
  expect([getters.productCatalog, getters.orderLines, getters.totalPrice]).toEqual([undefined, [], 0])
  expect(getters.cartProductsCount).toBe(2)

  const onCatalog = vi.fn()
  store.watch((_state, { productCatalog }) => productCatalog?.productMap.burger?.name, onCatalog)
  await orderDomain.loadOrderDomain()
  await vi.waitFor(() => expect(onCatalog.mock.lastCall?.[0]).toBe('Burger'))
})
