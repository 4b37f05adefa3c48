import appconfig from '@/config/appconfig'
import type { ProductSelection } from '@/domains2/orders/types'
import { t } from '@/i18n'
import { isRefusal } from '@/services/http/refusal'
import { groupOrderRepository } from '@/services/repositories'
import { groupOrderRefusalText, isGroupOrderOver } from '@/services/repositories/groupOrderRefusal'
import { patience, sameAsNow, within } from '@/services/waits'
import { lastSent } from '@/store/modules/cart/groupOrderMutations'
import {
  ADD_GLOBAL_ERROR,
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

/** Loads the dishes that friends have sent so far. Rejects if that isn't possible. `close` ends the group order meanwhile. */
async function fetchDishes(
  isWanted: () => boolean | Promise<boolean>,
  close?: () => void,
): Promise<{ areNew: boolean }> {
  const { getters, commit } = store()
  const { groupOrderId, applicationUserIdpToken } = getters
  const asked = ++lastAsked
  const answer = groupOrderRepository.getOne(applicationUserIdpToken, groupOrderId, appconfig.tenantId)
  close?.()
  const order = await answer
  if (!order?.orderItems) throw new Error('The answer tells nothing of the group order')
  const isStillWanted =
    (await isWanted()) && (close || getters.isGroupOrderOpen) && getters.groupOrderId === groupOrderId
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
 * Whether the basket has all friends' dishes, so that the order can be sent. Otherwise the owner sees the reason: new dishes, a
 * failure, or the end of their login, without which friends' dishes can't be seen. After the first two, the next press sends
 * the order. Nothing happens to the basket of an owner who has left for the menu.
 */
export async function areAllInBasket(isStillHere: () => Promise<boolean>): Promise<boolean> {
  const { getters, commit } = store()
  if (!getters.isUserGroupOrderOwner) return true
  let problem: string | undefined
  try {
    // After the first attempt to pay, the group order is closed and gets no new dishes.
    const areNew = getters.isGroupOrderOpen ? (await fetchDishes(isStillHere)).areNew : putIntoBasket()
    if (areNew) problem = 'friendsAddedDishes'
  } catch (failure) {
    if (!(await isStillHere())) return false
    if (!getters.applicationUserLoggedIn) {
      // Imported here: otherwise the bundler puts the HTTP client into the restaurants' page, and every request waits for that.
      const { openLoginForOrder } = await import('@/services/http/session')
      await openLoginForOrder(store())
      return false
    }
    if (!isToldOfSilence && !isGroupOrderOver(failure)) problem = 'friendsUnknown'
    isToldOfSilence = true
  }
  if (problem) commit(SET_GLOBAL_INFO_DIALOG, `${texts}.${problem}`)
  return !problem
}

/**
 * Closes the group order, and looks once more at the same moment: on a slow line, friends can send dishes between the last
 * look and the closing. False if there are any: then they are in the basket, and the owner is told. A look without an answer
 * doesn't keep the owner from paying; the platform may refuse it once the group order is closed.
 */
export async function areAllInAtClosing(close: () => void): Promise<boolean> {
  let isWaiting = true
  const look = fetchDishes(() => isWaiting, close).catch(() => undefined)
  const areNew = (await within(patience.page, look))?.areNew
  isWaiting = false
  if (areNew) store().commit(SET_GLOBAL_INFO_DIALOG, `${texts}.friendsAddedDishes`)
  return !areNew
}

/** For an order without a payment, which the kitchen has already: tells the owner whose dishes have come too late for it. */
export async function tellWhoIsTooLate(ordered: ProductSelection[]): Promise<void> {
  const { getters, dispatch } = store()
  const { groupOrderId, applicationUserIdpToken } = getters
  const order = await groupOrderRepository.getOne(applicationUserIdpToken, groupOrderId, appconfig.tenantId)
  const isMissing = (dish: ProductSelection) =>
    !ordered.some((other) => idOf(other) === idOf(dish) && (other.quantity ?? 1) >= (dish.quantity ?? 1))
  const names = lastSent(order?.orderItems ?? [])
    .filter(({ productSelections }) => productSelections.some(isMissing))
    .map(({ userData }) => userData?.name || t(`${texts}.friend`))
  if (!names.length) return
  const friendlyMessage = t(`${texts}.friendsTooLate`, { names: names.join(', ') })
  await dispatch(ADD_GLOBAL_ERROR, { friendlyMessage, skipLogging: true })
}

/** Removes a friend's part. Without a clear answer, the group order itself may say whether that was done. */
export async function removeFriendOrder(friendOrderId: string): Promise<void> {
  const { getters, commit, dispatch } = store()
  const { groupOrderId, applicationUserIdpToken } = getters
  const findPart = () => getters.groupOrderFriendsOrderData.find(({ id }) => String(id) === friendOrderId)
  const removed = findPart()?.productSelections ?? []
  const remove = (id: string) =>
    groupOrderRepository.removeFriendOrder(applicationUserIdpToken, groupOrderId, id, appconfig.tenantId)
  if (!getters.isGroupOrderOpen) {
    // The platform changes nothing any more, but the owner has still to pay.
    const others = getters.groupOrderFriendsOrderData.filter((part) => part !== findPart())
    commit(UPDATE_GROUP_ORDER_FRIENDS_ORDERS, others)
    return dispatch(REMOVE_FROM_CART_BULK, removed)
  }
  const isSameGroupOrder = sameAsNow(() => getters.groupOrderId)
  try {
    let order = await remove(friendOrderId)
    // A friend who got no answer may have sent the same dishes twice. Remove both, or they would come back.
    const dishes = new Set(removed.map(idOf))
    for (const { id, productSelections } of order?.orderItems ?? [])
      if (productSelections.some((dish) => dishes.has(idOf(dish)))) order = await remove(String(id))
    if (!order || !isSameGroupOrder()) return
    newestKnown = lastAsked
    commit(UPDATE_GROUP_ORDER_FRIENDS_ORDERS, order.orderItems)
    await dispatch(REMOVE_FROM_CART_BULK, removed)
  } catch (failure) {
    if (!isSameGroupOrder()) return
    if (isRefusal(failure)) return commit(SET_GLOBAL_INFO_DIALOG, groupOrderRefusalText(failure))
    const look = groupOrderRepository.getOne(applicationUserIdpToken, groupOrderId, appconfig.tenantId)
    const order = await within(
      patience.page,
      look.catch(() => undefined),
    )
    if (!isSameGroupOrder()) return
    commit(UPDATE_GROUP_ORDER_FRIENDS_ORDERS, order?.orderItems)
    if (findPart()) commit(SET_GLOBAL_INFO_DIALOG, 'common.changeUnclear')
  }
}
