/*
 * Reads the cart state for the rest of the store, in groups that are joined into one object at the
 * end. The first group asks `currentBasket`, so its answers can switch to the order that staff
 * edit, while the second goes straight to the customer's own basket. The remaining groups read
 * data kept beside the baskets, or calculate prices, steps and changes from other getters. Prices
 * come from the order domain, which is loaded separately, so those getters need a fallback until
 * it is there.
 */
import appconfig from '@/config/appconfig'
import { createComponentShop, type SelectedShop } from '@/domains2/orders/shops/shop'
import { getTotalProductSelectionsQuantity } from '@/domains2/orders/selection/quantity'
import type { PickupDateTimeRule, ProductSelection } from '@/domains2/orders/types'
import type { RecommendationEntry, Shop, TargetGroup } from '@/services/contracts'
import { orderDomain } from '@/store/orderDomain'
import type { Getters } from '@/store/types'
import { isEditedDeliveryToBePaid, isEditedOrderChanged } from './editing'
import {
  currentBasket,
  type CartBasket,
  type CartCustomerDetails,
  type CartOrderLine,
  type CartPickupData,
  type CartShopData,
  type CartState,
  type CorvanePoints,
  type CustomerEvaluationData,
  type DeliveryDetails,
  type DiscountCode,
  type EditedOrder,
  type EmployeeDiscountToken,
  type GroupOrderFriendOrder,
  type GroupOrderToClose,
  type QrCodeTableServingData,
  type TenantSpecificData,
} from './state'
import { pointsUsedBy } from './discounts'
import type { MissingBelongings } from './prices'
import { lastOrderGetters, sentOrderGetters } from './sentOrders'
import { checkoutSteps, currentStepIndex, type CheckoutStep, type CheckoutStepName } from './steps'
import { chooseMarketingCard, type MarketingCard } from './targetGroups'

/**
 * Both baskets have the same shape, so a component can use these without knowing whether staff are
 * editing. Write to the same basket that is read here: mutations that use `currentBasket` match
 * this group.
 */
const ofCurrentBasket = {
  selections: (state: CartState): ProductSelection[] => currentBasket(state).productSelections,
  // The same array as `selections`, not a copy. Changing it outside a mutation would change the
  // basket itself.
  cartProducts: (state: CartState): ProductSelection[] => currentBasket(state).productSelections,
  cartProductsCount: (state: CartState, getters: Getters): number =>
    getTotalProductSelectionsQuantity(getters.selections),
  cartOrderId: (state: CartState): string | null => currentBasket(state).cartOrderId,
  cartOrderTags: (state: CartState): string[] => currentBasket(state).cartOrderTags ?? [],
  /** The index of the current step in `checkoutSteps`. */
  getCurrentStep: (state: CartState, getters: Getters): number =>
    currentStepIndex(getters.checkoutSteps, currentBasket(state), !!getters.chosenShop.id),
  // Looks up the index in the same list it was calculated from. If there is no step at that index,
  // for instance because the list is empty, the name is undefined.
  currentStepName: (_state: CartState, getters: Getters): CheckoutStepName | undefined =>
    getters.checkoutSteps[getters.getCurrentStep]?.name,
  getCurrentStepGt3: (state: CartState): number => currentBasket(state).checkoutStepGt3,
  cartUserDataSubmitted: (state: CartState): boolean => currentBasket(state).cartUserDataSubmitted,
  getPickupTime: (state: CartState): string | null => currentBasket(state).pickupTime ?? null,
  getPickupDate: (state: CartState): string | null => currentBasket(state).pickupDate ?? null,
  // `pickupData` is spread last, so a date or time in it would win over the basket's own.
  // CART_SET_PICKUP_DATA therefore takes both out before it stores the rest there.
  getPickupData: (state: CartState): CartPickupData => {
    const { pickupTime, pickupDate, pickupData } = currentBasket(state)
    return { pickupTime, pickupDate, ...pickupData }
  },
  getOrderSent: (state: CartState): boolean => currentBasket(state).orderSent ?? false,
  cartCustomerDetails: (state: CartState): CartCustomerDetails => currentBasket(state).customerDetails ?? {},
  getSpecialNotes: (state: CartState): string => currentBasket(state).specialNotes ?? '',
  // Consent belongs to the customer's own basket. While staff edit an order it counts as not
  // given, whatever that basket says.
  getUserConsent: ({ persistedData }: CartState): boolean =>
    !persistedData.orderEditMode && !!persistedData.newCartData.userConsent,
  tenantSpecificData: (state: CartState): TenantSpecificData => currentBasket(state).tenantSpecificData,
  isAsapPickup: (state: CartState): boolean => currentBasket(state).asapPickup ?? false,
  /** The order's shop: the one chosen in the checkout, or else the selected one. */
  chosenShop: (state: CartState, getters: Getters): SelectedShop | CartShopData => {
    const { shopData } = currentBasket(state)
    // An edited order keeps its own shop data even without an id, so the shop selected in the app
    // can't slip into it. Otherwise the id decides: after SET_GLOBAL_SELECTED_SHOP there is none,
    // and the selected shop takes over. With no selected shop either, the result is still an
    // object, because `getCurrentStep` reads its `id`.
    return state.persistedData.orderEditMode || shopData.id
      ? shopData
      : (getters.globalSelectedShop ?? shopData)
  },
  getShopData: (state: CartState, getters: Getters): CartShopData => {
    const { globalSelectedShop } = getters
    // Compares identity, not ids: true if `chosenShop` has fallen back to the selected shop. Only
    // then does the shop need converting to the form that the basket uses.
    const isEntered = globalSelectedShop !== null && getters.chosenShop === globalSelectedShop
    return isEntered ? createComponentShop(globalSelectedShop) : currentBasket(state).shopData
  },
  // The customer's wish stays in the basket, but counts only while something in it can be heated.
  // Removing the last such dish makes this false, and adding one again brings the wish back.
  mustBeHeated: (state: CartState, getters: Getters): boolean =>
    currentBasket(state).mustBeHeated && getters.hasHeatableProduct,
  // For an edited order the tenant's setting isn't asked. Before the order domain is loaded, the
  // answer is false.
  hasHeatableProduct: ({ persistedData }: CartState, getters: Getters): boolean =>
    (persistedData.orderEditMode || !!appconfig.tenantConfig.offerHeatedOffers) &&
    Boolean(orderDomain()?.prices.hasHeatableProduct(getters.selections, getters)),
}

