import { watch } from 'vue'
import appconfig from '@/config/appconfig'
import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import { dateInZone, localDate } from '@/domains2/libraries/localDate'
import { routeNames } from '@/router/routeNames'
import { routerInstance } from '@/router/routerInstance'
import { reportFault } from '@/services/faults'
import {
  CART_EMPTY,
  CART_SET_PICKUP_DATA,
  CART_SET_SHOP_DATA,
  PURGE_CART,
  SET_EMPLOYEE_DISCOUNT_TOKEN,
  SET_GLOBAL_INFO_DIALOG,
  SET_NOW,
  SET_TENANT_SPECIFIC_DATA,
} from '@/store/mutation-types'
import { readPersistedState } from '@/store/persistence'
import { valueAt } from '@/store/stateTree'
import type { AppStore } from '@/store/types'

const firstCheckMs = 1000
const defaultIntervalMs = 60000
const timeOfDay = /^(\d|[01]\d|2[0-4]):[0-5]\d(:[0-5]\d)?$/

/** Runs the check shortly after the start and then at the tenant's interval, until it says that it is done. */
function repeat(store: AppStore, check: () => boolean): void {
  const runCheck = () => {
    // The order that staff change lies where the basket is emptied.
    if (!store.getters.orderEditMode && check()) clearInterval(interval)
  }
  const intervalMs = appconfig.tenantConfig.timers?.clearBasketAfterNoUpdateForMsInterval || defaultIntervalMs
  const interval = setInterval(runCheck, intervalMs)
  setTimeout(runCheck, firstCheckMs)
}

const lastBasketChange = (store: AppStore): number => Date.parse(String(store.getters.cartLastUpdateTime))

/**
 * Whether that is so of the basket here, and of the one that the customer may fill in a newer tab: what an old tab
 * empties is emptied for all.
 */
function isTrueInAllTabs(store: AppStore, test: (lastChange: number) => boolean): boolean {
  if (!test(lastBasketChange(store))) return false
  const latest = valueAt(readPersistedState(), ['cart', 'persistedData', 'lastUpdateTime'])
  return latest === undefined || test(Date.parse(String(latest)))
}

async function tellInCheckout(store: AppStore): Promise<void> {
  const router = routerInstance()
  await router?.isReady()
  if (router?.currentRoute.value.name === routeNames.checkoutCart)
    store.commit(SET_GLOBAL_INFO_DIALOG, 'common.basketEmptied')
}

function emptyIdleBasket(store: AppStore): boolean {
  const allowedMs = store.getters.tenantSettings?.timers?.clearBasketAfterNoUpdateForMs
  const isAbandoned = isTrueInAllTabs(store, (changed) => Date.now() - changed >= Number(allowedMs ?? NaN))
  if (!isAbandoned) return false
  if (store.getters.cartProducts.length > 0) tellInCheckout(store).catch(reportFault)
  void store.dispatch(CART_EMPTY)
  return true
}

/** Empties a basket that hasn't been changed for as long as the tenant's settings allow. */
export function startIdleBasketCheck(store: AppStore): void {
  let isDone = false
  const check = () => {
    isDone ||= !store.getters.orderEditMode && emptyIdleBasket(store)
    return isDone
  }
  // The settings arrive before the first page opens. The pages of the checkout store a new pickup time when they open,
  // which would make an old basket look like a new one.
  watch(() => store.getters.tenantSettings, check, { immediate: true })
  repeat(store, check)
}

/** Leaves the page of an order that is over by now. */
export function startFollowedOrderCheck(store: AppStore): void {
  const { getters, commit, dispatch } = store
  repeat(store, () => {
    const wasFollowing = getters.hasPendingOrder
    commit(SET_NOW)
    if (!wasFollowing || getters.hasPendingOrder) return false
    void dispatch(CART_SET_SHOP_DATA, { submitted: false })
    const router = routerInstance()
    if (router?.currentRoute.value.name === routeNames.pendingOrder) void router.push('/')
    return false
  })
}

/** Takes an employee's discount off the basket when its time is up, as the platform does. */
export function startEmployeeDiscountCheck(store: AppStore): void {
  repeat(store, () => {
    const { employeeDiscountToken: token } = store.getters
    if (token && new Date(token.expiresAt ?? '').getTime() <= Date.now())
      store.commit(SET_EMPLOYEE_DISCOUNT_TOKEN, null)
    return false
  })
}

/** The chain's deals of the day come with the catalog: whoever has the page open overnight sees and pays the next day's. */
export function startDealCheck(store: AppStore): void {
  const { getters, dispatch } = store
  const dayThere = () => dateInZone(new Date(), getters.pickupTimeZone)
  let dayOfDeals = dayThere()
  repeat(store, () => {
    const today = dayThere()
    const catalog = getters.productCatalogPure
    if (today === dayOfDeals || !catalog.products.length) return false
    const deliveryMethod = getDeliveryChoiceKey(getters.tenantSpecificData.deliveryChoice)
    void dispatch('refreshProductCatalog', { deliveryMethod, invalidateCache: true })
      .then(() => {
        // Without an answer, the next round asks again.
        if (getters.productCatalogPure !== catalog) dayOfDeals = today
      })
      .catch(reportFault)
    return false
  })
}

/** Resets a basket of before today's purge time, once that time has passed. */
function startPurgeCheck(store: AppStore): void {
  repeat(store, () => {
    const purgeTime = store.getters.tenantSettings?.purgeBasketTime ?? ''
    if (!timeOfDay.test(purgeTime)) return true
    const purgeAt = Date.parse(`${localDate(new Date())}T${purgeTime.replace(/^\d:/, '0$&')}`)
    const isDue = purgeAt <= Date.now() && isTrueInAllTabs(store, (changed) => purgeAt >= changed)
    if (isDue) void store.dispatch(PURGE_CART)
    return isDue
  })
}

/** Forgets a chosen day on which nothing can be collected any more: the basket was left for longer. */
function startDayCheck(store: AppStore): void {
  repeat(store, () => {
    const { getPickupData, shopTimeZone } = store.getters
    // Swedish dates are written like the basket's.
    const today = new Date().toLocaleDateString('sv-SE', { timeZone: shopTimeZone || undefined })
    const isSameDayPossible = appconfig.tenantConfig.allowOrderPickupSameDay === true
    const { pickupDate } = getPickupData
    if (pickupDate && (isSameDayPossible ? pickupDate < today : pickupDate <= today)) {
      void store.dispatch(CART_SET_PICKUP_DATA, { pickupDate: null, pickupTime: null, submitted: false })
    }
    return false
  })
}

/** The basket remembers what the drive-in and an employee's card are worth: dishes cost what they cost today, too. */
function renewTerms({ getters, commit }: AppStore): void {
  const { orderEditMode, tenantSpecificData, tenantSettings } = getters
  if (orderEditMode) return
  const { driveInDelivery, employeeDiscount } = tenantSpecificData
  const driveIn = tenantSettings?.driveInDelivery
  if (driveInDelivery && driveIn) {
    const { name, price } = { ...driveInDelivery, ...driveIn }
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'driveInDelivery', value: { name, price } })
  }
  if (employeeDiscount && tenantSettings?.employeeDiscount)
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'employeeDiscount', value: tenantSettings.employeeDiscount })
}

export function startBasketChecks(store: AppStore): void {
  renewTerms(store)
  startIdleBasketCheck(store)
  startPurgeCheck(store)
  startDayCheck(store)
}
