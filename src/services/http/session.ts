import { AxiosHeaders, type AxiosError, type AxiosInstance, type InternalAxiosRequestConfig } from 'axios'
import appconfig from '@/config/appconfig'
import { decodeJwtPayload } from '@/services/idp/tokens'
import { loadAddress } from '@/services/links'
import { isOrderingRoute, routeNames } from '@/router/routeNames'
import { routerInstance } from '@/router/routerInstance'
import { pageAhead, staysAt, whereabouts } from '@/router/whereabouts'
import {
  ORDER_WAITS_FOR_LOGIN,
  RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN,
  SET_GLOBAL_INFO_DIALOG,
  SIGN_OUT,
} from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { patience, within } from '@/services/waits'
import { refreshMark } from './refreshMark'
import type { PlaceOfPress } from './types'

const IDENTITY_HEADER = 'Authorizationidp'
const signInAgainText = 'shopComponents.gt2.payment.signInAgain'
const notDoneText = 'common.signedOut.notDone'

/** The customer's identity token that a request carried, however its header is spelt. */
export const customerTokenOf = (config?: Pick<InternalAxiosRequestConfig, 'headers'>): string | null => {
  const token = config && AxiosHeaders.from(config.headers).get(IDENTITY_HEADER)
  return token ? String(token) : null
}

/** The tokens of the customer who is signed in now. The burger chain's store keeps a second one. */
const currentTokens = ({ getters }: AppStore): string[] =>
  [getters.applicationUserIdpToken, getters.userIdpToken].filter((token): token is string => Boolean(token))

/**
 * Whether the request was sent for a customer who has signed out since. It must not be repeated for the one who is signed in
 * now, and its refusal says nothing about their login.
 */
export function isOfAnotherCustomer(store: AppStore, token: string): boolean {
  const { sub } = decodeJwtPayload(token)
  return currentTokens(store).every((own) => decodeJwtPayload(own).sub !== sub)
}

/** For customers who have signed out in another tab, or have left the kiosk. Those who are ordering stay, as guests. */
export async function startAnew(store: AppStore): Promise<void> {
  const isKiosk = appconfig.channelAlias() === 'kiosk'
  // This page opens when somebody joins, and reads the account first.
  if (pageAhead()?.name === routeNames.InitializeSubscription)
    return askToSignInForPress(store, placeOfPress(store))
  await store.dispatch(SIGN_OUT, { isForced: !isKiosk })
  if (isKiosk || !isOrderingRoute(pageAhead()?.name)) loadAddress('/')
}

async function askToSignIn(store: AppStore): Promise<undefined> {
  const signedOut = store.dispatch(SIGN_OUT, { isForced: true })
  // Opens the page without waiting for the end of the sign-out. If the customer taps a link after that, they are free to leave.
  await routerInstance()?.push('/check-email')
  await signedOut
  return undefined
}

async function askToSignInForOrder(store: AppStore): Promise<void> {
  const page = whereabouts()
  await store.dispatch(SIGN_OUT, { isForced: true })
  await openLoginForOrder(store, page)
}

/** Opens the login page, which leads back to the basket. The customer can then send the order again. */
export async function openLoginForOrder(store: AppStore, page = whereabouts()): Promise<void> {
  // `SignedOutNotice` says what the order lacks now, and asks to sign in again.
  if (store.getters.missingBelongings) store.commit(ORDER_WAITS_FOR_LOGIN)
  else store.commit(SET_GLOBAL_INFO_DIALOG, signInAgainText)
  const login = { path: '/check-email', state: { returnTo: '/checkout' } }
  if (await staysAt(page)) await routerInstance()?.push(login)
}

export function placeOfPress({ getters }: AppStore): PlaceOfPress {
  const { name, path = '', fullPath = '' } = pageAhead() ?? {}
  // On computers, the membership is a panel beside any page, and closes when the login ends. The query may hold a new card.
  if (getters.isSubscribeSubFlow)
    return { page: path, returnTo: `/subscription-plans${fullPath.slice(path.length)}` }
  return { page: path, returnTo: name === routeNames.Home ? undefined : fullPath }
}

