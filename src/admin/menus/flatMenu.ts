/*
 * Builds the flat list of admin pages and narrows it to what one staff member of one tenant gets
 * to see. flatMenu filters a fixed table by feature toggles, the tenant's disabled paths, the
 * tenant's id and the caller's access check, then sorts it by title. shownMenu is a separate step
 * for a finished menu: in live environments without beta mode it keeps just the pages named in the
 * tenant's record. Neither keeps any state, so a changed toggle or sign-in shows up after the next
 * call.
 */
import type { TenantConfig } from '@/config/tenants/types'
import type { FeatureToggle } from '@/services/contracts'
import type { NavMenuItem } from '@/store/modules/staff/state'

/**
 * A menu line plus the condition for showing it. The toggles are taken off again before the line
 * leaves flatMenu.
 */
interface FlatEntry extends NavMenuItem {
  /** Shown only while all of them are on. */
  toggles?: FeatureToggle[]
}

/**
 * Puts the path behind "/admin/", so "orders" becomes "/admin/orders". A slash at the end is kept
 * and matters when disabled paths are compared. Fields in the third argument win over title and
 * url.
 */
const entry = (title: string, path: string, more: Partial<FlatEntry> = {}): FlatEntry => ({
  title,
  url: `/admin/${path}`,
  ...more,
})
/**
 * Without "as const" the name would widen to string and no longer fit the FeatureToggle type.
 */
const qel = { toggles: ['qel' as const] }
const marketing = { toggles: ['marketingCards' as const] }
/**
 * Tenant ids, not toggles: lines with this are left out for any tenant other than 2 and 3.
 */
const catering = { showOnTenant: [2, 3] }

/**
 * The order here matters just for equal titles, since the result is sorted. Neither title nor url
 * is unique: "Shop Settings" stands for two pages, and "qel/statistics" is listed under two
 * titles, so neither can serve as a key.
 */
const entries: FlatEntry[] = [
  entry('Admin users Qel', 'qel/adminUsers', qel),
  entry('Audit log', 'qel/auditLog'),
  entry('Capacity prototype', 'capacityPrototype'),
  entry('Capacity prototypes Qel', 'qel/capacityPrototype', qel),
  entry('Capacity rules', 'capacityRulesNew'),
  entry('Catalog pages', 'catalogPages'),
  entry('Catalog pages UI', 'catalogPagesUi'),
  entry('Cross-sell rules', 'crossSellRules'),
  entry('Cross-sell rules Qel', 'qel/crossSellRules', qel),
  entry('Developer support', 'devsupport'),
  entry('Enriched product catalogs', 'enrichedCatalog'),
  entry('Export logs', 'export'),
  entry('Feature toggle', 'featureToggle'),
  entry('Feature toggle Qel', 'qel/featureToggle', qel),
  entry('Global Versions Qel', 'qel/globalVersions', { toggles: ['globalVersions', 'qel'] }),
  entry('Localization settings', 'localizationSettings'),
  entry('Marketing cards', 'marketingCards', marketing),
  entry('Meal counter page', 'productCounterOverview', { toggles: ['displayMealCounterPage'] }),
  entry('Obsolete', 'settings'),
  entry('Opening hours per shop', 'timePicker/'),
  entry('Order Control Panel ', 'ordercontrolpanel/'),
  entry('Order Control Panel Qel', 'qel/orderControlPanel', qel),
  entry('Orders', 'orders', { toggles: ['showTheBackofficeNewLandingPage'] }),
  entry('Pickup datetime rules', 'pickupRules'),
  entry('Pickup datetime rules Qel', 'qel/pickupRules', qel),
  entry('Price rules', 'priceRules'),
  entry('Price rules Qel', 'qel/priceRules', qel),
  entry('Product Availability', 'qel/productAvailability'),
  entry('Product Badges', 'productBadges'),
  entry('Product Groups Qel', 'qel/productGroups', qel),
  entry('Product ingredients', 'productsIngredients'),
  entry('Product monitoring - Bager', 'productMonitoring4/', catering),
  entry('Product monitoring - Juleaften', 'productMonitoring3/', catering),
  entry('Product monitoring - Mortensaften', 'productMonitoring2/', catering),
  entry('Product monitoring - Nytårsmenu', 'productMonitoring/', catering),
  entry('Product statistics', 'productstatistics'),
  entry('Products', 'products'),
  entry('Punch-card rules', 'punchCardRules'),
  entry('Quick ordering', 'newOrder', { bothMenuAppearance: true }),
  entry('S3 Cloud', 's3Cloud'),
  entry('Scheduled Tasks Manager', 'scheduledTasksManager'),
  entry('Shop Info', 'shopInfo/'),
  entry('Shop Settings', 'shopSettings/', { bothMenuAppearance: true }),
  entry('Shop Settings', 'qel/shopSettings'),
  entry('Shops', 'shops/'),
  entry('Statistics', 'qel/statistics'),
  entry('Statistics Qel', 'qel/statistics', qel),
  entry('Subscriptions fraud protection', 'subscriptionsFraudProtection'),
  entry('Synchronizations', 'synchronizations'),
  entry('Target groups', 'targetGroups', marketing),
  entry('Tenant Settings', 'tenantSettings'),
  entry('Tenant Settings Qel', 'qel/tenantSettings', qel),
  entry('Terms & Conditions', 'termsAndConditions'),
  entry('Terms & Conditions Qel', 'qel/termsAndConditions', qel),
  entry('Vouchers', 'voucherRules'),
  entry('Vouchers Qel', 'qel/voucherRules', qel),
]

