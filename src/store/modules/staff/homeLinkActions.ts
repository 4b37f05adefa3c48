/*
 * Loads, creates, changes and deletes the front page links on the server, and then commits a
 * complete new list. A failed request rejects the action before the commit, so the list stays as
 * it was.
 */
import {
  adminHomeLinksService,
  type AdminHomePageLink,
  type AdminHomePageLinkInput,
} from '@/services/staff/adminHomeLinks'
import { ADMIN_HOME_PAGE_LINKS } from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'
import type { AdminState } from './state'

type Context = ActionContext<AdminState>

/** The links on the staff's front page. */
export const homeLinkActions = {
  async findAllAdminHomePageLinks({ getters, commit }: Context): Promise<void> {
    commit(ADMIN_HOME_PAGE_LINKS, await adminHomeLinksService.findAll(getters.jwtToken))
  },
  async createAdminHomePageLink(
    { state, getters, commit }: Context,
    link: AdminHomePageLinkInput,
  ): Promise<void> {
    const created = await adminHomeLinksService.create(link, getters.jwtToken)
    const { name, path, id, pagePermission, tenantId, icon, createdAt } = created
    // Copies just these seven fields, so anything else in the reply stays out of the list.
    const entry = { name, path, id, pagePermission, tenantId, icon, createdAt }
    // The list is read after the request, so links that were committed meanwhile are kept.
    commit(ADMIN_HOME_PAGE_LINKS, [...state.adminHomePageLinks, entry])
  },
  async updateAdminHomePageLink(
    { state, getters, commit }: Context,
    { id, updateData }: { id: AdminHomePageLink['id']; updateData: AdminHomePageLinkInput },
  ): Promise<void> {
    const updated = await adminHomeLinksService.update(id, updateData, getters.jwtToken)
    // The server's reply replaces the link with the same id in its old position. If no id matches,
    // nothing is added.
    const links = state.adminHomePageLinks.map((link) => (link.id === updated.id ? updated : link))
    commit(ADMIN_HOME_PAGE_LINKS, links)
  },
  async deleteAdminHomePageLink(
    { state, getters, commit }: Context,
    id: AdminHomePageLink['id'],
  ): Promise<void> {
    const removed = await adminHomeLinksService.remove(id, getters.jwtToken)
    // Compares with the id in the reply, not the argument. With ids 1, 2 and 3, a reply with id 2
    // leaves 1 and 3.
    const links = state.adminHomePageLinks.filter((link) => link.id !== removed.id)
    commit(ADMIN_HOME_PAGE_LINKS, links)
  },
}