/** Says that what the customer has pressed was not done, and opens the login, which leads back to where they can repeat it. */
export async function askToSignInForPress(
  store: AppStore,
  { page, returnTo }: PlaceOfPress,
  email?: string,
): Promise<undefined> {
  // Whoever is a guest by now may have a basket with a code of their own.
  const signedOut = currentTokens(store).length ? store.dispatch(SIGN_OUT, { isForced: true }) : undefined
  store.commit(SET_GLOBAL_INFO_DIALOG, notDoneText)
  const login = { path: '/check-email', state: { email, returnTo } }
  if (await staysAt(page)) await routerInstance()?.push(login)
  await signedOut
  return undefined
}

/** Called when the server refuses the customer's login and it can't be renewed. */
export async function takeRefusal(
  store: AppStore,
  failure: Partial<AxiosError>,
  email = store.getters.personData?.email,
): Promise<undefined> {
  const { isOrder, pressedAt } = failure.config ?? {}
  if (pressedAt) return askToSignInForPress(store, pressedAt, email)
  if (isOrder) await askToSignInForOrder(store)
  // Guests read there that their payment for a membership has arrived, and are asked to sign in.
  else if (pageAhead()?.name === routeNames.SubscriptionFinished)
    return store.dispatch(SIGN_OUT, { isForced: true }).then(() => undefined)
  // Customers who are looking at dishes aren't taken to the login. The next page that needs the account will ask for it.
  if (isOrder || isOrderingRoute(pageAhead()?.name)) throw failure
  return askToSignIn(store)
}

function replay(client: AxiosInstance, config: InternalAxiosRequestConfig, token: string) {
  const refused = customerTokenOf(config)
  const headers = new AxiosHeaders(config.headers).set(IDENTITY_HEADER, token)
  // Some paths contain the token as well.
  const url = refused ? config.url?.replaceAll(refused, token) : config.url
  refreshMark.set()
  // Without `baseURL`, the request passes through all interceptors again, including the choice of the cached route.
  return client.request({ ...config, url, headers, baseURL: undefined, isReplay: true })
}

/** False: the login service didn't answer or failed, so it isn't known whether the login is still valid. */
const isRenewed = (store: AppStore, isPress: boolean): Promise<boolean> =>
  within(
    patience.answer,
    store.dispatch(RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN, { isPress }).then(
      () => true,
      () => false,
    ),
    false,
  )

/**
 * Called when the server refuses a customer's token. Renews the session once and sends the request again, or signs the customer
 * out. If the request only had an older token than the store, it is sent again at once. If the login service can't be reached,
 * the request fails.
 */
export async function renewSession(
  store: AppStore,
  client: AxiosInstance,
  failure: Partial<AxiosError>,
  endsSubscribeFlow: boolean,
): Promise<unknown> {
  const { config } = failure
  const token = customerTokenOf(config)
  const known = currentTokens(store)
  const isOutdated = known.length > 0 && !known.includes(token ?? '')
  const refreshedBefore = refreshMark.isSet()
  const email = store.getters.personData?.email

  if (endsSubscribeFlow) {
    // Without a way back: the same refusal could wait there.
    const { pressedAt } = config ?? {}
    return pressedAt ? askToSignInForPress(store, { page: pressedAt.page }, email) : askToSignIn(store)
  }
  if (!config || config.isReplay || (refreshedBefore && !isOutdated)) return takeRefusal(store, failure)
  if (appconfig.channelAlias() === 'kiosk') return startAnew(store)

  if (!isOutdated && !(await isRenewed(store, Boolean(config.isPress)))) throw failure
  const [renewed] = currentTokens(store)
  // An order must not be repeated without the login: it would become a guest's order.
  if (!renewed) return config.isOrder || config.isPress ? takeRefusal(store, failure, email) : undefined
  return replay(client, config, renewed)
}
