import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import { SET_TENANT_SPECIFIC_DATA } from './mutation-types'
import { selectShopForDeliveryChoice } from './selectShop'
import type { AppStore } from './types'

/** The shop as it is now, and the way in which its orders are handed over. */
function rememberShop({ getters, commit, dispatch }: AppStore): () => Promise<void> {
  const { globalSelectedShop: shop, tenantSpecificData, featureToggles } = getters
  const { deliveryChoice } = tenantSpecificData
  return async () => {
    if (!shop) return
    await dispatch('setGlobalSelectedShop', shop)
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'deliveryChoice', value: deliveryChoice })
    await dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
    if (!featureToggles.useNewProductCatalog || typeof deliveryChoice !== 'number') return
    const deliveryMethod = getDeliveryChoiceKey(deliveryChoice)
    await dispatch('refreshProductCatalog', { deliveryMethod, invalidateCache: true })
  }
}

/**
 * Goes to a shop for a new basket, which `fill` makes there. When nothing comes of it, the basket that stays keeps its
 * shop.
 */
export async function startBasketAtShop(
  shopId: string,
  deliveryChoice: number,
  store: AppStore,
  fill: () => Promise<boolean>,
): Promise<boolean> {
  const goBack = rememberShop(store)
  try {
    if (!(await selectShopForDeliveryChoice(shopId, deliveryChoice, store))) return false
    if (await fill()) return true
  } catch (failure) {
    await goBack()
    throw failure
  }
  await goBack()
  return false
}
