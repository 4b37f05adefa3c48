import { copyObject } from '@/domains2/libraries/Utils'
import { Category } from '@/domains2/orders/catalog/pages'
import type { CategoryNode, ProductCatalog } from '@/domains2/orders/types'

/** The edited page with the catalog's products. Doesn't change the catalog. */
export const previewedPage = (
  stored: object | null,
  catalog: ProductCatalog | undefined,
): Category | undefined =>
  stored && catalog
    ? new Category(copyObject(stored) as CategoryNode, catalog.mapper, { skipCategoryRegister: true })
    : undefined
