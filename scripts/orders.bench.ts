/*
 * Times three calculations on made-up data: pricing a basket, building a catalog and finding the
 * pickup times of a day. Small builders derive every product, group and rule from its index alone,
 * so each run works on the same data and results can be compared. They come together in one
 * catalog input, from which the basket and the pickup search take their dishes by id. The ids must
 * therefore stay in step between the builders, the basket and the kitchen's hours.
 */
import { OrderLineMappingsG5 } from '../src/domains2/orders/pricing/restaurantsG5/basket'
import { getOrderLinesTotal } from '../src/domains2/orders/pricing/tree'
import { ProductCatalog } from '../src/domains2/orders/catalog/ProductCatalog'
import { pickupTest } from '../src/domains2/orders/pickup/rules'
import { pickupTimesOfDay } from '../src/domains2/orders/pickup/slots'
import { ProductSelection } from '../src/domains2/orders/ProductSelection'
import type {
  GroupNode,
  PickupDateTimeRule,
  PriceRule,
  ProductCatalogInput,
  ProductNode,
  ProductSelection as Selection,
} from '../src/domains2/orders/types'

const TENANT = 100
const MENUS = 100
const PARTS = 600
const SINGLES = 300

/**
 * Prices repeat every 20 parts, and a part costs 2 less within a group: part-25 costs 15 alone and
 * 13 in a group.
 */
const part = (index: number): ProductNode => ({
  id: `part-${index}`,
  name: `Tilbehør ${index}`,
  tenantId: TENANT,
  isActive: true,
  isPartOfCompositeProduct: true,
  unit: 'stk.',
  price: 10 + (index % 20),
  priceStructure: { priceInGroup: 8 + (index % 20), defaultPrice: 10 + (index % 20) },
  vatRatePerMille: 250,
  vatCategoryId: 'food',
  vatCategoryName: 'Mad',
  options: { deliveryMethodIndex: [0, 2], productLabelShortText: 'Ny' },
})

/**
 * Takes consecutive parts and starts again at part-0 after the last: from 597, a group of six
 * holds 597, 598, 599, 0, 1 and 2. The first is the default unless the options name another.
 */
const group = (id: string, first: number, options: GroupNode['options'], size = 6): GroupNode => ({
  id,
  name: id,
  appearance: 'checklist',
  options: { defaultSelected: `part-${first % PARTS}`, ...options },
  products: Array.from({ length: size }, (_, index) => ({ id_ref: `part-${(first + index) % PARTS}` })),
})

/**
 * The spread has to come first, as the fields after it replace those of part-0, including both of
 * its prices.
 */
const menu = (index: number): ProductNode => ({
  ...part(0),
  id: `menu-${index}`,
  name: `Menu ${index}`,
  price: undefined,
  priceStructure: undefined,
  isPartOfCompositeProduct: false,
  departmentId: 2,
  configurations: [
    {
      id: `size-${index}`,
      name: 'Menu Size',
      appearance: 'switches',
      options: {
        defaultSelected: 0,
        options: [
          { id: 0, name: 'Mellem' },
          { id: 1, name: 'Stor' },
        ],
      },
    },
  ],
  groups: [
    { ...group(`burger-${index}`, index * 7, { includedInMenuPrice: true }, 1), appearance: 'single' },
    group(`sides-${index}`, index * 7 + 10, { includedInMenuPrice: true }),
    group(`drinks-${index}`, index * 7 + 20, { includedInMenuPrice: true }),
    group(`dips-${index}`, index * 7 + 30, { freeQuantity: 1 }),
  ],
})

const single = (index: number): ProductNode => ({
  ...part(index),
  id: `single-${index}`,
  name: `Burger ${index}`,
  isPartOfCompositeProduct: false,
  groups: [group(`extras-${index}`, index * 3, {})],
})

/**
 * Three of four rules are product-specific. Rule 8, the one with the other label, is not, since 8
 * is divisible by 4.
 */
const rule = (index: number): PriceRule => ({
  id: `rule-${index}`,
  tenantId: TENANT,
  productSpecific: index % 4 > 0,
  discountType: 'percentDiscount',
  orderingDatePattern: ['*-*-*'],
  options: { label: index === 8 ? 'CartDiscount' : 'ZuzovovOrodPremium', priority: index, discountPct: 0.1 },
})

const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, index) => make(index))

