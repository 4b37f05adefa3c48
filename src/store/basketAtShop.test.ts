/*
 * Checks that a switch to another shop gives customers back their basket when no order comes of
 * it, and doesn't override a later choice of theirs. Each test opens a store with made-up server
 * answers and imports the tested module after that. Some answers are promises that the test holds
 * open: it changes the store while the request is pending, then lets the answer come and compares
 * shop, basket and result.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick, watchEffect } from 'vue'
import { forgetVisits, openTestStore, refuse, testCatalog } from '../../tests/testStore'

beforeEach(forgetVisits)

const shopOf = (id: string) => ({ id, shopName: id, enabled: true })
const dish = (productId: string) => ({
  productId,
  productSelectionId: productId,
  quantity: 1,
  groups: [],
  configurations: [],
})

it.each([
  ['a customer', 'a-b-c-d-open', false],
  ['a customer whose shops have menus of their own', 'a-b-c-d-open', true],
  ['a customer who has chosen no shop since the page was loaded', undefined, false],
])(
  'leaves %s their basket as it was last when nothing comes of an order from another shop',
  async (_, id, useNewProductCatalog) => {
    const other = shopOf('a-b-c-d-closed')
    // The other shop doesn't sell fries. If the old basket were still there when this catalog
    // comes, the watcher below would report them.
    const ofOther = { ...testCatalog, products: testCatalog.products.filter((sold) => sold.id !== 'fries') }
    let answer!: () => void
    const shops = new Promise((resolve) => (answer = () => resolve([other])))
    const { store, calls } = await openTestStore({
      toggles: { useNewProductCatalog },
      server: {
        'get /shops': () => shops,
        'get /intusr/productCatalog/v-current': ({ params }: { params: { shopId: string } }) => ({
          productCatalog: params.shopId === other.id ? ofOther : testCatalog,
        }),
      },
    })
    const { startBasketAtShop } = await import('./basketAtShop')
    const { getters } = store
    if (id) await store.dispatch('setGlobalSelectedShop', shopOf(id))
    const setDelivery = (value: number) =>
      store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value })
    setDelivery(2)
    store.commit('ADD_TO_CART_BULK', { productSelections: ['burger', 'fries', 'old'].map(dish) })
    const basket = () => [
      getters.globalSelectedShop?.id,
      getters.tenantSpecificData.deliveryChoice,
      ...getters.selections.map(({ productId }) => productId),
    ]
    /** Pages remove dishes that they can't find in the catalog. */
    const missing = vi.fn()
    // Vue queues the later runs of this effect, which is why `fill` and the end of the test wait
    // for `nextTick`: a dish without its catalog entry would otherwise go unnoticed.
    const stop = watchEffect(() => {
      const { products } = getters.productCatalogPure
      for (const { productId } of getters.selections)
        if (!products.some((sold) => sold.id === productId)) missing(productId)
    })
    let there: unknown
    // Notes which shop is selected when it is called, and returns false, so that the old basket
    // has to come back.
    const fill = async () => {
      there = getters.globalSelectedShop?.id
      await nextTick()
      return false
    }
    const started = startBasketAtShop(other.id, 2, store, () => true, fill)
    await vi.waitFor(() => expect(calls()).toContain('get /shops'))
    // The basket changes while the shops are still on their way. It is put aside only once the
    // shop is prepared, so what comes back is delivery choice 0 without 'old', not the 2 and the
    // three dishes of the start.
    store.commit('REMOVE_FROM_CART', { id: 'old' })
    setDelivery(0)
    answer()
    expect([await started, there]).toEqual([false, other.id])
    await nextTick()
    expect([basket(), missing.mock.calls]).toEqual([[id, 0, 'burger', 'fries'], []])
    stop()
  },
)

