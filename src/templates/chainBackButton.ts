/*
 * Decides what the back button of the chains' top bar does and on which pages it is hidden. goBack
 * tries one thing after another: an open overlay, the receipt, a checkout step, a fixed place for
 * the page and finally the browser's history. Both results read the current route and the store's
 * getters when they are needed, so they follow the customer from page to page.
 */
import { computed } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { routeNames as names } from '@/router/routeNames'
import { pushGTMInternal } from '@/services/appUtils'
import { BusinessModelStoreTypes as types } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useTemplateContext } from '@/templates/context'
import { usePendingReceiptToggle } from '@/templates/pendingOrderClose'

/** Pages whose back button always leads to the same place, whatever the browser's history says. */
const placesBefore: Partial<Record<string, string>> = {
  [names.deliveryAddress]: '/address-selection',
  [names.DeliveryAddressPicker]: '/delivery-method',
  [names.DeliveryMethod]: '/shop-selection',
  [names.tableServing]: '/checkout',
  [names.userData]: '/user-profile',
  [names.subscriptionPlans]: '/user-profile',
  [names.AcceptSubscriptionTerms]: '/subscription-plans',
  [names.SubscriptionPlanPause]: '/subscription-plans',
  [names.SubscriptionPlanCancel]: '/subscription-plans',
  [names.AboutCorvaneToGo]: '/',
}

/**
 * Call it during a component's setup, since the route, the router and the template context are
 * injected.
 */
export function useChainBackButton() {
  const { getters, commit } = store()
  const { decreaseStep } = useTemplateContext()
  const toggleReceipt = usePendingReceiptToggle()
  const route = useRoute()
  const router = useRouter()

  // On the first three pages the button depends on the store: it appears only while the pre-screen
  // or the receipt is shown. The two pages in the default branch never have it, and all others do.
  const hideBackButton = computed(() => {
    switch (route.name) {
      case names.Home:
      case names.payment:
        return !getters.showNotificationsPreScreen
      case names.pendingOrder:
        return !getters.showPendingReceipt
      default:
        return route.name === names.SubscriptionFinished || route.name === names.obsoleteVersion
    }
  })

  // Pages whose target depends on state are handled before the table is read. Undefined means that
  // the page has no fixed place, and goBack then turns to the history.
  function placeBefore(): string | undefined {
    if (route.name === names.productCatalog) {
      const isDelivery = getters.tenantSpecificData.deliveryChoice === DeliveryChoice.DELIVERY
      return isDelivery ? '/delivery-address' : '/delivery-method'
    }
    if (route.name === names.shopSelection) return route.query.selectedShopId ? '/checkout' : '/'
    if (route.name === names.checkoutCart) {
      // A missing catalog and an empty one both leave `first` undefined, which leads to the front
      // page.
      const [first] = getters.productCatalog?.getCategories() ?? []
      return first ? `/category/${first.extId}` : '/'
    }
    return placesBefore[String(route.name)]
  }

  // The order matters. An overlay lies above the page, so it is closed first and the route stays
  // as it is. In the checkout, step 2 goes one step back, while step 0 falls through to
  // placeBefore and leaves for the first category.
  function goBack() {
    if (getters.termsAgreementShown) return commit(types.TOGGLE_SHOW_TERMS_AND_CONDITIONS)
    if (getters.infoPageShown) return commit(types.TOGGLE_SHOW_INFO_PAGE)
    if (route.name === names.pendingOrder) return toggleReceipt()
    if (route.name === names.checkoutCart && getters.getCurrentStep > 0) {
      pushGTMInternal('Checkout behavior', 'click', 'Tilbage')
      return decreaseStep()
    }
    const place = placeBefore()
    if (place) return void router.push(place)
    // Customers who opened the page by a link have no earlier page here.
    if (window.history.state?.back) router.back()
    else void router.push('/')
  }

  return { hideBackButton, goBack }
}
