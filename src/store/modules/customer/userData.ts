/*
 * Keeps the contact data from the forms in three separate records: a persisted one, a temporary
 * one and a copy that staff edit. The getters pick one of them, and USER_DATA_SET writes to the
 * same one, so forms needn't know which is in use. The edited copy takes precedence, then
 * isPersisted decides between the other two. The actions only commit the mutations of the same
 * name.
 */
import {
  ADMIN_REMOVE_JWT_TOKEN,
  DISABLE_USER_EDIT_MODE,
  ENABLE_USER_EDIT_MODE,
  REMEMBER_LOGIN_HISTORY,
  REMOVE_USER_DATA,
  USER_DATA_PERSIST_TOGGLE,
  USER_DATA_SET,
} from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

/** The contact data from the forms. */
export interface UserContactData {
  name?: string
  lastName?: string
  email?: string
  repeatEmail?: string
  tel?: string
  emailNewsletter?: boolean
  userTimeZone?: string
  /** Set when the data came from the customer's account. */
  isAppUser?: boolean
}

interface UserDataState {
  persistedData: UserContactData
  tempData: UserContactData
  /**
   * Null means that nobody is editing. An empty object already counts as a copy and hides the
   * other records.
   */
  editModeData: UserContactData | null
  userEditMode: boolean
  isPersisted: boolean
  loginHistory: boolean
}

type Context = ActionContext<UserDataState>

function endEditing(state: UserDataState): void {
  state.editModeData = null
  state.userEditMode = false
}

export const userData = {
  state: (): UserDataState => ({
    persistedData: {},
    tempData: {},
    editModeData: null,
    userEditMode: false,
    isPersisted: false,
    loginHistory: false,
  }),
  getters: {
    getUserData: (state: UserDataState): UserContactData =>
      state.editModeData ?? (state.isPersisted ? state.persistedData : state.tempData),
    // False during editing, whatever the customer has chosen, because the visible data is then the
    // staff's copy.
    getUserDataIsPersisted: (state: UserDataState): boolean => !state.editModeData && state.isPersisted,
    getLoginHistory: (state: UserDataState): boolean => state.loginHistory,
  },
  mutations: {
    [USER_DATA_SET](state: UserDataState, data: UserContactData): void {
      // After a reload, only the copy that staff were editing is left.
      if (state.userEditMode || state.editModeData) state.editModeData = { ...state.editModeData, ...data }
      else if (state.isPersisted) state.persistedData = { ...state.persistedData, ...data }
      else state.tempData = { ...state.tempData, ...data }
      // Only switches the flag on. Later data without isAppUser leaves it as it is.
      if (data.isAppUser) state.loginHistory = true
    },
    // Empties the three records but leaves the choice to persist, the edit flag and the login
    // history as they are.
    [REMOVE_USER_DATA](state: UserDataState): void {
      state.editModeData = null
      state.persistedData = {}
      state.tempData = {}
    },
    [USER_DATA_PERSIST_TOGGLE](state: UserDataState, persist: boolean): void {
      // Without a change there is nothing to move, and the empty record would overwrite the other one.
      if (persist === state.isPersisted) return
      state.isPersisted = persist
      if (persist) {
        // The record moves instead of being copied, so the contact data is held in one place at a
        // time.
        state.persistedData = state.tempData
        state.tempData = {}
      } else {
        state.tempData = state.persistedData
        state.persistedData = {}
      }
    },
    [ENABLE_USER_EDIT_MODE](state: UserDataState, data?: UserContactData): void {
      // Called again during editing, this adds to the copy. Called without data, it still creates
      // an empty one, which getUserData then returns.
      state.editModeData = { ...state.editModeData, ...data }
      state.userEditMode = true
    },
    [DISABLE_USER_EDIT_MODE]: endEditing,
    [ADMIN_REMOVE_JWT_TOKEN]: endEditing,
    [REMEMBER_LOGIN_HISTORY](state: UserDataState, remembered: boolean): void {
      state.loginHistory = remembered
    },
  },
  actions: {
    async [USER_DATA_SET]({ commit }: Context, data: UserContactData): Promise<void> {
      commit(USER_DATA_SET, data)
    },
    async [REMOVE_USER_DATA]({ commit }: Context): Promise<void> {
      commit(REMOVE_USER_DATA)
    },
    async [USER_DATA_PERSIST_TOGGLE]({ commit }: Context, persist: boolean): Promise<void> {
      commit(USER_DATA_PERSIST_TOGGLE, persist)
    },
  },
}
