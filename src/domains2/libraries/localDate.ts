const twoDigits = (value: number): string => String(value).padStart(2, '0')

/** "2030-06-03" on the device's calendar, some days from a moment. The first screen does without the date library. */
export const localDate = (from: Date, days = 0): string => {
  const date = new Date(from.getFullYear(), from.getMonth(), from.getDate() + days)
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-')
}
