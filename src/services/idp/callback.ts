import type { RouteLocationNormalizedLoaded, Router } from 'vue-router'
import { channelEnum } from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { clientErrorLogger } from '@/services/logger'
import { mask } from '@/services/mask'
import { appUserRepository } from '@/services/repositories'
import { patience, sameAsNow, within } from '@/services/waits'
import { dropFromAddress } from '@/router/dropFromAddress'
import { routerInstance } from '@/router/routerInstance'
import { staysAt } from '@/router/whereabouts'
import {
  CART_INCREASE_STEP_GT3,
  CART_SUBMIT_USER_DATA,
  GATHER_USER_DATA,
  RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS,
  RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN,
  SET_IDP_ACTION,
  SET_USER_REFRESH_TOKEN,
  SIGN_OUT,
} from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { returnBase } from './inAppPage'
import { findPerson } from './person'
import { registerAppUser, tellFailedLogin, type RegistrationCallback } from './registration'
import { codeVerifier, loginNonce, loginState } from './secrets'
import { decodeJwtPayload, exchangeCode, type IdpService } from './tokens'
import { whileLoggingIn } from './underWay'
import { wayBack } from './wayBack'

export interface IdentityProviderReturn {
  route: Pick<RouteLocationNormalizedLoaded, 'path' | 'query'>
  store: AppStore
  idpService: IdpService
  /** Needed to take customers back to the page on which they were asked to sign in. */
  router?: Router
  registerAppUserCallback?: RegistrationCallback
  additionalConfigurationCallback?: () => unknown
  afterSuccessfulLoginCallback?: () => unknown
}

const renewWithinMs = 900_000

const textOf = (value: unknown): string => {
  const [first] = [value].flat()
  return typeof first === 'string' ? first : ''
}

async function ensureFreshIdpToken(store: AppStore, gatherUserData: boolean): Promise<void> {
  const { exp } = decodeJwtPayload(store.getters.applicationUserIdpToken)
  if (!exp) return
  if (exp * 1000 - Date.now() < renewWithinMs)
    await store.dispatch(RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN)
  if (gatherUserData) await store.dispatch(GATHER_USER_DATA)
}

/**
 * Takes a token from the address. It counts only if this browser has opened the login page itself: anyone could have made a
 * link with a token in it.
 */
async function takeIdToken(login: IdentityProviderReturn, idToken: string): Promise<void> {
  const expected = loginNonce.read()
  loginNonce.forget()
  await dropFromAddress('id_token')
  if (!expected || decodeJwtPayload(idToken).nonce !== expected) return
  await registerAppUser(idToken, login.store, login.registerAppUserCallback ?? (() => {}))
  await login.store.dispatch(GATHER_USER_DATA)
}

async function finishLogin(login: IdentityProviderReturn): Promise<void> {
  const { store, idpService, afterSuccessfulLoginCallback } = login
  try {
    const person = findPerson(store, idpService).catch((error) => clientErrorLogger.postErrorToServer(error))
    // Waits a moment for the customer's record, so that their name is shown at once. A slow one arrives later.
    await within(patience.page, person)
    if (!store.getters.applicationUserLoggedIn) return
    await store.dispatch(GATHER_USER_DATA)
    await afterSuccessfulLoginCallback?.()
  } catch (error) {
    void clientErrorLogger.postErrorToServer(error)
  }
}

async function takeCode(login: IdentityProviderReturn, code: string): Promise<void> {
  const { route, store, idpService, registerAppUserCallback = () => {} } = login
  const flow = textOf(route.query.flow)
  const path = route.path === '/' ? '' : route.path
  const redirectUri = `${returnBase()}${path}${flow && `?flow=${flow}`}`
  const isLatestLogin = sameAsNow(codeVerifier.read)
  // The page that follows the order forgets it when it opens, which may be before the answers.
  const { retroactivePointsAssignmentPendingOrderId: orderForPoints } = store.getters
  try {
    const answer = await exchangeCode(idpService, {
      code,
      codeVerifier: codeVerifier.read() ?? '',
      redirectUri,
    })
    if (!isLatestLogin()) return
    codeVerifier.forget()
    loginState.forget()
    await dropFromAddress('code', 'state')
    if (!answer.id_token) return tellFailedLogin(store)
    const { signedInCustomer, applicationUserLoggedIn, idpAction } = store.getters
    // A second login may be another customer's. Then the first one's data are removed.
    const isSameCustomer = signedInCustomer && signedInCustomer === decodeJwtPayload(answer.id_token).sub
    if (applicationUserLoggedIn && !isSameCustomer && idpAction !== 'ChangeEmail')
      await store.dispatch(SIGN_OUT)
    store.commit(SET_USER_REFRESH_TOKEN, answer.refresh_token ?? null)
    const isRegistered = await registerAppUser(
      answer.id_token,
      store,
      registerAppUserCallback,
      orderForPoints,
    )
    if (isRegistered) await finishLogin(login)
  } catch (error) {
    console.error(mask(error))
    tellFailedLogin(store)
  }
}