/**
 * Vouchers, group orders and table data are read from `newCartData` directly, so opening an order
 * for editing doesn't change them.
 */
const ofNewOrder = {
  /** The customer's own basket. Payments always use this one, even while staff edit another order. */
  newOrder: ({ persistedData }: CartState): CartBasket => persistedData.newCartData,
  vouchersRedeemed: ({ persistedData }: CartState): string[] =>
    persistedData.newCartData.vouchersRedeemed ?? [],
  groupOrderId: ({ persistedData }: CartState): string => persistedData.newCartData.groupOrderId ?? '',
  isUserGroupOrderOwner: ({ persistedData }: CartState): boolean =>
    !!persistedData.newCartData.isUserGroupOrderOwner,
  /** True for the owner of a group order to which friends can still add dishes. */
  isGroupOrderOpen: ({ persistedData: { newCartData } }: CartState): boolean =>
    !!newCartData.groupOrderId && !!newCartData.isUserGroupOrderOwner && !newCartData.isGroupOrderClosed,
  groupOrderFriendsOrderData: ({ persistedData }: CartState): GroupOrderFriendOrder[] =>
    persistedData.newCartData.groupOrderFriendsOrderData ?? [],
  qrCodeTableServingData: ({ persistedData }: CartState): QrCodeTableServingData =>
    persistedData.newCartData.qrCodeTableServingData ?? {},
  // Unlike `hasHeatableProduct`, this ignores both the edited order and the tenant's setting.
  hasHeatableProductInBasket: ({ persistedData }: CartState, getters: Getters): boolean =>
    Boolean(orderDomain()?.prices.hasHeatableProduct(persistedData.newCartData.productSelections, getters)),
}

/**
 * Stored next to the two baskets rather than in one of them, so the answers are the same whichever
 * basket is current.
 */
const ofPersistedData = {
  groupOrderToClose: ({ persistedData }: CartState): GroupOrderToClose | null =>
    persistedData.groupOrderToClose ?? null,
  // SET_EMPLOYEE_DISCOUNT_TOKEN stores `false` when it gets no token, so a check for null alone
  // doesn't tell whether there is one.
  employeeDiscountToken: ({ persistedData }: CartState): EmployeeDiscountToken | false | null =>
    persistedData.employeeDiscountToken,
  corvanePoints: ({ persistedData }: CartState): CorvanePoints | null => persistedData.corvanePoints,
  retroactivePointsAssignmentPendingOrderId: ({ persistedData }: CartState): string | number | null =>
    persistedData.retroactivePointsAssignmentPendingOrderId,
  orderEditMode: ({ persistedData }: CartState): boolean => persistedData.orderEditMode,
  orderEditType: ({ persistedData }: CartState): string | null => persistedData.orderEditType,
  // The order as it was before staff changed it, for comparison with the edited basket. It is null
  // again once editing ends.
  orderEditOriginalOrder: ({ persistedData }: CartState): EditedOrder | null =>
    persistedData.orderEditOriginalOrder,
  customerEvaluationData: ({ persistedData }: CartState): CustomerEvaluationData | null =>
    persistedData.customerEvaluationData,
  targetGroupData: ({ persistedData }: CartState): TargetGroup[] | null => persistedData.targetGroupData,
  discount: ({ persistedData }: CartState): DiscountCode => persistedData.discount,
  productIndexes: ({ persistedData }: CartState): unknown => persistedData.productIndexes,
  deliveryDetails: ({ persistedData }: CartState): DeliveryDetails | null => persistedData.deliveryDetails,
  temporaryAddress: ({ persistedData }: CartState): DeliveryDetails | null =>
    persistedData.temporaryDeliveryAddress,
  friendInviteCode: ({ persistedData }: CartState): string | undefined => persistedData.friendInviteCode,
  isReorderState: ({ persistedData }: CartState): boolean => persistedData.isReorder,
  originalProductSelectionsFromPreviousOrder: ({ persistedData }: CartState): ProductSelection[] =>
    persistedData.originalProductSelectionsFromPreviousOrder,
  originalPreviousOrderTotal: ({ persistedData }: CartState): number =>
    persistedData.originalPreviousOrderTotal,
  cartLastUpdateTime: ({ persistedData }: CartState): string | undefined => persistedData.lastUpdateTime,
}

