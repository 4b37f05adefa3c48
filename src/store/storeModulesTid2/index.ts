/*
 * Joins the `mainTid2` module, its persisted path and the basket checks into one set.
 */
import { startBasketChecks } from '@/store/basketChecks'
import type { TenantStoreModuleSet } from '@/store/tenantModules'
import { mainTid2 } from './mainTid2'

const set: TenantStoreModuleSet = {
  persistedDataPaths: ['mainTid2.persistedData'],
  storeModules: { mainTid2 },
  tenantStartupActions: startBasketChecks,
}

export default set
