/*
 * Settles what a page start needs to know: tenant, channel, beta mode, trace id, payment handle
 * and kiosk start URL. Most steps share one path: a value found in the address is written to the
 * browser storage, and the answer is then read back from there, so it still holds on later pages
 * whose address lacks it. The tenant map supplies the rules for hosts, paths and widths. The
 * tenant has to be known before the channel, because path and width rules are looked up by tenant
 * id. When switchTenant returns true, the caller has to reload, since the new tenant has so far
 * only been stored.
 */
import type { BrowserStorage } from '@/config/browserStorage'
import { decoded, parameter } from './address'
import { own, tenantAliases, type TenantMap } from './tenantMap'

/** The input of the start's steps. */
export interface Page {
  location: Pick<Location, 'href' | 'pathname' | 'search'>
  storage: BrowserStorage
  map: TenantMap
}

const DEFAULT_TENANT = 100
const TRACE_ID_CHARACTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789'

/**
 * Keeps one id per storage: a stored id is returned as it is, and a new one is drawn only if the
 * entry is missing or empty.
 */
export function clientTraceId(storage: BrowserStorage): string {
  const stored = storage.read('clientTraceId')
  if (stored) return stored
  // Math.random stays below 1, so with 36 characters the index runs from 0 to 35 and no place is
  // left undefined.
  const drawn = Array.from(
    { length: 8 },
    () => TRACE_ID_CHARACTERS[Math.floor(Math.random() * TRACE_ID_CHARACTERS.length)],
  ).join('')
  storage.write('clientTraceId', drawn)
  return drawn
}

export function betaMode({ location, storage }: Page): { on: boolean; outlined: boolean } {
  // The search is case-sensitive, so "setBetaMode=1" does not also match the "betaMode=1" below.
  // The first is stored and lasts; the second holds just for this address.
  if (location.href.includes('setBetaMode=1')) {
    console.info('BETAMODE IS SET')
    if (!storage.write('betaMode', '1')) console.error('ERROR WHILE SETTING BETAMODE')
  }
  const stored = storage.read('betaMode') ?? ''
  return {
    on: location.href.includes('betaMode=1') || ['1', '2', 'true'].includes(stored),
    outlined: stored === '2',
  }
}

