/*
 * Prices whole baskets and compares them with amounts worked out by hand. The `price` helper turns
 * one basket literal into a catalog and selections, maps them to order lines and asks separately
 * for the total. The cases build on each other: discounts on single products first, then vouchers,
 * family prices and order discounts, and at last all of them in one basket. The clock stands still
 * throughout, because date patterns, weekdays, daily spending and token expiry are compared with
 * it.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import {
  deepFreeze,
  globalRule,
  group,
  makeCatalog,
  menuSize,
  part,
  permutations,
  product,
  select,
} from '../../../../../tests/catalogFixture'
import { getTotalPrice, getTotalPriceCents } from '@/domains2/orders/pricing/totals'
import { OrderLineMappingsG5 } from './basket'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import type {
  OrderLineG5,
  OrderLineMappingOptions,
  PriceRule,
  ProductDiscount,
  ProductNode,
  SelectedProduct,
} from '@/domains2/orders/types'

beforeEach(() => {
  // The date is tied to many cases below: it is a Tuesday for `weekDay: [2]`, the key of each
  // `dailySpending`, and the day before the employee token expires. Noon at +01:00 also keeps the
  // local date on the 10th in nearly every time zone a test machine may use.
  vi.useFakeTimers()
  vi.setSystemTime(new Date('2026-03-10T12:00:00+01:00'))
})
afterEach(() => vi.useRealTimers())

const percent = (discountValue: number, fields: Partial<ProductDiscount> = {}): ProductDiscount => ({
  discountType: 'percentDiscount',
  discountValue,
  ...fields,
})
const fixed = (discountValue: number, fields: Partial<ProductDiscount> = {}): ProductDiscount => ({
  discountType: 'simpleDiscountFixedAmount',
  discountValue,
  ...fields,
})
/**
 * The discount goes into `applicableDiscounts` and not into `discount`, so a product can carry a
 * voucher discount and one of its own side by side, as the case with unreadable uses does.
 */
const coded = (discount: ProductDiscount): Partial<ProductNode> => ({
  applicableDiscounts: [{ ...discount, voucherPattern: ['KODE'] }],
})
/**
 * `uses` may be text so that a case can write a count that is no number, which `readVoucher` turns
 * into NaN.
 */
const voucherTag = (uses: number | string) => `(Voucher, KODE, v1, Sommer, ${uses}, 77)`

/**
 * The menu has no price of its own; it costs what its parts cost. With the default choices that is
 * 45 + 24 = 69, the amount that many cases start from. `burger` overrides fields of the burger
 * inside the menu, which is how a discount for menus gets in.
 */
const menuParts = (burger: Partial<ProductNode> = {}): ProductNode[] => [
  part('menuBurger', 45, burger),
  part('smallCola', 24),
  part('bigCola', 29),
  part('mayo', 5),
  part('aioli', 7),
  part('none', 0, { options: { isNoThanks: true } }),
  product('menu', undefined, {
    configurations: [menuSize],
    groups: [
      group(
        'main',
        ['menuBurger'],
        { defaultSelected: 'menuBurger', includedInMenuPrice: true },
        { appearance: 'single' },
      ),
      group('drink', ['smallCola', 'bigCola', 'none'], {
        defaultSelected: 'smallCola',
        includedInMenuPrice: true,
      }),
      group('dips', ['mayo', 'aioli'], { freeQuantity: 1 }),
    ],
  }),
]
/**
 * `fields` reaches the burger alone, so cheese and bacon keep their full price under any discount
 * that is put on it.
 */
const burgerWithExtras = (price: number, fields: Partial<ProductNode> = {}): ProductNode[] => [
  part('cheese', 5),
  part('bacon', 8),
  product('burger', price, { groups: [group('extras', ['cheese', 'bacon'])], ...fields }),
]

const units = (productId: string, quantity: number): SelectedProduct => ({ productId, quantity })

/** [product, quantity, choices by group] */
type Item = [id: string, quantity?: number, chosen?: Record<string, SelectedProduct[]>]
interface Basket {
  products: ProductNode[]
  items: Item[]
  priceRules?: PriceRule[]
  options?: OrderLineMappingOptions
  tags?: string[]
}

