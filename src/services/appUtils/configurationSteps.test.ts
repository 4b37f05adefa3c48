/*
 * Checks the configuration steps of products with various groups, and the texts, totals and
 * deposits of tiles and receipt lines.
 */
import { expect, test } from 'vitest'
import {
  calculateCategoryTotal,
  generateProductConfigSteps,
  getListTileText,
  getPantValue,
} from './configurationSteps'

/**
 * A text stands for a group of that type, and an object gives the group's options directly, as for
 * a group hidden from the customer.
 */
const product = (options: object, ...types: (string | object)[]) =>
  ({
    options,
    groups: types.map((type) => ({ options: typeof type === 'string' ? { groupType: type } : type })),
  }) as never

test.each([
  [product({}, 'main'), ['GROUPS_CONFIGS']],
  [product({ showGroupConfigs: false }, 'main'), []],
  [product({}, 'main', 'dips', { showToCustomer: false }), ['GROUPS_CONFIGS', 'EXTRAS']],
  [
    { product: product({ mergeDipsWithFries: true }, 'main', 'fries', 'dips', 'drinks') },
    ['GROUPS_CONFIGS', 'EXTRAS', 'EXTRAS'],
  ],
  [product({ mergeDipsWithFries: true }, 'main', 'dips', 'drinks'), ['GROUPS_CONFIGS', 'EXTRAS', 'EXTRAS']],
])('configuration steps %#', (item, steps) => expect(generateProductConfigSteps(item)).toEqual(steps))

test('tile texts and sums', () => {
  const catalog = { getProduct: (id: string) => ({ id, name: 'Ketchup' }) } as never
  expect(getListTileText(catalog, null, { options: { staticText: 'DIP' } }, 'name')).toBe('DIP')
  expect(getListTileText(catalog, null, {}, 'name', '7')).toEqual({ id: '7', text: 'Ketchup' })
  expect(getListTileText(catalog, null, {}, 'name')).toBeUndefined()

  const tile = (basePrice: number, discountPrice: number) => ({ productPrice: { basePrice, discountPrice } })
  // The discount price of 8 counts, a discount price of 0 falls back to the base price of 5, the
  // single tile adds 2 and the tile without a price adds nothing: 15.
  expect(calculateCategoryTotal([[tile(10, 8), tile(5, 0)], tile(2, 2), {}])).toBe(15)
  expect(getPantValue({ description: [{ textRaw: 'Pant', price: 1.5 }] }, 2)).toBe(3)
  expect(getPantValue({ description: '' }, 2)).toBe(0)
})
