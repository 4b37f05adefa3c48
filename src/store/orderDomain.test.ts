/*
 * Checks that the store works without a product catalog and fills in once one arrives. Both tests
 * open a store without the order domain, recompute the catalog cache and load the domain later;
 * the second also decides when the first request is answered.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { patience } from '@/services/waits'
import { forgetVisits, openTestStore, testCatalog } from '../../tests/testStore'

beforeEach(forgetVisits)

it('does without a catalog on the front page, and tells whoever asked for it there once it has come', async () => {
  const basket = { productSelections: [{ productId: 'burger', quantity: 2 }] }
  const saved = { cart: { persistedData: { newCartData: basket } } }
  const { store, orderDomain } = await openTestStore({ tenantId: 6, saved, hasOrderDomain: false })
  const { getters } = store
  // Some pages show dishes before a shop is chosen.
  store.commit('RECOMPUTE_PRODUCT_CATALOG_CACHE', true)
  expect([getters.productCatalog, getters.orderLines, getters.totalPrice]).toEqual([undefined, [], 0])
  // The count comes from the saved quantity, while order lines and price need the catalog.
  expect(getters.cartProductsCount).toBe(2)

  const onCatalog = vi.fn()
  store.watch((_state, { productCatalog }) => productCatalog?.productMap.burger?.name, onCatalog)
  await orderDomain.loadOrderDomain()
  await vi.waitFor(() => expect(onCatalog.mock.lastCall?.[0]).toBe('Burger'))
})

it('opens pages while the first catalog is late, which must not take the place of a newer one', async () => {
  let answerFirst = (_catalog: unknown): void => undefined
  const answers: unknown[] = [new Promise((resolve) => (answerFirst = resolve)), testCatalog]
  const server = { 'get /product-catalog': () => answers.shift() }
  const { store, orderDomain } = await openTestStore({ tenantId: 6, server, hasOrderDomain: false })
  store.commit('RECOMPUTE_PRODUCT_CATALOG_CACHE', true)
  vi.useFakeTimers()
  const opening = orderDomain.openOrderDomain()
  // Once this time has passed, opening goes on without the catalog, though the first request is
  // still unanswered.
  vi.advanceTimersByTime(patience.page)
  vi.useRealTimers()
  await opening
  expect(store.getters.productCatalog).toBeUndefined()

  await store.dispatch('refreshProductCatalog')
  // This late answer has no products, so the burger would vanish if it replaced the newer catalog.
  answerFirst({ ...testCatalog, products: [] })
  await orderDomain.loadOrderDomain()
  expect(store.getters.productCatalog?.productMap.burger?.name).toBe('Burger')
})
