/*
 * Tests time boxes, which describe a computation and carry it out when `exec` is called. Each test
 * starts at noon UTC on 15 January 2024 with a device in Copenhagen, and `deviceAt` moves it to
 * another moment or zone. The fake timers, the date of `appClock` and Luxon's default zone are
 * global, so all three are restored after each test.
 */
import { Settings } from 'luxon'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { appClock } from './appClock'
import { createTimeBoxImpl, Formats, isValidIsoDate, operations, TimeBox } from './timeBox'

const copenhagen = 'Europe/Copenhagen'
const london = 'Europe/London'
const dateAndTime = Formats.YYYY_MM_DD__HH_mm

/**
 * Luxon's default zone plays the device's zone. The zone that plain `Date` methods use is not
 * changed.
 */
const deviceAt = (iso: string, zone = copenhagen) => {
  Settings.defaultZone = zone
  vi.setSystemTime(new Date(iso))
}

beforeEach(() => {
  vi.useFakeTimers()
  deviceAt('2024-01-15T12:00:00Z')
})

afterEach(() => {
  vi.useRealTimers()
  appClock.resetDateWithoutCache()
  Settings.defaultZone = 'system'
})

describe('a box', () => {
  it('reads the clock each time it is run, also when its operation was taken off it', () => {
    // `exec` is taken off its box, so it must work without `this`. Advancing the fake timers moves
    // the clock by the same minute.
    const { exec } = TimeBox.now().add({ minutes: 5 }).unix()
    const first = exec()
    vi.advanceTimersByTime(60_000)
    expect(exec() - first).toBe(60_000)
  })

  it('follows a set date, but not where the real time is asked for', () => {
    appClock.setDateWithoutCache(Date.UTC(2030, 0, 1))
    expect([TimeBox.now(), TimeBox.utcNow(), TimeBox.realNow()].map((box) => box.year().exec())).toEqual([
      2030, 2030, 2024,
    ])
    // The year is 2024 although the clock is set to 2030: a box made from a time alone uses the
    // real date.
    expect(TimeBox.fromTimeString('10:00').year().exec()).toBe(2024)
  })

  it('hands on what it computed', () => {
    const [five, ten] = ['10:05', '10:10'].map((time) => TimeBox.fromDateTimeString('2024-03-05', time))
    // The argument is subtracted from the box, in milliseconds: 10:10 less 10:05 is 5 x 60,000.
    // Taking `unix` of a difference leaves the number as it is.
    expect(ten!.diff(five!).exec()).toBe(300_000)
    expect(five!.diff(ten!).unix().exec()).toBe(-300_000)
    expect(
      [five!.lt(five!), five!.lte(five!), five!.eq(five!), five!.eq(ten!)].map((box) => box.exec()),
    ).toEqual([false, true, true, false])
  })
})

