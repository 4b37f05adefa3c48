import { AxiosHeaders, type AxiosError, type AxiosInstance, type InternalAxiosRequestConfig } from 'axios'
import appconfig from '@/config/appconfig'
import { decodeJwtPayload } from '@/services/idp/tokens'
import { loadAddress } from '@/services/links'
import { isOrderingRoute } from '@/router/routeNames'
import { routerInstance } from '@/router/routerInstance'
import { pageAhead, staysAt, whereabouts } from '@/router/whereabouts'
import {
  RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN,
  SET_GLOBAL_INFO_DIALOG,
  SIGN_OUT,
} from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { patience, within } from '@/services/waits'
import { refreshMark } from './refreshMark'

const IDENTITY_HEADER = 'Authorizationidp'
const signInAgainText = 'shopComponents.gt2.payment.signInAgain'

/** The customer's identity token that a request carried, however its header is spelt. */
export const customerTokenOf = (config?: Pick<InternalAxiosRequestConfig, 'headers'>): string | null => {
  const token = config && AxiosHeaders.from(config.headers).get(IDENTITY_HEADER)
  return token ? String(token) : null
}

/** The burger chain's store keeps a token of its own beside the shared one. */
const currentTokens = ({ getters }: AppStore): string[] =>
  [getters.applicationUserIdpToken, getters.userIdpToken].filter((token): token is string => Boolean(token))

/**
 * The customer who sent the request has signed out since, and perhaps another one in: it must not be repeated in their
 * name, and says nothing about them.
 */
export function isSomebodyElses(store: AppStore, token: string): boolean {
  const { sub } = decodeJwtPayload(token)
  return currentTokens(store).every((own) => decodeJwtPayload(own).sub !== sub)
}

/** The customer has signed out somewhere else, or has left the kiosk. Whoever orders goes on as a guest. */
export async function startAnew(store: AppStore): Promise<void> {
  await store.dispatch(SIGN_OUT)
  if (appconfig.channelAlias() === 'kiosk' || !isOrderingRoute(pageAhead()?.name)) loadAddress('/')
}

async function askToSignIn(store: AppStore): Promise<undefined> {
  const signedOut = store.dispatch(SIGN_OUT)
  // At once: a customer who taps from now on leaves this page by themselves.
  await routerInstance()?.push('/check-email')
  await signedOut
  return undefined
}

/** The login page leads back to the basket, from which the customer sends the order once more. */
async function askToSignInForOrder(store: AppStore): Promise<void> {
  const page = whereabouts()
  store.commit(SET_GLOBAL_INFO_DIALOG, signInAgainText)
  await store.dispatch(SIGN_OUT)
  const login = { path: '/check-email', state: { returnTo: '/checkout' } }
  if (await staysAt(page)) await routerInstance()?.push(login)
}

/** The server no longer takes the customer's login, and nobody can renew it. */
export async function takeRefusal(store: AppStore, failure: Partial<AxiosError>): Promise<undefined> {
  const isOrder = failure.config?.isOrder
  if (isOrder) await askToSignInForOrder(store)
  // Whoever looks at dishes, or is on the way to them, goes on: the next page that needs the account asks again.
  if (isOrder || isOrderingRoute(pageAhead()?.name)) throw failure
  return askToSignIn(store)
}

function replay(client: AxiosInstance, config: InternalAxiosRequestConfig, token: string) {
  const refused = customerTokenOf(config)
  const headers = new AxiosHeaders(config.headers).set(IDENTITY_HEADER, token)
  // Some paths name the token too.
  const url = refused ? config.url?.replaceAll(refused, token) : config.url
  refreshMark.set()
  // Without its own base the request passes all steps anew, the choice of the cached route included.
  return client.request({ ...config, url, headers, baseURL: undefined, isReplay: true })
}

/** False: the login service is silent or in trouble, and says nothing about its customer. */
const isRenewed = (store: AppStore): Promise<boolean> =>
  within(
    patience.answer,
    store.dispatch(RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN).then(
      () => true,
      () => false,
    ),
    false,
  )

/**
 * Answers a refused customer session: refreshed once and the request sent again, or the customer signed out.
 * A request that merely arrived with an older token than the store's is sent again without a refresh.
 * While nobody can renew the session, the refusal stands: what was asked for has not been done.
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

  if (endsSubscribeFlow) return askToSignIn(store)
  if (!config || config.isReplay || (refreshedBefore && !isOutdated)) return takeRefusal(store, failure)
  if (appconfig.channelAlias() === 'kiosk') return startAnew(store)

  if (!isOutdated && !(await isRenewed(store))) throw failure
  const [renewed] = currentTokens(store)
  // Sent without identity, a customer's order would become a guest's.
  if (!renewed) return config.isOrder ? takeRefusal(store, failure) : undefined
  return replay(client, config, renewed)
}
