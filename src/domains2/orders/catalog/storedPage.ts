import { copyObject } from '@/domains2/libraries/Utils'
import type { Category, CategoryNode, GridItem, GridItemNode, Product } from '@/domains2/orders/types'

const isProduct = (item: GridItem): item is Product => 'isComposite' in item

/** Dishes that are no longer in the catalog have only a reference, without an id of their own. */
const idOf = ({ node }: Pick<Product, 'node'>): string => node.id ?? node.id_ref

const refersTo = (id: string) => (item: GridItemNode) => !('objType' in item) && idOf({ node: item }) === id

/** Replaces the products of a shown grid by references, and keeps the other fields of existing references. */
const storedItems = (shown: readonly GridItem[], known: readonly GridItemNode[]): GridItemNode[] =>
  shown.map((item) => {
    if (!isProduct(item)) return item
    const id = idOf(item)
    return known.find(refersTo(id)) ?? { id_ref: id }
  })

/** Copies changes of the shown grids into `rawObject`, which is what gets saved. */
export function followShownItems({ elements, rawObject }: Pick<Category, 'elements' | 'rawObject'>): void {
  elements.forEach((element, section) => {
    const stored = rawObject.elements?.[section]
    if (element.objType !== 'GridBlockElement' || stored?.objType !== 'GridBlockElement') return
    stored.items = storedItems(element.items as GridItem[], stored.items ?? [])
  })
}

/** A page as the server keeps it: a copy, which later changes leave alone. */
export const storedPage = ({ id, rawObject }: Pick<Category, 'id' | 'rawObject'>): CategoryNode =>
  copyObject({ id, ...rawObject })
