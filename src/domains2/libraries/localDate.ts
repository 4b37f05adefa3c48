/** "2030-06-03" on the device's calendar, some days from a moment. The first screen does without the date library. */
export const localDate = (from: Date, days = 0): string =>
  new Date(from.getFullYear(), from.getMonth(), from.getDate() + days).toLocaleDateString('sv-SE')
