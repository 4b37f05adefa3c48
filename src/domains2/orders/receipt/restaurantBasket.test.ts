/*
 * Checks the restaurant basket from selections to visible lines: pairing, removal, group orders,
 * twins and savings. Most of the tests go through `show`, which maps selections to order lines,
 * then to receipt lines, and hands both to basketLines. They share one small catalog whose prices
 * are chosen so that the expected sums can be worked out by hand.
 */
import { expect, it } from 'vitest'
import { basketLines, orderDiscounts, removalOf, splitGroupBasket } from './restaurantBasket'

import { oneMoreUnit } from '@/domains2/orders/selection/newUnits'
import { savedAmount } from '@/domains2/orders/pricing/savings'
import { group, makeCatalog, part, product, select } from '../../../../tests/catalogFixture'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import type {
  OrderLineMappingOptions,
  ProductSelection as Selection,
  ReceiptLineView,
} from '@/domains2/orders/types'

/**
 * Both products carry this same discount. Apart they cost 60 + 50 = 110, together 90.
 */
const pair = {
  discountId: 'pair',
  discountType: 'familyDiscount' as const,
  productPattern: ['burger', 'shake'],
  options: { label: 'Two for 90', applyQuantity: 2, newCombinedPrice: 90 },
}
/**
 * The wrap costs 45 and its default dip 5, which makes the 50 expected for it below.
 */
const catalog = makeCatalog([
  product('burger', 60, { discount: pair }),
  product('shake', 50, { discount: pair }),
  product('wrap', 45, { groups: [group('dips', ['aioli'], { defaultSelected: 'aioli' })] }),
  part('aioli', 5),
])

/**
 * Both kinds of lines must come from the same call, because basketLines pairs them by position.
 */
function show(selections: Selection[], orderTags: string[] = [], options: OrderLineMappingOptions = {}) {
  const orderLines = ProductSelection.mapToOrderLinesGx('bm100')(
    catalog,
    selections,
    false,
    options,
    orderTags,
  )
  const receiptLines = OrderHelperObject.mapToReceiptLines(orderLines) as ReceiptLineView[]
  return { orderLines, receiptLines, lines: basketLines({ orderLines, receiptLines, selections, catalog }) }
}

it('pairs each line with its receipt, item and products, whatever else the order holds', () => {
  const selections = [select(catalog, 'burger'), select(catalog, 'shake', 2), select(catalog, 'wrap')]
  const { lines } = show(selections, ['(Delivery, 39)'])
  // The burger takes one of the two shakes into the pair for 90, and the other shake stays on a
  // line of its own for 50. The delivery line is filtered out. The pair has no selection, as it
  // belongs to two items.
  expect(
    lines.map(({ receiptLine, orderLine, products, selection }) => [
      receiptLine.type,
      receiptLine.totalPriceAccum,
      orderLine.quantity,
      products.map(({ id }) => id),
      selection?.productId,
    ]),
  ).toEqual([
    ['CombinatorLine', 90, 1, ['burger', 'shake'], undefined],
    ['Product', 50, 1, ['shake'], 'shake'],
    ['Product', 50, 1, ['wrap'], 'wrap'],
  ])
  // Without the burger the pair disappears, yet the wrap must keep its key. Keys are built from
  // item ids, not from positions.
  const without = show(selections.slice(1)).lines
  expect(without.at(-1)!.key).toBe(lines.at(-1)!.key)
  expect(new Set(lines.map(({ key }) => key)).size).toBe(3)
})

