import type { Router } from 'vue-router'
import { routeNames as names } from '@/router/routeNames'
import { sentElsewhereText } from '@/screens/payment/refusals'
import { CHECKOUT_RESET, SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import type { OrderNews } from '@/store/otherTabs'
import { store } from '@/store/storeInstance'

const checkoutScreens: unknown[] = [names.checkoutCart, names.checkoutCartInformation, names.checkoutStep]

/** Where customers put an order together. Whoever reads or manages something else is left in peace. */
const orderingScreens: unknown[] = [
  names.Home,
  names.shopSelection,
  names.DeliveryMethod,
  names.DeliveryAddressPicker,
  names.deliveryAddress,
  names.boothNumber,
  names.tableServing,
  names.productCatalog,
  names.productDetails,
  ...checkoutScreens,
]

/** Another tab has sent, paid or closed an order: leads on from a screen that has lost its sense by that. */
export async function showOrderNews(news: OrderNews, router: Router): Promise<void> {
  const { getters, commit } = store()
  const { name } = router.currentRoute.value
  if (name === names.pendingOrder && !getters.hasPendingOrder) return void (await router.replace('/'))
  // Whoever has begun another order goes on with that.
  if (!orderingScreens.includes(name) || getters.newOrder.productSelections.length) return
  // It is paid by now: whoever was told to pay it is told no longer.
  if (getters.globalInfoDialog === sentElsewhereText) commit(SET_GLOBAL_INFO_DIALOG, null)
  if (getters.hasPendingOrder) return void (await router.replace('/pending-order'))
  // Brands whose orders are not followed have no page that would tell.
  if (news !== 'ordered' || getters.hasPendingOrder !== undefined) return
  commit(CHECKOUT_RESET)
  if (checkoutScreens.includes(name)) await router.replace('/checkout')
  commit(SET_GLOBAL_INFO_DIALOG, 'shopComponents.gt2.payment.orderedElsewhere')
}
