/*
 * Checks the pickup rules through their public entry point: first the legal days, then the legal
 * times of a day, then the periods a day is divided into. Clock and default zone are fixed before
 * each test, so the expected dates follow from Tuesday 10 March 2026, 10:00 in Copenhagen. Small
 * builders make the catalogue, the rules and the moments, and each group has a helper that
 * completes a question, so that a case states just what differs from the defaults.
 */
import { Settings } from 'luxon'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'
import {
  canBePickedUp,
  canBePickedUpAtShopOpeningHours,
  canBePickedUpAtTime,
  getEarliestPickupDate,
  getEarliestPickupTime,
  getLatestPickupTime,
  maxLeadDay,
  mergeAndIntersectPickupRanges,
  type PickupShop,
  type PickupTenant,
} from './rules'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { PickupDateTimeRule, ProductOptions } from '@/domains2/orders/types'

const copenhagen = 'Europe/Copenhagen'

/** A Tuesday. */
const setClock = (iso: string) => vi.setSystemTime(new Date(iso))
// Both settings are global, so they are made afresh here and a test may move the clock or the zone
// without affecting the next one.
beforeEach(() => {
  Settings.defaultZone = copenhagen
  vi.useFakeTimers()
  setClock('2026-03-10T10:00:00+01:00')
})
afterEach(() => {
  vi.useRealTimers()
  Settings.defaultZone = 'system'
})

/**
 * The keys serve as product ids and names, and all products share department 1, so cases differ by
 * product options and not by department.
 */
const catalogOf = (products: Record<string, ProductOptions>, pickupTimeZone = copenhagen) =>
  new ProductCatalog({
    products: Object.entries(products).map(([id, options]) => ({
      id,
      name: id,
      isActive: true,
      departmentId: 1,
      options,
    })),
    categories: [],
    pickupTimeZone,
  })

/**
 * The defaults that the expectations build on: open from 08:00 to 16:00, no lead time, no pickup
 * on the day of ordering and no cut at the end of the day.
 */
const tenant: PickupTenant = {
  defaultLeadTime: 0,
  allowOrderPickupSameDay: false,
  defaultPickupStartTime: { hour: 8, minute: 0 },
  defaultPickupEndTime: { hour: 16, minute: 0 },
  offsetTimeMinutesRangeTo: null,
}

const closed = (rule: Partial<PickupDateTimeRule>): PickupDateTimeRule => ({ isWhitelist: false, ...rule })
const allowed = (dateFilter: string): PickupDateTimeRule => ({ isWhitelist: true, dateFilter })
/**
 * Applies on all weekdays unless the second argument says otherwise, as that is spread last.
 * Ranges are written "HH:mm" and get their seconds here.
 */
const window = (ranges: [string, string][], rule: Partial<PickupDateTimeRule> = {}): PickupDateTimeRule => ({
  isWhitelist: true,
  weekDayFilter: '1,2,3,4,5,6,7',
  pickupRanges: ranges.map(([from, to]) => ({ pickupRangeFrom: `${from}:00`, pickupRangeTo: `${to}:00` })),
  ...rule,
})

/**
 * Noon by default, well away from midnight, so that a case about days doesn't depend on the time.
 */
const at = (date: string, time = '12:00', zone = copenhagen) => TimeBox.fromDateTimeString(date, time, zone)

