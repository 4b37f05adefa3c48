/*
 * Supplies the tenant records with time units, small builders for addresses and folders, and lists
 * of disabled staff features. The constants are handed out by reference, so records that use one
 * share the same object.
 */
import type { PhoneNumberCountryCodes, TenantRecord } from '../types'

export const MINUTE = 60_000
export const HOUR = 60 * MINUTE
/**
 * 24 * 3,600,000 = 86,400,000 ms.
 */
export const DAY = 24 * HOUR

export const noReply = (site: string): string => `no-reply@${site.replace(/^https?:\/\/(www\.)?/, '')}`

/**
 * The mask is 11 characters long with its spaces, the same as the DK limits in corvaneGroupData.
 */
export const danishPhoneNumbers: PhoneNumberCountryCodes = {
  allowed: ['DK'],
  default: 'DK',
  mask: '## ## ## ##',
}

export const orderPictureFromCloud: TenantRecord['useImageFromCloud'] = {
  pendingOrder: true,
  useBottomImagesWrapperBg: false,
  usePunchBottomImagesBg: false,
  useFlamesBackgroundLogin: false,
}

/**
 * Encoding keeps spaces or an ampersand in a brand name from breaking the query.
 */
export const inspectionReportsOf = (base: string, brand: string): string =>
  `${base}/?k=${encodeURIComponent(brand)}`

/** A record's own folder of pictures, named like the record. */
export const folder = (name: string): Pick<TenantRecord, 'tenantIdPathName' | 'imageRootFolder'> => ({
  tenantIdPathName: name,
  imageRootFolder: `/static/${name}/images`,
})

/**
 * isFeatureDisabled compares these strings exactly, including case.
 */
export const disabledCatalogEditorFeatures = [
  'appendTemplate',
  'appendExternalID',
  'confirmationDialog',
  'catalogImagesDialog',
  'refreshShopsOnMounted',
  'splitCatalogIntoSections',
  'transformCatalogElements',
]

const productFeaturesUntilDelivery = [
  'productOverrides',
  'productOptions',
  'productUiHints',
  'productSeo',
  'productAssortmentRules',
  'upsellingProduct',
  'productGroups',
  'productConfigurations',
  'productUsage',
  'foreignKeyData',
  'displayName',
  'defaultPrice',
  'configurationStepsShown',
  'productDeliveryMethods',
]
const productFeaturesFromDepartment = [
  'productsByDepartment',
  'productListTitle',
  'subProductTitle',
  'groupOptionsInputs',
]

/** Features of the staff product page that the catering and burger brands do without. */
export const disabledProductFeatures = (options: { upselling: boolean; kioskStepper: boolean }): string[] => [
  'copyProduct',
  ...(options.upselling ? ['upsellingProduct'] : []),
  ...productFeaturesUntilDelivery,
  ...(options.kioskStepper ? ['overwriteStepperKiosk'] : []),
  ...productFeaturesFromDepartment,
]
