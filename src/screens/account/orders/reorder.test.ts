/*
 * Checks that repeating an order replaces the basket only when there is something to replace it
 * with. customer() builds a fake store with a shop already selected, a catalog and a server that
 * may or may not deliver the last order. The tests then look at what was dispatched and committed:
 * whether PURGE_CART happened, what was put into the new basket, which notice was shown and which
 * delivery choice was left at the end. The last test covers reorderableChoices and needs no store.
 */
import { expect, it, vi } from 'vitest'
import { createTimeBoxImpl } from '@/domains2/libraries/timeBox'
import { prepareShop } from '@/store/selectShop'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { ProductSelection } from '@/domains2/orders/types'
import { fakeStore } from '../../../../tests/fakeStore'
import { reorderableChoices } from './earlierOrders'
import { orderAgain, orderAgainAtItsShop, orderLastOrderAgain } from './reorder'

// Hoisted, so that both globals exist before the imported modules are evaluated.
vi.hoisted(() => {
  window.TENANT_ID = 100
  window.CHANNEL_ALIAS = 'mobileBrowser'
})
// customer() gives the mock its result, so a test that wants another one must set it after calling
// customer().
vi.mock('@/store/selectShop', () => ({
  prepareShop: vi.fn(),
}))

/**
 * Holds the burger alone; 'old' and 'gone' are products that can't be had any more.
 */
const catalog = new ProductCatalog({
  products: [{ id: 'burger', name: 'Burger', isActive: true, price: 45, unit: 'stk.' }],
  categories: [],
  pickupTimeZone: 'Europe/Copenhagen',
  currentDate: '2026-03-10',
})
const selection = (productId: string) =>
  ({ productId, quantity: 1, configurations: [], groups: [] }) as unknown as ProductSelection
/**
 * The order's delivery choice is 2, while the store starts with 0, so it shows which of the two
 * was applied.
 */
const orderOf = (...ids: string[]) => ({
  id: 'o1',
  shopId: 's1',
  orderOptions: { deliveryChoice: 2 },
  productSelections: ids.map(selection),
})
/**
 * Asked by the code under test to learn whether the customer is still waiting for the new basket.
 */
const isWanted = () => true
const unavailable = 'shopComponents.gt2.shoppingCart.productsUnavailableNotice'

/** The server answers with the order, or fails if there is none. */
function customer(order: ReturnType<typeof orderOf> | undefined, isShopOpen = true) {
  // The store already holds an older order. If loading fails, it must not be repeated in place of
  // the last one: the test expects the notice about no previous orders, whereas repeating 'old'
  // would say that nothing is available.
  const fake = fakeStore({
    userLastOrder: orderOf('old'),
    productCatalog: catalog,
    productCatalogPure: { products: [{}] },
    cachedPickupRules: [],
    globalSelectedShop: { id: 's1', enabled: true },
    tenantSpecificData: { deliveryChoice: 0 },
    selections: [],
    featureToggles: {},
    ShopTimeBoxHelper: createTimeBoxImpl().helper('Europe/Copenhagen'),
  })
  // Only these two mutations change the getters. The others are merely recorded, so the selected
  // shop and delivery choice in the getters stay as they were at the start.
  fake.commit.mockImplementation((type, payload) => {
    if (type === 'SET_LAST_ORDER') fake.getters.userLastOrder = payload
    if (type === 'SET_GLOBAL_INFO_DIALOG') fake.getters.globalInfoDialog = payload
  })
  // Without an order the call still succeeds but leaves the store untouched.
  fake.dispatch.mockImplementation(async (type) => {
    if (type === 'GET_LAST_ORDER' && order) fake.getters.userLastOrder = order
  })
  // An open shop resolves to a function that carries out the switch, a closed one to undefined.
  vi.mocked(prepareShop).mockResolvedValue(isShopOpen ? async () => undefined : undefined)
  const purges = () => fake.dispatch.mock.calls.filter(([type]) => type === 'PURGE_CART').length
  return { ...fake, purges }
}

