import type { OrderLineG5, VatRate } from '@/domains2/orders/types'

const fallbackRate: VatRate = { countryName: '', countryCode: '', vatRate: 25 }

/** Rates in percent; the last row stands for every other country. */
export const VAT_RATES_BY_COUNTRY: readonly VatRate[] = [
  { countryName: 'Denmark', countryCode: 'DK', vatRate: 25 },
  { countryName: 'Greenland', countryCode: 'GL', vatRate: 0 },
  { countryName: 'Norway', countryCode: 'NO', vatRate: 15 },
  fallbackRate,
]

const getVatRates = (): readonly VatRate[] => VAT_RATES_BY_COUNTRY

const getVatRate = (countryCode?: string): VatRate =>
  VAT_RATES_BY_COUNTRY.find((row) => row.countryCode === countryCode) ?? fallbackRate

/** Price lists give VAT rates per mille: 250 is 25 %. */
const getPricelistVatRatePerMille = (
  value: number | null | undefined,
  perMille = true,
): number | undefined => (value == null ? undefined : value / (perMille ? 10 : 10000))

const getPricelistVatRate = (
  orderLines?: readonly Pick<OrderLineG5, 'vatRatePerMille'>[] | null,
  perMille = true,
): number | undefined => getPricelistVatRatePerMille(orderLines?.[0]?.vatRatePerMille, perMille)

/** The VAT inside a gross amount, or on top of a net amount; not rounded. */
const calculateTotalVat = (amount: number, ratePercent: number, fromGross = false): number => {
  const factor = 1 + ratePercent / 100
  return fromGross ? amount - amount / factor : amount * factor - amount
}

export const vatRateService = () => ({
  getVatRates,
  getVatRate,
  getPricelistVatRate,
  getPricelistVatRatePerMille,
  calculateTotalVat,
})
