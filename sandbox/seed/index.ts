import { burgerChainSeed } from './burgerChain'
import { chainSeed } from './chain'
import type { Seed } from './types'

export type { PunchCardRule, Seed, SeedShop, SeedVoucher, ShopHours } from './types'

const brands: Record<number, Pick<Seed, 'alias' | 'brandName' | 'colours'>> = {
  1: { alias: 'demo', brandName: 'Demo', colours: { main: '#1f5fa8', paper: '#f3f7fc', ink: '#14202c' } },
  2: { alias: 'tolvik', brandName: 'Tolvik', colours: { main: '#7a2432', paper: '#faf6f3', ink: '#2a1b1c' } },
  3: { alias: 'pimlo', brandName: 'Pimlo', colours: { main: '#2c5f5d', paper: '#f3f8f6', ink: '#162423' } },
  5: { alias: 'nelvo', brandName: 'Nelvo', colours: { main: '#8a5a12', paper: '#fbf7ee', ink: '#2a2114' } },
}

/** A tenant that can start, and has nothing to sell yet. */
const bareSeed = (tenantId: number): Seed => ({
  ...(brands[tenantId] ?? { alias: `tenant-${tenantId}`, brandName: `Tenant ${tenantId}`, ...neutral }),
  tenantId,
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

const neutral = { colours: { main: '#44546a', paper: '#f6f7f9', ink: '#1c2129' } }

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
