/*
 * Sends orders to the backend and reads them back for customers and staff. sendOrder is the
 * central path: it builds the body from the order, the store and the configuration, picks the
 * client and the identity, and then posts a new order or patches an earlier one, with a payment
 * check before a replacement. Listings such as find and findAllByIds go through ordersWhere and
 * staffQuery, which add the staff token and the correspondence flag. Tokens, locale and toggles
 * are read from the store at each call.
 */
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import type {
  ListReply,
  Order,
  OrderOptions,
  OrderReply,
  OrderSubmission,
  OrderWithNewMessages,
  StoredOrder,
  TempOrder,
  TempOrderReply,
} from '@/services/contracts'
import { apiClient, apiV2Client, type Reply } from '@/services/http'
import { isFailedCall } from '@/services/http/failedCall'
import { segment } from '@/services/http/path'
import { isRefusal } from '@/services/http/refusal'
import { patience } from '@/services/waits'
import { store } from '@/store/storeInstance'
import { customer, staff, tenantQuery } from './headers'
import { readPaymentState, type PaymentState } from './paymentState'

type Query = Record<string, unknown>

const EVERY_RECORD = '10000'

const staffToken = (): string | null | undefined => store().getters.jwtToken

/**
 * Compared without conversion: a stored 2 or true is accepted, while false, 5 and the quoted
 * string "2" are dropped.
 */
const dryRunModes: unknown[] = [true, 1, 2, 3, 4]

/** Test mode of the server, set by hand on a tester's device. */
function dryRun(): OrderOptions['dryRun'] {
  const stored = localStore.read('dryRun')
  if (stored === undefined) return undefined
  try {
    // Text that isn't JSON, such as yes, throws here; it is logged and the order goes out without
    // a stored mode.
    const mode: unknown = JSON.parse(stored)
    return dryRunModes.includes(mode) ? (mode as OrderOptions['dryRun']) : undefined
  } catch (error) {
    console.error('The stored "dryRun" is not readable.', error)
    return undefined
  }
}

/**
 * Decides both the client and the flag in the order's options, so that the two agree.
 */
const newPaymentFlow = (): unknown => store().getters.featureToggles.useNestOrderPaymentFlow

/**
 * The store's locale replaces a languageCode that came with the order, whereas the order's own
 * dryRun stays unless the device has a valid mode stored.
 */
function optionsOf(order: Order): OrderOptions {
  const options: OrderOptions = {
    ...order.orderOptions,
    languageCode: store().getters.lastLocale ?? undefined,
  }
  if (newPaymentFlow()) options.useNestOrderPaymentFlow = newPaymentFlow()
  const mode = dryRun()
  if (mode !== undefined) options.dryRun = mode
  return options
}

/**
 * Names each field, so other properties of the order, such as cartOrderId, don't reach the server.
 * The defaults use ??, which replaces null and undefined but keeps false and an empty string.
 * subscriptionEnabled and paymentType are left out altogether when they are falsy.
 */
const submissionOf = (order: Order): OrderSubmission => ({
  tenantId: appconfig.tenantConfig.tenantId,
  shopId: order.shopId,
  pickupDate: order.pickupDate,
  pickupTime: order.pickupTime,
  productSelections: order.productSelections,
  customerDetails: { ...order.customerDetails },
  orderOptions: optionsOf(order),
  specialNotes: order.specialNotes,
  userConsent: order.userConsent,
  isPrepaid: order.isPrepaid ?? false,
  prepaidUrlAccept: order.prepaidUrlAccept ?? null,
  prepaidUrlCancel: order.prepaidUrlCancel ?? null,
  prepaidUrlCheckout: order.prepaidUrlCheckout ?? null,
  isEditMode: order.isEditMode ?? false,
  orderChangedBy: order.orderChangedBy ?? '',
  orderChangedDescription: order.orderChangedDescription ?? '',
  isAdmin: order.isAdmin ?? false,
  ...(order.subscriptionEnabled ? { subscriptionEnabled: true } : {}),
  inPreparation: order.inPreparation ?? false,
  ...(order.paymentType ? { paymentType: order.paymentType } : {}),
  redeemedVouchers: order.redeemedVouchers ?? null,
  integrationType: order.integrationType,
  channel: order.channel ?? appconfig.channelAlias(),
  orderRef: order.orderRef ?? appconfig.clientTraceId(),
  extendedData: order.extendedData ?? null,
})

/**
 * An admin's order carries the staff token and never a customer token; without a staff token it
 * gets no identity. For others userIdpToken goes first, and the application user's token is used
 * if that is empty.
 */
function identityOf({ isAdmin }: Order) {
  if (isAdmin) return staffToken() ? staff(staffToken()) : {}
  const { userIdpToken, applicationUserIdpToken } = store().getters
  const token = userIdpToken || applicationUserIdpToken
  return token ? { ...customer(token), isOrder: true } : {}
}

