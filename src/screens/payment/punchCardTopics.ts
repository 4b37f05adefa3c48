import { pushNotificationSubscription } from '@/services/appUtils'
import { store } from '@/store/storeInstance'

const topics = [
  'punchCardCompleteEvenDay',
  'punchCardCompleteOddDay',
  'punchCardIncompleteEvenDay',
  'punchCardIncompleteOddDay',
]

/** Who collects a full card's prize is not reminded of it any more. */
export function unsubscribeFromPushNotifications(): void {
  const { cartProducts, productCatalog } = store().getters
  const hasPrize = cartProducts.some(
    ({ productId }) => productCatalog?.getProduct(productId, true).options?.isPrize?.fromPunchCard,
  )
  if (hasPrize) for (const topic of topics) pushNotificationSubscription({ topic, unsubscribe: true })
}
