/*
 * Tests which VAT rate an order gets, and how a line for several dishes reads on the receipt.
 */
import { expect, it } from 'vitest'
import { fakeStore } from '../../../tests/fakeStore'
import { mapReceiptLinesToViews } from '@/domains2/orders/receipt/views'
import type { ReceiptLine } from '@/domains2/orders/types'
import { readableLines, vatOf } from './receiptLines'

// The order's line has 190 per mille, so 19 percent. DK has its own 25, unless price lists are
// used. DE isn't in the table and takes the rate of the line. GL is known but has no rate, and
// must not fall back to the line's 19.
it.each([
  ['DK', {}, 25],
  ['GL', {}, undefined],
  ['DK', { usePriceLists: true }, 19],
  ['DE', {}, 19],
])('finds the VAT rate of an order in %s, toggles %j: %s', (countryCode, featureToggles, percent) => {
  fakeStore({ featureToggles })
  const orderLines = [{ vatRatePerMille: 190 }]
  expect(vatOf({ lines: [], orderLines, countryCode, paid: 100 })[0]?.percent).toBe(percent)
})

it('says the price of dishes that are sold together once', () => {
  const line = {
    type: 'CombinatorLine',
    name: 'To for én',
    totalPrice: 82,
    totalPriceAccum: 82,
  } as ReceiptLine
  const texts = { t: (key: string) => key, translate: (text: string) => text }
  const [read] = readableLines(mapReceiptLinesToViews([line]), null, texts)
  expect(read).toMatchObject({ name: 'To for én', price: '82,00' })
})
