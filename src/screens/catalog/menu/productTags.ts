/*
 * Both functions work on the list that assigns tag ids to product ids. One reads it from products
 * to tags, to find what can be chosen; the other groups it by product, to test products against
 * the choice.
 */
import type { ProductAssignedTag, ProductTag } from '@/services/contracts'

/** The tags by which a list of products can be filtered. */
export function tagsOfProducts(
  tags: readonly ProductTag[],
  assigned: readonly ProductAssignedTag[],
  productIds: readonly string[],
): ProductTag[] {
  const ids = new Set(productIds)
  const used = new Set(
    assigned.filter(({ productId }) => ids.has(productId)).map(({ productTagId }) => productTagId),
  )
  // Keeps the order of the given tags, and drops assigned ids that they don't contain.
  return tags.filter(({ id }) => used.has(id))
}

/** Whether a product carries every selected tag. */
export function tagFilter(
  assigned: readonly ProductAssignedTag[],
  selected: readonly ProductTag[],
): (productId: string) => boolean {
  if (!selected.length) return () => true
  const tagsByProduct = new Map<string, Set<unknown>>()
  for (const { productId, productTagId } of assigned) {
    tagsByProduct.set(productId, (tagsByProduct.get(productId) ?? new Set()).add(productTagId))
  }
  // A product without assignments has no set, so it fails once any tag is selected.
  return (productId) => selected.every(({ id }) => tagsByProduct.get(productId)?.has(id))
}
