/*
 * Follows units through the changes that a customer makes, and compares their choices, answers and
 * prices with a fixed catalog. The change functions write into the unit they are given, so a test
 * builds its own units and the order of calls inside it matters. The catalog is shared by the
 * whole file and must stay unchanged. Prices are mostly compared as differences from a fresh unit,
 * which leaves the base price out of the expectations.
 */
import { describe, expect, it } from 'vitest'
import { group, makeCatalog, menuSize, part, product } from '../../../../tests/catalogFixture'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import {
  answerOf,
  changeAmount,
  changeAnswer,
  changeChoices,
  changeMainOption,
  choicesOf,
  mainGroupOf,
  sortGroups,
} from './units'
import { createChoice, createUnit, separateUnits, upgradeToMenu } from './newUnits'
import { isBreadChosen, settleChoices, shownGroups, surchargeOf, type Offer } from './questions'

const forSize = (optionIndex: number) => ({
  showIfConfigurationOptionSelected: { configurationId: 'size', optionIndex },
})
/**
 * Both options are ticked by default, so a test has to choose something other than [0, 1] to show
 * that an answer was really stored or carried over.
 */
const inside = {
  id: 'inside',
  name: 'Indhold',
  appearance: 'checklist' as const,
  options: { defaultSelectedArray: [0, 1], options: [{ name: 'Salat' }, { name: 'Løg' }] },
}
const bread = group(
  'bread',
  ['brioche', 'sourdough'],
  { description: 'Vælg brødtype', defaultSelected: 'brioche' },
  { appearance: 'radiobuttons' },
)

/**
 * Small and large drinks are different products that share a name, which is how a choice survives
 * a change of size. `double-onion` belongs to toast only through the `productId` of an option, not
 * through a group. `burger` is sold alone and also as the dish of `meal`.
 */
const catalog = makeCatalog([
  part('brioche', 0),
  part('sourdough', 4),
  part('cheese', 7.5),
  part('bacon', 12),
  part('double-onion', 4),
  part('cola', 0, { name: 'Cola' }),
  part('juice', 3.5, { name: 'Juice' }),
  part('cola-large', 7, { name: 'Cola' }),
  part('juice-large', 11, { name: 'Juice' }),
  part('aioli', 9),
  part('salad', 0, { groups: [group('topping', ['cheese'])] }),
  part('fries', 0),
  product('toast', 40, {
    groups: [group('toppings', ['cheese', 'bacon'])],
    configurations: [{ ...inside, options: { options: [{ name: 'Løg', productId: 'double-onion' }] } }],
  }),
  product('burger', 60, { groups: [bread, group('extras', ['cheese'])], configurations: [inside] }),
  product('meal', 100, {
    departmentId: 2,
    configurations: [menuSize],
    groups: [
      group('dish', ['burger'], { defaultSelected: 'burger', position: 1 }, { appearance: 'single' }),
      group('drink-s', ['cola', 'juice'], { defaultSelected: 'cola', position: 3, ...forSize(0) }),
      group('drink-l', ['cola-large', 'juice-large'], {
        defaultSelected: 'cola-large',
        position: 3,
        ...forSize(1),
      }),
      group('side', ['fries', 'salad'], { defaultSelected: 'fries', position: 2 }),
      group('dips', ['aioli'], { position: 4, countPerAmount: true }, { appearance: 'amount' }),
    ],
  }),
])
const meal = catalog.getProduct('meal')
const burger = catalog.getProduct('burger')
/**
 * Searches the groups of the menu and of its dish in one list, which works because their ids don't
 * overlap. Groups of `salad` and `toast` aren't found here and are read from their products.
 */
const groupOf = (id: string) => [...meal.groups!, ...burger.groups!].find((each) => each.id === id)!
/**
 * The place of everything that is asked about the burger inside the menu. Without it, a change
 * would land on the menu itself.
 */
const inDish = { mainGroup: mainGroupOf(meal), subProduct: burger }
const everything: Offer = (offered) => offered
/**
 * The result inherits from the offered group and only shadows `products`, so its other properties
 * still read through and the shared catalog group keeps its full list.
 */
const without =
  (...ids: string[]): Offer =>
  (offered) =>
    Object.assign(Object.create(offered), {
      products: offered.products.filter(({ id }) => !ids.includes(id)),
    })
