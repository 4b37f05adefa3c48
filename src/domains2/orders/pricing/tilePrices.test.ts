/*
 * Checks the prices shown on tiles, for products with a price of their own and for a menu that
 * costs what its parts cost. The catalogs are built from small fixtures, so the expected numbers
 * follow from the prices given here. The last test looks up the main product of a menu's group.
 */
import { describe, expect, it } from 'vitest'
import { group, makeCatalog, part, product, select } from '../../../../tests/catalogFixture'
import { productGroupAppearanceHelper } from '@/domains2/orders/catalog/choices'
import { getProductBasePrices, getProductPriceMap } from './tilePrices'
import type { ProductDiscount, ProductNode } from '@/domains2/orders/types'

describe('prices of tiles', () => {
  const fixed = (discountValue: number, options = {}): ProductDiscount => ({
    discountType: 'simpleDiscountFixedAmount',
    discountValue,
    options,
  })

  // A fixed 60 on a price of 50 would go below zero, so the whole discount is dropped. One with
  // the scope 'group' doesn't lower the price of a single tile either.
  it.each<[ProductDiscount | undefined, number]>([
    [fixed(60), 50],
    [fixed(20), 30],
    [fixed(20, { discountScope: 'group' }), 50],
    [{ discountType: 'percentDiscount', discountValue: 10 }, 45],
    [undefined, 50],
  ])('with the discount %o', (discount, discountPrice) => {
    const catalog = makeCatalog([product('a', 50, { discount })])
    expect(getProductPriceMap([catalog.getProduct('a')], [], catalog)).toEqual({
      a: { basePrice: 50, discountPrice },
    })
  })

  // The menu has no price: it costs burger 45 plus drink 20 or 30, because each drink group is
  // tied to one option of the size.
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
    expect(getProductBasePrices(menu, catalog)).toEqual({ basePrice: 65, discountPrice: 60 })
    // Option 1 swaps the drink: 45 + 30 = 75, and the fixed 5 gives 70.
    expect(getProductBasePrices(menu, catalog, 1)).toEqual({ basePrice: 75, discountPrice: 70 })
    expect(getProductPriceMap([menu], [select(catalog, 'menu')], catalog)).toEqual({
      menu: { basePrice: 65, discountPrice: 65 },
    })
    // Without a selection there is no line to take the menu's price from, and the error names the
    // product.
    expect(() => getProductPriceMap([menu], [], catalog)).toThrow('menu')
  })

  it('looks into the main product of a menu', () => {
    const [main, drinks] = sizes().getProduct('menu').groups ?? []
    const { getSubProduct, hasSubProductGroups } = productGroupAppearanceHelper
    expect([getSubProduct(main!)?.id, getSubProduct(drinks!), hasSubProductGroups(main!)]).toEqual([
      'burger',
      null,
      0,
    ])
    // The drinks group gave no sub-product above, so asking for the groups of that sub-product
    // throws.
    expect(() => hasSubProductGroups(drinks!)).toThrow()
  })
})
