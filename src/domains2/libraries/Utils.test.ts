import { describe, expect, it, test } from 'vitest'
import type { NestedSelection } from '@/domains2/orders/types'
import {
  createTraceId,
  deepClone,
  describeGroupSelections,
  formatIntPrice,
  formatPrice,
  formatPriceZero,
  formatPriceZeroWithTotalPriceAndQuantity,
  getIdpSubjectId,
  getProductBaseAndDiscountPrice,
  hasSingleAppearanceGroup,
  slugify,
} from './Utils'

test('price texts', () => {
  expect([formatPrice(45), formatPrice(12.5, 3), formatPrice(-3.25), formatPrice()]).toEqual([
    '45',
    '12,500',
    '-3,25',
    '',
  ])
  // Whole prices end in ",-", others get two decimals, and null counts as zero.
  expect([formatIntPrice(45), formatIntPrice(45.5), formatIntPrice(null)]).toEqual(['45,-', '45,50', '0,00'])
  expect([formatPriceZero(0), formatPriceZero(1234.5)]).toEqual(['0,00', '1234,50'])
  // The total divided by the quantity wins over the unit price: 25 / 2 = 12,50. A quantity of 0
  // falls back to the unit price, 10,00. A text may use a decimal comma.
  expect([
    formatPriceZeroWithTotalPriceAndQuantity(10, 25, 2),
    formatPriceZeroWithTotalPriceAndQuantity(10, 25, 0),
    formatPriceZeroWithTotalPriceAndQuantity('12,5'),
  ]).toEqual(['12,50', '10,00', '12,50'])
})

// The first 12 digits of a version 1 UUID hold only time, so ids made within one millisecond
// differ because the library counts finer ticks inside it.
test('trace ids differ', () => {
  const ids = Array.from({ length: 50 }, () => createTraceId())
  expect(ids[0]).toMatch(/^ERR-[0-9A-F]{12}$/)
  expect(new Set(ids).size).toBe(50)
  expect(createTraceId('RT', 8)).toMatch(/^RT-[0-9A-F]{8}$/)
})

test('a single group counts with a product in it only', () => {
  const product = (...products: object[]) => ({ groups: [{ appearance: 'single', products }] }) as never
  expect([hasSingleAppearanceGroup(product({})), hasSingleAppearanceGroup(product())]).toEqual([true, false])
})

test('slugs, copies and subject ids', () => {
  // Covers trimming, the Danish letters and a run of two spaces, which must become a single
  // hyphen.
  expect(slugify(' Æble  Tærte ')).toBe('aeble-taerte')
  expect(slugify(7)).toBe(7)
  expect(deepClone(null)).toBeNull()
  expect(getIdpSubjectId('auth0|abc', 'Auth0')).toBe('abc')
  expect(getIdpSubjectId('google|abc', 'Gigya')).toBe('google|abc')
  // The right provider isn't enough: the part before the bar must match as well.
  expect(() => getIdpSubjectId('google|abc', 'Auth0')).toThrow('Sub is not in correct format!')
  expect(() => getIdpSubjectId('abc', 'Azure')).toThrow('provider not supported')
})

interface Part {
  id: string
  name: string
  priceInGroup?: number
  groups?: object[]
  deposit?: number
}
/**
 * Without a deposit `foreignIds` stays undefined. With one, its cart entry supplies both the
 * amount and the name "Pant" seen in the receipt text.
 */
const part = ({ priceInGroup = 0, deposit, ...product }: Part) => ({
  ...product,
  getPriceInGroup: () => priceInGroup,
  foreignIds: deposit && { onlinePosRules: { cart: [{ inclPrice: deposit, name: 'Pant' }] } },
})
const catalogOf = (products: object[]) =>
  ({
    // Looks at the listed products only, not inside their groups, so a test must list each nested
    // product it needs. An unknown id gives undefined.
    getProduct: (wanted: string) => products.find((product) => (product as Part).id === wanted),
  }) as never

