export type ThirdPartyScript =
  | 'GOOGLE_TAG_MANAGER'
  | 'FACEBOOK_PIXEL'
  | 'FACEBOOK_SDK'
  | 'DYNATRACE'
  | 'COOKIES_INFORMATION'
  | 'HOTJAR_TRACKING'

type PerTenant<T> = Record<string, T>

export interface ZonedId {
  prod: string
  nonProd: string
}

export interface TenantRow {
  tid: number
  businessModelId: string
  tenantGroupSystemName?: string
  map: string[]
}

/** The start page's data about all tenants. */
export interface TenantMap {
  allowedEnvironments: string[]
  allowedChannelChangeRules: PerTenant<string[]>
  breakPointRules: PerTenant<Record<string, { lowerLimit: number; upperLimit: number }>>
  thirdPartyScriptRules: PerTenant<Record<string, '*' | ThirdPartyScript[]>>
  GTM: PerTenant<ZonedId | false>
  hotJarId: PerTenant<ZonedId | string>
  urlTenantMapping: { urlSubString: string; tenantName: string }[]
  FB_PIXEL: PerTenant<string | false>
  FB_SDK_APP_ID: PerTenant<string | false>
  UA: PerTenant<string | false>
  tenantsData: PerTenant<TenantRow>
  tenantTitle: PerTenant<string>
  tenantBodyBackgroundColor: Record<string, number[]>
}

/** Ignores inherited members, so that a word from the address such as "constructor" finds nothing. */
export const own = <T>(record: Record<string, T>, key: string | number): T | undefined =>
  Object.hasOwn(record, String(key)) ? record[String(key)] : undefined

/** All names of all tenants. If two share a name, the higher tenant id wins. */
export function tenantAliases(map: TenantMap): Map<string, number> {
  const rows = Object.values(map.tenantsData).sort((a, b) => a.tid - b.tid)
  return new Map(rows.flatMap((row) => row.map.map((alias) => [alias, row.tid] as const)))
}
