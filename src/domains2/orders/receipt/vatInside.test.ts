/*
 * Checks the VAT found inside a paid amount, first with handmade receipt lines and then with lines
 * mapped from a real catalog selection. The handmade ones set only the fields that the calculation
 * reads, hence the cast in `line`.
 */
import { expect, it } from 'vitest'
import type { ReceiptLineView } from '@/domains2/orders/types'
import { group, makeCatalog, part, product, select } from '../../../../tests/catalogFixture'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import { mapToOrderLinesGen } from '@/domains2/orders/pricing/orderLines'
import { mapToReceiptLines } from './lines'
import { vatInside } from './vatInside'

const line = (fields: object) => ({ description: [], ...fields }) as unknown as ReceiptLineView
const sold = (vatReference: string, vatRatePerMille: number, totalPriceAccum: number, totalVat: number) =>
  line({
    type: 'Product',
    vatReference,
    vatCategoryId: vatReference,
    vatRatePerMille,
    totalPriceAccum,
    totalVat,
  })

it('finds the VAT in what was paid, also when a discount has lessened it', () => {
  // No line has a VAT letter, so the order's rate applies to what was paid, not to the 129 on the
  // line: 90.3 × 25 / 125 = 18.06.
  expect(vatInside([line({ type: 'Product', totalPriceAccum: 129 })], 90.3, 25)).toEqual([
    { percent: 25, totalVat: expect.closeTo(18.06) },
  ])
  expect(vatInside([], 100, 0)).toEqual([])

  // 115 with 15 % and 125 with 25 %, of which half was paid.
  const lines = [
    sold('A', 150, 115, 15),
    sold('B', 250, 125, 25),
    line({ type: 'Discount', totalPriceAccum: -120 }),
  ]
  // The lines sum to 240 and the discount takes 120. The share is 120 / (120 + 120) = 0.5, which
  // halves both VAT amounts.
  expect(vatInside(lines, 120, 25)).toMatchObject([
    { reference: 'A', percent: 15, totalVat: 7.5 },
    { reference: 'B', percent: 25, totalVat: 12.5 },
  ])
})

it.each([
  ['dishes sold together at a price', 1, 99],
  ['several units of a dish with its extras', 3, undefined],
])('finds it in %s', (_, quantity, newCombinedPrice) => {
  const food = { vatCategoryId: 'food' }
  const family = {
    discountType: 'familyDiscount' as const,
    productPattern: ['burger'],
    options: { applyQuantity: 2, newCombinedPrice },
  }
  const catalog = makeCatalog([
    part('cheese', 10, food),
    product('burger', 75, {
      ...food,
      discount: newCombinedPrice ? family : undefined,
      groups: [group('extras', ['cheese'])],
    }),
  ])
  // In the first case the two burgers form a pair, so their VAT is scaled to the combined price.
  // In the second, three units multiply the VAT of the cheese.
  const selections = [select(catalog, 'burger', quantity, { extras: ['cheese'] }), select(catalog, 'burger')]
  const total = getTotalPrice(selections, catalog, { generation: 5 })
  const lines = mapToReceiptLines(mapToOrderLinesGen(5)(catalog, selections)) as ReceiptLineView[]
  // At 25 % the VAT is 25 / 125 of a price that includes it, a fifth of the total.
  expect(vatInside(lines, total, 25)).toMatchObject([{ percent: 25, totalVat: expect.closeTo(total / 5) }])
})