/**
 * Lines and total come from two separate runs over the same catalog and selections, so the total
 * isn't a sum of the returned lines. `named` searches the top level only, and its cast hides that
 * a missing line is undefined; callers that expect none must use `?.`.
 */
const price = ({ products, items, priceRules = [], options = {}, tags = [] }: Basket) => {
  const catalog = deepFreeze(makeCatalog(products, { priceRules }))
  const selections = deepFreeze(items.map((item) => select(catalog, ...item)))
  const lines = OrderLineMappingsG5(catalog, selections, options, tags)
  const total = getTotalPrice(selections, catalog, { generation: 5, options, orderTags: tags })
  return { lines, total, named: (name: string) => lines.find((line) => line.name === name) as OrderLineG5 }
}

describe('baskets worked out by hand', () => {
  // The last two cases differ in `accumulateLine`. At 50 off, the burger's −5 is allowed to stand
  // because the menu as a whole is still 19. At 90 off, the root comes to −45 + 24 = −21, and
  // since it has a menu size line its total goes back to the one before discounts, 69. A fixed
  // amount on a single product is dropped in the same way and not cut to fit, whereas a percentage
  // is held at 100.
  it.each<[string, Basket, number]>([
    // (60 + 5 cheese) × 2 = 130; 45 burger + 29 drink + 7 aioli, the cheaper mayo is free = 81
    [
      'add-ons, a menu and free dips',
      {
        products: [...burgerWithExtras(60), ...menuParts()],
        items: [
          ['burger', 2, { extras: ['cheese'] }],
          ['menu', 1, { drink: ['bigCola'], dips: ['aioli', 'mayo'] }],
        ],
      },
      211,
    ],
    // Of 3 mayo and 1 aioli 1 mayo is free: 60 + 2 × 5 + 7 = 77, × 2
    [
      'several units of an add-on',
      {
        products: [
          part('mayo', 5),
          part('aioli', 7),
          product('burger', 60, { groups: [group('dips', ['mayo', 'aioli'], { freeQuantity: 1 })] }),
        ],
        items: [['burger', 2, { dips: [units('aioli', 1), units('mayo', 3)] }]],
      },
      154,
    ],
    // 45 + 24, twice
    ['two menus in one item', { products: menuParts(), items: [['menu', 2]] }, 138],
    // 45, nothing to drink
    ['a declined choice', { products: menuParts(), items: [['menu', 1, { drink: ['none'] }]] }, 45],

    // 12.35 × 0.9 = 11.115 a unit, × 3 = 33.345: only the amount to pay is rounded
    ['percent', { products: [product('a', 12.35, { discount: percent(10) })], items: [['a', 3]] }, 33.345],
    // more than 100 % is 100 %: 0; 20 stays
    [
      'percent beyond all',
      { products: [product('a', 9, { discount: percent(150) }), product('b', 20)], items: [['a'], ['b']] },
      20,
    ],
    // 12.35 − 5 = 7.35, × 3 = 22.05
    ['fixed amount', { products: [product('a', 12.35, { discount: fixed(5) })], items: [['a', 3]] }, 22.05],
    // 25 − 30 would be below zero: 25 stays
    [
      'fixed amount above the price',
      { products: [product('a', 25, { discount: fixed(30) })], items: [['a']] },
      25,
    ],
    // the discount is for menus: 50 stays
    [
      'a discount of menus on another product',
      {
        products: [product('a', 50, { discount: percent(10, { options: { discountScope: 'group' } }) })],
        items: [['a']],
      },
      50,
    ],
    // the menu's burger costs 45 − 50 = −5, which lowers the drink: −5 + 24 = 19
    [
      'a menu discount above its burger',
      {
        products: menuParts({ discount: fixed(50, { options: { discountScope: 'group' } }) }),
        items: [['menu']],
      },
      19,
    ],
    // 45 − 90 + 24 is below zero, so nothing is taken off: 69
    [
      'a menu discount above the menu',
      {
        products: menuParts({ discount: fixed(90, { options: { discountScope: 'group' } }) }),
        items: [['menu']],
      },
      69,
    ],
  ])('%s', (_, basket, expected) => {
    // `toBe` compares exactly, so a floating-point remainder in an amount such as 33.345 would
    // fail the case.
    expect(price(basket).total).toBe(expected)
  })
})

