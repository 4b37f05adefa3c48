/*
 * Builds the records of the restaurant chain, its countries and the sandbox tenants modelled on
 * it. One common object, chain, holds nearly all settings; country adds an id, a picture folder
 * and the differences of one tenant, and sandbox does the same with another group name. Small
 * helpers above them compute shop ids, refresh markers and discount articles. Records are built
 * once at load and share the nested objects of chain that they do not replace.
 */
import { BM100_ID } from '../../businessModels'
import { brandPages, contacts, sites } from '../../env'
import type { CorvaneLinks, TemplateChannel, TenantRecord } from '../types'
import {
  DAY,
  HOUR,
  MINUTE,
  danishPhoneNumbers,
  folder,
  inspectionReportsOf,
  noReply,
  orderPictureFromCloud,
} from './shared'

/**
 * Without replaceCss the spread adds nothing, so the key is absent rather than undefined.
 */
const channel = (
  channelAlias: string,
  globalTemplateId: number,
  replaceCss?: Record<string, number[]>,
): TemplateChannel => ({
  channelAlias,
  globalTemplateId,
  dnsPattern: null,
  ...(replaceCss && { replaceCss }),
})

/** The marker that a shop's kiosks start with. They reload when the server names another one. */
const refreshMarker = (shop: string): string => `5b0c1d2e-0000-4000-8000-${shop.slice(-12)}`
/**
 * Pads to the 12 digits that refreshMarker cuts off the end, so shop 9 ends in 000000000009 both
 * in its id and in its marker.
 */
const shopId = (number: number): string => `00000000-0000-0000-0000-${String(number).padStart(12, '0')}`
/**
 * Keys are full shop ids. A marker depends only on an id's last 12 characters, so ids that agree
 * there would get the same marker.
 */
const refreshTokens = (...shops: string[]) =>
  Object.fromEntries(shops.map((shop) => [shop, refreshMarker(shop)]))
/**
 * Both ends are included: range(9, 12) gives 9, 10, 11, 12. A to below from gives an empty list.
 */
const range = (from: number, to: number): number[] =>
  Array.from({ length: to - from + 1 }, (_, i) => from + i)

/**
 * The gaps, such as 6 to 8, are numbers without an entry; the list comes to 64 shops.
 */
const danishShops = [
  ...[...range(0, 5), ...range(9, 12), 15, 16, ...range(21, 28), 30],
  ...[...range(34, 36), 40, 41, ...range(43, 46), ...range(48, 81)],
].map(shopId)

/** Maps each discount percentage to the article number under which the tills know it. */
const tillArticles = (first: number, ...percentages: number[]) =>
  Object.fromEntries(percentages.map((percentage, i) => [percentage, first + i]))
/**
 * Articles follow the position in the list, not the percentage. With first 10000100, a global 10%
 * is 10000100 and 100% is 10000105, while product discounts start at 10000200 with 5%. Add a
 * percentage at the end, since inserting one shifts the article of each later one.
 */
const discountMaps = (first: number): Partial<TenantRecord> => ({
  predefinedGlobalDiscountsMap: tillArticles(first, 10, 20, 30, 40, 50, 100),
  predefinedProductDiscountsMap: tillArticles(first + 100, 5, 10, 15, 20, 30, 40, 45, 50, 60),
})

const corvaneLinks: CorvaneLinks = {
  takeAwayCategories: `${sites.corvane}/takeaway/categories`,
  criticismAndPrice: `${sites.corvane}/feedback`,
  homePage: `${sites.corvane}/`,
  privatePolitics: `${sites.corvane}/privacy`,
  personDataPolitics: `${sites.corvane}/personal-data`,
  corvanePointsTerms: `${sites.corvane}/points/terms`,
  cookiesPolitics: `${sites.corvane}/cookies`,
  zuzovovOrod: `${sites.corvane}/membership`,
  allergenes: `${sites.corvane}/allergens`,
  instagram: brandPages.corvaneInstagram,
  facebook: brandPages.corvaneFacebook,
  findSmiley: inspectionReportsOf(sites.inspectionReports, 'Corvane'),
}

