import appconfig from '@/config/appconfig'
import { startBasketAtShop } from '@/store/basketAtShop'
import { getSelectionsPickableOnDate } from '@/domains2/orders/pickup/orderAgain'
import { asSoldToday } from '@/domains2/orders/selection/soldToday'
import type { ProductSelection } from '@/domains2/orders/types'
import { getUserTimeZone } from '@/services/appUtils'
import type { UserOrder } from '@/services/customer/types'
import {
  ADD_TO_CART_BULK,
  FETCH_AND_CACHE_PICKUP_RULES,
  GET_LAST_ORDER,
  PURGE_CART,
  RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS,
  SET_GLOBAL_INFO_DIALOG,
  SET_LAST_ORDER,
  SET_PREVIOUS_ORDER_TOTAL,
  SET_REORDER_STATE,
  SET_TENANT_SPECIFIC_DATA,
} from '@/store/mutation-types'
import type { AppStore } from '@/store/types'

const noOrderText = 'shopComponents.gt2.shoppingCart.noPreviousOrders'
const unavailableText = 'shopComponents.gt2.shoppingCart.productsUnavailableNotice'
const nothingAvailableText = 'shopComponents.gt2.shoppingCart.nothingAvailableNotice'

/** The dishes of an earlier order that the selected shop can make now. Tells the customer if some are missing. */
function availableSelections(order: UserOrder, { getters, commit }: AppStore): ProductSelection[] {
  const ordered = order.productSelections ?? []
  // Gifts can't be ordered again.
  const bought = ordered.filter(({ expiration }) => !expiration)
  const { productCatalog } = getters
  const kept = productCatalog
    ? getSelectionsPickableOnDate({
        productSelections: bought,
        productCatalog,
        date: getters.ShopTimeBoxHelper.relativeNowInTimeZone(getUserTimeZone()),
        tenantData: appconfig.tenantConfig,
        pickupDateTimeRules: getters.cachedPickupRules,
        shopId: getters.globalSelectedShop?.id,
      }).flatMap((selection) => asSoldToday(selection, productCatalog.getProduct(selection.productId)) ?? [])
    : []
  if (kept.length === 0) commit(SET_GLOBAL_INFO_DIALOG, nothingAvailableText)
  else if (kept.length < ordered.length) commit(SET_GLOBAL_INFO_DIALOG, unavailableText)
  return kept
}

/** Replaces the basket. Call this only once the new content is certain. */
async function fillBasket(store: AppStore, kept: ProductSelection[], deliveryChoice?: number): Promise<void> {
  const { commit, dispatch } = store
  await dispatch(PURGE_CART)
  await dispatch(RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS)
  if (deliveryChoice !== undefined) {
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'deliveryChoice', value: deliveryChoice })
    await dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
  }
  commit(ADD_TO_CART_BULK, { productSelections: kept })
  commit(SET_REORDER_STATE, { isReorder: true, filteredProductSelections: kept })
  // The basket calculates the new total.
  commit(SET_PREVIOUS_ORDER_TOTAL, 0)
}

/*
 * The answers may come late. `isWanted` tells whether the customer still waits for them: make it by `basketWish` at once when
 * the button is pressed. If it says no, nothing changes and nothing is said.
 */

/** Puts the available dishes of an earlier order into a new basket. Returns false if there are none. */
export async function orderAgain(
  order: UserOrder,
  store: AppStore,
  isWanted: () => boolean,
  deliveryChoice?: number,
): Promise<boolean> {
  await store.dispatch(FETCH_AND_CACHE_PICKUP_RULES, { forceRefresh: true })
  if (!isWanted()) return false
  const kept = availableSelections(order, store)
  if (kept.length === 0) return false
  await fillBasket(store, kept, deliveryChoice)
  return true
}

/** Orders the customer's last order again. */
export async function orderLastOrderAgain(store: AppStore, isWanted: () => boolean): Promise<boolean> {
  const { getters, commit, dispatch } = store
  // Otherwise an order from an earlier visit would be used if loading fails.
  commit(SET_LAST_ORDER, null)
  await dispatch(GET_LAST_ORDER)
  if (!isWanted()) return false
  const order = getters.userLastOrder
  if (!order?.productSelections?.length) {
    // If loading has failed, there is already a message.
    if (!getters.globalInfoDialog) commit(SET_GLOBAL_INFO_DIALOG, noOrderText)
    return false
  }
  return orderAgainAtItsShop(order, store, isWanted)
}

/** Repeats an order at its original shop. If that fails, the basket doesn't change. */
export async function orderAgainAtItsShop(
  order: UserOrder,
  store: AppStore,
  isWanted: () => boolean,
): Promise<boolean> {
  // Do everything that can fail before changing the shop.
  await store.dispatch(FETCH_AND_CACHE_PICKUP_RULES, { forceRefresh: true })
  if (!isWanted()) return false
  const deliveryChoice = order.orderOptions?.deliveryChoice as number
  return startBasketAtShop(order.shopId ?? '', deliveryChoice, store, isWanted, async () => {
    const kept = availableSelections(order, store)
    if (kept.length) await fillBasket(store, kept, deliveryChoice)
    return kept.length > 0
  })
}
