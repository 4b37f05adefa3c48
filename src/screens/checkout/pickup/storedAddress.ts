import { DeliveryChoice } from '@/domains2/libraries/enums'
import { PERSON_DATA_UPDATE } from '@/store/mutation-types'
import { patience, within } from '@/services/waits'
import { store } from '@/store/storeInstance'

/** Whether the delivery address differs from the one in the customer's profile. */
export function checkAddressDifference(): boolean {
  const { applicationUserLoggedIn, personData, tenantSpecificData, deliveryDetails } = store().getters
  if (!applicationUserLoggedIn || !personData || !deliveryDetails) return false
  if (tenantSpecificData.deliveryChoice !== DeliveryChoice.DELIVERY) return false
  const { address, doorFloor } = personData.address ?? {}
  return (
    !address || !doorFloor || address !== deliveryDetails.address || doorFloor !== deliveryDetails.doorFloor
  )
}

/** Stores the address in the customer's profile. A failure is only logged, because the order doesn't need it. */
export async function updateStoredAddress(): Promise<void> {
  if (!checkAddressDifference()) return
  const { getters, dispatch } = store()
  const { address, doorFloor } = getters.deliveryDetails ?? {}
  try {
    const person = { ...getters.personData, address: { address, doorFloor } }
    await within(patience.page, dispatch(PERSON_DATA_UPDATE, person))
  } catch (failure) {
    console.warn('The delivery address was not stored', failure)
  }
}
