/*
 * Keeps the customer's session, account record, favourites and orders in one store module, and
 * renews the session when its token has to be replaced. Almost everything sits in `persistedData`,
 * which a sign-out swaps for a fresh `signedOut()` value, while the renewal under way is tracked
 * apart from it in `auth`. Requests can outlast the session that started them, so the renewal and
 * the account loading note whose session they began with and compare again before they write.
 * Membership is not stored but derived from the account record by small helper functions that the
 * getters share. The heavier account and login code is imported when first needed, so its loading
 * can fail like a request.
 */
import appconfig from '@/config/appconfig'
import { isOrderingRoute, routeNames } from '@/router/routeNames'
import { routerInstance } from '@/router/routerInstance'
import { pageAhead, staysAt, whereabouts } from '@/router/whereabouts'
import type { ActiveSessions } from '@/services/contracts'
import type {
  CustomerAccountDetails,
  FavoriteProduct,
  FavoriteRestaurant,
  SubscriptionDetails,
  SubscriptionExistsResult,
  UserOrder,
} from '@/services/customer/types'
import { reportFault } from '@/services/faults'
import { decodeJwtPayload } from '@/services/idp/tokens'
import { wayBack } from '@/services/idp/wayBack'
import { oneTabAtATime } from '@/services/oneTabAtATime'
import { sameAsNow } from '@/services/waits'
import { laterActions } from '@/store/laterActions'
import * as types from '@/store/mutation-types'
import { readOtherTabs } from '@/store/otherTabsPause'
import { flushPersistedState, store } from '@/store/storeInstance'
import type { ActionContext, Getters } from '@/store/types'
import { signOutAction } from './signOut'

/**
 * Only `modalVisible` is required, because a fresh session starts with just that field. The rest
 * arrives piecemeal through `SET_FRAUD_PROTECTION`, so readers must expect any of it to be
 * undefined.
 */
export interface FraudProtection {
  modalVisible: boolean
  activeSessionsNumber?: number
  maximumDevicesNumber?: number
  /** The customer's devices as the server lists them. */
  activeSessions?: ActiveSessions
  messageType?: string
  browserOsInfo?: unknown
}

interface SavingsStatistics {
  allTime?: number
  specificTimeSpan?: number
}

interface ChosenSubscription {
  id: string | null
  type: string | null
}

/**
 * A function rather than a constant, so that each call yields new arrays and objects. With one
 * shared object, favourites or dialog changes written in place would still be there after the next
 * sign-out.
 */
const signedOut = () => ({
  userIdpToken: null as string | null,
  userRefreshToken: null as string | null,
  customerDetails: null as CustomerAccountDetails | null,
  favoriteProducts: [] as FavoriteProduct[],
  favoriteRestaurants: [] as FavoriteRestaurant[],
  customerExists: false,
  customerFetchingSuccess: true,
  isSubscribeFlow: false,
  subscription: { id: null, type: null } as ChosenSubscription,
  isSubscribeSubFlow: false,
  isUserOrdersSubFlow: false,
  isFeedbackSubFlow: false,
  isUserDataSubFlow: false,
  feedbackLeft: false,
  focusSubscriptionTerms: false,
  submitSubscriptionTerms: false,
  subscriptionPaymentMethod: null as string | null,
  fraudProtection: { modalVisible: false } as FraudProtection,
  idpAction: '' as '' | 'ChangeEmail' | 'ChangePassword',
  savingsStatistics: {} as SavingsStatistics,
  mobilePayPendingData: {} as SubscriptionExistsResult,
  pushNotificationsGranted: false,
})

/**
 * Derived from the factory, which is why its empty values carry casts: without them a field that
 * starts as null would accept nothing else. A new field needs adding in `signedOut` alone.
 */
type PersistedUser = ReturnType<typeof signedOut>

/**
 * Orders and the renewal stand outside `persistedData`. `refreshingCall` is a live promise that
 * means something only in the page that created it.
 */
interface ApplicationUserState {
  persistedData: PersistedUser
  userOrders: UserOrder[]
  userLastOrder: UserOrder | null
  auth: { isRefreshing: boolean; refreshingCall?: Promise<void> }
}

