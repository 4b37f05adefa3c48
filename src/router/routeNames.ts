// The names of all routes. Some of them exist only in the back office.

// prettier-ignore
const keys = [
  'adminLogin', 'adminADLogin', 'adminGoogleLogin', 'adminOrders', 'adminSingleOrder', 'adminNewOrder',
  'adminSettings', 'adminShopSettings', 'adminTenantSettings', 'adminFeatureTogglePage', 'adminOperations',
  'adminProducts', 'adminProductOverview', 'adminProductCreate', 'adminIngredients',
  'adminIngredientsOverview', 'adminProductsIngredients', 'adminProductIngredientsOverview',
  'adminCreateIngredientOverview', 'adminCreateProductIngredients', 'adminCatalogPages',
  'adminCatalogPagesUI', 'adminCatalogPagesOverview', 'adminCatalogPagesUIOverview', 'adminDemoData',
  'adminOrderStatistics', 'adminProductStatistics', 'adminPrototypePayments', 'adminPrototypeDrummelOrder',
  'adminDevSupport', 'adminShopOptions', 'adminExport', 'adminShopsSettings', 'adminTimePicker',
  'productCounterOverview', 'productMonitoring', 'productMonitoring2', 'productMonitoring3',
  'productMonitoring4', 'orderMonitoring', 'adminPickupDateTimeRules', 'adminPriceRules',
  'adminMarketingCards', 'adminTargetingGroups', 'adminPunchCardRules', 'adminVouchers',
  'adminPickupRulesSingle', 'adminCapacityRulesPrototype', 'adminCapacityRules', 'adminShopInfo',
  'adminLocalizationSettings', 'adminEnrichedProductCatalogs', 'adminOrderGenerate',
  'adminSynchronizations', 'adminUpsellRules', 'termsAndConditions', 'printOrderPreparation',
  'printOrderPreparationDay', 'printOrderReceipt', 'printAllSingleOrder', 'printAllOrdersReceiptForDate',
  'printAllOrdersForDate', 'printAllOrdersForToday', 'shops', 'checkoutStep', 'checkoutCart',
  'checkoutCartAdmin', 'checkoutCartInformation', 'productDetails', 'productCatalog',
  'defaultProductCatalog', 'qrScanner', 'preCheckout', 'productDetailsConfiguration', 'invoices',
  'orderMessages', 'Home', 'loginLandingPage', 'cookiesWrapper', 'cookiesConfiguration',
  'catalogPagePreview', 'adminOrderControlPanel', 'shopSelection', 'pendingOrder', 'pendingOrderReceipt',
  'payment', 'userProfile', 'Profile', 'GamePage', 'DevSupport', 'DevSupportGt3', 'DevSupportDemo', 'Map',
  'checkout', 'Payment', 'DeliveryMethod', 'deliveryAddress', 'DeliveryAddressPicker', 'userData',
  'obsoleteVersion', 'VersionUpdate', 'contactData', 'tableServing', 'UserData', 'PickupTime',
  'PendingOrder', 'PendingOrderDesktop', 'UserProfile', 'PaymentDesktop', 'SignUp', 'CheckEmail',
  'LoginForm', 'SignUpForm', 'SubscriptionFinished', 'SubscriptionScannerCode', 'InitializeSubscription',
  'SetMembership', 'subscriptionPlans', 'UserOrdersList', 'UserOrderDetails', 'AcceptSubscriptionTerms',
  'AcceptCorvanePointsTerms', 'SubscriptionTerms', 'TradingConditions', 'SubscriptionPlanPause',
  'SubscriptionPlanCancel', 'SubscriptionCancelFeedback', 'feedback', 'feedbackCompleted',
  'SubscriptionPaymentMethod', 'SubscriptionPaymentFailed', 'SubscriptionPaymentDone', 'AboutCorvaneToGo',
  'HomePageGtDemo', 'HomeWrapper', 'SubscriptionsFraudProtection', 'SwitchPaymentMethod',
  'SubscriptionInvoices', 'S3Cloud', 'ProductBadges', 'auditLogQel', 'globalVersionsQel', 'boothNumber',
  'driveInDetailsViaQrCode', 'eatInDetailsViaQrCode', 'scheduledTasksManager', 'statistics',
  'productAvailabilityQel', 'productGroupsQel', 'adminUsersQel', 'voucherRulesQel', 'crossSellRulesQel',
  'priceRulesQel', 'capacityPrototypeQel', 'pickupRulesQel', 'termsAndConditionsQel', 'shopSettingsQel',
  'statisticsQel', 'orderControlPanelQel', 'featureToggleQel', 'tenantSettingsQel',
  'countryLanguageSelectionScreen', 'nutritionalInformation', 'groupOrder', 'notifications',
  'notificationDetails', 'friendInvite', 'previousOrdersReordering',
] as const

