/*
 * Adds and removes a customer's favourite restaurants and products through the second API. The
 * calls identify the customer by the login token in the headers from `identity`, and take the
 * tenant from the configuration, not from the caller.
 */
import appconfig from '@/config/appconfig'
import { apiV2Client } from '@/services/http'
import { patience } from '@/services/waits'
import type { AppUserRecord } from './types'

/** A second tap on the same favourite waits for the answer. The change costs nothing, so don't wait long. */
const identity = (idpToken: string) => ({
  headers: { Authorizationidp: idpToken },
  timeout: patience.answer,
})

interface FavoriteRestaurantCall {
  idpToken: string
  shopId: string
}

export const FavoriteRestaurantsService = Object.freeze({
  addFavoriteRestaurant({ idpToken, shopId }: FavoriteRestaurantCall) {
    const { tenantId } = appconfig
    // The tenant goes out twice, in the address and in the body; the product calls send it in the
    // body only.
    const path = `/favoriteRestaurant?tenantId=${tenantId}`
    return apiV2Client.post<AppUserRecord>(path, { shopId, tenantId }, identity(idpToken))
  },
  deleteFavoriteRestaurant({ idpToken, shopId }: FavoriteRestaurantCall) {
    const { tenantId } = appconfig
    const path = `/favoriteRestaurant?tenantId=${tenantId}`
    // The client's `delete` takes no body argument, so the body travels in the request options as
    // `data`.
    return apiV2Client.delete<AppUserRecord>(path, { ...identity(idpToken), data: { shopId, tenantId } })
  },
})

interface FavoriteProductCall {
  idpToken: string
  productId: string
  /**
   * Sent beside the tenant of the configuration, not in place of it.
   */
  productTenantId?: number
}

export const FavoriteProductsService = Object.freeze({
  addFavoriteProduct({ idpToken, productId, productTenantId }: FavoriteProductCall) {
    const body = { productId, tenantId: appconfig.tenantId, productTenantId }
    return apiV2Client.post<AppUserRecord>('/favorite-products', body, identity(idpToken))
  },
  deleteFavoriteProduct({ idpToken, productId, productTenantId }: FavoriteProductCall) {
    const data = { productId, tenantId: appconfig.tenantId, productTenantId }
    return apiV2Client.delete<AppUserRecord>('/favorite-products', { ...identity(idpToken), data })
  },
})
