/*
 * Checks the walks over order line trees and the totals that come from them. The first two suites
 * build their trees by hand, so they need no catalog and pin down order and arithmetic alone. The
 * last suite starts from a catalog and selections, lets the generation 4 mapping build the lines,
 * and checks the discount line, the accumulated prices and the final total.
 */
import { describe, expect, it } from 'vitest'
import { globalRule, group, makeCatalog, part, product, select } from '../../../../tests/catalogFixture'
import { getTotalPrice } from './totals'
import {
  getOrderLinesTotal,
  reduceOrderLinesBottomUp,
  reduceOrderLinesTopDown,
  retypeNpsLinesAsMeta,
} from './tree'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import type { OrderLineG5 } from '@/domains2/orders/types'

const line = (name: string, fields: Partial<OrderLineG5> = {}): OrderLineG5 => ({
  name,
  type: 'Product',
  subLines: [],
  generation: 5,
  ...fields,
})

describe('walks', () => {
  const tree = [line('A', { subLines: [line('a1'), line('a2')] }), line('B')]
  const names = (list: string, { name }: OrderLineG5) => `${list}${name} `

  it('visit sub-lines before or after their line', () => {
    expect(reduceOrderLinesBottomUp(tree, names, '')).toBe('B a1 a2 A ')
    // The tree is first flattened to A a1 a2 B and then read from its end, so a2 comes before a1
    // here, while the bottom-up walk keeps the sub-lines in order.
    expect(reduceOrderLinesTopDown(tree, names, '')).toBe('B a2 a1 A ')
  })

  it('rename survey lines at the top only', () => {
    // The inner line is of type Nps too and has to keep it, because just the outer array is
    // mapped.
    const survey = line('NPS', { type: 'Nps', subLines: [line('inner', { type: 'Nps' })] })
    expect(retypeNpsLinesAsMeta([survey])).toEqual([{ ...survey, type: 'Meta' }])
  })
})

describe('totals', () => {
  // The extra fields come last, so a case can replace the computed totalPrice: 27 instead of 7 * 3
  // = 21.
  const priced = (price: number, quantity = 1, fields = {}) =>
    line('p', { price, quantity, totalPrice: price * quantity, ...fields })
  const groupOf = (...subLines: OrderLineG5[]) => line('g', { type: 'Aggregation', subLines })

  // Add-ons count per unit: (50 + 5) * 2 = 110. In the case of 25, the menu's -5 is replaced by 0,
  // the discount makes the sum -1, and the price before discounts is charged instead. In the first
  // case of 0, 0.7 + 0.1 - 0.8 gives a tiny negative number in binary; unless it is rounded before
  // the comparison with 0, the order would cost 0.1.
  it.each<[string, OrderLineG5[], number]>([
    ['add-ons for each unit', [priced(50, 2, { subLines: [groupOf(priced(5))] })], 110],
    ['units that are only partly discounted', [priced(7, 3, { discountQuantity: 1, totalPrice: 27 })], 27],
    [
      'order discounts and delivery',
      [
        priced(200),
        line('Total Rabat', { type: 'Discount', totalPrice: -10 }),
        line('Gratis måltid', { type: 'FreeMeal', totalPrice: -100 }),
        line('Delivery', { type: 'Delivery', totalPrice: 29 }),
      ],
      119,
    ],
    [
      'prices before discounts instead of less than nothing',
      [
        line('menu', { subLines: [priced(-5, 1, { totalPriceBeforeAccum: 25 })] }),
        line('x', { type: 'Discount', totalPrice: -1 }),
      ],
      25,
    ],
    ['no binary noise', [priced(0.1), priced(0.2)], 0.3],
    [
      'nothing for an order that its discount pays for',
      [
        priced(0.7, 1, { totalPriceBeforeAccum: 0.7, subLines: [groupOf(priced(0))] }),
        line('menu', { totalPriceBeforeAccum: 0.1, subLines: [groupOf(priced(0.1))] }),
        line('Total Rabat', { type: 'Discount', totalPrice: -0.8 }),
      ],
      0,
    ],
    [
      'nothing for a menu that its voucher pays for',
      [
        line('menu', {
          totalPriceBeforeAccum: 0.8,
          subLines: [groupOf(priced(0.7)), groupOf(priced(0.1)), groupOf(priced(-0.8))],
        }),
      ],
      0,
    ],
  ])('count %s', (_, lines, expected) => {
    // toBe compares exactly, so 0.1 + 0.2 must come out as 0.3, and -0 would not pass for 0.
    expect(getOrderLinesTotal(lines)).toBe(expected)
  })
})

describe('generation 4', () => {
  const products = [
    product('a', 125),
    part('fries', 5),
    part('dip', 3),
    product('b', 40, { groups: [group('g', ['fries', 'dip'], { freeQuantity: 1 })] }),
  ]
  const catalog = makeCatalog(products, {
    priceRules: [globalRule('ZuzovovOrodBasic', { discountMax: 100, discountPct: 0.1 })],
  })
  // Two at 125 make 250, which is above both caps used below, 100 and 200.
  const basket = [select(catalog, 'a', 2)]
  const discountLine = (...tags: string[]) =>
    ProductSelection.mapToOrderLinesGen(4)(catalog, basket, false, {}, tags).find(
      ({ name }) => name === 'Total Rabat',
    )

  it('takes the membership discount from the capped base', () => {
    // of 250 only 100 count: 10
    expect(discountLine('(Membership, Basic)')).toMatchObject({
      totalPrice: -10,
      tags: ['ZuzovovOrodBasic', 'DiscountCapped'],
    })
    // min(250, 200) = 200: 100 for the first meal, 10 % of the other 100
    expect(discountLine('(Membership, Basic)', '(FirstMeal, true)')).toMatchObject({
      totalPrice: -110,
      tags: ['ZuzovovOrodBasic', 'DiscountCapped', 'FreeMeal'],
    })
    expect(discountLine()).toBeUndefined()
    expect(getTotalPrice(basket, catalog, { generation: 4, orderTags: ['(Membership, Basic)'] })).toBe(240)
  })

  it('makes the dearest additions free', () => {
    // 40, and the dip at 3; the fries at 5 are free
    const chosen = [
      { productId: 'dip', quantity: 1 },
      { productId: 'fries', quantity: 1 },
    ]
    // The dip is chosen first, so freeing the first choice instead of the dearest would give 45,
    // not 43.
    const [first] = ProductSelection.mapToOrderLinesGen(4)(catalog, [select(catalog, 'b', 1, { g: chosen })])
    expect(first).toMatchObject({ totalPriceAccum: 43, totalPriceBeforeAccum: 48 })
  })
})