describe('vouchers', () => {
  const options = { vouchers: ['KODE'] }

  // Uses are counted in units and not in items: an item of three units with one use left is
  // charged at two different prices. In the last case 19 would mean that the product fell back to
  // its own discount.
  it.each<[string, Basket, number]>([
    // one of three units: 12 + 20 + 20
    [
      'one use',
      { products: [product('a', 20, coded(fixed(8)))], items: [['a', 3]], tags: [voucherTag(1)] },
      52,
    ],
    // 0 uses is no limit: 12 × 3
    [
      'no limit',
      { products: [product('a', 20, coded(fixed(8)))], items: [['a', 3]], tags: [voucherTag(0)] },
      36,
    ],
    // two uses over two items: 12 × 2, then 20
    [
      'uses across items',
      { products: [product('a', 20, coded(fixed(8)))], items: [['a', 2], ['a']], tags: [voucherTag(2)] },
      44,
    ],
    // 50 + 60 + 60, and cheese for each of the three: 15
    [
      'one use among burgers with add-ons',
      {
        products: burgerWithExtras(60, coded(fixed(10))),
        items: [['burger', 3, { extras: ['cheese'] }]],
        tags: [voucherTag(1)],
      },
      185,
    ],
    // uses that are no number: neither the voucher nor the product's own discount counts
    [
      'unreadable uses',
      {
        products: [product('a', 20, { ...coded(fixed(8)), discount: fixed(1) })],
        items: [['a']],
        tags: [voucherTag('mange')],
      },
      20,
    ],
  ])('%s', (_, basket, expected) => {
    expect(price({ ...basket, options }).total).toBe(expected)
  })

  // A fixed amount above the price takes nothing off. If the single use were spent on the cola all
  // the same, the basket would cost 20 + 60 = 80.
  it('goes to the item that it can lower, whichever was added first', () => {
    // 30 off can't lower the cola at 20, but the burger: 20 + 60 − 30
    const products = [product('cola', 20, coded(fixed(30))), product('burger', 60, coded(fixed(30)))]
    for (const items of permutations<Item>([['cola'], ['burger']])) {
      expect(price({ products, items, options, tags: [voucherTag(1)] }).total).toBe(50)
    }
  })

  it('names itself on the line that it lowered', () => {
    const { lines } = price({
      products: [product('a', 20, coded(fixed(8)))],
      items: [['a']],
      options,
      tags: [voucherTag(1)],
    })
    // The array is matched as a whole, so the voucher must be the one sub line here. Its values
    // come from the order tag, with uses and product id turned into numbers.
    expect(lines[0]?.subLines).toEqual([
      expect.objectContaining({
        name: 'VOUCHER',
        tags: ['Voucher.KODE.v1.Sommer'],
        values: [
          {
            type: 'Voucher',
            voucherId: 'v1',
            voucherName: 'Sommer',
            voucherCode: 'KODE',
            usesPerTransaction: 1,
            onlinePosProductId: 77,
          },
        ],
      }),
    ])
  })
})

