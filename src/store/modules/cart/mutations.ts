/*
 * Changes the cart state, in groups that are joined into one object at the end. Checkout changes
 * mostly go to the basket that `currentBasket` picks, so the same steps serve a new order and one
 * that staff edit; what concerns the customer's own order goes through `newOrder` instead. Editing
 * starts by filling the separate edit basket from an existing order and ends by replacing it,
 * which leaves the customer's basket alone. Choosing the wrong one of the two baskets is the main
 * thing to watch for when adding a mutation.
 */
import type { SelectedShop } from '@/domains2/orders/shops/shop'
import type { PickupDateTimeRule, ProductSelection } from '@/domains2/orders/types'
import type {
  CustomerAccountDetails,
  Order,
  OrderReply,
  RecommendationEntry,
  Shop,
  TargetGroup,
} from '@/services/contracts'
import { requireOrderDomain } from '@/store/orderDomain'
import { repairBaskets } from '@/store/repairBaskets'
import { basketMutations } from './basketMutations'
import { belongingsMutations } from './belongings'
import { deepCopy } from './contents'
import { groupOrderMutations } from './groupOrderMutations'
import type { PlacedOrder } from './placedOrder'
import { sentOrderMutations } from './sentOrders'
import {
  closedEditBasket,
  currentBasket,
  type CartPersistedData,
  type CartPickupData,
  type CartShopData,
  type CartState,
  type CorvanePoints,
  type CustomerEvaluationData,
  type DeliveryDetails,
  type DiscountCode,
  type EditedOrder,
  type EmployeeDiscountToken,
  type QrCodeTableServingData,
} from './state'
import { isBehind, passStep, reopenStep, type CheckoutStepName } from './steps'

/**
 * The time comes from the order and the tags from the server's reply, and ORDER_TAKEN has a
 * different rule for each.
 */
export type TakenOrder = Pick<Order, 'pickupDate' | 'pickupTime'> & Pick<OrderReply, 'orderTags'>

/**
 * For changes that must reach the customer's own basket even in edit mode, where `currentBasket`
 * would give the other one.
 */
const newOrder = (state: CartState) => state.persistedData.newCartData

