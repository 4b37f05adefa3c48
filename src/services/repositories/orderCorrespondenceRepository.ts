/*
 * Reads and writes the messages of an order. Each request carries the order's external id as the
 * token parameter; staff requests add the staff header, and sentBy tells the two kinds of author
 * apart.
 */
import type { OrderMessage } from '@/services/contracts'
import { apiClient, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { staff, type Token } from './headers'

const PATH = '/order-correspondence'

/** Customers need no login for these requests, only the order's external id. */
const byToken = (orderId: string) => ({ params: { token: orderId } })

/**
 * The orderId ends up in the query, not in the body.
 */
interface CustomerMessage {
  orderId: string
  message: string
  userConsent?: boolean
}

/** Messages between a customer and the shop's staff about an order. */
export const orderCorrespondenceRepository = Object.freeze({
  findAllByOrder: (orderToken: string): Promise<Reply<OrderMessage[]>> =>
    apiClient.get(PATH, byToken(orderToken)),
  createNewMessageCustomer: ({ orderId, message, userConsent }: CustomerMessage): Promise<Reply<unknown>> =>
    apiClient.post(PATH, { message, sentBy: 'customer', userConsent }, byToken(orderId)),
  // The two spread objects have different keys, params and headers, so neither overwrites the
  // other.
  createNewMessageManager: (
    { orderId, message }: Omit<CustomerMessage, 'userConsent'>,
    token: Token,
  ): Promise<Reply<unknown>> =>
    apiClient.post(PATH, { message, sentBy: 'manager' }, { ...byToken(orderId), ...staff(token) }),
  // The id is sent twice, encoded in the path and as the token.
  setOrderMessageAsRead: ({ orderId }: { orderId: string }, token: Token): Promise<Reply<unknown>> =>
    apiClient.patch(
      `${PATH}/${segment(orderId)}`,
      { action: 'setMessageAsRead' },
      { ...byToken(orderId), ...staff(token) },
    ),
})