describe('the day of pickup', () => {
  // Tries Monday 9 to Sunday 15 March and returns the days of the month that are accepted. The 9th
  // is yesterday by the fixed clock, so it is absent from all expectations.
  const legalDays = (
    options: ProductOptions,
    rules: PickupDateTimeRule[] = [],
    { shopId, ...changes }: Partial<PickupTenant> & { shopId?: string } = {},
  ) =>
    [9, 10, 11, 12, 13, 14, 15].filter((day) =>
      canBePickedUp({
        boxDate: at(`2026-03-${String(day).padStart(2, '0')}`),
        productSelections: [{ productId: 'cake' }],
        tenantData: { ...tenant, ...changes },
        pickupDateTimeRules: rules,
        shopId,
        productCatalog: catalogOf({ cake: options }),
      }),
    )

  const sameDay = { allowOrderPickupSameDay: true }
  // Lead days are counted on open dates after today. With a lead time of 2 and the 11th closed,
  // the 12th and 13th are used up and the 14th is the first legal day. Where the 11th is closed
  // for the cake alone, it still counts, and the 13th is legal. Weekdays run from 1 for Monday, so
  // "6,7" removes the 14th and 15th.
  it.each<[string, number[], Parameters<typeof legalDays>]>([
    ['tomorrow on without a lead time', [11, 12, 13, 14, 15], [{ leadTime: 0 }]],
    ['today where the tenant allows it', [10, 11, 12, 13, 14, 15], [{ leadTime: 0 }, [], sameDay]],
    ['today in stock, then once the kitchen is done', [10, 12, 13, 14, 15], [{ leadTime: 1 }, [], sameDay]],
    ['no lead day on a closed date', [14, 15], [{ leadTime: 2 }, [closed({ dateFilter: '2026-03-11' })]]],
    [
      'a lead day on a date closed for this product only',
      [13, 14, 15],
      [{ leadTime: 2 }, [closed({ dateFilter: '2026-03-11', productFilter: ['cake'] })]],
    ],
    ['no closed weekdays', [11, 12, 13], [{ leadTime: 0 }, [closed({ weekDayFilter: '6,7' })]]],
    [
      'only dates that every rule allows',
      [12],
      [{ leadTime: 0 }, [allowed('*-03-11,12'), allowed('*-03-12,13')]],
    ],
    ['nothing where rules share no date', [], [{ leadTime: 0 }, [allowed('*-03-11'), allowed('*-03-13')]]],
    [
      'rules of other shops and for no product left out',
      [11, 12, 13, 14, 15],
      [
        { leadTime: 0 },
        [
          closed({ weekDayFilter: '1,2,3', shopFilter: ['other'] }),
          closed({ weekDayFilter: '4', productFilter: [] }),
        ],
        { shopId: 'mine' },
      ],
    ],
  ])('%s', (_, expected, question) => {
    expect(legalDays(...question)).toEqual(expected)
  })

  it('is counted in the zone of the shop, before and after midnight', () => {
    // It is half past midnight on the device, but still the evening before in Nuuk.
    setClock('2026-03-11T00:30:00+01:00')
    const isLegal = (date: string, zone: string) =>
      canBePickedUp({
        boxDate: at(date, '12:00', zone),
        productSelections: [{ productId: 'cake' }],
        tenantData: tenant,
        pickupDateTimeRules: [],
        productCatalog: catalogOf({ cake: { leadTime: 0 } }, zone),
      })
    // The 11th is tomorrow in Nuuk but already today in Copenhagen, where the tenant's ban on
    // same-day pickup refuses it.
    expect([isLegal('2026-03-11', 'America/Nuuk'), isLegal('2026-03-11', copenhagen)]).toEqual([true, false])
  })

  it('raises a lead time from its threshold on, and prefers that of the shop', () => {
    // The lead time is text here, and the roll has none of its own. The larger value counts: the
    // cake's 2 days outweigh the tenant's default of 1.
    const options = {
      leadTime: '2',
      leadTimeThreshold: '14:00:00',
      leadTimesShopSpecificEnabled: true,
      leadTimesShopSpecific: [{ shopId: 'slow', leadTime: 5 }],
    }
    const leadDays = (shopId?: string) =>
      maxLeadDay({
        productSelections: [{ productId: 'cake' }, { productId: 'roll' }],
        tenantData: { ...tenant, defaultLeadTime: 1 },
        shopId,
        productCatalog: catalogOf({ cake: options, roll: {} }),
      })
    setClock('2026-03-10T13:59:59+01:00')
    expect([leadDays(), leadDays('slow')]).toEqual([2, 5])
    // The threshold itself counts as reached, so 2 days become 3 at exactly 14:00:00. The 5 days
    // of the slow shop stay as they are.
    setClock('2026-03-10T14:00:00+01:00')
    expect([leadDays(), leadDays('slow')]).toEqual([3, 5])
  })

  it('is searched for a year, keeping the time of day over a clock change', () => {
    const earliest = (boxFromDate: TimeBox, dateFilter: string) =>
      getEarliestPickupDate({
        boxFromDate,
        products: [{ id: 'cake' }],
        tenantData: tenant,
        pickupDateTimeRules: [allowed(dateFilter)],
        productCatalog: catalogOf({ cake: { leadTime: 0 } }),
      })
    // Clocks go forward on 29 March 2026. Adding 22 times 24 hours to 10:00 would end at 11:00, so
    // the search has to step by calendar days.
    expect(earliest(TimeBox.now(), '2026-04-01')?.format(Formats.YYYY_MM_DD__HH_mm).exec()).toBe(
      '2026-04-01 10:00',
    )
    // This date lies more than a year after the fixed clock. Starting the search on the date
    // itself, as below, doesn't make it reachable either.
    expect(earliest(TimeBox.now(), '2027-04-01')).toBeNull()
    expect(earliest(at('2027-04-01'), '2027-04-01')).toBeNull()
  })
})

