/*
 * Builds the requests for customer accounts and their orders and hands back the client's replies
 * as they are. Account requests go through `client`, which picks one of two HTTP clients by a
 * feature toggle, while order requests always use `apiV2Client`. Except for registration, the
 * requests take their tenant and customer headers from `call`.
 */
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import type {
  AppUserRegistration,
  AppUserRegistrationReply,
  AppUserReply,
  StoredOrder,
} from '@/services/contracts'
import { apiClient, apiV2Client, type HttpClient, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { patience } from '@/services/waits'
import { store } from '@/store/storeInstance'
import { customer, tenantQuery, type Token } from './headers'

/** Read the toggle for each request, because it may change while the page is open. */
const client = (): HttpClient =>
  store().getters.featureToggles.useNestAppUsersEndpoint ? apiV2Client : apiClient

/**
 * The default is read at each call and also applies when undefined is passed on, as the functions
 * below do if their caller names no tenant.
 */
const call = (token: Token, tenantId = appconfig.tenantId) => ({ params: { tenantId }, ...customer(token) })

/**
 * If no order is given, the one pending in the store is taken, read at the time of the call.
 */
function registerUser({
  idpToken,
  payload,
  orderForPoints = store().getters.retroactivePointsAssignmentPendingOrderId,
}: {
  idpToken: Token
  payload?: Partial<AppUserRegistration>
  orderForPoints?: AppUserRegistration['orderNumber']
}): Promise<Reply<AppUserRegistrationReply>> {
  // The order of the spreads matters: `payload` can replace the tenant fields and the trace id,
  // but not `orderNumber`, which is set last and comes only from `orderForPoints`.
  const body: AppUserRegistration = {
    ...tenantQuery(),
    clientTraceId: localStore.read('clientTraceId') ?? '',
    ...payload,
    orderNumber: orderForPoints,
  }
  // Passes no `params`, unlike the calls that use `call`: the tenant fields travel in the body.
  return client().post('/app-users', body, customer(idpToken))
}

/** Ends early: customers wait for the invitation code that this asks for, and asking again changes nothing. */
const update = (
  userId: string,
  changes: object,
  token?: Token,
  tenantId?: number,
): Promise<Reply<AppUserReply>> =>
  client().patch(`/app-users/${segment(userId)}`, changes, {
    ...call(token, tenantId),
    timeout: patience.answer,
  })

/** The signed-in customer's account. */
export const appUserRepository = Object.freeze({
  registerUser,
  logOutUser: (token: Token, tenantId?: number): Promise<Reply<unknown>> =>
    client().get('/app-users/logOut', call(token, tenantId)),
  logOutUserAllDevices: (token: Token, tenantId?: number): Promise<Reply<unknown>> =>
    client().get('/app-users/logOutAllDevices', call(token, tenantId)),
  update,
  // Starts one request per id, all without waiting for each other, and returns before the replies
  // arrive. An empty list sends nothing.
  updateAll(userIds: string[], changes: object): void {
    for (const userId of userIds) void update(userId, changes)
  },
  find: (userId: string, token: Token): Promise<Reply<AppUserReply>> =>
    client().get(`/app-users/${segment(userId)}`, call(token)),
  findAll: (token: Token): Promise<Reply<AppUserReply[]>> => client().get('/app-users', call(token)),
  // The delivery methods are joined by commas, so [1, 2] is sent as "deliveryMethods=1,2". This
  // request has its own timeout for lists.
  getOrdersOfLastYear: (
    token: Token,
    limit: number | undefined,
    deliveryMethods: readonly (string | number)[] = [],
  ): Promise<Reply<StoredOrder[]>> =>
    apiV2Client.get(`/orders/getUserOrders?limit=${limit}&deliveryMethods=${deliveryMethods.join(',')}`, {
      ...call(token),
      timeout: patience.list,
    }),
  getLastOrder: (token: Token): Promise<Reply<StoredOrder>> =>
    apiV2Client.get('/orders/last-order', call(token)),
})
