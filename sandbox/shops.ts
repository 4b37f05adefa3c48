import { DateTime } from 'luxon'
import type { Shop, ShopWorkingHours, WeekDayName } from '@/services/contracts'
import type { SeedShop } from './seed'
import { danishHolidays } from './seed/holidays'
import type { World } from './world'

const minutesOfDay = 24 * 60
const opening = 10 * 60
const closing = 22 * 60
/** Minutes for which the usual shop stays open, past midnight as well. */
const openFor = 180
const weekDays: WeekDayName[] = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday']

interface Day {
  open: number
  close: number
}

const toFive = (minutes: number) => Math.ceil(minutes / 5) * 5
const within = (minutes: number) => Math.min(Math.max(minutes, 0), minutesOfDay - 1)
const clock = (minutes: number) =>
  `${String(Math.floor(minutes / 60) % 24).padStart(2, '0')}:${String(minutes % 60).padStart(2, '0')}`

/** Opening hours around the current time, so that the sandbox can be used at night. null: closed all day. */
function hoursAround(shop: SeedShop, now: number): Day | null {
  const usual = {
    open: Math.min(opening, within(toFive(now - 60))),
    close: Math.min(Math.max(closing, toFive(now + openFor)), minutesOfDay),
  }
  switch (shop.hours) {
    case 'usual':
      return usual
    case 'closesSoon':
      return { ...usual, close: within(toFive(now + 25)) }
    case 'closedNow':
      return now < 120 ? null : { open: 0, close: toFive(now - 65) }
    case 'opensLater':
      return now > minutesOfDay - 120 ? null : { open: toFive(now + 60), close: within(closing + 119) }
    case 'closedToday':
      return null
  }
}

function hoursToday(shop: SeedShop, now: number): Day | null {
  const hours = hoursAround(shop, now)
  const close = Math.min(hours?.close ?? 0, (shop.latestClosing ?? 24) * 60)
  return hours && hours.open < close ? { ...hours, close } : null
}

const holidays = new Set(danishHolidays.map(({ date }) => date))

/** The hours of a shop that keeps the same ones each week; null: closed that day. */
function hoursOfWeek(
  { opens, closes, closedOn = [] }: NonNullable<SeedShop['week']>,
  day: DateTime,
): Day | null {
  const isClosed = closedOn.includes(day.weekday) || holidays.has(day.toISODate() ?? '')
  return isClosed ? null : { open: opens * 60, close: closes * 60 }
}

/** The shop as the server sends it, with its hours for two weeks, or for one week if they are always the same. */
export function shopNow(world: World, seed: SeedShop): Shop {
  const { hours: _, latestClosing: __, week, ...shop } = seed
  const now = world.localTime(seed.shopTimeZone)
  const minute = now.hour * 60 + now.minute
  const today = week ? hoursOfWeek(week, now) : hoursToday(seed, minute)
  const temporarilyClosed = shop.shopOptions?.temporarilyClosedOptions?.closed === true
  const isOpen = today !== null && minute >= today.open && minute < today.close
  const isOpeningLaterToday = today !== null && minute < today.open

  const shopWorkingHours = Array.from({ length: week ? 7 : 14 }, (_unused, index): ShopWorkingHours => {
    const date = now.plus({ days: index }).startOf('day')
    const isOpenAllNight = index === 1 && today?.close === minutesOfDay
    const usual = { open: isOpenAllNight ? 0 : opening, close: closing }
    const day = index === 0 ? today : week ? hoursOfWeek(week, date) : usual
    const at = (minutes: number) => {
      const midnight = minutes === minutesOfDay
      const ofDay = date.plus({ days: midnight ? 1 : 0 }).toISODate()
      return DateTime.fromISO(`${ofDay}T${clock(minutes)}`, { zone: now.zone }).toISO()
    }
    return {
      type: 'store',
      date: date.toISODate(),
      open: day && at(day.open),
      close: day && at(day.close),
      closed: day === null,
    }
  })

  return {
    ...shop,
    // Shops whose food is ordered days ahead take orders at any time.
    enabled: (isOpen || week !== undefined) && !temporarilyClosed,
    shopWorkingHours,
    openingHoursByWeekDay: weekDays.map((day) => ({
      [day]: {
        opens: clock(week ? week.opens * 60 : opening),
        closes: clock(week ? week.closes * 60 : closing),
      },
    })),
    openingTime: today && clock(today.open),
    closingTime: today && clock(today.close),
    isOpeningLaterToday,
    checkWorkingHours: today !== null,
    availabilityStatus: isOpen ? 'Open now' : isOpeningLaterToday ? 'Still not open' : 'Closed already',
  }
}
