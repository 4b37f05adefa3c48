/*
 * Checks pricing against 120 generated baskets. Each seed drives one random source, which draws a
 * catalog with discounts and price rules, then the items, and then the vouchers and other options.
 * For generation 5 the total must equal the sum over the receipt; for generation 1 it must equal
 * the amounts per line plus the order discounts. All draws share one state, so adding, removing or
 * reordering a draw changes the basket that a seed stands for.
 */
import { describe, expect, it } from 'vitest'
import {
  deepFreeze,
  globalRule,
  group,
  makeCatalog,
  menuSize,
  part,
  product,
  select,
} from '../../../tests/catalogFixture'
import { getTotalPrice } from './pricing/totals'
import { OrderLineMappingsG5 } from './pricing/restaurantsG5/basket'
import { ProductSelection } from './ProductSelection'
import { mapToReceiptLines } from './receipt/lines'
import type { OrderLine, ProductDiscount, ReceiptLineG1, ReceiptLineView } from './types'

/** Small and seeded, so that a basket that fails can be made again. */
const makeRandom = (seed: number) => {
  let state = seed
  const next = () => {
    // Math.imul keeps the low 32 bits of the product and >>> 0 makes the sum unsigned. The state
    // thus stays between 0 and 2 ** 32 - 1, and the quotient is at least 0 and below 1.
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0
    return state / 2 ** 32
  }
  // A whole number from 0 to limit - 1: below(3) gives 0, 1 or 2.
  const below = (limit: number) => Math.floor(next() * limit)
  const pick = <T>(items: readonly T[]): T => items[below(items.length)] as T
  return {
    below,
    pick,
    chance: (share: number) => next() < share,
    // Draws once per item and keeps their order; the result may be empty.
    some: <T>(items: readonly T[]) => items.filter(() => next() < 0.5),
  }
}
type Random = ReturnType<typeof makeRandom>

/**
 * The whole list is built before pick chooses, so a call uses four draws whichever entry wins. Two
 * of the six entries mean no discount. Percentages run from 5 to 144 and fixed amounts can exceed
 * a price, which puts the rule that a total is never negative to the test.
 */
const anyDiscount = (random: Random): ProductDiscount | undefined =>
  random.pick<ProductDiscount | undefined>([
    undefined,
    undefined,
    { discountType: 'percentDiscount', discountValue: 5 + random.below(140), options: {} },
    { discountType: 'simpleDiscountFixedAmount', discountValue: random.below(90) + 0.5, options: {} },
    {
      discountType: 'simpleDiscountFixedAmount',
      discountValue: random.below(60),
      options: {},
      voucherPattern: ['KODE'],
    },
    { discountType: 'twoForOne', options: {} },
  ])

/**
 * Several products share this discountId, and applyQuantity is 2 or 3. The combined price of 99
 * can lie above what the units cost by themselves, since prices start at 0.
 */
const family = (random: Random): ProductDiscount => ({
  discountId: 'family',
  discountType: 'familyDiscount',
  productPattern: ['burger0', 'burger1', 'menu'],
  options: {
    label: 'Familie',
    applyQuantity: 2 + random.below(2),
    newCombinedPrice: 99,
    priority: random.below(4),
  },
})

const anyCatalog = (random: Random) => {
  // From 0 to 89.99 in steps of 0.01, so a price of 0 is possible.
  const amount = () => random.below(9000) / 100
  const discounts = () => {
    const discount = anyDiscount(random)
    // Both fields hold the same discount object, or undefined when none was drawn.
    return { discount, applicableDiscounts: discount && [discount] }
  }
  const deposit = { onlinePosRules: { cart: [{ inclPrice: 1.5, name: 'Pant' }] } }
  const parts = ['cheese', 'bacon', 'cola', 'water', 'fries']
  const included = (defaultSelected: string) => ({ defaultSelected, includedInMenuPrice: true })
  const burgers = [0, 1, 2].map((index) =>
    product(`burger${index}`, amount(), {
      ...(random.chance(0.3) ? { discount: family(random) } : discounts()),
      groups: [group('extras', ['cheese', 'bacon'], { freeQuantity: random.below(2) })],
    }),
  )
  // The menu has no price of its own, while cola, bacon and cheese each turn up in more than one
  // place, as a choice in different groups or sold alone. Priorities are drawn from 0 to 3, so the
  // price rules change order between seeds and can tie.
  return makeCatalog(
    [
      ...parts.map((id) => part(id, amount(), random.chance(0.3) ? { foreignIds: deposit } : {})),
      ...burgers,
      part('menuBurger', amount(), discounts()),
      product('menu', undefined, {
        discount: random.chance(0.3) ? family(random) : undefined,
        configurations: [menuSize],
        groups: [
          group('main', ['menuBurger'], included('menuBurger'), { appearance: 'single' }),
          group('drink', ['cola', 'water'], included('cola')),
          group('sides', ['fries', 'bacon', 'cheese'], { freeQuantity: random.below(3) }),
        ],
      }),
    ],
    {
      priceRules: [
        globalRule('CartDiscount', {
          discountPct: random.below(10) / 10,
          discountMax: random.below(300),
          priority: random.below(4),
        }),
        globalRule('ZuzovovOrodPremium', { discountPct: 0.25, discountMax: 100, priority: random.below(4) }),
        globalRule('CorvanePoints', { discountPct: 1, pointsCoefficient: 0.1, priority: random.below(4) }),
      ],
    },
  )
}

