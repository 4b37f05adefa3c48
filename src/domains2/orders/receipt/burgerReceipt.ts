import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import { withoutNoise } from '@/domains2/libraries/money'
import type { DiscountTypeName, OrderLine, ProductCatalog } from '@/domains2/orders/types'

/** The burger chain's receipt of a paid order, as the device keeps it. */
export type PaidReceiptLine =
  | {
      type: 'product'
      name: string
      quantity: number
      /** Before discounts, which are separate lines. */
      totalPrice: number
      giftLabel: string
    }
  /** An ingredient that was removed from the product above. */
  | { type: 'config'; name: string }
  | { type: 'discount'; discountValue: number; discountType?: DiscountTypeName }

function giftLabelOf({ productId, rootProductId }: OrderLine, catalog: ProductCatalog | null): string {
  const prize = catalog?.productMap[productId || rootProductId || '']?.options?.isPrize
  if (prize?.fromPunchCard) return 'gratis'
  return prize?.fromGame ? 'præmie' : ''
}

export function paidReceiptLines(
  lines: readonly OrderLine[],
  catalog: ProductCatalog | null,
  vouchers: string[],
): PaidReceiptLine[] {
  const totals = (applyPriceRules: boolean) =>
    getTotalPrice(lines, catalog, {
      isOrderLines: true,
      applyPriceRules,
      perLine: true,
      options: { vouchers },
    })
  const [before, after] = [totals(false), totals(true)]
  return lines.flatMap((line, index): PaidReceiptLine[] => {
    // A discount on the whole order, such as a voucher.
    if (line.type === 'Discount') return [{ type: 'discount', discountValue: -(line.price ?? 0) }]
    const totalPrice = before[index] ?? 0
    const discountValue = withoutNoise(totalPrice - Math.abs(after[index] ?? 0))
    const product = {
      type: 'product' as const,
      name: line.name,
      quantity: line.quantity || 1,
      totalPrice,
      giftLabel: giftLabelOf(line, catalog),
    }
    if (!discountValue) return [product]
    return [product, { type: 'discount', discountValue, discountType: line.discount?.discountType }]
  })
}
