/*
 * Compares the app's own version with the tenant's minimum for its platform, for the common route
 * guard. The version, the server data and the comparing library load in parallel, so one failure
 * ends the check.
 */
import appconfig from '@/config/appconfig'
import { mask } from '@/services/mask'
import { serverDataService } from '@/services/repositories/serverDataService'
import type { AppStore } from '@/store/types'

/** Whether the native app is older than the tenant allows. Returns false if that can't be found out. */
export async function isAppVersionObsolete(store: Pick<AppStore, 'getters'>): Promise<boolean> {
  if (!appconfig.mobile.isMobileApp()) return false
  try {
    const useCachedRoute = Boolean(store.getters.featureToggles.useApiCdnCaching)
    const [{ version }, serverData, { compare }] = await Promise.all([
      appconfig.getAppInfo(),
      serverDataService.getServerData(useCachedRoute),
      import('compare-versions'),
    ])
    const { platformId } = appconfig.mobile.mobileApi()
    const minimum = serverData?.tenantSettings?.minimumMobileVersion?.[platformId]
    // Only a higher minimum counts: with 2.10.0, version 2.9.3 is obsolete and 2.10.0 isn't.
    return minimum ? compare(minimum, version, '>') : false
  } catch (error) {
    console.warn('The minimum version of the app could not be checked', mask(error))
    return false
  }
}
