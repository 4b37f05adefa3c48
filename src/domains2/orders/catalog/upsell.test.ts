/*
 * Checks the choice of extra products against a small hand-made catalog, where each case overrides
 * part of one usual situation. Random picks are checked by size and content, since their order
 * varies.
 */
import { expect, it } from 'vitest'
import type { ProductCatalog } from './ProductCatalog'
import { lacksOfferedProducts, offerBesideBasket, pickAtRandom } from './upsell'

const dish = (id: string, departmentId: number, options = {}) => ({ id, departmentId, options })
const dishes = [
  dish('burger', 1),
  dish('salad', 3),
  dish('dip', 5),
  dish('cola', 6, { deliveryMethodIndex: [2] }),
  dish('cake', 7),
]
const productMap = Object.fromEntries(dishes.map((each) => [each.id, each]))
const page = { isSpecificForShops: ['shop'], channels: ['kiosk'] }
/**
 * Cake keeps its `productMap` entry but has no active product, so it is dropped even though its
 * empty list suits every basket.
 */
const catalog = {
  productMap,
  activeProductMap: { ...productMap, cake: undefined },
  getAllCategoriesOfProduct: (id: string) => (id === 'unlisted' ? [] : [page]),
} as unknown as ProductCatalog

it.each([
  ['what suits any basket, or this one', {}, ['dip', 'cola']],
  ['only what goes with a salad', { productIds: ['salad'] }, ['cola']],
  ['nothing twice', { productIds: ['burger', 'dip'] }, ['cola']],
  ['what can be had this way', { deliveryChoice: 0 }, ['dip']],
  ['nothing of another shop', { shopId: 'other' }, []],
  ['nothing of another channel', { channel: 'mobileApp' }, []],
])('offers %s', (_, situation, expected) => {
  // Dip needs a basket product from department 1 or 2: burger (1) qualifies, salad (3) doesn't.
  const candidates = { dip: [1, 2], cola: [], cake: [], unlisted: [] }
  const usual = { catalog, productIds: ['burger'], shopId: 'shop', channel: 'kiosk', deliveryChoice: 2 }
  expect(offerBesideBasket(candidates, { ...usual, ...situation }).map(({ id }) => id)).toEqual(expected)
})

it('picks some, none of them twice', () => {
  const picked = pickAtRandom([1, 2, 3, 4, 5], 3)
  expect(new Set(picked).size).toBe(3)
  // The count is capped at the list's length; sorting removes the random order before comparing.
  expect(pickAtRandom([1, 2], 3).sort()).toEqual([1, 2])
})

it('counts items, not products, when it looks for something to offer', () => {
  const items = (...ids: string[]) => ids.map((productId) => ({ productId }))
  expect(lacksOfferedProducts(items('a', 'c'), ['a', 'b'])).toBe(true)
  // Both items match an offered id, and 2 < 2 is false, although b isn't in the basket.
  expect(lacksOfferedProducts(items('a', 'a'), ['a', 'b'])).toBe(false)
  expect(lacksOfferedProducts(items('a'), [])).toBe(false)
})
