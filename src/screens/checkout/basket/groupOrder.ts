import type { ProductSelection } from '@/domains2/orders/types'

type Handle = ReturnType<typeof setInterval>

interface GroupOrderService {
  startGroupOrderPolling(): Promise<Handle | undefined>
  stopGroupOrderPolling(handle?: Handle): void
  sendProductSelections(screen: unknown, productSelections: ProductSelection[]): unknown
  removeFriendOrder(id: string): unknown
}

const [load] = Object.values(
  import.meta.glob<{ groupOrderService: GroupOrderService }>([
    '/src/services/**/groupOrderService.ts',
    '/src/screens/shops/**/groupOrderService.ts',
  ]),
)
const service = async () => (await load?.())?.groupOrderService

/** Few baskets are shared: the service comes with the first one that is. */
export const groupOrderService = {
  startGroupOrderPolling: async () => (await service())?.startGroupOrderPolling(),
  stopGroupOrderPolling: async (handle?: Handle) => (await service())?.stopGroupOrderPolling(handle),
  sendProductSelections: async (screen: unknown, selections: ProductSelection[]) =>
    (await service())?.sendProductSelections(screen, selections),
  removeFriendOrder: async (id: string) => (await service())?.removeFriendOrder(id),
}
