/*
 * Selects and sorts the catalog's pages for the menu, and works out the address that an entry
 * opens. menuEntries depends on the visitor's channel and shop; entryAddress needs just the entry
 * and the catalog, which it uses to find a dish's name.
 */
import { isPageFor, type Visitor } from '@/domains2/orders/catalog/menu'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { Category, MenuReferenceNode } from '@/domains2/orders/types'

/** A page, or a line in one of the menu's lists. */
export type MenuEntry = Category | MenuReferenceNode

/**
 * Position 0 counts as given, which a plain truthiness test would miss.
 */
const isGiven = (position: unknown): boolean => position !== undefined && position !== null && position !== ''
/**
 * '3' gives 3. A page with just a dropDownPosition gives NaN and so 0, which sorts it before
 * position 1.
 */
const order = ({ menuPosition }: Category): number => parseInt(String(menuPosition), 10) || 0

/** The pages in the menu, in their order. */
export function menuEntries(catalog: ProductCatalog, visitor: Visitor): Category[] {
  const home = catalog.getHomePageCategory(visitor)
  // The catalog picks the home page for this visitor; other home pages are left out, so at most
  // one can appear.
  return [...(home ? [home] : []), ...catalog.getCategories().filter((page) => page.isHomeCategory !== true)]
    .filter(
      (page) => (isGiven(page.menuPosition) || isGiven(page.dropDownPosition)) && isPageFor(page, visitor),
    )
    .sort((a, b) => order(a) - order(b))
}

const seoNameOf = (catalog: ProductCatalog, id: string | undefined): string | undefined =>
  id === undefined ? undefined : catalog.productMap[id]?.seoOptimizedName

/**
 * The order of the checks matters: an aliasPath wins even for a list or a dish.
 */
function pathOf(page: Category, catalog: ProductCatalog): string | undefined {
  if (page.aliasPath) return `/${page.aliasPath}`
  if (page.objType === 'DropdownMenu' && !page.activeLink) return undefined
  if (page.objType === 'Product') {
    const name = seoNameOf(catalog, page.productId)
    return name && `/product/${name}`
  }
  if (page.routerLinkOverride) return `/${page.routerLinkOverride}`
  // The empty string stands for the home page; entryAddress adds the slash, which makes it '/'.
  return page.isHomeCategory ? '' : `/category/${page.extId}`
}

/** The address that an entry opens, or undefined for lists and for dishes that aren't in the catalog. */
export function entryAddress(entry: MenuEntry, catalog: ProductCatalog): string | undefined {
  if (entry.objType === 'DropDownMenuElementReference') {
    const section = entry.section ? `?section=${encodeURIComponent(entry.section)}` : ''
    return `/category/${entry.extId}/${section}`
  }
  const path = pathOf(entry, catalog)
  return path === undefined || path.endsWith('/') ? path : `${path}/`
}
