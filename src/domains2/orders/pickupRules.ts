import type { TenantConfig } from '@/config/tenants/types'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'
import type { Shop } from '@/services/contracts'
import { apmDecorator, ApmSpanType } from '@/services/monitoring'
import type { PickupDateTimeRule, PickupRange, Product, ProductCatalog } from './types'
import {
  allowedWeekDays,
  getQMVUnavailableDates,
  matchesDateOrWeekdayFilter,
  namesDate,
} from './wildcardDates'

/** A basket item, or a plain catalog product in its place. */
export type PickupItem = { productId?: string; id?: string }
type PickupCatalog = Pick<ProductCatalog, 'getProduct' | 'pickupTimeZone'>
export type PickupTenant = Pick<
  TenantConfig,
  | 'allowOrderPickupSameDay'
  | 'defaultLeadTime'
  | 'defaultPickupStartTime'
  | 'defaultPickupEndTime'
  | 'offsetTimeMinutesRangeTo'
>
export type PickupShop = Partial<Pick<Shop, 'id' | 'shopTimeZone' | 'shopWorkingHours' | 'shopNameAlias'>>

const measured = <A extends unknown[], R>(apmLabel: string, run: (...args: A) => R): ((...args: A) => R) =>
  apmDecorator(run, { apmLabel, apmType: ApmSpanType.PURE_FUNCTION })

function requireCatalog(catalog: PickupCatalog | null | undefined): asserts catalog is PickupCatalog {
  if (!catalog) throw AppErrors.ProductCatalogInvalid()
}

// Items

interface ItemsOfCatalog {
  productSelections: readonly PickupItem[]
  includeDisabled?: boolean
  productCatalog?: PickupCatalog | null
}

const idOf = (item: PickupItem) => (item.productId ?? item.id) as string

function keptProducts({ productSelections, includeDisabled, productCatalog }: ItemsOfCatalog): Product[] {
  requireCatalog(productCatalog)
  return productSelections
    .map((item) => productCatalog.getProduct(idOf(item), true))
    .filter((product) => includeDisabled || product.disabled !== true)
}

export const getProductIds = (items: ItemsOfCatalog): string[] => keptProducts(items).map(({ id }) => id)

export const getDepartmentIds = (items: ItemsOfCatalog): number[] => [
  ...new Set(keptProducts(items).map(({ departmentId }) => departmentId as number)),
]

// Rules

interface RuleScope {
  rules: readonly PickupDateTimeRule[]
  productIds: readonly string[]
  departmentIds: readonly number[]
  shopId?: string | null
}

/** An empty list restricts a rule to nothing; a rule for certain shops needs a known shop. */
export function getFilteredRules({
  rules,
  productIds,
  departmentIds,
  shopId,
}: RuleScope): PickupDateTimeRule[] {
  const shares = <T>(filter: T[] | null | undefined, ids: readonly T[]) =>
    !Array.isArray(filter) || filter.some((id) => ids.includes(id))
  return rules.filter(
    (rule) =>
      shares(rule.productFilter, productIds) &&
      shares(rule.departmentFilter, departmentIds) &&
      shares(rule.shopFilter, shopId ? [shopId] : []),
  )
}

const hasDates = ({ dateFilter }: PickupDateTimeRule) => !!dateFilter?.length
const hasRanges = ({ pickupRanges }: PickupDateTimeRule) => !!pickupRanges?.length
const closesDates = (rule: PickupDateTimeRule) => !rule.isWhitelist && hasDates(rule)
const allowsDates = (rule: PickupDateTimeRule) => rule.isWhitelist && !hasRanges(rule)
/** Only an empty list of filters names no date at all; a missing filter names every day. */
const namesAnyDate = ({ dateFilter }: PickupDateTimeRule) =>
  !Array.isArray(dateFilter) || dateFilter.length > 0

// Moments

interface Moment {
  /** "yyyy-MM-dd" */
  date: string
  weekday: number
  day: number
  month: number
  year: number
  /** Minutes since midnight. */
  minute: number
  /** "HH:mm:ss" */
  time: string
  millis: number
}

function momentIn(box: TimeBox, zone: string | undefined): Moment {
  const value = box.convertTimezones(zone).exec()
  const { weekday, day, month, year } = value
  return {
    date: value.toFormat(Formats.YYYY_MM_DD),
    weekday,
    day,
    month,
    year,
    minute: value.hour * 60 + value.minute,
    time: value.toFormat(Formats.HH_mm_ss),
    millis: value.toMillis(),
  }
}

