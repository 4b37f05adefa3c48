import { coloursOf } from './colours'
import { chainSeed } from './corvane'
import { demoSeed } from './demo'
import { nelvoSeed } from './nelvo'
import { nothing } from './nothing'
import { pimloSeed } from './pimlo'
import { tolvikSeed } from './tolvik'
import type { Seed } from './types'
import { burgerChainSeed } from './zeffan'

export type { PunchCardRule, Seed, SeedShop, SeedVoucher, ShopHours } from './types'

/** Brands by tenant; the restaurant chain knows its countries itself. */
const brands: Partial<Record<number, () => Seed>> = {
  1: demoSeed,
  2: tolvikSeed,
  3: pimloSeed,
  5: nelvoSeed,
  6: burgerChainSeed,
}

/** A tenant that can start, and has nothing to sell yet. */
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
    seed = brands[tenantId]?.() ?? chainSeed(tenantId) ?? bareSeed(tenantId)
    seeds.set(tenantId, seed)
  }
  return seed
}

/** The brands that the front page offers. */
export const offeredTenants = [100, 6, 101, 102, 103, 104, 1, 2, 3, 5]
