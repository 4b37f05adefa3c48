import type { ProductSelection } from '@/domains2/orders/types'
import { isSame } from '@/store/stateTree'
import type { CartBasket, CartState, GroupOrderFriendOrder, GroupOrderToClose } from './state'

const newOrder = (state: CartState) => state.persistedData.newCartData
const idOf = ({ productSelectionId }: ProductSelection) => productSelectionId
const dishesOf = (parts: GroupOrderFriendOrder[]) => parts.flatMap((part) => part.productSelections)

export const noGroupOrder = (): Partial<CartBasket> => ({
  groupOrderId: '',
  groupOrderShopId: undefined,
  groupOrderInvitation: undefined,
  isUserGroupOrderOwner: false,
  isGroupOrderClosed: false,
  groupOrderFriendsOrderData: [],
  groupOrderUnclearDishes: undefined,
  ownerSignedOut: undefined,
})

/** Removes the friends' dishes from the basket, but remembers them. */
function keepOwnDishes(basket: CartBasket): void {
  const friends = new Set(dishesOf(basket.groupOrderFriendsOrderData ?? []).map(idOf))
  const own = basket.productSelections.filter((dish) => !friends.has(idOf(dish)))
  if (own.length === basket.productSelections.length) return
  basket.productSelections = own
  // Return to the first step, which adds the friends' dishes again.
  basket.checkoutStep = null
}

function leaveGroupOrder(basket: CartBasket): void {
  keepOwnDishes(basket)
  Object.assign(basket, noGroupOrder())
}

/**
 * The next customer on this device must not send the group order, or pay for it. If its owner has logged out, it leaves the
 * basket until they are back. If the platform has ended their login, it stays, and can't be sent without a new one.
 */
export function signOutOwner(basket: CartBasket, customer: string, isForced: boolean): void {
  if (!basket.isUserGroupOrderOwner || basket.ownerSignedOut) return
  const fields = Object.keys(noGroupOrder()) as (keyof CartBasket)[]
  const groupOrder = Object.fromEntries(fields.map((field) => [field, basket[field]]))
  if (!isForced) leaveGroupOrder(basket)
  basket.ownerSignedOut = { customer, groupOrder: isForced ? undefined : groupOrder }
}

export function signInOwner(basket: CartBasket, customer?: string): void {
  const { ownerSignedOut: owner, groupOrderId } = basket
  basket.ownerSignedOut = undefined
  if (!owner) return
  if (customer !== owner.customer) {
    if (!owner.groupOrder) leaveGroupOrder(basket)
  } else if (!groupOrderId) Object.assign(basket, owner.groupOrder)
}

/**
 * What each friend wants. Friends who got no answer may have changed their dishes and sent them again: what they sent last
 * counts, also when it is less. Other dishes with the same name are a second helping.
 */
export function lastSent(orders: GroupOrderFriendOrder[]): GroupOrderFriendOrder[] {
  return orders.reduce<GroupOrderFriendOrder[]>((parts, order) => {
    const { productSelections } = order
    const ids = new Set(productSelections.map(idOf).filter(Boolean))
    const earlier = parts.filter((part) => part.productSelections.some((dish) => ids.has(idOf(dish))))
    if (!earlier.length) return [...parts, order]
    return parts
      .filter((part) => part === earlier[0] || !earlier.includes(part))
      .map((part) => (part === earlier[0] ? { ...part, productSelections } : part))
  }, [])
}

/** A shorter list only removes parts. Those that have come in at the same time are added with the next one. */
function mergeParts(
  known: GroupOrderFriendOrder[],
  received: GroupOrderFriendOrder[],
): GroupOrderFriendOrder[] {
  const sameIn = (parts: GroupOrderFriendOrder[], { id }: GroupOrderFriendOrder) =>
    parts.find((part) => part.id === id)
  if (received.length < known.length) return known.flatMap((part) => sameIn(received, part) ?? [])
  const joined = received.filter((part) => !sameIn(known, part))
  return [...known.map((part) => sameIn(received, part) ?? part), ...joined]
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
    const basket = newOrder(state)
    const known = basket.groupOrderFriendsOrderData ?? []
    const parts = mergeParts(known, lastSent(orders))
    if (isSame(parts, known)) return
    basket.groupOrderFriendsOrderData = parts
    // What friends have changed or taken out since leaves the basket, which gets changed dishes anew, like missing ones.
    const dishes = dishesOf(parts)
    const gone = dishesOf(known).filter((dish) => !dishes.some((other) => isSame(dish, other)))
    const ids = new Set(gone.map(idOf).filter(Boolean))
    basket.productSelections = basket.productSelections.filter((dish) => !ids.has(idOf(dish)))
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
    leaveGroupOrder(newOrder(state))
  },
}