/**
 * The 20 pages of 5 rows with 3 tiles show each of the 300 single dishes once: the last tile is 19
 * * 15 + 4 * 3 + 2 = 299.
 */
const catalogData = (): ProductCatalogInput => ({
  products: [...times(PARTS, part), ...times(MENUS, menu), ...times(SINGLES, single)],
  categories: times(20, (page) => ({
    extId: page + 1,
    name: `Side ${page}`,
    objType: 'Category' as const,
    elements: times(5, (row) => ({
      objType: 'GridBlockElement' as const,
      template: 'T3c',
      items: times(3, (tile) => ({ id_ref: `single-${(page * 15 + row * 3 + tile) % SINGLES}` })),
    })),
  })),
  departments: [{ id: 2, name: 'Menuer' }],
  priceRules: times(100, rule),
  selectedShopId: 'shop-1',
  pickupTimeZone: 'Europe/Copenhagen',
  userTimeZone: 'Europe/Copenhagen',
  currentDate: '2026-03-05',
})

/** 50 different menus. Each has one dip more than the free one. */
const basket = (catalog: ProductCatalog): Selection[] =>
  times(50, (index) => {
    const selection = ProductSelection.createFromProduct(catalog.getProduct(`menu-${index}`))
    // Relies on the dips being the menu's last group. They start at index * 7 + 30, so this adds
    // the second dip, next to the default one: part-31 beside part-30 for menu-0.
    selection.groups.at(-1)?.selectedProducts.push(`part-${(index * 7 + 31) % PARTS}`)
    return { ...selection, quantity: 1 }
  })

/** The kitchen's hours, for a part of the menu each. */
const kitchenHours = (index: number): PickupDateTimeRule => ({
  isWhitelist: true,
  weekDayFilter: '1,2,3,4,5,6,7',
  productFilter: times(10, (dish) => `menu-${index * 5 + dish}`),
  pickupRanges: [{ pickupRangeFrom: '06:00:00', pickupRangeTo: `${20 + (index % 3)}:00:00` }],
})

/**
 * The filters of neighbouring rules overlap by five dishes: menu-12 is in rule 1, which ends at
 * 21:00, and in rule 2, which ends at 22:00. A basket of the first 20 menus is named by rules 0 to
 * 3 alone.
 */
const pickupTimes = (productCatalog: ProductCatalog, productSelections: Selection[]): string[] =>
  pickupTimesOfDay(
    { date: '2100-06-04', zone: 'Europe/Copenhagen' },
    {
      start: { hour: 0, minute: 0 },
      end: { hour: 24, minute: 0 },
      now: { hour: 0, minute: 0 },
      step: 5,
      closingMargin: 5,
      preparation: 9,
    },
    pickupTest({
      productSelections,
      productCatalog,
      tenantData: { defaultLeadTime: 0 },
      pickupDateTimeRules: times(50, kitchenHours),
    }),
  )

/** Median over many runs: one slow run, such as a garbage collection, doesn't count. */
const measure = (runs: number, prepare: () => unknown, run: (input: never) => unknown): number => {
  const durations = times(runs, () => {
    // Prepared before the clock starts, so that making the input doesn't count.
    const input = prepare()
    const start = performance.now()
    run(input as never)
    return performance.now() - start
  })
  // With an even number of runs this is the upper of the two middle values, such as the 151st of
  // 300. Without runs it is NaN.
  return durations.sort((a, b) => a - b)[Math.floor(runs / 2)] ?? NaN
}

export interface Measurement {
  name: string
  milliseconds: number
}

export const measureOrders = (): Measurement[] => {
  // Shared by the pricing and the pickup search, while the catalog measurement builds its own from
  // fresh data in each run.
  const catalog = new ProductCatalog(catalogData())
  const selections = basket(catalog)
  const price = () =>
    getOrderLinesTotal(OrderLineMappingsG5(catalog, selections, {}, ['(Membership, Premium)']))
  return [
    {
      name: 'price a basket of 50 configured menus',
      milliseconds: measure(300, () => null, price),
    },
    {
      name: 'build a catalog of 1,000 products',
      milliseconds: measure(30, catalogData, (data: ProductCatalogInput) => new ProductCatalog(data)),
    },
    {
      name: 'find the pickup times of a day for a basket of 20 dishes',
      milliseconds: measure(
        300,
        () => null,
        () => pickupTimes(catalog, selections.slice(0, 20)),
      ),
    },
  ]
}
