import { withoutOrderTags } from '@/domains2/orders/pricing/orderTags'
import { isComposite } from '@/domains2/orders/selection/units'
import type { ProductSelection } from '@/domains2/orders/types'
import { noGroupOrder } from './groupOrderMutations'
import type { OrderContents } from './orderRecord'
import {
  concernsBasket,
  hasDishOf,
  hasLateNote,
  placedOrder,
  recordSentOrder,
  type SentOrder,
} from './sentOrders'
import type { CartBasket, CartPersistedData, CartState } from './state'

export interface PlacedOrder {
  order: SentOrder & OrderContents
  orderNumber: string
  orderIsPrepaid?: boolean
  totalAmountCents?: number
  /** The brand has the page "/pending-order". */
  canBeFollowed?: boolean
}

/** Records that the shop has the order, and prepares the basket for the next one. */
export function recordPlacedOrder(state: CartState, placed: PlacedOrder): void {
  const {
    order,
    orderNumber,
    orderIsPrepaid: isPrepaid = false,
    totalAmountCents = 0,
    canBeFollowed = false,
  } = placed
  const basket = state.persistedData.newCartData
  const isEmpty = basket.productSelections.length === 0
  // The customer may have begun another order since.
  const isOfBasket = isEmpty || concernsBasket(order, basket)
  const lateNote = hasLateNote(order, basket) ? basket.specialNotes : ''
  const paid = totalAmountCents / 100
  const expected = order.bill.total ?? paid
  // The customer is shown what was charged, not what the basket had expected.
  const bill = { ...order.bill, price: order.bill.price ?? paid, total: paid || expected }
  const isChanged = expected === 0 || Math.round(expected * 100) !== Math.round(totalAmountCents)
  // Another tab may have recorded the order already, and the customer may have closed it there.
  const { isFollowed = canBeFollowed, foreignOrderNumber } = placedOrder(state, orderNumber) ?? {}
  recordSentOrder(state, {
    ...order,
    status: 'placed',
    since: Date.now(),
    orderNumber,
    record: { ...order.record, price: paid || bill.price },
    bill,
    isPrepaid,
    isChanged,
    isFollowed,
    foreignOrderNumber,
    notes: undefined,
  })
  state.lastOrderOfThisTab = order.id
  if (!isOfBasket) return

  basket.orderSent = isEmpty || hasDishOf(order, basket.productSelections)
  basket.productSelections = leftDishes(basket.productSelections, order)
  beginNextOrder(state.persistedData)
  if (basket.productSelections.length) basket.specialNotes = lateNote
}

function beginNextOrder(persistedData: CartPersistedData): void {
  const basket = persistedData.newCartData
  const { promoCode: _code, employeeDiscount: _card, ...options } = basket.tenantSpecificData
  Object.assign(basket, {
    ...noGroupOrder(),
    tenantSpecificData: options,
    cartOrderId: null,
    leftBehind: undefined,
    specialNotes: '',
    userConsent: false,
    mustBeHeated: false,
    // A voucher counts for one order: the next basket must not promise its discount.
    vouchersRedeemed: [],
    cartOrderTags: withoutOrderTags(basket.cartOrderTags ?? [], 'Voucher,'),
  } satisfies Partial<CartBasket>)
  // Points are spent once, and a friend's code counts for one order.
  persistedData.corvanePoints = null
  persistedData.friendInviteCode = undefined
  // The next order may be another person's, so the employee's card doesn't count for it.
  persistedData.discount = { promoCode: '' }
  // The discount token has run out too. It is kept because the order's page reports to the platform that it was used.
  const { employeeDiscountToken: token } = persistedData
  if (token) persistedData.employeeDiscountToken = { ...token, expiresAt: '' }
}

/** The dishes that were added to the basket after the order was sent, here or in another tab. */
const leftDishes = (
  basket: ProductSelection[],
  { dishes: ordered, bill }: OrderContents,
): ProductSelection[] =>
  basket.flatMap((dish) => {
    const sent = ordered.find(({ productSelectionId: id }) => id === dish.productSelectionId)
    if (!sent) return dish
    // A dish can't be ordered below its minimum, so a rest that is too small is dropped.
    const minimum = bill.minimums?.[dish.productId] || 1
    const quantity = (dish.quantity ?? 1) - (sent.quantity ?? 1)
    return isComposite(dish) || quantity < minimum ? [] : { ...dish, quantity }
  })
