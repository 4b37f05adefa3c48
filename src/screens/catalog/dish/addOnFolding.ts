import { isNoThanksProduct } from '@/domains2/orders/catalog/upsellGroups'
import type { Product } from '@/domains2/orders/types'

const usualThreshold = 4

/** Shortens long lists of add-ons to the first products. "No thanks" doesn't count. */
export function foldAddOns(
  products: readonly Product[],
  threshold?: number | null,
): { shown: readonly Product[]; folded: readonly Product[] } {
  const limit = threshold || usualThreshold
  const noThanks = products.findIndex((product) => isNoThanksProduct(product) || product.id === '999999')
  const length = noThanks !== -1 && noThanks < limit ? limit + 1 : limit
  return { shown: products.slice(0, length), folded: products.slice(length) }
}
