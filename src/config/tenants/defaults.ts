import { sites } from '../env'
import type { DefaultTimezoneEntry, RequiredTenantConfig, TenantGroupData } from './types'

export const tenantDataDefaults = Object.freeze({
  smsVerificationLimit: 99999999,
  vat: 0,
  smileyReportsSearchUrl: sites.inspectionReports,
  locale: 'en',
})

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
  tenantIds: number[],
  countryIsoCode: string,
  countryName: string,
  timezone: string,
  timezoneOffset: string,
): DefaultTimezoneEntry => ({ tenantIds, countryIsoCode, countryName, timezone, timezoneOffset })

export const defaultTimezonesByTenant: readonly DefaultTimezoneEntry[] = [
  zone(
    [1, 2, 3, 4, 5, 6, 100, 109, 200, 300, 600, 700, 800, 900],
    'DK',
    'Denmark',
    'Europe/Copenhagen',
    '+01:00',
  ),
  zone([101], 'GL', 'Greenland', 'America/Godthab', '-03:00'),
  zone([102], 'FO', 'Faroe Islands', 'Atlantic/Faroe', '+00:00'),
  zone([103], 'NO', 'Norway', 'Europe/Oslo', '+01:00'),
  zone([104], 'DE', 'Germany', 'Europe/Berlin', '+01:00'),
]
