/*
 * Signs staff in by shop password, Azure AD or Google, and each way follows the same path: get a
 * first token, try to exchange it for a second one, then hand over to another action. If the first
 * request fails, nothing is committed.
 */
import {
  adminAuthService,
  type AzureIdentity,
  type GoogleIdentity,
  type ShopChoice,
  type StaffTokenReply,
} from '@/services/staff/adminAuth'
import { ADMIN_SET_JWT_TOKEN, ADMIN_SET_JWT_TOKEN2 } from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

type Context = ActionContext<unknown>

/** The staff's logins. */
export const signInActions = {
  async adminLogin(
    { commit, dispatch }: Context,
    { shopId, tenantId, password }: { shopId: string | number; tenantId: number; password: string },
  ): Promise<void> {
    // Tenant 100 and shop 7 sign in as "100_7".
    const answer = await adminAuthService.authenticateLocal({ shopNumber: `${tenantId}_${shopId}`, password })
    const { accessToken } = answer.data
    // Committed here because the last step, cacheAdminDetails, is given no token. The other two
    // logins pass theirs to cacheJwtToken.
    commit(ADMIN_SET_JWT_TOKEN, accessToken)
    await dispatch('jwt1ToJwt2', { accessToken })
    return dispatch('cacheAdminDetails')
  },
  async adminADLogin({ dispatch }: Context, login: ShopChoice & AzureIdentity): Promise<void> {
    const { accessToken } = (await adminAuthService.authenticateAzureAdSelectedShop(login)).data
    await dispatch('jwt1ToJwt2', { accessToken })
    return dispatch('cacheJwtToken', { accessToken })
  },
  async adminGoogleLogin({ dispatch }: Context, login: ShopChoice & GoogleIdentity): Promise<void> {
    const { accessToken } = (await adminAuthService.authenticateGoogleSelectedShop(login)).data
    await dispatch('jwt1ToJwt2', { accessToken })
    return dispatch('cacheJwtToken', { accessToken })
  },
  // A failed exchange doesn't reject, so the logins that await it go on, and an earlier second
  // token stays in place.
  async jwt1ToJwt2({ commit }: Context, token: StaffTokenReply): Promise<void> {
    try {
      const answer = await adminAuthService.jwt1ToJwt2(token)
      commit(ADMIN_SET_JWT_TOKEN2, answer.data.accessToken)
    } catch {
      // The login also works without a new second token.
    }
  },
}
