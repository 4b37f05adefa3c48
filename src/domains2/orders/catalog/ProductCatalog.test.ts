/*
 * Builds small catalogs from fixture data and checks what callers can rely on: which products a
 * lookup finds, how groups share and price products, how pages are ordered and matched, and when a
 * stored object is given again. The first block shares one catalog, which works because its
 * lookups change nothing; the other catalog cases make their own. The object store behind the
 * catalogs belongs to the module, so a key used in one case stays known to later ones.
 */
import { describe, expect, it, vi } from 'vitest'
import { makeCatalog, group, part, product } from '../../../../tests/catalogFixture'
import { CatalogObjectCache } from './cache'
import { ProductCatalog } from './ProductCatalog'
import type { CategoryNode } from '@/domains2/orders/types'

const page = (extId: number, fields: Partial<CategoryNode> = {}): CategoryNode => ({
  extId,
  name: `${extId}`,
  ...fields,
})

describe('products', () => {
  const catalog = makeCatalog(
    [
      product('a', 45, { name: 'Rød Pølse', departmentId: 2 }),
      product('b', 20, { isActive: false, departmentId: 2 }),
      product('menu', undefined, { groups: [group('sides', ['fries'])] }),
      part('fries', 15),
    ],
    { departments: [{ id: 2 }] },
  )

  it('finds active products by id, selection, name and address name', () => {
    expect(catalog.getProduct('a').price).toBe(45)
    expect(catalog.getProduct({ productId: 'a' })).toBe(catalog.getProduct('a'))
    expect(catalog.getProductBySeoNameOrName('roed-poelse').id).toBe('a')
    expect(catalog.getProductBySeoNameOrName('rød pølse').id).toBe('a')
    // Parts of menus are built first, so fries leads although it stands last in the input; b is
    // inactive and stays out.
    expect(catalog.getAllProducts().map(({ id }) => id)).toEqual(['fries', 'a', 'menu'])
  })

  it('shows inactive products only when asked, but counts them in their department', () => {
    expect(() => catalog.getProduct('b')).toThrow('ProductIsUndefinedError')
    expect(catalog.getProduct('b', true).id).toBe('b')
    // The ids come from the input products, before inactive ones are set aside, so b is listed
    // although getProduct refuses it.
    expect(catalog.getDepartment(2)?.productIds).toEqual(['a', 'b'])
  })

  it('never takes an inherited member for a product', () => {
    // On an ordinary object this key would find a built-in function, so the maps must not inherit
    // anything.
    expect(() => catalog.getProduct('constructor')).toThrow('ProductIsUndefinedError')
  })

  it('is read-only', () => {
    expect(() => catalog.updateCategory({})).toThrow('read only')
  })
})

describe('groups', () => {
  it('gives the group its products, at the price that it names last', () => {
    const withPrice = (id: string, productPriceInGroup: string) =>
      group(id, [], {}, { products: [{ id_ref: 'fries', productPriceInGroup }] })
    const catalog = makeCatalog([
      part('fries', 15),
      product('one', 50, { groups: [withPrice('first', '12.5')] }),
      product('two', 50, { groups: [withPrice('second', '12,9'), withPrice('third', 'gratis')] }),
    ])
    const fries = catalog.getProduct('fries')
    // The group holds the catalog's own object, not a copy, which is why a price named in a group
    // shows on the product itself.
    expect(catalog.getProduct('one').groups?.[0]?.products[0]).toBe(fries)
    // The base price 15 gives way to 12.5, then to 12 from '12,9'; 'gratis' is no number and
    // changes nothing. The first group's details keep their own 12.5.
    expect(fries.price).toBe(12)
    expect(fries.productGroupDetails?.first?.productPriceInGroup).toBe(12.5)
  })

  it('completes a reference whose product comes later', () => {
    const catalog = makeCatalog([
      product('menu', undefined, { groups: [group('main', ['burger', 'nowhere'])] }),
      product('burger', 60, { groups: [group('extras', ['cheese'])] }),
      product('cheese', 5),
    ])
    const [burger, missing] = catalog.getProduct('menu').groups?.[0]?.products ?? []
    expect(burger).toMatchObject({ id: 'burger', price: 60 })
    expect(burger?.groups?.[0]?.products[0]?.price).toBe(5)
    // No product has the id nowhere, so its place in the group is held by an entry without an id.
    expect(missing?.id).toBeUndefined()
    expect(catalog.mapper.getCorrespondingRootProduct('cheese')).toBe('burger')
  })

  it('discounts prices, unless the discount needs a voucher', () => {
    const discount = { discountType: 'percentDiscount' as const, discountValue: 10 }
    const catalog = makeCatalog([
      part('plain', 50, { discount }),
      part('coded', 50, { discount: { ...discount, voucherPattern: ['X'] } }),
    ])
    // 10 percent off 50 gives 45; with a voucher pattern the price stays 50.
    expect(catalog.getProduct('plain').getPrice()).toBe(45)
    expect(catalog.getProduct('plain').getPriceInGroup({ applyDiscount: false })).toBe(50)
    expect(catalog.getProduct('coded').getPriceInGroup()).toBe(50)
  })
})

