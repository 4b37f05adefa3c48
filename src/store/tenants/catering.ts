import type { Holiday } from '@/services/contracts'
import { holidayMutationTypes } from '@/store/mutation-types'
import { startBasketChecks } from '@/store/basketChecks'
import type { TenantStoreModuleSet } from './index'

interface HolidayState {
  persistedData: Record<string, never>
  ulvaneHolidays: Holiday[]
}

export const mainTid2 = {
  state: (): HolidayState => ({ persistedData: {}, ulvaneHolidays: [] }),
  getters: {
    ulvaneHolidays: (state: HolidayState): Holiday[] => state.ulvaneHolidays,
  },
  mutations: {
    [holidayMutationTypes.SET_UV_HOLIDAYS](state: HolidayState, holidays: Holiday[]): void {
      state.ulvaneHolidays = holidays
    },
  },
}

/** Catering brands without state of their own. */
const set: TenantStoreModuleSet = {
  persistedDataPaths: [],
  storeModules: {},
  tenantStartupActions: startBasketChecks,
}

export const setWithHolidays: TenantStoreModuleSet = {
  persistedDataPaths: ['mainTid2.persistedData'],
  storeModules: { mainTid2 },
  tenantStartupActions: startBasketChecks,
}

export default set
