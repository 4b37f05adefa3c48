/*
 * Offers the steps by which components change the basket and move through the checkout, mostly by
 * committing mutations and adding what has to happen along with them. Changes to the content
 * usually send the checkout back through restartCheckout; others only record the time or commit
 * alone, and that choice is the main difference between similar actions. Submitted shop, pickup
 * and contact data move the customer on through leaveStep. The fetching actions fill caches in the
 * state and read them back through getters. Four groups of actions are merged into cartActions at
 * the end.
 */
import appconfig from '@/config/appconfig'
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { orderTag, withoutMembershipTags, withoutOrderTags } from '@/domains2/orders/pricing/orderTags'
import type { PickupDateTimeRule, ProductSelection } from '@/domains2/orders/types'
import type { Shop } from '@/services/contracts'
import { pickupDateTimeRulesService, targetGroupService } from '@/services/repositories/rules'
import { shopRepository } from '@/services/repositories/shopRepository'
import type { ActionContext, Getters } from '@/store/types'
import { tagsOfMember } from './discounts'
import type { CartPickupData, CartShopData, CartState, DeliveryDetails, DiscountCode } from './state'
import type { CheckoutStepName } from './steps'
import { buildCustomerEvaluationFlags } from './targetGroups'

type Context = ActionContext<CartState>

/** Remembers when the basket was last changed, for the check for abandoned baskets. */
const commitLastUpdateTime = ({ commit }: Pick<Context, 'commit'>): void => commit('SET_LAST_UPDATE_TIME')

/**
 * For changes that make the steps already taken doubtful. Actions that should leave the customer
 * at the current step call commitLastUpdateTime alone.
 */
function restartCheckout(context: Context) {
  context.commit('CHECKOUT_RESET')
  commitLastUpdateTime(context)
}

/** Goes to the next step if the customer is at this one. Other pages can ask for the same data. */
function leaveStep({ commit, getters }: Context, currentStep: CheckoutStepName) {
  // Without this check, shop data submitted from another page would push a customer who is at
  // stepPickupData one step too far.
  if (getters.currentStepName === currentStep) commit('CART_INCREASE_STEP', { currentStep })
}

