/*
 * Checks the opening state of shops at fixed moments in June 2030. `at` sets the clock, `shopWith`
 * makes a shop from its hours by date, and `context` supplies the facts with a new cache unless a
 * test passes its own. The clock must be set before the state is worked out, because today's hours
 * depend on the current moment. Tests about remembered times share one cache between calls on
 * purpose.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { toSelectableShop } from './shop'
import {
  getShopTimingStatus,
  isPastHours,
  nextOpening,
  openingContext,
  withOpeningState,
  createShopTimesCache,
} from './opening'
import { shopTakesOrders } from './takesOrders'
import type { PickupDateTimeRule } from '@/domains2/orders/types'
import type { PickupCatalog } from '@/domains2/orders/pickup/basics'

// Hoisted code runs ahead of the imports, so a module that reads `TENANT_ID` while loading finds
// it.
vi.hoisted(() => (window.TENANT_ID = 100))

const tenantData = { allowOrderPickupSameDay: true, defaultLeadTime: 0 }
/**
 * Faking `Date` alone fixes the current moment and leaves real timers running.
 */
const at = (moment: string) => vi.useFakeTimers({ now: new Date(moment), toFake: ['Date'] })
afterEach(() => void vi.useRealTimers())

/** Hours by date: "2030-06-03": "10:00-22:00". */
const shopWith = (hours: Record<string, string>, shopTimeZone = 'Europe/Copenhagen') =>
  toSelectableShop({
    id: 'a-b-c-d-1',
    shopName: 'Shop',
    shopTimeZone,
    shopWorkingHours: Object.entries(hours).map(([date, text]) => {
      const [open, close] = text.split('-')
      return { type: 'store', date, open: `${date}T${open}:00+02:00`, close: `${date}T${close}:00+02:00` }
    }),
  })
const context = (facts: Partial<Parameters<typeof openingContext>[0]> = {}) =>
  openingContext({ products: [], tenantData, pickupRules: [], cache: createShopTimesCache(), ...facts })

const monday = '2030-06-03'
const tuesday = '2030-06-04'
const usual = shopWith({ [monday]: '10:00-22:00', [tuesday]: '11:00-21:00' })

describe('whether a shop takes orders', () => {
  it('is worked out for one shop whose server leaves it open', () => {
    const getters = { featureToggles: {}, cartProducts: [], cachedPickupRules: [], productCatalog: null }
    const { shopWorkingHours, shopTimeZone } = usual
    const takesAt = (time: string, closed = false) => {
      at(`${monday}T${time}:00+02:00`)
      const shopOptions = { temporarilyClosedOptions: { closed } }
      // The time is part of the id, so an answer remembered for one of these shops can't serve the
      // next.
      const shop = { id: `a-b-c-d-${time}`, shopName: 'Shop', shopWorkingHours, shopTimeZone, shopOptions }
      return shopTakesOrders(shop, getters as never)
    }
    expect([takesAt('12:00'), takesAt('23:00'), takesAt('13:00', true)]).toEqual([true, false, false])
  })

  // With closing at 22:00 and the usual offset of ten minutes, orders end at 21:50 exactly. The
  // text still says `Open now` then, because it goes by the closing time itself.
  it.each([
    ['09:59', false, 'Still not open', true],
    ['10:01', true, 'Open now', false],
    ['21:49', true, 'Open now', false],
    ['21:50', false, 'Open now', false],
  ])('at %s: %s', (time, enabled, openingTimeString, isOpeningLaterToday) => {
    at(`${monday}T${time}:00+02:00`)
    expect(withOpeningState(usual, context())).toMatchObject({
      openingTime: '10:00',
      closingTime: '22:00',
      checkWorkingHours: true,
      enabled,
      openingTimeString,
      isOpeningLaterToday,
    })
  })

  it('follows the shop’s clock, not the customer’s', () => {
    const nuuk = shopWith({ [monday]: '10:00-22:00' }, 'America/Godthab')
    // Half past midnight on Tuesday in Copenhagen is still Monday evening in Nuuk. So one shop is
    // within Monday's hours, while the other already shows Tuesday's and hasn't opened.
    at(`${tuesday}T00:30:00+02:00`)
    expect(withOpeningState(nuuk, context())).toMatchObject({ closingTime: '22:00', enabled: true })
    expect(withOpeningState(usual, context())).toMatchObject({ openingTime: '11:00', enabled: false })
  })

  it('is open round the clock when it closes at midnight and opens right after', () => {
    const hours = (next: string) => shopWith({ [monday]: '00:00-00:00', [tuesday]: `${next}-00:00` })
    // 23:55 is past the usual last order at 23:50, so only the rule for round-the-clock shops can
    // enable this one. Opening again at 00:00 leaves a gap of 0 minutes; 00:10 leaves ten, more
    // than the five allowed.
    at(`${monday}T23:55:00+02:00`)
    expect(withOpeningState(hours('00:00'), context()).enabled).toBe(true)
    expect(withOpeningState(hours('00:10'), context()).enabled).toBe(false)
  })

  // At 21:55 an offset of 0 still allows orders until 22:00. A negative offset is not used: like
  // an undefined one it becomes ten minutes, which ended orders at 21:50.
  it.each([
    [0, true],
    [-5, false],
    [undefined, false],
  ])('takes its last order %s minutes before closing, or ten', (closingOffset, enabled) => {
    at(`${monday}T21:55:00+02:00`)
    expect(withOpeningState(usual, context({ closingOffset })).enabled).toBe(enabled)
  })

  it('shows the second period of the day once the first has ended', () => {
    const rules = [
      {
        isWhitelist: true,
        dateFilter: [monday],
        isActive: true,
        pickupRanges: [
          { pickupRangeFrom: '10:00:00', pickupRangeTo: '14:00:00' },
          { pickupRangeFrom: '17:00:00', pickupRangeTo: '22:00:00' },
        ],
      },
    ] as PickupDateTimeRule[]
    // Both calls must share this context. The first one finds that the next start, 17:00, differs
    // from 10:00 and remembers 14:00 as the end of the period; at 14:01 that makes the cached
    // times expire.
    const facts = context({ pickupRules: rules })
    at(`${monday}T09:00:00+02:00`)
    expect(withOpeningState(usual, facts)).toMatchObject({ openingTime: '10:00', closingTime: '14:00' })
    at(`${monday}T14:01:00+02:00`)
    expect(withOpeningState(usual, facts)).toMatchObject({
      openingTime: '17:00',
      closingTime: '22:00',
      openingTimeString: 'Still not open',
    })
  })
})

