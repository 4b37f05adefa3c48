import { withoutMembershipTags } from '@/domains2/orders/pricing/orderTags'
import * as types from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

/**
 * Forgets who was signed in on this device, however that ended; the basket stays, at the prices of a guest. All of it
 * happens at once, so that nobody sees half of it.
 */
export const signOutAction = {
  async [types.SIGN_OUT]({ getters, commit, dispatch }: ActionContext<unknown>): Promise<void> {
    commit(types.REMOVE_USER_IDP_TOKEN)
    commit(types.SET_CORVANE_POINTS, null)
    // An employee's card is charged to its owner.
    commit(types.SET_DISCOUNT_CODE, { promoCode: '' })
    commit(types.SET_CART_ORDER_TAGS, withoutMembershipTags(getters.cartOrderTags))
    await Promise.all([
      dispatch(types.PERSON_DATA_CLEAR),
      dispatch(types.REMOVE_USER_DATA),
      dispatch(types.GATHER_EVALUATION_TAG_DATA),
    ])
  },
}
