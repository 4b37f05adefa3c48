import type { ProductSelection } from '@/domains2/orders/types'
import type { OrderRecord } from './orderRecord'

/** An order that was sent to its payment. It is remembered apart from the basket, which may be emptied meanwhile. */
export interface OrderToPay {
  /** The server's external id */
  id: string
  orderNumber?: string
  /** In milliseconds */
  sentAt: number
  /** What the customer is told once it is paid. An order of an older build lacks it; then its basket tells. */
  record?: OrderRecord
  /** As they were sent; the basket may have been filled further since. */
  dishes?: ProductSelection[]
}

const dayMs = 24 * 60 * 60 * 1000

/** After a day nobody pays any more. */
export const isStillPayable = ({ sentAt }: OrderToPay): boolean => Date.now() - sentAt < dayMs

export const withOrderToPay = (orders: OrderToPay[], order: OrderToPay): OrderToPay[] => [
  order,
  ...orders.filter(({ id }) => id !== order.id).filter(isStillPayable),
]