/**
 * The union of the literal keys. It depends on the `as const` above: without it the array would be
 * a `string[]`, this type would be plain `string`, and a misspelt `routeNames.x` would no longer
 * fail to compile.
 */
type Key = (typeof keys)[number]

/** Routes whose name differs from their key. */
const ownNames = {
  adminOrderStatistics: 'adminOrderStatistics2',
  adminCapacityRulesPrototype: 'adminCapacityPrototype',
  adminEnrichedProductCatalogs: 'enrichedProductCatalogs',
  loginLandingPage: 'LoginLandingPage-gt2',
  DevSupport: 'DevSupport-gt2',
  DevSupportGt3: 'DevSupport-gt3',
  DevSupportDemo: 'DevSupport-gtDemo',
  Map: 'Map-gt2',
  DeliveryMethod: 'deliveryMethod',
  DeliveryAddressPicker: 'deliveryAddressPicker',
  LoginForm: 'loginForm',
  SignUpForm: 'signUpForm',
  HomePageGtDemo: 'HomePage',
  boothNumber: 'BoothNumber',
} as const

/**
 * The name that belongs to a key, worked out by the compiler: `NameOf<'Map'>` is `'Map-gt2'`,
 * while `NameOf<'Home'>` stays `'Home'`. It is applied to each member of a union separately, so a
 * union of keys becomes the union of their names. It must follow the same rule as the expression
 * that fills `routeNames`, because the cast there keeps the compiler from comparing the two.
 */
type NameOf<K extends Key> = K extends keyof typeof ownNames ? (typeof ownNames)[K] : K

/**
 * Goes through `keys` and takes the name from `ownNames` where there is one, or else the key
 * itself: `routeNames.LoginForm` is `'loginForm'`, `routeNames.SignUp` is `'SignUp'`. An entry in
 * `ownNames` therefore has no effect until its key is in `keys` too. `Object.fromEntries` loses
 * the literal types, which the cast restores. Keys that differ only in case, such as `userData`
 * and `UserData`, are separate routes.
 */
export const routeNames = Object.freeze(
  Object.fromEntries(
    keys.map((key) => [key, key in ownNames ? ownNames[key as keyof typeof ownNames] : key]),
  ),
) as { readonly [K in Key]: NameOf<K> }

/**
 * Names as the routes carry them, not keys: `'Map-gt2'` belongs to it and `'Map'` does not.
 */
export type RouteName = NameOf<Key>

/**
 * From the choice of a shop to the meal, and the page that tells new members of their payment. Customers are not taken from
 * here because their login has run out.
 */
const orderingRoutes: readonly unknown[] = [
  routeNames.shopSelection,
  routeNames.DeliveryMethod,
  routeNames.DeliveryAddressPicker,
  routeNames.deliveryAddress,
  routeNames.boothNumber,
  routeNames.tableServing,
  routeNames.groupOrder,
  routeNames.productCatalog,
  routeNames.productDetails,
  routeNames.nutritionalInformation,
  routeNames.checkoutCart,
  routeNames.checkoutCartInformation,
  routeNames.checkoutStep,
  routeNames.payment,
  routeNames.pendingOrder,
  routeNames.SubscriptionFinished,
]
/**
 * Compares exactly and with names, not keys, so `'deliveryMethod'` gives true and
 * `'DeliveryMethod'` false. The list is typed as `unknown[]` so that `includes` accepts whatever a
 * route has as its name; a symbol or `undefined` equals no entry and gives false.
 */
export const isOrderingRoute = (name: unknown): boolean => orderingRoutes.includes(name)

