/*
 * Gathers what the application knows about its surroundings into one frozen object: environment,
 * tenant, channel, service addresses, device and monitoring settings. It is built once, while the
 * module loads, from globals on the window, so these have to be set before the first import. An
 * unknown channel makes the import itself fail. fbPixel and googleTagManagerDataLayer take what
 * the window holds at that moment, so tracking has to be started earlier for them to be the live
 * queues. Members that are functions read the page again when they are called.
 */
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { localStore } from './browserStorage'
import { businessModelsEnum, isBusinessModelId, type BusinessModelId } from './businessModels'
import { channelEnum, frequentlyUsedChannelEnum, isChannel, type Channel } from './channels'
import { browserInfoOf, isPhoneAgent, platformVersionOf } from './clientFacts'
import { botCheckKeys, contentHosts, env, monitoringHosts } from './env'
import { environmentOfHost } from './environmentName'
import { globalTemplateNameOf, templateChannelOf } from './globalTemplate'
import { isMobileApp, shellPlatform } from './nativeShell'
import { createTransientReleaseToggles } from './releaseToggles'
import { tenantDataProvider } from './tenants'

export { channelEnum, frequentlyUsedChannelEnum, type Channel }

/** Push-notification topics. */
export const firebaseTopicsEnum = Object.freeze({
  general: 'general',
  android: 'android',
  ios: 'ios',
  allMembers: 'members',
  zuzovovOrodBasicMembers: 'zuzovovorod-basic-members',
  zuzovovOrodPremiumMembers: 'zuzovovorod-premium-members',
  zuzovovOrodExclusiveMembers: 'zuzovovorod-exclusive-members',
  allNonMembers: 'non-members',
  corvanePoints: 'corvanepoints',
} as const)

export const universalLinksEnum = Object.freeze({
  GENERAL: 'general',
  SHOP_SELECTION: 'shopSelection',
  MOBILE_PAY_FINISHED: 'mobilePayFinished',
  SUBSCRIPTION_MOBILE_PAY_FINISHED: 'subscriptionMobilePayFinished',
  MANAGE_AGREEMENT_INITIALIZED: 'manageAgreementInitialized',
  DRIVE_IN_DETAILS_VIA_QRCODE: 'driveInDetailsViaQrCode',
  GROUP_ORDER: 'groupOrder',
} as const)

export interface AppInfo {
  version: string
  name?: string
  id?: string
  build?: string
}

export interface DevicePosition {
  timestamp: number
  coords: { latitude: number; longitude: number; accuracy: number }
}

/**
 * Settings for the browser's performance monitoring. transactionSampleRate is a share: 0.1 records
 * about one transaction in ten, and 1 records them all.
 */
export interface ApmRumSettings {
  protocol: string
  hostname: string
  port: number
  serviceName: string
  serviceVersion: string
  flushInterval: number
  enabled: boolean
  transactionSampleRate: number
  centralConfig?: boolean
}

const APP_INFO_KEY = 'appInfo'

const getBaseApiFeathersUrl = (): string => `${env.serverFeathersBaseUrl}/api`

const loadedEnvironment = (): string => {
  // Inside the app the page is served from the shell's own host, which says nothing about the
  // environment, so the host of the backend is used and LOADED_ENVIRONMENT is ignored.
  if (isMobileApp()) return environmentOfHost(getBaseApiFeathersUrl())
  return window.LOADED_ENVIRONMENT ?? environmentOfHost(window.location.hostname)
}
/**
 * "t-env" gives "t". split returns at least one part, so the fallback is there for the type
 * checker.
 */
const envPrefix = (): string => loadedEnvironment().split('-')[0] ?? ''
/**
 * "o" counts as production here, whereas isNonProdEnv in the tracking code treats "o-env" as a
 * test environment. The two answers are not interchangeable.
 */
const isProdZone = (): boolean => ['o', 'p', 'q'].includes(envPrefix())
/**
 * An empty baseUrl falls back to the backend's address as well, which "??" would not do.
 */
const getBaseUrl = (): string => env.baseUrl || env.serverFeathersBaseUrl

/**
 * Runs at load, and so do the lines below it. The helpers that they call are constants, so these
 * have to stay defined above.
 */
const tenantId = window.TENANT_ID || 2
console.info(`Detected environment: ${loadedEnvironment()}`)
const tenantData = tenantDataProvider(tenantId)
const tenantConfig = tenantData.getTenantData()

