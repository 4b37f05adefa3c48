/*
 * Lists, reads, creates and updates shops. Both list methods go through `findShops`, which picks
 * the API and sets the tenant header, and the other methods call the primary API directly. A token
 * is optional in most calls, and `authorization` decides whether headers are added for it.
 */
import appconfig from '@/config/appconfig'
import type { Shop } from '@/services/contracts'
import { apiClient, apiV2Client, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { staff, tenantQuery, type Token } from './headers'

/**
 * The time zone name of the visitor's device, such as "Europe/Paris".
 */
const browserTimeZone = (): string => Intl.DateTimeFormat().resolvedOptions().timeZone

/**
 * Without a token this gives an empty object, so spreading it, or its undefined `headers`, adds
 * nothing to the request.
 */
const authorization = (token: Token): Partial<ReturnType<typeof staff>> => (token ? staff(token) : {})

/**
 * The flag `useNewShopsData` switches client and path together, since each path belongs to one
 * API. The parameters and headers are the same for both.
 */
const findShops = (
  authToken: Token,
  onlyActive: boolean,
  useNewShopsData: boolean,
  showSecretRestaurants: boolean | undefined,
  channel?: string,
): Promise<Reply<Shop[]>> =>
  (useNewShopsData ? apiV2Client : apiClient).get(useNewShopsData ? '/intusr/shops' : '/shops', {
    params: { ...tenantQuery(), onlyActive, channel, timeZone: browserTimeZone(), showSecretRestaurants },
    headers: { ...authorization(authToken).headers, 'X-TenantId': appconfig.tenantId },
  })

interface ShopTokens {
  authToken?: Token
  jwtToken?: Token
}

export const shopRepository = Object.freeze({
  // Limits the list to the current channel, whose alias is read afresh on each call.
  findAllByChannel: (
    authToken?: Token,
    onlyActive = true,
    useNewShopsData = false,
    showSecretRestaurants?: boolean,
  ): Promise<Reply<Shop[]>> =>
    findShops(authToken, onlyActive, useNewShopsData, showSecretRestaurants, appconfig.channelAlias()),

  // Passes no channel, so `channel` is undefined and is left out of the query.
  findAll: (
    authToken?: Token,
    onlyActive = true,
    useNewShopsData = false,
    showSecretRestaurants?: boolean,
  ): Promise<Reply<Shop[]>> => findShops(authToken, onlyActive, useNewShopsData, showSecretRestaurants),

  findOne: (shopId: string, { authToken }: ShopTokens = {}): Promise<Reply<Shop>> =>
    apiClient.get(`/shops/${segment(shopId)}`, {
      params: tenantQuery(),
      ...authorization(authToken),
    }),

  /** If `authToken` is null, no token is sent, even if there is a staff token. */
  update: (shopId: string, shop: Shop, { authToken, jwtToken }: ShopTokens = {}): Promise<Reply<unknown>> =>
    apiClient.put(`/shops/${segment(shopId)}`, shop, {
      params: { ...tenantQuery(), shopId },
      ...authorization(authToken === undefined ? jwtToken : authToken),
    }),

  // A GET that, going by its path, makes the server refresh shop data, so don't treat it as a
  // plain read.
  updateCurrentShopApiData: (authToken: Token): Promise<Reply<unknown>> =>
    apiClient.get('/shop-admin/updateFromApi', { params: tenantQuery(), ...authorization(authToken) }),

  getLoggedWithApiData: async (authToken: Token): Promise<unknown> =>
    (await apiClient.get('/shop-admin/loggedWithApiData', authorization(authToken)))?.data,

  insertShop: async (shop: Partial<Shop>, authToken: Token): Promise<unknown> =>
    (await apiClient.post('/shops/', shop, authorization(authToken)))?.data,
})