const nextDate = (date: string) => {
  const day = new Date(`${date}T00:00:00Z`)
  day.setUTCDate(day.getUTCDate() + 1)
  return day.toISOString().slice(0, 10)
}

// Lead time

interface LeadTimeQuestion extends ItemsOfCatalog {
  tenantData: PickupTenant
  shopId?: string | null
}

/** Days between ordering and pickup that the slowest product needs. */
export function maxLeadDay({
  productSelections,
  tenantData,
  includeDisabled = false,
  shopId,
  productCatalog,
}: LeadTimeQuestion): number {
  checkTypesOrFail.array.orFail(productSelections, 'productSelections')
  checkTypesOrFail.object.orFail(tenantData, 'tenantData')
  requireCatalog(productCatalog)
  const { time } = momentIn(TimeBox.now(), productCatalog.pickupTimeZone)
  const leadTimes = productSelections.map((item) =>
    leadTimeOf(productCatalog.getProduct(idOf(item), includeDisabled), tenantData, shopId, time),
  )
  return Math.max(0, ...leadTimes.filter((days) => !Number.isNaN(days)))
}

function leadTimeOf(
  { options }: Product,
  tenantData: PickupTenant,
  shopId: string | null | undefined,
  time: string,
) {
  if (options?.leadTime == null) return tenantData.defaultLeadTime ?? 3
  const isPastThreshold = !!options.leadTimeThreshold && time >= options.leadTimeThreshold
  const ofShop =
    options.leadTimesShopSpecificEnabled === true && shopId
      ? options.leadTimesShopSpecific?.find((entry) => entry.shopId === shopId)
      : undefined
  return typeof ofShop?.leadTime === 'number'
    ? ofShop.leadTime + (ofShop.leadTimeThreshold && isPastThreshold ? 1 : 0)
    : parseInt(String(options.leadTime), 10) + (isPastThreshold ? 1 : 0)
}

// Dates

export interface PickupDateQuestion {
  boxDate: TimeBox
  productSelections: readonly PickupItem[]
  tenantData: PickupTenant
  shopId?: string | null
  pickupDateTimeRules: readonly PickupDateTimeRule[]
  includeDisabled?: boolean
  productCatalog?: PickupCatalog | null
  extraRules?: { useQMVOption?: boolean }
}

/** Whether the items can be collected on the day of `boxDate`, whatever the time. */
export const canBePickedUp = measured(
  'OrderHelperCanBePickedUp',
  ({
    boxDate,
    productSelections,
    tenantData,
    shopId = null,
    pickupDateTimeRules,
    includeDisabled = false,
    productCatalog,
    extraRules: { useQMVOption = false } = {},
  }: PickupDateQuestion): boolean => {
    checkTypesOrFail.object.orFail(tenantData, 'tenantData')
    checkTypesOrFail.array.orFail(productSelections, 'productSelections')
    checkTypesOrFail.array.orFail(pickupDateTimeRules, 'pickupDateTimeRules')
    requireCatalog(productCatalog)
    if (shopId) checkTypesOrFail.string.orFail(shopId, 'shopId')

    const zone = productCatalog.pickupTimeZone ?? ''
    const { date, weekday } = momentIn(boxDate, zone)
    const today = momentIn(TimeBox.now(), zone).date
    if (date < today || (date === today && tenantData.allowOrderPickupSameDay !== true)) return false

    const items = { productSelections, includeDisabled, productCatalog }
    const rules = getFilteredRules({
      rules: pickupDateTimeRules,
      productIds: getProductIds(items),
      departmentIds: getDepartmentIds(items),
      shopId,
    })
    const closedWeekdays = rules.filter((rule) => !rule.isWhitelist && rule.weekDayFilter != null)
    const namesThisDate = namesDate(date, zone)

    return (
      allowedWeekDays({ pickupDateTimeRules: closedWeekdays }).includes(weekday) &&
      !rules.filter(closesDates).some(namesThisDate) &&
      !(useQMVOption && getQMVUnavailableDates().includes(date)) &&
      rules.filter(allowsDates).every(namesThisDate) &&
      !isLeadDay(date, {
        today,
        zone,
        closedForAll: rules.filter((rule) => closesDates(rule) && !Array.isArray(rule.productFilter)),
        leadDays: maxLeadDay({ productSelections, tenantData, includeDisabled, shopId, productCatalog }),
      })
    )
  },
)

/** The kitchen's days start tomorrow; days on which nobody is served don't count as such. */
function isLeadDay(
  date: string,
  question: { today: string; zone: string; closedForAll: PickupDateTimeRule[]; leadDays: number },
) {
  let left = question.leadDays
  for (let day = nextDate(question.today); left > 0 && day <= date; day = nextDate(day)) {
    if (question.closedForAll.some(namesDate(day, question.zone))) continue
    if (day === date) return true
    left -= 1
  }
  return false
}

