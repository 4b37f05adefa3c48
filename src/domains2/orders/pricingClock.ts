import { TimeBox } from '@/domains2/libraries/timeBox'
import type { PricingClock } from './types'

/** The present moment as the price rules ask for it; one basket is priced at one moment. */
export const readPricingClock = (): PricingClock => {
  const now = TimeBox.now().exec()
  return { now: now.toMillis(), weekday: now.weekday, today: now.toFormat('yyyy-MM-dd') }
}
