/*
 * Describes tenant 1 as a single literal, without a brand helper such as the catering records use.
 * The time units, phone rules, cloud picture settings and catalog feature list come from the
 * shared module, so editing those there changes this record together with others. The record table
 * lists it under key 1, and getTenantData lays it over the tenant defaults.
 */
import { BM100_ID } from '../../businessModels'
import { sites } from '../../env'
import type { TenantRecord } from '../types'
import {
  DAY,
  HOUR,
  MINUTE,
  danishPhoneNumbers,
  disabledCatalogEditorFeatures,
  folder,
  noReply,
  orderPictureFromCloud,
} from './shared'

/**
 * One site, sites.maker, serves as the redirect target, the website link and the source of the
 * sender address. Pickup runs from 0:00 to 23:59, and a lead time of 0 goes with same-day pickup.
 * The timers are in milliseconds: 2 * HOUR is 7,200,000 and 10 * MINUTE is 600,000. The product
 * features are spelled out here, so changes to disabledProductFeatures in the shared module do not
 * reach this tenant.
 */
export const demo: TenantRecord = {
  tenantId: 1,
  ...folder('tid1'),
  imageBmRootFolder: '/static/bm100/images',
  tenantName: 'Demo',
  businessModelId: BM100_ID,
  defaultChannelAlias: 'desktopBrowser',
  countryIsoCode: 'DK',
  currency: 'DKK',
  siteNotAvailableRedirectUrl: sites.maker,
  fromEmail: noReply(sites.maker),
  isDemoTenant: true,
  outsideLinks: { website: sites.maker },

  globalTemplates: {
    defaultGlobalTemplate: 'Demo',
    channels: [
      { channelAlias: 'kiosk', globalTemplateId: 3, dnsPattern: null },
      { channelAlias: 'desktopBrowser', globalTemplateId: 3, dnsPattern: null },
    ],
  },
  useGlobalTemplateImagePath: true,
  useImageFromCloud: orderPictureFromCloud,

  locale: 'en',
  productCatalogDefaultLocale: 'da',
  enableDynamicLocalization: false,
  vat: { value: 0 },
  cvrLength: 8,
  phoneNumberCountryCodes: danishPhoneNumbers,

  defaultLeadTime: 0,
  allowOrderPickupSameDay: true,
  defaultPickupStartTime: { hour: 0, minute: 0 },
  defaultPickupEndTime: { hour: 23, minute: 59 },
  pickupDateTimeMinutesRange: 5,
  offsetTimeMinutes: 14,
  offsetTimeMinutesRangeTo: 16,

  shopSelectionEnabled: true,
  forceShopSelection: false,
  shopHomepage: '/',
  simpleLoginForm: true,
  checkoutOptions: { repeatEmailForVerification: false },
  offersNoThanks: true,
  tillNumbersOrders: true,

  disabledAdminMenuPaths: ['synchronizations'],
  showProductGroupJsonOptions: false,
  disabledAdminFeatures: {
    catalog: disabledCatalogEditorFeatures,
    priceRules: ['globalDiscountWithMax'],
    product: [
      ...[
        'copyProduct',
        'upsellingProduct',
        'productOverrides',
        'productOptions',
        'productUiHints',
        'productSeo',
      ],
      ...[
        'productAssortmentRules',
        'upsellingProduct',
        'productGroups',
        'productConfigurations',
        'productUsage',
      ],
      ...['priceInGroup', 'foreignKeyData', 'displayName', 'defaultPrice', 'configurationStepsShown'],
      ...['overWriteStepperKiosk', 'productsByDepartment', 'productListTitle', 'subProductTitle'],
    ],
  },
  timers: {
    resetOrderStateAfterMs: DAY,
    clearBasketAfterNoUpdateForMs: 2 * HOUR,
    refreshKioskAfterInactiveForMs: 10 * MINUTE,
    clearBasketAfterNoUpdateForMsInterval: MINUTE,
    clearOrderAfterMsInterval: MINUTE,
    clearLocalizationCacheAfterMs: DAY,
  },
}