/** Whether the order can be replaced by a new one. Only true if it is certain that the first one isn't paid. */
async function isLeftUnpaid(orderId: string, failure: unknown): Promise<boolean> {
  // Who sends it has to sign in first.
  if (isFailedCall(failure) && failure.response?.status === 401) return false
  // An answer that isn't clear may come late: the order may have been changed all the same.
  if (!isRefusal(failure)) return false
  // Asks for the state after the refusal. Any state other than unpaid or gone counts as uncertain,
  // and the order isn't replaced.
  return ['unpaid', 'gone'].includes((await findPaymentState(orderId)).is)
}

/** Sends a new order, or changes an earlier one; where the server won't change that, a new one takes its place. */
async function sendOrder(order: Order): Promise<Reply<OrderReply>> {
  const client = newPaymentFlow() ? apiV2Client : apiClient
  // Built once, so a patch and the post that replaces it carry the same content and the same
  // orderRef.
  const body = submissionOf(order)
  const options = { ...identityOf(order), timeout: patience.order }
  const create = () => client.post<OrderReply>('/orders', body, options)
  if (order.cartOrderId == null) return create()
  try {
    return await client.patch<OrderReply>(`/orders/${segment(order.cartOrderId)}`, body, options)
  } catch (failure) {
    // In edit mode the failure goes straight to the caller, without a payment check. Otherwise a
    // 401 or an unclear answer is thrown on too, while a refusal for an unpaid order leads to a
    // new one.
    if (order.isEditMode || !(await isLeftUnpaid(order.cartOrderId, failure))) throw failure
    return create()
  }
}

/**
 * Header values are text, so false becomes "false".
 */
const readFlags = (flags: Record<string, boolean>) =>
  Object.fromEntries(Object.entries(flags).map(([name, value]) => [name, String(value)]))

/**
 * Without a staff token the Authorization header is left out. The flags travel as headers, and
 * deleted as a query parameter.
 */
const findOne = (
  orderId: string,
  includeCorrespondence = false,
  includeIngredients = false,
  deleted?: boolean,
  extendedResponse = false,
  includeSnapshots = false,
): Promise<Reply<StoredOrder>> =>
  apiClient.get(`/orders/${segment(orderId)}`, {
    params: { deleted },
    headers: {
      ...(staffToken() ? staff(staffToken()).headers : {}),
      ...readFlags({ includeCorrespondence, includeIngredients, extendedResponse, includeSnapshots }),
    },
  })

/**
 * Hands over the running request rather than its reply, so readPaymentState receives a failure as
 * well. The last argument asks for the extended response.
 */
const findPaymentState = (orderId: string): Promise<PaymentState> =>
  readPaymentState(orderId, findOne(orderId, false, false, undefined, true))

const findOneUnauthorized = (orderId: string): Promise<Reply<StoredOrder>> =>
  apiClient.get(`/orders/${segment(orderId)}`)

/** GET with the staff token and the flag that asks for the messages between customer and shop. */
const staffQuery = <T>(path: string, params: Query, includeCorrespondence = false): Promise<Reply<T>> =>
  apiClient.get<T>(path, {
    params,
    headers: { ...staff(staffToken()).headers, ...readFlags({ includeCorrespondence }) },
  })

const ordersWhere = (
  params: Query,
  includeCorrespondence?: boolean,
): Promise<Reply<ListReply<StoredOrder>>> => staffQuery('/orders', params, includeCorrespondence)

/**
 * The conditions combine: orders of the current shop with a new message, pending or confirmed,
 * with a pickup on fromDate or later.
 */
const findAllWithNewMessages = (fromDate: string): Promise<Reply<ListReply<OrderWithNewMessages>>> =>
  staffQuery(
    '/orders',
    {
      $limit: EVERY_RECORD,
      'newOrderMessageFlag[$eq]': true,
      'shopId[$eq]': store().getters.shopDetails?.shopId,
      'status[$in]': ['pending', 'confirmed'],
      'pickupDate[$gte]': fromDate,
      $select: ['id', 'orderNumber', 'shopId', 'extId', 'newOrderMessageFlag', 'pickupDate'],
    },
    true,
  )

const deleteOrder = (orderId: string): Promise<Reply<unknown>> =>
  apiClient.delete(`/orders/${segment(orderId)}`, staff(staffToken()))

const changeOrder = async (orderId: string, changes: object): Promise<unknown> =>
  (await apiClient.patch(`/change-order-data/${segment(orderId)}`, changes, staff(staffToken())))?.data

/**
 * The store's locale is written last and replaces a languageCode in tempOrderOptions.
 */
const createTempOrder = ({
  productSelections,
  auxiliaryProductSelection,
  tempOrderOptions,
}: Omit<TempOrder, 'tenantId'>): Promise<Reply<unknown>> => {
  const languageCode = store().getters.lastLocale ?? undefined
  const body: TempOrder = {
    tenantId: appconfig.tenantId,
    productSelections,
    auxiliaryProductSelection,
    tempOrderOptions: { ...tempOrderOptions, languageCode },
  }
  return apiClient.post('/temp-orders', body, customer(store().getters.userIdpToken))
}