describe('remembered times', () => {
  const slowCatalog = {
    getProduct: (id: string) => ({ id, options: { leadTime: id === 'cake' ? 2 : 0 } }),
  } as unknown as PickupCatalog
  const closedToday = { isWhitelist: false, dateFilter: [monday] } as PickupDateTimeRule

  it('are worked out anew on another day, for another basket and by other rules', () => {
    const cache = createShopTimesCache()
    // The shop and cache stay the same, so a changed answer shows that the old entries were
    // dropped. The null for a closed day is remembered too, and must give way when the rules
    // change back.
    const opens = (facts = {}) => withOpeningState(usual, context({ cache, ...facts })).openingTime
    at(`${monday}T12:00:00+02:00`)
    expect(opens()).toBe('10:00')
    expect(opens({ pickupRules: [closedToday] })).toBeNull()
    expect(opens()).toBe('10:00')
    at(`${tuesday}T00:01:00+02:00`)
    expect(opens()).toBe('11:00')
  })

  it('belong to a basket', () => {
    const ask = vi.spyOn(slowCatalog, 'getProduct')
    const cache = createShopTimesCache()
    const facts = context({ cache, products: [{ productId: 'fries' }], productCatalog: slowCatalog })
    at(`${monday}T12:00:00+02:00`)
    expect(withOpeningState(usual, facts).openingTime).toBe('10:00')
    // The number of catalog lookups shows whether times were worked out again. The same basket
    // must add none, while `cake` changes the basis of the cache and must add some.
    const questions = ask.mock.calls.length
    withOpeningState(usual, facts)
    expect(ask.mock.calls.length).toBe(questions)
    withOpeningState(
      usual,
      context({ cache, products: [{ productId: 'cake' }], productCatalog: slowCatalog }),
    )
    expect(ask.mock.calls.length).toBeGreaterThan(questions)
  })
})

it('tells when a closed shop opens again', () => {
  at(`${monday}T23:00:00+02:00`)
  const closed = withOpeningState(usual, context())
  // After closing, no hours are left for today: the opening time is null, which also turns
  // `checkWorkingHours` off.
  expect([closed.openingTime, closed.enabled, closed.checkWorkingHours]).toEqual([null, false, false])
  expect(nextOpening(closed, context())).toEqual({ daysAhead: 1, date: tuesday, time: '11:00' })
  // The rule takes Tuesday out, so the search has to go on to Wednesday and its 12:00.
  const holiday = { isWhitelist: false, dateFilter: [tuesday] } as PickupDateTimeRule
  const later = shopWith({ [tuesday]: '11:00-21:00', '2030-06-05': '12:00-21:00' })
  expect(nextOpening(later, context({ pickupRules: [holiday] }))?.time).toBe('12:00')
})

it('reads hours that end after midnight, and hours that the server has told', () => {
  at(`${monday}T23:30:00+02:00`)
  // A closing time that isn't later than the opening time belongs to the next day, so 23:30 lies
  // between 17:00 and 02:00.
  const late = { openingTime: '17:00', closingTime: '02:00', shopTimeZone: 'Europe/Copenhagen' }
  expect([isPastHours(late), getShopTimingStatus(late).isOpen]).toEqual([false, true])
  expect(isPastHours({ openingTime: null, closingTime: null })).toBe(true)
  // Hours from the server lose their seconds, and midnight as a closing time becomes `24:00`,
  // which sorts after the opening time. The server's `enabled` is kept.
  const told = { id: '1', shopName: 'A', openingTime: '10:00:00', closingTime: '00:00:00', enabled: false }
  expect(toSelectableShop(told, { knowsTimes: true })).toMatchObject({
    openingTime: '10:00',
    closingTime: '24:00',
    enabled: false,
  })
})
