/*
 * Keeps the state of the chain's ordering and kiosk screens in the `mainBM100` module. Mutations
 * only change that state; the actions also reach outside it, to the storage, the router, a timer
 * or the parent window. Some actions share their name with a mutation, so `commit` and `dispatch`
 * of the same name differ: the first just sets the value, the second also does what follows from
 * it. The exported set names `persistedData` for persistence and starts four checks with the new
 * store.
 */
import { whenReachable } from '@/boot/reload'
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { routerInstance } from '@/router/routerInstance'
import { loadAddress } from '@/services/links'
import {
  ADD_GLOBAL_ERROR,
  BusinessModelStoreTypes as types,
  CART_DECREASE_STEP,
} from '@/store/mutation-types'
import {
  pendingOrderGetters,
  pendingOrderMutations,
  pendingOrderViews,
  type PendingOrderState,
} from '@/store/pendingOrder'
import { stopPersistence } from '@/store/persistence'
import type { ActionContext, Getters } from '@/store/types'
import {
  startDealCheck,
  startEmployeeDiscountCheck,
  startFollowedOrderCheck,
  startIdleBasketCheck,
} from '@/store/basketChecks'
import type { TenantStoreModuleSet } from './index'

/** A country of the chain; `tenantId` is the tenant that serves it. */
export interface CountryInfo {
  iso: string
  name: string
  tenantId: number
  url: string
  action?: string
}

/**
 * The fields beside `persistedData` aren't covered by the set's persisted path. Put a field inside
 * it only if it should be stored.
 */
interface RestaurantChainState extends PendingOrderState {
  persistedData: {
    kiosk: {
      selectedMenuPosition: number
      highlightedUpsellProducts: boolean
      highlightedAddonProducts: boolean
      kioskUpdateRequested: boolean
    }
    /** -1 for none. The same applies to `loginStep`. */
    orderStep: number
    loginStep: number
    indicateAddToBasket: boolean
    /**
     * Undefined while no quantity is remembered.
     */
    quantityBeforeChange?: number
    showNotificationsPreScreen: boolean
    termsConditionsInitiator: string | null
    countriesInfo: CountryInfo[]
    basketStateControl: string
  }
  termsAgreementPolitikShown: boolean
  feedbackInitiator: string | null
}

type State = RestaurantChainState
type Context = ActionContext<State>

/**
 * Both fields may be missing, and so may the whole payload; the action then fills in its own text
 * and category.
 */
interface FailedTerminalPayment {
  reason?: string
  categoryId?: number
}

const addToBasketIndicationMs = 2000
/**
 * Applies when the tenant's setting is missing, zero or not a number.
 */
const defaultRestartDelaySeconds = 60

/** Clears the local storage, except for what the kiosk needs to restart for the next customer. */
function clearStorageForNextCustomer(shopRefreshToken: string | null): void {
  // Must come before the clearing, or the persistence could write the last customer's state back
  // into the empty storage.
  stopPersistence()
  // Both values must be read before `clear()`, which removes them with the rest.
  const kioskUsage = localStore.read('kioskUsage')
  const hadRefreshEvent = localStore.read('sseRefreshApplicationUUID')
  localStore.clear()
  // Only undefined counts as missing, so an empty string is written back as well.
  if (kioskUsage !== undefined) localStore.write('kioskUsage', kioskUsage)
  // The event's own value isn't kept. That there was one is passed on as this flag.
  if (hadRefreshEvent) localStore.write('shouldReloadSse', 'false')
  // Comes from the store and not from the storage, so the caller has to read it from the getters.
  // Null or an empty string writes nothing.
  if (shopRefreshToken) localStore.write('globalSelectedShopRefreshToken', shopRefreshToken)
}