describe('the price of a product before and after its discount', () => {
  const main = part({ id: 'main', name: 'Main', priceInGroup: 30 })
  const extra = part({ id: 'extra', name: 'Extra', priceInGroup: 20 })
  const catalog = catalogOf([main, extra])

  it('is its own, less a fixed discount', () => {
    // 50 - 10 = 40. The product has a price of its own, so no group is read.
    const discount = { discountType: 'simpleDiscountFixedAmount', discountValue: 10 }
    const price = getProductBaseAndDiscountPrice({ price: 50, discount } as never, catalog)
    expect(price).toEqual({ basePrice: 50, discountPrice: 40 })
  })

  it('is that of its default choices, where their condition holds', () => {
    const condition = { configurationId: 'size', optionIndex: 1 }
    const menu = {
      groups: [
        { options: { defaultSelected: 'main' } },
        { options: { defaultSelected: 'extra', showIfConfigurationOptionSelected: condition } },
        {},
      ],
      configurations: [{ id: 'size', options: { defaultSelected: 1 } }],
    } as never
    // Without an option index the configuration's default, 1, meets the condition: 30 + 20 = 50.
    // Index 0 below doesn't, which leaves 30. The group without options adds nothing in either
    // case.
    expect(getProductBaseAndDiscountPrice(menu, catalog).basePrice).toBe(50)
    expect(getProductBaseAndDiscountPrice(menu, catalog, 0).basePrice).toBe(30)
  })
})

describe('the texts of choices in a receipt line', () => {
  // "Cola" is also part of "Coca Cola Zero", so matching by a mere substring would mix up the two.
  const cola = part({ id: 'cola', name: 'Cola', priceInGroup: 10 })
  const zero = part({ id: 'zero', name: 'Coca Cola Zero', priceInGroup: 10 })
  const water = part({ id: 'water', name: 'Water', deposit: 1.5 })
  const drinks = (freeQuantity?: number) => ({
    id: 'drinks',
    options: { freeQuantity, defaultSelected: 'water' },
    products: [cola, zero, water],
  })
  const burger = (freeQuantity?: number) =>
    part({ id: 'burger', name: 'Burger', groups: [drinks(freeQuantity)] })
  // The conditional type always comes out as `unknown[]`, so a choice may be a bare id or an
  // object with a quantity. The group id must equal the one in `drinks`.
  const chosen = (...selectedProducts: NestedSelection['groups'] extends unknown ? unknown[] : never) => ({
    groupId: 'drinks',
    selectedProducts,
  })
  // Runs one receipt line through the function and returns its texts in their original order.
  const described = (freeQuantity: number | undefined, selected: unknown[], texts: string[]) => {
    const line = { description: texts.map((text) => ({ text })) }
    const selection = { productId: 'burger', groups: [chosen(...selected)] } as never
    describeGroupSelections(
      catalogOf([burger(freeQuantity), cola, zero, water]),
      selection,
      line,
      ['fravalgt'],
      false,
    )
    return line.description.map(({ text }) => text)
  }

  // With one free unit, two colas split into one included and one at 10,00; with two free units
  // nothing is left to pay. A bare id counts as one unit. The text with "fravalgt" stays untouched
  // although it names the cola. Water costs nothing itself, so only its deposit is added.
  it.each([
    [1, [{ productId: 'cola', quantity: 2 }], ['2 x Cola'], ['Cola (inkluderet)\n1 x Cola (+10,00)']],
    [2, [{ productId: 'zero', quantity: 2 }], ['2 x Coca Cola Zero'], ['Coca Cola Zero (inkluderet)']],
    // The free unit goes to the first choice; a name inside another name is another product.
    [
      1,
      [
        { productId: 'cola', quantity: 1 },
        { productId: 'zero', quantity: 2 },
      ],
      ['2 x Coca Cola Zero', '1 x Cola'],
      ['2 x Coca Cola Zero (+20,00)', 'Cola (inkluderet)'],
    ],
    [undefined, ['cola'], ['Cola fravalgt', 'Cola'], ['Cola fravalgt', 'Cola (+10,00)']],
    [undefined, ['water'], ['1 x Water'], ['1 x Water \n+1,50 (Pant)']],
  ])('with %s free units', (freeQuantity, selected, texts, expected) => {
    expect(described(freeQuantity, selected, texts)).toEqual(expected)
  })

  // The drinks sit one level deeper here, under the burger chosen in the menu's single group, yet
  // the text must match that of a burger sold alone.
  it('reads a menu through its items', () => {
    const menu = part({
      id: 'menu',
      name: 'Menu',
      groups: [{ id: 'item', appearance: 'single', products: [burger(1)] }],
    })
    const item = { productId: 'burger', groups: [chosen({ productId: 'cola', quantity: 2 })] }
    const selection = { productId: 'menu', groups: [{ groupId: 'item', selectedProducts: [item] }] } as never
    const line = { description: [{ text: '2 x Cola' }] }
    describeGroupSelections(catalogOf([menu, burger(1), cola]), selection, line, ['fravalgt'], true)
    expect(line.description[0]?.text).toBe('Cola (inkluderet)\n1 x Cola (+10,00)')
  })
})
