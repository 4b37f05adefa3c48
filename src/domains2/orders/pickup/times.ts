import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { TimeBox } from '@/domains2/libraries/timeBox'
import {
  allowsDates,
  closesDates,
  getDepartmentIds,
  getFilteredRules,
  getProductIds,
  hasRanges,
  measured,
  minuteOf,
  momentIn,
  namesAnyDate,
  requireCatalog,
  timeOf,
  type Moment,
  type PickupCatalog,
  type PickupItem,
  type PickupShop,
  type PickupTenant,
} from './basics'
import type { PickupDateTimeRule, PickupRange } from '@/domains2/orders/types'
import { matchesDateOrWeekdayFilter } from '@/domains2/libraries/dateFilters'
import { namesDate } from '@/domains2/libraries/wildcardDates'

/** A shop that closes at midnight or later is open for the rest of the day. */
const orEndOfDay = (closingTime: string, openingTime: string) =>
  closingTime <= openingTime ? '24:00:00' : closingTime

/** The shop's hours on that date, else the tenant's; null on a day on which the shop is closed. */
export function dayWindow(
  date: string,
  tenantData: PickupTenant,
  shop: PickupShop | null,
): PickupRange | null {
  const hours = shop?.shopWorkingHours?.find((entry) => entry.date === date && entry.type === 'store')
  if (hours) {
    if (!hours.open || !hours.close) return null
    const from = `${hours.open.split('T')[1]?.slice(0, 5)}:00`
    const to = `${hours.close.split('T')[1]?.slice(0, 5)}:00`
    return { pickupRangeFrom: from, pickupRangeTo: orEndOfDay(to, from) }
  }
  const { defaultPickupStartTime: start, defaultPickupEndTime: end } = tenantData
  return {
    pickupRangeFrom: start ? timeOf(start.hour * 60 + start.minute, ':00') : null,
    pickupRangeTo: end ? timeOf(end.hour * 60 + end.minute, ':00') : null,
  }
}

export interface TimeRules {
  ignoreOffset?: boolean
  tenantData: PickupTenant
}

const offsetOf = ({ ignoreOffset, tenantData: { offsetTimeMinutesRangeTo: offset } }: TimeRules) =>
  typeof offset === 'number' && ignoreOffset !== true ? offset : 0

/** In minutes since midnight, both included. */
interface Period {
  from: number
  to: number
}

const periodOf = ({ pickupRangeFrom, pickupRangeTo }: PickupRange, offset: number): Period => ({
  from: pickupRangeFrom == null ? -Infinity : minuteOf(pickupRangeFrom),
  to: pickupRangeTo == null ? Infinity : minuteOf(pickupRangeTo) - offset,
})

export interface PickupTimeQuestion extends TimeRules {
  boxDate: TimeBox
  productSelections: readonly PickupItem[]
  shopData?: PickupShop | null
  pickupDateTimeRules: readonly PickupDateTimeRule[]
  includeDisabled?: boolean
  /** false: times that have passed are admitted. */
  includePastTimes?: boolean
  productCatalog?: PickupCatalog | null
}

/** Made once for a list of moments, then called for each of them. */
export type MomentTest = (moment: Moment) => boolean

type KnownItems = Omit<PickupTimeQuestion, 'boxDate' | 'productCatalog'> & { productCatalog: PickupCatalog }

/** The periods that opening hours and rules allow on a day, as one list for each: a time must lie in a period of every list. */
function periodsOfDay(
  day: Moment,
  thisYear: number,
  { tenantData, shopData = null, pickupDateTimeRules, productCatalog, ignoreOffset, ...items }: KnownItems,
): Period[][] {
  const never = [[]]
  const shopHours = dayWindow(day.date, tenantData, shopData)
  if (!shopHours) return never

  const productIds = getProductIds({ ...items, productCatalog })
  const departmentIds = getDepartmentIds({ ...items, productCatalog })
  const rulesFor = (ids: string[]) =>
    getFilteredRules({ rules: pickupDateTimeRules, productIds: ids, departmentIds, shopId: shopData?.id })
  const rules = rulesFor(productIds)
  const namesThisDate = namesDate(day.date, thisYear)
  if (rules.filter(closesDates).some(namesThisDate)) return never

  const isDateAllowed = (productId: string) => {
    const allowing = rulesFor([productId]).filter((rule) => allowsDates(rule) && namesAnyDate(rule))
    return allowing.length === 0 || allowing.some(namesThisDate)
  }
  if (!productIds.every(isDateAllowed)) return never

  const windows = rules.filter(
    (rule) => rule.isWhitelist && hasRanges(rule) && matchesDateOrWeekdayFilter(day, rule),
  )
  const isCovered = (productId: string) => {
    const { departmentId } = productCatalog.getProduct(productId, true)
    return windows.some(
      ({ productFilter, departmentFilter }) =>
        (!Array.isArray(productFilter) || productFilter.includes(productId)) &&
        (!Array.isArray(departmentFilter) || departmentFilter.includes(departmentId as number)),
    )
  }
  const needsShopHours = windows.length === 0 || !productIds.every(isCovered)
  const candidates = windows.map((rule) => rule.pickupRanges ?? [])
  if (needsShopHours) candidates.unshift([shopHours])

  const offset = offsetOf({ ignoreOffset, tenantData })
  return candidates.map((ranges) => ranges.map((range) => periodOf(range, offset)))
}

