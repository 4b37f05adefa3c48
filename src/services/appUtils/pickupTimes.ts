import appconfig from '@/config/appconfig'
import { Formats, TimeBox, type TimeZoneHelper } from '@/domains2/libraries/timeBox'
import type { Getters } from '@/store/types'
import { orderRules } from './orderRules'

type Translate = (key: string, values?: Record<string, string | number>) => string
type AsapWaitingTime = { minutes?: number | string; seconds?: number | string }

/** Whether an order for "as soon as possible" is so close to closing time that another waiting time applies. */
export const shouldApplyCustomAsapTime = (
  getters: Pick<Getters, 'globalSelectedShop' | 'ShopTimeBoxHelper' | 'cachedPickupRules'>,
  asapWaitingTime: AsapWaitingTime | null | undefined,
): boolean => {
  const shop = getters.globalSelectedShop
  if (!shop || appconfig.getBusinessModelId() === 'bm2') return false
  const latest = orderRules().getLatestPickupTime({
    boxDate: TimeBox.now(),
    tenantData: appconfig.tenantConfig,
    pickupDateTimeRules: getters.cachedPickupRules,
    shopData: shop,
    includePastTimes: false,
    ignoreOffset: true,
    pickupTimeZone: shop.shopTimeZone ?? '',
  })
  return checkIsCustomAsapTime(latest, asapWaitingTime, getters.ShopTimeBoxHelper)
}

const checkIsCustomAsapTime = (
  latest: string | null,
  asapWaitingTime: AsapWaitingTime | null | undefined,
  helper: TimeZoneHelper | null | undefined,
): boolean => {
  const [hour, minute] = latest?.split(':').map(Number) ?? []
  if (hour === undefined || minute === undefined || !helper) return false
  const now = helper.nowInTimeZone().exec()
  // Keep the current seconds, so that the difference is in whole minutes.
  const minutesLeft = (now.set({ hour, minute, millisecond: 0 }).toMillis() - now.toMillis()) / 60_000
  return minutesLeft > 0 && minutesLeft <= Number(asapWaitingTime?.minutes)
}

/** True from the beginning of the pickup day on, in the shop's time zone. The time is ignored. */
export const isPassedPickupTime = (pickupDate: string, _pickupTime: string, shopTimeZone: string): boolean =>
  TimeBox.now().convertTimezones(shopTimeZone).format(Formats.YYYY_MM_DD).exec() >= pickupDate

/** Formats a date as "05-03-2024". Returns an empty text if it isn't a date. */
export const formatDate = (date: string): string => {
  const box = TimeBox.fromISO(date)
  return box.valid().exec() ? box.format(Formats.DD_MM_YYYY).exec() : ''
}

/** "Søn d. 3 mar kl. 17:30" */
export const formatDateTimeFriendlyShort = (t: Translate, date: Date): string => {
  const box = TimeBox.fromJsObject(date)
  const { weekday, month, day, hour } = box.execMapObj((value) => ({
    weekday: value.weekday(),
    month: value.month(),
    day: value.day(),
    hour: value.format(Formats.HH_mm),
  }))
  const dayName = t(`common.days.day${weekday}`)
  return t('libraries.utils.pickupDateTimeFormattedShort', {
    dayName: (dayName.charAt(0).toUpperCase() + dayName.slice(1)).slice(0, 3),
    day,
    monthName: t(`common.months.month${month}`).slice(0, 3),
    hour,
  })
}

/** "5. marts 2024" */
export const toLocaleDate = (date: string, locale?: string): string =>
  TimeBox.fromISO(date)
    .setLocale(locale ?? appconfig.tenantConfig.locale)
    .format('d. LLLL yyyy')
    .exec()

/** The first use of time zones is slow on phones. Call this early, so that it doesn't delay a tap. */
export const openTimeZones = (): void =>
  void TimeBox.now().convertTimezones('Europe/Copenhagen').format(Formats.HH_mm).exec()

const shortMonths = [4, 6, 9, 11]

/** The number of days in a month, or undefined if there is no such month. */
export const monthsDayMapper = (month: number | string, year: number | string): number | undefined => {
  const number = parseInt(String(month), 10)
  if (!(number >= 1 && number <= 12)) return undefined
  if (number === 2) return parseInt(String(year), 10) % 4 === 0 ? 29 : 28
  return shortMonths.includes(number) ? 30 : 31
}

/** Today counts as before. A missing month or day counts as the first one. */
export const isDateBeforeToday = (
  year?: number | string | null,
  month?: number | string | null,
  day?: number | string | null,
): boolean =>
  new Date(Number(year) || 1900, (Number(month) || 1) - 1, Number(day) || 1).getTime() <= Date.now()

/** Consecutive days, at the start's time of day. */
export const range = (start: Date, first: number, last: number): Date[] => {
  const box = TimeBox.fromJsObject(start)
  return Array.from({ length: last - first + 1 }, (_, days) => box.add({ days }).toJSDate().exec())
}