describe('the device in one zone and the shop in another', () => {
  // In each row the date and time belong to the shop, and the last column is that instant in UTC.
  // Tokyo is nine hours ahead, so 02:30 there is 17:30 UTC the day before, although a Copenhagen
  // clock never shows 02:30 on that date.
  it.each([
    // On the night of 31 March clocks in Copenhagen skip 02:00 to 03:00, in London 01:00 to 02:00.
    [
      'an hour that only the device skips',
      copenhagen,
      '2024-03-31',
      '02:30',
      'Asia/Tokyo',
      '2024-03-30T17:30:00.000Z',
    ],
    ['the hour before the change', london, '2024-03-31', '00:30', copenhagen, '2024-03-30T23:30:00.000Z'],
    ['after the change to winter', london, '2024-10-27', '12:00', copenhagen, '2024-10-27T11:00:00.000Z'],
    ['midnight', 'America/New_York', '2024-06-01', '00:00', copenhagen, '2024-05-31T22:00:00.000Z'],
  ])('%s', (_name, device, date, time, shop, instant) => {
    deviceAt('2024-01-15T12:00:00Z', device)
    const box = TimeBox.fromDateTimeString(date, time, shop)
    expect(box.toJSDate().exec().toISOString()).toBe(instant)
    expect(box.format(dateAndTime).exec()).toBe(`${date} ${time}`)
  })

  it('takes the date from the device, the time from the zone', () => {
    // At this moment it is 00:30 on 2 March in Copenhagen but still 23:30 on 1 March in London.
    // The first box therefore gets 2 March from the device, and the second gets 23:30 from London.
    deviceAt('2024-03-01T23:30:00Z')
    expect(TimeBox.fromTimeString('10:00', london).format(dateAndTime).exec()).toBe('2024-03-02 10:00')
    expect(TimeBox.fromDateString('2024-06-01', london).format(dateAndTime).exec()).toBe('2024-06-01 23:30')
  })

  it('relabels a wall clock, or keeps the instant', () => {
    const ten = TimeBox.fromDateTimeString('2024-01-15', '10:00')
    // The reading 10:00 is taken as London time, which is 11:00 in Copenhagen. The next call keeps
    // the instant instead, so 10:00 in Copenhagen reads 09:00 in London.
    expect(ten.convertRelative(london, copenhagen).format('HH:mm').exec()).toBe('11:00')
    expect(ten.convertTimezones(london, { keepLocalTime: true }).format('HH:mm').exec()).toBe('09:00')
    expect(TimeBox.convertRelativeString('10:00', london, copenhagen).format('HH:mm').exec()).toBe('11:00')
    const { nowInTimeZone, relativeNowInTimeZone } = createTimeBoxImpl().helper(london)
    expect([nowInTimeZone(), relativeNowInTimeZone(copenhagen)].map((box) => box.hour().exec())).toEqual([
      12, 12,
    ])
  })

  it('adds days by the calendar and hours by the clock when it changes', () => {
    const noon = TimeBox.fromDateTimeString('2024-03-30', '12:00', copenhagen)
    // The night between loses an hour, so 24 elapsed hours end at 13:00, while one calendar day
    // ends at noon again.
    expect([noon.add({ days: 1 }), noon.add({ hours: 24 })].map((box) => box.hour().exec())).toEqual([12, 13])
  })

  it.each([
    [copenhagen, copenhagen, copenhagen],
    ['', copenhagen, copenhagen],
    ['da', copenhagen, 'UTC+1'],
    ['da', 'America/New_York', 'UTC-5'],
    ['da', 'Asia/Kolkata', 'UTC+5:30'],
  ])('reads the zone "%s" on a device in %s as %s', (zone, device, resolved) => {
    // An empty zone falls back to the device's zone. A text that names no zone, such as "da",
    // gives the device's current offset as a fixed zone, and the box stays valid.
    deviceAt('2024-01-15T12:00:00Z', device)
    expect(TimeBox.now().convertTimezones(zone).eval().timeZone).toBe(resolved)
    expect(TimeBox.now().convertTimezones(zone).valid().exec()).toBe(true)
  })
})

it('formats by the named patterns, and names weekdays in English whatever the language', () => {
  const box = TimeBox.fromISO('2024-03-05T08:07:09').setLocale('da')
  // The expected texts follow the order in which `Formats` declares its patterns, so adding or
  // moving one changes this list.
  expect(Object.values(Formats).map((pattern) => box.format(pattern).exec())).toEqual([
    '05-03-2024',
    '2024-03-05',
    '08:07',
    '08',
    '07',
    '08:07:09',
    '2024-03-05 08:07',
    '2024-03-05 08:07:09',
  ])
  expect([box.weekdayName().exec(), operations.localeWeekDay(box, true).exec()]).toEqual([
    'Tuesday',
    'tirsdag',
  ])
})

it.each([
  ['2024-02-29', true],
  ['2023-02-29', false],
  ['', false],
])('reads "%s" as a date: %s', (text, isValid) => expect(isValidIsoDate(text)).toBe(isValid))

it('pipes up to 20 arguments', () => {
  const increase = (value: number) => value + 1
  const pipe = (count: number) =>
    (operations.pipe as (...steps: unknown[]) => unknown)(1, ...Array(count).fill(increase))
  // The starting value counts as an argument: with 19 steps there are 20 and the result is 1 + 19
  // = 20, while a 21st argument yields undefined.
  expect([pipe(19), pipe(20)]).toEqual([20, undefined])
})
