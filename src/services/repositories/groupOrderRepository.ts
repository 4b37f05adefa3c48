import { isAxiosError } from 'axios'
import type { ProductSelection } from '@/domains2/orders/types'
import type { ErrorReply, GroupOrder, GroupOrderInvitation, GroupOrderUser } from '@/services/contracts'
import { apiV2Client, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { customer, type Token } from './headers'

type Committer = Pick<AppStore, 'commit'>

const texts = 'shopComponents.gt2.shoppingCart.groupOrder'

const dialogOf = (message: string | undefined): string => {
  if (message === 'order_not_found') return `${texts}.orderNotFound`
  if (message === 'order_finished') return `${texts}.orderFinished`
  return `${texts}.generalGroupOrderError`
}

/** A refused call tells the customer why and resolves with nothing. */
async function orTellWhy<T>(call: Promise<Reply<T>>, store: Committer): Promise<T | undefined> {
  try {
    return (await call)?.data
  } catch (failure) {
    const message = isAxiosError<ErrorReply>(failure) ? failure.response?.data?.message : undefined
    store.commit(SET_GLOBAL_INFO_DIALOG, dialogOf(message))
    return undefined
  }
}

const pathOf = (groupOrderId: string): string => `/group-orders/${segment(groupOrderId)}`

interface NewGroupOrder {
  idpToken: Token
  tenantId: number
  shopId: string
  deliveryMethod: number
}

export const groupOrderRepository = Object.freeze({
  async create({
    idpToken,
    tenantId,
    shopId,
    deliveryMethod,
  }: NewGroupOrder): Promise<GroupOrder | undefined> {
    const body = { tenantId, shopId, deliveryMethod }
    return (await apiV2Client.post<GroupOrder>('/group-orders', body, customer(idpToken)))?.data
  },

  validateGroupOrderInvitation: (
    groupOrderId: string,
    tenantId: number,
    store: Committer,
  ): Promise<GroupOrderInvitation | undefined> =>
    orTellWhy(apiV2Client.get(`${pathOf(groupOrderId)}/validate`, { params: { tenantId } }), store),

  sendProductSelections: (
    groupOrderId: string,
    productSelections: ProductSelection[],
    userData: GroupOrderUser,
    tenantId: number,
    store: Committer,
  ): Promise<GroupOrder | undefined> =>
    orTellWhy(apiV2Client.put(pathOf(groupOrderId), { productSelections, userData, tenantId }), store),

  removeFriendOrder: (
    token: Token,
    groupOrderId: string,
    itemId: string,
    tenantId: number,
    store: Committer,
  ): Promise<GroupOrder | undefined> =>
    orTellWhy(
      apiV2Client.put(
        `${pathOf(groupOrderId)}/remove-items/${segment(itemId)}`,
        { tenantId },
        customer(token),
      ),
      store,
    ),

  getOne: (
    token: Token,
    groupOrderId: string,
    tenantId: number,
    store: Committer,
  ): Promise<GroupOrder | undefined> =>
    orTellWhy(apiV2Client.get(pathOf(groupOrderId), { params: { tenantId }, ...customer(token) }), store),

  async updateOrderId(
    token: Token,
    groupOrderId: string,
    tenantId: number,
    orderId: string,
    store: Committer,
  ): Promise<void> {
    const options = { params: { tenantId }, ...customer(token) }
    await orTellWhy(apiV2Client.patch(pathOf(groupOrderId), { tenantId, orderId }, options), store)
  },

  async cancelGroupOrder(
    token: Token,
    groupOrderId: string,
    tenantId: number,
    store: Committer,
  ): Promise<void> {
    await orTellWhy(
      apiV2Client.delete(pathOf(groupOrderId), { params: { tenantId }, ...customer(token) }),
      store,
    )
  },
})
