/*
 * Carries requests about the customer to the services and puts the answers into the store. The
 * identity token decides what is possible: without it, most requests are skipped and only
 * favourite restaurants can still be changed, in the store alone. Before an answer is committed,
 * the code checks that the same customer is still signed in, so a late one can't end up with
 * somebody else. Both kinds of favourites share one path, which shows the change at once and
 * corrects it when the server replies.
 */
import appconfig from '@/config/appconfig'
import { routeNames } from '@/router/routeNames'
import { routerInstance } from '@/router/routerInstance'
import { staysAt } from '@/router/whereabouts'
import type { ActiveSessions } from '@/services/contracts'
import { AppUsersQueryService } from '@/services/customer/appUsersQuery'
import { FavoriteProductsService, FavoriteRestaurantsService } from '@/services/customer/favorites'
import { subscriptionDetailsRepository, subscriptionService } from '@/services/customer/subscriptions'
import type {
  CustomerAccountDetails,
  FavoriteProduct,
  FavoriteRestaurant,
  UserOrder,
} from '@/services/customer/types'
import { reportFault } from '@/services/faults'
import { wayBack } from '@/services/idp/wayBack'
import { isNotFound } from '@/services/http/notFound'
import { appUserRepository } from '@/services/repositories/appUserRepository'
import { sameAsNow } from '@/services/waits'
import * as types from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'
import { showUserErrorDialog } from '@/store/userErrorDialog'

/* What signed-in customers ask the server for: their account, favourites and earlier orders. */

type Context = ActionContext<unknown>

/**
 * Applies to the list before the change: with two restaurants stored, the third is refused.
 */
const guestFavoriteLimit = 2

/**
 * Stands in for the details of employees, for whom `loadAccount` makes no second request.
 */
const employeeAccount: CustomerAccountDetails = {
  subscriptionDetails: { subscriptionPlanName: 'ZuzovovOROD Employee', statusText: 'active' },
}

/**
 * Only the front page gives way to the question: customers are not taken from an order, a payment or a membership, nor
 * from the way back to it after a login.
 */
async function askForPointsTerms({ getters }: Context): Promise<void> {
  const router = routerInstance()
  if (!router || !getters.featureToggles.enableCorvanePoints) return
  const { name, path } = router.currentRoute.value
  if (name !== routeNames.Home || getters.hasPendingOrder || wayBack.read()) return
  // The path was read before the wait, so a customer who has moved on in the meantime isn't pulled
  // away.
  if (await staysAt(path)) await router.push('/accept-corvanepoints-terms')
}

/** Loads the account record. An answer that tells nothing rejects like a lost one: neither means "no member". */
export async function loadAccount(
  context: Context,
  idpToken: string,
  isSameCustomer: () => boolean,
): Promise<void> {
  const { commit } = context
  const account = await subscriptionService.subscriptionExists(idpToken)
  // A changed customer ends the work without an error and without a commit. The same check follows
  // the second request.
  if (!isSameCustomer()) return
  // `??` takes the first flag that is present, and `false` counts as an answer. `{
  // userIsSubscriptionCustomer: false }` passes as "no", while `{}` leaves `undefined` and is
  // rejected.
  const told = account?.userIsSubscriptionCustomer ?? account?.isCorvanePointsMember ?? account?.isEmployee
  if (!account || told === undefined) throw new Error('The answer does not tell whether there is an account')
  // Committed before the cases split, so it also happens for employees and for customers without
  // an account.
  commit(types.SET_MOBILEPAY_PENDING_DATA, account)

  // Comes first, so an employee who is also a member still gets the fixed record.
  if (account.isEmployee) {
    commit(types.GATHER_USER_DATA, employeeAccount)
    commit(types.CUSTOMER_INITIALIZATION_REQUIRED, false)
    return
  }
  if (!account.userIsSubscriptionCustomer && !account.isCorvanePointsMember) {
    // Not awaited: the question may wait and change the page, and the commits below shouldn't
    // depend on that.
    void askForPointsTerms(context)
    commit(types.GATHER_USER_DATA, null)
    commit(types.CUSTOMER_INITIALIZATION_REQUIRED, false)
    return
  }

  const details = await subscriptionDetailsRepository.getDetails(idpToken)
  if (!isSameCustomer()) return
  const isRecord = details?.email || details?.subscriptionDetails || details?.consents || details?.meta
  // Any one of the four fields makes the answer a record. Without them, only a status of 404 in
  // the answer is accepted, as "no record". Past this line `details` is certain to exist.
  if (!isRecord && details?.status !== 404) throw new Error('The answer is no account record')
  // The terms were never answered; a refusal would be a "false".
  if (details.consents && !('acceptCorvanePointsTerms' in details.consents)) void askForPointsTerms(context)

  if (details.status === 404) {
    commit(types.GATHER_USER_DATA, null)
    commit(types.CUSTOMER_INITIALIZATION_REQUIRED, false)
  } else {
    commit(types.GATHER_USER_DATA, details)
    const { email, fullName: name, phone: tel } = details
    commit(types.USER_DATA_SET, { email, name, tel, isAppUser: true })
    // Without subscription details the flag keeps the value it had.
    if (details.subscriptionDetails) commit(types.CUSTOMER_INITIALIZATION_REQUIRED, true)
  }
}

