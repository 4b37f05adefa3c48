import { withoutMembershipTags } from '@/domains2/orders/pricing/orderTags'
import * as types from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

/**
 * Removes everything about the signed-in customer from this device. The basket stays, with a guest's prices, but without
 * the customer's gifts, which return from the server at the next login. All changes are made together, so that no
 * component sees an intermediate state.
 */
export const signOutAction = {
  async [types.SIGN_OUT]({ getters, commit, dispatch }: ActionContext<unknown>): Promise<void> {
    if (getters.userLoggedIn && !getters.orderEditMode) {
      const productSelections = getters.selections.filter(({ expiration }) => expiration)
      commit(types.REMOVE_FROM_CART_BULK, { productSelections })
    }
    commit(types.REMOVE_USER_IDP_TOKEN)
    commit(types.SET_CORVANE_POINTS, null)
    // The employee's card must not be used for the next customer's order.
    commit(types.SET_DISCOUNT_CODE, { promoCode: '' })
    commit(types.SET_CART_ORDER_TAGS, withoutMembershipTags(getters.cartOrderTags))
    await Promise.all([
      dispatch(types.PERSON_DATA_CLEAR),
      dispatch(types.REMOVE_USER_DATA),
      dispatch(types.GATHER_EVALUATION_TAG_DATA),
    ])
  },
}
