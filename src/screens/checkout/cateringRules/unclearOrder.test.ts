/*
 * Marks an order of two dishes as unclear and then swaps the basket: one shared dish is enough for
 * the warning, and without any it ends.
 */
import { expect, it } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import { isOrderUnclear, rememberUnclearOrder } from './unclearOrder'

it('warns of an order that may have arrived as long as its dishes are in the basket', () => {
  const basket = (...ids: string[]) => ({
    productSelections: ids.map((productSelectionId) => ({ productSelectionId })),
  })
  const { getters } = fakeStore({ newOrder: basket('soup', 'roast') })
  rememberUnclearOrder(true)
  // Only "roast" was also in the order.
  getters.newOrder = basket('roast', 'cake')
  expect(isOrderUnclear()).toBe(true)
  getters.newOrder = basket('cake')
  expect(isOrderUnclear()).toBe(false)
})
