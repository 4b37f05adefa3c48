import { withoutNoise } from '@/domains2/libraries/money'
import { vatRateService } from '@/domains2/orders/pricing/vat'
import { amountsOfLines } from '@/domains2/orders/receipt/cateringReceipt'
import type { InvoiceLine } from '@/services/contracts'

/** The total of an invoice and the VAT included in it. The VAT is undefined if there is none. */
export function invoiceSum(lines: readonly InvoiceLine[], countryCode: string) {
  const total = withoutNoise(amountsOfLines(lines).reduce((sum, amount) => sum + amount, 0))
  const { getVatRate, calculateTotalVat } = vatRateService()
  const { vatRate } = getVatRate(countryCode)
  return { total, vat: vatRate > 0 ? calculateTotalVat(total, vatRate, true) : undefined }
}
