/*
 * Checks the requests that the correspondence, upsell and payment services send, without a
 * network. The HTTP module is replaced by fake clients that resolve with their API's name, the
 * method and the arguments, so an expected array reads as the request itself. A store with a token
 * and a toggle object is set before each test, and the payment test changes that object to send
 * the same call down its other road.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import appconfig from '@/config/appconfig'
import { patience } from '@/services/waits'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { orderCorrespondenceRepository as messages } from './orderCorrespondenceRepository'
import { paymentsService as payments } from './paymentsService'
import { upsellRulesRepository as upsell } from './upsellRulesRepository'

// Vitest lifts this call above the imports, so the services receive these clients when they load.
// The factory therefore builds all it needs inside itself.
vi.mock('@/services/http', () => {
  const client = (api: string) => {
    const request = (method: string) =>
      vi.fn((...sent: unknown[]) => Promise.resolve({ data: [api, method, ...sent] }))
    return Object.fromEntries(
      ['get', 'post', 'put', 'patch', 'delete'].map((method) => [method, request(method)]),
    )
  }
  return { apiClient: client('v1'), apiV2Client: client('v2'), cdnApiV2Client: client('cached v2') }
})

const featureToggles: Record<string, unknown> = {}
const { tenantId } = appconfig
const staff = { Authorization: 'jwt' }

beforeEach(() => {
  // The object outlives a test, so a switch left on would change the road of the next one.
  delete featureToggles.useNestOrderPaymentFlow
  setStoreInstance({ getters: { jwtToken: 'jwt', featureToggles } } as unknown as AppStore)
})

it('exchanges messages about an order, whose token is the only credential of customers', async () => {
  const message = { orderId: 'ext/1', message: 'Hej' }
  // As a query parameter the token stays "ext/1", because the client encodes it later. In the path
  // of setOrderMessageAsRead it must already be "ext%2F1".
  expect((await messages.createNewMessageCustomer({ ...message, userConsent: true }))?.data).toEqual([
    'v1',
    'post',
    '/order-correspondence',
    { message: 'Hej', sentBy: 'customer', userConsent: true },
    { params: { token: 'ext/1' } },
  ])
  expect((await messages.createNewMessageManager(message, 'jwt'))?.data).toEqual([
    'v1',
    'post',
    '/order-correspondence',
    { message: 'Hej', sentBy: 'manager' },
    { params: { token: 'ext/1' }, headers: staff },
  ])
  expect((await messages.setOrderMessageAsRead(message, 'jwt'))?.data).toContain(
    '/order-correspondence/ext%2F1',
  )
})

it('reads the upsell rules of the tenant and writes them under their own', async () => {
  // The 999 gives way to the configured tenant, whereas update below keeps the 3 it is given, in
  // the query and in the body.
  expect(await upsell.findAll({ $limit: '5', tenantId: 999 }, true)).toEqual([
    'cached v2',
    'get',
    '/upsale-rules',
    { params: { $limit: '5', tenantId } },
  ])
  expect((await upsell.update(7, { tenantId: 3 }, 'jwt'))?.data).toEqual([
    'v2',
    'patch',
    '/upsale-rules/7?tenantId=3',
    { tenantId: 3 },
    { headers: staff },
  ])
})

it('hands over what the payment provider sent back, by the road that is switched on', async () => {
  expect(await payments.savePayment({ txnid: '5' })).toEqual([
    'v1',
    'get',
    '/payments/save',
    { params: { txnid: '5' }, timeout: patience.order },
  ])
  // The store holds this same object, so the change counts at once, without a new store.
  featureToggles.useNestOrderPaymentFlow = true
  expect(await payments.savePayment({ data: { paymentId: '5' } }, 'post')).toEqual([
    'v2',
    'post',
    '/payments/authorise',
    { data: { paymentId: '5' } },
    { timeout: patience.order },
  ])
  expect(await payments.getOrderNumberByPayment('5')).toContainEqual({ params: { tnxId: '5' } })
})
