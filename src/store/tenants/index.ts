import appconfig from '@/config/appconfig'
import type { AppStore } from '@/store/types'

/** What a tenant or its business model adds to the store. */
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

/** A tenant's own set comes before that of its business model. */
const setsByTenant: Record<number, SetLoader> = {
  2: () => import('./catering').then(({ setWithHolidays }) => ({ default: setWithHolidays })),
}

const setsByBusinessModel: Record<string, SetLoader> = {
  bm2: () => import('./catering'),
  bm6: () => import('./burgers'),
  bm100: () => import('./restaurants'),
}

/** Loads the tenant's own set, or that of its business model; a tenant without a set cannot start. */
export async function loadTenantModules(): Promise<TenantStoreModuleSet> {
  const { tenantId } = appconfig
  const businessModelId = appconfig.getBusinessModelId()
  const load = setsByTenant[tenantId] ?? setsByBusinessModel[businessModelId]
  if (!load) throw new Error(`No store modules for tenant ${tenantId} of business model ${businessModelId}`)
  return (await load()).default
}
