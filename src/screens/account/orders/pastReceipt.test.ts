/*
 * Checks the receipt of earlier orders, both as data from receiptOf and as text extracted from the
 * finished PDF. The burger test builds a basket from a small catalog and sends it through the real
 * order and receipt lines, so that prices and choices are compared with what an order would hold.
 * The text functions return their keys or input, which keeps the expectations free of
 * translations.
 */
import { extractText } from 'unpdf'
import { expect, it, vi } from 'vitest'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import { mapToOrderLinesGen } from '@/domains2/orders/pricing/orderLines'
import { mapToReceiptLines } from '@/domains2/orders/receipt/lines'
import type { UserOrder } from '@/services/customer/types'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { group, makeCatalog, part, product, select } from '../../../../tests/catalogFixture'
import { receiptOf } from './pastReceipt'
import { receiptPdf } from './receiptPdf'

// Must run before the imports are evaluated, as they may read the tenant.
vi.hoisted(() => {
  window.TENANT_ID = 6
})

setStoreInstance({ getters: { featureToggles: {} } } as unknown as AppStore)
const texts = { t: (key: string) => key, translate: (text?: string | null) => text ?? '' }

// With only a date or only a time there is no separator, and with neither the text is empty.
it.each([
  [null, '18:30', '18:30'],
  ['2030-06-03', null, '3. juni 2030'],
  [null, null, ''],
])('has a receipt for an order of the day %s at %s', (pickupDate, pickupTime, pickup) =>
  expect(receiptOf({ id: 'o', pickupDate, pickupTime }, texts).pickup).toBe(pickup),
)

it('names the restaurant’s number in the PDF, where it cannot be taken for an amount', async () => {
  // Keeps the last part of a key, so that the label is short enough to be found on one line.
  const t = (key: string) => key.split('.').at(-1)!
  const pdf = receiptPdf({ id: 'o', foreignOrderNumber: '2' }, { ...texts, t })
  const { text } = await extractText(new Uint8Array(await pdf.arrayBuffer()))
  // Label and number must come out as one line of text. In a column of their own, the 2 would look
  // like a price.
  expect(text[0]?.split('\n')).toEqual(expect.arrayContaining(['numberAtRestaurant: 2', 'orderPaid']))
})

it('counts the choices of a burger once on the receipt of an earlier order', () => {
  const catalog = makeCatalog([
    product('burger', 75, { groups: [group('extras', ['bacon'], { useInGroupOnly: true })] }),
    product('fries', 30),
    part('bacon', 12),
  ])
  // One burger with bacon costs 75 + 12 = 87 and two fries cost 2 × 30 = 60, together 147.
  const basket = [select(catalog, 'burger', 1, { extras: ['bacon'] }), select(catalog, 'fries', 2)]
  const orderLines = mapToOrderLinesGen(1)(catalog, basket)
  // The order as it comes back from the server: plain JSON, with the total in hundredths and
  // reduced by what was taken off.
  const order = (taken: number) =>
    JSON.parse(
      JSON.stringify({
        id: 'o',
        orderLines,
        receiptLines: mapToReceiptLines(orderLines),
        totalAmountCents: (getTotalPrice(basket, catalog) - taken) * 100,
      }),
    ) as UserOrder
  const linesOf = (taken: number) => receiptOf(order(taken), texts).lines
  expect(linesOf(0)).toEqual([
    { name: 'burger', price: '87,00', details: [{ text: '1 x bacon', isInner: false }] },
    { name: '2 x fries', price: '60,00', details: [] },
  ])
  // 140 was paid for lines worth 147, so the difference of -7 becomes a line of its own at the
  // end.
  expect(linesOf(7).at(-1)).toMatchObject({ name: 'common.discount', price: '-7,00' })
})
