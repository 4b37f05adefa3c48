import {
  GATHER_EVALUATION_TAG_DATA,
  PERSON_DATA_CLEAR,
  RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS,
  REMOVE_USER_DATA,
  REMOVE_USER_IDP_TOKEN,
} from '@/store/mutation-types'
import type { AppStore } from '@/store/types'

/** Forgets who was signed in on this device; the basket stays, at the prices of a guest. */
export async function forgetCustomer({ commit, dispatch }: AppStore): Promise<void> {
  commit(REMOVE_USER_IDP_TOKEN)
  await dispatch(PERSON_DATA_CLEAR)
  await dispatch(GATHER_EVALUATION_TAG_DATA)
  await dispatch(REMOVE_USER_DATA)
  await dispatch(RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS)
}
