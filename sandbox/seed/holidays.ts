/*
 * Computes the closing days for 2024 to 2035 from fixed dates and offsets from Easter. Dates are
 * ISO text, so sorting them as strings also sorts them by time.
 */
import { DateTime } from 'luxon'
import type { Holiday } from '@/services/contracts'

/** Easter Sunday in the Gregorian calendar. */
function easter(year: number): DateTime {
  // For 2024: century 20, golden 10, moon 4, full 4, weekday 1 and day 3, which gives 31 March.
  const century = Math.floor(year / 100)
  const golden = year % 19
  const moon =
    (19 * golden + century - Math.floor(century / 4) - Math.floor((8 * century + 13) / 25) + 15) % 30
  // Lowers 29 to 28, and 28 to 27 when golden is above 10.
  const full =
    moon - Math.floor(moon / 28) * (1 - Math.floor(29 / (moon + 1)) * Math.floor((21 - golden) / 11))
  const weekday = (year + Math.floor(year / 4) + full + 2 - century + Math.floor(century / 4)) % 7
  // Up to 3 falls in March; from 4 on, the month becomes 4 and 31 days are taken off.
  const day = full - weekday
  const month = 3 + Math.floor((day + 40) / 44)
  return DateTime.utc(year, month, day + 28 - 31 * Math.floor(month / 4))
}

const fixed: [monthAndDay: string, name: string][] = [
  ['01-01', 'Nytårsdag'],
  ['06-05', 'Grundlovsdag'],
  ['12-24', 'Juleaften'],
  ['12-25', '1. juledag'],
  ['12-26', '2. juledag'],
]
/**
 * A moving day can meet a fixed one: Easter 2028 is 16 April, so 5 June is listed twice.
 */
const afterEaster: [days: number, name: string][] = [
  [-3, 'Skærtorsdag'],
  [-2, 'Langfredag'],
  [0, 'Påskedag'],
  [1, '2. påskedag'],
  [39, 'Kristi himmelfartsdag'],
  [49, 'Pinsedag'],
  [50, '2. pinsedag'],
]

const movingOf = (year: number): Holiday[] =>
  afterEaster.map(([days, name]) => ({ date: easter(year).plus({ days }).toISODate() ?? '', name }))

/** The years that a test may travel to. */
const years = Array.from({ length: 12 }, (_, index) => 2024 + index)

/** Days on which Danish shops are closed. */
export const danishHolidays: readonly Holiday[] = years
  .flatMap((year) => [...fixed.map(([day, name]) => ({ date: `${year}-${day}`, name })), ...movingOf(year)])
  .sort((a, b) => a.date.localeCompare(b.date))

/** The same days as rules name them; "*" is any year. */
export const holidayFilters: readonly string[] = [
  ...fixed.map(([day]) => `*-${day}`),
  ...years.flatMap((year) => movingOf(year).map(({ date }) => date)),
]