/**
 * Shared by the chain's records; oneClickBm100 filters a copy, so the list itself stays whole.
 */
const adminMenu = [
  ...['catalogPages', 'products', 'pickupRules', 'priceRules', 'tenantSettings', 'featureToggle'],
  ...['localizationSettings', 'marketingCards', 'shops', 'synchronizations', 'subscriptionsFraudProtection'],
  ...['s3Cloud', 'targetGroups', 'termsAndConditions', 'upsellRules', 'voucherRules', 'crossSellRules'],
  ...['qel/productAvailability', 'qel/shopSettings', 'qel/auditLog'],
]

/**
 * Omit leaves out the three fields that country fills in per tenant. A value set here reaches each
 * record that does not replace it: shopRefreshTokens, for example, holds the Danish shops and also
 * applies to Greenland and the sandboxes, while the Faroe Islands, Norway and Germany bring their
 * own.
 */
const chain: Omit<TenantRecord, 'tenantId' | 'tenantIdPathName' | 'imageRootFolder'> = {
  imageBmRootFolder: '/static/bm100/images',
  tenantName: 'Corvane',
  businessModelId: BM100_ID,
  defaultChannelAlias: 'mobileBrowser',
  tenantGroupSystemName: 'corvaneGroup',
  countryIsoCode: 'DK',
  currency: 'DKK',
  siteNotAvailableRedirectUrl: sites.corvane,
  fromEmail: noReply(sites.corvane),
  corvaneLinks,
  outsideLinks: { website: sites.corvane, invite: `${sites.corvane}/invite` },
  customerService: { email: contacts.corvaneEmail, phone: contacts.corvanePhone },

  globalTemplates: {
    defaultGlobalTemplate: 2,
    channels: [channel('mobileBrowser', 2), channel('kiosk', 3), channel('desktopBrowser', 3)],
  },
  useImageFromCloud: orderPictureFromCloud,
  showShopImage: false,

  locale: 'da',
  productCatalogDefaultLocale: 'da',
  enableDynamicLocalization: true,
  vat: { value: 0, cvr: contacts.corvaneCompanyNumber },
  cvrLength: 8,
  phoneNumberCountryCodes: danishPhoneNumbers,
  precisionTwoWithZeros: true,
  precisionTwoWithHyphen: false,

  defaultLeadTime: 0,
  allowOrderPickupSameDay: true,
  defaultPickupStartTime: { hour: 0, minute: 0 },
  defaultPickupEndTime: { hour: 24, minute: 0 },
  pickupDateTimeMinutesRange: 5,
  offsetTimeMinutes: 9,
  offsetTimeMinutesRangeTo: null,
  customClosingOffsetTimeMinutes: 0,
  customAsapTime: 1,
  configurableASAP: true,
  canSetMaxRequestDateTimeInterval: true,
  tableServing: true,

  shopSelectionEnabled: true,
  forceShopSelection: false,
  shopNumberPath: 'foreignShopId.onlinePosShopId',
  shopHomepage: '/',
  shopRefreshTokens: refreshTokens(...danishShops),

  checkoutOptions: { repeatEmailForVerification: false },
  hasDeliveryOptions: true,
  forceUpdateCart: false,
  allowUnavailableProductsInGroup: false,
  offersNoThanks: true,
  tillNumbersOrders: true,
  productSelectionExpiration: {},
  excludedDiscountProductTypes: ['Pant'],
  punchCard: false,

  productDetails: {
    showIncludedInMenuIcons: true,
    showDetailsOnProductGroupTile: true,
    showGroupAndConfigurationSubHeader: true,
    displayNameWithFraction: true,
    showBackgroundImage: false,
    discountedPrice: { showBasePrice: false, showLabel: false },
  },
  showPriceInCatalogBottom: false,
  showQuantityInCatalogBottom: true,
  showAnimationOnQuantityIncrease: true,
  productTileClickable: true,

  UIFeatures: {
    pendingOrderReceipt: {
      title: true,
      locationMark: true,
      deliveryMethod: true,
      receiptHeader: { logo: false, dateTime: false, onlinePOSOrderNumber: true, orderNumber: false },
      receiptWrapper: {
        header: false,
        VAT: true,
        footer: { orderNumber: true, deliveryMethod: true, restaurant: true },
      },
    },
  },

  simpleLoginForm: true,
  externalIdp: true,
  hasTermsAndConditionsPage: true,
  hasNotificationsPreScreen: true,
  savingsStatistics: { timeSpan: 30 },
  delivery: { contactPhone: contacts.corvaneDeliveryPhone },

  adminMenuOverride: adminMenu,
  overrideAdminFeatures: { pickupRules: ['workingHours'] },
  showProductGroupJsonOptions: false,
  disabledAdminFeatures: {
    catalog: ['newCatalog', 'disabledOldTemplate'],
    pendingOrderScreen: [],
    customTranslations: ['desktopName', 'mobileName'],
    configurationSteps: ['SIZE'],
    validationRules: ['eanOrPluRequired'],
    productInBeta: ['productAssortmentRules', 'productOptions', 'productSeo', 'productUiHints'],
    shopInfo: ['addShopForm'],
    shops: ['expandedByDefault', 'hideShopAlias', 'hideTemporarilyClosedOptionsMsg', 'shopTimeZone'],
    product: [
      ...[
        'EANError',
        'descriptionTitle',
        'descriptionShort',
        'details',
        'infoBox',
        'productLink',
        'orderAndPickup',
      ],
      ...['SEO', 'deliveryWarm', 'commentsEnabled', 'confirmByManager', 'promoFilm', 'externalId'],
      ...['heatingInstructions', 'productDepartment', 'defaultPrice', 'productOptions', 'groupPriceOverride'],
      ...['groupProductData', 'productUiHints', 'productAssortmentRules', 'priceUnit', 'productSeo'],
      'overwriteStepperKiosk',
    ],
  },
  timers: {
    resetOrderStateAfterMs: DAY,
    clearBasketAfterNoUpdateForMs: 2 * HOUR,
    refreshKioskAfterInactiveForMs: 10 * MINUTE,
    clearBasketAfterNoUpdateForMsInterval: MINUTE,
    clearOrderAfterMsInterval: MINUTE,
    clearLocalizationCacheAfterMs: HOUR,
  },
}

