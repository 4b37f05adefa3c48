const twoDigits = (value: number): string => String(value).padStart(2, '0')

/** "2030-06-03" on the device's calendar. Plain code, because the first screen loads no date library. */
export const localDate = (from: Date, days = 0): string => {
  const date = new Date(from.getFullYear(), from.getMonth(), from.getDate() + days)
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-')
}

/** The date in a time zone, or on the device's calendar if the zone is missing or unknown. */
export function dateInZone(moment: Date, timeZone?: string): string {
  const digits = { year: 'numeric', month: '2-digit', day: '2-digit' } as const
  try {
    // Swedish writes dates in this order.
    return new Intl.DateTimeFormat('sv-SE', { timeZone: timeZone || undefined, ...digits }).format(moment)
  } catch {
    return localDate(moment)
  }
}

export const getUserTimeZone = (): string => Intl.DateTimeFormat().resolvedOptions().timeZone
