import appconfig from '@/config/appconfig'
import type { AppStore } from '@/store/types'

/** Whether the stores hold a newer version of the native app. */
export async function isAppVersionOutdated({ getters }: Pick<AppStore, 'getters'>): Promise<boolean> {
  if (!appconfig.mobile.isMobileApp()) return false
  const { androidAppLatestVersion, iOsAppLatestVersion } = getters.tenantSettings ?? {}
  const { platformId } = appconfig.mobile.mobileApi()
  const latest = platformId === 'android' ? androidAppLatestVersion : iOsAppLatestVersion
  try {
    const [{ version }, { compare }] = await Promise.all([appconfig.getAppInfo(), import('compare-versions')])
    return Boolean(version && latest) && compare(version, latest!, '<')
  } catch {
    // Don't ask for an update if the version is unreadable.
    return false
  }
}