/**
 * These fields lie directly on the state, outside `persistedData`.
 */
const untilReload = {
  isOrderOnItsWay: (state: CartState): boolean => state.isOrderOnItsWay,
  estimatedPoints: (state: CartState): number => state.estimatedPoints,
  upsellModalOpenState: (state: CartState): boolean => state.isUpsellModalOpened,
  showEmployeeDiscountSuccessMessage: (state: CartState): boolean => state.showEmployeeDiscountSuccessMessage,
  recommendedProducts: (state: CartState): RecommendationEntry[] => state.recommendedProducts,
  pickedRecommendedProducts: (state: CartState): RecommendationEntry[] => state.pickedRecommendedProducts,
  experimentId: (state: CartState): string | null => state.experimentId,
  cachedShops: (state: CartState): Shop[] => state.cachedShops,
  // Tells an empty list of rules that has been stored from one that hasn't been filled yet.
  arePickupRulesKnown: (state: CartState): boolean => state.arePickupRulesKnown,
  cachedPickupRules: (state: CartState): PickupDateTimeRule[] => state.cachedPickupRules,
}

/**
 * The price getters hand all getters to the order domain, which picks what it needs. Until it is
 * loaded there are no lines and the sums are 0, so a total of 0 doesn't prove that the basket is
 * free.
 */
const computed = {
  orderLines: (state: CartState, getters: Getters): CartOrderLine[] =>
    orderDomain()?.prices.orderLines(getters) ?? [],
  totalPrice: (state: CartState, getters: Getters): number => orderDomain()?.prices.totalPrice(getters) ?? 0,
  // The domain is asked only if the customer's own basket has `leftBehind` set.
  missingBelongings: (_state: CartState, getters: Getters): MissingBelongings | undefined =>
    getters.newOrder.leftBehind && orderDomain()?.prices.missingBelongings(getters),
  totalPriceWithReturnableItems: (state: CartState, getters: Getters): number =>
    orderDomain()?.prices.totalPriceWithReturnableItems(getters) ?? 0,
  sumToPay: (state: CartState, getters: Getters): number => orderDomain()?.prices.sumToPay(getters) ?? 0,
  // Derived from the discount line, not from the points stored in the state. A line of -500 with a
  // coefficient of 10 gives 50 points; a missing or zero coefficient counts as 1.
  appliedCorvanePoints: (state: CartState, getters: Getters): number => pointsUsedBy(getters.orderLines),
  checkoutSteps: (_state: CartState, getters: Getters): CheckoutStep[] => checkoutSteps(getters),
  // Compares with `editModeData` itself, not the current basket. The contact data are compared as
  // JSON text, so `getUserData` must have just email, name and tel, in that order, or the order
  // counts as changed.
  editOrderGetIsOrderChanged: ({ persistedData }: CartState, getters: Getters): boolean =>
    isEditedOrderChanged(
      persistedData.orderEditOriginalOrder,
      persistedData.editModeData,
      getters.getUserData,
    ),
  // The total is passed as a function, so prices are calculated only after the cheaper conditions
  // hold. An order of 20 that now costs 25 gives true; one that costs 20 or less gives false.
  editOrderGetIsOrderDeliveryChanged: ({ persistedData }: CartState, getters: Getters): boolean =>
    isEditedDeliveryToBePaid(persistedData.orderEditOriginalOrder, () => getters.totalPrice),
  // A `targetGroup` parameter in the page's address names a group to preview; without it, null is
  // passed.
  marketingCard: ({ persistedData }: CartState, getters: Getters): MarketingCard | undefined =>
    chooseMarketingCard({
      targetGroups: persistedData.targetGroupData ?? [],
      flags: persistedData.customerEvaluationData,
      shopId: getters.globalSelectedShop?.id,
      previewedGroup: new URLSearchParams(window.location.search).get('targetGroup'),
    }),
}

/**
 * If two groups had a getter of the same name, the later spread would silently replace the earlier
 * one.
 */
export const cartGetters = {
  ...ofCurrentBasket,
  ...ofNewOrder,
  ...ofPersistedData,
  ...sentOrderGetters,
  ...lastOrderGetters,
  ...untilReload,
  ...computed,
}
