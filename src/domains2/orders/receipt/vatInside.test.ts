import { expect, it } from 'vitest'
import type { ReceiptLineView } from '@/domains2/orders/types'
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
  expect(vatInside(lines, 120, 25)).toMatchObject([
    { reference: 'A', percent: 15, totalVat: 7.5 },
    { reference: 'B', percent: 25, totalVat: 12.5 },
  ])
})
