/*
 * Works out discounts and totals by hand and compares them with the pricing code, from a single
 * discounted line up to whole baskets. The basket tests build a catalog, select products from it
 * and send both through the totals functions, mostly with generation 1. Further tests cover ready
 * order lines, which need no catalog, and the counting of units and ids. Amounts are compared
 * exactly, so a change in when or where rounding happens shows up here.
 */
import { describe, expect, it } from 'vitest'
import {
  deepFreeze,
  globalRule,
  group,
  makeCatalog,
  part,
  permutations,
  product,
  select,
} from '../../../../tests/catalogFixture'
import { DiscountCalculator } from '@/domains2/orders/catalog/productDiscount'
import { getProductIdsFromProductSelections } from '@/domains2/orders/selection/contents'
import {
  getTotalGlobalDiscount,
  getTotalPrice,
  getTotalPriceCents,
  getTotalPriceWithoutDiscount,
  getTotalQuantity,
} from './totals'
import { getTotalProductSelectionsQuantity } from '@/domains2/orders/selection/quantity'
import { OrderLine } from './otherBrandsG1/OrderLine'
import type {
  OrderLineMappingOptions,
  PriceRule,
  ProductDiscount,
  ProductNode,
} from '@/domains2/orders/types'

describe('discount of one line', () => {
  const fixed = (discountValue: number): ProductDiscount => ({
    discountType: 'simpleDiscountFixedAmount',
    discountValue,
  })
  const percent = (discountValue: number): ProductDiscount => ({
    discountType: 'percentDiscount',
    discountValue,
  })

  // A fixed discount above the price is dropped for a normal product but kept for a menu, where 25
  // − 30 = −5 is allowed. A percentage above 100 stops at 0, and a discount that isn't a number
  // changes nothing. Without a price there is nothing to reduce.
  it.each([
    [
      { price: 25, quantity: 1, discount: fixed(30) },
      { price: 25, totalPrice: 25, quantity: 1 },
    ],
    // The price of a menu's part may be negative: it reduces what the other parts cost.
    [
      { price: 25, quantity: 2, discount: fixed(30), isMenu: true },
      { price: -5, totalPrice: -10, totalPriceBefore: 50 },
    ],
    [
      { price: 25, quantity: 1, discount: percent(150) },
      { price: 0, priceBefore: 25, totalPrice: 0 },
    ],
    // 2 × 7 + 3 × 10
    [
      { price: 10, quantity: 5, discountQuantity: 2, discount: fixed(3) },
      { price: 7, totalPrice: 44, totalPriceBefore: 50 },
    ],
    [
      { price: 10, discount: fixed(NaN) },
      { price: 10, totalPrice: 10 },
    ],
    [{ quantity: 2, discount: fixed(3) }, { quantity: 2 }],
  ])('%o', (input, expected) => {
    // Only the listed fields are compared, so a result may carry more than the case names.
    expect(DiscountCalculator.compute(input)).toMatchObject(expected)
  })

  // Bulk discounts are refused for a single line, yet they work in the baskets below.
  it('refuses types without a rule for lines', () => {
    const discount = { discountType: 'bulkDiscount' as const }
    expect(() => DiscountCalculator.compute({ price: 1, discount })).toThrow('NotImplementedYet')
  })
})

