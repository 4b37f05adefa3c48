/*
 * Builds the records of the catering brands. The catering function lays a brand's own values over
 * common presets, and tolvik, pimlo and nelvo are its results; brenlo is written out by hand and
 * gets none of the presets. bm2 is a copy of tolvik for sandbox tenants. Everything is evaluated
 * once at load, from top to bottom, so constants must stand above the calls that read them.
 */
import { BM2_ID } from '../../businessModels'
import { brandPages, contacts, employeeCardPrefix, openingHoursShopName, sites } from '../../env'
import type { CateringFrame, ClockTime, CustomerService, OutsideLinks, TenantRecord } from '../types'
import {
  DAY,
  disabledCatalogEditorFeatures,
  disabledProductFeatures,
  folder,
  inspectionReportsOf,
  noReply,
} from './shared'

/**
 * Whole hours only: fromHour(9) gives { hour: 9, minute: 0 }.
 */
const fromHour = (hour: number): ClockTime => ({ hour, minute: 0 })

/**
 * Partial lets a brand replace any preset, while the fields added after it stay compulsory,
 * because an intersection keeps a key required if either side requires it.
 */
type Brand = Pick<
  TenantRecord,
  | 'tenantId'
  | 'tenantName'
  | 'tenantNameAdj'
  | 'siteNotAvailableRedirectUrl'
  | 'fromEmail'
  | 'defaultPickupStartTime'
  | 'defaultPickupEndTime'
> &
  Partial<TenantRecord> & {
    // Footer and legal pages show these, so every catering brand must have them.
    cateringFrame: CateringFrame
    customerService: CustomerService
    /**
     * A type query does not depend on run order, so groupLinks can be named here although it is
     * declared further down. Links not listed, such as allergens, are still accepted through
     * Partial<TenantRecord>.
     */
    outsideLinks: Pick<
      OutsideLinks,
      'website' | 'cateringSite' | 'findShop' | 'customerService' | keyof typeof groupLinks
    >
  }

/**
 * The brand is spread last, so its values win, and they win whole: nested objects are not merged.
 * A brand that sets disabledAdminFeatures must therefore repeat the catalog list, as tolvik does,
 * or lose it. The folder comes from the id, so tenant 3 gets tid3 and /static/tid3/images.
 */
const catering = (brand: Brand): TenantRecord => ({
  ...folder(`tid${brand.tenantId}`),
  businessModelId: BM2_ID,
  defaultChannelAlias: 'browser',
  countryIsoCode: 'DK',
  currency: 'DKK',
  isUVTenant: true,
  locale: 'da',
  productCatalogDefaultLocale: 'da',
  enableDynamicLocalization: false,
  vat: { value: 0 },
  cvrLength: 8,
  showShopImage: false,
  showsBasketInConfirmations: true,
  defaultLeadTime: 3,
  pickupDateTimeMinutesRange: 30,
  shopSelectionEnabled: false,
  forceShopSelection: false,
  shopHomepage: '/',
  checkoutOptions: { repeatEmailForVerification: false },
  offerHeatedOffers: true,
  productSelectionExpiration: { punchCardGift: null, gameGift: null },
  disabledAdminMenuPaths: ['synchronizations'],
  showProductGroupJsonOptions: true,
  disabledAdminFeatures: {
    catalog: disabledCatalogEditorFeatures,
    product: disabledProductFeatures({ upselling: true, kioskStepper: true }),
  },
  timers: { clearBasketAfterNoUpdateForMs: 7 * DAY, clearLocalizationCacheAfterMs: DAY },
  employeeCardPrefix,
  ...brand,
})

/**
 * Must be initialised before the brand calls below, since their spreads read it at load and would
 * otherwise throw a ReferenceError.
 */
const groupLinks = {
  privacyPolicy: `${sites.ulvaneGroup}/privacy`,
  privacyRequests: brandPages.privacyRequests,
}

/**
 * With kioskStepper false, overwriteStepperKiosk stays out of the disabled list, so
 * isFeatureDisabled('product', 'overwriteStepperKiosk') is false for tenant 2, while tenants 3 and
 * 5 keep the preset and get true.
 */
export const tolvik = catering({
  tenantId: 2,
  tenantName: 'Tolvik',
  tenantNameAdj: 'Tolvik Holmfares',
  siteNotAvailableRedirectUrl: sites.tolvik,
  fromEmail: noReply(sites.tolvik),
  globalTemplates: {
    channels: [
      { channelAlias: 'browser', dnsPattern: null },
      { channelAlias: 'kiosk', dnsPattern: null },
    ],
  },
  defaultPickupStartTime: fromHour(9),
  defaultPickupEndTime: fromHour(20),
  longestPhoneNumber: 8,
  heatedFoodHasOwnCounter: true,
  countsAdPurchases: true,
  disabledAdminFeatures: {
    catalog: disabledCatalogEditorFeatures,
    product: disabledProductFeatures({ upselling: true, kioskStepper: false }),
  },
  outsideLinks: {
    ...groupLinks,
    website: sites.tolvik,
    cateringSite: sites.tolvikCatering,
    findShop: `${sites.tolvik}/find-us`,
    customerService: `${sites.tolvik}/customer-service`,
    pickupHelp: `${sites.tolvik}/help/to-go`,
    allergens: `${sites.tolvik}/to-go/allergens`,
  },
  customerService: { email: contacts.tolvikEmail, phone: contacts.tolvikPhone },
  openingHoursShopName,
  cateringFrame: {
    hasColouredBars: true,
    hasSearchField: true,
    hasOutsideLinks: true,
    hasOrderData: true,
    hasFooterBelowProducts: true,
    showsPrivacyOnKiosk: true,
    footerHours: { title: 'Tolvik Hypermarked åbningstider', of: 'namedShop', hasContacts: true },
  },
})

