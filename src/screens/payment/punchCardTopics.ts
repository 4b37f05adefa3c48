import { pushNotificationSubscription } from '@/services/appUtils'
import { store } from '@/store/storeInstance'

const topics = [
  'punchCardCompleteEvenDay',
  'punchCardCompleteOddDay',
  'punchCardIncompleteEvenDay',
  'punchCardIncompleteOddDay',
]

/** Ends the reminders of a full punch card for customers who have its prize in the basket. */
export function unsubscribeFromPushNotifications(): void {
  const { cartProducts, productCatalog } = store().getters
  const hasPrize = cartProducts.some(
    ({ productId }) => productCatalog?.getProduct(productId, true).options?.isPrize?.fromPunchCard,
  )
  if (hasPrize) for (const topic of topics) pushNotificationSubscription({ topic, unsubscribe: true })
}
