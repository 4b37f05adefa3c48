/*
 * Applies a series of edits to the preview of a catalog page and checks that the page stored from
 * it matches, position for position. The four edits run on one `selectedCatalog`, and each counts
 * positions in the result of the one before, so their order matters. At the end object identity
 * counts too: the shown element is a new object, but its product is the catalog's own.
 */
import { expect, it } from 'vitest'
import { makeCatalog, product } from '../../tests/catalogFixture'
import { categoryElementOperations as operations } from '@/domains2/orders/catalog/pages'
import { storedPage } from '@/domains2/orders/catalog/storedPage'
import type { CategoryNode, GridBlockElement } from '@/domains2/orders/types'
import { previewedPage } from '@/screens/catalog/previewedPage'
import { changeCatalogPage } from './catalogPageChange'

const off = { objType: 'InfoBlock' as const, imageLink: 'off.jpg', disabled: true }
const page: CategoryNode = {
  id: 9,
  extId: 7,
  name: 'Party',
  elements: [
    {
      objType: 'GridBlockElement',
      template: 'T0',
      items: [off, { id_ref: 'a', productPriceInGroup: 5 }, { id_ref: 'gone' }, { id_ref: 'b' }],
    },
  ],
}
/**
 * The catalog gets a clone, so a change to its own page can't also change `page`, which the last
 * check compares with.
 */
const catalog = makeCatalog(
  ['a', 'b', 'c'].map((id) => product(id, 1)),
  { categories: [structuredClone(page)] },
)

it('stores exactly what staff see, whatever they changed first', () => {
  const selectedCatalog = previewedPage(page, catalog)!
  const before = selectedCatalog.elements[0]
  const change = (action: Parameters<typeof operations.applyToSectionItems>[1], actionData: object) =>
    changeCatalogPage({ selectedCatalog, action, actionData: { section: 0, ...actionData } })

  change(operations.addCatalogImageItem, { imageUrl: 'new.jpg', position: 0 })
  change(operations.addCatalogProductItem, {
    id: 'c',
    productData: catalog.getProduct('c'),
    isRawObjectAction: true,
    position: 9,
  })
  // The list is now new, off, a, gone, b, c, because position 9 lies past the end. Index 4 is b,
  // which moves to 2. Removing index 0 then leaves off, b, a, gone, c.
  change(operations.moveCatalogItem, { itemIndex: 4, position: 2, isRawObjectAction: true })
  change(operations.removeCatalogItem, { itemIndex: 0, isRawObjectAction: true })

  const items = [
    off,
    { id_ref: 'b' },
    { id_ref: 'a', productPriceInGroup: 5 },
    { id_ref: 'gone' },
    { id_ref: 'c' },
  ]
  expect(storedPage(selectedCatalog)).toEqual({
    ...page,
    elements: [{ objType: 'GridBlockElement', template: 'T0', items }],
  })
  // Components get new objects, and the catalog's own page doesn't change.
  const shown = selectedCatalog.elements[0] as GridBlockElement
  expect(shown).not.toBe(before)
  expect(shown.items[1]).toBe(catalog.getProduct('b'))
  expect(storedPage(catalog.getCategory(7))).toEqual(page)
})
