import { TimeBox } from '@/domains2/libraries/timeBox'

interface Pickup {
  pickupDate?: string | null
  pickupTime?: string | null
}

/** Whether an order's pickup time has come; an order without one has nothing to wait for. */
export function isPickupTimeOver(
  order: Pickup | null | undefined,
  zone: string | undefined,
  now: Date,
): boolean {
  if (!order?.pickupDate || !order.pickupTime) return true
  const pickup = TimeBox.fromDateTimeString(order.pickupDate, order.pickupTime, zone).exec()
  return !(pickup.toMillis() > now.getTime())
}
