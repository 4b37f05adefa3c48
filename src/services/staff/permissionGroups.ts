/**
 * Holds the platform's permission groups and decides from them whether a staff member may open a
 * page. The table of rows is turned once, when the module loads, into frozen records keyed by code
 * name. `hasPagePermission` takes code names from the decoded token in the store, looks them up
 * among those records and searches their page permissions. The token therefore needs to carry only
 * group names, as the pages that a group opens are settled here. Endpoint patterns are kept
 * alongside but play no part in that check.
 */
export interface StaffPermissionGroup {
  name: string
  /**
   * Also the group's key in `staffPermissionGroups`, so it must equal the name that tokens carry.
   */
  codeName: string
  /** "*" opens every page. */
  pagePermissions: readonly string[]
  /** Patterns of the backend's endpoints; only the backend reads them. */
  endpointPermissions: readonly string[]
}

/**
 * Permissions are written as one string with whitespace between them, so a long list may run over
 * several lines; a comma would become part of a name. Code names must be unique, because
 * `Object.fromEntries` keeps only the last row with a given key. A page may stand in several
 * groups: `userInvitationsReactPagePermission` is opened by both `generalSettingsPermissionGroup`
 * and `invitationsPermissionGroup`.
 */
const groups: [codeName: string, name: string, pages: string, endpoints?: string][] = [
  ['globalAdminPermissionGroup', 'Global Admin Permission Group', '*', '*'],
  [
    'ordersPermissionGroup',
    'Orders Permission Group',
    `ordersPagePermission orderGeneratePagePermission singleOrderPagePermission newOrderPagePermission
    orderStatisticsPagePermission printOrderPreparationPagePermission printOrderPreparationDayPagePermission
    printOrderReceiptPagePermission printAllSingleOrderPagePermission printAllOrdersReceiptForDatePagePermission
    printAllOrdersForDatePagePermission printAllOrdersForTodayPagePermission prototypeDrummelOrderPagePermission
    exportPagePermission productCounterOverviewPagePermission orderControlPanelPagePermission
    orderMonitoringPagePermission orderControlPanelReactPagePermission`,
    'orders.* statistics/* admin-home-links/*',
  ],
  [
    'generalSettingsPermissionGroup',
    'General Settings Permission Group',
    'settingsPagePermission s3CloudPagePermission userInvitationsReactPagePermission',
  ],
  [
    'tenantSettingsPermissionGroup',
    'Tenant Settings Permission Group',
    // "PagePage" is how the platform spells it.
    `tenantSettingsPagePermission featureTogglePagePagePermission synchronizationsPagePermission
    globalVersionsReactPagePermission globalVersionsQelPagePermission`,
    'roles/* global-versions/* sse/* admin-home-links/*',
  ],
  [
    'shopSettingsPermissionGroup',
    'Shop Settings Permission Group',
    `shopSettingsPagePermission shopOptionsPagePermission shopsSettingsPagePermission timePickerPagePermission
    shopInfoPagePermission`,
  ],
  [
    'productsPermissionGroup',
    'Products Permission Group',
    `productsPagePermission productOverviewPagePermission productCreatePagePermission ingredientsPagePermission
    ingredientsOverviewPagePermission productsIngredientsPagePermission productIngredientsOverviewPagePermission
    createProductIngredientsPagePermission createIngredientOverviewPagePermission productStatisticsPagePermission
    productMonitoringPagePermission productMonitoring2PagePermission productMonitoring3PagePermission
    productMonitoring4PagePermission productBadgesPagePermission`,
    'products/mass-editing-products.READ products/mass-editing-products.WRITE',
  ],
  [
    'catalogPermissionGroup',
    'Catalog Permission Group',
    `catalogPagesPagePermission catalogPagesUIPagePermission catalogPagesOverviewPagePermission
    catalogPagesUIOverviewPagePermission enrichedProductCatalogsPagePermission`,
  ],
  [
    'developerPermissionGroup',
    'Developer Permission Group',
    `operationsPagePermission demoDataPagePermission prototypePaymentsPagePermission devSupportPagePermission`,
  ],
  [
    'pickupRulesPermissionGroup',
    'Pickup Rules Permission Group',
    'pickupDateTimeRulesPagePermission pickupRulesSinglePagePermission pickupRulesReactPagePermission',
  ],
  [
    'priceRulesPermissionGroup',
    'Price Rules Permission Group',
    'priceRulesPagePermission priceRulesReactPagePermission',
  ],
  [
    'marketingPermissionGroup',
    'Marketing Permission Group',
    `marketingCardsPagePermission targetingGroupsPagePermission crossSellRulesPagePermission
    termsAndConditionsPagePermission upsellRulesReactPagePermission`,
    'upsale-rules/* terms-and-conditions/* admin-home-links/*',
  ],
  [
    'capacityRulesPermissionGroup',
    'Capacity Rules Permission Group',
    `capacityRulesPrototypePagePermission capacityRulesPagePermission capacityPrototypeReactPagePermission`,
  ],
  ['localizationPermissionGroup', 'Localization Permission Group', 'localizationSettingsPagePermission'],
  [
    'vouchersPermissionGroup',
    'Vouchers Permission Group',
    'vouchersPagePermission voucherRulesReactPagePermission',
  ],
  ['invitationsPermissionGroup', 'Invitations Permission Group', 'userInvitationsReactPagePermission'],
  ['punchCardsPermissionGroup', 'Punch Cards Permission Group', 'punchCardRulesPagePermission'],
  [
    'subscriptionsPermissionGroup',
    'Subscriptions Permission Group',
    'subscriptionsFraudProtectionPagePermission',
  ],
  [
    'shopManagementGroup',
    'Shop Management Permission Group',
    'shopSettingsReactPagePermission productAvailabilityReactPagePermission discountsPagePermission',
    'open-close-product/* shop-change/* shop-settings/* admin-home-links/* vouchers/* products/*',
  ],
  ['tenantCreationGroup', 'Tenant Creation Permission Group', 'superAdminPermission', 'tenants-adm/*'],
  ['utilitiesGroup', 'Utilities Group', 'superAdminPermission', 'admin/util/*'],
  [
    'wasteRootCompanyPermissionGroup',
    'Waste Root Company Permission Group',
    `weighingRoadOverviewPagePermission weighingRoadCaseOverviewPagePermission invoicesPagePermission
    co2BuildingOverviewPagePermission co2CompanyTotalsPagePermission`,
  ],
  [
    'wasteB2BAdminPermissionGroup',
    'Waste B2B Admin Permission Group',
    `weighingRoadOverviewPagePermission weighingRoadCaseOverviewPagePermission invoicesPagePermission
    co2BuildingOverviewPagePermission co2CompanyTotalsPagePermission informationPagePermission`,
  ],
  [
    'wasteB2BAdvisorPermissionGroup',
    'Waste B2B Advisor Permission Group',
    `weighingRoadOverviewPagePermission weighingRoadCaseOverviewPagePermission invoicesPagePermission
    informationPagePermission`,
  ],
  [
    'wasteB2BDebtorPermissionGroup',
    'Waste B2B Debtor Permission Group',
    `weighingRoadOverviewPagePermission weighingRoadCaseOverviewPagePermission invoicesPagePermission
    informationPagePermission`,
  ],
  [
    'wasteB2BDriverPermissionGroup',
    'Waste B2B Driver Permission Group',
    'weighingRoadOverviewPagePermission weighingRoadCaseOverviewPagePermission informationPagePermission',
  ],
  ['customerAdministrationPermissionGroup', 'Administrate customers', 'customerAdministrationPagePermission'],
  [
    'customerUserAdministrationPermissionGroup',
    'Administrate customer users',
    'customerUsersAdministrationPagePermission',
  ],
  [
    'customerUserPermissionGroup',
    'Oxel Customer Users',
    `weighingRoadCaseOverviewPagePermission oxelCustomerUserPagePermission weighingRoadOverviewPagePermission
    invoicesPagePermission informationPagePermission`,
  ],
]

