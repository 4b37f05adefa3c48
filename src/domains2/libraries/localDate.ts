const twoDigits = (value: number): string => String(value).padStart(2, '0')

/** "2030-06-03" on the device's calendar, some days from a moment. The first screen does without the date library. */
export const localDate = (from: Date, days = 0): string => {
  const date = new Date(from.getFullYear(), from.getMonth(), from.getDate() + days)
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-')
}

/** The same on the calendar of a time zone, or on the device's where the name is none. */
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
