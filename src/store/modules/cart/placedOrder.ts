import { withoutOrderTags } from '@/domains2/orders/pricing/orderTags'
import { isComposite } from '@/domains2/orders/selection/units'
import type { ProductCatalog, ProductSelection } from '@/domains2/orders/types'
import { noGroupOrder } from './groupOrderMutations'
import type { OrderContents } from './orderRecord'
import { concernsBasket, hasDishOf, placedOrder, setFate, type SentOrder } from './sentOrders'
import type { CartBasket, CartPersistedData, CartState } from './state'

export interface PlacedOrder {
  order: SentOrder & OrderContents
  orderNumber: string
  orderIsPrepaid?: boolean
  totalAmountCents?: number
  productCatalog?: ProductCatalog | null
  /** The brand has a page that follows it. */
  canBeFollowed?: boolean
}

/** The shop has the order: the list says so, and the basket is ready for the next one. */
export function recordPlacedOrder(state: CartState, placed: PlacedOrder): void {
  const {
    order,
    orderNumber,
    orderIsPrepaid: isPrepaid = false,
    totalAmountCents = 0,
    productCatalog,
    canBeFollowed = false,
  } = placed
  const basket = state.persistedData.newCartData
  const isEmpty = basket.productSelections.length === 0
  // The customer may have begun another order since.
  const isOfBasket = isEmpty || concernsBasket(order, basket)
  const paid = totalAmountCents / 100
  const expected = order.bill.total ?? paid
  // The customer is shown what was charged, not what the basket had expected.
  const bill = { ...order.bill, price: order.bill.price ?? paid, total: paid || expected }
  const isChanged = expected === 0 || Math.round(expected * 100) !== Math.round(totalAmountCents)
  // Another tab may have recorded it before, and its customer have closed it there.
  const { isFollowed = canBeFollowed, foreignOrderNumber } = placedOrder(state, orderNumber) ?? {}
  setFate(state, {
    ...order,
    fate: 'placed',
    since: Date.now(),
    orderNumber,
    record: { ...order.record, price: paid || bill.price },
    bill,
    isPrepaid,
    isChanged,
    isFollowed,
    foreignOrderNumber,
  })
  state.orderToTell = order.id
  if (!isOfBasket) return

  basket.orderSent = isEmpty || hasDishOf(order, basket.productSelections)
  basket.productSelections = leftDishes(basket.productSelections, order.dishes, productCatalog)
  beginNextOrder(state.persistedData)
}

function beginNextOrder(persistedData: CartPersistedData): void {
  const basket = persistedData.newCartData
  const { promoCode: _code, employeeDiscount: _card, ...options } = basket.tenantSpecificData
  Object.assign(basket, {
    ...noGroupOrder(),
    tenantSpecificData: options,
    cartOrderId: null,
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
  // The employee's card does not count for the next order, which may be somebody else's.
  persistedData.discount = { promoCode: '' }
  // Nor does an employee's discount token: it ends here, and stays only for the order's page to say that it was used.
  const { employeeDiscountToken: token } = persistedData
  if (token) persistedData.employeeDiscountToken = { ...token, expiresAt: '' }
}

/** What came into the basket after the order was sent, here or in another tab, is still to be ordered. */
const leftDishes = (
  basket: ProductSelection[],
  ordered: ProductSelection[],
  catalog: ProductCatalog | null | undefined,
): ProductSelection[] =>
  basket.flatMap((dish) => {
    const sent = ordered.find(({ productSelectionId: id }) => id === dish.productSelectionId)
    if (!sent) return dish
    // Nobody can order less of a dish than its minimum: a few more guests, added too late, are dropped.
    const minimum = catalog?.productMap[dish.productId]?.minQuantity || 1
    const quantity = (dish.quantity ?? 1) - (sent.quantity ?? 1)
    return isComposite(dish) || quantity < minimum ? [] : { ...dish, quantity }
  })
