import { useRouter } from 'vue-router'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { store } from '@/store/storeInstance'

/** Opens the choice of delivery methods if the customer hasn't chosen delivery. */
export function useOnlyForDelivery(): void {
  const { tenantSpecificData } = store().getters
  const router = useRouter()
  if (tenantSpecificData.deliveryChoice !== DeliveryChoice.DELIVERY) void router.replace('/delivery-method')
}
