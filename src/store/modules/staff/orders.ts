/*
 * Supplies the order part of the staff store: getters, mutations and actions over the loaded and
 * pending orders, the single order form and the bulk list. Actions either commit a mutation
 * directly or come from orderActions, which is imported on demand and commits back here after the
 * server has answered. An order is found by its extId in loadedOrders, and settling or removing it
 * also takes it out of pendingOrders. Bulk entries have no id: they are addressed by position, and
 * indexOfEditingOrderFromBulk marks the one that edits go to.
 */
import { copyObject } from '@/domains2/libraries/Utils'
import type { ProductSelection } from '@/domains2/orders/types'
import { laterActions } from '@/store/laterActions'
import * as types from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'
import {
  emptyOrderForm,
  type AdminState,
  type BulkOrderEntry,
  type StaffOrder,
  type StaffOrderForm,
} from './state'

type Context = ActionContext<AdminState>
interface SelectionEdit {
  productSelection: ProductSelection
  /** Changes the bulk entry that is being edited. */
  allowBulkOrderAdd?: boolean
  remove?: boolean
}

interface BulkOrderInput {
  dataForOrder: { amountOfOrder: number | string; data: Partial<StaffOrderForm> }
  isEditModeActive?: boolean
}

const withoutOrder = (orders: StaffOrder[], extId: string): StaffOrder[] =>
  orders.filter((order) => order.extId !== extId)

const findOrder = (state: AdminState, extId: string): StaffOrder | undefined =>
  state.loadedOrders.find((order) => order.extId === extId)

/**
 * Marks the order as answered and takes it off the pending list. It starts from loadedOrders, so
 * an id that isn't loaded changes nothing, not even pendingOrders.
 */
function settleOrder(state: AdminState, extId: string, status: 'confirmed' | 'rejected'): void {
  const order = findOrder(state, extId)
  if (!order) return
  order.status = status
  order.pendingOverdue = false
  state.pendingOrders = withoutOrder(state.pendingOrders, extId)
}

function removeOrder(state: AdminState, extId: string): void {
  state.loadedOrders = withoutOrder(state.loadedOrders, extId)
  state.pendingOrders = withoutOrder(state.pendingOrders, extId)
}

export const orderGetters = {
  dateFilter: (state: AdminState): string => state.persistedData.dateFilter,
  orderForm: (state: AdminState): StaffOrderForm => state.persistedData.orderForm,
  orderFormBulk: (state: AdminState): BulkOrderEntry[] => state.persistedData.orderFormBulk,
  // Undefined when the index points past the list, for example at 0 while the list is empty.
  editingOrderFormBulk: (state: AdminState): BulkOrderEntry | undefined =>
    state.persistedData.orderFormBulk[state.indexOfEditingOrderFromBulk],
  loadedOrders: (state: AdminState): StaffOrder[] => state.loadedOrders,
  pendingOrders: (state: AdminState): StaffOrder[] => state.pendingOrders,
}