/**
 * Splits at any run of whitespace, line breaks and indentation included, so "a", a line break,
 * four spaces and "b" give two words. `filter(Boolean)` drops the empty pieces that whitespace at
 * either end would leave. The list is frozen here because freezing the group doesn't reach into
 * its arrays.
 */
const words = (text = ''): readonly string[] => Object.freeze(text.split(/\s+/).filter(Boolean))

/** The platform's permission groups by code name. */
export const staffPermissionGroups: Readonly<Record<string, StaffPermissionGroup>> = Object.freeze(
  Object.fromEntries(
    groups.map(([codeName, name, pages, endpoints]) => [
      codeName,
      Object.freeze({ name, codeName, pagePermissions: words(pages), endpointPermissions: words(endpoints) }),
    ]),
  ),
)

/**
 * Names only the part of the store that the check reads, so a plain object with this getter will
 * do. `permissionGroups` is `unknown` because its shape has to be proved before use.
 */
interface TokenReader {
  getters: { jwtTokenDecoded?: { permissionGroups?: unknown } }
}

/** Whether the signed-in staff member may open pages with this permission. */
export function hasPagePermission(pagePermission: string, store: TokenReader): boolean {
  // A missing token and a token without groups both end as undefined here, and are refused by the
  // next line.
  const codeNames = store.getters.jwtTokenDecoded?.permissionGroups
  // Anything but a list is refused, even a single valid code name given as a plain string.
  if (!Array.isArray(codeNames)) return false
  // One matching group is enough, so rights add up and no group can take away what another grants.
  // An empty list gives false.
  return codeNames.some((codeName: unknown) => {
    // The names come from the token, so inherited members such as "constructor" must not match.
    const group =
      typeof codeName === 'string' && Object.hasOwn(staffPermissionGroups, codeName)
        ? staffPermissionGroups[codeName]
        : undefined
    // "*" counts only as a whole entry; there are no partial patterns, so an entry such as
    // "orders*" would match only a permission of exactly that name. Take a token with the groups
    // "nobody" and "priceRulesPermissionGroup", asked for "priceRulesPagePermission": the first
    // finds no group, so `?? false` applies and the search goes on; the second lists the page, and
    // the answer is true.
    return group?.pagePermissions.some((granted) => granted === '*' || granted === pagePermission) ?? false
  })
}
