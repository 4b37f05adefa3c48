/*
 * Covers two families of receipts: the nested lines of generation 5, which become views with ready
 * texts, and the flat lines of the other brands, which are mapped, discounted and printed in
 * separate steps. Small builders fill in the required fields, so each test spells out just what
 * matters to it. Expected texts are Danish, with a comma as the decimal sign.
 */
import { describe, expect, it } from 'vitest'
import { mapOrderLinesToOrderSummaryLines, mapToReceiptLines, prune, PrunePredicateEnum } from './lines'
import { calculateDiscountsForReceiptLines } from '@/domains2/orders/pricing/otherBrandsG1/discounts'
import { mapToReceiptLinesG1, printReceipt } from './linesG1'
import { groupVatByCategory } from './views'
import type { OrderLineFields, OrderLineG5, ReceiptLineG1, ReceiptLineView } from '@/domains2/orders/types'

/**
 * Generation 5 is the default because mapToReceiptLines refuses generation 4, as a later test
 * shows.
 */
const line = (fields: Partial<OrderLineG5>): OrderLineG5 => ({
  type: 'Product',
  name: '',
  subLines: [],
  generation: 5,
  ...fields,
})
const group = (subLines: OrderLineG5[], options: OrderLineG5['options'] = {}) =>
  line({ type: 'Aggregation', name: 'group', options, subLines })

/**
 * Without texts no translations are passed at all, and the views fall back to the names on the
 * lines.
 */
const viewsOf = (lines: OrderLineG5[], texts?: Record<string, unknown>) =>
  mapToReceiptLines(lines, texts && { locale: 'da', messages: { da: texts } }) as ReceiptLineView[]

