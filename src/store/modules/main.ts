/*
 * Builds a store module whose first state is filled from data fetched before the store exists, so
 * getters have values from the first read. Actions ask the services and commit the answers, and
 * the mutations replace whole objects instead of editing them. The computed catalog isn't part of
 * the state: a variable in the factory's closure holds the objects that compute it, and the
 * catalog getters and refreshProductCatalog share them. A second closure variable numbers the
 * catalog requests, so that a late answer can't overwrite a newer one. An error passes through an
 * action that prepares it, then through the mutation of the same name.
 */
import { markRaw } from 'vue'
import appconfig from '@/config/appconfig'
import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { PriceRule } from '@/domains2/orders/types'
import type {
  FeatureToggles,
  GlobalVersion,
  ProductAssignedTag,
  ProductTag,
  RawProductCatalog,
  ServerData,
  TenantSettings,
  ToggleValues,
  UpsaleRule,
} from '@/services/contracts'
import { getActiveVersion } from '@/services/appUtils'
import { flattenToggles } from '@/services/appUtils/toggles'
import { featureToggleService } from '@/services/repositories/featureToggleService'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import { productTagsService } from '@/services/repositories/productTagsService'
import { serverDataService } from '@/services/repositories/serverDataService'
import { sameAsNow } from '@/services/waits'
import { postServerData } from '@/store/backOffice'
import type { createCatalogObjects } from '@/store/catalogObject'
import type { CatalogPageChange } from '@/store/catalogPageChange'
import {
  customErrorText,
  prepareGlobalError,
  shownErrorText,
  type GlobalErrorPayload,
} from '@/store/globalErrors'
import * as types from '@/store/mutation-types'
import { laterActions } from '@/store/laterActions'
import { catalogDomain, openCatalog, requireOrderDomain } from '@/store/orderDomain'
import type { ActionContext, Getters } from '@/store/types'

/** The data that are loaded before the store is created. */
export interface StartupData {
  enrichedProductCatalogData: RawProductCatalog
  serverData: ServerData
  featureToggles: FeatureToggles
  priceRules: PriceRule[]
}

/** Lists that arrive after the start. One that is missing could not be read. */
export interface StartupLists {
  globalVersions?: GlobalVersion[]
  upsellRulesData?: UpsaleRule[]
}

/**
 * The three error fields are set together and cleared together. redirectToLogin and redirectPath
 * have a life of their own: clearing the errors leaves both as they are.
 */
export interface MainState {
  /** Builds a catalog even though no shop is selected. */
  recomputeProductCatalog: boolean
  serverData: ServerData
  featureToggles: FeatureToggles
  globalError: GlobalErrorPayload | null
  globalErrorMessage: string | null
  customGlobalErrorMessage: string | null
  /** Translation key of the information dialog. */
  globalInfoDialog: string | null
  redirectToLogin: boolean
  redirectPath: string | null
  /**
   * Vue doesn't track what is inside this object, so a change in place would go unnoticed. Assign
   * a new object instead, as REFRESH_PRODUCT_CATALOG does.
   */
  enrichedProductCatalogData: RawProductCatalog
  isFooterVisible: boolean
  priceRules: PriceRule[]
  imageCDNRoot?: string
  rootTenantId?: number
  selectionExpiredMessage: boolean
  /**
   * Undefined until SET_STARTUP_LISTS is committed, and also afterwards if that list could not be
   * read.
   */
  globalVersions?: GlobalVersion[]
  upsellRulesData: UpsaleRule[]
  productTagsData: ProductTag[]
  productAssignedTagsData: ProductAssignedTag[]
}

type Context = ActionContext<MainState>
/**
 * Taken from a type-only import, which leaves nothing behind at run time. This module therefore
 * doesn't load the catalog code by naming the type.
 */
type CatalogObjects = ReturnType<typeof createCatalogObjects>

interface TenantSettingChange {
  settingName: string
  settingValue: unknown
  useOrluneNest?: boolean
}

interface CatalogRequest {
  /** The catalog itself, if it has been fetched already. */
  catalog?: RawProductCatalog
  /**
   * Absent and null mean the same: the service gets null in both cases.
   */
  deliveryMethod?: DeliveryChoiceKey | null
  /**
   * Drops what the catalog objects have kept before the new data are committed.
   */
  invalidateCache?: boolean
  /** Called when the catalog has arrived. Returns false if the customer has left the page that needed it. */
  isWanted?: () => boolean
}