const anyBasket = (random: Random) => {
  // Frozen before the items are made, so select cannot write onto the catalog either.
  const catalog = deepFreeze(anyCatalog(random))
  const items = Array.from({ length: 1 + random.below(6) }, () => {
    const id = random.pick(['burger0', 'burger1', 'burger2', 'menu', 'cola'])
    // Each item is given picks for all three groups, although a burger has only extras and cola
    // has no groups.
    return select(catalog, id, 1 + random.below(3), {
      extras: random.some(['cheese', 'bacon']),
      drink: [random.pick(['cola', 'water'])],
      sides: random.some(['fries', 'bacon', 'cheese']),
    })
  })
  return { catalog, selections: deepFreeze(items) }
}

const seeds = Array.from({ length: 120 }, (_, index) => index + 1)

describe('whatever is in the basket', () => {
  it("adds up to the receipt's lines, is never negative, and stays as it was", () => {
    for (const seed of seeds) {
      const random = makeRandom(seed)
      // Frozen: pricing that wrote onto the basket or the catalog would fail.
      const { catalog, selections } = anyBasket(random)
      const options = deepFreeze({
        vouchers: random.some(['KODE']),
        corvanePoints: { totalPoints: random.below(900) },
        dailySpending: {},
      })
      // Each tag is kept with a chance of one half, so orders come with none, some or all of them.
      const orderTags = deepFreeze(
        random.some([
          '(Membership, Premium)',
          '(FirstMeal, true)',
          '(Delivery, 29)',
          `(Voucher, KODE, v1, Navn, ${random.below(3)}, 1)`,
        ]),
      )
      // The total is worked out from the selections and the receipt from mapped lines, so a
      // mistake in one of the two ways shows as a difference.
      const total = getTotalPrice(selections, catalog, { generation: 5, options, orderTags })
      const lines = deepFreeze(OrderLineMappingsG5(catalog, selections, options, orderTags))
      const receipt = mapToReceiptLines(lines) as ReceiptLineView[]
      const sum = receipt.reduce((amount, line) => amount + (line.totalPriceAccum ?? 0), 0)
      expect(total, `seed ${seed}`).toBeGreaterThanOrEqual(0)
      // Allows a difference below 0.0000005, since floating-point sums depend on the order of
      // adding.
      expect(sum, `seed ${seed}`).toBeCloseTo(total, 6)
    }
  })

  it('does so for generation 1 too', () => {
    for (const seed of seeds) {
      const random = makeRandom(seed)
      const { catalog, selections } = anyBasket(random)
      const options = deepFreeze({ vouchers: random.some(['KODE']) })
      const lines = ProductSelection.mapToOrderLinesGen(1)(catalog, selections, false, options) as OrderLine[]
      const settings = { isOrderLines: true, options }
      const perLine = getTotalPrice(lines, catalog, { ...settings, perLine: true })
      // Order discounts are lines of their own with the type Discount. Their prices form the start
      // value to which the amounts per line are added below.
      const orderDiscount = lines.reduce(
        (amount, { type, price = 0 }) => amount + (type === 'Discount' ? price : 0),
        0,
      )
      const total = getTotalPrice(lines, catalog, settings)
      expect(
        perLine.reduce((sum, amount) => sum + amount, orderDiscount),
        `seed ${seed}`,
      ).toBeCloseTo(total, 6)
      // Looks at the smallest amount, because a negative line could hide inside a positive total.
      expect(Math.min(...perLine), `seed ${seed}`).toBeGreaterThanOrEqual(0)

      const receipt = mapToReceiptLines(deepFreeze(lines)) as ReceiptLineG1[]
      // The generation 1 receipt lists amounts before price rules, so it is compared with a total
      // that leaves these out and not with the one above.
      const undiscounted = getTotalPrice(lines, catalog, { ...settings, applyPriceRules: false })
      expect(
        receipt.reduce((sum, line) => sum + (line.totalPrice ?? 0), 0),
        `seed ${seed}`,
      ).toBeCloseTo(undiscounted, 6)
    }
  })
})