describe('family discounts', () => {
  // `price` is for the whole combination of `size` units, not for one of them. The id is made from
  // the price, so families that must be told apart need different prices. The default priority of
  // 5 matters as soon as an order discount is in the basket.
  const family = (price: number, size: number, pattern: string[], priority = 5): ProductDiscount => ({
    discountId: `family-${price}`,
    discountType: 'familyDiscount',
    productPattern: pattern,
    options: { label: `Familie ${price}`, applyQuantity: size, newCombinedPrice: price, priority },
  })
  const two = { discount: family(50, 2, ['a', 'b']) }
  const products = [product('a', 30, two), product('b', 30, two), product('c', 20)]

  it('combines units in the order of the basket and leaves the rest', () => {
    // Names and quantities are read from the top level lines, where a combination is a line of its
    // own.
    const names = (items: Item[]) =>
      price({ products, items }).lines.map(({ name, quantity }) => `${quantity} ${name}`)
    // 3 a + 1 b: a & a, a & b
    expect(names([['a', 3], ['b']]).slice(0, 2)).toEqual(['1 a & a', '1 a & b'])
    // Five units make two pairs and one left over. Equal pairs stay two lines with quantity 1 and
    // aren't merged into one line with quantity 2.
    expect(names([['a', 5]]).slice(0, 3)).toEqual(['1 a & a', '1 a & a', '1 a'])
  })

  // Both a and b cost 30, so the total is the same whichever of them is left over.
  it('costs the same in every order of adding', () => {
    // 50 for two of a, a and b; 30 for the third; 20 for c
    for (const items of permutations<Item>([['a', 2], ['b'], ['c']])) {
      expect(price({ products, items }).total).toBe(100)
    }
  })

  it('merges left-over units of one item only', () => {
    // a & a, then 3 − 2 = 1 unit of the first item beside the second item's own
    const three = { discount: family(80, 4, ['a']) }
    // The family needs four units and the basket has three, so nothing is combined and all cost 30
    // each. The units stay on two lines, 2 and 1, although the product is the same.
    const { lines, total } = price({ products: [product('a', 30, three)], items: [['a', 2], ['a']] })
    expect(lines.slice(0, 2).map(({ quantity }) => quantity)).toEqual([2, 1])
    expect(total).toBe(90)
  })

  // The combined price replaces the basic prices and nothing else. Without a family the burgers
  // would cost 65 + 60 = 125 and the menus 81 + 69 = 150.
  it.each<[string, ProductNode[], Item[], number]>([
    // 100 for both, 5 for the cheese
    [
      'paid add-ons',
      burgerWithExtras(60, { discount: family(100, 2, ['burger']) }),
      [['burger', 1, { extras: ['cheese'] }], ['burger']],
      105,
    ],
    // 120 for both, 29 − 24 = 5 for the dearer drink, 7 for the second dip; the first is free
    [
      'menus with dearer choices',
      menuParts().map((node) =>
        node.id === 'menu' ? { ...node, discount: family(120, 2, ['menu']) } : node,
      ),
      [['menu', 1, { drink: ['bigCola'], dips: ['mayo', 'aioli'] }], ['menu']],
      132,
    ],
  ])('still charges %s', (_, nodes, items, expected) => {
    expect(price({ products: nodes, items }).total).toBe(expected)
  })

  // Both families outrank the order discount, with 5 and 4 against 3. If their 90 counted towards
  // its base, 10 % of 145 would be taken off and the total would be 130.50.
  it('stands beside another family, and gives neither to the order discount', () => {
    const other = { discount: family(40, 2, ['d', 'e'], 4) }
    const dishes = [...products, product('d', 25, other), product('e', 25, other)]
    const priceRules = [globalRule('CartDiscount', { priority: 3, discountPct: 0.1 })]
    // 50 for two a, 40 for d and e; of the others, 30 for b and 25 for d, 10 % is 5.50
    expect(price({ products: dishes, items: [['a', 2], ['b'], ['d'], ['e'], ['d']], priceRules }).total).toBe(
      139.5,
    )
  })

  // Priority decides, not what the customer saves. On a tie the family is dropped completely and
  // the two a go back to 30 each, so the basket costs 72 although the family would have made it
  // 68.
  it('yields to an order discount of the same or a higher priority', () => {
    const basket = (priority: number) => ({
      products,
      items: [['a', 2], ['c']] as Item[],
      priceRules: [globalRule('CartDiscount', { priority, discountPct: 0.1 })],
    })
    // 10 % of 80
    expect(price(basket(5)).total).toBe(72)
    // 50 for the two a; 10 % of the remaining 20
    expect(price(basket(4)).total).toBe(68)
  })
})

