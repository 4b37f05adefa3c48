/*
 * Turns the numbers, dates and times of an order into the texts a customer reads, and gives shown
 * order lines their list keys. Dates and times come in as plain strings and are mostly cut and
 * rearranged as text; only the localized date goes through a date object.
 */
import { TimeBox } from '@/domains2/libraries/timeBox'
import type { AnyOrderLine } from './types'

export const shortOrderNumber = (orderNumber: number | string): string => String(orderNumber).slice(-4)

/** "2026-12-24" reads "24-12-2026". */
export const formatPickupDate = (date: string): string => date.split('-').reverse().join('-')

/**
 * Drops the seconds: "10:30:00" gives "10:30". A text without colons comes back unchanged.
 */
export const formatPickupTime = (time: string): string => time.split(':').slice(0, 2).join(':')

interface Pickup {
  pickupDate: string
  pickupTime: string
}

export const getVerbosePickupDateTime = ({ pickupDate, pickupTime }: Pickup): string =>
  `${formatPickupDate(pickupDate)} kl. ${formatPickupTime(pickupTime)}`

export const capitalize = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1)

/** Weekday, day, month and year of a written date, without the Danish "d.", and the time. */
export function parseLocaleDate(dateText: string, time: string): string {
  // "torsdag d. 24. december 2026" leaves "torsdag" and three further words; anything after the
  // year is cut off below.
  const [weekday = '', ...others] = dateText.split(' ').filter((token) => token !== 'd.')
  return `${[capitalize(weekday), ...others.slice(0, 3)].join(' ')} kl. ${formatPickupTime(String(time))}`
}

/**
 * A language that is not listed gives undefined, and the date then keeps the locale it already
 * has.
 */
const locales: Record<string, string | undefined> = { da: 'da', en: 'en-GB', no: 'nb', de: 'de' }

export function getLocaleDate(
  { pickupDate, pickupTime }: Pickup,
  language: string,
  format = 'DDDD',
  mode: 'dateOnly' | 'timeOnly' | '' = '',
): string {
  // The time is returned as it was given, seconds included, and the format plays no part.
  if (mode === 'timeOnly') return pickupTime
  const date = TimeBox.fromFormat(pickupDate, 'yyyy-MM-dd')
  const locale = locales[language]
  const text = (locale ? date.setLocale(locale) : date).format(format).exec()
  return mode === 'dateOnly' ? text : parseLocaleDate(text, pickupTime)
}

interface NumberedOrder {
  foreignOrderNumber?: string | number | null
  orderOptions?: { newForeignOrderNumber?: string | number | null } | null
}
interface NumberingTenant {
  featureToggle?: { displayNewForeignOrderNumber?: { value?: unknown } } | null
}

/** The point of sale's own order number, or its newer form where the tenant shows that one. */
export function getForeignOrderNumber({ order, tenant }: { order: NumberedOrder; tenant: NumberingTenant }) {
  // Only the boolean true counts; the text 'true' leaves the older number in place.
  const showsNewNumber = tenant.featureToggle?.displayNewForeignOrderNumber?.value === true
  return showsNewNumber && order.foreignOrderNumber
    ? order.orderOptions?.newForeignOrderNumber
    : order.foreignOrderNumber
}

/**
 * A 32-bit hash that may be negative. "abc" runs 97, then 97 * 31 + 98 = 3105, then 3105 * 31 + 99
 * = 96354. `Math.imul` and `| 0` keep long texts within 32 bits, where plain multiplication would
 * lose the low digits.
 */
function hashOf(text: string): number {
  let hash = 0
  for (let index = 0; index < text.length; index += 1)
    hash = (Math.imul(hash, 31) + text.charCodeAt(index)) | 0
  return hash
}

/** The list key of a shown order line; lines without a product have none. */
export function getOrderItemKey(prefix: string | number, line: AnyOrderLine): string | undefined {
  // A combination is known by all its product ids, so the same ids in another order give another
  // key.
  if (line.type === 'CombinatorLine' && 'productIds' in line) {
    return `${prefix}_${hashOf((line.productIds ?? []).join(','))}`
  }
  return line.productId === undefined ? undefined : `${prefix}_${line.productId}`
}
