/*
 * Signs staff in and hands out access tokens. A local login takes one request; Azure and Google
 * take two, where the first answers with an external id and the second sends it back with the
 * chosen shop. These logins end in `tokenForShop`, which finds the shop and builds the token from
 * it. Two further routes start from an existing login: one swaps it for a new token, the other
 * tells which shop it belongs to.
 */
import { bodyOf, refusal, routes, seedOf, staffOnly, tenantOf, type Call } from '../http'
import { seedFor } from '../seed'
import { staffToken } from '../staffTokens'

/** The password of every shop. */
export const staffPassword = 'staff'

/**
 * Builds the refusal without throwing it, so callers have to write `throw refuse(...)`.
 */
const refuse = (friendlyMessage: string) => refusal(401, 'invalid-credentials', { friendlyMessage })

/**
 * Shop numbers arrive as text or as numbers, so both sides are compared as text: 12 matches "12".
 * An unknown shop is refused with the same message as a wrong password.
 */
function tokenForShop(tenantId: number, shopNumber: unknown) {
  const shop = seedFor(tenantId).shops.find((entry) => String(entry.shopNumber) === String(shopNumber))
  if (!shop) throw refuse('Forkerte loginoplysninger')
  const { id: shopId, shopName } = shop
  const permissionGroups = ['globalAdminPermissionGroup']
  return { accessToken: staffToken({ tenantId, shopId, shopName, permissionGroups }) }
}

/**
 * The external ids are the ones that the first step answered with. A body carries the one for its
 * own provider.
 */
interface ShopChoice {
  tenantId?: number
  shopNumber?: string | number
  externalAzureId?: string
  externalGoogleId?: string
}

/** The last step of a login with an outside provider: choosing the shop. */
async function selectShop(c: Call, identity: 'externalAzureId' | 'externalGoogleId') {
  const body = await bodyOf<ShopChoice>(c)
  // The route names the field to look at, so an id from one provider doesn't count on the other's
  // route.
  if (!body[identity]) throw refuse('Forkerte loginoplysninger')
  return c.json(tokenForShop(Number(body.tenantId ?? tenantOf(c)), body.shopNumber))
}

export const staffLoginV2 = routes()
  .post('/authentication/local', async (c) => {
    const { shopNumber, password, strategy } = await bodyOf<Record<string, string>>(c)
    // Tenant and shop number share one field: "6_1234" is shop 1234 of tenant 6.
    const [tenantId, number] = (shopNumber ?? '').split('_')
    if (strategy !== 'local' || password !== staffPassword) throw refuse('Forkerte loginoplysninger')
    return c.json(tokenForShop(Number(tenantId), number))
  })
  .get('/authentication/jwt1ToJwt2', (c) => c.json({ accessToken: staffToken(staffOnly(c)) }))
  .post('/authentication/azure-ad', async (c) => {
    // The provider's token itself becomes the external id: "Bearer abc" gives "abc".
    const token = /^Bearer (.+)$/.exec(c.req.header('authorization') ?? '')?.[1]
    const { strategy } = await bodyOf<{ strategy: string }>(c)
    if (!token || strategy !== 'azure-ad') throw refuse('Forkerte loginoplysninger')
    const userData = { name: 'Stine Staff', email: 'stine.staff@sandbox.example' }
    return c.json({ externalAzureId: token, roles: ['shop'], userData })
  })
  .post('/authentication/azure-ad/selectShop', (c) => selectShop(c, 'externalAzureId'))
  .get('/authentication/google', (c) => {
    const { code, callbackUrl } = c.req.query()
    // Both values are required, though only the code goes into the answer.
    if (!code || !callbackUrl) throw refuse('Forkerte loginoplysninger')
    return c.json({ externalGoogleId: code, externalGoogleEmail: 'stine.staff@sandbox.example' })
  })
  .post('/authentication/google/selectShop', (c) => selectShop(c, 'externalGoogleId'))

export const staffLoginV1 = routes().get('/shop-admin/logged', (c) => {
  const { shopId, shopName, tenantId } = staffOnly(c)
  // A login for one tenant doesn't count when the request is for another.
  if (tenantId !== seedOf(c).tenantId) throw refusal(401, 'not-authenticated')
  return c.json({ shopId, shopName })
})
