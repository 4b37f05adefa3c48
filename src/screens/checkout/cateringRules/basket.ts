import { getQMVUnavailableDates } from '@/domains2/libraries/wildcardDates'
import { orderedDishes, type OrderedDish } from '@/domains2/orders/receipt/cateringReceipt'
import { mapToReceiptLines } from '@/domains2/orders/receipt/lines'
import type { ProductSelection, ReceiptLineG1 } from '@/domains2/orders/types'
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

export const basketReceipt = (): ReceiptLineG1[] =>
  mapToReceiptLines(store().getters.orderLines) as ReceiptLineG1[]

export const basketDishes = (): OrderedDish[] => orderedDishes(basketReceipt())

/** The drive-in of the catering brands; other brands give the same number another meaning. */
export const DRIVE_IN = 2
export const IN_STORE = 1

export const isDriveInOrder = (): boolean => store().getters.tenantSpecificData.deliveryChoice === DRIVE_IN

/** Around New Year there is no drive-in. */
export const isDriveInClosed = (date: string): boolean =>
  isDriveInOrder() && getQMVUnavailableDates().includes(date)

/** "3 varer" */
export const dishCountText = (count: number): string => `${count} ${count === 1 ? 'vare' : 'varer'}`
