import { decodeJwtPayload } from '@/services/idp/tokens'
import type { CustomerAccountDetails, PersonData } from '@/services/contracts'
import type { FavoriteProduct, FavoriteRestaurant } from '@/services/customer/types'
import { oneTabAtATime } from '@/services/oneTabAtATime'
import { concernsBasket, lateTextFor, type SentOrder } from './modules/cart/sentOrders'
import type { CartBasket, CartPersistedData } from './modules/cart/state'
import * as types from './mutation-types'
import { usableOrders } from './repairBaskets'
import type { Kinship } from './sharedEntry'
import { isSame, valueAt, type Tree } from './stateTree'
import type { AppStore } from './types'

/**
 * followed: there is an order to follow. closed: the customer has closed the order in another tab. ordered: another tab has
 * sent this basket.
 */
export type OrderNews = 'followed' | 'closed' | 'ordered'
/** News that arrived before the page was ready. */
const missedNews: OrderNews[] = []
let tellNews = (news: OrderNews): void => void missedNews.push(news)

/** The listener is called when another tab has sent, paid or closed an order, so that the page can change. */
export const onOrderNews = (listener: (news: OrderNews) => void): void => {
  tellNews = listener
  missedNews.splice(0).forEach(listener)
}

/** Takes over logins, logouts and renewed tokens from other tabs. */
function followSession({ getters, commit, dispatch }: AppStore, saved: Tree): void {
  const read = <T>(field: string) => valueAt(saved, ['applicationUser', 'persistedData', field]) as T | null
  const token = read<string>('userIdpToken')
  if (token === undefined) return
  const account = read<CustomerAccountDetails>('customerDetails')
  const isSomebodyElse = decodeJwtPayload(token).sub !== getters.signedInCustomer
  if (getters.applicationUserLoggedIn && (!token || isSomebodyElse)) {
    const { leftBehind } = cartOf(saved)?.newCartData ?? {}
    // The platform has refused the login there. A basket that only this tab has lacks something from now on, too.
    const isForced = leftBehind?.customer === getters.signedInCustomer
    void dispatch(types.SIGN_OUT, { isForced })
  }
  if (!token) return
  if (token !== getters.applicationUserIdpToken) {
    commit(types.SET_USER_IDP_TOKEN, token)
    commit(types.SET_USER_REFRESH_TOKEN, read<string>('userRefreshToken'))
  }
  // Take over the account too, so that customers don't change and pay for a membership twice.
  if (account && !isSame(account, getters.customerDetails)) {
    commit(types.GATHER_USER_DATA, account)
    commit(types.CUSTOMER_INITIALIZATION_REQUIRED, Boolean(read('customerExists')))
  }
  const person = valueAt(saved, ['person', 'persistedData', 'personData']) as PersonData | undefined
  if (person && !isSame(person, getters.personData)) commit(types.PERSON_DATA_SET, person)
  const dishes = read<FavoriteProduct[]>('favoriteProducts')
  if (dishes && !isSame(dishes, getters.favoriteProducts)) commit(types.SET_FAVORITE_PRODUCTS, dishes)
  const shops = read<FavoriteRestaurant[]>('favoriteRestaurants')
  if (shops && !isSame(shops, getters.favoriteRestaurants)) commit(types.SET_FAVORITE_RESTAURANTS, shops)
}

/** If staff sign out in one tab, they are signed out in all tabs. */
function followStaff({ getters, commit }: AppStore, saved: Tree): void {
  const token = valueAt(saved, ['admin', 'persistedData', 'jwtToken'])
  if (token === null && getters.jwtToken) commit(types.ADMIN_REMOVE_JWT_TOKEN)
}

const cartOf = (saved: Tree) =>
  valueAt(saved, ['cart', 'persistedData']) as Partial<CartPersistedData> | undefined

const shopOf = (saved: Tree) =>
  valueAt(saved, ['shop', 'persistedData', 'globalSelectedShop', 'id']) as string | undefined

/** Whether another tab has ordered this tab's basket. */
function isOrderedElsewhere({ newOrder, sentOrders }: AppStore['getters'], saved: Tree): boolean {
  const placed = (orders: SentOrder[]) => orders.filter(({ status }) => status === 'placed')
  const last = placed(usableOrders(cartOf(saved)?.sentOrders)).find(({ dishes }) => dishes)
  const isKnown = placed(sentOrders).some(({ orderNumber }) => orderNumber === last?.orderNumber)
  if (!last || isKnown || !newOrder.productSelections.length) return false
  const ordered = new Set(last.dishes?.map((dish) => dish.productSelectionId))
  return newOrder.productSelections.every((dish) => ordered.has(dish.productSelectionId))
}

/** Tabs with the same shop and delivery method share a basket. Others keep their own. */
export function kinshipOfBaskets({ getters }: AppStore, saved: Tree): Kinship {
  const theirs = cartOf(saved)?.newCartData
  if (!theirs) return 'other'
  const { newOrder, globalSelectedShop } = getters
  if (isOrderedElsewhere(getters, saved)) return 'done'
  const shopId = theirs.shopData?.id ?? shopOf(saved)
  const isSameShop = shopId === (newOrder.shopData.id ?? globalSelectedShop?.id)
  const { deliveryChoice } = newOrder.tenantSpecificData
  // The burger chain's customers choose the delivery method last. Until then, the basket is the same.
  const isServedAlike = [undefined, theirs.tenantSpecificData?.deliveryChoice].includes(deliveryChoice)
  return isSameShop && isServedAlike ? 'same' : 'other'
}

