/*
 * Checks how productManager turns raw data and price rules into a catalog for one shop and day,
 * along with a few small helpers beside it. The catalog cases go through enrich, which supplies
 * two products, a shop and the options, and lets a case replace what matters to it. Rules and
 * overrides then show up as discounts, changed fields or filled pages. The clock is fixed for each
 * case, because rules are compared with dates.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { deepFreeze, product } from '../../../../tests/catalogFixture'
import { productManager, type EnrichmentOptions } from './enrich'
import type { CategoryNode, PriceRule, ProductNode, ProductOverride } from '@/domains2/orders/types'

beforeEach(() => {
  vi.useFakeTimers()
  // A Tuesday, and at noon UTC the same date in both time zones used below.
  vi.setSystemTime(new Date('2026-03-10T12:00:00Z'))
  vi.spyOn(console, 'warn').mockReturnValue()
})
afterEach(() => vi.useRealTimers())

/**
 * By default the rule names product a on any date; the value carries a unit to show that '10.5 kr'
 * is read as 10.5.
 */
const rule = (id: string, fields: Partial<PriceRule> = {}): PriceRule => ({
  id,
  discountType: 'percentDiscount',
  discountValue: '10.5 kr',
  productPattern: ['a'],
  orderingDatePattern: ['*-*-*'],
  dateRule: 'creationDate',
  options: {},
  ...fields,
})

const enrich = (
  rules: PriceRule[],
  {
    products = [product('a', 50), product('b', 20)],
    categories = [] as CategoryNode[],
    shopId = 'north' as string | null,
    ...options
  }: EnrichmentOptions & {
    products?: ProductNode[]
    categories?: CategoryNode[]
    shopId?: string | null
  } = {},
) => {
  // Frozen input makes a write to the given data fail, so enrichment has to work on copies of what
  // it changes.
  const data = deepFreeze({ products, categories })
  return productManager.createEnrichedProductCatalog(
    data,
    rules,
    shopId,
    'America/Godthab',
    'Europe/Copenhagen',
    '2026-03-10',
    options,
  )
}
const discountsOfA = (...args: Parameters<typeof enrich>) =>
  enrich(...args)
    .getProduct('a')
    .applicableDiscounts?.map(({ discountId }) => discountId)

describe('price rules', () => {
  it('become discounts of the products that they name', () => {
    const catalog = enrich([rule('r')])
    expect(catalog.getProduct('a').discount).toEqual({
      discountId: 'r',
      discountType: 'percentDiscount',
      discountValue: 10.5,
      options: {},
      productPattern: ['a'],
    })
    expect(catalog.getProduct('b')).toMatchObject({ applicableDiscounts: [] })
    expect(catalog.getProduct('b').discount).toBeUndefined()
    expect(catalog.priceRules).toHaveLength(1)
  })

  const pickup = (...orderingDatePattern: string[]) => ({
    dateRule: 'pickupDate' as const,
    orderingDatePattern,
  })
  // Pickup rules need the first and last day of a range, the last included: up to the 24th fits a
  // pickup on the 24th, up to the 23rd does not, and a lone date does not apply even when it is
  // that day. The creation date rules are held against today, the 10th.
  it.each<[string, Partial<PriceRule>, boolean]>([
    ['for every shop', { shopPattern: ['*-*-*'] }, true],
    ['for another shop', { shopPattern: ['south'] }, false],
    ["for today in the shop's zone", { orderingDatePattern: ['2026-03-10'] }, true],
    ['for yesterday', { orderingDatePattern: ['2026-03-09'] }, false],
    ['for Tuesdays', { orderingDatePattern: null, weekDay: [2] }, true],
    ['for Mondays', { orderingDatePattern: null, weekDay: [1] }, false],
    ['for a range of pickup dates', pickup('2026-03-20', '2026-03-24'), true],
    ['for a range that ends before', pickup('2026-03-20', '2026-03-23'), false],
    ['for a single pickup date', pickup('2026-03-24'), false],
  ])('%s', (_, fields, applies) => {
    expect(discountsOfA([rule('r', fields)], { orderPickupDate: '2026-03-24' })).toEqual(applies ? ['r'] : [])
  })

  it('without a voucher stand first', () => {
    const rules = [
      rule('pickup', pickup('2026-03-01', '2026-03-31')),
      rule('coded', { voucherPattern: ['X'] }),
      rule('plain'),
    ]
    // The plain rule moves ahead of the pickup rule although neither needs a voucher; without a
    // pickup date the pickup rule drops out.
    expect(discountsOfA(rules, { orderPickupDate: '2026-03-24' })).toEqual(['plain', 'pickup', 'coded'])
    expect(discountsOfA(rules)).toEqual(['plain', 'coded'])
  })

  it('must be a list without gaps', () => {
    expect(() => enrich({} as PriceRule[])).toThrow('Expected an array')
    expect(() => enrich([undefined as unknown as PriceRule])).toThrow('undefined filter')
  })
})