describe('baskets of generation 1, worked out by hand', () => {
  // The empty options come first, so a discount that brings its own options replaces them.
  const discounted = (price: number, discount: ProductDiscount, fields: Partial<ProductNode> = {}) =>
    product('a', price, { discount: { options: {}, ...discount }, ...fields })
  // With this option the two-for-one cases below spread one product over several items, and every
  // second item is free: three items of 10 cost 20. Three units in one item, without the option,
  // cost 15.
  const several = { options: { canHaveMultipleProductSelections: true } }
  // The menu has no price of its own and costs its default parts, 80 + 10 = 90. The parts must be
  // in the catalog too, so they are returned along with it.
  const menu = (discount: ProductDiscount) => [
    part('cheese', 10),
    part('steak', 80),
    product('menu', undefined, {
      discount: { options: {}, ...discount },
      options: { noMainProduct: true },
      groups: [
        group('main', ['steak'], { defaultSelected: 'steak' }),
        group('extras', ['cheese'], { defaultSelected: 'cheese' }),
      ],
    }),
  ]
  // Each entry of the items becomes a selection of its own, so two entries of one 'a' are not the
  // same basket as one entry of two.
  interface Basket {
    products: ProductNode[]
    items: [id: string, quantity: number][]
    options?: OrderLineMappingOptions
    priceRules?: PriceRule[]
  }
  // Catalog and selections are frozen first, so that pricing can't pass these tests by changing
  // its input. The settings are spread last and may replace the options of the basket.
  const total = ({ products, items, options = {}, priceRules }: Basket, settings = {}) => {
    const catalog = deepFreeze(makeCatalog(products, { priceRules }))
    const selections = deepFreeze(items.map(([id, quantity]) => select(catalog, id, quantity)))
    return getTotalPrice(selections, catalog, { options, ...settings })
  }

  // Results may have more than two decimals, such as 33.345, because getTotalPrice doesn't round
  // its sum to cents. In the last case the percentage leaves out the delivery: 45 − 6.75 + 20 =
  // 58.25, whereas 15 % of 65 would give 55.25.
  it.each<[string, Basket, number]>([
    // 3 × 12.35 = 37.05, − 3 × 2
    [
      'fixed amount',
      {
        products: [discounted(12.35, { discountType: 'simpleDiscountFixedAmount', discountValue: 2 })],
        items: [['a', 3]],
      },
      31.05,
    ],
    // 10 − 15 is below zero: 10 stays
    [
      'fixed amount above the price',
      {
        products: [discounted(10, { discountType: 'simpleDiscountFixedAmount', discountValue: 15 })],
        items: [['a', 1]],
      },
      10,
    ],
    // 90 % of 37.05 = 33.345
    [
      'percent',
      {
        products: [discounted(12.35, { discountType: 'percentDiscount', discountValue: 10 })],
        items: [['a', 3]],
      },
      33.345,
    ],
    // (80 + 10) × 0.5
    [
      'percent on a menu',
      { products: menu({ discountType: 'percentDiscount', discountValue: 50 }), items: [['menu', 1]] },
      45,
    ],
    // Half of the 3 × 10
    [
      'two for one in one item',
      { products: [discounted(10, { discountType: 'twoForOne' })], items: [['a', 3]] },
      15,
    ],
    // The second item is free, the first and third are not
    [
      'two for one over items',
      {
        products: [discounted(10, { discountType: 'twoForOne' }, several)],
        items: [
          ['a', 1],
          ['a', 1],
          ['a', 1],
        ],
      },
      20,
    ],
    // The second and the fourth are free
    [
      'two for one, twice',
      {
        products: [discounted(10, { discountType: 'twoForOne' }, several)],
        items: Array.from({ length: 4 }, () => ['a', 1]),
      },
      20,
    ],
    // From 3 on, 8 each: 4 × 8
    [
      'bulk',
      {
        products: [
          discounted(10, {
            discountType: 'bulkDiscount',
            options: { minQuantityToApply: '3', newUnitPrice: '8' },
          }),
        ],
        items: [['a', 4]],
      },
      32,
    ],
    [
      'bulk below its minimum',
      {
        products: [
          discounted(10, {
            discountType: 'bulkDiscount',
            options: { minQuantityToApply: 3, newUnitPrice: 8 },
          }),
        ],
        items: [['a', 2]],
      },
      20,
    ],
    // 10 % of 2 × 45 = 9
    [
      'an order discount',
      {
        products: [product('a', 45)],
        items: [['a', 2]],
        priceRules: [{ ...globalRule('all', { discountPct: 0.1 }), productSpecific: false }],
      },
      81,
    ],
    // 15 % of 45 = 6.75; the drive-in costs 20
    [
      'employees at the drive-in',
      {
        products: [product('a', 45)],
        items: [['a', 1]],
        options: {
          promoCode: 'X',
          employeeDiscount: { active: true, percent: 15 },
          deliveryChoice: 2,
          driveInDelivery: { price: 20 },
        },
      },
      58.25,
    ],
  ])('%s', (_, basket, expected) => {
    expect(total(basket)).toBe(expected)
  })

  // The second cheese tells the two readings apart: 20 % of the full 100 would give 80 instead of
  // 82.
  it('takes a percentage of the base price only, when the rule says so', () => {
    // The catalog's base price is 80 + 10 by default; with 20 % of it: 90 − 18
    const discount = {
      discountType: 'percentDiscount' as const,
      discountValue: 20,
      options: { discountBasePriceOnly: true },
    }
    const catalog = makeCatalog(menu(discount))
    const item = select(catalog, 'menu', 1, { extras: ['cheese', 'cheese'] })
    // 80 + 2 × 10 = 100, − 18: the second cheese keeps its price
    expect(getTotalPrice([item], catalog)).toBe(82)
  })

  it('needs the voucher that a discount asks for', () => {
    const discount = { discountType: 'percentDiscount' as const, discountValue: 50, voucherPattern: ['KODE'] }
    const basket: Basket = { products: [discounted(10, discount)], items: [['a', 1]] }
    // No voucher is given here, so the discount of 50 % is left out and the full price stays.
    expect(total(basket)).toBe(10)
    expect(total({ ...basket, options: { vouchers: ['KODE'] } })).toBe(5)
  })

  // The mark on the product isn't enough. The selection itself must say that the game added it,
  // otherwise the prize costs its full 10.
  it('gives a gift discount only to a prize that the game added', () => {
    const discount = {
      discountType: 'percentDiscount' as const,
      discountValue: 100,
      options: { giftDiscount: true },
    }
    const catalog = makeCatalog([discounted(10, discount, { options: { isPrize: { fromGame: true } } })])
    const item = select(catalog, 'a')
    expect(getTotalPrice([item], catalog)).toBe(10)
    // The flag goes on a copy, so both totals start from the same selection.
    expect(getTotalPrice([{ ...item, addedByGame: true }], catalog)).toBe(0)
  })

  // In some orders other items stand between the two 'a', and one of them must still be free. The
  // sum is 10 + 29.997 + 85 = 124.997 each time.
  it('costs the same in every order of adding', () => {
    const products = [
      discounted(10, { discountType: 'twoForOne' }, several),
      product('b', 33.33, { discount: { discountType: 'percentDiscount', discountValue: 10, options: {} } }),
      ...menu({ discountType: 'simpleDiscountFixedAmount', discountValue: 5 }),
    ]
    // 10 + 0, 33.33 − 3.333, 90 − 5
    for (const items of permutations<[string, number]>([
      ['a', 1],
      ['a', 1],
      ['b', 1],
      ['menu', 1],
    ])) {
      // An exact comparison also catches floating-point noise that depends on the order of adding.
      expect(total({ products, items })).toBe(124.997)
    }
  })

  it('rounds each amount to cents before it sums, and the order at the end', () => {
    const basket: Basket = {
      products: [product('a', 0.333)],
      items: [
        ['a', 1],
        ['a', 1],
        ['a', 1],
      ],
    }
    // Each 0.333 becomes 0.33 first, which gives 3 × 0.33 = 0.99. Rounding only the sum of 0.999
    // would give 1.
    expect(total(basket)).toBe(0.99)
    const catalog = makeCatalog([discounted(0.25, { discountType: 'percentDiscount', discountValue: 50 })])
    // Half of 0.25 is 0.125, or 12.5 cents, which rounds up to 13.
    expect(getTotalPriceCents([select(catalog, 'a')], catalog)).toBe(13)
    // The saving of 0.125 is rounded by itself and also goes up, so it can't be worked out from
    // the rounded price.
    expect(getTotalGlobalDiscount([select(catalog, 'a')], catalog)).toBe(0.13)
  })

  it('counts deposits only when asked, and lists prices by line', () => {
    const basket: Basket = { products: [product('a', 50, { heatable: true })], items: [['a', 2]] }
    expect(total(basket)).toBe(100)
    // The deposits add 200 for two units, 100 each.
    expect(total(basket, { includeReturnableItems: true })).toBe(300)
    // The deposits get an entry of their own after the product instead of raising its price.
    expect(total(basket, { includeReturnableItems: true, perLine: true })).toEqual([100, 200])
  })

  // Both errors come even for an empty basket, since catalog and generation are needed before any
  // item is looked at.
  it('needs a catalog and a generation that exists', () => {
    expect(() => getTotalPrice([], null)).toThrow('ProductCatalogInvalid')
    expect(() => getTotalPrice([], makeCatalog([]), { generation: 3 })).toThrow('phased out')
  })
})

