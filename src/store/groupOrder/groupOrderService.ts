import appconfig from '@/config/appconfig'
import type { ProductSelection } from '@/domains2/orders/types'
import type { GroupOrder } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import {
  areAllInAtClosing,
  areAllInBasket,
  removeFriendOrder,
  startPolling,
  stopPolling,
  tellWhoIsTooLate,
} from './friendsDishes'
import { oneTabAtATime } from '@/services/oneTabAtATime'
import { isRefusal } from '@/services/http/refusal'
import { isInAppOrTrial } from '@/services/phoneChannels'
import { groupOrderRepository } from '@/services/repositories'
import { groupOrderRefusalText, isGroupOrderOver } from '@/services/repositories/groupOrderRefusal'
import {
  ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION,
  CHECKOUT_RESET,
  GROUP_ORDER_IS_USER_OWNER,
  RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS,
  REMOVE_FROM_CART_BULK,
  RESET_GROUP_ORDER_STATE,
  SET_GLOBAL_INFO_DIALOG,
  SET_GROUP_ORDER,
  SET_GROUP_ORDER_INVITATION,
  SET_GROUP_ORDER_SHOP,
  SET_GROUP_ORDER_UNCLEAR_DISHES,
} from '@/store/mutation-types'
import { sameAsNow } from '@/services/waits'
import { readOtherTabs } from '@/store/otherTabsPause'
import { flushPersistedState, store } from '@/store/storeInstance'

const texts = 'shopComponents.gt2.shoppingCart.groupOrder'

let isSending = false

/** Ends the group order for this customer. If it is the owner, friends can't send dishes any more. */
function leaveGroupOrder(): void {
  const { getters, commit } = store()
  const { isGroupOrderOpen, groupOrderId, applicationUserIdpToken } = getters
  commit(RESET_GROUP_ORDER_STATE)
  if (!isGroupOrderOpen) return
  groupOrderRepository
    .cancelGroupOrder(applicationUserIdpToken, groupOrderId, appconfig.tenantId)
    .catch(reportFault)
}

function enterGroupOrder(groupOrderId: string, isOwner: boolean): void {
  const { getters, commit } = store()
  if (getters.groupOrderId === groupOrderId) return
  leaveGroupOrder()
  commit(SET_GROUP_ORDER, groupOrderId)
  commit(SET_GROUP_ORDER_SHOP, getters.globalSelectedShop?.id)
  commit(GROUP_ORDER_IS_USER_OWNER, isOwner)
  commit(CHECKOUT_RESET)
}

/** Returns the owner's existing invitation, because friends' dishes would be lost with a new group order. */
async function ownInvitation(shopId: string, deliveryMethod: number): Promise<GroupOrder | undefined> {
  const { isGroupOrderOpen, groupOrderId, applicationUserIdpToken, newOrder } = store().getters
  const { groupOrderInvitation: invitation, groupOrderShopId } = newOrder
  const isSame = groupOrderShopId === shopId && invitation?.deliveryMethod === deliveryMethod
  if (!isGroupOrderOpen || !invitation || !isSame) return undefined
  try {
    await groupOrderRepository.getOne(applicationUserIdpToken, groupOrderId, appconfig.tenantId)
    return { id: groupOrderId, url: invitation.url }
  } catch (failure) {
    if (isGroupOrderOver(failure)) return undefined
    throw failure
  }
}

/** Group orders: friends choose dishes on their own phones, and the owner pays for all. */
export const groupOrderService = Object.freeze({
  showCorvaneShare(): boolean {
    const { featureToggles, isCorvanePointsMember, envPrefix } = store().getters
    return Boolean(featureToggles.corvaneShare && isCorvanePointsMember) && isInAppOrTrial(envPrefix)
  },

  async createGroupOrder(shopId: string, deliveryMethod: number): Promise<GroupOrder | undefined> {
    const { getters, commit } = store()
    const own = await ownInvitation(shopId, deliveryMethod)
    if (own) return own
    const order = await groupOrderRepository.create({
      idpToken: getters.applicationUserIdpToken,
      tenantId: appconfig.tenantId,
      shopId,
      deliveryMethod,
    })
    // The customer may have gone on to another restaurant meanwhile.
    const isStillWanted =
      getters.globalSelectedShop?.id === shopId &&
      getters.tenantSpecificData.deliveryChoice === deliveryMethod
    if (order && isStillWanted) {
      enterGroupOrder(order.id, true)
      commit(SET_GROUP_ORDER_INVITATION, order.url ? { url: order.url, deliveryMethod } : undefined)
    }
    return order
  },

  joinGroupOrder: (groupOrderId: string): void => enterGroupOrder(groupOrderId, false),
  cancelGroupOrder: leaveGroupOrder,

  startGroupOrderPolling: startPolling,
  stopGroupOrderPolling: stopPolling,
  areFriendsDishesIn: areAllInBasket,
  areAllInAtClosing,
  tellWhoIsTooLate,
  removeFriendOrder,

  /** Sends a guest's dishes to the owner. Returns whether they have arrived. */
  async sendProductSelections(productSelections: ProductSelection[]): Promise<boolean> {
    if (isSending) return false
    isSending = true
    const { getters, commit, dispatch } = store()
    const { name, email } = getters.getUserData
    const { firstName = '', lastName = '' } = getters.personData ?? {}
    const sent = [...productSelections]
    const ids = sent.flatMap(({ productSelectionId: id }) => id ?? [])
    const isInBasket = ({ productSelectionId: id }: ProductSelection) =>
      getters.newOrder.productSelections.some((dish) => dish.productSelectionId === id)
    const wereInBasket = sent.some(isInBasket)
    const isSameGroupOrder = sameAsNow(() => getters.groupOrderId)
    let unclear: string[] = []
    try {
      return await oneTabAtATime('friendsDishes', async () => {
        readOtherTabs()
        // Another tab has just sent them.
        if (wereInBasket && !sent.some(isInBasket)) return true
        unclear = getters.newOrder.groupOrderUnclearDishes ?? []
        // Stored before the request, because the guest may close the page before the answer comes.
        commit(SET_GROUP_ORDER_UNCLEAR_DISHES, [...new Set([...unclear, ...ids])])
        flushPersistedState()
        const answer = await groupOrderRepository.sendProductSelections(
          getters.groupOrderId,
          sent,
          { name: name || `${firstName} ${lastName}`.trim(), email },
          appconfig.tenantId,
        )
        if (!answer) return false
        // Remove only the sent dishes, because the guest may have added others meanwhile.
        await dispatch(REMOVE_FROM_CART_BULK, sent)
        flushPersistedState()
        return true
      })
    } catch (failure) {
      if (!isSameGroupOrder()) return false
      if (isGroupOrderOver(failure)) {
        // The group order is closed. Keep the basket, so that the guest can order alone.
        commit(RESET_GROUP_ORDER_STATE)
        // The owner pays for the delivery, and membership prices are for own orders.
        await dispatch(ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION)
        await dispatch(RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS)
        const mayBeInIt = ids.some((id) => unclear.includes(id))
        commit(SET_GLOBAL_INFO_DIALOG, `${texts}.${mayBeInIt ? 'tooLateOrSent' : 'tooLate'}`)
      } else if (isRefusal(failure)) {
        commit(SET_GROUP_ORDER_UNCLEAR_DISHES, unclear)
        commit(SET_GLOBAL_INFO_DIALOG, groupOrderRefusalText(failure))
      } else commit(SET_GLOBAL_INFO_DIALOG, `${texts}.dishesUnclear`)
      return false
    } finally {
      isSending = false
    }
  },
})
