import type { TenantGroupName } from '../tenantGroups'

export interface ClockTime {
  hour: number
  minute: number
}

export interface TemplateChannel {
  channelAlias: string
  globalTemplateId?: number | string
  dnsPattern: null
  /** Style key to the tenants that take it. */
  replaceCss?: Record<string, readonly number[]>
}

export interface GlobalTemplates {
  defaultGlobalTemplate?: number | string
  channels?: readonly TemplateChannel[]
}

export interface PhoneNumberCountryCodes {
  allowed: readonly string[]
  default: string
  mask: string | null
  /** A pattern whose backslashes are written as "%5C". */
  regex: string
}

export interface PendingOrderReceiptFeatures {
  title: boolean
  locationMark: boolean
  deliveryMethod: boolean
  receiptHeader: { logo: boolean; dateTime: boolean; onlinePOSOrderNumber: boolean; orderNumber: boolean }
  receiptWrapper: {
    header: boolean
    VAT: boolean
    footer: { orderNumber: boolean; deliveryMethod: boolean; restaurant?: boolean }
  }
}

export interface ProductDetailsFeatures {
  showIncludedInMenuIcons: boolean
  showDetailsOnProductGroupTile: boolean
  showGroupAndConfigurationSubHeader: boolean
  displayNameWithFraction: boolean
  showBackgroundImage: boolean
  discountedPrice: { showBasePrice: boolean; showLabel: boolean }
}

export interface TenantTimers {
  resetOrderStateAfterMs?: number
  clearOrderAfterMsInterval?: number
  clearBasketAfterNoUpdateForMsInterval?: number
  clearBasketAfterNoUpdateForMs?: number
  refreshKioskAfterInactiveForMs?: number
  clearLocalizationCacheAfterMs?: number
}

/** The restaurant chain's own web pages. */
export interface CorvaneLinks {
  homePage: string
  criticismAndPrice: string
  instagram: string
  facebook: string
  findSmiley: string
  allergenes: string
  privatePolitics: string
  personDataPolitics: string
  corvanePointsTerms: string
  cookiesPolitics: string
  zuzovovOrod: string
  takeAwayCategories: string
}

/** Outside pages that a brand's fixed layouts point to. */
export interface OutsideLinks {
  website: string
  /** Where a catering brand's customers order on the web. */
  cateringSite: string
  findShop: string
  openingHours: string
  customerService: string
  reviews: string
  /** The brand's own app in the two stores. */
  appStore: string
  googlePlay: string
  inspectionReports: string
  instagram: string
  facebook: string
  privacyPolicy: string
  /** Base address of the form for privacy requests. */
  privacyRequests: string
  invite: string
  /** How to collect what was ordered. */
  pickupHelp: string
  allergens: string
  complaints: string
  /** What each shop tells about itself. */
  shopPages: string
}

/** What stands around a catering brand's pages, and how. */
export interface CateringFrame {
  /** Bars and footer in the brand's colour, instead of the pages' own. */
  hasColouredBars?: boolean
  /** Bars that float over the page, with the categories inside them. */
  hasFloatingBars?: boolean
  /** The logo in the middle, the categories below it, and thin lines. */
  isCentred?: boolean
  /** The search stands open as a field where there is room. */
  hasSearchField?: boolean
  /** The group's other web sites, above the bar. */
  hasOutsideLinks?: boolean
  /** Shop and day of the order in the bar's words. */
  hasOrderData?: boolean
  hidesCategoriesInCheckout?: boolean
  hasFooterBelowProducts?: boolean
  /** Kiosks open no other site but the privacy policy, in a dialog. */
  showsPrivacyOnKiosk?: boolean
  footerHours: {
    title: string
    /** The hours in this record, those of the shop that it names, or of the shop that the customer chose. */
    of: 'brand' | 'namedShop' | 'chosenShop'
    /** Phone, e-mail and logo around them. */
    hasContacts?: boolean
  }
}

export interface CustomerService {
  email: string
  phone: string
}

export type FeatureCheck = (area: string, feature: string) => boolean

export interface RequiredTenantConfig {
  businessModelId: string
  tenantId: number
  tenantName: string
  siteNotAvailableRedirectUrl: string
  defaultChannelAlias: string
  tenantIdPathName: string
  imageRootFolder: string
  fromEmail: string
  defaultLeadTime: number
  currency: string
  countryIsoCode: string
}

/** One tenant's record as written down; the resolver lays it over the defaults. */
export interface TenantRecord extends RequiredTenantConfig {
  /** The folder of pictures that the tenant shares with others of its business model. */
  imageBmRootFolder?: string
  tenantNameAdj?: string
  tenantCustomName?: Record<string, readonly number[]>
  isDemoTenant?: boolean
  isUVTenant?: boolean
  tenantGroupSystemName?: TenantGroupName

  globalTemplates?: GlobalTemplates
  useGlobalTemplateImagePath?: boolean
  useImageFromCloud?: {
    pendingOrder: boolean
    useBottomImagesWrapperBg: boolean
    usePunchBottomImagesBg: boolean
    useFlamesBackgroundLogin: boolean
  }
  showShopImage?: boolean
  /** A basket stands beside the question of a confirmation. */
  showsBasketInConfirmations?: boolean

