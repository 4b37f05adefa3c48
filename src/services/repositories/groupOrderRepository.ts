/*
 * Creates, reads, changes and cancels group orders through the second API client. The methods hand
 * over the reply's body, or undefined when there is no reply, except that updateOrderId gives a
 * boolean and cancelGroupOrder gives nothing. A refused invitation check is shown in a dialog by
 * orTellWhy; in the other methods a refusal rejects and is the caller's to handle. No state is
 * kept here: the caller passes the token, the tenant and, for the check, the store.
 */
import type { ProductSelection } from '@/domains2/orders/types'
import type { GroupOrder, GroupOrderInvitation, GroupOrderUser } from '@/services/contracts'
import { apiV2Client, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { groupOrderRefusalText } from './groupOrderRefusal'
import { customer, type Token } from './headers'

type Committer = Pick<AppStore, 'commit'>

/** If the request is refused, shows the reason and resolves with undefined. */
async function orTellWhy<T>(call: Promise<Reply<T>>, store: Committer): Promise<T | undefined> {
  try {
    // The await inside the try is what lets the catch see a rejected call.
    return (await call)?.data
  } catch (failure) {
    store.commit(SET_GLOBAL_INFO_DIALOG, groupOrderRefusalText(failure))
    // Undefined also stands for a missing reply, for which no dialog is shown.
    return undefined
  }
}

/** Lets the request continue while the customer leaves the page. */
const evenWhenLeaving = { adapter: 'fetch', fetchOptions: { keepalive: true } } as const

/**
 * The id is encoded, so a slash in it can't add a step to the path: a/b becomes a%2Fb.
 */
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

  // Sends no customer token; userData in the body tells who is ordering.
  async sendProductSelections(
    groupOrderId: string,
    productSelections: ProductSelection[],
    userData: GroupOrderUser,
    tenantId: number,
  ): Promise<GroupOrder | undefined> {
    const body = { productSelections, userData, tenantId }
    return (await apiV2Client.put<GroupOrder>(pathOf(groupOrderId), body))?.data
  },

  async removeFriendOrder(
    token: Token,
    groupOrderId: string,
    itemId: string,
    tenantId: number,
  ): Promise<GroupOrder | undefined> {
    const path = `${pathOf(groupOrderId)}/remove-items/${segment(itemId)}`
    return (await apiV2Client.put<GroupOrder>(path, { tenantId }, customer(token)))?.data
  },

  async getOne(token: Token, groupOrderId: string, tenantId: number): Promise<GroupOrder | undefined> {
    const options = { params: { tenantId }, ...customer(token) }
    return (await apiV2Client.get<GroupOrder>(pathOf(groupOrderId), options))?.data
  },

  /** Tells the server which order the group order has become. Returns whether it was saved. */
  async updateOrderId(
    token: Token,
    groupOrderId: string,
    tenantId: number,
    orderId: string,
  ): Promise<boolean> {
    const options = { params: { tenantId }, ...customer(token), ...evenWhenLeaving }
    // False means that there was no reply. A refusal rejects instead, so callers have to handle
    // both.
    return Boolean(await apiV2Client.patch(pathOf(groupOrderId), { tenantId, orderId }, options))
  },

  async cancelGroupOrder(token: Token, groupOrderId: string, tenantId: number): Promise<void> {
    const options = { params: { tenantId }, ...customer(token), ...evenWhenLeaving }
    await apiV2Client.delete(pathOf(groupOrderId), options)
  },
})