/** Takes over a basket, but keeps this tab's checkout step. */
const withOwnPlace = (theirs: CartBasket, own: CartBasket): CartBasket => ({
  ...theirs,
  checkoutStep: own.checkoutStep,
  checkoutStepGt3: own.checkoutStepGt3,
  cartUserDataSubmitted: own.cartUserDataSubmitted,
  shopData: { ...theirs.shopData, submitted: own.shopData.submitted },
  pickupData: { ...theirs.pickupData, submitted: own.pickupData.submitted },
  orderSent: own.orderSent,
})

const hasSameFields = (a: object, b: object): boolean => {
  const [one, other] = [new Map(Object.entries(a)), new Map(Object.entries(b))]
  return [...one.keys(), ...other.keys()].every((name) => isSame(one.get(name), other.get(name)))
}

type BesideBasket = Pick<
  CartPersistedData,
  | 'discount'
  | 'corvanePoints'
  | 'friendInviteCode'
  | 'employeeDiscountToken'
  | 'deliveryDetails'
  | 'temporaryDeliveryAddress'
>

/** Data outside the basket that belong to the same order. */
const besideBasket = (from: Partial<BesideBasket>): Partial<BesideBasket> => ({
  discount: from.discount,
  corvanePoints: from.corvanePoints ?? null,
  friendInviteCode: from.friendInviteCode,
  employeeDiscountToken: from.employeeDiscountToken ?? null,
  deliveryDetails: from.deliveryDetails ?? null,
  temporaryDeliveryAddress: from.temporaryDeliveryAddress ?? null,
})

function followBasket(store: AppStore, saved: Tree): void {
  const { getters, commit } = store
  const theirs = cartOf(saved)
  const basket = theirs?.newCartData
  const kinship = kinshipOfBaskets(store, saved)
  if (!basket || kinship === 'other') return
  const isDone = kinship === 'done'
  const newCartData = isDone
    ? // They may have begun the next one, which is theirs.
      { ...basket, productSelections: [], cartOrderId: null }
    : withOwnPlace(basket, getters.newOrder)
  const own = { ...besideBasket(getters), temporaryDeliveryAddress: getters.temporaryAddress }
  if (hasSameFields(newCartData, getters.newOrder) && isSame(besideBasket(theirs), own)) return
  if (isDone && !shopOf(saved)) commit(types.UNSET_GLOBAL_SELECTED_SHOP)
  // The other tab may have been at the payment while the order was changed in this one.
  const lateTexts = getters.sentOrders.map((order) => lateTextFor(order, getters.newOrder))
  const lateText = lateTexts.find(Boolean)
  if (isDone && lateText && getters.hasPendingOrder === undefined)
    commit(types.SET_GLOBAL_INFO_DIALOG, lateText)
  const { lastUpdateTime } = theirs
  commit(types.TAKE_OVER_BASKET, { newCartData, ...besideBasket(theirs), lastUpdateTime })
  if (isDone) tellNews('ordered')
}

/** After an employee's discount was used in one tab, it ends in all tabs, even those with another basket. */
function followSpentDiscount({ getters, commit }: AppStore, saved: Tree): void {
  const [own, theirs] = [getters.employeeDiscountToken, cartOf(saved)?.employeeDiscountToken]
  if (own && theirs && own.token === theirs.token && own.expiresAt && !theirs.expiresAt)
    commit(types.SET_EMPLOYEE_DISCOUNT_TOKEN, theirs)
}

/** Blocks changes while another tab is sending the same basket, until that tab has an answer or is closed. */
async function waitForOrder({ commit }: AppStore): Promise<void> {
  commit(types.SET_ORDER_ON_ITS_WAY, true)
  await oneTabAtATime('order', async () => undefined)
  commit(types.SET_ORDER_ON_ITS_WAY, false)
}

/** Takes over orders that were sent, paid or closed in other tabs. */
function followOrders(store: AppStore, saved: Tree): void {
  const { getters, commit } = store
  const { sentOrders, groupOrderToClose } = cartOf(saved) ?? {}
  const followed = getters.pendingOrder?.orderNumber
  if (sentOrders && !isSame(sentOrders, getters.sentOrders)) {
    const known = new Set(getters.sentOrders.map(({ id }) => id))
    const theirs = usableOrders(sentOrders)
    const isSending = (order: SentOrder) => order.status === 'sending' && !known.has(order.id)
    if (theirs.some((order) => isSending(order) && concernsBasket(order, getters.newOrder)))
      void waitForOrder(store)
    commit(types.TAKE_OVER_SENT_ORDERS, theirs)
  }
  if (groupOrderToClose !== undefined && !isSame(groupOrderToClose, getters.groupOrderToClose))
    commit(types.TAKE_OVER_BASKET, { groupOrderToClose })
  if (getters.pendingOrder?.orderNumber !== followed)
    tellNews(getters.hasPendingOrder ? 'followed' : 'closed')
}

/** Adds the orders of an entry that was overwritten: their customer may be paying for them now. */
export function rescueOrders(store: AppStore, overwritten: Tree): void {
  const { sentOrders, newOrder: basket } = store.getters
  const isLost = ({ id }: SentOrder) => !sentOrders.some((order) => order.id === id)
  const lost = usableOrders(cartOf(overwritten)?.sentOrders).filter(isLost)
  if (!lost.length) return
  followOrders(store, { cart: { persistedData: { sentOrders: [...lost, ...sentOrders] } } })
  const own = lost.find((order) => order.status === 'toPay' && concernsBasket(order, basket))
  if (own?.extId && !basket.cartOrderId) store.commit(types.SET_CART_ORDER_ID, own.extId)
}

/** Takes over everything that the customer's tabs share after another tab has changed the storage. */
export function followOtherTabs(store: AppStore, saved: Tree): void {
  followBasket(store, saved)
  followOrders(store, saved)
  followSpentDiscount(store, saved)
  followSession(store, saved)
  followStaff(store, saved)
}
