import { outsideServices } from '@/config/env'

const scriptId = 'hotjarScript'
const settingsVersion = 6

interface Recorder {
  (...command: unknown[]): void
  q?: unknown[][]
}
type RecordedWindow = Window & { hj?: Recorder; _hjSettings?: { hjid: string; hjsv: number } }

/** Starts the session recorder if the brand has one, and tells it the shop. */
export function loadHotjar(shop?: string): void {
  const page: RecordedWindow = window
  const siteId = page.GET_HOTJAR_ID
  if (siteId && outsideServices.sessionRecordingScript && !document.getElementById(scriptId)) {
    // Queues commands until the recorder has loaded.
    page.hj ??= (...command) => void (page.hj!.q ??= []).push(command)
    page._hjSettings = { hjid: siteId, hjsv: settingsVersion }
    const script = document.createElement('script')
    script.id = scriptId
    script.async = true
    script.src = outsideServices.sessionRecordingScript.replace('{site}', encodeURIComponent(siteId))
    document.head.append(script)
  }
  if (shop) page.hj?.('identify', null, { shop })
}

export const unloadHotjar = (): void => document.getElementById(scriptId)?.remove()

/** Records visits to shops that have asked for it, if the visitor has agreed to statistics. */
export function followShopRecording(shop: {
  shopName: string
  shopOptions?: { hotjarTracking?: boolean }
}): void {
  if (!shop.shopOptions?.hotjarTracking) unloadHotjar()
  else if (window.CookieInformation?.getConsentGivenFor('cookie_cat_statistic')) loadHotjar(shop.shopName)
}
