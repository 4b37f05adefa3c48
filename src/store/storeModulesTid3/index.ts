import { startBasketChecks } from '@/store/basketChecks'
import type { TenantStoreModuleSet } from '@/store/tenantModules'

/** Catering brands without state of their own. */
const set: TenantStoreModuleSet = {
  persistedDataPaths: [],
  storeModules: {},
  tenantStartupActions: startBasketChecks,
}

export default set