describe('pages', () => {
  it('come in ascending order without the disabled ones, and refuse a double', () => {
    const catalog = makeCatalog([], {
      categories: [page(70), page(5), page(12), page(1, { disabled: true })],
    })
    expect(catalog.getCategories().map(({ extId }) => extId)).toEqual([5, 12, 70])
    expect(() => makeCatalog([], { categories: [page(5), page(5)] })).toThrow('CategoryIsDuplicatedError')
  })

  // Page 2 names the shop north and wins there, even for mobileApp, a channel it does not list.
  // Elsewhere page 1 is expected, also when no place is given, and not page 3, which names no
  // channel.
  it.each([
    [{ shopId: 'north', channel: 'kiosk' }, 2],
    [{ shopId: 'south', channel: 'kiosk' }, 1],
    [{ shopId: 'north', channel: 'mobileApp' }, 2],
    [{}, 1],
  ])('finds the home page for %o', (place, extId) => {
    const home = { isHomeCategory: true, isSpecificForChannels: ['kiosk'] }
    const catalog = makeCatalog([], {
      categories: [
        page(1, home),
        page(2, { ...home, isSpecificForShops: ['north'] }),
        page(3, { isHomeCategory: true }),
      ],
    })
    expect(catalog.getHomePageCategory(place)?.extId).toBe(extId)
  })

  it('know their products, in tiles and in lists', () => {
    const catalog = makeCatalog([product('a', 1)], {
      categories: [
        page(1, {
          objType: 'DropdownMenu',
          elements: [{ objType: 'GridBlockElement', items: [{ id_ref: 'a' }] }],
        }),
        page(2, {
          objType: 'Category',
          elements: [{ objType: 'ProductCatalogList', props: { products: ['a'] } }],
        }),
        page(3, {
          objType: 'Category',
          elements: [{ objType: 'GridBlockElement', items: [{ id_ref: 'a' }] }],
        }),
      ],
    })
    // Page 1 holds the product too, but its objType is not one that is searched. The single lookup
    // reads tiles and so passes over page 2, whose product stands in a list.
    expect(catalog.getCategoryFromProduct({ id: 'a' })?.extId).toBe(3)
    expect(catalog.getAllCategoriesOfProduct('a').map(({ extId }) => extId)).toEqual([2, 3])
  })
})

describe('object cache', () => {
  it('gives the stored catalog for a known key, whatever the new data', () => {
    const make = (id: string, productCatalogCacheKey?: string) =>
      makeCatalog([product(id, 1)], { productCatalogCacheKey })
    make('a', 'key')
    const again = make('b', 'key')
    expect(again).toBeInstanceOf(ProductCatalog)
    expect(again.isInstancedFromCache()).toBe(true)
    expect(again.products.map(({ id }) => id)).toEqual(['a'])
    expect(make('b').products.map(({ id }) => id)).toEqual(['b'])
  })

  it('drops what has not been used for longest, and everything after an hour', () => {
    vi.useFakeTimers()
    const cache = new CatalogObjectCache<number>()
    for (let index = 0; index < 150; index += 1) cache.set(`${index}`, index)
    // Reading 0 makes it the entry used last, so the 151st entry pushes out 1 instead.
    cache.get('0')
    cache.set('new', 150)
    expect([cache.get('0'), cache.get('1'), cache.get('new')]).toEqual([0, undefined, 150])
    // Exactly one hour counts as expired: an entry is given only while its end lies later than
    // now.
    vi.advanceTimersByTime(3_600_000)
    expect(cache.get('new')).toBeUndefined()
    vi.useRealTimers()
  })
})
