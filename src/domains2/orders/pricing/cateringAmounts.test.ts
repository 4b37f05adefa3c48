/*
 * Prices one basket through cateringAmounts with a real catalog and compares the parts of the
 * result. The rows vary the vouchers, the employee card, the drive-in and the heating, while the
 * dishes stay the same.
 */
import { expect, it } from 'vitest'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { OrderLineMappingOptions, ProductSelection } from '@/domains2/orders/types'
import { cateringAmounts } from './cateringAmounts'

/**
 * The percentage is a fraction here, 0.1 for ten percent, while the employee discount in the rows
 * below is given as a whole number, 20.
 */
const tenPercent = {
  productSpecific: false,
  discountType: 'globalDiscountWithMax',
  voucherPattern: ['ten'],
  options: { discountPct: 0.1 },
}
const catalog = new ProductCatalog({
  products: [
    {
      id: 'roast',
      name: 'Roast',
      price: 189.5,
      unit: 'kuvert',
      isActive: true,
      canBeInRootOfProductSelection: true,
      heatable: true,
    },
  ],
  priceRules: [tenPercent],
  categories: [],
  departments: [],
} as never)
const selections = [
  { productId: 'roast', quantity: 12, groups: [], configurations: [] },
] as unknown as ProductSelection[]

const driveIn = { deliveryChoice: 2, driveInDelivery: { name: 'Drive-in', price: 29 } }

// The dishes are 12 x 189.5 = 2274, so ten percent is 227.4 and twenty percent 454.8. The last row
// adds up to 2274 - 227.4 + 29 + 200 = 2275.6.
it.each<[string, OrderLineMappingOptions, boolean, object]>([
  ['dishes alone', {}, false, { dishes: 2274, discount: 0, deposit: 0, total: 2274 }],
  ['a drive-in', driveIn, false, { dishes: 2274, driveIn: { name: 'Drive-in', price: 29 }, total: 2303 }],
  ['a voucher', { vouchers: ['ten'], promoCode: 'TEN' }, false, { discount: 227.4, total: 2046.6 }],
  [
    'an employee card',
    { promoCode: '9999000000001', employeeDiscount: { active: true, percent: 20 } },
    false,
    { discount: 454.8, total: 1819.2 },
  ],
  [
    'an employee card that pays later',
    { promoCode: '1', employeeDiscount: { active: false, percent: 20 } },
    false,
    { discount: 0, total: 2274 },
  ],
  [
    'all of it',
    { ...driveIn, vouchers: ['ten'] },
    true,
    { dishes: 2274, discount: 227.4, deposit: 200, total: 2275.6 },
  ],
])('sums up %s', (_, options, isHeated, expected) => {
  const amounts = cateringAmounts({ selections, catalog, isHeated, options })
  // Compares just the fields that a row lists; the sum below also covers the others.
  expect(amounts).toMatchObject(expected)
  const { dishes, discount, driveIn: delivery, deposit, total } = amounts
  expect(dishes - discount + (delivery?.price ?? 0) + deposit).toBeCloseTo(total, 6)
})
