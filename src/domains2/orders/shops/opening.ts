import { appClock } from '@/domains2/libraries/appClock'
import { TimeBox } from '@/domains2/libraries/timeBox'
import {
  canBePickedUp,
  getEarliestPickupTime,
  getLatestPickupTime,
  type PickupItem,
  type PickupTenant,
} from '@/domains2/orders/pickup/rules'
import { instantOf, momentIn, nextDate, type PickupCatalog } from '@/domains2/orders/pickup/basics'
import type { NextOpening, OpeningText, SelectableShop } from './shop'
import type { PickupDateTimeRule } from '@/domains2/orders/types'

/*
 * Whether a shop takes orders now, and until when. All clock times are the shop's own: the customer may look at
 * it from another time zone, or just after midnight.
 */

const minute = 60_000
const usualClosingOffset = 10
const roundTheClockGap = 5 * minute
const daysToLookAhead = 7

const now = () => appClock.getDate().getTime()

function dateThere({ shopTimeZone }: Pick<SelectableShop, 'shopTimeZone'>, daysAhead = 0): string {
  let { date } = momentIn(TimeBox.now(), shopTimeZone)
  for (let day = 0; day < daysAhead; day += 1) date = nextDate(date)
  return date
}

type Hours = Pick<SelectableShop, 'openingTime' | 'closingTime' | 'shopTimeZone'>

const momentThere = (shop: Hours, time: string, daysAhead = 0): number =>
  instantOf(dateThere(shop, daysAhead), time, shop.shopTimeZone)

/** Today's hours as moments; a shop that closes after midnight closes tomorrow. */
function hoursToday(shop: Hours): { opens: number; closes: number } | null {
  const { openingTime, closingTime } = shop
  if (!openingTime || !closingTime) return null
  return {
    opens: momentThere(shop, openingTime),
    closes: momentThere(shop, closingTime, closingTime <= openingTime ? 1 : 0),
  }
}

export const isOpeningLaterToday = (shop: Hours): boolean =>
  Boolean(shop.openingTime) && now() < momentThere(shop, shop.openingTime as string)

export function openingTimeString(shop: Hours): OpeningText | undefined {
  const hours = hoursToday(shop)
  if (!hours) return undefined
  if (now() < hours.opens) return 'Still not open'
  return now() > hours.closes ? 'Closed already' : 'Open now'
}

export const checkWorkingHours = ({ openingTime, closingTime }: Hours): boolean =>
  openingTime !== null && openingTime !== '' && closingTime !== ''

/** A shop without hours today is closed. If its hours haven't been worked out yet, it counts as open. */
export function getShopTimingStatus(shop: Hours) {
  const hours = hoursToday(shop)
  const aboutToOpen = hours !== null && now() < hours.opens
  const isClosed = hours ? now() > hours.closes : shop.openingTime === null
  return { aboutToOpen, isClosed, isOpen: !aboutToOpen && !isClosed }
}

/** Staff have closed the shop for now and left a message for customers. */
export const isShut = ({
  temporarilyClosed,
  temporarilyClosedMessage,
}: Pick<SelectableShop, 'temporarilyClosed' | 'temporarilyClosedMessage'>): boolean =>
  Boolean(temporarilyClosed && temporarilyClosedMessage)

/** The shop has closed for today, or doesn't open at all. */
export function isPastHours(shop: Hours): boolean {
  const hours = hoursToday(shop)
  return !hours || hours.closes < now()
}

/* ---------- The cache ---------- */

/** Opening times by shop, kept for the life of the page; an entry may hold null ("not today"). */
export function createShopTimesCache() {
  const entries = new Map<string, string | null>()
  return {
    get: (key: string): { value: string | null } | undefined =>
      entries.has(key) ? { value: entries.get(key) ?? null } : undefined,
    set: (key: string, value: string | null): void => void entries.set(key, value),
    remove: (...keys: string[]): void => keys.forEach((key) => entries.delete(key)),
  }
}

export type ShopTimesCache = ReturnType<typeof createShopTimesCache>

/** Every shop picker of the page shares it. */
export const shopTimesCache: ShopTimesCache = createShopTimesCache()

/* ---------- The hours of today ---------- */

interface OpeningFacts {
  products: readonly PickupItem[]
  tenantData: PickupTenant
  pickupRules: readonly PickupDateTimeRule[]
  productCatalog?: PickupCatalog | null
  /** Minutes before closing after which no more orders are taken. */
  closingOffset?: number | null
  cache?: ShopTimesCache
}

export interface OpeningContext extends OpeningFacts {
  closingOffset: number
  cache: ShopTimesCache
  /** Part of the cache key: the products and rules that the times were worked out from. */
  basis: string
}

