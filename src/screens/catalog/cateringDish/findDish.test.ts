/*
 * Checks that an address segment leads to the right dish, and that the breadcrumb trail of a found
 * dish is complete with or without a category.
 */
import { expect, it } from 'vitest'
import { makeCatalog, product } from '../../../../tests/catalogFixture'
import { headOfDish } from './dishHead'
import { findDish } from './findDish'

const catalog = makeCatalog([
  product('123', 1, { name: 'Pasta Salat', isActive: false }),
  product('7', 1, { name: '042' }),
  product('8', 1, { name: 'Juice 100%' }),
])

// "042" is looked up as a name because parsing it gives 42, which differs from the segment.
// "constructor" must not hit a property that plain objects inherit.
it.each([
  ['123', '123'],
  ['pasta-salat', '123'],
  ['Pasta Salat', '123'],
  ['042', '7'],
  ['juice 100%', '8'],
  ['999', undefined],
  ['constructor', undefined],
])('the address %s names the dish %s', (segment, id) => {
  expect(findDish(catalog, segment)?.id).toBe(id)
})

it('shows search engines the way to a dish, with and without a page that holds it', () => {
  const dish = findDish(catalog, '123')!
  const namesOf = (page?: Parameters<typeof headOfDish>[1]) => {
    // Relies on the breadcrumbs being the first structured entry.
    const [way] = headOfDish(dish, page).structuredData as { itemListElement: { name: string }[] }[]
    return way!.itemListElement.map(({ name }) => name)
  }
  expect(namesOf()).toEqual(['Home', 'Pasta Salat'])
  expect(namesOf({ extId: 4, name: '' })).toEqual(['Home', 'Category', 'Pasta Salat'])
})