/** An unknown channel stops the start. It must not stay in the storage or the address, or reloading would never help. */
const forgetChannel = (): void => {
  // The storage and the address are both cleaned, because detectChannel would copy a channelAlias
  // left in the address back into the storage.
  localStore.remove('channel')
  const address = new URL(window.location.href)
  if (!address.searchParams.has('channelAlias')) return
  address.searchParams.delete('channelAlias')
  // Replaces the current history entry without loading the page, and keeps the state that is
  // attached to it.
  window.history.replaceState(window.history.state, '', address)
}

const channelAlias = (): Channel => {
  // The page's channel goes first; the tenant's default stands in when it is missing or empty.
  const channel = window.CHANNEL_ALIAS || tenantConfig.defaultChannelAlias
  if (isChannel(channel)) return channel
  // Has to happen before the throw, so that the next load starts without the bad value.
  forgetChannel()
  throw AppErrors.createNewError(`InvalidChannel ${channel}`)
}

const getBusinessModelId = (): BusinessModelId => {
  const id = tenantConfig.businessModelId
  if (isBusinessModelId(id)) return id
  throw AppErrors.createNewError(`InvalidBusinessModel ${id}`)
}

/**
 * Asks the shell each time and overwrites the stored entry, so calling it is the way to refresh
 * what getAppInfo returns, for instance after the app was updated.
 */
async function cacheAppInfo(): Promise<AppInfo | null> {
  if (!isMobileApp()) return null
  const info = (await window.Capacitor?.Plugins.App?.getInfo?.()) as AppInfo
  localStore.write(APP_INFO_KEY, JSON.stringify(info))
  return info
}

async function getAppInfo(): Promise<AppInfo> {
  if (!isMobileApp()) return { version: 'Browser' }
  try {
    // A missing entry is parsed as the text "null", which gives null and leads to the shell below.
    // A stored entry is returned without checking its age.
    const cached: AppInfo | null = JSON.parse(localStore.read(APP_INFO_KEY) ?? 'null')
    if (cached) return cached
  } catch {
    // An unreadable entry is replaced below.
  }
  return (await cacheAppInfo()) as AppInfo
}

async function getCurrentPositionAsync(): Promise<DevicePosition | null> {
  // Milliseconds: a position up to five minutes old will do, and a new one may take five seconds.
  const options = { maximumAge: 300_000, timeout: 5_000 }
  try {
    // In the browser, or in a shell without the plugin, this is undefined and the browser's own
    // API is used.
    const geolocation = isMobileApp() ? window.Capacitor?.Plugins.Geolocation : undefined
    if (!geolocation) {
      // Wraps the callback API in a promise. The await matters: without it a refusal would reject
      // outside this try block and reach the caller instead of giving null.
      return await new Promise((resolve, reject) =>
        navigator.geolocation.getCurrentPosition(resolve, reject, options),
      )
    }
    if (shellPlatform() === 'ios') {
      let state: string = (await geolocation.checkPermissions?.())?.location
      // Asks when the state contains "prompt", which includes longer variants of it. A customer
      // who has already refused is not asked again.
      if (state.includes('prompt')) state = (await geolocation.requestPermissions?.())?.location
      if (state !== 'granted') throw new Error('User denied permissions!')
    }
    return await geolocation.getCurrentPosition?.(options)
  } catch {
    // Refusal, timeout and missing support all look the same to the caller, who just has to handle
    // null.
    return null
  }
}

/**
 * "enabled" stands after the spread on purpose: it overrides the passed setting, so monitoring
 * stays off when no host is configured.
 */
const apmRum = (
  hostname: string,
  settings: Pick<ApmRumSettings, 'enabled' | 'transactionSampleRate' | 'centralConfig'>,
): ApmRumSettings => ({
  protocol: 'https',
  hostname,
  port: 443,
  serviceName: 'OrluneShop',
  serviceVersion: '1.0',
  flushInterval: 5000,
  ...settings,
  enabled: settings.enabled && hostname !== '',
})

/**
 * Keyed by business model. The sample rate of bm100 is settled at load: 0.05 in the production
 * zone and 1 elsewhere.
 */
const apmRumConfig: Partial<Record<string, ApmRumSettings>> = {
  bm2: apmRum(monitoringHosts.retailGroup, {
    enabled: true,
    transactionSampleRate: 0.1,
    centralConfig: true,
  }),
  bm3: apmRum(monitoringHosts.retailGroup, { enabled: true, transactionSampleRate: 0.1 }),
  bm6: apmRum(monitoringHosts.retailGroup, { enabled: false, transactionSampleRate: 0.1 }),
  bm100: apmRum(monitoringHosts.maker, {
    enabled: true,
    transactionSampleRate: isProdZone() ? 0.05 : 1,
    centralConfig: true,
  }),
}

