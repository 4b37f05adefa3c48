/*
 * Runs basket items through ProductSelection from start to end: an item is created from a product,
 * turned into generation 1 order lines, and checked against the limits on its choices. The small
 * catalogs come from the fixture, and one question with two priced options serves the cases that
 * need an answer. In most order line cases, linesOf builds and freezes the input, and outline
 * folds the resulting tree into nested lists that can be compared whole. Selections for validate
 * and ChangeQuantity stay unfrozen, because those two write their result onto the selection.
 */
import { describe, expect, it } from 'vitest'
import { deepFreeze, group, makeCatalog, part, product, select } from '../../../tests/catalogFixture'
import { HEAT_BOX_DEPOSIT_LINE, OrderLine } from './pricing/otherBrandsG1/OrderLine'
import { ObjectGenerations } from './pricing/generations'
import { ProductSelection } from './ProductSelection'
import type { GroupOptions, ProductConfiguration, ProductNode, SelectedProduct } from './types'

/**
 * The options have the ids 1 and 2 but stand at positions 0 and 1, so a case can tell a lookup by
 * id from one by position. The settings are spread last and can replace the option list too.
 */
const question = (appearance: ProductConfiguration['appearance'], settings = {}): ProductConfiguration => ({
  id: 'q',
  name: 'Bagning',
  appearance,
  options: {
    options: [
      { id: 1, name: 'Let', priceModifier: { value: 2 } },
      { id: 2, name: 'Hård', priceModifier: { value: 5 } },
    ],
    ...settings,
  },
})

describe('a new selection', () => {
  it('takes the defaults of the product', () => {
    const catalog = makeCatalog([
      part('x', 1),
      product('a', 12.5, {
        groups: [
          group('always', ['x'], { defaultSelected: 'x' }),
          group('small', ['x'], {
            showIfConfigurationOptionSelected: { configurationId: 'q', optionIndex: 0 },
          }),
          group('big', ['x'], {
            showIfConfigurationOptionSelected: { configurationId: 'q', optionIndex: 1 },
          }),
        ],
        configurations: [question('switches', { defaultSelected: 0 })],
      }),
    ])
    // toMatchObject compares the length of arrays, so a group 'big' in the result would fail the
    // test. The default answer 0 equals the optionIndex of 'small', which therefore appears; it is
    // empty because it has no default of its own.
    expect(ProductSelection.createFromProduct(catalog.getProduct('a'))).toMatchObject({
      productId: 'a',
      price: 12.5,
      quantity: 0,
      groups: [
        { groupId: 'always', selectedProducts: ['x'] },
        { groupId: 'small', selectedProducts: [] },
      ],
      configurations: [{ configurationId: 'q', selectedValue: 0 }],
    })
  })

  it('has no quantity when its choices have one', () => {
    const catalog = makeCatalog([product('a', 1, { options: { useProductsInGroup: true } })])
    expect(ProductSelection.createFromProduct(catalog.getProduct('a'))).not.toHaveProperty('quantity')
  })

  // Times are the creation time of 1000 plus a duration: 1000 + 500 from the product itself, 1000
  // + 200 from the tenant's entry for lunch. There is no entry for dinner.
  it.each([
    [{ expiration: 500 }, 1500, 'productDefinedExpiration'],
    [{ type: 'lunch' }, 1200, 'tenantDefinedExpiration-lunch'],
    [{ type: 'dinner' }, undefined, undefined],
  ])('with the options %o expires at %s', (options, expirationTime, expirationReason) => {
    const catalog = makeCatalog([product('a', 1, { options })])
    const { expiration } = ProductSelection.createFromProduct(catalog.getProduct('a'), {
      createdAtTimestamp: 1000,
      expiration: { tenantSettings: { lunch: '' }, tenantConfig: { lunch: 200 }, createdAtTimestamp: 1000 },
    })
    // Without a time the && passes undefined on, so the third case expects no expiration object at
    // all.
    expect(expiration).toEqual(expirationTime && { expirationTime, expirationReason })
  })

  // The condition names question 'q', which the product does not have. Creation fails then instead
  // of silently dropping the group.
  it('refuses a conditional group without its question', () => {
    const orphan = group('g', [], {
      showIfConfigurationOptionSelected: { configurationId: 'q', optionIndex: 0 },
    })
    const catalog = makeCatalog([product('a', 1, { groups: [orphan] })])
    expect(() => ProductSelection.createFromProduct(catalog.getProduct('a'))).toThrow(
      'ConditionalGroupMustHaveParent',
    )
  })
})

