import { withoutNoise } from '@/domains2/libraries/money'
import { vatRateService } from '@/domains2/orders/pricing/vat'
import { amountsOfLines } from '@/domains2/orders/receipt/cateringReceipt'
import type { InvoiceLine } from '@/services/contracts'

/** What an invoice comes to, all of its lines together, and the VAT inside it; undefined where there is none. */
export function invoiceSum(lines: readonly InvoiceLine[], countryCode: string) {
  const total = withoutNoise(amountsOfLines(lines).reduce((sum, amount) => sum + amount, 0))
  const { getVatRate, calculateTotalVat } = vatRateService()
  const { vatRate } = getVatRate(countryCode)
  return { total, vat: vatRate > 0 ? calculateTotalVat(total, vatRate, true) : undefined }
}
