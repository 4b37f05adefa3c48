import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { TimeBox } from '@/domains2/libraries/timeBox'
import {
  allowsDates,
  closesDates,
  getDepartmentIds,
  getFilteredRules,
  getProductIds,
  idOf,
  measured,
  momentIn,
  nextDate,
  requireCatalog,
  weekdayOf,
  type ItemsOfCatalog,
  type Moment,
  type PickupCatalog,
  type PickupItem,
  type PickupTenant,
} from './basics'
import type { PickupDateTimeRule, Product } from '@/domains2/orders/types'
import { allowedWeekDays, getQMVUnavailableDates, namesDate } from '@/domains2/libraries/wildcardDates'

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
  const products = productSelections.map((item) => productCatalog.getProduct(idOf(item), includeDisabled))
  const { time } = momentIn(TimeBox.now(), productCatalog.pickupTimeZone)
  return longestLeadTime(products, tenantData, shopId, time)
}

function longestLeadTime(
  products: Product[],
  tenantData: PickupTenant,
  shopId: string | null | undefined,
  time: string,
) {
  const leadTimes = products.map((product) => leadTimeOf(product, tenantData, shopId, time))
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

/** Returns a function that tells of any "yyyy-MM-dd" whether the items can be collected then. It looks them up once. */
function pickupDayTest({
  productSelections,
  tenantData,
  shopId = null,
  pickupDateTimeRules,
  includeDisabled = false,
  productCatalog,
  extraRules: { useQMVOption = false } = {},
}: Omit<PickupDateQuestion, 'boxDate'>): (date: string) => boolean {
  checkTypesOrFail.object.orFail(tenantData, 'tenantData')
  checkTypesOrFail.array.orFail(productSelections, 'productSelections')
  checkTypesOrFail.array.orFail(pickupDateTimeRules, 'pickupDateTimeRules')
  requireCatalog(productCatalog)
  if (shopId) checkTypesOrFail.string.orFail(shopId, 'shopId')

  const now = momentIn(TimeBox.now(), productCatalog.pickupTimeZone)

  // Dishes are looked up only for days that need them: one that has left the catalog throws.
  function findRules() {
    const items = { productSelections, includeDisabled, productCatalog }
    const rules = getFilteredRules({
      rules: pickupDateTimeRules,
      productIds: getProductIds(items),
      departmentIds: getDepartmentIds(items),
      shopId,
    })
    const closedWeekdays = rules.filter((rule) => !rule.isWhitelist && rule.weekDayFilter != null)
    return {
      weekdays: allowedWeekDays({ pickupDateTimeRules: closedWeekdays }),
      closing: rules.filter(closesDates),
      allowing: rules.filter(allowsDates),
    }
  }
  let found: ReturnType<typeof findRules> | undefined
  let leadDays: number | undefined

  return (date) => {
    if (date < now.date || (date === now.date && tenantData.allowOrderPickupSameDay !== true)) return false

    const { weekdays, closing, allowing } = (found ??= findRules())
    const namesThisDate = namesDate(date, now.year)
    return (
      weekdays.includes(weekdayOf(date)) &&
      !closing.some(namesThisDate) &&
      !(useQMVOption && getQMVUnavailableDates().includes(date)) &&
      allowing.every(namesThisDate) &&
      !isLeadDay(date, {
        now,
        closedForAll: closing.filter((rule) => !Array.isArray(rule.productFilter)),
        leadDays: (leadDays ??= longestLeadTime(
          productSelections.map((item) => productCatalog!.getProduct(idOf(item), includeDisabled)),
          tenantData,
          shopId,
          now.time,
        )),
      })
    )
  }
}

/** Whether the items can be collected on the day of `boxDate`, whatever the time. */
export const canBePickedUp = measured(
  'OrderHelperCanBePickedUp',
  ({ boxDate, ...question }: PickupDateQuestion): boolean => {
    requireCatalog(question.productCatalog)
    return pickupDayTest(question)(momentIn(boxDate, question.productCatalog.pickupTimeZone).date)
  },
)

/** Whether the kitchen can use the day for preparing: from tomorrow on, and only days on which the shop serves customers. */
function isLeadDay(
  date: string,
  question: { now: Moment; closedForAll: PickupDateTimeRule[]; leadDays: number },
) {
  let left = question.leadDays
  for (let day = nextDate(question.now.date); left > 0 && day <= date; day = nextDate(day)) {
    if (question.closedForAll.some(namesDate(day, question.now.year))) continue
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
    // Fixed here, because a `TimeBox` of "now" gives another moment each time it is executed.
    const start = TimeBox.fromMillis(boxFromDate.unix().exec()).convertTimezones(zone)
    const limit = TimeBox.now().convertTimezones(zone).add({ years: 1 }).unix().exec()
    const isPossible = pickupDayTest({ ...question, productSelections: products })
    const lastDate = momentIn(TimeBox.fromMillis(limit), zone).date
    // Counts plain dates: a moment in a zone for each day of the year takes so long that phones freeze.
    let { date } = momentIn(start, zone)
    for (let days = 0; date <= lastDate; days += 1, date = nextDate(date)) {
      if (!isPossible(date)) continue
      const day = start.add({ days })
      return day.unix().exec() <= limit ? day : null
    }
    return null
  },
)
