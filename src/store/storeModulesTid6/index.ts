/*
 * Joins the `mainTid6` module, the path of its persisted state and the idle basket check into one
 * set.
 */
import { startIdleBasketCheck } from '@/store/basketChecks'
import type { TenantStoreModuleSet } from '@/store/tenantModules'
import { mainTid6 } from './mainTid6'

/** The burger chain and its sandbox tenants. */
const set: TenantStoreModuleSet = {
  persistedDataPaths: ['mainTid6.persistedData'],
  storeModules: { mainTid6 },
  tenantStartupActions: startIdleBasketCheck,
}

export default set