const findTempOrder = (): Promise<Reply<TempOrderReply>> =>
  apiClient.get('/temp-orders', { params: tenantQuery(), ...customer(store().getters.userIdpToken) })

interface ControlPanelQuery {
  startDate: string
  endDate: string
  searchOrders?: string
  includeCorrespondence?: boolean
  tenantId?: number
}

async function findOrderControlPanelData({
  startDate,
  endDate,
  searchOrders = '',
  includeCorrespondence = false,
  tenantId = 0,
}: ControlPanelQuery): Promise<unknown> {
  // Each whitespace character becomes a comma, so "101 102" is sent as "101,102". An empty search
  // gives undefined and thus no filter value.
  const orderNumbersFilter = searchOrders ? searchOrders.replace(/\s/g, ',') : undefined
  const params = { startDate, endDate, tenantId, orderControlPanelData: 1, orderNumbersFilter }
  return (await staffQuery('/order-statistics', params, includeCorrespondence))?.data
}

interface ParamsQuery {
  findParams: Query
  includeCorrespondence?: boolean
  includeIngredients?: boolean
  includeSnapshots?: boolean
}

/**
 * The limit comes after the caller's parameters, so a $limit in findParams has no effect.
 */
const findAllByParams = ({
  findParams,
  includeCorrespondence = false,
  includeIngredients = false,
  includeSnapshots = false,
}: ParamsQuery): Promise<Reply<ListReply<StoredOrder>>> =>
  apiClient.get('/orders', {
    params: { ...findParams, $limit: EVERY_RECORD },
    headers: {
      ...staff(staffToken()).headers,
      ...readFlags({ includeCorrespondence, includeIngredients, includeSnapshots }),
    },
  })

/** The backend's order resources. */
export const orderRepository = Object.freeze({
  sendOrder,
  findOne,
  findPaymentState,
  findOneUnauthorized,
  findAllWithNewMessages,
  deleteOrder,
  changeOrder,
  createTempOrder,
  findTempOrder,

  // Sends the query as it is; a limit has to come from the caller.
  find: ({ queryData, includeCorrespondence }: { queryData: Query; includeCorrespondence?: boolean }) =>
    ordersWhere(queryData, includeCorrespondence),
  findAllPendingDays: (includeCorrespondence?: boolean) =>
    staffQuery('/pending-orders', {}, includeCorrespondence),
  // Both ends are inclusive, and -1 puts the newest first.
  findAllOrdersCreatedBetween: (from: string, to: string, includeCorrespondence?: boolean) =>
    ordersWhere(
      {
        $limit: EVERY_RECORD,
        '$sort[createdAt]': -1,
        'createdAt[$gte]': from,
        'createdAt[$lte]': to,
        $select: [
          'orderNumber',
          'tenantId',
          'status',
          'paymentStatus',
          'pickupDate',
          'pickupTime',
          'createdAt',
          'updatedAt',
          'pendingAt',
          'confirmedAt',
        ],
      },
      includeCorrespondence,
    ),
  findAllPendingOrders: (includeCorrespondence?: boolean) =>
    ordersWhere(
      {
        $limit: EVERY_RECORD,
        createdBy: 'customer',
        'status[$in]': ['pending'],
        $select: ['id', 'extId', 'productSelections', 'changeStatusToken'],
      },
      includeCorrespondence,
    ),
  findAllByIds: (extIds: string[], includeCorrespondence?: boolean) =>
    ordersWhere({ $limit: EVERY_RECORD, 'extId[$in]': extIds }, includeCorrespondence),
  // Still gives a list reply, with at most one order in it.
  findByOrderNumber: (orderNumber: string, includeCorrespondence?: boolean) =>
    ordersWhere({ $limit: '1', 'orderNumber[$eq]': orderNumber }, includeCorrespondence),
  findByOrderNumberOrCustomerDetails: (search: string, includeCorrespondence?: boolean) => {
    // The conditions are joined with or, and the percent signs match text anywhere in a field,
    // whatever its case: ann finds both Hanna and Annika.
    const fields = [
      'orderNumber',
      'customerDetails.name',
      'customerDetails.email',
      'customerDetails.telephone',
    ]
    return ordersWhere(
      Object.fromEntries(fields.map((field) => [`$or[${field}][$iLike]`, `%${search}%`])),
      includeCorrespondence,
    )
  },
  findAllByParams,
  findOrderStatistics: (includeCorrespondence?: boolean) =>
    staffQuery('/order-statistics', {}, includeCorrespondence),
  // Uses the second API client and gives the whole reply, while refundOrder gives the body alone.
  findOrderPayments: (orderId: string) =>
    apiV2Client.get(`/order-payments/${segment(orderId)}`, staff(staffToken())),
  findOrderControlPanelData,
  // The empty object is the body; it keeps the headers in the third argument, where patch expects
  // them.
  refundOrder: async (orderId: string): Promise<unknown> =>
    (await apiClient.patch(`/order-refund/${segment(orderId)}`, {}, staff(staffToken())))?.data,
})