/** Need a signed-in staff member. */
// prettier-ignore
export const adminPrivateRoutes: readonly string[] = Object.freeze([
  'adminOrders', 'adminOrderGenerate', 'adminSingleOrder', 'adminNewOrder', 'adminSettings',
  'adminShopSettings', 'adminTenantSettings', 'adminFeatureTogglePage', 'adminOperations', 'adminProducts',
  'adminProductOverview', 'adminProductCreate', 'adminIngredients', 'adminIngredientsOverview',
  'adminProductsIngredients', 'adminProductIngredientsOverview', 'adminCreateProductIngredients',
  'adminCreateIngredientOverview', 'adminCatalogPages', 'adminCatalogPagesUI', 'adminCatalogPagesOverview',
  'adminCatalogPagesUIOverview', 'adminDemoData', 'adminOrderStatistics2', 'adminProductStatistics',
  'printOrderPreparation', 'printOrderPreparationDay', 'printOrderReceipt', 'printAllSingleOrder',
  'printAllOrdersReceiptForDate', 'printAllOrdersForDate', 'printAllOrdersForToday',
  'adminPrototypeDrummelOrder', 'adminPrototypePayments', 'adminDevSupport', 'adminShopOptions',
  'adminExport', 'productCounterOverview', 'adminPickupDateTimeRules', 'adminPriceRules',
  'adminMarketingCards', 'adminTargetingGroups', 'adminPunchCardRules', 'adminVouchers',
  'adminPickupRulesSingle', 'adminCapacityPrototype', 'adminCapacityRules', 'adminOrderControlPanel',
  'adminShopsSettings', 'adminTimePicker', 'adminUpsellRules', 'termsAndConditions', 'productMonitoring',
  'productMonitoring2', 'productMonitoring3', 'productMonitoring4', 'orderMonitoring', 'adminShopInfo',
  'adminLocalizationSettings', 'enrichedProductCatalogs', 'adminSynchronizations',
  'SubscriptionsFraudProtection', 'S3Cloud', 'ProductBadges', 'auditLogQel', 'globalVersionsQel',
  'scheduledTasksManager', 'statistics', 'productAvailabilityQel', 'productGroupsQel', 'adminUsersQel',
  'voucherRulesQel', 'crossSellRulesQel', 'priceRulesQel', 'capacityPrototypeQel', 'pickupRulesQel',
  'termsAndConditionsQel', 'shopSettingsQel', 'statisticsQel', 'orderControlPanelQel', 'featureToggleQel',
  'tenantSettingsQel',
])

/** The staff logins. */
export const adminPublicRoutes: readonly string[] = Object.freeze([
  'adminLogin',
  'adminADLogin',
  'adminGoogleLogin',
])

/**
 * These names are in `adminPrivateRoutes` as well, so `isAdminRoute` is true for them. The entries
 * are plain strings to the compiler: when a route is renamed, this list has to be changed by hand.
 */
export const productionForbiddenRoutes: readonly string[] = Object.freeze([
  'adminPrototypeDrummelOrder',
  'adminPrototypePayments',
  'adminDevSupport',
])

/**
 * Holds names, not keys, hence `'Map-gt2'` and `'signUpForm'`. Case matters: `userData` is on S0
 * and `UserData` on S0c, `pendingOrder` on S5 and `PendingOrder` on S10. List a name under one id
 * only, because the table is turned round below and a later entry would replace an earlier one. A
 * misspelt name compiles and simply leaves its route without an id.
 */
const routesByScreenId: Record<string, readonly string[]> = {
  S1: ['productCatalog', 'defaultProductCatalog'],
  S0: ['Home', 'LoginLandingPage-gt2', 'DevSupport-gt2', 'Map-gt2', 'userProfile', 'userData', 'GamePage'],
  S9: ['obsoleteVersion', 'shopSelection'],
  S11: ['VersionUpdate'],
  S2: ['productDetails', 'productDetailsConfiguration'],
  S3: ['checkoutCart', 'checkoutCartAdmin'],
  S4_S8: ['checkoutStep'],
  S5: ['pendingOrder'],
  S13: ['tableServing'],
  S7: ['deliveryMethod'],
  S0c: ['UserData', 'UserProfile'],
  S4: ['contactData'],
  S6: ['PickupTime'],
  S10: ['PendingOrder'],
  S14: ['SignUp'],
  S15: ['CheckEmail'],
  S16: ['signUpForm'],
  S17: ['SubscriptionFinished'],
  S18: ['subscriptionPlans'],
  S19: ['InitializeSubscription', 'SetMembership'],
  S20: ['AcceptSubscriptionTerms', 'AcceptCorvanePointsTerms', 'TradingConditions'],
  S21: [
    'SubscriptionPlanPause',
    'SubscriptionPlanCancel',
    'SubscriptionCancelFeedback',
    'SubscriptionInvoices',
    'SubscriptionScannerCode',
  ],
  S22: ['feedback', 'feedbackCompleted'],
  S23: ['SubscriptionPaymentMethod'],
  S24: ['SubscriptionPaymentFailed'],
  S25: ['deliveryAddress'],
  S26: ['deliveryAddressPicker'],
  S27: ['AboutCorvaneToGo'],
  S28: ['HomePage'],
  S29: ['BoothNumber', 'driveInDetailsViaQrCode', 'countryLanguageSelectionScreen'],
  S30: ['checkout'],
  S31: ['nutritionalInformation'],
}

/**
 * Turns the table round for `getScreenId`: `S0c: ['UserData', 'UserProfile']` becomes the pairs
 * `['UserData', 'S0c']` and `['UserProfile', 'S0c']`. `flatMap` removes just one level of nesting,
 * so the pairs stay whole, and `as const` types them as pairs, which the `Map` constructor needs.
 * A `Map` has no inherited entries, so a route called `constructor` gets no id, where a plain
 * object would return a function.
 */
const screenIds = new Map(
  Object.entries(routesByScreenId).flatMap(([id, names]) => names.map((name) => [name, id] as const)),
)

