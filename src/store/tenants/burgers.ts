/*
 * Keeps counters, push topics and a login token in the `mainTid6` module, next to the state,
 * getters and mutations that it takes over from `pendingOrder`. Screens read through the getters
 * and write through the mutations, which change `persistedData` in place. The exported set names
 * that part for persistence and starts two checks with the new store.
 */
import { mainTid6MutationTypes as types } from '@/store/mutation-types'
import {
  pendingOrderGetters,
  pendingOrderMutations,
  pendingOrderViews,
  type PendingOrderState,
} from '@/store/pendingOrder'
import { startFollowedOrderCheck, startIdleBasketCheck } from '@/store/basketChecks'
import type { TenantStoreModuleSet } from './index'

/**
 * Only `persistedData` is covered by the set's persisted path. What `pendingOrderViews()` supplies
 * is spread in beside it.
 */
interface BurgerChainState extends PendingOrderState {
  persistedData: {
    /**
     * The mutation below only raises it, by one for each commit.
     */
    appOpenedCounter: number
    notificationsDialogShownCount: number
    nativePermissionsDialogShown: boolean
    purchaseCounter: number
    /** Push topics: true while subscribed. */
    firebaseNotificationSubscriptions: Record<string, boolean>
    /**
     * Null means that nobody is logged in; `userLoggedIn` is derived from it.
     */
    userIdpToken: string | null
  }
}

type State = BurgerChainState

/**
 * The module isn't `namespaced`, so Vuex registers its getters and mutations under their plain
 * names for the whole store. A new name must not clash with a getter of another module.
 */
export const mainTid6 = {
  state: (): State => ({
    persistedData: {
      appOpenedCounter: 0,
      notificationsDialogShownCount: 0,
      nativePermissionsDialogShown: false,
      purchaseCounter: 0,
      firebaseNotificationSubscriptions: {},
      userIdpToken: null,
    },
    ...pendingOrderViews(),
  }),
  getters: {
    ...pendingOrderGetters,
    appOpenedCounter: (state: State): number => state.persistedData.appOpenedCounter,
    purchaseCounter: (state: State): number => state.persistedData.purchaseCounter,
    notificationsDialogShownCount: (state: State): number =>
      state.persistedData.notificationsDialogShownCount,
    nativePermissionsDialogShown: (state: State): boolean => state.persistedData.nativePermissionsDialogShown,
    firebaseNotificationSubscriptions: (state: State): Record<string, boolean> =>
      state.persistedData.firebaseNotificationSubscriptions,
    userIdpToken: (state: State): string | null => state.persistedData.userIdpToken,
    // Compares with null only: whatever string is stored counts as a login, without a look at its
    // content.
    userLoggedIn: (state: State): boolean => state.persistedData.userIdpToken !== null,
  },
  mutations: {
    ...pendingOrderMutations,
    [types.INCREMENT_APP_OPENED_COUNTER](state: State): void {
      state.persistedData.appOpenedCounter += 1
    },
    [types.INCREMENT_PURCHASE_COUNTER](state: State): void {
      state.persistedData.purchaseCounter += 1
    },
    [types.INCREMENT_NOTIFICATIONS_DIALOG_COUNTER](state: State): void {
      state.persistedData.notificationsDialogShownCount += 1
    },
    // Takes no payload and only ever sets true, so the dialog counts as shown from the first
    // commit on.
    [types.SET_NATIVE_PERMISSIONS_DIALOG_SHOWN](state: State): void {
      state.persistedData.nativePermissionsDialogShown = true
    },
    [types.ADD_FIREBASE_SUBSCRIPTION](state: State, topic: string): void {
      state.persistedData.firebaseNotificationSubscriptions[topic] = true
    },
    // The topic stays as a key with the value false. Readers must therefore test the value and not
    // whether the key exists.
    [types.REMOVE_FIREBASE_SUBSCRIPTION](state: State, topic: string): void {
      state.persistedData.firebaseNotificationSubscriptions[topic] = false
    },
    [types.SET_USER_IDP_TOKEN](state: State, token: string | null): void {
      state.persistedData.userIdpToken = token
    },
    [types.REMOVE_USER_IDP_TOKEN](state: State): void {
      state.persistedData.userIdpToken = null
    },
  },
}

/** The store modules of the burger chain and its test tenants. */
const set: TenantStoreModuleSet = {
  persistedDataPaths: ['mainTid6.persistedData'],
  storeModules: { mainTid6 },
  tenantStartupActions(store) {
    startIdleBasketCheck(store)
    startFollowedOrderCheck(store)
  },
}

export default set
