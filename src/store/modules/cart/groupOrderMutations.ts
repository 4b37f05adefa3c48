import type { ProductSelection } from '@/domains2/orders/types'
import { isSame } from '@/store/stateTree'
import type { CartBasket, CartState, GroupOrderFriendOrder, GroupOrderToClose } from './state'

const newOrder = (state: CartState) => state.persistedData.newCartData

export const noGroupOrder = (): Partial<CartBasket> => ({
  groupOrderId: '',
  groupOrderShopId: undefined,
  groupOrderInvitation: undefined,
  isUserGroupOrderOwner: false,
  isGroupOrderClosed: false,
  groupOrderFriendsOrderData: [],
  groupOrderUnclearDishes: undefined,
})

/** Removes the friends' dishes from the basket, but remembers them. */
function keepOwnDishes(basket: CartBasket): void {
  const friends = new Set(
    (basket.groupOrderFriendsOrderData ?? []).flatMap((order) =>
      order.productSelections.map((selection) => selection.productSelectionId),
    ),
  )
  const own = basket.productSelections.filter(({ productSelectionId }) => !friends.has(productSelectionId))
  if (own.length === basket.productSelections.length) return
  basket.productSelections = own
  // Return to the first step, which adds the friends' dishes again.
  basket.checkoutStep = null
}

/** Friends who got no answer may have changed their dishes and sent them again. What they sent last counts. */
function newestIn(orders: GroupOrderFriendOrder[]): (dish: ProductSelection) => ProductSelection {
  const dishes = orders.flatMap(({ productSelections }) => productSelections)
  const newest = new Map(dishes.map((dish) => [dish.productSelectionId, dish]))
  return (dish) => (dish.productSelectionId && newest.get(dish.productSelectionId)) || dish
}

/** Removes dishes from the basket that a friend has changed since. It gets them anew, like those that are missing. */
function dropChanged(basket: CartBasket, orders: GroupOrderFriendOrder[]): void {
  const newest = newestIn(orders)
  const known = basket.groupOrderFriendsOrderData ?? []
  const changed = known
    .flatMap(({ productSelections }) => productSelections)
    .filter((dish) => !isSame(dish, newest(dish)))
    .map(({ productSelectionId }) => productSelectionId)
  if (!changed.length) return
  basket.groupOrderFriendsOrderData = known.map((order) => ({
    ...order,
    productSelections: order.productSelections.map(newest),
  }))
  basket.productSelections = basket.productSelections.filter(
    ({ productSelectionId }) => !changed.includes(productSelectionId),
  )
}

/** Removes duplicates. Friends who got no answer may have sent the same dishes again. */
function withoutRepeats(orders: GroupOrderFriendOrder[]): GroupOrderFriendOrder[] {
  const newest = newestIn(orders)
  const known = new Set<string | undefined>()
  return orders.flatMap((order) => {
    const productSelections = order.productSelections.filter(
      ({ productSelectionId: id }) => id === undefined || !known.has(id),
    )
    for (const { productSelectionId: id } of productSelections) known.add(id)
    const isRepeat = order.productSelections.length > 0 && productSelections.length === 0
    return isRepeat ? [] : [{ ...order, productSelections: productSelections.map(newest) }]
  })
}

/** Changes of the basket's data about a group order. */
export const groupOrderMutations = {
  SET_GROUP_ORDER(state: CartState, groupOrderId?: string | null): void {
    newOrder(state).groupOrderId = groupOrderId ?? ''
  },
  SET_GROUP_ORDER_SHOP(state: CartState, shopId: string | undefined): void {
    newOrder(state).groupOrderShopId = shopId
  },
  SET_GROUP_ORDER_INVITATION(state: CartState, invitation: CartBasket['groupOrderInvitation']): void {
    newOrder(state).groupOrderInvitation = invitation
  },
  SET_GROUP_ORDER_UNCLEAR_DISHES(state: CartState, ids: string[]): void {
    newOrder(state).groupOrderUnclearDishes = ids
  },
  GROUP_ORDER_IS_USER_OWNER(state: CartState, isOwner: boolean): void {
    newOrder(state).isUserGroupOrderOwner = isOwner
  },
  UPDATE_GROUP_ORDER_FRIENDS_ORDERS(state: CartState, orders?: GroupOrderFriendOrder[] | null): void {
    if (!orders) return
    const received = withoutRepeats(orders)
    const basket = newOrder(state)
    dropChanged(basket, orders)
    const known = basket.groupOrderFriendsOrderData ?? []
    const ids = (orders: GroupOrderFriendOrder[]) => new Set(orders.map((order) => order.id))
    if (received.length < known.length) {
      const remaining = ids(received)
      basket.groupOrderFriendsOrderData = known.filter((order) => remaining.has(order.id))
    } else {
      const present = ids(known)
      const joined = received.filter((order) => !present.has(order.id))
      if (joined.length) basket.groupOrderFriendsOrderData = [...known, ...joined]
    }
  },
  FILTER_ONLY_OWNERS_PRODUCT_SELECTIONS(state: CartState): void {
    keepOwnDishes(newOrder(state))
  },
  /** After this, friends can't add dishes. It is still a group order until the owner has paid. */
  CLOSE_GROUP_ORDER(state: CartState, orderId?: string): void {
    const basket = newOrder(state)
    basket.isGroupOrderClosed = true
    if (!orderId || !basket.groupOrderId) return
    state.persistedData.groupOrderToClose = { groupOrderId: basket.groupOrderId, orderId }
  },
  /** The server knows that the group order is closed. */
  GROUP_ORDER_IS_CLOSED(state: CartState, closed: GroupOrderToClose): void {
    const { groupOrderToClose } = state.persistedData
    if (groupOrderToClose?.groupOrderId === closed.groupOrderId) state.persistedData.groupOrderToClose = null
  },
  /** Ends the group order for this customer, who keeps their own dishes. */
  RESET_GROUP_ORDER_STATE(state: CartState): void {
    const basket = newOrder(state)
    keepOwnDishes(basket)
    Object.assign(basket, noGroupOrder())
  },
}
