/*
 * Checks the wildcard date filters, the weekday filters and the day ranges against real calendar
 * values. The tests run with a faked clock and a fixed Luxon zone, because a "*" year and the
 * year-end closure are counted from the current year. Each expected list therefore holds for 10
 * March 2026 unless a test moves the clock itself.
 */
import { Settings } from 'luxon'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { matchesDateOrWeekdayFilter } from './dateFilters'
import {
  allowedWeekDays,
  expandWildcardDateFilter,
  getDayRange,
  getQMVUnavailableDates,
  getUnavailableDates,
  namesDate,
  parseWildcardDates,
} from './wildcardDates'

const zone = 'Europe/Copenhagen'

beforeEach(() => {
  Settings.defaultZone = zone
  vi.useFakeTimers({ now: new Date('2026-03-10T09:00:00Z') })
})
afterEach(() => {
  vi.useRealTimers()
  // Luxon's settings are shared by the whole module, so the zone would otherwise outlast these
  // tests.
  Settings.defaultZone = 'system'
})

it('expands filters into dates', () => {
  expect(parseWildcardDates('*-12-24', zone)).toEqual(['2026-12-24', '2027-12-24', '2028-12-24'])
  // The filter is split at hyphens before commas, so "2024,2026" is a list of years, and a year
  // written out may lie in the past.
  expect(parseWildcardDates(['2026-4-1,15', '2024,2026-12-31'], zone)).toEqual([
    '2026-04-01',
    '2026-04-15',
    '2024-12-31',
    '2026-12-31',
  ])
  expect([2024, 2026].map((year) => parseWildcardDates(`${year}-02-*`, zone).length)).toEqual([29, 28])
  // Null means every day of 2026 to 2028, with one leap day in 2028, while an empty list names no
  // day.
  expect([parseWildcardDates(null, zone).length, parseWildcardDates([], zone).length]).toEqual([
    365 * 3 + 1,
    0,
  ])
  expect(expandWildcardDateFilter('*-01-01', '2030-05-05')[0]).toBe('2030-01-01')
})

it('counts a "*" year from the year in the given zone', () => {
  // This instant is 00:30 on 1 January in Copenhagen but still 31 December in Nuuk.
  vi.setSystemTime(new Date('2026-12-31T23:30:00Z'))
  expect(parseWildcardDates('*-01-01', zone)[0]).toBe('2027-01-01')
  expect(parseWildcardDates('*-01-01', 'America/Nuuk')[0]).toBe('2026-01-01')
})

it('knows without listing them which dates a filter names', () => {
  const filters = [
    '*-*-*',
    '*-12-24,31',
    '2025-*-01',
    '2026-3-9',
    '2026-02-*',
    null,
    '',
    [],
    ['*-01-01', '2031-05-05'],
  ]
  // 2028 is the last year that "*" covers here and 2029 the first beyond it; 2025 and 2031 match
  // only where written out.
  const dates = [
    '2025-06-01',
    '2026-01-01',
    '2026-02-28',
    '2026-03-09',
    '2028-12-24',
    '2029-01-01',
    '2031-05-05',
  ]
  for (const dateFilter of filters) {
    const listed = parseWildcardDates(dateFilter, zone)
    for (const date of dates) {
      // The filter and date stand on both sides so that a failure shows which pair disagreed.
      expect([dateFilter, date, namesDate(date, 2026)({ dateFilter })]).toEqual([
        dateFilter,
        date,
        listed.includes(date),
      ])
    }
  }
})

it('joins and intersects the dates of rules', () => {
  const rules = ['2026-05-01,02', '2026-05-02,03'].map((dateFilter) => ({ dateFilter }))
  const datesOf = (pickupDateTimeRules: { dateFilter: string }[], onlyIntersection: boolean) =>
    getUnavailableDates({ pickupDateTimeRules, pickupTimeZone: zone, onlyIntersection })
  expect(datesOf(rules, false)).toEqual(['2026-05-01', '2026-05-02', '2026-05-03'])
  expect(datesOf(rules, true)).toEqual(['2026-05-02'])
  expect(datesOf([...rules, { dateFilter: '2026-06-01' }], true)).toEqual([''])
  expect(datesOf([], true)).toEqual([])
})

it('leaves open the weekdays that no rule names', () => {
  expect(
    allowedWeekDays({ pickupDateTimeRules: [{ weekDayFilter: '6,7' }, { weekDayFilter: '1' }] }),
  ).toEqual([2, 3, 4, 5])
  expect(allowedWeekDays({ pickupDateTimeRules: [] })).toHaveLength(7)
})

it('matches a day by its weekday or its date', () => {
  const sunday = { day: 8, month: 3, year: 2026, weekday: 7 }
  const matches = (weekDayFilter: string | null, dateFilter: string | null) =>
    matchesDateOrWeekdayFilter(sunday, { weekDayFilter, dateFilter })
  // One matching filter is enough, and a null date filter matches nothing here, unlike in
  // parseWildcardDates.
  expect([
    matches('7', '2026-01-01'),
    matches('1', '*-03-08'),
    matches('1,2', '*-03-09'),
    matches(null, null),
  ]).toEqual([true, true, false, false])
})

it('lists the days between two dates, over a clock change and the end of a year', () => {
  // 25 October has 25 hours in Copenhagen, so steps of 24 local hours would repeat a date.
  expect(getDayRange('2026-10-24', '2026-10-26')).toEqual(['2026-10-24', '2026-10-25', '2026-10-26'])
  expect(getDayRange('2026-03-28', '2026-03-30')).toHaveLength(3)
  expect([getDayRange('2026-03-28', '2026-03-28').length, getDayRange('2026-03-28', '2026-03-27')]).toEqual([
    1,
    [],
  ])
  const closure = getQMVUnavailableDates()
  expect([closure.length, closure[0], closure.at(-1)]).toEqual([12, '2026-12-24', '2027-01-04'])
})
