import appconfig from '@/config/appconfig'
import type { ProductSelection } from '@/domains2/orders/types'
import { routerInstance } from '@/router/routerInstance'
import { delay } from '@/services/appUtils/asynchronous'
import type { GroupOrder } from '@/services/contracts'
import { isInAppOrTrial } from '@/services/phoneChannels'
import { groupOrderRepository } from '@/services/repositories'
import {
  ADD_TO_CART_BULK,
  FILTER_ONLY_OWNERS_PRODUCT_SELECTIONS,
  GROUP_ORDER_IS_USER_OWNER,
  REMOVE_FROM_CART_BULK,
  SET_GLOBAL_INFO_DIALOG,
  SET_GROUP_ORDER,
  UPDATE_GROUP_ORDER_FRIENDS_ORDERS,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

export type PollingHandle = ReturnType<typeof setInterval>

const pollEveryMs = 5000
const dialogAfterMs = 300
const homeAfterMs = 3000
const sentText = 'shopComponents.gt2.shoppingCart.groupOrder.orderSuccessfullySent'

let polling: PollingHandle | undefined
/** Answers may overtake each other: only what was asked after the newest known state counts. */
let lastAsked = 0
let newestKnown = 0
let isSending = false

const idOf = ({ productSelectionId }: ProductSelection) => productSelectionId

/** Takes part in a group order, as its owner or as a friend; what belonged to an earlier one is dropped. */
function enterGroupOrder(groupOrderId: string, isOwner: boolean): void {
  const { commit } = store()
  commit(FILTER_ONLY_OWNERS_PRODUCT_SELECTIONS)
  commit(UPDATE_GROUP_ORDER_FRIENDS_ORDERS, [])
  commit(SET_GROUP_ORDER, groupOrderId)
  commit(GROUP_ORDER_IS_USER_OWNER, isOwner)
}

async function poll(handle: PollingHandle): Promise<void> {
  const { getters, commit } = store()
  const { groupOrderId, applicationUserIdpToken } = getters
  const asked = ++lastAsked
  const order = await groupOrderRepository.getOne(
    applicationUserIdpToken,
    groupOrderId,
    appconfig.tenantId,
    store(),
  )
  const isStillWanted =
    handle === polling && Boolean(getters.isUserGroupOrderOwner) && getters.groupOrderId === groupOrderId
  if (!order?.orderItems || !isStillWanted || asked <= newestKnown) return
  newestKnown = asked

  commit(UPDATE_GROUP_ORDER_FRIENDS_ORDERS, order.orderItems)
  const held = new Set(getters.selections.map(idOf))
  // A dish that this phone's catalog lacks would keep the whole basket from having a price.
  const known = getters.productCatalog?.productMap
  const productSelections = order.orderItems
    .flatMap((part) => part.productSelections)
    .filter((selection) => !held.has(idOf(selection)) && (!known || known[selection.productId]))
  if (productSelections.length) commit(ADD_TO_CART_BULK, { productSelections, isGroupOrderSelections: true })
}

/** Friends order together on their own phones; one of them owns the order and pays for it. */
export const groupOrderService = Object.freeze({
  showCorvaneShare(): boolean {
    const { featureToggles, isCorvanePointsMember, envPrefix } = store().getters
    return Boolean(featureToggles.corvaneShare && isCorvanePointsMember) && isInAppOrTrial(envPrefix)
  },

  async createGroupOrder(shopId: string, deliveryMethod: number): Promise<GroupOrder | undefined> {
    const { getters } = store()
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
    if (order && isStillWanted) enterGroupOrder(order.id, true)
    return order
  },

  joinGroupOrder: (groupOrderId: string): void => enterGroupOrder(groupOrderId, false),

  /** Fetches the friends' dishes now and every few seconds, for the owner alone. */
  startGroupOrderPolling(): PollingHandle | undefined {
    const { groupOrderId, isUserGroupOrderOwner } = store().getters
    if (!groupOrderId || !isUserGroupOrderOwner) return undefined
    clearInterval(polling)
    const handle = setInterval(() => void poll(handle), pollEveryMs)
    polling = handle
    void poll(handle)
    return handle
  },

  stopGroupOrderPolling(handle?: PollingHandle): void {
    if (handle === undefined) return
    clearInterval(handle)
    if (polling === handle) polling = undefined
  },

  async removeFriendOrder(friendOrderId: string): Promise<void> {
    const { getters, commit, dispatch } = store()
    const { groupOrderId, groupOrderFriendsOrderData, applicationUserIdpToken } = getters
    const removed = groupOrderFriendsOrderData.find(({ id }) => String(id) === friendOrderId)
    const order = await groupOrderRepository.removeFriendOrder(
      applicationUserIdpToken,
      groupOrderId,
      friendOrderId,
      appconfig.tenantId,
      store(),
    )
    if (!order || getters.groupOrderId !== groupOrderId) return
    newestKnown = lastAsked
    commit(UPDATE_GROUP_ORDER_FRIENDS_ORDERS, order.orderItems)
    await dispatch(REMOVE_FROM_CART_BULK, removed?.productSelections ?? [])
  },

  /** A friend hands their dishes to the owner; true when they have arrived. */
  async sendProductSelections(productSelections: ProductSelection[]): Promise<boolean> {
    if (isSending) return false
    isSending = true
    const { getters, commit, dispatch } = store()
    const { name, email } = getters.getUserData
    const { firstName = '', lastName = '' } = getters.personData ?? {}
    const sent = [...productSelections]
    try {
      const answer = await groupOrderRepository.sendProductSelections(
        getters.groupOrderId,
        sent,
        { name: name || `${firstName} ${lastName}`.trim(), email },
        appconfig.tenantId,
        store(),
      )
      if (!answer) return false
    } finally {
      isSending = false
    }
    // Only these: the next dishes may be in the basket already.
    await dispatch(REMOVE_FROM_CART_BULK, sent)
    void thankAndLeave(() => commit(SET_GLOBAL_INFO_DIALOG, sentText))
    return true
  },
})

/** Home after a moment, unless the friend has gone on by then. */
async function thankAndLeave(thank: () => void): Promise<void> {
  const router = routerInstance()
  const place = router?.currentRoute.value.path
  await delay(dialogAfterMs)
  thank()
  await delay(homeAfterMs - dialogAfterMs)
  if (router?.currentRoute.value.path === place) await router?.push('/')
}
