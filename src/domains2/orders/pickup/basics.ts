import type { TenantConfig } from '@/config/tenants/types'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { TimeBox } from '@/domains2/libraries/timeBox'
import type { Shop } from '@/services/contracts'
import { apmDecorator, ApmSpanType } from '@/services/monitoring'
import type { PickupDateTimeRule, Product, ProductCatalog } from '@/domains2/orders/types'

export type PickupItem = { productId?: string; id?: string }
export type PickupCatalog = Pick<ProductCatalog, 'getProduct' | 'pickupTimeZone'>
export type PickupTenant = Pick<
  TenantConfig,
  | 'allowOrderPickupSameDay'
  | 'defaultLeadTime'
  | 'defaultPickupStartTime'
  | 'defaultPickupEndTime'
  | 'offsetTimeMinutesRangeTo'
>
export type PickupShop = Partial<Pick<Shop, 'id' | 'shopTimeZone' | 'shopWorkingHours' | 'shopNameAlias'>>

export const measured = <A extends unknown[], R>(
  apmLabel: string,
  run: (...args: A) => R,
): ((...args: A) => R) => apmDecorator(run, { apmLabel, apmType: ApmSpanType.PURE_FUNCTION })

export function requireCatalog(catalog: PickupCatalog | null | undefined): asserts catalog is PickupCatalog {
  if (!catalog) throw AppErrors.ProductCatalogInvalid()
}

export interface ItemsOfCatalog {
  productSelections: readonly PickupItem[]
  includeDisabled?: boolean
  productCatalog?: PickupCatalog | null
}

export const idOf = (item: PickupItem) => (item.productId ?? item.id) as string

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
export const hasRanges = ({ pickupRanges }: PickupDateTimeRule) => !!pickupRanges?.length
export const closesDates = (rule: PickupDateTimeRule) => !rule.isWhitelist && hasDates(rule)
export const allowsDates = (rule: PickupDateTimeRule) => rule.isWhitelist && !hasRanges(rule)
/** Only an empty list of filters names no date at all; a missing filter names every day. */
export const namesAnyDate = ({ dateFilter }: PickupDateTimeRule) =>
  !Array.isArray(dateFilter) || dateFilter.length > 0

export interface Moment {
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

export const twoDigits = (value: number): string => String(value).padStart(2, '0')

/** Minutes since midnight of "HH:mm" or "HH:mm:ss"; seconds don't count. */
export const minuteOf = (time: string) => {
  const [hour = 0, minute = 0] = time.split(':').map(Number)
  return hour * 60 + minute
}

export const timeOf = (minute: number, seconds = '') => {
  return `${twoDigits(Math.floor(minute / 60))}:${twoDigits(minute % 60)}${seconds}`
}

const secondOf = (millis: number): number => Math.floor(millis / 1000)
const mostKept = 200
/** Keeps each answer: menus and lists of shops ask the same question for every one of their entries. */
function remembered<V>(answers: Map<string, V>, question: string, workOut: () => V): V {
  const known = answers.get(question)
  if (known !== undefined) return known
  if (answers.size >= mostKept) answers.clear()
  const answer = workOut()
  answers.set(question, answer)
  return answer
}

const moments = new Map<string, Moment>()

export function momentIn(box: TimeBox, zone: string | undefined): Moment {
  // Read once: a `TimeBox` of "now" gives another moment each time it is executed.
  const millis = box.unix().exec()
  const moment = remembered(moments, `${secondOf(millis)} ${zone}`, () => {
    const value = TimeBox.fromMillis(millis).convertTimezones(zone).exec()
    const { weekday, day, month, year, hour, minute, second } = value
    return {
      date: [year, twoDigits(month), twoDigits(day)].join('-'),
      weekday,
      day,
      month,
      year,
      minute: hour * 60 + minute,
      time: [hour, minute, second].map(twoDigits).join(':'),
      millis,
    }
  })
  return { ...moment, millis }
}

const instants = new Map<string, number>()

/** The moment at which the clocks of a zone show that date and time. */
export const instantOf = (date: string, time: string, zone: string | undefined): number =>
  remembered(instants, `${date} ${time} ${zone}`, () =>
    TimeBox.fromDateTimeString(date, time, zone).unix().exec(),
  )

export const nextDate = (date: string) => {
  const day = new Date(`${date}T00:00:00Z`)
  day.setUTCDate(day.getUTCDate() + 1)
  return day.toISOString().slice(0, 10)
}

/** 1 Monday to 7 Sunday */
export const weekdayOf = (date: string) => new Date(`${date}T00:00:00Z`).getUTCDay() || 7

/** The moments of a day by its clocks: a list of times asks for hundreds of them. */
export function momentsOf(date: string, zone: string | undefined) {
  const lookUp = (time: string, minutesBefore = 0): Moment =>
    momentIn(TimeBox.fromDateTimeString(date, time, zone).subtract({ minutes: minutesBefore }), zone)
  const start = lookUp('00:00')
  const hours = (instantOf(nextDate(date), '00:00', zone) - start.millis) / 3_600_000
  return (time: string, minutesBefore = 0): Moment => {
    const minute = minuteOf(time) - minutesBefore
    // The minutes can't simply be added when the clocks change that day, or when the kitchen starts on the day before.
    if (hours !== 24 || minute < 0) return lookUp(time, minutesBefore)
    return { ...start, minute, time: timeOf(minute, ':00'), millis: start.millis + minute * 60_000 }
  }
}