/**
 * Gives `undefined` for errors of any other shape, such as a lost connection without a response.
 */
const serverMessage = (error: unknown): string | undefined =>
  (error as { response?: { data?: { message?: string } } } | null)?.response?.data?.message

/** Favourites whose change is on its way to the server. */
const underWay = new Set<string>()

interface FavoritesChange<T> {
  id: string
  before: T[]
  after: T[]
  show: (favorites: T[]) => void
  /** Answers with the list as the server has it now, or with nothing when the customer was signed out. */
  ask: () => Promise<T[] | undefined>
}

/** Marks a favourite at the tap; the server has the last word, and a second tap on the same waits for it. */
async function changeOnServer<T>(
  { getters, commit }: Context,
  { id, before, after, show, ask }: FavoritesChange<T>,
): Promise<T[] | undefined> {
  // Ignores the tap and leaves the list alone. Restaurants and products share this set of ids.
  if (underWay.has(id)) return undefined
  underWay.add(id)
  // Must be taken before the request, as it is the customer of this moment that later answers are
  // compared with.
  const isSameCustomer = sameAsNow(() => getters.signedInCustomer)
  show(after)
  try {
    const favorites = await ask()
    if (!favorites || !isSameCustomer()) return undefined
    // Replaces the expected list with the server's, which may differ from it.
    show(favorites)
    return favorites
  } catch (error) {
    // Takes the early change back, unless the list now belongs to another customer.
    if (isSameCustomer()) show(before)
    // An error that the dialog doesn't handle goes on to the caller. `undefined` therefore covers
    // a failure that has been shown, as well as an ignored tap or a changed customer.
    if (!showUserErrorDialog(serverMessage(error), commit)) throw error
    return undefined
  } finally {
    // Runs after a failure too; otherwise this favourite could not be changed again.
    underWay.delete(id)
  }
}

/** With the entry at its end, or without the first such entry. */
function toggled<T>(list: readonly T[], entry: T, isAdded: boolean, isEntry: (other: T) => boolean): T[] {
  if (isAdded) return [...list, entry]
  const index = list.findIndex(isEntry)
  // Only one entry goes: removing `a` from `[a, b, a]` leaves `[b, a]`. If nothing matches, the
  // index is -1 and the list keeps all its entries.
  return list.filter((_, position) => position !== index)
}

interface FavoriteRestaurantsResult {
  favoriteRestaurants: FavoriteRestaurant[]
}

async function changeFavoriteRestaurants(
  context: Context,
  change: 'addFavoriteRestaurant' | 'deleteFavoriteRestaurant',
  shopId: string,
): Promise<FavoriteRestaurantsResult | undefined> {
  const { getters, commit } = context
  const { tenantId } = appconfig
  const idpToken = getters.applicationUserIdpToken
  const before = getters.favoriteRestaurants
  const isAdded = change === 'addFavoriteRestaurant'
  // The limit holds for additions without a token. Removing is possible at any count.
  if (!idpToken && isAdded && before.length >= guestFavoriteLimit) {
    showUserErrorDialog('maximum-allowed-favorite-restaurants-count-exceeded', commit)
    return undefined
  }
  const after = toggled(
    before,
    { tenantId, shopId },
    isAdded,
    (entry) => entry.tenantId === tenantId && entry.shopId === shopId,
  )
  const show = (favorites: FavoriteRestaurant[]) => commit(types.SET_FAVORITE_RESTAURANTS, favorites)
  // Without a token the store's list is the only one, so the change is final at once.
  if (!idpToken) {
    show(after)
    return { favoriteRestaurants: after }
  }
  const ask = async () => {
    const answer = await FavoriteRestaurantsService[change]({ idpToken, shopId })
    // Keeps two cases apart: no answer stays `undefined` and changes nothing, while an answer
    // without a list counts as an empty one and clears the favourites.
    return answer && (answer.data.meta?.favoriteRestaurants ?? [])
  }
  const favoriteRestaurants = await changeOnServer(context, { id: shopId, before, after, show, ask })
  // An empty list is truthy, so removing the last favourite still returns a result.
  return favoriteRestaurants && { favoriteRestaurants }
}

interface FavoriteProductPayload {
  productId: string
  productTenantId?: number
}

