import type { TenantGroupName } from '../tenantGroups'

export interface ClockTime {
  hour: number
  minute: number
}

export interface TemplateChannel {
  channelAlias: string
  globalTemplateId?: number | string
  dnsPattern: null
  /** Maps a style key to the tenants that use it. */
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
  /** For countries with shorter numbers than `isPhoneNumber` takes; reads them without blanks and hyphens. */
  regex?: RegExp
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
  /** The page that explains how to collect an order. */
  pickupHelp: string
  allergens: string
  complaints: string
  /** Base address of the shops' own pages. */
  shopPages: string
}

/** The bars and the footer of a catering brand. */
export interface CateringFrame {
  /** Bars and footer in the brand's colour, instead of the pages' own. */
  hasColouredBars?: boolean
  /** Bars that float over the page, with the categories inside them. */
  hasFloatingBars?: boolean
  /** The logo in the middle, the categories below it, and thin lines. */
  isCentred?: boolean
  /** On wide screens the search is an open field instead of a button. */
  hasSearchField?: boolean
  /** The group's other web sites, above the bar. */
  hasOutsideLinks?: boolean
  /** The bar names the shop and the day of the order. */
  hasOrderData?: boolean
  hidesCategoriesInCheckout?: boolean
  hasFooterBelowProducts?: boolean
  /** Kiosks open no other site but the privacy policy, in a dialog. */
  showsPrivacyOnKiosk?: boolean
  footerHours: {
    title: string
    /** The hours in this record, those of the shop that it names, or of the shop that the customer chose. */
    of: 'brand' | 'namedShop' | 'chosenShop'
    /** Phone, e-mail and logo are shown beside the hours. */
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

/** One tenant's record, before `tenantDataProvider` merges it with the defaults. */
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
  /** The most characters that the field accepts. */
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
  /** How catering brands differ in the checkout that goes step by step. */
  checkoutSteps?: {
    /** The field for special wishes is in the basket instead of the last step. */
    hasNotesInBasket?: boolean
    basketNote?: string
    /** The basket explains how to warm cold food at home. */
    explainsHeating?: boolean
    /** Says that bread and food are handed out at different counters. */
    namesCounters?: boolean
    /** Staff who move an order to another shop see which shops can heat it. */
    labelsWarmAndCold?: boolean
    hidesPhone?: boolean
    hasShortStorageNote?: boolean
  }
  /** Purchases are reported to the search engine's advertising service. */
  countsAdPurchases?: boolean
  offerHeatedOffers?: boolean
  /** Where in the shop customers collect catering orders, if all shops have the same place. */
  pickupNote?: string
  /** Leaves out the heading above the stages of a sent order. */
  hidesThanksAboveStepper?: boolean
  /** An order that its shop has confirmed can only be changed by phone. */
  changesConfirmedOrdersByPhone?: boolean
  /** Warm food is handed out at another counter than the rest. */
  heatedFoodHasOwnCounter?: boolean
  hasDeliveryOptions?: boolean
  forceUpdateCart?: boolean
  allowUnavailableProductsInGroup?: boolean
  /** Optional groups list "No thanks" as a choice. */
  offersNoThanks?: boolean
  productSelectionExpiration?: Record<string, number | null>
  excludedDiscountProductTypes?: readonly string[]
  smsVerificationLimit?: number
  punchCard?: boolean
  orderNumberLength?: number
  /** The restaurant's till gives each order its own number, and staff call customers by that one. */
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
