/*
 * Builds a tree of priced order lines and turns its nodes into receipt lines and description
 * entries. The order line constructor checks the fields, drops empty ones and builds the sub lines
 * recursively, so the other methods can walk the tree without checking again. Totals come from the
 * bottom up and are added in cents. A receipt line takes its total, its configurations and its
 * description from the sub lines of the node it is made from. The ready-made lines at the end are
 * constructed when the module loads, so they must stay below the classes.
 */
import { checkTypesOrFail as types } from '@/domains2/libraries/assertions'
import { HEAT_BOX_DEPOSIT, toCents } from '@/domains2/libraries/money'
import type {
  ConfigurationOption,
  OrderLineDescriptionEntry,
  OrderLineFields,
  OrderLineTypeName,
  ProductIngredient,
  ReceiptLineG1Fields,
  ReceiptLineTypeG1,
} from '@/domains2/orders/types'

/**
 * The const assertion keeps each value a literal type, so a comparison narrows the type of a line,
 * while satisfies rejects a value that isn't a known line type name.
 */
export const OrderLineType = Object.freeze({
  Product: 'Product',
  Config: 'Config',
  Aggregation: 'Aggregation',
  ReturnableItem: 'ReturnableItem',
  Delivery: 'Delivery',
  Discount: 'Discount',
  CombinatorLine: 'CombinatorLine',
} as const satisfies Record<string, OrderLineTypeName>)

/**
 * An aggregation becomes a Section. Config, Discount and CombinatorLine have no counterpart here:
 * getReceiptLine makes Product lines of them.
 */
export const ReceiptLineType = Object.freeze({
  Section: 'Section',
  ReturnableItem: 'ReturnableItem',
  Product: 'Product',
  Delivery: 'Delivery',
} as const satisfies Record<string, ReceiptLineTypeG1>)

const UNKNOWN_INGREDIENT = 'Unknown ingredient - please contact administrator for help'

/** An amount for several units, or for one when no number of units is given. */
const scale = (amount: number, units?: number | null): number => Math.round(amount * (units || 1) * 100) / 100

/**
 * The amount may be stored as text, so it is read with parseFloat: "0.25" for 3 units gives 0.75.
 * Zero units count as one, like a missing number.
 */
const ingredientAmount = ({ amount }: ProductIngredient, units?: number): number =>
  scale(parseFloat(String(amount)), units)

/**
 * The depth is the indentation level of the entry in the flat description list.
 */
const ingredientEntry = (
  entry: ProductIngredient,
  depth: number,
  units?: number,
): OrderLineDescriptionEntry => {
  // An entry without its ingredient still gets a row. The message then stands in for both the name
  // and the unit, so the gap is visible in the description.
  const { name, unit } = entry.ingredient ?? { name: UNKNOWN_INGREDIENT, unit: UNKNOWN_INGREDIENT }
  return { text: name, amount: `${ingredientAmount(entry, units)} ${unit}`, depth }
}

/**
 * False for null, 0, an empty text, an empty list and an object without keys. Callers for whom one
 * of these has a meaning must put the value back themselves.
 */
const isFilled = (value: unknown): boolean =>
  typeof value === 'object' && value !== null ? Object.keys(value).length > 0 : Boolean(value)

/* eslint-disable @typescript-eslint/no-unsafe-declaration-merging -- the constructors store only the fields that hold something */
export interface ReceiptLineG1 extends ReceiptLineG1Fields {
  addedByGame: boolean
  productConfigurations: NonNullable<ReceiptLineG1Fields['productConfigurations']>
}

