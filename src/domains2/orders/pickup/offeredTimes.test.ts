/*
 * Tests the list of offered times and its grouping with offers that lie on the borders between the
 * parts of the day.
 */
import { expect, it } from 'vitest'
import { dayPartsOf, offeredTimes } from './offeredTimes'

const offers = ['00:00', '11:15', '11:30', '12:59', '13:00', '16:59', '17:00'].map((time) => {
  const [hour = 0, minute = 0] = time.split(':').map(Number)
  return { hour, minute }
})

it('groups the times of a day, in the order of the kitchen', () => {
  // 00:00 is missing because the morning starts at 00:01.
  expect(dayPartsOf(offeredTimes(offers))).toEqual([
    { name: 'morning', times: ['11:15', '11:30', '12:59'] },
    { name: 'afternoon', times: ['13:00', '16:59'] },
    { name: 'evening', times: ['17:00'] },
  ])
  expect(dayPartsOf(['18:30'])).toEqual([{ name: 'evening', times: ['18:30'] }])
})

// "9:30:00" becomes "09:30" before the comparison as text, so 11:15 is the first time left.
it.each([
  ['11:30', '11:30'],
  ['9:30:00', '11:15'],
  ['17:00', '17:00'],
  // These opening times can't be read, so no time is cut off.
  ['7.30', '00:00'],
  ['25:00', '00:00'],
])('offers a drive-in that opens at %s nothing before %s', (driveInFrom, first) => {
  expect(offeredTimes(offers, { driveInFrom })[0]).toBe(first)
})
