import type { PickupDateTimeRule } from '@/domains2/orders/types'

/* Which days a rule names, asked of plain numbers: the catalog comes without the date library. */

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

/** "*-12-24" and the like; a "*" year holds the date's own year. */
export const isDateNamed = (date: string, filters: string[]): boolean => {
  const [year, month, day] = date.split('-').map(Number)
  return matchesDateOrWeekdayFilter(
    { year: year ?? NaN, month: month ?? NaN, day: day ?? NaN, weekday: NaN },
    { dateFilter: filters },
  )
}