/** One line of a receipt, for order lines of generation 1. */
export class ReceiptLineG1 {
  /**
   * Price, total and surcharge are checked for Product lines alone. A Section is built without
   * them.
   */
  constructor(fields: ReceiptLineG1Fields) {
    // These defaults replace undefined, not null, so a null configuration list reaches the array
    // check below.
    const { productConfigurations = [], addedByGame = false } = fields
    types.number.orFail(fields.orderIndex, 'orderIndex')
    types.string.orFail(fields.type, 'type')
    types.array.orFail(productConfigurations, 'productConfigurations')
    if (fields.type === ReceiptLineType.Product) {
      types.number.orFail(fields.price, 'price')
      types.number.orFail(fields.totalPrice, 'totalPrice')
      types.number.orFail(fields.configPriceModifier, 'configPriceModifier')
    }
    // The two ids are held back from the bulk assignment and set only if they hold something. A
    // line without them then lacks the keys altogether, instead of having keys with undefined.
    const { rootProductId, absoluteRootProductId, ...others } = fields
    Object.assign(this, others, { productConfigurations, addedByGame })
    if (rootProductId) this.rootProductId = rootProductId
    if (absoluteRootProductId) this.absoluteRootProductId = absoluteRootProductId
  }
}

/**
 * Merges with the class of the same name. It declares the fields that the constructor copies with
 * Object.assign, which the type checker can't see.
 */
export interface OrderLine extends Omit<OrderLineFields, 'subLines'> {
  subLines: OrderLine[]
  includedInMainPrice: boolean
  generation: number
  /** Only lines of later generations have this. */
  totalPriceAccum?: number
}

/** One node of the priced tree that a basket becomes, for every business model but `bm100`. */
export class OrderLine {
  constructor(fields: OrderLineFields) {
    const { type, name, unitType } = fields
    types.string.orFail(type, 'type')
    types.string.orFail(name, 'name')
    // A product without a numeric price costs 0. For other types a missing price stays missing,
    // which the next check relies on.
    const price = type === OrderLineType.Product && !types.number(fields.price) ? 0 : fields.price
    // These two types hold no price of their own. An aggregation gets its total from its sub
    // lines, and a configuration passes its surcharge to the line above it.
    if (type === OrderLineType.Aggregation || type === OrderLineType.Config) {
      types.undefined.orFail(price, 'price')
      types.undefined.orFail(unitType, 'unitType')
    }
    if (type === OrderLineType.Aggregation) types.string.orFail(fields.rootProductId, 'rootProductId')
    // A positive price needs a unit. Zero and negative prices pass without one, which is how the
    // order discount in the basket can leave it out.
    if (types.number(price) && price > 0 && type !== OrderLineType.Delivery) {
      types.string.orFail(unitType, 'unitType', () => fields)
    }

    // Empty values are dropped first, and the lines below restore those that mean something: a
    // quantity of 0, a price of 0 and an empty list of options.
    const filled = Object.entries(fields).filter(([, value]) => isFilled(value))
    Object.assign(this, Object.fromEntries(filled))
    // Removes the first "undefined" that text building may have left in the name. If nothing
    // remains, the name is deleted, and getDescription then treats the line as a mere container.
    this.name = name.replace('undefined', '')
    if (!this.name) delete (this as Partial<OrderLine>).name
    if (fields.quantity !== undefined) this.quantity = fields.quantity
    if (price !== undefined) this.price = price
    // An empty list is kept: it means that the customer ticked nothing.
    if (fields.selectedOption) this.selectedOption = fields.selectedOption
    this.includedInMainPrice = fields.includedInMainPrice ?? false
    this.generation = fields.generation ?? 1
    // Finished lines are kept as the same objects, not copied, so a change to one shows wherever
    // it is used. Plain fields become new lines, and entries without a type are left out.
    this.subLines = (fields.subLines ?? []).flatMap((line) => {
      if (line instanceof OrderLine) return [line]
      return line.type ? [new OrderLine(line)] : []
    })
  }

  /**
   * Adds the line's own quantity to those below it: a product with quantity 2 and a nested product
   * with quantity 1 gives 3. A configuration counts as 0, including whatever it holds.
   */
  getTotalQuantity(): number {
    if (this.type === OrderLineType.Config) return 0
    return this.subLines.reduce((sum, line) => sum + line.getTotalQuantity(), this.quantity ?? 0)
  }

