import type { Seed } from './types'

/** An empty seed for small brands to fill. */
export const nothing = (): Omit<Seed, 'tenantId' | 'alias' | 'brandName' | 'timeZone' | 'colours'> => ({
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
