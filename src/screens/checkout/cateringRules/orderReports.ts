/*
 * Turns dishes of the basket into events for the tag manager. reportBasket, reportDish and
 * reportRemoval each work out the dishes and the value, and hand them to reportOrder, which
 * flattens every dish into product elements and pushes a single event. Totals and choice amounts
 * stand for all pieces of a line until element divides them into a price per piece.
 */
import { localStore } from '@/config/browserStorage'
import { orderedDishes, type OrderedDish } from '@/domains2/orders/receipt/cateringReceipt'
import type { ProductSelection } from '@/domains2/orders/types'
import { pushGTMeCommerceDataUV, remapGTMReceiptLines, type ProductElement } from '@/services/appUtils'
import { store } from '@/store/storeInstance'
import { basketReceipt } from './basket'

/* What the brand's statistics are told of an order: its dishes, and what costs extra with them. */

type Ordered = Pick<OrderedDish, 'productId' | 'name' | 'quantity' | 'total' | 'choices'> & {
  isSection?: boolean
}

/**
 * The amount covers all pieces, so 60 for 3 pieces gives a price of 20. A quantity of 0 divides by
 * 1, which avoids Infinity and NaN.
 */
const element = (id: string | undefined, name: string, quantity: number, amount: number): ProductElement => ({
  product: { id, name, quantity, price: amount / (quantity || 1) },
  productPrice: { basePrice: amount / (quantity || 1) },
})

/**
 * A total includes its extras, so they are subtracted before they are listed on their own: 591 for
 * 4 with an extra of 75 reports the dish at 516, or 129 each. A section gets no element for
 * itself, only for its choices that cost something.
 */
function elementsOf({ productId, name, quantity = 1, total, choices, isSection }: Ordered): ProductElement[] {
  const extras = choices.filter(({ amount }) => amount > 0)
  const ofExtras = extras.reduce((sum, { amount }) => sum + amount, 0)
  return [
    ...(isSection ? [] : [element(productId, name, quantity, total - ofExtras)]),
    ...extras.map(({ productId: id, text, amount }) => {
      // "3 x pesto" splits into 3 and "pesto". A text without a count doesn't match, stays whole
      // as the name and counts as 1.
      const [, count, extraName = text] = /^(\d+) x (.*)$/.exec(text) ?? []
      return element(id, extraName, Number(count ?? 1), amount)
    }),
  ]
}

interface OrderReport {
  value: number
  /** The basket's selections, from which the dishes' categories are read. */
  selections?: readonly ProductSelection[]
  orderNumber?: string
  list?: string
}

export function reportOrder(
  eventName: 'view_cart' | 'begin_checkout' | 'purchase' | 'add_to_cart' | 'remove_from_cart',
  dishes: readonly Ordered[],
  { value, selections = store().getters.cartProducts, orderNumber, list }: OrderReport,
): void {
  pushGTMeCommerceDataUV({
    eventName,
    products: dishes.flatMap(elementsOf),
    value,
    ...(orderNumber && { order: { orderNumber } }),
    list,
    category: 'findByProductId',
    listOfCategories: selections.map(({ productId }) => ({
      productId,
      category: selections.filter((selection) => selection.productId === productId),
    })),
    isVatIncluded: false,
  })
}

export function reportBasket(eventName: 'view_cart' | 'begin_checkout', value: number): void {
  const receiptLines = basketReceipt()
  // The tag manager's own scripts read them when the order is paid.
  localStore.write('gtmReceiptLines', remapGTMReceiptLines(receiptLines, store().getters.orderLines))
  reportOrder(eventName, orderedDishes(receiptLines), { value })
}

/** More of a dish in the basket, or less. */
export function reportDish(dish: OrderedDish, change: number): void {
  const { quantity = 1, total, choices } = dish
  // Only the changed part is reported: from 4 to 5 at a total of 516 the share is 0.25 and the
  // value 129.
  const share = Math.abs(change) / (quantity || 1)
  const changed = {
    ...dish,
    quantity: Math.abs(change),
    total: total * share,
    choices: choices.map((choice) => ({ ...choice, amount: choice.amount * share })),
  }
  // An unchanged quantity sends nothing.
  if (change)
    reportOrder(change > 0 ? 'add_to_cart' : 'remove_from_cart', [changed], {
      value: total * share,
      list: 'basket',
    })
}

/** A dish leaves the basket, or a part of it does. */
export const reportRemoval = (removed: Ordered): void =>
  reportOrder('remove_from_cart', [removed], { value: removed.total })
