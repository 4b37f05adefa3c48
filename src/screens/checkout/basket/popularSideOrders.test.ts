/*
 * Clicks the button for a side order that the basket already holds three times, and checks which
 * cart change is dispatched. The result depends on whose selection it is: one of the customer's
 * own is raised, one that a friend ordered is left alone and a new one is added.
 */
import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { BasketLine } from '@/domains2/orders/receipt/restaurantBasket'
import { fakeStore } from '../../../../tests/fakeStore'
import PopularSideOrders from './PopularSideOrders.vue'

vi.hoisted(() => (window.TENANT_ID = 100))
vi.mock('@/services/appUtils', async (original) => ({
  ...(await original<object>()),
  canBePickedUp: () => true,
}))

const dip = { id: 'dip', name: 'Aioli', price: 10, groups: [], configurations: [], options: {} }
const selection = (productSelectionId: string, quantity: number) => ({
  productSelectionId,
  productId: 'dip',
  quantity,
  groups: [],
  configurations: [],
})

// The held selection has 3 units, so raising it gives 4. In the second row the friend's order
// lists the same selection id, and a separate line of 1 is expected.
it.each([
  ['raises what is sold together with other dishes', [], ['UPDATE_CART_QUANTITY_BY_ID', { quantity: 4 }]],
  [
    'leaves what a friend has ordered as it is',
    [{ id: 1, productSelections: [selection('held', 3)] }],
    ['ADD_PRODUCT_SELECTION_TO_CART', { quantity: 1, forceNewInCart: true }],
  ],
])('%s', async (_name, friends, [type, change]) => {
  const { dispatch } = fakeStore({
    featureToggles: { crossSellBasket: true },
    productCatalog: { productMap: { dip } },
    upsellRulesProducts: { dip: [] },
    selections: [selection('held', 3)],
    groupOrderFriendsOrderData: friends,
  })
  const offer = {
    orderLine: { type: 'CombinatorLine', productIds: ['dip', 'dip', 'dip'] },
    receiptLine: {},
    products: [dip],
  } as unknown as BasketLine
  const screen = shallowMount(PopularSideOrders, { props: { lines: [offer] } })
  await screen.find('[aria-label$="Aioli"]').trigger('click')
  await flushPromises()
  // Comparing the full list of calls also proves that nothing else was dispatched.
  expect(dispatch.mock.calls).toEqual([[type, expect.objectContaining(change as object)]])
})
