/*
 * Checks how a basket of selections turns into the lines that the customer sees: parts, removed
 * ingredients, surcharges, menu sizes, prices and offer labels. One small catalog serves the
 * basket tests, and its prices are chosen so that each expected surcharge can be traced to a
 * product. The label cases at the end call dealLabel directly, without a catalog.
 */
import { expect, it } from 'vitest'
import { burgerBasketLines, dealLabel } from './burgerBasket'
import { group, makeCatalog, part, product, select } from '../../../../tests/catalogFixture'
import type { Product, ProductSelection } from '@/domains2/orders/types'

/**
 * Both options are selected by default, so an option that is missing from the answer counts as
 * left out.
 */
const inside = {
  id: 'inside',
  name: 'Inside',
  appearance: 'checklist' as const,
  options: {
    defaultSelectedArray: [0, 1],
    options: [
      { id: 0, name: 'Salat' },
      { id: 1, name: 'Løg' },
    ],
  },
}
const size = {
  id: 'size',
  name: 'Size',
  appearance: 'switches' as const,
  options: {
    isSizeConfiguration: true,
    defaultSelected: 0,
    options: [
      { id: 0, name: 'Mellem' },
      { id: 1, name: 'Stor', priceModifier: { value: 12 } },
    ],
  },
}
/**
 * Ties a group to one size and makes the cola of that size the included drink. Both groups also
 * offer the shake, so the size alone decides which cola the shake is compared with.
 */
const forSize = (optionIndex: number) => ({
  defaultSelected: `cola-${optionIndex}`,
  showIfConfigurationOptionSelected: { configurationId: 'size', optionIndex },
})
const catalog = makeCatalog([
  product('burger', 75, {
    configurations: [inside],
    groups: [group('extras', ['bacon'])],
    discount: { discountType: 'twoForOne', options: {} },
    options: { canHaveMultipleProductSelections: true },
  }),
  product('menu', 100, {
    departmentId: 2,
    configurations: [size],
    groups: [
      group('drink-0', ['cola-0', 'shake'], forSize(0)),
      group('drink-1', ['cola-1', 'shake'], forSize(1)),
    ],
  }),
  product('chicken', 76, {
    configurations: [size],
    groups: [
      group('extras', ['bacon', 'egg'], { useInGroupOnly: true }),
      group('dips', ['aioli', 'fire'], { countPerAmount: true, freeQuantity: 1, useInGroupOnly: true }),
    ],
  }),
  product('gift', 0, { options: { isPrize: { fromPunchCard: true } } }),
  part('bacon', 12),
  part('egg', 10),
  part('aioli', 10),
  part('fire', 10),
  part('cola-0', 5),
  part('cola-1', 8),
  part('shake', 15),
])
const lines = (...selections: ProductSelection[]) =>
  burgerBasketLines({ selections, catalog, vouchers: [], orderTags: [] })

it('tells what was put in and left out of a burger', () => {
  const burger = select(catalog, 'burger', 1, { extras: ['bacon'] })
  // Keeps Salat and drops Løg, which the basket then shows in lower case.
  burger.configurations[0]!.selectedValue = [0]
  expect(lines(burger)[0]!.parts).toEqual([
    { name: 'burger', quantity: 1, addonPrice: '', leftOut: ['løg'] },
    { name: 'bacon', quantity: 1, addonPrice: '(+12)', leftOut: [] },
  ])
})

it('names every choice of a group, the free ones too', () => {
  const chicken = select(catalog, 'chicken', 1, { extras: ['bacon', 'egg'] })
  chicken.groups.push({
    groupId: 'dips',
    selectedProducts: [
      { productId: 'aioli', quantity: 1 },
      { productId: 'fire', quantity: 1 },
    ],
  })
  // The chicken itself isn't among the parts, because nothing was left out of it. One dip is free:
  // the aioli stays in the list without a surcharge, and the fire dip costs its full 10.
  expect(lines(chicken)[0]!.parts.map(({ name, addonPrice }) => name + addonPrice)).toEqual([
    'extras - bacon(+12)',
    'extras - egg(+10)',
    'dips - aioli',
    'dips - fire(+10)',
  ])
})

it('shows the difference to the drink that the size of the menu includes', () => {
  const large = select(catalog, 'menu')
  large.configurations[0]!.selectedValue = 1
  // The shake costs 15 and the included cola-1 costs 8, so the customer pays 7 more. The large
  // size adds its 12 to the unit price of 100.
  large.groups = [{ groupId: 'drink-1', selectedProducts: ['shake'] }]
  const [regular, dearer] = lines(select(catalog, 'menu'), large)
  expect([regular!.menuSize, regular!.parts.at(-1)!.addonPrice]).toEqual(['(mellem)', ''])
  expect([dearer!.menuSize, dearer!.parts.at(-1)!.addonPrice]).toEqual(['(stor)', '(+7)'])
  expect([regular!.unitPrice, dearer!.unitPrice]).toEqual([100, 112])
})

// The two burgers are separate selections, and the offer makes the second one free only if both
// are priced together.
it('prices each line among the others, and keeps a gift', () => {
  const [first, second, gift] = lines(
    select(catalog, 'burger'),
    select(catalog, 'burger'),
    select(catalog, 'gift'),
  )
  expect([first!.basePrice, first!.discountedPrice]).toEqual([75, 75])
  expect([second!.basePrice, second!.discountedPrice]).toEqual([75, 0])
  expect([gift!.isRemovable, gift!.isEditable, gift!.dealLabel]).toEqual([false, false, 'gratis'])
})

// An empty voucherPattern counts as no voucher, while a filled one hides the deal name. A gift
// discount is passed over too, so the prize gives the label.
it.each<[string, Partial<Product>]>([
  ['2 for 1', { discount: { discountType: 'twoForOne', voucherPattern: [] } }],
  ['deal', { discount: { discountType: 'percentDiscount' } }],
  ['2 for 20', { discount: { discountType: 'bulkDiscount' } }],
  ['', { discount: { discountType: 'percentDiscount', voucherPattern: ['v'] } }],
  [
    'præmie',
    {
      options: { isPrize: { fromGame: true } },
      discount: { discountType: 'percentDiscount', options: { giftDiscount: true } },
    },
  ],
])('calls an offer "%s"', (label, dish) => {
  expect(dealLabel(dish as Product)).toBe(label)
})
