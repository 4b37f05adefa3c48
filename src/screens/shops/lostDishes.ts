import type { Product, ProductCatalog, ProductSelection } from '@/domains2/orders/types'

/** The dishes of a basket that a shop doesn't sell. Leaves out dishes that are no longer in the catalog. */
export function dishesNotSoldIn(
  shopId: string | undefined,
  basket: readonly ProductSelection[],
  catalog: Pick<ProductCatalog, 'productMap'> | null | undefined,
): Product[] {
  const ids = new Set(basket.map(({ productId }) => productId))
  return [...ids].flatMap((id) => {
    const product = catalog?.productMap[id]
    return product?.assortmentRules?.some((rule) => rule.shopId === shopId) ? [product] : []
  })
}
