/*
 * Reads the product tags and their assignments from the v2 API, through the plain client unless
 * the caller asks for the cached route.
 */
import type { ProductAssignedTag, ProductTag } from '@/services/contracts'
import { apiV2Client, cdnApiV2Client, type Reply } from '@/services/http'

const client = (useCachedRoute: boolean) => (useCachedRoute ? cdnApiV2Client : apiV2Client)

export const productTagsService = Object.freeze({
  getProductTags: (useCachedRoute = false): Promise<Reply<ProductTag[]>> =>
    client(useCachedRoute).get('/product-tags'),
  getProductAssignedTags: (useCachedRoute = false): Promise<Reply<ProductAssignedTag[]>> =>
    client(useCachedRoute).get('/product-assigned-tags'),
})