async function changeFavoriteProducts(
  context: Context,
  change: 'addFavoriteProduct' | 'deleteFavoriteProduct',
  product: FavoriteProductPayload,
): Promise<{ favoriteProducts: FavoriteProduct[] } | undefined> {
  const { getters, commit } = context
  const idpToken = getters.applicationUserIdpToken
  // Favourite products need a token; there is no list for guests as there is for restaurants.
  if (!idpToken) return undefined
  const id = product.productId
  const before = getters.favoriteProducts
  // Compared by `productId` alone, so `productTenantId` plays no part in finding the entry to
  // remove.
  const after = toggled(before, product, change === 'addFavoriteProduct', ({ productId }) => productId === id)
  const show = (favorites: FavoriteProduct[]) => commit(types.SET_FAVORITE_PRODUCTS, favorites)
  const ask = async () => {
    const answer = await FavoriteProductsService[change]({ idpToken, ...product })
    return answer && (answer.data.meta?.favoriteProducts ?? [])
  }
  const favoriteProducts = await changeOnServer(context, { id, before, after, show, ask })
  return favoriteProducts && { favoriteProducts }
}

export const accountActions = {
  // Commits nothing and leaves errors to the caller. Without a token the sessions are `undefined`,
  // but the maximum is still given. If the tenant has no such setting, `Number(undefined)` makes
  // it `NaN`, which fails every comparison.
  async [types.MAXIMUM_NUMBER_OF_DEVICES_REACHING]({ getters }: Context): Promise<{
    activeSessions?: ActiveSessions
    maximumDevices: number
  }> {
    const idpToken = getters.applicationUserIdpToken
    const answer = idpToken
      ? await AppUsersQueryService.query({ idpToken, attributes: ['activeSessions'] })
      : undefined
    return {
      activeSessions: answer?.data?.[0]?.activeSessions,
      maximumDevices: Number(getters.tenantSettings?.userTrackingSessions?.maximumDevices),
    }
  },
  [types.ADD_FAVORITE_RESTAURANT]: (
    context: Context,
    { shopId }: { shopId: string },
  ): Promise<FavoriteRestaurantsResult | undefined> =>
    changeFavoriteRestaurants(context, 'addFavoriteRestaurant', shopId),
  [types.DELETE_FAVORITE_RESTAURANT]: (
    context: Context,
    { shopId }: { shopId: string },
  ): Promise<FavoriteRestaurantsResult | undefined> =>
    changeFavoriteRestaurants(context, 'deleteFavoriteRestaurant', shopId),
  [types.ADD_FAVORITE_PRODUCT]: (
    context: Context,
    product: FavoriteProductPayload,
  ): Promise<{ favoriteProducts: FavoriteProduct[] } | undefined> =>
    changeFavoriteProducts(context, 'addFavoriteProduct', product),
  [types.REMOVE_FAVORITE_PRODUCT]: (
    context: Context,
    product: FavoriteProductPayload,
  ): Promise<{ favoriteProducts: FavoriteProduct[] } | undefined> =>
    changeFavoriteProducts(context, 'deleteFavoriteProduct', product),
  /** Tells whether the orders are known now; a failure has been said. */
  async [types.GET_USER_ORDERS](
    { getters, commit }: Context,
    { limit, deliveryMethods }: { limit?: number; deliveryMethods?: (string | number)[] } = {},
  ): Promise<boolean> {
    const idpToken = getters.applicationUserIdpToken
    if (!idpToken) return false
    const isSameCustomer = sameAsNow(() => getters.signedInCustomer)
    try {
      // `||` means that a limit of 0 also falls back to the tenant's setting.
      const count = limit || getters.tenantSettings?.timers?.getUserOrdersForLastMonths
      const answer = await appUserRepository.getOrdersOfLastYear(idpToken, count, deliveryMethods)
      // Returns `false` without a dialog, since neither case is a failure to tell the customer
      // about.
      if (!answer || !isSameCustomer()) return false
      // Thrown into the `catch` below, so a malformed answer is reported and shown like a failed
      // request.
      if (!Array.isArray(answer.data)) throw new Error('The earlier orders are no list')
      commit(types.SET_USER_ORDERS, answer.data as UserOrder[])
      return true
    } catch (failure) {
      void reportFault(failure)
      showUserErrorDialog('user-orders-loading-error', commit)
      return false
    }
  },
  async [types.GET_LAST_ORDER]({ getters, commit }: Context): Promise<void> {
    const idpToken = getters.applicationUserIdpToken
    if (!idpToken) return
    const isSameCustomer = sameAsNow(() => getters.signedInCustomer)
    // The customer is checked at the commit itself, which covers both the normal answer and the
    // "not found" case.
    const show = (order: UserOrder | null) => isSameCustomer() && commit(types.SET_LAST_ORDER, order)
    try {
      const answer = await appUserRepository.getLastOrder(idpToken)
      // An answer whose data is `null` clears the last order; no answer at all leaves it as it
      // was.
      if (answer) show(answer.data as UserOrder | null)
    } catch (failure) {
      // "Not found" means that the customer has never ordered, which isn't an error.
      if (isNotFound(failure)) return void show(null)
      void reportFault(failure)
      showUserErrorDialog('user-orders-loading-error', commit)
    }
  },
}