/**
 * The order of the spreads matters: differences come last and can replace even the folder.
 * Replacement is whole, so a nested object such as globalTemplates must be given complete.
 */
const country = (tenantId: number, differences: Partial<TenantRecord> = {}): TenantRecord => ({
  ...chain,
  tenantId,
  ...folder(`tid${tenantId}`),
  ...differences,
})

export const denmark = country(100, { orderNumberLength: 9, ...discountMaps(10000100) })

/**
 * Removes the two keys altogether. Passing undefined through differences would leave them in the
 * record as present keys.
 */
const { customClosingOffsetTimeMinutes: _offset, customAsapTime: _asap, ...withoutCustomTimes } = country(101)

/** Phone numbers in Greenland and on the Faroe Islands have six digits. */
const shortPhoneNumber = /^\+?\d{6,15}$/

/**
 * Starts from country(101), so the id and the tid101 folder are already set. Spreading
 * corvaneLinks keeps the chain's other links and changes just the home page.
 */
export const greenland: TenantRecord = {
  ...withoutCustomTimes,
  tenantName: 'Corvane Grønland',
  countryIsoCode: 'GL',
  orderNumberLength: 9,
  ...discountMaps(20000100),
  phoneNumberCountryCodes: { allowed: ['GL'], default: 'GL', mask: null, regex: shortPhoneNumber },
  corvaneLinks: { ...corvaneLinks, homePage: `${sites.corvaneGreenland}/` },
}

