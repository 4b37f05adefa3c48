/*
 * Checks how an earlier selection is matched against a catalog that has changed since. Each test
 * builds its own small catalog with `makeCatalog` and passes a product from it to `asSoldToday` or
 * `withNewAnswers`, which return a new selection, or undefined. Arrays inside `toMatchObject` must
 * have equal lengths, so these expectations also prove that dropped answers and groups are gone.
 */
import { expect, it } from 'vitest'
import { group, makeCatalog, menuSize, part, product } from '../../../../tests/catalogFixture'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import type { ProductSelection } from '@/domains2/orders/types'
import { asSoldToday, withNewAnswers } from './soldToday'

it('keeps what was chosen, answers what is asked since then, and forgets what is no longer asked', () => {
  const catalog = makeCatalog([
    part('bun', 0),
    part('rye', 0),
    part('dip', 5),
    product('burger', 50, {
      configurations: [menuSize, { ...menuSize, id: 'cut' }],
      groups: [
        group('dips', ['dip']),
        group('bread', ['bun', 'rye'], { defaultSelected: 'bun' }),
        group('large', ['dip'], {
          showIfConfigurationOptionSelected: { configurationId: 'size', optionIndex: 0 },
        }),
      ],
    }),
  ])
  // Value 1 differs from the default 0, so finding it in the result shows that the old answer won
  // over the default.
  const cut = { configurationId: 'cut', selectedValue: 1 }
  const dips = { groupId: 'dips', selectedProducts: ['dip'] }
  const earlier = {
    productId: 'burger',
    quantity: 2,
    configurations: [cut, { configurationId: 'sauce', selectedValue: 0 }],
    groups: [{ groupId: 'toys', selectedProducts: ['car'] }, dips],
  }
  // `size` comes first because the answers follow the order of the product's questions, while kept
  // groups precede new ones. `large` is left out although size 0 meets its condition: only
  // unconditional groups are added.
  expect(asSoldToday(earlier, catalog.getProduct('burger'))).toMatchObject({
    quantity: 2,
    configurations: [{ configurationId: 'size', selectedValue: 0 }, cut],
    groups: [dips, { groupId: 'bread', selectedProducts: ['bun'] }],
  })
})

it.each([
  ['its bread', { groups: [{ groupId: 'bread', selectedProducts: ['rye'] }] }, true],
  ['a bread that other dishes have', { groups: [{ groupId: 'bread', selectedProducts: ['dip'] }] }, false],
  ['a size that is gone', { configurations: [{ configurationId: 'size', selectedValue: 2 }] }, false],
])('sells a dish again with %s: %j is %s', (_, chosen, isSold) => {
  const burger = product('burger', 50, { configurations: [menuSize], groups: [group('bread', ['rye'])] })
  const catalog = makeCatalog([part('rye', 0), part('dip', 5), burger])
  expect(asSoldToday({ productId: 'burger', ...chosen }, catalog.getProduct('burger')) !== undefined).toBe(
    isSold,
  )
})

it('forgets what is no longer asked of the dish inside a menu: without a price, nobody could order', () => {
  const catalog = makeCatalog([
    part('cheese', 5),
    part('burger', 45, { groups: [group('extras', ['cheese'])] }),
    product('menu', undefined, { groups: [group('main', ['burger'])] }),
  ])
  const extras = { groupId: 'extras', selectedProducts: ['cheese'] }
  const burger = {
    productId: 'burger',
    quantity: 1,
    configurations: [{ configurationId: 'cut', selectedValue: 0 }],
    groups: [extras, { groupId: 'toys', selectedProducts: ['car'] }],
  }
  const menu = { productId: 'menu', quantity: 1, groups: [{ groupId: 'main', selectedProducts: [burger] }] }
  const today = asSoldToday(menu, catalog.getProduct('menu'))
  expect(today?.groups).toMatchObject([
    { selectedProducts: [{ productId: 'burger', configurations: [], groups: [extras] }] },
  ])
  // The menu has no price of its own, so the total comes from its parts: 45 for the burger and 5
  // for the cheese.
  expect(getTotalPrice([today as ProductSelection], catalog, { generation: 5 })).toBe(50)
})

it('answers for a waiting dish only what it did not ask before', () => {
  const dish = product('burger', 50, { configurations: [menuSize] })
  const burger = makeCatalog([
    part('rye', 0),
    { ...dish, groups: [group('bread', ['rye'], { defaultSelected: 'rye' })] },
  ]).getProduct('burger')
  const size = { configurationId: 'size', selectedValue: 1 }
  const waiting = { productId: 'burger', productSelectionId: 'one', configurations: [size], groups: [] }
  const answered = withNewAnswers(waiting, burger)
  expect(answered).toMatchObject({
    ...waiting,
    groups: [{ groupId: 'bread', selectedProducts: ['rye'] }],
  })
  // Once answered, nothing is new, so a repeated call gives undefined instead of another copy.
  expect(withNewAnswers(answered!, burger)).toBeUndefined()
})