export const mainBM100 = {
  // A function, so that each store gets its own nested objects and doesn't share them with another
  // one.
  state: (): State => ({
    persistedData: {
      kiosk: {
        selectedMenuPosition: -1,
        highlightedUpsellProducts: false,
        highlightedAddonProducts: false,
        kioskUpdateRequested: false,
      },
      orderStep: -1,
      loginStep: -1,
      indicateAddToBasket: false,
      quantityBeforeChange: undefined,
      showNotificationsPreScreen: false,
      termsConditionsInitiator: null,
      countriesInfo: [],
      basketStateControl: 'default',
    },
    ...pendingOrderViews(),
    termsAgreementPolitikShown: false,
    feedbackInitiator: null,
  }),
  getters: {
    ...pendingOrderGetters,
    termsAgreementPolitikShown: (state: State): boolean => state.termsAgreementPolitikShown,
    // Reads the followed order through another getter, not this module's state. Null covers both
    // the lack of such an order and an order without this number.
    foreignOrderNumber: (_state: State, getters: Getters): string | null =>
      getters.followedOrder?.foreignOrderNumber ?? null,
    selectedMenuPosition: (state: State): number => state.persistedData.kiosk.selectedMenuPosition,
    highlightedUpsellProducts: (state: State): boolean => state.persistedData.kiosk.highlightedUpsellProducts,
    highlightedAddonProducts: (state: State): boolean => state.persistedData.kiosk.highlightedAddonProducts,
    indicateAddToBasket: (state: State): boolean => state.persistedData.indicateAddToBasket,
    quantityBeforeChange: (state: State): number | undefined => state.persistedData.quantityBeforeChange,
    orderStep: (state: State): number => state.persistedData.orderStep,
    loginStep: (state: State): number => state.persistedData.loginStep,
    showNotificationsPreScreen: (state: State): boolean => state.persistedData.showNotificationsPreScreen,
    feedbackInitiator: (state: State): string | null => state.feedbackInitiator,
    termsConditionsInitiator: (state: State): string | null => state.persistedData.termsConditionsInitiator,
    countriesInfo: (state: State): CountryInfo[] => state.persistedData.countriesInfo,
    basketStateControl: (state: State): string => state.persistedData.basketStateControl,
    kioskUpdateRequested: (state: State): boolean => state.persistedData.kiosk.kioskUpdateRequested,
  },
  mutations: {
    ...pendingOrderMutations,
    // Takes no payload and flips the value, so two commits in a row leave it as it was.
    [types.TOGGLE_SHOW_TERMS_AND_CONDITIONS_POLITIK](state: State): void {
      state.termsAgreementPolitikShown = !state.termsAgreementPolitikShown
    },
    [types.SET_SELECTED_MENU_POSITION](state: State, position: number): void {
      state.persistedData.kiosk.selectedMenuPosition = position
    },
    /** Does nothing. The action with the same name does the work. */
    [types.RESET_STORE_FOR_NEW_CUSTOMER](_state: State): void {},
    [types.HIGHLIGHT_UPSELL_PRODUCTS](state: State, highlighted: boolean): void {
      state.persistedData.kiosk.highlightedUpsellProducts = highlighted
    },
    [types.HIGHLIGHT_ADDON_PRODUCTS](state: State, highlighted: boolean): void {
      state.persistedData.kiosk.highlightedAddonProducts = highlighted
    },
    [types.INDICATE_ADD_TO_BASKET](state: State, shown: boolean): void {
      state.persistedData.indicateAddToBasket = shown
    },
    // A commit without a payload forgets the remembered quantity.
    [types.QUANTITY_BEFORE_CHANGE](state: State, quantity?: number): void {
      state.persistedData.quantityBeforeChange = quantity
    },
    [types.SET_ORDER_STEP](state: State, step: number): void {
      state.persistedData.orderStep = step
    },
    [types.SET_LOGIN_STEP](state: State, step: number): void {
      state.persistedData.loginStep = step
    },
    [types.SHOW_NOTIFICATIONS_PRE_SCREEN](state: State, shown: boolean): void {
      state.persistedData.showNotificationsPreScreen = shown
    },
    [types.SET_FEEDBACK_INITIATOR](state: State, initiator: string | null): void {
      state.feedbackInitiator = initiator
    },
    [types.SET_TERMS_CONDITIONS_INITIATOR](state: State, initiator: string | null): void {
      state.persistedData.termsConditionsInitiator = initiator
    },
    [types.SET_COUNTRY_INFO_DATA](state: State, countries: CountryInfo[]): void {
      state.persistedData.countriesInfo = countries
    },
    // A commit without a payload returns to 'default'. This holds for undefined only; null would
    // be stored as it is.
    [types.CHANGE_BASKET_STATE_CONTROL](state: State, control: string = 'default'): void {
      state.persistedData.basketStateControl = control
    },
    // Only stores the request. The message to the parent window is sent by the action of the same
    // name.
    [types.KIOSK_UPDATE_REQUESTED](state: State, requested: boolean): void {
      state.persistedData.kiosk.kioskUpdateRequested = requested
    },
  },
  actions: {
    // Clears the storage and then loads the start address, so the next customer begins on a
    // freshly loaded page. The state in memory isn't reset here; it goes with the page.
    async [types.RESET_STORE_FOR_NEW_CUSTOMER]({ getters }: Context): Promise<void> {
      const startUrl = appconfig.initialUrl() || '/'
      try {
        clearStorageForNextCustomer(getters.globalSelectedShopRefreshToken)
      } catch (error) {
        // A failure only gives a warning, because the kiosk must still get back to its start page.
        console.warn('Local storage could not be cleared', error)
      }
      // The navigation is passed as a function, so that it runs only once there is a connection.
      // Loading the address while offline would leave the kiosk on the browser's error page.
      await whenReachable(() => loadAddress(startUrl))
    },
    /** Kept for the platform, like the payment at a kiosk's card terminal: no screen starts it. */
    async [types.TERMINAL_PAYMENT_FAILED](
      { commit, dispatch }: Context,
      { reason = 'Betalingen fejlede, prøv gerne igen', categoryId = 100 }: FailedTerminalPayment = {},
    ): Promise<void> {
      // The checkout goes back to its first step before the route changes.
      commit(CART_DECREASE_STEP, { destinationStep: 'stepCheckoutInit' })
      // Awaited, so that the message is added after the change of page. Without a router the step
      // is skipped and the message still appears.
      await routerInstance()?.push({ name: 'productCatalog', params: { categoryId } })
      dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: reason, skipLogging: true })
    },
    // Sets the value and, two seconds later, its opposite: true shows the indication and then
    // hides it. The returned promise doesn't wait for the second commit.
    async [types.INDICATE_ADD_TO_BASKET]({ commit }: Context, shown: boolean): Promise<void> {
      commit(types.INDICATE_ADD_TO_BASKET, shown)
      setTimeout(() => commit(types.INDICATE_ADD_TO_BASKET, !shown), addToBasketIndicationMs)
    },
    /** Tells the program that runs the kiosk's browser how long to wait before restarting the page. */
    async [types.KIOSK_UPDATE_REQUESTED]({ commit, getters }: Context, requested: boolean): Promise<void> {
      commit(types.KIOSK_UPDATE_REQUESTED, requested)
      // A withdrawn request is stored too, but needs no answer.
      if (requested !== true) return
      // '-30' becomes 30. A missing setting becomes NaN, which the next line replaces with the
      // default, as it does with 0.
      const wanted = Math.abs(Number(getters.tenantSettings?.kioskRestartDelaySeconds))
      const payload = { command: 'delay', delayTimeSeconds: wanted || defaultRestartDelaySeconds }
      // Outside a frame `window.parent` is the window itself, so the message then reaches only
      // this page.
      window.parent.postMessage({ type: 'KIOSK_UPDATE_RESPONSE', payload }, '*')
    },
  },
}

/** The store modules of the restaurant chain. */
const set: TenantStoreModuleSet = {
  persistedDataPaths: ['mainBM100.persistedData'],
  storeModules: { mainBM100 },
  // Runs once with the new store and hands it to each check. The employee discount and deal checks
  // come on top of the two that the burger chain starts.
  tenantStartupActions(store) {
    startIdleBasketCheck(store)
    startFollowedOrderCheck(store)
    startEmployeeDiscountCheck(store)
    startDealCheck(store)
  },
}

export default set
