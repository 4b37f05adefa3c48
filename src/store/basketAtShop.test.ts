import { beforeEach, expect, it } from 'vitest'
import { forgetVisits, openTestStore } from '../../tests/testStore'

beforeEach(forgetVisits)

it('keeps a basket with all its dishes at its shop when nothing comes of an order from another', async () => {
  const [own, other] = ['a-b-c-d-open', 'a-b-c-d-closed'].map((id) => ({ id, shopName: id, enabled: true }))
  const { store } = await openTestStore({ server: { 'get /shops': [own, other] } })
  const { startBasketAtShop } = await import('./basketAtShop')
  const { getters } = store
  await store.dispatch('setGlobalSelectedShop', own!)
  store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 2 })
  const dish = { quantity: 1, groups: [], configurations: [] }
  // Only the burger is sold in the other shop.
  const dishes = ['burger', 'fries'].map((productId) => ({
    ...dish,
    productId,
    productSelectionId: productId,
  }))
  store.commit('ADD_TO_CART_BULK', { productSelections: dishes })
  const basket = () => [
    getters.globalSelectedShop?.id,
    getters.tenantSpecificData.deliveryChoice,
    ...getters.selections.map(({ productId }) => productId),
  ]
  let there: unknown
  const isFilled = await startBasketAtShop(other!.id, 0, store, async () => {
    there = basket()
    return false
  })
  expect([isFilled, there]).toEqual([false, [other!.id, 0, 'burger']])
  expect(basket()).toEqual([own!.id, 2, 'burger', 'fries'])
})