/**
 * Keeps the Danish country code and mask and replaces only the regex. The discount articles start
 * at the same number as Denmark's.
 */
export const faroeIslands = country(102, {
  tenantName: 'Corvane Faroe Islands',
  countryIsoCode: 'FO',
  locale: 'fo',
  phoneNumberCountryCodes: { ...danishPhoneNumbers, regex: shortPhoneNumber },
  cvrLength: 6,
  orderNumberLength: 9,
  ...discountMaps(10000100),
  shopRefreshTokens: refreshTokens(shopId(83)),
})

/**
 * Its one shop id is not built by shopId; the marker takes its last 12 characters, 0c5e2f7b9103.
 * No discount maps are set.
 */
export const norway = country(103, {
  tenantName: 'Corvane Norway',
  countryIsoCode: 'NO',
  locale: 'no',
  currency: 'NOK',
  orderNumberLength: 9,
  shopRefreshTokens: refreshTokens('7d1f6a52-3c0e-4b7e-9a41-0c5e2f7b9103'),
})

export const germany = country(104, {
  tenantName: 'Corvane Germany',
  countryIsoCode: 'DE',
  locale: 'de',
  currency: 'EUR',
  orderNumberLength: 9,
  shopRefreshTokens: refreshTokens('2e9b4c18-85d3-4f60-b7a2-6d1c3e8f0104'),
})

/**
 * Only the picture folder is borrowed from tenant 100; tenantIdPathName remains tid109.
 */
export const corvaneBase = country(109, {
  tenantName: 'Corvane Base',
  imageRootFolder: '/static/tid100/images',
})

/**
 * Replaces the corvaneGroup name taken from chain; differences could still override it.
 */
const sandbox = (tenantId: number, differences: Partial<TenantRecord> = {}): TenantRecord =>
  country(tenantId, { tenantGroupSystemName: 'tavrinSandbox', ...differences })

/**
 * These ids are missing from SANDBOX_TENANT_BUSINESS_MODELS, so recordOf finds them here by their
 * own number instead of cloning a shared record.
 */
export const sandboxes: Record<string, TenantRecord> = {
  200: sandbox(200, { businessModelId: 'bm200', imageBmRootFolder: '/static/bm200/images' }),
  300: sandbox(300),
  600: sandbox(600, { businessModelId: 'bm600', tenantName: 'Brakmoor' }),
  700: sandbox(700),
  800: sandbox(800),
  900: sandbox(900),
}

const wideStyles = { 400: [400, 401], 500: [500, 501, 502, 503] }

/**
 * The 100 is a placeholder: recordOf clones a shared sandbox record and puts in the requested id,
 * while the bm100 folder stays. globalTemplates repeats defaultGlobalTemplate because it replaces
 * the chain's object whole.
 */
export const bm100 = sandbox(100, {
  ...folder('bm100'),
  isDemoTenant: true,
  tenantCustomName: { Brasko: [500, 501, 502, 503] },
  globalTemplates: {
    defaultGlobalTemplate: 2,
    channels: [
      channel('mobileBrowser', 2, { '400m': [400, 401], '500m': [500, 501, 502, 503] }),
      channel('kiosk', 3, wideStyles),
      channel('desktopBrowser', 3, wideStyles),
    ],
  },
})

/**
 * recordOf returns this object for ids from 1,000,000 up, without cloning it, so a change to its
 * nested values would be seen by all those tenants. Built with country, it keeps the group name
 * corvaneGroup.
 */
export const oneClickBm100 = country(100, {
  ...folder('bm100'),
  adminMenuOverride: adminMenu.filter((path) => path !== 'crossSellRules'),
})
