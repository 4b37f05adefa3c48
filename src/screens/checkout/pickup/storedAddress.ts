import { DeliveryChoice } from '@/domains2/libraries/enums'
import { PERSON_DATA_UPDATE } from '@/store/mutation-types'
import { patience, within } from '@/services/waits'
import { store } from '@/store/storeInstance'

/** The delivery is to an address that the signed-in customer's profile does not have. */
export function checkAddressDifference(): boolean {
  const { applicationUserLoggedIn, personData, tenantSpecificData, deliveryDetails } = store().getters
  if (!applicationUserLoggedIn || !personData || !deliveryDetails) return false
  if (tenantSpecificData.deliveryChoice !== DeliveryChoice.DELIVERY) return false
  const { address, doorFloor } = personData.address ?? {}
  return (
    !address || !doorFloor || address !== deliveryDetails.address || doorFloor !== deliveryDetails.doorFloor
  )
}

/** Keeps the address for the next delivery. The order does not depend on it: a failure only shows in the log. */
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
