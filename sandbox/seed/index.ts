import { burgerChainSeed } from './zeffan'
import { chainSeed } from './corvane'
import { coloursOf } from './colours'
import type { Seed } from './types'

export type { PunchCardRule, Seed, SeedShop, SeedVoucher, ShopHours } from './types'

const brands: Record<number, Pick<Seed, 'alias' | 'brandName'>> = {
  1: { alias: 'demo', brandName: 'Demo' },
  2: { alias: 'tolvik', brandName: 'Tolvik' },
  3: { alias: 'pimlo', brandName: 'Pimlo' },
  5: { alias: 'nelvo', brandName: 'Nelvo' },
}

/** A tenant that can start, and has nothing to sell yet. */
const bareSeed = (tenantId: number): Seed => ({
  ...(brands[tenantId] ?? { alias: `tenant-${tenantId}`, brandName: `Tenant ${tenantId}` }),
  tenantId,
  colours: coloursOf(tenantId),
  timeZone: 'Europe/Copenhagen',
  products: [],
  categories: [],
  departments: [],
  priceRules: [],
  shops: [],
  pickupRules: [],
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
    seed = (tenantId === 6 ? burgerChainSeed() : chainSeed(tenantId)) ?? bareSeed(tenantId)
    seeds.set(tenantId, seed)
  }
  return seed
}

/** The brands that the front page offers. */
export const offeredTenants = [100, 6, 101, 102, 103, 104, 1, 2, 3, 5]
