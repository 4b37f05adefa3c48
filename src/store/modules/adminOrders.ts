/*
 * Keeps the orders staff handle and the forms in which they enter new ones, as getters, mutations
 * and actions over one AdminState. Orders sit in loadedOrders, the open ones also in
 * pendingOrders, and mutations find them by extId. The forms live in persistedData: a single
 * orderForm, and the list orderFormBulk, whose edited entry is picked by
 * indexOfEditingOrderFromBulk, so that index has to be set before an entry is edited. Actions that
 * call the server commit once the request before the commit has succeeded, so a rejected
 * confirmation or submission leaves lists and form as they were.
 */
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { copyObject } from '@/domains2/libraries/Utils'
import type { ProductSelection } from '@/domains2/orders/types'
import type { OrderReply, StoredOrder } from '@/services/contracts'
import { apiClient } from '@/services/http'
import { answered } from '@/services/staff/answered'
import { orderCorrespondenceRepository, orderRepository } from '@/services/repositories'
import { ordersGenerateService } from '@/services/staff/ordersGenerate'
import * as types from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'
import {
  emptyOrderForm,
  type AdminState,
  type BulkOrderEntry,
  type StaffOrder,
  type StaffOrderForm,
} from './adminState'

type Context = ActionContext<AdminState>
/** An HTTP answer, as far as the callers read it. */
interface Answer<T> {
  status: number
  data: T
}

interface SelectionEdit {
  /**
   * Matched against the form by productSelectionId, or by productId when allowBulkOrderAdd is set.
   */
  productSelection: ProductSelection
  /** Works on the bulk entry being edited. */
  allowBulkOrderAdd?: boolean
  /**
   * Takes out the matching selections instead of merging or adding this one.
   */
  remove?: boolean
}

interface BulkOrderInput {
  /**
   * The amount may still be the text of an input field; it becomes a whole number only in
   * expandBulkOrders.
   */
  dataForOrder: { amountOfOrder: number | string; data: Partial<StaffOrderForm> }
  isEditModeActive?: boolean
}

/**
 * Builds a new array, so callers have to assign the result back to the state.
 */
const withoutOrder = (orders: StaffOrder[], extId: string): StaffOrder[] =>
  orders.filter((order) => order.extId !== extId)

const findOrder = (state: AdminState, extId: string): StaffOrder | undefined =>
  state.loadedOrders.find((order) => order.extId === extId)

