/*
 * Keeps the search text, dates, columns and other filters of the panel in one object, with a
 * getter for each field and a single mutation that merges partial changes into it.
 */
import { localDate } from '@/domains2/libraries/localDate'
import { UPDATE_ORDER_CONTROL_PANEL_DATA } from '@/store/mutation-types'

interface OrderControlPanel {
  orderSearch: string
  startDate: string
  endDate: string
  /** Kept in memory only. */
  refundPassword: string
  visibleColumns?: string[]
  openedSection: Record<string, boolean>
  tenantSelected: number
  paymentFilterSelected: string
}

interface OrderControlPanelState {
  orderControlPanel: OrderControlPanel
}

type State = OrderControlPanelState

/** The filters of the staff's order control panel. */
export const orderControlPanel = {
  // The dates are worked out when the state is created and do not move on by themselves if the
  // page stays open past midnight.
  state: (): State => ({
    orderControlPanel: {
      orderSearch: '',
      startDate: localDate(new Date(), -1),
      endDate: localDate(new Date()),
      refundPassword: '',
      visibleColumns: ['orderNumber', 'shopName', 'status', 'pickupDate', 'totalPrice'],
      openedSection: { conditionsSection: true, orderNumberSection: false },
      tenantSelected: 0,
      paymentFilterSelected: 'all',
    },
  }),
  getters: {
    orderControlPanelSearch: (state: State): string => state.orderControlPanel.orderSearch,
    orderControlPanelStartDate: (state: State): string => state.orderControlPanel.startDate,
    orderControlPanelEndDate: (state: State): string => state.orderControlPanel.endDate,
    orderControlPanelRefundPassword: (state: State): string => state.orderControlPanel.refundPassword,
    // Callers get a list even when visibleColumns is unset.
    orderControlPanelVisibleColumns: (state: State): string[] => state.orderControlPanel.visibleColumns ?? [],
    orderControlPanelOpenedSection: (state: State): Record<string, boolean> =>
      state.orderControlPanel.openedSection,
    orderControlPanelTenantSelected: (state: State): number => state.orderControlPanel.tenantSelected,
    orderControlPanelPaymentFilterSelected: (state: State): string =>
      state.orderControlPanel.paymentFilterSelected,
  },
  mutations: {
    // The merge is shallow. Changing only the search text leaves the rest alone, but {
    // openedSection: { orderNumberSection: true } } replaces the whole map and drops
    // conditionsSection. Called without changes, it does nothing.
    [UPDATE_ORDER_CONTROL_PANEL_DATA](state: State, changes: Partial<OrderControlPanel> = {}): void {
      Object.assign(state.orderControlPanel, changes)
    },
  },
}
