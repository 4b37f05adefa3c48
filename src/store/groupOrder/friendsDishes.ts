import appconfig from '@/config/appconfig'
import type { ProductSelection } from '@/domains2/orders/types'
import { groupOrderRepository } from '@/services/repositories'
import { groupOrderRefusalText, isGroupOrderOver } from '@/services/repositories/groupOrderRefusal'
import {
  ADD_TO_CART_BULK,
  CLOSE_GROUP_ORDER,
  REMOVE_FROM_CART_BULK,
  SET_GLOBAL_INFO_DIALOG,
  UPDATE_GROUP_ORDER_FRIENDS_ORDERS,
} from '@/store/mutation-types'
import { readOtherTabs } from '@/store/otherTabsPause'
import { store } from '@/store/storeInstance'

/* Loads the dishes that friends have sent to a group order, and adds them to the owner's basket. */

export type PollingHandle = ReturnType<typeof setInterval>

const pollEveryMs = 5000
const texts = 'shopComponents.gt2.shoppingCart.groupOrder'

let polling: PollingHandle | undefined
/** Answers may arrive in the wrong order. Only answers to requests that are newer than the last used one count. */
let lastAsked = 0
let newestKnown = 0
let isToldOfSilence = false

const idOf = ({ productSelectionId }: ProductSelection) => productSelectionId

/** Returns true if some were missing in the basket. The menu removes friends' dishes from it, maybe in another tab. */
function putIntoBasket(): boolean {
  const { getters, commit } = store()
  readOtherTabs()
  const held = new Set(getters.selections.map(idOf))
  // Leave out dishes that aren't in this phone's catalog, because the basket couldn't be priced with them.
  const known = getters.productCatalog?.productMap
  const productSelections = getters.groupOrderFriendsOrderData
    .flatMap((part) => part.productSelections)
    .filter((selection) => !held.has(idOf(selection)) && (!known || known[selection.productId]))
  if (productSelections.length) commit(ADD_TO_CART_BULK, { productSelections, isGroupOrderSelections: true })
  return productSelections.length > 0
}

/** Loads the dishes that friends have sent so far. Rejects if that isn't possible. */
async function fetchDishes(isWanted = () => true): Promise<{ areNew: boolean }> {
  const { getters, commit } = store()
  const { groupOrderId, applicationUserIdpToken } = getters
  const asked = ++lastAsked
  const order = await groupOrderRepository.getOne(applicationUserIdpToken, groupOrderId, appconfig.tenantId)
  if (!order?.orderItems) throw new Error('The answer tells nothing of the group order')
  const isStillWanted = isWanted() && getters.isGroupOrderOpen && getters.groupOrderId === groupOrderId
  if (!isStillWanted || asked <= newestKnown) return { areNew: false }
  newestKnown = asked
  isToldOfSilence = false
  commit(UPDATE_GROUP_ORDER_FRIENDS_ORDERS, order.orderItems)
  return { areNew: putIntoBasket() }
}

/**
 * Loads the dishes now and every few seconds, and tells `onAnswer` each time whether that worked. Answers are ignored after
 * the owner has left the basket, because the menu must only show the owner's own dishes.
 */
export function startPolling(
  onAnswer: (isKnown: boolean) => void = () => {},
  isBasketOpen = () => true,
): PollingHandle | undefined {
  if (!isBasketOpen()) return undefined
  const { getters, commit } = store()
  if (!getters.isGroupOrderOpen) {
    if (getters.isUserGroupOrderOwner) putIntoBasket()
    onAnswer(true)
    return undefined
  }
  clearInterval(polling)
  const handle = setInterval(() => void poll(), pollEveryMs)
  polling = handle
  const isWanted = () => handle === polling && isBasketOpen()

  async function poll(): Promise<void> {
    try {
      await fetchDishes(isWanted)
      if (isWanted()) onAnswer(true)
    } catch (failure) {
      if (!isWanted()) return
      const isOver = isGroupOrderOver(failure)
      onAnswer(isOver)
      if (!isOver) return
      // The group order was closed elsewhere. The dishes that have arrived stay.
      stopPolling(handle)
      commit(CLOSE_GROUP_ORDER)
      putIntoBasket()
      commit(SET_GLOBAL_INFO_DIALOG, groupOrderRefusalText(failure))
    }
  }
  void poll()
  return handle
}

export function stopPolling(handle?: PollingHandle): void {
  if (handle === undefined) return
  clearInterval(handle)
  if (polling === handle) polling = undefined
}

/**
 * Whether the basket has all friends' dishes, so that the order can be sent. Otherwise the owner sees the reason: new dishes or
 * a failure. After either, the next press sends the order.
 */
export async function areAllInBasket(): Promise<boolean> {
  const { getters, commit } = store()
  if (!getters.isUserGroupOrderOwner) return true
  let problem: string | undefined
  try {
    // After the first attempt to pay, the group order is closed and gets no new dishes.
    const areNew = getters.isGroupOrderOpen ? (await fetchDishes()).areNew : putIntoBasket()
    if (areNew) problem = 'friendsAddedDishes'
  } catch (failure) {
    if (!isToldOfSilence && !isGroupOrderOver(failure)) problem = 'friendsUnknown'
    isToldOfSilence = true
  }
  if (problem) commit(SET_GLOBAL_INFO_DIALOG, `${texts}.${problem}`)
  return !problem
}

export async function removeFriendOrder(friendOrderId: string): Promise<void> {
  const { getters, commit, dispatch } = store()
  const { groupOrderId, groupOrderFriendsOrderData, applicationUserIdpToken } = getters
  const removed = groupOrderFriendsOrderData.find(({ id }) => String(id) === friendOrderId)
  const remove = (id: string) =>
    groupOrderRepository.removeFriendOrder(
      applicationUserIdpToken,
      groupOrderId,
      id,
      appconfig.tenantId,
      store(),
    )
  let order = await remove(friendOrderId)
  // A friend who got no answer may have sent the same dishes twice. Remove both, or they would come back.
  const dishes = new Set(removed?.productSelections.map(idOf))
  for (const { id, productSelections } of order?.orderItems ?? [])
    if (productSelections.length && productSelections.every((dish) => dishes.has(idOf(dish))))
      order = await remove(String(id))
  if (!order || getters.groupOrderId !== groupOrderId) return
  newestKnown = lastAsked
  commit(UPDATE_GROUP_ORDER_FRIENDS_ORDERS, order.orderItems)
  await dispatch(REMOVE_FROM_CART_BULK, removed?.productSelections ?? [])
}