describe('order lines of generation 1', () => {
  // Both the catalog and the item are frozen, so a mapping that writes onto either one throws. The
  // product under test must have the id 'a'; chosen maps a group id to what is picked there.
  const linesOf = (products: ProductNode[], quantity = 1, chosen: Record<string, SelectedProduct[]> = {}) => {
    const catalog = deepFreeze(makeCatalog(products))
    return ProductSelection.mapToOrderLines(catalog, [
      deepFreeze(select(catalog, 'a', quantity, chosen)),
    ]) as OrderLine[]
  }
  /** Type, name, price, quantity, and the same of the sub-lines. */
  const outline = ({ type, name, price, quantity, includedInMainPrice, subLines }: OrderLine): unknown[] => [
    `${type} ${name}${includedInMainPrice ? ' (included)' : ''}`,
    ...(price === undefined ? [] : [`${quantity} × ${price}`]),
    ...(subLines.length ? [subLines.map(outline)] : []),
  ]
  // Gives two parts and then product 'a' at 60. The order matters, because later cases reach these
  // nodes by index. The options are spread after useInGroupOnly and can turn it off.
  const withGroup = (options: GroupOptions, fields: Partial<ProductNode> = {}) => [
    part('cheese', 5),
    part('bacon', 8),
    product('a', 60, {
      groups: [group('Tilvalg', ['cheese', 'bacon'], { useInGroupOnly: true, ...options })],
      ...fields,
    }),
  ]

  // One unit is free and bacon gets it, although the group lists cheese first. The included line
  // keeps its price of 8, so only the included mark tells that it is free.
  it('puts choices under the product, the free ones first', () => {
    expect(linesOf(withGroup({ freeQuantity: 1 }), 1, { Tilvalg: ['bacon', 'cheese'] }).map(outline)).toEqual(
      [
        [
          'Product a',
          '1 × 60',
          [
            [
              'Aggregation Tilvalg',
              [
                ['Product bacon (included)', '1 × 8'],
                ['Product cheese', '1 × 5'],
              ],
            ],
          ],
        ],
      ],
    )
  })

  // Free units count per dish here: 2 dishes × 2 free = 4, so of the 6 chosen 2 remain to be paid.
  // The total is 2 × 60 + 2 × 5 = 130, to which the included line adds nothing.
  it('splits a choice that is only partly free', () => {
    const [line] = linesOf(withGroup({ freeQuantity: 2, countPerAmount: true }), 2, {
      Tilvalg: [{ productId: 'cheese', quantity: 6 }],
    })
    expect(line?.subLines[0]?.subLines.map(outline)).toEqual([
      ['Product cheese (included)', '4 × 5'],
      ['Product cheese', '2 × 5'],
    ])
    expect(line?.getTotalPrice()).toBe(130)
  })

  // A single sub-line takes the place of the aggregation that several choices get. It is a Config
  // line without a price, as nothing is left to pay for the cheese.
  it('names a single choice after its group, without a price when all of them are free', () => {
    expect(
      linesOf(withGroup({ freeQuantity: 1, maxQuantity: 1 }), 1, { Tilvalg: ['cheese'] })[0]?.subLines.map(
        outline,
      ),
    ).toEqual([['Config Tilvalg - cheese']])
  })

  // The product's own price of 60 appears on no line, and its quantity of 3 passes to the cheese,
  // which gives 3 × 5.
  it('gathers a product sold as its choices under its name', () => {
    const lines = linesOf(withGroup({ useInGroupOnly: false }, { options: { noMainProduct: true } }), 3, {
      Tilvalg: ['cheese'],
    })
    expect(lines.map(outline)).toEqual([
      ['Aggregation a', [['Aggregation Tilvalg', [['Product cheese', '3 × 5']]]]],
    ])
  })

  it('takes the price that the group names, and leaves the catalog alone', () => {
    const products = withGroup({})
    // Index 2 is product 'a'. The price goes in before linesOf builds and freezes the catalog, and
    // the expected value differs from the part's own 5, which shows that the group's price was
    // used.
    products[2]!.groups![0]!.products![0]!.productPriceInGroup = '6,5'
    // The catalog is frozen: a write onto it would fail.
    expect(linesOf(products, 1, { Tilvalg: ['cheese'] })[0]?.subLines[0]?.price).toBe(6)
  })

  it('gives a nested selection the quantity of its item', () => {
    // The cheese gets no quantity of its own, so the 2 in the result can only come from the item.
    // Its answer becomes a line below the cheese, not below the product.
    const nested = { productId: 'cheese', configurations: [{ configurationId: 'q', selectedValue: 'tak' }] }
    const products = withGroup({})
    products[0]!.configurations = [question('textarea')]
    expect(linesOf(products, 2, { Tilvalg: [nested] })[0]?.subLines.map(outline)).toEqual([
      ['Product Tilvalg - cheese', '2 × 5', [['Config Bagning: tak']]],
    ])
  })

  // Totals are 2 × 25 = 50 plus the surcharge, which counts once for the item and not per unit: 50
  // + 5 = 55. A checklist answer holds positions instead of ids, so [0, 1] ticks both options and
  // adds 2 + 5 = 7. A missing answer gives no line, and free text adds no price.
  it.each<[ProductConfiguration['appearance'], unknown, string[], number]>([
    // Name and surcharge come from the option with the chosen id, wherever it stands in the list.
    ['switches', 2, ['Bagning: Hård'], 55],
    ['radiobuttons', 1, ['Bagning: Let'], 52],
    ['dropdown', undefined, [], 50],
    ['checklist', [0, 1], ['Bagning'], 57],
    ['textarea', 'Tillykke', ['Bagning: Tillykke'], 50],
  ])('write the answer of a %s question', (appearance, selectedValue, names, total) => {
    const catalog = makeCatalog([product('a', 25, { configurations: [question(appearance)] })])
    const item = select(catalog, 'a', 2)
    // The answer is written onto the item after select, so this case cannot use linesOf, which
    // freezes the item.
    item.configurations[0]!.selectedValue = selectedValue as string
    const [line] = ProductSelection.mapToOrderLines(catalog, [item]) as OrderLine[]
    expect(line?.subLines.map(({ name }) => name)).toEqual(names)
    expect(line?.getTotalPrice()).toBe(total)
  })

  // The first line carries the total of the product, its answer and the choices together. Adding
  // the surcharge on two levels would give 75.
  it('counts a surcharge once when choices stand beside the product', () => {
    const products = withGroup(
      { useInGroupOnly: false },
      { configurations: [question('switches', { defaultSelected: 2 })] },
    )
    // 60 + 5 for the answer, 5 for the cheese
    expect(linesOf(products, 1, { Tilvalg: ['cheese'] })[0]?.getTotalPrice()).toBe(70)
  })

  // In the first case the whole question is gone from the catalog; in the second the question is
  // there, but the answer 7 matches neither option id. Both must raise the same error, with the
  // product id in its data.
  it.each([
    ['question', []],
    ['option', [question('switches', { defaultSelected: 7 })]],
  ])(
    'names the dish whose %s is not there any more, so that it can leave the basket',
    (_, configurations) => {
      const before = makeCatalog([product('a', 25, { configurations: [question('switches')] })])
      const now = makeCatalog([product('a', 25, { configurations })])
      // An item made from the new catalog would have no answer to a question that is gone, so the
      // first case takes its item from the old one.
      const selection = select(configurations.length ? now : before, 'a')
      expect(() => ProductSelection.mapToOrderLines(now, [selection])).toThrow(
        expect.objectContaining({
          errorCode: 'ConfigurationGroupNotFoundError',
          data: expect.objectContaining({ productId: 'a' }),
        }),
      )
    },
  )

  it('adds the deposit for heat boxes when something is hot', () => {
    const catalog = makeCatalog([product('a', 1), product('hot', 1, { heatable: true })])
    // includes compares by identity, so the mapping must put the shared constant itself into the
    // result; an equal copy would not count. The last case shows that isAdmin brings the deposit
    // without a hot dish.
    const hasDeposit = (id: string, options = {}) =>
      ProductSelection.mapToOrderLines(catalog, [select(catalog, id)], true, options).includes(
        HEAT_BOX_DEPOSIT_LINE,
      )
    expect([hasDeposit('a'), hasDeposit('hot'), hasDeposit('a', { isAdmin: true })]).toEqual([
      false,
      true,
      true,
    ])
  })
})