it('rebuilds what can be had of the last order, with its way of delivery, and tells of the rest', async () => {
  // Of three selections one is left: 'gone' is not in the catalog, and the second burger is turned
  // into a gift below.
  const order = orderOf('burger', 'gone', 'burger')
  Object.assign(order.productSelections[0]!, { productSelectionId: 'paid' })
  // Gifts can't be ordered again.
  Object.assign(order.productSelections[2]!, { expiration: { expirationTime: Date.now() + 9e6 } })
  const { store, commit, dispatch, getters } = customer(order)
  expect(await orderLastOrderAgain(store, isWanted)).toBe(true)
  // The repeated dish needs an id of its own. With the old one it would pass for the selection
  // that has been paid already.
  const kept = [{ ...selection('burger'), productSelectionId: expect.not.stringMatching('paid') }]
  // Compared from the purge on and as an exact list, so the sequence counts, and a further action
  // after it would fail the test.
  const actions = dispatch.mock.calls.map(([type]) => type)
  // The new basket needs the membership's tags for its price.
  expect(actions.slice(actions.indexOf('PURGE_CART'))).toEqual([
    'PURGE_CART',
    'RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS',
    'ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION',
  ])
  expect(commit).toHaveBeenCalledWith('ADD_TO_CART_BULK', { productSelections: kept })
  expect(commit).toHaveBeenCalledWith('SET_REORDER_STATE', {
    isReorder: true,
    filteredProductSelections: kept,
  })
  // The order's 2 takes the place of the store's 0.
  expect(commit).toHaveBeenCalledWith('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 2 })
  expect(getters.globalInfoDialog).toBe(unavailable)
})

it('keeps the basket of whoever has gone on before the order was there again', async () => {
  const { store, purges } = customer(undefined)
  // The answer is false although the order could be had, because the customer no longer wants it.
  expect(await orderAgainAtItsShop(orderOf('burger'), store, () => false)).toBe(false)
  expect(purges()).toBe(0)
})

// Each row has the order, whether the shop is open and the notice that is expected. For a closed
// shop no notice is set through this store.
it.each([
  ['no order could be loaded', undefined, true, 'shopComponents.gt2.shoppingCart.noPreviousOrders'],
  ['the shop is closed', orderOf('burger'), false, undefined],
  ['nothing can be had', orderOf('gone'), true, 'shopComponents.gt2.shoppingCart.nothingAvailableNotice'],
])('keeps the basket when %s', async (_case, order, isOpen, text) => {
  const { store, getters, purges } = customer(order, isOpen)
  expect(await orderLastOrderAgain(store, isWanted)).toBe(false)
  expect([purges(), getters.globalInfoDialog]).toEqual([0, text])
})

it.each([
  ['nothing of the order can be had there', undefined],
  ['the connection is lost on the way', new Error('offline')],
])('leaves a basket that stays at its shop, to be handed over as before, when %s', async (_, failure) => {
  const { store, commit, dispatch } = customer(orderOf('gone'))
  // The shop can be prepared, but the switch itself fails. This replaces what customer() has set
  // up.
  if (failure) vi.mocked(prepareShop).mockResolvedValue(() => Promise.reject(failure))
  // The error must reach the caller unchanged. In the row without a failure the promise resolves
  // and the catch isn't used.
  await orderLastOrderAgain(store, isWanted).catch((caught: unknown) => expect(caught).toBe(failure))
  expect(dispatch).toHaveBeenCalledWith('setGlobalSelectedShop', expect.objectContaining({ id: 's1' }))
  // The last commit matters here: whatever was set on the way, the choice must be back at 0, which
  // the basket had before.
  expect(commit).toHaveBeenLastCalledWith('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 0 })
})

it('keeps the basket when the pickup rules cannot be loaded', async () => {
  const { store, dispatch, purges } = customer(undefined)
  // Rejects the first dispatch only, which must come before the purge for the basket to survive.
  dispatch.mockRejectedValueOnce(new Error('offline'))
  await expect(orderAgain(orderOf('burger'), store, isWanted, 2)).rejects.toThrow('offline')
  expect(purges()).toBe(0)
})

it('asks for the orders that the shop can serve in the same way again', () => {
  // There are no shopOptions and so no booths, which is why DRIVE_IN is missing from all three
  // results.
  const shop = { deliveryMethods: ['DELIVERY', 'TAKE_OUT', 'DRIVE_IN', 'EAT_IN'] } as never
  // The position becomes the id: EAT_IN 0, PARKING_LOT 1, TAKE_OUT 2, DELIVERY 3 and DRIVE_IN 4.
  const options = (['EAT_IN', 'PARKING_LOT', 'TAKE_OUT', 'DELIVERY', 'DRIVE_IN'] as const).map(
    (ref, id) => ({ id, ref, title: ref, image: '' }) as never,
  )
  const choices = (isPhone: boolean, deliveryEnabled: boolean) =>
    reorderableChoices(shop, options, { isPhone, deliveryEnabled })
  // On a phone with delivery the result is 3, 2, 0, in the shop's sequence. Without delivery the 3
  // drops out, and away from a phone it does so even though delivery is enabled.
  expect([choices(true, true), choices(true, false), choices(false, true)]).toEqual([
    [3, 2, 0],
    [2, 0],
    [2, 0],
  ])
})
