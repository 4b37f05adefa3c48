import appconfig from '@/config/appconfig'
import { millisecondsToMinutes } from '@/domains2/libraries/Utils'
import { TimeBox } from '@/domains2/libraries/timeBox'
import type { DeliveryOrderData, DeliveryStatusKey, MonitoringAlarm } from '@/services/contracts'
import type { AppStore } from '@/store/types'
import { formatPickupTime } from './orderTexts'

/** What a customer is told between the payment and the meal. */

interface Pickup {
  pickupDate?: string | null
  pickupTime?: string | null
  shopTimeZone?: string
}

/** Not a number when the order names no readable time. */
export function millisecondsToPickup({ pickupDate, pickupTime, shopTimeZone }: Pickup, now: Date): number {
  if (!pickupDate || !pickupTime) return NaN
  const pickup = TimeBox.fromDateTimeString(pickupDate, pickupTime, shopTimeZone).exec()
  return pickup.toMillis() - now.getTime()
}

/** Whether an order's pickup time has come; an order without one has nothing to wait for. */
export const isPickupTimeOver = (
  order: Pickup | null | undefined,
  shopTimeZone: string | undefined,
  now: Date,
): boolean => !(millisecondsToPickup({ ...order, shopTimeZone }, now) > 0)

/** "1 h 45 min", or an empty text once the time has come. */
export function timeUntilPickup(
  order: Pickup | null | undefined,
  shopTimeZone: string | undefined,
  now: Date,
): string {
  const left = millisecondsToPickup({ ...order, shopTimeZone }, now)
  if (!(left > 0)) return ''
  const minutes = Math.ceil(left / 60_000)
  const hours = Math.floor(minutes / 60)
  return [hours && `${hours} h`, minutes % 60 && `${minutes % 60} min`].filter(Boolean).join(' ')
}

/** When the food is ready: as soon as possible, in so many minutes, or at a time of day. */
export type Readiness = { kind: 'soon' } | { kind: 'in'; minutes: number } | { kind: 'at'; time: string }

const countdownMinutes = 59
const longestDelayMs = 60 * 60 * 1000

/** Undefined: the pickup is unknown, or so long ago that there is nothing to promise any more. */
export function readinessOf(order: Pickup, now: Date, isAsap = false): Readiness | undefined {
  const left = millisecondsToPickup(order, now)
  if (!order.pickupDate || left < -longestDelayMs) return undefined
  if (isAsap || !(left > 0)) return { kind: 'soon' }
  const minutes = millisecondsToMinutes(left)
  return minutes < countdownMinutes
    ? { kind: 'in', minutes }
    : { kind: 'at', time: formatPickupTime(order.pickupTime!) }
}

/** Street, then postal code and town, of an address in which commas part them. */
export function addressLines(address: string | undefined): string[] {
  const [street = '', town = ''] = (address ?? '').split(',').map((part) => part.trim().replace(/\s+/g, ' '))
  return [street, town].filter(Boolean)
}

/** The monitoring keeps an order under its number with the environment inside: XY1234 in "p" is XYP011234. */
export const monitoringAlarmId = (orderNumber: string, envPrefix: string): string =>
  orderNumber.slice(0, 2) + `${envPrefix}01`.toUpperCase() + orderNumber.slice(2)

/** Only a sale without an error and with a negative mark is known to have arrived. */
export function hasSaleArrived(alarm: MonitoringAlarm | undefined): boolean {
  const { status, fatal } = alarm?.event ?? {}
  if ('error' in (status?.drummelSalesRegistrationSent ?? {})) return false
  return Number(fatal?.drummelSalesRegistrationSent ?? 0) < 0
}

/** A points member whose last order cost at least this much is offered the membership. */
export const MEMBERSHIP_UPSELL_PRICE_THRESHOLD = 165

/** The share of the price, in percent, that the best membership saves. */
const bestMembershipDiscount = 50
export const possibleSavings = (price: number): number => (price * bestMembershipDiscount) / 100

/* ---------- A delivery on its way ---------- */

const minute = 60_000
/** The nearer the courier, the more often the status is read: left until the pickup, and the pause. */
const pauses = [
  [120 * minute, 15 * minute],
  [60 * minute, 10 * minute],
  [30 * minute, 5 * minute],
  [15 * minute, 2 * minute],
  [5 * minute, minute],
  [0, minute / 2],
] as const

export function nextDeliveryCheckMS(
  data: Pick<DeliveryOrderData, 'pickupTime'> | null | undefined,
  now: Date,
): number {
  if (!data?.pickupTime) return 500
  const left = TimeBox.fromISO(data.pickupTime).exec().toMillis() - now.getTime()
  return pauses.find(([bound]) => left > bound)?.[1] ?? minute / 4
}

export const getDeliveryContactPhoneLink = ({ getters }: Pick<AppStore, 'getters'>): string =>
  `tel:${getters.tenantSettings?.delivery?.contactPhone || (appconfig.tenantConfig.delivery?.contactPhone ?? '')}`

export interface DeliveryStatusStep {
  key: DeliveryStatusKey
  step: number
  /** Translation key */
  name: string
  image: string
  imageActive: string
}

const step = <K extends DeliveryStatusKey>(key: K, place: number, text: string, image: string) => ({
  [key]: {
    key,
    step: place,
    name: `utilityComponents.pendingDeliveryOrder.status.${text}`,
    image: `${image}.png`,
    imageActive: `${image}-active.png`,
  },
})

/** How far a delivery has come, in order. */
export const DELIVERY_STATUS_STEPS = Object.freeze({
  ...step('orderConfirmed', 1, 'orderConfirmed', 'order-confirmed'),
  ...step('preparingFood', 2, 'preparingFood', 'preparing-food'),
  ...step('deliveringFood', 3, 'foodOnTheWay', 'food-on-way'),
  ...step('deliveredFood', 4, 'orderDelivered', 'order-delivered'),
}) as Readonly<Record<DeliveryStatusKey, DeliveryStatusStep>>