describe('order discounts', () => {
  const products = [product('a', 125), product('b', 100)]
  // Two units make 250, well above the `discountMax` of 100, so the cap takes effect in the
  // membership cases.
  const items: Item[] = [['a', 2]]
  const member = ['(Membership, Premium)', '(SubscriptionCreatedDate, 2026-01-15)']
  const premium = globalRule('ZuzovovOrodPremium', { discountMax: 100, discountPct: 0.1 })
  // The free meal comes first and the order discount second; a line that isn't there gives
  // undefined.
  const amounts = ({ named }: ReturnType<typeof price>) => [
    named('Gratis måltid')?.totalPrice,
    named('Total Rabat')?.totalPrice,
  ]

  it('gives a member a share of the capped base', () => {
    // of 250 only 100 count: 10
    const priced = price({ products, items, priceRules: [premium], tags: member })
    expect(priced.total).toBe(240)
    // The capped base and the daily limit are reported apart. Here 250 was cut to 100 with nothing
    // spent today, so the tag is set while the flag stays false.
    expect(priced.named('Total Rabat')).toMatchObject({
      totalPrice: -10,
      tags: ['ZuzovovOrodPremium', 'DiscountCapped'],
      options: { appliedPriceRule: { id: 'rule-ZuzovovOrodPremium' }, hasReachedDailyLimit: false },
    })
  })

  // The free meal doesn't use up the member's discount: the same basket costs 240 without the
  // FirstMeal tag and 140 with it.
  it('gives the first meal for free', () => {
    // base min(250, 100 + 100) = 200: 100 free, and 10 % of the other 100
    const priced = price({ products, items, priceRules: [premium], tags: [...member, '(FirstMeal, true)'] })
    expect(amounts(priced)).toEqual([-100, -10])
    expect(priced.total).toBe(140)
  })

  // With the limit used up, a member still gets a discount line of 0 that carries the flag. With a
  // first meal on top, neither line appears and the full 250 is charged.
  it('stops at the daily limit', () => {
    const spent = (amount: number, ...tags: string[]) =>
      price({
        products,
        items,
        priceRules: [premium],
        tags: [...member, ...tags],
        options: { dailySpending: { '2026-03-10': amount } },
      })
    // 100 − 40 = 60 are left: 6
    expect(spent(40).total).toBe(244)
    expect(spent(100).named('Total Rabat')).toMatchObject({
      totalPrice: 0,
      tags: ['ZuzovovOrodPremium', 'DiscountCapped'],
      options: { hasReachedDailyLimit: true },
    })
    // A free meal that is taken back at once isn't shown.
    expect(amounts(spent(100, '(FirstMeal, true)'))).toEqual([undefined, undefined])
    expect(spent(100, '(FirstMeal, true)').total).toBe(250)
  })

  // The limit belongs to the membership rule. The cart discount has no `discountMax`, so the 100
  // spent today doesn't lower its 50.
  it('keeps another discount when the daily limit is reached', () => {
    const cart = globalRule('CartDiscount', { priority: 9, discountPct: 0.2 })
    const options = { dailySpending: { '2026-03-10': 100 } }
    // 20 % of 250
    expect(price({ products, items, priceRules: [cart, premium], tags: member, options }).total).toBe(200)
  })

  // One plan is chosen and the two are not added up: 250 − 75 = 175, where both together would
  // give 170.
  it('gives employees their plan when it saves more than their membership', () => {
    const employee = globalRule('ZuzovovOrodForEmployees', { discountMax: 200, discountPct: 0.5 })
    const options = {
      employeeDiscountToken: { token: 't', expiresAt: '2026-03-11T00:00:00Z' },
      dailySpending: { '2026-03-10': 50 },
    }
    // Of 250 there are 200 − 50 = 150 left, half of it is 75; the membership would give 10 % of 50
    expect(price({ products, items, priceRules: [premium, employee], tags: member, options }).total).toBe(175)
  })

  it('turns points into money, up to the base', () => {
    // The coefficient is the worth of one point. 250 points make 25, and 5000 would make 500 but
    // stop at the 100 that the basket costs.
    const points = globalRule('CorvanePoints', { discountPct: 1, pointsCoefficient: 0.1 })
    const withPoints = (totalPoints: number) =>
      price({ products, items: [['b']], priceRules: [points], options: { corvanePoints: { totalPoints } } })
        .total
    expect(withPoints(250)).toBe(75)
    expect(withPoints(5000)).toBe(0)
  })

  // The suffix must go before the rule is tested, because a cart discount is recognised by its
  // exact label. Uncut, the rule would be filtered out and there would be no line to find.
  it('cuts the suffix off a label', () => {
    const { named } = price({
      products,
      items,
      priceRules: [globalRule('CartDiscount_gl', { discountPct: 0.1 })],
    })
    expect(named('Total Rabat').tags).toEqual(['CartDiscount'])
  })

  // 225 means that the rule applied, 250 that it didn't. The weekday cases set the date pattern to
  // null because a list of dates takes precedence and `weekDay` is then not looked at. With
  // neither of them the rule never applies.
  it.each<[string, Partial<PriceRule>, OrderLineMappingOptions, number]>([
    ['another shop', { shopPattern: ['shop-2'] }, {}, 250],
    ['every shop', { shopPattern: ['*-*-*'] }, {}, 225],
    ['another date', { orderingDatePattern: ['*-03-11'] }, {}, 250],
    ['one of these dates', { orderingDatePattern: ['2026-*-9,10'] }, {}, 225],
    ['another weekday', { orderingDatePattern: null, weekDay: [1, 3] }, {}, 250],
    ['this weekday, a Tuesday', { orderingDatePattern: null, weekDay: [2] }, {}, 225],
    ['no date at all', { orderingDatePattern: null }, {}, 250],
    ['a voucher that is missing', { voucherPattern: ['KODE'] }, {}, 250],
    ['a redeemed voucher', { voucherPattern: ['KODE'] }, { vouchers: ['KODE'] }, 225],
  ])('asks for %s', (_, fields, options, expected) => {
    const priceRules = [{ ...globalRule('CartDiscount', { discountPct: 0.1 }), ...fields }]
    expect(price({ products, items, priceRules, options }).total).toBe(expected)
  })

  // Midnight on 10 March in Copenhagen is still 9 March in Godthab. Converting the date between
  // the two zones would miss the pattern and charge 100.
  it("takes the shop's date as it stands, wherever the device is", () => {
    const catalog = makeCatalog([product('a', 100)], {
      priceRules: [
        { ...globalRule('CartDiscount', { discountPct: 0.1 }), orderingDatePattern: ['2026-03-10'] },
      ],
      userTimeZone: 'Europe/Copenhagen',
      pickupTimeZone: 'America/Godthab',
    })
    expect(getTotalPrice([select(catalog, 'a')], catalog, { generation: 5 })).toBe(90)
  })
})

