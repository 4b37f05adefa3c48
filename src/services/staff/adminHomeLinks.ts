/*
 * Reads and changes the tenant's admin home links over HTTP, with the staff token as the
 * `Authorization` header. Each call goes through `answered`, so it rejects when a reply is
 * missing, and hands back only the reply's `data`.
 */
import appconfig from '@/config/appconfig'
import { apiV2Client } from '@/services/http'
import { answered } from './answered'

export interface AdminHomePageLink {
  id: string | number
  name: string
  /** A staff route. */
  path: string
  pagePermission?: string
  tenantId: number
  icon?: string
  createdAt?: string
}

export type AdminHomePageLinkInput = Pick<AdminHomePageLink, 'path' | 'name' | 'pagePermission' | 'icon'>

const asStaff = (token: string | null) => ({ headers: { Authorization: token } })

/**
 * Picks the fields one by one, so the `id` or `createdAt` of a full link passed as input isn't
 * sent. The tenant comes from the configuration, not from the caller.
 */
const bodyOf = ({ path, name, pagePermission, icon }: AdminHomePageLinkInput) => ({
  tenantId: appconfig.tenantId,
  path,
  name,
  pagePermission,
  icon,
})

export const adminHomeLinksService = Object.freeze({
  async findAll(token: string | null): Promise<AdminHomePageLink[]> {
    const path = `/admin-home-links?tenantId=${appconfig.tenantId}`
    return (await answered(apiV2Client.get<AdminHomePageLink[]>(path, asStaff(token)))).data
  },
  async create(link: AdminHomePageLinkInput, token: string | null): Promise<AdminHomePageLink> {
    return (
      await answered(apiV2Client.post<AdminHomePageLink>('/admin-home-links', bodyOf(link), asStaff(token)))
    ).data
  },
  async update(
    id: AdminHomePageLink['id'],
    link: AdminHomePageLinkInput,
    token: string | null,
  ): Promise<AdminHomePageLink> {
    return (
      await answered(
        apiV2Client.put<AdminHomePageLink>(`/admin-home-links/${id}`, bodyOf(link), asStaff(token)),
      )
    ).data
  },
  // Identifies the link by its id alone: unlike `findAll` and the bodies of `create` and `update`,
  // this request names no tenant.
  async remove(id: AdminHomePageLink['id'], token: string | null): Promise<AdminHomePageLink> {
    return (await answered(apiV2Client.delete<AdminHomePageLink>(`/admin-home-links/${id}`, asStaff(token))))
      .data
  },
})
