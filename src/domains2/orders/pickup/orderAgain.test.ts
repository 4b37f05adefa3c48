/*
 * Tests which items of an earlier order survive for a pickup two days from now.
 */
import { expect, it } from 'vitest'
import { TimeBox } from '@/domains2/libraries/timeBox'
import { group, makeCatalog, part, product, select } from '../../../../tests/catalogFixture'
import { getSelectionsPickableOnDate } from './orderAgain'

it('keeps what can still be picked up, with all that was chosen in it', () => {
  const catalog = makeCatalog([
    part('fries', 10),
    part('gone', 10, { isActive: false }),
    product('menu', 50, { groups: [group('g', ['fries', 'gone'])] }),
    product('slow', 50, { options: { leadTime: 9 } }),
  ])
  // A menu that merely offers the inactive part stays; the one in which it was chosen goes.
  const items = [
    select(catalog, 'menu', 1, { g: ['fries'] }),
    select(catalog, 'menu', 1, { g: ['gone'] }),
    select(catalog, 'menu'),
    select(catalog, 'slow'),
    { ...select(catalog, 'menu'), productId: 'unknown' },
  ]
  const kept = getSelectionsPickableOnDate({
    productSelections: items,
    productCatalog: catalog,
    date: TimeBox.now().add({ days: 2 }),
    tenantData: { defaultLeadTime: 0 } as never,
    pickupDateTimeRules: [],
  })
  // "slow" needs nine days and falls out, and the unknown product is dropped without taking the
  // others along.
  expect(kept).toEqual([items[0], items[2]])
})
