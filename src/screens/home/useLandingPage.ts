/*
 * Runs what the front pages share. During setup it checks the address for a hidden shop or
 * `status=cancel`, then loads marketing and account data, while `isPassing` tells the page that
 * this is still going on. At mount it records the visit and starts watchers for work that depends
 * on the account, because login, membership and notification permission may reach the store after
 * the page. Failed loads are caught here, so the page can still be used for ordering. The page
 * starts an order through `goToShopSelection`, which shares its path with early orders.
 */
import { computed, onMounted, ref, watch } from 'vue'
import { useRoute, useRouter, type HistoryState } from 'vue-router'
import appconfig from '@/config/appconfig'
import { toSelectableShop } from '@/domains2/orders/shops/shop'
import { logEvent, logPageLoaded } from '@/providers/LoggerProvider'
import { routeNames } from '@/router/routeNames'
import { pushGTMInternal } from '@/services/appUtils/analytics'
import { findKeyInListMap } from '@/services/appUtils/records'
import { reportFault } from '@/services/faults'
import { sameAsNow } from '@/services/waits'
import {
  BusinessModelStoreTypes,
  CLEAR_ALL_CROSS_SELL_DISPLAYED_ON_CATALOG_PAGE,
  FETCH_AND_CACHE_SHOPS,
  GATHER_EVALUATION_TAG_DATA,
  GATHER_TARGET_GROUP_DATA,
  GATHER_USER_DATA,
  REMEMBER_LOGIN_HISTORY,
  SET_GLOBAL_SELECTED_SHOP,
  SET_REORDER_STATE,
  SET_RETROACTIVE_POINTS_ASSIGNMENT_PENDING_ORDER_ID,
  SET_SAVINGS_STATISTICS_VALUES,
  SET_UPSELL_MODAL_STATE,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { isOn } from '@/store/toggles'
import { orderPath, useOrderFlowProtection } from '@/ui/orderFlowProtection'
import { useStillHere } from '@/ui/useLeft'
import { useEarlyOrder } from './earlyOrder'
import { usePushMessages } from './usePushMessages'

/** The name of the front page in the rules for marketing cards. */
const page = 'home'

/** Subscribes the device to the right topics if it may show notifications. */
async function chooseTopics() {
  // Loaded on demand, so devices that haven't granted notifications don't fetch this module from
  // here.
  const { subscribeCorvaneUserOnTopic } = await import('./topics')
  subscribeCorvaneUserOnTopic(store())
}

async function loadSavings() {
  const { getters, commit } = store()
  const { featureToggles, isSubscribed, applicationUserIdpToken: idpToken, subscriptionDetails } = getters
  if (!featureToggles.savingsStatistics || !isSubscribed || !idpToken) return
  // Taken before the first await, so that it remembers who was signed in when the request began.
  // If another customer signs in meanwhile, the check before the commit fails and the first
  // customer's savings aren't shown to the second.
  const isSameCustomer = sameAsNow(() => getters.signedInCustomer)
  const { savingsStatisticsRepository } = await import('@/services/customer/savingsStatistics')
  const { tenantId } = appconfig.tenantConfig
  const answer = await savingsStatisticsRepository.findUserStatistics(
    idpToken,
    tenantId,
    subscriptionDetails?.id,
  )
  if (answer && isSameCustomer()) commit(SET_SAVINGS_STATISTICS_VALUES, { allTime: answer.data.sum })
}

async function loadWaitingGifts() {
  if (!appconfig.isBM6()) return
  const { collectWaitingGifts } = await import('@/store/waitingGifts')
  // The gifts are collected once, and each is then logged without being awaited. A rejected log
  // entry is dropped and doesn't stop the loop.
  for (const gift of await collectWaitingGifts()) {
    logEvent({
      message: 'TempOrder has been loaded',
      eventName: 'loadTempOrder',
      eventCategory: 'TempOrderLoaded',
      eventDomain: 'TempOrders',
      data: gift,
    }).catch(() => undefined)
  }
}

/** The common functions of all front pages. `isCovered` returns true while a popup is shown. */
export function useLandingPage({ isCovered }: { isCovered?: () => boolean } = {}) {
  const { getters, commit, dispatch } = store()
  const route = useRoute()
  const router = useRouter()
  const isStillHere = useStillHere()
  const { tenantConfig } = appconfig
  const isBM100 = appconfig.isBM100()

  // With these parameters, another page opens at once.
  const isPassing = ref(Boolean(route.query.secretShopId) || route.query.status === 'cancel')

  const protection = useOrderFlowProtection()

  /** Opens a hidden shop if the link names one. */
  async function detectedSecretShop(): Promise<boolean> {
    const { secretShopId } = route.query
    if (!secretShopId) return false
    const query = { cacheShops: false, showSecretRestaurants: true, forceRefresh: true }
    const shops = await dispatch(FETCH_AND_CACHE_SHOPS, query)
    // Both the id and the flag must match. A link that names an ordinary shop finds nothing, and
    // the page then loads as usual.
    const shop = shops.find(
      ({ id, shopOptions }) => id === secretShopId && shopOptions?.isSecretRestaurant === true,
    )
    if (!shop) return false
    const selected = toSelectableShop(shop, { knowsTimes: isOn('useNewShopsData') })
    // The result says that the shop was found, not that it was selected. If the customer left
    // during the request, nothing is committed but true is still returned, so `prepare` asks again
    // before it navigates.
    if (await isStillHere()) commit(SET_GLOBAL_SELECTED_SHOP, selected)
    return true
  }

  async function prepare() {
    // A hidden shop ends the preparation here, without loading marketing or account data. The
    // `finally` below runs all the same.
    if (await detectedSecretShop())
      return void ((await isStillHere()) && (await router.push('/delivery-method')))
    // Unlike the hidden shop, this doesn't return: the data below are still loaded after the move
    // to the checkout.
    if (route.query.status === 'cancel') await router.push('/checkout')
    if (isOn('marketingCards')) {
      // These steps run one after the other. If one fails, the later ones are skipped, including
      // the account data, and the failure goes to the `catch` below.
      await dispatch(GATHER_EVALUATION_TAG_DATA, { page })
      await dispatch(GATHER_TARGET_GROUP_DATA)
    }
    if (isOn('enableSubscription') || isOn('enableCorvanePoints')) await dispatch(GATHER_USER_DATA, { page })
  }
  // Customers can order without these data.
  prepare()
    .catch(reportFault)
    .finally(() => {
      // Reset after success and failure alike, otherwise a failed request would leave the page in
      // its passing state.
      isPassing.value = false
      commit(CLEAR_ALL_CROSS_SELL_DISPLAYED_ON_CATALOG_PAGE)
    })

  // The side menu and a login load the account again, which resets the page's name. Set it again for the marketing card.
  watch(
    () => getters.customerEvaluationData?.currentPage,
    (named) => named !== page && isOn('marketingCards') && dispatch(GATHER_EVALUATION_TAG_DATA, { page }),
  )

  async function recordVisits() {
    // With the toggle off there are two cases: no script in the document means nothing to do,
    // while a script that is already there has to be unloaded. Only then, or with the toggle on,
    // is the service imported.
    if (!isOn('enableHotjarTracking') && !document.getElementById('hotjarScript')) return
    const { loadHotjar, unloadHotjar } = await import('@/services/sessionRecording')
    if (isOn('enableHotjarTracking')) loadHotjar()
    else unloadHotjar()
  }

  onMounted(() => {
    void recordVisits()
    if (tenantConfig.hasNotificationsPreScreen)
      commit(BusinessModelStoreTypes.SHOW_NOTIFICATIONS_PRE_SCREEN, false)
    pushGTMInternal('Landing page', 'visit', 'Landing page')
    commit(SET_UPSELL_MODAL_STATE)
    commit(SET_REORDER_STATE)
    logPageLoaded(String(route.name))
    // The account may load after the page.
    watch(
      () => getters.isSubscribed,
      () => loadSavings().catch(reportFault),
      { immediate: true },
    )
    // Vue ties watchers created synchronously in a mount hook to the component, so they stop when
    // it unmounts. `immediate` covers a customer who is already signed in, and a later login
    // triggers the same work.
    watch(
      () => getters.applicationUserLoggedIn,
      (isSignedIn) => {
        if (!isSignedIn) return
        loadWaitingGifts().catch(reportFault)
        // Written only while no login history is stored, so later logins don't commit it again.
        if (isBM100 && !getters.getLoginHistory) commit(REMEMBER_LOGIN_HISTORY, true)
      },
      { immediate: true },
    )
    watch(
      () => getters.pushNotificationsGranted,
      (granted) => granted && chooseTopics().catch(() => undefined),
      { immediate: true },
    )
    commit(SET_RETROACTIVE_POINTS_ASSIGNMENT_PENDING_ORDER_ID)
  })

  /** The restaurant chain's list of shops starts a new basket, so a customer with a filled one is led back to it. */
  function order(state?: HistoryState, productId?: string) {
    const path = isBM100 ? orderPath() : '/shop-selection'
    // Vue Router leaves out query entries that are undefined, so an order without a product gets a
    // plain address.
    const goOn = () => router.push({ path, query: { productId }, state })
    // Both conditions matter. If `orderPath()` gives another path, the customer goes straight on,
    // and so does everyone outside BM100, although their path is also `/shop-selection`.
    const isNewBasket = isBM100 && path === '/shop-selection'
    return isNewBasket ? protection.protectOrderFlow(goOn, routeNames.shopSelection) : goOn()
  }
  useEarlyOrder(order, isCovered)

  return {
    isPassing,
    isAskingAgain: usePushMessages({ takesMessages: true }),
    marketingCard: computed(() => (isOn('marketingCards') ? getters.marketingCard : undefined)),
    tenantName:
      findKeyInListMap(appconfig.tenantId, tenantConfig.tenantCustomName ?? {}) ?? tenantConfig.tenantName,
    /** The menu of the restaurant that the customer chooses then opens at the product, if one is named. */
    goToShopSelection: (productId?: string) => order(undefined, productId),
    protection,
  }
}
