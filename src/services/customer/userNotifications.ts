/*
 * Reads, marks and creates a customer's notifications through the v2 client. Each request names
 * the tenant in its address and carries the customer's token in a header of its own.
 */
import { apiV2Client } from '@/services/http'
import type { UserNotification } from './types'

const identity = (idpToken: string) => ({ headers: { Authorizationidp: idpToken } })

/** The customer's messages on the server. */
export const UserNotificationsRepository = Object.freeze({
  async getNotifications(tenantId: number, idpToken: string): Promise<UserNotification[]> {
    const path = `/user-notifications?tenantId=${tenantId}`
    const answer = await apiV2Client.get<UserNotification[]>(path, identity(idpToken))
    // A missing reply looks the same as an empty inbox.
    return answer?.data ?? []
  },
  async updateIsRead(
    tenantId: number,
    idpToken: string,
    id: string,
    body: Pick<UserNotification, 'isRead'>,
  ): Promise<void> {
    // Encoding keeps a slash or question mark in the id from changing the path.
    const path = `/user-notifications/${encodeURIComponent(id)}?tenantId=${tenantId}`
    await apiV2Client.patch(path, body, identity(idpToken))
  },
  async create(tenantId: number, idpToken: string, notification: UserNotification): Promise<void> {
    await apiV2Client.post(`/user-notifications?tenantId=${tenantId}`, notification, identity(idpToken))
  },
})
