/*
 * Checks the rules for choosing within a group of a dish: what a tap changes, which products are
 * listed, how random choices fill a group and when a surcharge is shown. Taps are tested on plain
 * id lists, while the other tests build a fresh group from a small catalog and vary its options
 * and the choices made so far.
 */
import { describe, expect, it, vi } from 'vitest'
import { totalAmount } from '@/domains2/orders/selection/units'
import type { GroupNode, SelectedProduct } from '@/domains2/orders/types'
import { group, makeCatalog, part, product } from '../../../../tests/catalogFixture'
import { drawChoices, sortedProducts, surchargeText, toggleChoice } from './choices'

const ids = ['a', 'b', 'c', 'd']
/**
 * The group names four products, but d is inactive, so three can be had. The tests below count on
 * that.
 */
const groupOf = (options: GroupNode['options'], fields: Partial<GroupNode> = {}) => {
  const dish = product('dish', 100, { groups: [group('group', ids, options, fields)] })
  const parts = ids.map((id) => part(id, 25, { isActive: id !== 'd' }))
  return makeCatalog([...parts, dish]).getProduct('dish').groups![0]!
}

it.each([
  ['adds', ['a'], 'b', 3, ['a', 'b']],
  ['takes away', ['a', 'b'], 'a', 3, ['b']],
  ['replaces a single choice', ['a'], 'b', 1, ['b']],
  ['takes a single choice away', ['a'], 'a', 1, []],
  ['refuses what is too much', ['a', 'b'], 'c', 2, undefined],
])('a tap %s', (_, choices, tapped, maximum, expected) => {
  expect(toggleChoice(choices, tapped, maximum)).toEqual(expected)
})

it('lists what can be had, in the order of the group', () => {
  // c has no position and therefore counts as Infinity, which puts it behind b (1) and a (2).
  const listed = sortedProducts(groupOf({ subProductPositions: { b: 1, a: 2 } }))
  expect(listed.map(({ id }) => id)).toEqual(['b', 'a', 'c'])
})

describe('choosing for the customer', () => {
  const checklist = groupOf({ minQuantity: 3 })
  it('keeps what was chosen, and chooses nothing twice or that is gone', () => {
    // The two missing choices come in random order, hence the sorting before the comparison.
    expect([...drawChoices(checklist, ['a'], 25)].sort()).toEqual(['a', 'b', 'c'])
  })
  it('starts anew when everything is chosen', () => {
    // With three products on offer, 0.9 * 3 rounds down to index 2, which is c. The later draws
    // are random again, so just the first result is checked.
    vi.spyOn(Math, 'random').mockReturnValueOnce(0.9)
    expect(drawChoices(checklist, ['a', 'b', 'c'], 25)[0]).toBe('c')
  })
  it('ends where there is no more to choose', () => {
    // Nine are asked for, but drawing stops at three because no product is left. In the next line
    // the maximum of 2 refuses the third.
    expect(drawChoices(groupOf({ minQuantity: 9 }), [], 1)).toHaveLength(3)
    expect(drawChoices(groupOf({ minQuantity: 3, maxQuantity: 2 }), [], 1)).toHaveLength(2)
  })
  it('counts bottles for every guest, and takes one of a single kind', () => {
    const bottles = groupOf({ minQuantity: 2 }, { appearance: 'amount' })
    // The target is 2 * 3 guests = 6, so five are added to the one already there, and a product
    // may repeat.
    expect(totalAmount(drawChoices(bottles, [{ productId: 'a', quantity: 1 }], 3))).toBe(6)
    expect(drawChoices(groupOf({}, { appearance: 'radiobuttons' }), ['a'], 3)).toHaveLength(1)
  })
})

it.each<[string, GroupNode['options'], SelectedProduct[], boolean, string]>([
  ['a paid choice', {}, [], false, '+ 25,- pr. stk.'],
  ['a choice while some are free', { freeQuantity: 1 }, [], false, ''],
  ['the one that was free', { freeQuantity: 1 }, ['c', 'a'], true, '+ 25,- pr. stk.'],
  ['the next one', { freeQuantity: 1 }, ['a', 'c'], true, ''],
  ['one where all are free', { freeQuantity: 2, maxQuantity: 2 }, ['b', 'c'], true, ''],
  ['one in a group with a price', { groupPrice: 10 }, [], false, ''],
])('says what %s costs', (_, options, choices, isFreeQuantityUsed, expected) => {
  const asked = groupOf(options)
  const state = { quantity: 25, isFreeQuantityUsed }
  expect(surchargeText(asked.products[0]!, asked, choices, state)).toBe(expected)
})
