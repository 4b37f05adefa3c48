/** Globals that the start page's scripts set before the application loads. */
interface Window {
  TENANT_MAPPING_DATA?: import('./tenantMap').TenantMap
  /** By language: see `frontPageTexts`. */
  FRONT_PAGE_TEXTS?: Record<
    string,
    import('@/i18n').TextTree & { shopComponents: { gt2: { landingPage: { order: string } } } }
  >
  /** The customer has pressed the order button of the start page. */
  ORDER_TAPPED?: boolean
  LOADED_ENVIRONMENT?: string
  IS_PROD?: boolean
  IS_PRODF?: () => boolean
  CLIENT_TRACE_ID?: string
  BETA_MODE?: boolean
  TENANT_ID?: number
  CHANNEL_ALIAS?: string
  SHOP_NUMBER?: string
  PAYMENT_PROCESSING_LOGIC_HANDLE_KEY?: string
  PAYMENT_PROCESSING_LOGIC_HANDLE?: PaymentProcessingHandle
  INITIAL_URL?: string
  FORCE_WHITE_SCREEN?: boolean
  GET_HOTJAR_ID?: string
  /** Set by the root component. `watchStart` reads it to see whether the application has started. */
  APP_INITIALIZED?: boolean

  loadThirdPartyScript?: (
    tenantId: number,
    channel: string | undefined,
    scriptFunction: (tenantId: number, channel: string) => void,
    scriptName: import('./tenantMap').ThirdPartyScript,
  ) => void
  initiateFacebookSDK?: (tenantId: number) => void
  loadFacebookPixel?: (tenantId: number) => void
  invokeConversionScript?: (amount?: number) => void
  setShopNumberInInitialUrl?: (shop: ShopWithForeignId) => string | undefined

  dataLayer?: Record<string, unknown>[]
  fbq?: PixelFunction
  _fbq?: PixelFunction
  fbAsyncInit?: () => void
  FB?: { init(options: Record<string, unknown>): void; AppEvents: { logPageView(): void } }
  /** Offered by the consent manager once its script has loaded. */
  CookieInformation?: { getConsentGivenFor(category: string): boolean }
  google_conversion_id?: string
  google_conversion_label?: string
  google_conversion_value?: number
  google_remarketing_only?: boolean

  Capacitor?: NativeBridge
}

type PaymentProcessingHandle = 'terminal' | 'virtualTerminal' | 'web'

interface ShopWithForeignId {
  foreignShopId?: { onlinePosShopId?: string | number } | null
}

/** The pixel's command function; commands wait in its queue until the pixel's script arrives. */
interface PixelFunction {
  (...command: unknown[]): void
  callMethod?: (...command: unknown[]) => void
  queue?: unknown[][]
  push?: PixelFunction
  loaded?: boolean
  version?: string
}

/** The native shell's bridge. It exists before the page's first script runs. */
interface NativeBridge {
  isNativePlatform(): boolean
  getPlatform(): string
  Plugins: Record<string, NativePlugin | undefined>
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- services/native gives every plugin its own type
type NativePlugin = Record<string, (...args: any[]) => any>
