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
  RESET_GROUP_ORDER_STATE,
  SET_EMPLOYEE_DISCOUNT_TOKEN,
  SET_GLOBAL_INFO_DIALOG,
  SET_NOW,
  SET_QR_CODE_TABLE_SERVING_DATA,
  SET_TENANT_SPECIFIC_DATA,
} from '@/store/mutation-types'
import { readPersistedState } from '@/store/persistence'
import { valueAt } from '@/store/stateTree'
import type { AppStore } from '@/store/types'

const firstCheckMs = 1000
const defaultIntervalMs = 60000
const timeOfDay = /^(\d|[01]\d|2[0-4]):[0-5]\d(:[0-5]\d)?$/

/** Runs the check shortly after the start, and then at the tenant's interval until it returns true. */
function repeat(store: AppStore, check: () => boolean): void {
  const runCheck = () => {
    // While staff edit an order, emptying the basket would empty that order.
    if (!store.getters.orderEditMode && check()) clearInterval(interval)
  }
  const intervalMs = appconfig.tenantConfig.timers?.clearBasketAfterNoUpdateForMsInterval || defaultIntervalMs
  const interval = setInterval(runCheck, intervalMs)
  setTimeout(runCheck, firstCheckMs)
}

const lastBasketChange = (store: AppStore): number => Date.parse(String(store.getters.cartLastUpdateTime))

/**
 * Whether the test is true for the basket in this tab and for the stored one, which another tab may have changed. Emptying
 * the basket empties it in all tabs.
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

/** Returns true when there is nothing left to check. */
function emptyIdleBasket(store: AppStore): boolean {
  const allowedMs = store.getters.tenantSettings?.timers?.clearBasketAfterNoUpdateForMs
  const isAbandoned = isTrueInAllTabs(store, (changed) => Date.now() - changed >= Number(allowedMs ?? NaN))
  if (!isAbandoned) return false
  const { cartProducts, groupOrderId, isUserGroupOrderOwner } = store.getters
  if (cartProducts.length > 0) tellInCheckout(store).catch(reportFault)
  // Friends who were invited in the morning may choose at noon. On the day after, their meal is their own: it would go to a
  // group order that nobody may ever send.
  const isInvited = Boolean(groupOrderId) && !isUserGroupOrderOwner
  const today = localDate(new Date())
  const isOver = isInvited && isTrueInAllTabs(store, (changed) => localDate(new Date(changed)) < today)
  if (isOver) store.commit(RESET_GROUP_ORDER_STATE)
  void store.dispatch(CART_EMPTY)
  // Whoever orders hours later may sit at another table.
  store.commit(SET_QR_CODE_TABLE_SERVING_DATA, {})
  return !isInvited || isOver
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

/** Removes an employee's discount from the basket when it expires. */
export function startEmployeeDiscountCheck(store: AppStore): void {
  repeat(store, () => {
    const { employeeDiscountToken: token } = store.getters
    if (token && new Date(token.expiresAt ?? '').getTime() <= Date.now())
      store.commit(SET_EMPLOYEE_DISCOUNT_TOKEN, null)
    return false
  })
}

/** Loads the catalog again on the next day, because it contains the deals of the day. */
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
        // After a failure, the next check tries again.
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

/** Clears the pickup day if it has passed. */
function startDayCheck(store: AppStore): void {
  repeat(store, () => {
    const { getPickupData, shopTimeZone } = store.getters
    // The Swedish format is "yyyy-MM-dd", like in the basket.
    const today = new Date().toLocaleDateString('sv-SE', { timeZone: shopTimeZone || undefined })
    const isSameDayPossible = appconfig.tenantConfig.allowOrderPickupSameDay === true
    const { pickupDate } = getPickupData
    if (pickupDate && (isSameDayPossible ? pickupDate < today : pickupDate <= today)) {
      void store.dispatch(CART_SET_PICKUP_DATA, { pickupDate: null, pickupTime: null, submitted: false })
    }
    return false
  })
}

/** Updates the drive-in charge and the employee discount, which are stored in the basket and may have changed. */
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