describe('the time of pickup', () => {
  const products = { burger: {}, cake: {} }
  // The date defaults to tomorrow by the fixed clock, so no time of day has passed yet and a
  // refusal comes from hours or rules. Changes are laid over the tenant, while ignoreOffset takes
  // effect through the question.
  const isLegal = (
    time: string,
    {
      date = '2026-03-11',
      items = ['burger'],
      rules = [],
      shop,
      ...changes
    }: {
      date?: string
      items?: string[]
      rules?: PickupDateTimeRule[]
      shop?: PickupShop
      ignoreOffset?: boolean
    } & Partial<PickupTenant> = {},
  ) =>
    canBePickedUpAtTime({
      boxDate: at(date, time, shop?.shopTimeZone),
      productSelections: items.map((productId) => ({ productId })),
      tenantData: { ...tenant, ...changes },
      shopData: shop,
      pickupDateTimeRules: rules,
      ignoreOffset: changes.ignoreOffset,
      productCatalog: catalogOf(products),
    })
  const legalTimes = (times: string[], question?: Parameters<typeof isLegal>[1]) =>
    times.filter((time) => isLegal(time, question))

  // Hours for 11 March alone; other dates fall back to the tenant's. dayWindow reads the digits
  // after the "T" and ignores the "Z", so the times given here are the shop's own clock times.
  const openFrom = (open: string | null, close: string | null, isClosed = false): PickupShop => ({
    id: 'shop',
    shopTimeZone: copenhagen,
    shopWorkingHours: [
      {
        date: '2026-03-11',
        type: 'store',
        open: open && `2026-03-11T${open}:00.000Z`,
        close: close && `2026-03-11T${close}:00.000Z`,
        closed: isClosed,
      },
    ],
  })

  it('lies in the hours of the day, whose end may be cut', () => {
    const times = ['07:59', '08:00', '15:44', '15:45', '16:00:59', '16:01']
    // Whole minutes are compared and the end is included, which is why 16:00:59 still passes and
    // 16:01 doesn't.
    expect(legalTimes(times)).toEqual(['08:00', '15:44', '15:45', '16:00:59'])
    // 16:00 less 16 minutes is 15:44, which is still included.
    expect(legalTimes(times, { offsetTimeMinutesRangeTo: 16 })).toEqual(['08:00', '15:44'])
    expect(legalTimes(times, { offsetTimeMinutesRangeTo: 16, ignoreOffset: true })).toHaveLength(4)
    // The shop's hours replace the tenant's instead of narrowing them, so 16:01 becomes legal.
    expect(legalTimes(times, { shop: openFrom('15:45', '20:00') })).toEqual(['15:45', '16:00:59', '16:01'])
    expect(legalTimes(times, { shop: openFrom(null, null, true) })).toEqual([])
  })

  it('goes on until midnight where the shop closes at midnight or later', () => {
    const times = ['16:59', '17:00', '23:45', '23:46', '23:59']
    // A closing time not later than the opening time is read as 24:00, so 00:00 and 02:00 give the
    // same result for this date.
    expect(legalTimes(times, { shop: openFrom('17:00', '00:00') })).toEqual(times.slice(1))
    expect(legalTimes(times, { shop: openFrom('17:00', '02:00') })).toEqual(times.slice(1))
    // The cut starts from 24:00: 1440 less 15 minutes is 1425, or 23:45.
    expect(legalTimes(times, { shop: openFrom('17:00', '00:00'), offsetTimeMinutesRangeTo: 15 })).toEqual([
      '17:00',
      '23:45',
    ])
  })

  it('must suit every product: a window of its own, else the hours of the day', () => {
    const burgerNights = window([['20:00', '22:00']], { productFilter: ['burger'] })
    const question = { rules: [burgerNights] }
    expect(legalTimes(['12:00', '21:00'], question)).toEqual(['21:00'])
    // The cake has no window, so the hours of the day are added as a second condition. A time
    // would have to lie both in 20:00-22:00 and in 08:00-16:00, and none does.
    expect(legalTimes(['12:00', '21:00'], { ...question, items: ['burger', 'cake'] })).toEqual([])
    // The burger rule doesn't concern a basket with only cake, so the hours of the day apply
    // alone.
    expect(legalTimes(['12:00', '21:00'], { ...question, items: ['cake'] })).toEqual(['12:00'])
  })

  it('has not passed, wherever the device is', () => {
    Settings.defaultZone = 'America/New_York'
    setClock('2026-03-11T12:00:00+01:00')
    // The present minute is still legal, because a moment equal to now hasn't passed.
    expect(legalTimes(['11:59', '12:00'])).toEqual(['12:00'])
    expect(isLegal('12:00', { date: '2026-03-10' })).toBe(false)
  })

  it('is refused on closed dates and outside the allowed ones', () => {
    expect(isLegal('12:00', { rules: [closed({ dateFilter: '*-03-11' })] })).toBe(false)
    expect(isLegal('12:00', { rules: [allowed('*-03-12')] })).toBe(false)
    // For a time, one allowing rule that names the date is enough, whereas canBePickedUp above
    // wants the date in all of them.
    expect(isLegal('12:00', { rules: [allowed('*-03-12'), allowed('*-03-11')] })).toBe(true)
  })

  it('counts seconds and excludes the end where only the opening hours are asked', () => {
    const isOpen = (time: string, offsetTimeMinutesRangeTo: number | null, shopClosingTime = '16:00:00') =>
      canBePickedUpAtShopOpeningHours({
        boxDate: at('2026-03-11', time),
        tenantData: { ...tenant, offsetTimeMinutesRangeTo },
        timezoneUsed: copenhagen,
        shopOpeningTime: '08:00:00',
        shopClosingTime,
      })
    expect([isOpen('07:59:59', null), isOpen('15:59:59', null), isOpen('16:00:00', null)]).toEqual([
      false,
      true,
      false,
    ])
    // The end moves to 15:44:00 and is excluded, unlike in canBePickedUpAtTime, where the whole
    // minute 15:44 would pass.
    expect([isOpen('15:43:59', 16), isOpen('15:44:00', 16)]).toEqual([true, false])
    // Midnight is read as 24:00:00 here too, so the last second of the day is open.
    expect(isOpen('23:59:59', null, '00:00:00')).toBe(true)
  })
})