it('prices a basket with everything alike, in every order of adding', () => {
  // `as const` keeps the discount type a literal; as a plain string it wouldn't fit
  // `ProductDiscount`. Priority 9 against the order discount's 1 lets the family stand.
  const family = {
    discount: {
      discountType: 'familyDiscount' as const,
      productPattern: ['a'],
      options: { label: 'Familie', applyQuantity: 2, newCombinedPrice: 50, priority: 9 },
    },
  }
  const products = [
    ...burgerWithExtras(60),
    ...menuParts(),
    product('a', 30, family),
    product('coded', 20, coded(fixed(8))),
  ]
  const items: Item[] = [
    ['menu', 1, { drink: ['bigCola'], dips: ['aioli', 'mayo'] }], // 45 + 29 + 7 = 81
    ['burger', 1, { extras: ['bacon'] }], // 68
    ['a', 3], // 50 for two, 30
    ['coded', 2], // 12 + 20 = 32
  ]
  // Beside the two combined ones: 81 + 68 + 30 + 32 = 211, of which 100 − 40 spent today = 60 count, 10 %: 6
  const basket = {
    products,
    priceRules: [globalRule('ZuzovovOrodBasic', { discountMax: 100, discountPct: 0.1, priority: 1 })],
    tags: ['(Membership, Basic)', voucherTag(1), '(Delivery, 29)'],
    options: { vouchers: ['KODE'], dailySpending: { '2026-03-10': 40 } },
  }
  // Four items give 24 orders. The voucher's single use and the pairing of a must come out alike
  // in each of them.
  for (const order of permutations(items)) {
    // 50 + 211 − 6 + 29 for the delivery
    expect(price({ ...basket, items: order }).total).toBe(284)
  }
})

