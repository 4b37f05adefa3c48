import type {
  AnyOrderLine,
  OrderLineG5,
  OrderLineTypeName,
  Product,
  ProductCatalog,
  ProductSelection,
  ReceiptLineView,
} from '@/domains2/orders/types'

/* ---------- The visible lines of a basket ---------- */

export interface BasketLine {
  /** Stays the same when other lines are added or removed. */
  key: string
  orderLine: OrderLineG5
  receiptLine: ReceiptLineView
  /** Missing on lines of products sold together at a family price. */
  selection?: ProductSelection
  products: Product[]
}

export interface OrderDiscountLine {
  type: OrderLineTypeName
  orderLine: OrderLineG5
  receiptLine: ReceiptLineView
}

const besideFood: readonly OrderLineTypeName[] = ['Discount', 'Meta', 'Delivery', 'FreeMeal']
const isFood = ({ type }: { type: OrderLineTypeName }) => !besideFood.includes(type)

/** The units of each basket item on a line. A line of products sold together has several items. */
function unitsOfLine(line: OrderLineG5): Map<string, number> {
  const members = line.type === 'CombinatorLine' ? line.subLines : [line]
  const units = new Map<string, number>()
  for (const { productSelectionId: id, quantity = 1 } of members) {
    if (id) units.set(id, (units.get(id) ?? 0) + quantity)
  }
  return units
}

export interface BasketParts {
  orderLines: readonly AnyOrderLine[]
  /** One for each order line, in the same order. */
  receiptLines: readonly ReceiptLineView[]
  selections: readonly ProductSelection[]
  catalog: ProductCatalog
}

export function basketLines({ orderLines, receiptLines, selections, catalog }: BasketParts): BasketLine[] {
  const receipts = receiptLines.filter(isFood)
  const known = new Map<string, number>()
  return (orderLines as readonly OrderLineG5[]).filter(isFood).flatMap((orderLine, index) => {
    const receiptLine = receipts[index]
    if (!receiptLine) return []
    const name = [...unitsOfLine(orderLine).keys(), orderLine.productId ?? ''].join('_')
    const earlier = known.get(name) ?? 0
    known.set(name, earlier + 1)
    const { productId, productIds = [], productSelectionId } = orderLine
    const ids = orderLine.type === 'CombinatorLine' ? productIds : [productId ?? '']
    return {
      key: earlier ? `${name}_${earlier}` : name,
      orderLine,
      receiptLine,
      selection: selections.find((selection) => selection.productSelectionId === productSelectionId),
      products: ids.flatMap((id) => catalog.productMap[id] ?? []),
    }
  })
}

/** The discounts on the whole order. The free meal comes first. */
export const orderDiscounts = ({
  orderLines,
  receiptLines,
}: Pick<BasketParts, 'orderLines' | 'receiptLines'>): OrderDiscountLine[] =>
  (['FreeMeal', 'Discount'] as const).flatMap((type) => {
    const orderLine = (orderLines as readonly OrderLineG5[]).find((line) => line.type === type)
    const receiptLine = receiptLines.find((line) => line.type === type)
    return orderLine && receiptLine ? { type, orderLine, receiptLine } : []
  })

/* ---------- Group orders ---------- */

interface FriendPart {
  id: string | number
  productSelections: readonly ProductSelection[]
  userData?: { name?: string }
}

export interface FriendLines {
  id: string | number
  name: string
  lines: BasketLine[]
}

/** If products of several people are sold together, the line is listed under the owner, who pays for the order. */
export function splitGroupBasket(
  lines: readonly BasketLine[],
  friends: readonly FriendPart[],
): { own: BasketLine[]; friends: FriendLines[] } {
  const friendOf = new Map(
    friends.flatMap(({ id, productSelections }) =>
      productSelections.map((selection) => [selection.productSelectionId, id] as const),
    ),
  )
  const buyerOf = ({ orderLine }: BasketLine) => {
    const buyers = new Set([...unitsOfLine(orderLine).keys()].map((id) => friendOf.get(id)))
    return buyers.size === 1 ? [...buyers][0] : undefined
  }
  return {
    own: lines.filter((line) => buyerOf(line) === undefined),
    friends: friends.map(({ id, userData }) => ({
      id,
      name: userData?.name ?? '',
      lines: lines.filter((line) => buyerOf(line) === id),
    })),
  }
}

/* ---------- Changes to a line ---------- */

export interface LineRemoval {
  /** Items that leave the basket. */
  removed: string[]
  /** Items of which other lines still hold units. */
  reduced: { productSelectionId: string; quantity: number }[]
}

/** Which basket items change when a line is removed. */
export function removalOf(line: OrderLineG5, selections: readonly ProductSelection[]): LineRemoval {
  const removal: LineRemoval = { removed: [], reduced: [] }
  for (const [productSelectionId, units] of unitsOfLine(line)) {
    const item = selections.find((selection) => selection.productSelectionId === productSelectionId)
    const quantity = (item?.quantity ?? 0) - units
    if (quantity > 0) removal.reduced.push({ productSelectionId, quantity })
    else removal.removed.push(productSelectionId)
  }
  return removal
}
