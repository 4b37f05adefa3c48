/**
 * What staff switch on and off for a tenant while the application runs. Each line says what changes when its toggle is
 * on; one that the server does not name is off.
 */
export interface ToggleValues {
  /** The restaurant chain's menu links to its page about allergens. */
  allergensStickyBar?: unknown
  /** The restaurant chain says on phones what its drive-through is, and does not preselect it. */
  captionForDriveThrough?: unknown
  /** The restaurant chain asks for contact data and pickup time on one page, instead of on two. */
  checkoutOnSinglePage?: unknown
  /** No visible change: the log says which screens customers open. */
  clientScreenChangeLogging?: unknown
  /** At the checkout, the burger chain fills in the e-mail address of the login. */
  copyLoginEmailToCartUserData?: unknown
  /** After an order, guests see how many points it could have earned them, and can register. */
  corvanePointsUpsellForGuestsFeature?: unknown
  /** On phones, members can invite friends to put their own dishes into one order. */
  corvaneShare?: unknown
  /** Customers can change to the restaurant chain's shops in another country. */
  countrySwitch?: unknown
  /** The restaurant chain's basket shows two side dishes, in place of the dialog of `crossSellRules`. */
  crossSellBasket?: unknown
  /** On the way out of the basket, a dialog offers side dishes that are not in it. */
  crossSellRules?: unknown
  /** Staff's account menu opens a guide to what customers get after a complaint. */
  customerCompensationInfo?: unknown
  /** The chains bring food to the customer's address, where the shop does. */
  deliveryEnabled?: unknown
  /** The list of what the cheapest plan gives leaves out its free meal. */
  disableFreeMealForBasicMembership?: unknown
  /** What members save with their discount is limited for each day. */
  discountDailyLimit?: unknown
  /** Staff can count how often each dish has been ordered, in a dialog and on a page of their menu. */
  displayMealCounterPage?: unknown
  /** Catering's list of shops shows each shop's notes, such as "sold out". */
  displayShopExtraInfoBoxes?: unknown
  /** Catering's basket draws a line between dishes. */
  dividerBetweenProductsInBasket?: unknown
  /** Catering customers can have their food brought to the car, where the shop does that. */
  driveInEnabled?: unknown
  /** Customers can choose a language, in which the names of dishes come too. */
  dynamicLocalization?: unknown
  /** Everywhere but on phones, the payment form opens inside our page. */
  embeddedPaymentEnabled?: unknown
  /** The restaurant chain's top bar has a login button. */
  enableAuthentication?: unknown
  /** Catering's checkout opens the panel for whatever is still missing by itself. */
  enableAutomaticSidebars?: unknown
  /** Customers can join the points programme, and pay with their points. */
  enableCorvanePoints?: unknown
  /** The app asks for country and language when it is started for the first time. */
  enableCountryLanguageSelection?: unknown
  /** The page of a sent order says whether payment or till failed, and names no time until the till has it. */
  enableErrorMessageOnPendingOrder?: unknown
  /** A dialog tells customers to show their receipt when the restaurant may not have received the order. */
  enableFailedOrderDialog?: unknown
  /** The page of a sent order passes the time with a fun fact. */
  enableFunFact?: unknown
  /** No visible change: visits are recorded in all shops, not just in those that ask for it. */
  enableHotjarTracking?: unknown
  /** The restaurant chain's menus offer neither login nor membership. */
  enableMenuWithoutUserInfo?: unknown
  /** The chains' phones have a menu bar at the bottom; the restaurant chain's desktops a menu button. */
  enableNavigationBar?: unknown
  /** The chains' dishes have a button that opens their allergens and nutrition. */
  enableNutritionalInformation?: unknown
  /** The chains ask before a customer leaves a filled basket, or removes a dish from it. */
  enableProtectOrderingFlow?: unknown
  /** Customers can order an earlier order again, on phones from the menu bar too. */
  enableReorderFeature?: unknown
  /** On kiosks, customers can order an earlier order again. */
  enableReorderingOnKiosk?: unknown
  /** The browser's tab names the page that is open. */
  enableShowPageTitle?: unknown
  /** Guests of the restaurant chain can register with what they type at the checkout. */
  enableSignupDuringCheckout?: unknown
  /** The restaurant chain sells memberships with a monthly payment. */
  enableSubscription?: unknown
  /** Members can choose another way to pay for their membership, not just another card. */
  enableSwitchSubscriptionPaymentMethod?: unknown
  /** The membership has a third, larger plan. */
  enableZuzovovORODExclusive?: unknown
  /** Signed-in customers of the chains can mark dishes as favourites, which have a page of their own. */
  favoriteProducts?: unknown
  /** Customers of the restaurant chain can mark favourite restaurants, which come first in the list. */
  favoriteRestaurants?: unknown
  /** The restaurant chain's menu and the page of a sent order ask for feedback. */
  feedbackEnabled?: unknown
  /** Members can log in on a few devices only, and are told when they come close to the limit. */
  fraudProtection?: unknown
  /** Members of the points programme can invite friends, from the menu. */
  friendInvite?: unknown
  /** Staff's menu has the page "Global Versions". */
  globalVersions?: unknown
  /** Catering does not say which day is the first that is possible for the basket. */
  hideFirstAvailableDate?: unknown
  /** Catering's top bar shows categories, search and basket only once a shop is chosen. */
  hideMenuForGlobalShopSelection?: unknown
  /** No visible change: catering's pictures load when they are scrolled to. */
  lazyLoading?: unknown
  /** A number of days: only orders for an earlier day can be paid at once in catering's checkout with steps. */
  limitToLeadTime?: unknown
  /** The chains' front pages carry a card with an offer for this customer; staff's menu has the page of the cards. */
  marketingCards?: unknown
  /** `subscriptionUpgradeDowngrade` is for members too who pay with their phone. */
  mobilePaySubscriptionUpgradeDowngrade?: unknown
  /** New members choose how they pay, instead of paying by card. */
  multipleSubscriptionPaymentMethods?: unknown
  /** Where the shop wants it too, the extras offered with a menu have no "No thanks" among them. */
  newAddonsDesignAndFlow?: unknown
  /** Catering's checkout is one page, instead of several steps. */
  newCheckoutFlow?: unknown
  /** The page of a sent order is laid out in boxes. */
  newLastPageOrderDesign?: unknown
  /** The restaurant chain's checkout offers its newsletter. */
  newsletter?: unknown
  /** The app's menu keeps the messages that signed-in customers were sent. */
  notificationsEnabled?: unknown
  /** "Order more", after a dish was put into catering's basket, leads to the front page. */
  orderMoreBtnLeadsToHomepage?: unknown
  /** Customers who pay at once also get a link to the payment by e-mail. */
  paymentLinkThroughEmail?: unknown
  /** Catering customers can pay when they collect the food, unless the shop decides for itself. */
  postpaidOrdersEnabled?: unknown
  /** Catering customers can pay when they order, unless the shop decides for itself. */
  prepaidOrdersEnabled?: unknown
  /** In the restaurant chain's app, each category opens with one large picture. */
  productImageHighlightInApplication?: unknown
  /** The chains' categories can be filtered by tags. */
  productTagsFilter?: unknown
  /** A new star on the burger chain's punch card brings confetti. */
  punchCardAnimation?: unknown
  /** Staff's menu has the pages of the new back office. */
  qel?: unknown
  /** After a catering order that is brought to the car, a dialog offers groceries with it. */
  qmvPopup?: unknown
  /** In shops that want it, a service chooses the side dishes that are offered on the way out of the basket. */
  recommendationEngine?: unknown
  /** No visible change: a kiosk is told at once that it has to restart, instead of asking now and then. */
  refreshKioskUsingSse?: unknown
  /** Members cannot pause their membership. */
  removeSubscriptionPauseForZuzovovOrodMembers?: unknown
  /** New customers type their e-mail address twice. */
  repeatEmailField?: unknown
  /** No visible change: the page gets another class name, which no style uses. */
  replaceCSSFilesWithRefactored?: unknown
  /** Members see how much they have saved. */
  savingsStatistics?: unknown
  /** Catering's top bar has a search for dishes and categories. */
  searchForProductsAndCategories?: unknown
  /** Signed-in customers find their earlier orders in the menu. */
  seeOldOrders?: unknown
  /** Catering customers cannot choose a shop that does not make a dish of their basket. */
  shopCheckoutDeactivateByRules?: unknown
  /** Ingredients can be doubled, not just left out. */
  showFlexibleIngredientsOptions?: unknown
  /** Staff's top bar has a menu for the monitoring of dishes. */
  showProductMonitoringMenu?: unknown
  /** Staff's menu has the page "Orders". */
  showTheBackofficeNewLandingPage?: unknown
  /** Customers who have been logged in before are reminded that only a login brings their discount. */
  showZuzovovOrodWarning?: unknown
  /** Who adds a single dish at the restaurant chain is offered the menu with it. */
  singleProductToMenuUpgrade?: unknown
  /** Members can open the invoices of their membership. */
  subscriptionInvoices?: unknown
  /** Members can change the card that pays for their membership, and are told before it expires. */
  subscriptionPaymentUpdate?: unknown
  /** Members can change to another plan. */
  subscriptionUpgradeDowngrade?: unknown
  /** "Reorder" on phones lets customers choose shop and order, instead of repeating the last order. */
  switchToNewReorderDesignOnMobile?: unknown
  /** The terms are those that staff have written, instead of the built-in ones. */
  termsAndConditions?: unknown
  /** No visible change: answers that seldom change come from a cache near the customer. */
  useApiCdnCaching?: unknown
  /** Shops take orders until as many minutes before closing as the tenant's settings say. */
  useCustomClosingTimeOffset?: unknown
  /** No visible change: the start-up data come in fewer requests, from the next visit on. */
  useLandingpageEndpoint?: unknown
  /** No visible change: accounts are served by the second API. */
  useNestAppUsersEndpoint?: unknown
  /** No visible change: payments go through the second API. */
  useNestOrderPaymentFlow?: unknown
  /** No visible change: vouchers are checked by the second API. */
  useNewDiscountsModel?: unknown
  /** The catalog comes from the second API, for the chosen shop and way to get the food. */
  useNewProductCatalog?: unknown
  /** No visible change: shops come from the second API, together with their times. */
  useNewShopsData?: unknown
  /** Receipts show the VAT rate of the dishes, instead of the country's. */
  usePriceLists?: unknown
  /** Catering's dishes open only at their proper address; others lead to "page not found". */
  useSeoOptimizedProductNameForRoutes?: unknown
  /** The restaurant chain offers pickup times by the shop's opening hours. */
  useShopOpeningHours?: unknown
  /** A side dish that is chosen in the dialog of `crossSellRules` stays in the list. */
  verticalKioskBasket?: unknown
  /** The restaurant chain's basket has a field for vouchers. */
  voucherEnabled?: unknown
  /** After a large order, members of the points programme are offered the paid membership. */
  zuzovovOrodUpsellForPointsUsersFeature?: unknown
}

export type FeatureToggle = keyof ToggleValues

/** The toggles as served, with names that this client may not know. */
export type FeatureToggles = Record<string, { value: unknown }>

export interface FeatureToggleWrite {
  value: unknown
}
