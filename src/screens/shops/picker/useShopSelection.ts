import { computed, onScopeDispose, reactive, ref, shallowRef, watch } from 'vue'
import { useRoute } from 'vue-router'
import appconfig from '@/config/appconfig'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { toSelectableShop, type SelectableShop } from '@/domains2/orders/shops/shop'
import { isShut, nextOpening, openingContext, withOpeningState } from '@/domains2/orders/shops/opening'
import {
  favoritesFirst,
  openFirstWhereFar,
  parseDistance,
  searchCheckoutShops,
  searchShops,
  shopsNearZip,
} from '@/domains2/orders/shops/search'
import type { PickupDateTimeRule } from '@/domains2/orders/types'
import { dropFromAddress } from '@/router/dropFromAddress'
import { staysAt } from '@/router/whereabouts'
import { useTexts } from '@/i18n'
import { writtenLanguage } from '@/i18n/writtenLanguage'
import { reportFault } from '@/services/faults'
import { followShopRecording } from '@/services/sessionRecording'
import { patience, within } from '@/services/waits'
import { FETCH_AND_CACHE_PICKUP_RULES, FETCH_AND_CACHE_SHOPS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { isOn } from '@/store/toggles'
import { isFavoriteShop } from '@/screens/shops/favoriteShops'
import { openingStatus } from './openingStatus'
import { useDistances } from './useDistances'

export interface ShopSelectionOptions {
  /** Called with the shop that the customer has chosen. If it fails, they are told. */
  shopSelectedHandler: (shop: SelectableShop) => unknown
  /** The checkout has its own rules for searching, and for which shops can be chosen. */
  isCheckout?: boolean
}

const refreshEveryMs = 60_000
const serverTimesLastMs = 300_000

const dayOf = (moment: number) => new Date(moment).toDateString()
/** When the shops were last loaded. A list from before is at most as old as the page. */
let shopsFetchedAt = performance.timeOrigin

const isForAllProducts = ({ isActive, productFilter, name }: PickupDateTimeRule) =>
  isActive && !productFilter && name !== 'ShopManager_CloseProduct'

/** The list of shops with search, distances and opening hours, and the function to choose one. */
export function useShopSelection({ shopSelectedHandler, isCheckout = false }: ShopSelectionOptions) {
  const { getters, dispatch } = store()
  const route = useRoute()
  const { t } = useTexts()
  const isChain = appconfig.isBM100()
  const knowsTimes = () => isOn('useNewShopsData') && !isCheckout

  const loadingShops = ref(true)
  const loadFailed = ref(false)
  const calculateShopTimings = ref(true)
  const searchString = ref('')
  const pickupRules = shallowRef<readonly PickupDateTimeRule[]>([])
  const timedShops = shallowRef<readonly SelectableShop[]>([])
  const { distances, loadingDistances, measure, onPositionAllowed } = useDistances(isChain)
  const closedShop = shallowRef<SelectableShop>()
  let isGone = false

  const allShops = computed(() => {
    const shops = timedShops.value.map((shop) => ({
      ...shop,
      distance: distances.value ? (distances.value.get(shop.id) ?? Infinity) : shop.distance,
    }))
    if (isCheckout || !isOn('favoriteRestaurants')) return shops
    return favoritesFirst(shops.map((shop) => ({ ...shop, isFavorite: isFavoriteShop(shop.id) })))
  })
  /** The order of the shops. Only updated when the list appears and at each search, so that rows don't move suddenly. */
  const order = shallowRef<readonly string[]>([])
  function arrange(): void {
    const search = isCheckout ? searchCheckoutShops : searchShops
    const found = search(allShops.value, {
      query: searchString.value,
      isChain,
      byDistance: distances.value !== undefined,
    })
    const sorted = searchString.value ? found : openFirstWhereFar(found)
    order.value = (isOn('favoriteRestaurants') ? favoritesFirst(sorted) : sorted).map(({ id }) => id)
  }
  watch(searchString, arrange)
  const shops = computed(() => {
    const byId = new Map(allShops.value.map((shop) => [shop.id, shop]))
    return order.value.flatMap((id) => byId.get(id) ?? [])
  })
  /** If no shop matches a complete zip code, the nearest ones are offered. */
  const nearbyShops = computed(() =>
    shops.value.length ? [] : shopsNearZip(allShops.value, searchString.value),
  )

  function fillTimes(): void {
    const { featureToggles, tenantSettings, cartProducts } = getters
    const context = openingContext({
      products: cartProducts,
      tenantData: appconfig.tenantConfig,
      pickupRules: pickupRules.value,
      // Only needed for a filled basket. Building the catalog is slow.
      productCatalog: cartProducts.length ? getters.productCatalog : null,
      closingOffset: featureToggles.useCustomClosingTimeOffset
        ? tenantSettings?.customClosingOffsetTimeMinutes
        : undefined,
    })
    timedShops.value = timedShops.value.map((shop) => {
      try {
        const timed = knowsTimes() ? shop : withOpeningState(shop, context)
        const isClosed = !timed.enabled && !timed.isOpeningLaterToday
        return { ...timed, nextOpening: isClosed ? nextOpening(timed, context) : null }
      } catch (error) {
        // The shop's hours are malformed. The shop stays in the list, and the pickup step checks its times again.
        console.warn(`The opening times of ${shop.shopName} are unknown`, error)
        return shop
      }
    })
    calculateShopTimings.value = false
  }

  async function fetchShops(): Promise<void> {
    // Lists contain the hours of the day on which they were loaded.
    const forceRefresh = knowsTimes() || dayOf(shopsFetchedAt) !== dayOf(Date.now())
    const [fetched, rules] = await Promise.all([
      dispatch(FETCH_AND_CACHE_SHOPS, forceRefresh ? { forceRefresh } : undefined),
      knowsTimes() ? [] : dispatch(FETCH_AND_CACHE_PICKUP_RULES, forceRefresh ? { forceRefresh } : {}),
    ])
    if (forceRefresh) shopsFetchedAt = Date.now()
    pickupRules.value = isCheckout ? rules : rules.filter(isForAllProducts)
    timedShops.value = fetched.map((shop) => toSelectableShop(shop, { knowsTimes: knowsTimes() }))
  }

  /** Waits a moment for the distances before showing the list, because its order doesn't change afterwards. */
  async function showInOrder(measured: Promise<void>): Promise<void> {
    loadingShops.value = true
    await within(patience.extra, measured)
    if (calculateShopTimings.value) fillTimes()
    arrange()
    loadingShops.value = false
  }

  async function loadShops(): Promise<void> {
    loadingShops.value = true
    calculateShopTimings.value = true
    loadFailed.value = false
    const listed = fetchShops()
    const measured = measure(listed.then(() => timedShops.value))
    try {
      await listed
    } catch (failure) {
      // The customer may try again.
      void reportFault(failure)
      loadFailed.value = true
      loadingShops.value = false
      return
    }
    void showInOrder(measured)
    // Customers who have just allowed the position haven't started to choose, so the list may be sorted again.
    void onPositionAllowed(() => showInOrder(measured))
    // Calculate the opening hours while the distances are loading.
    setTimeout(() => calculateShopTimings.value && fillTimes())
    await chooseNamedShop()
  }

  /** Chooses the shop if the address names one. */
  async function chooseNamedShop(): Promise<void> {
    const { wpShopNumber: id } = route.query
    if (isGone || !id || !(await staysAt(route.path))) return
    // Remove it from the address: customers who come back to this page want to choose another shop.
    await dropFromAddress('wpShopNumber')
    const named = timedShops.value.find((shop) => shop.id === id)
    if (!named) throw AppErrors.createNewError(`Shop with ID ${String(id)} not found`)
    await choose(named)
  }

  function choose(shop: SelectableShop): unknown {
    if (isShut(shop) || (!shop.enabled && !shop.isOpeningLaterToday)) return void (closedShop.value = shop)
    if (!isCheckout && !isOn('enableHotjarTracking')) followShopRecording(shop)
    return shopSelectedHandler(shop)
  }
  function selectShopCorvane(shopId: string): void {
    const shop = allShops.value.find(({ id }) => id === shopId)
    if (shop) choose(shop)
  }
  /** Only the restaurant chain refuses shops that take no orders today. */
  const selectShop = (shop: SelectableShop): unknown =>
    isChain || isShut(shop) ? choose(shop) : shopSelectedHandler(shop)

  /** Keeps the opening hours current while the page is open. */
  async function refresh(): Promise<void> {
    if (document.hidden || loadingShops.value || loadFailed.value) return
    const age = Date.now() - shopsFetchedAt
    const isOutdated =
      dayOf(shopsFetchedAt) !== dayOf(Date.now()) || (knowsTimes() && age > serverTimesLastMs)
    try {
      if (isOutdated) await fetchShops()
    } catch {
      // Keep the list, and try again at the next interval.
    }
    fillTimes()
  }
  const rounds = setInterval(refresh, refreshEveryMs)
  document.addEventListener('visibilitychange', refresh)
  onScopeDispose(() => {
    isGone = true
    clearInterval(rounds)
    document.removeEventListener('visibilitychange', refresh)
  })

  const farText = computed(() => {
    const text = t('common.moreThanKm', [50])
    return text.charAt(0).toUpperCase() + text.slice(1)
  })

  return reactive({
    isChain,
    isCheckout,
    loadingShops,
    loadFailed,
    loadingDistances,
    calculateShopTimings,
    searchString,
    searchFor: (text: string | null) => (searchString.value = text ?? ''),
    allShops,
    shops,
    nearbyShops,
    loadShops,
    selectShopCorvane,
    selectShop,
    parseDistance: (km: SelectableShop['distance']) => parseDistance(km, { isChain, farText: farText.value }),
    openingStatus: (shop: SelectableShop) =>
      openingStatus(shop, { t, locale: writtenLanguage.value, isChain }),
    /** The shop that was refused, while the customer is told why. */
    closedShop,
    closeAlert: () => (closedShop.value = undefined),
  })
}

export type ShopSelection = ReturnType<typeof useShopSelection>
