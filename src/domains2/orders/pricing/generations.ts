import type { AnyOrderLine } from '@/domains2/orders/types'

/** Formats of order lines, each with its own pricing. Generation 3 is no longer used. */
export const ObjectGenerations = Object.freeze({
  Generation1: 1,
  Generation3: 3,
  Generation4: 4,
  Generation5: 5,

  getGenerationByBMId: (businessModelId?: string): 1 | 5 => (businessModelId === 'bm100' ? 5 : 1),

  detectObjectGeneration(lines?: readonly Pick<AnyOrderLine, 'generation'>[] | null): number {
    const generation = lines?.[0]?.generation
    return generation && Number.isInteger(generation) ? generation : 1
  },
})
