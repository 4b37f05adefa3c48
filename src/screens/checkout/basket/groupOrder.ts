import type { ProductSelection } from '@/domains2/orders/types'
import type { PollingHandle } from '@/store/groupOrder/friendsDishes'
import { store } from '@/store/storeInstance'

const service = async () => (await import('@/store/groupOrder/groupOrderService')).groupOrderService

/** Loads the service for group orders on first use, because few customers need it. */
export const groupOrderService = {
  startGroupOrderPolling: async (
    onAnswer: (isKnown: boolean) => void,
    isBasketOpen: () => boolean,
  ): Promise<PollingHandle | undefined> =>
    store().getters.isUserGroupOrderOwner
      ? (await service()).startGroupOrderPolling(onAnswer, isBasketOpen)
      : undefined,
  stopGroupOrderPolling: async (handle?: PollingHandle): Promise<void> =>
    handle === undefined ? undefined : (await service()).stopGroupOrderPolling(handle),
  areFriendsDishesIn: async (isStillHere: () => Promise<boolean>): Promise<boolean> =>
    (await service()).areFriendsDishesIn(isStillHere),
  sendProductSelections: async (selections: ProductSelection[]): Promise<boolean> =>
    (await service()).sendProductSelections(selections),
  removeFriendOrder: async (id: string): Promise<void> => (await service()).removeFriendOrder(id),
}
