import type { ProductSelection } from '@/domains2/orders/types'
import { reportFault } from '@/services/faults'
import { patience, within } from '@/services/waits'
import { CLOSE_GROUP_ORDER, SEND_GROUP_ORDER_END } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

export const groupOrderService = async () =>
  (await import('@/store/groupOrder/groupOrderService')).groupOrderService

/**
 * Ends a group order that has become an order: friends can't add dishes any more. `cooked`: what the kitchen has already. Then
 * the owner is told whose dishes came too late, but the order doesn't wait long for that.
 */
export async function closeGroupOrder(orderId: string, cooked?: ProductSelection[]): Promise<void> {
  const { getters, commit, dispatch } = store()
  if (!getters.isGroupOrderOpen) return
  const look = async () => (await groupOrderService()).tellWhoIsTooLate(cooked ?? [])
  if (cooked) await within(patience.page, look().catch(reportFault))
  commit(CLOSE_GROUP_ORDER, orderId)
  void dispatch(SEND_GROUP_ORDER_END)
}
