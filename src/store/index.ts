/*
 * Builds the Vuex store from the common modules and those of the tenant, and hands out one
 * instance to all callers of `getStore`. A start fetches the startup data, lets `createStore`
 * restore the saved state into the modules, and registers the instance before filling in server
 * data. Catalog, lists and holidays may arrive later, so the store is usable before they do. If
 * the browser refuses storage, the same store works without restoring or saving anything.
 */
import { createStore as createVuexStore, type Module, type StoreOptions } from 'vuex'
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { bootstrapLanguageForSure } from '@/i18n/loader'
import { loadTenantModules } from './tenants'
import { admin } from './modules/staff'
import { applicationUser } from './modules/customer/applicationUser'
import { cart } from './modules/cart'
import { device } from './modules/device'
import { foodCategories } from './modules/staff/foodCategories'
import { ingredients } from './modules/staff/ingredients'
import { localization } from './modules/localization'
import { createMainStoreModule, type StartupData } from './modules/main'
import { orderControlPanel } from './modules/staff/orderControlPanel'
import { person } from './modules/customer/person'
import { product } from './modules/configuring/product'
import { productSelections } from './modules/configuring/productSelections'
import { productsIngredients } from './modules/staff/productsIngredients'
import { shop } from './modules/shop'
import { shops } from './modules/staff/shops'
import { termsAndConditions } from './modules/termsAndConditions'
import { timezones } from './modules/timezones'
import { UI } from './modules/configuring/UI'
import { upsellRules } from './modules/upsellRules'
import { userData } from './modules/customer/userData'
import {
  REFRESH_PRODUCT_CATALOG,
  SET_STARTUP_LISTS,
  SET_CACHED_SHOPS,
  SET_TENANT_SPECIFIC_DATA,
  TIDY_SENT_ORDERS,
} from './mutation-types'
import { expectCatalog } from './orderDomain'
import { followOtherTabs, kinshipOfBaskets, rescueOrders } from './otherTabs'
import {
  leaveOtherTenantsBasket,
  removePersistedState,
  restoreModules,
  startPersistence,
} from './persistence'
import { repairBaskets } from './repairBaskets'
import { opensShortPage, takeStartupData } from './startupData'
import { keepTexts } from './storedTexts'
import { setStoreInstance, storeInstance } from './storeInstance'
import { sameAsNow } from '@/services/waits'
import type { AppStore } from './types'

export { flushPersistedState, storeInstance } from './storeInstance'
export { stopPersistence } from './persistence'

const lastRemovalKey = 'lastLocalStorageRemoval'

// The refund password must not be stored, so it isn't listed here.
const controlPanelFields = [
  'orderSearch',
  'startDate',
  'endDate',
  'visibleColumns',
  'openedSection',
  'tenantSelected',
  'paymentFilterSelected',
]

/**
 * Each path begins with the module's name and leads into its state. The same list serves for
 * restoring and for saving, so a field missing here is neither written nor read back. For the
 * control panel, 'orderSearch' becomes 'orderControlPanel.orderControlPanel.orderSearch': first
 * the module, then the record of that name in its state.
 */
const persistedPaths = [
  'cart.persistedData',
  'userData.isPersisted',
  'userData.loginHistory',
  'applicationUser.persistedData',
  'userData.persistedData',
  'userData.editModeData',
  'admin.persistedData',
  ...controlPanelFields.map((field) => `orderControlPanel.orderControlPanel.${field}`),
  'shop.persistedData',
  'product.persistedData',
  'timezones.persistedData',
  'person.persistedData',
  ...['lastLocaleUsed', 'lastLocaleUsedAdmin', 'allTenantLanguages', 'languages'].map(
    (field) => `localization.persistedData.${field}`,
  ),
  'device.persistedData',
  'UI.persistedData',
  'upsellRules.persistedData',
]

/** Removes the stored state on the first start, and when the server's settings ask for it. */
function removeOutdatedState(requestedAt: unknown): void {
  // Without a stored time, parsing the empty text gives NaN, which marks the first start.
  const lastRemoval = parseInt(localStore.read(lastRemovalKey) ?? '', 10)
  // A setting that is missing or no number counts as no request. With 1000 stored, a request at
  // 2000 removes the state; with 3000 stored, it has already been met.
  const isRequested = typeof requestedAt === 'number' && lastRemoval < requestedAt
  if (!Number.isNaN(lastRemoval) && !isRequested) return
  // The current time is kept, so the same request doesn't remove the state again at the next
  // start.
  localStore.write(lastRemovalKey, String(Date.now()))
  removePersistedState()
  console.info('Local storage reset completed')
}

/** The router reads this: after an installation, the app first asks for country and language. */
function rememberDownload(store: AppStore): void {
  // The entry is written once and then left alone, so countries that become known later don't
  // change the answer.
  if (!appconfig.mobile.isMobileApp() || localStore.read('hasAppDownloaded') !== undefined) return
  localStore.write('hasAppDownloaded', store.getters.countriesInfo?.length ? '1' : '0')
}

