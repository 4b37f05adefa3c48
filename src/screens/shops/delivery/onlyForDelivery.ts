import { useRouter } from 'vue-router'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { store } from '@/store/storeInstance'

/** Sends customers who have chosen no delivery back to choose. */
export function useOnlyForDelivery(): void {
  const { tenantSpecificData } = store().getters
  const router = useRouter()
  if (tenantSpecificData.deliveryChoice !== DeliveryChoice.DELIVERY) void router.replace('/delivery-method')
}
