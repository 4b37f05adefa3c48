import appconfig from '@/config/appconfig'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { getIdpSubjectId } from '@/domains2/libraries/Utils'
import { delay } from '@/services/appUtils/asynchronous'
import { personRepository } from '@/services/repositories'
import { ADD_DELIVERY_ADDRESS_AND_FLOOR, PERSON_DATA_SET } from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { decodeJwtPayload, type IdpService } from './tokens'

const lastAttempt = 40
const pauseMs = 1500

/** Uses the address in the customer's profile as the delivery address, unless they have chosen another one. */
export async function addProfileAddressToDelivery({ getters, dispatch }: AppStore): Promise<void> {
  const { address, doorFloor } = getters.personData?.address ?? {}
  if (!getters.applicationUserLoggedIn || !address || !doorFloor) return
  // If there is a delivery price, the customer has already chosen an address.
  const isDelivery = getters.tenantSpecificData.deliveryChoice === DeliveryChoice.DELIVERY
  if (isDelivery && getters.deliveryDetails?.price !== undefined) return
  await dispatch(ADD_DELIVERY_ADDRESS_AND_FLOOR, { address, doorFloor })
}

/** Tries several times, because a new customer's record may not exist yet. Stops if the customer signs out. */
export async function fetchPersonDataWithRetry(
  store: AppStore,
  personId: string,
  idToken: string,
): Promise<void> {
  const { tenantId } = appconfig.tenantConfig
  const { sub } = decodeJwtPayload(idToken)
  const isSignedIn = () => {
    const { applicationUserLoggedIn, applicationUserIdpToken } = store.getters
    return applicationUserLoggedIn && decodeJwtPayload(applicationUserIdpToken).sub === sub
  }
  for (let attempt = 0; attempt <= lastAttempt; attempt++) {
    if (attempt > 0) await delay(pauseMs)
    if (!isSignedIn()) throw new Error('The customer has signed out')
    const answer = await personRepository.getPersonData(tenantId, personId, idToken).catch(() => undefined)
    const person = answer?.data.person
    if (!person?.success) continue
    if (!isSignedIn()) throw new Error('The customer has signed out')
    await store.dispatch(PERSON_DATA_SET, person.data?.data ?? {})
    return addProfileAddressToDelivery(store)
  }
  throw new Error('Failed to get Person data')
}

/** Loads the record of the signed-in customer. */
export async function findPerson(store: AppStore, idpService: IdpService): Promise<void> {
  const token = store.getters.applicationUserIdpToken
  if (!token) return
  const personId = getIdpSubjectId(decodeJwtPayload(token).sub ?? '', idpService?.provider ?? '')
  await fetchPersonDataWithRetry(store, personId, token)
}
