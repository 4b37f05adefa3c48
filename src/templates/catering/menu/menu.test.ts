/*
 * Tests the menu's entries, their addresses and the search against small catalogs built by the
 * helpers below. The helpers fill in the required fields, so a test names just what matters to it.
 * The visitor is in a browser and has chosen shop-7, which decides the pages that menu and search
 * may show.
 */
import { describe, expect, test } from 'vitest'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { CategoryNode } from '@/domains2/orders/types'
import { entryAddress, menuEntries } from './entries'
import { findables, search } from './search'

/**
 * The dish 'gone' is inactive, so that the search test can show that it isn't found.
 */
const products = [
  { id: 'tapas', name: 'Lille tapasfad', isActive: true },
  { id: 'gone', name: 'Tapas fra i fjor', isActive: false },
]
const page = (extId: number, name: string, more: Partial<CategoryNode> = {}): CategoryNode => ({
  extId,
  name,
  objType: 'Category',
  ...more,
})
/**
 * Each catalog gets its own copy of the products, so a change made to them in one test can't reach
 * another.
 */
const catalogOf = (...categories: CategoryNode[]) =>
  new ProductCatalog({ products: structuredClone(products), categories })
const visitor = { channel: 'browser', shopId: 'shop-7' }

describe('the menu', () => {
  test('lists the pages that have a place in it, for this channel and shop', () => {
    const catalog = catalogOf(
      page(1, 'Home', { isHomeCategory: true }),
      page(2, 'Third', { menuPosition: '3' }),
      page(3, 'First', { dropDownPosition: 1 }),
      page(4, 'Second', { menuPosition: 1 }),
      page(5, 'Nowhere'),
      page(6, 'On phones', { menuPosition: 2, isSpecificForChannels: ['mobileBrowser'] }),
      page(7, 'In our shop', { menuPosition: 9, isSpecificForShops: ['shop-7'] }),
      page(8, 'In another shop', { menuPosition: 9, isSpecificForShops: ['shop-8'] }),
    )
    const names = (who: typeof visitor | { channel: string }) =>
      menuEntries(catalog, who).map(({ name }) => name)
    // 'First' has no menuPosition and sorts as 0, before 'Second' with 1. Home and 'Nowhere' have
    // no position and drop out, as do the pages for phones and for shop-8.
    expect(names(visitor)).toEqual(['First', 'Second', 'Third', 'In our shop'])
    // Without a shopId, the page meant for shop-7 is missing too.
    expect(names({ channel: 'mobileBrowser' })).toEqual(['First', 'Second', 'On phones', 'Third'])
  })

  // The page has number 12 and type 'Category' unless a row overrides them. The plain list has no
  // address until activeLink makes it a page.
  test.each<[string, Partial<CategoryNode>, string | undefined]>([
    ['its own path', { aliasPath: 'tapas' }, '/tapas/'],
    ['its number', {}, '/category/12/'],
    ['another path of the shop', { routerLinkOverride: 'shops' }, '/shops/'],
    ['the home page', { isHomeCategory: true }, '/'],
    ['a dish', { objType: 'Product', productId: 'tapas' }, '/product/lille-tapasfad/'],
    ['a dish that is unknown', { objType: 'Product', productId: 'soup' }, undefined],
    ['a list', { objType: 'DropdownMenu' }, undefined],
    ['a list that is a page', { objType: 'DropdownMenu', activeLink: true }, '/category/12/'],
  ])('leads to %s', (_name, more, address) => {
    const catalog = catalogOf(page(12, 'Entry', more))
    expect(entryAddress(catalog.getCategory(12), catalog)).toBe(address)
  })

  test('leads to a part of a page', () => {
    const entry = { objType: 'DropDownMenuElementReference', extId: 70, section: 'Vin & ost' } as const
    // The ampersand must be encoded, or it would end the section's value and begin another
    // parameter.
    expect(entryAddress(entry, catalogOf())).toBe('/category/70/?section=Vin%20%26%20ost')
  })
})

test('the search finds dishes and pages once, whatever the case', () => {
  // Placed on two pages below, so that the same dish could turn up twice.
  const dishes = {
    objType: 'GridBlockElement' as const,
    items: [{ id_ref: 'tapas' }, { id_ref: 'gone' }, { objType: 'InfoBlock' as const, name: 'Tapas-tip' }],
  }
  const catalog = catalogOf(
    page(1, 'Forside', { isHomeCategory: true, elements: [dishes] }),
    page(2, 'Tapas', { menuPosition: 1, aliasPath: 'tapas', elements: [dishes] }),
    page(3, 'Tapas i Aarhus', { menuPosition: 2, isSpecificForShops: ['shop-8'] }),
    page(4, 'Mere', {
      objType: 'DropdownMenu',
      menuPosition: 3,
      elements: [
        { objType: 'DropDownMenuElementReference', name: 'Tapas', extId: 2 },
        { objType: 'DropDownMenuElementReference', name: 'Tapas til to', extId: 2, section: 'To' },
      ],
    }),
  )
  const found = (text: string) => search(findables(catalog, visitor), text).map(({ address }) => address)
  // The spaces and capitals don't matter. 'Tapas' in the list leads to the page that is already
  // found and adds nothing, while 'Tapas til to' has a section and so an address of its own. The
  // page for shop-8, the inactive dish and the info block are missing.
  expect(found(' TAPAS ')).toEqual(['/tapas/', '/category/2/?section=To', '/product/lille-tapasfad/'])
  // 'Mere' is a list without an address, so it can't be a result; blank text finds nothing instead
  // of everything.
  expect([found('mere'), found(' ')]).toEqual([[], []])
})