describe('receipt lines of the restaurant chain', () => {
  it("move a menu's default choices to the menu's own price", () => {
    const cola = line({
      name: 'Cola',
      productId: 'cola',
      quantity: 1,
      price: 29,
      totalPrice: 29,
      totalVat: 5.8,
      vatCategoryId: 7,
    })
    const fries = line({ name: 'Fries', productId: 'fries', quantity: 1, price: 20, totalPrice: 20 })
    // The menu costs nothing itself; its accumulated 49 is the 29 of the drink plus the 20 of the
    // fries.
    const menu = line({
      name: 'Menu',
      productId: 'menu',
      quantity: 1,
      totalPrice: 0,
      totalPriceAccum: 49,
      subLines: [
        group([cola], { includedInMenuPrice: 24 }),
        group([fries], { includedInMenuPrice: 20, groupType: 'addons' }),
      ],
    })
    const [view] = viewsOf([menu, line({ type: 'Meta', name: 'NPS' })], {
      common: { each: 'stk.' },
      utilityComponents: { addons: { upgradedTo: 'opgraderet til' } },
      product: { menu: { name: 'Stor menu' }, cola: { name: 'Kola' } },
    })
    // The menu's price covers 24 of the drink's 29 and all 20 of the fries, so the drink costs 5 more.
    expect(view).toMatchObject({ name: 'Stor menu', price: 44, usesMenuPrice: true, totalPriceAccum: 49 })
    // The menu's own price is 24 + 20 = 44. The fries are fully covered and show no amount, but as
    // an addon they get the "upgraded to" text. They have no translation, so their name stays.
    expect(view?.description.map(({ text }) => text)).toEqual([
      'stk. 44,00',
      'Kola (+5,00)',
      'opgraderet til Fries',
    ])
    // The mapping must work on copies: the drink shows 5 on the receipt while the order line still
    // says 29.
    expect(menu.subLines[0]?.subLines[0]?.totalPrice).toBe(29)
    // A menu with a price of its own can't also take over the prices of its choices, so this
    // combination throws instead of charging twice.
    expect(() => viewsOf([{ ...menu, price: 10 }])).toThrow('CannotUseMenuPricesForProductsWithTotalPrice')
  })

  it('show quantities, what was left out, vouchers once, and who gave the discount', () => {
    const voucher = line({
      type: 'Voucher',
      values: [
        {
          type: 'Voucher',
          voucherName: 'Sommer',
          voucherId: '1',
          voucherCode: 'S',
          usesPerTransaction: 0,
          onlinePosProductId: 1,
        },
      ],
    })
    const salad = line({
      type: 'Config',
      name: 'Salad',
      unselectedOptions: [{ name: 'Løg', optionIndex: 1, configId: 'c' }],
    })
    // The chosen size goes to the view's menuSize. Neither it nor the size that wasn't chosen
    // appears in the description, unlike the onion left out of the salad.
    const menuSize = line({
      type: 'Config',
      name: 'Menu Size',
      selectedOptions: [{ name: 'Stor' }],
      unselectedOptions: [{ name: 'Lille', optionIndex: 0, configId: 's' }],
    })
    // The same voucher is attached twice, but the highlighted description must name it once.
    const burger = line({
      name: 'Burger',
      productId: 'b',
      quantity: 2,
      price: 45,
      totalPrice: 90,
      subLines: [menuSize, salad, voucher, voucher],
    })
    const combined = line({
      type: 'CombinatorLine',
      name: 'Is & Kaffe',
      quantity: 1,
      totalPrice: 50,
      totalPriceAccum: 50,
      productIds: ['ice', 'coffee'],
    })
    const discount = line({
      type: 'Discount',
      name: 'Total Rabat',
      totalPrice: -9,
      tags: ['ZuzovovOrodBasic'],
    })

    // Quantity 2 is put before the name and the price of one goes to the description. The discount
    // is named after its tag, not after its own "Total Rabat".
    const views = viewsOf([burger, combined, discount])
    expect(views.map(({ name }) => name)).toEqual(['2 x Burger', 'Is & Kaffe (+50,00)', 'ZuzovovOROD rabat'])
    expect(views[0]?.menuSize).toBe('Stor')
    expect(views[0]?.description.map(({ text }) => text)).toEqual(['á 45,00', '- Løg (fravalgt)'])
    expect(views[0]?.highlightDescription.map(({ text }) => text)).toEqual(['Sommer'])
  })

  // With "zz" untranslated, the whole name falls back to "A & B"; a mix of translated and
  // untranslated names would be wrong.
  it('name a combination inside a product only when all its members are translated', () => {
    const box = (productIds: string[]) =>
      line({
        name: 'Box',
        productId: 'x',
        subLines: [line({ type: 'CombinatorLine', name: 'A & B', productIds })],
      })
    const texts = { product: { a: { name: 'Æble' }, b: { name: 'Brød' } } }
    const described = viewsOf([box(['a', 'b']), box(['a', 'zz'])], texts).map(
      (view) => view.description[0]?.text,
    )
    expect(described).toEqual(['Æble & Brød', 'A & B'])
  })

  it('sum the VAT by category and refer to it by letter', () => {
    const sold = (vatCategoryId: number, totalVat: number, subLines: OrderLineG5[] = []) =>
      line({
        name: 'p',
        productId: 'p',
        vatCategoryId,
        vatCategoryName: `c${vatCategoryId}`,
        vatRatePerMille: 250,
        totalVat,
        subLines,
      })
    // The first product holds one of category 9 two levels down. Its VAT of 4 must be counted
    // under 9, not under the category 3 of the product around it.
    const views = viewsOf([sold(3, 2, [group([sold(9, 4)])]), sold(9, 1), sold(3, 0.5)])
    // Category 3 sums to 2 + 0.5 and category 9 to 4 + 1. The single amounts are kept in the order
    // of the lines.
    expect(groupVatByCategory(views)).toEqual([
      {
        vatCategoryId: 3,
        vatCategoryName: 'c3',
        vatReference: 'A',
        vatRatePerMille: 250,
        totalVat: 2.5,
        vats: [{ totalVat: 2 }, { totalVat: 0.5 }],
      },
      {
        vatCategoryId: 9,
        vatCategoryName: 'c9',
        vatReference: 'B',
        vatRatePerMille: 250,
        totalVat: 5,
        vats: [{ totalVat: 4 }, { totalVat: 1 }],
      },
    ])
  })

  it('refuse what has no receipt', () => {
    expect(() => mapToReceiptLines([line({ generation: 4 })])).toThrow(
      'Should never get here as G3 is phased out now.',
    )
    // A predicate that excludes a line at the top level leaves nothing to return for it, which
    // prune treats as a programming error.
    expect(() => prune([line({})], () => PrunePredicateEnum.EXCLUDE_AND_PRUNE_CHILDREN)).toThrow(
      'CodingError',
    )
    expect(mapOrderLinesToOrderSummaryLines()).toBe(0)
  })
})

