/** What catering customers pay for the boxes that keep an order warm, and get back with them. */
export const HEAT_BOX_DEPOSIT = 200

/** Whole cents, halves towards positive infinity. */
export const toCents = (amount: number | null | undefined): number => Math.round(100 * (amount ?? 0))

export const roundToCents = (amount: number): number => Math.round(100 * amount) / 100

/** Removes rounding errors such as 0.30000000000000004. Keeps fractions of a cent, which discounts may leave. */
export const withoutNoise = (amount: number): number => Math.round(amount * 1e8) / 1e8 || 0

/** The number at the start of a text, or NaN. */
export const readDecimal = (value: unknown): number =>
  typeof value === 'number' ? value : parseFloat(String(value))

export const isNumber = (value: unknown): value is number => typeof value === 'number' && !Number.isNaN(value)
