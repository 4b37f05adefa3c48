import { BM100_ID, BM6_ID } from '../businessModels'
import { isInTenantGroup } from '../tenantGroups'
import {
  REQUIRED_TENANT_KEYS,
  corvaneGroupData,
  defaultTimezonesByTenant,
  tenantDataDefaults,
} from './defaults'
import { tenantRecordTable } from './records'
import type { DefaultTimezoneEntry, FeatureCheck, TenantConfig, TenantGroupData, TenantRecord } from './types'

export type * from './types'
export { REQUIRED_TENANT_KEYS, defaultTimezonesByTenant, tenantDataDefaults, tenantRecordTable }

/** Tenants with this id or a higher one were created with one click in the back office. They share one record. */
export const ONE_CLICK_TENANT_ID_MIN = 1_000_000

const sandboxOf = (model: string, ...ids: number[]) => Object.fromEntries(ids.map((id) => [id, model]))

export const SANDBOX_TENANT_BUSINESS_MODELS: Readonly<Record<string, string>> = Object.freeze({
  ...sandboxOf(BM100_ID, 81, 82, 83, 84, 85, 90, 91, 92, 93, 94, 95, 96, 97, 98, 99),
  ...sandboxOf(BM100_ID, 400, 401, 402, 500, 501, 502, 503),
  ...sandboxOf(BM6_ID, 86, 87, 88, 89),
})

function recordOf(tenantId: number): TenantRecord | undefined {
  const model = SANDBOX_TENANT_BUSINESS_MODELS[tenantId]
  const base = model && tenantRecordTable[model]
  if (base) return { ...structuredClone(base), tenantId }
  if (tenantId >= ONE_CLICK_TENANT_ID_MIN) return tenantRecordTable.oneClickBm100
  const name = String(tenantId)
  return Object.hasOwn(tenantRecordTable, name) ? tenantRecordTable[name] : undefined
}

export interface TenantData {
  /** Fails when the tenant's record lacks a required key. */
  getTenantData(attachFeatureCheck?: boolean): TenantConfig
  isFeatureDisabled: FeatureCheck
  getTenantGroupData(): TenantGroupData | null
  getDefaultTimezone(): DefaultTimezoneEntry | null
}

/** What is built into the client about one tenant. */
export function tenantDataProvider(tenantId: number): Readonly<TenantData> {
  const isFeatureDisabled: FeatureCheck = (area, feature) => {
    const features = getTenantData(false).disabledAdminFeatures ?? {}
    return Object.hasOwn(features, area) && features[area]!.includes(feature)
  }

  function getTenantData(attachFeatureCheck = true): TenantConfig {
    const data = {
      ...tenantDataDefaults,
      ...recordOf(tenantId),
      ...(attachFeatureCheck && { isFeatureDisabled }),
    }
    const missing = REQUIRED_TENANT_KEYS.filter((key) => !(key in data))
    if (missing.length > 0) {
      throw new Error(`Tenant ${tenantId} data in domains are lacking these configs: ${missing.join(', ')}`)
    }
    return Object.freeze(data) as TenantConfig
  }

  return Object.freeze({
    getTenantData,
    isFeatureDisabled,
    getTenantGroupData: () => (isInTenantGroup('corvaneGroup', Number(tenantId)) ? corvaneGroupData : null),
    getDefaultTimezone: () =>
      defaultTimezonesByTenant.find((entry) => entry.tenantIds.includes(Number(tenantId))) ?? null,
  })
}
