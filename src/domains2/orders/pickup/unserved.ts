import type { ProductSelection } from '@/domains2/orders/types'

export interface UnservedDish {
  dish: ProductSelection
  /** What of it is sold out; empty when all of it is served, but not at a time that is left today. */
  missing: readonly string[]
}

interface Kitchen {
  missingIn: (dish: ProductSelection) => readonly string[]
  hasTimeFor: (dishes: readonly ProductSelection[]) => boolean
}

/** The dishes that keep an order back in an open shop. */
export function findUnserved(
  basket: readonly ProductSelection[],
  { missingIn, hasTimeFor }: Kitchen,
): UnservedDish[] {
  if (!hasTimeFor([])) return []
  const soldOut = basket.flatMap((dish) => {
    const missing = missingIn(dish)
    return missing.length ? { dish, missing } : []
  })
  if (soldOut.length) return soldOut
  if (hasTimeFor(basket)) return []
  // Each may have its hours, and still none that they share.
  const served: ProductSelection[] = []
  return basket.flatMap((dish) => {
    if (!hasTimeFor([...served, dish])) return { dish, missing: [] }
    served.push(dish)
    return []
  })
}
