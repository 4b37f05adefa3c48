import type { ProductSelection } from '@/domains2/orders/types'
import type { PollingHandle } from '@/services/groupOrderService'
import { store } from '@/store/storeInstance'

const service = async () => (await import('@/services/groupOrderService')).groupOrderService

/** Few baskets are shared: the service comes with the first one that is. */
export const groupOrderService = {
  startGroupOrderPolling: async (): Promise<PollingHandle | undefined> =>
    store().getters.isUserGroupOrderOwner ? (await service()).startGroupOrderPolling() : undefined,
  stopGroupOrderPolling: async (handle?: PollingHandle): Promise<void> =>
    handle === undefined ? undefined : (await service()).stopGroupOrderPolling(handle),
  sendProductSelections: async (selections: ProductSelection[]): Promise<boolean> =>
    (await service()).sendProductSelections(selections),
  removeFriendOrder: async (id: string): Promise<void> => (await service()).removeFriendOrder(id),
}