/**
 * Changes the record itself, then takes it off the pending list. The lookup goes through
 * loadedOrders alone: an order that isn't there leaves both lists untouched.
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
  // Undefined as long as the index points at no entry, for example after the list has been
  // emptied.
  editingOrderFormBulk: (state: AdminState): BulkOrderEntry | undefined =>
    state.persistedData.orderFormBulk[state.indexOfEditingOrderFromBulk],
  loadedOrders: (state: AdminState): StaffOrder[] => state.loadedOrders,
  pendingOrders: (state: AdminState): StaffOrder[] => state.pendingOrders,
}

export const orderMutations = {
  [types.ADMIN_ORDER_SET_ORDERS](state: AdminState, orders: StaffOrder[]): void {
    state.loadedOrders = orders
  },
  // Stores the orders themselves, not a count.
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
    // A known order is merged in place: fields missing from the new data keep their values, and
    // the record stays the same object for whoever holds it. Membership of pendingOrders doesn't
    // change on this path.
    if (known) {
      Object.assign(known, order)
      return
    }
    // Both lists hold the same record, so that later changes show in both.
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
    if (!form) return
    // In a bulk entry a product has one line, so a second selection of it updates the first. The
    // single form may hold the same product several times, told apart by productSelectionId.
    const key = allowBulkOrderAdd ? 'productId' : 'productSelectionId'
    const isSame = (selection: ProductSelection) => selection[key] === productSelection[key]
    const known = form.productSelections.find(isSame)
    // Removal comes first, so a selection that isn't in the form is simply ignored rather than
    // added.
    if (remove) form.productSelections = form.productSelections.filter((selection) => !isSame(selection))
    else if (known) Object.assign(known, productSelection)
    else form.productSelections.push(productSelection)
  },
  // Merges only the fields named here into the form. Dishes aren't among them; they change through
  // ADMIN_ORDER_FORM_EDIT_PRODUCT_SELECTION.
  [types.ADMIN_ORDER_FORM_EDIT_ORDER_DATA](state: AdminState, changes: Partial<StaffOrderForm>): void {
    const { shopData, pickupData, customerDetails, tenantSpecificData, vouchersRedeemed } = changes
    const { mustBeHeated, specialNotes, isPrepaid } = changes
    const copied = copyObject({ shopData, pickupData, customerDetails, tenantSpecificData, vouchersRedeemed })
    // Fields the caller left out are undefined here and would otherwise wipe what the form holds.
    // With { isPrepaid: false } just that one field is written, since false and empty text pass
    // the filter. Null is dropped too, so it can't be used to clear a field.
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
      // New entries go to the front, at index 0. The empty form underneath supplies the fields
      // that data leaves out.
      list.unshift({ amount, orderData: { ...emptyOrderForm(), ...data } })
      return
    }
    const edited = list[state.indexOfEditingOrderFromBulk]
    // Without this check splice would still act on a bad index: -1 would replace the last entry,
    // and one past the end would append.
    if (!edited) return
    // The new data lie over the old, so fields that data doesn't mention survive the edit, while
    // the amount is replaced.
    list.splice(state.indexOfEditingOrderFromBulk, 1, { amount, orderData: { ...edited.orderData, ...data } })
  },
  [types.ADMIN_ORDER_BULK_FORM_RESET_ORDER_DATA](state: AdminState): void {
    state.persistedData.orderFormBulk = []
  },
  [types.ADMIN_ORDER_BULK_FORM_REMOVE_ORDER_DATA](state: AdminState, index: number): void {
    // An index outside the list removes nothing.
    state.persistedData.orderFormBulk = state.persistedData.orderFormBulk.filter((_entry, at) => at !== index)
  },
  [types.ADMIN_ORDER_BULK_FORM_DUPLICATE_ORDER_DATA](state: AdminState, index: number): void {
    const entry = state.persistedData.orderFormBulk[index]
    // The copy takes the place of the entry and pushes it back by one: duplicating index 1 of A,
    // B, C gives A, copy of B, B, C.
    if (entry) state.persistedData.orderFormBulk.splice(index, 0, copyObject(entry))
  },
  [types.ADMIN_ORDER_BULK_FORM_EDIT_ORDER_DATA](state: AdminState, index: number): void {
    state.indexOfEditingOrderFromBulk = index
  },
}

/**
 * The id serves twice: in the address of the request and as the extId by which the mutation finds
 * the order.
 */
interface StatusChange {
  id: string
  /** Authorises the change; no staff token is sent. */
  changeStatusToken: string
}

/**
 * Encoding keeps an id with special characters within one path segment: "a/b" is sent as "a%2Fb".
 */
const changeStatus = (id: string, body: object): Promise<Answer<unknown>> =>
  answered(apiClient.put<unknown>(`/change-order-status/${encodeURIComponent(id)}`, body))

/** As many copies of each form as its amount says; a negative amount fails. */
function expandBulkOrders(entries: readonly BulkOrderEntry[]): object[] {
  return entries.flatMap(({ amount, orderData }) => {
    // "3.7" gives 3 copies; empty text, or text that is no number, gives 0, so the entry is left
    // out. For -1 the Array constructor on the next line throws a RangeError.
    const copies = Math.trunc(Number(amount)) || 0
    // The last two fields win over those of the form, so bulk orders are sent as prepaid whatever
    // the form says. The copies are separate objects but share their nested data.
    return Array.from(Array(copies), () => ({ ...orderData, shopId: orderData.shopData.id, isPrepaid: true }))
  })
}