const checkout = {
  // Takes the name of the step that is done, whereas CART_DECREASE_STEP takes the one to go back
  // to. Names stay valid when the list of steps changes; an index might not.
  CART_INCREASE_STEP(state: CartState, { currentStep }: { currentStep: CheckoutStepName }): void {
    passStep(currentBasket(state), currentStep)
  },
  CART_DECREASE_STEP(state: CartState, { destinationStep }: { destinationStep: CheckoutStepName }): void {
    reopenStep(currentBasket(state), destinationStep)
  },
  CART_INCREASE_STEP_GT3(state: CartState): void {
    currentBasket(state).checkoutStepGt3 += 1
  },
  CART_DECREASE_STEP_GT3(state: CartState): void {
    currentBasket(state).checkoutStepGt3 -= 1
  },
  // CHECKOUT_RESET doesn't touch this counter, so it has to be reset separately.
  CART_RESET_STEP_GT3(state: CartState): void {
    currentBasket(state).checkoutStepGt3 = 0
  },
  CART_SUBMIT_USER_DATA(state: CartState): void {
    currentBasket(state).cartUserDataSubmitted = true
  },
  CART_USER_DATA_SET(
    state: CartState,
    { name, email, tel }: { name?: string; email?: string; tel?: string },
  ): void {
    const basket = currentBasket(state)
    // Other contact fields are kept, but these three are always overwritten: a call with just a
    // name clears the email and the telephone number. `tel` is stored as `telephone`, the name
    // that orders use.
    basket.customerDetails = { ...basket.customerDetails, name, email, telephone: tel }
  },
  // Replaces the whole shop rather than merging. Null leaves an object without an id, which makes
  // `chosenShop` fall back to the selected shop unless an order is being edited.
  CART_SET_SHOP_DATA(state: CartState, shopData?: CartShopData | null): void {
    currentBasket(state).shopData = { ...shopData, submitted: !!shopData?.submitted }
  },
  /** Clears the shop that was chosen in the checkout when another one is selected. */
  SET_GLOBAL_SELECTED_SHOP(state: CartState, selected: Shop | SelectedShop | null): void {
    // Not the current basket, because an edited order must keep its own shop.
    const basket = newOrder(state)
    basket.shopData = { submitted: false }
    // A group order belongs to one restaurant.
    const { groupOrder } = basket.ownerSignedOut ?? {}
    // A signed-out owner's group order is put aside here until they return. Selecting a different
    // restaurant drops it, so it can't come back into a basket for the wrong one. It survives if
    // the same restaurant is selected or the selection is cleared.
    if (selected && groupOrder && groupOrder.groupOrderShopId !== selected.id)
      basket.ownerSignedOut = undefined
  },
  UNSET_GLOBAL_SELECTED_SHOP(state: CartState): void {
    newOrder(state).shopData = { submitted: false }
  },
  // Date and time go on the basket itself and the rest into `pickupData`, which is replaced as a
  // whole. Called with null, this clears the date and time and marks the step as not submitted.
  CART_SET_PICKUP_DATA(state: CartState, pickup?: CartPickupData | null): void {
    const { pickupDate, pickupTime, submitted, ...others } = pickup ?? {}
    const basket = currentBasket(state)
    basket.pickupDate = pickupDate
    basket.pickupTime = pickupTime
    basket.pickupData = { ...others, submitted: !!submitted }
  },
  // Takes back the confirmations but keeps what was entered: shop, date, time and contact data are
  // still there when the customer goes through the steps again.
  CHECKOUT_RESET(state: CartState): void {
    const basket = currentBasket(state)
    basket.checkoutStep = null
    basket.cartUserDataSubmitted = false
    basket.shopData.submitted = false
    basket.pickupData.submitted = false
    basket.orderSent = false
  },
  /** Always changes the customer's own basket, even while staff edit another order. */
  SET_CART_ORDER_ID(state: CartState, cartOrderId: string | null): void {
    newOrder(state).cartOrderId = cartOrderId
  },
  /**
   * Takes over the tags of the server, which may have changed them, and the time that "as soon as possible" has become. Any
   * other time stays: the customer may have chosen it in another tab while the order was being sent.
   */
  ORDER_TAKEN(state: CartState, { orderTags, pickupDate, pickupTime }: TakenOrder): void {
    const basket = newOrder(state)
    // Without tags in the reply the basket keeps its own, but an empty list does clear them. The
    // copy keeps the reply and the state from sharing an array.
    if (orderTags) basket.cartOrderTags = [...orderTags]
    // If the basket says ASAP and the order came back with 12:40, the basket gets 12:40 and its
    // date. If it says 18:00 by now, both stay.
    if (basket.pickupTime === 'ASAP') Object.assign(basket, { pickupDate, pickupTime })
  },
  // The order domain must be loaded before this is committed: unlike the price getters, it has no
  // fallback.
  CHECKOUT_ORDER_SENT(state: CartState, placed: PlacedOrder): void {
    requireOrderDomain().recordPlacedOrder(state, placed)
  },
  /** Takes over the basket that another tab has changed. */
  TAKE_OVER_BASKET(state: CartState, theirs: Partial<CartPersistedData>): void {
    // Each field that is passed replaces the whole old one, and the others stay. The repair has to
    // come afterwards to cover what was taken over.
    Object.assign(state.persistedData, theirs)
    repairBaskets(state)
  },
  SET_LAST_UPDATE_TIME(state: CartState): void {
    state.persistedData.lastUpdateTime = new Date().toISOString()
  },
}

/**
 * Nearly all of these fields lie beside the baskets, so they apply in edit mode too. The table
 * data are the exception and go into the customer's own basket.
 */
