import { AxiosHeaders, type AxiosError, type AxiosInstance, type InternalAxiosRequestConfig } from 'axios'
import appconfig from '@/config/appconfig'
import { decodeJwtPayload } from '@/services/idp/tokens'
import { loadAddress } from '@/services/links'
import { routerInstance } from '@/router/routerInstance'
import { RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN, SIGN_OUT } from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { patience, within } from '@/services/waits'
import { refreshMark } from './refreshMark'

const IDENTITY_HEADER = 'Authorizationidp'

/** The customer's identity token that a request carried, however its header is spelt. */
export const customerTokenOf = (config?: Pick<InternalAxiosRequestConfig, 'headers'>): string | null => {
  const token = config && AxiosHeaders.from(config.headers).get(IDENTITY_HEADER)
  return token ? String(token) : null
}

/** The burger chain's store keeps a token of its own beside the shared one. */
const currentTokens = ({ getters }: AppStore): string[] =>
  [getters.applicationUserIdpToken, getters.userIdpToken].filter((token): token is string => Boolean(token))

/** Somebody else has signed in since the request was sent: it must not be repeated in their name. */
export function isSomebodyElses(store: AppStore, token: string): boolean {
  const { sub } = decodeJwtPayload(token)
  const known = currentTokens(store)
  return known.length > 0 && known.every((own) => decodeJwtPayload(own).sub !== sub)
}

/** The customer has signed out somewhere else, or has left the kiosk. */
export async function startAnew(store: AppStore): Promise<void> {
  await store.dispatch(SIGN_OUT)
  loadAddress('/')
}

async function askToSignIn(store: AppStore): Promise<void> {
  await store.dispatch(SIGN_OUT)
  await routerInstance()?.push('/check-email')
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

  if (endsSubscribeFlow || !config || config.isReplay || (refreshedBefore && !isOutdated))
    return askToSignIn(store)
  if (appconfig.channelAlias() === 'kiosk') return startAnew(store)

  if (!isOutdated && !(await isRenewed(store))) throw failure
  const [renewed] = currentTokens(store)
  // Sent without identity, a customer's order would become a guest's; the login page is opening instead.
  if (!renewed) return undefined
  return replay(client, config, renewed)
}
