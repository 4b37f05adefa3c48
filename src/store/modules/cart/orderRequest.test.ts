/*
 * Checks, through the store's discount action and the order builder, that an entered code reaches
 * the customer details as the employee discount number.
 */
import { expect, it } from 'vitest'
import { openTestStore } from '../../../../tests/testStore'

it('names the employee whose discount the burger chain pays with the salary, until the card is taken back', async () => {
  const { store } = await openTestStore({ tenantId: 6 })
  const { buildPrepaidOrder } = await import('./orderRequest')
  store.commit('CART_SET_SHOP_DATA', { id: 'shop' })
  const cardOnOrder = async (promoCode: string) => {
    await store.dispatch('SET_DISCOUNT_CODE', { promoCode })
    const order = buildPrepaidOrder({ basket: store.getters.newOrder, getters: store.getters }, {})
    return order.customerDetails?.employeeDiscountNumber
  }
  expect(await cardOnOrder('2931123456789')).toBe('2931123456789')
  // An empty or missing code is falsy, so the builder leaves the field out.
  expect(await cardOnOrder('')).toBeUndefined()
})
