import type { ProductSelection } from '@/domains2/orders/types'
import { store } from '@/store/storeInstance'

/*
 * cateringRules holds what every checkout of the catering brands goes by, one rule a file: which shops, days and times
 * there are, what codes are worth, what it costs, how the order is sent. Screens only give them a look.
 */

/** The basket with a dish that may still be on its way into it. */
export function basketWith(added?: ProductSelection): ProductSelection[] {
  const { cartProducts } = store().getters
  const isThere = cartProducts.some(
    ({ productSelectionId }) => productSelectionId === added?.productSelectionId,
  )
  return added && !isThere ? [...cartProducts, added] : cartProducts
}

/** The drive-in of the catering brands; other brands give the same number another meaning. */
export const DRIVE_IN = 2
export const IN_STORE = 1

export const isDriveInOrder = (): boolean => store().getters.tenantSpecificData.deliveryChoice === DRIVE_IN
