import { ADD_TO_CART_BULK, REMOVE_FROM_CART_BULK, SET_TENANT_SPECIFIC_DATA } from './mutation-types'
import { loadOrderDomain } from './orderDomain'
import { prepareShop } from './selectShop'
import type { AppStore } from './types'

/**
 * Puts the basket aside, because the catalog of another shop may lack its dishes. Returns a function that brings it back, with
 * its shop, delivery method and catalog.
 */
function putBasketAside({ getters, commit, dispatch }: AppStore): () => Promise<void> {
  const { globalSelectedShop: shop, tenantSpecificData, productCatalogPure: catalog } = getters
  const { deliveryChoice } = tenantSpecificData
  // Changing the restaurant ends a group order, so its dishes aren't restored.
  const productSelections = getters.groupOrderId ? [] : [...getters.selections]
  commit(REMOVE_FROM_CART_BULK, { productSelections })
  return async () => {
    // After a reload of the front page, there is no shop yet.
    await (shop ? dispatch('setGlobalSelectedShop', shop) : dispatch('resetGlobalSelectedShop'))
    if (getters.productCatalogPure !== catalog)
      await dispatch('refreshProductCatalog', { catalog, invalidateCache: true })
    commit(ADD_TO_CART_BULK, { productSelections })
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'deliveryChoice', value: deliveryChoice })
    await dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
  }
}

/**
 * Selects a shop and calls `fill` to make a new basket there, if the customer still wants that by then. If it fails, the old
 * basket is restored.
 */
export async function startBasketAtShop(
  shopId: string,
  deliveryChoice: number,
  store: AppStore,
  isWanted: () => boolean,
  fill: () => Promise<boolean>,
): Promise<boolean> {
  const { getters, dispatch } = store
  // `fill` reads the catalog. With this toggle, the shop brings its own.
  if (!getters.featureToggles.useNewProductCatalog) {
    await loadOrderDomain()
    // If it was lost, it would look as if the shop sold nothing.
    if (!getters.productCatalogPure.products.length)
      await dispatch('refreshProductCatalog', { invalidateCache: true })
  }
  const select = await prepareShop(shopId, deliveryChoice, store, isWanted)
  if (!select) return false
  const goBack = putBasketAside(store)
  /** False if the customer has chosen another shop meanwhile, which must then stay selected. */
  const isThere = () => getters.globalSelectedShop?.id === shopId
  try {
    await select()
    if (isThere() && (await fill())) return true
  } catch (failure) {
    if (isThere()) await goBack()
    throw failure
  }
  if (isThere()) await goBack()
  return false
}
