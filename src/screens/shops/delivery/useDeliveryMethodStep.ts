import { computed, onBeforeUnmount, ref, watch } from 'vue'
import { useRouter, type RouteLocationRaw } from 'vue-router'
import appconfig from '@/config/appconfig'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { isEatInSwitch } from '@/domains2/orders/shops/serving'
import { routeNames } from '@/router/routeNames'
import { useDeliveryMethods, type OfferedDeliveryMethod } from './useDeliveryMethods'
import { afterAnswer, afterPaint } from '@/services/afterPaint'
import { pushGTMInternal } from '@/services/appUtils'
import {
  ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION,
  CART_EMPTY,
  FETCH_AND_CACHE_PICKUP_RULES,
  FETCH_PRODUCT_TAGS,
  REMOVE_FROM_TENANT_SPECIFIC_DATA,
  SET_GLOBAL_INFO_DIALOG,
  SET_QR_CODE_TABLE_SERVING_DATA,
  SET_TENANT_SPECIFIC_DATA,
} from '@/store/mutation-types'
import { reportFault } from '@/services/faults'
import { patience, sameAsNow, within } from '@/services/waits'
import { fetchShopCatalog } from '@/store/shopCatalog'
import { store } from '@/store/storeInstance'
import { useStillHere } from '@/ui/useLeft'
import { isOn } from '@/store/toggles'
import { startOfFreshMenu } from '../firstCategory'

const pathsOnward: Partial<Record<number, string>> = {
  [DeliveryChoice.DELIVERY]: '/address-selection',
  [DeliveryChoice.DRIVE_IN]: '/booth-number',
}

/** The restaurant's current delivery methods, the customer's choice, and the function that goes on to the next page. */
export function useDeliveryMethodStep() {
  const { getters, commit, dispatch } = store()
  const router = useRouter()
  const offer = useDeliveryMethods()

  const { methods } = offer
  const deliveryChoice = ref<DeliveryChoice>()
  const isLoadingProductCatalog = ref(false)
  const isStillHere = useStillHere()
  let isGone = false
  onBeforeUnmount(() => (isGone = true))

  /** Opening this page must not change the order. The choice is stored when the customer goes on. */
  const previousChoice = getters.tenantSpecificData.deliveryChoice

  const isUnavailable = (method: OfferedDeliveryMethod) =>
    offer.isDeliveryUnavailable(method) || offer.isDriveInUnavailable(method.ref)

  function setDeliveryChoice(method: OfferedDeliveryMethod) {
    if (isUnavailable(method) || isLoadingProductCatalog.value) return
    deliveryChoice.value = deliveryChoice.value === method.id ? undefined : method.id
  }

  function storeChoice(choice: DeliveryChoice) {
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'deliveryChoice', value: choice })
    if (choice !== previousChoice) commit(REMOVE_FROM_TENANT_SPECIFIC_DATA, 'driveInBoothNumberConfig')
    // Forget the scanned table if the customer doesn't eat in the restaurant.
    if (choice !== DeliveryChoice.EAT_IN) commit(SET_QR_CODE_TABLE_SERVING_DATA, {})
  }

  /** The order's current method. For a new order, the first one if the tenant preselects one. */
  function suggestedMethod(offered: readonly OfferedDeliveryMethod[]) {
    if (previousChoice !== undefined) return offered.find(({ id }) => id === previousChoice)
    const [first] = offered
    const isChosenByHand = isOn('captionForDriveThrough') && first?.ref === 'DRIVE_THROUGH'
    return appconfig.isBM100() && !isChosenByHand ? first : undefined
  }

  /** The request for whether couriers are available, sent while the customer chooses a method. */
  let courierNews: Promise<void> | undefined
  watch(offer.deliveryDisabled, (isDisabled) => {
    if (isDisabled && deliveryChoice.value === DeliveryChoice.DELIVERY) deliveryChoice.value = undefined
  })
  /** The requests for the product tags and the pickup rules, which the menu needs. */
  let menuNews: Promise<unknown> | undefined

  async function open() {
    const suggested = suggestedMethod(methods.value)
    if (suggested) setDeliveryChoice(suggested)
    await afterPaint()
    if (isGone) return
    courierNews = offer.askForDelivery()
    menuNews = Promise.all([
      isOn('productTagsFilter') && dispatch(FETCH_PRODUCT_TAGS).catch(() => undefined),
      dispatch(FETCH_AND_CACHE_PICKUP_RULES, { forceRefresh: true }).catch(() => undefined),
    ])
    pushGTMInternal('Delivery method', 'visit', 'Leveringsmetode')
    // Reading the getter builds the restaurant's catalog. That takes a slow phone a moment, so it is done while customers choose.
    void menuNews.then(() => !isGone && !isOn('useNewProductCatalog') && getters.productCatalog)
  }

  function placeAfter(choice: number): RouteLocationRaw {
    if (getters.isReorderState) return { name: routeNames.previousOrdersReordering }
    return pathsOnward[choice] ?? startOfFreshMenu()
  }

  const emptiesBasket = computed(
    () => getters.cartProducts.length > 0 && isEatInSwitch(deliveryChoice.value, previousChoice),
  )

  async function goToCategories() {
    const choice = deliveryChoice.value
    if (choice === undefined || isLoadingProductCatalog.value) return
    isLoadingProductCatalog.value = true
    try {
      await afterAnswer()
      if (choice === DeliveryChoice.DELIVERY) await courierNews
      if (isGone || deliveryChoice.value !== choice) return
      const isSameShop = sameAsNow(() => getters.globalSelectedShop?.id)
      const [catalog] = await Promise.all([
        fetchShopCatalog(getters, getters.globalSelectedShop?.id, choice),
        menuNews && within(patience.page, menuNews),
      ])
      // The customer may have left this page, or have chosen another restaurant in another tab.
      if (!(await isStillHere()) || !isSameShop()) return
      if (catalog) await dispatch('refreshProductCatalog', { catalog, invalidateCache: true })
      if (isEatInSwitch(choice, previousChoice)) await dispatch(CART_EMPTY)
      storeChoice(choice)
      // Also removes the delivery's fee from the order if the customer has chosen another method.
      await dispatch(ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION)
      if (await isStillHere()) await router.push(placeAfter(choice))
    } catch (failure) {
      void reportFault(failure)
      if (!isGone) commit(SET_GLOBAL_INFO_DIALOG, 'common.errorWithTryAgainLater')
    } finally {
      isLoadingProductCatalog.value = false
    }
  }

  const titles = computed(() => offer.getDeliveryMethodTitles(methods.value))

  return {
    methods,
    titles,
    deliveryChoice,
    emptiesBasket,
    deliveryDescription: offer.deliveryDescription,
    isUnavailable,
    isLoadingProductCatalog,
    open,
    setDeliveryChoice,
    storeChoice,
    goToCategories,
  }
}
