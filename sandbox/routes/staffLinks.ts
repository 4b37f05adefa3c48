/*
 * Keeps the staff's shortcuts in the world, separated by tenant. Reading goes through `linksOf`,
 * and changing or deleting first finds the link there too, so another tenant's link answers 404.
 * `linkOf` does the writing for both new and changed links.
 */
import { randomUUID } from 'node:crypto'
import type { AdminHomePageLink } from '@/services/staff/adminHomeLinks'
import { bodyOf, refusal, routes, staffOnly, worldOf, type Call } from '../http'

const linksOf = (c: Call) => {
  const { tenantId } = staffOnly(c)
  return [...worldOf(c).staffLinks.values()].filter((link) => link.tenantId === tenantId)
}

/**
 * The caller decides `id` and `createdAt`, and the tenant comes from the staff login, so the body
 * can't change these. The link is replaced as a whole: a PUT without an icon removes the icon.
 */
async function linkOf(c: Call, known: Pick<AdminHomePageLink, 'id' | 'createdAt'>) {
  const { tenantId } = staffOnly(c)
  const { name, path, pagePermission, icon } = await bodyOf<AdminHomePageLink>(c)
  if (!name || !path?.startsWith('/admin')) throw refusal(400, 'invalid-link')
  const { id, createdAt } = known
  const link = { id, createdAt, tenantId, name, path, pagePermission, icon } as AdminHomePageLink
  // Stored under the id as text. Deleting has to build the key in the same way.
  worldOf(c).staffLinks.set(String(id), link)
  return link
}

function knownLink(c: Call): AdminHomePageLink {
  const link = linksOf(c).find(({ id }) => id === c.req.param('id'))
  if (!link) throw refusal(404, 'link-not-found')
  return link
}

/** The shortcuts on the staff's home page. */
export const staffLinks = routes()
  .get('/admin-home-links', (c) => c.json(linksOf(c)))
  .post('/admin-home-links', async (c) => {
    // Uses the world's clock instead of the system's, so that links agree with the sandbox's time.
    const createdAt = new Date(worldOf(c).now()).toISOString()
    return c.json(await linkOf(c, { id: randomUUID(), createdAt }), 201)
  })
  .put('/admin-home-links/:id', async (c) => c.json(await linkOf(c, knownLink(c))))
  .delete('/admin-home-links/:id', (c) => {
    const { id } = knownLink(c)
    worldOf(c).staffLinks.delete(String(id))
    return c.json({ id })
  })
