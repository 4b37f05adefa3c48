/*
 * Puts the group order calls of the basket behind one object whose methods import the real service
 * when they are called. Two cases are settled without that import: starting to poll for anyone but
 * the owner, and stopping without a handle. Both give undefined.
 */
import type { ProductSelection } from '@/domains2/orders/types'
import type { PollingHandle } from '@/store/groupOrder/friendsDishes'
import { loadGroupOrderService } from '@/store/groupOrder/loadGroupOrderService'
import { store } from '@/store/storeInstance'

/** Loads the service for group orders on first use. */
export const groupOrderService = {
  startGroupOrderPolling: async (
    onAnswer: (isKnown: boolean) => void,
    isBasketOpen: () => boolean,
  ): Promise<PollingHandle | undefined> =>
    store().getters.isUserGroupOrderOwner
      ? (await loadGroupOrderService()).startGroupOrderPolling(onAnswer, isBasketOpen)
      : undefined,
  // A start that gave no handle can be passed on here as it is. The comparison is with undefined,
  // so a handle of 0 would still be stopped.
  stopGroupOrderPolling: async (handle?: PollingHandle): Promise<void> =>
    handle === undefined ? undefined : (await loadGroupOrderService()).stopGroupOrderPolling(handle),
  areFriendsDishesIn: async (isStillHere: () => Promise<boolean>): Promise<boolean> =>
    (await loadGroupOrderService()).areFriendsDishesIn(isStillHere),
  sendProductSelections: async (selections: ProductSelection[]): Promise<boolean> =>
    (await loadGroupOrderService()).sendProductSelections(selections),
  removeFriendOrder: async (id: string): Promise<void> =>
    (await loadGroupOrderService()).removeFriendOrder(id),
}
