/*
 * Works out when a shop hands over orders on one date and picks the start or end that fits a given
 * moment. The ranges come from the rules' own windows, else from the hours of the day, and stay
 * sorted and disjoint. periodTime turns the moment into the pickup zone, lets a chooser pick from
 * the ranges and puts the pick to pickupTest before returning it.
 */
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { TimeBox } from '@/domains2/libraries/timeBox'
import {
  allowsDates,
  closesDates,
  getFilteredRules,
  hasRanges,
  instantOf,
  measured,
  minuteOf,
  momentIn,
  namesAnyDate,
  timeOf,
  type Moment,
  type PickupCatalog,
  type PickupShop,
} from './basics'
import { dayWindow, pickupTest, type TimeRules } from './times'
import type { PickupDateTimeRule, PickupRange } from '@/domains2/orders/types'
import { matchesDateOrWeekdayFilter } from '@/domains2/libraries/dateFilters'
import { namesDate } from '@/domains2/libraries/wildcardDates'

export interface TimeRange {
  from: string
  to: string
}

const toTimeRange = ({ pickupRangeFrom, pickupRangeTo }: PickupRange): TimeRange => ({
  from: pickupRangeFrom ?? '00:00:00',
  to: pickupRangeTo ?? '23:59:00',
})

/** Overlapping and touching ranges of one rule become one. */
function merge(ranges: TimeRange[]): TimeRange[] {
  const merged: TimeRange[] = []
  // Order by start, then end, lets the loop compare with the last merged range alone. The joined
  // strings sort correctly because the times have a fixed width.
  const inOrder = [...ranges].sort((a, b) => (a.from + a.to).localeCompare(b.from + b.to))
  for (const range of inOrder) {
    const last = merged.at(-1)
    // Touching ranges join because the comparison is strict: 08:00-10:00 and 10:00-12:00 give
    // 08:00-12:00. The range is copied since its end may be moved later.
    if (!last || last.to < range.from) merged.push({ ...range })
    else if (last.to < range.to) last.to = range.to
  }
  return merged
}

/**
 * Between rules, ranges that merely touch leave nothing: 08:00-10:00 and 10:00-12:00 would give
 * 10:00-10:00, which the filter drops.
 */
const intersect = (some: TimeRange[], others: TimeRange[]): TimeRange[] =>
  some.flatMap((a) =>
    others
      .map((b) => ({ from: a.from > b.from ? a.from : b.from, to: a.to < b.to ? a.to : b.to }))
      .filter(({ from, to }) => from < to),
  )

/** The times of day that every rule allows, in order. */
export function mergeAndIntersectPickupRanges(
  rules: readonly Pick<PickupDateTimeRule, 'pickupRanges'>[],
): TimeRange[] {
  // No rules at all give an empty list; a rule without ranges empties the whole intersection.
  const [first = [], ...others] = rules.map(({ pickupRanges }) =>
    merge((pickupRanges ?? []).map(toTimeRange)),
  )
  return others.reduce(intersect, first)
}

export interface PickupPeriodQuestion extends TimeRules {
  boxDate: TimeBox
  pickupDateTimeRules: readonly PickupDateTimeRule[]
  shopData?: PickupShop | null
  includeDisabled?: boolean
  includePastTimes?: boolean
  pickupTimeZone: string
}

/** The pickup periods of a date, as the rules that are meant for all products leave them. */
export function getPickupRangesForDate(
  moment: Moment,
  { shopData = null, pickupDateTimeRules, tenantData, pickupTimeZone }: PickupPeriodQuestion,
): TimeRange[] {
  const rules = getFilteredRules({
    rules: pickupDateTimeRules,
    productIds: [],
    departmentIds: [],
    shopId: shopData?.id,
  })
  const namesThisDate = namesDate(moment.date, momentIn(TimeBox.now(), pickupTimeZone).year)
  if (rules.filter(closesDates).some(namesThisDate)) return []
  const allowing = rules.filter((rule) => allowsDates(rule) && namesAnyDate(rule))
  if (allowing.length && !allowing.some(namesThisDate)) return []

  // Windows replace the shop's hours and aren't cut by them, so they are returned even for a day
  // on which the shop is closed.
  const windows = rules.filter((rule) => hasRanges(rule) && matchesDateOrWeekdayFilter(moment, rule))
  if (windows.length) return mergeAndIntersectPickupRanges(windows)
  const shopHours = dayWindow(moment.date, tenantData, shopData)
  if (!shopHours) return []
  const { from, to } = toTimeRange(shopHours)
  // dayWindow ends at 24:00:00 for a shop that closes at midnight or later; the period then ends
  // at 23:59:00.
  return [{ from, to: to >= '24' ? '23:59:00' : to }]
}

const startOfPeriod = (ranges: TimeRange[], minute: number) => {
  // A moment exactly on a start falls to the second search, which finds that same start.
  const current = ranges.find(({ from, to }) => minuteOf(from) < minute && minuteOf(to) >= minute)
  return (current ?? ranges.find(({ from }) => minuteOf(from) >= minute))?.from
}

const endOfPeriod = (ranges: TimeRange[], minute: number) =>
  ranges.find(({ to }) => minuteOf(to) >= minute)?.to

function periodTime(
  question: PickupPeriodQuestion,
  choose: (ranges: TimeRange[], minute: number) => string | undefined,
  kind: 'opening' | 'closing',
): string | null {
  const { boxDate, pickupTimeZone, shopData } = question
  checkTypesOrFail.string.orFail(pickupTimeZone, 'pickupTimeZone')
  const moment = momentIn(boxDate, pickupTimeZone)
  const chosen = choose(getPickupRangesForDate(moment, question), moment.minute)
  if (!chosen) return null

  const time = timeOf(minuteOf(chosen))
  const isLegal = pickupTest({
    ...question,
    productSelections: [],
    productCatalog: { pickupTimeZone } as PickupCatalog,
  })
  const millis = instantOf(moment.date, time, pickupTimeZone)
  // For the present moment, a running period has already begun, so includePastTimes must be false
  // or the test refuses its start. A positive offset cuts the ends inside the test, so an uncut
  // closing time such as 11:00 is refused unless ignoreOffset is true.
  if (!isLegal({ ...moment, minute: minuteOf(chosen), millis })) {
    throw new Error(`${shopData?.shopNameAlias ?? ''} have selected wrong ${kind} hours of ${time}`)
  }
  return time
}

/** "HH:mm": the start of the pickup period that holds the moment, else of the next one that day, else null. */
export const getEarliestPickupTime = measured(
  'OrderHelperGetEarliestPickupTime',
  (question: PickupPeriodQuestion): string | null => periodTime(question, startOfPeriod, 'opening'),
)

/** "HH:mm": the end of the first pickup period of that day that has not ended before the moment, else null. */
export const getLatestPickupTime = (question: PickupPeriodQuestion): string | null =>
  periodTime(question, endOfPeriod, 'closing')
