import type { ProductFields } from '@/domains2/orders/types'

/** An assortment rule keeps a product out of a shop. Before a shop is chosen, everything is on sale. */
export const isSoldIn = (
  { assortmentRules }: Pick<ProductFields, 'assortmentRules'>,
  shopId?: string | null,
): boolean => !shopId || !assortmentRules?.some((rule) => rule.shopId === shopId)
