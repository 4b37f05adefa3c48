/*
 * Answers what the rest of the app asks about the cart, and changes nothing in it. The getters are
 * grouped by where their value comes from: the current basket, the new order, the rest of the
 * persisted data, plain state fields, or a calculation over other getters. Prices take the longest
 * path: `selections`, `productCatalog` and the customer's discounts go into the order lines and
 * totals, and the points used are then read from the lines. Several getters depend on
 * `orderEditMode`, so the same name can answer for an edited order or for a new one.
 */
import appconfig from '@/config/appconfig'
import { createComponentShop } from '@/domains2/orders/componentShop'
import { ObjectGenerations } from '@/domains2/orders/orderLinesG1'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import { ProductSelection as ProductSelections } from '@/domains2/orders/ProductSelection'
import type { OrderLineMappingOptions, PickupDateTimeRule, ProductSelection } from '@/domains2/orders/types'
import type { RecommendationEntry, Shop, TargetGroup } from '@/services/contracts'
import type { Getters } from '@/store/types'
import { isEditedDeliveryToBePaid, isEditedOrderChanged } from './cartEditing'
import {
  currentBasket,
  type CartCustomerDetails,
  type CartOrderLine,
  type CartPickupData,
  type CartReceiptLine,
  type CartShopData,
  type CartState,
  type CorvanePoints,
  type CustomerEvaluationData,
  type DeliveryDetails,
  type DiscountCode,
  type EmployeeDiscountToken,
  type GroupOrderFriendOrder,
  type QrCodeTableServingData,
  type TenantSpecificData,
} from './cartState'
import { pointsUsedBy, usedDailyDiscount } from './cartDiscounts'
import { checkoutSteps, type CheckoutStep } from './cartSteps'
import { chooseMarketingCard, type MarketingCard } from './cartTargetGroups'

/**
 * Values that follow the basket in use. Optional fields get their default here, so callers receive
 * an empty list, `false`, 0 or `null` instead of `undefined`. The few getters that take
 * `persistedData` choose between the edited and the new order themselves.
 */
const ofCurrentBasket = {
  selections: (state: CartState): ProductSelection[] => currentBasket(state).productSelections,
  // Reads the same field as `selections`, so a change to where the products are kept has to be
  // made in both.
  cartProducts: (state: CartState): ProductSelection[] => currentBasket(state).productSelections,
  cartProductsCount: (state: CartState, getters: Getters): number =>
    OrderHelperObject.getTotalProductSelectionsQuantity(getters.selections),
  cartOrderId: (state: CartState): string | null => currentBasket(state).cartOrderId,
  // The empty list matters to the price getters, which pass the tags on without a check of their
  // own.
  cartOrderTags: (state: CartState): string[] => currentBasket(state).cartOrderTags ?? [],
  getCurrentStep: (state: CartState): number => currentBasket(state).checkoutStep,
  getCurrentStepGt3: (state: CartState): number => currentBasket(state).checkoutStepGt3,
  cartUserDataSubmitted: (state: CartState): boolean => currentBasket(state).cartUserDataSubmitted,
  getPickupTime: (state: CartState): string | null => currentBasket(state).pickupTime ?? null,
  getPickupDate: (state: CartState): string | null => currentBasket(state).pickupDate ?? null,
  // `pickupData` is spread last, so a time or date inside it wins over the basket's own. With a
  // basket time of 12:00 and a `pickupData` time of 13:00, the result says 13:00. A missing
  // `pickupData` adds nothing, and a missing time stays as it is stored, while `getPickupTime`
  // turns it into `null`.
  getPickupData: (state: CartState): CartPickupData => {
    const { pickupTime, pickupDate, pickupData } = currentBasket(state)
    return { pickupTime, pickupDate, ...pickupData }
  },
  getOrderSent: (state: CartState): boolean => currentBasket(state).orderSent ?? false,
  getOrderIsPrepaid: (state: CartState): boolean => currentBasket(state).orderIsPrepaid,
  // `false` stands for no stored number. Since `??` replaces only `null` and `undefined`, a stored
  // 0 comes through as 0.
  lastOrderNumber: (state: CartState): string | false | 0 => currentBasket(state).lastOrderNumber ?? false,
  // A result of 0 doesn't tell a free order from one that was never stored.
  lastOrderPrice: (state: CartState): number => currentBasket(state).lastOrderPrice ?? 0,
  lastOrderPriceWithReturnableItems: (state: CartState): number =>
    currentBasket(state).lastOrderPriceWithReturnableItems ?? 0,
  lastOrderProductIds: (state: CartState): string[] => currentBasket(state).lastOrderProductIds ?? [],
  lastOrderReceiptLines: (state: CartState): CartReceiptLine[] =>
    currentBasket(state).lastOrderReceiptLines ?? [],
  lastOrderIsHeated: (state: CartState): boolean => currentBasket(state).lastOrderIsHeated ?? false,
  lastOrderTenantSpecificData: (state: CartState): TenantSpecificData =>
    currentBasket(state).lastOrderTenantSpecificData ?? {},
  productCategory: (state: CartState): ProductSelection[] => currentBasket(state).productCategory ?? [],
  isOrderChanged: (state: CartState): boolean => currentBasket(state).isOrderChanged ?? false,
  pixelPurchaseFired: (state: CartState): boolean => currentBasket(state).pixelPurchaseFired ?? false,
  cartCustomerDetails: (state: CartState): CartCustomerDetails => currentBasket(state).customerDetails ?? {},
  getSpecialNotes: (state: CartState): string => currentBasket(state).specialNotes ?? '',
  // Consent counts for a new order only. During an edit the answer is `false`, even when the new
  // cart holds a consent.
  getUserConsent: ({ persistedData }: CartState): boolean =>
    !persistedData.orderEditMode && !!persistedData.newCartData.userConsent,
  tenantSpecificData: (state: CartState): TenantSpecificData => currentBasket(state).tenantSpecificData,
  isAsapPickup: (state: CartState): boolean => currentBasket(state).asapPickup ?? false,
  // Three sources in a fixed order: the edited order's shop, then the new cart's shop if it has an
  // id, then the globally selected shop in the form of cart data. When neither of the last two is
  // there, the shop data without an id is returned, so callers must be ready for a missing id.
  getShopData: ({ persistedData }: CartState, getters: Getters): CartShopData => {
    if (persistedData.orderEditMode) return persistedData.editModeData.shopData
    const { shopData } = persistedData.newCartData
    if (shopData.id || !getters.globalSelectedShop) return shopData
    return createComponentShop(getters.globalSelectedShop)
  },
  // The stored wish only counts while the basket holds something heatable. When the last such
  // product goes, this turns `false` though the stored flag stays, so the wish applies again if a
  // heatable product returns.
  mustBeHeated: (state: CartState, getters: Getters): boolean =>
    currentBasket(state).mustBeHeated && getters.hasHeatableProduct,
  // A new order needs the tenant to offer heating. An edited order skips that setting and depends
  // on its products alone.
  hasHeatableProduct: ({ persistedData }: CartState, getters: Getters): boolean =>
    (persistedData.orderEditMode || !!appconfig.tenantConfig.offerHeatedOffers) &&
    OrderHelperObject.hasHeatableProduct(getters.selections, getters.productCatalog),
}

