import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, testCatalog } from '../../tests/testStore'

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
  const isFilled = await startBasketAtShop(
    other!.id,
    0,
    store,
    () => true,
    async () => {
      there = basket()
      return false
    },
  )
  expect([isFilled, there]).toEqual([false, [other!.id, 0, 'burger']])
  expect(basket()).toEqual([own!.id, 2, 'burger', 'fries'])
})

it.each(['get /shops', 'get /intusr/productCatalog/v-current'])(
  'leaves alone who has gone on to a third restaurant during %s',
  async (slowCall) => {
    const [own, other, third] = ['a-b-c-d-1', 'a-b-c-d-2', 'a-b-c-d-3'].map((id) => ({
      id,
      shopName: id,
      enabled: true,
    }))
    const waits: Promise<void>[] = []
    const isAsked = vi.fn()
    const answers = {
      'get /shops': [own, other, third],
      'get /intusr/productCatalog/v-current': { productCatalog: testCatalog },
    }
    const slow = async () => {
      isAsked()
      await Promise.all(waits)
      return answers[slowCall as keyof typeof answers]
    }
    const toggles = { useNewProductCatalog: true }
    const { store } = await openTestStore({ toggles, server: { ...answers, [slowCall]: slow } })
    const { startBasketAtShop } = await import('./basketAtShop')
    await store.dispatch('setGlobalSelectedShop', own!)
    let arrive!: () => void
    waits.push(new Promise((resolve) => (arrive = resolve)))
    isAsked.mockClear()
    const fill = vi.fn(async () => true)
    const started = startBasketAtShop(other!.id, 0, store, () => true, fill)
    await vi.waitFor(() => expect(isAsked).toHaveBeenCalled())
    await store.dispatch('setGlobalSelectedShop', third!)
    arrive()
    expect([await started, store.getters.globalSelectedShop?.id]).toEqual([false, third!.id])
    expect(fill).not.toHaveBeenCalled()
  },
)
