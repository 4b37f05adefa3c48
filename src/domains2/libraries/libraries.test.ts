/*
 * Pins down the exact messages, codes and dates that the small library modules produce. The tests
 * are independent except for `appClock`, which is one shared object: its date is reset after each
 * clock test, while its cache can be initialised only once, so a single test does that. Expected
 * errors are compared by their full text, so rewording a message breaks a test here.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { AppErrors } from './AppErrors'
import { appClock } from './appClock'
import { checkTypesOrFail } from './assertions'
import { deliveryMethodForDisplay, getDeliveryChoiceKey, OnlinePosChannelId } from './enums'
import { dateInZone, localDate } from './localDate'

describe('an application error', () => {
  it('names its code and trace, and tells each datum in its message', () => {
    const error = AppErrors.CodingError('Should not happen')
      .addData({ shop: 'a', none: null })
      .addData('list', [1])
    // The trace id differs between errors, so the expected text takes it from the error itself.
    // Data can be added as an object or as a name with a value, and appears in the order it was
    // added.
    expect(error.message).toBe(
      `CodingError (${error.traceId}) Should not happen , shop: "a" (string / String)` +
        ' , none: null (undefined) , list: [1] (object / Array)',
    )
    expect(error.traceId).toMatch(/^ERR-[0-9A-F]{8}$/)
    expect(Object.keys(JSON.parse(String(error)))).toEqual([
      'traceId',
      'errorCode',
      'name',
      'data',
      'responseData',
    ])
    // The code differs from the method's name, which starts with "Order".
    expect(AppErrors.OrderShopUndefinedError().errorCode).toBe('ShopUndefinedError')
  })

  it('keeps of a failed call what a report needs, and another failure whole', () => {
    const config = { url: '/a', headers: { authorization: 'secret' }, auth: { password: 'secret' } }
    const failure = { config, response: { status: 400, statusText: 'Bad', data: { error: { code: 'X' } } } }
    // Status and code are lifted out of the response, and secrets in the request are masked.
    // `toMatchObject` ignores further fields.
    expect(AppErrors.createNewError('A', failure).innerError).toMatchObject({
      config: { url: '/a', headers: { authorization: 'xxxx' }, auth: { password: 'xxxx' } },
      status: 400,
      code: 'X',
    })
    const offline = { config }
    // Without a response the failure is kept as it is: `toBe` demands the same object, not a copy.
    expect(AppErrors.createNewError('A', offline).innerError).toBe(offline)
  })
})

describe('a type assertion', () => {
  // A `Derived` object would pass `instanceof Base`; the case below shows that `instanceOf`
  // refuses it.
  class Base {}
  class Derived extends Base {}

  it.each([
    [
      () => checkTypesOrFail.string.orFail(5, 'shopId'),
      "Expected variable shopId to be of type string but found type 'Number' and value: 5",
    ],
    [
      () => checkTypesOrFail.number.orFail(null),
      "Expected variable UNKNOWN to be of type number but found type 'undefined' and value: undefined",
    ],
    [
      () => checkTypesOrFail.boolean.orFail('a', 'flag', () => ({ b: 1 })),
      `Expected variable flag to be of type bool but found type 'String' and value: "a", context:{"b":1}`,
    ],
    [
      () => checkTypesOrFail.instanceOf(Base).orFail(new Derived(), 'x'),
      "Expected variable x to be of type Base but found type 'Derived' and value: {}",
    ],
    [
      () => checkTypesOrFail.array.of.object.orFail([{}, 1], 'list'),
      "Expected variable list to be of type array.of.object but found type 'Array' and value: [{},1]",
    ],
  ])('says what it found (%#)', (assertion, message) => expect(assertion).toThrow(new Error(message)))

  // The value passes the check, so the function given as context must never run.
  it('asks for its context only when it fails', () => {
    const context = vi.fn()
    checkTypesOrFail.string.orFail('a', 'name', context)
    expect(context).not.toHaveBeenCalled()
  })
})

describe('the application clock', () => {
  afterEach(() => appClock.resetDateWithoutCache())

  it('refuses what is no moment, and keeps its date', () => {
    appClock.setDateWithoutCache(1000)
    // A fraction, a numeric text and an invalid date are each refused, and the date of 1000 set
    // before must survive all three attempts.
    for (const wrong of [1.5, '2000', new Date(NaN)]) {
      expect(() => appClock.setDateWithoutCache(wrong as number)).toThrow(
        'PassedTimestampMustBeIntegerOrDate',
      )
    }
    expect(appClock.getDate().getTime()).toBe(1000)
    expect(appClock.realNowTimestamp()).toBeGreaterThan(1000)
  })

  it('remembers its date in a cache', async () => {
    const stored = new Map<string, string>()
    const cache = {
      getCache: async (key: string) => stored.get(key),
      setCache: async (key: string, text: string) => stored.set(key, text),
      deleteCache: async (key: string) => stored.delete(key),
    }
    appClock.initCache(cache, 'tid6')
    expect(() => appClock.initCache(cache, 'tid6')).toThrow('AppDateCacheAlreadyInitialized')
    await appClock.setDate(2000)
    expect([...stored]).toEqual([['tid6-global-app-date', '2000']])
    // The reset clears the date in memory first, so the 2000 read afterwards can only come from
    // the cache.
    appClock.resetDateWithoutCache()
    expect(await appClock.updateDateFromCache()).toBe(true)
    expect(appClock.getDate().getTime()).toBe(2000)
    // A stored text that is no timestamp is reported as false, and the clock then runs on the
    // current time again instead of staying at 2000.
    stored.set('tid6-global-app-date', 'none')
    expect(await appClock.updateDateFromCache()).toBe(false)
    expect(appClock.getDate().getTime()).toBeGreaterThan(2000)
  })
})

it('names the days around one by the device’s calendar, also when its clock changes', () => {
  // Months count from zero, so this is 30 March. Day 30 - 30 = 0 is the last of February, and day
  // 32 is 1 April. Where clocks go forward on 31 March, 24 hours after 23:30 is 00:30 on 1 April,
  // so counting in hours would skip a day.
  const evening = new Date(2030, 2, 30, 23, 30)
  expect([-30, 0, 1, 2].map((days) => localDate(evening, days))).toEqual([
    '2030-02-28',
    '2030-03-30',
    '2030-03-31',
    '2030-04-01',
  ])
})

it('names the day in a time zone, or on the device where the name is no zone', () => {
  // Copenhagen is an hour ahead of UTC in winter, so it is already 00:30 on New Year's Day there.
  const newYear = new Date('2030-12-31T23:30:00Z')
  expect(['Europe/Copenhagen', 'America/Godthab', 'UTC'].map((zone) => dateInZone(newYear, zone))).toEqual([
    '2031-01-01',
    '2030-12-31',
    '2030-12-31',
  ])
  // An empty name selects the device's zone, while an unknown one makes `Intl.DateTimeFormat`
  // throw, which leads to the same date through the fallback.
  for (const noZone of ['', 'Mars/Olympus']) expect(dateInZone(newYear, noZone)).toBe(localDate(newYear))
})

it('names the ways to receive an order', () => {
  // Values are compared strictly, so the text '3' finds no key although the number 3 does.
  expect([0, 3, '3', 6, undefined].map(getDeliveryChoiceKey)).toEqual([
    'EAT_IN',
    'DELIVERY',
    undefined,
    undefined,
    undefined,
  ])
  expect(deliveryMethodForDisplay('PARKING_LOT')).toBe('Parking lot')
  expect(() => deliveryMethodForDisplay('parking_lot')).toThrow(
    'You should sent one of the keys: EAT_IN,PARKING_LOT,TAKE_OUT,DELIVERY,DRIVE_IN,DRIVE_THROUGH',
  )
  // A numeric enum maps both ways at run time.
  expect([OnlinePosChannelId[3], OnlinePosChannelId.BROWSER_APP]).toEqual(['BROWSER_APP', 3])
})
