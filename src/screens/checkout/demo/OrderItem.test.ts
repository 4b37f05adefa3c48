/*
 * Mounts a basket line and checks the details listed below its name: the size, the price of one
 * unit and the descriptions.
 */
import { shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { BasketLine } from '@/domains2/orders/receipt/restaurantBasket'
import { fakeStore } from '../../../../tests/fakeStore'
import OrderItem from './OrderItem-gtDemo.vue'

vi.hoisted(() => {
  window.TENANT_ID = 1
})

// The unit price is the total divided by the quantity: 90 for 3 gives "á 30,-". A single unit
// without a size, or a price of 0, adds no such line.
it.each([
  ['', 1, 45, []],
  ['', 3, 90, ['á 30,-']],
  ['Large', 1, 45.5, ['Large á 45,50']],
  ['Large', 1, 0, []],
])('words the size "%s" of %i units at %d', (menuSize, quantity, totalPriceAccum, expected) => {
  fakeStore()
  // The entry of type "Info" must not appear in the list.
  const description = [{ type: 'Info', text: 'each 30,00' }, { text: 'Rye bread' }]
  const receiptLine = { name: 'Club', menuSize, totalPriceAccum, description }
  const line = { receiptLine, selection: { quantity }, products: [] } as unknown as BasketLine
  const details = shallowMount(OrderItem, { props: { line } }).findAll('ul li')
  expect(details.map((detail) => detail.text())).toEqual([...expected, 'Rye bread'])
})