describe('an order line', () => {
  it('checks what it is made of', () => {
    // Bad text is repaired instead of refused: the word undefined is taken out of the name, and a
    // price that is no number becomes 0.
    expect(new OrderLine({ type: 'Product', name: 'undefined - Pølse', price: 'x' as never })).toMatchObject({
      name: ' - Pølse',
      price: 0,
    })
    // An aggregation only gathers other lines, so it may not have a price and must name its root
    // product. A product line with a price must name its unit.
    expect(() => new OrderLine({ type: 'Aggregation', name: 'a', rootProductId: 'r', price: 1 })).toThrow(
      'price',
    )
    expect(() => new OrderLine({ type: 'Aggregation', name: 'a' })).toThrow('rootProductId')
    expect(() => new OrderLine({ type: 'Product', name: 'a', price: 1 })).toThrow('unitType')
  })

  it('describes itself with ingredients and choices', () => {
    const ingredient = (name: string, amount: string) => ({ ingredient: { name, unit: 'g' }, amount })
    // Ingredient amounts are for one unit: 0.333 × 2 = 0.666 shows as 0.67, and 5 × 2 as 10. The
    // Config line without a name is left out and its sub-line moves up to depth 1, where the
    // Dressing keeps its own quantity of 1.
    const line = new OrderLine({
      type: 'Product',
      name: 'Salat',
      price: 10,
      quantity: 2,
      unitType: 'stk.',
      productIngredients: [ingredient('Tomat', '0.333'), ingredient('Løg', '5')],
      subLines: [{ type: 'Config', name: '', subLines: [{ type: 'Config', name: 'Dressing', quantity: 1 }] }],
    })
    expect(
      line.getDescription({ quantity: 2 }).map(({ text, amount, depth }) => [depth, text, amount]),
    ).toEqual([
      [0, '2 x Salat', ''],
      [1, 'Tomat', '0.67 g'],
      [1, 'Løg', '10 g'],
      [1, '1 x Dressing', ''],
    ])
    expect(line.getReceiptLine({ orderIndex: 0 })).toMatchObject({
      type: 'Product',
      totalPrice: 20,
      configPriceModifier: 0,
    })
  })

  it('belongs to the generation of its business model', () => {
    // The function is handed to map by itself, so it must work without this and cope with the
    // index as a second argument. A missing id counts as generation 1.
    expect(['bm100', 'bm6', undefined].map(ObjectGenerations.getGenerationByBMId)).toEqual([5, 1, 1])
    // An empty list and a line without the field both count as generation 1.
    expect(
      [[], [{ generation: 5 }], [{}]].map((lines) =>
        ObjectGenerations.detectObjectGeneration(lines as never),
      ),
    ).toEqual([1, 5, 1])
  })
})

