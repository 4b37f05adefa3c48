import { withoutOrderTags } from '@/domains2/orders/pricing/orderTags'
import { isComposite } from '@/domains2/orders/selection/units'
import type { ProductCatalog, ProductSelection } from '@/domains2/orders/types'
import { noGroupOrder } from './groupOrderMutations'
import type { OrderContents } from './orderRecord'
import { concernsBasket, hasDishOf, setFate, type SentOrder } from './sentOrders'
import type { CartBasket, CartPersistedData, CartState } from './state'

export interface PlacedOrder {
  order: SentOrder & OrderContents
  orderNumber: string
  orderIsPrepaid?: boolean
  totalAmountCents?: number
  productCatalog?: ProductCatalog | null
}

/** The shop has the order: the list says so, and the basket is ready for the next one. */
export function recordPlacedOrder(state: CartState, placed: PlacedOrder): void {
  const {
    order,
    orderNumber,
    orderIsPrepaid: isPrepaid = false,
    totalAmountCents = 0,
    productCatalog,
  } = placed
  const basket = state.persistedData.newCartData
  const isEmpty = basket.productSelections.length === 0
  // The customer may have begun another order since.
  const isOfBasket = isEmpty || concernsBasket(order, basket)
  const paid = totalAmountCents / 100
  const expected = order.bill.total ?? paid
  // What was charged goes before what the basket expected.
  const bill = { ...order.bill, price: order.bill.price ?? paid, total: paid || expected }
  const isChanged = expected === 0 || Math.round(expected * 100) !== Math.round(totalAmountCents)
  setFate(state, { ...order, fate: 'placed', since: Date.now(), orderNumber, bill, isPrepaid, isChanged })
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
  // The next order on this device may be somebody else's, and no matter of this employee's card.
  persistedData.discount = { promoCode: '' }
  // An employee's discount, too; the order's page has yet to tell that its token was used.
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
    // More of a dish that is made for a number of guests changes that dish, and makes no second one.
    const minimum = catalog?.productMap[dish.productId]?.minQuantity || 1
    const quantity = (dish.quantity ?? 1) - (sent.quantity ?? 1)
    return isComposite(dish) || quantity < minimum ? [] : { ...dish, quantity }
  })
