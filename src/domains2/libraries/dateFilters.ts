import type { PickupDateTimeRule } from '@/domains2/orders/types'

/* Works on plain numbers, so that the catalog can be loaded without the date library. */

export type DatedRule = Pick<PickupDateTimeRule, 'dateFilter' | 'weekDayFilter'>

export interface CalendarDay {
  day: number
  month: number
  year: number
  weekday: number
}

export const weekDaysOf = ({ weekDayFilter }: DatedRule): number[] =>
  (weekDayFilter ?? '').split(',').map((item) => parseInt(item, 10))

/** True when the rule names the weekday or the date; here a "*" year is any year, and no filter matches nothing. */
export function matchesDateOrWeekdayFilter(
  { day, month, year, weekday }: CalendarDay,
  rule: DatedRule,
): boolean {
  if (rule.weekDayFilter && weekDaysOf(rule).includes(weekday || 7)) return true
  const holds = (part = '', value: number) =>
    part.split(',').some((item) => item === '*' || parseInt(item, 10) === value)
  return [rule.dateFilter ?? []].flat().some((filter) => {
    const [years, monthPart, dayPart] = filter.split('-')
    return filter !== '' && holds(years, year) && holds(monthPart, month) && holds(dayPart, day)
  })
}

/** Filters look like "2026-12-24" or "*-12-24", where "*" matches any year. */
export const isDateNamed = (date: string, filters: string[]): boolean => {
  const [year, month, day] = date.split('-').map(Number)
  return matchesDateOrWeekdayFilter(
    { year: year ?? NaN, month: month ?? NaN, day: day ?? NaN, weekday: NaN },
    { dateFilter: filters },
  )
}
