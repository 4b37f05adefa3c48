/*
 * Sends staff changes to the server, and each store update waits for the call it depends on, so a
 * failed call leaves its part of the store as it was. Single orders are confirmed, rejected,
 * deleted or written about by id, and the same id finds the order in the store's lists. New orders
 * start from the persisted forms: the single form becomes one request, and the bulk list is
 * expanded into one request with many orders. For those two, the kind of failure decides which
 * message staff see, because an unclear answer may mean that the orders exist.
 */
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { copyObject } from '@/domains2/libraries/Utils'
import type { OrderReply, StoredOrder } from '@/services/contracts'
import { apiClient } from '@/services/http'
import { isRefusal } from '@/services/http/refusal'
import { orderCorrespondenceRepository, orderRepository } from '@/services/repositories'
import { answered } from '@/services/staff/answered'
import { ordersGenerateService } from '@/services/staff/ordersGenerate'
import * as types from '@/store/mutation-types'
import { singleFlight } from '@/store/singleFlight'
import type { ActionContext } from '@/store/types'
import type { AdminState, BulkOrderEntry } from './state'

/* Changes that staff make to orders on the server. */

type Context = ActionContext<AdminState>
/** The parts of an HTTP answer that callers use. */
interface Answer<T> {
  status: number
  data: T
}

interface StatusChange {
  id: string
  /** Authorises the change instead of a staff token. */
  changeStatusToken: string
}

const changeStatus = (id: string, body: object): Promise<Answer<unknown>> =>
  answered(apiClient.put<unknown>(`/change-order-status/${encodeURIComponent(id)}`, body))

/** Repeats each form according to its amount. Throws for a negative amount. */
function expandBulkOrders(entries: readonly BulkOrderEntry[]): object[] {
  return entries.flatMap(({ amount, orderData }) => {
    // Typed amounts become whole numbers: "3" gives 3 copies, "2.7" gives 2, and "" or "abc" gives
    // 0, which drops the entry.
    const copies = Math.trunc(Number(amount)) || 0
    // Array.from also visits the empty slots of Array(copies), which map would skip. The copies
    // are shallow and share their nested objects.
    return Array.from(Array(copies), () => ({ ...orderData, shopId: orderData.shopData.id, isPrepaid: true }))
  })
}

export async function confirmOrder(
  { commit }: Context,
  { id, changeStatusToken }: StatusChange,
): Promise<Answer<unknown>> {
  const answer = await changeStatus(id, { token: changeStatusToken, status: 'confirmed' })
  commit(types.ADMIN_ORDER_CONFIRM, id)
  return answer
}

export async function rejectOrder(
  { commit }: Context,
  { id, changeStatusToken, rejectData }: StatusChange & { rejectData?: unknown },
): Promise<Answer<unknown>> {
  const answer = await changeStatus(id, { token: changeStatusToken, status: 'rejected', rejectData })
  commit(types.ADMIN_ORDER_REJECT, id)
  return answer
}

export async function deleteOrder(
  { commit }: Context,
  { id, deleteData }: { id: string; deleteData: Partial<StoredOrder> },
): Promise<unknown> {
  await orderRepository.deleteOrder(id)
  // The order leaves both lists as soon as the deletion succeeds, even if the change that follows
  // fails.
  commit(types.ADMIN_ORDER_REMOVE, id)
  const changed = await orderRepository.changeOrder(id, deleteData)
  commit(types.ADMIN_ORDER_UPDATE, id)
  return changed
}

export async function sendOrderMessageToCustomer(
  { getters, commit }: Context,
  { orderId, message }: { orderId: string; message: string },
): Promise<Answer<unknown>> {
  const sent = { orderId, message: message.trim() }
  const answer = await answered(orderCorrespondenceRepository.createNewMessageManager(sent, getters.jwtToken))
  commit(types.ADMIN_UPDATE_NEW_ORDER_FLAG, { orderId, flag: false })
  return answer
}

export async function setOrderMessageAsRead(
  { getters, commit }: Context,
  { orderId }: { orderId: string },
): Promise<Answer<unknown>> {
  const answer = await answered(
    orderCorrespondenceRepository.setOrderMessageAsRead({ orderId }, getters.jwtToken),
  )
  commit(types.ADMIN_UPDATE_NEW_ORDER_FLAG, { orderId, flag: false })
  return answer
}

/** Shown after an unclear answer. The orders may exist, and sending them again could duplicate them. */
const unclearText = 'The orders may have been made. Look at the list of orders before you send them again.'

async function sendForm({ state, commit }: Context): Promise<OrderReply> {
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
  // This check stands before the reset so that an answer without a string order number throws and
  // the form stays filled in. The non-null assertion below relies on it too.
  checkTypesOrFail.string.orFail(answer?.data?.orderNumber, 'orderNumber')
  commit(types.ADMIN_ORDER_FORM_RESET_ORDER_DATA)
  return answer!.data
}

async function submitForm(context: Context): Promise<OrderReply> {
  try {
    return await sendForm(context)
  } catch (failure) {
    // A refusal is left to the caller, while other failures also show the unclear text. Both are
    // thrown again.
    if (!isRefusal(failure)) void context.dispatch(types.ADD_GLOBAL_ERROR, { friendlyMessage: unclearText })
    throw failure
  }
}

const refusedText = "Minimum product amount isn't reached!"

/**
 * Unlike submitForm, this resolves after a failed send too, so the outcome can't be told from the
 * promise.
 */
async function sendList(
  { state, getters, dispatch }: Context,
  { options }: { options?: unknown } = {},
): Promise<void> {
  // Separates failures before the request from later ones. An amount of -1 throws in
  // expandBulkOrders while this is still false, so refusedText is shown. Once it is true, a
  // failure that isn't a refusal shows unclearText.
  let isSent = false
  try {
    const data = expandBulkOrders(state.persistedData.orderFormBulk)
    isSent = true
    await ordersGenerateService.generateOrders({ data, options }, getters.jwtToken)
    // The list is emptied only after generateOrders has resolved, so a failed send keeps it.
    await dispatch(types.ADMIN_ORDER_BULK_FORM_RESET_ORDER_DATA)
  } catch (failure) {
    const isRefused = !isSent || isRefusal(failure)
    dispatch(types.ADD_GLOBAL_ERROR, { friendlyMessage: isRefused ? refusedText : unclearText })
  }
}

export const orderFormSubmitOrder = singleFlight(submitForm)
export const sendBulkOrders = singleFlight(sendList)
