import appconfig from '@/config/appconfig'
import type { AppStore } from '@/store/types'

/** Store modules and settings of a tenant or business model. */
export interface TenantStoreModuleSet {
  persistedDataPaths: string[]
  storeModules: Record<
    string,
    { state: () => object; getters?: object; mutations?: object; actions?: object }
  >
  /** Runs once, with the new store. */
  tenantStartupActions?: (store: AppStore) => void
}

type SetLoader = () => Promise<{ default: TenantStoreModuleSet }>

/** If a tenant has its own set, it is used instead of its business model's. */
const setsByTenant: Record<number, SetLoader> = {
  2: () => import('./catering').then(({ setWithHolidays }) => ({ default: setWithHolidays })),
}

const setsByBusinessModel: Record<string, SetLoader> = {
  bm2: () => import('./catering'),
  bm6: () => import('./burgers'),
  bm100: () => import('./restaurants'),
}

/** Loads the set of the tenant or its business model. Throws if there is none. */
export async function loadTenantModules(): Promise<TenantStoreModuleSet> {
  const { tenantId } = appconfig
  const businessModelId = appconfig.getBusinessModelId()
  const load = setsByTenant[tenantId] ?? setsByBusinessModel[businessModelId]
  if (!load) throw new Error(`No store modules for tenant ${tenantId} of business model ${businessModelId}`)
  return (await load()).default
}