/** A stored tenant wins over the address, so that it survives links that name none. */
export function detectTenant({ location, storage, map }: Page): number {
  // What follows may name another brand, such as the one whose page the link stood on.
  const place = location.href.replace(/[?#].*/, '')
  // The stored name comes first, then the first host rule that fits. An empty stored name counts
  // as none because of the "||".
  const name =
    storage.read('tenant') ||
    map.urlTenantMapping.find((rule) => place.includes(rule.urlSubString))?.tenantName
  const named = name ? tenantAliases(map).get(name) : undefined
  // A name that no tenant carries falls through to the tenantId in the address, and then to 100. A
  // stored "2" works as a name too, since each row lists its own id among its aliases.
  return named ?? own(map.tenantsData, parameter(location.search, 'tenantId'))?.tid ?? DEFAULT_TENANT
}

const pathAllowed = (rules: string[] | undefined, path: string): boolean =>
  !rules ||
  rules.some((rule) =>
    rule.includes('**') ? path.startsWith(rule.slice(0, rule.indexOf('**'))) : rule === path,
  )

function channelOfWidth(
  { location, storage, map }: Page,
  tenantId: number,
  width: number,
): string | undefined {
  const { allowedChannelChangeRules: paths, breakPointRules: widths } = map
  const isPreview = parameter(location.search, 'targetGroup') && parameter(location.search, 'channelAlias')
  // Kiosks and previews keep their channel whatever the window's width. A preview needs both
  // targetGroup and channelAlias in the address.
  if (storage.read('channel') === 'kiosk' || isPreview) return
  if (!pathAllowed(own(paths, tenantId) ?? own(paths, '*'), location.pathname)) return
  const limits = Object.entries(own(widths, tenantId) ?? own(widths, '*') ?? {})
  // Both limits are inclusive. With the general rules of the tenant map, a width of 765 gives
  // mobileBrowser and 766 gives desktopBrowser.
  return limits.find(([, { lowerLimit, upperLimit }]) => lowerLimit <= width && width <= upperLimit)?.[0]
}

export function detectChannel(
  page: Page,
  { tenantId, width, isMobileApp }: { tenantId: number; width: number; isMobileApp: boolean },
): string | undefined {
  const { location, storage } = page
  const asked = parameter(location.search, 'channelAlias')
  // Has to be written before the width is looked at: channelOfWidth reads the stored channel, so
  // an address that asks for "kiosk" already switches the width rules off in this same call.
  if (asked) storage.write('channel', asked)
  const fitting = isMobileApp ? 'mobileApp' : channelOfWidth(page, tenantId, width)
  // A channel derived from the width, or the app's own, replaces the one that the address asked
  // for. Without one, the stored channel stays.
  if (fitting) storage.write('channel', fitting)
  return storage.read('channel') || undefined
}

/** The address that the kiosk was set up with. It is stored, so that it survives reloads. */
export function kioskStartUrl({ location, storage }: Page): string | undefined {
  if (location.href.includes('kioskInit')) storage.write('INITIAL_URL', location.href)
  return storage.read('INITIAL_URL') || undefined
}

export function paymentHandle({ location, storage }: Page): PaymentProcessingHandle {
  const asked = decoded(parameter(location.search, 'pplh'))
  if (asked) storage.write('pplh', asked)
  const stored = storage.read('pplh')
  // Anything but the two terminal values, a missing entry included, means payment on the web.
  return stored === 'terminal' || stored === 'virtualTerminal' ? stored : 'web'
}

export function rememberStyleVariant({ location, storage }: Page): void {
  const asked = parameter(location.search, 'styleVariant')
  if (asked) storage.write('styleVariant', asked)
  else if (storage.read('styleVariant') === '') storage.remove('styleVariant')
}

/** Stores the tenant that the address asks for, where that is allowed; true when the page must load again. */
export function switchTenant(
  { location, storage: local, map }: Page,
  page: { tenantId: number; environment: string; isMobileApp: boolean; session: BrowserStorage },
): boolean {
  // The reset clears the storage. Storing the tenant here as well would reload the page again and again.
  if (location.href.includes('resetAppNow')) return false

  const asked = parameter(location.search, 'tenantId')
  const next = own(map.tenantsData, asked)
  const current = own(map.tenantsData, page.tenantId)
  const stored = local.read('tenant')
  // After the reload the address still names the tenant. It then equals the stored one, which ends
  // the switch here instead of reloading forever.
  if (!next || !current || stored === asked) return false

  if (page.isMobileApp) {
    // The app may change tenant just within its own group. A failed write gives false, so there is
    // no reload without a stored tenant.
    return next.tenantGroupSystemName === current.tenantGroupSystemName && local.write('tenant', asked)
  }
  if (!map.allowedEnvironments.includes(page.environment) || !local.write('tenant', asked)) return false
  // Keeps the former tenant for this session; if none was stored, the text "null" is written.
  page.session.write('tenantIsChanged', String(stored ?? null))
  return true
}

/** Shows testers the keys instead of the texts. */
export function rememberTranslationKeys({ location, storage: local }: Page, environment: string): void {
  if (environment === 'p-env' || environment === 'q-env') return
  const switches = ['showShortTranslationKeys', 'showLongTranslationKeys']
  // The first switch with a valid value wins, and the loop sets the other to "false". With both on
  // "true" in the address, the short keys are shown and the long ones are off.
  const asked = switches.find((name) => ['true', 'false'].includes(parameter(location.search, name)))
  for (const name of asked ? switches : []) {
    local.write(name, name === asked ? parameter(location.search, name) : 'false')
  }
}

const START_URL_HELP =
  'The kiosk has no start URL. Open it once with an address such as ' +
  '"/?tenantId=100&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=10001". The values of "pplh" are ' +
  '"terminal" (payment on the card terminal), "virtualTerminal" (payment is skipped) and "web" (payment on the web).'

/** Writes a shop's number into the kiosk's start URL; returns what went wrong, if anything. */
export function setShopNumber(storage: BrowserStorage, shop: ShopWithForeignId): string | undefined {
  const number = shop.foreignShopId?.onlinePosShopId
  // Compared with undefined and null rather than tested for truth, so that a shop number of 0 is
  // accepted.
  if (number === undefined || number === null) {
    return `Could not setup the shopNumber because the selected shop has no foreignShopId.onlinePosShopId: ${JSON.stringify(shop)}`
  }
  const startUrl = storage.read('INITIAL_URL')
  if (!startUrl) {
    console.warn(START_URL_HELP)
    return START_URL_HELP
  }
  const pair = `shopNumber=${number}`
  // An existing number is replaced in place: "shopNumber=10001" becomes "shopNumber=10002" and the
  // rest of the URL stays. Otherwise the pair is appended, without doubling a trailing "&".
  const updated = startUrl.includes('shopNumber')
    ? startUrl.replace(/shopNumber=\d*/, pair)
    : `${startUrl}${startUrl.endsWith('&') ? '' : '&'}${pair}`
  storage.write('INITIAL_URL', updated)
  console.info('shopNumber updated in initial url::', updated)
}
