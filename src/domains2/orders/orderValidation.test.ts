/*
 * Runs the order validation against one order that passes, then changes a single aspect at a time
 * and expects a particular error code. The clock is held at a fixed moment, since pickup dates,
 * lead times and expirations are judged against the present. `validate` fills in whatever a case
 * does not mention, so each row of the table shows only what makes it fail.
 */
import { Settings } from 'luxon'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { tenantDataProvider } from '@/config/tenants'
import { validateOrderOrFail, type OrderToValidate, type OrderValidation } from './orderValidation'
import { ProductCatalog } from './catalog/ProductCatalog'
import type { ProductNode, ProductSelection } from './types'

const zone = 'Europe/Copenhagen'
// The zone is a global setting of Luxon and the clock is replaced for the whole process, so both
// are set before each test and put back after it; otherwise they would leak into later tests.
beforeEach(() => {
  Settings.defaultZone = zone
  vi.useFakeTimers({ now: new Date('2026-12-21T10:00:00+01:00') })
})
afterEach(() => {
  vi.useRealTimers()
  Settings.defaultZone = 'system'
})

const item = (productId: string, quantity = 1, fields: Partial<ProductSelection> = {}): ProductSelection => ({
  productSelectionId: productId,
  productId,
  quantity,
  configurations: [],
  groups: [],
  ...fields,
})

/**
 * The defaults stand before the spread, so a product's own fields win: 'old' stays inactive and
 * 'part' stays barred from the top level of an order.
 */
const products = (
  [
    { id: 'cake', options: { leadTime: 0 } },
    { id: 'old', isActive: false },
    { id: 'part', canBeInRootOfProductSelection: false },
    { id: 'pair', discount: { discountType: 'twoForOne' }, options: { leadTime: 0 } },
    { id: 'slow', options: { leadTime: 4 } },
  ] satisfies ProductNode[]
).map((product) => ({ isActive: true, canBeInRootOfProductSelection: true, ...product }) as ProductNode)

/**
 * Plain fields replace those of the order, `question` replaces the other arguments of the
 * validation, and `tenantId` picks the tenant's data.
 */
type Changes = Partial<OrderToValidate> & { question?: Partial<OrderValidation>; tenantId?: number }

function validate({ question, tenantId = 2, ...changes }: Changes = {}) {
  // The changes are spread over the top level only: passing `customerDetails` replaces the whole
  // object, so a case that leaves out the telephone really has none.
  const order: OrderToValidate = {
    shopId: 'shop',
    pickupDate: '2026-12-22',
    pickupTime: '12:00',
    pickupTimeZone: zone,
    productSelections: [item('cake')],
    customerDetails: { name: 'Ada', email: 'a@b.dk', telephone: '12345678' },
    ...changes,
  }
  // `question` comes last and can replace anything above it, even the catalog with null. The
  // products are cloned for each run so that no case can alter those of the next.
  validateOrderOrFail({
    order,
    tenantData: tenantDataProvider(tenantId).getTenantData(),
    shopData: { id: 'shop', shopName: 'Torvet', shopTimeZone: zone },
    pickupDateTimeRules: [],
    assortmentRules: [{ tenantId: 2, shopId: 'shop', productId: 'slow' }],
    productCatalog: new ProductCatalog({
      products: structuredClone(products),
      categories: [],
      pickupTimeZone: zone,
    }),
    ...question,
  })
  // Handed back because the validation edits the order in place, which the first test looks at.
  return order
}

it('accepts a complete order and takes an empty employee number off it', () => {
  const customerDetails = { name: 'Ada', email: 'a@b.dk', telephone: '12345678', employeeDiscountNumber: '' }
  expect(validate({ customerDetails }).customerDetails).not.toHaveProperty('employeeDiscountNumber')
  // Two-for-one products are counted over all lines: 3 and 1 make 4, an even number, although each
  // line alone is odd.
  expect(() => validate({ productSelections: [item('pair', 3), item('pair', 1)] })).not.toThrow()
})

/**
 * 08:59 UTC is 09:59 in Copenhagen, one minute before the fixed clock.
 */
const expired = item('cake', 1, {
  expiration: { expirationTime: Date.parse('2026-12-21T08:59:00Z'), expirationReason: '' },
})
/**
 * The product with a lead time sits inside a group here, not at the top level.
 */
const inSlot = item('cake', 1, { groups: [{ groupId: 'g', selectedProducts: ['slow'] }] })

// Some rows also pin down which check wins or stays on. An expired selection fails even for an
// admin who is editing, and an inactive product even in edit mode. The employee number is reported
// although name, email and telephone are missing too. 'slow' breaks the assortment rule first;
// with the rules emptied, its lead time of 4 makes the next day too early.
it.each<[string, Changes]>([
  ['ProductCatalogInvalid', { question: { productCatalog: null } }],
  ['ShopUndefinedError', { shopId: '' }],
  ['OrderEmptyError', { productSelections: [] }],
  ['OrderPickupTimeInvalidError', { pickupTime: 'ASAP' }],
  [
    'ProductSelectionExpiredError',
    { productSelections: [expired], question: { isAdmin: true, isEditMode: true } },
  ],
  ['ProductIsInactive', { productSelections: [item('old')], question: { isEditMode: true } }],
  ['ProductCannotBeRootProductSelection', { productSelections: [item('part')] }],
  ['OrderCustomerDetailsUndefinedError', { customerDetails: null }],
  [
    'PrepaidPaymentsDisabledForShop',
    {
      paymentStatus: 'prepaid',
      question: {
        shopData: {
          id: 'shop',
          shopName: 'Torvet',
          shopOptions: { paymentOptions: { shopPaymentOptionBypass: true } },
        },
      },
    },
  ],
  ['TwoForOneOddProductNumberError', { productSelections: [item('pair', 3)] }],
  ['OrderEmployeeDiscountNumberInvalidError', { customerDetails: { employeeDiscountNumber: '29311' } }],
  ['OrderAssortmentRuleBrokenError', { productSelections: [item('slow')] }],
  ['OrderPickupDateInvalidError', { productSelections: [item('slow')], question: { assortmentRules: [] } }],
  ['OrderPickupDateInvalidError', { pickupDate: '2026-12-24', orderOptions: { deliveryChoice: 2 } }],
  [
    'OrderPickupDateInvalidErrorForBM100',
    { tenantId: 100, productSelections: [inSlot], question: { assortmentRules: [] } },
  ],
  ['OrderPickupTimeInvalidError', { pickupTime: '03:00' }],
  ['ProductCannotBeHeatedError', { orderOptions: { mustBeHeated: true } }],
  ['OrderInvalidProductSelection', { productSelections: [item('cake', 0)] }],
  ['OrderCustomerTelUndefinedError', { customerDetails: { name: 'Ada', email: 'a@b.dk' } }],
  ['OrderPickupTimeInvalidError', { tenantId: 6, question: { isEditMode: true } }],
  [
    'OrderCustomerEmailUndefinedError',
    { tenantId: 6, pickupDate: '2026-12-21', customerDetails: {}, question: { isEditMode: true } },
  ],
])('fails with %s (%#)', (errorCode, changes) => {
  // Only the error code is compared, not the message. Several codes occur more than once, which is
  // why the test title also carries the row's index.
  expect(() => validate(changes)).toThrow(expect.objectContaining({ errorCode }))
})
