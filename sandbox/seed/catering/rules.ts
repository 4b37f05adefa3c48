import type { CapacityRule, PickupDateTimeRule } from '@/services/contracts'
import { holidayFilters } from '../holidays'

export type PickupRule = Omit<PickupDateTimeRule, 'tenantId' | 'isActive'>
export type Limit = Omit<CapacityRule, 'tenantId'>

interface Scope {
  /** Ids; absent: all. */
  products?: string[]
  shops?: string[]
}
const scope = ({ products = undefined, shops = undefined }: Scope) => ({
  productFilter: products ?? null,
  shopFilter: shops ?? null,
  departmentFilter: null,
})

/** Days such as "*-12-31" on which nothing, or not these dishes, can be collected. */
export const closed = (
  id: string,
  name: string,
  dates: readonly string[],
  limits: Scope = {},
): PickupRule => ({
  id,
  name,
  dateFilter: [...dates],
  weekDayFilter: null,
  isWhitelist: false,
  pickupRanges: [],
  ...scope(limits),
})

/** Weekdays, 1 Monday to 7 Sunday. */
export const closedWeekdays = (id: string, name: string, days: string, limits: Scope = {}): PickupRule => ({
  ...closed(id, name, [], limits),
  dateFilter: null,
  weekDayFilter: days,
})

/** The dishes can only be collected on these days. */
export const onlyOn = (
  id: string,
  name: string,
  dates: readonly string[],
  products: string[],
): PickupRule => ({
  ...closed(id, name, dates, { products }),
  isWhitelist: true,
})

/** Hours that replace the shops' own on some days. */
export const onlyBetween = (
  id: string,
  name: string,
  dates: readonly string[],
  [from, to]: readonly [string, string],
): PickupRule => ({
  ...closed(id, name, dates),
  isWhitelist: true,
  pickupRanges: [{ pickupRangeFrom: `${from}:00`, pickupRangeTo: `${to}:00` }],
})

export const closedOnHolidays = closed('holidays', 'Helligdage', holidayFilters)
export const shortNewYearsEve = onlyBetween('new-years-eve', 'Nytårsaften', ['*-12-31'], ['09:00', '14:00'])

/** The largest number of orders that a shop accepts on these days. */
export const limit = (
  id: string,
  name: string,
  dates: readonly string[],
  orders: number,
  shops: string[],
): Limit => ({
  id,
  name,
  dateFilter: [...dates],
  weekDayFilter: null,
  capacityLimit: orders,
  capacityType: 'orders',
  ...scope({ shops }),
})