export const orderMutations = {
  [types.ADMIN_ORDER_SET_ORDERS](state: AdminState, orders: StaffOrder[]): void {
    state.loadedOrders = orders
  },
  [types.ADMIN_ORDER_TOTAL_PENDING_ORDERS](state: AdminState, orders: StaffOrder[]): void {
    state.pendingOrders = orders
  },
  [types.ADMIN_ORDER_SET_DATE_FILTER](state: AdminState, filter: string): void {
    state.persistedData.dateFilter = filter
  },
  [types.ADMIN_ORDER_CONFIRM](state: AdminState, extId: string): void {
    settleOrder(state, extId, 'confirmed')
  },
  [types.ADMIN_ORDER_REJECT](state: AdminState, extId: string): void {
    settleOrder(state, extId, 'rejected')
  },
  [types.ADMIN_ORDER_REMOVE](state: AdminState, extId: string): void {
    removeOrder(state, extId)
  },
  [types.ADMIN_ORDER_UPDATE](state: AdminState, extId: string): void {
    removeOrder(state, extId)
  },
  [types.ADMIN_UPSERT_ORDER](state: AdminState, order: StaffOrder): void {
    const known = findOrder(state, order.extId)
    if (known) {
      // Merging into the known object keeps fields that the new one lacks, and a pending list that
      // holds the same object shows the change too.
      Object.assign(known, order)
      return
    }
    // Both lists have the same object, so that later changes appear in both.
    state.loadedOrders.push(order)
    if (order.status === 'pending') state.pendingOrders.push(order)
  },
  [types.ADMIN_UPDATE_NEW_ORDER_FLAG](
    state: AdminState,
    { orderId, flag }: { orderId: string; flag: boolean },
  ): void {
    const order = findOrder(state, orderId)
    if (order) order.newOrderMessageFlag = flag
  },
  [types.ADMIN_ORDER_FORM_EDIT_PRODUCT_SELECTION](state: AdminState, edit: SelectionEdit): void {
    const { productSelection, allowBulkOrderAdd = false, remove = false } = edit
    const { orderForm, orderFormBulk } = state.persistedData
    const form = allowBulkOrderAdd ? orderFormBulk[state.indexOfEditingOrderFromBulk]?.orderData : orderForm
    // Without an entry at the editing index there is no form, and the edit is dropped.
    if (!form) return
    // The single form matches by selection, so one product can appear twice, while a bulk entry
    // matches by product and keeps one line for it.
    const key = allowBulkOrderAdd ? 'productId' : 'productSelectionId'
    const isSame = (selection: ProductSelection) => selection[key] === productSelection[key]
    const known = form.productSelections.find(isSame)
    // Removal drops every match. An update overwrites the given fields, so numbers are replaced
    // and not added up.
    if (remove) form.productSelections = form.productSelections.filter((selection) => !isSame(selection))
    else if (known) Object.assign(known, productSelection)
    else form.productSelections.push(productSelection)
  },
  // Picks the fields that may change this way; productSelections and userConsent in the changes
  // are ignored. Each given group replaces the old one whole, so pickupData must carry both the
  // date and the time.
  [types.ADMIN_ORDER_FORM_EDIT_ORDER_DATA](state: AdminState, changes: Partial<StaffOrderForm>): void {
    const { shopData, pickupData, customerDetails, tenantSpecificData, vouchersRedeemed } = changes
    const { mustBeHeated, specialNotes, isPrepaid } = changes
    const copied = copyObject({ shopData, pickupData, customerDetails, tenantSpecificData, vouchersRedeemed })
    // Only undefined and null count as not given. With { mustBeHeated: false, specialNotes: null }
    // the first is set and the old notes stay, while an empty string does clear them.
    const given = Object.entries({ ...copied, mustBeHeated, specialNotes, isPrepaid }).filter(
      ([, value]) => value !== undefined && value !== null,
    )
    Object.assign(state.persistedData.orderForm, Object.fromEntries(given))
  },
  [types.ADMIN_ORDER_FORM_RESET_ORDER_DATA](state: AdminState): void {
    state.persistedData.orderForm = emptyOrderForm()
  },
  [types.ADMIN_ORDER_BULK_FORM_NEW_ORDER_ADD](state: AdminState, input: BulkOrderInput): void {
    const { amountOfOrder: amount, data } = copyObject(input.dataForOrder)
    const list = state.persistedData.orderFormBulk
    if (!input.isEditModeActive) {
      // A new entry goes on top, and fields that the input leaves out come from the empty form.
      list.unshift({ amount, orderData: { ...emptyOrderForm(), ...data } })
      return
    }
    const edited = list[state.indexOfEditingOrderFromBulk]
    if (!edited) return
    // Here missing fields come from the entry itself, which keeps its place in the list.
    list.splice(state.indexOfEditingOrderFromBulk, 1, { amount, orderData: { ...edited.orderData, ...data } })
  },
  [types.ADMIN_ORDER_BULK_FORM_RESET_ORDER_DATA](state: AdminState): void {
    state.persistedData.orderFormBulk = []
  },
  // Index 1 of three entries leaves the first and the third. An index outside the list removes
  // nothing.
  [types.ADMIN_ORDER_BULK_FORM_REMOVE_ORDER_DATA](state: AdminState, index: number): void {
    state.persistedData.orderFormBulk = state.persistedData.orderFormBulk.filter((_entry, at) => at !== index)
  },
  [types.ADMIN_ORDER_BULK_FORM_DUPLICATE_ORDER_DATA](state: AdminState, index: number): void {
    const entry = state.persistedData.orderFormBulk[index]
    // The copy goes in front of its original. It must be a separate object, or edits to one entry
    // would change both.
    if (entry) state.persistedData.orderFormBulk.splice(index, 0, copyObject(entry))
  },
  [types.ADMIN_ORDER_BULK_FORM_EDIT_ORDER_DATA](state: AdminState, index: number): void {
    // Stored without a check; the code that reads it handles an index that has no entry.
    state.indexOfEditingOrderFromBulk = index
  },
}

/**
 * Each listed name matches an export of orderActions, so renaming one there means changing it
 * here.
 */
export const orderActions = {
  ...laterActions(
    () => import('./orderActions'),
    [
      'confirmOrder',
      'rejectOrder',
      'deleteOrder',
      'sendOrderMessageToCustomer',
      'setOrderMessageAsRead',
      'orderFormSubmitOrder',
      'sendBulkOrders',
    ],
  ),
  async upsertOrder({ commit }: Context, { order }: { order: StaffOrder }): Promise<void> {
    commit(types.ADMIN_UPSERT_ORDER, order)
  },
  async orderFormEditProductSelection({ commit }: Context, edit: SelectionEdit): Promise<void> {
    commit(types.ADMIN_ORDER_FORM_EDIT_PRODUCT_SELECTION, edit)
  },
  async orderFormEditData({ commit }: Context, changes: Partial<StaffOrderForm>): Promise<void> {
    commit(types.ADMIN_ORDER_FORM_EDIT_ORDER_DATA, changes)
  },
  async orderFormResetData({ commit }: Context): Promise<void> {
    commit(types.ADMIN_ORDER_FORM_RESET_ORDER_DATA)
  },
  async [types.ADMIN_ORDER_BULK_FORM_NEW_ORDER_ADD](
    { commit }: Context,
    input: BulkOrderInput,
  ): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_NEW_ORDER_ADD, input)
  },
  async [types.ADMIN_ORDER_BULK_FORM_EDIT_ORDER_DATA]({ commit }: Context, index: number): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_EDIT_ORDER_DATA, index)
  },
  // sendBulkOrders dispatches this after a successful send.
  async [types.ADMIN_ORDER_BULK_FORM_RESET_ORDER_DATA]({ commit }: Context): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_RESET_ORDER_DATA)
  },
  async removeOrderFromBulk({ commit }: Context, index: number): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_REMOVE_ORDER_DATA, index)
  },
  async duplicateOrderFormBulk({ commit }: Context, index: number): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_DUPLICATE_ORDER_DATA, index)
  },
}
