import { appClock } from '@/domains2/libraries/appClock'
import { withoutMembershipTags } from '@/domains2/orders/pricing/orderTags'
import type { ProductSelection } from '@/domains2/orders/types'
import { decodeJwtPayload } from '@/services/idp/tokens'
import { ADD_SELECTION_EXPIRED_MESSAGE, REMOVE_EXPIRED_GIFTS } from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
import { signInOwner, signOutOwner } from './groupOrderMutations'
import { currentBasket, type CartState, type CorvanePoints } from './state'

/**
 * What left the basket when the platform ended its customer's login. It returns when the same customer signs in again, and is
 * forgotten when somebody else does, or when the basket is ordered or emptied.
 */
export interface LeftBehind {
  /** The `sub` of the customer's token */
  customer: string
  gifts: ProductSelection[]
  /** The number of an employee's card */
  card?: string
  corvanePoints: CorvanePoints | null
  /** Of the membership. They only tell what was lost: after the next login, the account says what counts. */
  orderTags: string[]
  dailySpending?: Record<string, number>
  /** The login was refused when the customer sent the order. */
  isOrderRefused?: boolean
  /** The customer has read what is missing. */
  isTold?: boolean
}

interface EndOfLogin {
  /** The burger chain's gifts belong to a customer. */
  hasGifts: boolean
  customer?: string | null
  /** The platform has ended the login: the customer's belongings are kept for the next one. */
  isForced: boolean
  /** A new basket gets them only when it is opened, and the login may end before. */
  memberTags?: string[]
  dailySpending?: Record<string, number>
}

export const isValidGift = ({ expiration }: ProductSelection): boolean =>
  Boolean(expiration && expiration.expirationTime > appClock.realNowTimestamp())
/** Also true for all that is no gift. */
const isLasting = (dish: ProductSelection) => !dish.expiration || isValidGift(dish)

const has = (dishes: readonly ProductSelection[], { productSelectionId: id }: ProductSelection) =>
  dishes.some((dish) => dish.productSelectionId === id)

/**
 * Removes gifts that have run out, and tells the customer. Includes those that wait for their next login: they are no longer
 * promised.
 */
export function dropExpiredGifts({ getters, commit }: Pick<AppStore, 'getters' | 'commit'>): void {
  const { selections, newOrder } = getters
  if ([...selections, ...(newOrder.leftBehind?.gifts ?? [])].every(isLasting)) return
  commit(REMOVE_EXPIRED_GIFTS)
  commit(ADD_SELECTION_EXPIRED_MESSAGE)
}

export const belongingsMutations = {
  REMOVE_BELONGINGS(
    { persistedData }: CartState,
    { hasGifts, customer, isForced, memberTags = [], dailySpending }: EndOfLogin,
  ): void {
    const { newCartData: basket, corvanePoints, discount } = persistedData
    const dishes = basket.productSelections
    const gifts = dishes.filter(({ expiration }) => hasGifts && expiration)
    const tags = basket.cartOrderTags ?? []
    const otherTags = withoutMembershipTags(tags)
    const ownTags = tags.filter((tag) => !otherTags.includes(tag))
    const orderTags = ownTags.length ? ownTags : memberTags
    const card = discount.promoCode

    basket.productSelections = dishes.filter((dish) => !gifts.includes(dish))
    basket.cartOrderTags = otherTags
    persistedData.corvanePoints = null
    // The employee's card must not be used for the next customer's order.
    persistedData.discount = { promoCode: '' }

    const isMissed = gifts.length > 0 || Boolean(dishes.length && (corvanePoints || card || orderTags.length))
    if (!customer) return
    if (isForced && isMissed)
      basket.leftBehind = { customer, gifts, card, corvanePoints, orderTags, dailySpending }
    signOutOwner(basket, customer, isForced)
  },
  /** Part of the login itself, so that no page can show or send the order without what belongs to it. */
  SET_USER_IDP_TOKEN({ persistedData }: CartState, token: string | null): void {
    const basket = persistedData.newCartData
    const { leftBehind, productSelections: dishes } = basket
    if (!token) return
    const { sub } = decodeJwtPayload(token)
    signInOwner(basket, sub)
    basket.leftBehind = undefined
    if (!leftBehind || sub !== leftBehind.customer) return
    const { gifts, card, corvanePoints } = leftBehind
    const restored = gifts.filter((gift) => isValidGift(gift) && !has(dishes, gift))
    dishes.push(...restored)
    basket.restoredGifts = restored
    if (!dishes.length) return
    persistedData.corvanePoints ??= corvanePoints
    if (card && !persistedData.discount.promoCode) persistedData.discount = { promoCode: card }
  },
  /**
   * Called with the gifts that the server lists. A restored one that is missing there was ordered on another device while its
   * customer was signed out here. One that was just won may be missing, too, and stays.
   */
  CHECK_RESTORED_GIFTS(
    { persistedData: { newCartData: basket } }: CartState,
    listed: readonly ProductSelection[],
  ): void {
    const eaten = (basket.restoredGifts ?? []).filter((gift) => !has(listed, gift))
    basket.restoredGifts = undefined
    basket.productSelections = basket.productSelections.filter((dish) => !has(eaten, dish))
  },
  REMOVE_EXPIRED_GIFTS(state: CartState): void {
    const basket = currentBasket(state)
    basket.productSelections = basket.productSelections.filter(isLasting)
    const { leftBehind } = state.persistedData.newCartData
    if (leftBehind) leftBehind.gifts = leftBehind.gifts.filter(isLasting)
  },
  ORDER_WAITS_FOR_LOGIN({ persistedData: { newCartData: basket } }: CartState): void {
    if (basket.leftBehind) basket.leftBehind.isOrderRefused = true
  },
  BELONGINGS_TOLD({ persistedData: { newCartData: basket } }: CartState): void {
    if (basket.leftBehind) basket.leftBehind.isTold = true
  },
}
