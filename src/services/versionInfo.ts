import appconfig from '@/config/appconfig'
import { loadHttpClient } from '@/services/http'

/** The content of the version file, which each deployment writes. */
interface VersionInfo {
  GIT_COMMIT_SHOP?: string
  CommitId?: string
}

const places = ['version.json', 'static/version.json']

/** Says which build is running. Failures are ignored. */
export const versionInfoRepository = Object.freeze({
  async getRepositoryInfo(): Promise<VersionInfo> {
    const { isMobileApp } = appconfig.mobile
    const { createClient } = await loadHttpClient()
    const client = createClient(isMobileApp() ? appconfig.getBaseUrl() : '/', {
      'Content-Type': 'application/json',
      'X-Browser-Name': appconfig.browserInfo.name,
      'X-Browser-Version': appconfig.browserInfo.version,
      'X-Client-TraceId': appconfig.clientTraceId(),
    })
    for (const place of places) {
      try {
        const { data } = await client.get<VersionInfo>(place)
        if (typeof data === 'object') return data ?? {}
      } catch {
        // Try the next address.
      }
    }
    return {}
  },
})
