/*
 * Checks which scripts reach the document for a tenant and channel, and what is queued for them
 * before they run. The real tenant map is used with made-up tracking ids, so the table of cases
 * also guards the rules in tenantMapData. Scripts count as loaded when they have a source, and as
 * waiting when their address stands in the consent attribute.
 */
import { beforeEach, expect, it, vi } from 'vitest'

// The modules under test are imported with await further down, so that these values are in place
// before the configuration is first evaluated.
vi.hoisted(() => {
  vi.stubEnv('VITE_GTM', 'GTM-PROD')
  vi.stubEnv('VITE_GTM_TEST', 'GTM-TEST')
  vi.stubEnv('VITE_GTM_ZEFFAN', 'GTM-FIRE')
  vi.stubEnv('VITE_GTM_TOLVIK', 'GTM-CATER')
  vi.stubEnv('VITE_CONSENT_SCRIPT', 'https://consent.example/uc.js')
  vi.stubEnv('VITE_BROWSER_MONITORING_SCRIPT', 'https://monitoring.example/agent.js')
  vi.stubEnv('VITE_PIXEL_TOLVIK', '222')
  vi.stubEnv('VITE_PIXEL_ZEFFAN', '666')
  vi.stubEnv('VITE_PIXEL_CORVANE', '100100')
  vi.stubEnv('VITE_SOCIAL_APP_ZEFFAN', '6006')
  vi.stubEnv('VITE_SOCIAL_APP_CORVANE', '1001')
  vi.stubEnv('VITE_ANALYTICS_CORVANE', 'UA-1-1')
})

const { startNativeTracking, startTracking, invokeConversionScript, prepareConversion } =
  await import('./tracking')
const { tenantMapData } = await import('./tenantMapData')

// The test environment doesn't load scripts.
const { happyDOM } = window as unknown as { happyDOM: { settings: Record<string, boolean> } }
happyDOM.settings.handleDisabledFileLoadingAsSuccess = true

/**
 * A gated script has an empty src and is dropped by the filter, so it appears in gated and not
 * here.
 */
const loaded = () => [...document.scripts].map((s) => s.getAttribute('src')).filter(Boolean)
const gated = () => [...document.scripts].map((s) => s.dataset.consentSrc).filter(Boolean)

beforeEach(() => {
  document.head.innerHTML = ''
  // startPixel keeps an existing fbq, and the data layer is only ever appended to, so leftovers
  // would leak into the next test.
  for (const name of ['fbq', '_fbq', 'dataLayer', 'fbAsyncInit'] as const) delete window[name]
  window.TENANT_MAPPING_DATA = tenantMapData
  window.LOADED_ENVIRONMENT = 'p-env'
})

const tag = (id: string) => `https://www.googletagmanager.com/gtm.js?id=${id}`
const consent = 'https://consent.example/uc.js'
const monitoring = 'https://monitoring.example/agent.js'
const pixel = 'https://connect.facebook.net/en_US/fbevents.js'

// The last two columns are the loaded and the waiting scripts. Tenant 6 shows the special case of
// "mobile": its rule lists the pixel, yet startTracking skips it there.
it.each([
  [2, 'mobileBrowser', [tag('GTM-CATER'), consent], [pixel, monitoring]],
  [2, 'kiosk', [], []],
  [3, 'kiosk', [], []],
  [6, 'desktopBrowser', [tag('GTM-FIRE')], [pixel]],
  [6, 'mobile', [tag('GTM-FIRE')], []],
  [87, 'mobileBrowser', [], []],
  [81, 'mobileApp', [tag('GTM-PROD')], []],
  [81, 'desktopBrowser', [tag('GTM-PROD'), consent], []],
  [100, 'kiosk', [tag('GTM-PROD')], []],
  [1, 'desktopBrowser', [], []],
])('tenant %i in %s loads only what it may', (tenantId, channel, scripts, waiting) => {
  startTracking(tenantId, channel)
  // Sorted on both sides, because some scripts are put before the first one and others at the end
  // of the head.
  expect(loaded().sort()).toEqual([...scripts].sort())
  expect(gated().sort()).toEqual([...waiting].sort())
})

it('reports test environments to the test account, the last one before production too', () => {
  // Just "p-env" and "q-env" count as production for the tracking ids.
  window.LOADED_ENVIRONMENT = 'o-env'
  startTracking(100, 'mobileBrowser')
  expect(loaded()).toEqual([tag('GTM-TEST')])
})

it('keeps the burger chain’s pixel commands waiting', () => {
  startTracking(6, 'mobileApp')
  // No pixel script runs here, so callMethod is never set and the command stays in the queue.
  expect(window.fbq?.queue).toEqual([['init', '666']])
  window.FB = { init: vi.fn(), AppEvents: { logPageView: vi.fn() } }
  window.fbAsyncInit?.()
  expect(window.FB.init).toHaveBeenCalledWith(expect.objectContaining({ appId: '6006', version: 'v9.0' }))
})

it('tracks the restaurant chain’s app directly, and no other app', () => {
  // Tenant 81 has no analytics, pixel or app id of its own, and the defaults are false.
  startNativeTracking(81)
  expect(loaded()).toEqual([])
  startNativeTracking(100)
  // One script each for analytics, the pixel and the social SDK.
  expect(loaded()).toHaveLength(3)
  expect(window.fbq?.queue).toEqual([
    ['init', '100100'],
    ['track', 'PageView'],
    ['set', 'mobileBridge', '100100', '1001'],
  ])
})

it('counts a conversion without an amount as one', () => {
  prepareConversion()
  invokeConversionScript()
  expect(window.google_conversion_value).toBe(1)
  invokeConversionScript(250)
  expect(window.google_conversion_value).toBe(250)
  // No conversion id is configured in this test, so the amount is set but no script is added.
  expect(loaded()).toEqual([])
})

it('tells the tag manager the address without what a login brought', () => {
  window.history.replaceState(null, '', '/?utm_source=mail&id_token=secret&code=secret')
  startTracking(100, 'mobileBrowser')
  expect(window.dataLayer?.[0]?.originalLocation).toMatch(/\/\?utm_source=mail&id_token=xxxx&code=xxxx$/)
  // The window is shared by the tests, so the address is put back.
  window.history.replaceState(null, '', '/')
})