/**
 * These read `newCartData` directly and not the current basket, so they go on describing the new
 * order while another one is being edited.
 */
const ofNewOrder = {
  vouchersRedeemed: ({ persistedData }: CartState): string[] =>
    persistedData.newCartData.vouchersRedeemed ?? [],
  groupOrderId: ({ persistedData }: CartState): string => persistedData.newCartData.groupOrderId ?? '',
  isUserGroupOrderOwner: ({ persistedData }: CartState): boolean =>
    !!persistedData.newCartData.isUserGroupOrderOwner,
  groupOrderFriendsOrderData: ({ persistedData }: CartState): GroupOrderFriendOrder[] =>
    persistedData.newCartData.groupOrderFriendsOrderData ?? [],
  qrCodeTableServingData: ({ persistedData }: CartState): QrCodeTableServingData =>
    persistedData.newCartData.qrCodeTableServingData ?? {},
  // Differs from `hasHeatableProduct` in two ways: it looks at the new cart even during an edit,
  // and it doesn't ask whether the tenant offers heating.
  hasHeatableProductInBasket: ({ persistedData }: CartState, getters: Getters): boolean =>
    OrderHelperObject.hasHeatableProduct(persistedData.newCartData.productSelections, getters.productCatalog),
}

/**
 * Data kept beside the baskets and shared by both modes. Most of it is handed out as stored, so
 * callers have to deal with `null` where the type allows it.
 */
const ofPersistedData = {
  // Passed on as stored, so `false` and `null` remain distinct for callers and for the discount
  // options.
  employeeDiscountToken: ({ persistedData }: CartState): EmployeeDiscountToken | false | null =>
    persistedData.employeeDiscountToken,
  corvanePoints: ({ persistedData }: CartState): CorvanePoints | null => persistedData.corvanePoints,
  retroactivePointsAssignmentPendingOrderId: ({ persistedData }: CartState): string | number | null =>
    persistedData.retroactivePointsAssignmentPendingOrderId,
  orderEditMode: ({ persistedData }: CartState): boolean => persistedData.orderEditMode,
  orderEditType: ({ persistedData }: CartState): string | null => persistedData.orderEditType,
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
  zeroPaymentOrderNumber: ({ persistedData }: CartState): string | null =>
    persistedData.zeroPaymentOrderNumber ?? null,
}

/**
 * Fields directly on the state, outside `persistedData`. Don't count on them to outlast a page
 * reload.
 */
