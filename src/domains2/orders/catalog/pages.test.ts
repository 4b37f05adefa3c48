/*
 * Covers catalog pages from three sides: how server records become pages with product objects, how
 * the editor's operations change lists in place, and how product lists are laid out in rows.
 * Catalogs come from a shared fixture, while the edit tests use bare arrays and objects, since the
 * operations need no more than that.
 */
import { describe, expect, it } from 'vitest'
import { group, makeCatalog, part, product } from '../../../../tests/catalogFixture'
import { categoryElementOperations as operations } from './pages'
import { buildCategoryElementsFromProductLists } from './pageRows'

import type { CategoryNode } from '@/domains2/orders/types'

describe('pages', () => {
  it('hold the catalog products in their tiles', () => {
    const picture = { objType: 'InfoBlock' as const, imageLink: 'a.png' }
    const catalog = makeCatalog([product('a', 1)], {
      categories: [
        { extId: 1, id: 9, elements: [{ objType: 'GridBlockElement', items: [{ id_ref: 'a' }, picture] }] },
      ],
    })
    const category = catalog.getCategory('1')
    // The reference has become the product, price included, while the picture went through
    // unchanged.
    expect(category.elements[0]).toMatchObject({ items: [{ id: 'a', price: 1 }, picture] })
    expect(category.rawObject).not.toHaveProperty('id')
    // Elements that are built after the catalog must use the same product objects.
    const [element] = operations.mapElementsForKiosk(
      [{ objType: 'GridBlockElement', items: [{ id_ref: 'a' }] }],
      catalog,
    )
    expect((element as { items: unknown[] }).items[0]).toBe(catalog.getProduct('a'))
  })

  it('refuse unknown elements', () => {
    // The cast gets a type past the compiler that only bad data could contain.
    const elements = [{ objType: 'Carousel' }] as unknown as CategoryNode['elements']
    expect(() => makeCatalog([], { categories: [{ extId: 1, elements }] })).toThrow('Should never happen: ')
  })
})

describe('edits of a page', () => {
  // Positions are limited to the list: 99 becomes the last index, 3, and "-2" becomes 0, which
  // leaves the first entry where it was. A position counts in the list without the moved entry, so
  // "1" puts "a" between "b" and "c".
  it.each([
    [99, ['b', 'c', 'd', 'a']],
    ['-2', ['a', 'b', 'c', 'd']],
    ['1', ['b', 'a', 'c', 'd']],
  ])('moves an entry to position %s, within the list', (position, expected) => {
    const list = ['a', 'b', 'c', 'd']
    operations.moveCatalogItem(list, { itemIndex: 0, position })
    expect(list).toEqual(expected)
  })

  it('needs to know what to move', () => {
    // An index without a position is refused as well, not taken as a move to the front.
    expect(() => operations.moveCatalogItem([1], { itemIndex: 0 })).toThrow('Invalid Data')
    expect(() => operations.removeCatalogItem([1], {})).toThrow('Invalid Data')
  })

  it('puts a product into the shown page and a reference into its server form', () => {
    const shown = { objType: 'GridBlockElement', items: ['x'] as unknown[] }
    const raw = { objType: 'GridBlockElement', items: [{ id_ref: 'x' }] as unknown[] }
    // The flag asks for a second run on the server form. The first run inserts `productData`; the
    // second gets the data without the flag and inserts a reference.
    const data = {
      section: '0',
      id: 'a',
      productData: { id: 'a', name: 'A' },
      position: 0,
      isRawObjectAction: true,
    }
    const category = { elements: [shown], rawObject: { elements: [raw] } }
    operations.applyToSectionItems(category, operations.addCatalogProductItem, data)
    expect(shown.items).toEqual([{ id: 'a', name: 'A' }, 'x'])
    expect(raw.items).toEqual([{ id_ref: 'a' }, { id_ref: 'x' }])
  })

  it('adds and edits headers at their places', () => {
    const list: unknown[] = [{ objType: 'FaqMarkup' }]
    operations.addSectionHeader(list, { name: 'Ny', position: 0 })
    // The header added at 0 is renamed first and then moved behind the other element.
    operations.editSectionHeader(list, { section: 0, name: 'Nyere', position: 1 })
    // `toEqual` ignores keys that are undefined, so the description and link that the edit leaves
    // undefined don't matter here.
    expect(list).toEqual([{ objType: 'FaqMarkup' }, { objType: 'SectionHeaderElement', name: 'Nyere' }])
  })
})

