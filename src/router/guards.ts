import { watch } from 'vue'
import type { RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { allTexts, applyRouteLocale } from '@/i18n/loader'
import { flowSetting } from '@/services/appUtils/session'
import { mask } from '@/services/mask'
import { patience, within } from '@/services/waits'
import { featureToggleService } from '@/services/repositories/featureToggleService'
import {
  ADMIN_SET_REDIRECT_URL,
  FETCH_AND_CACHE_PICKUP_RULES,
  RECOMPUTE_PRODUCT_CATALOG_CACHE,
  SET_GLOBAL_INFO_DIALOG,
  SET_REDIRECT_URL,
} from '@/store/mutation-types'
import { loadOrderDomain, openCatalog, openOrderDomain } from '@/store/orderDomain'
import { store } from '@/store/storeInstance'
import { isAppVersionObsolete } from './appVersion'
import {
  adminPrivateRoutes,
  adminPublicRoutes,
  isAdminRoute,
  productionForbiddenRoutes,
  routeNames,
} from './routeNames'
import { whereabouts } from './whereabouts'

type Target = Pick<RouteLocationNormalized, 'name' | 'path' | 'fullPath'>
/** True lets the customer through. */
type Decision = true | RouteLocationRaw

const needsCatalogRules: unknown[] = [routeNames.productCatalog, routeNames.checkoutCart]

const succeeds = async (step: () => unknown): Promise<void> => {
  try {
    await step()
  } catch (error) {
    console.warn('A page opens without all of its data', mask(error))
  }
}

let rulesWait: Promise<unknown> | undefined

/** One wait for each question: while it stays without an answer, another tap must not begin the wait anew. */
function waitForPickupRules(): Promise<unknown> {
  if (rulesWait) return rulesWait
  const end = () => void (rulesWait = undefined)
  const rules = store().dispatch(FETCH_AND_CACHE_PICKUP_RULES, {})
  rules.then(end, end)
  return (rulesWait = within(patience.page, rules))
}

export interface CommonGuardOptions {
  /** Where a customer with a pending order is sent; null lets them stay. */
  pendingUrl?: string | null
  obsoleteUrl?: string
  /** Where all other customers are sent. If left out, the page they wanted is opened. */
  successUrl?: string
  successCallback?: () => unknown
}

/** Sends customers to what matters first: their pending order, an update of the app, the choice of a country. */
export const createCommonRouteGuard =
  ({
    pendingUrl = '/pending-order',
    obsoleteUrl = '/obsolete-version',
    successUrl,
    successCallback,
  }: CommonGuardOptions = {}) =>
  async (to: RouteLocationNormalized, from: RouteLocationNormalized): Promise<Decision> => {
    const { getters } = store()
    const isObsolete = await isAppVersionObsolete(store())

    // The payment provider leads members back with their new card, which only the membership's page hands in.
    const bringsCard = 'authorization' in to.query || 'paymentMethod' in to.query
    const seesPlans = to.path === '/subscription-plans' && (from.path === '/pending-order' || bringsCard)
    // Customers may sign up for a membership, or for the order's points. The login returns to the front page, which leads
    // back to the order.
    const { isSubscribeFlow, retroactivePointsAssignmentPendingOrderId: orderForPoints } = getters
    const hasBegun = from.path === '/check-email' || isSubscribeFlow || orderForPoints
    const signsUp = to.path === '/sign-up' && hasBegun
    const signsIn = 'code' in to.query || 'id_token' in to.query
    if (getters.hasPendingOrder && !seesPlans && !signsUp && !signsIn) return pendingUrl ?? true
    if (isObsolete) return obsoleteUrl

    const isFirstStart = appconfig.mobile.isMobileApp() && localStore.read('hasAppDownloaded') === '0'
    if (isFirstStart && getters.featureToggles.enableCountryLanguageSelection) {
      return { name: routeNames.countryLanguageSelectionScreen }
    }
    const needsRules = [to.name, from.name].some((name) => needsCatalogRules.includes(name))
    if (needsRules) await succeeds(waitForPickupRules)
    await successCallback?.()
    return successUrl ?? true
  }

const isInKioskShop = (): boolean =>
  appconfig.channelAlias() === channelEnum.kiosk && Boolean(appconfig.preselectedShopNumber())

let kioskShopWait: Promise<unknown> | undefined

/** The kiosk's shop is selected when the list of shops has come, which may be after the first customer's tap. */
function waitForKioskShop(): Promise<unknown> {
  if (kioskShopWait) return kioskShopWait
  let stop = () => {}
  const selected = new Promise((resolve) => {
    stop = watch(
      () => store().getters.globalSelectedShop,
      (shop) => shop && resolve(shop),
    )
  })
  return (kioskShopWait = within(patience.answer, selected).finally(() => {
    stop()
    kioskShopWait = undefined
  }))
}

/**
 * Customers of a kiosk don't choose a shop: they go on to choosing between eating in and taking away. In another shop's list,
 * they would pay for food that is made elsewhere.
 */
export async function stayInKioskShop({ path }: Target, { name }: Target): Promise<Decision | false> {
  if (!isInKioskShop()) return true
  const { getters, commit } = store()
  const hasShop = () => Boolean(getters.globalSelectedShop)
  if (!hasShop()) {
    // Only the restaurant chain's kiosks select their shop by themselves, and not before the first page is open.
    if (!appconfig.isBM100()) return true
    if (!name) return '/'
    await waitForKioskShop()
  }
  if (hasShop()) return '/delivery-method'
  if (whereabouts() === path) commit(SET_GLOBAL_INFO_DIALOG, 'common.kioskNotReady')
  return false
}

export const recomputeProductCatalog = (): void => store().commit(RECOMPUTE_PRODUCT_CATALOG_CACHE, true)

export const onlyDriveIn = (): Decision =>
  store().getters.tenantSpecificData.deliveryChoice === DeliveryChoice.DRIVE_IN || { name: routeNames.Home }

/** A page that sends the order may be opened by its address: the checkout shows what the order still lacks. */
export function onlyWithOrder(): Decision {
  const { cartProducts, chosenShop, productCatalog } = store().getters
  return Boolean(cartProducts.length && chosenShop.id && productCatalog) || '/checkout'
}

/** If joining the membership has come back with an error, opens the page on which the customer can correct it. */
export const returnFromSubscription = (to: Pick<RouteLocationNormalized, 'query'>): Decision => {
  if (!to.query.error) return true
  const { personData } = store().getters
  if (!personData) return '/'
  return personData.firstName ? '/sign-up' : { path: '/check-email', query: { flow: 'subscription' } }
}

/** The entry pages of the shop open without waiting. */
const opensAtOnce = ({ path }: Target): boolean =>
  path === '/' || ['category', 'product'].includes(path.split('/')[1] ?? '')

async function waitForStartData(to: Target): Promise<void> {
  const live = store()
  await Promise.all([
    succeeds(() => live.dispatch('cacheServerData', {})),
    succeeds(() => featureToggleService.getFeatureTogglesAsPromise()),
    succeeds(() => applyRouteLocale(live, to.name)),
  ])
}

function checkStaffRoute({ name, fullPath }: Target): Decision {
  const { getters, commit } = store()
  const target = String(name)
  if (productionForbiddenRoutes.includes(target) && getters.envPrefix === 'p') return '/admin'
  if (adminPrivateRoutes.includes(target) && !getters.jwtToken) {
    commit(ADMIN_SET_REDIRECT_URL, fullPath)
    return '/admin/login'
  }
  return adminPublicRoutes.includes(target) && getters.jwtToken ? '/admin' : true
}

/** Pages that open without a chosen shop, because nothing is ordered on them. */
const pagesWithoutShop: unknown[] = [
  routeNames.shopSelection,
  routeNames.payment,
  routeNames.orderMessages,
  routeNames.invoices,
  routeNames.catalogPagePreview,
]

function checkCustomerRoute({ name, fullPath }: Target): Decision {
  const { getters, commit } = store()
  const needsShop =
    appconfig.tenantConfig.forceShopSelection && getters.globalSelectedShop === null && !isInKioskShop()
  if (!needsShop || getters.jwtToken || pagesWithoutShop.includes(name)) return true
  commit(SET_REDIRECT_URL, fullPath)
  return '/shop-selection'
}

const isCatering = (): boolean => appconfig.getBusinessModelId() === 'bm2'
const catalogPages: unknown[] = [routeNames.productCatalog, routeNames.defaultProductCatalog]

/** Whether a page needs the code for prices. The front page and catering's pages of dishes load it after they are shown. */
export const needsOrderDomain = ({ path, name }: { path: string; name?: unknown }): boolean =>
  path !== '/' && !(isCatering() && catalogPages.includes(name))

/** Staff pages need the catalog when they open. Customer pages can show it later. */
function prepareOrderDomain(to: Target): Promise<unknown> | false {
  if (!needsOrderDomain(to)) return isCatering() && openCatalog()
  return isAdminRoute(to.name) ? loadOrderDomain() : openOrderDomain()
}

/** Runs before the guard of the route itself. */
export async function globalGuard(to: Target): Promise<Decision> {
  await Promise.all([
    prepareOrderDomain(to),
    to.path !== '/' && allTexts(),
    opensAtOnce(to) || waitForStartData(to),
  ])
  const isStaff = isAdminRoute(to.name)
  flowSetting.set(isStaff ? 'admin' : 'shop')
  return isStaff ? checkStaffRoute(to) : checkCustomerRoute(to)
}
