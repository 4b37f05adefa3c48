import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import { isProductAllowedToProceed, isProductAvailableForChannel } from '@/services/appUtils/availability'
import type { Shop } from '@/services/contracts'
import type { AppStore } from '@/store/types'
import type { ProductCatalog } from './ProductCatalog'
import type {
  CategoryElement,
  CategoryElementNode,
  GridBlockElementNode,
  ProductCatalogListNode,
  SectionHeaderElementNode,
} from '@/domains2/orders/types'

type PlacedFor = { catalog?: ProductCatalog | null; deliveryChoice?: number | null; shopId?: string | null }

/** Whether a tile will show: hidden products stay in their row, but take no place in it. */
const isVisible = (productId: string, { catalog, deliveryChoice, shopId }: PlacedFor): boolean => {
  if (!catalog) return true
  const product = catalog.activeProductMap[productId]
  if (!product || !isProductAllowedToProceed({ product }) || !isProductAvailableForChannel(product))
    return false
  const { deliveryMethodIndex } = product.options ?? {}
  if (deliveryMethodIndex && !deliveryMethodIndex.includes(deliveryChoice as number)) return false
  const hasInactiveDefault = product.groups?.some(({ appearance, options }) => {
    const selected = appearance === 'single' && options?.defaultSelected
    return selected && catalog.productMap[selected]?.isActive !== true
  })
  const isSoldHere = !shopId || !product.assortmentRules?.some((rule) => rule.shopId === shopId)
  return !hasInactiveDefault && isSoldHere
}

const emptyRow = (): GridBlockElementNode => ({
  items: [],
  objType: 'GridBlockElement',
  template: 'T3c',
  editingState: false,
})

const buildRows = (
  productIds: readonly string[],
  perRow: number,
  place: PlacedFor,
): GridBlockElementNode[] => {
  let row = emptyRow()
  const rows = [row]
  let visible = 0
  for (const id of productIds) {
    row.items.push({ id_ref: id })
    if (isVisible(id, place)) visible += 1
    if (visible < perRow) continue
    row = emptyRow()
    rows.push(row)
    visible = 0
  }
  return rows
}

/** Lays product lists out as headers and rows of tiles. */
const buildCategoryElementsFromProductLists = (
  elements: readonly (CategoryElement | CategoryElementNode)[],
  perRow = 3,
  catalog?: ProductCatalog | null,
  deliveryChoice?: number | null,
  shopId?: string | null,
): (SectionHeaderElementNode | GridBlockElementNode)[] =>
  elements.flatMap((element) => {
    const { products = [], subCategoryName } = (element as ProductCatalogListNode).props ?? {}
    if (!products.length) return []
    const gridBlocks = buildRows(products, perRow, { catalog, deliveryChoice, shopId })
    if (!subCategoryName) return gridBlocks
    const header: SectionHeaderElementNode = {
      name: subCategoryName,
      objType: 'SectionHeaderElement',
      gridBlocks,
      editingState: false,
    }
    return [header, ...gridBlocks]
  })

const CLOSED_SHOP_TEXT = 'shopComponents.gt2.shoppingCart_steps.shoppingCartStepPickupTime.shopClosed'
const LINE_START = '\n\t\t\t\t'

/** Older servers leave it to us to work out whether a shop is open. */
const isTakingOrders = async (shop: Shop, store: AppStore): Promise<boolean> =>
  shop.enabled ?? (await import('@/domains2/orders/shops/takesOrders')).shopTakesOrders(shop, store.getters)

/** Selects a shop for the way the customer wants the order; false when it is closed. */
const selectShopForDeliveryChoice = async (
  shopId: string,
  deliveryChoice: number,
  store: AppStore,
): Promise<boolean> => {
  const { useNewShopsData, useNewProductCatalog } = store.getters.featureToggles ?? {}
  const [shops] = await Promise.all([
    store.dispatch('FETCH_AND_CACHE_SHOPS', { forceRefresh: true }),
    useNewShopsData ? null : store.dispatch('FETCH_AND_CACHE_PICKUP_RULES', {}),
  ])

  const shop = shops.find(({ id }) => id === shopId)
  if (!shop || !(await isTakingOrders(shop, store))) {
    store.commit('SET_GLOBAL_INFO_DIALOG', CLOSED_SHOP_TEXT)
    return false
  }

  const { street = '', zip = '', city = '' } = shop.shopAddress ?? {}
  const selected = {
    ...shop,
    enabled: true,
    submitted: true,
    shopAddress: `${LINE_START}${street},${LINE_START}${zip}${LINE_START}${city}`,
    shopStreet: street,
    shopCityAndZip: `${LINE_START}${zip}${LINE_START}${city}\n\t\t`,
  }
  // The selected shop carries its address as display text.
  await store.dispatch('setGlobalSelectedShop', selected as unknown as Shop)
  store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: deliveryChoice })
  if (useNewProductCatalog) {
    await store.dispatch('refreshProductCatalog', {
      deliveryMethod: getDeliveryChoiceKey(deliveryChoice),
      invalidateCache: true,
    })
  }
  await store.dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
  return true
}

export const catalogPageBuilder = Object.freeze({
  buildCategoryElementsFromProductLists,
  selectShopForDeliveryChoice,
})