const priceOf = (...units: Parameters<typeof getTotalPrice>[0] & object[]) =>
  getTotalPrice(units, catalog, { generation: 5 })

describe('a menu that is being configured', () => {
  it('has the right price after every choice', () => {
    const unit = createUnit(meal)
    // Sold alone, the dish has a price. In the menu, its price is part of the menu's.
    const start = priceOf(unit)
    const added = () => priceOf(unit) - start

    changeChoices(unit, groupOf('drink-s'), ['juice'])
    expect(added()).toBe(3.5)
    changeMainOption(unit, meal, 'size', 1)
    // `drink-l` doesn't list the id `juice`, so the choice is carried over by the name Juice.
    // Without that, the default `cola-large` would stand here.
    expect(choicesOf(unit, groupOf('drink-l'))).toEqual(['juice-large'])
    expect(choicesOf(unit, groupOf('drink-s'))).toEqual([])
    // The 3.5 for the small juice left with its group, and the large one costs 11.
    expect(added()).toBe(11)
    changeChoices(unit, groupOf('dips'), changeAmount([], 'aioli', 1))
    // `changeAmount` returns a new list and stores nothing, so the second tap must start from the
    // current choices. Two aioli at 9 bring 11 to 29.
    changeChoices(unit, groupOf('dips'), changeAmount(choicesOf(unit, groupOf('dips')), 'aioli', 1))
    expect(added()).toBe(29)
    changeChoices(unit, groupOf('extras'), ['cheese'], inDish)
    expect(added()).toBe(36.5)
    changeAnswer(unit, 'inside', [1], inDish)
    expect(answerOf(unit, 'inside', inDish)).toEqual([1])
    expect(added()).toBe(36.5)
  })

  it('charges for what is chosen inside a side that has choices of its own', () => {
    const unit = createUnit(meal)
    const start = priceOf(unit)
    const salad = catalog.getProduct('salad')
    changeChoices(unit, groupOf('side'), [createChoice(salad)])
    // The cheese is written into the chosen salad, not into the menu. Salad and fries both cost 0,
    // so the whole difference is the cheese.
    changeChoices(unit, salad.groups![0]!, ['cheese'], { mainGroup: groupOf('side'), subProduct: salad })
    expect(priceOf(unit) - start).toBe(7.5)
  })

  it('asks only what belongs to the chosen size, in the order of the positions', () => {
    const unit = createUnit(meal)
    const ids = () => shownGroups(meal, unit).sections.map(({ id }) => id)
    expect(ids()).toEqual(['dish', 'side', 'drink-s', 'dips'])
    changeMainOption(unit, meal, 'size', 1)
    expect(ids()).toEqual(['dish', 'side', 'drink-l', 'dips'])
    // After the change of size, the unit's groups stand in catalog order, with `drink-l` before
    // `side`. Sorting by position swaps them.
    sortGroups(unit, meal)
    expect(unit.groups.map(({ groupId }) => groupId)).toEqual(ids())
  })

  it('leaves the other units and the catalog alone', () => {
    const [first, second] = [createUnit(meal), createUnit(meal)]
    changeAnswer(first, 'inside', [], inDish)
    changeMainOption(first, meal, 'size', 1)
    expect(answerOf(second, 'inside', inDish)).toEqual([0, 1])
    // A unit made afterwards still gets both ticks, so emptying the first unit's answer didn't
    // reach the defaults in the catalog.
    expect(answerOf(createUnit(meal), 'inside', inDish)).toEqual([0, 1])
    expect(answerOf(second, 'size')).toBe(0)
  })
})