/**
 * Without a key there are no entries at all, so a lookup gives undefined rather than an empty key.
 */
const siteKeys = (key: string, environments: string[]) =>
  key ? Object.fromEntries(environments.map((name) => [name, { siteKey: key }])) : {}

/**
 * The first level is the business model and the second the full environment name. An environment
 * that is not listed, such as "q-env", has no key.
 */
const recaptcha: Partial<Record<string, Partial<Record<string, { siteKey: string }>>>> = {
  bm100: {
    ...siteKeys(botCheckKeys.test, ['a-env', 'd-env', 't-env', 'e-env', 'f-env', 'g-env']),
    ...siteKeys(botCheckKeys.prod, ['p-env']),
  },
}

/** Where the application runs and for whom. Values are fixed at load; operations read the page on every call. */
const appconfig = Object.freeze({
  env,
  getBaseUrl,
  getBaseApiFeathersUrl,
  getBaseApiNestUrl: (): string => `${env.serverNestBaseUrl}/api/v2`,
  getPaymentUrl: getBaseUrl,
  getPaymentSubscriptionUrl: getBaseUrl,
  // The zone is checked on each call, so "o", "p" and "q" environments get the production content.
  getContentUrl: (): string => (isProdZone() ? contentHosts.prod : contentHosts.test),
  getLoadedEnvZonePrefix: (): 'prod' | 'nonp' => (isProdZone() ? 'prod' : 'nonp'),
  qelAppUrl: (): string => env.qelAppUrl,
  loyaltyAppUrl: (): string | undefined => env.loyaltyAppUrl,

  loadedEnvironment,
  envName: loadedEnvironment(),
  envPrefix,
  isProdZone,
  isNonProdZone: (): boolean => !isProdZone(),
  // Without the page's IS_PRODF function the answer is false.
  isProductionEnvironment: (): boolean => window.IS_PRODF?.() ?? false,
  isBetaMode: (): boolean => Boolean(window.BETA_MODE),
  clientTraceId: (): string => window.CLIENT_TRACE_ID ?? '',

  tenantId,
  tenantConfig,
  tenantGroup: tenantData.getTenantGroupData(),
  businessModelsEnum,
  channelAlias,
  getBusinessModelId,
  // Throws, like getBusinessModelId, when the tenant's business model is unknown, instead of
  // answering false.
  isBM100: (): boolean => getBusinessModelId() === businessModelsEnum.bm100.id,
  isBM6: (): boolean => getBusinessModelId() === businessModelsEnum.bm6.id,
  globalTemplateName: globalTemplateNameOf(tenantConfig, window.CHANNEL_ALIAS),
  globalTemplateReplaceCss: templateChannelOf(tenantConfig, window.CHANNEL_ALIAS)?.replaceCss,
  styleVariant: channelAlias() === channelEnum.kiosk ? localStore.read('styleVariant') : undefined,

  initialUrl: (): string | undefined => window.INITIAL_URL,
  preselectedShopNumber: (): string => window.SHOP_NUMBER ?? '',
  paymentProcessingLogicHandle: (): PaymentProcessingHandle =>
    window.PAYMENT_PROCESSING_LOGIC_HANDLE ?? 'web',
  setShopNumberInInitialUrl: window.setShopNumberInInitialUrl,

  mobile: {
    isMobileApp,
    mobileApi: (): { platformId: string } => ({ platformId: shellPlatform() }),
    // Judges by the user agent alone, not by the window's width or the channel, so it can differ
    // from the channel "mobileBrowser".
    isMobileBrowser: (): boolean => isPhoneAgent(navigator.userAgent || navigator.vendor || ''),
    mobileEnvConfig: () => env.MOBILE,
    navigator: (): Navigator => navigator,
    getCurrentPositionAsync,
  },
  getAppInfo,
  cacheAppInfo,
  browserInfo: browserInfoOf(navigator),
  platform: { platformId: navigator.platform, platformVersion: platformVersionOf(navigator.userAgent) },

  fbPixel: window.fbq ?? (((): void => {}) as PixelFunction),
  googleTagManagerDataLayer: window.dataLayer ?? [],
  apmRumConfig,
  recaptcha,

  transientReleaseToggles: createTransientReleaseToggles(loadedEnvironment(), tenantId),
  channelEnum: () => channelEnum,
  frequentlyUsedChannelEnum: () => frequentlyUsedChannelEnum,
  universalLinksEnum: () => universalLinksEnum,
})

/**
 * The freeze is shallow: members cannot be replaced, but objects inside, such as tenantConfig, are
 * not protected by it.
 */
export default appconfig
