import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { ProductSelection } from '@/domains2/orders/types'
import { ADD_TO_CART_BULK, SET_TENANT_SPECIFIC_DATA } from './mutation-types'
import { selectShopForDeliveryChoice } from './selectShop'
import type { AppStore } from './types'

/** The basket's shop, the way in which it is handed over, and the dishes that other shops don't sell. */
function rememberBasket({ getters, commit, dispatch }: AppStore): () => Promise<void> {
  const { globalSelectedShop: shop, tenantSpecificData, featureToggles } = getters
  const { deliveryChoice } = tenantSpecificData
  // Who leaves the restaurant has left the friends who order there.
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
 * Goes to a shop for a new basket, which `fill` makes there. When nothing comes of it, the old basket stays as it was.
 */
export async function startBasketAtShop(
  shopId: string,
  deliveryChoice: number,
  store: AppStore,
  fill: () => Promise<boolean>,
): Promise<boolean> {
  const goBack = rememberBasket(store)
  /** Whoever has chosen yet another shop meanwhile stays there. */
  const isThere = () => store.getters.globalSelectedShop?.id === shopId
  try {
    if (!(await selectShopForDeliveryChoice(shopId, deliveryChoice, store))) return false
    if (isThere() && (await fill())) return true
  } catch (failure) {
    if (isThere()) await goBack()
    throw failure
  }
  if (isThere()) await goBack()
  return false
}