describe('required choices', () => {
  it('settles what is missing or can not be served now', () => {
    const unit = createUnit(meal)
    expect(isBreadChosen(unit, meal, everything)).toBe(false)
    // Only `fries` is reported: `brioche` is unavailable too, but as a default that nobody had
    // confirmed it wasn't a choice yet. Each group then has one product left, which gets chosen.
    expect(settleChoices(unit, meal, without('brioche', 'fries'))).toEqual(['fries'])
    expect(choicesOf(unit, groupOf('bread'), inDish)).toEqual(['sourdough'])
    expect(choicesOf(unit, groupOf('side'))).toEqual(['salad'])
    expect(isBreadChosen(unit, meal, everything)).toBe(true)
  })
  // Cheese is still available in the first row but must not replace the bacon, since the group has
  // no default. `double-onion` stays although the group doesn't list it.
  it.each([
    ['an add-on that is sold out', ['bacon'], [], ['bacon']],
    ['one of two', ['bacon', 'cheese'], ['cheese'], ['bacon']],
    ['a double portion, which the group does not list', ['double-onion'], ['double-onion'], []],
  ])('never adds what nobody chose in place of %s', (_, chosen, kept, gone) => {
    const toast = catalog.getProduct('toast')
    const unit = createUnit(toast)
    changeChoices(unit, toast.groups![0]!, chosen)
    expect(settleChoices(unit, toast, without('bacon'))).toEqual(gone)
    expect(choicesOf(unit, toast.groups![0]!)).toEqual(kept)
  })
  it('keeps what the customer chose before', () => {
    const unit = createUnit(burger)
    changeChoices(unit, groupOf('bread'), ['sourdough'])
    settleChoices(unit, burger, everything)
    expect(choicesOf(unit, groupOf('bread'))).toEqual(['sourdough'])
  })
  it('never asks for bread that the shop does not have', () => {
    expect(isBreadChosen(createUnit(meal), meal, without('brioche', 'sourdough'))).toBe(true)
  })
})

it('takes a menu that was ordered twice apart, so that each can differ', () => {
  const twice = { ...createUnit(meal), quantity: 2 }
  const apart = separateUnits([twice], meal)
  expect(apart.map(({ quantity }) => quantity)).toEqual([1, 1])
  expect(apart[0]!.productSelectionId).toBe(twice.productSelectionId)
  expect(apart[1]!.productSelectionId).not.toBe(twice.productSelectionId)
  changeMainOption(apart[1]!, meal, 'size', 1)
  // Half the double order is the price of one unchanged menu. If the two units shared nested
  // objects, the new size would also alter the first and the sum would differ.
  expect(priceOf(...apart)).toBe(priceOf(twice) / 2 + priceOf(apart[1]!))
})

it('makes one menu of each unit, with the dish as it was configured', () => {
  const single = { ...createUnit(burger), quantity: 2 }
  // [0] differs from the default [0, 1], so finding it in the menus proves that the dish was taken
  // over and not created anew.
  changeAnswer(single, 'inside', [0])
  const menus = upgradeToMenu([single], meal)
  expect(menus).toHaveLength(2)
  expect(new Set(menus.map(({ productSelectionId }) => productSelectionId)).size).toBe(2)
  for (const menu of menus) {
    expect(menu.quantity).toBe(1)
    expect(answerOf(menu, 'inside', inDish)).toEqual([0])
  }
  // Changing one menu shows that the two don't share the answers of their dish.
  changeAnswer(menus[0]!, 'inside', [], inDish)
  expect(answerOf(menus[1]!, 'inside', inDish)).toEqual([0])
})

describe('amounts', () => {
  const isNoThanks = (id: string) => id === 'none'
  // Replays taps from an empty list, feeding each result into the next call.
  const after = (...taps: [string, 1 | -1][]) =>
    taps.reduce<ReturnType<typeof changeAmount>>(
      (choices, [id, step]) => changeAmount(choices, id, step, isNoThanks),
      [],
    )
  it.each([
    ['counts', after(['a', 1], ['a', 1], ['b', 1], ['a', -1]), { a: 1, b: 1 }],
    ['drops what reaches 0', after(['a', 1], ['a', -1], ['a', -1]), {}],
    ['"no thanks" clears the others', after(['a', 1], ['none', 1]), { none: 1 }],
    ['a second "no thanks" takes it back', after(['none', 1], ['none', 1]), {}],
    ['a product replaces "no thanks"', after(['none', 1], ['a', 1]), { a: 1 }],
  ])('%s', (_, choices, expected) => {
    expect(Object.fromEntries(choices.map(({ productId, quantity }) => [productId, quantity]))).toEqual(
      expected,
    )
  })
})

it('names the exact surcharge of a choice', () => {
  expect(surchargeOf(catalog.getProduct('juice'), groupOf('drink-s'))).toBe(3.5)
  // The surcharge is measured against the group's default: 11 for the large juice less 7 for the
  // large cola.
  expect(surchargeOf(catalog.getProduct('juice-large'), groupOf('drink-l'))).toBe(4)
})
