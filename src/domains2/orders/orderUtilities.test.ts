/*
 * Exercises the order helper as a whole, together with the collecting of product ids and the VAT
 * service. Most cases share one basket of nested selections, in which a choice is either a plain
 * product id or a selection with its own quantity and groups. The rest pass in their own small
 * values and compare the finished result.
 */
import { expect, it } from 'vitest'
import { OrderHelperObject as helper } from './OrderHelperObject'
import { ProductCatalog } from './catalog/ProductCatalog'
import { collectProductIds } from './selection/contents'
import type { AnyOrderLine, ProductSelection } from './types'
import { vatRateService } from './pricing/vat'

/**
 * Each item has exactly one group, 'g', which is empty unless choices are passed in.
 */
const item = (
  productId: string,
  quantity: number,
  selectedProducts: ProductSelection['groups'][0]['selectedProducts'] = [],
) =>
  ({
    productSelectionId: productId,
    productId,
    quantity,
    configurations: [],
    groups: [{ groupId: 'g', selectedProducts }],
  }) satisfies ProductSelection

/**
 * Two levels of nesting: 'cream' lies inside 'cake', which lies inside 'box'.
 */
const basket = [item('menu', 2, ['cola', 'fries']), item('box', 1, [item('cake', 3, ['cream'])])]

it('finds products and departments at any depth of an order', () => {
  // The items of the basket come first, their contents after them. A plain id takes the quantity
  // of the item around it, so two menus give two 'cola' and three cakes give three 'cream'.
  expect(helper.getOrderProductIdsAndQuantity(basket)).toEqual([
    { productId: 'menu', quantity: 2 },
    { productId: 'box', quantity: 1 },
    { productId: 'cola', quantity: 2 },
    { productId: 'fries', quantity: 2 },
    { productId: 'cake', quantity: 3 },
    { productId: 'cream', quantity: 3 },
  ])
  expect(['cream', 'tea'].map((id) => helper.isProductInOrder(basket, id))).toEqual([true, false])
  expect(
    [['cake'], ['tea']].map((productIds) =>
      helper.isInTheDepartment({ productSelections: basket }, { productIds }),
    ),
  ).toEqual([true, false])
  // 'cola' has no department and adds nothing to the result, while the four products of department
  // 5 yield it once.
  const catalog = new ProductCatalog({
    products: ['menu', 'box', 'cola', 'fries', 'cake', 'cream'].map((id) => ({
      id,
      departmentId: id === 'menu' ? 2 : id === 'cola' ? undefined : 5,
    })),
    categories: [],
  })
  expect(helper.getOrderDepartmentIds(basket, catalog)).toEqual([2, 5])
})

it('collects product ids from anywhere, each once', () => {
  // Only texts under `productId` are expected back: the plain choice 'c', the number under
  // `productIds` and the null beside the object add nothing, and the second 'a' is dropped.
  const value = {
    productId: 'a',
    groups: [{ selectedProducts: [{ productId: 'b' }, { productId: 'a' }, 'c'] }],
    productIds: 7,
  }
  expect(collectProductIds([value, null])).toEqual(['a', 'b'])
})

it('keeps the prices at which an edited order was made', () => {
  const data = {
    products: [
      {
        id: 'menu',
        price: 99,
        groups: [{ id: 'g', options: { groupPrice: 9, freeQuantity: 1 } }, { id: 'h' }],
      },
      { id: 'free', price: 10 },
      { id: 'other', price: 5 },
    ],
    categories: [],
  }
  // A deep copy, taken first, because the last expectation compares the catalog data with it to
  // prove that editing left the input as it was.
  const before = structuredClone(data)
  // The ordered price 80 replaces 99, but a price of 0 does not replace the catalog's 10.
  const ordered: ProductSelection[] = [
    {
      ...item('menu', 1),
      price: 80,
      groups: [{ groupId: 'g', selectedProducts: [], options: { groupPrice: 7 } }],
    },
    { ...item('free', 1), price: 0 },
  ]
  // Group options are merged one by one: `groupPrice` becomes 7 while `freeQuantity` stays. Group
  // 'h' and product 'other' are not in the order's prices and remain unchanged.
  expect(helper.getProductCatalogDataForEditingOrder(data, ordered).products).toEqual([
    {
      id: 'menu',
      price: 80,
      groups: [{ id: 'g', options: { groupPrice: 7, freeQuantity: 1 } }, { id: 'h' }],
    },
    { id: 'free', price: 10 },
    { id: 'other', price: 5 },
  ])
  expect(data).toEqual(before)
})

it('writes dates, times and numbers', () => {
  const pickup = { pickupDate: '2026-12-24', pickupTime: '10:30:00' }
  expect(helper.shortOrderNumber(1234567)).toBe('4567')
  expect(helper.getVerbosePickupDateTime(pickup)).toBe('24-12-2026 kl. 10:30')
  expect(helper.parseLocaleDate('torsdag d. 24. december 2026', '10:30:00')).toBe(
    'Torsdag 24. december 2026 kl. 10:30',
  )
  expect(helper.getLocaleDate(pickup, 'da', 'd MMMM yyyy', 'dateOnly')).toBe('24 december 2026')
  // With 'timeOnly' the seconds stay and the weekday format is ignored.
  expect(helper.getLocaleDate(pickup, 'en', 'cccc', 'timeOnly')).toBe('10:30:00')
  const order = { foreignOrderNumber: 12, orderOptions: { newForeignOrderNumber: 'A12' } }
  const numberFor = (value: unknown) =>
    helper.getForeignOrderNumber({
      order,
      tenant: { featureToggle: { displayNewForeignOrderNumber: { value } } },
    })
  // The switch has to be the boolean true; the text 'true' still shows the older number 12.
  expect([numberFor(true), numberFor('true')]).toEqual(['A12', 12])
})

it('gives shown order lines stable keys', () => {
  const key = (line: Partial<AnyOrderLine>) => helper.getOrderItemKey('0', line as AnyOrderLine)
  // 96354 is the hash of the text "abc", so a change to the hashing shows up here as a changed
  // key.
  expect(key({ type: 'CombinatorLine', productIds: ['abc'] })).toBe('0_96354')
  expect([key({ type: 'Product', productId: 'p' }), key({ type: 'Discount' })]).toEqual(['0_p', undefined])
})

it('works out VAT', () => {
  const vat = vatRateService()
  const countries = ['DK', 'GL', 'NO', 'dk', undefined]
  // A lower-case code and a missing one both give 25 percent.
  expect(countries.map((code) => vat.getVatRate(code).vatRate)).toEqual([25, 0, 15, 25, 25])
  // With true the amount already contains the VAT: 125 at 25 percent holds 25. Without it the VAT
  // comes on top, so 100 also gives 25.
  expect([
    vat.calculateTotalVat(125, 25, true),
    vat.calculateTotalVat(100, 25),
    vat.calculateTotalVat(100, 0, true),
  ]).toEqual([25, 25, 0])
  // 150 per mille reads as 15 percent, and an empty price list has no rate at all.
  expect([vat.getPricelistVatRate([]), vat.getPricelistVatRate([{ vatRatePerMille: 150 }])]).toEqual([
    undefined,
    15,
  ])
  expect(vat.getPricelistVatRatePerMille(250, false)).toBe(0.025)
})