/** Made once for a whole list of shops, because it sorts the products and writes them and the rules as one text. */
export function openingContext({
  products,
  closingOffset,
  cache = shopTimesCache,
  ...facts
}: OpeningFacts): OpeningContext {
  // Without a catalog the products' own rules are unknown, and only the shop's hours count.
  const known = facts.productCatalog ? products : []
  const ids = [...new Set(known.map(({ productId, id }) => productId ?? id))].sort()
  return {
    ...facts,
    products: known,
    cache,
    closingOffset: closingOffset != null && closingOffset >= 0 ? closingOffset : usualClosingOffset,
    basis: JSON.stringify([ids, facts.pickupRules]),
  }
}

const periodQuestion = (shop: SelectableShop, boxDate: TimeBox, context: OpeningContext) => ({
  boxDate,
  tenantData: context.tenantData,
  pickupDateTimeRules: context.pickupRules,
  shopData: shop,
  includePastTimes: false,
  ignoreOffset: true,
  pickupTimeZone: shop.shopTimeZone ?? '',
})

const canCollect = (shop: SelectableShop, boxDate: TimeBox, context: OpeningContext): boolean =>
  canBePickedUp({
    boxDate,
    productSelections: context.products,
    tenantData: context.tenantData,
    pickupDateTimeRules: context.pickupRules,
    shopId: shop.id,
    productCatalog: {
      // The catalog has the selected shop's zone, which may differ from this shop's.
      pickupTimeZone: shop.shopTimeZone ?? '',
      getProduct: (id, inactive) => context.productCatalog!.getProduct(id, inactive),
    } as PickupCatalog,
  })

const cacheKeys = (id: string) => ({
  opening: `cacheShopOpeningTimes-${id}`,
  closing: `cacheShopClosingTimes-${id}`,
  ending: `cacheShopMultipleWorkingTimes-${id}`,
  basis: `cacheShopTimesBasis-${id}`,
})

/** Worked out once for each shop, day, basket and set of rules. */
function timesToday(shop: SelectableShop, context: OpeningContext) {
  const { cache } = context
  const keys = cacheKeys(shop.id)
  const basis = `${dateThere(shop)} ${context.basis}`
  const ending = cache.get(keys.ending)?.value
  const hasPeriodEnded = Boolean(ending) && now() > TimeBox.fromISO(ending).unix().exec()
  if (hasPeriodEnded || cache.get(keys.basis)?.value !== basis) {
    cache.remove(keys.opening, keys.closing, keys.ending)
    cache.set(keys.basis, basis)
  }

  const remembered = (key: string, workOut: () => string | null) => {
    const entry = cache.get(key)
    if (entry) return entry.value
    const value = workOut()
    cache.set(key, value)
    return value
  }
  const question = periodQuestion(shop, TimeBox.now(), context)
  const openingTime = remembered(keys.opening, () =>
    canCollect(shop, TimeBox.now(), context) ? getEarliestPickupTime(question) : null,
  )
  const closingTime =
    openingTime &&
    remembered(keys.closing, () => {
      const latest = getLatestPickupTime(question)
      return latest === '00:00' ? '24:00' : latest
    })
  return { openingTime, closingTime }
}

function takesOrders(shop: SelectableShop, context: OpeningContext): boolean {
  const hours = hoursToday(shop)
  if (!hours) return false
  const { opens, closes } = hours
  const afterClosing = TimeBox.fromMillis(closes + minute)
  const nextStart = getEarliestPickupTime(periodQuestion(shop, afterClosing, context))
  if (nextStart) {
    if (nextStart !== shop.openingTime) {
      context.cache.set(cacheKeys(shop.id).ending, TimeBox.fromMillis(closes).toISO().exec())
    }
    // Open around the clock.
    const gap = momentThere(shop, nextStart, 1) - closes
    if (gap >= 0 && gap <= roundTheClockGap) return true
  }
  return now() > opens && now() < closes - context.closingOffset * minute
}

/** The shop with its hours of today and whether it takes orders now. */
export function withOpeningState(shop: SelectableShop, context: OpeningContext): SelectableShop {
  const timed = { ...shop, ...timesToday(shop, context) }
  return {
    ...timed,
    enabled: takesOrders(timed, context),
    isOpeningLaterToday: isOpeningLaterToday(timed),
    openingTimeString: openingTimeString(timed),
    checkWorkingHours: checkWorkingHours(timed),
  }
}

/** The first time within a week, from tomorrow on, at which the basket can be collected there. */
export function nextOpening(shop: SelectableShop, context: OpeningContext): NextOpening | null {
  for (let daysAhead = 1; daysAhead <= daysToLookAhead; daysAhead += 1) {
    const date = dateThere(shop, daysAhead)
    const start = TimeBox.fromDateTimeString(date, '00:00', shop.shopTimeZone)
    if (!canCollect(shop, start, context)) continue
    const time = getEarliestPickupTime(periodQuestion(shop, start, context))
    if (time) return { daysAhead, date, time }
  }
  return null
}