describe('overrides', () => {
  const override = (
    type: string,
    valuesToOverride: object,
    fields: Partial<ProductOverride> = {},
  ): ProductOverride => ({
    type,
    valuesToOverride: valuesToOverride as Record<string, unknown>,
    shopIds: ['north'],
    ...fields,
  })
  const withOverrides = (...overrides: ProductOverride[]) => ({
    products: [product('a', 50, { overrides, options: { type: 'x' } })],
  })

  it('give a product the values of the shop, the highest priority last', () => {
    // Priority decides, not the order of the list: 'Lav' is applied first and 'Høj' over it. The
    // price 0 leaves 50 standing, foreign ids land on the product and beside the existing options,
    // and the description comes in through its tag, as it names no shop.
    const options = withOverrides(
      override('nameOverride', { name: 'Høj' }, { priority: 2 }),
      override('nameOverride', { name: 'Lav' }, { priority: 1 }),
      override('priceOverride', { price: 0 }),
      override('foreignValuesOverride', { foreignIds: { pos: 1 } }),
      override('descriptionOverride', { description: 'Sommer' }, { shopIds: [], tags: ['sommer'] }),
      override('imageOverride', { link: 'south.png' }, { shopIds: ['south'] }),
    )
    expect(enrich([], { ...options, tags: ['sommer'] }).getProduct('a')).toMatchObject({
      name: 'Høj',
      price: 50,
      foreignIds: { pos: 1 },
      options: { type: 'x', foreignIds: { pos: 1 } },
      description: 'Sommer',
      tags: ['sommer'],
    })
    expect(enrich([], options).getProduct('a').imageLinks).toBeUndefined()
  })

  it('are not for staff', () => {
    const options = withOverrides(override('nameOverride', { name: 'Ny' }))
    // Staff see the product's own name, while the tags are still passed on.
    expect(enrich([], { ...options, isAdmin: true, tags: ['t'] }).getProduct('a')).toMatchObject({
      name: 'a',
      tags: ['t'],
    })
  })
})

it('fills pages with the products of a tag, such as plain deals', () => {
  const gift = { productPattern: ['b'], options: { giftDiscount: true } }
  const categories: CategoryNode[] = [
    { extId: 1, fillWithProductsFromTags: ['deal'] },
    { extId: 2, fillWithProductsFromTags: ['ukendt'], elements: [{ objType: 'FaqMarkup' }] },
  ]
  const [deals, others] = enrich([rule('r'), rule('gift', gift)], { categories }).getCategories()
  // Rule r makes a a deal; b has only a gift discount and is left out. An unknown tag adds no
  // empty list, so page 2 keeps just its own element.
  expect(deals?.elements).toEqual([{ objType: 'ProductCatalogList', props: { products: ['a'] } }])
  expect(others?.elements).toEqual([{ objType: 'FaqMarkup' }])
})

it('answers small questions about products', () => {
  const answered = {
    configurations: [
      {
        id: '1',
        name: 'Bund',
        appearance: 'switches' as const,
        selected: 2,
        options: { options: [{ id: 2, name: 'Groft' }] },
      },
      { id: '2', name: 'Tekst', appearance: 'textarea' as const, text: 'undefined' },
    ],
  }
  // The selected id 2 is looked up among the options, and the text 'undefined' is shown as empty.
  expect(productManager.getProductName(answered, 'Brød')).toBe("Brød - Bund: Groft, Tekst: ''")
  // Only one 5 is added to 10: the product priced 9 has no amount, and the group marked
  // useInGroupOnly is not counted.
  const chosen = { price: 5, options: { amount: 1 } }
  expect(
    productManager.getFullPrice({
      price: 10,
      groups: [
        { products: [chosen, { price: 9 }] },
        { options: { useInGroupOnly: true }, products: [chosen] },
      ],
    }),
  ).toBe(15)
})

it('lets nobody change the units that products are sold by', () => {
  // Emptying the returned array must not reach the next caller, so each call has to give a
  // separate list.
  productManager.getPossibleProductUnits().length = 0
  expect(productManager.getPossibleProductUnits()).toContain('stk.')
})