  getTotalPrice(): number {
    // Later generations bring a finished total, so nothing is added up from the tree for them.
    if (this.generation >= 3) return this.totalPriceAccum ?? 0
    // An included line costs nothing as a whole: its sub lines and surcharges are skipped too.
    if (this.includedInMainPrice) return 0
    // Only the line's own price is multiplied by its quantity. With price 89.50, quantity 2, sub
    // lines worth 15 and a surcharge of 10, the sum is 17900 + 1500 + 1000 cents, or 204.
    const own = this.price && this.quantity ? toCents(this.price) * this.quantity : 0
    return (own + toCents(this.getSubLineTotalPrice()) + toCents(this.getConfigPriceModifier())) / 100
  }

  /** The surcharges of the chosen options. They count once for the line, not for each unit. */
  getConfigPriceModifier(): number {
    // Looks at the direct sub lines only. Surcharges further down are part of the totals of the
    // lines that hold them.
    return configModifierCents(this.subLines) / 100
  }

  /**
   * Each total is converted to cents before adding, so that binary fractions don't pile up over
   * many lines.
   */
  getSubLineTotalPrice(): number {
    return this.subLines.reduce((cents, line) => cents + toCents(line.getTotalPrice()), 0) / 100
  }

  /**
   * Converts this one node. Lines below it appear as configurations or description entries, not as
   * receipt lines of their own, and a Section gets neither a price nor a description.
   */
  getReceiptLine({
    groupStart = true,
    orderIndex,
    absoluteRootProductId,
  }: {
    groupStart?: boolean
    orderIndex: number
    absoluteRootProductId?: string
  }): ReceiptLineG1 {
    const { name, options, productId, quantity, price, ean, plu, unitType, discount, addedByGame } = this
    const productConfigurations = this.subLines
      .filter(({ type }) => type === OrderLineType.Config)
      .map((line) => ({ name: line.name, selectedOption: line.selectedOption }))
    const place = { orderIndex, groupStart, name }

    switch (this.type) {
      case OrderLineType.Aggregation:
        return new ReceiptLineG1({
          ...place,
          type: ReceiptLineType.Section,
          options,
          productId,
          discount,
          addedByGame,
          absoluteRootProductId,
          productConfigurations,
        })
      // Spreading false adds no keys, so a delivery line is passed on without options and
      // discount. The receipt line constructor still sets its addedByGame to false.
      case OrderLineType.Delivery:
      case OrderLineType.ReturnableItem:
        return new ReceiptLineG1({
          ...place,
          type: this.type,
          ...(this.type === OrderLineType.ReturnableItem && { options, discount, addedByGame }),
          quantity,
          price,
          ean,
          plu,
          unitType,
          totalPrice: this.getTotalPrice(),
        })
      // Takes every remaining type. The receipt line is a Product, so its constructor demands a
      // numeric price.
      default:
        return new ReceiptLineG1({
          ...place,
          type: ReceiptLineType.Product,
          quantity,
          amount: this.singleIngredientAmount(quantity),
          productId,
          rootProductId: this.rootProductId,
          absoluteRootProductId,
          price,
          ean,
          plu,
          discount,
          addedByGame,
          options,
          unitType,
          configPriceModifier: this.getConfigPriceModifier(),
          totalPrice: this.getTotalPrice(),
          productConfigurations,
          description: this.receiptDescription(absoluteRootProductId),
        })
    }
  }

