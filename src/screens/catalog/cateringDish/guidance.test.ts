/*
 * Checks which groups of a dish open as choices are made, and which kind of step a waiting group
 * is. The groups are passed through sortedGroups first, as openedSteps and stepKinds go by the
 * order they are given.
 */
import { expect, it } from 'vitest'
import type { GroupNode, SelectedProduct } from '@/domains2/orders/types'
import { group, makeCatalog, part, product, select } from '../../../../tests/catalogFixture'
import { openedSteps, sortedGroups, stepKinds } from './guidance'

const choices = ['veal', 'ham', 'salmon']
const mains = group('mains', choices, { minQuantity: 2, position: 1 })
const potatoes = group('potatoes', choices, { minQuantity: 1, position: 2 }, { appearance: 'radiobuttons' })
const bread = group('bread', choices, { minQuantity: 0, position: 3 })
const wine = group('wine', choices, { minQuantity: 1, position: 4 }, { appearance: 'amount' })
const extras = group('extras', choices, { position: 5 })
/**
 * Without a position it would sort to the front and, with its minimum of 1, hold back the others
 * if it were not dropped.
 */
const hidden = group('hidden', choices, { minQuantity: 1, isHidden: true })

function open(groups: GroupNode[], chosen: Record<string, SelectedProduct[]>, quantity = 3) {
  const catalog = makeCatalog([...choices.map((id) => part(id, 0)), product('buffet', 100, { groups })])
  return openedSteps(
    sortedGroups(catalog.getProduct('buffet'), select(catalog, 'buffet', 1, chosen)),
    quantity,
  )
}
const bottles = (quantity: number) => [{ productId: 'veal', quantity }]

// Bread has a minimum of 0, so it opens with its turn but does not stop wine from opening after
// it.
it.each([
  ['the first alone before anything is chosen', {}, ['mains']],
  ['nothing more for half of a choice', { mains: ['ham'] }, ['mains']],
  ['the next one', { mains: ['ham', 'veal'] }, ['mains', 'potatoes']],
  [
    'what lies behind a single choice',
    { mains: ['ham', 'veal'], potatoes: ['ham'] },
    ['mains', 'potatoes', 'bread', 'wine'],
  ],
])('opens %s', (_, chosen, expected) => {
  // The groups are passed out of order on purpose: the expected order comes from their positions.
  expect(open([extras, wine, bread, potatoes, mains, hidden], chosen)).toEqual(expected)
})

it('opens the add-ons when enough is chosen for all guests, unless one choice is of a single kind', () => {
  const all = [mains, wine, extras]
  // For three guests wine needs 1 * 3 bottles, so two keep the extras closed and three open them.
  expect(open(all, { mains: choices, wine: bottles(2) })).toEqual(['mains', 'wine'])
  expect(open(all, { mains: choices, wine: bottles(3) })).toEqual(['mains', 'wine', 'extras'])
  const withPotatoes = { mains: choices, wine: bottles(3), potatoes: ['ham'] }
  // Potatoes are answered, yet a radio button group counts against opening everything, and extras
  // has no minimum that would open it in turn.
  expect(open([...all, potatoes], withPotatoes)).not.toContain('extras')
})

it('asks for no more than a group takes', () => {
  const box = group('box', choices, { minQuantity: 6, maxQuantity: 6 }, { appearance: 'amount' })
  // Six per guest would be 24 for four guests, but the maximum caps the target at 6.
  expect(open([box, extras], { box: bottles(6) }, 4)).toEqual(['box', 'extras'])
})

it('marks what waits', () => {
  const catalog = makeCatalog([
    ...choices.map((id) => part(id, 0)),
    product('buffet', 100, { groups: [mains, bread, extras] }),
  ])
  const shown = sortedGroups(catalog.getProduct('buffet'), select(catalog, 'buffet'))
  // Mains is missing because it is the first group with a minimum. Bread counts as mandatory even
  // with a minimum of 0, while extras sets none.
  expect([...stepKinds(shown)]).toEqual([
    ['bread', 'mandatory-group'],
    ['extras', 'optional-group'],
  ])
})
