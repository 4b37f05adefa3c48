/*
 * Puts the staff part of the store together from the sign-in and order parts, the home links that
 * are imported on demand, and its own state for catalog editing and menus. Data goes one way: a
 * component dispatches an action, the action commits a mutation, and the getters expose the
 * result. The actions written out here don't assign to the state themselves, and only the one that
 * loads a catalog version calls a service. Large catalog objects are kept out of Vue's deep
 * reactivity, so they have to be replaced through a mutation for the screens to notice a change.
 */
import { markRaw, shallowReactive } from 'vue'
import type { Category } from '@/domains2/orders/types'
import type { RawProductCatalog } from '@/services/contracts'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import type { AdminHomePageLink } from '@/services/staff/adminHomeLinks'
import { laterActions } from '@/store/laterActions'
import * as types from '@/store/mutation-types'
import type { ActionContext, Getters } from '@/store/types'
import { authActions, authGetters, authMutations } from './auth'
import { orderActions, orderGetters, orderMutations } from './orders'
import { initialAdminState, type AdminState, type NavMenuItem } from './state'

type Context = ActionContext<AdminState>
/**
 * Wrapper that several mutations expect as their payload. Some actions take the wrapper too, while
 * others take the bare value and wrap it.
 */
interface NewState<T> {
  newStateValue: T
}
interface SnackBar {
  message: string
  isShown: boolean
}

