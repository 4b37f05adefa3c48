/*
 * Holds a list of holidays, which the mutation replaces as a whole and the getter hands out
 * without copying.
 */
import type { Holiday } from '@/services/contracts'
import { holidayMutationTypes } from '@/store/mutation-types'

interface HolidayState {
  persistedData: Record<string, never>
  /**
   * Lies outside `persistedData`, so the path `mainTid2.persistedData` doesn't cover it.
   */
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
