import { expect, it, vi } from 'vitest'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import { mapToOrderLinesGen } from '@/domains2/orders/pricing/orderLines'
import { mapToReceiptLines } from '@/domains2/orders/receipt/lines'
import type { UserOrder } from '@/services/customer/types'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { group, makeCatalog, part, product, select } from '../../../../tests/catalogFixture'
import { receiptOf } from './pastReceipt'

vi.hoisted(() => {
  window.TENANT_ID = 6
})

it('counts the choices of a burger once on the receipt of an earlier order', () => {
  setStoreInstance({ getters: { featureToggles: {} } } as unknown as AppStore)
  const catalog = makeCatalog([
    product('burger', 75, { groups: [group('extras', ['bacon'], { useInGroupOnly: true })] }),
    product('fries', 30),
    part('bacon', 12),
  ])
  const basket = [select(catalog, 'burger', 1, { extras: ['bacon'] }), select(catalog, 'fries', 2)]
  const orderLines = mapToOrderLinesGen(1)(catalog, basket)
  const order = (taken: number) =>
    JSON.parse(
      JSON.stringify({
        id: 'o',
        orderLines,
        receiptLines: mapToReceiptLines(orderLines),
        totalAmountCents: (getTotalPrice(basket, catalog) - taken) * 100,
      }),
    ) as UserOrder
  const linesOf = (taken: number) =>
    receiptOf(order(taken), { t: (key) => key, translate: (text) => text ?? '' }).lines
  expect(linesOf(0)).toEqual([
    { name: 'burger', price: '87,00', details: [{ text: '1 x bacon', isInner: false }] },
    { name: '2 x fries', price: '60,00', details: [] },
  ])
  expect(linesOf(7).at(-1)).toMatchObject({ name: 'common.discount', price: '-7,00' })
})
