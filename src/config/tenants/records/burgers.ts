/*
 * Describes tenant 6 and derives from it the record that sandbox tenants of the same business
 * model share. Both are plain objects built once when the module loads, with links, contacts and
 * feature lists taken from env and the shared helpers. The record table in the neighbouring index
 * publishes them under the keys 6 and bm6, from which recordOf picks one for a tenant id.
 */
import { BM6_ID } from '../../businessModels'
import { brandPages, contacts, sites } from '../../env'
import type { TenantRecord } from '../types'
import {
  DAY,
  disabledCatalogEditorFeatures,
  disabledProductFeatures,
  folder,
  inspectionReportsOf,
  noReply,
} from './shared'

/**
 * getTenantData spreads this over tenantDataDefaults, so locale becomes 'da' and the whole vat
 * object replaces the default 0. The zero defaultLeadTime is a real value and passes the required
 * key check, which looks only for the key. clearBasketAfterNoUpdateForMs comes to 7 * 86,400,000 =
 * 604,800,000 ms.
 */
export const zeffan: TenantRecord = {
  tenantId: 6,
  ...folder('tid6'),
  tenantName: 'Zeffan.',
  businessModelId: BM6_ID,
  defaultChannelAlias: 'browser',
  countryIsoCode: 'DK',
  currency: 'DKK',
  siteNotAvailableRedirectUrl: sites.zeffan,
  fromEmail: noReply(sites.zeffan),
  isUVTenant: true,
  outsideLinks: {
    website: sites.zeffan,
    inspectionReports: inspectionReportsOf(sites.inspectionReports, 'Zeffan'),
    instagram: brandPages.zeffanInstagram,
    facebook: brandPages.zeffanFacebook,
    privacyRequests: brandPages.privacyRequests,
  },
  customerService: { email: contacts.zeffanEmail, phone: contacts.zeffanPhone },

  globalTemplates: {
    defaultGlobalTemplate: 2,
    channels: [
      { channelAlias: 'browser', globalTemplateId: 2, dnsPattern: null },
      { channelAlias: 'mobileApp', globalTemplateId: 2, dnsPattern: null },
    ],
  },
  useImageFromCloud: {
    pendingOrder: false,
    useBottomImagesWrapperBg: true,
    usePunchBottomImagesBg: true,
    useFlamesBackgroundLogin: true,
  },
  showShopImage: false,

  locale: 'da',
  productCatalogDefaultLocale: 'da',
  enableDynamicLocalization: false,
  vat: { value: 0, cvr: contacts.zeffanCompanyNumber },
  cvrLength: 8,
  precisionTwoWithZeros: false,
  precisionTwoWithHyphen: true,

  defaultLeadTime: 0,
  allowOrderPickupSameDay: true,
  defaultPickupStartTime: { hour: 10, minute: 0 },
  defaultPickupEndTime: { hour: 22, minute: 0 },
  pickupDateTimeMinutesRange: 5,
  offsetTimeMinutes: 14,
  offsetTimeMinutesRangeTo: 16,

  shopSelectionEnabled: true,
  forceShopSelection: false,
  shopHomepage: '/',

  checkoutOptions: { repeatEmailForVerification: false },
  hasDeliveryOptions: false,
  forceUpdateCart: true,
  allowUnavailableProductsInGroup: true,
  checksArrivalOfSale: true,
  productSelectionExpiration: { punchCardGift: null, gameGift: null },
  punchCard: true,

  productDetails: {
    showIncludedInMenuIcons: false,
    showDetailsOnProductGroupTile: false,
    showGroupAndConfigurationSubHeader: false,
    displayNameWithFraction: false,
    showBackgroundImage: true,
    discountedPrice: { showBasePrice: true, showLabel: true },
  },
  showPriceInCatalogBottom: true,

  UIFeatures: {
    pendingOrderReceipt: {
      title: false,
      locationMark: false,
      deliveryMethod: false,
      receiptHeader: { logo: true, dateTime: true, onlinePOSOrderNumber: false, orderNumber: true },
      receiptWrapper: { header: true, VAT: false, footer: { orderNumber: false, deliveryMethod: false } },
    },
  },

  disabledAdminMenuPaths: ['synchronizations'],
  showProductGroupJsonOptions: true,
  disabledAdminFeatures: {
    catalog: disabledCatalogEditorFeatures,
    pendingOrderScreen: ['hasLoadingSpinner', 'showDeliveryMethod'],
    product: disabledProductFeatures({ upselling: false, kioskStepper: true }),
  },
  timers: { clearBasketAfterNoUpdateForMs: 7 * DAY, clearLocalizationCacheAfterMs: DAY },
}

/**
 * The folder spread must follow zeffan, or the tid6 paths would win over bm6. The copy is shallow,
 * so nested objects such as timers are the same ones zeffan holds; recordOf clones them for a
 * sandbox tenant and sets its tenantId in place of 6.
 */
export const bm6: TenantRecord = {
  ...zeffan,
  ...folder('bm6'),
  isDemoTenant: true,
  tenantGroupSystemName: 'tavrinSandbox',
}
