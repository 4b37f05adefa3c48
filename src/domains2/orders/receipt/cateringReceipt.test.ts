/*
 * Sends small catering orders through the receipt code and checks which dishes, choices and
 * amounts come out. Selections are priced against one invented catalog, turned into order lines
 * and then receipt lines by `linesOf`, and read by the functions under test. Two tests also ask
 * getTotalPrice for the price of the same selections, so the receipt can't drift from what the
 * order costs. Catalog and basket are shared, so changing a price there changes the expected
 * numbers in several tests.
 */
import { expect, it } from 'vitest'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import type { ProductNode, ProductSelection as Selection, ReceiptLineG1 } from '@/domains2/orders/types'
import { amountsOfLines, billedLines, orderedDishes } from './cateringReceipt'
import { mapToReceiptLines } from './lines'

const product = (id: string, name: string, price: number, fields: object = {}) =>
  ({
    id,
    name,
    price,
    unit: 'kuvert',
    isActive: true,
    canBeInRootOfProductSelection: true,
    ...fields,
  }) as ProductNode
/**
 * The price in a group equals the price alone, so 3 Pesto come to 75 in every test.
 */
const part = (id: string, name: string, price: number) =>
  product(id, name, price, { unit: 'stk.', priceStructure: { priceInGroup: price } })
/**
 * The given options are spread last, so that a group can switch useInGroupOnly off, as "pieces"
 * does.
 */
const group = (id: string, name: string, ids: string[], options: object = {}) => ({
  id,
  name,
  products: ids.map((id_ref) => ({ id_ref })),
  options: { useInGroupOnly: true, ...options },
})

/**
 * These options have no ids, so selections refer to them by position: 0 is Napkins, 2 is Forks.
 * Only Forks has a surcharge.
 */
const table = {
  id: 'table',
  name: 'Table',
  appearance: 'checklist',
  options: {
    options: [{ name: 'Napkins' }, { name: 'Flags' }, { name: 'Forks', priceModifier: { value: 25 } }],
  },
}

/**
 * The dishes differ in how their choices cost money: Tapas has paid extras, Buffet free ones, Pie
 * and Cake have questions with surcharges, and Mix has no main product, so its price comes from
 * its pieces and answers.
 */
const catalog = new ProductCatalog({
  products: [
    part('pesto', 'Pesto', 25),
    part('bread', 'Bread', 10),
    part('beef', 'Beef', 0),
    part('ham', 'Ham', 0),
    product('tapas', 'Tapas', 129, {
      groups: [group('extra', 'Extra', ['pesto', 'bread'], { countPerAmount: true })],
    }),
    product('buffet', 'Buffet', 189, { groups: [group('meat', 'Meat', ['beef', 'ham'])] }),
    product('pie', 'Pie', 100, { configurations: [table] }),
    product('mix', 'Mix', 10, {
      options: { noMainProduct: true, useProductsInGroup: true },
      groups: [group('pieces', 'Pieces', ['pesto', 'bread'], { useInGroupOnly: false })],
      configurations: [table],
    }),
    product('cake', 'Cake', 300, {
      configurations: [
        {
          id: 'candles',
          name: 'Candles',
          appearance: 'radiobuttons',
          options: [{ id: 0, name: 'Ten', priceModifier: { value: 20 } }],
        },
        { id: 'greeting', name: 'Greeting', appearance: 'textarea', options: [] },
      ],
    }),
  ],
  categories: [],
  departments: [],
} as never)

const item = (productId: string, quantity: number, fields: Partial<Selection> = {}): Selection =>
  ({
    productSelectionId: productId,
    productId,
    quantity,
    groups: [],
    configurations: [],
    ...fields,
  }) as Selection

/**
 * The candles are answered with option id 0, which must count as an answer although it is falsy.
 * The empty greeting must not appear among the choices.
 */
const basket = [
  item('tapas', 10, {
    groups: [{ groupId: 'extra', selectedProducts: [{ productId: 'pesto', quantity: 3 }] }],
  }),
  item('buffet', 12, { groups: [{ groupId: 'meat', selectedProducts: ['beef', 'ham'] }] }),
  item('cake', 1, {
    configurations: [
      { configurationId: 'candles', selectedValue: 0 },
      { configurationId: 'greeting', selectedValue: '' },
    ],
  }),
]
const linesOf = (selections: Selection[], isHeated = false) =>
  mapToReceiptLines(ProductSelection.mapToOrderLinesGen(1)(catalog, selections, isHeated)) as ReceiptLineG1[]

