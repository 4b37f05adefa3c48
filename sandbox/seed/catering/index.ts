/*
 * Turns the description of one catering brand into a complete Seed. Shops are built first, because
 * the catalogue takes their ids; then the departments and the brand's own pages fill the
 * catalogue, and voucher patterns, limits and texts are read from it last. Settings that the
 * brands share are merged with the brand's own, and the brand wins where both name the same
 * toggle.
 */
import type { TenantSettings } from '@/services/contracts'
import { coloursOf } from '../colours'
import { shopsAt, type Place } from '../shopList'
import { danishHolidays } from '../holidays'
import type { Seed } from '../types'
import { orderVoucherRule, voucherRule, vouchers } from '../vouchers'
import { CateringCatalog, type Department } from './builder'
import { closedOnHolidays, shortNewYearsEve, type Limit, type PickupRule } from './rules'

export interface CateringBrand {
  tenantId: number
  alias: string
  brandName: string
  phone: string
  places: readonly Place[]
  departments: readonly Department[]
  fillPages: (catalog: CateringCatalog) => void
  /** Days on which some dishes or shops are closed, besides holidays. Looks up dishes by key and shops by alias. */
  limits?: (
    product: (key: string) => string,
    shop: (alias: string) => string,
  ) => {
    pickup: readonly PickupRule[]
    capacity: readonly Limit[]
  }
  tenantSettings?: TenantSettings
  /**
   * Spread after the common toggles, so lazyLoading: false here switches that default off.
   */
  toggles?: Record<string, unknown>
  terms: string
}

const timeZone = 'Europe/Copenhagen'

/** The data that all catering brands have in common. */
export function cateringSeed(brand: CateringBrand): Seed {
  const { tenantId, alias, brandName, places, departments } = brand
  const shops = shopsAt(places, {
    brandName,
    timeZone,
    country: 'DK',
    phone: brand.phone,
    ways: ['TAKE_OUT'],
    deliveryPrice: 0,
    // A one-digit tenantId keeps the fourth group at four characters: the first shop of tenant 7
    // ends in 0007-000000000001.
    idOf: (index) => `00000000-0000-0000-000${tenantId}-${String(index + 1).padStart(12, '0')}`,
    // Tenant 7 gets 701, 702 and so on, which stays clear of tenant 8 for up to 100 shops.
    numberOf: (index) => tenantId * 100 + index + 1,
  })
  const shopIds = Object.fromEntries(shops.map((shop) => [shop.shopNameAlias ?? '', shop.id]))
  const pages = new CateringCatalog(tenantId, shopIds)
  departments.forEach((department) => pages.sell(department))
  // Must come before soldAlone and limits below, which read the catalogue as the pages have left
  // it.
  brand.fillPages(pages)
  // Throws, so that a misspelt alias stops the seed instead of putting undefined into a rule.
  const shopNamed = (name: string) => {
    const id = shopIds[name]
    if (!id) throw new Error(`No shop is called "${name}"`)
    return id
  }
  // Products that can't be chosen by themselves are left out of the pattern of the ONCE voucher.
  const soldAlone = pages.catalog.products
    .filter((product) => product.canBeInRootOfProductSelection)
    .map(({ id }) => id)
  const limits = brand.limits?.((key) => pages.idOf(key), shopNamed)

  return {
    tenantId,
    alias,
    brandName,
    timeZone,
    colours: coloursOf(tenantId),
    products: pages.catalog.products,
    categories: pages.catalog.categories,
    departments: departments.map(({ id, name }) => ({ id, name })),
    priceRules: [
      orderVoucherRule({ code: 'TEN', id: 'voucher-ten' }, { tenantId, percent: 10 }),
      voucherRule(
        { code: 'ONCE', id: 'voucher-once' },
        { tenantId, discountType: 'percentDiscount', discountValue: 25, productPattern: soldAlone },
      ),
    ],
    shops,
    pickupRules: [closedOnHolidays, shortNewYearsEve, ...(limits?.pickup ?? [])].map((rule) => ({
      ...rule,
      tenantId,
      isActive: true,
    })),
    capacityRules: (limits?.capacity ?? []).map((rule) => ({ ...rule, tenantId })),
    upsellRules: [],
    upsellProductIds: [],
    // Catering brands have no fries.
    vouchers: vouchers(shops).filter(({ code }) => code !== 'FRIES'),
    productTags: [],
    productAssignedTags: [],
    targetGroups: [],
    punchCardRules: [],
    funFacts: [],
    holidays: [...danishHolidays],
    usualOrder: [],
    tenantSettings: { ...brand.tenantSettings },
    toggles: {
      newCheckoutFlow: true,
      searchForProductsAndCategories: true,
      lazyLoading: true,
      dividerBetweenProductsInBasket: true,
      displayShopExtraInfoBoxes: true,
      shopCheckoutDeactivateByRules: true,
      postpaidOrdersEnabled: true,
      ...brand.toggles,
    },
    catalogTexts: pages.catalog.texts,
    terms: brand.terms,
  }
}
