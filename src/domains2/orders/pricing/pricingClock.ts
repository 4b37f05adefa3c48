import { TimeBox } from '@/domains2/libraries/timeBox'
import type { PricingClock } from '@/domains2/orders/types'

/**
 * The present moment as the price rules ask for it; one basket is priced at one moment. By the device's own clock:
 * a date that support staff have set changes no expiry and no daily limit.
 */
export const readPricingClock = (): PricingClock => {
  const now = TimeBox.realNow().exec()
  return { now: now.toMillis(), weekday: now.weekday, today: now.toISODate() ?? '' }
}
