/*
 * Combines the current route, the store's getters and the tenant configuration into computed flags
 * and texts for the bar. Route and getters are read inside the computeds, so the results follow
 * navigation and store changes, while tenant settings and the channel are read once per call.
 * isBrowsing is the base condition: categories, basket and order data need it to be true, and each
 * adds a condition of its own.
 */
import { computed } from 'vue'
import { useRoute } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { routeNames } from '@/router/routeNames'
import { confirmationStep } from '@/store/modules/cart/steps'
import { store } from '@/store/storeInstance'

/**
 * Typed as unknown[] so that includes() accepts route.name, which may also be a symbol or missing.
 */
const checkoutRoutes: unknown[] = [
  routeNames.checkoutCart,
  routeNames.checkoutStep,
  routeNames.checkoutCartInformation,
]
const withoutBasket: unknown[] = [routeNames.checkoutStep, routeNames.checkoutCartAdmin]

/** Decides which parts of the bar the current page has. */
export function useBarParts() {
  const { getters } = store()
  const route = useRoute()
  const { shopSelectionEnabled, cateringFrame } = appconfig.tenantConfig
  const asksForShop = Boolean(cateringFrame?.hasOrderData)
  // A kiosk always has its own shop.
  const canChooseShop = Boolean(shopSelectionEnabled) && appconfig.channelAlias() !== channelEnum.kiosk
  const hasShopPicker = computed(() => canChooseShop && Boolean(getters.globalSelectedShop))

  /** False in the checkout, where the bar leaves out everything that would distract from it. */
  const isBrowsing = computed(() => {
    if (route.name === routeNames.checkoutCartInformation) return false
    const isAtStep = route.name === routeNames.checkoutStep
    // If confirmationStep gives 4, steps 1 to 3 end here and step 4 goes on to the checks below. A
    // stepNumber that isn't numeric becomes NaN, compares as false and goes on too.
    if (isAtStep && Number(route.params.stepNumber) < confirmationStep(getters.checkoutSteps)) return false
    if (getters.orderEditMode) return ![1, 2, 3, 4].includes(Math.trunc(getters.getCurrentStep))
    return !getters.featureToggles.hideMenuForGlobalShopSelection || Boolean(getters.globalSelectedShop)
  })
  const isBasketRoute = computed(() => !withoutBasket.includes(route.name))
  const isShopVisible = computed(() => isBasketRoute.value && !getters.orderEditMode)

  return {
    isBrowsing,
    isContinueShown: computed(() => route.name === routeNames.checkoutCartInformation),
    areCategoriesShown: computed(
      () =>
        isBrowsing.value &&
        !(cateringFrame?.hidesCategoriesInCheckout && checkoutRoutes.includes(route.name)),
    ),
    isBasketShown: computed(() => isBrowsing.value && isBasketRoute.value),
    isOrderDataShown: computed(
      () => isBrowsing.value && isShopVisible.value && (asksForShop || hasShopPicker.value),
    ),
    hasShopPicker,
    shopName: computed(() => getters.getShopData.shopName),
    /** "05-03-2024" */
    pickupDate: computed(() => getters.getPickupData.pickupDate?.split('-').reverse().join('-')),
  }
}
