/*
 * Checks the entries that the analytics functions push to the data layer of Google Tag Manager:
 * their fields, prices, taxes and list names. The last test follows receipt lines through the
 * browser's storage, where they wait until the purchase is reported.
 */
import { beforeEach, expect, test } from 'vitest'
import appconfig from '@/config/appconfig'
import {
  generateGTMList,
  prepareGTMeCommerceData,
  pushGTMeCommerceData,
  pushGTMeCommerceDataUV,
  pushGTMInternal,
  remapGTMReceiptLines,
} from './analytics'

const layer = appconfig.googleTagManagerDataLayer
const lastEvent = () =>
  layer.at(-1)?.ecommerce as Record<string, unknown> & { items: Record<string, unknown>[] }

beforeEach(() => {
  // Emptied in place, because the app's configuration holds this same array and the functions push
  // to it.
  layer.length = 0
  localStorage.clear()
})

test('fields that are not given stay out', () => {
  pushGTMInternal('page_view', 'Cart')
  expect(layer).toEqual([{ event: 'page_view', path_name: 'Cart' }])
})

test('nothing to report pushes nothing', () => {
  // Missing products are dropped, and without any product left there is no event.
  pushGTMeCommerceData({ eventName: 'view_cart', products: [null, undefined] })
  expect(layer).toEqual([])
})

test('a purchase', () => {
  const product = { id: '7', name: 'Soup', price: 60, discount: { discountType: 'x', discountValue: 5 } }
  const productPrice = { basePrice: 60, discountPrice: 55 }
  // Products may be nested in lists, and the entry without a product is left out. The discounted
  // price of 55 is reported, not the 60. The tax is the part of 100 that a rate of 25 percent
  // adds: 100 - 100 / 1.25 = 20.
  pushGTMeCommerceData({
    eventName: 'purchase',
    products: [[{ product, productPrice, quantity: 2 }], {}],
    value: 100,
    order: { orderNumber: 1234 },
  })
  // Tag Manager merges each entry into the earlier ones, so this one clears the data of the last
  // event first.
  expect(layer[0]).toEqual({ ecommerce: null })
  expect(lastEvent()).toEqual({
    transaction_id: 1234,
    affiliation: 'Online Store',
    currency: appconfig.tenantConfig.currency,
    tax: 20,
    value: 100,
    items: [
      {
        item_id: '7',
        item_name: 'Soup',
        currency: appconfig.tenantConfig.currency,
        item_category: 'Unclassified',
        price: 55,
        quantity: 2,
        discount: 5,
        coupon: 'x',
      },
    ],
  })
})

test('the catering sites report prices without VAT, list positions and found categories', () => {
  // Without 25 percent VAT, the value of 100 becomes 80 and the price of 50 becomes 40. Two dishes
  // at 40 make 80, and 10 percent of that is the discount of 8.00. Positions are counted from 1,
  // so index 3 is reported as 4.
  const discount = { discountType: 'percentDiscount', discountValue: 10 }
  const event = {
    products: [{ product: { id: '7', price: 50, index: 3, discount }, quantity: 2 }],
    value: 100,
    isVatIncluded: false,
    category: 'findByProductId' as const,
    listOfCategories: [{ productId: '7', category: [{ category: { name: 'Soups' } }] }],
  }
  pushGTMeCommerceDataUV({ ...event, eventName: 'select_item' })
  expect(lastEvent()).toMatchObject({
    value: 80,
    items: [{ price: 40, discount: '8.00', index: 4, item_category: 'Soups' }],
  })
  expect(lastEvent()).not.toHaveProperty('tax')
  pushGTMeCommerceDataUV({ ...event, eventName: 'add_to_cart' })
  expect(lastEvent().items[0]).not.toHaveProperty('index')
})

test('list names', () => {
  expect(generateGTMList('Category', ['Menu'], 'Burgers')).toBe('category > menu > burgers')
  // The names are compared in lower case, so 'Frontpage' isn't repeated after 'frontpage'.
  expect(generateGTMList('frontpage', [], 'Frontpage', 'x')).toBe('frontpage > x')
})

test('receipt lines wait in the browser for the purchase', () => {
  expect(prepareGTMeCommerceData()).toEqual({ items: [], value: 0 })
  // The accumulated price is 0, so the total of 59 counts. The deposit of 1 for each of the two
  // menus is taken off: 59 - 2 = 57, or 28.5 for each.
  const line = {
    name: '2 x Burger menu',
    quantity: 2,
    totalPriceAccum: 0,
    totalPrice: 59,
    description: [{ textRaw: 'Pant', price: 1 }],
  }
  // The receipt line has only a text for the menu. The id, the short name and the category in the
  // report come from this order.
  const orders = [{ name: 'Burger', productId: '7', category: { name: 'Menus' } }]
  localStorage.setItem('gtmReceiptLines', remapGTMReceiptLines([line], orders))
  const { items, value } = prepareGTMeCommerceData()
  expect(value).toBe(57)
  expect(items[0]).toMatchObject({
    product: { id: '7', name: 'Burger' },
    productPrice: { basePrice: 28.5 },
    category: 'Menus',
  })
})
