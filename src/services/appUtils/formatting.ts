/*
 * Formats amounts, units, addresses and colours for display, and passes on the price formatters of
 * the shared utilities. The functions keep no state; only currencySign reads the tenant's
 * configuration, for its default currency.
 */
import appconfig from '@/config/appconfig'

export {
  formatIntPrice,
  formatPrice,
  formatPriceZero,
  formatPriceZeroWithTotalPriceAndQuantity,
} from '@/domains2/libraries/Utils'

/**
 * The percentage is a whole number: 200 at 25 gives 50, which formatCurrency adds and shows as
 * "250,00".
 */
export const calculatePercentage = (value: number, percentage = 0): number => (value * percentage) / 100

/** The value plus a percentage of it, with two decimals. */
export const formatCurrency = (value: number, percentage = 0): string =>
  (value + calculatePercentage(value, percentage)).toFixed(2).replace('.', ',')

/**
 * A currency without an entry is shown by its code.
 */
const currencySigns: Record<string, string | undefined> = { DKK: 'kr.', NOK: 'kr', EUR: '€' }

/** The currency sign that is shown after a total. */
export const currencySign = (currency = appconfig.tenantConfig.currency): string =>
  currencySigns[currency] ?? currency

export const translateUnit = (unit: string, quantity: number): string =>
  unit === 'kuvert' && quantity !== 1 ? 'kuverter' : unit

export const addQueryString = (
  address: string,
  parameters: Readonly<Record<string, string | number>> = {},
): string => {
  // Keys and values are joined unchanged, so they must already be encoded, and the address must
  // not have a query yet.
  const pairs = Object.entries(parameters).map(([key, value]) => `${key}=${value}`)
  return pairs.length ? `${address}?${pairs.join('&')}` : address
}

/** Converts "#ff8000" to "rgba(255, 128, 0, alpha)". Returns null for other notations. */
export const hexToRGB = (hex: string, alpha: number | string = 1): string | null => {
  // After "#" only six digits are read, so further digits are ignored. Without "#" the text must
  // have exactly six.
  const digits = hex.startsWith('#') ? hex.slice(1, 7) : hex
  if (digits.length !== 6) return null
  const parts = [0, 2, 4].map((start) => parseInt(digits.slice(start, start + 2), 16))
  return parts.some(Number.isNaN) ? null : `rgba(${[...parts, alpha].join(', ')})`
}