const shared = {
  SET_DISCOUNT_CODE(state: CartState, discount: DiscountCode): void {
    state.persistedData.discount = { ...discount }
  },
  // Stores the address it is given and doesn't read the temporary one itself. It replaces all
  // delivery details, including a delivery time set before.
  ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS(state: CartState, address: DeliveryDetails | null): void {
    state.persistedData.deliveryDetails = address
  },
  ADD_DELIVERY_ADDRESS_AND_FLOOR(
    state: CartState,
    { address, doorFloor }: { address?: string; doorFloor?: string },
  ): void {
    // Keeps the other details, such as the delivery time. Spreading null adds nothing, so this
    // also works before there are any details.
    state.persistedData.deliveryDetails = { ...state.persistedData.deliveryDetails, address, doorFloor }
  },
  ADD_DELIVERY_TIME(state: CartState, deliveryTime: unknown): void {
    state.persistedData.deliveryDetails = { ...state.persistedData.deliveryDetails, deliveryTime }
  },
  ADD_TEMPORARY_ADDRESS(state: CartState, address: DeliveryDetails | null): void {
    state.persistedData.temporaryDeliveryAddress = address
  },
  SET_CORVANE_POINTS(state: CartState, points: CorvanePoints | null): void {
    state.persistedData.corvanePoints = points
  },
  /** Reduces the points used in the basket if the account has fewer, because another order has used them. */
  GATHER_USER_DATA({ persistedData }: CartState, account: CustomerAccountDetails | null): void {
    const points = persistedData.corvanePoints
    // Loading an account must not put points into a basket that uses none.
    if (!points) return
    const totalPoints = account?.corvanePoints?.totalPoints
    // Only `totalPoints` is replaced: 300 in the basket and 120 in the account give 120. If the
    // account is missing or has 0 points, the points leave the basket altogether.
    persistedData.corvanePoints = totalPoints ? { ...points, totalPoints } : null
  },
  ADD_FRIEND_INVITE_CODE_TO_ORDER(state: CartState, code?: string): void {
    state.persistedData.friendInviteCode = code
  },
  SET_EMPLOYEE_DISCOUNT_TOKEN(state: CartState, token?: EmployeeDiscountToken | null): void {
    state.persistedData.employeeDiscountToken = token ?? false
  },
  SET_RETROACTIVE_POINTS_ASSIGNMENT_PENDING_ORDER_ID(
    state: CartState,
    orderId?: string | number | null,
  ): void {
    state.persistedData.retroactivePointsAssignmentPendingOrderId = orderId ?? null
  },
  PRODUCT_CATEGORY_ID(state: CartState, id?: string | number | null): void {
    state.persistedData.productCategoryId = id ?? null
  },
  SET_REORDER_STATE(
    state: CartState,
    payload?: { isReorder?: boolean; filteredProductSelections?: ProductSelection[] },
  ): void {
    state.persistedData.isReorder = payload?.isReorder ?? false
    state.persistedData.originalProductSelectionsFromPreviousOrder = payload?.filteredProductSelections ?? []
    // Without a payload the reorder is over, and the total goes with it. With one, the total
    // stays, because SET_PREVIOUS_ORDER_TOTAL sets it on its own.
    if (!payload) state.persistedData.originalPreviousOrderTotal = 0
  },
  SET_QR_CODE_TABLE_SERVING_DATA(
    state: CartState,
    { tableNumber, isQrCodeTableServing }: QrCodeTableServingData,
  ): void {
    newOrder(state).qrCodeTableServingData = { tableNumber, isQrCodeTableServing }
  },
  SET_PREVIOUS_ORDER_TOTAL(state: CartState, total: number): void {
    state.persistedData.originalPreviousOrderTotal = total
  },
  GATHER_EVALUATION_TAG_DATA(state: CartState, flags: CustomerEvaluationData): void {
    // Puts a new object in the place of `persistedData`, with the same baskets inside. Code that
    // still holds the old object won't see later changes to its fields, so read it from the state
    // each time.
    state.persistedData = { ...state.persistedData, customerEvaluationData: flags }
  },
  STORE_TARGET_GROUP_DATA(state: CartState, targetGroups: TargetGroup[]): void {
    state.persistedData = { ...state.persistedData, targetGroupData: targetGroups }
  },
}

const untilReload = {
  SET_ORDER_ON_ITS_WAY(state: CartState, isOnItsWay: boolean): void {
    state.isOrderOnItsWay = isOnItsWay
  },
  SET_CACHED_SHOPS(state: CartState, shops: Shop[]): void {
    state.cachedShops = shops
  },
  SET_CACHED_PICKUP_RULES(state: CartState, rules: PickupDateTimeRule[]): void {
    state.cachedPickupRules = rules
    state.arePickupRulesKnown = true
  },
  SET_ESTIMATED_POINTS(state: CartState, points?: number | null): void {
    state.estimatedPoints = points ?? 0
  },
  SET_UPSELL_MODAL_STATE(state: CartState, isOpen?: boolean): void {
    state.isUpsellModalOpened = isOpen ?? false
  },
  SHOW_EMPLOYEE_DISCOUNT_SUCCESS_MESSAGE(state: CartState, isShown?: boolean): void {
    state.showEmployeeDiscountSuccessMessage = isShown ?? false
  },
  SET_RECOMMENDED_PRODUCTS(state: CartState, products?: RecommendationEntry[] | null): void {
    state.recommendedProducts = products ?? []
  },
  SET_PICKED_RECOMMENDED_PRODUCTS(state: CartState, products?: RecommendationEntry[] | null): void {
    state.pickedRecommendedProducts = products ?? []
  },
  SET_EXPERIMENT_ID(state: CartState, id?: string | null): void {
    state.experimentId = id ?? null
  },
}