describe('lines', () => {
  it('carry what kitchen and point of sale need', () => {
    // These lines depend on options and tags and not on products, so they appear for an empty
    // basket too. The booth number comes in as text and leaves as a number.
    const { lines } = price({
      products: [product('a', 10)],
      items: [],
      options: { tableNumber: 7, driveInBoothNumberConfig: { onlinePosId: 3, boothNumber: '12' } },
      tags: ['(Nps, hash)'],
    })
    expect(lines.map(({ name, values }) => [name, values?.[0]])).toEqual([
      ['NPS', { type: 'Nps', npsHash: 'hash' }],
      ['TABLE_SERVING', { type: 'TableServing', tableNumber: 7 }],
      ['DRIVE_IN_DETAILS', { type: 'DriveInDetails', onlinePosId: 3, boothNumber: 12 }],
    ])
  })

  // The deposit is 6 in both baskets, with the entry of 0 adding nothing and the text '1.5' read
  // as a number. Left out of the base it is paid in full, 86 − 40 = 46; included, it is halved
  // with the rest.
  it('add deposits, and leave them out of the discount where the tenant says so', () => {
    const foreignIds = { onlinePosRules: { cart: [{ inclPrice: 0 }, { inclPrice: '1.5', name: 'Pant' }] } }
    const basket = (pant_included?: boolean): Basket => ({
      products: [product('can', 20, { foreignIds, tenantId: 102 })],
      items: [['can', 4]],
      priceRules: [globalRule('CartDiscount', { discountPct: 0.5, pant_included })],
    })
    // 80 and 4 × 1.50; half of 80, or half of 86
    expect(price(basket()).total).toBe(46)
    expect(price(basket(true)).total).toBe(43)
  })

  // Prices include the VAT: 125 is 100 plus 25. Taken from the price before the discount it would
  // be 50.
  it('hold the VAT of what is paid', () => {
    const { lines } = price({ products: [product('a', 50, { discount: fixed(25) })], items: [['a', 5]] })
    expect(lines[0]).toMatchObject({ totalPrice: 125, totalVat: 25, priceBefore: 50, totalPriceBefore: 250 })
  })

  // A line's own quantity isn't part of its aggregated one. The menu has no ancestors and gets 1,
  // while the burger inside gets the menu's 3.
  it('know how often they are made', () => {
    const { lines } = price({ products: menuParts(), items: [['menu', 3]] })
    expect(lines[0]?.aggregatedQuantity).toBe(1)
    expect(lines[0]?.subLines[1]?.subLines[0]).toMatchObject({
      productId: 'menuBurger',
      aggregatedQuantity: 3,
    })
  })

  // An unknown type must stop the pricing, not pass silently at full price.
  it('refuse a discount type that has no rule yet', () => {
    const discount = { discountType: 'bulkDiscount' as const }
    expect(() => price({ products: [product('a', 1, { discount })], items: [['a']] })).toThrow(
      'NotImplementedYet',
    )
  })
})

it('rounds an order to whole cents, halves up', () => {
  // Half of 0.25 is 0.125, which binary numbers hold exactly, so 12.5 cents is a true half and the
  // result depends on the rounding rule alone. `getTotalPrice` itself leaves the amount unrounded.
  const catalog = makeCatalog([product('a', 0.25, { discount: percent(50) })])
  const basket = [select(catalog, 'a')]
  expect(getTotalPrice(basket, catalog, { generation: 5 })).toBe(0.125)
  expect(getTotalPriceCents(basket, catalog, { generation: 5 })).toBe(13)
  expect(ProductSelection.mapToOrderLinesGx('bm100')(catalog, basket)[0]?.generation).toBe(5)
})
