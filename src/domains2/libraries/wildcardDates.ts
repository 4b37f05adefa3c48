import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { TimeBox } from '@/domains2/libraries/timeBox'
import { weekDaysOf, type DatedRule } from './dateFilters'

/** "2026-12-24", "*-12-24,31", several of them, or nothing for every day. */
export type DateFilter = string | string[] | null | undefined

/** A "*" stands for this year and the two after it. */
const YEARS_AHEAD = 3

const months = Array.from({ length: 12 }, (_, index) => twoDigits(index + 1))

function twoDigits(value: string | number) {
  return `0${value}`.slice(-2)
}

const filtersOf = (filter: DateFilter): string[] => (Array.isArray(filter) ? filter : [filter || '*-*-*'])

const daysIn = (year: string, month: string) =>
  new Date(Date.UTC(Number(year), Number(month), 0)).getUTCDate()

const yearIn = (zone: string): number => TimeBox.now().convertTimezones(zone).year().exec()

function expand(filter: string, firstYear: number): string[] {
  const [year = '', month = '', day = ''] = filter.split('-')
  const years =
    year === '*'
      ? Array.from({ length: YEARS_AHEAD }, (_, index) => String(firstYear + index))
      : year.split(',')
  const listed = (part: string) => part.split(',').map(twoDigits)
  return years.flatMap((y) =>
    (month === '*' ? months : listed(month)).flatMap((m) =>
      (day === '*'
        ? Array.from({ length: daysIn(y, m) }, (_, index) => twoDigits(index + 1))
        : listed(day)
      ).map((d) => `${y}-${m}-${d}`),
    ),
  )
}

/** Every "yyyy-MM-dd" that the filters name; a "*" year is the current one in the zone and the next two. */
export function parseWildcardDates(dateFilter: DateFilter, pickupTimeZone: string): string[] {
  checkTypesOrFail.string.orFail(pickupTimeZone, 'pickupTimeZone')
  const firstYear = yearIn(pickupTimeZone)
  return filtersOf(dateFilter).flatMap((filter) => expand(filter, firstYear))
}

/** The same for one filter, with the "*" years counted from a reference date. */
export const expandWildcardDateFilter = (filter: string, referenceDate: string | Date): string[] =>
  expand(
    filter,
    typeof referenceDate === 'string'
      ? TimeBox.fromISO(referenceDate).year().exec()
      : referenceDate.getFullYear(),
  )

/**
 * Asks whether rules name a date, as if all their dates had been listed, but without listing them:
 * a catalog asks this for every product that it shows. `firstYear` is the first that a "*" stands for.
 */
export function namesDate(date: string, firstYear: number) {
  const [year = '', month = '', day = ''] = date.split('-')
  const isCoveredYear = Number(year) >= firstYear && Number(year) < firstYear + YEARS_AHEAD
  const holds = (part: string, value: string) =>
    part === '*' || part.split(',').map(twoDigits).includes(value)
  return ({ dateFilter }: DatedRule): boolean =>
    filtersOf(dateFilter).some((filter) => {
      const [years = '', monthPart = '', dayPart = ''] = filter.split('-')
      return (
        (years === '*' ? isCoveredYear : years.split(',').includes(year)) &&
        holds(monthPart, month) &&
        holds(dayPart, day)
      )
    })
}

interface DatesOfRules {
  pickupDateTimeRules: DatedRule[]
  pickupTimeZone: string
  onlyIntersection?: boolean
}

/**
 * The dates that any of the rules names, or those that all of them name.
 * Rules without a common date give one empty text, so that "not empty and not among them" refuses every date.
 */
export function getUnavailableDates({
  pickupDateTimeRules,
  pickupTimeZone,
  onlyIntersection = false,
}: DatesOfRules): string[] {
  checkTypesOrFail.array.orFail(pickupDateTimeRules, 'pickupDateTimeRules')
  const [first, ...others] = pickupDateTimeRules.map(
    ({ dateFilter }) => new Set(parseWildcardDates(dateFilter, pickupTimeZone)),
  )
  if (!first) return []
  if (!onlyIntersection) return [...new Set([first, ...others].flatMap((dates) => [...dates]))]
  const common = [...first].filter((date) => others.every((dates) => dates.has(date)))
  return common.length ? common : ['']
}

/** The weekdays, 1 Monday to 7 Sunday, that none of the rules names. */
export function allowedWeekDays({ pickupDateTimeRules }: { pickupDateTimeRules: DatedRule[] }): number[] {
  checkTypesOrFail.array.orFail(pickupDateTimeRules, 'pickupDateTimeRules')
  const named = new Set(pickupDateTimeRules.flatMap(weekDaysOf))
  return [1, 2, 3, 4, 5, 6, 7].filter((weekday) => !named.has(weekday))
}

/** All days from the first date to the last, both included. */
export function getDayRange(firstDate: string, lastDate: string): string[] {
  const dates: string[] = []
  const day = new Date(`${firstDate}T00:00:00Z`)
  for (
    const last = Date.parse(`${lastDate}T00:00:00Z`);
    day.getTime() <= last;
    day.setUTCDate(day.getUTCDate() + 1)
  ) {
    dates.push(day.toISOString().slice(0, 10))
  }
  return dates
}

/** The drive-in's closure around the end of this year. */
export function getQMVUnavailableDates(): string[] {
  const year = TimeBox.now().year().exec()
  return getDayRange(`${year}-12-24`, `${year + 1}-01-04`)
}
