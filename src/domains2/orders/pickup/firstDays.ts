import { TimeBox } from '@/domains2/libraries/timeBox'
import { getEarliestPickupDate, type EarliestDateQuestion } from './dates'

/** The first days on which the kitchens can have the products ready, at the time of day of now; at most a year ahead. */
export function firstPickupDays(question: Omit<EarliestDateQuestion, 'boxFromDate'>, count: number): Date[] {
  const days: Date[] = []
  let from = TimeBox.now()
  while (days.length < count) {
    const day = getEarliestPickupDate({ ...question, boxFromDate: from })
    if (!day) break
    days.push(day.toJSDate().exec())
    from = day.add({ days: 1 })
  }
  return days
}