const contents = {
  ADD_PRODUCT_SELECTION_TO_CART(context: Context, added: ProductSelection | ProductSelection[]): void {
    const productSelection = Array.isArray(added) ? added : [added]
    // Goes through the whole list before the commit, so if one selection fails the check, none is
    // added.
    for (const selection of productSelection) checkTypesOrFail.object.orFail(selection)
    context.commit('ADD_TO_CART', { productSelection })
    restartCheckout(context)
  },
  // Unlike ADD_PRODUCT_SELECTION_TO_CART it leaves the checkout where it is.
  ADD_TO_CART_SINGLE_ITEM(context: Context, selection: ProductSelection): void {
    context.commit('ADD_TO_CART', { productSelection: [selection] })
    commitLastUpdateTime(context)
  },
  CHECKOUT_RESET_WITH_LAST_UPDATE_TIME(context: Context): void {
    restartCheckout(context)
  },
  REMOVE_FROM_CART(context: Context, productIds: string | string[]): void {
    // Wrapping and flattening accepts both forms: "a" becomes ["a"], and ["a", "b"] stays as it
    // is. An empty list removes nothing but still restarts the checkout.
    for (const id of [productIds].flat()) context.commit('REMOVE_FROM_CART', { id })
    restartCheckout(context)
  },
  UPDATE_CART_PRODUCT_SELECTIONS_BY_PRODUCT_ID(
    context: Context,
    { productId, productSelections }: { productId: string; productSelections: ProductSelection[] },
  ): void {
    // Removal has to come first: the other way round it would take out the new selections too, as
    // they belong to the same product. An empty list just removes the product.
    context.commit('REMOVE_FROM_CART', { id: productId })
    context.commit('ADD_TO_CART_BULK', { productSelections })
    commitLastUpdateTime(context)
  },
  REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID(context: Context, productSelectionId: string): void {
    context.commit('REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID', { productSelectionId })
    restartCheckout(context)
  },
  // Commits nothing else: neither the checkout nor the time of the last change is touched.
  REMOVE_FROM_CART_WITHOUT_CHECKOUT_RESET({ commit }: Context, productSelectionId: string): void {
    commit('REMOVE_FROM_CART_WITHOUT_CHECKOUT_RESET', { productSelectionId })
  },
  REMOVE_FROM_CART_BULK({ commit }: Context, productSelections: ProductSelection[]): void {
    commit('REMOVE_FROM_CART_BULK', { productSelections })
  },
  REMOVE_FROM_CART_SUB_PRODUCT({ commit }: Context, product: { productId: string; rootId: string }): void {
    commit('REMOVE_FROM_CART_SUB_PRODUCT', { product })
  },
  CART_EMPTY(context: Context): void {
    context.commit('CART_EMPTY')
    restartCheckout(context)
  },
  async PURGE_CART(context: Context): Promise<void> {
    // Read before the import below, so the decision rests on the state at the time of the call. If
    // that import fails, the action rejects and the basket is kept.
    const { isGroupOrderOpen, orderEditMode } = context.getters
    if (isGroupOrderOpen && !orderEditMode) {
      // Otherwise friends could still send dishes, which would never be ordered.
      const { groupOrderService } = await import('@/store/groupOrder/groupOrderService')
      groupOrderService.cancelGroupOrder()
    }
    commitLastUpdateTime(context)
    context.commit('PURGE_CART')
  },
  // Goes by product id; UPDATE_CART_QUANTITY_BY_ID goes by selection and is the one to use when a
  // product may be in the basket twice.
  UPDATE_CART_QUANTITY(context: Context, change: { id: string; quantity: number }): void {
    context.commit('UPDATE_CART_QUANTITY', change)
    restartCheckout(context)
  },
  UPDATE_CART_QUANTITY_BY_ID(
    context: Context,
    change: { productSelectionId: string; quantity: number },
  ): void {
    context.commit('UPDATE_CART_QUANTITY_BY_ID', change)
    restartCheckout(context)
  },
  MUST_BE_HEATED(context: Context, mustBeHeated: boolean): void {
    context.commit('MUST_BE_HEATED', mustBeHeated)
    commitLastUpdateTime(context)
  },
  FACEBOOK_PIXEL_PURCHASE(context: Context): void {
    context.commit('FACEBOOK_PIXEL_PURCHASE')
    commitLastUpdateTime(context)
  },
}

/** Whether an order could be sent with the contact data as they are. Catering's forms have rules of their own. */
function hasContactData({ getUserData: { name, email, tel } }: Getters): boolean {
  // Passes without looking at the contact data at all.
  if (appconfig.getBusinessModelId() === 'bm2') return true
  // Empty text counts as missing. The email alone is enough for isBM6; elsewhere name, email and
  // phone number must all be filled in.
  return Boolean(appconfig.isBM6() ? email : name && email && tel)
}

const checkout = {
  /** Leaves the step for contact data. Without them it stays open, as after a login that came to nothing. */
  CART_SUBMIT_USER_DATA(context: Context): void {
    if (!hasContactData(context.getters)) return
    context.commit('CART_SUBMIT_USER_DATA')
    leaveStep(context, 'stepUserDataWrapper')
    commitLastUpdateTime(context)
  },
  CART_SET_SHOP_DATA(context: Context, shopData: CartShopData): void {
    context.commit('CART_SET_SHOP_DATA', shopData)
    // Data that aren't submitted yet are stored too, but the customer stays at the step.
    if (shopData.submitted) leaveStep(context, 'stepShop')
  },
  CART_SET_PICKUP_DATA(context: Context, pickup: CartPickupData): void {
    context.commit('CART_SET_PICKUP_DATA', pickup)
    if (pickup.submitted) leaveStep(context, 'stepPickupData')
    commitLastUpdateTime(context)
  },
  ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS({ commit }: Context, address: DeliveryDetails | null): void {
    commit('ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS', address)
  },
  ADD_DELIVERY_TIME({ commit }: Context, deliveryTime: unknown): void {
    commit('ADD_DELIVERY_TIME', deliveryTime)
  },
  ADD_DELIVERY_ADDRESS_AND_FLOOR(
    { commit }: Context,
    address: { address?: string; doorFloor?: string },
  ): void {
    commit('ADD_DELIVERY_ADDRESS_AND_FLOOR', address)
  },
  ADD_TEMPORARY_ADDRESS({ commit }: Context, address: DeliveryDetails | null): void {
    commit('ADD_TEMPORARY_ADDRESS', address)
  },
  /** Ends the editing of an order. Returns the path of the staff page to open. */
  CANCEL_ORDER_CHANGE({ commit, getters }: Context): string {
    // Read first, while the order is still being edited: once the commits have ended that mode,
    // the getter could answer for another basket.
    const { cartOrderId } = getters
    commit('DISABLE_ORDER_EDIT_MODE')
    commit('DISABLE_USER_EDIT_MODE')
    return `/admin/orders/${cartOrderId}`
  },
}

