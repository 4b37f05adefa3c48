/*
 * Gives the application one shared current date, which can be replaced by a set one. The set date
 * lives in this module and, after `initCache`, also in a cache. Call `initCache` before `setDate`,
 * or the date isn't stored; after a reload `updateDateFromCache` brings it back.
 */
import { AppErrors } from './AppErrors'

/** Keeps a set date across reloads. */
export interface ClockCache {
  getCache(key: string): Promise<string | null | undefined>
  setCache(key: string, text: string): Promise<unknown>
  deleteCache(key: string): Promise<unknown>
}

/**
 * Undefined means the device's clock; 0 is a valid set date.
 */
let override: number | undefined
let cache: { readonly key: string; readonly service: ClockCache } | undefined

const toTimestamp = (date: Date | number): number => {
  const timestamp = date instanceof Date ? date.getTime() : date
  // Also stops an invalid `Date`, whose time is NaN.
  if (!Number.isInteger(timestamp)) throw AppErrors.createNewError('PassedTimestampMustBeIntegerOrDate')
  return timestamp
}

/** The current date of the application: the device's, unless another one has been set. */
export const appClock = Object.freeze({
  getDate: (): Date => new Date(override ?? Date.now()),
  realNow: (): Date => new Date(),
  realNowTimestamp: (): number => Date.now(),

  initCache(service: ClockCache, keyPrefix: string): true {
    if (cache) throw AppErrors.createNewError('AppDateCacheAlreadyInitialized')
    cache = Object.freeze({ key: `${keyPrefix}-global-app-date`, service })
    return true
  },

  async setDate(date: Date | number): Promise<true> {
    const timestamp = toTimestamp(date)
    // Stored first, so a failed write leaves the current date unchanged.
    await cache?.service.setCache(cache.key, String(timestamp))
    override = timestamp
    return true
  },

  setDateWithoutCache(date: Date | number): true {
    override = toTimestamp(date)
    return true
  },

  async updateDateFromCache(): Promise<boolean> {
    if (!cache) return false
    // A missing or unreadable entry gives NaN, which clears any date set before.
    const timestamp = Number.parseInt((await cache.service.getCache(cache.key)) ?? '', 10)
    override = Number.isInteger(timestamp) ? timestamp : undefined
    return override !== undefined
  },

  async resetDate(): Promise<true> {
    await cache?.service.deleteCache(cache.key)
    override = undefined
    return true
  },

  resetDateWithoutCache(): true {
    override = undefined
    return true
  },
})