  locale?: string
  productCatalogDefaultLocale?: string
  enableDynamicLocalization?: boolean
  vat?: number | { value: number; cvr?: string }
  cvrLength?: number
  phoneNumberCountryCodes?: PhoneNumberCountryCodes
  /** Characters that fit into the field. */
  longestPhoneNumber?: number
  precisionTwoWithZeros?: boolean
  precisionTwoWithHyphen?: boolean

  allowOrderPickupSameDay?: boolean
  defaultPickupStartTime?: ClockTime
  defaultPickupEndTime?: ClockTime
  pickupDateTimeMinutesRange?: number
  offsetTimeMinutes?: number
  offsetTimeMinutesRangeTo?: number | null
  customClosingOffsetTimeMinutes?: number
  customAsapTime?: number
  configurableASAP?: boolean
  canSetMaxRequestDateTimeInterval?: boolean
  tableServing?: boolean

  shopSelectionEnabled?: boolean
  forceShopSelection?: boolean
  shopNumberPath?: string
  shopHomepage?: string
  shopRefreshTokens?: Record<string, string>

  checkoutOptions?: { repeatEmailForVerification: boolean }
  /** What a catering brand's checkout says and asks, where it goes step by step. */
  checkoutSteps?: {
    /** The basket asks for wishes; with other brands the last step does. */
    hasNotesInBasket?: boolean
    basketNote?: string
    /** The basket tells how cold food is warmed at home. */
    explainsHeating?: boolean
    /** Bread and food wait at counters of their own. */
    namesCounters?: boolean
    /** Staff who move an order read which shops hand it out warm, and which cold. */
    labelsWarmAndCold?: boolean
    hidesPhone?: boolean
    hasShortStorageNote?: boolean
  }
  /** The search engine's advertisements are paid by what they sell. */
  countsAdPurchases?: boolean
  offerHeatedOffers?: boolean
  /** Where in the shop a catering order waits, when all of its orders wait there. */
  pickupNote?: string
  /** The stages of a sent order stand without their heading. */
  hidesThanksAboveStepper?: boolean
  /** An order that its shop has confirmed can only be changed by phone. */
  changesConfirmedOrdersByPhone?: boolean
  /** Warm food waits elsewhere than the rest. */
  heatedFoodHasOwnCounter?: boolean
  hasDeliveryOptions?: boolean
  forceUpdateCart?: boolean
  allowUnavailableProductsInGroup?: boolean
  /** "No thanks" is one of the choices that a group offers. */
  offersNoThanks?: boolean
  productSelectionExpiration?: Record<string, number | null>
  excludedDiscountProductTypes?: readonly string[]
  smsVerificationLimit?: number
  punchCard?: boolean
  orderNumberLength?: number
  /** The restaurant's till gives each order a number of its own, by which the customer is called. */
  tillNumbersOrders?: boolean
  /** Shortly before the pickup, the client asks whether the sale has reached the restaurant. */
  checksArrivalOfSale?: boolean
  predefinedGlobalDiscountsMap?: Record<number, number>
  predefinedProductDiscountsMap?: Record<number, number>

  productDetails?: ProductDetailsFeatures
  showPriceInCatalogBottom?: boolean
  showQuantityInCatalogBottom?: boolean
  showAnimationOnQuantityIncrease?: boolean
  productTileClickable?: boolean
  /** "pr. kuvert" beside the price on a catalog page. */
  showUnitOnProductTile?: boolean

  UIFeatures?: { pendingOrderReceipt: PendingOrderReceiptFeatures }

  simpleLoginForm?: boolean
  externalIdp?: boolean
  hasTermsAndConditionsPage?: boolean
  hasNotificationsPreScreen?: boolean
  savingsStatistics?: { timeSpan: number }
  delivery?: { contactPhone: string }
  corvaneLinks?: CorvaneLinks
  smileyReportsSearchUrl?: string
  outsideLinks?: Partial<OutsideLinks>
  customerService?: CustomerService
  /** First four digits of an employee card. */
  employeeCardPrefix?: string
  /** Name of the shop whose opening hours the footer shows. */
  openingHoursShopName?: string
  cateringFrame?: CateringFrame

  disabledAdminMenuPaths?: readonly string[]
  adminMenuOverride?: readonly string[]
  disabledAdminFeatures?: Record<string, readonly string[]>
  overrideAdminFeatures?: Record<string, readonly string[]>
  showProductGroupJsonOptions?: boolean

  timers?: TenantTimers
}

/** The record that applies to a tenant: complete, read-only, with its feature check. */
export interface TenantConfig extends Readonly<TenantRecord> {
  readonly locale: string
  readonly vat: number | { value: number; cvr?: string }
  readonly smsVerificationLimit: number
  readonly smileyReportsSearchUrl: string
  readonly isFeatureDisabled: FeatureCheck
}

/** Phone-number lengths of the restaurant chain's countries, keyed by country code. */
export interface TenantGroupData {
  phoneNumber: {
    minLengthMap: Partial<Record<string, number>>
    maxLengthMap: Partial<Record<string, number>>
  }
}

export interface DefaultTimezoneEntry {
  tenantIds: readonly number[]
  countryIsoCode: string
  countryName: string
  timezone: string
  timezoneOffset: string
}
