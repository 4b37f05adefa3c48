import { markRaw } from 'vue'
import { categoryElementOperations, type PageEditData } from '@/domains2/orders/catalog/pages'
import { followShownItems } from '@/domains2/orders/catalog/storedPage'
import type { Category, CategoryElement } from '@/domains2/orders/types'

interface Change<Data> {
  /** The page that staff edit; it is changed in place. */
  selectedCatalog: Category
  action: (list: unknown[], data: Data, objType?: string) => void
  actionData: Data
}

/** The change concerns the page's elements, not the items of one of them. */
export interface ElementsChange extends Change<PageEditData> {
  isSection?: boolean
  isMenu?: false
}

/** Menus and footers are replaced as a whole. */
export interface MenuChange extends Change<unknown[]> {
  isSection?: false
  isMenu: true
}

export type CatalogPageChange = ElementsChange | MenuChange

/** New objects of the same classes, so that whoever shows the element notices the change. */
function renewed(element: CategoryElement): CategoryElement {
  const copy = Object.create(Object.getPrototypeOf(element) as object) as CategoryElement
  Object.assign(copy, element)
  if (copy.objType === 'GridBlockElement') copy.items = [...copy.items]
  return copy
}

export function changeCatalogPage(change: CatalogPageChange): void {
  const { selectedCatalog: page } = change
  if (!page || !change.action || !change.actionData) return
  if (change.isMenu) categoryElementOperations.applyToSectionLists(page, change.action, change.actionData)
  else if (change.isSection)
    categoryElementOperations.applyToSectionLists(page, change.action, change.actionData)
  else categoryElementOperations.applyToSectionItems(page, change.action, change.actionData)
  followShownItems(page)
  page.elements = markRaw(page.elements.map(renewed))
}