describe('receipt lines of the other brands', () => {
  const product = (name: string, price: number, fields: Partial<OrderLineFields> = {}): OrderLineFields => ({
    type: 'Product',
    name,
    productId: name,
    rootProductId: 'menu',
    quantity: 1,
    price,
    unitType: 'stk.',
    ...fields,
  })
  // groupStart marks where a menu begins. The section carries it if there is one; otherwise the
  // products do, both of them. The order's discount yields no line here.
  it('head a menu with a section, unless it is named like its first product', () => {
    const shown = (name: string) => {
      const subLines = [product('Steg', 25), product('Sovs', 20)]
      const menu: OrderLineFields = { type: 'Aggregation', name, rootProductId: 'menu', subLines }
      const lines = [menu, { type: 'Discount', name: 'Total Rabat', price: -5 } as const]
      return mapToReceiptLinesG1(lines).map((shownLine) => [
        shownLine.type,
        shownLine.name,
        shownLine.groupStart,
      ])
    }
    const products = (groupStart: boolean) => [
      ['Product', 'Steg', groupStart],
      ['Product', 'Sovs', groupStart],
    ]
    expect(shown('Julemenu')).toEqual([['Section', 'Julemenu', true], ...products(false)])
    expect(shown('Steg')).toEqual(products(true))
  })

  const receiptLine = (fields: Partial<ReceiptLineG1>) =>
    ({
      orderIndex: 0,
      type: 'Product',
      quantity: 1,
      productConfigurations: [],
      ...fields,
    }) as ReceiptLineG1

  // The section and its products are tied together by the same absoluteRootProductId. The section
  // has no price, so its 30 can only be taken from the products: 25 from the first and 5 from the
  // second, which leaves 15.
  it('spread the fixed discount of a menu over its products', () => {
    const lines = [
      receiptLine({
        type: 'Section',
        absoluteRootProductId: 'm',
        discount: { discountType: 'simpleDiscountFixedAmount', discountValue: 30, options: {} },
      }),
      receiptLine({ absoluteRootProductId: 'm', price: 25, totalPrice: 25 }),
      receiptLine({ absoluteRootProductId: 'm', price: 20, totalPrice: 20 }),
    ]
    // 25 are used up by the first product, the remaining 5 by the second.
    expect(calculateDiscountsForReceiptLines(lines).map(({ totalPrice }) => totalPrice)).toEqual([
      undefined,
      0,
      15,
    ])
  })

  // These are four lines of quantity 1, so the free ones are picked by counting across lines. The
  // same object is passed four times, which also means the result can't be stored on the input.
  it('give every second of four dishes for nothing, where there are two for one', () => {
    const dish = receiptLine({
      price: 10,
      totalPrice: 10,
      discount: { discountType: 'twoForOne', options: {} },
      options: { canHaveMultipleProductSelections: true },
    })
    const lines = calculateDiscountsForReceiptLines([dish, dish, dish, dish])
    expect(lines.map(({ totalPrice }) => totalPrice)).toEqual([10, 0, 10, 0])
  })

  // Each case starts from 3 x 12.35 = 37.05. Two for one on a single line halves it to 18.525,
  // even for an odd quantity. The bulk price applies from exactly 3 and arrives as strings, giving
  // 3 x 10.5 = 31.5. The last two cases keep the full price because a condition isn't met.
  it.each<[string, Partial<ReceiptLineG1>, string[], number]>([
    [
      '15 % of 3 at 12.35',
      { discount: { discountType: 'percentDiscount', discountValue: 15, options: {} } },
      [],
      31.4925,
    ],
    [
      'a new price from 3 on',
      {
        discount: {
          discountType: 'bulkDiscount',
          options: { minQuantityToApply: '3', newUnitPrice: '10.5' },
        },
      },
      [],
      31.5,
    ],
    ['two for one', { discount: { discountType: 'twoForOne', options: {} } }, [], 18.525],
    [
      'a voucher that is missing',
      {
        discount: { discountType: 'percentDiscount', discountValue: 50, voucherPattern: ['A'], options: {} },
      },
      ['B'],
      37.05,
    ],
    [
      'a gift for players only',
      { discount: { discountType: 'percentDiscount', discountValue: 50, options: { giftDiscount: true } } },
      [],
      37.05,
    ],
  ])('take off %s', (_, fields, vouchers, expected) => {
    const [discounted] = calculateDiscountsForReceiptLines(
      [receiptLine({ price: 12.35, quantity: 3, totalPrice: 37.05, ...fields })],
      vouchers,
    )
    // Six decimals allow for floating-point noise but still show that nothing is rounded to cents:
    // 31.49 instead of 31.4925 would fail.
    expect(discounted?.totalPrice).toBeCloseTo(expected, 6)
  })

  it('print in columns', () => {
    const lines = [receiptLine({ name: 'Steg', quantity: 2, price: 22.5, unitType: 'stk.', totalPrice: 45 })]
    const unitPrice = '     á 22,50 pr. stk.'
    // Names start in column 5 and amounts in column 55. The sum line reaches it with 5 spaces, the
    // 5 characters of "i alt" and 45 more spaces.
    expect(printReceipt(lines)).toBe(`2    Steg\n${unitPrice.padEnd(55)}45\n     i alt${' '.repeat(45)}45\n`)
  })
})
