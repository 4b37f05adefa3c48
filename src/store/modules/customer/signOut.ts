import { tagsOfMember, usedDailyDiscount } from '@/store/modules/cart/discounts'
import { dropExpiredGifts } from '@/store/modules/cart/belongings'
import * as types from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

interface SignOut {
  /** The customer hasn't asked for it: the platform has refused their login. */
  isForced?: boolean
}

/**
 * Removes everything about the signed-in customer from this device. The basket stays, with a guest's prices, but without
 * the customer's gifts, points and employee's card. After a forced sign-out, the same customer's next login brings these back
 * (`cart/belongings.ts`). All changes are made together, so that no component sees an intermediate state.
 */
export const signOutAction = {
  async [types.SIGN_OUT](
    { getters, commit, dispatch }: ActionContext<unknown>,
    { isForced = false }: SignOut = {},
  ): Promise<void> {
    commit(types.REMOVE_BELONGINGS, {
      hasGifts: Boolean(getters.userLoggedIn),
      customer: getters.signedInCustomer,
      isForced,
      memberTags: tagsOfMember(getters),
      dailySpending: usedDailyDiscount(getters.featureToggles, getters.applicationUserData),
    })
    if (isForced) dropExpiredGifts({ getters, commit })
    commit(types.REMOVE_USER_IDP_TOKEN)
    await Promise.all([
      dispatch(types.PERSON_DATA_CLEAR),
      dispatch(types.REMOVE_USER_DATA),
      dispatch(types.GATHER_EVALUATION_TAG_DATA),
    ])
  },
}