/** Sorts by character code, so that capitals come before small letters. */
const byTitle = (one: NavMenuItem, other: NavMenuItem) =>
  one.title === other.title ? 0 : one.title < other.title ? -1 : 1

/** Tenant records list pages without "/admin/", and usually without the slash at the end. */
export const isNamed = (url: string, paths: readonly string[] = []): boolean =>
  paths.some((path) => url === `/admin/${path}` || url === `/admin/${path}/`)

/**
 * What the menu depends on besides the staff member's access: a few fields of the tenant's record
 * and a way to ask whether a toggle is on.
 */
export interface MenuReader {
  tenant: Pick<TenantConfig, 'tenantId' | 'disabledAdminMenuPaths' | 'adminMenuOverride'>
  isOn: (toggle: FeatureToggle) => boolean
}

/** All pages in one list, for the toolbar's menu. */
export function flatMenu(
  { tenant, isOn }: MenuReader,
  /** Whether the staff member's token opens the page. */
  opens: (url: string) => boolean,
): NavMenuItem[] {
  // Compared with the whole url, including a slash at the end: "shops/" hides "/admin/shops/", but
  // "shops" doesn't. isNamed, which serves the override list, accepts both forms.
  const disabled = tenant.disabledAdminMenuPaths?.map((path) => `/admin/${path}`) ?? []
  // A line with toggles is judged by them alone, and the disabled paths don't touch it. All its
  // toggles must be on: "Global Versions Qel" needs both globalVersions and qel. A line without
  // showOnTenant is open to every tenant. The filters and the map make new arrays, so sorting
  // leaves the shared table as it is, and lines with equal titles keep their order from there.
  return entries
    .filter(({ toggles, url }) => (toggles ? toggles.every(isOn) : !disabled.includes(url)))
    .filter(({ showOnTenant }) => showOnTenant?.includes(tenant.tenantId) ?? true)
    .filter(({ url }) => opens(url))
    .map(({ toggles: _toggles, ...line }) => line)
    .sort(byTitle)
}

/** The pages that the tenant's record allows in production. */
const overriddenMenu = (menu: NavMenuItem[], { adminMenuOverride }: MenuReader['tenant']) =>
  menu.filter(({ url }) => isNamed(url, adminMenuOverride))

/** In production a tenant sees what its record names; beta mode and test environments see everything. */
export function shownMenu(
  menu: NavMenuItem[],
  { tenant, environment, isBeta }: { tenant: MenuReader['tenant']; environment: string; isBeta: boolean },
): NavMenuItem[] {
  // These two environments count as live. There, a tenant whose record has no adminMenuOverride
  // gets an empty menu unless beta mode is on, because isNamed takes a missing list as an empty
  // one. Elsewhere the menu is returned unchanged, as the same array.
  const isLive = ['p', 'o'].includes(environment)
  return isLive && !isBeta ? overriddenMenu(menu, tenant) : menu
}
