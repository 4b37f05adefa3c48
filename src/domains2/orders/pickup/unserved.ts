import type { ProductSelection } from '@/domains2/orders/types'

export interface UnservedDish {
  dish: ProductSelection
  /** The parts of the dish that are sold out; empty when all of it is served, but not at a time that is left today. */
  missing: readonly string[]
}

interface Kitchen {
  missingIn: (dish: ProductSelection) => readonly string[]
  hasTimeFor: (dishes: readonly ProductSelection[]) => boolean
}

/** The dishes because of which an open shop can't take the order today. */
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
  // Each dish may be served today, and still there may be no hour at which all of them are.
  const served: ProductSelection[] = []
  return basket.flatMap((dish) => {
    if (!hasTimeFor([...served, dish])) return { dish, missing: [] }
    served.push(dish)
    return []
  })
}
