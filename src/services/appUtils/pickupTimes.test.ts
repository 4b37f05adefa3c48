/*
 * Checks when an order for as soon as possible gets its own delay, when a pickup day has come, and
 * how dates and lists of days turn out. Each test runs on a fake clock, and some also change the
 * time zone of the process, which is put back afterwards. The order domain is replaced by a stub
 * that names the latest pickup time.
 */
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest'
import { createTimeBoxImpl } from '@/domains2/libraries/timeBox'
import {
  formatDate,
  formatDateTimeFriendlyShort,
  isDateBeforeToday,
  isPassedPickupTime,
  monthsDayMapper,
  range,
  toLocaleDate,
} from './pickupTimes'

/**
 * Read before a test changes it.
 */
const home = process.env.TZ

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  process.env.TZ = home
})

describe('an order for as soon as possible near closing time', () => {
  /** Loads the helpers for a tenant. */
  const pageOf = async (tenantId: number, latest: string | null = '20:00') => {
    vi.resetModules()
    window.TENANT_ID = tenantId
    const getLatestPickupTime = vi.fn(() => latest)
    // The provided rules live in module state, so they are set after the reset and before the
    // helpers are used. Both imports then share one instance.
    const { provideOrderRules } = await import('./orderRules')
    provideOrderRules({ getLatestPickupTime } as never)
    const { shouldApplyCustomAsapTime } = await import('./pickupTimes')
    const getters = {
      globalSelectedShop: { id: '1', shopTimeZone: 'Asia/Tokyo' },
      ShopTimeBoxHelper: createTimeBoxImpl().helper('Asia/Tokyo'),
      cachedPickupRules: [],
    }
    const appliesAt = (time: string) => {
      // The offset is Tokyo's, so the moment doesn't depend on the device's zone.
      vi.setSystemTime(`2030-06-03T${time}+09:00`)
      return shouldApplyCustomAsapTime(getters as never, { minutes: 15 })
    }
    return { appliesAt, getLatestPickupTime }
  }

  it('counts whole minutes on the clocks of the shop', async () => {
    const { appliesAt } = await pageOf(100)
    // With a limit of 15 minutes and a latest time of 20:00, 19:44:59 still counts as 19:44, 16
    // minutes away. 19:45 is the first time within the limit, and at 20:00 no minute is left.
    const times = ['19:44:59', '19:45:00', '19:59:59', '20:00:00']
    expect(times.map(appliesAt)).toEqual([false, true, true, false])
    expect((await pageOf(100, null)).appliesAt('19:50:00')).toBe(false)
  })

  it('has no delay of its own at the catering tenants', async () => {
    const { appliesAt, getLatestPickupTime } = await pageOf(2)
    expect(appliesAt('19:50:00')).toBe(false)
    // The answer has to be settled before the order domain is asked.
    expect(getLatestPickupTime).not.toHaveBeenCalled()
  })
})

describe('whether the pickup day has come', () => {
  // When the day begins in Copenhagen it is 07:00 in Tokyo and still the day before in Los
  // Angeles. The answer must follow the zone that is passed in, not the device's.
  it.each(['Europe/Copenhagen', 'Asia/Tokyo', 'America/Los_Angeles'])('for a device in %s', (zone) => {
    process.env.TZ = zone
    const passed = (date: string) => isPassedPickupTime(date, '23:59', 'Europe/Copenhagen')
    vi.setSystemTime('2030-06-03T00:00:10+02:00')
    // Today counts from its first seconds, although 23:59 is still far away: the day decides, not
    // the time.
    expect(['2030-06-02', '2030-06-03', '2030-06-04'].map(passed)).toEqual([true, true, false])
    vi.setSystemTime('2030-06-03T23:59:50+02:00')
    expect(['2030-06-02', '2030-06-03', '2030-06-04'].map(passed)).toEqual([true, true, false])
  })
})

test('date texts', () => {
  // A date that isn't written year first gives an empty text, as an empty one does.
  expect(['2024-03-05', '', '05-03-2024'].map(formatDate)).toEqual(['05-03-2024', '', ''])
  expect(toLocaleDate('2024-03-05', 'da')).toBe('5. marts 2024')
  // Knows two names and returns the values of other texts as JSON, so that the test can read them
  // one by one.
  const t = (key: string, values = {}) =>
    ({ 'common.days.day7': 'søndag', 'common.months.month3': 'marts' })[key] ?? JSON.stringify(values)
  // 3 March 2024 is a Sunday, looked up as day 7, and the month index 2 becomes month 3. Both
  // names are cut to three letters.
  expect(JSON.parse(formatDateTimeFriendlyShort(t, new Date(2024, 2, 3, 17, 5)))).toEqual({
    dayName: 'Søn',
    day: 3,
    monthName: 'mar',
    hour: '17:05',
  })
})

test('days', () => {
  // Months count from 1, and 2024 is a leap year.
  expect([monthsDayMapper('2', '2024'), monthsDayMapper(2, 2023), monthsDayMapper(4, 1)]).toEqual([
    29, 28, 30,
  ])
  expect(monthsDayMapper(13, 2024)).toBeUndefined()

  vi.setSystemTime(new Date(2030, 5, 3, 12))
  // Today itself counts as before today, and so does a date with missing parts.
  expect([isDateBeforeToday(2030), isDateBeforeToday(2030, 6, 3), isDateBeforeToday()]).toEqual([
    true,
    true,
    true,
  ])
  expect(isDateBeforeToday('2030', '6', '4')).toBe(false)

  process.env.TZ = 'Europe/Copenhagen'
  // Summer time starts on 31 March 2030 in Copenhagen. Steps of 24 hours would show 10 o'clock
  // from that day on, so the days must be counted on the calendar.
  const week = range(new Date(2030, 2, 29, 9), 1, 7)
  expect(week.map((day) => [day.getDate(), day.getHours()])).toEqual(
    [29, 30, 31, 1, 2, 3, 4].map((day) => [day, 9]),
  )
})
