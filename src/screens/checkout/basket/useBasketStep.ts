/*
 * Runs the basket step of the checkout. On setup it refreshes a member's prices, keeps the total
 * of a repeated order and collects waiting gifts. After that goToNextStep is the main path: it
 * passes the group order, the offer dialog and the refusals in turn, and any of them can end the
 * attempt. As it waits between these stages, it reads the current step and the dialog state again
 * before acting. Closing the dialog can start the same path anew.
 */
import { computed, onMounted, ref } from 'vue'
import { useRoute } from 'vue-router'
import appconfig from '@/config/appconfig'
import { lacksOfferedProducts } from '@/domains2/orders/catalog/upsell'
import { lacksSecondUnit } from '@/domains2/orders/pricing/otherBrandsG1/discounts'
import { logPageLoaded } from '@/providers/LoggerProvider'
import { afterAnswer, afterPaint } from '@/services/afterPaint'
import { prepareGTMeCommerceData, pushGTMeCommerceData, pushGTMInternal } from '@/services/appUtils'
import { reportFault } from '@/services/faults'
import {
  ADD_GLOBAL_ERROR,
  CART_INCREASE_STEP,
  GATHER_USER_DATA,
  SET_EXPERIMENT_ID,
  SET_PICKED_RECOMMENDED_PRODUCTS,
  SET_PREVIOUS_ORDER_TOTAL,
  SET_RECOMMENDED_PRODUCTS,
  SET_UPSELL_MODAL_STATE,
} from '@/store/mutation-types'
import { patience, within } from '@/services/waits'
import { store } from '@/store/storeInstance'
import { collectWaitingGifts } from '@/store/waitingGifts'
import { isMembershipAwaited } from '../useAwaitedMembership'
import { fetchUpsellDialog, sendFeedback } from './upsell'
import { useGroupOrder } from './useGroupOrder'

const nothingToPayText = 'You can not proceed to checkout before you add a non-gift product in your basket'

