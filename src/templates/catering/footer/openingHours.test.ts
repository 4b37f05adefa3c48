/*
 * Checks the pure functions that turn hours into lines of text, for a brand with uniform hours and
 * for a single shop. Lines go through hoursText, so the tests compare what a reader of the footer
 * sees.
 */
import { expect, test } from 'vitest'
import type { Shop, ShopWorkingHours } from '@/services/contracts'
import { hoursText, usualWeek, weekOfShop } from './openingHours'

/**
 * Twenty minutes past midnight, local time: in a zone ahead of UTC, a date taken in UTC would
 * still be the 9th and shift the week by a day.
 */
const wednesday = new Date(2027, 2, 10, 0, 20)
const holidays = [{ date: '2027-03-12', name: 'Helligdag' }]

/**
 * Leaving out the times makes a closed day with null for both; more comes last and so can override
 * any field.
 */
const day = (date: string, times?: [string, string], more: Partial<ShopWorkingHours> = {}) => ({
  type: 'store',
  date,
  open: times ? `${date}T${times[0]}:00+01:00` : null,
  close: times ? `${date}T${times[1]}:00+01:00` : null,
  closed: !times,
  ...more,
})
const shop = (...shopWorkingHours: ShopWorkingHours[]): Shop => ({
  id: '1',
  shopName: 'Shop',
  shopWorkingHours,
})

test('a brand with the same hours everywhere tells the next seven days', () => {
  const week = usualWeek(wednesday, { opens: '07:00', closes: '21:00', holidays })
  expect(week.map(hoursText)).toEqual([
    'Onsdag - 07:00 - 21:00',
    'Torsdag - 07:00 - 21:00',
    'Fredag - Lukket - Helligdag',
    'Lørdag - 07:00 - 21:00',
    'Søndag - 07:00 - 21:00',
    'Mandag - 07:00 - 21:00',
    'Tirsdag - 07:00 - 21:00',
  ])
})

test('a shop tells its own days, holidays or not', () => {
  const own = shop(
    day('2027-03-11', ['09:00', '20:00']),
    day('2027-03-11', ['06:00', '22:00'], { type: 'kitchen' }),
    day('2027-03-12'),
    day('2027-03-13'),
    // Marked as open, but without times.
    day('2027-03-14', undefined, { closed: false }),
  )
  const textsWith = (...otherShops: Shop[]) => weekOfShop(own, { holidays, otherShops }).map(hoursText)
  // The kitchen's entry is dropped, so Torsdag appears once. Søndag counts as closed because a day
  // needs both times to be open.
  expect(textsWith()).toEqual([
    'Torsdag - 09:00 - 20:00',
    'Fredag - Lukket - Helligdag',
    'Lørdag - Lukket',
    'Søndag - Lukket',
  ])
  expect(textsWith(shop(day('2027-03-12', ['10:00', '14:00'])))[1]).toBe(
    'Fredag - Lukket - Helligdag (enkelte butikker undtaget)',
  )
  // The shop's own times win over the holiday, so its name isn't mentioned.
  const openOnHoliday = shop(day('2027-03-12', ['10:00', '14:00']))
  expect(weekOfShop(openOnHoliday, { holidays }).map(hoursText)).toEqual(['Fredag - 10:00 - 14:00'])
})
