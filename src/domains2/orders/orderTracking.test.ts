/*
 * Checks what a customer is told while waiting: when the food is ready, how often a delivery is
 * asked about, whether a sale has arrived, and how addresses, phone links and countdowns read. The
 * current time is passed in as an argument, so the cases need no fake clock.
 */
import { expect, it } from 'vitest'
import {
  addressLines,
  getDeliveryContactPhoneLink,
  hasSaleArrived,
  monitoringAlarmId,
  nextDeliveryCheckMS,
  readinessOf,
  timeUntilPickup,
} from './orderTracking'

const now = new Date('2030-06-03T12:00:00+02:00')
/**
 * The pickup is written in the shop's local time; the shared `now` is noon in Copenhagen in summer
 * time, which is 11:00 in London.
 */
const order = (pickupTime: string | null, shopTimeZone = 'Europe/Copenhagen') => ({
  pickupDate: '2030-06-03',
  pickupTime,
  shopTimeZone,
})

// The first two cases stand on either side of the 59-minute limit: 58 minutes and 59 seconds count
// down as 58, a full 59 minutes name the time of day. In London 11:10 is ten minutes ahead of
// `now`.
it.each([
  ['a minute before the hour', order('12:58:59'), { kind: 'in', minutes: 58 }],
  ['later today', order('12:59:00'), { kind: 'at', time: '12:59' }],
  ['a time that has come', order('12:00'), { kind: 'soon' }],
  ['no readable time', order('ASAP'), { kind: 'soon' }],
  ['a shop in another zone', order('11:10', 'Europe/London'), { kind: 'in', minutes: 10 }],
])('tells when the food is ready: %s', (_, pickup, expected) => {
  expect(readinessOf(pickup, now)).toEqual(expected)
  expect(readinessOf(pickup, now, true)).toEqual({ kind: 'soon' })
})

// 10:59 is 61 minutes ago, just past the hour after which nothing is promised, not even for an
// order wanted as soon as possible.
it.each([
  ['that is long over', order('10:59')],
  ['that nothing is known of', {}],
])('promises no food of an order %s', (_, pickup) => {
  expect([readinessOf(pickup, now), readinessOf(pickup, now, true)]).toEqual([undefined, undefined])
})

// The limits are exclusive: exactly 120 minutes no longer counts as more than 120 and takes the
// next pause, 10 minutes. At zero or below no limit matches, which leaves 15 seconds.
it.each([
  [180, 15 * 60],
  [120, 10 * 60],
  [10, 60],
  [4, 30],
  [0, 15],
  [-1, 15],
])('with the courier %s minutes away, asks again after %s seconds', (minutes, seconds) => {
  const pickupTime = new Date(now.getTime() + minutes * 60_000).toISOString()
  expect(nextDeliveryCheckMS({ pickupTime }, now)).toBe(seconds * 1000)
})

it('asks about a delivery at once while nothing is known of it', () => {
  expect(nextDeliveryCheckMS(null, now)).toBe(500)
  // An unreadable time gives NaN, which is greater than no limit, so it ends at the shortest pause
  // of the table's fallback.
  expect(nextDeliveryCheckMS({ pickupTime: 'soon' }, now)).toBe(15_000)
})

it('finds a sale in the monitoring, and believes only a clear answer', () => {
  expect(monitoringAlarmId('XY1234', 'd1')).toBe('XYD1011234')
  const fatal = { drummelSalesRegistrationSent: -1 }
  expect(hasSaleArrived({ event: { fatal } })).toBe(true)
  expect(hasSaleArrived({ event: { fatal: { drummelSalesRegistrationSent: 0 } } })).toBe(false)
  // The mere presence of `error` counts, even when it is null, and outweighs the negative mark.
  expect(
    hasSaleArrived({ event: { fatal, status: { drummelSalesRegistrationSent: { error: null } } } }),
  ).toBe(false)
  expect(hasSaleArrived({})).toBe(false)
})

it('reads an address whatever blanks it was written with', () => {
  // The part after the second comma, here the country, is dropped.
  expect(addressLines('\n\t\tStorgade 1,\n\t\t8000\n\t\t  Aarhus C, Danmark')).toEqual([
    'Storgade 1',
    '8000 Aarhus C',
  ])
  expect(addressLines('Storgade 1')).toEqual(['Storgade 1'])
  expect(addressLines(undefined)).toEqual([])
})

it('calls the kitchen that the server names, else the brand’s own', () => {
  const linkFor = (contactPhone?: string) =>
    getDeliveryContactPhoneLink({ getters: { tenantSettings: { delivery: { contactPhone } } } } as never)
  expect(linkFor('+45 70')).toBe('tel:+45 70')
  expect(linkFor('')).toBe(linkFor())
})

it.each([
  ['13:44', '1 h 45 min'],
  ['13:59', '2 h'],
  ['12:10', '11 min'],
  ['11:59', ''],
])('counts down to %s in the shop’s time zone', (pickupTime, text) => {
  // Ten seconds past the minute show the rounding up: 13:44 is 1 h 44 min 50 s away and reads "1 h
  // 45 min", and 13:59 rounds to 120 minutes, where the zero minutes are left out.
  const now = new Date('2030-06-03T11:59:10+02:00')
  expect(timeUntilPickup({ pickupDate: '2030-06-03', pickupTime }, 'Europe/Copenhagen', now)).toBe(text)
})
