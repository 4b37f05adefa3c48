/*
 * Arranges the products of a page's lists in rows of tiles, with a header before the rows of a
 * named list. A row is full when it has enough products that the customer can see, so hidden ones
 * lie in it as extras. Visibility is judged from the catalog, the delivery choice and the shop.
 */
import { isProductAllowedToProceed, isProductAvailableForChannel } from '@/services/appUtils/availability'
import { isSoldIn } from './assortment'
import type { ProductCatalog } from './ProductCatalog'
import type {
  CategoryElement,
  CategoryElementNode,
  GridBlockElementNode,
  ProductCatalogListNode,
  SectionHeaderElementNode,
} from '@/domains2/orders/types'

type PlacedFor = { catalog?: ProductCatalog | null; deliveryChoice?: number | null; shopId?: string | null }

/** Hidden products stay in the data of their row, but don't count when rows are filled. */
const isVisible = (productId: string, { catalog, deliveryChoice, shopId }: PlacedFor): boolean => {
  // Without a catalog each id counts as visible, and rows hold exactly `perRow` ids.
  if (!catalog) return true
  const product = catalog.activeProductMap[productId]
  if (!product || !isProductAllowedToProceed({ product }) || !isProductAvailableForChannel(product))
    return false
  const { deliveryMethodIndex } = product.options ?? {}
  // A product limited to certain delivery methods stays hidden until one of them is chosen.
  if (deliveryMethodIndex && !deliveryMethodIndex.includes(deliveryChoice as number)) return false
  const hasInactiveDefault = product.groups?.some(({ appearance, options }) => {
    const selected = appearance === 'single' && options?.defaultSelected
    // A preselected part that is missing from the catalog counts as inactive too.
    return selected && catalog.productMap[selected]?.isActive !== true
  })
  return !hasInactiveDefault && isSoldIn(product, shopId)
}

const emptyRow = (): GridBlockElementNode => ({
  items: [],
  objType: 'GridBlockElement',
  template: 'T3c',
  editingState: false,
})

const buildRows = (
  productIds: readonly string[],
  perRow: number,
  place: PlacedFor,
): GridBlockElementNode[] => {
  let row = emptyRow()
  const rows = [row]
  let visible = 0
  for (const id of productIds) {
    row.items.push({ id_ref: id })
    if (isVisible(id, place)) visible += 1
    // The next row is opened as soon as one is full, so the last row may be empty: three visible
    // products at three per row give one full row and one without items.
    if (visible < perRow) continue
    row = emptyRow()
    rows.push(row)
    visible = 0
  }
  return rows
}

/** Lays product lists out as headers and rows of tiles. */
export const buildCategoryElementsFromProductLists = (
  elements: readonly (CategoryElement | CategoryElementNode)[],
  perRow = 3,
  catalog?: ProductCatalog | null,
  deliveryChoice?: number | null,
  shopId?: string | null,
): (SectionHeaderElementNode | GridBlockElementNode)[] =>
  elements.flatMap((element) => {
    const { products = [], subCategoryName } = (element as ProductCatalogListNode).props ?? {}
    if (!products.length) return []
    const gridBlocks = buildRows(products, perRow, { catalog, deliveryChoice, shopId })
    if (!subCategoryName) return gridBlocks
    const header: SectionHeaderElementNode = {
      name: subCategoryName,
      objType: 'SectionHeaderElement',
      gridBlocks,
      editingState: false,
    }
    // The header's `gridBlocks` are the same row objects that follow it, not copies.
    return [header, ...gridBlocks]
  })
