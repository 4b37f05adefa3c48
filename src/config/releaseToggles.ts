/*
 * Decides which temporary features are on for one environment and tenant. Creating the toggles
 * reads the tenant groups once and returns functions that share them. Each function applies its
 * rule when called, so warnings about a missing tenant appear then, not at creation.
 */
import { tenantGroupMembers } from './tenantGroups'

export interface TransientReleaseToggles {
  testAllTenantsTransientReleaseToggle(): boolean
  testTransientReleaseToggle(): boolean
  marketingCardTransientToggle(): boolean
  productCatalogOptimization(): boolean
  reducingNumbersOfProductCatalogCalls(): boolean
  priceRulesJSONDataOptimization(): boolean
  isTenantVisible(): boolean
  enableNewProductCatalogPipeline(): boolean
  enableProductCatalogObjectInMemoryCaching(): boolean
  enableProductCatalogReleaseOnDemand(): boolean
  useInnerCoreGuard(): boolean
}

/** Temporary switches, worked out from environment and tenant without asking the server. */
export function createTransientReleaseToggles(envName: string, tenantId: number): TransientReleaseToggles {
  if (!envName) throw new Error('Please provide ENV')

  const chain = tenantGroupMembers('corvaneGroup')
  const sandbox = tenantGroupMembers('tavrinSandbox')
  const testing = ['c-env', 'c2-env', 'c3-env']
  // Single letters match any environment name that begins with them, "d1-env" and "production"
  // included. Names starting with b, c or f match none.
  const allButF = ['a', 'd', 't', 'e', 'g', 'o', 'q', 'p']

  // Compares beginnings, so "c-env" doesn't cover "c2-env"; that is why `testing` lists each one.
  const isEnv = (...prefixes: string[]) =>
    prefixes.some((prefix) => prefix === '*' || envName.startsWith(prefix))
  // Warns even when "*" accepts any tenant. Where an environment check stands before it and fails,
  // `&&` skips this call and its warning.
  const isTenant = (...ids: (number | '*')[]) => {
    if (!tenantId) console.warn('A release toggle depends on the tenant, but no tenant id was given')
    return ids.some((id) => id === '*' || id === tenantId)
  }

  const isTestingAllTenants = () => isEnv(...testing) && isTenant('*')

  return {
    testAllTenantsTransientReleaseToggle: isTestingAllTenants,
    testTransientReleaseToggle: () => isEnv(...testing) && isTenant(...chain),
    marketingCardTransientToggle: () => isEnv('a-env', 'b-env', 'g-env') && isTenant(...chain),
    // The chain's tenants have this everywhere, and c-env has it for all tenants.
    productCatalogOptimization: () =>
      (isEnv('a-env', 'c-env', 'd-env', 't-env') && isTenant(2, 3, 5, 6)) ||
      isEnv('c-env') ||
      isTenant(...chain),
    reducingNumbersOfProductCatalogCalls: () => isTenant(...chain),
    priceRulesJSONDataOptimization: () => isTenant(...chain) && isEnv('a-env', 'b-env', 't-env', 'g-env'),
    // Only tenant 103 is ever hidden. It compares the id directly, so a missing tenant counts as
    // visible and causes no warning.
    isTenantVisible: () => tenantId !== 103 || isEnv('b-env', 'd-spcloud-env', 'e-spcloud-env'),
    enableNewProductCatalogPipeline: () => isTenant(...chain) || isTenant(...sandbox),
    enableProductCatalogObjectInMemoryCaching: () => !isTestingAllTenants() && isEnv(...allButF),
    enableProductCatalogReleaseOnDemand: () =>
      !isTestingAllTenants() && isTenant(...chain) && isEnv(...allButF),
    useInnerCoreGuard: () => isTenant(600),
  }
}