export interface EarliestDateQuestion extends Omit<
  PickupDateQuestion,
  'boxDate' | 'productSelections' | 'extraRules'
> {
  boxFromDate: TimeBox
  products: readonly PickupItem[]
}

/** The first legal day within a year from now, at the time of day of the start; null when there is none. */
export const getEarliestPickupDate = measured(
  'OrderHelperGetEarliestPickupDate',
  ({ boxFromDate, products, ...question }: EarliestDateQuestion): TimeBox | null => {
    requireCatalog(question.productCatalog)
    const zone = question.productCatalog.pickupTimeZone
    // Fixed here, since a box of "now" would give another moment each time it is run.
    const start = TimeBox.fromMillis(boxFromDate.unix().exec()).convertTimezones(zone)
    const limit = TimeBox.now().convertTimezones(zone).add({ years: 1 }).unix().exec()
    for (let days = 0; ; days += 1) {
      const day = start.add({ days })
      if (!(day.unix().exec() <= limit)) return null
      if (canBePickedUp({ ...question, boxDate: day, productSelections: products })) return day
    }
  },
)

// Times of day

/** Minutes since midnight of "HH:mm" or "HH:mm:ss"; seconds don't count. */
const minuteOf = (time: string) => {
  const [hour = 0, minute = 0] = time.split(':').map(Number)
  return hour * 60 + minute
}

const timeOf = (minute: number, seconds = '') => {
  const digits = (value: number) => String(value).padStart(2, '0')
  return `${digits(Math.floor(minute / 60))}:${digits(minute % 60)}${seconds}`
}

/** A shop that closes at midnight or later is open for the rest of the day. */
const orEndOfDay = (closingTime: string, openingTime: string) =>
  closingTime <= openingTime ? '24:00:00' : closingTime

/** The shop's hours on that date, else the tenant's; null on a day on which the shop is closed. */
function dayWindow(date: string, tenantData: PickupTenant, shop: PickupShop | null): PickupRange | null {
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

interface TimeRules {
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
function isPickupMoment(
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
  const catalogZone = productCatalog.pickupTimeZone ?? ''
  if (includePastTimes && !(moment.millis >= TimeBox.now().unix().exec())) return false

  const shopHours = dayWindow(moment.date, tenantData, shopData ?? null)
  if (!shopHours) return false

  const items = { productSelections, includeDisabled, productCatalog }
  const productIds = getProductIds(items)
  const departmentIds = getDepartmentIds(items)
  const rulesFor = (ids: string[]) =>
    getFilteredRules({ rules: pickupDateTimeRules, productIds: ids, departmentIds, shopId: shopData?.id })
  const rules = rulesFor(productIds)
  const namesThisDate = namesDate(moment.date, catalogZone)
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

// Pickup periods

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
  const inOrder = [...ranges].sort((a, b) => (a.from + a.to).localeCompare(b.from + b.to))
  for (const range of inOrder) {
    const last = merged.at(-1)
    if (!last || last.to < range.from) merged.push({ ...range })
    else if (last.to < range.to) last.to = range.to
  }
  return merged
}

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
  const namesThisDate = namesDate(moment.date, pickupTimeZone)
  if (rules.filter(closesDates).some(namesThisDate)) return []
  const allowing = rules.filter((rule) => allowsDates(rule) && namesAnyDate(rule))
  if (allowing.length && !allowing.some(namesThisDate)) return []

  const windows = rules.filter((rule) => hasRanges(rule) && matchesDateOrWeekdayFilter(moment, rule))
  if (windows.length) return mergeAndIntersectPickupRanges(windows)
  const shopHours = dayWindow(moment.date, tenantData, shopData)
  if (!shopHours) return []
  const { from, to } = toTimeRange(shopHours)
  return [{ from, to: to >= '24' ? '23:59:00' : to }]
}

const startOfPeriod = (ranges: TimeRange[], minute: number) => {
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
  const isLegal = isPickupMoment(
    {
      ...moment,
      minute: minuteOf(chosen),
      millis: TimeBox.fromDateTimeString(moment.date, time, pickupTimeZone).unix().exec(),
    },
    {
      ...question,
      includePastTimes: question.includePastTimes ?? true,
      productSelections: [],
      productCatalog: { pickupTimeZone } as PickupCatalog,
    },
  )
  if (!isLegal) {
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