it('removes only the units that stand on the line', () => {
  const selections = [select(catalog, 'burger'), select(catalog, 'shake', 2)]
  const [burger, shake] = selections.map(({ productSelectionId }) => productSelectionId)
  const [combined, single] = show(selections).lines
  // The pair holds one unit of each item. That leaves 1 - 1 = 0 burgers, so the item goes, and 2 -
  // 1 = 1 shake, so the item stays with a lower quantity.
  expect(removalOf(combined!.orderLine, selections)).toEqual({
    removed: [burger],
    reduced: [{ productSelectionId: shake, quantity: 1 }],
  })
  expect(removalOf(single!.orderLine, selections)).toEqual({
    removed: [],
    reduced: [{ productSelectionId: shake, quantity: 1 }],
  })
  expect(removalOf(show([selections[0]!]).lines[0]!.orderLine, selections)).toEqual({
    removed: [burger],
    reduced: [],
  })
})

it('gives each friend their own lines, and the owner those that were bought together', () => {
  const [own, friends] = [select(catalog, 'burger'), select(catalog, 'shake')]
  const ofBo = [select(catalog, 'wrap'), select(catalog, 'wrap', 2)]
  const { lines } = show([own, friends, ...ofBo])
  // The owner's burger belongs to no friend, so the pair with Ann's shake has two buyers and falls
  // to the owner. Ann is still listed, with no lines. Bo has no user data and gets an empty name.
  const basket = splitGroupBasket(lines, [
    { id: 'ann', productSelections: [friends], userData: { name: 'Ann' } },
    { id: 'bo', productSelections: ofBo },
  ])
  expect(basket.own.map(({ receiptLine }) => receiptLine.type)).toEqual(['CombinatorLine'])
  expect(basket.friends.map(({ name, lines: theirs }) => [name, theirs.length])).toEqual([
    ['Ann', 0],
    ['', 2],
  ])
})

it('adds a twin that can be changed without changing the first', () => {
  const wrap = select(catalog, 'wrap', 2)
  const twin = oneMoreUnit(wrap, catalog.getProduct('wrap'), {})
  expect(twin).toMatchObject({ quantity: 1, groups: wrap.groups, forceNewInCart: true })
  expect(twin.productSelectionId).not.toBe(wrap.productSelectionId)
  // Changing the twin's group shows that the two items do not share their group objects, although
  // the groups were equal at first.
  twin.groups[0]!.selectedProducts = []
  expect(wrap.groups[0]!.selectedProducts).toEqual(['aioli'])
})

it('counts what was saved, but no delivery fee', () => {
  const rule = { label: 'CartDiscount', discountPct: 0.1, priority: 5 }
  const rules = [
    {
      id: 'ten',
      productSpecific: false,
      discountType: 'globalDiscountWithMax' as const,
      orderingDatePattern: ['*-*-*'],
      voucherPattern: ['v'],
      options: rule,
    },
  ]
  const shop = makeCatalog([product('soup', 100)], { priceRules: rules })
  const soup = [select(shop, 'soup')]
  const orderTags = ['(Delivery, 39)', '(Voucher, V, v, Ten, 0, 1)']
  const total = (vouchers: string[]) =>
    OrderHelperObject.getTotalPrice(soup, shop, { generation: 5, orderTags, options: { vouchers } })
  const saved = (vouchers: string[]) => savedAmount(total(vouchers), soup, shop, { generation: 5, orderTags })
  // The soup costs 100 and delivery 39, so 139 is paid and nothing saved. With the voucher, 10 %
  // of the soup is taken off: 90 + 39 = 129, and 10 is saved.
  expect([total([]), saved([])]).toEqual([139, 0])
  expect([total(['v']), saved(['v'])]).toEqual([129, 10])
  // 10 % of 51.75 leave 46.575, of which 46.58 are paid.
  expect(savedAmount(46.575, soup, shop, { generation: 5, orderTags: [] })).toBe(53.42)
  const orderLines = ProductSelection.mapToOrderLinesGx('bm100')(
    shop,
    soup,
    false,
    { vouchers: ['v'] },
    orderTags,
  )
  const receiptLines = OrderHelperObject.mapToReceiptLines(orderLines) as ReceiptLineView[]
  // The order also has a delivery line, which must not be listed among the discounts.
  expect(orderDiscounts({ orderLines, receiptLines }).map(({ type }) => type)).toEqual(['Discount'])
})
