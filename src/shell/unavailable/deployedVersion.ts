/*
 * Asks the server at intervals for the version and the refresh token of the current shop, and
 * reloads when that token differs from the stored one. A check goes through VersionService, which
 * turns to a static file if the server reports failure, and then stores the new token and shop
 * before the page reloads. The version itself never causes a reload; a missing or failed one is
 * only logged.
 */
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { apiClient, type Reply } from '@/services/http'
import { logEvent } from '@/services/logger'
import { patience } from '@/services/waits'
import {
  FETCH_AND_CACHE_SHOPS,
  SET_GLOBAL_SELECTED_SHOP_REFRESH_TOKEN,
  UNSET_GLOBAL_SELECTED_SHOP,
} from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { reloadWhenReachable } from '@/boot/reload'

interface VersionReply {
  version?: { success?: boolean; data?: unknown }
  /** Changes when the shop's devices are to start again. */
  selectedShopRefreshToken?: string
}

async function readVersionFile(): Promise<unknown> {
  const base = appconfig.mobile.isMobileApp() ? appconfig.getBaseUrl() : window.location.origin
  const answer = await fetch(`${base}/static/version.json`, { signal: AbortSignal.timeout(patience.answer) })
  if (!answer.ok) throw new Error(`The version file answered ${answer.status}`)
  return answer.json()
}

export const VersionService = Object.freeze({
  async getVersion(tenantId: number, shopId: string | null = null): Promise<Reply<VersionReply>> {
    const answer = await apiClient.get<VersionReply>('/version', {
      headers: { 'Cache-Control': 'no-cache' },
      params: { tenantID: tenantId, ...(shopId && { shopId }) },
    })
    // Only an explicit false leads to the file. A reply without a version is returned as it is.
    if (answer?.data.version?.success !== false) return answer
    try {
      const version = { success: true, data: await readVersionFile() }
      // The other fields are kept, as the caller still needs the refresh token.
      return { ...answer, data: { ...answer.data, version } }
    } catch {
      // The reply still says that the version failed, so poll logs it.
      return answer
    }
  },
})

const logVersionEvent = (message: string, data: unknown): void => {
  const event = { eventName: 'deployVersionIntervalTimer', eventCategory: '', eventDomain: '' }
  logEvent({ message: `|VERSION INTERVAL| *Frontend*: ${message}`, ...event, data }).catch(() => undefined)
}

/**
 * The stored id lets a check name its shop even while the store has none selected.
 */
const shopIdOf = ({ getters }: AppStore): string | null =>
  getters.globalSelectedShop?.id ?? localStore.read('globalSelectedShopId') ?? null

/** Updates the stored shop, so that the reloaded page starts with its new data. */
async function checkForKioskRefresh(store: AppStore, token: string): Promise<void> {
  const { getters, commit, dispatch } = store
  const shopId = shopIdOf(store) ?? ''
  // With no token stored yet, the tenant's settings give the one to compare with: 'old' there and
  // 'new' from the server lead on to the fetch.
  if (!getters.globalSelectedShopRefreshToken) {
    const first = getters.tenantSettings?.shopRefreshTokens?.[shopId] ?? null
    commit(SET_GLOBAL_SELECTED_SHOP_REFRESH_TOKEN, first)
  }
  if (token === getters.globalSelectedShopRefreshToken) return
  const query = { forceRefresh: true, onlyActive: false, showSecretRestaurants: true }
  const shop = (await dispatch(FETCH_AND_CACHE_SHOPS, query)).find(({ id }) => id === shopId)
  if (!shop) return
  // Stored only once the shops have been fetched. If the fetch fails, the old token stays and the
  // next check tries again.
  commit(SET_GLOBAL_SELECTED_SHOP_REFRESH_TOKEN, token)
  commit(UNSET_GLOBAL_SELECTED_SHOP)
  await dispatch('setGlobalSelectedShop', shop)
}

async function poll(store: AppStore): Promise<void> {
  const { getters } = store
  const answer = await VersionService.getVersion(appconfig.tenantConfig.tenantId, shopIdOf(store))
  const { version, selectedShopRefreshToken: token } = answer?.data ?? {}
  const isWatched = getters.featureToggles.refreshKioskUsingSse !== true && Boolean(token)
  // Worked out before checkForKioskRefresh stores the new token, since the two would be equal
  // afterwards and the reload would be skipped.
  const hasChanged = isWatched && token !== getters.globalSelectedShopRefreshToken
  if (hasChanged) await checkForKioskRefresh(store, token!)
  if (!version?.success) logVersionEvent('Trying to get version failed', version)
  if (hasChanged) await reloadWhenReachable()
}

/** Checks at intervals whether the shop has changed, and reloads the page if so. Returns a function that stops it. */
export function pollDeployedVersion(store: AppStore): () => void {
  const interval = store.getters.tenantSettings?.deployVersionIntervalTimer ?? null
  if (interval === null) {
    const lines = ['Interval is not set up for this tenant']
    if (!appconfig.env.enableReloadInterval) lines.push('Version checking is disabled for this environment')
    logVersionEvent('Checking version interval', { message: lines.join('\n') })
    // Callers can stop the polling without asking whether it ever began.
    return () => {}
  }
  let isPageReady = true
  const next = async () => {
    // Skips a tick while a check is running. With an interval of 1000 ms and a check that takes
    // 2500 ms, the ticks at 1000 and 2000 do nothing and the one at 3000 starts the next check.
    if (!isPageReady) return
    isPageReady = false
    try {
      await poll(store)
    } finally {
      // Also runs after a failure; otherwise one failed check would block all later ones.
      isPageReady = true
    }
  }
  // Start the timer before the first check, so that checks go on if that one fails.
  const timer = setInterval(next, interval)
  void next()
  // Ends further checks, but one that is already running goes on to its end.
  return () => clearInterval(timer)
}