it('tells each dish with its choices, and what all of it costs', () => {
  // Tapas is 10 x 129 + 3 x 25 = 1365, Buffet 12 x 189 = 2268 with free meat, and Cake 300 + 20 =
  // 320. The length of each choices array must match too, so a leftover "Greeting:" would fail
  // here.
  expect(orderedDishes(linesOf(basket))).toMatchObject([
    {
      name: 'Tapas',
      quantity: 10,
      price: 129,
      total: 1365,
      choices: [{ text: '3 x Extra - Pesto', amount: 75 }],
    },
    {
      name: 'Buffet',
      total: 2268,
      choices: [
        { text: 'Meat' },
        { text: '12 x Beef', isNested: true },
        { text: '12 x Ham', isNested: true },
      ],
    },
    { name: 'Cake', total: 320, choices: [{ text: 'Candles: Ten', amount: 20 }] },
  ])
})

const ticked = (...selectedValue: number[]) => ({
  configurations: [{ configurationId: 'table', selectedValue }],
})

it.each([
  [[0, 2], [{ text: 'Table: Napkins, Forks', amount: 25 }]],
  [[1], [{ text: 'Table: Flags', amount: 0 }]],
  [[], []],
])('names the ticks %j, also in lines that were stored', (ticks, choices) => {
  // The round trip through JSON drops keys that are undefined, as happens to lines that were saved
  // and loaded again.
  const lines = JSON.parse(JSON.stringify(linesOf([item('pie', 2, ticked(...ticks))]))) as ReceiptLineG1[]
  expect(orderedDishes(lines)).toMatchObject([{ choices }])
  // The surcharge counts once per dish and not per piece: with Forks, 225 - 25 leaves 200, which
  // still covers 2 x 100, so the 25 stays beside the choice.
  expect(billedLines(lines as never)).toMatchObject([{ amount: 200, choices }])
})

it('tells a dish that is sold as its choices, with its answers and their price', () => {
  const groups = [{ groupId: 'pieces', selectedProducts: [{ productId: 'pesto', quantity: 3 }] }]
  // The spread replaces the 0 with undefined, so the selection has no quantity of its own and only
  // its 3 pieces are counted.
  const mix = item('mix', 0, { quantity: undefined, groups, ...ticked(2) } as never)
  expect(getTotalPrice([mix], catalog, { generation: 1 })).toBe(100)
  expect(billedLines(linesOf([mix]) as never)[0]!.choices).toEqual([{ text: 'Table: Forks', amount: 25 }])
  // The total is 75 for the Pesto plus 25 for the answer. orderedDishes adds the answers of a
  // section itself, because the amounts of the lines don't contain them.
  expect(orderedDishes(linesOf([mix]))).toMatchObject([
    {
      name: 'Mix',
      isSection: true,
      total: 100,
      choices: [
        { text: 'Table: Forks', amount: 25 },
        { text: 'Pieces', isHeading: true },
        { text: '3 x Pesto', amount: 75 },
      ],
    },
  ])
})

it('gives amounts that add up to the price of the order', () => {
  const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)
  expect(sum(amountsOfLines(linesOf(basket) as never))).toBe(
    getTotalPrice(basket, catalog, { generation: 1 }),
  )
  expect(sum(amountsOfLines(linesOf(basket) as never))).toBe(1365 + 2268 + 320)
  // A bill in which the choices are lines of their own instead of parts of the dish.
  const bill = [
    {
      type: 'Product',
      name: 'Tapas',
      quantity: 10,
      price: 129,
      totalPrice: 1290,
      description: [{ text: '3 x Pesto' }],
    },
    { type: 'Product', name: 'Pesto', quantity: 3, price: 25, totalPrice: 75 },
    { type: 'Discount', name: 'Total Rabat', totalPrice: -100 },
  ]
  // Subtracting the Pesto from the dish would leave 1290 - 75 = 1215, less than 10 x 129, so the
  // dish can't have included it and keeps its full amount.
  expect(amountsOfLines(bill)).toEqual([1290, 75, -100])
})

it('bills each amount once, beside what it is for', () => {
  const extras = (...selectedProducts: object[]) =>
    item('tapas', 10, { groups: [{ groupId: 'extra', selectedProducts }] } as never)
  const pesto = { productId: 'pesto', quantity: 3 }
  // Choices with amount 0 are dropped from the rows. An amount that has moved to a line of its own
  // therefore shows up once, and one that was billed twice would add a row.
  const rows = billedLines(
    linesOf([extras(pesto), extras(pesto, { productId: 'bread', quantity: 2 }), basket[2]!]) as never,
  ).flatMap(({ name, amount, choices }) => [
    [name, amount],
    ...choices.filter((choice) => choice.amount).map((choice) => [choice.text, choice.amount]),
  ])
  expect(rows).toEqual([
    ['Tapas', 1290],
    ['Extra - Pesto', 75],
    ['Tapas', 1290],
    ['3 x Pesto', 75],
    ['2 x Bread', 20],
    ['Cake', 300],
    ['Candles: Ten', 20],
  ])
})
