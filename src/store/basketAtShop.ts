import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { ProductSelection } from '@/domains2/orders/types'
import { ADD_TO_CART_BULK, SET_TENANT_SPECIFIC_DATA } from './mutation-types'
import { selectShopForDeliveryChoice } from './selectShop'
import type { AppStore } from './types'

/** Remembers the basket with its shop and delivery method. Returns a function that restores them. */
function rememberBasket({ getters, commit, dispatch }: AppStore): () => Promise<void> {
  const { globalSelectedShop: shop, tenantSpecificData, featureToggles } = getters
  const { deliveryChoice } = tenantSpecificData
  // Changing the restaurant ends a group order, so its dishes aren't restored.
  const dishes = getters.groupOrderId ? [] : [...getters.selections]
  return async () => {
    if (!shop) return
    await dispatch('setGlobalSelectedShop', shop)
    const isGone = (dish: ProductSelection) =>
      !getters.selections.some(({ productSelectionId: id }) => id === dish.productSelectionId)
    commit(ADD_TO_CART_BULK, { productSelections: dishes.filter(isGone) })
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'deliveryChoice', value: deliveryChoice })
    await dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
    if (!featureToggles.useNewProductCatalog || typeof deliveryChoice !== 'number') return
    const deliveryMethod = getDeliveryChoiceKey(deliveryChoice)
    await dispatch('refreshProductCatalog', { deliveryMethod, invalidateCache: true })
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
  const goBack = rememberBasket(store)
  /** False if the customer has chosen another shop meanwhile, which must then stay selected. */
  const isThere = () => store.getters.globalSelectedShop?.id === shopId
  try {
    if (!(await selectShopForDeliveryChoice(shopId, deliveryChoice, store, isWanted))) return false
    if (isThere() && (await fill())) return true
  } catch (failure) {
    if (isThere()) await goBack()
    throw failure
  }
  if (isThere()) await goBack()
  return false
}
