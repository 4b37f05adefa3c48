/*
 * Checks the receipt of a paid order, which is built from its generation 1 lines, a catalog that
 * may be null, and the vouchers used. The lines come from the real mapping, so the tests cover the
 * way from selection to receipt. Discounts are expected as entries of their own, after the
 * undiscounted price.
 */
import { expect, it } from 'vitest'
import { globalRule, makeCatalog, product, select } from '../../../../tests/catalogFixture'
import { paidReceiptLines } from './burgerReceipt'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import type { OrderLine } from '@/domains2/orders/types'

/**
 * Without a pattern the discount needs no voucher. It counts per unit, so two burgers get 20 off.
 */
const tenOff = (voucherPattern?: string[]) =>
  ({ discountType: 'simpleDiscountFixedAmount', discountValue: 10, voucherPattern, options: {} }) as const

const catalog = makeCatalog([
  product('burger', 75, { discount: tenOff() }),
  product('fries', 30, { discount: tenOff(['FRIES']) }),
  product('gift', 0, { options: { isPrize: { fromPunchCard: true } } }),
])

it('lists what was paid, with discounts and gifts, even after a dish has left the catalog', () => {
  const selections = [select(catalog, 'burger', 2), select(catalog, 'fries'), select(catalog, 'gift')]
  const lines = ProductSelection.mapToOrderLinesGen(1)(catalog, selections, false, {}, []) as OrderLine[]
  // The round trip through JSON leaves plain data without methods or undefined fields, like an
  // order read from storage.
  const stored = JSON.parse(JSON.stringify(lines)) as OrderLine[]
  const burger = { type: 'product', name: 'burger', quantity: 2, totalPrice: 150, giftLabel: '' }
  const discount = { type: 'discount', discountValue: 20, discountType: 'simpleDiscountFixedAmount' }
  const fries = { type: 'product', name: 'fries', quantity: 1, totalPrice: 30, giftLabel: '' }
  const gift = { type: 'product', name: 'gift', quantity: 1, totalPrice: 0 }

  expect(paidReceiptLines(stored, catalog, [])).toEqual([
    burger,
    discount,
    fries,
    { ...gift, giftLabel: 'gratis' },
  ])
  // With the voucher, the fries get their own discount entry, which moves in at index 3 before the
  // gift.
  expect(paidReceiptLines(stored, catalog, ['FRIES'])[3]).toMatchObject({ discountValue: 10 })
  // The gift label comes from the catalog, so without one the gift is still listed, but
  // unlabelled.
  expect(paidReceiptLines(stored, null, []).at(-1)).toEqual({ ...gift, giftLabel: '' })
})

it('says what a discount on the whole order takes off', () => {
  const rule = { ...globalRule('CartDiscount', { discountPct: 0.1 }), voucherPattern: ['TEN'] }
  const withRule = makeCatalog([product('burger', 75)], { priceRules: [rule] })
  const lines = ProductSelection.mapToOrderLinesGen(1)(withRule, [select(withRule, 'burger', 2)], false, {
    vouchers: ['TEN'],
  }) as OrderLine[]
  // 10 % of 150 is 15; the entry for the whole order has no discountType.
  expect(paidReceiptLines(lines, withRule, ['TEN'])).toEqual([
    { type: 'product', name: 'burger', quantity: 2, totalPrice: 150, giftLabel: '' },
    { type: 'discount', discountValue: 15 },
  ])
})
