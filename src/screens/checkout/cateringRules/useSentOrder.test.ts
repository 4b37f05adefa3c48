/*
 * Takes an order through payment in a test store and checks the sum that useSentOrder makes of it.
 * The dishes and the discount must come from the receipt, whatever total was charged.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it } from 'vitest'
import { forgetVisits, openTestStore, testCatalog } from '../../../../tests/testStore'

beforeEach(forgetVisits)

const employee = { promoCode: '2931', employeeDiscount: { active: true, percent: 20 } }

// The dishes cost 100, and an employee's 20 percent takes off 20. In the last row 90 was charged:
// working the discount out as 100 − 90 would give 10, while the receipt still says 20.
it.each([
  ['nothing', {}, 100, 0],
  ['nothing, though more was charged', {}, 172, 0],
  ['a fifth', employee, 80, 20],
  ['a fifth, though more was charged', employee, 90, 20],
])('names the discount that the order was sent with: %s', async (_, options, total, discount) => {
  const products = testCatalog.products.map((product) => ({ ...product, unit: 'kuverter' }))
  const { store } = await openTestStore({
    tenantId: 2,
    server: {
      'get /product-catalog': { ...testCatalog, products },
      'post /orders': { extId: 'x1', orderNumber: 'TO1', payment: { redirectUrl: 'https://pay.example' } },
    },
  })
  const dish = { productSelectionId: 's', productId: 'burger', quantity: 2, groups: [], configurations: [] }
  store.commit('ADD_TO_CART', { productSelection: dish })
  store.commit('CART_SET_SHOP_DATA', { id: 'ishoej' })
  for (const [key, value] of Object.entries(options))
    store.commit('SET_TENANT_SPECIFIC_DATA', { key, value } as never)
  await store.dispatch('CART_INITIALIZE_PAYMENT', {})
  const order = store.getters.ordersToPay[0]!
  // The order must have been initialized first, because it is taken from ordersToPay. The amount
  // is in cents, so a total of 80 is passed as 8000.
  await store.dispatch('CART_ORDER_PAID', { order, orderNumber: 'TO1', totalAmountCents: total * 100 })

  const { useSentOrder } = await import('./useSentOrder')
  let sent!: ReturnType<typeof useSentOrder>
  mount({ setup: () => ((sent = useSentOrder()), () => null) })
  expect(sent.sum.value).toMatchObject({ dishes: 100, discount, total })
})
