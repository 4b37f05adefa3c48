import appconfig from '@/config/appconfig'
import { roundToCents } from '@/domains2/libraries/money'
import type { ProductSelection } from '@/domains2/orders/types'
import { isSame } from '@/store/stateTree'
import type { Getters } from '@/store/types'
import { deepCopy } from './contents'
import type { SentOrder } from './sentOrders'

/** What customers agree to when they press the button that orders. */
export interface OrderTerms {
  /** What the button says. */
  sum: number
  dishes: ProductSelection[]
  shopId: string | null
  deliveryChoice: unknown
  /**
   * Day and time. Undefined for "as soon as possible", which is a later time each minute. Catering has no such time: there, an
   * order whose time was taken back is another one.
   */
  pickup: unknown[] | undefined
  /** What the kitchen is told, such as an allergy. Only catering asks for it. */
  notes: string | undefined
}

const isCatering = (): boolean => appconfig.getBusinessModelId() === 'bm2'

export function termsOfBasket({ newOrder, chosenShop, sumToPay }: Getters): OrderTerms {
  const { productSelections, tenantSpecificData, pickupDate, pickupTime, specialNotes = '' } = newOrder
  return {
    sum: sumToPay,
    dishes: deepCopy(productSelections),
    shopId: chosenShop.id ?? null,
    deliveryChoice: tenantSpecificData.deliveryChoice ?? null,
    pickup: isCatering() || (pickupTime && pickupTime !== 'ASAP') ? [pickupDate, pickupTime] : undefined,
    notes: isCatering() ? specialNotes.trim() : undefined,
  }
}

/** What is known of an order that this browser has sent. */
export function termsOfSent({ dishes, record, bill, notes = '' }: SentOrder): Partial<OrderTerms> {
  const sum = isCatering() ? bill?.total : bill?.price
  return {
    sum: sum === undefined ? undefined : roundToCents(sum),
    dishes,
    pickup: record && [record.pickupDate, record.pickupTime],
    notes,
  }
}

/** Whether two orders differ in anything that is known of both. */
export const areOtherTerms = (some: Partial<OrderTerms>, others: Partial<OrderTerms>): boolean =>
  (['sum', 'dishes', 'shopId', 'deliveryChoice', 'pickup', 'notes'] as const).some(
    (term) => some[term] !== undefined && others[term] !== undefined && !isSame(some[term], others[term]),
  )

/**
 * Whether the basket has become another order since the customer pressed the button. The chains' times don't count: the
 * clock moves them on in each tab that is open.
 */
export const isOtherOrder = ({ pickup, ...agreed }: OrderTerms, getters: Getters): boolean =>
  areOtherTerms({ ...agreed, pickup: isCatering() ? pickup : undefined }, termsOfBasket(getters))