const untilReload = {
  estimatedPoints: (state: CartState): number => state.estimatedPoints,
  upsellModalOpenState: (state: CartState): boolean => state.isUpsellModalOpened,
  showEmployeeDiscountSuccessMessage: (state: CartState): boolean => state.showEmployeeDiscountSuccessMessage,
  recommendedProducts: (state: CartState): RecommendationEntry[] => state.recommendedProducts,
  pickedRecommendedProducts: (state: CartState): RecommendationEntry[] => state.pickedRecommendedProducts,
  experimentId: (state: CartState): string | null => state.experimentId,
  cachedShops: (state: CartState): Shop[] => state.cachedShops,
  cachedPickupRules: (state: CartState): PickupDateTimeRule[] => state.cachedPickupRules,
}

/** What the customer brings to the prices, beside the tenant's own order data. */
const discountSources = (getters: Getters): OrderLineMappingOptions => ({
  vouchers: getters.vouchersRedeemed,
  employeeDiscountToken: getters.employeeDiscountToken,
  corvanePoints: getters.corvanePoints,
  dailySpending: usedDailyDiscount(getters.featureToggles, getters.applicationUserData),
})

/**
 * Values worked out from other getters. Read inputs through `getters` here, so that a rule such as
 * the one in `mustBeHeated` stays in one place.
 */
const computed = {
  orderLines: (state: CartState, getters: Getters): CartOrderLine[] => {
    // Without a catalogue there is nothing to price, so the lines are empty and not an error.
    if (!getters.productCatalog) return []
    // The vouchers are split off because they take a different place in the merge below than the
    // other discounts.
    const { vouchers, ...customer } = discountSources(getters)
    const mapToOrderLines = ProductSelections.mapToOrderLinesGx(appconfig.getBusinessModelId())
    // The order of the spreads decides who wins. Tenant data may replace the vouchers, but the
    // employee token, the points and the daily spending come last and replace tenant values of the
    // same name, even when they are `null` or `undefined`.
    return mapToOrderLines(
      getters.productCatalog,
      getters.selections,
      false,
      { vouchers, ...getters.tenantSpecificData, ...customer },
      getters.cartOrderTags,
    )
  },
  // Calculated from the selections and not by adding up `orderLines`, so a change to the options
  // of one doesn't reach the other. The business model decides which generation of price rules
  // applies.
  totalPrice: (state: CartState, getters: Getters): number =>
    OrderHelperObject.getTotalPrice(getters.selections, getters.productCatalog, {
      options: discountSources(getters),
      orderTags: getters.cartOrderTags,
      generation: ObjectGenerations.getGenerationByBMId(appconfig.getBusinessModelId()),
    }),
  // Returnable items are only counted when `mustBeHeated` holds, so a stored heating wish without
  // a heatable product adds none.
  totalPriceWithReturnableItems: (state: CartState, getters: Getters): number =>
    OrderHelperObject.getTotalPrice(getters.selections, getters.productCatalog, {
      includeReturnableItems: getters.mustBeHeated,
      options: { vouchers: getters.vouchersRedeemed },
      orderTags: getters.cartOrderTags,
      generation: ObjectGenerations.getGenerationByBMId(appconfig.getBusinessModelId()),
    }),
  // Taken from the priced lines, so it tells what this order uses and not the balance in
  // `corvanePoints`.
  appliedCorvanePoints: (state: CartState, getters: Getters): number => pointsUsedBy(getters.orderLines),
  // Inside the arrow function the name means the imported function. A property name creates no
  // variable, so the getter doesn't call itself.
  checkoutSteps: (state: CartState, getters: Getters): CheckoutStep[] =>
    checkoutSteps(getters.featureToggles),
  editOrderGetIsOrderChanged: ({ persistedData }: CartState, getters: Getters): boolean =>
    isEditedOrderChanged(
      persistedData.orderEditOriginalOrder,
      persistedData.editModeData,
      getters.getUserData,
    ),
  // The total is passed as a function, so the price is only worked out if the check really asks
  // for it.
  editOrderGetIsOrderDeliveryChanged: ({ persistedData }: CartState, getters: Getters): boolean =>
    isEditedDeliveryToBePaid(persistedData.orderEditOriginalOrder, () => getters.totalPrice),
  // `targetGroups` falls back to an empty list, while the flags may be `null`. The previewed group
  // comes from the page address: `?targetGroup=abc` gives `abc`, and without the parameter it is
  // `null`. The address is no part of the store, so a change to it alone doesn't tell the store to
  // work this out again.
  marketingCard: ({ persistedData }: CartState, getters: Getters): MarketingCard | undefined =>
    chooseMarketingCard({
      targetGroups: persistedData.targetGroupData ?? [],
      flags: persistedData.customerEvaluationData,
      shopId: getters.globalSelectedShop?.id,
      previewedGroup: new URLSearchParams(window.location.search).get('targetGroup'),
    }),
}

/**
 * Names must stay unique across the groups, because a later spread silently replaces an earlier
 * getter of the same name.
 */
export const cartGetters = {
  ...ofCurrentBasket,
  ...ofNewOrder,
  ...ofPersistedData,
  ...untilReload,
  ...computed,
}
