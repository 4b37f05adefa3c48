/*
 * Keeps the staff's tokens, sign-in identities and account details in the admin state, and loads
 * those details from the server. `cacheJwtToken` stores a token first and then dispatches
 * `cacheAdminDetails`, which reads that token back from the state for its request. Details belong
 * to the token they were loaded with: a different token clears them, and an answer for a replaced
 * token is dropped. The sign-in actions themselves come from a module that is imported on demand.
 */
import { v4 as createUuid } from 'uuid'
import { apiClient } from '@/services/http'
import { isRefusal } from '@/services/http/refusal'
import type { AzureIdentity, GoogleIdentity, StaffTokenReply } from '@/services/staff/adminAuth'
import { answered } from '@/services/staff/answered'
import { decodeStaffToken, type StaffTokenPayload } from '@/services/staff/token'
import { laterActions } from '@/store/laterActions'
import * as types from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'
import type { AdminDetails, AdminState } from './state'

type Context = ActionContext<AdminState>

export const authGetters = {
  jwtToken: (state: AdminState): string | null => state.persistedData.jwtToken,
  jwtToken2: (state: AdminState): string | null => state.persistedData.jwtToken2,
  // The payload is worked out from the stored token and isn't stored itself, so it can't disagree
  // with the token. Callers must handle undefined.
  jwtTokenDecoded: (state: AdminState): StaffTokenPayload | undefined =>
    decodeStaffToken(state.persistedData.jwtToken),
  adminDetails: (state: AdminState): AdminDetails | null => state.adminDetails,
  // Gives the same object as `adminDetails`, so both names change together.
  shopDetails: (state: AdminState): AdminDetails | null => state.adminDetails,
  redirectUrl: (state: AdminState): string | null => state.redirectUrl,
  azureADLoginState: (state: AdminState): string => state.persistedData.azureADLoginState,
  googleAuthLoginState: (state: AdminState): string | undefined => state.persistedData.googleAuthLoginState,
  adAuthState: (state: AdminState): AzureIdentity => state.persistedData.adAuthState,
  googleAuthState: (state: AdminState): GoogleIdentity => state.persistedData.googleAuthState,
}

export const authMutations = {
  [types.ADMIN_SET_JWT_TOKEN](state: AdminState, token: string | null): void {
    // Another token may belong to another shop, so forget the details.
    if (token !== state.persistedData.jwtToken) state.adminDetails = null
    // This must follow the comparison above. Once the token is overwritten, the two would be equal
    // and old details would stay.
    state.persistedData.jwtToken = token
  },
  [types.ADMIN_SET_JWT_TOKEN2](state: AdminState, token: string | null): void {
    state.persistedData.jwtToken2 = token
  },
  [types.ADMIN_SET_ADMIN_DETAILS](state: AdminState, details: AdminDetails | null): void {
    state.adminDetails = details
  },
  // Clears both tokens and the details together. The login states, identities and redirect URL are
  // kept.
  [types.ADMIN_REMOVE_JWT_TOKEN](state: AdminState): void {
    state.persistedData.jwtToken = null
    state.persistedData.jwtToken2 = null
    state.adminDetails = null
  },
  // Each commit replaces the value with a new random UUID, so a value that was read earlier no
  // longer matches.
  [types.ADMIN_REFRESH_AD_LOGIN_STATE](state: AdminState): void {
    state.persistedData.azureADLoginState = createUuid()
  },
  [types.ADMIN_REFRESH_GOOGLE_AUTH_LOGIN_STATE](state: AdminState): void {
    state.persistedData.googleAuthLoginState = createUuid()
  },
  [types.ADMIN_AD_AUTH_STATE](state: AdminState, identity: AzureIdentity): void {
    state.persistedData.adAuthState = identity
  },
  [types.ADMIN_GOOGLE_AUTH_STATE](state: AdminState, identity: GoogleIdentity): void {
    state.persistedData.googleAuthState = identity
  },
  [types.ADMIN_SET_REDIRECT_URL](state: AdminState, url: string | null): void {
    state.redirectUrl = url
  },
}

export const authActions = {
  ...laterActions(
    async () => (await import('./signInActions')).signInActions,
    ['adminLogin', 'adminADLogin', 'adminGoogleLogin', 'jwt1ToJwt2'],
  ),
  // Resolves after `cacheAdminDetails` has finished. Storing the same token again keeps the
  // existing details, so no request follows in that case.
  async cacheJwtToken({ commit, dispatch }: Context, { accessToken }: StaffTokenReply): Promise<void> {
    commit(types.ADMIN_SET_JWT_TOKEN, accessToken)
    return dispatch('cacheAdminDetails')
  },
  // Details that are already present end the call without a request, unless `force` is true.
  // Failures are not passed on, so callers must look at the state to learn the outcome.
  async cacheAdminDetails(
    { state, commit }: Context,
    { force = false }: { force?: boolean } = {},
  ): Promise<void> {
    if (state.adminDetails && !force) return
    // Captured before the request, because the state may hold another token when the answer
    // arrives.
    const token = state.persistedData.jwtToken
    // Ignore the answer if the token has been replaced meanwhile.
    const isCurrent = () => state.persistedData.jwtToken === token
    try {
      const answer = await answered(
        apiClient.get<AdminDetails>('/shop-admin/logged', { headers: { Authorization: token } }),
      )
      if (isCurrent()) commit(types.ADMIN_SET_ADMIN_DETAILS, answer.data)
    } catch (failure) {
      // Only a clear refusal signs staff out, not a lost connection.
      if (!isCurrent() || !isRefusal(failure)) return
      // Going through the mutation also clears the details, because null differs from the refused
      // token.
      commit(types.ADMIN_SET_JWT_TOKEN, null)
      // A customer may use this device next, so discard the unfinished change of an order.
      commit(types.DISABLE_ORDER_EDIT_MODE)
      commit(types.DISABLE_USER_EDIT_MODE)
    }
  },
  async setADAuthState({ commit }: Context, identity: AzureIdentity): Promise<void> {
    commit(types.ADMIN_AD_AUTH_STATE, identity)
  },
  async setGoogleAuthState({ commit }: Context, identity: GoogleIdentity): Promise<void> {
    commit(types.ADMIN_GOOGLE_AUTH_STATE, identity)
  },
}
