/*
 * Ends the customer's session by a route that depends on the identity provider. handleLogoutClick
 * picks the route and returns at once. Auth0 customers are signed out of the store and then sent
 * to the provider's logout page, Tavrin customers are signed out by a request to the server as
 * well as in the store, and the rest only in the store. The routes share nothing but the store, in
 * which SIGN_OUT must finish before the customer is moved to another page.
 */
import type { Router } from 'vue-router'
import appconfig from '@/config/appconfig'
import { staysAt, whereabouts } from '@/router/whereabouts'
import type { IdpServiceSettings } from '@/services/contracts'
import { loadAddress } from '@/services/links'
import { logEvent } from '@/services/logger'
import { mask } from '@/services/mask'
import { originOf } from '@/services/origins'
import { appUserRepository } from '@/services/repositories'
import { patience, within } from '@/services/waits'
import { SIGN_OUT } from '@/store/mutation-types'
import { flushPersistedState } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { openProviderPage, returnBase } from './inAppPage'
import type { IdpService } from './tokens'

function logLogout(message: string, data: object): void {
  const event = { eventName: 'LogOut', eventCategory: 'LogOut', eventDomain: 'UserAuth' }
  logEvent({ message, ...event, data }).catch(() => undefined)
}

async function logOutFromAuth0(
  store: AppStore,
  { managementApi, clientId }: IdpServiceSettings,
): Promise<void> {
  const base = returnBase()
  const provider = originOf(managementApi?.domain ?? '')
  const address = `${provider}/v2/logout?client_id=${clientId}&returnTo=${encodeURIComponent(base)}`
  logLogout('Corvane-logging out from idp', { idpLink: address })
  await store.dispatch(SIGN_OUT)
  if (appconfig.mobile.isMobileApp()) return openProviderPage(address, base)
  // Loading the address leaves the app, so the persisted state is written first; otherwise the
  // next start could still find the customer signed in.
  flushPersistedState()
  loadAddress(address)
}

async function logOutHere(store: AppStore, router: Router, page = whereabouts()): Promise<void> {
  await store.dispatch(SIGN_OUT)
  if (await staysAt(page)) await router.push({ name: 'Home' })
}

async function logOutFromTavrinIdp(store: AppStore, router: Router, tenantId?: number): Promise<void> {
  // Noted before the wait, so that a customer who opens another page meanwhile isn't pulled to
  // Home.
  const page = whereabouts()
  logLogout('Corvane-logging out from Tavrin Idp', {})
  // The token is read before SIGN_OUT, while the store still describes the signed-in customer.
  const call = appUserRepository.logOutUser(store.getters.applicationUserIdpToken, tenantId)
  // Always sign out on this device after a short wait, even if the server doesn't answer.
  await within(
    patience.page,
    call.catch((error) => console.warn('The server could not sign the customer out', mask(error))),
  )
  await logOutHere(store, router, page)
}

/** Signs the customer out without waiting for the end. */
export function handleLogoutClick(
  event: Event | null | undefined,
  idpService: IdpService,
  router: Router,
  store: AppStore,
  tenantId?: number,
): void {
  event?.preventDefault()
  if (idpService?.provider === 'Auth0') void logOutFromAuth0(store, idpService)
  else if (idpService?.provider === 'TavrinIdp') void logOutFromTavrinIdp(store, router, tenantId)
  // The others have no page for it; the customer must be gone from this device all the same.
  else void logOutHere(store, router)
}
