import type { Router } from 'vue-router'
import { routeNames as names } from '@/router/routeNames'
import { pageAhead } from '@/router/whereabouts'
import { sentElsewhereText } from '@/screens/payment/refusals'
import { isLateText } from '@/store/modules/cart/sentOrders'
import { CHECKOUT_RESET, SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import type { OrderNews } from '@/store/otherTabs'
import { store } from '@/store/storeInstance'

const checkoutScreens: unknown[] = [names.checkoutCart, names.checkoutCartInformation, names.checkoutStep]

/** The screens on which customers put an order together. Customers on other pages aren't interrupted. */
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

/** Called when another tab has sent, paid or closed an order. Leaves a screen that is only useful before that. */
export async function showOrderNews(news: OrderNews, router: Router): Promise<void> {
  const { getters, commit } = store()
  // Customers on the way to another page are treated as if they had arrived.
  const { name } = pageAhead() ?? router.currentRoute.value
  if (name === names.pendingOrder && !getters.hasPendingOrder) return void (await router.replace('/'))
  // Customers who have begun another order stay on their page.
  if (!orderingScreens.includes(name) || getters.newOrder.productSelections.length) return
  // The order is paid now, so the message that asks to pay it in the other tab is closed.
  if (getters.globalInfoDialog === sentElsewhereText) commit(SET_GLOBAL_INFO_DIALOG, null)
  if (getters.hasPendingOrder) return void (await router.replace('/pending-order'))
  // Catering has no page that follows an order, so its confirmation is shown.
  if (news !== 'ordered' || getters.hasPendingOrder !== undefined) return
  commit(CHECKOUT_RESET)
  if (checkoutScreens.includes(name)) await router.replace('/checkout')
  // Whoever has to tell the shop of an allergy must not read that there is nothing more to do.
  if (!isLateText(getters.globalInfoDialog))
    commit(SET_GLOBAL_INFO_DIALOG, 'shopComponents.gt2.payment.orderedElsewhere')
}
