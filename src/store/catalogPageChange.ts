import { markRaw } from 'vue'
import { categoryElementOperations, type PageEditData } from '@/domains2/orders/catalog/pages'
import type { Category, CategoryElement } from '@/domains2/orders/types'

type PageAction = Parameters<typeof categoryElementOperations.applyToSectionItems>[1]

export interface CatalogPageChange {
  /** The page that staff edit; it is changed in place. */
  selectedCatalog: Category
  action: PageAction
  actionData: PageEditData
  /** The change concerns the page's elements, not the items of one of them. */
  isSection?: boolean
  isMenu?: boolean
}

/** A new object of the same class, so that whoever shows the element notices the change. */
const renewed = (element: CategoryElement): CategoryElement =>
  Object.assign(Object.create(Object.getPrototypeOf(element) as object) as CategoryElement, element)

export function changeCatalogPage(change: CatalogPageChange): void {
  const { selectedCatalog: page, action, actionData, isSection, isMenu } = change
  if (!page || !action || !actionData) return
  if (isSection || isMenu) categoryElementOperations.applyToSectionLists(page, action, actionData)
  else categoryElementOperations.applyToSectionItems(page, action, actionData)
  page.elements = markRaw(page.elements.map(renewed))
}
