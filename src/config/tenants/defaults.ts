/*
 * Holds the fallback values, required keys and time zones that the tenant data provider uses. Its
 * defaults are spread beneath a tenant's record, and the merged result is then checked against
 * REQUIRED_TENANT_KEYS.
 */
import { sites } from '../env'
import type { BrandTenantId } from './records'
import type { DefaultTimezoneEntry, RequiredTenantConfig, TenantGroupData } from './types'

export const tenantDataDefaults = Object.freeze({
  smsVerificationLimit: 99999999,
  vat: 0,
  smileyReportsSearchUrl: sites.inspectionReports,
  locale: 'en',
})

/**
 * The check uses the in operator, so a defaultLeadTime of 0 counts as present.
 */
export const REQUIRED_TENANT_KEYS = [
  'businessModelId',
  'tenantId',
  'tenantName',
  'siteNotAvailableRedirectUrl',
  'defaultChannelAlias',
  'tenantIdPathName',
  'imageRootFolder',
  'fromEmail',
  'defaultLeadTime',
  'currency',
  'countryIsoCode',
] as const satisfies readonly (keyof RequiredTenantConfig)[]

export const corvaneGroupData: TenantGroupData = {
  phoneNumber: { minLengthMap: { DK: 11, GL: 8 }, maxLengthMap: { DK: 11, GL: 22 } },
}

const zone = (
  countryIsoCode: string,
  countryName: string,
  timezone: string,
  timezoneOffset: string,
): Omit<DefaultTimezoneEntry, 'tenantIds'> => ({ countryIsoCode, countryName, timezone, timezoneOffset })

const denmark = zone('DK', 'Denmark', 'Europe/Copenhagen', '+01:00')

/**
 * Tenants that share one zone object are grouped together below, so reuse denmark: a second, equal
 * object would give a second entry.
 */
const zones: Record<BrandTenantId, typeof denmark> & Record<number, typeof denmark> = {
  ...{ 1: denmark, 2: denmark, 3: denmark, 4: denmark, 5: denmark, 6: denmark, 100: denmark, 109: denmark },
  ...{ 200: denmark, 300: denmark, 600: denmark, 700: denmark, 800: denmark, 900: denmark },
  101: zone('GL', 'Greenland', 'America/Godthab', '-03:00'),
  102: zone('FO', 'Faroe Islands', 'Atlantic/Faroe', '+00:00'),
  103: zone('NO', 'Norway', 'Europe/Oslo', '+01:00'),
  104: zone('DE', 'Germany', 'Europe/Berlin', '+01:00'),
}

/**
 * Set compares by reference, so the 14 ids that point to denmark yield one entry.
 */
export const defaultTimezonesByTenant: readonly DefaultTimezoneEntry[] = [
  ...new Set(Object.values(zones)),
].map((entry) => ({
  tenantIds: Object.keys(zones)
    .map(Number)
    .filter((id) => zones[id] === entry),
  ...entry,
}))
