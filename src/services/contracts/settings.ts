/** The server's data about the tenant: start-up record, settings and feature toggles. */

export type UnavailableSuffix = '' | 'Ios' | 'Android' | 'MobileBrowser' | 'DesktopBrowser' | 'Kiosk'

type Availability = { [S in UnavailableSuffix as `isTenantUnavailable${S}`]?: boolean } & {
  [S in UnavailableSuffix as `tenantUnavailableCustomText${S}`]?: string
}

export interface LabelStyle {
  channels?: string[]
  type?: 'pill' | 'ribbon' | 'bow'
  textColour?: string
  backgroundColour?: string
  font?: { weight?: string | number; size?: string }
  position?: { vertically?: string; horizontally?: string }
  margin?: string
  padding?: string
  border?: { width?: string; style?: string; color?: string; radius?: string }
}

export interface ProductLabelSetting {
  key: string
  styles?: LabelStyle[]
}

export interface ProductBadgeSetting {
  id: string
  imageUrl: string
}

export interface PromoPopup {
  channels?: string[]
  isActive?: boolean
  title?: string
  text?: string
  ctaButton1?: string
  ctaButton2?: string
  ctaAction1?: string
  ctaAction2?: string
  mainImage?: string
}

export interface CorvaneLinks {
  corvanePointsTerms?: string
  zuzovovOrod?: string
  homePage?: string
  instagram?: string
  facebook?: string
  findSmiley?: string
  termsAndConditions?: string
  personDataPolitics?: string
  privatePolitics?: string
  cookiesPolitics?: string
}

/** Settings that staff change while the application runs; most override a key of the built-in tenant record. */
export interface TenantSettings extends Availability {
  timers?: {
    clearBasketAfterNoUpdateForMs?: number
    resetOrderStateAfterMs?: number
    getUserOrdersForLastMonths?: number
    marketingCardsSwitchInterval?: number
  }
  /** Time of day at which baskets are emptied, "HH:mm" or "HH:mm:ss". */
  purgeBasketTime?: string
  /** Milliseconds that a product of a type may stay in the basket. */
  productSelectionExpiration?: Record<string, number | string | null>
  deployVersionIntervalTimer?: number
  removeLocalStorageDataAfterTimestamp?: number
  kioskIdleDialogActivationTimeout?: number
  kioskIdleDialogExpirationTimeout?: number
  kioskRestartDelaySeconds?: number | string

  asapWaitingTime?: { minutes?: number; seconds?: number }
  customAsapTime?: number
  customClosingOffsetTimeMinutes?: number

  /** Lowest version of the native app that may still be used, by platform id. */
  minimumMobileVersion?: Record<string, string>
  androidAppLatestVersion?: string
  iOsAppLatestVersion?: string
  appUpdateUrls?: { appStoreUrl?: string; playStoreUrl?: string }
  appLinks?: { appStore?: string; playStore?: string }
  iOsUpdateHeaderText?: string
  iOsUpdateBodyText?: string
  androidUpdateHeaderText?: string
  androidUpdateBodyText?: string

  deliveryMethods?: { ref: string; value?: number; title?: string }[]
  driveInDelivery?: { name?: string; startTime?: string; price?: number; additionalInfo?: string }
  driveInDeliveryMethodConfiguration?: { boothOnlinePosId?: number | string }
  delivery?: { contactPhone?: string }
  disableZeroBasketOrders?: { isDisabled?: boolean; errorText?: string }
  employeeDiscount?: { active?: boolean; percent?: number }
  failedOrderCustomTitle?: string
  failedOrderCustomText?: string
  thankYouForOrder?: { mobileImageUrl?: string }
  qmvPopup?: { time?: string }

  labels?: ProductLabelSetting[]
  productBadges?: ProductBadgeSetting[]
  promoPopups?: PromoPopup[]
  alertMessages?: { message: string }[]
  additionsFoldingThreshold?: number
  imageResizeMultiplier?: number
  maxRecommendedProducts?: number

  corvaneLinks?: CorvaneLinks
  externalLinks?: { url: string; title: string }[]
  criticismAndPrice?: string
  countryInfo?: { url?: string }

  savingsStatistics?: { timeSpan?: number | string }
  userTrackingSessions?: { maximumDevices?: number | string }
  gameSettings?: { gameUrl?: string; tenantHasGame?: boolean }
  feedbackUploadImageAllowedMimeTypes?: string[]

  /** Maps a shop id to a token. When it changes, the shop's devices reload. */
  shopRefreshTokens?: Record<string, string>
}

export interface IdpServiceSettings {
  provider?: 'Gigya' | 'Auth0' | 'TavrinIdp'
  clientId?: string
  /** Address of the login page; ends with its query separator. */
  authUrl?: string
  authServer?: string
  managementApi?: { domain?: string; hookUrl?: string; signAlg?: string; signSecret?: string }
}

/** The start-up record. */
export interface ServerData {
  tenantSettings?: TenantSettings
  imageCDNRoot?: string
  rootTenantId?: number
  defaultTimeZone?: string
  idpService?: IdpServiceSettings
  azureADLoginConfig?: Record<string, unknown>
  /** Such as "p-env". */
  loadedEnvironment?: string
  isProductionEnvironment?: boolean
  contentUrls?: { staticRoot?: string; catalogRoot?: string }
  paymentNetsPublicData?: { checkoutKey?: string; embeddedPaymentScriptUrl?: string }
}

export interface TenantSettingWrite {
  tenantSetting: 1
  tenantSettingName: string
  tenantSettingValue: unknown
}

/** A list answer of the primary API. */
export interface ListReply<T> {
  data: T[]
  total?: number
  limit?: number
  skip?: number
}

/** The body of a refused call. */
export interface ErrorReply {
  message?: string
  errorCode?: string
  /** Text meant for the customer. */
  friendlyMessage?: string
  /** 401 sends the customer to the login. */
  code?: number
  redirectPath?: string
  error?: Record<string, unknown>
  data?: Record<string, unknown>
}