const discountsAndTags = {
  SET_DISCOUNT_CODE(context: Context, discount: DiscountCode): void {
    commitLastUpdateTime(context)
    context.commit('SET_DISCOUNT_CODE', discount)
  },
  REMOVE_DISCOUNT_CODE(context: Context, discount: DiscountCode): void {
    commitLastUpdateTime(context)
    // Goes through the same mutation as setting a code: the discount is passed on marked as
    // removed rather than left out.
    context.commit('SET_DISCOUNT_CODE', { ...discount, isRemoved: true })
  },
  CLEAR_VOUCHERS_FROM_ORDER(context: Context): void {
    context.commit('CLEAR_VOUCHERS_FROM_ORDER')
    commitLastUpdateTime(context)
  },
  SET_CART_ORDER_TAGS({ commit }: Context, { orderTags }: { orderTags: string[] }): void {
    commit('SET_CART_ORDER_TAGS', orderTags)
  },
  // Rebuilds the delivery tag from the current choice. It may run repeatedly: old delivery tags
  // are taken out first, so they don't pile up, and after a switch to pickup none remains.
  ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION({ commit, getters }: Context): void {
    const tags = withoutOrderTags(getters.cartOrderTags, 'Delivery')
    const isDelivery = getters.tenantSpecificData.deliveryChoice === DeliveryChoice.DELIVERY
    // The owner of a group order pays for its delivery, not the friends.
    const isGuest = getters.groupOrderId && !getters.isUserGroupOrderOwner
    const price = isDelivery && !isGuest ? deliveryPrice(getters) : undefined
    // Compared with undefined, so a delivery price of 0 on the address still gets its tag.
    if (price !== undefined) tags.push(orderTag('Delivery', price))
    commit('SET_CART_ORDER_TAGS', tags)
  },
  ADD_VOUCHER_TO_ORDER(context: Context, { tags, voucherId }: { tags?: string[]; voucherId: string }): void {
    // Only one voucher's tags may stand at a time. Those of the earlier voucher go, even if the
    // new one brings none.
    const others = withoutOrderTags(context.getters.cartOrderTags, 'Voucher,')
    context.commit('SET_CART_ORDER_TAGS', [...others, ...(tags ?? [])])
    context.commit('ADD_VOUCHER_TO_ORDER', voucherId)
    commitLastUpdateTime(context)
  },
  /** Updates the tags of the membership. */
  async RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS({ commit, getters }: Context): Promise<void> {
    // Takes out the old membership tags before adding those that tagsOfMember gives now, so
    // repeated calls don't double them.
    commit('SET_CART_ORDER_TAGS', [...withoutMembershipTags(getters.cartOrderTags), ...tagsOfMember(getters)])
  },
}

