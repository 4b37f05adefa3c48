import { markRaw } from 'vue'
import { categoryElementOperations, type PageEditData } from '@/domains2/orders/catalog/pages'
import { followShownItems } from '@/domains2/orders/catalog/storedPage'
import type { Category, CategoryElement } from '@/domains2/orders/types'

interface Change<Data> {
  /** The page that staff are editing. It is changed in place. */
  selectedCatalog: Category
  action: (list: unknown[], data: Data, objType?: string) => void
  actionData: Data
}

/** A change of the page's list of elements, or of the items of one element. */
export interface ElementsChange extends Change<PageEditData> {
  isSection?: boolean
  isMenu?: false
}

/** Replaces all elements of a menu or footer. */
export interface MenuChange extends Change<unknown[]> {
  isSection?: false
  isMenu: true
}

export type CatalogPageChange = ElementsChange | MenuChange

/** Copies the element, so that the components that show it are updated. */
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
