/*
 * Joins the `mainBM100` module, the path of its persisted state and the idle basket check into one
 * set.
 */
import { startIdleBasketCheck } from '@/store/basketChecks'
import type { TenantStoreModuleSet } from '@/store/tenantModules'
import { mainBM100 } from './mainBM100'

/** The restaurant chain, in all its countries. */
const set: TenantStoreModuleSet = {
  persistedDataPaths: ['mainBM100.persistedData'],
  storeModules: { mainBM100 },
  tenantStartupActions: startIdleBasketCheck,
}

export default set
