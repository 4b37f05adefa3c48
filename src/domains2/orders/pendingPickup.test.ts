/*
 * Pins the countdown text to a fixed clock.
 */
import { expect, it } from 'vitest'
import { timeUntilPickup } from './pendingPickup'

it.each([
  ['13:44', '1 h 45 min'],
  ['13:59', '2 h'],
  ['12:10', '11 min'],
  ['11:59', ''],
])('counts down to %s in the shop’s time zone', (pickupTime, text) => {
  // 13:44 is 104 minutes 50 seconds away, rounded up to 105.
  const now = new Date('2030-06-03T11:59:10+02:00')
  expect(timeUntilPickup({ pickupDate: '2030-06-03', pickupTime }, 'Europe/Copenhagen', now)).toBe(text)
})
