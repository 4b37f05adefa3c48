import { copyObject } from '@/domains2/libraries/Utils'
import { Category } from '@/domains2/orders/catalog/pages'
import type { CategoryNode, ProductCatalog } from '@/domains2/orders/types'

/** The page that staff are editing, with the dishes of the catalog, which stays as it is. */
export const previewedPage = (
  stored: object | null,
  catalog: ProductCatalog | undefined,
): Category | undefined =>
  stored && catalog
    ? new Category(copyObject(stored) as CategoryNode, catalog.mapper, { skipCategoryRegister: true })
    : undefined
