import type { CountryTenantId, SellingTenantId } from '@/config/tenants/records'
import { coloursOf } from './colours'
import { chainSeed } from './corvane'
import { chainPlaces } from './corvane/places'
import { demoSeed } from './demo'
import { nelvoSeed } from './nelvo'
import { nothing } from './nothing'
import { pimloSeed } from './pimlo'
import { tolvikSeed } from './tolvik'
import type { Seed } from './types'
import { burgerChainSeed } from './zeffan'

export type { PunchCardRule, Seed, SeedShop, SeedVoucher, ShopHours } from './types'

/** Brands by tenant; the restaurant chain knows its countries itself. */
const brands: Record<Exclude<SellingTenantId, CountryTenantId>, () => Seed> = {
  1: demoSeed,
  2: tolvikSeed,
  3: pimloSeed,
  5: nelvoSeed,
  6: burgerChainSeed,
}

/** The data for tenants without a seed of their own: the client starts, but there are no products. */
const bareSeed = (tenantId: number): Seed => ({
  alias: `tenant-${tenantId}`,
  brandName: `Tenant ${tenantId}`,
  tenantId,
  colours: coloursOf(tenantId),
  timeZone: 'Europe/Copenhagen',
  ...nothing(),
})

const seeds = new Map<number, Seed>()

export function seedFor(tenantId: number): Seed {
  let seed = seeds.get(tenantId)
  if (!seed) {
    seed = brands[tenantId as keyof typeof brands]?.() ?? chainSeed(tenantId) ?? bareSeed(tenantId)
    seeds.set(tenantId, seed)
  }
  return seed
}

/** All that have something to sell, in the order in which the front page offers them. */
export const offeredTenants = [
  ...new Set([100, 6, ...[...Object.keys(chainPlaces), ...Object.keys(brands)].map(Number)]),
]