type State = ApplicationUserState
type Context = ActionContext<State>

/** Whether the renewal that is under way also serves a press. Its request then asks for the login, and says what was not done. */
let servesPress = false

/**
 * Compared exactly, in lower case. A status that is not listed here, or none at all, counts as a
 * running membership.
 */
const endedStatuses = ['draft', 'ended', 'cancelled', 'expired']

/**
 * Builds the return address from the configured base URL in the native app and from the page's own
 * origin in a browser. The email, if known, is handed over as the form's value.
 */
async function openLoginPage(email: string | undefined): Promise<void> {
  const { redirectToIdentityProviderLogin } = await import('@/services/idp')
  const live = store()
  const isNativeApp = appconfig.mobile.isMobileApp()
  const base = isNativeApp ? appconfig.getBaseUrl() : window.location.origin
  const form = { value: email }
  const idpService = live.getters.serverData?.idpService
  await redirectToIdentityProviderLogin(
    undefined,
    idpService,
    isNativeApp,
    base,
    form,
    true,
    `${base}/`,
    live,
  )
}

/**
 * Runs one renewal to its end. Every way out calls `refreshDone`, including the one that throws;
 * otherwise `isRefreshing` would stay true and later calls would keep receiving this finished
 * promise. Both tokens are passed in as they were when the renewal was requested, so they can be
 * compared with the store before and after the request.
 */
async function refreshTokens(context: Context, refreshToken: string, idpToken: string | null): Promise<void> {
  const { state, getters, commit, dispatch } = context
  const refreshDone = () => {
    commit(types.SET_REFRESHING_STATE, false)
    commit(types.SET_REFRESHING_CALL, undefined)
  }
  // Another tab may have done it, or signed out, while this one waited: a refresh token works once.
  readOtherTabs()
  // A different identity token means that the work is done already or that the session has ended,
  // so the refresh token is not spent a second time.
  if (state.persistedData.userIdpToken !== idpToken) return refreshDone()
  // Taken before the request, so that a customer who moves to another page while it runs is not
  // pulled away to the login afterwards.
  const askedAt = whereabouts()
  let answer
  try {
    // Imported inside the `try`, so that code which fails to load is handled like a network
    // failure: the customer stays signed in and the renewal can be tried again.
    const { refreshIdpToken } = await import('@/services/idp')
    answer = await refreshIdpToken(refreshToken, getters.serverData?.idpService)
  } catch (error) {
    // Cleared before the error is passed on, so that a caller who retries on failure starts a new
    // request instead of joining the failed one.
    refreshDone()
    // After an update of the shop, the code may be gone: `recoverLostCode` then offers to load the new version.
    void reportFault(error)
    throw error
  }
  // The customer has signed out or in meanwhile, so ignore the answer.
  if (state.persistedData.userRefreshToken !== refreshToken) return refreshDone()

  // An answer without an identity token counts as a refusal even when it names no error: `{
  // refresh_token: 'next' }` signs the customer out just as `{ error: 'invalid_grant' }` does.
  if (answer?.error || !answer?.id_token) {
    // Read before the sign-out, which may clear the personal data that the login form is to be
    // filled with.
    const email = getters.personData?.email
    // Awaited while the renewal still counts as running, so that a call arriving during the
    // sign-out joins this one instead of starting another.
    await dispatch(types.SIGN_OUT, { isForced: true })
    refreshDone()
    const askToSignIn = (): unknown => {
      // What they wanted there has not been done: their membership still runs, or their new card is not handed in.
      const { name, fullPath } = pageAhead() ?? {}
      // Home is no place to be led back to, since nothing was left undone there. From
      // `/subscription-plan-cancel`, by contrast, that same path is kept for after the login.
      const returnTo = name === routeNames.Home ? undefined : fullPath
      // Not the provider's page: customers first read what their order lacks now.
      if (getters.newOrder.leftBehind)
        return routerInstance()?.push({ path: '/check-email', state: { email, returnTo } })
      // Also called with undefined, which removes a way back left by a login that was given up.
      // Without this, a customer on Home could land on an old `/checkout` after signing in.
      wayBack.set(returnTo)
      return openLoginPage(email)
    }
    // Not awaited: the way to another page may itself wait for the request that was refused.
    staysAt(askedAt)
      .then((stays) =>
        stays && !servesPress && !isOrderingRoute(pageAhead()?.name) ? askToSignIn() : undefined,
      )
      .catch(reportFault)
    // The promise resolves although the session is gone. Callers cannot take a resolved renewal as
    // proof of a valid token and have to look at the login state.
    return
  }
  commit(types.SET_USER_IDP_TOKEN, answer.id_token)
  // Some providers keep the refresh token and send none.
  if (answer.refresh_token) commit(types.SET_USER_REFRESH_TOKEN, answer.refresh_token)
  // Written out before the renewal ends, because the next tab to get its turn reads the stored
  // tokens to see whether there is anything left to do.
  flushPersistedState()
  refreshDone()
}

