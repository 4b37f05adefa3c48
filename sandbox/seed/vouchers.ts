import type { PriceRule } from '@/services/contracts'
import type { SeedShop, SeedVoucher } from './types'

/** Codes that work, and one for each reason to refuse a code. */
export const vouchers = (shops: SeedShop[]): SeedVoucher[] => [
  { code: 'TEN', id: 'voucher-ten', name: '10 %', usesPerTransaction: 0 },
  { code: 'FRIES', id: 'voucher-fries', name: 'Fries', usesPerTransaction: 1 },
  { code: 'ONCE', id: 'voucher-once', name: 'Once', usesPerTransaction: 1, maximumUses: 1 },
  {
    code: 'EXPIRED',
    id: 'voucher-expired',
    name: 'Expired',
    usesPerTransaction: 1,
    refusal: 'expired-voucher',
  },
  { code: 'USEDUP', id: 'voucher-used', name: 'Used up', usesPerTransaction: 1, maximumUses: 0 },
  {
    code: 'NORULE',
    id: 'voucher-no-rule',
    name: 'No rule',
    usesPerTransaction: 1,
    refusal: 'missing-price-rule',
  },
  {
    code: 'NOMODEL',
    id: 'voucher-no-model',
    name: 'No model',
    usesPerTransaction: 1,
    refusal: 'voucher-redemption-rules-model-missing',
  },
  {
    code: 'OTHERSHOP',
    id: 'voucher-other-shop',
    name: 'Other shop',
    usesPerTransaction: 1,
    // Only the second shop accepts it, so that trying it in the first one shows the refusal.
    shopIds: shops.slice(1, 2).map((shop) => shop.id),
  },
]

/** The basket names a redeemed voucher by its id, the customer by its code: a rule knows both. */
export function voucherRule(
  voucher: Pick<SeedVoucher, 'code' | 'id'>,
  rule: Pick<PriceRule, 'tenantId' | 'productPattern' | 'discountType' | 'discountValue'>,
): PriceRule {
  return {
    ...rule,
    id: `rule-${voucher.id}`,
    productSpecific: true,
    shopPattern: ['*'],
    orderingDatePattern: ['*-*-*'],
    dateRule: 'creationDate',
    voucherPattern: [voucher.id, voucher.code],
    options: { discountScope: 'all' },
  }
}

/** A code for the whole order; its name is what the basket's discount line says. */
export const orderVoucherRule = (
  voucher: Pick<SeedVoucher, 'code' | 'id'>,
  { tenantId, percent }: { tenantId: number; percent: number },
): PriceRule => ({
  tenantId,
  id: `rule-${voucher.id}`,
  productSpecific: false,
  discountType: 'globalDiscountWithMax',
  shopPattern: ['*'],
  orderingDatePattern: ['*-*-*'],
  dateRule: 'creationDate',
  voucherPattern: [voucher.id, voucher.code],
  options: { label: 'CartDiscount', priority: 15, discountPct: percent / 100 },
})