/** The functions of the basket step: discounts, gifts, group orders, offers and going on to the next step. */
export function useBasketStep() {
  const { getters, commit, dispatch } = store()
  const route = useRoute()
  const isBM100 = appconfig.isBM100()

  const totalDiscountLoading = ref(false)
  const openUpsellDialog = ref(false)
  const group = useGroupOrder()

  // Reads the account again for those whose prices may depend on it, and returns at once for
  // everybody else. The loading flag is set before the first wait, so it is already true when
  // setup returns.
  async function refreshMembershipDiscount() {
    const { enableSubscription, enableCorvanePoints } = getters.featureToggles
    const isMember =
      getters.isSubscribed || getters.isEmployee || getters.isCorvanePointsMember || isMembershipAwaited()
    if (!getters.applicationUserLoggedIn || !isMember || (!enableSubscription && !enableCorvanePoints)) return
    totalDiscountLoading.value = true
    try {
      // The time limit keeps a silent service from holding the loading state, and finally clears
      // it after a failure as well.
      await within(patience.page, dispatch(GATHER_USER_DATA))
    } finally {
      totalDiscountLoading.value = false
    }
  }
  /** Remembers the total of a repeated order before the customer changes it. */
  function keepReorderedTotal() {
    // A kept total of 0 counts as not yet kept, so a later visit to the basket does not overwrite
    // the first amount.
    if (getters.isReorderState && getters.originalPreviousOrderTotal === 0) {
      commit(SET_PREVIOUS_ORDER_TOTAL, getters.totalPrice)
    }
  }

  // The total is kept after the refresh, since the new account data can change the prices.
  // Customers without a membership get there too, because the refresh simply returns for them. If
  // it fails, the total is not kept and the error is shown.
  refreshMembershipDiscount()
    .then(keepReorderedTotal)
    .catch((failure: unknown) => dispatch(ADD_GLOBAL_ERROR, failure))
  collectWaitingGifts().catch(reportFault)

  onMounted(() => {
    // Loads the dialog ahead of time so that the press on the button need not wait for it.
    // hasUpsellDialog is declared further down, which works because this callback runs after setup
    // has finished.
    if (hasUpsellDialog.value) void afterPaint().then(fetchUpsellDialog)
    appconfig.fbPixel('track', 'InitiateCheckout')
    pushGTMInternal('Checkout', 'visit', 'Init')
    logPageLoaded(String(route.name))
  })

  // Tells whether a dialog may come at all, not whether it is due now. In the BM100 case
  // crossSellBasket turns off the dialog based on rules, but not the one based on recommendations.
  const hasUpsellDialog = computed(() => {
    const { crossSellRules, crossSellBasket } = getters.featureToggles
    if (!isBM100) return Boolean(crossSellRules)
    return getters.useRecommendations || Boolean(crossSellRules && !crossSellBasket)
  })
  // Recommendations are enough on their own. Otherwise the cart is compared with the ids of the
  // products that the rules offer. Once the modal state is set, no further offer is due.
  const isUpsellDue = () =>
    hasUpsellDialog.value &&
    !getters.upsellModalOpenState &&
    (getters.useRecommendations ||
      (!getters.featureToggles.crossSellBasket &&
        lacksOfferedProducts(getters.cartProducts, Object.keys(getters.upsellRulesProducts))))

  /** Some tenants don't accept orders that cost nothing. */
  function refusesEmptyBill() {
    const { disableZeroBasketOrders } = getters.tenantSettings ?? {}
    // Only a total of exactly 0 is refused, so a total that is still undefined passes.
    if (isBM100 || !disableZeroBasketOrders?.isDisabled || getters.totalPrice !== 0) return false
    void dispatch(ADD_GLOBAL_ERROR, {
      friendlyMessage: disableZeroBasketOrders.errorText || nothingToPayText,
    })
    return true
  }

  /** The platform refuses a "two for one" dish without its second unit. Say so here, where customers can add it. */
  function refusesHalfPair() {
    const { productCatalog, cartProducts } = getters
    if (!productCatalog || !lacksSecondUnit(cartProducts, productCatalog, true)) return false
    void dispatch(ADD_GLOBAL_ERROR, { errorCode: 'TwoForOneOddProductNumberError' })
    return true
  }

  // Sends what was recommended and what was picked, provided there is an experiment to attach it
  // to.
  function reportRecommendations() {
    const { recommendedProducts, pickedRecommendedProducts, experimentId, globalSelectedShop } = getters
    if (!getters.useRecommendations || !recommendedProducts.length || !experimentId) return
    const feedback = {
      recommendations: recommendedProducts,
      picks: pickedRecommendedProducts,
      channel: appconfig.channelAlias(),
      shopName: globalSelectedShop?.shopNameAlias,
      experimentId,
    }
    void sendFeedback(feedback, appconfig.tenantId)
    // The feedback object has already taken its values from the getters, so these commits can
    // follow without waiting for the request.
    commit(SET_RECOMMENDED_PRODUCTS)
    commit(SET_PICKED_RECOMMENDED_PRODUCTS)
    commit(SET_EXPERIMENT_ID)
  }

  async function goToNextStep() {
    await afterAnswer()
    // A second tap must not skip the next step.
    if (getters.getCurrentStep !== 0 || openUpsellDialog.value || group.isAwaitingFriends.value) return
    // A guest of a group does not pay. The dishes go to the owner through the send dialog, and the
    // step stays where it is.
    if (getters.groupOrderId && !getters.isUserGroupOrderOwner) {
      group.isSendDialogOpen.value = true
      return
    }
    if (!(await group.mayGoOn())) return
    if (isUpsellDue()) {
      const isDialogHere = await fetchUpsellDialog()
      // Another press may have moved the step or opened the dialog during the wait for the import.
      if (getters.getCurrentStep !== 0 || openUpsellDialog.value) return
      // Set even when the dialog could not be loaded, so the offer counts as made. In that case
      // the order goes on below instead of stopping.
      commit(SET_UPSELL_MODAL_STATE, true)
      openUpsellDialog.value = isDialogHere
      if (isDialogHere) return
    }
    // Checked after the offer, because products added there can change both answers. If the first
    // check refuses, the second is skipped and only one error is shown.
    if (refusesEmptyBill() || refusesHalfPair()) return
    pushGTMInternal('Checkout behavior', 'click', 'Næste')
    commit(CART_INCREASE_STEP, { currentStep: 'stepCheckoutInit' })
    reportRecommendations()
    const { items, value } = prepareGTMeCommerceData()
    pushGTMeCommerceData({ eventName: 'begin_checkout', products: items, value, category: null })
  }

  // Closing goes on by itself only in the BM100 case and only if proceed is true. Elsewhere the
  // customer presses the button again. The flag must be cleared first, because goToNextStep
  // returns while the dialog counts as open.
  function closeUpsellModal(isOpen: boolean, proceed = true) {
    openUpsellDialog.value = isOpen
    if (!isOpen && proceed && isBM100) void goToNextStep()
  }

  return {
    totalDiscountLoading,
    openUpsellDialog,
    closeUpsellModal,
    group,
    goToNextStep,
  }
}
