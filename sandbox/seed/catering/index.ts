import type { PickupDateTimeRule, TenantSettings } from '@/services/contracts'
import { coloursOf } from '../colours'
import { shopsAt, type Place } from '../shopList'
import type { Seed, SeedShop } from '../types'
import { orderVoucherRule, vouchers } from '../vouchers'
import { CateringCatalog, type Department } from './builder'

export interface CateringBrand {
  tenantId: number
  alias: string
  brandName: string
  phone: string
  places: readonly Place[]
  departments: readonly Department[]
  fillPages: (catalog: CateringCatalog) => void
  pickupRules?: (shops: SeedShop[], catalog: CateringCatalog) => Omit<PickupDateTimeRule, 'tenantId'>[]
  tenantSettings?: TenantSettings
  toggles?: Record<string, unknown>
  terms: string
}

const timeZone = 'Europe/Copenhagen'

/** What a brand of the retail group starts with: food that is ordered days ahead and collected in a shop. */
export function cateringSeed(brand: CateringBrand): Seed {
  const { tenantId, alias, brandName, places, departments } = brand
  const shops = shopsAt(places, {
    brandName,
    timeZone,
    country: 'DK',
    phone: brand.phone,
    ways: ['TAKE_OUT'],
    deliveryPrice: 0,
    idOf: (index) => `00000000-0000-0000-000${tenantId}-${String(index + 1).padStart(12, '0')}`,
    numberOf: (index) => tenantId * 100 + index + 1,
  })
  const shopIds = Object.fromEntries(shops.map((shop) => [shop.shopNameAlias ?? '', shop.id]))
  const pages = new CateringCatalog(tenantId, shopIds)
  departments.forEach((department) => pages.sell(department))
  brand.fillPages(pages)

  return {
    tenantId,
    alias,
    brandName,
    timeZone,
    colours: coloursOf(tenantId),
    products: pages.catalog.products,
    categories: pages.catalog.categories,
    departments: departments.map(({ id, name }) => ({ id, name })),
    priceRules: [orderVoucherRule({ code: 'TEN', id: 'voucher-ten' }, { tenantId, percent: 10 })],
    shops,
    pickupRules: (brand.pickupRules?.(shops, pages) ?? []).map((rule) => ({ ...rule, tenantId })),
    upsellRules: [],
    upsellProductIds: [],
    vouchers: vouchers(shops),
    productTags: [],
    productAssignedTags: [],
    targetGroups: [],
    punchCardRules: [],
    funFacts: [],
    holidays: [],
    usualOrder: [],
    tenantSettings: { ...brand.tenantSettings },
    toggles: {
      newCheckoutFlow: true,
      searchForProductsAndCategories: true,
      lazyLoading: true,
      displayShopExtraInfoBoxes: true,
      shopCheckoutDeactivateByRules: true,
      ...brand.toggles,
    },
    catalogTexts: pages.catalog.texts,
    terms: brand.terms,
  }
}
