import type { PickupTimeOffer } from '@/services/contracts'

/*
 * The times that a kitchen offers for a day, as both catering checkouts show them. All clock times are the shop's own.
 */

export interface DayPart {
  name: 'morning' | 'afternoon' | 'evening'
  /** "HH:mm" */
  times: string[]
}

const twoDigits = (part: number) => String(part).padStart(2, '0')

const driveInStart = /^([01]?\d|2[0-4]):([0-5]\d)(:[0-5]\d)?$/

/** "HH:mm", in the kitchen's order; a drive-in opens later than its shop. */
export function offeredTimes(
  offers: readonly PickupTimeOffer[],
  { driveInFrom }: { driveInFrom?: string } = {},
): string[] {
  const [, hour, minute] = driveInStart.exec(driveInFrom ?? '') ?? []
  const from = hour ? `${hour.padStart(2, '0')}:${minute}` : ''
  return offers
    .map((offer) => `${twoDigits(offer.hour)}:${twoDigits(offer.minute)}`)
    .filter((time) => time >= from)
}

/** Parts of the day without a time are left out. So is midnight, when no shop hands out food. */
export const dayPartsOf = (times: readonly string[]): DayPart[] =>
  (
    [
      ['morning', '00:01', '13:00'],
      ['afternoon', '13:00', '17:00'],
      ['evening', '17:00', '24:00'],
    ] as const
  )
    .map(([name, from, to]) => ({ name, times: times.filter((time) => time >= from && time < to) }))
    .filter((part) => part.times.length > 0)