describe('pages of a channel', () => {
  const category = (extId: number, menuPosition: string, isSpecificForShops?: string[]) => ({
    extId,
    menuPosition,
    isSpecificForShops,
    isActive: true,
    channels: ['kiosk'],
    elements: [],
  })

  it('starts with the lowest menu position that the shop may show', () => {
    // The third page has the lowest position but belongs to another shop. Of the others 9 comes
    // before 10, which a comparison as text would turn round.
    const categories = [category(1, '10'), category(2, '9'), category(3, '1', ['south'])] as never[]
    expect(operations.getFirstActiveCategoryId(categories, 'kiosk', 'north')).toBe('2')
    // No page is shown in this channel, and that is an error rather than an empty result.
    expect(() => operations.getFirstActiveCategoryId(categories, 'mobileApp', 'north')).toThrow()
  })

  it('knows kiosk pages made of product lists', () => {
    const lists = { channels: ['kiosk'], elements: [{ objType: 'ProductCatalogList', props: {} }] }
    // The channel that is asked for may be written in any case.
    expect(operations.isKioskProductListCategory(lists, 'Kiosk')).toBe(true)
    expect(operations.isKioskProductListCategory(lists, 'desktopBrowser')).toBe(false)
    expect(
      operations.isKioskProductListCategory({ ...lists, elements: [{ objType: 'FaqMarkup' }] }, 'kiosk'),
    ).toBe(false)
  })
})

describe('page builder', () => {
  const list = (products: string[], subCategoryName?: string) => ({
    objType: 'ProductCatalogList' as const,
    props: { products, subCategoryName },
  })
  const ids = (element: unknown) =>
    (element as { items: { id_ref: string }[] }).items.map(({ id_ref }) => id_ref)

  it('fills rows with visible products and lets hidden ones stand along', () => {
    // Three kinds of hidden product: B is inactive, S is held back by its assortment rule for the
    // shop, and M has a preselected part that is inactive.
    const catalog = makeCatalog([
      ...['A', 'C', 'D'].map((id) => product(id, 1)),
      product('B', 1, { isActive: false }),
      product('S', 1, { assortmentRules: [{ shopId: 'north' }] }),
      part('gone', 1, { isActive: false }),
      product('M', 1, {
        groups: [group('main', ['gone'], { defaultSelected: 'gone' }, { appearance: 'single' })],
      }),
    ])
    const build = (products: string[]) =>
      buildCategoryElementsFromProductLists([list(products)], 3, catalog, 2, 'north').map(ids)
    // B doesn't count, so the row is full only at D. That opens another row, which stays empty.
    expect(build(['A', 'B', 'C', 'D'])).toEqual([['A', 'B', 'C', 'D'], []])
    // S and M take no place, so A, C and D fill the first row and the second A starts the next.
    expect(build(['A', 'S', 'M', 'C', 'D', 'A'])).toEqual([['A', 'S', 'M', 'C', 'D'], ['A']])
  })

  it('heads a named list', () => {
    // The empty list adds neither a header nor a row.
    const elements = buildCategoryElementsFromProductLists([list(['A'], 'Burgere'), list([])], 3)
    expect(elements).toMatchObject([
      { objType: 'SectionHeaderElement', name: 'Burgere' },
      { objType: 'GridBlockElement' },
    ])
  })
})
