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

/** "1 h 45 min", or an empty text once the time has come. */
export function timeUntilPickup(
  order: Pickup | null | undefined,
  zone: string | undefined,
  now: Date,
): string {
  if (isPickupTimeOver(order, zone, now)) return ''
  const pickup = TimeBox.fromDateTimeString(order!.pickupDate!, order!.pickupTime!, zone).exec()
  const minutes = Math.ceil((pickup.toMillis() - now.getTime()) / 60_000)
  const hours = Math.floor(minutes / 60)
  return [hours && `${hours} h`, minutes % 60 && `${minutes % 60} min`].filter(Boolean).join(' ')
}