/** The staff's state: tokens, orders and order forms, catalog editing, menus. */
export const admin = {
  state: initialAdminState,
  getters: {
    ...authGetters,
    ...orderGetters,
    selectDepartmentId: (state: AdminState): number | null => state.selectDepartmentId,
    selectedProductId: (state: AdminState): string | null => state.persistedData.products.selectedProductId,
    // Kept separately from `selectedCatalog`. Setting one doesn't update the other, so callers
    // must set both if they need both.
    selectedCatalogId: (state: AdminState): string | number | null =>
      state.persistedData.catalogs.selectedCatalogId,
    tempCatalog: (state: AdminState): object | null => state.persistedData.catalogs.tempCatalog,
    isCatalogPagesMainLoading: (state: AdminState): boolean =>
      state.persistedData.catalogs.isCatalogPagesMainLoading,
    selectedCatalog: (state: AdminState): Category | null => state.selectedCatalog,
    catalogEditingState: (state: AdminState): boolean => state.catalogEditingState,
    productEditingState: (state: AdminState): boolean => state.productEditingState,
    productMassEditingState: (state: AdminState): boolean => state.productMassEditingState,
    isNavBarOpen: (state: AdminState): boolean => state.isNavBarOpen,
    navMenuItems: (state: AdminState): NavMenuItem[] => state.navMenuItems,
    adminHomePageLinks: (state: AdminState): AdminHomePageLink[] => state.adminHomePageLinks,
    productCatalogByVersions: (state: AdminState): Record<number, RawProductCatalog> =>
      state.productCatalogByVersions,
    // A chosen version wins, and otherwise the active version is used. For example, 7 gives 7,
    // while 0 counts as no choice and gives `activeVersion`.
    selectedVersion: (state: AdminState, getters: Getters): number =>
      state.selectedVersion || getters.activeVersion,
    topAdminMenuShown: (state: AdminState): boolean => state.isAdminTopMenuShown,
    productSnackBarMessage: (state: AdminState): string => state.productSnackBar.message,
    productSnackBarIsShown: (state: AdminState): boolean => state.productSnackBar.isShown,
    isInitQelApp: (state: AdminState): boolean => state.isInitQelApp,
  },
  mutations: {
    ...authMutations,
    ...orderMutations,
    [types.OPEN_NAV_BAR](state: AdminState): void {
      state.isNavBarOpen = true
    },
    [types.CLOSE_NAV_BAR](state: AdminState): void {
      state.isNavBarOpen = false
    },
    // Flips the flag and takes no payload, so two commits bring back the earlier state. Callers
    // that need a certain state must check `topAdminMenuShown` first.
    [types.SET_ADMIN_TOP_MENU_SHOWN_STATE](state: AdminState): void {
      state.isAdminTopMenuShown = !state.isAdminTopMenuShown
    },
    // Replaces message and visibility together, so hiding the bar also needs a message in the
    // payload.
    [types.SET_ADMIN_PRODUCT_SNACKBAR_STATE](state: AdminState, { message, isShown }: SnackBar): void {
      state.productSnackBar = { message, isShown }
    },
    [types.ADMIN_SELECT_DEPARTMENT](state: AdminState, departmentId: number | null): void {
      state.selectDepartmentId = departmentId
    },
    [types.ADMIN_SET_SELECTED_PRODUCT](state: AdminState, { productId }: { productId: string | null }): void {
      state.persistedData.products.selectedProductId = productId
    },
    [types.ADMIN_SET_CATALOG_EDITING_STATE](state: AdminState, { newStateValue }: NewState<boolean>): void {
      state.catalogEditingState = newStateValue
    },
    [types.ADMIN_SET_SELECTED_CATALOG](state: AdminState, page: Category | null): void {
      // Only the page's own fields are reactive, because its products are large and refer to each other.
      state.selectedCatalog = page && shallowReactive(page)
    },
    [types.ADMIN_SET_SELECTED_CATALOG_ID](state: AdminState, id: string | number | null): void {
      state.persistedData.catalogs.selectedCatalogId = id
    },
    // `markRaw` marks the object itself, so Vue won't make it reactive anywhere else either.
    // Changing a field of the stored catalog updates no screen; commit a new object instead. Null
    // clears it.
    [types.ADMIN_SET_TEMP_CATALOG](state: AdminState, { catalog }: { catalog: object | null }): void {
      state.persistedData.catalogs.tempCatalog = catalog && markRaw(catalog)
    },
    [types.ADMIN_SET_CATALOG_MAIN_LOADING](state: AdminState, isLoading: boolean): void {
      state.persistedData.catalogs.isCatalogPagesMainLoading = isLoading
    },
    [types.ADMIN_SET_PRODUCT_EDITING_STATE](state: AdminState, { newStateValue }: NewState<boolean>): void {
      state.productEditingState = newStateValue
    },
    [types.ADMIN_SET_PRODUCT_MASS_EDITING_STATE](
      state: AdminState,
      { newStateValue }: NewState<boolean>,
    ): void {
      state.productMassEditingState = newStateValue
    },
    [types.ADMIN_SET_SELECTED_VERSION](state: AdminState, { newStateValue }: NewState<number>): void {
      state.selectedVersion = newStateValue
    },
    [types.ADMIN_SET_PRODUCT_CATALOG_BY_VERSIONS](
      state: AdminState,
      { data, versionId }: { data: RawProductCatalog; versionId: number },
    ): void {
      // The record is reactive but the catalog in it is raw. Storing a version therefore notifies
      // readers, while a change inside the catalog doesn't. Loading the same version again
      // replaces its entry, and other versions stay.
      state.productCatalogByVersions[versionId] = markRaw(data)
    },
    [types.ADMIN_SET_NAV_MENU_ITEMS](state: AdminState, items: NavMenuItem[]): void {
      state.navMenuItems = items
    },
    [types.ADMIN_INIT_QEL_APP](state: AdminState, { value }: { value: boolean }): void {
      state.isInitQelApp = value
    },
    // Replaces the whole list. The home link actions build the complete new array before they
    // commit it.
    [types.ADMIN_HOME_PAGE_LINKS](state: AdminState, links: AdminHomePageLink[]): void {
      state.adminHomePageLinks = links
    },
  },
  actions: {
    ...authActions,
    ...orderActions,
    ...laterActions(
      async () => (await import('./homeLinkActions')).homeLinkActions,
      [
        'findAllAdminHomePageLinks',
        'createAdminHomePageLink',
        'updateAdminHomePageLink',
        'deleteAdminHomePageLink',
      ],
    ),
    // The action and the mutation share one name. This is no clash, because `dispatch` looks among
    // the actions and `commit` among the mutations.
    async [types.ADMIN_SELECT_DEPARTMENT]({ commit }: Context, departmentId: number | null): Promise<void> {
      commit(types.ADMIN_SELECT_DEPARTMENT, departmentId)
    },
    async setSelectedProduct(
      { commit }: Context,
      { productId }: { productId: string | null },
    ): Promise<void> {
      commit(types.ADMIN_SET_SELECTED_PRODUCT, { productId })
    },
    async setCatalogEditingState({ commit }: Context, { newStateValue }: NewState<boolean>): Promise<void> {
      commit(types.ADMIN_SET_CATALOG_EDITING_STATE, { newStateValue })
    },
    // The mutation makes the page shallowly reactive, so read it back through the getter instead
    // of keeping the object passed in.
    async setSelectedCatalog({ commit }: Context, page: Category | null): Promise<void> {
      commit(types.ADMIN_SET_SELECTED_CATALOG, page)
    },
    async setSelectedCatalogId({ commit }: Context, id: string | number | null): Promise<void> {
      commit(types.ADMIN_SET_SELECTED_CATALOG_ID, id)
    },
    async setTempCatalog({ commit }: Context, { catalog }: { catalog: object | null }): Promise<void> {
      commit(types.ADMIN_SET_TEMP_CATALOG, { catalog })
    },
    async setCatalogMainLoading({ commit }: Context, isLoading: boolean): Promise<void> {
      commit(types.ADMIN_SET_CATALOG_MAIN_LOADING, isLoading)
    },
    // Takes the bare boolean, unlike `setCatalogEditingState`, and wraps it for the mutation.
    // Passing `{ newStateValue: false }` here would store an object, which counts as true.
    async setProductEditingState({ commit }: Context, newStateValue: boolean): Promise<void> {
      commit(types.ADMIN_SET_PRODUCT_EDITING_STATE, { newStateValue })
    },
    async setProductMassEditingState({ commit }: Context, newStateValue: boolean): Promise<void> {
      commit(types.ADMIN_SET_PRODUCT_MASS_EDITING_STATE, { newStateValue })
    },
    // Only records the choice. The catalog of that version is loaded by
    // `setProductCatalogByVersions`, which has to be dispatched separately.
    async setSelectedVersion({ commit }: Context, newStateValue: number): Promise<void> {
      commit(types.ADMIN_SET_SELECTED_VERSION, { newStateValue })
    },
    // Fetches one version and stores it under its number, without selecting it. It asks the
    // service each time, even if the version is already stored.
    async setProductCatalogByVersions({ commit }: Context, versionId: number): Promise<void> {
      // Only the primary API can return a certain version of the catalog.
      const data = await productCatalogService.getProductCatalogData(versionId, false)
      // An empty answer leaves an earlier entry for this version in place.
      if (data) commit(types.ADMIN_SET_PRODUCT_CATALOG_BY_VERSIONS, { data, versionId })
    },
    async setProductSnackBarState({ commit }: Context, { message, isShown }: SnackBar): Promise<void> {
      commit(types.SET_ADMIN_PRODUCT_SNACKBAR_STATE, { message, isShown })
    },
    async openNavBar({ commit }: Context): Promise<void> {
      commit(types.OPEN_NAV_BAR)
    },
    async closeNavBar({ commit }: Context): Promise<void> {
      commit(types.CLOSE_NAV_BAR)
    },
    async setNavMenuItems({ commit }: Context, items: NavMenuItem[]): Promise<void> {
      commit(types.ADMIN_SET_NAV_MENU_ITEMS, items)
    },
    // Takes the bare boolean and wraps it as `{ value }`, the shape that the mutation unpacks.
    async setIsInitQelAppValue({ commit }: Context, value: boolean): Promise<void> {
      commit(types.ADMIN_INIT_QEL_APP, { value })
    },
  },
}