/**
 * checkoutOptions replaces the preset and turns the repeated email on. The record has no
 * globalTemplates, because catering presets none.
 */
export const pimlo = catering({
  tenantId: 3,
  tenantName: 'Pimlo',
  tenantNameAdj: 'Pimlo Holmfares',
  siteNotAvailableRedirectUrl: sites.pimlo,
  fromEmail: noReply(sites.pimlo),
  defaultPickupStartTime: fromHour(7),
  defaultPickupEndTime: fromHour(21),
  checkoutOptions: { repeatEmailForVerification: true },
  checkoutSteps: {
    explainsHeating: true,
    namesCounters: true,
    labelsWarmAndCold: true,
    hidesPhone: true,
    hasShortStorageNote: true,
  },
  showUnitOnProductTile: true,
  changesConfirmedOrdersByPhone: true,
  outsideLinks: {
    ...groupLinks,
    website: sites.pimlo,
    cateringSite: sites.pimloCatering,
    findShop: `${sites.pimlo}/find-us`,
    customerService: `${sites.pimlo}/customer-service`,
    reviews: brandPages.pimloReviews,
    appStore: brandPages.pimloAppStore,
    googlePlay: brandPages.pimloGooglePlay,
    shopPages: `${sites.pimlo}/shops`,
  },
  customerService: { email: contacts.pimloEmail, phone: contacts.pimloPhone },
  cateringFrame: {
    hasFloatingBars: true,
    hasOutsideLinks: true,
    hasOrderData: true,
    footerHours: { title: 'Åbningstider de næste 7 dage', of: 'brand' },
  },
})

/**
 * Turns on showShopImage, shopSelectionEnabled and forceShopSelection, which the presets leave
 * off. The redirect goes to the group's site, whereas the sender address is made from the brand's
 * own.
 */
export const nelvo = catering({
  tenantId: 5,
  tenantName: 'Nelvo',
  tenantNameAdj: 'Nelvos',
  siteNotAvailableRedirectUrl: sites.ulvaneGroup,
  fromEmail: noReply(sites.nelvo),
  defaultPickupStartTime: fromHour(10),
  defaultPickupEndTime: fromHour(19),
  pickupNote:
    'Din mad skal afhentes i Delikatessen med mindre andet er angivet under produktbeskrivelsen for vare.',
  checkoutSteps: {
    hasNotesInBasket: true,
    basketNote: 'Drejer din bestilling sig om mad, skal det hentes i Delikatessen.',
  },
  hidesThanksAboveStepper: true,
  showShopImage: true,
  shopSelectionEnabled: true,
  forceShopSelection: true,
  outsideLinks: {
    ...groupLinks,
    website: sites.nelvo,
    cateringSite: sites.nelvoCatering,
    findShop: `${sites.nelvo}/find-us`,
    openingHours: `${sites.ulvaneGroup}/opening-hours`,
    customerService: `${sites.nelvo}/customer-service`,
    complaints: `${sites.nelvo}/terms`,
    facebook: brandPages.nelvoFacebook,
    inspectionReports: inspectionReportsOf(sites.inspectionReports, 'Nelvo'),
  },
  customerService: { email: contacts.nelvoEmail, phone: contacts.nelvoPhone },
  cateringFrame: {
    isCentred: true,
    hidesCategoriesInCheckout: true,
    hasFooterBelowProducts: true,
    footerHours: { title: 'Afhentningstider', of: 'chosenShop' },
  },
})

/** Not open yet, so it has only the keys that every tenant needs. */
export const brenlo: TenantRecord = {
  businessModelId: BM2_ID,
  tenantId: 4,
  tenantName: 'Brenlo',
  siteNotAvailableRedirectUrl: sites.brenlo,
  defaultChannelAlias: 'browser',
  ...folder('tid4'),
  fromEmail: noReply(sites.brenlo),
  defaultLeadTime: 3,
  currency: 'DKK',
  countryIsoCode: 'DK',
}

/**
 * The later folder spread replaces the tid2 paths with bm2. Everything else follows tolvik, so a
 * change there reaches the sandbox tenants too.
 */
export const bm2: TenantRecord = {
  ...tolvik,
  ...folder('bm2'),
  isDemoTenant: true,
  tenantGroupSystemName: 'tavrinSandbox',
}
