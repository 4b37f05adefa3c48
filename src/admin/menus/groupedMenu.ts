/*
 * Turns a fixed table of admin pages into the columns of groups that the drawer shows. The short
 * rows are expanded once, when the module loads. Each call of groupedMenu then filters that shared
 * table by tenant id, toggle and disabled paths, and builds new objects, so the table itself stays
 * unchanged between calls. flattened takes such a result apart again into one list of links.
 */
import type { FeatureToggle } from '@/services/contracts'
import type { NavMenuItem } from '@/store/modules/staff/state'
import { isNamed, type MenuReader } from './flatMenu'

/**
 * Told apart from a plain link by its `children` key alone, see isGroup.
 */
export interface NavMenuGroup {
  title: string
  icon: string
  children: NavMenuItem[]
}
/**
 * A column may mix plain links and groups. In the result of groupedMenu the first column holds
 * just the home link.
 */
export type NavMenuColumn = (NavMenuItem | NavMenuGroup)[]

/**
 * The toggle is for use inside this module: groupedMenu takes it off before it hands the items on.
 */
interface Child extends NavMenuItem {
  /** If set, this toggle alone decides whether the page is listed. */
  toggle?: FeatureToggle
}
/**
 * The values go by position, so a row with `more` but no permission needs an explicit undefined in
 * third place. The path has no leading slash, because group puts `/admin/` before it.
 */
type Row = [title: string, path: string, pagePermission?: string, more?: Partial<Child>]

/**
 * Spreads `more` last, so its values win over the ones built here. Without a permission the key is
 * absent, not undefined: ['Order statistics', 'orderstatistics'] becomes { title: 'Order
 * statistics', url: '/admin/orderstatistics' }.
 */
const group = (title: string, icon: string, rows: Row[]) => ({
  title,
  icon,
  children: rows.map(([name, path, pagePermission, more]): Child => ({
    title: name,
    url: `/admin/${path}`,
    ...(pagePermission && { pagePermission }),
    ...more,
  })),
})
/**
 * The rows that share this are listed for tenants 2 and 3 only.
 */
const catering = { showOnTenant: [2, 3] }
/**
 * `as const` keeps the literal type. As a plain string the value would not fit FeatureToggle.
 */
const marketing = { toggle: 'marketingCards' as const }

const home: NavMenuItem = { title: 'Home', url: '/admin/', icon: 'home', isHomeItem: true }

/**
 * Each inner array is one column, and the order here is the order in the result, since groupedMenu
 * filters but doesn't sort.
 */
