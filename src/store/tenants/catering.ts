import { sessionStore } from '@/config/browserStorage'
import type { Holiday } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { joinOpenTabs } from '@/services/openTabs'
import { startBasketChecks } from '@/store/basketChecks'
import { isRecent } from '@/store/modules/cart/sentOrders'
import { CART_USER_DATA_SET, holidayMutationTypes } from '@/store/mutation-types'
import type { AppStore } from '@/store/types'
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

/**
 * Who did not want to be remembered is forgotten after the visit, unless an order of theirs still lacks its end. A visit
 * lasts until its last tab is closed.
 */
async function forgetLastVisitor({ getters, commit }: AppStore): Promise<void> {
  const isNewTab = !sessionStore.read('visit')
  sessionStore.write('visit', 'begun')
  const isNewVisit = !(await joinOpenTabs()) && isNewTab
  const { getUserDataIsPersisted, orderEditMode, sentOrders } = getters
  const isOrdering = sentOrders.some((order) => order.status !== 'placed' && isRecent(order))
  if (isNewVisit && !getUserDataIsPersisted && !orderEditMode && !isOrdering) commit(CART_USER_DATA_SET, {})
}

function start(store: AppStore): void {
  forgetLastVisitor(store).catch(reportFault)
  startBasketChecks(store)
}

/** The catering brands have no store modules of their own. */
const set: TenantStoreModuleSet = {
  persistedDataPaths: [],
  storeModules: {},
  tenantStartupActions: start,
}

export const setWithHolidays: TenantStoreModuleSet = {
  persistedDataPaths: ['mainTid2.persistedData'],
  storeModules: { mainTid2 },
  tenantStartupActions: start,
}

export default set
