import { toRaw } from 'vue'
import appconfig from '@/config/appconfig'
import type { FeatureToggles, ServerData } from '@/services/contracts'

/** Sends the server's data about the tenant to the back office that frames the page. Other origins get nothing. */
export function postServerData(serverData: ServerData, featureToggles: FeatureToggles): void {
  const origins = (appconfig.qelAppUrl() ?? '').split(';').map((origin) => origin.trim())
  if (window.parent === window) return
  const payload = { ...toRaw(serverData), featureToggles: toRaw(featureToggles) }
  for (const origin of origins.filter(Boolean)) {
    try {
      window.parent.postMessage({ type: 'SERVER_DATA', payload }, origin)
    } catch (error) {
      console.warn(`The back office at "${origin}" could not be told`, error)
    }
  }
}
