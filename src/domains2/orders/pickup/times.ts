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
  momentIn,
  namesAnyDate,
  requireCatalog,
  twoDigits,
  type Moment,
  type PickupCatalog,
  type PickupItem,
  type PickupShop,
  type PickupTenant,
} from './basics'
import type { PickupDateTimeRule, PickupRange } from '@/domains2/orders/types'
import { matchesDateOrWeekdayFilter } from '@/domains2/libraries/dateFilters'
import { namesDate } from '@/domains2/libraries/wildcardDates'

/** Minutes since midnight of "HH:mm" or "HH:mm:ss"; seconds don't count. */
export const minuteOf = (time: string) => {
  const [hour = 0, minute = 0] = time.split(':').map(Number)
  return hour * 60 + minute
}

export const timeOf = (minute: number, seconds = '') => {
  return `${twoDigits(Math.floor(minute / 60))}:${twoDigits(minute % 60)}${seconds}`
}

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

const admits = (minute: number, offset: number) => (range: PickupRange) =>
  (range.pickupRangeFrom == null || minute >= minuteOf(range.pickupRangeFrom)) &&
  (range.pickupRangeTo == null || minute <= minuteOf(range.pickupRangeTo) - offset)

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

/** Whether the items can be collected at the moment of `boxDate`. */
export const canBePickedUpAtTime = measured(
  'OrderHelperCanBePickedUpAtTime',
  ({
    boxDate,
    productSelections,
    tenantData,
    shopData = null,
    pickupDateTimeRules,
    includeDisabled = false,
    includePastTimes = true,
    ignoreOffset = false,
    productCatalog,
  }: PickupTimeQuestion): boolean => {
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

    return isPickupMoment(momentIn(boxDate, shopData?.shopTimeZone || productCatalog.pickupTimeZone), {
      productSelections,
      tenantData,
      shopData,
      pickupDateTimeRules,
      includeDisabled,
      includePastTimes,
      ignoreOffset,
      productCatalog,
    })
  },
)

/** The clock's reading decides, so that an hour which the clocks skip can still end a pickup period. */
export function isPickupMoment(
  moment: Moment,
  {
    productSelections,
    tenantData,
    shopData,
    pickupDateTimeRules,
    includeDisabled,
    includePastTimes,
    ignoreOffset,
    productCatalog,
  }: Omit<PickupTimeQuestion, 'boxDate' | 'productCatalog'> & { productCatalog: PickupCatalog },
): boolean {
  const now = momentIn(TimeBox.now(), productCatalog.pickupTimeZone)
  if (includePastTimes && !(moment.millis >= now.millis)) return false

  const shopHours = dayWindow(moment.date, tenantData, shopData ?? null)
  if (!shopHours) return false

  const items = { productSelections, includeDisabled, productCatalog }
  const productIds = getProductIds(items)
  const departmentIds = getDepartmentIds(items)
  const rulesFor = (ids: string[]) =>
    getFilteredRules({ rules: pickupDateTimeRules, productIds: ids, departmentIds, shopId: shopData?.id })
  const rules = rulesFor(productIds)
  const namesThisDate = namesDate(moment.date, now.year)
  if (rules.filter(closesDates).some(namesThisDate)) return false

  const isDateAllowed = (productId: string) => {
    const allowing = rulesFor([productId]).filter((rule) => allowsDates(rule) && namesAnyDate(rule))
    return allowing.length === 0 || allowing.some(namesThisDate)
  }
  if (!productIds.every(isDateAllowed)) return false

  const windows = rules.filter(
    (rule) => rule.isWhitelist && hasRanges(rule) && matchesDateOrWeekdayFilter(moment, rule),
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

  const isAdmitted = admits(moment.minute, offsetOf({ ignoreOffset, tenantData }))
  return candidates.every((ranges) => ranges.some(isAdmitted))
}

export interface OpeningHoursQuestion extends TimeRules {
  boxDate: TimeBox
  timezoneUsed: string
  /** "HH:mm:ss" */
  shopOpeningTime: string
  shopClosingTime: string
  includePastTimes?: boolean
}

/** Whether the moment lies in the shop's opening hours; seconds count and the end is exclusive. */
export const canBePickedUpAtShopOpeningHours = measured(
  'OrderHelperCanBePickedUpAtShopOpeningHours',
  ({
    boxDate,
    tenantData,
    timezoneUsed,
    shopOpeningTime,
    shopClosingTime,
    includePastTimes = true,
    ignoreOffset = false,
  }: OpeningHoursQuestion): boolean => {
    checkTypesOrFail.object.orFail(tenantData, 'tenantData')
    checkTypesOrFail.string.orFail(timezoneUsed, 'timezoneUsed')
    checkTypesOrFail.string.orFail(shopOpeningTime, 'shopOpeningTime')
    checkTypesOrFail.string.orFail(shopClosingTime, 'shopClosingTime')

    const { millis, time } = momentIn(boxDate, timezoneUsed)
    if (includePastTimes && !(millis >= TimeBox.now().unix().exec())) return false
    const closingTime = orEndOfDay(shopClosingTime, shopOpeningTime)
    const lastMinute = Math.max(0, minuteOf(closingTime) - offsetOf({ ignoreOffset, tenantData }))
    return time >= shopOpeningTime && time < timeOf(lastMinute, closingTime.slice(5))
  },
)
