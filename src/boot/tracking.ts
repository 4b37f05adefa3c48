/*
 * Decides which tracking scripts a page gets and adds them to the document. In the browser,
 * startTracking passes each loader through loadThirdPartyScript, which asks the tenant map whether
 * tenant and channel allow it; the native app takes startNativeTracking, which depends on the
 * configured ids alone. The loaders share queues on the window, fbq and dataLayer, so commands can
 * be given before the scripts arrive. TENANT_MAPPING_DATA and LOADED_ENVIRONMENT have to be set on
 * the window before any of this is called.
 */
import { tracking } from '@/config/env'
import { own, type TenantMap, type ThirdPartyScript } from './tenantMap'

const PIXEL_SCRIPT = 'https://connect.facebook.net/en_US/fbevents.js'
const SOCIAL_SCRIPT = 'https://connect.facebook.net/en_US/sdk.js'
const TAG_HOST = 'https://www.googletagmanager.com'
const ADS_SCRIPT = '//www.googleadservices.com/pagead/conversion.js'

type ConsentCategory = 'cookie_cat_marketing' | 'cookie_cat_statistic'

const tenantMap = (): TenantMap => window.TENANT_MAPPING_DATA!

/**
 * An environment that is not set counts as a test environment, so its traffic stays out of the
 * production accounts.
 */
export const isNonProdEnv = (): boolean => !['p-env', 'q-env'].includes(window.LOADED_ENVIRONMENT ?? '')

function zonedId(
  table: TenantMap['GTM'] | TenantMap['hotJarId'],
  tenantId: number,
): string | false | undefined {
  // With "??" an entry of false is kept and switches the tracker off for that tenant; just a
  // missing entry falls back to the default.
  const entry = own<TenantMap['GTM'][string] | string>(table, tenantId) ?? table.default
  // Tenant 100 in "t-env" gets the nonProd id. A plain string, such as the default hotJarId, is
  // the same in all environments.
  return typeof entry === 'object' ? entry[isNonProdEnv() ? 'nonProd' : 'prod'] : entry
}
/**
 * Unlike zonedId, an empty or false entry falls back to the default here, and the result is false
 * if that is empty as well.
 */
const plainId = (table: TenantMap['UA'], tenantId: number) => own(table, tenantId) || table.default || false

export const getGTM = (tenantId: number) => zonedId(tenantMap().GTM, tenantId)
export const getHotJarId = (tenantId: number) => zonedId(tenantMap().hotJarId, tenantId) || undefined
export const getUA = (tenantId: number) => plainId(tenantMap().UA, tenantId)
export const getFBPixel = (tenantId: number) => plainId(tenantMap().FB_PIXEL, tenantId)
export const getFBSDKAppId = (tenantId: number) => plainId(tenantMap().FB_SDK_APP_ID, tenantId)

/**
 * Serves the consent-gated pixel of the browser. The native app takes its pixel id from FB_PIXEL
 * in the tenant map instead.
 */
const getPixelID = (tenantId: number): string | undefined =>
  own<string>(
    { 2: tracking.pixel.tolvik, 3: tracking.pixel.pimlo, 5: tracking.pixel.nelvo, 6: tracking.pixel.zeffan },
    tenantId,
  )

/**
 * The element is merely built here. Nothing is requested until the caller inserts it into the
 * document.
 */
function script(source: string, attributes: Record<string, string> = {}): HTMLScriptElement {
  const element = document.createElement('script')
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value)
  element.async = true
  element.setAttribute('src', source)
  return element
}

/** The consent manager sets the script's source once the visitor accepts the category. */
const gatedScript = (address: string, category: ConsentCategory) =>
  script('', { 'data-consent-src': address, 'data-category-consent': category })

function insertFirst(element: HTMLScriptElement): void {
  const first = document.getElementsByTagName('script')[0]
  // A page whose document holds no script yet gets the element at the end of the head.
  if (first?.parentNode) first.parentNode.insertBefore(element, first)
  else document.head.append(element)
}

function pixelQueue(): PixelFunction {
  const pixel: PixelFunction = (...command) => {
    // Checked on each call, not once: as soon as the pixel's script has set callMethod, commands
    // go straight to it, and until then they are queued in order.
    if (pixel.callMethod) pixel.callMethod(...command)
    else pixel.queue?.push(command)
  }
  return Object.assign(pixel, { push: pixel, loaded: true, version: '2.0', queue: [] })
}

/** Queues commands until the pixel's script has loaded. */
function startPixel(element: () => HTMLScriptElement): PixelFunction {
  // A second start returns the existing function and adds no second script. That is why the
  // element comes as a function, which is called just when it is needed.
  if (!window.fbq) {
    window.fbq = window._fbq = pixelQueue()
    insertFirst(element())
  }
  return window.fbq
}

function startDataLayer(...records: Record<string, unknown>[]): void {
  window.dataLayer ??= []
  // The records go in before the start event, so that the tag manager already finds them when it
  // handles "gtm.js".
  window.dataLayer.push(...records, { 'gtm.start': Date.now(), event: 'gtm.js' })
}

