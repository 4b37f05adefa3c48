import { decodeJwtPayload } from '@/services/idp/tokens'
import type { CustomerAccountDetails, PersonData } from '@/services/contracts'
import type { FavoriteProduct, FavoriteRestaurant } from '@/services/customer/types'
import { oneTabAtATime } from '@/services/oneTabAtATime'
import { concernsBasket, type SentOrder } from './modules/cart/sentOrders'
import type { CartBasket, CartPersistedData } from './modules/cart/state'
import * as types from './mutation-types'
import { usableOrders } from './repairBaskets'
import type { Kinship } from './sharedEntry'
import { isSame, valueAt, type Tree } from './stateTree'
import type { AppStore } from './types'

/** closed: the order that this page may be showing is followed no longer. ordered: this basket is, elsewhere. */
export type OrderNews = 'followed' | 'closed' | 'ordered'
/** What came while the page was still being made. */
const missedNews: OrderNews[] = []
let tellNews = (news: OrderNews): void => void missedNews.push(news)

/** What other tabs did to this customer's orders; the page may have to show something else now. */
export const onOrderNews = (listener: (news: OrderNews) => void): void => {
  tellNews = listener
  missedNews.splice(0).forEach(listener)
}

/** Whoever signs out, or in, in one tab does so in all of them; a token that one tab has renewed is everybody's. */
function followSession({ getters, commit, dispatch }: AppStore, saved: Tree): void {
  const read = <T>(field: string) => valueAt(saved, ['applicationUser', 'persistedData', field]) as T | null
  const token = read<string>('userIdpToken')
  if (token === undefined) return
  const account = read<CustomerAccountDetails>('customerDetails')
  const isSomebodyElse = decodeJwtPayload(token).sub !== getters.signedInCustomer
  if (getters.applicationUserLoggedIn && (!token || isSomebodyElse)) void dispatch(types.SIGN_OUT)
  if (!token) return
  if (token !== getters.applicationUserIdpToken) {
    commit(types.SET_USER_IDP_TOKEN, token)
    commit(types.SET_USER_REFRESH_TOKEN, read<string>('userRefreshToken'))
  }
  // A membership that was changed there must not be changed, and paid for, here once more.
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

/** Staff who sign out in one tab leave the device. */
function followStaff({ getters, commit }: AppStore, saved: Tree): void {
  const token = valueAt(saved, ['admin', 'persistedData', 'jwtToken'])
  if (token === null && getters.jwtToken) commit(types.ADMIN_REMOVE_JWT_TOKEN)
}

const cartOf = (saved: Tree) =>
  valueAt(saved, ['cart', 'persistedData']) as Partial<CartPersistedData> | undefined

const shopOf = (saved: Tree) =>
  valueAt(saved, ['shop', 'persistedData', 'globalSelectedShop', 'id']) as string | undefined

/** The basket of this page has become an order in another tab: its very dishes were the last to be ordered there. */
function isOrderedElsewhere({ newOrder, sentOrders }: AppStore['getters'], saved: Tree): boolean {
  const placed = (orders: SentOrder[]) => orders.filter(({ status }) => status === 'placed')
  const last = placed(usableOrders(cartOf(saved)?.sentOrders)).find(({ dishes }) => dishes)
  const isKnown = placed(sentOrders).some(({ orderNumber }) => orderNumber === last?.orderNumber)
  if (!last || isKnown || !newOrder.productSelections.length) return false
  const ordered = new Set(last.dishes?.map((dish) => dish.productSelectionId))
  return newOrder.productSelections.every((dish) => ordered.has(dish.productSelectionId))
}

/** Tabs that order the same way from the same shop fill one basket; any other tab keeps its own. */
export function kinshipOfBaskets({ getters }: AppStore, saved: Tree): Kinship {
  const theirs = cartOf(saved)?.newCartData
  if (!theirs) return 'other'
  const { newOrder, globalSelectedShop } = getters
  if (isOrderedElsewhere(getters, saved)) return 'done'
  const shopId = theirs.shopData?.id ?? shopOf(saved)
  const isSameShop = shopId === (newOrder.shopData.id ?? globalSelectedShop?.id)
  const { deliveryChoice } = newOrder.tenantSpecificData
  // Burger customers choose it last: whoever has yet to do so has the same basket.
  const isServedAlike = [undefined, theirs.tenantSpecificData?.deliveryChoice].includes(deliveryChoice)
  return isSameShop && isServedAlike ? 'same' : 'other'
}

/** How far the customer has come in the checkout is a matter of each tab. */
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

type Belongings = Pick<
  CartPersistedData,
  | 'discount'
  | 'corvanePoints'
  | 'friendInviteCode'
  | 'employeeDiscountToken'
  | 'deliveryDetails'
  | 'temporaryDeliveryAddress'
>

/** What is kept beside a basket, and belongs to its order. */
const belongings = (from: Partial<Belongings>): Partial<Belongings> => ({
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
  const own = { ...belongings(getters), temporaryDeliveryAddress: getters.temporaryAddress }
  if (hasSameFields(newCartData, getters.newOrder) && isSame(belongings(theirs), own)) return
  if (isDone && !shopOf(saved)) commit(types.UNSET_GLOBAL_SELECTED_SHOP)
  const { lastUpdateTime } = theirs
  commit(types.TAKE_OVER_BASKET, { newCartData, ...belongings(theirs), lastUpdateTime })
  if (isDone) tellNews('ordered')
}

/** An employee's discount ends with the order that it was used for, whatever is in the other baskets. */
function followSpentDiscount({ getters, commit }: AppStore, saved: Tree): void {
  const [own, theirs] = [getters.employeeDiscountToken, cartOf(saved)?.employeeDiscountToken]
  if (own && theirs && own.token === theirs.token && own.expiresAt && !theirs.expiresAt)
    commit(types.SET_EMPLOYEE_DISCOUNT_TOKEN, theirs)
}

/** Another tab is sending this very basket: it stays as it is until that tab has its answer, or is closed. */
async function waitForOrder({ commit }: AppStore): Promise<void> {
  commit(types.SET_ORDER_ON_ITS_WAY, true)
  await oneTabAtATime('order', async () => undefined)
  commit(types.SET_ORDER_ON_ITS_WAY, false)
}

/** An order that was sent, paid or closed in one tab is so in all of them. */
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

/** Another tab has changed what is stored: takes over what all tabs of a customer share. Does all of it at once. */
export function followOtherTabs(store: AppStore, saved: Tree): void {
  followBasket(store, saved)
  followOrders(store, saved)
  followSpentDiscount(store, saved)
  followSession(store, saved)
  followStaff(store, saved)
}
