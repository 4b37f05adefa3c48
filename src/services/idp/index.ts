/*
 * Takes the customer to the identity provider, asks whether the burger chain's provider knows an
 * e-mail address, and requests the removal of an account. It also re-exports the callback, logout,
 * person and token functions, so callers can import them from one place. The way out has a fixed
 * order: building the address stores the values for the return, the storage is then read back, and
 * only after that does the page open, in the native app or in the browser.
 */
import appconfig from '@/config/appconfig'
import { outsideServices } from '@/config/env'
import { apiClient, type Reply } from '@/services/http'
import { loadAddress } from '@/services/links'
import { originOf } from '@/services/origins'
import { SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import { flushPersistedState } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { openProviderPage } from './inAppPage'
import { buildIdentityProviderLoginUrl, gigyaClient, type LoginForm } from './loginPage'
import { loginNonce, loginState } from './secrets'
import type { IdpService } from './tokens'

export { handleIdentityProviderCallback, type IdentityProviderReturn } from './callback'
export { handleLogoutClick } from './logout'
export type { LoginForm } from './loginPage'
export { addProfileAddressToDelivery, findPerson } from './person'
export { decodeJwtPayload, refreshIdpToken } from './tokens'

const cookiesNeededText = 'common.loginNeedsCookies'

/** Opens the provider's page to sign in, to sign up, or to change the e-mail address or the password. */
export async function redirectToIdentityProviderLogin(
  event: Event | null | undefined,
  idpService: IdpService,
  isNativeApp: boolean,
  redirectBase: string,
  form: LoginForm,
  isLogin: boolean,
  redirectTarget: string | undefined,
  store: AppStore,
  isChangeEmail = false,
  isUpdatePassword = false,
): Promise<void> {
  // Comes before the check of the service, so that a form or link doesn't navigate by itself even
  // when there is no provider.
  event?.preventDefault()
  if (!idpService) return
  const language = store.getters.lastLocale
  const purpose = { isLogin, isChangeEmail, isUpdatePassword }
  const page = { idpService, redirectBase, redirectTarget, form, language, ...purpose }
  // Has to run before the storage check below, since building the address is what writes the state
  // or nonce.
  const address = await buildIdentityProviderLoginUrl(page)
  if (!address) return
  // Where cookies are blocked, nothing of this outlasts the page: neither what the login's return is checked against, nor the
  // basket.
  if (!loginState.read() && !loginNonce.read()) return store.commit(SET_GLOBAL_INFO_DIALOG, cookiesNeededText)
  // The provider's page opens over the shop, which stays loaded, so the state needn't be written
  // out first.
  if (isNativeApp) return openProviderPage(address, redirectBase)
  // Must precede `loadAddress`, as the browser then leaves this page and whatever is held only in
  // memory is lost.
  flushPersistedState()
  loadAddress(address)
}

/** Whether the burger chain's provider knows the customer. True if that can't be found out. */
export async function isGigyaUser(
  idpService: IdpService,
  email: string | null | undefined,
): Promise<boolean> {
  // For another brand or provider, or without an e-mail address, the answer is no and nothing is
  // requested.
  if (!appconfig.isBM6() || idpService?.provider !== 'Gigya' || !email) return false
  const isLocal = appconfig.envPrefix() === 'a'
  const origin = isLocal ? outsideServices.identityTestOrigin : originOf(idpService.authUrl ?? '')
  try {
    const answer = await fetch(`${origin}/isNotGigyaUser?${new URLSearchParams({ ...gigyaClient, email })}`)
    // The service answers the opposite question, so `isNotGigyaUser: false` gives true. A reply
    // without the field gives true as well.
    return !(await answer.json()).isNotGigyaUser
  } catch {
    // Reached when the request fails or the reply isn't JSON.
    return true
  }
}

/**
 * Each level may be absent, so readers have to go down step by step with `?.`.
 */
interface AccountDeletionReply {
  auth0Management?: {
    data?: { data?: { appUsersModelDeletionRes?: number; personServiceDeletionRes?: number } }
  }
}

/**
 * Without `confirmed` the `confirmation` parameter is left out altogether, not sent as 0.
 */
export const deleteUserFromIdp = (
  tenantId: number,
  idToken: string | null,
  confirmed?: boolean,
): Promise<Reply<AccountDeletionReply>> =>
  apiClient.delete('/auth0-management/remove', {
    params: { tenantId, ...(confirmed && { confirmation: 1 }) },
    headers: { Authorizationidp: idToken },
    isPress: true,
  })
