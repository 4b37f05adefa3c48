import type { StoredOrder } from '@/services/contracts'
import { appUserRepository } from '@/services/repositories'
import type { SentOrder } from './modules/cart/sentOrders'
import { store } from './storeInstance'

const ordersLookedAt = 20

/** What the signed-in customer has ordered last, on any device. Fails when nobody can say. */
export async function latestOrders(): Promise<StoredOrder[]> {
  const token = store().getters.applicationUserIdpToken
  const answer = await appUserRepository.getOrdersOfLastYear(token, ordersLookedAt)
  if (!Array.isArray(answer?.data)) throw new Error('Nobody could say what the customer has ordered')
  return answer.data
}

/** Whether this browser has sent this order. Another device may have sent the same gift to another restaurant. */
export const isSameOrder = (
  order: StoredOrder,
  { dishes = [], shopId }: Pick<SentOrder, 'dishes' | 'shopId'>,
): boolean =>
  // Orders that an earlier version has stored lack the shop.
  (!shopId || order.shopId === shopId) &&
  dishes.every(({ productSelectionId: id }) =>
    order.productSelections?.some((other) => id && other.productSelectionId === id),
  )
