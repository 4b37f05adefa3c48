import { TimeBox } from '@/domains2/libraries/timeBox'
import type { PricingClock } from '@/domains2/orders/types'

/**
 * The current time for price rules. Read it once for each basket. It is the device's real time: a date that support
 * staff have set must not change expiry dates or daily limits.
 */
export const readPricingClock = (): PricingClock => {
  const now = TimeBox.realNow().exec()
  return { now: now.toMillis(), weekday: now.weekday, today: now.toISODate() ?? '' }
}
