import { categoryElementOperations } from '@/domains2/orders/catalog/pages'
import type { Category, CategoryElement } from '@/domains2/orders/types'
import type { ElementsChange } from '@/store/catalogPageChange'
import { CHANGE_PRODUCT_CATALOG_ELEMENTS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** Changes the page in the editor. Customers see the change only after staff have saved it. */
export async function editPage(change: Omit<ElementsChange, 'selectedCatalog'>): Promise<void> {
  const { selectedCatalog } = store().getters
  if (selectedCatalog) await store().dispatch(CHANGE_PRODUCT_CATALOG_ELEMENTS, { selectedCatalog, ...change })
}

/** Replaces all elements of a page, for menus and footers, which are small. */
export const replaceElements = (page: Category, elements: CategoryElement[]): Promise<void> =>
  store().dispatch(CHANGE_PRODUCT_CATALOG_ELEMENTS, {
    selectedCatalog: page,
    action: categoryElementOperations.replaceCatalogList,
    actionData: elements,
    isMenu: true,
  })
