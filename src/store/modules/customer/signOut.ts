import * as types from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

/** Forgets who was signed in on this device, however that ended; the basket stays, at the prices of a guest. */
export const signOutAction = {
  async [types.SIGN_OUT]({ commit, dispatch }: ActionContext<unknown>): Promise<void> {
    commit(types.REMOVE_USER_IDP_TOKEN)
    commit(types.SET_CORVANE_POINTS, null)
    await dispatch(types.PERSON_DATA_CLEAR)
    await dispatch(types.REMOVE_USER_DATA)
    await dispatch(types.GATHER_EVALUATION_TAG_DATA)
    await dispatch(types.RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS)
  },
}
