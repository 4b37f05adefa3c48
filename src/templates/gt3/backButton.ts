/*
 * Decides whether a screen has a back button and what a press on it does. Visibility and action
 * are worked out separately from the route, the channel and the store, so a caller has to use both
 * results. The pending order, the basket and kiosks pass the press on to the chain's shared back
 * button, unless something open has to be closed first or a kiosk has to return to its order.
 */
import { computed } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { routeNames as names } from '@/router/routeNames'
import { mainTid6MutationTypes as types } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useChainBackButton } from '@/templates/chainBackButton'

/** Routes without a back button, because the logo leads to the same page or there is nothing to go back to. */
const routesWithoutBack: unknown[] = [
  names.Home,
  names.payment,
  names.nutritionalInformation,
  names.shopSelection,
  names.DeliveryMethod,
  names.tableServing,
  names.CheckEmail,
  names.SubscriptionFinished,
  names.InitializeSubscription,
  names.TradingConditions,
  names.SubscriptionPaymentMethod,
  names.SubscriptionPaymentFailed,
  names.deliveryAddress,
  names.DeliveryAddressPicker,
  names.SubscriptionPaymentDone,
  names.AcceptSubscriptionTerms,
  names.AcceptCorvanePointsTerms,
]

/** Routes with a back button on kiosks, which have neither a logo nor the browser's buttons. */
const kioskRoutesWithBack: unknown[] = [
  names.checkoutCart,
  names.tableServing,
  names.deliveryAddress,
  names.DeliveryAddressPicker,
]

export function useBackButton() {
  const { getters, commit } = store()
  const route = useRoute()
  const router = useRouter()
  const chain = useChainBackButton()
  const isKiosk = appconfig.channelAlias() === channelEnum.kiosk

  // The two lists work in opposite ways: a route in neither of them has a button in the browser
  // but none on a kiosk. A pending order brings the button to every kiosk route; only the page of
  // the order itself leaves the decision to the chain.
  const hideBackButton = computed(() => {
    if (route.name === names.pendingOrder) return chain.hideBackButton.value
    if (isKiosk) return !kioskRoutesWithBack.includes(route.name) && !getters.hasPendingOrder
    return routesWithoutBack.includes(route.name)
  })

  // The first match wins. With the terms open on the user profile, a press only toggles them and
  // the customer stays on the page.
  function goBack() {
    if (getters.termsAgreementShown) return commit(types.TOGGLE_SHOW_TERMS_AND_CONDITIONS)
    if (getters.infoPageShown) return commit(types.TOGGLE_SHOW_INFO_PAGE)
    // The order's own page is left out, as the press would otherwise lead to the page that is
    // already shown.
    if (isKiosk && getters.hasPendingOrder && route.name !== names.pendingOrder)
      return void router.push('/pending-order')
    if (isKiosk || route.name === names.checkoutCart || route.name === names.pendingOrder)
      return chain.goBack()
    void router.push(route.name === names.productCatalog ? '/delivery-method' : '/')
  }

  return { hideBackButton, goBack }
}