  /**
   * Returns a flat list in reading order: the line, its ingredients, then its sub lines one level
   * deeper. The quantity is that of the outer line and is handed down unchanged.
   */
  getDescription({
    quantity,
    absoluteRootProductId,
    depth = 0,
    changeFont = false,
  }: {
    quantity?: number
    absoluteRootProductId?: string
    depth?: number
    changeFont?: boolean
  } = {}): OrderLineDescriptionEntry[] {
    const ingredients = this.ingredientEntries(depth + 1, quantity)
    const describeSubLines = (place: { depth: number; changeFont?: boolean }) =>
      this.subLines.flatMap((line) => line.getDescription({ quantity, absoluteRootProductId, ...place }))
    // A line without a name gets no entry. Its sub lines move up to its depth and are marked with
    // changeFont.
    if (!this.name) return [...ingredients, ...describeSubLines({ depth, changeFont: true })]

    // Both an included line and a price of 0 give null, so no price, total or unit type is set for
    // them.
    const price = this.price && !this.includedInMainPrice ? this.price : null
    const ownQuantity = types.number(this.quantity) ? this.quantity : undefined
    // With countPerAmount the line's own quantity already covers all units of the outer line. At
    // price 10, own quantity 4 and outer quantity 2, the total is 40; without countPerAmount it is
    // 20.
    const countsUnits = this.options?.countPerAmount && !this.includedInMainPrice && ownQuantity !== undefined
    const entry: OrderLineDescriptionEntry = {
      text: (ownQuantity === undefined ? '' : `${ownQuantity} x `) + this.name,
      amount: this.singleIngredientAmount(quantity),
      depth,
      changeFont,
      pricePerSubline: price,
      totalSublinePrice: price && scale(price, countsUnits ? ownQuantity : quantity),
      price,
      unitType: (price && this.unitType) || null,
      quantity: this.quantity ?? null,
      productId: this.productId ?? null,
      ean: this.ean ?? null,
      plu: this.plu ?? null,
      absoluteRootProductId: absoluteRootProductId ?? null,
      rootProductId: this.rootProductId ?? null,
    }
    return [entry, ...ingredients, ...describeSubLines({ depth: depth + 1 })]
  }

  /** Ingredients are only listed if there are at least two. The amount of a single one appears on the line itself. */
  private ingredientEntries(depth: number, units?: number): OrderLineDescriptionEntry[] {
    const ingredients = this.productIngredients ?? []
    return ingredients.length < 2 ? [] : ingredients.map((entry) => ingredientEntry(entry, depth, units))
  }

  /**
   * The counterpart of ingredientEntries: it gives an empty text for none or several ingredients,
   * so an ingredient isn't shown both here and in the list.
   */
  private singleIngredientAmount(units?: number): string {
    const [only, ...others] = this.productIngredients ?? []
    if (!only || others.length) return ''
    const amount = ingredientAmount(only, units)
    return only.ingredient ? `${amount} ${only.ingredient.unit}` : `${amount}, ${UNKNOWN_INGREDIENT}!`
  }

  /**
   * Starts with the children at depth 0, because the receipt line already shows this line's name.
   * An empty description becomes an empty text rather than an empty list.
   */
  private receiptDescription(absoluteRootProductId?: string): OrderLineDescriptionEntry[] | '' {
    const { quantity } = this
    const description = [
      ...this.ingredientEntries(0, quantity),
      ...this.subLines.flatMap((line) => line.getDescription({ quantity, absoluteRootProductId })),
    ]
    return description.length ? description : ''
  }
}
/* eslint-enable @typescript-eslint/no-unsafe-declaration-merging */

const modifierCents = (option: ConfigurationOption): number => toCents(option.priceModifier?.value)

/** What the chosen options of the configuration lines in a list add to a price, in cents. */
export const configModifierCents = (
  lines: readonly Pick<OrderLine, 'type' | 'selectedOption' | 'includedInMainPrice'>[],
): number => {
  let cents = 0
  // A selected option may be a single option or a list of them; wrapping and flattening makes both
  // a list. Lines without a chosen option add nothing.
  for (const { type, selectedOption } of lines) {
    if (type !== OrderLineType.Config || !selectedOption) continue
    for (const option of [selectedOption].flat()) cents += modifierCents(option)
  }
  return cents
}

/** Deposit for the boxes that keep an order warm. */
export const HEAT_BOX_DEPOSIT_LINE = Object.freeze(
  new OrderLine({
    type: OrderLineType.ReturnableItem,
    name: 'Depositum for termokasser',
    ean: '2000000000008',
    price: HEAT_BOX_DEPOSIT,
    unitType: 'order',
    quantity: 1,
  }),
) as OrderLine

/**
 * Serves as a template: the basket copies its fields into a new line, so that a configured name or
 * price doesn't touch this shared, frozen object.
 */
export const DRIVE_IN_DELIVERY_LINE = Object.freeze(
  new OrderLine({
    type: OrderLineType.Delivery,
    name: 'Drive-in delivery',
    ean: '2000000000015',
    price: 0,
    unitType: 'order',
    quantity: 1,
  }),
) as OrderLine