/**
 * Makes a test of whether the items can be collected at a moment. Use one test for a whole list of moments: what holds for
 * a day is worked out only once. The time on the clock decides, so a pickup period can also end in an hour that is skipped
 * when the clocks go forward.
 */
export function pickupTest(question: Omit<PickupTimeQuestion, 'boxDate'>): MomentTest {
  const { productSelections, tenantData, shopData, pickupDateTimeRules, productCatalog } = question
  checkTypesOrFail.object.orFail(tenantData, 'tenantData')
  checkTypesOrFail.array.orFail(productSelections, 'productSelections')
  checkTypesOrFail.array.orFail(pickupDateTimeRules, 'pickupDateTimeRules')
  requireCatalog(productCatalog)
  if (shopData) {
    checkTypesOrFail.object.orFail(shopData, 'shopData')
    if (shopData.shopWorkingHours != null) {
      checkTypesOrFail.array.orFail(shopData.shopWorkingHours, 'shopWorkingHours')
    }
  }

  const now = momentIn(TimeBox.now(), productCatalog.pickupTimeZone)
  const days = new Map<string, Period[][]>()
  return (moment) => {
    if (question.includePastTimes !== false && !(moment.millis >= now.millis)) return false
    const periods = days.get(moment.date) ?? periodsOfDay(moment, now.year, { ...question, productCatalog })
    days.set(moment.date, periods)
    return periods.every((choice) =>
      choice.some(({ from, to }) => moment.minute >= from && moment.minute <= to),
    )
  }
}

/** Whether the items can be collected at the moment of `boxDate`. */
export const canBePickedUpAtTime = measured(
  'OrderHelperCanBePickedUpAtTime',
  ({ boxDate, ...question }: PickupTimeQuestion): boolean => {
    const isPossible = pickupTest(question)
    const zone = question.shopData?.shopTimeZone || question.productCatalog?.pickupTimeZone
    return isPossible(momentIn(boxDate, zone))
  },
)

export interface OpeningHoursQuestion extends TimeRules {
  /** "HH:mm:ss" */
  shopOpeningTime: string
  shopClosingTime: string
  includePastTimes?: boolean
}

/** Whether a moment lies in the shop's opening hours; seconds count and the end is exclusive. */
export function openingHoursTest({
  tenantData,
  shopOpeningTime,
  shopClosingTime,
  includePastTimes = true,
  ignoreOffset = false,
}: OpeningHoursQuestion): MomentTest {
  checkTypesOrFail.object.orFail(tenantData, 'tenantData')
  checkTypesOrFail.string.orFail(shopOpeningTime, 'shopOpeningTime')
  checkTypesOrFail.string.orFail(shopClosingTime, 'shopClosingTime')

  const now = TimeBox.now().unix().exec()
  const closingTime = orEndOfDay(shopClosingTime, shopOpeningTime)
  const lastMinute = Math.max(0, minuteOf(closingTime) - offsetOf({ ignoreOffset, tenantData }))
  const end = timeOf(lastMinute, closingTime.slice(5))
  return ({ millis, time }) => (!includePastTimes || millis >= now) && time >= shopOpeningTime && time < end
}

export const canBePickedUpAtShopOpeningHours = measured(
  'OrderHelperCanBePickedUpAtShopOpeningHours',
  ({
    boxDate,
    timezoneUsed,
    ...question
  }: OpeningHoursQuestion & { boxDate: TimeBox; timezoneUsed: string }): boolean => {
    checkTypesOrFail.string.orFail(timezoneUsed, 'timezoneUsed')
    return openingHoursTest(question)(momentIn(boxDate, timezoneUsed))
  },
)
