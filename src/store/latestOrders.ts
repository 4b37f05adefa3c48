import type { ProductSelection } from '@/domains2/orders/types'
import type { StoredOrder } from '@/services/contracts'
import { appUserRepository } from '@/services/repositories'
import { store } from './storeInstance'

const ordersLookedAt = 20

/** What the signed-in customer has ordered last, on any device. Fails when nobody can say. */
export async function latestOrders(): Promise<StoredOrder[]> {
  const token = store().getters.applicationUserIdpToken
  const answer = await appUserRepository.getOrdersOfLastYear(token, ordersLookedAt)
  if (!Array.isArray(answer?.data)) throw new Error('Nobody could say what the customer has ordered')
  return answer.data
}

export const contains = ({ productSelections = [] }: StoredOrder, dishes: ProductSelection[]): boolean =>
  dishes.every(({ productSelectionId: id }) =>
    productSelections.some((other) => id && other.productSelectionId === id),
  )