export function loadThirdPartyScript(
  tenantId: number,
  channel: string | undefined,
  scriptFunction: (tenantId: number, channel: string) => void,
  scriptName: ThirdPartyScript,
): void {
  const key = channel || 'default'
  const rule = own(own(tenantMap().thirdPartyScriptRules, tenantId) ?? {}, key)
  // "*" allows each script. A missing tenant or channel leaves the rule undefined, which ends here
  // like a list without the name.
  if (rule !== '*' && !rule?.includes(scriptName)) return
  scriptFunction(tenantId, key)
  console.info(`Loaded ${scriptName} third party script`)
}

export function initiateFacebookSDK(tenantId: number): void {
  // The SDK calls this function by its global name once it has loaded, so the settings are read
  // then and not now.
  window.fbAsyncInit = () =>
    window.FB?.init({
      appId: tenantId === 6 ? tracking.socialApp.zeffan : undefined,
      autoLogAppEvents: true,
      xfbml: true,
      version: 'v9.0',
    })
}

export function loadFacebookPixel(tenantId: number): void {
  const pixel = startPixel(() => gatedScript(PIXEL_SCRIPT, 'cookie_cat_marketing'))
  const id = getPixelID(tenantId)
  // Tenants without a pixel id still get the queue and the waiting script, but no init command.
  if (id) pixel('init', id)
}

export function loadDynatrace(): void {
  if (tracking.browserMonitoringScript) {
    document.head.append(gatedScript(tracking.browserMonitoringScript, 'cookie_cat_statistic'))
  }
}

export function loadCookieInformation(): void {
  if (!tracking.consentScript) return
  document.head.append(
    script(tracking.consentScript, {
      id: 'CookieConsent',
      'data-culture': 'DA',
      'data-gcm-version': '2.0',
      defer: '',
    }),
  )
}

/** Query parameters of logins, payments and personal links. Trackers must not see them. */
const confidential = /([?&](?:id_token|code|state|token|authorization|email)=)[^&]*/gi

export function loadGoogleTagManager(tenantId: number): void {
  const { protocol, hostname, pathname, search } = window.location
  // The names stay and the values are masked: "?code=abc&x=1" becomes "?code=xxxx&x=1". A
  // parameter that merely ends in such a name, like "zipcode", is untouched, as the pattern needs
  // "?" or "&" before it.
  const query = search.replace(confidential, '$1xxxx')
  // Comes before the script is inserted, so that the masked address is the first record this
  // function hands over. The fragment is left out.
  startDataLayer({ originalLocation: `${protocol}//${hostname}${pathname}${query}` })
  const container = getGTM(tenantId)
  if (container) insertFirst(script(`${TAG_HOST}/gtm.js?id=${container}`))
}

/**
 * Has to run before invokeConversionScript, which adds the script that reads these globals and
 * sets at most the value.
 */
export function prepareConversion(): void {
  window.google_conversion_id = tracking.adsConversion.id
  window.google_conversion_label = tracking.adsConversion.label
  window.google_conversion_value = 1.0
  window.google_remarketing_only = false
}

export function invokeConversionScript(amount?: number): void {
  // An amount of 0 is treated like a missing one and leaves the value as it is.
  if (amount) window.google_conversion_value = amount
  if (tracking.adsConversion.id) document.head.append(script(ADS_SCRIPT))
}

/** The scripts that the tenant map allows on this page. */
export function startTracking(tenantId: number, channel: string): void {
  // The pixel and social SDK are skipped in the channel "mobile", even where the tenant's rule
  // lists them.
  if (channel !== 'mobile') {
    loadThirdPartyScript(tenantId, channel, initiateFacebookSDK, 'FACEBOOK_SDK')
    loadThirdPartyScript(tenantId, channel, loadFacebookPixel, 'FACEBOOK_PIXEL')
  }
  loadThirdPartyScript(tenantId, channel, loadDynatrace, 'DYNATRACE')
  loadThirdPartyScript(tenantId, channel, loadCookieInformation, 'COOKIES_INFORMATION')
  loadThirdPartyScript(tenantId, channel, loadGoogleTagManager, 'GOOGLE_TAG_MANAGER')
}

/** Analytics, pixel and social SDK of the native app, which has no consent manager. */
export function startNativeTracking(tenantId: number): void {
  const property = getUA(tenantId)
  if (property) {
    startDataLayer()
    insertFirst(script(`${TAG_HOST}/gtag/js?id=${property}`))
  }

  const pixelId = getFBPixel(tenantId)
  const appId = getFBSDKAppId(tenantId)
  // The pixel is bridged to the social app, so one id without the other starts neither. Analytics
  // above does not depend on them.
  if (!pixelId || !appId) return
  const pixel = startPixel(() => script(PIXEL_SCRIPT))
  pixel('init', pixelId)
  pixel('track', 'PageView')
  pixel('set', 'mobileBridge', pixelId, appId)
  // Set before the SDK's script is inserted, so that the callback exists whenever the script runs.
  window.fbAsyncInit = () => {
    window.FB?.init({ appId, cookie: true, xfbml: true, version: 'v18.0' })
    window.FB?.AppEvents.logPageView()
  }
  // The id marks the script as present, so a repeated start does not load the SDK twice.
  if (!document.getElementById('facebook-jssdk')) insertFirst(script(SOCIAL_SCRIPT, { id: 'facebook-jssdk' }))
}
