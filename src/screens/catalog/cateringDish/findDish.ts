import type { AppError } from '@/domains2/libraries/AppErrors'
import type { Product, ProductCatalog } from '@/domains2/orders/types'

/** Finds a dish by its id, the name made for addresses, or its own name, also when it is not sold at present. */
export function findDish(catalog: ProductCatalog, segment: string): Product | undefined {
  const isId = String(parseInt(segment, 10)) === segment
  try {
    return isId ? catalog.getProduct(segment, true) : catalog.getProductBySeoNameOrName(segment, true)
  } catch (error) {
    if ((error as AppError).errorCode === 'ProductIsUndefinedError') return undefined
    throw error
  }
}
