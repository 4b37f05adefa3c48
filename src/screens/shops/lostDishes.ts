import type { Product, ProductCatalog, ProductSelection } from '@/domains2/orders/types'

/** What of a basket a shop doesn't sell. Of a dish that the catalog no longer has, there is nothing to say. */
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
