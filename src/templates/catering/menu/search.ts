/*
 * Finds pages and dishes by name in the part of the catalog that a visitor may open. findables
 * turns the visitor's categories into one flat list through two generators, and search then
 * narrows such a list by a piece of text. The filter keeps the order of its input, so pages stay
 * ahead of dishes in the results as well.
 */
import { isPageFor, type Visitor } from '@/domains2/orders/catalog/menu'
import type { Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { Category, GridItem } from '@/domains2/orders/types'
import { entryAddress } from './entries'

/** A search result: a dish or a page. */
export interface Findable {
  name: string
  address: string
  dish?: Product
}

/**
 * A 'DropdownMenu' is never listed itself, whatever its position. Types other than the two named
 * here need a truthy menuPosition, so 0 leaves a category out.
 */
const isListedPage = ({ objType, menuPosition }: Category): boolean =>
  objType === 'DropDownMenuElement' || (objType !== 'DropdownMenu' && Boolean(menuPosition))

/**
 * The mere presence of the objType key marks an item as something other than a dish, even if its
 * value is undefined.
 */
const isDish = (item: GridItem): item is Product => !('objType' in item)

function* pagesOf(categories: readonly Category[], catalog: ProductCatalog): Generator<Findable> {
  for (const page of categories.filter(isListedPage)) {
    const address = entryAddress(page, catalog)
    if (page.name && address) yield { name: page.name, address }
  }
  for (const entry of categories.flatMap(({ elements }) => elements)) {
    if (entry.objType !== 'DropDownMenuElementReference' || !entry.name || entry.link) continue
    // Use the page's own address, so that it isn't listed twice.
    const page = entry.section ? undefined : catalog.categoryMap[String(entry.extId)]
    const address = entryAddress(page ?? entry, catalog)
    if (address) yield { name: entry.name, address }
  }
}

function* dishesOf(categories: readonly Category[]): Generator<Findable> {
  for (const element of categories.flatMap(({ elements }) => elements)) {
    if (element.objType !== 'GridBlockElement') continue
    for (const dish of element.items.filter(isDish)) {
      const { name, seoOptimizedName, isActive } = dish
      if (name && seoOptimizedName && isActive) yield { name, address: `/product/${seoOptimizedName}/`, dish }
    }
  }
}

/** All pages and dishes that the visitor can open, without duplicates. Pages come first. */
export function findables(catalog: ProductCatalog, visitor: Visitor): Findable[] {
  const categories = catalog.getCategories().filter((category) => isPageFor(category, visitor))
  // The key joins address and name: a dish that stands in two categories appears once, but a page
  // reached under two names keeps both entries.
  const seen = new Set<string>()
  return [...pagesOf(categories, catalog), ...dishesOf(categories)].filter(({ address, name }) => {
    const isNew = !seen.has(address + name)
    seen.add(address + name)
    return isNew
  })
}

export function search(entries: readonly Findable[], text: string): Findable[] {
  const wanted = text.trim().toLowerCase()
  // Blank text finds nothing. Without this check, includes('') would match every entry.
  return wanted ? entries.filter(({ name }) => name.toLowerCase().includes(wanted)) : []
}
