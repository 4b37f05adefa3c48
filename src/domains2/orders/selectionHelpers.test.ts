/*
 * Runs the selection helpers on small catalogs made by the shared fixture and compares plain
 * results such as ids, prices and list keys. The cases build their own catalogs, so a group that
 * one case splits in place can't affect another. `split` and `sizes` build the two larger ones: a
 * group with upsell products, and a menu whose drink depends on its size.
 */
import { describe, expect, it } from 'vitest'
import { TimeBox } from '@/domains2/libraries/timeBox'
import { group, makeCatalog, part, product, select } from '../../../tests/catalogFixture'
import {
  NO_THANKS_PRODUCT,
  collectProductIds,
  differentiateUpsellGroups,
  findKeyInListMap,
  getProductBasePrices,
  getProductPriceMap,
  getSelectionsPickableOnDate,
  productGroupAppearanceHelper,
} from './selectionHelpers'
import type { GroupNode, ProductDiscount, ProductNode } from './types'

it('keeps what can still be picked up, with all that was chosen in it', () => {
  // `gone` is inactive and spoils the menu it was chosen in; `slow` needs a lead time of 9, but
  // the pickup date is two days ahead.
  const catalog = makeCatalog([
    part('fries', 10),
    part('gone', 10, { isActive: false }),
    product('menu', 50, { groups: [group('g', ['fries', 'gone'])] }),
    product('slow', 50, { options: { leadTime: 9 } }),
  ])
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
  // The menu with nothing chosen stays, because an empty list of choices passes. The unknown id is
  // dropped without an error reaching the caller.
  expect(kept).toEqual([items[0], items[2]])
})

it('collects product ids from anywhere, each once', () => {
  // The bare string `'c'` and the key `productIds` must not count: an id is a string under the key
  // `productId`.
  const value = {
    productId: 'a',
    groups: [{ selectedProducts: [{ productId: 'b' }, { productId: 'a' }, 'c'] }],
    productIds: 7,
  }
  expect(collectProductIds([value, null])).toEqual(['a', 'b'])
})

describe('upsell products of a group', () => {
  const entry = (id_ref: string, upsellProduct = false) => ({ id_ref, additionalDetails: { upsellProduct } })
  const split = (fields: Partial<GroupNode>, hasNewAddonsDesign = false) => {
    // `hidden` is marked as upsell but fails the pickup check below, so it belongs in neither
    // list.
    const products = [entry('big', true), entry('small'), entry('hidden', true)]
    const catalog = makeCatalog([
      ...['big', 'small', 'hidden'].map((id) => part(id, 1)),
      product('a', 1, { groups: [{ id: 'g', products, ...fields }] }),
    ])
    const canBePickedUp = ({ id }: { id: string }) => id !== 'hidden'
    differentiateUpsellGroups(catalog.getProduct('a'), { catalog, canBePickedUp, hasNewAddonsDesign })
    // The split returns nothing and writes `differentiatedGroup` onto the group, so the product is
    // read again. Undefined means that the group was left alone.
    const lists = catalog.getProduct('a').groups?.[0]?.differentiatedGroup?.products
    return lists && [lists.upsell.map(({ id }) => id), lists.default.map(({ id }) => id)]
  }

  it('stand apart, and can be declined', () => {
    expect(split({})).toEqual([['big', NO_THANKS_PRODUCT.id], ['small']])
    expect(split({}, true)).toEqual([['big'], ['small']])
    expect(split({ options: { groupType: 'addons' } })).toBeUndefined()
  })
})

describe('prices of tiles', () => {
  const fixed = (discountValue: number, options = {}): ProductDiscount => ({
    discountType: 'simpleDiscountFixedAmount',
    discountValue,
    options,
  })

  it.each<[ProductDiscount | undefined, number]>([
    [fixed(60), 50],
    [fixed(20), 30],
    [fixed(20, { discountScope: 'group' }), 50],
    [{ discountType: 'percentDiscount', discountValue: 10 }, 45],
    [undefined, 50],
  ])('with the discount %o', (discount, discountPrice) => {
    // The first row is the edge: 60 off a price of 50 leaves 50, while 20 off gives 30. No
    // selection is needed, because the product has a price of its own.
    const catalog = makeCatalog([product('a', 50, { discount })])
    expect(getProductPriceMap([catalog.getProduct('a')], [], catalog)).toEqual({
      a: { basePrice: 50, discountPrice },
    })
  })

  // The menu has no price of its own: burger 45, plus drink0 for 20 with size 0 or drink1 for 30
  // with size 1.
  const sizes = (fields: Partial<ProductNode> = {}) => {
    const forSize = (optionIndex: number) => ({
      defaultSelected: `drink${optionIndex}`,
      showIfConfigurationOptionSelected: { configurationId: 'size', optionIndex },
    })
    return makeCatalog([
      part('burger', 45),
      part('drink0', 20),
      part('drink1', 30),
      product('menu', undefined, {
        configurations: [
          {
            id: 'size',
            name: 'Menu Size',
            options: { defaultSelected: 0, options: [{ name: 'Lille' }, { name: 'Stor' }] },
          },
        ],
        groups: [
          group('main', ['burger'], { defaultSelected: 'burger' }, { appearance: 'single' }),
          group('0', ['drink0'], forSize(0)),
          group('1', ['drink1'], forSize(1)),
        ],
        ...fields,
      }),
    ])
  }

  it('of a menu come from its default choices, or from a selection', () => {
    const catalog = sizes({ discount: fixed(5) })
    const menu = catalog.getProduct('menu')
    // 45 + 20 = 65 by default and 45 + 30 = 75 for option 1; the fixed discount of 5 then comes
    // off the sum.
    expect(getProductBasePrices(menu, catalog)).toEqual({ basePrice: 65, discountPrice: 60 })
    expect(getProductBasePrices(menu, catalog, 1)).toEqual({ basePrice: 75, discountPrice: 70 })
    expect(getProductPriceMap([menu], [select(catalog, 'menu')], catalog)).toEqual({
      menu: { basePrice: 65, discountPrice: 65 },
    })
    expect(() => getProductPriceMap([menu], [], catalog)).toThrow('menu')
  })

  it('looks into the main product of a menu', () => {
    const [main, drinks] = sizes().getProduct('menu').groups ?? []
    const { getSubProduct, hasSubProductGroups } = productGroupAppearanceHelper
    // The 0 is a count of the burger's groups, not a flag. The drinks group isn't `single`, so it
    // gives null here and an error below.
    expect([getSubProduct(main!)?.id, getSubProduct(drinks!), hasSubProductGroups(main!)]).toEqual([
      'burger',
      null,
      0,
    ])
    expect(() => hasSubProductGroups(drinks!)).toThrow()
  })
})

it('finds the list that holds a value', () => {
  const lists = { a: [2, 3], b: [5] }
  expect([findKeyInListMap(5, lists), findKeyInListMap(9, lists)]).toEqual(['b', null])
})