/**
 * Undefined and {} both count as not filled, because neither has a key of its own.
 */
const isFilled = (record: object | undefined): boolean => Object.keys(record ?? {}).length > 0

/**
 * A toggle that is present wins, even when it is false: with the toggle false and the tenant
 * configuration true, the result is false. The configuration decides only when the toggle is
 * undefined.
 */
function dynamicLocalizationIsOn(getters: Getters): boolean {
  const toggle = getters.featureToggles.dynamicLocalization
  return Boolean(toggle === undefined ? appconfig.tenantConfig.enableDynamicLocalization : toggle)
}

/** Data for the whole application: server data, toggles, the catalog and the current error. */
export const createMainStoreModule = (startup: StartupData) => {
  // Belongs to one call of the factory, so two stores don't share computed catalogs.
  let catalogObjects: CatalogObjects | undefined
  // While catalogDomain() gives nothing, this returns undefined and leaves catalogObjects unset,
  // so the next call tries again. Once the objects exist, they are reused for each later
  // computation.
  function computeCatalog(state: MainState, getters: Getters): ProductCatalog | undefined {
    catalogObjects ??= catalogDomain()?.createCatalogObjects()
    return catalogObjects?.compute(state, getters)
  }
  // The number of refreshProductCatalog calls so far. A running call compares it with the number
  // it started with, to learn whether a newer one has overtaken it.
  let catalogRequests = 0

  return {
    // startup.serverData must be an object, since two of its fields are read here directly.
    // imageCDNRoot and rootTenantId are taken at this moment; SET_SERVER_DATA replaces serverData
    // but doesn't touch these two.
    state: (): MainState => ({
      recomputeProductCatalog: false,
      serverData: startup.serverData,
      featureToggles: startup.featureToggles,
      globalError: null,
      globalErrorMessage: null,
      customGlobalErrorMessage: null,
      globalInfoDialog: null,
      redirectToLogin: false,
      redirectPath: null,
      // Not reactive, because it is large and never changed.
      enrichedProductCatalogData: markRaw(startup.enrichedProductCatalogData),
      isFooterVisible: true,
      priceRules: markRaw(startup.priceRules),
      imageCDNRoot: startup.serverData.imageCDNRoot,
      rootTenantId: startup.serverData.rootTenantId,
      selectionExpiredMessage: false,
      globalVersions: undefined,
      upsellRulesData: [],
      productTagsData: [],
      productAssignedTagsData: [],
    }),
    getters: {
      serverData: (state: MainState): ServerData => state.serverData,
      // Undefined when the server data are the empty object that cacheServerData stores after a
      // failed first load.
      tenantSettings: (state: MainState): TenantSettings | undefined => state.serverData?.tenantSettings,
      rawFeatureToggles: (state: MainState): FeatureToggles => state.featureToggles,
      // The form that the code here reads toggles from, by name. rawFeatureToggles gives the
      // nested source unchanged.
      featureToggles: (state: MainState): ToggleValues => flattenToggles(state.featureToggles),
      azureADLoginConfig: (state: MainState): ServerData['azureADLoginConfig'] =>
        state.serverData?.azureADLoginConfig,
      // The part of the environment name before its first hyphen: 'test-eu-1' gives 'test'. A name
      // without a hyphen, or no name at all, gives 'x'.
      envPrefix: (state: MainState): string => {
        const name = state.serverData?.loadedEnvironment
        return name?.includes('-') ? (name.split('-')[0] ?? '') : 'x'
      },
      // Uses || so that an empty time zone of the shop also falls back to the default of the
      // server data.
      pickupTimeZone: (state: MainState, getters: Getters): string | undefined =>
        getters.globalSelectedShop?.shopTimeZone || state.serverData?.defaultTimeZone,
      /** Undefined while no shop is selected, unless a page needs the catalog without one. */
      productCatalog: (state: MainState, getters: Getters): ProductCatalog | undefined =>
        computeCatalog(state, getters),
      // Returns a function, so the catalog is computed at each call and not when the getter is
      // evaluated. It still goes through the same catalogObjects as productCatalog.
      getNonCachedProductCatalog: (state: MainState, getters: Getters) => (): ProductCatalog | undefined =>
        computeCatalog(state, getters),
      // The data as they were fetched, without computeCatalog, so they are there even when
      // productCatalog is undefined.
      productCatalogPure: (state: MainState): RawProductCatalog => state.enrichedProductCatalogData,
      // Reads the configuration and not the state, so no mutation of this module changes it.
      channelAlias: (): string => appconfig.channelAlias(),
      globalError: (state: MainState): GlobalErrorPayload | null => state.globalError,
      globalErrorMessage: (state: MainState): string | null => state.globalErrorMessage,
      customGlobalErrorMessage: (state: MainState): string | null => state.customGlobalErrorMessage,
      redirectToLogin: (state: MainState): boolean => state.redirectToLogin,
      redirectPath: (state: MainState): string | null => state.redirectPath,
      globalInfoDialog: (state: MainState): string | null => state.globalInfoDialog,
      selectionExpiredMessage: (state: MainState): boolean => state.selectionExpiredMessage,
      isFooterVisible: (state: MainState): boolean => state.isFooterVisible,
      priceRules: (state: MainState): PriceRule[] => state.priceRules,
      imageCDNRoot: (state: MainState): string | undefined => state.imageCDNRoot,
      rootTenantId: (state: MainState): number | undefined => state.rootTenantId,
      globalVersions: (state: MainState): GlobalVersion[] | undefined => state.globalVersions,
      // Is also evaluated before the version list has arrived, and then passes undefined on.
      activeVersion: (state: MainState): number => getActiveVersion(state.globalVersions),
      upsellRulesData: (state: MainState): UpsaleRule[] => state.upsellRulesData,
      productTagsData: (state: MainState): ProductTag[] => state.productTagsData,
      productAssignedTagsData: (state: MainState): ProductAssignedTag[] => state.productAssignedTagsData,
    },
    mutations: {
      [types.SET_SERVER_DATA](state: MainState, serverData: ServerData): void {
        state.serverData = serverData
      },
      // Replaces both lists at once. A missing rule list becomes [], so its readers can loop
      // without a check, while a missing version list stays undefined.
      [types.SET_STARTUP_LISTS](state: MainState, lists: StartupLists): void {
        state.globalVersions = lists.globalVersions
        state.upsellRulesData = lists.upsellRulesData ?? []
      },
      [types.SET_APP_CONFIG](state: MainState, featureToggles: FeatureToggles): void {
        state.featureToggles = featureToggles
      },
      [types.SET_REDIRECT_PATH](state: MainState, path: string | null): void {
        state.redirectPath = path
      },
      [types.ADD_GLOBAL_ERROR](state: MainState, error: GlobalErrorPayload): void {
        const text = shownErrorText(error)
        // Undefined means that there is nothing to show, and an error already on the screen then
        // stays. An empty string would still count as a text.
        if (text !== undefined) {
          state.globalError = error
          state.globalErrorMessage = text
          state.customGlobalErrorMessage = customErrorText(error, text)
        }
        // Stands outside the check above, so a 401 without a text still asks for the login. The
        // redirect path works the same way, and an error without one keeps the earlier path.
        if (error.code === 401) state.redirectToLogin = true
        if (error.redirectPath) state.redirectPath = error.redirectPath
      },
      // Leaves redirectToLogin set, so closing the error message doesn't cancel a pending login.
      // CLEAR_REDIRECT_TO_LOGIN does that.
      [types.CLEAR_GLOBAL_ERRORS](state: MainState): void {
        state.globalError = null
        state.globalErrorMessage = null
        state.customGlobalErrorMessage = null
      },
      [types.CLEAR_REDIRECT_TO_LOGIN](state: MainState): void {
        state.redirectToLogin = false
      },
      [types.RECOMPUTE_PRODUCT_CATALOG_CACHE](state: MainState, recompute: boolean): void {
        state.recomputeProductCatalog = recompute
      },
      [types.ADD_SELECTION_EXPIRED_MESSAGE](state: MainState): void {
        state.selectionExpiredMessage = true
      },
      [types.CLEAR_SELECTION_EXPIRED_MESSAGE](state: MainState): void {
        state.selectionExpiredMessage = false
      },
      [types.SET_GLOBAL_INFO_DIALOG](state: MainState, translationKey: string | null): void {
        state.globalInfoDialog = translationKey
      },
      // Each new object needs its own markRaw. Without it, Vue would wrap the large catalog in
      // proxies as it is read.
      [types.REFRESH_PRODUCT_CATALOG](state: MainState, data: RawProductCatalog): void {
        state.enrichedProductCatalogData = markRaw(data)
      },
      [types.CHANGE_FOOTER_VISIBILITY](state: MainState, visible: boolean): void {
        state.isFooterVisible = visible
      },
      // Touches nothing in this module's state. The change goes to the order domain, which keeps
      // the catalog pages.
      [types.CHANGE_PRODUCT_CATALOG_ELEMENTS](_state: MainState, change: CatalogPageChange): void {
        requireOrderDomain().changeCatalogPage(change)
      },
      [types.SET_PRODUCT_TAGS_DATA](state: MainState, tags: ProductTag[]): void {
        state.productTagsData = tags
      },
      [types.SET_PRODUCT_ASSIGNED_TAGS_DATA](state: MainState, tags: ProductAssignedTag[]): void {
        state.productAssignedTagsData = tags
      },
    },
    actions: {
      ...laterActions(
        async () => (await import('./staff/catalogActions')).staffCatalogActions,
        [
          'createProduct',
          'updateProduct',
          'updateProductImages',
          'removeProduct',
          'addCatalog',
          'updateCatalog',
          'removeCatalog',
          'insertProductGroup',
          'getAllProductGroups',
          'updateProductGroup',
          'removeProductGroup',
          'insertProductConfiguration',
          'updateProductConfiguration',
          'removeProductConfiguration',
          'updateAssortmentRulesByProduct',
          'updateMassProducts',
        ],
      ),
      /** Loads server data and toggles if necessary. After a failure, the last ones stay. */
      async cacheServerData(
        { state, getters, commit }: Context,
        { forceRefresh = false }: { forceRefresh?: boolean } = {},
      ): Promise<void> {
        // An empty object also counts as present. After a failed first load has stored {}, only a
        // call with forceRefresh loads again.
        if (state.serverData && !forceRefresh) return
        // A forced refresh avoids the cached route, because updateServerData has just changed a
        // setting and an older cached answer wouldn't show it.
        const useCachedRoute = !forceRefresh && Boolean(getters.featureToggles.useApiCdnCaching)
        try {
          // Both answers are needed before anything is committed. If one request fails, the state
          // keeps a matching pair of server data and toggles.
          const [serverData, toggles] = await Promise.all([
            serverDataService.getServerData(useCachedRoute),
            featureToggleService.getFeatureTogglesAsPromise(forceRefresh),
          ])
          // Turns an empty answer into a failure, so that it takes the same path as a rejected
          // request.
          if (!serverData || !toggles) throw new Error('The server data did not arrive')
          commit(types.SET_SERVER_DATA, serverData)
          commit(types.SET_APP_CONFIG, toggles)
          postServerData(serverData, toggles)
        } catch {
          // The failure ends here: the action resolves, and callers can't tell it from a success.
          // With nothing loaded yet, {} takes the place of the data so that the getters read
          // fields of an object.
          if (!isFilled(state.serverData)) commit(types.SET_SERVER_DATA, {})
        }
      },
      // Saves one setting, then reloads the server data before it resolves, so the caller finds
      // the new value in the getters. A failed save rejects and skips the reload, whereas a failed
      // reload is swallowed by cacheServerData and the answer is still returned.
      async updateServerData(
        { getters, dispatch }: Context,
        { settingName, settingValue, useOrluneNest = false }: TenantSettingChange,
      ): Promise<unknown> {
        const { jwtToken } = getters
        const change = { settingName, settingValue, useOrluneNest, jwtToken }
        const answer = await serverDataService.setServerData(change)
        await dispatch('cacheServerData', { forceRefresh: true })
        return answer
      },
      // Takes the catalog from the caller or fetches it, then commits it if it is still wanted. A
      // catalog that was handed in goes through the same checks as a fetched one. A failed fetch
      // rejects to the caller and leaves the current catalog in place.
      async refreshProductCatalog(
        { getters, commit }: Context,
        { catalog, deliveryMethod, invalidateCache, isWanted = () => true }: CatalogRequest = {},
      ): Promise<void> {
        // Must come before sameAsNow reads the counter, or each request would seem overtaken by
        // itself. Suppose one call takes number 1 and a second takes 2 while the first still
        // waits: the first then finds 2 instead of 1 and drops its answer. A changed delivery
        // method is noticed in this way too, since it comes with a new call.
        catalogRequests += 1
        // Each restaurant and delivery method has its own catalog. Ignore the answer if the customer has changed them.
        const isForThisOrder = sameAsNow(
          () => getters.globalSelectedShop?.id,
          () => catalogRequests,
        )
        const { useApiCdnCaching, useNewProductCatalog } = getters.featureToggles
        const data =
          catalog ??
          (await productCatalogService.getProductCatalogData(
            null,
            Boolean(useNewProductCatalog),
            Boolean(useApiCdnCaching),
            getters.globalSelectedShop?.id ?? null,
            deliveryMethod ?? null,
          ))
        if (!data) return
        // Awaited before the two checks, so they also notice a change made during this wait.
        // Nothing is awaited between the checks and the commit.
        await openCatalog()
        if (!isForThisOrder() || !isWanted()) return
        // Has to precede the commit, so that a computation caused by the new data doesn't meet the
        // old results. If no catalog has been computed yet, there is nothing to forget.
        if (invalidateCache) catalogObjects?.forget()
        commit(types.REFRESH_PRODUCT_CATALOG, data)
      },
      async [types.FETCH_PRODUCT_TAGS]({ getters, commit }: Context): Promise<void> {
        const { productTagsFilter, useApiCdnCaching } = getters.featureToggles
        // With the filter off, both lists are emptied without a request, so tags loaded earlier
        // don't linger.
        if (!productTagsFilter) {
          commit(types.SET_PRODUCT_TAGS_DATA, [])
          commit(types.SET_PRODUCT_ASSIGNED_TAGS_DATA, [])
          return
        }
        // Waits for both answers before either is committed. If one request fails, the action
        // rejects and both old lists stay.
        const [tags, assigned] = await Promise.all([
          productTagsService.getProductTags(Boolean(useApiCdnCaching)),
          productTagsService.getProductAssignedTags(Boolean(useApiCdnCaching)),
        ])
        commit(types.SET_PRODUCT_TAGS_DATA, tags?.data ?? [])
        commit(types.SET_PRODUCT_ASSIGNED_TAGS_DATA, assigned?.data ?? [])
      },
      async [types.SHOW_DYNAMIC_LOCALIZATION_DISCLAIMER]({ getters, commit }: Context): Promise<void> {
        if (!dynamicLocalizationIsOn(getters)) return
        const key = 'admin.tenantSettings.tenantSettingsMain.dynamicTranslationDisclaimer'
        commit(types.SET_GLOBAL_INFO_DIALOG, key)
      },
      /** Doesn't wait until the error has been reported. */
      [types.ADD_GLOBAL_ERROR]({ getters, commit }: Context, error: unknown): void {
        // The commit happens in a later turn, so the error isn't in the state yet when dispatch
        // returns. Code that reads globalErrorMessage has to wait for it.
        void prepareGlobalError(error, getters).then((prepared) => commit(types.ADD_GLOBAL_ERROR, prepared))
      },
      // Action and mutation share one name, here and in the wrappers below: dispatch reaches this
      // one, commit the mutation.
      async [types.CLEAR_GLOBAL_ERRORS]({ commit }: Context): Promise<void> {
        commit(types.CLEAR_GLOBAL_ERRORS)
      },
      async [types.CLEAR_REDIRECT_TO_LOGIN]({ commit }: Context): Promise<void> {
        commit(types.CLEAR_REDIRECT_TO_LOGIN)
      },
      async [types.ADD_SELECTION_EXPIRED_MESSAGE]({ commit }: Context): Promise<void> {
        commit(types.ADD_SELECTION_EXPIRED_MESSAGE)
      },
      async [types.CLEAR_SELECTION_EXPIRED_MESSAGE]({ commit }: Context): Promise<void> {
        commit(types.CLEAR_SELECTION_EXPIRED_MESSAGE)
      },
      /** The cookie pages call this when the consent service's script loads. Nothing uses it yet. */
      async setCookieScriptLoadingFlag(_context: Context, _isLoading: boolean): Promise<void> {},
      async [types.CHANGE_FOOTER_VISIBILITY]({ commit }: Context, visible: boolean): Promise<void> {
        commit(types.CHANGE_FOOTER_VISIBILITY, visible)
      },
      async [types.CHANGE_PRODUCT_CATALOG_ELEMENTS](
        { commit }: Context,
        change: CatalogPageChange,
      ): Promise<void> {
        commit(types.CHANGE_PRODUCT_CATALOG_ELEMENTS, change)
      },
    },
  }
}

/**
 * Derived from the factory, so a new getter or action appears in the type without a second
 * declaration.
 */
export type MainModule = ReturnType<typeof createMainStoreModule>