const subscriptionOf = (state: State): SubscriptionDetails | undefined =>
  state.persistedData.customerDetails?.subscriptionDetails

/**
 * Needs the account flag, a subscription and a status that has not ended. With `customerExists`
 * true, 'active' gives true, 'expired' gives false, and a missing status becomes '' and gives
 * true.
 */
const isMember = (state: State): boolean => {
  const subscription = subscriptionOf(state)
  if (!state.persistedData.customerExists || !subscription) return false
  return !endedStatuses.includes(subscription.statusText ?? '')
}

/** Signed in, but the account has not arrived: the page was left too early, or the answer was lost. */
const isAccountMissing = ({ persistedData }: State): boolean => {
  // The stored result of the account check tells "not asked yet" from "no account". `{}` means
  // that no answer came, so the account is missing; `{ isEmployee: false }` is an answer without
  // an account, so nothing is missing.
  const { userIdpToken, customerDetails, mobilePayPendingData: found } = persistedData
  if (userIdpToken === null || customerDetails) return false
  const hasAccount = found.userIsSubscriptionCustomer || found.isCorvanePointsMember
  return hasAccount || Object.keys(found).length === 0
}

/**
 * Accepting the points terms is not enough: a running membership rules this out, so a customer is
 * one or the other. When the plan ends, the same record makes them a points member without a new
 * request.
 */
const isPointsMember = (state: State): boolean =>
  Boolean(state.persistedData.customerDetails?.consents?.acceptCorvanePointsTerms) && !isMember(state)

