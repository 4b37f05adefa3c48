import { expect, it } from 'vitest'
import { group, makeCatalog, menuSize, part, product } from '../../../../tests/catalogFixture'
import { asSoldToday } from './soldToday'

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
  const cut = { configurationId: 'cut', selectedValue: 1 }
  const dips = { groupId: 'dips', selectedProducts: ['dip'] }
  const earlier = {
    productId: 'burger',
    quantity: 2,
    configurations: [cut, { configurationId: 'sauce', selectedValue: 0 }],
    groups: [{ groupId: 'toys', selectedProducts: ['car'] }, dips],
  }
  expect(asSoldToday(earlier, catalog.getProduct('burger'))).toMatchObject({
    quantity: 2,
    configurations: [{ configurationId: 'size', selectedValue: 0 }, cut],
    groups: [dips, { groupId: 'bread', selectedProducts: ['bun'] }],
  })
})
