import type { ProductSelection } from '@/domains2/orders/types'
import { reportFault } from '@/services/faults'
import { patience, within } from '@/services/waits'
import { loadGroupOrderService } from '@/store/groupOrder/loadGroupOrderService'
import { CLOSE_GROUP_ORDER, SEND_GROUP_ORDER_END } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

function close(orderId: string): void {
  const { commit, dispatch } = store()
  commit(CLOSE_GROUP_ORDER, orderId)
  void dispatch(SEND_GROUP_ORDER_END)
}

/**
 * Ends a group order that has become an order: friends can't add dishes any more. `cooked`: what the kitchen has already. Then
 * the owner is told whose dishes came too late, but the order doesn't wait long for that.
 */
export async function closeGroupOrder(orderId: string, cooked?: ProductSelection[]): Promise<void> {
  if (!store().getters.isGroupOrderOpen) return
  const look = async () => (await loadGroupOrderService()).tellWhoIsTooLate(cooked ?? [])
  if (cooked) await within(patience.page, look().catch(reportFault))
  close(orderId)
}

/** The same before the payment. False: dishes have come in at the last moment, and the owner sees them first. */
export const closeBeforePayment = async (orderId: string): Promise<boolean> =>
  (await loadGroupOrderService()).areAllInAtClosing(() => close(orderId))
