import { coloursOf } from './colours'
import { chainSeed } from './corvane'
import { nelvoSeed } from './nelvo'
import { pimloSeed } from './pimlo'
import { tolvikSeed } from './tolvik'
import type { Seed } from './types'
import { burgerChainSeed } from './zeffan'

export type { PunchCardRule, Seed, SeedShop, SeedVoucher, ShopHours } from './types'

/** Brands by tenant; the restaurant chain knows its countries itself. */
const brands: Partial<Record<number, () => Seed>> = {
  2: tolvikSeed,
  3: pimloSeed,
  5: nelvoSeed,
  6: burgerChainSeed,
}

/** A tenant that can start, and has nothing to sell yet. */
const bareSeed = (tenantId: number): Seed => ({
  ...(tenantId === 1
    ? { alias: 'demo', brandName: 'Demo' }
    : { alias: `tenant-${tenantId}`, brandName: `Tenant ${tenantId}` }),
  tenantId,
  colours: coloursOf(tenantId),
  timeZone: 'Europe/Copenhagen',
  products: [],
  categories: [],
  departments: [],
  priceRules: [],
  shops: [],
  pickupRules: [],
  capacityRules: [],
  upsellRules: [],
  upsellProductIds: [],
  vouchers: [],
  productTags: [],
  productAssignedTags: [],
  targetGroups: [],
  punchCardRules: [],
  funFacts: [],
  holidays: [],
  usualOrder: [],
  tenantSettings: {},
  toggles: {},
  catalogTexts: {},
  terms: '',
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