describe('the pickup periods of a day', () => {
  // Returns the start and the end for one moment as a pair, so that a case shows whether both
  // belong to the same period.
  const periodAt = (
    time: string,
    rules: PickupDateTimeRule[],
    date = '2026-03-11',
    shopData?: PickupShop,
  ) => {
    const question = {
      boxDate: at(date, time),
      tenantData: tenant,
      pickupDateTimeRules: rules,
      shopData,
      includePastTimes: false,
      ignoreOffset: true,
      pickupTimeZone: copenhagen,
    }
    return [getEarliestPickupTime(question), getLatestPickupTime(question)]
  }

  it.each([
    ['07:00', ['08:00', '11:00']],
    ['08:00', ['08:00', '11:00']],
    ['11:00', ['08:00', '11:00']],
    ['11:30', ['12:00', '15:00']],
    ['15:30', [null, null]],
  ])('at %s are %j', (time, expected) => {
    // The afternoon is listed first on purpose: unsorted, the search at 07:00 would find 12:00
    // before 08:00.
    const lunchBreak = window([
      ['12:00', '15:00'],
      ['08:00', '11:00'],
    ])
    expect(periodAt(time, [lunchBreak])).toEqual(expected)
  })

  it('merge within a rule and intersect between rules', () => {
    // Each argument is one rule with its ranges: a single argument shows the merging, two show the
    // intersection.
    const ranges = (...rules: [string, string][][]) =>
      mergeAndIntersectPickupRanges(rules.map((rule) => window(rule))).map(
        ({ from, to }) => `${from.slice(0, 5)}-${to.slice(0, 5)}`,
      )
    expect(
      ranges([
        ['08:00', '12:00'],
        ['10:00', '14:00'],
      ]),
    ).toEqual(['08:00-14:00'])
    expect(
      ranges([
        ['08:00', '10:00'],
        ['10:00', '12:00'],
      ]),
    ).toEqual(['08:00-12:00'])
    expect(ranges([['08:00', '12:00']], [['10:00', '14:00']])).toEqual(['10:00-12:00'])
    // Ranges that touch join within one rule, as above, but have no time in common between two
    // rules.
    expect(ranges([['08:00', '10:00']], [['10:00', '12:00']])).toEqual([])
    expect(
      ranges(
        [['08:00', '18:00']],
        [
          ['09:00', '10:00'],
          ['17:00', '19:00'],
        ],
      ),
    ).toEqual(['09:00-10:00', '17:00-18:00'])
  })

  it('may end in the hour that the clocks skip, and in the one they repeat', () => {
    // The end of 02:30 doesn't exist on 29 March and comes twice on 25 October. The minute on the
    // clock decides, so both nights give the same answer.
    const nights = [window([['00:00', '02:30']])]
    expect(periodAt('01:00', nights, '2026-03-29')).toEqual(['00:00', '02:30'])
    expect(periodAt('01:00', nights, '2026-10-25')).toEqual(['00:00', '02:30'])
  })

  it('report hours that no customer can use', () => {
    const shop: PickupShop = {
      id: 'shop',
      shopNameAlias: 'Torvet',
      shopWorkingHours: [{ date: '2026-03-11', type: 'store', open: null, close: null, closed: true }],
    }
    // The window of the rule supplies 08:00 although the shop is closed that day; pickupTest then
    // refuses it, and the mismatch is thrown instead of being shown to a customer.
    expect(() => periodAt('07:00', [window([['08:00', '11:00']])], '2026-03-11', shop)).toThrow(
      'Torvet have selected wrong opening hours of 08:00',
    )
    // Without rules the closed day yields no ranges, so null is returned before the check that
    // throws.
    expect(periodAt('07:00', [], '2026-03-11', shop)).toEqual([null, null])
  })
})