it.each(['get /shops', 'get /intusr/productCatalog/v-current'])(
  'leaves alone who has gone on to a third restaurant during %s',
  async (slowCall) => {
    const [own, other, third] = ['a-b-c-d-1', 'a-b-c-d-2', 'a-b-c-d-3'].map(shopOf)
    // Empty at first, so `Promise.all` lets the customer's own shop load at once. Requests made
    // after the promise is added below wait for it.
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
    // Forgets the requests for the customer's own shop, or the wait below could end before the
    // switch has asked for anything.
    isAsked.mockClear()
    const fill = vi.fn(async () => true)
    const started = startBasketAtShop(other!.id, 0, store, () => true, fill)
    await vi.waitFor(() => expect(isAsked).toHaveBeenCalled())
    await store.dispatch('setGlobalSelectedShop', third!)
    arrive()
    // Neither the shop asked for nor the first one may replace the third, and `fill` would put its
    // dishes into the wrong basket.
    expect([await started, store.getters.globalSelectedShop?.id]).toEqual([false, third!.id])
    expect(fill).not.toHaveBeenCalled()
  },
)

/** A visit whose first catalog takes longer than pages wait for it. */
async function visitWithLateCatalog(dishes: string[]) {
  const [own, other] = ['a-b-c-d-open', 'a-b-c-d-closed'].map(shopOf)
  let answer!: () => void
  const catalog = new Promise((resolve) => (answer = () => resolve(testCatalog)))
  const { store } = await openTestStore({
    hasOrderDomain: false,
    server: { 'get /shops': [own, other], 'get /product-catalog': () => catalog },
  })
  store.commit('SET_GLOBAL_SELECTED_SHOP', own!)
  store.commit('ADD_TO_CART_BULK', { productSelections: dishes.map(dish) })
  const { selectShopForDeliveryChoice } = await import('./selectShop')
  const select = (isWanted: () => boolean) => selectShopForDeliveryChoice(other!.id, 0, store, isWanted)
  return { store, select, answer }
}

it('leaves alone who has gone on before a late catalog came', async () => {
  const { store, select, answer } = await visitWithLateCatalog(['fries'])
  const isWanted = vi.fn(() => true)
  const isSelected = select(isWanted)
  // The selection is under way once it has asked whether it is still wanted. Turning the answer to
  // false only now proves that it asks again after the catalog has come.
  await vi.waitFor(() => expect(isWanted).toHaveBeenCalled())
  isWanted.mockReturnValue(false)
  answer()
  expect(await isSelected).toBe(false)
  expect(store.getters.globalSelectedShop?.id).toBe('a-b-c-d-open')
  expect(store.getters.selections).toMatchObject([dish('fries')])
})

it('waits for a late catalog to repeat an order, but not to select a shop for an empty basket', async () => {
  const { store, select, answer } = await visitWithLateCatalog([])
  const { startBasketAtShop } = await import('./basketAtShop')
  void select(() => true)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  try {
    await vi.waitFor(() => {
      vi.advanceTimersByTime(1000)
      expect(store.getters.globalSelectedShop?.id).toBe('a-b-c-d-closed')
    })
  } finally {
    vi.useRealTimers()
  }
  const fill = vi.fn(async () => Boolean(store.getters.productCatalog))
  const isFilled = startBasketAtShop('a-b-c-d-open', 0, store, () => true, fill)
  // Gives `fill` the chance to run too early: it would find no catalog and return false. This wait
  // needs the real `setTimeout` again.
  await new Promise((resolve) => setTimeout(resolve, 50))
  answer()
  expect(await isFilled).toBe(true)
})

it('asks again for a lost catalog, without which an earlier order could not be repeated', async () => {
  const shop = shopOf('a-b-c-d-open')
  let isDown = true
  const { store } = await openTestStore({
    server: { 'get /shops': [shop], 'get /product-catalog': () => (isDown ? refuse(503) : testCatalog) },
  })
  const { startBasketAtShop } = await import('./basketAtShop')
  const fill = vi.fn(async () => Boolean(store.getters.productCatalog))
  const repeat = () => startBasketAtShop(shop.id, 0, store, () => true, fill)
  // The refused catalog ends the first try before `fill`. `isDown` is read at each request, so the
  // second try gets the catalog.
  await expect(repeat()).rejects.toThrow('503')
  expect(fill).not.toHaveBeenCalled()
  isDown = false
  expect(await repeat()).toBe(true)
})