/** The signed-in customer: tokens, account, membership, favourites and earlier orders. */
export const applicationUser = {
  state: (): State => ({
    persistedData: signedOut(),
    userOrders: [],
    userLastOrder: null,
    auth: { isRefreshing: false, refreshingCall: undefined },
  }),
  getters: {
    applicationUserIdpToken: (state: State): string | null => state.persistedData.userIdpToken,
    // Tells only that a token is held, not that it is still valid. An expired one counts as signed
    // in until a renewal is refused.
    applicationUserLoggedIn: (state: State): boolean => state.persistedData.userIdpToken !== null,
    /** Whose session it is, also after its token has been renewed; null for guests. */
    signedInCustomer: ({ persistedData: { userIdpToken } }: State): string | null | undefined =>
      userIdpToken && decodeJwtPayload(userIdpToken).sub,
    applicationUserData: (state: State): CustomerAccountDetails | null => state.persistedData.customerDetails,
    customerDetails: (state: State): CustomerAccountDetails | null => state.persistedData.customerDetails,
    isAccountMissing: (state: State): boolean => isAccountMissing(state),
    customerExists: (state: State): boolean => state.persistedData.customerExists,
    customerFetchingSuccess: (state: State): boolean => state.persistedData.customerFetchingSuccess,
    favoriteRestaurants: (state: State): FavoriteRestaurant[] => state.persistedData.favoriteRestaurants,
    favoriteProducts: (state: State): FavoriteProduct[] => state.persistedData.favoriteProducts,
    subscriptionDetails: (state: State): SubscriptionDetails | undefined => subscriptionOf(state),
    // Looks at the numeric status alone, whereas `isSubscribed` goes by the status text. A record
    // with status 1 and text 'expired' is active here but not subscribed there, so the two are not
    // interchangeable.
    isSubscriptionActive: (state: State): boolean => subscriptionOf(state)?.status === 1,
    isSubscribed: (state: State): boolean => isMember(state),
    // Recognised by the plan's name, with a capital E. Employees therefore need a subscription
    // record in the store, even if the server holds no further details of them.
    isEmployee: (state: State): boolean =>
      Boolean(subscriptionOf(state)?.subscriptionPlanName?.includes('Employee')),
    isCorvanePointsMember: (state: State): boolean => isPointsMember(state),
    showCorvanePointsInfo: (state: State, getters: Getters): boolean =>
      isPointsMember(state) && Boolean(getters.featureToggles.enableCorvanePoints),
    // Undefined for anyone who is not a points member, also when their record carries a points
    // total. Zero, on the other hand, is a real count.
    corvanePointsCount: (state: State): number | undefined =>
      isPointsMember(state) ? state.persistedData.customerDetails?.corvanePoints?.totalPoints : undefined,
    isSubscribeFlow: (state: State): boolean => state.persistedData.isSubscribeFlow,
    isSubscribeSubFlow: (state: State): boolean => state.persistedData.isSubscribeSubFlow,
    isUserOrdersSubFlow: (state: State): boolean => state.persistedData.isUserOrdersSubFlow,
    isFeedbackSubFlow: (state: State): boolean => state.persistedData.isFeedbackSubFlow,
    isUserDataSubFlow: (state: State): boolean => state.persistedData.isUserDataSubFlow,
    focusSubscriptionTerms: (state: State): boolean => state.persistedData.focusSubscriptionTerms,
    subscriptionTermsSubmitted: (state: State): boolean => state.persistedData.submitSubscriptionTerms,
    subscription: (state: State): ChosenSubscription => state.persistedData.subscription,
    feedbackLeft: (state: State): boolean => state.persistedData.feedbackLeft,
    subscriptionPaymentMethod: (state: State): string | null => state.persistedData.subscriptionPaymentMethod,
    fraudProtection: (state: State): FraudProtection => state.persistedData.fraudProtection,
    idpAction: (state: State): PersistedUser['idpAction'] => state.persistedData.idpAction,
    savingsStatistics: (state: State): SavingsStatistics => state.persistedData.savingsStatistics,
    mobilePayPendingData: (state: State): SubscriptionExistsResult =>
      state.persistedData.mobilePayPendingData,
    pushNotificationsGranted: (state: State): boolean => state.persistedData.pushNotificationsGranted,
    userOrders: (state: State): UserOrder[] => state.userOrders,
    userLastOrder: (state: State): UserOrder | null => state.userLastOrder,
    isRefreshing: (state: State): boolean => state.auth.isRefreshing,
    refreshingCall: (state: State): Promise<void> | undefined => state.auth.refreshingCall,
  },
  mutations: {
    [types.SET_USER_IDP_TOKEN](state: State, token: string | null): void {
      state.persistedData.userIdpToken = token
    },
    [types.SET_USER_REFRESH_TOKEN](state: State, token: string | null): void {
      state.persistedData.userRefreshToken = token
    },
    // Replaces the whole object, so a field added to `signedOut` is cleared here without further
    // work. `auth` is left alone: a renewal still running ends itself and then notices that its
    // refresh token is gone.
    [types.REMOVE_USER_IDP_TOKEN](state: State): void {
      state.persistedData = signedOut()
      state.userOrders = []
      state.userLastOrder = null
    },
    [types.SET_REFRESHING_STATE](state: State, isRefreshing: boolean): void {
      state.auth.isRefreshing = isRefreshing
    },
    [types.SET_REFRESHING_CALL](state: State, call: Promise<void> | undefined): void {
      state.auth.refreshingCall = call
    },
    /** Null: the server knows no account any more. Favourites need none. */
    [types.GATHER_USER_DATA](state: State, details: CustomerAccountDetails | null): void {
      // Only the record goes; the favourites keep their place, and `customerExists` has to be set
      // by its own mutation.
      if (!details) {
        state.persistedData.customerDetails = null
        return
      }
      const { meta, subscriptionDetails } = details
      // `meta` is also placed inside the subscription, for readers that receive only that part.
      // Without a subscription the spread adds nothing, so no empty one appears that `isMember`
      // could take for real.
      state.persistedData.customerDetails = {
        ...details,
        ...(subscriptionDetails && { subscriptionDetails: { ...subscriptionDetails, meta } }),
      }
      // A record without lists empties the favourites instead of keeping the earlier ones, since
      // the server's answer replaces what was held.
      state.persistedData.favoriteRestaurants = meta?.favoriteRestaurants ?? []
      state.persistedData.favoriteProducts = meta?.favoriteProducts ?? []
    },
    [types.CUSTOMER_INITIALIZATION_REQUIRED](state: State, exists: boolean): void {
      state.persistedData.customerExists = exists
    },
    [types.CUSTOMER_FETCHING_SUCCESS](state: State, success: boolean): void {
      state.persistedData.customerFetchingSuccess = success
    },
    [types.SET_FAVORITE_RESTAURANTS](state: State, restaurants: FavoriteRestaurant[]): void {
      state.persistedData.favoriteRestaurants = restaurants
    },
    [types.SET_FAVORITE_PRODUCTS](state: State, products: FavoriteProduct[]): void {
      state.persistedData.favoriteProducts = products
    },
    [types.SET_SUBSCRIPTION_FLOW](state: State, active: boolean): void {
      state.persistedData.isSubscribeFlow = active
    },
    [types.FOCUS_SUBSCRIPTION_TERMS](state: State, focus: boolean): void {
      state.persistedData.focusSubscriptionTerms = focus
    },
    [types.SUBMIT_SUBSCRIPTION_TERMS](state: State, submitted: boolean): void {
      state.persistedData.submitSubscriptionTerms = submitted
    },
    [types.SET_SUBSCRIPTION_DATA](state: State, { id, type }: ChosenSubscription): void {
      state.persistedData.subscription = { id, type }
    },
    [types.SHOW_SUBSCRIPTION_SUB_FLOW](state: State, shown: boolean): void {
      state.persistedData.isSubscribeSubFlow = shown
    },
    [types.SHOW_USER_ORDERS_SUB_FLOW](state: State, shown: boolean): void {
      state.persistedData.isUserOrdersSubFlow = shown
    },
    [types.SHOW_FEEDBACK_SUB_FLOW](state: State, shown: boolean): void {
      state.persistedData.isFeedbackSubFlow = shown
    },
    [types.SHOW_USER_DATA_SUB_FLOW](state: State, shown: boolean): void {
      state.persistedData.isUserDataSubFlow = shown
    },
    [types.FEEDBACK_LEFT](state: State, left: boolean): void {
      state.persistedData.feedbackLeft = left
    },
    [types.SUBSCRIPTION_PAYMENT_METHOD](state: State, method: string | null): void {
      state.persistedData.subscriptionPaymentMethod = method
    },
    [types.SET_USER_ORDERS](state: State, orders: UserOrder[]): void {
      state.userOrders = orders
    },
    [types.SET_LAST_ORDER](state: State, order: UserOrder | null): void {
      state.userLastOrder = order
    },
    // Merged, so a caller can change the device count without closing the dialog. A key passed as
    // undefined still overwrites the old value.
    [types.SET_FRAUD_PROTECTION](state: State, changes: Partial<FraudProtection>): void {
      state.persistedData.fraudProtection = { ...state.persistedData.fraudProtection, ...changes }
    },
    [types.HIDE_FRAUD_PROTECTION_MODAL](state: State): void {
      state.persistedData.fraudProtection.modalVisible = false
    },
    [types.SET_IDP_ACTION](state: State, action: PersistedUser['idpAction']): void {
      state.persistedData.idpAction = action
    },
    [types.SET_SAVINGS_STATISTICS_VALUES](state: State, values: SavingsStatistics): void {
      state.persistedData.savingsStatistics = { ...state.persistedData.savingsStatistics, ...values }
    },
    // Replaces the earlier result instead of merging it, so no flag from a previous check
    // survives. `isAccountMissing` depends on this, as it counts the keys.
    [types.SET_MOBILEPAY_PENDING_DATA](state: State, data: SubscriptionExistsResult): void {
      state.persistedData.mobilePayPendingData = { ...data }
    },
    [types.PUSH_NOTIFICATIONS_GRANTED](state: State, granted: boolean): void {
      state.persistedData.pushNotificationsGranted = granted
    },
    // Does nothing while no account record is loaded; the code is then not kept for later.
    [types.SET_USER_META_FRIEND_INVITE_CODE](state: State, friendInviteCode: string): void {
      const details = state.persistedData.customerDetails
      if (details) details.meta = { ...details.meta, friendInviteCode }
    },
  },
  actions: {
    ...signOutAction,
    ...laterActions(
      async () => (await import('./accountActions')).accountActions,
      [
        types.MAXIMUM_NUMBER_OF_DEVICES_REACHING,
        types.ADD_FAVORITE_RESTAURANT,
        types.DELETE_FAVORITE_RESTAURANT,
        types.ADD_FAVORITE_PRODUCT,
        types.REMOVE_FAVORITE_PRODUCT,
        types.GET_USER_ORDERS,
        types.GET_LAST_ORDER,
      ],
    ),
    /** False: the account could not be read, and what the store holds of it may be old or missing. */
    async [types.GATHER_USER_DATA](context: Context, evaluation: { page?: string } = {}): Promise<boolean> {
      const { getters } = context
      // Null for a guest, who skips the loading. The result is then true, because there was
      // nothing that could fail to be read.
      const idpToken = getters.applicationUserIdpToken
      // Compares the customer, not the token, so a renewal during the loading does not void the
      // answer. Two tokens with the same `sub` but different expiry belong to the same customer.
      const isSameCustomer = sameAsNow(() => getters.signedInCustomer)
      let isRead = true
      if (idpToken) {
        try {
          const { loadAccount } = await import('./accountActions')
          await loadAccount(context, idpToken, isSameCustomer)
        } catch (failure) {
          void reportFault(failure)
          isRead = false
        }
        // If somebody else is signed in by now, the outcome says nothing about them: their success
        // flag stays untouched and the caller gets false.
        if (isSameCustomer()) context.commit(types.CUSTOMER_FETCHING_SUCCESS, isRead)
        else isRead = false
      }
      // The basket promises a member's prices exactly as long as there is a membership.
      await context.dispatch(types.RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS)
      // Runs for guests and after a failed loading too, and after the recalculation of the order
      // tags, which has been awaited.
      await context.dispatch(types.GATHER_EVALUATION_TAG_DATA, evaluation)
      return isRead
    },
    /** Only one renewal runs at a time. Further calls wait for the same answer. */
    [types.RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN](
      context: Context,
      { isPress = false }: { isPress?: boolean } = {},
    ): Promise<void> {
      const { state, commit } = context
      // Holds the promise itself, not just true, so it can be returned below. Both the flag and
      // the promise must be present.
      const isUnderWay = state.auth.isRefreshing && state.auth.refreshingCall
      // Once a press has joined, the renewal keeps serving it: a background call starts with
      // false, a press turns it to true, and a further background call leaves it true. A new
      // renewal starts again from its own `isPress`.
      servesPress = isPress || Boolean(isUnderWay && servesPress)
      if (isUnderWay) return isUnderWay
      // Read before waiting for other tabs. `refreshTokens` compares these values with the store
      // once its turn comes, so reading them later would hide a change made by another tab.
      const { userRefreshToken: refreshToken, userIdpToken } = state.persistedData
      // Without a refresh token nothing is asked and nobody is signed out; the call simply
      // resolves.
      if (!refreshToken) return Promise.resolve()
      commit(types.SET_REFRESHING_STATE, true)
      const call = oneTabAtATime('session', () => refreshTokens(context, refreshToken, userIdpToken))
      // Everyone who joins gets this same promise, so a network failure rejects for all of them,
      // not only for the first caller.
      commit(types.SET_REFRESHING_CALL, call)
      return call
    },
  },
}
