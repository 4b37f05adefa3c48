import { markRaw, shallowRef } from 'vue'
import appconfig from '@/config/appconfig'
import { appClock } from '@/domains2/libraries/appClock'
import { DateRuleType } from '@/domains2/libraries/enums'
import { dateInZone, getUserTimeZone, localDate } from '@/domains2/libraries/localDate'
import { copyObject } from '@/domains2/libraries/Utils'
import { categoryElementOperations } from '@/domains2/orders/catalog/pages'
import { productManager } from '@/domains2/orders/catalog/enrich'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import {
  getProductCatalogDataForEditingOrder,
  withOrderedProductsActive,
} from '@/domains2/orders/selection/contents'
import type { PriceRule, ProductCatalogData } from '@/domains2/orders/types'
import { flowSetting } from '@/services/appUtils/session'
import { buildCategoryElementsFromProductLists } from '@/domains2/orders/catalog/pageRows'
import type { Getters } from '@/store/types'

const lifetimeMs = 300_000
const sweepMs = 10_000
const kioskProductsPerRow = 3

interface CatalogSource {
  recomputeProductCatalog: boolean
  enrichedProductCatalogData: ProductCatalogData
  priceRules: PriceRule[]
}

interface CacheEntry {
  value: ProductCatalog
  until: number
  /** False for staff, whose catalog has the prices of the order that they edit. */
  isShopFlow: boolean
}

/** Before the router's guards have run, only the address tells whether the page is for staff. */
const isShopFlow = (): boolean =>
  flowSetting.isFlow('shop') ||
  (!flowSetting.isFlow('admin') && !window.location.pathname.startsWith('/admin'))

const shopIdOf = (getters: Getters): string | undefined => getters.chosenShop?.id

/** Whether the catalog depends on the pickup date. */
const hasPickupDiscounts = ({ priceRules }: CatalogSource): boolean =>
  Boolean(appconfig.tenantConfig.isUVTenant) &&
  priceRules.some(({ dateRule }) => dateRule === DateRuleType.pickupDate)

const cacheKeyOf = (source: CatalogSource, getters: Getters): string =>
  [
    'productCatalogCache',
    shopIdOf(getters),
    hasPickupDiscounts(source) && getters.getPickupDate,
    getters.orderEditOriginalOrder?.extId,
  ]
    .filter(Boolean)
    .join('-')

/** Arranges the products of kiosk pages that only have product lists. */
function buildKioskPages(catalog: ProductCatalog, getters: Getters, shopId: string | undefined): void {
  const channel = appconfig.channelAlias()
  const deliveryChoice = getters.tenantSpecificData?.deliveryChoice ?? null
  for (const category of catalog.categories) {
    if (!categoryElementOperations.isKioskProductListCategory(category, channel)) continue
    const nodes = buildCategoryElementsFromProductLists(
      category.elements,
      kioskProductsPerRow,
      catalog,
      deliveryChoice,
      shopId,
    )
    category.elements = categoryElementOperations.mapElementsForKiosk(nodes, catalog)
    category.isQelCategory = true
  }
}

function buildCatalog(
  rawData: ProductCatalogData,
  priceRules: PriceRule[],
  getters: Getters,
  shopFlow: boolean,
): ProductCatalog {
  const shopId = shopIdOf(getters)
  const pickupTimeZone = getters.pickupTimeZone ?? ''
  const userTimeZone = getUserTimeZone()
  const currentDate = dateInZone(appClock.getDate(), pickupTimeZone)

  // Building the catalog changes its input, so use a copy.
  let data = copyObject(rawData)
  if (!shopFlow) data = getProductCatalogDataForEditingOrder(data, getters.selections)
  // Ordered products stay available while staff edit the order, even if they are no longer sold.
  const changedOrder = getters.orderEditOriginalOrder
  if (changedOrder) data = withOrderedProductsActive(data, changedOrder.productSelections)

  const catalog = appconfig.tenantConfig.isUVTenant
    ? productManager.createEnrichedProductCatalog(
        data,
        priceRules,
        shopId,
        pickupTimeZone,
        userTimeZone,
        currentDate,
        {
          isAdmin: !shopFlow,
          orderPickupDate: getters.getPickupDate,
        },
      )
    : new ProductCatalog({
        ...data,
        priceRules,
        selectedShopId: shopId,
        pickupTimeZone,
        userTimeZone,
        currentDate,
      })
  buildKioskPages(catalog, getters, shopId)
  return markRaw(catalog)
}

/** Builds the catalog for the selected shop and pickup date, and caches the last ones. */
export function createCatalogObjects() {
  const entries = new Map<string, CacheEntry>()
  const buildsOnlyForShops = appconfig.transientReleaseToggles.reducingNumbersOfProductCatalogCalls()

  // A page may stay open for days, but offers change every day.
  const today = shallowRef(localDate(new Date()))

  setInterval(() => {
    const day = localDate(new Date())
    if (day !== today.value) entries.clear()
    today.value = day
    for (const [key, entry] of entries) if (entry.until <= Date.now()) entries.delete(key)
  }, sweepMs)

  return {
    compute(source: CatalogSource, getters: Getters): ProductCatalog | undefined {
      // Always read this, so that the getter runs again on the next day.
      void today.value
      const key = cacheKeyOf(source, getters)
      const shopFlow = isShopFlow()
      // Always read this, so that the getter runs again when new data arrive.
      const rawData = source.enrichedProductCatalogData
      if (shopFlow) {
        // The catalog hasn't loaded. An empty one would make all dishes in the basket look unavailable.
        if (!rawData.products.length) return undefined
        const entry = entries.get(key)
        if (entry?.isShopFlow && entry.until > Date.now()) return entry.value
        if (!source.recomputeProductCatalog && !shopIdOf(getters) && buildsOnlyForShops) return undefined
      }
      const value = buildCatalog(rawData, source.priceRules, getters, shopFlow)
      entries.set(key, { value, until: Date.now() + lifetimeMs, isShopFlow: shopFlow })
      return value
    },
    /** Clears the whole cache, because the catalogs of all dates come from the same data. */
    forget: (): void => entries.clear(),
  }
}
