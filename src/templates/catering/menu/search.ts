import type { Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { Category, GridItem } from '@/domains2/orders/types'
import { entryAddress, isPageFor, type Visitor } from './entries'

/** Something that the search knows: a dish, or a page without one. */
export interface Findable {
  name: string
  address: string
  dish?: Product
}

const isListedPage = ({ objType, menuPosition }: Category): boolean =>
  objType === 'DropDownMenuElement' || (objType !== 'DropdownMenu' && Boolean(menuPosition))

const isDish = (item: GridItem): item is Product => !('objType' in item)

function* pagesOf(categories: readonly Category[], catalog: ProductCatalog): Generator<Findable> {
  const references = categories.flatMap(({ elements }) =>
    elements.filter((element) => element.objType === 'DropDownMenuElementReference'),
  )
  for (const entry of [...categories.filter(isListedPage), ...references]) {
    const address = entryAddress(entry, catalog)
    if (entry.name && address) yield { name: entry.name, address }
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

/** Everything that this visitor can open: pages first, each thing once. */
export function findables(catalog: ProductCatalog, visitor: Visitor): Findable[] {
  const categories = catalog.getCategories().filter((category) => isPageFor(category, visitor))
  const seen = new Set<string>()
  return [...pagesOf(categories, catalog), ...dishesOf(categories)].filter(({ address, name }) => {
    const isNew = !seen.has(address + name)
    seen.add(address + name)
    return isNew
  })
}

export function search(entries: readonly Findable[], text: string): Findable[] {
  const wanted = text.trim().toLowerCase()
  return wanted ? entries.filter(({ name }) => name.toLowerCase().includes(wanted)) : []
}
