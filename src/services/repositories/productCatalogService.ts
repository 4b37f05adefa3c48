/*
 * Loads the product catalog and sends the changes that staff make to products, categories, groups,
 * configurations and assortment rules. Loading has two roads, with different paths, parameters and
 * reply shapes, and brings both to the same result. It also depends on the session: the admin flow
 * and the stored version change what is asked for. The writers hold no state; they choose a
 * client, add the staff token and let failures pass to the caller.
 */
import appconfig from '@/config/appconfig'
import { sessionStore } from '@/config/browserStorage'
import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'
import { flowSetting } from '@/services/appUtils/session'
import type {
  AssortmentRuleWrite,
  CategoryNode,
  GroupNode,
  MassProductEdit,
  ProductCatalogReply,
  ProductNode,
  RawProductCatalog,
} from '@/services/contracts'
import { apiV2Client, selectApiClient, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { patience } from '@/services/waits'
import { staff, tenantQuery, type Token } from './headers'

type Id = string | number
type Answer = Promise<Reply<unknown>>

/** Staff can open the next version of the catalog before it is published. */
const catalogVersion = (): 'next' | 'current' =>
  sessionStore.read('version') === 'next' ? 'next' : 'current'

/**
 * A function, so that the time is that of the request and not that of loading the module.
 */
const startedAt = () => ({ 'x-logging-req-start-timestamp': Date.now() })

/** Ignores incomplete answers. */
const wholeCatalog = (data: RawProductCatalog | undefined): RawProductCatalog | undefined =>
  Array.isArray(data?.products) ? data : undefined

/**
 * Resolves with undefined if the answer has no list of products, and rejects if the request fails.
 * versionId counts only without useV2; shopId, deliveryMethod and include count only with it.
 */
async function getProductCatalogData(
  versionId: Id | null = null,
  useV2 = false,
  useCachedRoute = false,
  shopId: string | null = null,
  deliveryMethod: DeliveryChoiceKey | number | null = null,
  include: string | string[] | null = null,
): Promise<RawProductCatalog | undefined> {
  const isStaff = flowSetting.isFlow('admin')
  // The cached route is no more than a wish: in the admin flow the tests expect the plain client
  // although it is asked for.
  const client = selectApiClient(useV2, useCachedRoute)
  // For staff the server builds it anew.
  const timeout = isStaff ? undefined : patience.list
  if (!useV2) {
    // The two cache flags are opposites: staff send forceRefresh true and clearRedisCache false,
    // customers the reverse. A versionId of null, 0 or an empty string becomes undefined.
    const params = {
      ...tenantQuery(),
      forceRefresh: isStaff,
      clearRedisCache: !isStaff,
      versionId: versionId || undefined,
    }
    const options = { params, timeout, headers: startedAt() }
    const answer = await client.get<RawProductCatalog>('/product-catalog', options)
    return wholeCatalog(answer?.data)
  }
  // This API takes the tenant from a header and the version from the path, as in "v-next".
  // deliveryMethod is passed on without `|| undefined`, since 0 is a valid choice and would be
  // lost. includeDeactivatedProducts is true or absent, not false.
  const answer = await client.get<ProductCatalogReply>(`/intusr/productCatalog/v-${catalogVersion()}`, {
    params: {
      shopId: shopId || undefined,
      deliveryMethod,
      include: include || undefined,
      includeDeactivatedProducts: isStaff || undefined,
    },
    timeout,
    headers: { ...startedAt(), 'X-TenantId': appconfig.tenantId },
  })
  // The catalog lies one level deeper here than in the older API's answer, whose body is the
  // catalog itself.
  return wholeCatalog(answer?.data.productCatalog)
}

/**
 * Puts the version into the path because a delete has no body and its options come ready from
 * `staff`. For the id "a/b" and version 2, "/catalog" becomes "/catalog/a%2Fb?versionId=2".
 */
const versioned = (path: string, id: Id, versionId: Id): string =>
  `${path}/${segment(id)}?versionId=${encodeURIComponent(versionId)}`

/** Loads the catalog, and saves changes that staff make. */
export const productCatalogService = Object.freeze({
  getProductCatalogData,

  // Resolves with the body, as addCatalog does, while the updates and removals resolve with the
  // whole reply.
  createProduct: async (product: Partial<ProductNode>, token: Token, useV2 = false): Promise<unknown> =>
    (await selectApiClient(useV2).post('/products', product, staff(token)))?.data,
  // The id is sent twice, in the path and within the product.
  updateProduct: (product: Partial<ProductNode> & { id: string }, token: Token, useV2 = false): Answer =>
    selectApiClient(useV2).put(`/products/${segment(product.id)}`, product, staff(token)),
  updateProductImages: (
    product: Partial<ProductNode> & { id: string },
    token: Token,
    useV2 = false,
  ): Answer => selectApiClient(useV2).patch(`/products/${segment(product.id)}`, product, staff(token)),
  removeProduct: (productId: string, token: Token, useV2 = false): Answer =>
    selectApiClient(useV2).delete(`/products/${segment(productId)}`, staff(token)),

  addCatalog: async (catalog: Partial<CategoryNode>, token: Token, useV2 = false): Promise<unknown> =>
    (await selectApiClient(useV2).post('/catalog', catalog, staff(token)))?.data,
  updateCatalog: (catalog: Partial<CategoryNode> & { id: Id }, token: Token, useV2 = false): Answer =>
    selectApiClient(useV2).put(`/catalog/${segment(catalog.id)}`, catalog, staff(token)),
  removeCatalog: (catalogId: Id, versionId: Id, token: Token, useV2 = false): Answer =>
    selectApiClient(useV2).delete(versioned('/catalog', catalogId, versionId), staff(token)),

  // Offers no choice of API: the client is the one that selectApiClient gives by default.
  insertProductGroup: (group: Partial<GroupNode>, token: Token): Answer =>
    selectApiClient().post('/product-groups', group, staff(token)),
  getAllProductGroups: (token: Token, useV2 = false): Promise<Reply<GroupNode[]>> =>
    selectApiClient(useV2).get('/product-groups', staff(token)),
  // Unlike a product's id, the group's id is sent in the path alone, unless groupData holds it
  // too.
  updateProductGroup: (
    { groupId, groupData }: { groupId: Id; groupData: Partial<GroupNode> },
    token: Token,
    useV2 = false,
  ): Answer => selectApiClient(useV2).put(`/product-groups/${segment(groupId)}`, groupData, staff(token)),
  removeProductGroup: (groupId: Id, versionId: Id, token: Token, useV2 = false): Answer =>
    selectApiClient(useV2).delete(versioned('/product-groups', groupId, versionId), staff(token)),

  insertProductConfiguration: (configuration: object, token: Token, useV2 = false): Answer =>
    selectApiClient(useV2).post('/product-configurations', configuration, staff(token)),
  updateProductConfiguration: (
    { configId, configData }: { configId: Id; configData: object },
    token: Token,
    useV2 = false,
  ): Answer =>
    selectApiClient(useV2).put(`/product-configurations/${segment(configId)}`, configData, staff(token)),
  // A missing version counts as 1. Because of `??`, a version of 0 is kept.
  removeProductConfiguration: (
    configurationId: Id,
    versionId: Id | undefined,
    token: Token,
    useV2 = false,
  ): Answer =>
    selectApiClient(useV2).delete(
      versioned('/product-configurations', configurationId, versionId ?? 1),
      staff(token),
    ),

  // Names the two fields one by one, so that further properties of the argument are not sent.
  updateAssortmentRulesByProduct: (
    { productId, shopIds }: AssortmentRuleWrite,
    token: Token,
    useV2 = false,
  ): Answer => selectApiClient(useV2).put('/assortment-rules', { productId, shopIds }, staff(token)),
  // Goes to the v2 API whatever the other writers are told to use.
  updateMassProducts: (edit: MassProductEdit, token: Token): Answer =>
    apiV2Client.patch('/products/mass-editing-products', edit, staff(token)),
  refreshProductCatalog: (token: Token, useV2 = false): Answer =>
    selectApiClient(useV2).put(`/product-catalog/${appconfig.tenantId}`, {}, staff(token)),
})
