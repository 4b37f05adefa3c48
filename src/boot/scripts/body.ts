/*
 * Runs the start-up steps in order and leaves their results on `window` for the scripts and the
 * application that follow. The tenant comes first because channel, title, icons, colors and
 * tracking depend on it. The steps share one `Page`, made of address, storage and tenant map.
 * Steps that may reload the page or clear the storage come last.
 */
import { localStore, sessionStore } from '@/config/browserStorage'
import { sites } from '@/config/env'
import { isMobileApp } from '@/config/nativeShell'
import { parameter } from '../address'
import { setBetaRule, setFrameColors, setIcons, setTitle } from '../dress'
import { choosePageStorage } from '../pageStorage'
import {
  betaMode,
  clientTraceId,
  detectChannel,
  detectTenant,
  kioskStartUrl,
  paymentHandle,
  rememberStyleVariant,
  rememberTranslationKeys,
  setShopNumber,
  switchTenant,
  type Page,
} from '../steps'
import type { TenantMap } from '../tenantMap'
import {
  getHotJarId,
  initiateFacebookSDK,
  invokeConversionScript,
  loadFacebookPixel,
  loadThirdPartyScript,
  startTracking,
} from '../tracking'

const WIDE_SCREEN = 700

function redirectWideScreens(href: string): void {
  // Both words must be in the address, and the width is that of the whole screen, not of the
  // window.
  if (!href.includes('detectScreenSize') || !href.includes('corvane') || window.screen.width < WIDE_SCREEN)
    return
  try {
    window.location.href = `${sites.corvane}/takeaway/categories`
  } catch {
    console.error('ERROR WHILE DOING REDIRECT')
  }
}

function reset(href: string): void {
  if (!href.includes('resetAppNow')) return
  localStore.clear()
  console.info('Cleared localStorage')
  // The word is taken out of the address, or the next load would clear the storage again.
  setTimeout(() => window.location.assign(href.replace('resetAppNow', '')), 200)
}

const HANDLE_NAMES = { terminal: 'terminal', virtualTerminal: 'virtual terminal', web: 'web' }

function boot(map: TenantMap): void {
  const { location } = window
  redirectWideScreens(location.href)

  const page: Page = { location, storage: choosePageStorage(), map }
  // These switches are only kept in the local storage, and not in memory if that is refused.
  const device: Page = { ...page, storage: localStore }
  // Falls back to an empty name if the head script has set none.
  const environment = window.LOADED_ENVIRONMENT ?? ''

  const traceId = (window.CLIENT_TRACE_ID = clientTraceId(page.storage))
  console.info(`Detected client trace id: ${traceId}`)

  const beta = betaMode(page)
  window.BETA_MODE = beta.on
  if (beta.on) {
    console.info('Detected betaMode')
    setBetaRule(beta.outlined)
  }

  const tenantId = (window.TENANT_ID = detectTenant(page))
  console.info(`Detected tenant: ${tenantId}`)

  // A function, because `setShopNumberInInitialUrl` detects the channel afresh at each call, with
  // the window's width at that time.
  const findChannel = () =>
    detectChannel(page, { tenantId, width: window.innerWidth, isMobileApp: isMobileApp() })
  const channel = (window.CHANNEL_ALIAS = findChannel())
  if (channel) console.info(`Detected channel: ${channel}`)

  const startUrl = (window.INITIAL_URL = kioskStartUrl(page))
  if (startUrl) console.info(`Detected initialUrl: ${startUrl}`)
  // Read from the kiosk's start address and not from the current one, so a `shopNumber` in a later
  // address doesn't change the shop.
  const shopNumber = (window.SHOP_NUMBER = parameter(startUrl ?? '', 'shopNumber'))
  if (shopNumber) console.info(`Detected shop: ${shopNumber}`)
  window.setShopNumberInInitialUrl = (shop) =>
    findChannel() === 'kiosk' ? setShopNumber(page.storage, shop) : undefined

  window.PAYMENT_PROCESSING_LOGIC_HANDLE_KEY = 'pplh'
  const handle = (window.PAYMENT_PROCESSING_LOGIC_HANDLE = paymentHandle(page))
  console.info(`PaymentProcessingLogic is through ${HANDLE_NAMES[handle]}`)

  window.FORCE_WHITE_SCREEN = parameter(location.search, 'forceWhiteScreen') !== ''
  window.GET_HOTJAR_ID = getHotJarId(tenantId)

  setTitle(map, tenantId)
  rememberStyleVariant(page)
  setIcons(tenantId)
  setFrameColors(tenantId)

  Object.assign(window, {
    loadThirdPartyScript,
    initiateFacebookSDK,
    loadFacebookPixel,
    invokeConversionScript,
  })
  startTracking(tenantId, channel ?? 'default')

  // Needs the real local storage: memory would accept the new tenant and forget it on reload, and
  // the page would reload for ever.
  const mustReload = switchTenant(device, {
    tenantId,
    environment,
    isMobileApp: isMobileApp(),
    session: sessionStore,
  })
  // The script runs on after this call, so the lines below are still carried out.
  if (mustReload) location.reload()
  rememberTranslationKeys(device, environment)
  // Last, so that what the steps above have stored is cleared too.
  reset(location.href)
}

// The script that sets the tenant map must have run before this one.
boot(window.TENANT_MAPPING_DATA!)