const columns = [
  [
    group('Products', 'inventory_2', [
      ['Catalog pages', 'catalogPages', 'catalogPagesOverviewPagePermission'],
      ['Catalog pages UI', 'catalogPagesUI', 'catalogPagesUIOverviewPagePermission'],
      ['Products', 'products', 'productOverviewPagePermission'],
      ['Product ingredients', 'productsIngredients', 'createProductIngredientsPagePermission'],
      ['Enriched product catalogs', 'enrichedCatalog', 'enrichedProductCatalogsPagePermission'],
      ['Export logs', 'export', 'exportPagePermission'],
    ]),
    group('Shops', 'shopping_cart', [
      ['Shops', 'shops/', 'shopsSettingsPagePermission'],
      ['Opening hours per shop', 'timePicker/', 'timePickerPagePermission'],
      ['Quick ordering', 'newOrder', 'newOrderPagePermission', { bothMenuAppearance: true }],
      ['Localization settings', 'localizationSettings', 'localizationSettingsPagePermission'],
      ['Shop Info', 'shopInfo/', 'shopInfoPagePermission'],
    ]),
    group('Rules', 'grading', [
      ['Pickup datetime rules', 'pickupRules', 'pickupDateTimeRulesPagePermission'],
      ['Price rules', 'priceRules', 'priceRulesPagePermission'],
      ['Punch-card rules', 'punchCardRules', 'punchCardRulesPagePermission'],
      ['Cross-sell rules', 'crossSellRules', 'crossSellRulesPagePermission'],
      ['Vouchers', 'voucherRules', 'vouchersPagePermission'],
      ['Capacity prototype', 'capacityPrototype', 'capacityRulesPrototypePagePermission'],
      ['Capacity rules', 'capacityRulesNew', 'capacityRulesPagePermission'],
      ['Obsolete', 'settings', 'settingsPagePermission'],
      ['Terms & Conditions', 'termsAndConditions', 'termsAndConditionsPagePermission'],
    ]),
  ],
  [
    group('Protection', 'verified_user', [
      [
        'Subscriptions fraud protection',
        'subscriptionsFraudProtection',
        'subscriptionsFraudProtectionPagePermission',
      ],
    ]),
    group('Control Panel', 'settings', [
      ['Order Control Panel ', 'ordercontrolpanel/', 'orderControlPanelPagePermission'],
      ['Developer support', 'devsupport', 'devSupportPagePermission'],
      ['Tenant Settings', 'tenantSettings', 'tenantSettingsPagePermission'],
      ['Feature toggle', 'featureToggle', 'featureTogglePagePagePermission'],
      ['Synchronizations', 'synchronizations', 'synchronizationsPagePermission'],
      ['Marketing cards', 'marketingCards', 'marketingCardsPagePermission', marketing],
      ['Target groups', 'targetGroups', 'targetingGroupsPagePermission', marketing],
      [
        'Global Versions Qel',
        'qel/globalVersions',
        'globalVersionsQelPagePermission',
        { toggle: 'globalVersions' },
      ],
    ]),
    group('Statistics', 'analytics', [
      ['Statistics', 'statistics', 'orderStatisticsPagePermission'],
      ['Order statistics', 'orderstatistics'],
      ['Product statistics', 'productstatistics', 'productStatisticsPagePermission'],
      ['Product monitoring - Bager', 'productMonitoring4/', 'productMonitoring4PagePermission', catering],
      ['Product monitoring - Juleaften', 'productMonitoring3/', 'productMonitoring3PagePermission', catering],
      ['Product monitoring - Nytårsmenu', 'productMonitoring/', 'productMonitoringPagePermission', catering],
      [
        'Product monitoring - Mortensaften',
        'productMonitoring2/',
        'productMonitoring2PagePermission',
        catering,
      ],
      [
        'Meal counter page',
        'productCounterOverview',
        'productCounterOverviewPagePermission',
        { toggle: 'displayMealCounterPage' },
      ],
    ]),
  ],
]

/** The pages by subject, for the drawer in beta mode. Doesn't check whether the staff member may open them. */
export function groupedMenu({ tenant, isOn }: MenuReader): NavMenuColumn[] {
  // Both conditions must hold. A row without showOnTenant passes for each tenant, while one with
  // [2, 3] is dropped for tenantId 100. A row with a toggle never looks at the disabled paths, so
  // with 'marketingCards' on, both marketing pages are listed even if a tenant disables their
  // paths.
  const isShown = ({ url, showOnTenant, toggle }: Child) =>
    (showOnTenant?.includes(tenant.tenantId) ?? true) &&
    (toggle ? isOn(toggle) : !isNamed(url, tenant.disabledAdminMenuPaths))
  // The spread makes a new group object, and the destructuring leaves the toggle out of each
  // child. A group stays in its column when none of its children pass, with an empty `children`
  // list.
  const shown = columns.map((column) =>
    column.map((item) => ({
      ...item,
      children: item.children.filter(isShown).map(({ toggle: _toggle, ...child }) => child),
    })),
  )
  // Home skips the filter and comes first, in a column of its own, so no tenant setting or toggle
  // can remove it.
  return [[home], ...shown]
}

/**
 * Tests for the key, not for its content, so a group with no children left still counts as a
 * group. A plain link must therefore never get a `children` key.
 */
export const isGroup = (item: NavMenuItem | NavMenuGroup): item is NavMenuGroup => 'children' in item

/** One list, each line with the icon of its group. */
export const flattened = (menu: NavMenuColumn[]): NavMenuItem[] =>
  menu
    .flat()
    .flatMap((item) => (isGroup(item) ? item.children.map((child) => ({ icon: item.icon, ...child })) : item))
