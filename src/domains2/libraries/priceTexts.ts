type Amount = number | string | null | undefined

const inCents = (value: unknown): number => Math.round(Number(value) * 100) / 100

const withComma = (value: unknown, decimals = 2): string => inCents(value).toFixed(decimals).replace('.', ',')

/** Whole prices read "45" and the suffix, all others "45,50". */
export const formatPrice = (value?: Amount, minimumDecimals = 0, suffix = ''): string => {
  if (value === undefined) return ''
  if (Number.isInteger(value)) return `${value}${suffix}`
  return withComma(value, Math.max(2, minimumDecimals))
}

/** Whole prices read "45,-", all others "45,50". */
export const formatIntPrice = (value?: Amount): string => formatPrice(value, 2, ',-')

/** Always two decimals. */
export const formatPriceZero = (value?: Amount, _unused?: unknown): string => withComma(value)

/** The unit price when a total and a quantity are given, else the value. */
export const formatPriceZeroWithTotalPriceAndQuantity = (
  value?: Amount,
  total?: number | null,
  quantity?: number | null,
): string =>
  formatPriceZero(parseFloat(String(total && quantity ? total / quantity : value).replace(',', '.')))