/** After a changed password, the customer is signed out on all devices, and must sign in again. */
async function signOutEverywhere({ store, route }: IdentityProviderReturn): Promise<void> {
  loginState.forget()
  try {
    await ensureFreshIdpToken(store, true)
    await within(patience.page, appUserRepository.logOutUserAllDevices(store.getters.applicationUserIdpToken))
  } catch (error) {
    console.error(mask(error))
  }
  await store.dispatch(SIGN_OUT, { isForced: true })
  if (!(await staysAt(route.path))) return
  await routerInstance()?.replace('/')
  await routerInstance()?.push({ name: 'Home' })
}

async function handleCode(login: IdentityProviderReturn, code: string): Promise<void> {
  const { route, store } = login
  const { applicationUserIdpToken, idpAction } = store.getters
  const expected = loginState.read()
  const isAsked = Boolean(expected) && textOf(route.query.state) === expected
  if (isAsked && applicationUserIdpToken && idpAction === 'ChangePassword') return signOutEverywhere(login)
  if (isAsked) await takeCode(login, code)
  store.commit(SET_IDP_ACTION, '')
}

/** Leads on from the step for contact data, where the customer signed in instead of filling them in. */
async function passContactStep({ getters, commit, dispatch }: AppStore): Promise<void> {
  if (getters.featureToggles.checkoutOnSinglePage) commit(CART_SUBMIT_USER_DATA)
  else if (localStore.read('channel') === channelEnum.desktopBrowser) commit(CART_INCREASE_STEP_GT3)
  else await dispatch(CART_SUBMIT_USER_DATA)
  await dispatch(RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS)
}

/** Opens the page on which the customer was asked to sign in. */
async function resumeRedirect(login: IdentityProviderReturn): Promise<void> {
  const { route, store, router } = login
  const path = wayBack.read()
  if (!router || !path) return
  if (path === route.path || !(await staysAt(route.path))) return wayBack.forget()
  if (path === '/checkout') await passContactStep(store)
  await router.push(path)
  wayBack.forget()
}

async function takeUpAccount(login: IdentityProviderReturn, idToken: string, code: string): Promise<void> {
  try {
    if (idToken) await whileLoggingIn(() => takeIdToken(login, idToken))
    else if (code) await whileLoggingIn(() => handleCode(login, code))
    else await ensureFreshIdpToken(login.store, false)
  } catch (error) {
    // The page goes on without it, and the next request tells whether the customer is still signed in.
    console.error(mask(error))
  }
}

/** Called by the front pages: finishes a login that has returned to this address, or renews one that will soon run out. */
export async function handleIdentityProviderCallback(login: IdentityProviderReturn): Promise<void> {
  const { route, store, additionalConfigurationCallback } = login
  const idToken = textOf(route.query.id_token)
  const code = textOf(route.query.code)
  const wasSignedIn = store.getters.applicationUserLoggedIn
  const account = takeUpAccount(login, idToken, code)
  // Customers who wait for their food see its number soon: the front page leads to it. An order that isn't sent yet waits for
  // its customer's prices, and a new membership for its customer.
  const leadsToOrder = store.getters.hasPendingOrder && route.path === '/'
  const patienceMs = leadsToOrder ? patience.page : patience.answer
  await within(patienceMs, account)
  await additionalConfigurationCallback?.()
  const isReturn = Boolean(idToken || code || route.query.error)
  if (isReturn || store.getters.applicationUserLoggedIn) await resumeRedirect(login)
  // The customer turned back at the login page, so they are no longer taken to the page that required it. If their login has
  // run out only now, `refreshTokens` stores the way back for the next one.
  else if (!wasSignedIn) wayBack.forget()
}