/** Routes on which a template hides its top menu. */
const menuHidden: Record<string, { ignoresCase?: boolean; names: readonly string[] }> = {
  defaultGlobalTemplate: {
    names: ['invoices', 'catalogPagePreview'],
  },
  gt2: {
    // prettier-ignore
    names: [
      'SwitchPaymentMethod', 'Home', 'LoginLandingPage-gt2', 'DevSupport-gt2', 'checkoutStep',
      'checkoutCart', 'pendingOrder', 'pendingOrderReceipt', 'payment', 'shopSelection', 'Profile',
      'userProfile', 'GamePage', 'Map-gt2', 'deliveryMethod', 'userData', 'obsoleteVersion', 'tableServing',
      'CheckEmail', 'SignUp', 'SubscriptionFinished', 'SubscriptionPaymentDone', 'subscriptionPlans',
      'SubscriptionPlanPause', 'SubscriptionPlanCancel', 'SubscriptionCancelFeedback',
      'AcceptSubscriptionTerms', 'AcceptCorvanePointsTerms', 'SubscriptionScannerCode', 'SubscriptionTerms',
      'TradingConditions', 'feedback', 'feedbackCompleted', 'InitializeSubscription',
      'SubscriptionPaymentMethod', 'SubscriptionPaymentFailed', 'deliveryAddress', 'deliveryAddressPicker',
      'AboutCorvaneToGo', 'SubscriptionInvoices', 'BoothNumber', 'driveInDetailsViaQrCode',
      'countryLanguageSelectionScreen', 'UserOrdersList', 'UserOrderDetails', 'nutritionalInformation',
    ],
  },
  gt3: {
    ignoresCase: true,
    // prettier-ignore
    names: [
      'Home', 'DevSupport-gt3', 'checkout', 'Payment', 'tableServing', 'shopSelection', 'deliveryMethod',
      'contactData', 'PickupTime', 'PendingOrder', 'UserProfile', 'UserData', 'PaymentDesktop',
      'CheckEmail', 'signUpForm', 'SubscriptionFinished', 'InitializeSubscription', 'SetMembership',
      'TradingConditions', 'SubscriptionPaymentMethod', 'SubscriptionPaymentFailed',
      'SubscriptionPaymentDone', 'deliveryAddress', 'deliveryAddressPicker', 'AcceptSubscriptionTerms',
      'AcceptCorvanePointsTerms', 'SubscriptionInvoices', 'BoothNumber', 'previousOrdersReordering',
    ],
  },
  gtDemo: {
    ignoresCase: true,
    // prettier-ignore
    names: [
      'Home', 'checkoutCart', 'Payment', 'userProfile', 'DevSupport-gtDemo', 'HomePage', 'HomeWrapper',
      'shopSelection', 'deliveryMethod',
    ],
  },
}

/**
 * Wide enough for a route without a name and for one that is named by a symbol.
 */
type Name = string | symbol | null | undefined

/**
 * True for the staff logins as well, so it doesn't tell whether a page needs somebody signed in;
 * `adminPrivateRoutes` alone does. The prefix of a name is no guide either, as `statistics` and
 * `orderMonitoring` are listed too. `String` makes `undefined` the text `'undefined'`, which is in
 * neither list, and it also accepts symbols.
 */
export const isAdminRoute = (name: Name): boolean =>
  adminPrivateRoutes.includes(String(name)) || adminPublicRoutes.includes(String(name))

/**
 * Looks up the template's entry and then searches its names, with or without regard to case. For
 * `pendingorder`, gt3 lowers its entry `PendingOrder` to the same text and gives true, whereas gt2
 * compares with `pendingOrder` as written and gives false.
 */
export function isHideMenuRoute(name: Name, templateName: string): boolean {
  // Only the table's own entries count. Read directly, a template called `constructor` would yield
  // the inherited function, which has no `names`, and the search below would throw.
  const hidden = Object.hasOwn(menuHidden, templateName) ? menuHidden[templateName] : undefined
  // The menu stays visible for a template without an entry and for a route without a name.
  if (!hidden || !name) return false
  // A symbol has no `toLowerCase`, so the name is made a text before either comparison.
  const asked = String(name)
  // Exact spelling separates routes here: gt2 hides the menu on `userData` but not on `UserData`.
  if (!hidden.ignoresCase) return hidden.names.includes(asked)
  // Both sides are lowered, so entries may keep their usual spelling, and one entry covers two
  // routes where names differ only in case: `Payment` in gt3 also hides the menu on `payment`.
  return hidden.names.some((entry) => entry.toLowerCase() === asked.toLowerCase())
}

/** A short id for the page's style, or the empty text. */
export const getScreenId = (name: Name): string => screenIds.get(String(name)) ?? ''
