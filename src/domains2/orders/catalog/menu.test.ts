/*
 * Checks which catalog pages a shop, channel and customer get and in what order, and when the
 * pickup time of an order is over. Pages are built by a small helper and compared by name, so an
 * expected list shows both the selection and the order.
 */
import { expect, it } from 'vitest'
import { isPickupTimeOver } from '@/domains2/orders/orderTracking'
import { categoriesOfShop, categoryProductIds, orderableCategories } from './menu'
import type { Category } from '@/domains2/orders/types'

/**
 * The name doubles as the only product id unless a list is given. `more` is spread last and can
 * replace the defaults.
 */
const category = (name: string, more: object = {}, products: string[] = [name]) =>
  ({ name, channels: ['kiosk'], elements: [{ props: { products } }], ...more }) as unknown as Category
const names = (categories: Category[]) => categories.map(({ name }) => name)

it('lists the pages of a shop and channel by their place in the menu', () => {
  // Positions come as text or number. Compared as text, "10" would wrongly come before 2.
  const categories = [
    category('last', { menuPosition: '10' }),
    category('first', { menuPosition: 2, isSpecificForShops: ['s1'] }),
    category('elsewhere', { menuPosition: 1, isSpecificForShops: ['s2'] }),
    category('on phones', { menuPosition: 3, channels: ['mobileApp'] }),
  ]
  expect(names(categoriesOfShop(categories, { shopId: 's1', channel: 'kiosk' }))).toEqual(['first', 'last'])
  expect(names(categoriesOfShop(categories, { shopId: 's1' }))).toEqual(['first', 'on phones', 'last'])
})

it('leaves out pages that offer nothing now, and favourites of nobody', () => {
  // One orderable product is enough to keep "food", although "gone" isn't orderable.
  const categories = [
    category('food', {}, ['gone', 'burger']),
    category('breakfast', {}, ['gone']),
    category('mine', { isFavoriteProductsCategory: true }, []),
    { ...category('text'), elements: [{ objType: 'StaticInfoBlock' }] } as unknown as Category,
  ]
  const isOrderable = (id: string) => id === 'burger'
  expect(names(orderableCategories(categories, { favorites: [], isOrderable }))).toEqual(['food'])
  expect(names(orderableCategories(categories, { favorites: ['burger'], isOrderable }))).toEqual([
    'food',
    'mine',
  ])
})

it('knows the products of a page that is laid out in rows', () => {
  const rows = [{ items: [{ id: 'burger' }, {}] }, { items: [{ id: 'fries' }] }]
  expect(categoryProductIds({ elements: rows as never })).toEqual(['burger', 'fries'])
})

it('waits for the pickup time in the shop’s zone', () => {
  const order = { pickupDate: '2026-07-01', pickupTime: '12:00' }
  const isOver = (utc: string, zone = 'Europe/Copenhagen') => isPickupTimeOver(order, zone, new Date(utc))
  // Copenhagen is two hours ahead of UTC in July, so noon there is 10:00 UTC, and that very moment
  // already counts as over.
  expect([isOver('2026-07-01T09:59:59Z'), isOver('2026-07-01T10:00:00Z')]).toEqual([false, true])
  // The Faroe Islands are one hour ahead in summer, so noon comes at 11:00 UTC.
  expect(isOver('2026-07-01T10:00:00Z', 'Atlantic/Faroe')).toBe(false)
  expect(isPickupTimeOver({ pickupTime: '12:00' }, undefined, new Date())).toBe(true)
})