export async function createStore(startup: StartupData): Promise<AppStore> {
  // This has to come first, because the tenant's modules take their place in the middle of the
  // record below.
  const tenantSet = await loadTenantModules()
  // A type that several modules handle runs through them in this order.
  let modules: Record<string, object> = {
    main: createMainStoreModule(startup),
    cart,
    userData,
    applicationUser,
    admin,
    ingredients,
    productsIngredients,
    foodCategories,
    orderControlPanel,
    shop,
    shops,
    product,
    timezones,
    person,
    ...tenantSet.storeModules,
    localization,
    device,
    UI,
    productSelections,
    upsellRules,
    termsAndConditions,
  }

  const paths = [...persistedPaths, ...tenantSet.persistedDataPaths]
  // The write is a probe. If it fails, removing, restoring and saving are all skipped, and the
  // state lives in memory only.
  const isPersistent = localStore.write('testingLocalStorage', '1')
  if (isPersistent) {
    // Outdated state and another tenant's basket must be dealt with before restoring, or they
    // would already be in the modules when the store is created.
    removeOutdatedState(startup.serverData.tenantSettings?.removeLocalStorageDataAfterTimestamp)
    leaveOtherTenantsBasket(appconfig.tenantId)
    modules = restoreModules(modules, paths, { cart: repairBaskets })
  }

  // In strict mode, Vuex throws when state is changed outside a mutation. Builds for production
  // and testing go without this check.
  const options: StoreOptions<unknown> = {
    modules: modules as Record<string, Module<unknown, unknown>>,
    strict: !['production', 'testing'].includes(appconfig.env.buildMode),
  }
  const vuexStore = createVuexStore(options)
  const store = vuexStore as unknown as AppStore
  if (isPersistent) {
    keepTexts(store)
    startPersistence(vuexStore, modules, {
      paths,
      // Basket and shop belong together, so they are merged as a whole with what other tabs have stored.
      whole: {
        path: 'cart.persistedData.newCartData',
        module: 'shop',
        kinship: (saved) => kinshipOfBaskets(store, saved),
      },
      follow: (saved) => followOtherTabs(store, saved),
      rescue: (overwritten) => rescueOrders(store, overwritten),
    })
  }

  store.commit(TIDY_SENT_ORDERS)
  tenantSet.tenantStartupActions?.(store)
  rememberDownload(store)
  // Staff who change an order visit the customers' pages of dishes, and come back.
  const isForStaff = window.location.pathname.includes('admin') || store.getters.orderEditMode
  // Not awaited, so the store is returned while the texts may still be loading.
  void bootstrapLanguageForSure(store, isForStaff, opensShortPage())
  return store
}

async function startStore(): Promise<AppStore> {
  const { startup, catalog, shops: fetchedShops, late } = await takeStartupData()
  const store = await createStore(startup)
  // Registered before the start is complete, so that code run by the steps below can already reach
  // the store. `getStore` therefore also checks `starting`.
  setStoreInstance(store)
  // Don't replace a catalog that a page has loaded in the meantime.
  const isUntouched = sameAsNow(() => store.getters.productCatalogPure)
  // The start doesn't wait for the catalog. The comparison value is taken above, before the
  // request is made, so a catalog loaded meanwhile is noticed.
  expectCatalog(catalog().then((data) => isUntouched() && store.commit(REFRESH_PRODUCT_CATALOG, data)))
  // These lists aren't awaited either; until they come, the getters give their initial values.
  void late.then(({ lists, holidays }) => {
    store.commit(SET_STARTUP_LISTS, lists)
    if (holidays) store.commit('SET_UV_HOLIDAYS', holidays)
  })
  // This step is awaited, so callers of `getStore` receive the store only after it, and a failure
  // here rejects their promise.
  await store.dispatch('cacheServerData', {})
  if (fetchedShops) store.commit(SET_CACHED_SHOPS, fetchedShops)
  return store
}

/** If the visit begins on the page for choosing the shop or the delivery method, earlier choices are cleared. */
function resetChoices(store: AppStore): void {
  const path = window.location.pathname
  const choosesShop = path === '/' || path === '/shop-selection'
  if (choosesShop) void store.dispatch('resetGlobalSelectedShop')
  // A new shop makes the delivery method open again too, but a new delivery method leaves the shop
  // as it is.
  if (choosesShop || path === '/delivery-method') {
    store.commit(SET_TENANT_SPECIFIC_DATA, { key: 'deliveryChoice', value: undefined })
  }
}

/**
 * Holds the start in progress and is undefined at other times. Calls made meanwhile get this same
 * promise.
 */
let starting: Promise<AppStore> | undefined

/** Creates the store on the first call. Later calls return the same one, or try again after a failure. */
export function getStore(): Promise<AppStore> {
  const existing = storeInstance()
  // An instance can exist while its start is still running. Such a caller must wait for the
  // promise instead of getting a store without its server data.
  if (existing && !starting) {
    resetChoices(existing)
    return Promise.resolve(existing)
  }
  // Cleared after success and failure alike. Otherwise a rejected promise would be handed out
  // forever.
  starting ??= startStore().finally(() => {
    starting = undefined
  })
  return starting
}