it('lowers a total by discount lines, which show no price of their own', () => {
  const lines = [
    new OrderLine({ type: 'Product', name: 'a', price: 100, quantity: 1, unitType: 'stk.' }),
    new OrderLine({ type: 'Discount', name: 'Total Rabat', price: -25, quantity: 1 }),
  ]
  // Ready lines skip the mapping, so null is fine as the catalog.
  expect(getTotalPrice(lines, null, { isOrderLines: true })).toBe(75)
  // The discount line shows 0 in the list, so the entries add up to 100 and not to the total of
  // 75.
  expect(getTotalPrice(lines, null, { isOrderLines: true, perLine: true })).toEqual([100, 0])
  expect(getTotalPriceWithoutDiscount(lines)).toBe(100)
})

it('counts units and collects product ids, also inside groups', () => {
  const chosen = [
    { productId: 'b', quantity: 1, groups: [{ groupId: 'h', selectedProducts: ['d'] }] },
    { productId: 'c', quantity: 2 },
  ]
  const selections = [{ productId: 'a', quantity: 1, groups: [{ groupId: 'g', selectedProducts: chosen }] }]
  expect(getTotalProductSelectionsQuantity(selections)).toBe(4)
  expect(getProductIdsFromProductSelections(selections)).toEqual(['a'])
  // Ids come depth first: 'd' is inside 'b' and therefore stands before 'c'.
  expect(getProductIdsFromProductSelections(selections, true)).toEqual(['a', 'b', 'd', 'c'])
  expect(
    getTotalQuantity([{ quantity: 2, subLines: [{ type: 'Config', quantity: 9 }, { quantity: 3 }] }]),
  ).toBe(5)
  // A missing list counts as an empty one.
  expect(getTotalQuantity(undefined)).toBe(0)
})
