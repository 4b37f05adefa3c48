/*
 * Holds the signed-in customer's record and clears it, with their address, when they leave. Raw
 * data goes through the PERSON_DATA_SET action, which maps it before the mutation of the same name
 * stores it. The actions that talk to the person service are imported lazily from personActions
 * and write back through that mutation.
 */
import { DeliveryChoice } from '@/domains2/libraries/enums'
import type { PersonData, RawPerson } from '@/services/contracts'
import { laterActions } from '@/store/laterActions'
import {
  ADD_TEMPORARY_ADDRESS,
  ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS,
  PERSON_DATA_CLEAR,
  PERSON_DATA_SET,
  PERSON_DATA_UPDATE,
  PERSON_DELETE_ACCOUNT,
  PERSON_EXISTS,
} from '@/store/mutation-types'
import { mapPersonData } from './mapPersonData'
import type { ActionContext } from '@/store/types'

interface PersonState {
  persistedData: { personData?: PersonData }
}

type Context = ActionContext<PersonState>

/** The signed-in customer's record from the person service. */
export const person = {
  state: (): PersonState => ({ persistedData: { personData: undefined } }),
  getters: {
    personData: (state: PersonState): PersonData | undefined => state.persistedData.personData,
  },
  mutations: {
    [PERSON_DATA_SET](state: PersonState, data: PersonData): void {
      state.persistedData.personData = { ...data }
    },
    [PERSON_DATA_CLEAR](state: PersonState): void {
      state.persistedData.personData = undefined
    },
  },
  actions: {
    ...laterActions(
      async () => (await import('./personActions')).personActions,
      [PERSON_EXISTS, PERSON_DATA_UPDATE, PERSON_DELETE_ACCOUNT],
    ),
    async [PERSON_DATA_SET]({ commit, getters }: Context, raw: RawPerson): Promise<void> {
      // The stored record is passed along because raw data without an e-mail takes over the stored
      // one.
      commit(PERSON_DATA_SET, mapPersonData(getters.personData, raw))
    },
    async [PERSON_DATA_CLEAR]({ commit, getters }: Context): Promise<void> {
      commit(PERSON_DATA_CLEAR)
      // Remove the address for the next customer on this device, unless a current delivery needs it.
      const isDelivery = getters.tenantSpecificData.deliveryChoice === DeliveryChoice.DELIVERY
      // A pending order keeps the address even with an empty basket. The record itself is already
      // gone at this point.
      if (getters.hasPendingOrder || (isDelivery && getters.selections.length > 0)) return
      commit(ADD_TEMPORARY_ADDRESS, null)
      commit(ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS, null)
    },
  },
}
