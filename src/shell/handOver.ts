/*
 * Takes sign-ins from two other applications and passes them on to the store in two stages. A
 * message is first matched by its origin, kept as JSON under the key of its application, and
 * followed by a call of boot. Later applyHandOverData takes the kept data out, so each hand-over
 * is applied once, staff before customer. There is one key for each application, so a newer
 * message replaces an older one that hasn't been applied.
 */
import appconfig from '@/config/appconfig'
import { localStore, sessionStore } from '@/config/browserStorage'
import { router } from '@/router'
import { adminPublicRoutes } from '@/router/routeNames'
import type { RawPerson } from '@/services/contracts'
import { isDomainMatch } from '@/services/origins'
import {
  ADMIN_REMOVE_JWT_TOKEN,
  PERSON_DATA_SET,
  SET_USER_IDP_TOKEN,
  SIGN_OUT,
  UNSET_GLOBAL_SELECTED_SHOP,
} from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { takeMessages } from './pageMessages'

// The back office and the loyalty application sign staff and customers in by window messages. These are kept in the
// session storage until the store has been created.

interface QelHandOver {
  jwtToken?: string
  tenantId?: number
  logout?: boolean
}

interface LoyaltyHandOver {
  tenantId?: number
  userData?: RawPerson
  idpToken?: string
}

const qelKey = 'qelData'
const loyaltyKey = 'loyaltyData'

// Used if the browser refuses the session storage, as some do in frames.
const kept = new Map<string, string>()

function keep(key: string, data: unknown): void {
  const text = JSON.stringify(data)
  if (!sessionStore.write(key, text)) kept.set(key, text)
}

/**
 * Reads a hand-over and deletes it. It is deleted before parsing, so unreadable text gives
 * undefined once and doesn't come back at the next call.
 */
function take<T>(key: string): T | undefined {
  const text = kept.get(key) ?? sessionStore.read(key)
  forget(key)
  try {
    return (text && JSON.parse(text)) || undefined
  } catch {
    return undefined
  }
}

function forget(key: string): void {
  kept.delete(key)
  sessionStore.remove(key)
}

export const forgetHandOvers = (): void => [qelKey, loyaltyKey].forEach(forget)

function hide(selector: string): void {
  const style = document.createElement('style')
  style.textContent = `${selector} { display: none !important }`
  document.head.append(style)
}

function applyQelMessage(data: QelHandOver | null, boot: () => void): void {
  // Ignore all other messages, which would overwrite a stored sign-in.
  if (!data?.jwtToken && !data?.logout) return
  keep(qelKey, data)
  hide('.top-menu-admin')
  boot()
}

/**
 * Unlike a back office message, this one needs no token: without one it still signs the earlier
 * customer out.
 */
function applyLoyaltyMessage(data: LoyaltyHandOver | null, boot: () => void): void {
  if (!data) return
  keep(loyaltyKey, data)
  hide('.logo-link, .profile-icon, .developer-mode, .login, #cookie-information-template-wrapper')
  boot()
}

export function listenForHandOvers(boot: () => void): void {
  takeMessages(({ origin, data }) => {
    if (isDomainMatch(appconfig.qelAppUrl(), origin)) applyQelMessage(data, boot)
    else if (isDomainMatch(appconfig.loyaltyAppUrl(), origin)) applyLoyaltyMessage(data, boot)
  })
}

/**
 * A missing tenant gives NaN and fails the comparison, like zero, so the stored tenant stays as it
 * was.
 */
function rememberTenant(tenantId: unknown): void {
  if (Number(tenantId) > 0) localStore.write('tenant', String(tenantId))
}

async function takeOverStaff(store: AppStore, { jwtToken, tenantId }: QelHandOver): Promise<void> {
  if (!jwtToken) return
  rememberTenant(tenantId)
  await store.dispatch('cacheJwtToken', { accessToken: jwtToken })
  // If the token arrives late, the staff page that needed it has already been replaced by the login.
  const isAtLogin = adminPublicRoutes.includes(String(router.currentRoute.value.name))
  // The getter is asked again after the dispatch, so nobody leaves the login unless the store now
  // holds a token.
  if (isAtLogin && store.getters.jwtToken) await router.replace(store.getters.redirectUrl ?? '/admin')
}

/**
 * Clears the selected shop and the earlier customer before it looks at the new data. A message
 * with only a tenant therefore ends with nobody signed in.
 */
async function takeOverCustomer(store: AppStore, loyalty: LoyaltyHandOver): Promise<void> {
  const { tenantId, userData, idpToken } = loyalty
  rememberTenant(tenantId)
  store.commit(UNSET_GLOBAL_SELECTED_SHOP)
  await store.dispatch(SIGN_OUT)
  if (!userData || !idpToken) return
  await store.dispatch(PERSON_DATA_SET, userData)
  store.commit(SET_USER_IDP_TOKEN, idpToken)
}

/**
 * Call this once the store exists. A logout ends it early, and a loyalty hand-over that is waiting
 * stays stored until the next call.
 */
export async function applyHandOverData(store: AppStore): Promise<void> {
  const qel = take<QelHandOver>(qelKey)
  if (qel?.logout) {
    localStore.remove('admin-user')
    store.commit(ADMIN_REMOVE_JWT_TOKEN)
    return
  }
  if (qel) await takeOverStaff(store, qel)
  const loyalty = take<LoyaltyHandOver>(loyaltyKey)
  if (loyalty) await takeOverCustomer(store, loyalty)
}