/** The delivery price for the address, or the shop's highest price if it isn't known yet. */
function deliveryPrice({ deliveryDetails, globalSelectedShop }: Getters): number | undefined {
  // Undefined for an address from the customer's profile.
  if (deliveryDetails?.price !== undefined) return deliveryDetails.price
  // Prices may be text. Those that are zero, negative or no number fall out: "5", "7.50" and 0
  // give 7.5.
  const method = globalSelectedShop?.shopOptions?.deliveryMethods?.find(({ ref }) => ref === 'DELIVERY')
  const prices = Object.values(method?.prices ?? {})
    .map(Number)
    .filter((price) => price > 0)
  // Math.max without arguments would return -Infinity, so an empty list has to be caught here.
  return prices.length ? Math.max(...prices) : undefined
}

export interface ShopQuery {
  authToken?: string | null
  onlyActive?: boolean
  forceRefresh?: boolean
  ignoreChannels?: boolean
  showSecretRestaurants?: boolean
  /**
   * Only an explicit false keeps the answer out of the cache; leaving it out means caching.
   */
  cacheShops?: boolean
}

const fetching = {
  async FETCH_AND_CACHE_SHOPS({ commit, getters }: Context, query: ShopQuery = {}): Promise<Shop[]> {
    const { authToken, onlyActive, forceRefresh, ignoreChannels, showSecretRestaurants, cacheShops } = query
    // The cache doesn't remember which query filled it. A caller that needs other filters to take
    // effect has to pass forceRefresh. An empty cache counts as none and is fetched again.
    if (getters.cachedShops.length && !forceRefresh) return getters.cachedShops
    // The method is called detached from shopRepository, so neither of the two may rely on `this`.
    const find = ignoreChannels ? shopRepository.findAll : shopRepository.findAllByChannel
    const knowsTimes = Boolean(getters.featureToggles.useNewShopsData)
    const answer = await find(authToken, onlyActive, knowsTimes, showSecretRestaurants)
    // A missing answer counts as no shops, and unless caching is off it replaces the cached list.
    const shops = answer?.data ?? []
    if (cacheShops === false) return shops
    commit('SET_CACHED_SHOPS', shops)
    return getters.cachedShops
  },
  async FETCH_AND_CACHE_PICKUP_RULES(
    { commit, getters }: Context,
    { forceRefresh = false }: { forceRefresh?: boolean } = {},
  ): Promise<PickupDateTimeRule[]> {
    // A flag decides here instead of the list's length, so that having no rules can also count as
    // known.
    if (getters.arePickupRulesKnown && !forceRefresh) return getters.cachedPickupRules
    const page = await pickupDateTimeRulesService.findAll()
    // Anything but a list is treated as no rules, and that result is cached as well.
    const rules = Array.isArray(page?.data) ? page.data : []
    commit(
      'SET_CACHED_PICKUP_RULES',
      rules.filter((rule) => rule.isActive === true),
    )
    return getters.cachedPickupRules
  },
  async GATHER_TARGET_GROUP_DATA({ commit, getters }: Context): Promise<void> {
    const groups = await targetGroupService.getAll({ isActive: true }, getters.jwtToken)
    // An answer that isn't a list leaves the groups stored earlier in place.
    if (Array.isArray(groups)) commit('STORE_TARGET_GROUP_DATA', groups)
  },
  GATHER_EVALUATION_TAG_DATA({ commit, getters }: Context, payload?: { page?: string }): void {
    const { subscriptionPlanName, reference } = getters.subscriptionDetails ?? {}
    const page = payload?.page
    // Asks no server; the flags are computed from getters and the page name. An empty userIdpToken
    // falls back to applicationUserIdpToken, and without subscription details both plan fields are
    // undefined.
    const flags = buildCustomerEvaluationFlags({
      channel: appconfig.channelAlias(),
      userData: { token: getters.userIdpToken || getters.applicationUserIdpToken },
      subscriptionPlanName,
      reference,
      showCorvanePointsInfo: getters.showCorvanePointsInfo,
      page,
    })
    commit('GATHER_EVALUATION_TAG_DATA', { ...flags, currentPage: page })
  },
}

/**
 * With a repeated name the later group would silently win, so names must stay unique across the
 * four.
 */
export const cartActions = { ...contents, ...checkout, ...discountsAndTags, ...fetching }
