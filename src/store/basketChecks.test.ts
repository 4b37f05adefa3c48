/*
 * Runs the periodic basket checks against hand-made stores with plain getters and mocked actions
 * and mutations. A test sets the fake clock, starts a check, which looks after a second and then
 * at an interval, moves the clock on and compares what was dispatched or committed. Times without
 * an offset are in the machine's own zone, like the days of the idle and purge checks; those with
 * an offset fix the moment for a shop's time zone.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import {
  startBasketChecks,
  startDealCheck,
  startEmployeeDiscountCheck,
  startIdleBasketCheck,
} from './basketChecks'
import type { AppStore } from './types'

const hour = 3_600_000
const at = (time: string) => new Date(`2030-05-06T${time}`).getTime()

/**
 * Starts checks at the time `now` and returns a function that lists the actions dispatched so far,
 * names and payloads in one flat array. An undefined `lastUpdate` makes a basket of unknown age.
 * The getters aren't reactive, so the watcher of the settings runs just once, at the start.
 */
function open(
  start: (store: AppStore) => void,
  now: number,
  lastUpdate: number | undefined,
  settings: object,
  orderEditMode = false,
  pickupDate?: string,
) {
  vi.setSystemTime(now)
  const getters = {
    orderEditMode,
    cartProducts: [],
    tenantSettings: settings,
    tenantSpecificData: {},
    getPickupData: { pickupDate },
    shopTimeZone: 'Europe/Copenhagen',
    cartLastUpdateTime: lastUpdate && new Date(lastUpdate).toISOString(),
  }
  // An action makes the basket look just changed, so its age starts at zero again.
  const dispatch = vi.fn(async () => {
    getters.cartLastUpdateTime = new Date().toISOString()
  })
  const commit = vi.fn()
  start({ getters, dispatch, commit } as unknown as AppStore)
  return Object.assign(() => dispatch.mock.calls.flat(), { commit })
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('asks for the deals of the next day until they have come', async () => {
  vi.setSystemTime('2030-05-06T23:30:00+02:00')
  const catalogOf = (day: string) => ({ products: [day] })
  const getters = {
    pickupTimeZone: 'Europe/Copenhagen',
    tenantSpecificData: {},
    productCatalogPure: catalogOf('Monday'),
  }
  const dispatch = vi.fn(async () => undefined)
  startDealCheck({ getters, dispatch } as unknown as AppStore)
  // This ends at 23:59, still Monday. The checks at 00:00 and 00:01 both ask, because the catalog
  // object stays the same. The one at 00:02 brings Tuesday's, so it is the third and last.
  await vi.advanceTimersByTimeAsync(29 * 60_000)
  expect(dispatch).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(2 * 60_000)
  expect(dispatch).toHaveBeenCalledTimes(2)
  dispatch.mockImplementation(async () => void (getters.productCatalogPure = catalogOf('Tuesday')))
  await vi.advanceTimersByTimeAsync(hour)
  expect(dispatch).toHaveBeenCalledTimes(3)
})

describe('a basket that nobody touches', () => {
  const settings = { timers: { clearBasketAfterNoUpdateForMs: 2 * hour } }

  // In the second row, the basket is 1 h 50 min old and reaches the limit of two hours at the
  // check after ten minutes. In the third, nine minutes bring it only to 1 h 59 min. An unknown
  // age becomes NaN, which fails the comparison.
  it.each([
    ['is emptied at the start when its time has passed', 2 * hour + 1, 1000, 1],
    ['is emptied by the first check after its time', 2 * hour - 600_000, 660_000, 1],
    ['stays before that', 2 * hour - 600_000, 540_000, 0],
    ['stays when nobody knows its age', undefined, hour, 0],
  ])('%s', (_name, age, wait, times) => {
    const now = at('12:00')
    const dispatched = open(startIdleBasketCheck, now, age && now - age, settings)
    vi.advanceTimersByTime(wait)
    expect(dispatched()).toEqual(Array(times).fill('CART_EMPTY'))
  })

  it('takes the scanned table with it: the next order must not be brought there', () => {
    const { commit } = open(startIdleBasketCheck, at('18:00'), at('12:00'), settings)
    expect(commit).toHaveBeenCalledWith('SET_QR_CODE_TABLE_SERVING_DATA', {})
  })

  it('stays while another tab is in use, whose basket would go with it', () => {
    // This tab's basket is four hours old, but the stored one was changed at 11:30, less than two
    // hours ago and after the purge time. It reaches the idle limit at 13:30, and only then is the
    // basket emptied.
    const lastUpdateTime = new Date(at('11:30')).toISOString()
    localStorage.setItem('persistedState', JSON.stringify({ cart: { persistedData: { lastUpdateTime } } }))
    const dispatched = open(startIdleBasketCheck, at('12:00'), at('08:00'), settings)
    const purged = open(startBasketChecks, at('12:00'), at('08:00'), { purgeBasketTime: '10:00' })
    vi.advanceTimersByTime(1000)
    expect([dispatched(), purged()]).toEqual([[], []])
    vi.advanceTimersByTime(2 * hour)
    localStorage.clear()
    expect(dispatched()).toEqual(['CART_EMPTY'])
  })

  it('is emptied once in a visit, and never without a limit', () => {
    // Emptying sets the last change to 12:00, so the basket would be due again at 14:00 if the
    // check didn't stop after its first success.
    const dispatched = open(startIdleBasketCheck, at('12:00'), at('01:00'), settings)
    const unlimited = open(startIdleBasketCheck, at('12:00'), at('01:00'), {})
    vi.advanceTimersByTime(24 * hour)
    expect([dispatched(), unlimited()]).toEqual([['CART_EMPTY'], []])
  })
})

it.each([
  ['from the evening before', at('22:00'), '3:00', false, ['PURGE_CART']],
  ['changed since the purge time', at('04:00') + 24 * hour, '03:00', false, []],
  ['without a readable purge time', at('22:00'), '25:00', false, []],
  ['beside an order that staff change', at('22:00'), '3:00', true, []],
])('purges a basket %s as its purge time says', (_name, lastUpdate, purgeBasketTime, isEditing, expected) => {
  // '3:00' is padded to 03:00 of this day, which is after 22:00 of the day before, so that basket
  // goes; one changed at 04:00 stays. '25:00' fails the pattern and ends the check.
  const morning = at('08:00') + 24 * hour
  const dispatched = open(startBasketChecks, morning, lastUpdate, { purgeBasketTime }, isEditing)
  vi.advanceTimersByTime(hour)
  expect(dispatched()).toEqual(expected)
})

it.each([
  ['2030-05-05', ['CART_SET_PICKUP_DATA', { pickupDate: null, pickupTime: null, submitted: false }]],
  ['2030-05-06', ['CART_SET_PICKUP_DATA', { pickupDate: null, pickupTime: null, submitted: false }]],
  ['2030-05-07', []],
])('on the sixth of May, a basket for %s ends in %j', (pickupDate, expected) => {
  // In UTC this is still 22:30 on the fifth, so the second row holds only if the day comes from
  // the shop's time zone.
  const now = Date.parse('2030-05-06T00:30:00+02:00')
  const dispatched = open(startBasketChecks, now, now, {}, false, pickupDate)
  vi.advanceTimersByTime(1000)
  expect(dispatched()).toEqual(expected)
})

it('charges for the drive-in, and takes off for a card, what the shop says today', () => {
  const today = {
    driveInDelivery: { name: 'Drive-in', price: 49 },
    employeeDiscount: { active: true, percent: 10 },
  }
  const open = (tenantSpecificData: object) => {
    const commit = vi.fn()
    const getters = { tenantSpecificData, tenantSettings: { ...today, startTime: '11:00' } }
    startBasketChecks({ getters, commit, dispatch: vi.fn() } as unknown as AppStore)
    return commit.mock.calls.map(([, change]) => change)
  }
  // The timers aren't moved on here, so the commits come from the renewal at the start. It raises
  // the stored price from 29 to 49, and adds no terms that the basket doesn't have.
  const before = { driveInDelivery: { name: 'Drive-in', price: 29 }, employeeDiscount: { active: false } }
  expect(open(before)).toEqual(Object.entries(today).map(([key, value]) => ({ key, value })))
  expect(open({ deliveryChoice: 1 })).toEqual([])
})

it.each([
  ['2030-05-06T12:00:00Z', ['SET_EMPLOYEE_DISCOUNT_TOKEN', null]],
  ['2030-05-06T12:10:00Z', []],
  // Used, which the platform has yet to be told.
  ['', []],
])('at noon, an employee’s discount until "%s" ends in %j', (expiresAt, expected) => {
  vi.setSystemTime(Date.parse('2030-05-06T12:00:00Z'))
  const commit = vi.fn()
  const getters = { employeeDiscountToken: { token: 't', expiresAt } }
  startEmployeeDiscountCheck({ getters, commit } as unknown as AppStore)
  vi.advanceTimersByTime(1000)
  expect(commit.mock.calls.flat()).toEqual(expected)
})