export const orderActions = {
  async confirmOrder({ commit }: Context, { id, changeStatusToken }: StatusChange): Promise<Answer<unknown>> {
    const answer = await changeStatus(id, { token: changeStatusToken, status: 'confirmed' })
    commit(types.ADMIN_ORDER_CONFIRM, id)
    return answer
  },
  async rejectOrder(
    { commit }: Context,
    { id, changeStatusToken, rejectData }: StatusChange & { rejectData?: unknown },
  ): Promise<Answer<unknown>> {
    const answer = await changeStatus(id, { token: changeStatusToken, status: 'rejected', rejectData })
    commit(types.ADMIN_ORDER_REJECT, id)
    return answer
  },
  async deleteOrder(
    { commit }: Context,
    { id, deleteData }: { id: string; deleteData: Partial<StoredOrder> },
  ): Promise<unknown> {
    // The order leaves both lists after this first request. If the second one fails, the action
    // rejects with the order already gone from the lists. The second commit then matters only if
    // the order was put back in the meantime.
    await orderRepository.deleteOrder(id)
    commit(types.ADMIN_ORDER_REMOVE, id)
    const changed = await orderRepository.changeOrder(id, deleteData)
    commit(types.ADMIN_ORDER_UPDATE, id)
    return changed
  },
  async upsertOrder({ commit }: Context, { order }: { order: StaffOrder }): Promise<void> {
    commit(types.ADMIN_UPSERT_ORDER, order)
  },
  async sendOrderMessageToCustomer(
    { getters, commit }: Context,
    { orderId, message }: { orderId: string; message: string },
  ): Promise<Answer<unknown>> {
    const sent = { orderId, message: message.trim() }
    const answer = await answered(
      orderCorrespondenceRepository.createNewMessageManager(sent, getters.jwtToken),
    )
    // Cleared only after the answer. For an order that isn't loaded the mutation does nothing.
    commit(types.ADMIN_UPDATE_NEW_ORDER_FLAG, { orderId, flag: false })
    return answer
  },
  async setOrderMessageAsRead(
    { getters, commit }: Context,
    { orderId }: { orderId: string },
  ): Promise<Answer<unknown>> {
    const answer = await answered(
      orderCorrespondenceRepository.setOrderMessageAsRead({ orderId }, getters.jwtToken),
    )
    commit(types.ADMIN_UPDATE_NEW_ORDER_FLAG, { orderId, flag: false })
    return answer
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
  // Sends the single form as an order placed by staff and returns the server's reply. The form is
  // emptied last, so that a failure on the way leaves the entered data for another try.
  async orderFormSubmitOrder({ state, commit }: Context): Promise<OrderReply> {
    const form = copyObject(state.persistedData.orderForm)
    const { origin } = window.location
    const answer = await orderRepository.sendOrder({
      pickupDate: form.pickupData.pickupDate,
      pickupTime: form.pickupData.pickupTime,
      productSelections: form.productSelections,
      customerDetails: form.customerDetails,
      orderOptions: {
        mustBeHeated: form.mustBeHeated,
        paymentLinkThroughEmail: form.isPrepaid,
        ...form.tenantSpecificData,
      },
      specialNotes: form.specialNotes,
      userConsent: false,
      redeemedVouchers: form.vouchersRedeemed,
      isAdmin: true,
      isPrepaid: form.isPrepaid,
      prepaidUrlAccept: `${origin}/payment/accept`,
      prepaidUrlCancel: `${origin}/payment/cancel`,
      prepaidUrlCheckout: origin,
    })
    // Has to stand before the reset: when this check throws, the form is kept. The return below
    // also relies on it to rule out a missing answer.
    checkTypesOrFail.string.orFail(answer?.data?.orderNumber, 'orderNumber')
    commit(types.ADMIN_ORDER_FORM_RESET_ORDER_DATA)
    return answer!.data
  },
  // Shares its key with a mutation. Vuex keeps the two apart: dispatch reaches this action, commit
  // the mutation.
  async [types.ADMIN_ORDER_BULK_FORM_NEW_ORDER_ADD](
    { commit }: Context,
    input: BulkOrderInput,
  ): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_NEW_ORDER_ADD, input)
  },
  async [types.ADMIN_ORDER_BULK_FORM_EDIT_ORDER_DATA]({ commit }: Context, index: number): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_EDIT_ORDER_DATA, index)
  },
  async [types.ADMIN_ORDER_BULK_FORM_RESET_ORDER_DATA]({ commit }: Context): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_RESET_ORDER_DATA)
  },
  async removeOrderFromBulk({ commit }: Context, index: number): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_REMOVE_ORDER_DATA, index)
  },
  async duplicateOrderFormBulk({ commit }: Context, index: number): Promise<void> {
    commit(types.ADMIN_ORDER_BULK_FORM_DUPLICATE_ORDER_DATA, index)
  },
  async sendBulkOrders(
    { state, getters, dispatch }: Context,
    { options }: { options?: unknown } = {},
  ): Promise<void> {
    // Expansion belongs inside the block, because a negative amount throws there. The list is
    // emptied only once generateOrders has resolved.
    try {
      const data = expandBulkOrders(state.persistedData.orderFormBulk)
      await ordersGenerateService.generateOrders({ data, options }, getters.jwtToken)
      await dispatch(types.ADMIN_ORDER_BULK_FORM_RESET_ORDER_DATA)
    } catch {
      // Any failure above ends here with the same message, and the action still resolves, so
      // callers can't tell from the promise whether the orders were sent.
      dispatch(types.ADD_GLOBAL_ERROR, { friendlyMessage: "Minimum product amount isn't reached!" })
    }
  },
}
