import type { CatalogProductGroup, Product, SelectedProduct } from '@/domains2/orders/types'

/** What the list of a group draws. */
export interface GroupListProps {
  group: CatalogProductGroup
  /** What the group offers now, in its order. */
  products: readonly Product[]
  choices: readonly SelectedProduct[]
  /** What choosing a product, or one more of it, adds to the price. */
  priceOf: (product: Product) => string
}