describe('what may be chosen', () => {
  const limits = group('g', ['x'], { minQuantity: 2, maxQuantity: 2, groupQuantityPerProductQuantity: true })
  // Taken off the class, so both functions must work without this.
  const { getGroupMinimumQuantityInfo, validate } = ProductSelection

  it('is said for the number of units', () => {
    const text = (quantity: number, options: GroupOptions = limits.options!) =>
      getGroupMinimumQuantityInfo({
        group: { ...limits, options },
        productSelection: { productId: 'a', quantity },
      })
    // 2 per unit × 3 units = 6, and the text leaves out the word minimum because minimum and
    // maximum agree. A quantity of 0 is treated like one unit, so it asks for 2 and not for 0.
    expect(text(3)).toBe('Vælg 6 stk.')
    expect(text(0)).toBe('Vælg 2 stk.')
    // With a minimum alone the text says so. priceUnit replaces "stk.", and a custom warning
    // replaces the whole text.
    expect(text(1, { minQuantity: 2, priceUnit: 'slags' })).toBe('Vælg minimum 2 slags')
    expect(text(1, { minQuantity: 2, customWarningMinimum: 'Vælg sovs' })).toBe('Vælg sovs')
  })

  const catalog = makeCatalog([
    part('x', 1),
    product('a', 1, {
      minQuantity: 2,
      groups: [limits],
      configurations: [question('checklist', { minQuantity: 1 })],
    }),
  ])
  // The configurations stand after the spread and replace those from select, so an answer left out
  // stays undefined.
  const item = (quantity: number, selectedProducts: string[], selectedValue?: number[]) => ({
    ...select(catalog, 'a', quantity, { g: selectedProducts }),
    configurations: [{ configurationId: 'q', selectedValue }],
  })
  const withTicks = (count: number) => {
    // A copy, because ticks on the catalog's own node would carry over into the cases that follow.
    const node = structuredClone(catalog.getProduct('a').node) as ProductNode
    const ticked = node.configurations![0]!.options!.options!.slice(0, count)
    for (const option of ticked) option.selected = true
    return { ...node, groups: node.groups! }
  }

  it('is valid when everything is chosen', () => {
    const selection = item(2, ['x', 'x', 'x', 'x'], [0, 1])
    // validate returns true when something is wrong, so false is the good result. Two units with 2
    // choices each need the four entries of 'x'.
    expect(validate(withTicks(2), selection)).toBe(false)
    expect(selection).toMatchObject({ groups: [{ warningObject: {} }] })
  })

  // The third column is the number of options that withTicks marks. toMatchObject looks only at
  // the warnings named here, so a case may raise others as well. The group asks for 2 units × 2 =
  // 4 and gets 1.
  it.each([
    ['too few units', item(1, [], [0]), 1, { warning: 'Vælg minimum 2 stk.' }],
    ['too few options', item(2, [], [0]), 1, { configurations: [{ warning: 'Vælg minimum 1 stk.' }] }],
    ['no answer', item(2, []), 2, { configurations: [{ warning: 'Vælg kagemand eller kagekone' }] }],
    [
      'too little in a group',
      item(2, ['x'], [0]),
      2,
      { groups: [{ warning: 'Vælg 4 stk.', warningObject: { type: 'invalidMinQuantity' } }] },
    ],
  ])('warns of %s', (_, selection, ticks, warnings) => {
    expect(validate(withTicks(ticks), selection)).toBe(true)
    expect(selection).toMatchObject(warnings)
  })

  // Going up from 0 to 1 jumps to the minimum of 3. Going down from 3 to 2 drops to 0, which
  // removes the item, while a step that lands on the minimum stays there.
  it.each([
    [0, 1, 3, false],
    [3, 2, 0, true],
    [4, 3, 3, false],
  ])('a quantity going from %s to %s, with a minimum of 3, becomes %s', (from, to, quantity, isRemoved) => {
    const selection = { productId: 'a', quantity: from }
    expect(ProductSelection.ChangeQuantity(selection, { minQuantity: 3 }, to)).toBe(isRemoved)
    expect(selection.quantity).toBe(quantity)
  })
})
