import { vatRateService } from '@/domains2/orders/pricing/vat'
import type { ReceiptLineView } from '@/domains2/orders/types'
import { groupVatByCategory, hasVatReferences } from './views'

export interface VatEntry {
  /** The letter shown on the lines with this rate. */
  reference?: string
  name?: string
  percent: number
  totalVat: number
}

const isOfWholeOrder = ({ type }: ReceiptLineView) => type === 'Discount' || type === 'FreeMeal'

/**
 * The VAT included in the paid amount, for each rate on the lines, or at the order's rate if they have none. A discount
 * on the whole order is shared out in proportion.
 */
export function vatInside(lines: readonly ReceiptLineView[], paid: number, ratePercent: number): VatEntry[] {
  if (!hasVatReferences(lines)) {
    const totalVat = vatRateService().calculateTotalVat(paid, ratePercent, true)
    return ratePercent > 0 ? [{ percent: ratePercent, totalVat }] : []
  }
  const discounts = lines.filter(isOfWholeOrder).reduce((sum, line) => sum + (line.totalPriceAccum ?? 0), 0)
  const share = paid > 0 ? paid / (paid - discounts) : 0
  return groupVatByCategory(lines).map((entry) => ({
    reference: entry.vatReference,
    name: entry.vatCategoryName,
    percent: entry.vatRatePerMille / 10,
    totalVat: entry.totalVat * share,
  }))
}
