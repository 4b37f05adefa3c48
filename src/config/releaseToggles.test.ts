/*
 * Checks release toggles for pairs of environment and tenant, mostly at the edges of their rules.
 */
import { expect, it, vi } from 'vitest'
import { createTransientReleaseToggles, type TransientReleaseToggles } from './releaseToggles'

// Environments are matched by prefix: "d1-env" starts with "d", which turns caching on, but not
// with "d-env", so the catalog optimization stays off for tenant 2. Likewise "production" matches
// "p".
it.each<[string, number, keyof TransientReleaseToggles, boolean]>([
  ['t-env', 2, 'productCatalogOptimization', true],
  ['p-env', 2, 'productCatalogOptimization', false],
  ['d1-env', 2, 'productCatalogOptimization', false],
  ['p-env', 100, 'productCatalogOptimization', true],
  ['d1-env', 2, 'enableProductCatalogObjectInMemoryCaching', true],
  ['f-env', 100, 'enableProductCatalogObjectInMemoryCaching', false],
  ['c-env', 100, 'enableProductCatalogReleaseOnDemand', false],
  ['production', 6, 'enableProductCatalogObjectInMemoryCaching', true],
  ['production', 100, 'priceRulesJSONDataOptimization', false],
  ['g-env', 104, 'marketingCardTransientToggle', true],
  ['p-env', 103, 'isTenantVisible', false],
  ['b-env', 103, 'isTenantVisible', true],
  ['p-env', 402, 'enableNewProductCatalogPipeline', true],
  ['p-env', 99, 'enableNewProductCatalogPipeline', false],
  ['p-env', 600, 'useInnerCoreGuard', true],
])('in %s, tenant %i has %s: %s', (environment, tenantId, toggle, on) => {
  expect(createTransientReleaseToggles(environment, tenantId)[toggle]()).toBe(on)
})

// Tenant 0 stands for a missing id. The toggle is still on, since its tenant rule accepts any id,
// and the warning is the only sign.
it('needs an environment, and warns without a tenant', () => {
  expect(() => createTransientReleaseToggles('', 100)).toThrow('Please provide ENV')
  // The empty implementation keeps the expected warning out of the test output.
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(createTransientReleaseToggles('c-env', 0).testAllTenantsTransientReleaseToggle()).toBe(true)
  expect(warn).toHaveBeenCalled()
})
