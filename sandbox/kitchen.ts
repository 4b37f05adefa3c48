/*
 * Works out on which days and at what times a shop can hand out a basket. `kitchenOf` gathers the
 * facts once, and the other functions pass that object to the client's own pickup rules. Those
 * rules read a shared clock, so they run inside `atTimeOf`, which lends them the world's time.
 */
import { DateTime } from 'luxon'
import { tenantDataProvider } from '@/config/tenants'
import { appClock } from '@/domains2/libraries/appClock'
import { TimeBox } from '@/domains2/libraries/timeBox'
import { matchesDateOrWeekdayFilter } from '@/domains2/libraries/dateFilters'
import { getDayRange } from '@/domains2/libraries/wildcardDates'
import {
  canBePickedUp,
  canBePickedUpAtTime,
  getDepartmentIds,
  getFilteredRules,
  getProductIds,
  type PickupItem,
} from '@/domains2/orders/pickup/rules'
import type { PickupTimeOffer, Shop } from '@/services/contracts'
import { catalogOf } from './pricing'
import type { Seed } from './seed'
import type { World } from './world'

/** Sets the clock of the client's rules to the time of the caller's world. */
export function atTimeOf<T>(world: World, run: () => T): T {
  // The clock is shared, so `run` must be synchronous: a promise would be returned at once, and
  // the clock reset before its work was done. `finally` resets it also when a rule throws.
  appClock.setDateWithoutCache(world.now())
  try {
    return run()
  } finally {
    appClock.resetDateWithoutCache()
  }
}

/** Everything that decides when a shop can make a basket. */
export const kitchenOf = (
  world: World,
  seed: Seed,
  shop: Shop | undefined,
  items: readonly PickupItem[],
) => ({
  world,
  seed,
  productSelections: items,
  tenantData: tenantDataProvider(seed.tenantId).getTenantData(),
  pickupDateTimeRules: seed.pickupRules,
  shopId: shop?.id,
  shopData: shop,
  productCatalog: catalogOf(world, seed, { tenantId: seed.tenantId, shopId: shop?.id, orderOptions: {} }),
})
export type Kitchen = ReturnType<typeof kitchenOf>

/** The shop has taken as many orders for that day as it may. */
export function isFull(kitchen: Kitchen, date: string): boolean {
  const { world, seed, shopId } = kitchen
  const { day, month, year, weekday } = DateTime.fromISO(date)
  // These copies are compared by identity below, so the same array must go to `getFilteredRules`
  // and to `some`.
  const limits = [...seed.capacityRules, ...world.capacityRules.values()].map((rule) => ({
    ...rule,
    isWhitelist: false,
  }))
  const meant = getFilteredRules({
    rules: limits,
    productIds: getProductIds(kitchen),
    departmentIds: getDepartmentIds(kitchen),
    shopId,
  })
  // Counts the shop's orders for the day whatever they contain, not just those with the rule's
  // products.
  const taken = [...world.orders.values()].filter(
    ({ submission }) => submission.shopId === shopId && submission.pickupDate === date,
  )
  // One matching rule is enough. With a limit of 5, the fifth order makes the day full.
  return limits.some(
    (rule) =>
      meant.includes(rule) &&
      matchesDateOrWeekdayFilter({ day, month, year, weekday }, rule) &&
      taken.length >= rule.capacityLimit,
  )
}

/** The days, both ends included, on which the basket can be ready and the shop hands it out. */
export function pickupDates(kitchen: Kitchen, from: string, to: string): string[] {
  const { seed, shopData, world } = kitchen
  const closed = new Set(shopData?.shopWorkingHours?.filter((day) => day.closed).map((day) => day.date))
  // Noon in the brand's time zone stands for the whole day.
  const isReady = (date: string) =>
    canBePickedUp({ ...kitchen, boxDate: TimeBox.fromDateTimeString(date, '12:00', seed.timeZone) })
  return atTimeOf(world, () =>
    getDayRange(from, to).filter((date) => !closed.has(date) && isReady(date) && !isFull(kitchen, date)),
  )
}

/** The pickup times of such a day, at the brand's interval. */
export function pickupTimes(kitchen: Kitchen, date: string): PickupTimeOffer[] {
  // A closed or full day ends here, before single times are tried.
  if (!pickupDates(kitchen, date, date).length) return []
  const { seed, tenantData, world } = kitchen
  const step = tenantData.pickupDateTimeMinutesRange ?? 30
  // Covers the whole day from midnight: a step of 30 gives 48 slots, and index 19 is minute 570,
  // or 9:30.
  const slots = Array.from({ length: (24 * 60) / step }, (_, index) => ({
    hour: Math.floor((index * step) / 60),
    minute: (index * step) % 60,
  }))
  const textOf = ({ hour, minute }: PickupTimeOffer) =>
    [hour, minute].map((part) => String(part).padStart(2, '0')).join(':')
  // Needs its own `atTimeOf`, since the one in `pickupDates` has reset the clock by now.
  return atTimeOf(world, () =>
    slots.filter((slot) =>
      canBePickedUpAtTime({
        ...kitchen,
        boxDate: TimeBox.fromDateTimeString(date, textOf(slot), seed.timeZone),
      }),
    ),
  )
}