/**
 * Mode, original and edit basket are reset together, so no part of the edited order remains. The
 * customer's own basket isn't touched and becomes the current one again.
 */
function endOrderChange(state: CartState): void {
  Object.assign(state.persistedData, {
    orderEditMode: false,
    orderEditType: null,
    orderEditOriginalOrder: null,
    editModeData: closedEditBasket(),
  })
}

const orderEditing = {
  ENABLE_ORDER_EDIT_MODE(state: CartState, start: OrderEditStart): void {
    // The edit basket is filled from the staff's changes so far if there are any, or else from the
    // order itself.
    const { shop, editType, checkoutStep, changed: order = start.order } = start
    const { persistedData } = state
    const options = order.orderOptions ?? {}
    persistedData.orderEditMode = true
    persistedData.orderEditType = editType
    // Always the unchanged order, even when editing resumes with changes, so that those still
    // count as changes. It is copied because the basket's dishes are edited in place.
    persistedData.orderEditOriginalOrder = deepCopy(start.order)
    // Fields not listed here keep the value they have in `editModeData`, which is why ending an
    // edit puts in a new basket. The shop and pickup steps count as submitted if editing starts
    // beyond them; the contact data never do.
    Object.assign(persistedData.editModeData, {
      checkoutStep,
      cartOrderId: order.extId,
      specialNotes: order.specialNotes,
      productSelections: deepCopy(order.productSelections),
      cartUserDataSubmitted: false,
      shopData: {
        id: shop.id,
        shopAddress: shop.address,
        shopName: shop.name,
        offersHeatableFood: shop.offersHeatableFood,
        shopWorkingHours: shop.shopWorkingHours,
        submitted: isBehind(checkoutStep, 'stepShop'),
      },
      pickupDate: order.pickupDate,
      pickupTime: order.pickupTime,
      pickupData: { submitted: isBehind(checkoutStep, 'stepPickupData') },
      orderIsPrepaid: order.paymentStatus === 'prepaid',
      mustBeHeated: options.mustBeHeated,
      paymentLinkThroughEmail: options.paymentLinkThroughEmail,
      tenantSpecificData: {
        deliveryChoice: options.deliveryChoice,
        driveInDelivery: options.driveInDelivery ?? undefined,
      },
    })
  },
  DISABLE_ORDER_EDIT_MODE: endOrderChange,
  /** Discards the edited order, because a customer may use this device next. */
  ADMIN_REMOVE_JWT_TOKEN: endOrderChange,
}

export interface OrderEditStart {
  order: EditedOrder
  /** The same order with the staff's changes so far. */
  changed?: EditedOrder
  /**
   * The order itself has just a shop id, so the caller supplies the details. They are stored under
   * the basket's names, for example `name` as `shopName`.
   */
  shop: {
    id: string
    name?: string
    address?: string
    offersHeatableFood?: boolean
    shopWorkingHours?: Shop['shopWorkingHours']
  }
  editType: string
  /**
   * The step where staff begin, which also decides which earlier steps count as submitted.
   */
  checkoutStep: CheckoutStepName
}

/**
 * The order matters: REMOVE_USER_DATA below must stay after the spread of `sentOrderMutations`,
 * which has a mutation of the same name that would otherwise win.
 */
export const cartMutations = {
  ...basketMutations,
  ...belongingsMutations,
  ...checkout,
  ...sentOrderMutations,
  /** The contact data go with their customer: who sends the order next is asked for theirs. */
  REMOVE_USER_DATA(state: CartState): void {
    // This mutation replaces the one from `sentOrderMutations`, so that one has to be called
    // explicitly or its work would be lost.
    sentOrderMutations.REMOVE_USER_DATA(state)
    const basket = newOrder(state)
    // Without a stored step the customer is still at the start, and there is nothing to reopen.
    const isPast = basket.checkoutStep && isBehind(basket.checkoutStep, 'stepUserDataWrapper')
    // Goes back only from a step beyond the contact data; someone at an earlier step stays there.
    // An order already sent keeps its step, since its contact data are no longer needed from the
    // next customer.
    if (isPast && !basket.orderSent) reopenStep(basket, 'stepUserDataWrapper')
  },
  ...shared,
  ...groupOrderMutations,
  ...untilReload,
  ...orderEditing,
}
