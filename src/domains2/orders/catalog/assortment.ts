import type { ProductFields } from '@/domains2/orders/types'

/** An assortment rule names a shop that doesn't sell the product. Without a chosen shop no rule applies. */
export const isSoldIn = (
  { assortmentRules }: Pick<ProductFields, 'assortmentRules'>,
  shopId?: string | null,
): boolean => !shopId || !assortmentRules?.some((rule) => rule.shopId === shopId)
