/*
 * Derives the shop's time zone and a time helper for it from other getters, with no state of its
 * own.
 */
import type { TimeZoneHelper } from '@/domains2/libraries/timeBox'
import { requireOrderDomain } from '@/store/orderDomain'
import type { Getters } from '@/store/types'

/** The time zone of the customer's shop. */
export const timezones = {
  state: (): Record<string, never> => ({}),
  getters: {
    // An empty zone also falls back to the server's default.
    shopTimeZone: (_state: unknown, getters: Getters): string | undefined =>
      getters.chosenShop?.shopTimeZone || getters.serverData?.defaultTimeZone,
    ShopTimeBoxHelper: (_state: unknown, getters: Getters): TimeZoneHelper =>
      requireOrderDomain().createTimeBoxImpl().helper(getters.shopTimeZone),
    timeZones: (): readonly string[] => requireOrderDomain().timeZoneNames,
  },
}
